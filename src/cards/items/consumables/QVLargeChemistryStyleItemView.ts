/*
 * Fixes the chemistry style card at the large size, the one that shows the rating cells.
 */
import { ItemViewSize } from '../../../items/enums/itemEnums.ts';
import { QVChemistryStyleItemView } from './QVChemistryStyleItemView.ts';

export class QVLargeChemistryStyleItemView extends QVChemistryStyleItemView {
  protected override get _size(): ItemViewSize {
    return ItemViewSize.LARGE;
  }
}
