import { repositories, services } from '../../registries.ts';
import { waitUnderShield } from '../../ui/popups/messages.ts';
import { ItemPile } from '../enums/itemEnums.ts';

/** Whether so many items lie in the pile. Where the app knows of them, some may have been placed on a console since. */
export async function stillHolds(
  pile: typeof ItemPile.INBOX | typeof ItemPile.PURCHASED,
  count: number,
): Promise<boolean> {
  const isReached = () => repositories.Item.numItemsInCache(pile) >= count;
  if (!isReached()) return false;
  repositories.Item.setDirty(pile);
  const { Item } = services;
  await waitUnderShield(pile === ItemPile.INBOX ? Item.requestWatchedItems() : Item.requestUnassignedItems());
  return isReached();
}
