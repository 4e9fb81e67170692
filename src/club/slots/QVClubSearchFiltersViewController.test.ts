/*
 * Drives the filter screen as a user would, with taps on its switches, arrows and buttons, and
 * checks the criteria that reach the search services. The set-up opens a club, fetches its active
 * squad and creates a fresh screen. A test then initialises that screen for a squad, a challenge
 * or a consumable and opens it, which also sets the stack that is torn down afterwards. Most
 * checks read the criteria object that the spied service was called with.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { openClub } from '../../../test/openClub.ts';
import { openScreen, untilIdle } from '../../../test/openScreen.ts';
import { SearchSortType, SearchUntradeables } from '../../backend/wire/search.ts';
import { ItemSearchFeature, SearchSortID } from '../../cards/search/options/optionEnums.ts';
import type { QVZDCChallengeEntity } from '../../challenges/data/QVZDCChallengeEntity.ts';
import { KXIterator } from '../../core/base/KXIterator.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UISearchFilters } from '../../core/constants/interfaceEnums.ts';
import { ItemCardAssetId, ItemType } from '../../items/enums/itemEnums.ts';
import { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../items/search/searchEnums.ts';
import { services } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVClubSearchFiltersViewController } from './QVClubSearchFiltersViewController.ts';

let squad: QVSquadEntity;
let stack: QVNavigationController;
let screen: QVClubSearchFiltersViewController;

beforeEach(async () => {
  await openClub();
  document.body.className = 'phone';
  squad = (await resultOf(services.Squad.requestSquadByType('active'))).data!.squad!;
  screen = new QVClubSearchFiltersViewController();
});

afterEach(() => stack.dealloc());

function showSlot(index: number): KXIterator<QVSquadEntity['manager']> {
  const iterator = new KXIterator([squad.getManager(), ...squad.getPlayers()]);
  // The manager comes first in the iterator, so slot 0 lies at index 1. Stepping left from slot 0
  // therefore leads to the manager.
  iterator.setIndex(index + 1);
  screen.initWithSquad(squad, iterator);
  stack = openScreen(screen);
  return iterator;
}

/** What the search asks the back end for. */
async function search(): Promise<QVSearchCriteriaDTO> {
  // The spy has to be in place before the tap, or the call would go unrecorded.
  const ask = vi.spyOn(services.Club, 'search');
  await new Promise((resolve) => setTimeout(resolve)); // the filters tell of their change
  tap(screen.getView().getSearchButton().getRootElement());
  await vi.waitFor(() => expect(ask).toHaveBeenCalled());
  await untilIdle();
  // This is the very object that was passed, not a copy, so it also shows what the results screen
  // has changed in it since.
  return ask.mock.lastCall![0];
}

const step = (direction: 'left' | 'right'): void => tap(document.querySelector(`.btn-${direction}`)!);
const countSwitches = (): number => document.querySelectorAll('.qv-toggle-cell-view').length;

test('the search follows the place that the user steps to, and a reset does not lead back', async () => {
  showSlot(0);
  step('right');
  await vi.waitFor(() => expect(document.querySelector('.qv-pinned-item .name')).not.toBeNull());
  await new Promise((resolve) => setTimeout(resolve));
  // The place's position is written into the default criteria as well, so the reset returns to
  // slot 1 and not to slot 0, where the screen was opened.
  tap(screen.getView().getResetButton().getRootElement());
  const { position } = await search();
  expect(position).toBe(squad.getSlot(1).generalPositionName);
  // The search has put the results on top, and the filters have to be back before their controls
  // are looked at.
  stack.goBack();
  const hasRatings = () => document.querySelector('.ovr-range-title')!.checkVisibility();
  expect(hasRatings()).toBe(true);
  const untradeable = document.querySelector('.qv-toggle-cell-view')!;
  tap(untradeable);
  // From slot 1 the first step leads to slot 0 and the second to the manager. That change of kind
  // starts the search anew, which is why the switch tapped above is off again.
  step('left');
  step('left');
  await new Promise((resolve) => setTimeout(resolve));
  expect(hasRatings()).toBe(false);
  expect([screen.getView().getSortDropDown().id, untradeable.ariaChecked]).toEqual([SearchSortID.VALUE_DESC, 'false']);
  expect(await search()).toMatchObject({
    type: SearchType.STAFF,
    position: 'any',
    sortBy: SearchSortType.VALUE,
    untradeables: SearchUntradeables.DEFAULT,
  });
});

test('the next search begins with the filters of this one, but not with its switches, name and order', async () => {
  // The switch for leaving out the squad is offered only when the squad is not the active one.
  // Without this line the second switch would be another one.
  squad.setActive(false);
  showSlot(9);
  screen.getView().setFilterValue(UISearchFilters.NATION, 14);
  const [untradeable, excludeSquad] = document.querySelectorAll('.qv-toggle-cell-view');
  tap(untradeable!);
  tap(excludeSquad!);
  // The switch for the squad asks for the active squad first, so its ids are in the criteria only
  // once that request is done.
  await untilIdle();
  const criteria = await search();
  // The offset was 0 when the request went out. The results screen then added its count of 21,
  // that is a page of 20 and one more.
  expect(criteria).toMatchObject({ nation: 14, untradeables: SearchUntradeables.ONLY, offset: 21 });
  expect(criteria.excludeDefIds).toHaveLength(23);
  // The nation is kept for the next search, while the switches, the excluded ids and the order are
  // back at their usual values.
  expect(services.User.getUser()!.squadSearchCriteria).toMatchObject({
    nation: 14,
    untradeables: SearchUntradeables.DEFAULT,
    excludeDefIds: [],
    sortBy: SearchSortType.VALUE,
  });
});

test('players to plan with have no loans, no squad and no evolutions to search by', async () => {
  showSlot(9);
  const ask = vi.spyOn(services.Item, 'searchConceptItems');
  // This squad is the active one, so the switch for the squad is missing and the second one is for
  // limited use. It is turned on here to show that the change of mode below turns it off in the
  // criteria.
  tap(document.querySelectorAll('.qv-toggle-cell-view')[1]!);
  screen.getView().setPileFilter([], ItemSearchFeature.CONCEPT);
  // The switch for untradeable items stays usable in this mode, so just the one for limited use is
  // disabled.
  await vi.waitFor(() => expect(document.querySelectorAll('.qv-toggle-cell-view.disabled')).toHaveLength(1));
  tap(screen.getView().getSearchButton().getRootElement());
  await vi.waitFor(() => expect(ask).toHaveBeenCalled());
  expect(ask.mock.lastCall![0].excludeLimitedUse).toBe(false);
});

test('a challenge takes nobody who belongs to the club for good', async () => {
  squad.setZDC(true);
  vi.spyOn(services.Configuration, 'checkFeatureEnabled').mockReturnValue(false);
  // The challenge has nothing but a squad. Its requirements are missing, which the screen treats
  // as an empty list when it remembers the search.
  screen.initWithZDCChallenge({ squad } as QVZDCChallengeEntity, new KXIterator([squad.getSlot(9)]));
  stack = openScreen(screen);
  // The untradeable switch needs the feature that is turned off above, the one for the squad needs
  // a squad that isn't active, and the one for limited use is not offered for a challenge squad.
  expect(countSwitches()).toBe(0);
  // These criteria know nothing of the challenge. The exclusion of untradeable items is written
  // when the search button is tapped, and that of limited use when the results screen is
  // initialised, so both still arrive.
  screen.setSearchCriteria(Object.assign(new QVSearchCriteriaDTO(), { type: SearchType.PLAYER })); // an earlier search
  expect(await search()).toMatchObject({ untradeables: SearchUntradeables.EXCLUDE, excludeLimitedUse: true });
});

// The rows take different branches when the item is set: one fixes the position, one the zone and
// one the type.
test.each([
  ['RORODEZOV_GK', { position: 'GK' }],
  ['RORODEZOV_PLAYER', { position: 'any', zone: 133 }],
  ['MANAGER_LEAGUE', { type: SearchType.STAFF }],
] as const)('finds whom a consumable is for: %s', async (kind, criteria) => {
  const options = { id: 4, definitionId: 4, stackCount: 1, type: ItemType.TRAINING };
  screen.initWithItem(new QVItemEntity({ ...options, assetId: ItemCardAssetId[kind] }));
  stack = openScreen(screen);
  expect(await search()).toMatchObject(criteria);
});
