/** Hears whether an element is on screen or close to it, and how wide it is there. */
type ScreenListener = (isOnScreen: boolean, width: number) => void;

const listeners = new WeakMap<Element, ScreenListener>();

/** Elements count as on screen a little early, so that a card is drawn before it scrolls into view. */
const MARGIN = '160px';

const observer = new IntersectionObserver(
  (entries) => {
    const widths = entries.map(({ target }) => (target as HTMLElement).offsetWidth); // before listeners change the page
    for (const [index, { target, isIntersecting }] of entries.entries()) {
      listeners.get(target)?.(isIntersecting, widths[index]!);
    }
  },
  { rootMargin: MARGIN, scrollMargin: MARGIN } as IntersectionObserverInit,
);

export function watchScreen(element: HTMLElement, listener: ScreenListener): void {
  listeners.set(element, listener);
  observer.observe(element);
}

export function unwatchScreen(element: HTMLElement): void {
  listeners.delete(element);
  observer.unobserve(element);
}
