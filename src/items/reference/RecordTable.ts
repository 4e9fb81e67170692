import { KXHashTable } from '../../core/base/KXHashTable.ts';

/** Records by their id. */
export class RecordTable<T extends { readonly id: number }> extends KXHashTable<T> {
  /** A record replaces an older one with its id. */
  add(records: readonly T[]): void {
    for (const record of records) this.set(record.id, record);
  }
}
