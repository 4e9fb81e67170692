/*
 * Fixes the vanity card at the small size, which also selects its picture addresses.
 */
import { ItemViewSize } from '../../../items/enums/itemEnums.ts';
import { QVVanityItemView } from './QVVanityItemView.ts';

export class QVSmallVanityItemView extends QVVanityItemView {
  protected override get _size(): ItemViewSize {
    return ItemViewSize.SMALL;
  }
}
