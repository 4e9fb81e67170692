import { ItemViewSize } from '../../items/enums/itemEnums.ts';
import { QVPlayerItemView } from './QVPlayerItemView.ts';

/** A player's large card, with the six figures. */
export class QVLargePlayerItemView extends QVPlayerItemView {
  protected override get _size(): ItemViewSize {
    return ItemViewSize.LARGE;
  }
}
