/*
 * Runs searches of the club and the storage against a simulated game and compares the list with
 * what the game says is owned. The tests change the list or the club between requests, since that
 * is when offsets, the current item and the page can go wrong. Each one begins with a new search
 * for players.
 */
import { beforeEach, expect, test } from 'vitest';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { ItemSearchFeature } from '../../cards/search/options/optionEnums.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { ItemPile, ItemType } from '../../items/enums/itemEnums.ts';
import { SearchType } from '../../items/search/searchEnums.ts';
import { services } from '../../registries.ts';
import { ClubItemSearch } from './ClubItemSearch.ts';

let game: OpenClub;
let search: ClubItemSearch;

beforeEach(async () => {
  game = await openClub();
  search = new ClubItemSearch();
  search.criteria.type = SearchType.PLAYER;
});

const getIds = (): (number | string)[] => search.list.values().map(({ id }) => id);
const getOwnedIds = (pile: ItemPile): number[] =>
  game.club
    .inPile(pile)
    .filter(({ definition }) => definition.type === ItemType.PLAYER)
    .map(({ id }) => id);
/**
 * Only searches that reach the back end count; what the app answers from its own memory leaves no
 * entry.
 */
const countRequests = (): number => game.sent.filter((request) => /^POST.*\/club$/.test(request)).length;

test('finds everyone, also when some are sold while others are still to come', async () => {
  await resultOf(services.Club.getStats()); // by their number the app knows when it has them all
  await search.start();
  const sold = search.list.values().slice(0, 5);
  await resultOf(services.Item.discard(sold));
  await services.Squad.saveAll(); // what is read while the squad is saved without them is read again
  search.removeItems(sold.map(({ id }) => id));
  // 91 were listed before the sale. The others have moved up by five, so the next request has to
  // start five places earlier or it would miss some.
  expect([search.list.length, search.list.isFull]).toEqual([86, false]);
  // Both calls share one request, which is why there are three in all and not four.
  await Promise.all([search.continue(), search.continue()]); // two reasons at once
  await search.continue();
  expect(getIds().toSorted()).toEqual(getOwnedIds(ItemPile.CLUB).toSorted());
  expect([search.list.isFull, countRequests()]).toEqual([true, 3]);

  await search.start();
  // By now the app knows the whole club, so a new search lists all 195 at once and the number of
  // requests stays at 3.
  expect([search.list.length, countRequests()]).toEqual([195, 3]);
});

test('takes out who has gone without asking again', async () => {
  search.feature = ItemSearchFeature.STORAGE;
  await search.start();
  const stored = getIds();
  expect(stored.toSorted()).toEqual(getOwnedIds(ItemPile.STORAGE).toSorted());
  await resultOf(services.Item.discard(search.list.values().slice(2, 3)));
  search.removeGoneItems();
  expect([getIds(), search.isUpToDate()]).toEqual([stored.toSpliced(2, 1), true]);
});

test('stays with the current item when those before it go, and on its page', async () => {
  await search.start();
  const { list } = search;
  list.setIndex(5);
  const chosen = list.current();
  search.removeItems([list.get(3)!.id]);
  // With one item gone before it, the same item moves from index 5 to 4.
  expect([list.getIndex(), list.current()]).toEqual([4, chosen]);
  list.nextPage();
  search.removeItems([list.get(3)!.id]);
  // The first item of page 2 slips onto page 1 when an earlier one goes. The list then stays on
  // page 2, with whoever is first there now.
  expect([list.getCurrentPage(), list.getPageIndex()]).toEqual([2, 0]);
});
