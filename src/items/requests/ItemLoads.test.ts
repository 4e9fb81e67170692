/*
 * Runs the item reads of a QVItemDAO against a simulated back end that shares the tests' faked
 * clock, so cached piles age only when a test moves the time. Each test starts with a new world,
 * connection and DAO. Results are compared with the club in that world, and the list of sent
 * requests shows whether an answer came from the cache.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { World } from '../../../sandbox/world/World.ts';
import { connect, resultOf, type Connection } from '../../../test/backEnds.ts';
import { createReferenceTables } from '../../../test/createReferenceTables.ts';
import { loadReferenceData } from '../../../test/loadReferenceData.ts';
import { SearchLevel } from '../../backend/wire/search.ts';
import { ZONE_DEFENDER_VALUE } from '../../core/constants/appConstants.ts';
import { repositories, services } from '../../registries.ts';
import { ItemPile, LimitedUseType } from '../enums/itemEnums.ts';
import { QVSearchCriteriaDTO } from '../search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../search/searchEnums.ts';
import { QVItemDAO } from './QVItemDAO.ts';

/**
 * Date.UTC counts months from 0, so the 0 is January.
 */
const NOON = Date.UTC(2027, 0, 10, 12);
/**
 * The last second of the same day, which is the end that getDiscardedItems expects for a day.
 */
const MIDNIGHT = Date.UTC(2027, 0, 10, 23, 59, 59);

let back: Connection;
let dao: QVItemDAO;

beforeEach(async () => {
  // Only Date is faked: real timers keep running, so awaited requests can finish. It comes before
  // the world is made, whose clock reads Date.now().
  vi.useFakeTimers({ now: NOON, toFake: ['Date'] });
  createReferenceTables();
  back = await connect('regular', new World({ now: () => Date.now() }));
  dao = new QVItemDAO(services.Authentication, repositories.Item);
});

const getClub = () => back.world.clubOf(back.world.account('regular').personas[0]!.id);

const criteria = (change: Partial<QVSearchCriteriaDTO> = {}) => Object.assign(new QVSearchCriteriaDTO(), change);

/**
 * Sorted, so that two lists can be compared whatever their order; a missing response counts as
 * empty.
 */
const idsOf = (items: readonly { readonly id: unknown }[] = []) => items.map(({ id }) => id).toSorted();

test.each([
  ['transfer list', ItemPile.TRANSFER, () => resultOf(dao.getTransferPile()), '/tradepile'],
  ['new items', ItemPile.PURCHASED, () => resultOf(dao.getUnassignedPile()), '/purchased/items'],
  ['storage', ItemPile.STORAGE, () => resultOf(dao.searchStorageItems(criteria())), '/storagepile'],
])('keeps the %s for as long as it may', async (_, pile, load, path) => {
  const first = await load();
  expect(first).toMatchObject({ success: true, status: 200 });
  expect(idsOf(first.response?.items)).toEqual(expect.arrayContaining(idsOf(getClub().inPile(pile))));
  expect(first.response?.items.every((item) => item.pile === pile)).toBe(true);

  // At exactly 300,000 ms the pile is still fresh: the answer is a 304 with the same items, and
  // nothing is sent.
  vi.setSystemTime(NOON + 300_000);
  const sent = back.sent.length;
  expect(await load()).toMatchObject({ success: true, status: 304, response: first.response });
  expect(back.sent).toHaveLength(sent);

  // One millisecond more makes the pile dirty, so this load does ask the back end and meets the
  // fault.
  vi.setSystemTime(NOON + 300_001);
  back.world.faults.add({ path, status: 503, times: 1 });
  expect(await load()).toMatchObject({ success: false, status: 503, response: { items: [] } });
  // A failed load returns an empty list but stores nothing, so the cached items survive. The pile
  // stays dirty too, and the next load asks again.
  expect(repositories.Item.numItemsInCache(pile)).toBe(first.response?.items.length);

  // An empty object is still a body, unlike a failure: it empties the pile and marks it fresh,
  // here for the 60 seconds of the header.
  back.world.faults.add({ path, status: 200, body: '{}', headers: { 'Cache-Control': 'max-age=60' }, times: 1 });
  expect(await load()).toMatchObject({ success: true, response: { items: [] } });
  expect(repositories.Item.isDirty(pile)).toBe(false);
  // 60,001 ms after the last load, just past its max-age.
  vi.setSystemTime(NOON + 300_001 + 60_001);
  expect(repositories.Item.isDirty(pile)).toBe(true);
});

test('searches the storage, and learns its size', async () => {
  back.world.settings.set('maximumStoragePileSize', 150);
  // The highest rating in the storage, so that the search keeps only the items that share it.
  const ovrMin = Math.max(
    ...getClub()
      .inPile(ItemPile.STORAGE)
      .map(({ definition }) => definition.rating),
  );
  const { response } = await resultOf(dao.searchStorageItems(criteria({ type: SearchType.PLAYER, ovrMin })));
  expect(response).toMatchObject({ endOfList: true });
  expect(response?.items.every(({ rating }) => rating === ovrMin)).toBe(true);
  // The whole pile is cached and the criteria only filter what is returned, so the repository
  // holds more than the response.
  expect(response?.items.length).toBeLessThan(repositories.Item.getStorageItems().length);
  // The size comes with the answer, as its maxSize.
  expect(repositories.Item.getPileSize(ItemPile.STORAGE)).toBe(150);
});

test('reads single items, by their own id and by that of their kind', async () => {
  const [first, second] = getClub().inPile(ItemPile.CLUB);
  const { response } = await resultOf(dao.getItemDataById([first!.id, second!.id]));
  expect(response?.items.map(({ id }) => id)).toEqual([first!.id, second!.id]);

  const kind = await resultOf(dao.getItemDataByDefId(first!.definition.id));
  expect(kind.response?.item).toMatchObject({ definitionId: first!.definition.id, concept: true });
  // An unknown definition is no failure: the read succeeds, but with an item that isn't valid.
  const none = await resultOf(dao.getItemDataByDefId(1));
  expect([none.success, none.response?.item?.isValid()]).toEqual([true, false]);
});

test('gives each reward of the season its item, on loan where it is one', async () => {
  const { definition } = getClub().inPile(ItemPile.CLUB)[0]!;
  const reward = (value: number, loanType: LimitedUseType, loan: number) => ({ value, loanType, loan, qvItem: null });
  // The first two share a definition, which is asked for once, yet each gets an item of its own.
  // The third has an id that the back end doesn't know.
  const rewards = [
    reward(definition.id, LimitedUseType.NONE, -1),
    reward(definition.id, LimitedUseType.MATCH_LOAN, 7),
    reward(1, LimitedUseType.NONE, -1),
  ];
  const { response } = await resultOf(dao.getMetaRewardItemData(rewards));
  // The rewards are filled in place, and the same array comes back.
  expect(response?.rewards).toBe(rewards);
  expect(rewards).toMatchObject([
    { qvItem: { definitionId: definition.id, limitedUseType: LimitedUseType.NONE } },
    { qvItem: { definitionId: definition.id, limitedUseType: LimitedUseType.MATCH_LOAN, loans: 7 } },
    { qvItem: null },
  ]);
});

test('lists a day of discarded players page by page', async () => {
  back.world.settings.set('undoDiscardGDBRetrievalLimit', 3);
  const discarded = getClub().discarded.map(({ item }) => item.id);
  const first = await resultOf(dao.getDiscardedItems(3, MIDNIGHT));
  // A full page, 3 items for a page size of 3, counts as having more. The end is the coming
  // midnight in seconds, made of the current second plus the answer's timeLeft.
  expect(first.response).toMatchObject({ hasMore: true, restoresLeft: 5, endTimestamp: Date.UTC(2027, 0, 11) / 1000 });
  expect(first.response?.items.map(({ id }) => id)).toEqual(discarded.slice(0, 3));
  expect(first.response?.items[0]?.discardDate).toBe(NOON - 2 * 3_600_000);

  // The last item of a page carries the id from which the next page continues.
  const { continuationId } = first.response!.items[2]!;
  const rest = await resultOf(dao.getDiscardedItems(3, MIDNIGHT, continuationId));
  expect(rest.response).toMatchObject({ hasMore: false });
  // The response lists the pages loaded so far together, not just the second one.
  expect(rest.response?.items.map(({ id }) => id)).toEqual(discarded);
  expect(dao.getRemainingRestores()).toBe(5);
  // Without a continuation this is the first page again: it comes from the cache, and hasMore is
  // that page's own, still true.
  expect(await resultOf(dao.getDiscardedItems(3, MIDNIGHT))).toMatchObject({
    status: 304,
    response: { hasMore: true },
  });

  vi.setSystemTime(Date.UTC(2027, 0, 11, 0, 0, 2)); // the restores start anew
  expect(await resultOf(dao.getDiscardedItems(3, MIDNIGHT))).toMatchObject({ status: 200 });
});

test('finds players whom the club does not have, and auctions', async () => {
  await loadReferenceData(); // the names of the positions
  const defenders = { zone: ZONE_DEFENDER_VALUE, level: SearchLevel.GOLD, count: 5 };
  const players = await resultOf(dao.searchConceptItems(criteria(defenders)));
  // Five items for a count of 5 leave open whether there are more; only a shorter list ends the
  // search.
  expect(players.response?.endOfList).toBe(false);
  expect(players.response?.items).toHaveLength(5);
  expect(players.response?.items.every((item) => item.concept && item.prefersDefensePosition())).toBe(true);
  // One definition can't fill the default count, so the list is known to be complete.
  const few = await resultOf(dao.searchConceptItems(criteria({ defId: [players.response!.items[0]!.definitionId] })));
  expect(few.response).toMatchObject({ endOfList: true });

  // The same zone, level and count as before, now for auctions with a highest price to buy at
  // once.
  const auctions = await resultOf(dao.searchTransferMarket(criteria({ ...defenders, maxBuy: 5000 })));
  expect(auctions.response?.items).toHaveLength(5);
  for (const item of auctions.response!.items) {
    expect(item.prefersDefensePosition()).toBe(true);
    expect(item.getAuctionData()).toMatchObject({ tradeState: 'ACTIVE' });
    expect(item.getAuctionData().buyNowPrice).toBeLessThanOrEqual(5000);
  }
});
