import { ItemType } from '../enums/itemEnums.ts';
import { PlaceholderItem } from './PlaceholderItem.ts';

/** Stands where there is no item. */
export class QVNullItemEntity extends PlaceholderItem {
  constructor() {
    super({ type: ItemType.NONE });
  }
}
