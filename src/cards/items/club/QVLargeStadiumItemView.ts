/*
 * Fixes the stadium card at the large size; its signs and picture are inherited.
 */
import { ItemViewSize } from '../../../items/enums/itemEnums.ts';
import { QVStadiumItemView } from './QVStadiumItemView.ts';

export class QVLargeStadiumItemView extends QVStadiumItemView {
  protected override get _size(): ItemViewSize {
    return ItemViewSize.LARGE;
  }
}
