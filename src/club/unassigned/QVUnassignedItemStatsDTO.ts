import { KXObject } from '../../core/base/KXObject.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';

/** Those of some items that can be sold at once, and what they bring. A loan can still make the club's own longer. */
export class QVUnassignedItemStatsDTO extends KXObject {
  readonly entities: readonly QVItemEntity[];

  constructor(items: readonly QVItemEntity[] = []) {
    super();
    this.entities = items.filter((item) => item.isDiscardable() && !item.isDuplicateLoanPlayer());
  }

  get count(): number {
    return this.entities.length;
  }

  /** In coins. */
  get value(): number {
    return this.entities.reduce((sum, { discardValue }) => sum + discardValue, 0);
  }
}
