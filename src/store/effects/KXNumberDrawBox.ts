import { KXObject } from '../../core/base/KXObject.ts';

/** Draws values in passes, in each of which every value comes once, and never one twice in a row. */
export class KXNumberDrawBox extends KXObject {
  private readonly collection: readonly number[];
  /** What is left of the pass. */
  private pass: number[] = [];
  /** The place of the last value of the pass before, which sits out the first draw; -1 for none. */
  private lastDrawnIndex = -1;

  /** Takes the values, or how many there are, counted from 0. */
  constructor(source: number | readonly number[]) {
    super();
    this.collection = typeof source === 'number' ? this.createCollection(source) : source;
  }

  createCollection(count: number): number[] {
    return Array.from({ length: count }, (_, index) => index);
  }

  /** 0 when the box holds nothing. */
  draw(): number {
    if (this.collection.length === 0) return 0;
    if (this.pass.length === 0) this.reset();
    const [value = 0] = this.pass.splice(Math.floor(Math.random() * this.pass.length), 1);
    if (this.lastDrawnIndex >= 0) {
      this.pass.push(this.collection[this.lastDrawnIndex]!);
      this.lastDrawnIndex = -1;
    } else if (this.pass.length === 0) {
      this.lastDrawnIndex = this.collection.indexOf(value);
    }
    return value;
  }

  reset(): void {
    const hasChoice = this.collection.length > 1;
    this.pass = this.collection.filter((_, index) => !hasChoice || index !== this.lastDrawnIndex);
  }
}
