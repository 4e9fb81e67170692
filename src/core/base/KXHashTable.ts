import { KXObject } from './KXObject.ts';

/**
 * A table keyed by text. Keys that are whole numbers come first, in ascending order, the others in the order in which
 * they were first set: the order of a plain object's own keys.
 */
export class KXHashTable<V> extends KXObject {
  private entries: Record<string, V>;
  private count: number;

  constructor(values?: Readonly<Record<string, V>>) {
    super();
    this.entries = Object.assign(Object.create(null) as Record<string, V>, values);
    this.count = Object.keys(this.entries).length;
  }

  get length(): number {
    return this.count;
  }

  /** Answers the value that the new one replaces. */
  set(key: string | number, value: V): V | undefined {
    const replaced = this.entries[key];
    if (!this.has(key)) this.count += 1;
    this.entries[key] = value;
    return replaced;
  }

  get(key: string | number): V | undefined {
    return this.entries[key];
  }

  has(key: string | number): boolean {
    return key in this.entries;
  }

  remove(key: string | number): V | undefined {
    const removed = this.entries[key];
    if (this.has(key)) this.count -= 1;
    delete this.entries[key];
    return removed;
  }

  keys(): string[] {
    return Object.keys(this.entries);
  }

  values(): V[] {
    return Object.values(this.entries);
  }

  forEach(callback: (value: V, position: number, values: V[]) => void): void {
    this.values().forEach(callback);
  }

  map<R>(callback: (value: V, position: number, values: V[]) => R): R[] {
    return this.values().map(callback);
  }

  filter(accepts: (value: V, position: number, values: V[]) => boolean): V[] {
    return this.values().filter(accepts);
  }

  find(accepts: (value: V, position: number, values: V[]) => boolean): V | undefined {
    return this.values().find(accepts);
  }

  clear(): void {
    this.entries = Object.create(null) as Record<string, V>;
    this.count = 0;
  }

  toArray(): { key: string; value: V }[] {
    return Object.entries(this.entries).map(([key, value]) => ({ key, value }));
  }
}
