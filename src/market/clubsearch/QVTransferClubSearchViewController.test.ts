/*
 * Runs the search for items to sell against a test club, from the form to its results. Each test
 * begins with a new club and a new form on a navigation stack, works the buttons as a user would,
 * and then looks at the page, the dialogs or the criteria passed to the club service.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { openClub, sellOnConsole, type OpenClub } from '../../../test/openClub.ts';
import { openScreen, untilIdle } from '../../../test/openScreen.ts';
import { press } from '../../../test/showDetails.ts';
import { SearchSortType, SearchUntradeables } from '../../backend/wire/search.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import { repositories, services } from '../../registries.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVTransferClubSearchViewController } from './QVTransferClubSearchViewController.ts';

let game: OpenClub;
let stack: QVNavigationController;
let filters: QVTransferClubSearchViewController;

beforeEach(async () => {
  game = await openClub();
  document.body.className = 'phone';
  filters = new QVTransferClubSearchViewController();
  filters.init();
  stack = openScreen(filters);
});

afterEach(() => stack.dealloc());

const getToggle = (): HTMLElement => document.querySelector('[role="switch"]')!;

test('without a connection the search tells so and goes no further', () => {
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  press('button.search');
  expect([game.dialogs, stack.getCurrentController()]).toEqual([['*popup.error.NoInternetConnectionTitle'], filters]);
});

test('says so where none of the club’s players can be sold', async () => {
  for (const item of game.club.inPile(ItemPile.CLUB)) item.isUntradeable = true;
  // Makes the repository forget the items it holds, so that the changed flags are what the search
  // gets to see.
  repositories.Item.reset();
  press('button.search');
  await vi.waitFor(() => expect(document.body.textContent).toContain('*clubsearch.untradeable.header'));
});

test('finds nothing that cannot be sold, not even after a reset, and leaves out the squad where it is asked to', async () => {
  const search = vi.spyOn(services.Club, 'search');
  // Reads the last call anew each time, so the same helper serves both searches.
  const getLatest = () => search.mock.lastCall![0];
  tap(getToggle());
  // The option is applied asynchronously, and the search must not start before the ids of the
  // squad are in the criteria.
  await untilIdle();
  press('button.search');
  await untilIdle();
  expect(getLatest().untradeables).toBe(SearchUntradeables.EXCLUDE);
  // More than ten ids means that at least a whole eleven is left out.
  expect(getLatest().excludeDefIds.length).toBeGreaterThan(10);
  stack.popViewController();
  // The reset must bring back the sort order and the exclusion of untradeable items, not the plain
  // defaults of a search.
  press('search.pagination.reset');
  press('button.search');
  await untilIdle();
  expect(getLatest()).toMatchObject({
    untradeables: SearchUntradeables.EXCLUDE,
    excludeDefIds: [],
    sortBy: SearchSortType.RATING,
  });
});

test('who was sold on a console is not offered for sale to whoever comes back', async () => {
  press('button.search');
  const getNames = () => Array.from(document.querySelectorAll('.listVOQItem h3'), (name) => name.textContent);
  await vi.waitFor(() => expect(getNames().length).toBeGreaterThan(9));
  const names = getNames().slice(0, 9);
  sellOnConsole(game, names[2]);
  await stack.getCurrentController()!.loadAnew();
  // Nine names without the third leave eight. The ninth row is not compared, as another item may
  // have moved up into it.
  expect(getNames().slice(0, 8)).toEqual(names.toSpliced(2, 1));
});
