/*
 * Keeps entries in a hash table in memory, under method names like those of the web's own storage.
 * Valid values are turned into text on the way in, so the number 5 reads back as "5"; others are
 * ignored.
 */
import { KXHashTable } from '../base/KXHashTable.ts';
import { KXObject } from '../base/KXObject.ts';
import { ValueUtils } from '../utils/ValueUtils.ts';
import type { StorableValue } from './QVNativeStorage.ts';

/** Key-value storage for an environment that has none: it lasts as long as the page. */
export class QVStorageAlternative extends KXObject {
  private readonly entries = new KXHashTable<string>();

  get length(): number {
    return this.entries.length;
  }

  key(index: number): string | undefined {
    return this.entries.keys()[index];
  }

  getItem(key: string): string | undefined {
    // An entry holding the empty text reads as undefined, just like a key that is missing.
    return this.entries.get(key) || undefined;
  }

  setItem(key: string, value: StorableValue): void {
    if (ValueUtils.isValid(value)) this.entries.set(key, String(value));
  }

  removeItem(key: string): void {
    this.entries.remove(key);
  }

  clear(): void {
    this.entries.clear();
  }
}
