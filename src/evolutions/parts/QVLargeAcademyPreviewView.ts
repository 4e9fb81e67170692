/*
 * Fixes the size that the shared preview item view reads from its getter: large.
 */
import { ItemViewSize } from '../../items/enums/itemEnums.ts';
import { QVAcademyPreviewItemView } from './QVAcademyPreviewItemView.ts';

export class QVLargeAcademyPreviewView extends QVAcademyPreviewItemView {
  protected override get _size(): ItemViewSize {
    return ItemViewSize.LARGE;
  }
}
