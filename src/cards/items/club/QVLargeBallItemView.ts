/*
 * Fixes the ball card at the large size; everything else is inherited.
 */
import { ItemViewSize } from '../../../items/enums/itemEnums.ts';
import { QVBallItemView } from './QVBallItemView.ts';

export class QVLargeBallItemView extends QVBallItemView {
  protected override get _size(): ItemViewSize {
    return ItemViewSize.LARGE;
  }
}
