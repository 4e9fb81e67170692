import { PlaceholderItem } from './PlaceholderItem.ts';

/** What a challenge asks of a slot, shown as a card. Its club, league and nation count for chemistry. */
export class QVCustomBrickItemEntity extends PlaceholderItem {
  override isCustomBrick(): boolean {
    return true;
  }
}
