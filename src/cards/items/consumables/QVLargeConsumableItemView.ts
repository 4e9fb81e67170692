/*
 * Fixes the consumable card at the large size; its count and texts are inherited.
 */
import { ItemViewSize } from '../../../items/enums/itemEnums.ts';
import { QVConsumableItemView } from './QVConsumableItemView.ts';

export class QVLargeConsumableItemView extends QVConsumableItemView {
  protected override get _size(): ItemViewSize {
    return ItemViewSize.LARGE;
  }
}
