/*
 * Fixes the misc card to the small size, which leaves out texts.
 */
import { ItemViewSize } from '../../../items/enums/itemEnums.ts';
import { QVMiscItemView } from './QVMiscItemView.ts';

export class QVSmallMiscItemView extends QVMiscItemView {
  protected override get _size(): ItemViewSize {
    return ItemViewSize.SMALL;
  }
}
