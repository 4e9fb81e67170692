/*
 * Drives the screens of market results in a sandbox club: each test opens one on a navigation
 * stack, taps in the rendered document and compares rows, sent requests and the sandbox's
 * auctions. The helpers share the club, the stack and the current results controller. A fresh club
 * comes before each test, and the stack is deallocated after it. Answers arrive later than the
 * taps, so checks either wait until all is idle or poll.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Auction } from '../../../sandbox/world/state/Auction.ts';
import { tap } from '../../../test/Finger.ts';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { scrollTo } from '../../../test/scrollTo.ts';
import { findButton, press } from '../../../test/showDetails.ts';
import { TradeAccessLevel } from '../../backend/wire/personas.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { ItemPile, ItemType } from '../../items/enums/itemEnums.ts';
import type { ItemId } from '../../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../items/search/searchEnums.ts';
import { services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { foreseeChemistry } from './foreseeChemistry.ts';
import { QVMarketSearchResultsSplitViewController } from './QVMarketSearchResultsSplitViewController.ts';
import { QVMarketSearchResultsViewController } from './QVMarketSearchResultsViewController.ts';
import { QVSquadMarketSearchViewModel } from './QVSquadMarketSearchViewModel.ts';

let game: OpenClub;
let stack: QVNavigationController;
let results: QVMarketSearchResultsViewController;

beforeEach(async () => {
  game = await openClub();
  // The tablet test replaces this class before it opens its screen.
  document.body.className = 'phone';
});

// Each test has to assign the stack, or this would deallocate the one from the test before.
afterEach(() => stack.dealloc());

const find = (selector: string): HTMLElement => document.querySelector<HTMLElement>(selector)!;
const isShown = (selector: string): boolean => find(selector)?.checkVisibility() ?? false;
const getRows = (): HTMLElement[] => Array.from(document.querySelectorAll('.paginated-item-list .listVOQItem'));
/**
 * Reads the page from the controller in `results`, not from the document, so `results` must be the
 * screen that is meant.
 */
const getIds = (): ItemId[] =>
  results
    .getIterator()
    .values()
    .map(({ id }) => id);
/**
 * A page that comes from the cache sends nothing and so doesn't count.
 */
const countSearches = (): number => game.sent.filter((request) => request.endsWith('/transfermarket')).length;

function createCriteria(changes: Partial<QVSearchCriteriaDTO> = {}): QVSearchCriteriaDTO {
  return Object.assign(new QVSearchCriteriaDTO(), { type: SearchType.PLAYER, ...changes });
}

/**
 * Also makes the new controller the current `results`; a test that creates a second one must put
 * the first back.
 */
function createResults(changes?: Partial<QVSearchCriteriaDTO>): QVMarketSearchResultsViewController {
  results = new QVMarketSearchResultsViewController();
  results.initWithSearchCriteria(createCriteria(changes));
  return results;
}

async function open(changes?: Partial<QVSearchCriteriaDTO>): Promise<void> {
  stack = openScreen(createResults(changes));
  await untilIdle();
}

async function turnTo(button: '.next' | '.prev'): Promise<void> {
  tap(find(button));
  await untilIdle();
}

/** Auctions of players that can be bought at once, the dearest first. */
function getOffers(): Auction[] {
  const offers = game.world.market.all().filter(({ item }) => item.definition.type === ItemType.PLAYER);
  // A price of 0 isn't filtered out but sorts to the end. The array is a new one, so auctions can
  // be forgotten while a test walks through it.
  return offers.toSorted((one, other) => other.buyNowPrice - one.buyNowPrice);
}

test('goes through the pages, with one request for each, and back to one that it has seen with none', async () => {
  await open();
  const first = getIds();
  expect([getRows().length, isShown('.prev'), isShown('.next')]).toEqual([20, false, true]);
  await turnTo('.next');
  expect([isShown('.prev'), getIds().some((id) => first.includes(id))]).toEqual([true, false]);
  await turnTo('.prev');
  // Two requests for three page views: the first page, the second, and none for the way back.
  expect([getIds(), countSearches()]).toEqual([first, 2]);
});

test('a page that has emptied gives way to the one before it', async () => {
  // The 25th highest price as the minimum leaves some 25 matches: a full page of 20 and a few on
  // the next.
  const [dearest] = getOffers().slice(24);
  await open({ minBuy: dearest!.buyNowPrice });
  // Only the five dearest stay, so the second page, which would begin after 20 auctions, has
  // nothing left.
  const gone = getOffers().slice(5);
  for (const auction of gone) game.world.market.forget(auction);
  // Without this, pages fetched earlier could hide that the auctions are gone.
  services.Item.clearTransferMarketCache();
  tap(find('.next'));
  await vi.waitFor(() => expect(getRows()).toHaveLength(5));
  expect([isShown('.prev'), isShown('.next')]).toEqual([false, false]);
});

test('a search that fails is told once, and the user is back at the filters', async () => {
  const toasts = hearToasts();
  // The fault strikes once, so a silent second try would succeed and no toast would come.
  game.world.faults.add({ path: '/transfermarket', status: 409, times: 1 });
  stack = openScreen(createResults());
  await vi.waitFor(() => expect(toasts).toEqual(['*popup.error.searcherror']));
  expect(stack.getCurrentController()).toBe(stack.getRootController());
});

test('whoever comes back from an auction finds the place again, with what has become of it', async () => {
  await open();
  const ids = getIds();
  // Only an auction with a buy-now price can be won at once.
  const index = results.getIterator().indexOf((item) => item.getAuctionData().buyNowPrice > 0);
  const list = find('.paginated-item-list--rows');
  await scrollTo(list, 130);
  const rows = getRows();
  tap(rows[index]!.querySelector('h3')!);
  await vi.waitFor(() => press('infopanel.label.buynowfor'));
  await vi.waitFor(() => expect(findButton('infopanel.label.storeInClub')).toBeDefined());
  stack.popViewController();
  await vi.waitFor(() => expect(rows[index]!.className).toContain('won'));
  // The same element in the first row shows that the rows were updated in place; rebuilt ones
  // would also lose the scroll position.
  expect([getRows()[0] === rows[0], list.scrollTop, getIds()]).toEqual([true, 130, ids]);

  await resultOf(services.Item.move(results.getIterator().get(index)!, ItemPile.CLUB));
  // An empty screen pushed and popped makes viewDidAppear run again, which loads the page. The
  // item is in the club by now, so 20 rows become 19.
  stack.pushViewController(new KXViewController());
  stack.popViewController();
  await vi.waitFor(() => expect(getRows()).toHaveLength(19));
});

test('whoever comes back to auctions that have all ended finds those that have begun since', async () => {
  await open();
  const ids = getIds();
  results.loadAnew();
  await untilIdle();
  expect([getIds(), countSearches()]).toEqual([ids, 1]); // there is still time
  // Ends the auctions for the client only. The sandbox would still offer them, so the next line
  // takes them out there as well.
  for (const item of results.getIterator().values()) item.getAuctionData().expires = 0;
  for (const auction of getOffers()) if (ids.includes(auction.item.id)) game.world.market.forget(auction);
  results.loadAnew();
  await vi.waitFor(() => expect(getIds().some((id) => ids.includes(id))).toBe(false));
  expect(getRows()).toHaveLength(20);
});

test('what the user has bought and sold again leaves the page, also when the answer comes after the way back', async () => {
  await open();
  const item = results
    .getIterator()
    .values()
    .find((one) => one.getAuctionData().buyNowPrice > 0)!;
  // A bid as high as the buy-now price wins the auction at once.
  await resultOf(services.Item.bid(item, item.getAuctionData().buyNowPrice));
  await resultOf(services.Item.discard(item));
  // The screen never left, so no new appearance reloads it; the notice of the discarded item has
  // to.
  await vi.waitFor(() => expect(getRows()).toHaveLength(19));
});

test('another search, as for the prices of an item, leaves the pages of this one alone', async () => {
  await open();
  const ids = getIds();
  const [item] = results.getIterator().values();
  // createResults is about to replace `results`, and getIds needs this one again after the way
  // back.
  const first = results;
  const comparison = createResults({ defId: [item!.definitionId] });
  comparison.setPinnedItem(item!);
  stack.pushViewController(comparison);
  await untilIdle();
  expect([getRows().length < 20, find('.qv-pinned-item h3').textContent]).toEqual([true, item!.getStaticData().name]);
  results = first;
  stack.popViewController();
  // Three searches in all: this page, the comparison, and this page again on return.
  await vi.waitFor(() => expect(countSearches()).toBe(3));
  await vi.waitFor(() => expect([getRows().length, getIds()]).toEqual([20, ids]));
});

test('a closed market shows its auctions, but not their details', async () => {
  await open();
  // Access goes only after the page has loaded, so the rows are there and the refusal comes from
  // the tap.
  services.User.getUser()!.tradeAccess = TradeAccessLevel.MAINTENANCE;
  tap(getRows()[0]!.querySelector('h3')!);
  expect([game.dialogs, stack.getCurrentController()]).toEqual([
    ['*popup.error.auctioninfo.tradingdisabled.title'],
    results,
  ]);
});

test('on a tablet the details of an auction stand beside the page, and follow the user through both', async () => {
  // This test never sets `results`, so it goes by the document alone.
  document.body.className = 'landscape';
  const split = new QVMarketSearchResultsSplitViewController();
  split.initWithSearchCriteria(createCriteria());
  stack = openScreen(split);
  const getChosen = () =>
    ['.listVOQItem.selected h3', '.detail-card.current .name'].map((name) => find(name)?.textContent?.toUpperCase());
  // The set shrinks to one entry only if row and card bear the same name, and the pattern rejects
  // a missing or empty one.
  const expectBeside = () => vi.waitFor(() => expect([...new Set(getChosen())]).toEqual([expect.stringMatching(/./)]));
  await expectBeside();
  const [first] = getChosen();
  tap(getRows()[2]!.querySelector('h3')!);
  await expectBeside();
  expect(getChosen()[0]).not.toBe(first);
  await turnTo('.next');
  await expectBeside();
  // Turning forward starts at the first item of the new page, turning back at the last.
  expect([find('.selected') === getRows()[0], isShown('.prev')]).toEqual([true, true]);
  await turnTo('.prev');
  await expectBeside();
  expect(find('.selected') === getRows().at(-1)).toBe(true); // in sight, as the page shows its end
  const list = find('.paginated-item-list--rows');
  // Back at the top, the 19th row is out of sight, so a scroll position above 0 proves that the
  // list followed the card.
  list.scrollTop = 0;
  tap(document.querySelectorAll('.detail-card')[18]!);
  await expectBeside();
  await vi.waitFor(() => expect([find('.selected') === getRows()[18], list.scrollTop > 0]).toEqual([true, true]));
});

test.each([
  ['a starter would change the squad’s chemistry and has some too', 0, true, true],
  ['a manager would change the squad’s alone', 23, true, false],
  ['a substitute would change none', 12, false, false],
])('for a place in a squad, %s', async (_, slotIndex, isTagged, hasPoints) => {
  const { data } = await resultOf(services.Squad.requestSquadByType('active'));
  const squad = data!.squad!;
  const context = new QVSquadMarketSearchViewModel();
  context.setSquad(squad);
  context.setCurrentSlotIndex(slotIndex);
  const slot = context.getCurrentSlot()!;
  results = new QVMarketSearchResultsViewController();
  results.setSquadContext(context);
  // The search takes its type from the slot, as the default of players wouldn't suit a manager.
  results.initWithSearchCriteria(createCriteria({ type: slot.item.getSearchType() }));
  stack = openScreen(results);
  await untilIdle();
  const [row] = getRows();
  const points = row!.querySelector('.qv-squad-slot-chemistry-points-view');
  expect([row!.matches('.has-tag'), points !== null]).toEqual([isTagged, hasPoints]);
  expect(find('.qv-pinned-item h3').textContent).toBe(slot.item.getStaticData().name);

  const [candidate] = results.getIterator().values();
  // The forecast and the values before it must be read before addItemToSlot changes the squad.
  const [outlook] = foreseeChemistry(context, [candidate!]);
  const [squadBefore, pointsBefore] = [squad.getChemistry(), slot.chemistry];
  squad.addItemToSlot(slotIndex, candidate!);
  const [squadChemistry, earned] = [squad.getChemistry(), slot.chemistry];
  // If the squad went from 20 to 23 and the slot from 1 to 3, squadChange would be 3 and
  // pointsChange 2.
  const changes = { squadChange: squadChemistry - squadBefore, pointsChange: earned - pointsBefore };
  // The forecast has to match what really placing the item brings; for a substitute there is none.
  expect(outlook).toEqual(isTagged ? { squadChemistry, points: earned, ...changes } : undefined);
});
