import { DOUBLE_TAP_TIME } from './secondTaps.ts';

const HOLDING = 'takes-no-tap';
const timers = new WeakMap<Element, number>();

/**
 * What has just appeared in the element takes no tap until it can have been seen: a second tap was meant for what lay there
 * before. Keys and screen readers get through.
 */
export function holdTaps(element: Element, time = DOUBLE_TAP_TIME): void {
  window.clearTimeout(timers.get(element));
  element.classList.add(HOLDING);
  timers.set(
    element,
    window.setTimeout(() => element.classList.remove(HOLDING), time),
  );
}

export function holdsTaps(element: Element): boolean {
  return element.classList.contains(HOLDING);
}
