/** The world's time. Tests hand in a source of their own; journeys move it forwards. */
export class Clock {
  private offset = 0;

  constructor(private readonly source: () => number = Date.now) {}

  /** Milliseconds since the epoch. */
  now(): number {
    return this.source() + this.offset;
  }

  /** Whole seconds since the epoch. */
  seconds(): number {
    return Math.floor(this.now() / 1000);
  }

  advance(seconds: number): void {
    this.offset += seconds * 1000;
  }
}
