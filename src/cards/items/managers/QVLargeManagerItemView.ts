/*
 * Fixes the manager card at the large size, and with it the layer places.
 */
import { ItemViewSize } from '../../../items/enums/itemEnums.ts';
import { QVManagerItemView } from './QVManagerItemView.ts';

export class QVLargeManagerItemView extends QVManagerItemView {
  protected override get _size(): ItemViewSize {
    return ItemViewSize.LARGE;
  }
}
