/*
 * Runs the transfer targets, on a phone and on a tablet, against a simulated club and market, and
 * checks them by the rows in each section. Before each test a new club is opened and its watched
 * auctions are collected; the test then arranges bids and endings, opens the screen and acts on
 * it. Arranging comes before opening where the first load has to show it. Each test must set the
 * shared stack, which is taken down afterwards.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Auction } from '../../../sandbox/world/state/Auction.ts';
import { tap } from '../../../test/Finger.ts';
import { getChanges, openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen } from '../../../test/openScreen.ts';
import { findButton, press } from '../../../test/showDetails.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../items/search/searchEnums.ts';
import { services } from '../../registries.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVWatchListSplitViewController } from './QVWatchListSplitViewController.ts';
import { QVWatchListViewController } from './QVWatchListViewController.ts';

const SEND = 'infopanel.label.alltoclub';
const CLEAR = 'button.label.clearexpired';

let game: OpenClub;
let stack: QVNavigationController;
/** Seven that the user watches. */
let watched: Auction[];

beforeEach(async () => {
  game = await openClub();
  // The default for all tests. Those for a tablet change the class before they build their
  // controller.
  document.body.className = 'phone';
  watched = game.world.market.all().filter(({ watchers }) => watchers.has(game.club.personaId));
});

afterEach(() => stack.dealloc());

/**
 * Sections count from 1 here, as nth-child does, while WatchSection counts from 0: section 3 is
 * WON.
 */
const getRows = (section: number): HTMLElement[] =>
  Array.from(document.querySelectorAll(`.trade-list-view > :nth-child(${section}) > ul > li`));
/** How many the user bids on, watches and has won, and how many have ended in another way. */
const getCounts = (): number[] => [1, 2, 3, 4].map((section) => getRows(section).length);

/** Has the user be the highest bidder, or nobody. */
function setBid(auction: Auction, isBidder: boolean): void {
  const { personaId } = game.club;
  if (isBidder) auction.bidders.add(personaId);
  // The bidder 0 with a bid of 0 stands for nobody.
  Object.assign(
    auction,
    isBidder ? { bidder: personaId, currentBid: auction.startingBid } : { bidder: 0, currentBid: 0 },
  );
}

/**
 * The end is set to the present second and the clock then moves on by one, so the end lies in the
 * past: an auction that ends at 100 is looked at when it is 101.
 */
function endAuctions(auctions: readonly Auction[]): void {
  for (const auction of auctions) Object.assign(auction, { ends: game.world.clock.seconds(), plans: [] });
  game.world.clock.advance(1);
  game.world.market.all();
}

async function open(): Promise<QVWatchListViewController> {
  const list = new QVWatchListViewController();
  stack = openScreen(list);
  // Waits for the first row in any section, so a test has to leave at least one auction that the
  // list can show.
  await vi.waitFor(() => expect(getCounts().some((count) => count > 0)).toBe(true));
  return list;
}

test('an auction that ends while the user looks moves to where it belongs', async () => {
  const [won, lost] = watched as [Auction, Auction];
  setBid(won, true);
  setBid(lost, false);
  const list = await open();
  // Of the seven, one has the user's bid and six are only watched.
  expect(getCounts()).toEqual([1, 6, 0, 0]);
  endAuctions([won, lost]);
  // The items in the list were loaded before the auctions ended. Marking them as stale is what
  // gets them looked at again without a new visit to the screen.
  for (const item of list.getIterator().values()) item.getAuctionData().setStale(true);
  await vi.waitFor(() => expect(getCounts()).toEqual([0, 5, 1, 1]));
});

test('sends what was won to the club and clears what was not, each once however often it is tapped', async () => {
  const [first, second, lost] = watched as [Auction, Auction, Auction];
  for (const auction of [first, second]) setBid(auction, true);
  setBid(lost, false);
  endAuctions([first, second, lost]);
  await open();
  expect(getCounts()).toEqual([0, 4, 2, 1]);
  const toasts = hearToasts();
  press(SEND);
  // Follows without a wait, so the first request is still under way.
  press(SEND);
  await vi.waitFor(() => expect(getCounts()).toEqual([0, 4, 0, 1]));
  press(CLEAR);
  press(CLEAR);
  await vi.waitFor(() => expect(getCounts()).toEqual([0, 4, 0, 0]));
  // Both buttons are gone with the items they were for. Only sending is announced; clearing
  // succeeds silently.
  expect([findButton(SEND), findButton(CLEAR), toasts]).toEqual([
    undefined,
    undefined,
    ['*notification.item.allToClub'],
  ]);
  // Cuts each request from its first space to the marker with its number, so that 'PUT
  // /x/jw1/item' becomes 'PUT/item'. Exactly one change for each button shows that the second taps
  // sent nothing.
  expect(getChanges(game).map((request) => request.replace(/ .*jw\d+/, ''))).toEqual(['PUT/item', 'DELETE/watchlist']);
});

test.each([
  ['/item', SEND, ['*notification.item.moveFailed']],
  ['/watchlist', CLEAR, []],
])('a refusal of %s takes the user back, where the targets can be loaded anew', async (path, button, messages) => {
  const [won, lost] = watched as [Auction, Auction];
  setBid(won, true);
  setBid(lost, false);
  endAuctions([won, lost]);
  await open();
  const toasts = hearToasts();
  // Added only after the list is open: the fault for '/watchlist' names no method, so it could
  // otherwise hit the loading as well.
  game.world.faults.add({ path, status: 409 });
  press(button);
  await vi.waitFor(() => expect(stack.getCurrentController()).toBe(stack.getRootController()));
  expect(toasts).toEqual(messages);
});

test('what has come of a clearing whose answer got lost shows in the list', async () => {
  setBid(watched[0]!, false);
  endAuctions([watched[0]!]);
  const list = await open();
  // Limited to one DELETE, so that the refresh that follows gets its answer. The clearing itself
  // has taken effect, which leaves six of the seven.
  game.world.faults.add({ path: '/watchlist', method: 'DELETE', isLost: true, times: 1 });
  press(CLEAR);
  await vi.waitFor(() => expect(getCounts()).toEqual([0, 6, 0, 0]));
  expect(stack.getCurrentController()).toBe(list);
});

test('where the app offers no market, only what was won shows', async () => {
  // Has to be set before the list opens. The six auctions that go on then get no rows at all, and
  // their sections are invisible.
  services.Configuration.setFeatureEnabled('enablePlatformSplitForTransferMarket', true);
  const [won] = watched as [Auction];
  setBid(won, true);
  endAuctions([won]);
  await open();
  const sections = Array.from(document.querySelectorAll('.trade-list-view > *'), (section) =>
    section.checkVisibility(),
  );
  expect([sections, getCounts()]).toEqual([
    [false, false, true, false],
    [0, 0, 1, 0],
  ]);
});

test('on a tablet, an auction that the user stops watching leaves the list, but can be watched again', async () => {
  document.body.className = 'landscape';
  const split = new QVWatchListSplitViewController();
  split.init();
  stack = openScreen(split);
  await vi.waitFor(() => expect(getCounts()).toEqual([0, 7, 0, 0]));
  // The button belongs to the details, which appear some time after the rows, so the press is
  // tried until it succeeds.
  await vi.waitFor(() => press('button.unwatch'));
  // The row goes because its section asks for watched auctions. The controller itself removes only
  // ended ones, and the details stay for the next press.
  await vi.waitFor(() => expect(getCounts()).toEqual([0, 6, 0, 0]));
  await vi.waitFor(() => press('button.watch'));
  await vi.waitFor(() => expect(watched.every(({ watchers }) => watchers.size > 0)).toBe(true));
});

test('on a tablet, the list also follows its auctions while prices are compared beside it', async () => {
  document.body.className = 'landscape';
  const split = new QVWatchListSplitViewController();
  split.init();
  stack = openScreen(split);
  await vi.waitFor(() => press('infopanel.label.findallitems'));
  // Makes sure that the comparison has taken the place of the details before the auction ends.
  await vi.waitFor(() => expect(document.querySelector('.qv-pinned-item')).not.toBeNull());
  endAuctions([watched[0]!]);
  // The bracket notation reaches a member that TypeScript would not let a test read with a dot.
  for (const item of split['_listController'].getIterator().values()) item.getAuctionData().setStale(true);
  await vi.waitFor(() => expect(getCounts()).toEqual([0, 6, 0, 1]));
});

test('on a tablet, a bid goes to the auction that the user sees, which moves to those with bids of his or her own', async () => {
  document.body.className = 'landscape';
  const split = new QVWatchListSplitViewController();
  split.init();
  stack = openScreen(split);
  await vi.waitFor(() => expect(getCounts()).toEqual([0, 7, 0, 0]));
  await vi.waitFor(() => expect(findButton('infopanel.button.placebid')).toBeDefined());
  const panel = document.querySelector('.DetailPanel')!;
  // Selects the second row. Its details come later, so the press right after this still meets the
  // old panel.
  tap(getRows(2)[1]!.querySelector('h3')!);
  press('infopanel.button.placebid'); // the panel is still that of the first row
  await vi.waitFor(() => expect(panel.isConnected).toBe(false));
  // No bid has gone out, neither for the first row nor for the second.
  expect(getChanges(game)).toEqual([]);
  press('infopanel.button.placebid');
  await vi.waitFor(() => expect(getCounts()).toEqual([1, 6, 0, 0]));
  // The selection follows the auction into the section of the user's own bids.
  expect(getRows(1)[0]!.matches('.selected')).toBe(true);
});

test('an auction that is found while prices are compared beside the list joins it', async () => {
  await open();
  expect(getCounts()).toEqual([0, 7, 0, 0]);
  const criteria = Object.assign(new QVSearchCriteriaDTO(), { type: SearchType.PLAYER });
  const { data } = await resultOf(services.Item.searchTransferMarket(criteria, 1));
  // Takes an auction that is not watched yet. Its id is new to the list, which makes the
  // controller load the targets again and find eight.
  await resultOf(services.Item.target(data!.items.find((item) => !item.getAuctionData().watched)!));
  await vi.waitFor(() => expect(getCounts()).toEqual([0, 8, 0, 0]));
});

test('on a tablet, what was bought at once can be put away from beside the list', async () => {
  document.body.className = 'landscape';
  const split = new QVWatchListSplitViewController();
  split.init();
  stack = openScreen(split);
  await vi.waitFor(() => press('infopanel.label.buynowfor'));
  // The purchase moves to the won section instead of vanishing, since on a tablet the controller
  // keeps what was bought while the list shows.
  await vi.waitFor(() => expect(getCounts()).toEqual([0, 6, 1, 0]));
  await vi.waitFor(() => press('infopanel.label.storeInClub'));
  await vi.waitFor(() => expect(getCounts()).toEqual([0, 6, 0, 0]));
  // The two changes are the purchase and the putting away.
  expect(getChanges(game)).toHaveLength(2);
});
