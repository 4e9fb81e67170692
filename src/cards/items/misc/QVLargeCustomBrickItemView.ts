/*
 * Fixes the custom brick at the large size; its three pictures are inherited.
 */
import { ItemViewSize } from '../../../items/enums/itemEnums.ts';
import { QVCustomBrickItemView } from './QVCustomBrickItemView.ts';

export class QVLargeCustomBrickItemView extends QVCustomBrickItemView {
  protected override get _size(): ItemViewSize {
    return ItemViewSize.LARGE;
  }
}
