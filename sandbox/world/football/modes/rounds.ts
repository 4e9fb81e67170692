/** One run of an event that comes back every week. Times are seconds since the epoch. */
export interface Round {
  /** From 1 for the first one that the world knows. */
  readonly number: number;
  readonly start: number;
  readonly end: number;
}

export const DAY = 86400;
const WEEK = 7 * DAY;

/** The rounds that have begun by now. */
export function roundsUntil(now: number, firstStart: number, days: number): Round[] {
  const count = Math.max(0, Math.floor((now - firstStart) / WEEK) + 1);
  return Array.from({ length: count }, (_, index) => {
    const start = firstStart + index * WEEK;
    return { number: index + 1, start, end: start + days * DAY };
  });
}
