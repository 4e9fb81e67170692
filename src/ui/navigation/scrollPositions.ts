import type { KXView } from '../base/KXView.ts';
import { keepFocus, restoreFocus } from './focusPlaces.ts';

interface ScrollPosition {
  readonly element: Element;
  readonly top: number;
  readonly left: number;
}

const positions = new WeakMap<KXView, ScrollPosition[]>();

/** What has moved on the screens in the page. To ask each element instead would have the whole page laid out. */
const scrolled = new Set<Node>();

document.addEventListener('scroll', ({ target }) => scrolled.add(target as Node), { capture: true, passive: true });

/** For an element whose content changes. Only one that has moved is touched: that has the page laid out. */
export function scrollToStart(element: Element): void {
  if (scrolled.delete(element)) element.scrollTop = 0;
}

/** Answers those inside the element, and forgets them with all that has left the page. */
function takeScrolled(root: Element): Element[] {
  const inside: Element[] = [];
  for (const element of scrolled) {
    const isInside = root.contains(element);
    if (isInside) inside.push(element as Element);
    if (isInside || !element.isConnected) scrolled.delete(element);
  }
  return inside;
}

/**
 * What leaves the page forgets how far it was scrolled and where the focus was, but whoever comes back to a list wants to
 * find their place.
 */
export function keepScrolling(view: KXView): void {
  const root = view.getRootElement();
  const places = takeScrolled(root).map((element) => ({ element, top: element.scrollTop, left: element.scrollLeft }));
  positions.set(view, places);
  keepFocus(root);
}

/** Has a screen that has left the page come back at its top. */
export function forgetScrolling(view: KXView): void {
  positions.delete(view);
}

export function restoreScrolling(view: KXView): void {
  for (const { element, top, left } of positions.get(view) ?? []) {
    element.scrollTo({ top, left, behavior: 'instant' });
    scrolled.add(element); // it may have stayed where it was, which raises no event
  }
  positions.delete(view);
  restoreFocus(view.getRootElement());
}
