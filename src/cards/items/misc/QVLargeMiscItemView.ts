/*
 * Fixes the misc card to the large size, the one that shows texts.
 */
import { ItemViewSize } from '../../../items/enums/itemEnums.ts';
import { QVMiscItemView } from './QVMiscItemView.ts';

export class QVLargeMiscItemView extends QVMiscItemView {
  protected override get _size(): ItemViewSize {
    return ItemViewSize.LARGE;
  }
}
