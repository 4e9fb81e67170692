import { EventType } from './EventType.ts';

const ACTS = [EventType.TOUCHSTART, EventType.MOUSEDOWN, EventType.KEYDOWN];
let isUnseen = false;

function forget(): void {
  isUnseen = false;
  for (const act of ACTS) document.removeEventListener(act, forget, true);
}

/** A field has made something else of what was typed. The user sees it before the next touch, press or key. */
export function noteCorrection(): void {
  isUnseen = true;
  for (const act of ACTS) document.addEventListener(act, forget, true);
}

/**
 * Whether the tap at hand has left a field that then corrected itself: such a tap only shows the correction, and whoever
 * would send what is typed waits for the next one.
 */
export function isCorrectionUnseen(): boolean {
  return isUnseen;
}
