/** Within this time, in ms, a second tap belongs to the first. */
export const DOUBLE_TAP_TIME = 300;

/** Tells second taps that hit something else than the first: what was tapped has gone by then, and the next one took its place. */
export class DoubleTaps {
  private last: object | undefined;
  private time = Number.NEGATIVE_INFINITY;

  isStray(target: object): boolean {
    if (target !== this.last && performance.now() - this.time < DOUBLE_TAP_TIME) return true;
    this.last = target;
    this.restart();
    return false;
  }

  /** Counts from now on: the next one is there. A tap may have waited until the app had shown it. */
  restart(): void {
    this.time = performance.now();
  }
}
