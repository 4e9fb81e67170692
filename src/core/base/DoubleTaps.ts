/** Within this time, in ms, a second tap belongs to the first. */
export const DOUBLE_TAP_TIME = 300;

/** Taps that waited until the app had shown the next thing come right after it: sooner than anybody can have seen it. */
const SIGHT_TIME = 100;

/** Tells second taps that hit something else than the first: what was tapped has gone by then, and the next one took its place. */
export class DoubleTaps {
  private last: object | undefined;
  private end = 0;

  isStray(target: object): boolean {
    if (target !== this.last && performance.now() < this.end) return true;
    this.last = target;
    this.end = performance.now() + DOUBLE_TAP_TIME;
    return false;
  }

  /** The next thing is there. */
  moveOn(): void {
    this.end = Math.max(this.end, performance.now() + SIGHT_TIME);
  }
}
