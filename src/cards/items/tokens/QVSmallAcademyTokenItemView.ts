/*
 * Draws an academy token at the small item size and changes nothing else.
 */
import { ItemViewSize } from '../../../items/enums/itemEnums.ts';
import { QVAcademyTokenItemView } from './QVAcademyTokenItemView.ts';

export class QVSmallAcademyTokenItemView extends QVAcademyTokenItemView {
  protected override get _size(): ItemViewSize {
    return ItemViewSize.SMALL;
  }
}
