/** Nobody has seen what is there for less than this time, in ms: a tap on it was meant for what was there before. */
export const DOUBLE_TAP_TIME = 400;

/** Nobody answers to something new sooner, in ms. Whoever taps through a list in one rhythm isn't much slower. */
export const REACTION_TIME = 250;

/** Tells second taps that hit something else than the first: what was tapped has gone by then, and the next one took its place. */
export class DoubleTaps {
  private last: object | undefined;
  private end = 0;

  /** To be asked while the tap is handled. What comes as a click comes from a key or a screen reader, which mean what they press. */
  isStray(target: object): boolean {
    if (target !== this.last && performance.now() < this.end && window.event?.type !== 'click') return true;
    this.last = target;
    this.end = performance.now() + DOUBLE_TAP_TIME;
    return false;
  }

  /** The next thing is there. */
  moveOn(): void {
    this.end = Math.max(this.end, performance.now() + REACTION_TIME);
  }
}
