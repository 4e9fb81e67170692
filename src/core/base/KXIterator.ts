/*
 * Keeps a list together with a cursor, the index of the current element. Moving stops at both ends
 * instead of wrapping round. shift and pop go through remove, which pulls the cursor back if the
 * list has become too short for it. Subclasses can reach both fields and have to keep them in step
 * themselves.
 */
import { KXObject } from './KXObject.ts';

/** A list with a cursor. It works on the very list it is given, not on a copy. */
export class KXIterator<T> extends KXObject {
  protected collection: T[];
  protected index = 0;

  constructor(collection?: T[]) {
    super();
    this.collection = Array.isArray(collection) ? collection : [];
  }

  get length(): number {
    return this.collection.length;
  }

  get startOfList(): boolean {
    return this.index === 0;
  }

  get endOfList(): boolean {
    // An empty list counts as ended, which keeps next from moving the cursor there.
    return this.length === 0 || this.index === this.length - 1;
  }

  current(): T | undefined {
    return this.collection[this.index];
  }

  next(): T | undefined {
    if (!this.endOfList) this.index += 1;
    return this.current();
  }

  previous(): T | undefined {
    if (this.index > 0) this.index -= 1;
    return this.current();
  }

  get(index: number): T | undefined {
    return this.collection[index];
  }

  set(value: T, index: number): void {
    if (this.holds(index)) this.collection[index] = value;
  }

  /** Moves the cursor, clamped to the list; -1 in an empty list. */
  setIndex(index: number): void {
    // The -1 that indexOf answers for no match thus leads to the first element.
    this.index = index < 0 ? 0 : Math.min(index, this.length - 1);
  }

  getIndex(): number {
    return this.index;
  }

  getLastIndex(): number {
    return Math.max(0, this.length - 1);
  }

  resetCollection(collection: T[]): void {
    this.collection = collection;
    this.index = 0;
  }

  add(value: T, index?: number): T {
    // The cursor keeps its number, so inserting at or before it changes which element is current.
    if (index !== undefined && this.holds(index)) this.collection.splice(index, 0, value);
    else this.collection.push(value);
    return value;
  }

  remove(index: number): T | undefined {
    const removed = this.holds(index) ? this.collection.splice(index, 1)[0] : undefined;
    this.pullCursorInside();
    return removed;
  }

  shift(): T | undefined {
    return this.remove(0);
  }

  pop(): T | undefined {
    return this.remove(this.length - 1);
  }

  values(): T[] {
    // A copy, so callers can reorder it without disturbing the cursor.
    return [...this.collection];
  }

  indexOf(accepts: (value: T, index: number, values: T[]) => boolean): number {
    return this.collection.findIndex(accepts);
  }

  private holds(index: number): boolean {
    // Fractions are refused because splice would cut 0.5 down to 0.
    return Number.isInteger(index) && index >= 0 && index < this.length;
  }

  private pullCursorInside(): void {
    if (this.index >= this.length) this.index = this.getLastIndex();
  }
}
