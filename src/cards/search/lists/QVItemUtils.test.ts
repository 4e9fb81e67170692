/*
 * Checks the comparison that orders items in lists, one rule per row of a table. Each row names
 * its settings, a few items under letters and the expected order; `sort` builds the entities,
 * sorts them with a `QVItemUtils` and reads the letters back. Apart from the last row, the
 * expected order is the reverse of the given one, so a comparison that finds no difference fails.
 */
import { expect, test } from 'vitest';
import { AuctionTradeStateEnum } from '../../../backend/wire/market.ts';
import { SearchSortOrder, SearchSortType } from '../../../backend/wire/search.ts';
import { ItemType } from '../../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../../items/enums/ItemSubType.ts';
import { QVAuctionEntity } from '../../../items/records/auctions/QVAuctionEntity.ts';
import { QVItemEntity, type QVItemEntityOptions } from '../../../items/records/QVItemEntity.ts';
import { QVItemUtils } from './QVItemUtils.ts';

const { ASCENDING, DESCENDING } = SearchSortOrder;
const { RATING, VALUE } = SearchSortType;

const sale = (expires: number) => ({
  auction: new QVAuctionEntity({ tradeState: AuctionTradeStateEnum.ACTIVE, expires, timestamp: Date.now() }),
});

/** The items' letters in the order of the list. */
function sort(settings: Partial<QVItemUtils>, items: Record<string, QVItemEntityOptions>): string {
  // Settings that a row leaves out keep their defaults: by value, descending, not by recency.
  const utils = Object.assign(new QVItemUtils(), settings);
  // The entities themselves are the keys of the map, since they all share id 1 unless a row says
  // otherwise.
  const letters = new Map(
    Object.entries(items).map(([letter, options]) => [new QVItemEntity({ stackCount: 1, id: 1, ...options }), letter]),
  );
  const sorted = [...letters.keys()].sort((a, b) => utils.sortByType(a, b));
  return sorted.map((item) => letters.get(item)).join('');
}

// Some rows show which key decides. At equal ratings of 90, rank 1 beats a discard value of 5, as
// rank follows rating directly. VANITY has no place in the type order, so its index is -1 and it
// precedes the rest. 50 seconds left beat 60 in spite of the value 9, but only if both items are
// on sale; with one auction the value decides. The last row relies on the sort being stable when
// the comparison gives 0.
test.each<[string, Partial<QVItemUtils>, Record<string, QVItemEntityOptions>, string]>([
  ['value before rating', {}, { a: { rating: 90 }, b: { rating: 60, discardValue: 5 } }, 'ba'],
  ['rating first when asked', { sortType: RATING }, { a: { rating: 60, discardValue: 5 }, b: { rating: 90 } }, 'ba'],
  [
    'the rank right behind the rating',
    { sortType: RATING },
    { a: { rating: 90, discardValue: 5 }, b: { rating: 90, rankId: 1 } },
    'ba',
  ],
  [
    'kinds, those without a place of their own first',
    {},
    { a: { type: ItemType.MISC }, b: { type: ItemType.MANAGER }, c: {}, d: { type: ItemType.VANITY } },
    'dcba',
  ],
  [
    'loans and untradeable items last of equals',
    {},
    { a: { tradable: false }, b: { tradable: true }, c: { tradable: true, loans: 3 } },
    'cba',
  ],
  [
    'player picks before the cheapest',
    { sort: ASCENDING },
    {
      a: { discardValue: 5 },
      b: { discardValue: 2 },
      c: { type: ItemType.MISC, subtype: ItemSubType.PLAYER_PICK_ITEM, discardValue: 9 },
    },
    'cba',
  ],
  ['what ends soonest among auctions', {}, { a: { ...sale(60), discardValue: 9 }, b: sale(50) }, 'ba'],
  ['an auction like any item beside others', {}, { a: sale(50), b: { discardValue: 9 } }, 'ba'],
  [
    'concepts by rating, whatever they are worth',
    {},
    { a: { concept: true, discardValue: 9, rating: 60 }, b: { concept: true, rating: 70 } },
    'ba',
  ],
  [
    'the newest before all else',
    { sortByRecency: true, sortType: RATING },
    { a: { timestamp: 1, rating: 90 }, b: { timestamp: 2 } },
    'ba',
  ],
  ['equal items as they came', { sort: DESCENDING, sortType: VALUE }, { a: {}, b: {}, c: {} }, 'abc'],
])('sorts %s', (_, settings, items, expected) => {
  expect(sort(settings, items)).toBe(expected);
});
