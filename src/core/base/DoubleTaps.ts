/** Within this time, in ms, a second tap belongs to the first. */
export const DOUBLE_TAP_TIME = 300;

/** Tells second taps that hit something else than the first: what was tapped has gone by then, and the next one took its place. */
export class DoubleTaps {
  private last: { readonly target: object; readonly time: number } | undefined;

  isStray(target: object): boolean {
    const { last } = this;
    const time = performance.now();
    if (last && last.target !== target && time - last.time < DOUBLE_TAP_TIME) return true;
    this.last = { target, time };
    return false;
  }
}
