/*
 * Drives the results screen inside a real navigation stack against a simulated game world, where
 * faults, delays and sales made elsewhere can be arranged. Each test opens a club, puts a results
 * screen on the stack and then acts as a user would, by tapping and scrolling. It reads the
 * outcome from the document, the requests sent, the toasts and the dialogs. Many of the tests are
 * about reloading: what the user sees, the place in the list and the page should survive it. The
 * screen width class on the body must be set before a screen opens.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { Fault } from '../../../sandbox/world/Faults.ts';
import { HEALING_ID } from '../../../sandbox/world/football/definitions.ts';
import { tap } from '../../../test/Finger.ts';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { scrollTo } from '../../../test/scrollTo.ts';
import { press } from '../../../test/showDetails.ts';
import { ItemSearchFeature } from '../../cards/search/options/optionEnums.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../items/enums/ItemSubType.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchType } from '../../items/search/searchEnums.ts';
import { repositories, services } from '../../registries.ts';
import { gClickShield } from '../../ui/layers/shields.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { createSearchResults } from './createSearchResults.ts';
import { QVClubSearchResultsViewController } from './QVClubSearchResultsViewController.ts';

/**
 * Both are replaced for each test. The hook below disposes of `stack`, so a test has to assign it
 * even when it does not use `open`.
 */
let game: OpenClub;
let stack: QVNavigationController;

beforeEach(async () => {
  game = await openClub();
  // Assigning the whole class name also wipes the `landscape` that a tablet test has left behind.
  document.body.className = 'phone';
});

afterEach(() => stack.dealloc());

const getRows = (): HTMLElement[] => Array.from(document.querySelectorAll('.listVOQItem'));
const getNames = (): (string | undefined)[] => getRows().map((row) => row.querySelector('.name')?.textContent);
/**
 * The result may still be null despite its type. Inside `vi.waitFor` that is useful: a tap on
 * something missing throws, and the wait tries again.
 */
const find = (selector: string): HTMLElement => document.querySelector<HTMLElement>(selector)!;
/**
 * An element that does not exist counts as not shown, so a test can ask about a view that has
 * already been taken away.
 */
const isShown = (selector: string): boolean => find(selector)?.checkVisibility() ?? false;
/**
 * Counts the searches since the club was opened, or since a test last emptied `game.sent`.
 */
const countSearches = (): number => game.sent.filter((request) => /^POST.*\/club$/.test(request)).length;

function createCriteria(changes: Partial<QVSearchCriteriaDTO>): QVSearchCriteriaDTO {
  return Object.assign(new QVSearchCriteriaDTO(), changes);
}

/**
 * Either a row or the message of an empty list ends the wait, so it also serves searches that find
 * nothing.
 */
async function untilShown(): Promise<void> {
  await vi.waitFor(() => expect(find('.paginated-item-list :is(.listVOQItem, .base-no-results-view)')).not.toBeNull(), {
    interval: 5,
  });
}

async function open(criteria: Partial<QVSearchCriteriaDTO> = { type: SearchType.PLAYER }): Promise<void> {
  // `stack` is assigned before the wait, so that it is disposed of even when nothing ever shows.
  stack = openScreen(createSearchResults(createCriteria(criteria)));
  await untilShown();
}

test('whoever comes back from a player finds the place again, and the player gone who was sold there', async () => {
  await open();
  const names = getNames();
  const list = find('.paginated-item-list--rows');
  await scrollTo(list, 700);
  tap(getRows()[9]!.querySelector('.name')!);
  await untilIdle();
  expect(isShown('.DetailView')).toBe(true);
  // A search of its own, past the screen, to get hold of the item behind the tapped row. It goes
  // through the services, so the sale that follows is one the app knows about.
  const { response } = await resultOf(services.Club.search(createCriteria({ type: SearchType.PLAYER })));
  const sold = response!.items.find((item) => item.getStaticData().name === names[9])!;
  await resultOf(services.Item.discard(sold));
  // Forgets the requests so far. The zero searches expected at the end then prove that the row
  // vanished without the page being searched for again.
  game.sent.length = 0;
  stack.popViewController();
  await vi.waitFor(() => expect(getNames()).not.toContain(names[9]));
  // The sold player stood at index 9, so the nine names before it must be untouched.
  expect(getNames().slice(0, 9)).toEqual(names.slice(0, 9));
  expect([list.scrollTop, countSearches()]).toEqual([700, 0]);
});

test('whoever comes back to the app finds the last page as it was', async () => {
  await open();
  // Goes on to the last page, where there is no next button any more. Waiting for the first name
  // to change keeps a second tap from landing before the new page is there.
  while (isShown('.next')) {
    const [first] = getNames();
    tap(find('.next'));
    await vi.waitFor(() => expect(getNames()[0]).not.toBe(first));
  }
  const names = getNames();
  repositories.Item.getClub().outdate();
  // The promise is kept instead of awaited, because the shield has to be checked while the reload
  // is still running.
  const reload = stack.getCurrentController()!.loadAnew();
  expect(gClickShield.isShowing()).toBe(true); // a player who was opened now would close again
  await reload;
  expect(getNames()).toEqual(names);

  // The same again with a server that fails: the old page must stay rather than give way to an
  // empty list.
  repositories.Item.getClub().outdate();
  game.world.faults.add({ path: '/club', status: 500 });
  await stack.getCurrentController()!.loadAnew();
  expect(getNames()).toEqual(names);
});

test('a list of club items stays where it was scrolled to when it is loaded anew', async () => {
  await open({ type: SearchType.CLUB_INFO, category: SearchCategory.KIT });
  const list = find('.paginated-item-list--rows');
  await scrollTo(list, 100);
  repositories.Item.getClub().outdate();
  await stack.getCurrentController()!.loadAnew();
  // Two searches: the one that opened the list and the one of the reload. Without the count, an
  // unchanged scroll position could also mean that nothing was loaded.
  expect([countSearches(), list.scrollTop]).toEqual([2, 100]);
});

test('who was sold on a console while a player showed is gone when the user comes back from there', async () => {
  await open();
  const list = (stack.getCurrentController() as QVClubSearchResultsViewController).getIterator();
  const names = getNames();
  const sold = list.get(3)!;
  await scrollTo(find('.paginated-item-list--rows'), 700);
  tap(getRows()[9]!.querySelector('.name')!);
  await untilIdle();
  // Taken out of the world directly, so the app gets no word of it. Only the outdated club
  // repository makes it look again.
  game.club.items.delete(Number(sold.id));
  repositories.Item.getClub().outdate();
  stack.popViewController();
  await vi.waitFor(() => expect(getNames().slice(0, 9)).toEqual(names.toSpliced(3, 1).slice(0, 9)));
  // The opened player was at index 9. One item before it has gone, so the same player is now at 8,
  // and the list is still scrolled to 700.
  expect([list.getIndex(), find('.paginated-item-list--rows').scrollTop]).toEqual([8, 700]);
});

test('whoever comes back before the line does finds what a console has sold gone all the same', async () => {
  await open();
  const list = (stack.getCurrentController() as QVClubSearchResultsViewController).getIterator();
  const sold = list.get(3)!;
  game.club.items.delete(Number(sold.id));
  repositories.Item.getClub().outdate();
  game.world.faults.offline = true;
  const onLine = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  // The spy must be in place before the reload starts. Seeing the `online` listener being added is
  // the sign that the search has failed and now waits for the connection.
  const listen = vi.spyOn(window, 'addEventListener');
  const reload = stack.getCurrentController()!.loadAnew();
  await vi.waitFor(() => expect(listen).toHaveBeenCalledWith('online', expect.anything())); // the search has failed
  game.world.faults.offline = false;
  onLine.mockReturnValue(true);
  // Changing the mocked `onLine` fires no event, so the test sends it by hand, after the world is
  // back in reach.
  window.dispatchEvent(new Event('online'));
  await reload;
  expect(list.values().map(({ id }) => id)).not.toContain(sold.id);
});

test('whoever comes back to the app looks at the same item, or the one nearest to it, when some were sold on a console', async () => {
  await open({ type: SearchType.STAFF });
  const list = (stack.getCurrentController() as QVClubSearchResultsViewController).getIterator();
  // Sells the item at that index behind the app's back, then reloads as on a return to the app.
  const sellAndReturn = async (index: number) => {
    game.club.items.delete(Number(list.get(index)!.id));
    repositories.Item.getClub().outdate();
    await stack.getCurrentController()!.loadAnew();
  };
  const last = list.getLastIndex();
  list.setIndex(last);
  const item = list.current();
  await sellAndReturn(0);
  // Losing an item in front moves the current one down by one, but it remains the same object.
  expect([list.getIndex(), list.current()]).toEqual([last - 1, item]);
  await sellAndReturn(last - 1);
  // Now the current item itself is sold, and the one before it takes over. With ten items `last`
  // is 9: the index goes from 9 to 8 to 7, and eight items are left.
  expect([list.getIndex(), list.length]).toEqual([last - 2, last - 1]);
});

test('a search with other filters starts at its top, wherever the user was before', async () => {
  await open();
  const list = find('.paginated-item-list--rows');
  tap(find('.next'));
  await untilIdle();
  // Going back a page lands at its end, so the list is scrolled down when the new search begins.
  // Without that, the zero at the end would prove nothing.
  tap(find('.prev'));
  expect(list.scrollTop).toBeGreaterThan(0); // the end of the first page
  tap(find('.qv-club-item-search-header-view button'));
  // The tap is repeated until the form is there to receive it.
  await vi.waitFor(() => tap(find('.qv-club-search-filters-view .primary')));
  await vi.waitFor(() => expect([getRows().length > 0, list.scrollTop]).toEqual([true, 0]));
});

test('the search does not wait for the squad that marks its rows', async () => {
  repositories.Squad.setDirty();
  // The squad's answer takes far longer than the wait below. If the search were sent only after
  // it, the count of searches would still be 0 when the wait gives up.
  game.world.faults.add({ path: '/squad/active', delay: 60_000 });
  stack = openScreen(createSearchResults(createCriteria({ type: SearchType.PLAYER })));
  const countSquads = (): number => game.sent.filter((request) => request.endsWith('/squad/active')).length;
  await vi.waitFor(() => expect([countSquads(), countSearches()]).toEqual([1, 1]));
});

test('a list that cannot be loaded is left again, with one message', async () => {
  const toasts = hearToasts();
  game.world.faults.add({ path: '/club', status: 409, times: 1 });
  stack = openScreen(createSearchResults(createCriteria({ type: SearchType.PLAYER })));
  // Comparing the whole list of toasts also catches a second message for the same failure.
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.club.failedToLoad']));
  expect(isShown('.qv-club-search-results-view')).toBe(false);
});

// Here the reason comes as a dialog instead of a toast, and the screen is left just the same.
test('why the storage cannot be loaded is said in an alert, and its empty list is left', async () => {
  services.Item.reset();
  game.world.faults.add({ path: '/storagepile', status: 429, times: 1 });
  stack = openScreen(createSearchResults(createCriteria({ type: SearchType.PLAYER }), ItemSearchFeature.STORAGE));
  await vi.waitFor(() => expect(game.dialogs).toEqual(['*popup.error.RateLimitHeader']));
  expect(isShown('.qv-club-search-results-view')).toBe(false);
});

test.each<[string, Partial<QVSearchCriteriaDTO>, boolean]>([
  ['of what the club has none', { category: SearchCategory.HEALING }, false],
  ['when the filters leave nothing', { type: SearchType.PLAYER, ovrMin: 99 }, true],
])('%s, it says so, and offers another search where that can help', async (_, criteria, offersSearch) => {
  // Empties the club, so both searches find nothing and differ only in their criteria. The one
  // without filters gets no search button; the one with a minimum rating does, since other filters
  // might find more.
  for (const item of game.club.inPile(ItemPile.CLUB)) game.club.items.delete(item.id);
  await open(criteria);
  expect([isShown('.base-no-results-view'), isShown('.base-no-results-view button')]).toEqual([true, offersSearch]);
});

test('of several kinds it shows the chosen one, from its first page', async () => {
  await open({ type: SearchType.CLUB_INFO, subtypes: [ItemSubType.BADGE, ItemSubType.KIT] });
  const picker = find('select') as HTMLSelectElement;
  const badges = getNames();
  picker.selectedIndex = 1;
  // Setting `selectedIndex` from code fires no `change` event, so the test sends one. Index 1 is
  // the kit, the second of the subtypes asked for.
  picker.dispatchEvent(new Event('change'));
  await untilIdle();
  expect([find('h2').textContent, isShown('.prev')]).toEqual(['*clubtype.kit', false]);
  expect(getNames()).not.toEqual(badges);
});

describe('a consumable', () => {
  const { CLUB, PURCHASED } = ItemPile;

  // Each row gives the pile that the consumable lies in, the fault on the way and the end of the
  // toast's key. From the purchased pile the item first has to move to the club, so the fault
  // there hits the move instead of the use.
  test.each<[string, ItemPile, Fault | undefined, string]>([
    ['is used on whom it helps', CLUB, undefined, 'appliedConsumable'],
    ['stays when it could not be used', CLUB, { path: '/item/resource', status: 409 }, 'unableToApplyConsumable'],
    ['stays when it could not come to the club', PURCHASED, { path: '/item', status: 409 }, 'unableToApplyConsumable'],
    ['was used up on a console', CLUB, { path: '/item/resource', status: 475 }, 'usedUp'],
  ])('%s, and the user hears of it once', async (_, pile, fault, message) => {
    // Searching for exactly this rating brings up the injured player along with others who need no
    // healing. That is why some of the row buttons must work and others must not.
    const { rating } = game.club.inPile(CLUB).find(({ injury }) => injury)!.definition;
    const { id } = game.club.add(game.world.mint.make(HEALING_ID), pile);
    const answer =
      pile === CLUB
        ? await resultOf(services.Club.search(createCriteria({ category: SearchCategory.HEALING })))
        : await resultOf(services.Item.requestUnassignedItems());
    // From the club, the first healing item found will do; among the unassigned items it must be
    // the very one added above.
    const healing = answer.response!.items.find((item) => pile === CLUB || item.id === id)!;
    // Added only now, so that it strikes the use of the item and not the requests that fetched it.
    if (fault) game.world.faults.add({ ...fault, times: 1 });
    const toasts = hearToasts();
    const screen = new QVClubSearchResultsViewController();
    // The consumable is set before the search criteria and before the screen opens, so the rows
    // can be judged against it from the start.
    screen.setConsumableToApply(healing);
    screen.initWithSearchCriteria(createCriteria({ type: SearchType.PLAYER, ovrMin: rating, ovrMax: rating }));
    stack = openScreen(screen);
    await untilShown();

    const actions = Array.from(document.querySelectorAll<HTMLButtonElement>('.btnAction'));
    const usable = actions.filter(({ disabled }) => !disabled);
    expect([usable.length > 0, usable.length < actions.length]).toEqual([true, true]);
    tap(usable[0]!);
    // Success and failure alike lead back to the root screen; only the message tells them apart.
    await vi.waitFor(() => expect(stack.getCurrentController()).toBe(stack.getRootController()));
    expect(toasts).toEqual([`*notification.item.${message}`]);
  });
});

test('a stack stays, on a tablet with its details, when one of it goes to the transfer list', async () => {
  // Overrides the phone layout from the hook, before the screen opens, so that the details stand
  // beside the list.
  document.body.className = 'landscape';
  await open({ type: SearchType.CONSUMABLES_DEVELOPMENT, category: SearchCategory.HEALING });
  await vi.waitFor(() => press('infopanel.label.sendTradePile'));
  await vi.waitFor(() => expect(getRows()[0]?.textContent).toContain('5')); // of six
  await vi.waitFor(() => expect(find('.detail-card.current')?.textContent).toContain('5'));
});

test('what lies over a player’s details on a tablet stays while the list beside it changes', async () => {
  document.body.className = 'landscape';
  await open({ type: SearchType.PLAYER, ovrMin: 88 });
  await vi.waitFor(() => press('panel.applyitem.button'));
  await vi.waitFor(() => expect(isShown('.qv-apply-consumable-view')).toBe(true));
  const count = getRows().length;
  const { response } = await resultOf(services.Club.search(createCriteria({ type: SearchType.PLAYER, ovrMin: 88 })));
  // Sells the second player found while the view lies over the details. The list must lose exactly
  // one row and the view must still be there.
  await resultOf(services.Item.discard(response!.items[1]!));
  await vi.waitFor(() => expect(getRows()).toHaveLength(count - 1));
  expect(isShown('.qv-apply-consumable-view')).toBe(true);
});

test('a tablet shows the chosen player beside the list, and nobody once nobody is left', async () => {
  document.body.className = 'landscape';
  await open({ type: SearchType.PLAYER, ovrMin: 90 });
  await vi.waitFor(() => expect(isShown('.DetailView')).toBe(true));
  // The two places may write a name in different case, hence the upper case below. While the card
  // is missing its name is undefined, so the two differ and the wait goes on.
  const getChosen = () => [find('.selected .name').textContent, find('.detail-card.current .name')?.textContent];
  tap(getRows()[1]!.querySelector('.name')!);
  await vi.waitFor(() => expect(new Set(getChosen().map((name) => name?.toUpperCase())).size).toBe(1));
  const { response } = await resultOf(services.Club.search(createCriteria({ type: SearchType.PLAYER, ovrMin: 90 })));
  // Sells everyone that the list shows in one call. The details must go as well, because there is
  // no next player to turn to.
  await resultOf(services.Item.discard(response!.items));
  await vi.waitFor(() => expect([isShown('.DetailView'), isShown('.base-no-results-view')]).toEqual([false, true]));
});
