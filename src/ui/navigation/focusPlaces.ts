import { UILayout } from '../../core/constants/interfaceEnums.ts';

interface FocusPlace {
  readonly element: HTMLElement;
  /** The way to it from the view's element, by the positions among siblings: what is drawn anew stands there again. */
  readonly path: readonly number[];
}

const places = new WeakMap<Element, FocusPlace>();

/** Watches the screen that has got its focus back last. */
let redraws: MutationObserver | undefined;

function getPath(root: Element, element: Element): number[] {
  const parent = element.parentElement;
  if (element === root || !parent) return [];
  return [...getPath(root, parent), Array.prototype.indexOf.call(parent.children, element)];
}

function follow(root: Element, path: readonly number[]): Element | undefined {
  return path.reduce<Element | undefined>((element, position) => element?.children[position], root);
}

function focusOn(element: Element | undefined): Element | undefined {
  if (element instanceof HTMLElement) element.focus({ preventScroll: true });
  return element === document.activeElement ? element : undefined;
}

/**
 * What is drawn anew takes the focus with it, also after the screen has come back, and may learn only later that it can be
 * tapped. The place keeps the focus until the user moves on.
 */
function holdFocus(root: Element, path: readonly number[], element: Element | undefined): void {
  let held = focusOn(element);
  redraws?.disconnect();
  redraws = new MutationObserver((_, observer) => {
    if (held?.isConnected && held === document.activeElement) return;
    if (held?.isConnected || document.activeElement !== document.body) observer.disconnect();
    else held = focusOn(follow(root, path));
  });
  redraws.observe(root, { childList: true, subtree: true, attributeFilter: ['tabindex'] });
}

export function keepFocus(root: Element): void {
  const { activeElement } = document;
  redraws?.disconnect();
  places.delete(root);
  if (activeElement instanceof HTMLElement && activeElement !== root && root.contains(activeElement)) {
    places.set(root, { element: activeElement, path: getPath(root, activeElement) });
  }
}

/** Whoever works in one of two panes keeps the focus while the other one changes. */
function isFocusBeside(root: Element): boolean {
  const pane = root.closest(`.${UILayout.LEFT}, .${UILayout.RIGHT}`);
  const { activeElement } = document;
  return !!pane && !pane.contains(activeElement) && !!pane.parentElement?.contains(activeElement);
}

export function restoreFocus(root: Element): void {
  const place = places.get(root);
  places.delete(root);
  if (!place || place.element === document.activeElement || isFocusBeside(root)) return;
  holdFocus(root, place.path, root.contains(place.element) ? place.element : follow(root, place.path));
}
