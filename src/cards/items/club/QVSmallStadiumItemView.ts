/*
 * Fixes the stadium card at the small size; its signs and picture are inherited.
 */
import { ItemViewSize } from '../../../items/enums/itemEnums.ts';
import { QVStadiumItemView } from './QVStadiumItemView.ts';

export class QVSmallStadiumItemView extends QVStadiumItemView {
  protected override get _size(): ItemViewSize {
    return ItemViewSize.SMALL;
  }
}
