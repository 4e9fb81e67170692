/*
 * Measures how long a list of 5,000 items takes to sort and to search for auctions due for a
 * refresh, with a new view model over the same items in each run.
 */
import { beforeEach } from 'vitest';
import { measure } from '../../../../test/measure.ts';
import { ItemType } from '../../../items/enums/itemEnums.ts';
import { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { QVTransferMarketService } from '../../../items/services/QVTransferMarketService.ts';
import { services } from '../../../registries.ts';
import { QVItemListViewModel } from './QVItemListViewModel.ts';

const types = [ItemType.PLAYER, ItemType.PLAYER, ItemType.PLAYER, ItemType.MANAGER, ItemType.KIT];
const club = Array.from({ length: 5000 }, (_, index) => {
  // Neither factor divides the other, so the 5,000 values are distinct but jump about: index 1
  // gives 2916, index 2 gives 829.
  const mixed = (index * 7919) % 5003;
  return new QVItemEntity({
    id: index + 1,
    definitionId: mixed,
    type: types[mixed % types.length],
    rating: 45 + (mixed % 50),
    rareflag: mixed % 3,
    discardValue: (mixed % 9) * 100,
    timestamp: mixed,
    stackCount: 1,
  });
});

beforeEach(() => {
  services.TransferMarket = { isFeatureEnabledForUser: () => true } as QVTransferMarketService;
});

measure('sorts 5,000 items', () => new QVItemListViewModel(club).organizeItems());
measure('looks through 5,000 items for auctions to refresh', () => {
  const list = new QVItemListViewModel(club);
  list.startAuctionUpdates();
  // With no auctions to ask for, the start above leaves the clock running; without the stop each
  // run would leave one behind.
  list.stopAuctionUpdates();
});
