/*
 * Runs the transfer list against a simulated back end and checks it through the page, the toasts
 * and the requests that change something. The club starts with 2 sold, 2 unsold, 2 unlisted and 3
 * running items, and the expected counts follow from those nine. Tests on a phone mostly go
 * through open, which waits for rows; the tablet tests build the split view themselves. The stack
 * of the running test is shared, so that it can be torn down afterwards.
 */
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import type { Auction } from '../../../sandbox/world/state/Auction.ts';
import { tap, untilNextTap } from '../../../test/Finger.ts';
import { getChanges, openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { answerDialogs, findButton, press } from '../../../test/showDetails.ts';
import { AuctionTradeStateEnum } from '../../backend/wire/market.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import { repositories, services } from '../../registries.ts';
import { followTaps } from '../../ui/base/presentation/secondTaps.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { isScreenSliding } from '../../ui/navigation/slides.ts';
import { QVTransferListSplitViewController } from './QVTransferListSplitViewController.ts';
import { QVTransferListViewController } from './QVTransferListViewController.ts';
import { TransferSection } from './QVTransferSectionListViewModel.ts';

const CLEAR = 'tradepile.label.clearsolditems';
const RELIST = 'tradepile.button.relistall';
const ADD = 'infopanel.label.addplayer';
const FULL = 'popup.error.tradetoken.SellItemTradePileFullTitle';

let game: OpenClub;
let stack: QVNavigationController;

beforeEach(async () => {
  game = await openClub();
  document.body.className = 'phone';
});

afterEach(() => stack.dealloc());

/**
 * Without a selector the rows of the four sections come in page order, so indexes 0 and 1 are sold
 * items, 2 and 3 unsold ones, and 4 is the first that isn't listed.
 */
const getRows = (selector = 'section'): HTMLElement[] =>
  Array.from(document.querySelectorAll(`.trade-list-view > ${selector} > ul > li`));
/** How many items are sold, not sold, not listed, and on the market. */
const getCounts = (): number[] => [1, 2, 3, 4].map((section) => getRows(`:nth-child(${section})`).length);
/**
 * Reads the simulated market itself, not the app's copy, so that a test can change an auction
 * without the app knowing.
 */
const getOwnAuctions = (): Auction[] =>
  game.world.market
    .all()
    .filter(({ seller, state }) => seller === game.club.personaId && state === AuctionTradeStateEnum.ACTIVE);

async function open(): Promise<QVTransferListViewController> {
  const list = new QVTransferListViewController();
  stack = openScreen(list);
  await vi.waitFor(() => expect(getRows().length).toBeGreaterThan(0));
  return list;
}

test('clears what is sold and relists what is not, each once however often it is tapped', async () => {
  await open();
  expect(getCounts()).toEqual([2, 2, 2, 3]);
  // The second press comes before the first has been answered and must not lead to another
  // request.
  press(CLEAR);
  press(CLEAR);
  await vi.waitFor(() => expect(getCounts()).toEqual([0, 2, 2, 3]));
  expect(findButton(CLEAR)).toBeUndefined();

  const questions = answerDialogs(false);
  press(RELIST);
  await vi.waitFor(() => expect(questions).toHaveLength(1));
  // Lets the declined relistAll run to its end, so that the next press starts a new one and isn't
  // taken for a repetition.
  await new Promise((resolve) => setTimeout(resolve)); // the user has said no
  answerDialogs(true);
  press(RELIST);
  press(RELIST);
  // The two unsold items join the three running ones, which makes 5. The two that were never
  // listed stay.
  await vi.waitFor(() => expect(getCounts()).toEqual([0, 0, 2, 5]));
  // The pattern cuts from the first space to the last "jw" with its digits, which leaves the
  // method joined to the end of the path. Exactly two entries show that the double presses sent
  // one request each and that the declined question sent none.
  expect([findButton(RELIST), getChanges(game).map((request) => request.replace(/ .*jw\d+/, ''))]).toEqual([
    undefined,
    ['DELETE/trade/sold', 'PUT/auctionhouse/relist'],
  ]);
});

test('clears no sale that the user hasn’t seen', async () => {
  await open();
  await untilIdle();
  const toasts = hearToasts();
  const [auction] = getOwnAuctions();
  // The planned bid is dated at the auction's start and meets the buy now price, so the auction is
  // sold as soon as the clock moves on, while the screen still shows it as running.
  auction!.plans = [{ at: auction!.ends - auction!.duration, amount: auction!.buyNowPrice }];
  game.world.clock.advance(1);
  press(CLEAR);
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.transferList.moreSold']));
  // The reload moves one item from running to sold, 3 and 2 instead of 2 and 3, and nothing has
  // been deleted. Now that the user has seen all three, the second press clears them.
  expect([getCounts(), getChanges(game)]).toEqual([[3, 2, 2, 2], []]);
  await untilIdle();
  press(CLEAR);
  await vi.waitFor(() => expect(getCounts()).toEqual([0, 2, 2, 2]));
});

test.each([
  [403, '*popup.error.relistall.forbidden.message'],
  [409, '*popup.error.relistall'],
])('items that cannot be relisted (%i) stay where they are, and the user hears why', async (status, message) => {
  await open();
  const toasts = hearToasts();
  answerDialogs(true);
  // A refusal with 403 has a message of its own, any other failure the general one. The counts
  // must be the old ones even after the reload that follows.
  game.world.faults.add({ path: '/auctionhouse/relist', status });
  press(RELIST);
  await vi.waitFor(() => expect(toasts).toEqual([message]));
  expect(getCounts()).toEqual([2, 2, 2, 3]);
});

test('an auction that finds a buyer moves among the sold ones, and nothing else moves under the finger', async () => {
  const list = await open();
  const auctions = list
    .getIterator()
    .getActiveItems()
    .map((item) => item.getAuctionData());
  await vi.waitFor(() => expect(auctions.some((data) => data.isStale())).toBe(false)); // the list's first look at them
  await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve))); // the cards have their size
  // The new sold row is inserted above the rows watched here, so they keep their place on the
  // screen only if the list makes up for its height.
  document.querySelector('.trade-list-view')!.scrollTop = 60;
  const waiting = getRows(':nth-child(3)');
  // A row that has left the document yields false instead of a position, so the comparison also
  // fails if the list replaces its elements instead of keeping them.
  const getPlaces = () => waiting.map((row) => row.isConnected && row.getBoundingClientRect().top);
  const before = getPlaces();
  const [auction] = getOwnAuctions();
  auction!.plans = [{ at: auction!.ends - auction!.duration, amount: auction!.buyNowPrice }];
  game.world.clock.advance(1);
  // Stale data makes the list ask for these auctions again, which is how it learns of the sale.
  for (const data of auctions) data.setStale(true);
  await vi.waitFor(() => expect(getCounts()).toEqual([3, 2, 2, 2]));
  expect(getPlaces()).toEqual(before);
});

test('an item that is sold or moved by a late answer leaves the list that the user has come back to', async () => {
  const list = await open();
  // The two take different ways out: the controller removes discarded items by their ids, but
  // loads the pile again after a move. The section shrinks from 2 to 1 to 0.
  const [sold, moved] = list.getIterator().getSectionItems(TransferSection.AVAILABLE);
  await resultOf(services.Item.discard(sold!));
  await vi.waitFor(() => expect(getCounts()).toEqual([2, 2, 1, 3]));
  await resultOf(services.Item.move(moved!, ItemPile.CLUB));
  await vi.waitFor(() => expect(getCounts()).toEqual([2, 2, 0, 3]));
});

test('what the club has to sell is put on the list, as long as there is room', async () => {
  await open();
  press(ADD);
  await vi.waitFor(() => press('button.search'));
  await vi.waitFor(() => expect(document.querySelectorAll('.btnAction')).toHaveLength(20));
  await vi.waitFor(() => expect(isScreenSliding()).toBe(false)); // the buttons are where they stay
  const buttons = document.querySelectorAll<HTMLButtonElement>('.btnAction');
  onTestFinished(followTaps());
  // With the time standing still, the taps below count as following each other at once, however
  // long the waits between them really take.
  const clock = vi.spyOn(performance, 'now').mockReturnValue(performance.now()); // a busy machine takes longer than a finger
  tap(buttons[3]!);
  tap(buttons[3]!);
  await vi.waitFor(() => expect(game.club.inPile(ItemPile.TRANSFER)).toHaveLength(8));
  await untilIdle();
  tap(document.querySelectorAll('.btnAction')[3]!); // another player has moved under the finger
  clock.mockRestore();
  await untilNextTap();
  // Three taps have moved one item: the second hit the same button again, and the third hit the
  // player who took its place.
  expect(game.club.inPile(ItemPile.TRANSFER)).toHaveLength(8);
  expect(document.querySelectorAll('.btnAction')).toHaveLength(20);

  // The nine items and the one just added make 10, so this size leaves no room for another.
  repositories.Item.setPileSize(ItemPile.TRANSFER, 10);
  const toasts = hearToasts();
  tap(document.querySelector('.btnAction')!);
  await vi.waitFor(() => expect(game.dialogs).toEqual(['*popup.error.tradetoken.SellItemTradePileFullTitle']));
  await untilIdle();
  expect(toasts).toEqual([]); // the dialog has said it
  // One step leaves the results, the other the search form, and the list shows again.
  stack.popViewController();
  stack.popViewController();
  await vi.waitFor(() => expect(getCounts()).toEqual([2, 2, 3, 3]));
  expect(findButton(FULL)!.disabled).toBe(true);
});

test('a list that cannot be loaded is left again, with one message', async () => {
  const toasts = hearToasts();
  game.world.faults.add({ path: '/tradepile', status: 409 });
  // Has the list ask the back end when it opens, where it meets the fault, instead of being served
  // from what the repository holds.
  repositories.Item.setDirty(ItemPile.TRANSFER);
  stack = openScreen(new QVTransferListViewController());
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.transferList.failedToLoad']));
  // The list had nothing to show, so it has taken itself off the stack.
  expect(stack.getCurrentController()).toBe(stack.getRootController());
});

test('a list that shows stays when newer data doesn’t come', async () => {
  const list = await open();
  const toasts = hearToasts();
  game.world.faults.add({ path: '/tradepile', status: 503 });
  // A refresh in the background fails silently, unlike the load that precedes clearing.
  await list.refreshList();
  expect(toasts).toEqual([]);
  expect(stack.getCurrentController()).toBe(list);
});

test('nothing is cleared while newer items don’t come, and the list stays for another try', async () => {
  const list = await open();
  await untilIdle();
  const toasts = hearToasts();
  // Fails a single time, so the first press meets the fault and the second gets through.
  game.world.faults.add({ path: '/tradepile', status: 503, times: 1 });
  press(CLEAR);
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.transferList.failedToLoad']));
  await untilIdle();
  expect([stack.getCurrentController(), getCounts(), getChanges(game)]).toEqual([list, [2, 2, 2, 3], []]);
  press(CLEAR);
  await vi.waitFor(() => expect(getCounts()).toEqual([0, 2, 2, 3]));
});

test('on a tablet, the details of an item or the search for something to add stand beside the list', async () => {
  // Without the phone class, the button for adding notifies the split view instead of pushing a
  // search.
  document.body.className = 'landscape';
  const split = new QVTransferListSplitViewController();
  split.init();
  stack = openScreen(split);
  const isShown = (selector: string) => document.querySelector(selector)?.checkVisibility() ?? false;
  await vi.waitFor(() => expect(isShown('.DetailView')).toBe(true));
  press(ADD);
  await vi.waitFor(() => press('button.search'));
  await vi.waitFor(() => tap(document.querySelector('.btnAction')!));
  await vi.waitFor(() => expect(getCounts()).toEqual([2, 2, 3, 3]));
  // The list has just changed, and still the search must not give way to the details.
  await vi.waitFor(() => expect([isShown('.btnAction'), isShown('.DetailView')]).toEqual([true, false])); // slid in
  // Index 2 is the first unsold item. Choosing a row brings the details back in place of the
  // search.
  tap(getRows()[2]!.querySelector('h3')!);
  await vi.waitFor(() => expect([isShown('.btnAction'), isShown('.DetailView')]).toEqual([false, true]));
  expect(getRows().findIndex((row) => row.matches('.selected'))).toBe(2);
  await resultOf(services.Squad.requestSquadByType('active')); // the details have asked for it too
});

test('on a tablet, what leaves the list goes from the cards beside it too, also while the current item stays', async () => {
  document.body.className = 'landscape';
  const split = new QVTransferListSplitViewController();
  split.init();
  stack = openScreen(split);
  const countCards = () => document.querySelectorAll('.detail-card').length;
  await vi.waitFor(() => expect(countCards()).toBe(9));
  // Index 4 lies behind the two sold and two unsold items, so clearing the sold ones leaves the
  // current item in place. The cards must still drop from 9 to 7.
  tap(getRows()[4]!.querySelector('h3')!); // an item that isn't on the market
  await vi.waitFor(() => expect(findButton('infopanel.label.findallitems')).toBeDefined());
  press(CLEAR);
  await vi.waitFor(() => expect([getCounts(), countCards()]).toEqual([[0, 2, 2, 3], 7]));
  await resultOf(services.Squad.requestSquadByType('active'));
});
