import { EventType } from '../EventType.ts';
import { isTouchEvent } from '../isTouchEvent.ts';
import { getPressPlace, isNear, type PressPlace } from '../pressPlace.ts';

/** Nobody has seen what is there for less than this time, in ms: a tap on it was meant for what was there before. */
export const DOUBLE_TAP_TIME = 400;

/** Nobody answers to something new sooner, in ms. Whoever taps through a list in one rhythm isn't much slower. */
export const REACTION_TIME = 250;

/** So far apart, in px, the two taps of a double tap lie at most. */
const REACH = 30;
/** A finger that goes further than this, in px, scrolls or drags. */
const LONGEST_TAP = 8;

/** Where the last finger came down. */
let last: PressPlace | undefined;
/** Where the tap was whose second one is to be dropped. */
let first: PressPlace | undefined;
/** Until then, a tap there is the second one. */
let end = 0;
/** Where the finger came down that may be making it. */
let second: PressPlace | undefined;

function drop(event: Event): void {
  event.preventDefault(); // no click follows
  event.stopImmediatePropagation();
}

function notePress(event: Event): void {
  last = getPressPlace(event);
  if (performance.now() > end || !isNear(last, first, REACH)) first = undefined; // the user has gone on
  second = first && last;
  if (second && !isTouchEvent(event)) drop(event);
}

/** Only now it's known that the finger neither scrolls nor drags. What has followed it hears that it is gone. */
function dropSecond(event: TouchEvent): void {
  if (!isNear(getPressPlace(event), second, LONGEST_TAP)) return;
  second = undefined;
  drop(event);
  const { changedTouches, targetTouches, touches } = event;
  const cancel = new Event(EventType.TOUCHCANCEL, { bubbles: true });
  event.target?.dispatchEvent(Object.assign(cancel, { changedTouches, targetTouches, touches }));
}

/** Makes `dropSecondTap` know what is tapped. Answers what ends it. */
export function followTaps(): () => void {
  const following = new AbortController();
  const { signal } = following;
  document.addEventListener(EventType.TOUCHSTART, notePress, { capture: true, passive: true, signal });
  document.addEventListener(EventType.MOUSEDOWN, notePress, { capture: true, signal });
  document.addEventListener(EventType.TOUCHEND, dropSecond, { capture: true, signal });
  return () => following.abort();
}

/**
 * To be called when a tap has taken away or changed what lies under the finger: the second tap of a double tap isn't for what is
 * there now. Taps elsewhere, scrolls and drags get through.
 */
export function dropSecondTap(time = DOUBLE_TAP_TIME): void {
  first = last;
  end = Math.max(end, performance.now() + time);
}
