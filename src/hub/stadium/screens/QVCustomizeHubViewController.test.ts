/*
 * Drives the customize hub by taps on a club that runs in the test, then checks the rows on the
 * page, the criteria with which results open and the requests that were sent. `beforeEach` starts
 * the club, and `open` puts a new screen on a stack; both are shared through `game`, `screen` and
 * `stack`. Tabs and rows are looked up anew at each call, because the screen replaces its rows
 * whenever it draws an area. `watchSearch` has to be called before a search opens, since it works
 * by patching the results screens' prototypes.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Item } from '../../../../sandbox/world/state/Item.ts';
import { countLeftovers, NOTHING_LEFT } from '../../../../test/countLeftovers.ts';
import { tap } from '../../../../test/Finger.ts';
import { openClub, type OpenClub } from '../../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../../test/openScreen.ts';
import { outdateData } from '../../../app/outdateData.ts';
import { SearchSortOrder, SearchSortType, SearchUntradeables } from '../../../backend/wire/search.ts';
import { MyStadiumSlotCategory } from '../../../backend/wire/stadium.ts';
import { SearchSortID } from '../../../cards/search/options/optionEnums.ts';
import { ClubSearchResultsLandscape } from '../../../club/search/ClubSearchResultsLandscape.ts';
import { QVClubSearchResultsViewController } from '../../../club/search/QVClubSearchResultsViewController.ts';
import { UISearchFilters } from '../../../core/constants/interfaceEnums.ts';
import { ItemPile, ItemState, ItemType } from '../../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../../items/enums/ItemSubType.ts';
import type { QVSearchCriteriaDTO } from '../../../items/search/QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchCategoryGroup, SearchType } from '../../../items/search/searchEnums.ts';
import { services } from '../../../registries.ts';
import { gClickShield } from '../../../ui/layers/shields.ts';
import type { QVNavigationController } from '../../../ui/navigation/QVNavigationController.ts';
import { QVCustomizeHubViewController } from './QVCustomizeHubViewController.ts';

/**
 * The values double as positions in the tab bar: `getTabs()[CLUB]` is the club's tab, while the
 * search stands at 0.
 */
const { CLUB, COSMETICS, STADIUM } = MyStadiumSlotCategory;

let game: OpenClub;
let stack: QVNavigationController;
let screen: QVCustomizeHubViewController;

beforeEach(async () => {
  game = await openClub();
  document.body.className = 'phone';
  // Texts come out as their keys, so the expectations hold in any language.
  vi.spyOn(services.Localization, 'localize').mockImplementation((key) => key);
});

// The last test has deallocated its stack by itself already, so this has to bear a second call.
afterEach(() => stack.dealloc());

/**
 * Waits until the stadium has arrived. Before that the screen has no view model and ignores taps
 * on its tabs.
 */
async function open(): Promise<void> {
  screen = new QVCustomizeHubViewController();
  screen.init();
  stack = openScreen(screen);
  await untilIdle();
}

const getTabs = (): HTMLElement[] => Array.from(document.querySelectorAll('.qv-customize-hub-view [role=tablist] > *'));
const getRows = (): HTMLElement[] => Array.from(document.querySelectorAll('.qv-image-list-view'));
const getTexts = (part: string): (string | undefined)[] =>
  getRows().map((row) => row.querySelector(`.${part}`)?.textContent);
/**
 * Throws when nothing matches, so `false` means that the element is there but hidden.
 */
const isShown = (selector: string): boolean => document.querySelector(selector)!.checkVisibility();

/** The search with which the results open. */
function watchSearch(): QVSearchCriteriaDTO[] {
  const searches: QVSearchCriteriaDTO[] = [];
  // The layout decides which of the two classes shows the results, so both are watched.
  for (const { prototype } of [QVClubSearchResultsViewController, ClubSearchResultsLandscape]) {
    // Taken before the spy replaces it, so that the results still open as usual after being
    // recorded.
    const begin = prototype.initWithSearchCriteria;
    vi.spyOn(prototype, 'initWithSearchCriteria').mockImplementation(function (this: typeof prototype, criteria) {
      // Kept by reference: a later change to the criteria would show in the list as well.
      searches.push(criteria);
      begin.call(this as never, criteria);
    });
  }
  return searches;
}

test('searches all that the club could use, by what the form shows', async () => {
  const searches = watchSearch();
  await open();
  const form = screen.getView().getFilters();
  // No tab has been tapped yet, so the area is NONE and the form is shown instead of the slots.
  expect([isShown('.qv-club-search-filters-view'), isShown('.qv-custom-slot-list')]).toEqual([true, false]);
  expect(form.getSortDropDown().id).toBe(SearchSortID.VALUE_DESC);
  const untradeable = document.querySelector<HTMLElement>('.qv-toggle-cell-view')!;

  tap(untradeable);
  form.getSortDropDown().setIndexById(SearchSortID.VALUE_ASC);
  form.setFilterValue(UISearchFilters.VANITY_CATEGORY, SearchCategory.BADGE);
  await new Promise((resolve) => setTimeout(resolve)); // the filters tell of their change
  tap(form.getSearchButton().getRootElement());
  await untilIdle();
  // The same screen comes back with the same form, so what the user chose is still there for the
  // reset to undo.
  stack.popToViewController(screen);
  await untilIdle();
  tap(form.getResetButton().getRootElement());
  expect([untradeable.ariaChecked, form.getSortDropDown().id]).toEqual(['false', SearchSortID.VALUE_DESC]);
  tap(form.getSearchButton().getRootElement());

  const { ASCENDING, DESCENDING } = SearchSortOrder;
  const { DEFAULT, ONLY } = SearchUntradeables;
  const sortBy = SearchSortType.VALUE;
  // Narrowed to the fields that the form governs, so that paging and other criteria don't matter
  // to the comparison.
  const found = searches.map(({ type, category, sort, sortBy, untradeables }) => ({
    type,
    category,
    sort,
    sortBy,
    untradeables,
  }));
  // The first entry still reads BADGE and ONLY although the form was reset later, because the
  // results were given a copy of the criteria. The second shows what a reset form searches for:
  // kits, by falling value, whether tradeable or not.
  expect(found).toEqual([
    { type: SearchType.CLUB_INFO, category: SearchCategory.BADGE, sort: ASCENDING, sortBy, untradeables: ONLY },
    { type: SearchType.CLUB_INFO, category: SearchCategory.KIT, sort: DESCENDING, sortBy, untradeables: DEFAULT },
  ]);
});

test('searches another type in the order that the form shows', async () => {
  const searches = watchSearch();
  await open();
  const form = screen.getView().getFilters();
  // Chosen before the type changes, on purpose. The change makes the controller read the drop-down
  // again, so the recency has to survive into the search for stadium items.
  form.getSortDropDown().setIndexById(SearchSortID.RECENCY_DESC);
  form.setFilterValue(UISearchFilters.VANITY, SearchCategoryGroup.STRUCTURE);
  await new Promise((resolve) => setTimeout(resolve)); // the filters tell of their change
  tap(form.getSearchButton().getRootElement());
  expect(searches.map(({ type, sortBy }) => [type, sortBy])).toEqual([[SearchType.STADIUM, SearchSortType.RECENCY]]);
});

test('puts what the user picks into the slot, and shows it on the way back', async () => {
  await open();
  tap(getTabs()[CLUB]!);
  expect(getTexts('primary-text')).toEqual([1, 2, 3, 4].map((id) => `extended.stadium.slot${id}`));
  // Remembered to prove below that the first row changes and the others don't.
  const former = getTexts('secondary-text');
  tap(getRows()[0]!);
  await vi.waitFor(() => expect(document.querySelector('.listVOQItem')).toBeTruthy());
  // Has to be taken now: on the way back the screen loads again and replaces its view model, while
  // the results work with this one.
  const { viewmodel } = screen;
  const badges = stack.getCurrentController() as QVClubSearchResultsViewController;
  const { teamId } = viewmodel!.getCurrentSlot()!.item;
  const list = badges.getIterator();
  // A badge's row shows its team's short name, so only a badge of another team makes a visible
  // difference. One slot holds one team, so of two badges from different teams at least one will
  // do.
  const other = [0, 1].map((index) => list.get(index)!).find((item) => item.teamId !== teamId)!;
  expect(viewmodel!.assignItemToSlot(other)).toBe(true);
  // Counted after the pick, so that the comparison at the end concerns the way back alone.
  const requests = game.sent.filter((request) => request.endsWith('/stadium')).length;
  stack.popToViewController(screen);
  await untilIdle();
  expect(getTexts('secondary-text')).not.toEqual(former);
  expect(getTexts('secondary-text').slice(1)).toEqual(former.slice(1));
  // The new view model takes over the area from the former one, but not the slot, whose id starts
  // at -1 again.
  expect(screen.viewmodel).toMatchObject({ currentArea: CLUB, currentSlotId: -1 });
  // The screen asks the service for the stadium each time it appears, and here that must be
  // answered without another request.
  expect(game.sent.filter((request) => request.endsWith('/stadium'))).toHaveLength(requests);
});

test('whoever comes back sees how a console has dressed the club, and stays at the same tab', async () => {
  await open();
  tap(getTabs()[CLUB]!);
  const former = getTexts('secondary-text');
  const badges = game.club.inPile(ItemPile.CLUB).filter(({ definition }) => definition.type === ItemType.BADGE);
  const isInUse = ({ state }: Item): boolean => state === ItemState.ACTIVE_BADGE;
  const [worn, other] = [badges.find(isInUse)!, badges.find((badge) => !isInUse(badge))!];
  // Swaps the two badges in the club's own records, past the app, as another device would.
  [worn.state, other.state] = [ItemState.FREE, ItemState.ACTIVE_BADGE];
  outdateData(); // the app does so first
  await screen.loadAnew();
  expect(getTexts('secondary-text')[0]).not.toBe(former[0]);
  expect(getTexts('secondary-text').slice(1)).toEqual(former.slice(1));

  tap(getTabs()[0]!); // the search needs no stadium
  // Swapped back, so the rows must end up exactly as they were in `former`.
  [worn.state, other.state] = [ItemState.ACTIVE_BADGE, ItemState.FREE];
  outdateData();
  // Emptied so that the next check sees just what `loadAnew` sends, which is nothing while the
  // search is shown.
  game.sent.length = 0;
  await screen.loadAnew();
  expect(game.sent).toEqual([]);
  tap(getTabs()[CLUB]!);
  // The tab first shows the slots it knows and then loads the stadium it had put off, hence the
  // wait.
  await vi.waitFor(() => expect(getTexts('secondary-text')).toEqual(former));
});

test.each([
  ['phone', CLUB, 1, { type: SearchType.CLUB_INFO, category: SearchCategory.KIT }],
  ['phone', CLUB, 3, { type: SearchType.BALL, category: SearchCategory.BALL }],
  ['landscape', STADIUM, 0, { type: SearchType.STADIUM, category: SearchCategory.STADIUM }],
  [
    'landscape',
    COSMETICS,
    2,
    {
      type: SearchType.VANITY,
      category: SearchCategory.VANITY,
      subtypes: [ItemSubType.VANITY_TIFO_BASE, ItemSubType.VANITY_TIFO_BIG, ItemSubType.VANITY_TIFO_MOVING],
    },
  ],
])('on a %s, a slot of area %i leads to what fits it', async (layout, area, index, search) => {
  // Has to be set before the screen opens, as the layout determines which results screen is
  // created.
  document.body.className = layout;
  const searches = watchSearch();
  await open();
  tap(getTabs()[area]!);
  tap(getRows()[index]!);
  await untilIdle();
  // Compares just the fields in the table. The third cosmetic slot takes three kinds of tifo, so
  // its search must name all of them, whereas the club's and stadium's slots are told by type and
  // category.
  expect(searches[0]).toMatchObject(search);
  // The slot must be marked in the view model too, or the results wouldn't know where to put the
  // pick.
  expect(screen.viewmodel!.getCurrentSlot()).toBe(screen.viewmodel!.getCurrentAreaSlots()[index]);
});

test('a locked slot leads nowhere, and an empty one says so', async () => {
  await open();
  const slots = screen.viewmodel!.stadium.getAreaSlots(COSMETICS, 2);
  // Changed before the tab is tapped, because a row takes over the lock when it is created.
  slots[0]!.locked = true;
  tap(getTabs()[COSMETICS]!);
  const [locked, free] = getRows();
  expect([locked!, free!].map(({ classList }) => classList.contains('disabled'))).toEqual([true, false]);
  // One row fewer than there are slots: the locked one doesn't offer a tap.
  expect(document.querySelectorAll('.has-tap-callback')).toHaveLength(slots.length - 1);
  expect(getTexts('secondary-text')[0]).toBe('listImageLabel.none');
  tap(locked!);
  expect(stack.getCurrentController()).toBe(screen);
});

test('goes back to the start when there is no stadium', async () => {
  const toasts = hearToasts();
  // Makes the request for the stadium fail, so the screen can't get a view model.
  game.world.faults.add({ path: '/stadium', status: 500 });
  await open();
  await vi.waitFor(() => expect(stack.getCurrentController()).toBe(stack.getRootController()));
  expect(toasts).toEqual(['notification.stadium.loadfail']);
});

test('leaves nothing behind', async () => {
  const look = async (): Promise<void> => {
    await open();
    // Visits the areas with slots, so that their rows are created and have to be released too.
    for (const area of [CLUB, STADIUM, COSMETICS]) tap(getTabs()[area]!);
    stack.dealloc();
    document.body.replaceChildren();
    // The shield from loading may outlast the screen and would otherwise be counted as a leftover.
    await vi.waitFor(() => expect(gClickShield.isShowing()).toBe(false));
  };
  // A first round creates what is made once and then kept, so that the count shows just what
  // further rounds add.
  await look();
  expect(await countLeftovers(look)).toEqual(NOTHING_LEFT);
});
