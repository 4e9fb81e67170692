/*
 * Fixes the kit card at the small size; everything else is inherited.
 */
import { ItemViewSize } from '../../../items/enums/itemEnums.ts';
import { QVKitItemView } from './QVKitItemView.ts';

export class QVSmallKitItemView extends QVKitItemView {
  protected override get _size(): ItemViewSize {
    return ItemViewSize.SMALL;
  }
}
