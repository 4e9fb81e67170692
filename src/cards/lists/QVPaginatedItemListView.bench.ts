/*
 * Measures how long the paginated list takes to build and lay out a page of club players in a
 * phone-sized viewport. The setup fetches the players and loads their bitmaps, then each round
 * renders the same items into the same list. The median is attached to the test as an annotation;
 * no time limit is asserted.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { openClub } from '../../../test/openClub.ts';
import { loadBitmaps } from '../../../test/loadBitmaps.ts';
import { slowDown } from '../../../test/watchFrames.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../items/search/searchEnums.ts';
import { services } from '../../registries.ts';
import '../../ui/style/style.ts';
import { QVPaginatedItemListView } from './QVPaginatedItemListView.ts';

const COUNT = 200;
const REPEATS = 5;

let items: readonly QVItemEntity[];
let list: QVPaginatedItemListView;

const rest = (time: number): Promise<void> => new Promise((resolve) => setTimeout(resolve, time));

/** Answers how long the page takes with its layout, in ms. */
function showItems(): number {
  const start = performance.now();
  list.render(items, true, true);
  // Reading the rectangle forces the layout now, so that the measured time includes it.
  list.getRootElement().getBoundingClientRect();
  return performance.now() - start;
}

beforeEach(async () => {
  await page.viewport(390, 844);
  await openClub();
  const criteria = Object.assign(new QVSearchCriteriaDTO(), { type: SearchType.PLAYER, count: COUNT });
  items = (await resultOf(services.Club.search(criteria))).response!.items;
  expect(items).toHaveLength(COUNT);
  await loadBitmaps(items);
  list = new QVPaginatedItemListView();
  list.init();
  list.getRootElement().style.height = '844px';
  document.body.append(list.getRootElement());
  // Comes last, so that the search and the bitmaps aren't slowed as well.
  await slowDown(4);
}, 60_000);

afterEach(async () => {
  await slowDown(1);
  list.dealloc();
});

test(`builds ${COUNT} rows, processor slowed four times`, async ({ annotate }) => {
  const times: number[] = [];
  for (let round = 0; round < REPEATS; round++) {
    times.push(showItems());
    await rest(500);
  }
  // Of five sorted times this takes index 2, so a single outlier hardly matters.
  const median = times.toSorted((a, b) => a - b)[Math.floor(REPEATS / 2)]!;
  await annotate(`${median.toFixed(0)} ms`);
}, 60_000);
