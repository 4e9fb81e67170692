import { MS_PER_SECOND } from '../constants/appConstants.ts';

// Now, in whole seconds since the epoch, as the back ends tell times.

export function getNearestSecond(): number {
  return Math.round(Date.now() / MS_PER_SECOND);
}

/** The last second that has begun. */
export function getCurrentSecond(): number {
  return Math.floor(Date.now() / MS_PER_SECOND);
}
