import { SearchSortOrder, SearchSortType } from '../../../backend/wire/search.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { ItemType } from '../../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';

/** One thing that items are told apart by. */
interface SortKey {
  read(item: QVItemEntity): number;
  /** Which value stands first; by default the user's choice says it. */
  readonly first?: 'lowest' | 'highest';
}

const typeOrder: readonly ItemType[] = [
  ItemType.PLAYER,
  ItemType.MANAGER,
  ItemType.HEALTH,
  ItemType.TRAINING,
  ItemType.BADGE,
  ItemType.KIT,
  ItemType.BALL,
  ItemType.STADIUM,
  ItemType.MISC,
];

const recency: SortKey = { read: (item) => item.timestamp };
const expiry: SortKey = { read: (item) => item.getAuctionData().getSecondsRemaining(), first: 'lowest' };
const loan: SortKey = { read: (item) => Number(item.isLimitedUse()) };
const untradeable: SortKey = { read: (item) => Number(!item.tradable), first: 'lowest' };
const discard: SortKey = { read: (item) => item.discardValue };
const type: SortKey = { read: (item) => typeOrder.indexOf(item.type), first: 'lowest' };
const legend: SortKey = { read: (item) => Number(item.isLegend()), first: 'highest' };
const special: SortKey = { read: (item) => Number(item.isSpecial()), first: 'highest' };
const tier: SortKey = { read: (item) => item.getTier(), first: 'highest' };
const rarity: SortKey = { read: (item) => item.rareflag, first: 'lowest' };
const rank: SortKey = { read: (item) => item.rankId };
const rating: SortKey = { read: (item) => item.rating };
const resource: SortKey = { read: (item) => item.definitionId, first: 'lowest' };
const playerPick: SortKey = { read: (item) => Number(item.isPlayerPickItem()), first: 'highest' };

/** The keys by which two items are compared, one after the other until they differ. */
class KeyOrder {
  readonly keys: readonly SortKey[];
  /** The same for a list that goes by rating. */
  readonly ratingFirst: readonly SortKey[];

  constructor(...keys: SortKey[]) {
    this.keys = keys;
    this.ratingFirst = [rating, rank, ...keys.filter((key) => key !== rating && key !== rank)];
  }
}

const onMarket = new KeyOrder(expiry, discard, type, rank, rating, legend, special, tier, rarity, resource);
const byRecency = [recency, ...onMarket.keys];
const ascending = new KeyOrder(playerPick, discard, loan, rank, rating, resource);
const concepts = new KeyOrder(rank, rating, special, rarity, resource);
const usual = new KeyOrder(
  discard,
  type,
  rating,
  rank,
  legend,
  special,
  tier,
  rarity,
  loan,
  untradeable,
  recency,
  resource,
);

/** The order of items in lists. */
export class QVItemUtils extends KXObject {
  /** Goes by when the items came, before all else. */
  sortByRecency = false;
  sort: SearchSortOrder = SearchSortOrder.DESCENDING;
  sortType: SearchSortType = SearchSortType.VALUE;

  /** The text of the button that makes a player a favourite or takes that back. */
  static getFavoriteLabelKey(isFavorite: boolean): string {
    return isFavorite ? 'infopanel.label.unfavoritePlayer' : 'infopanel.label.favoritePlayer';
  }

  /** For `sort`. */
  sortByType(a: QVItemEntity, b: QVItemEntity): number {
    const isDescending = this.sort === SearchSortOrder.DESCENDING;
    for (const { read, first } of this.chooseKeys(a, b)) {
      const difference = read(a) - read(b);
      if (difference !== 0) return first === 'highest' || (!first && isDescending) ? -difference : difference;
    }
    return 0;
  }

  /** The two items decide, not the list: it may hold auctions beside items that are not for sale. */
  private chooseKeys(a: QVItemEntity, b: QVItemEntity): readonly SortKey[] {
    if (this.sortByRecency) return byRecency;
    const order = this.chooseOrder(a, b);
    return this.sortType === SearchSortType.RATING ? order.ratingFirst : order.keys;
  }

  private chooseOrder(a: QVItemEntity, b: QVItemEntity): KeyOrder {
    if (a.hasActiveTrade() && b.hasActiveTrade()) return onMarket;
    if (this.sort === SearchSortOrder.ASCENDING) return ascending;
    return a.concept && b.concept ? concepts : usual;
  }
}
