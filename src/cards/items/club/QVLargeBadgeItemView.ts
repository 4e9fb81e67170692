/*
 * Fixes the badge card at the large size; everything else is inherited.
 */
import { ItemViewSize } from '../../../items/enums/itemEnums.ts';
import { QVBadgeItemView } from './QVBadgeItemView.ts';

export class QVLargeBadgeItemView extends QVBadgeItemView {
  protected override get _size(): ItemViewSize {
    return ItemViewSize.LARGE;
  }
}
