/*
 * Opens item details over a test club and checks what the panel, the time and the list show while
 * auctions and items change. The players come from a club search before each test, and putOnMarket
 * gives them auctions. Later changes reach the screen in two ways: as an update of the auction
 * entity that an item holds, or as a notification through the default dispatcher. As the screen
 * may follow a little later, such expectations wait with vi.waitFor.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../test/countLeftovers.ts';
import { tap } from '../../test/Finger.ts';
import { openClub, type OpenClub } from '../../test/openClub.ts';
import { findButton, getChoices, showDetails, type ShownDetails } from '../../test/showDetails.ts';
import { AuctionBidStateEnum, AuctionTradeStateEnum } from '../backend/wire/market.ts';
import { getDefaultDispatcher } from '../core/appMain.ts';
import { AppNotification } from '../core/base/AppNotification.ts';
import { KXObservable } from '../core/base/KXObservable.ts';
import { resultOf } from '../core/base/resultOf.ts';
import { ItemPile } from '../items/enums/itemEnums.ts';
import { QVAuctionEntity, type QVAuctionOptions } from '../items/records/auctions/QVAuctionEntity.ts';
import type { QVItemEntity } from '../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../items/search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../items/search/searchEnums.ts';
import { services } from '../registries.ts';
import { KXViewController } from '../ui/base/KXViewController.ts';
import { QVItemDetailsNavigationController } from './QVItemDetailsNavigationController.ts';

const { ACTIVE, CLOSED, EXPIRED } = AuctionTradeStateEnum;
const { HIGHEST, NONE } = AuctionBidStateEnum;

let open: OpenClub;
let players: QVItemEntity[];
let shown: ShownDetails | undefined;

beforeEach(async () => {
  open = await openClub();
  const criteria = Object.assign(new QVSearchCriteriaDTO(), { type: SearchType.PLAYER, count: 50 });
  const { response } = await resultOf(services.Club.search(criteria));
  // The tests take up to three players by a cast, which doesn't check that they are there, and one
  // test takes twenty. The 50 that are asked for must hold enough tradable ones.
  players = response!.items.filter(({ tradable }) => tradable);
});

afterEach(() => {
  shown?.stack.dealloc();
  // The test that counts leftovers never sets this. Without the reset it would have the stack of
  // the test before it deallocated a second time.
  shown = undefined;
});

/**
 * Without options this is someone else's running auction with ten minutes to go. The options are
 * spread last and win. The trade id stays 5 unless one is given, so two auctions in a test need
 * ids of their own.
 */
function putOnMarket(item: QVItemEntity, options: QVAuctionOptions): void {
  const values = { tradeId: '5', startingBid: 500, expires: 600, timestamp: Date.now(), tradeState: ACTIVE };
  item.setAuctionData(new QVAuctionEntity({ ...values, ...options }));
}

const getTime = () => document.querySelector('.subContent')!;

// The trade state alone doesn't decide. A CLOSED auction leads to three different panels,
// depending on whether the user owns it, has the highest bid or neither.
test.each<[what: string, options: QVAuctionOptions, sign: string]>([
  ['someone else’s auction', {}, '.bidOptions'],
  ['someone else’s auction that has ended', { tradeState: CLOSED, bidState: NONE }, '.bidOptions'],
  ['an auction that the user has won', { tradeState: CLOSED, bidState: HIGHEST }, '.qv-quick-list-panel-view'],
  ['the user’s own auction', { tradeOwner: true }, '.transferPanel'],
  ['an item that was sold', { tradeOwner: true, tradeState: CLOSED }, '.transferPanel'],
  ['one that nobody bought', { tradeOwner: true, tradeState: EXPIRED }, '.qv-quick-list-panel-view'],
])('has the panel that fits %s', async (_, options, sign) => {
  const [item] = players as [QVItemEntity];
  putOnMarket(item, options);
  shown = await showDetails(open, [item]);
  expect(document.querySelector(sign)).not.toBeNull();
});

test('the price of the user’s own auction rises with each bid', async () => {
  const [item] = players as [QVItemEntity];
  const options = { tradeId: '5', tradeOwner: true, startingBid: 500, expires: 600, tradeState: ACTIVE };
  putOnMarket(item, options);
  shown = await showDetails(open, [item]);
  // The bid goes into the entity that the item holds already, under the same trade id, and the
  // open panel has to pick it up from there.
  item.getAuctionData().update(new QVAuctionEntity({ ...options, currentBid: 950, timestamp: Date.now() }));
  await vi.waitFor(() => expect(document.querySelector('.transferPanel')!.textContent).toContain('950'));
});

test('an amount to bid stays while another screen lies on top, but not for the next auction', async () => {
  const [first, second] = players as [QVItemEntity, QVItemEntity];
  // Both auctions start at 500, so the lowest amount is the same for either, and the last
  // expectation can compare the second one with `lowest`.
  for (const item of [first, second]) putOnMarket(item, { tradeId: String(item.id) });
  shown = await showDetails(open, [first, second]);
  const getAmount = () => document.querySelector<HTMLInputElement>('.bidOptions input')!.value;
  const lowest = getAmount();
  tap(document.querySelector('.bidOptions .increment-value')!);
  const chosen = getAmount();
  // Makes sure that the tap has changed something. Otherwise the amount would seem to stay even if
  // it were reset.
  expect(chosen).not.toBe(lowest);
  shown.stack.pushViewController(new KXViewController());
  shown.stack.popViewController();
  await vi.waitFor(() => expect(getAmount()).toBe(chosen));
  tap(document.querySelector('.tapRight')!);
  await vi.waitFor(() => expect(getAmount()).toBe(lowest));
});

test('the time of someone else’s auction runs', async () => {
  const [item] = players as [QVItemEntity];
  putOnMarket(item, { expires: 120 });
  shown = await showDetails(open, [item]);
  expect(getTime().textContent).toContain('timespan.minutes');
  // Only Date is faked, so the timers of the screen still run by themselves. Of the 120 seconds 50
  // are left after the jump of 70, less than a minute, and the text changes from minutes to
  // seconds.
  vi.useFakeTimers({ now: Date.now() + 70_000, toFake: ['Date'] });
  await vi.waitFor(() => expect(getTime().textContent).toBe('*timespan.listview.seconds'));
});

test('the last seconds run down, also after a swipe, and then the auction waits for its end', async () => {
  // Nothing ever notifies this observable, so a refresh gets no answer and the auction stays
  // pending until the test itself updates it.
  vi.spyOn(services.Item, 'refreshAuctions').mockReturnValue(new KXObservable());
  const [first, second] = players as [QVItemEntity, QVItemEntity];
  const now = Date.now();
  putOnMarket(first, { expires: 20, timestamp: now });
  putOnMarket(second, { expires: 6, timestamp: now, tradeId: '6' });
  shown = await showDetails(open, [first, second]);
  // At 20 seconds the time is counted in seconds already, but has no alarm class yet.
  expect([getTime().textContent, getTime().className]).toEqual(['*timespan.seconds', 'subContent']);
  // However long the screen took to open, the auctions have only begun.
  vi.useFakeTimers({ now });
  tap(document.querySelector('.tapRight')!);
  const classes = [];
  // The class is read before each second passes. The reading at 6 gives the plain alarm, those
  // from 5 to 1 add `expiring`, and the seventh, at 0, finds neither.
  for (let second = 0; second < 7; second += 1) {
    classes.push(getTime().className.replace(/subContent ?/, ''));
    vi.advanceTimersByTime(1000);
  }
  expect(classes).toEqual(['alarm-txt', ...Array(5).fill('alarm-txt expiring'), '']);
  expect(getTime().textContent).toBe('*auctioninfo.timeremaining.pending');
  // With its time run out and its result unknown, the auction takes no more bids.
  expect(findButton('infopanel.button.placebid')!.disabled).toBe(true);
  vi.useRealTimers();

  // Stands in for the answer that the mocked refresh holds back: the auction has closed with the
  // user in front, so the choices for a won item appear.
  second.getAuctionData().update(new QVAuctionEntity({ tradeId: '6', tradeState: CLOSED, bidState: HIGHEST }));
  await vi.waitFor(() => expect(getChoices()).toContain('infopanel.label.sendTradePile'));
});

test('follows what happens to its items elsewhere', async () => {
  const [first, second, third] = players as [QVItemEntity, QVItemEntity, QVItemEntity];
  shown = await showDetails(open, [first, second, third], 1);
  const dispatcher = getDefaultDispatcher();
  // The screen is open already and shows the second player. The notification that follows names
  // the item, and the panel changes to that of the user's own auction.
  putOnMarket(second, { tradeOwner: true });
  dispatcher.notify(AppNotification.ITEM_LIST, {}, { itemIds: [second.id] });
  await vi.waitFor(() => expect(document.querySelector('.transferPanel')).not.toBeNull());

  const movement = { sourcePile: ItemPile.CLUB, destinationPile: ItemPile.TRANSFER, untradeableSwap: false };
  // A move to another pile leaves the first player in the list, whereas the undone discard takes
  // out the second.
  dispatcher.notify(AppNotification.ITEM_MOVE, {}, { ...movement, itemIds: [first.id], clubDuplicates: [] });
  dispatcher.notify(AppNotification.ITEM_UNDO_DISCARD, {}, { itemIds: [second.id] });
  await vi.waitFor(() => expect(shown!.list.values()).toEqual([first, third]));
  // The current item was the one that left, so the third player has moved up to index 1 in its
  // place.
  expect(shown.list.current()).toBe(third);
});

test('a last item that leaves while another screen lies on top takes only the details with it', async () => {
  const [item] = players as [QVItemEntity];
  shown = await showDetails(open, [item]);
  const { stack, list } = shown;
  const top = new KXViewController();
  stack.pushViewController(top);
  getDefaultDispatcher().notify(AppNotification.ITEM_UNDO_DISCARD, {}, { itemIds: [item.id] });
  await vi.waitFor(() => expect(list.length).toBe(0));
  // The list is empty by now, but the screen on top must stay where it is. Only when it is popped
  // does the stack go back to its root, past the details that have nothing left to show.
  expect(stack.getCurrentController()).toBe(top);
  stack.popViewController();
  await vi.waitFor(() => expect(stack.getCurrentController()).toBe(stack.getRootController()));
});

test('opened a hundred times it leaves nothing behind', async () => {
  const items = players.slice(0, 20);
  // Gives one item a running auction, so that a countdown is among the things that have to be
  // cleaned up. It is at index 1, where every third round starts.
  putOnMarket(items[1]!, { expires: 20 });
  const left = await countLeftovers(async () => {
    const { stack, list } = await showDetails(open, items);
    for (let time = 0; time < 100; time += 1) {
      const details = new QVItemDetailsNavigationController();
      // Comes before initWithIterator, so that the new details open at this item.
      list.setIndex(time % 3);
      details.initWithIterator(list);
      stack.pushViewController(details);
      // Nine rounds of ten pop the details at once, and the tenth waits for the panel. So screens
      // that are barely open are covered as well as finished ones.
      if (time % 10 === 0) await vi.waitFor(() => expect(document.querySelector('.DetailPanel')).not.toBeNull());
      stack.popViewController();
    }
    // Has to happen inside the callback, as the leftovers are counted before afterEach runs. That
    // is also why this stack isn't kept in `shown`.
    stack.dealloc();
    await new Promise((resolve) => setTimeout(resolve, 500)); // the last change of screens settles
  });
  expect(left).toEqual(NOTHING_LEFT);
});

test('as a pane it has a bar only over its own screen, and goes back to the item that the list shows', async () => {
  const items = players.slice(0, 3);
  shown = await showDetails(open, items);
  // A second set of details over the same list, used here as a pane with a stack of its own.
  const details = new QVItemDetailsNavigationController();
  details.initWithIterator(shown.list);
  shown.stack.pushViewController(details);
  const hasBar = () => details.getView().hasClass('with-navigation-bar');
  expect(hasBar()).toBe(false);
  details.pushViewController(new KXViewController());
  expect(hasBar()).toBe(true);
  // The list must move first: setIndex of the pane ignores its number, returns to the details and
  // has them follow the list.
  shown.list.setIndex(2);
  details.setIndex(2);
  // One call has to do both, take away the screen on top and hide the bar that came with it.
  expect([hasBar(), details.getCurrentController()]).toEqual([false, details.getRootController()]);
  await vi.waitFor(() => expect(document.querySelectorAll('.detail-card')[2]!.className).toContain('current'));
});
