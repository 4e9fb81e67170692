import type { KXView } from '../base/KXView.ts';
import { keepFocus, restoreFocus } from './focusPlaces.ts';

interface ScrollPosition {
  readonly element: Element;
  readonly top: number;
  readonly left: number;
}

const positions = new WeakMap<KXView, ScrollPosition[]>();

/**
 * What leaves the page forgets how far it was scrolled and where the focus was, but whoever comes back to a list wants to
 * find their place.
 */
export function keepScrolling(view: KXView): void {
  const root = view.getRootElement();
  const scrolled: ScrollPosition[] = [];
  for (const element of [root, ...root.getElementsByTagName('*')]) {
    const { scrollTop: top, scrollLeft: left } = element;
    if (top !== 0 || left !== 0) scrolled.push({ element, top, left });
  }
  positions.set(view, scrolled);
  keepFocus(root);
}

export function restoreScrolling(view: KXView): void {
  for (const { element, top, left } of positions.get(view) ?? []) element.scrollTo({ top, left, behavior: 'instant' });
  positions.delete(view);
  restoreFocus(view.getRootElement());
}
