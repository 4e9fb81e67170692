import { isTouchEvent } from './isTouchEvent.ts';

/** Where a finger or a mouse is, in the window. */
export type PressPlace = Pick<Touch, 'clientX' | 'clientY'>;

export function getPressPlace(event: Event): PressPlace | undefined {
  return isTouchEvent(event) ? event.changedTouches[0] : (event as MouseEvent);
}

/** Whether both places are known and lie at most so many px apart. */
export function isNear(place: PressPlace | undefined, other: PressPlace | undefined, reach: number): boolean {
  return !!place && !!other && Math.hypot(place.clientX - other.clientX, place.clientY - other.clientY) <= reach;
}
