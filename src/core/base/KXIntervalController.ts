import { KXObject } from './KXObject.ts';

/**
 * A repeating timer that keeps to the grid start + k × interval. After the thread was held up it catches up with one
 * tick at once for each that it missed.
 */
export class KXIntervalController extends KXObject {
  private expectedTimestamp = 0;
  private timeout = 0;

  constructor(
    private interval: number,
    private intervalCb: (() => void) | undefined,
    private driftCb?: () => void,
  ) {
    super();
  }

  start(): void {
    this.stop();
    this.expectedTimestamp = Date.now() + this.interval;
    this.schedule(this.interval);
  }

  stop(): void {
    clearTimeout(this.timeout);
    this.timeout = 0;
  }

  override dealloc(): void {
    this.stop();
    this.interval = 0;
    this.expectedTimestamp = 0;
    this.intervalCb = undefined;
    this.driftCb = undefined;
    super.dealloc();
  }

  private schedule(delay: number): void {
    this.timeout = window.setTimeout(() => this.tick(), delay);
  }

  private tick(): void {
    const lateness = Date.now() - this.expectedTimestamp;
    if (lateness > this.interval) this.driftCb?.();
    this.expectedTimestamp += this.interval;
    this.schedule(Math.max(0, this.interval - lateness)); // before the callback, which may stop the timer
    this.intervalCb?.();
  }
}
