/*
 * Keeps the points packs in one hash table under their SKU, so that a pack can be looked up by
 * that text alone. What `add` puts in stays until the same SKU comes again or `reset` empties the
 * table.
 */
import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import type { QVQuarnMTXItemEntity } from './QVQuarnMTXItemEntity.ts';

/** The points packs of the mobile store. */
export class QVQuarnMTXItemRepository extends KXObject {
  private readonly catalogItems = new KXHashTable<QVQuarnMTXItemEntity>();

  /** A product with a known SKU replaces the old one. */
  add(products: QVQuarnMTXItemEntity | readonly QVQuarnMTXItemEntity[]): void {
    // Of two packs with one SKU in the same list, the later stays.
    for (const product of ValueUtils.valToArray(products)) this.catalogItems.set(product.sku, product);
  }

  get(sku: string): QVQuarnMTXItemEntity | undefined {
    return this.catalogItems.get(sku);
  }

  values(): QVQuarnMTXItemEntity[] {
    return this.catalogItems.values();
  }

  isEmpty(): boolean {
    return this.catalogItems.length === 0;
  }

  reset(): void {
    this.catalogItems.clear();
  }
}
