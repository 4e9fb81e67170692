import { KXObject } from '../../core/base/KXObject.ts';
import type { ItemPile, ItemState } from '../enums/itemEnums.ts';
import { QVItemEntity } from './QVItemEntity.ts';

/** An item as the back end sends it. */
export interface ItemRecord {
  readonly id: number;
  readonly resourceId: number;
  readonly itemState?: ItemState;
  readonly pile?: ItemPile;
}

/** Names the club's copy of an item. */
export interface DuplicateRecord {
  readonly itemId: number;
  readonly duplicateItemId: number;
}

/** Makes items from the back end's data. */
export class QVItemEntityFactory extends KXObject {
  generateItemsFromItemData(
    records: readonly ItemRecord[] = [],
    duplicates: readonly DuplicateRecord[] = [],
  ): QVItemEntity[] {
    return records.map(({ id, resourceId, itemState, pile }) => {
      const item = new QVItemEntity({ id, definitionId: resourceId, state: itemState, pile });
      item.duplicateId = duplicates.find(({ itemId }) => itemId === id)?.duplicateItemId ?? 0;
      return item;
    });
  }
}
