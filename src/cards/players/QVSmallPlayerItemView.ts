import { ItemViewSize } from '../../items/enums/itemEnums.ts';
import { QVPlayerItemView } from './QVPlayerItemView.ts';

/** A player's small card: for the pitch, lists and rewards. */
export class QVSmallPlayerItemView extends QVPlayerItemView {
  protected override get _size(): ItemViewSize {
    return ItemViewSize.SMALL;
  }
}
