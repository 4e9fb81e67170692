/*
 * Checks the item repository through its public methods: where added items land, when a pile is
 * full, how watched auctions are told from the user's own, when a pile counts as stale and what a
 * reset leaves. Each test starts with a new repository and an id counter at 0. Both builders draw
 * on that counter, so items within a test don't replace each other in a pile.
 */
import { beforeEach, expect, test } from 'vitest';
import { AuctionBidStateEnum, AuctionTradeStateEnum } from '../../backend/wire/market.ts';
import { ItemPile, ItemState, ItemType } from '../enums/itemEnums.ts';
import { QVAuctionEntity, type QVAuctionOptions } from '../records/auctions/QVAuctionEntity.ts';
import { QVItemEntity, type QVItemEntityOptions } from '../records/QVItemEntity.ts';
import { QVItemDomainRepository } from './QVItemDomainRepository.ts';

const { ANY, CLUB, EVOLUTION, GIFT, INBOX, PURCHASED, STORAGE, TRANSFER } = ItemPile;

let repository: QVItemDomainRepository;
let lastId: number;

beforeEach(() => {
  repository = new QVItemDomainRepository();
  lastId = 0;
});

function item(pile: ItemPile, options: QVItemEntityOptions = {}): QVItemEntity {
  return new QVItemEntity({ id: (lastId += 1), stackCount: 1, pile, ...options });
}

function traded(pile: ItemPile, auction: QVAuctionOptions): QVItemEntity {
  const options = { tradeId: '7', tradeState: AuctionTradeStateEnum.ACTIVE, ...auction };
  return item(pile, { auction: new QVAuctionEntity(options) });
}

test('puts each item where it lies, as long as there is room', () => {
  const items = [PURCHASED, TRANSFER, INBOX, STORAGE, CLUB, EVOLUTION].map((pile) => item(pile));
  expect(repository.add(items)).toEqual(items);
  expect([PURCHASED, TRANSFER, INBOX, STORAGE].map((pile) => repository.numItemsInCache(pile))).toEqual([1, 1, 1, 1]);
  expect(repository.getClub().getItem(ItemType.PLAYER, 0, items[5]!.id)).toBe(items[5]);

  // One item is already there, so four of these six fill the pile up to 5. Room is checked anew
  // before each item, which is why the first four are the ones taken.
  const more = Array.from({ length: 6 }, () => item(PURCHASED));
  expect(repository.add(more)).toEqual(more.slice(0, 4));
  // ANY and GIFT have neither a size nor a pile of their own, and 0 places against 0 items counts
  // as full.
  expect([PURCHASED, CLUB, EVOLUTION, ANY, GIFT].map((pile) => repository.isPileFull(pile))).toEqual([
    true,
    false,
    false,
    true,
    true,
  ]);
  repository.setPileSizes({ STORAGE: 0, TRANSFER: 1 });
  expect([STORAGE, TRANSFER].map((pile) => repository.getPileSize(pile))).toEqual([100, 1]);
});

test('has what the user watches on the watch list', () => {
  const watched = traded(PURCHASED, { watched: true });
  // Being the trade owner outweighs watching, so this one stays in its own pile.
  const own = traded(TRANSFER, { watched: true, tradeOwner: true });
  repository.add([watched, own]);
  expect(repository.getWatchedItems()).toEqual([watched]);
  expect(repository.getTransferItems()).toEqual([own]);

  // The watch list holds one item, so this size makes it full, and the next watched item falls
  // back to its own pile instead of being refused.
  repository.setPileSize(INBOX, 1);
  const second = traded(PURCHASED, { watched: true });
  repository.add(second);
  expect(repository.getUnassignedItems()).toEqual([second]);

  repository.remove(watched);
  expect(repository.getWatchedItems()).toEqual([]);
});

test('takes an item that was won off both of its lists', () => {
  const won = traded(PURCHASED, { bidState: AuctionBidStateEnum.BUYNOW, tradeState: AuctionTradeStateEnum.CLOSED });
  // Adding would pick a single pile, so the setters are needed to place one item in both.
  repository.setWatchedItems([won]);
  repository.setUnassignedItems([won]);
  repository.remove(won);
  expect([...repository.getWatchedItems(), ...repository.getUnassignedItems()]).toEqual([]);
});

test('has piles be loaded again when their time is up or something has changed them', () => {
  const piles = [PURCHASED, TRANSFER, INBOX, STORAGE];
  const stale = () => piles.filter((pile) => repository.isDirty(pile));
  expect(stale()).toEqual(piles);

  for (const pile of piles) repository.setCacheTimestamp(pile, Date.now());
  // Loaded 61 seconds ago with a maximum age of 60, so it has expired; the time is in
  // milliseconds, the age in seconds.
  repository.setCacheTimestamp(TRANSFER, Date.now() - 61_000, 60);
  expect(stale()).toEqual([TRANSFER]);
  // The club has no entry among the timed piles, so this call changes nothing.
  repository.setDirty(CLUB);
  repository.setDirty(INBOX);
  expect(stale()).toEqual([TRANSFER, INBOX]);
  repository.setDirty();
  expect(stale()).toEqual(piles);
});

test('forgets the items of the last user, and not the names of all players', () => {
  const badge = item(CLUB, { type: ItemType.BADGE, state: ItemState.ACTIVE_BADGE });
  const medicine = item(CLUB, { type: ItemType.HEALTH, definitionId: 9 });
  repository.add([badge, medicine, item(STORAGE), item(TRANSFER)]);
  repository.setUnassignedItems([item(PURCHASED)]);
  repository.setCacheTimestamp(PURCHASED, Date.now());
  repository.setStaticData([{ id: 7, f: 'Ana', l: 'Lima', c: '', r: 80, n: 54 }]);
  repository.reset();

  const club = repository.getClub();
  expect(club.getActiveItemByState(ItemState.ACTIVE_BADGE)).toBeUndefined();
  expect(club.getItem(ItemType.HEALTH, 0, 9)).toBeUndefined();
  expect([PURCHASED, TRANSFER, STORAGE].map((pile) => repository.numItemsInCache(pile))).toEqual([0, 0, 0]);
  // A reset must also void the load time set above, or the emptied pile would pass for freshly
  // loaded.
  expect(repository.isDirty(PURCHASED)).toBe(true);
  expect(repository.getStaticDataByDefId(7)?.name).toBe('Ana Lima');
});
