/*
 * Checks how the list of club items divides into pages, takes in further results and keeps its
 * place when items go. The tests work on real list models; only the app's main object is a stub
 * that hands out a configuration. A model reads its page size once, when it is constructed, so a
 * test has to set the configuration before it makes the list.
 */
import { beforeEach, expect, test } from 'vitest';
import type { KVAROApp } from '../../../app/KVAROApp.ts';
import { KXConfigurationRepository } from '../../../backend/configuration/KXConfigurationRepository.ts';
import { setAppMain } from '../../../core/appMain.ts';
import { ItemPile, ItemType } from '../../../items/enums/itemEnums.ts';
import { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../../items/search/QVSearchCriteriaDTO.ts';
import { QVClubViewModel } from './QVClubViewModel.ts';

let configuration: KXConfigurationRepository;

// A new repository for each test keeps one test's page sizes out of the next.
beforeEach(() => {
  configuration = new KXConfigurationRepository();
  setAppMain({ getConfigRepository: () => configuration } as KVAROApp);
});

const items = (count: number) =>
  Array.from(
    { length: count },
    (_, index) => new QVItemEntity({ id: index + 1, type: ItemType.TRAINING, pile: ItemPile.CLUB, stackCount: 1 }),
  );
const ids = (shown: QVItemEntity[]) => shown.map(({ id }) => id);

// The cases are no setting at all, sizes without one for the club, and a size for the club. The
// first two fall back to different numbers.
test.each([
  [undefined, 20],
  [{}, 15],
  [{ club: 7 }, 7],
])('with the page sizes %o a page has %i items', (itemsPerPage, expected) => {
  configuration.setDataObject({ itemsPerPage });
  expect(new QVClubViewModel(items(50)).getPageItems()).toHaveLength(expected);
});

test('turns pages as far as there are any', () => {
  configuration.setDataObject({ itemsPerPage: { club: 2 } });
  const list = new QVClubViewModel(items(5));
  // Five items at two a page make three pages. Turning back from the first page stays there and
  // gives its items again.
  expect([list.getNumPages(), list.hasPreviousPage(), ids(list.previousPage())]).toEqual([3, false, [1, 2]]);
  expect([list.canShowPage(2), list.canShowPage(3), list.shouldRequestItems()]).toEqual([true, false, false]);
  // The calls run in order and move the list each time; the third finds no further page and gives
  // the last one again.
  expect([ids(list.nextPage()), ids(list.nextPage()), ids(list.nextPage())]).toEqual([[3, 4], [5], [5]]);
  // Item 5 is the first on its page, hence 0. More are requested because 5 items don't go beyond
  // the 2 * 3 places up to this page.
  expect([list.getPageIndex(), list.hasNextPage(), list.shouldRequestItems()]).toEqual([0, false, true]);
  list.isFull = true;
  expect([list.canShowPage(), list.shouldRequestItems()]).toEqual([true, false]);

  const empty = new QVClubViewModel();
  expect([empty.getCurrentPage(), empty.getNumPages(), empty.hasNextPage(), empty.getPageItems()]).toEqual([
    1,
    1,
    false,
    [],
  ]);
});

test('what a search finds later changes nothing on the pages before', () => {
  configuration.setDataObject({ itemsPerPage: { club: 2 } });
  const list = new QVClubViewModel();
  const find = (...found: [id: number, discardValue: number][]) =>
    list.addFound(
      found.map(([id, discardValue]) => new QVItemEntity({ id, discardValue, stackCount: 1 })),
      new QVSearchCriteriaDTO(),
      false,
    );
  // Sorted by discard value this gives 2, 3, 1, so the second page starts with item 1.
  find([1, 50], [2, 70], [3, 60]);
  list.nextPage();
  // Item 3 is known already: it keeps its place and takes the new value. Items 5 and 4 are sorted
  // among themselves and go to the end, although 80 would come first in a list sorted anew.
  find([3, 65], [4, 60], [5, 80]);
  expect([ids(list.values()), ids(list.getPageItems()), list.current()?.discardValue]).toEqual([
    [2, 3, 1, 5, 4],
    [1, 5],
    50,
  ]);
  expect(list.get(1)?.discardValue).toBe(65);
});

test('what is known of later pages waits for its turn', () => {
  const list = new QVClubViewModel();
  const criteria = Object.assign(new QVSearchCriteriaDTO(), { count: 2 });
  const find = (isFull: boolean, ...values: number[]) => {
    const found = values.map((discardValue) => new QVItemEntity({ id: discardValue, discardValue, stackCount: 1 }));
    list.addFound(found, criteria, isFull, ({ id }) => id !== 80);
  };
  // Offset 0 and count 2 let through the best two, 90 and 80. The filter then drops 80, and 10 has
  // to wait.
  find(false, 90, 80, 10);
  expect(ids(list.values())).toEqual([90]);
  criteria.offset = 2;
  // Now the limit is 2 + 2, so 70 and 60 join. The unwanted 80 still takes up one of the four
  // places.
  find(false, 90, 80, 70, 60, 10);
  expect(ids(list.values())).toEqual([90, 70, 60]);
  // A full result has no limit, so 50 and 10 come in too.
  find(true, 90, 80, 70, 60, 50, 10);
  expect(ids(list.values())).toEqual([90, 70, 60, 50, 10]);
});

test('stays where it was when items go', () => {
  const list = new QVClubViewModel(items(5));
  list.isFull = true;
  list.setIndex(4);
  // Item 2 has a stack of one, so this empties it. Four items remain, and index 4 is drawn back to
  // the last one, 3.
  list.get(1)?.decreaseStackCount();
  list.removeEmptyConsumables();
  expect([ids(list.values()), list.getIndex(), list.isFull]).toEqual([[1, 3, 4, 5], 3, true]);

  list.setIndex(1);
  // The unknown id 99 is ignored. Unlike the removal of empty stacks, this one leaves the list no
  // longer full, so more may be requested.
  list.removeItemsById([1, 99]);
  expect([ids(list.values()), list.getIndex(), list.isFull]).toEqual([[3, 4, 5], 1, false]);

  list.removeItemsById([3, 4, 5]);
  expect([list.length, list.getCurrentPage(), list.current()]).toEqual([0, 1, undefined]);
});
