import { DOUBLE_TAP_TIME } from '../../../core/base/DoubleTaps.ts';
import { EventType } from '../EventType.ts';
import { isTouchEvent } from '../isTouchEvent.ts';

type Place = Pick<Touch, 'clientX' | 'clientY'>;

const PRESSES = [EventType.TOUCHSTART, EventType.MOUSEDOWN];
/** So far apart, in px, the two taps of a double tap lie at most. */
const REACH = 30;

/** Where the last finger came down. */
let last: Place | undefined;
let timer = 0;

const getPlace = (event: Event): Place | undefined =>
  isTouchEvent(event) ? event.changedTouches[0] : (event as MouseEvent);

function notePress(event: Event): void {
  last = getPlace(event);
}

function dropSecond(event: Event): void {
  const place = getPlace(event);
  if (!place || !last || Math.hypot(place.clientX - last.clientX, place.clientY - last.clientY) > REACH) return;
  event.preventDefault(); // no click follows
  event.stopImmediatePropagation();
}

function endDropping(): void {
  for (const name of PRESSES) window.removeEventListener(name, dropSecond, true);
}

/** Makes `dropSecondTap` know what was tapped. */
export function followTaps(): void {
  for (const name of PRESSES) document.addEventListener(name, notePress, { capture: true, passive: true });
}

/** To be called when a dialog or a message leaves: the second tap of the one that has closed it isn't for what lies below. */
export function dropSecondTap(): void {
  window.clearTimeout(timer);
  for (const name of PRESSES) window.addEventListener(name, dropSecond, { capture: true, passive: false });
  timer = window.setTimeout(endDropping, DOUBLE_TAP_TIME);
}
