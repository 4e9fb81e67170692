/*
 * Checks what the market form shows, what it searches for and what it leaves for the next search.
 * The tests press buttons and change fields on the page, then compare the fields, the current
 * controller or the criteria given to the spied item service. The criteria kept with the user link
 * one form to the next, so a test prepares them before it creates a form.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { loadReferenceData } from '../../../test/loadReferenceData.ts';
import { openClub } from '../../../test/openClub.ts';
import { openScreen, untilIdle } from '../../../test/openScreen.ts';
import { press } from '../../../test/showDetails.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import type { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchType } from '../../items/search/searchEnums.ts';
import { repositories, services } from '../../registries.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVMarketSearchResultsSplitViewController } from '../results/QVMarketSearchResultsSplitViewController.ts';
import { QVMarketSearchResultsViewController } from '../results/QVMarketSearchResultsViewController.ts';
import { QVSquadMarketSearchViewModel } from '../results/QVSquadMarketSearchViewModel.ts';
import { QVMarketSearchFiltersViewController } from './QVMarketSearchFiltersViewController.ts';

let stack: QVNavigationController;

beforeEach(async () => {
  await openClub();
  await loadReferenceData();
  document.body.className = 'phone';
});

// Each test opens its own stack, and it is taken down here even if the test fails.
afterEach(() => stack.dealloc());

/**
 * Gives undefined where the form has no tabs, which the tests with a squad rely on.
 */
const getSelectedTab = () => document.querySelector('.k-tab.selected')?.textContent;
const getName = () => document.querySelector<HTMLInputElement>('.qv-player-search-control input')!.value;
/**
 * The four price fields in the order of the document; the one at index 1 ends up as maxBid.
 */
const getPrices = () => Array.from(document.querySelectorAll<HTMLInputElement>('.price-filter input'), (i) => i.value);
/** With what the next search begins. */
const getKept = (): QVSearchCriteriaDTO => services.User.getUser()!.marketSearchCriteria;

function createFilters(): QVMarketSearchFiltersViewController {
  const filters = new QVMarketSearchFiltersViewController();
  filters.initWithSearchCriteria(getKept());
  return filters;
}

function setPrice(index: number, price: number): void {
  const input = document.querySelectorAll<HTMLInputElement>('.price-filter input')[index]!;
  input.value = String(price);
  // Setting a value from code fires no event, so without this the form would never learn of the
  // price.
  input.dispatchEvent(new Event('change'));
}

test('the form shows what was searched for, and the next one all of it but the player', async () => {
  const [player] = repositories.Item.getStaticData();
  // Must come before the form is created, because it takes over the criteria when it is
  // initialized.
  getKept().maskedDefId = player!.id;
  stack = openScreen(createFilters());
  expect(getName()).toBe(player!.name);
  setPrice(1, 4000);
  const search = vi.spyOn(services.Item, 'searchTransferMarket');
  press('button.search');
  await untilIdle();
  expect(search.mock.calls[0]![0]).toMatchObject({ maskedDefId: player!.id, maxBid: 4000 });
  stack.popViewController();
  // The same form comes back, and its own criteria still have the player. The kept ones have lost
  // the player by now, which the new form below shows.
  expect([getName(), getPrices()]).toEqual([player!.name, ['', '4,000', '', '']]);
  stack.pushViewController(createFilters());
  expect([getName(), getPrices()]).toEqual(['', ['', '4,000', '', '']]);
});

test('each tab begins without the player, and a reset stays on it', () => {
  getKept().maskedDefId = repositories.Item.getStaticData()[0]!.id;
  stack = openScreen(createFilters());
  press('search.filters.staff');
  // Leaving for staff clears the player, so the way back to the players finds an empty name.
  press('search.filters.players');
  expect(getName()).toBe('');
  press('search.filters.staff');
  setPrice(2, 5000);
  press('search.pagination.reset');
  // A reset empties the 5000 but does not lead back to the tab the form was opened with.
  expect([getSelectedTab(), getPrices()]).toEqual(['*search.filters.staff', ['', '', '', '']]);
});

test('on a tablet the results show beside the details of one of them', () => {
  document.body.className = 'landscape';
  stack = openScreen(createFilters());
  press('button.search');
  expect(stack.getCurrentController()).toBeInstanceOf(QVMarketSearchResultsSplitViewController);
});

// Each row names a slot, whether its item is a concept, and the criteria expected. Slot 2 asks for
// a centre-back by position and slot 23 for a manager by category; only the concept player adds an
// id to search for.
test.each<[who: string, slotIndex: number, isConcept: boolean, criteria: Partial<QVSearchCriteriaDTO>]>([
  ['player', 2, false, { type: SearchType.PLAYER, position: 'CB' }],
  ['player to plan with', 2, true, { type: SearchType.PLAYER, position: 'CB' }],
  ['manager', 23, false, { type: SearchType.STAFF, category: SearchCategory.MANAGER }],
])('a search for the place of a %s is for nothing else', async (_, slotIndex, isConcept, criteria) => {
  document.body.className = 'landscape';
  const { data } = await resultOf(services.Squad.requestSquadByType('active'));
  const context = new QVSquadMarketSearchViewModel();
  context.setSquad(data!.squad!);
  context.setCurrentSlotIndex(slotIndex);
  const { item } = context.getCurrentSlot()!;
  // Set before initWithSquadContext, which reads the flag when it derives the criteria from the
  // slot.
  item.concept = isConcept;
  const filters = new QVMarketSearchFiltersViewController();
  filters.initWithSquadContext(context);
  stack = openScreen(filters);
  // No tab is selected because there are none, and the item that holds the place now is pinned to
  // the form.
  expect([getSelectedTab(), document.querySelector('.qv-pinned-item h3')!.textContent]).toEqual([
    undefined,
    item.getStaticData().name,
  ]);
  const search = vi.spyOn(services.Item, 'searchTransferMarket');
  press('button.search');
  await untilIdle();
  // The page is in landscape, yet the squad context leads to the plain results, not to the split
  // screen.
  expect(stack.getCurrentController()).toBeInstanceOf(QVMarketSearchResultsViewController);
  // An id of 0 means that no particular player is searched for.
  expect(search.mock.calls[0]![0]).toMatchObject({
    ...criteria,
    maskedDefId: isConcept ? item.databaseId : 0,
  });
});
