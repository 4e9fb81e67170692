/*
 * Differs from its base view in one thing only: the size getter answers small.
 */
import { ItemViewSize } from '../../items/enums/itemEnums.ts';
import { QVAcademyPreviewItemView } from './QVAcademyPreviewItemView.ts';

export class QVSmallAcademyPreviewView extends QVAcademyPreviewItemView {
  protected override get _size(): ItemViewSize {
    return ItemViewSize.SMALL;
  }
}
