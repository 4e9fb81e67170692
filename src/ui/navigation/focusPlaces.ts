interface FocusPlace {
  readonly element: HTMLElement;
  /** The way to it from the view's element, by the positions among siblings: what is drawn anew stands there again. */
  readonly path: readonly number[];
}

const places = new WeakMap<Element, FocusPlace>();

function getPath(root: Element, element: Element): number[] {
  const parent = element.parentElement;
  if (element === root || !parent) return [];
  return [...getPath(root, parent), Array.prototype.indexOf.call(parent.children, element)];
}

function follow(root: Element, path: readonly number[]): Element | undefined {
  return path.reduce<Element | undefined>((element, position) => element?.children[position], root);
}

export function keepFocus(root: Element): void {
  const { activeElement } = document;
  places.delete(root);
  if (activeElement instanceof HTMLElement && activeElement !== root && root.contains(activeElement)) {
    places.set(root, { element: activeElement, path: getPath(root, activeElement) });
  }
}

export function restoreFocus(root: Element): void {
  const place = places.get(root);
  places.delete(root);
  if (!place || place.element === document.activeElement) return;
  const element = root.contains(place.element) ? place.element : follow(root, place.path);
  if (element instanceof HTMLElement) element.focus({ preventScroll: true });
}
