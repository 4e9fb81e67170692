import { EventType } from './EventType.ts';
import { dropSecondTap } from './presentation/secondTaps.ts';

const ACTS = [EventType.TOUCHSTART, EventType.MOUSEDOWN, EventType.KEYDOWN];
/** So long a field that was corrected stands out, in ms. */
const MARK_TIME = 2500;
const MARK = '2px solid var(--warn)';
let isUnseen = false;

function forget(): void {
  isUnseen = false;
  for (const act of ACTS) document.removeEventListener(act, forget, true);
}

/** A field has made something else of what was typed. The user sees it before the next touch, press or key. */
export function noteCorrection(field?: HTMLElement): void {
  isUnseen = true;
  field?.animate({ outline: [MARK, MARK], outlineOffset: ['-2px', '-2px'] }, MARK_TIME);
  for (const act of ACTS) document.addEventListener(act, forget, true);
}

/**
 * Whether the tap at hand has left a field that then corrected itself: such a tap only shows the correction, and whoever
 * would send what is typed waits for the next one.
 */
export function isCorrectionUnseen(): boolean {
  if (isUnseen) dropSecondTap(); // that of a double tap comes before anybody has seen it
  return isUnseen;
}
