/*
 * Fixes the custom brick card to the small size and inherits everything else.
 */
import { ItemViewSize } from '../../../items/enums/itemEnums.ts';
import { QVCustomBrickItemView } from './QVCustomBrickItemView.ts';

export class QVSmallCustomBrickItemView extends QVCustomBrickItemView {
  protected override get _size(): ItemViewSize {
    return ItemViewSize.SMALL;
  }
}
