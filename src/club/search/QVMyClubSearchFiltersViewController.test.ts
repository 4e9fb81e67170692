/*
 * Checks the filter screen from the outside, by tapping its controls and reading the criteria and
 * the list it was given. Each test calls open, which fills the shared variables, and the stack is
 * released after each one. The first test covers taking over the choices, the second the reset,
 * and the third the search for one player.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { openClub } from '../../../test/openClub.ts';
import { openScreen, untilIdle } from '../../../test/openScreen.ts';
import { SearchSortOrder, SearchSortType, SearchUntradeables } from '../../backend/wire/search.ts';
import { QVClubViewModel } from '../../cards/search/lists/QVClubViewModel.ts';
import { ItemSearchFeature, SearchSortID } from '../../cards/search/options/optionEnums.ts';
import { UISearchFilters } from '../../core/constants/interfaceEnums.ts';
import { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../items/search/searchEnums.ts';
import { repositories } from '../../registries.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVMyClubSearchFiltersViewController } from './QVMyClubSearchFiltersViewController.ts';

let stack: QVNavigationController;
let criteria: QVSearchCriteriaDTO;
let list: QVClubViewModel;
let screen: QVMyClubSearchFiltersViewController;

beforeEach(async () => {
  await openClub();
  document.body.className = 'phone';
});

afterEach(() => stack.dealloc());

/**
 * The list begins with one item, so that a search which empties it can be told from one that
 * leaves it alone.
 */
function open(changes: Partial<QVSearchCriteriaDTO>): void {
  criteria = Object.assign(new QVSearchCriteriaDTO(), changes);
  list = new QVClubViewModel([new QVItemEntity({ id: 1 })]);
  screen = new QVMyClubSearchFiltersViewController();
  screen.initWithSearchCriteria(criteria);
  screen.setSearchResultViewModel(list);
  screen.setSearchFeature(ItemSearchFeature.CLUB);
  stack = openScreen(screen);
}

const getSwitches = (): HTMLButtonElement[] => Array.from(document.querySelectorAll('.qv-toggle-cell-view'));
/**
 * The states are the strings 'true' and 'false' of the ARIA attribute, not booleans.
 */
const getStates = (): (string | null)[] => getSwitches().map(({ ariaChecked }) => ariaChecked);

test('what the user chooses reaches the search when it is asked for, and not before', async () => {
  open({ type: SearchType.PLAYER, sort: SearchSortOrder.ASCENDING, offset: 91 });
  const view = screen.getView();
  expect(view.getSortDropDown().id).toBe(SearchSortID.RATING_ASC);
  // Turns on the three switches for players: untradeable items, limited use and the squad's
  // players.
  for (const one of getSwitches()) tap(one);
  view.getSortDropDown().setIndexById(SearchSortID.RECENCY_DESC);
  view.setFilterValue(UISearchFilters.NATION, 14);
  await untilIdle(); // the squad's players are known now
  // The search writes into the same criteria object, so its state before the tap has to be copied
  // to be compared afterwards.
  const before = new QVSearchCriteriaDTO();
  before.update(criteria);
  tap(view.getSearchButton().getRootElement());
  expect(before).toMatchObject({ nation: -1, sortBy: SearchSortType.RATING, excludeLimitedUse: false });
  expect(criteria).toMatchObject({
    nation: 14,
    sortBy: SearchSortType.RECENCY,
    sort: SearchSortOrder.DESCENDING,
    untradeables: SearchUntradeables.ONLY,
    excludeLimitedUse: true,
  });
  // The squad's players are excluded, the list is emptied, and the filter screen has been left for
  // the one below it.
  expect([criteria.excludeDefIds.length, list.length, stack.getCurrentController()]).toEqual([
    23,
    0,
    stack.getRootController(),
  ]);
});

// The columns are the type, the number of switches, the number of sort orders and the order after
// a reset. Staff have one switch because the other two concern players.
test.each([
  [SearchType.PLAYER, 3, 5, SearchSortID.RATING_DESC],
  [SearchType.STAFF, 1, 3, SearchSortID.VALUE_DESC],
])('a reset of the search for %s takes everything back', (type, switches, orders, order) => {
  open({ type });
  const view = screen.getView();
  expect([getSwitches().length, view.getSortDropDown().length]).toEqual([switches, orders]);
  // A switch, the order and a filter are changed, one of each sort of control that the reset has
  // to take back.
  tap(getSwitches()[0]!);
  view.getSortDropDown().setIndexById(SearchSortID.VALUE_ASC);
  view.setFilterValue(UISearchFilters.NATION, 14);
  tap(view.getResetButton().getRootElement());
  expect([getStates().includes('true'), view.getSortDropDown().id]).toEqual([false, order]);
  // Searching after the reset shows that the defaults reach the given criteria too, while the type
  // stays.
  tap(view.getSearchButton().getRootElement());
  expect(criteria).toMatchObject({ nation: -1, untradeables: SearchUntradeables.DEFAULT, type });
});

test('a player who is searched by name has a nation, a league and a club already', async () => {
  open({ type: SearchType.PLAYER, nation: 14 });
  const player = repositories.Item.getStaticData()[0]!;
  const field = document.querySelector<HTMLInputElement>('.qv-player-search-control input')!;
  field.value = player.name;
  field.dispatchEvent(new Event('input', { bubbles: true }));
  // The results of the name search come with a delay, so the tap is repeated until there is a
  // button to take it.
  await vi.waitFor(() => tap(document.querySelector('.playerResultsList button')!));
  const search = screen.getView().getSearchButton().getRootElement();
  await vi.waitFor(() => expect(document.querySelectorAll('.qv-search-filter-control.disabled')).toHaveLength(3));
  await new Promise((resolve) => setTimeout(resolve)); // the filters tell of their change
  tap(search);
  const [found = 0] = criteria.defId;
  expect(repositories.Item.getStaticDataByDefId(found)?.name).toContain(player.name);
  // The nation 14 chosen at the start has given way to the player.
  expect(criteria.nation).toBe(-1);
});
