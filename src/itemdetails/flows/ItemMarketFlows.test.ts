/*
 * Runs the market buttons of the item details against a simulated club and market, and checks the
 * toasts, the dialog titles and the requests that come of it. The setup picks one free player
 * auction, gives it fixed prices and puts the record that a search finds for it on display. A test
 * then settles how dialogs are answered, presses a button and waits for the outcome, since the
 * flows run asynchronously. Failures come from faults laid on request paths, or from state changed
 * on one side while the other doesn't know of it yet.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { NOBODY, RIVAL, type Auction } from '../../../sandbox/world/state/Auction.ts';
import { tap } from '../../../test/Finger.ts';
import { expectTruth, getChanges, openClub, type OpenClub } from '../../../test/openClub.ts';
import {
  answerDialogs,
  findButton,
  getChoices,
  press,
  showDetails,
  type ShownDetails,
} from '../../../test/showDetails.ts';
import { AuctionBidStateEnum } from '../../backend/wire/market.ts';
import { TradeAccessLevel } from '../../backend/wire/personas.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { ItemPile, ItemType } from '../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../items/search/searchEnums.ts';
import { controllers, repositories, services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { followTaps } from '../../ui/base/presentation/secondTaps.ts';

const { NEGATIVE, NEUTRAL, POSITIVE } = UINotificationType;
const BID = 'infopanel.button.placebid';
const BUY = 'infopanel.label.buynowfor';

let open: OpenClub;
let auction: Auction;
let item: QVItemEntity;
let shown: ShownDetails;

beforeEach(async () => {
  open = await openClub();
  // Purchased items would count against the room for new ones, which onBuyNow checks before it
  // asks its question.
  for (const one of open.club.inPile(ItemPile.PURCHASED)) open.club.remove(one);
  const isFree = ({ seller, bidder, watchers }: Auction) =>
    seller === RIVAL && bidder === NOBODY && watchers.size === 0;
  auction = open.world.market.all().find((one) => one.item.definition.type === ItemType.PLAYER && isFree(one))!;
  // The tests count on these prices. A first bid is 500 and the field offers 550 after it; 5000
  // keeps a bid well apart from a purchase, as sendBid takes an amount equal to the buy-now price
  // for one.
  Object.assign(auction, { startingBid: 500, buyNowPrice: 5000, plans: [] });
  await expectTruth(open);
  item = await search();
  // What the setup itself has sent must not show up among the requests of a test.
  open.sent.length = 0;
  shown = await showDetails(open, [item]);
});

afterEach(() => shown.stack.dealloc());

/** Each search brings the auction in a record of its own. */
async function search(): Promise<QVItemEntity> {
  const criteria = Object.assign(new QVSearchCriteriaDTO(), {
    type: SearchType.PLAYER,
    defId: [auction.item.definition.id],
  });
  // A repeated search could otherwise be answered from the cache, without a fresh record.
  services.Item.clearTransferMarketCache();
  const { data } = await resultOf(services.Item.searchTransferMarket(criteria, 1));
  // The client keeps the trade id as a string, the world's auction id has to be converted to
  // match.
  return data!.items.find((one) => one.getAuctionData().tradeId === String(auction.id))!;
}

test('bids once after a question, however often the button is tapped, and reports the spending', async () => {
  const titles = answerDialogs(true);
  const logEvent = vi.fn();
  services.revenueSDK = { logEvent } as unknown as NonNullable<typeof services.revenueSDK>;
  const bidButton = findButton(BID)!;
  press(BID);
  // Checked without waiting: the button has to be blocked before the first request or question is
  // through, or a second tap would start another bid.
  expect(bidButton.disabled).toBe(true);
  // The animation is the last step of sendBid, so the toast, the spending report and the new panel
  // are there once it shows.
  await vi.waitFor(() => expect(document.querySelector('.currentBid.currencyIncrease')).not.toBeNull());
  expect(titles).toEqual(['popup.bidConfirmationTitle']);
  expect(getChanges(open)).toEqual([`PUT /qv/game/jw27/trade/${auction.id}/bid`]);
  expect(logEvent.mock.calls).toEqual([
    ['TRANSFER_MARKET_BID_OR_PURCHASE', { CURRENCY: 'COINS', ID: String(auction.id) }],
  ]);
  expect(document.querySelector('input')!.value).toBe('550');
  expect(getChoices()).toContain(BID);
  expect(shown.toasts).toEqual([['notification.item.highestBid', POSITIVE]]);
  await expectTruth(open);
});

test('buys, and the player can be used at once', async () => {
  const titles = answerDialogs(true);
  press(BUY);
  // A won auction makes sendBid render the view anew, which brings the choices for an item that
  // the user owns.
  await vi.waitFor(() => expect(getChoices()).toContain('infopanel.label.storeInClub'));
  expect(titles).toEqual(['popup.buyNowConfirmationTitle']);
  await vi.waitFor(() => expect(shown.toasts).toEqual([['notification.item.bought', POSITIVE]]));
  // Looked up in the simulated club, not in the client's own records.
  expect(open.club.items.get(item.id as number)).toMatchObject({ pile: ItemPile.PURCHASED });
});

test('buys once there is room for new items again, as the console has put them away', async () => {
  // Five new items lie in the client's repository alone, as the setup has emptied the pile in the
  // simulated club. That no alert about full new items comes up shows that the count is checked
  // again before the purchase is turned down.
  repositories.Item.setUnassignedItems(repositories.Item.getTransferItems().slice(0, 5));
  const titles = answerDialogs(true);
  press(BUY);
  await vi.waitFor(() => expect(shown.toasts).toEqual([['notification.item.bought', POSITIVE]]));
  expect(titles).toEqual(['popup.buyNowConfirmationTitle']);
});

test('a question answered with no changes nothing', async () => {
  answerDialogs(false);
  press(BID);
  await vi.waitFor(() => expect(getChoices()).toContain(BID));
  press(BUY);
  // The text of this button goes on after the key, so only its beginning is compared.
  await vi.waitFor(() => expect(getChoices().some((choice) => choice.startsWith(BUY))).toBe(true));
  expect(getChanges(open)).toEqual([]);
});

describe('says why not when', () => {
  // Lowers the limit to 1 instead of adding auctions, because isWatchListFull compares the pile
  // with this size.
  const fillWatchList = () => repositories.Item.setPileSize(ItemPile.INBOX, 1);
  // Being watched skips the check of the watch list, and 500 is not below the current bid of 500,
  // so onBid gets as far as the question for the highest bidder.
  const own = () =>
    Object.assign(item.getAuctionData(), { watched: true, bidState: AuctionBidStateEnum.HIGHEST, currentBid: 500 });

  // The preparations run after the panel has been shown. In the case of the low bid the field
  // still holds 500 while the current bid has become 900, and 500 < max(900, 500) stops it.
  test.each<[reason: string, prepare: () => unknown, button: string, told: string]>([
    ['the watch list is full and the auction not on it', fillWatchList, BID, 'popup.watchlist.full.title'],
    ['there is no room to watch', fillWatchList, 'button.watch', 'popup.watchlist.full.title'],
    ['the bid has become too low', () => (item.getAuctionData().currentBid = 900), BID, 'popup.errorLowBidTitle'],
    ['the user would outbid himself or herself', own, BID, 'popup.confirmHighestBidderTitle'],
    [
      'new items have to be put away first',
      () => vi.spyOn(repositories.Item, 'numItemsInCache').mockReturnValue(5),
      BUY,
      'popup.newItemsFullTitle',
    ],
  ])('%s', async (_, prepare, button, told) => {
    // The highest bidder gets a question rather than an alert; only a no keeps that case from
    // sending a bid.
    const titles = answerDialogs(false);
    prepare();
    press(button);
    await vi.waitFor(() => expect(titles).toEqual([told]));
    // The button is looked up on every try, since the panel may have been built anew in the
    // meantime.
    await vi.waitFor(() => expect(findButton(button)!.disabled).toBe(false));
    expect(getChanges(open)).toEqual([]);
  });

  // Gives back a function because the table is built before beforeEach has opened a club; the
  // fault must go to the club of the running test.
  const refuse = (status: number) => () => open.world.faults.add({ path: '/trade/', method: 'PUT', status });

  // The coins vanish in the simulated club only. onBid doesn't compare the amount with the user's
  // coins, so the bid is sent and its answer brings the refusal.
  test.each<[reason: string, prepare: () => unknown, toast: string]>([
    ['there were too many requests', refuse(429), 'popup.error.RateLimitBody'],
    ['the user may not bid', refuse(461), 'popup.error.item.bidDenied'],
    ['the auction has ended', refuse(478), 'popup.error.item.InvalidState'],
    ['the item is the user’s own', refuse(479), 'popup.error.tradetoken.BidYourCard'],
    ['the coins are gone', () => (open.club.coins = 0), 'popup.error.auctionInsufficientCoins'],
    ['nobody knows why', refuse(503), 'notification.error.item.bid'],
  ])('a bid fails because %s', async (_, prepare, toast) => {
    answerDialogs(true);
    prepare();
    press(BID);
    await vi.waitFor(() => expect(shown.toasts).toEqual([[toast, NEGATIVE]]));
    await vi.waitFor(() => expect(findButton(BID)!.disabled).toBe(false));
    // After a failure the client's coins must agree with the club's again, which matters most
    // where they were gone.
    await vi.waitFor(() => expect(services.User.getUser()!.coins.amount).toBe(open.club.coins));
  });
});

test('offers to make room where a purchase finds none', async () => {
  const titles = answerDialogs(true);
  open.world.faults.add({ path: '/trade/', method: 'PUT', status: 473 });
  vi.spyOn(shown.screen as unknown as { goToUnassigned: () => Promise<void> }, 'goToUnassigned').mockResolvedValue();
  press(BUY);
  // The first title is the question before the purchase, the second the offer that follows the
  // refusal. The amount equals the buy-now price, so offerRoom speaks of new items and not of the
  // watch list.
  await vi.waitFor(() => expect(titles).toEqual(['popup.buyNowConfirmationTitle', 'popup.newItemsFullTitle']));
  // The offer takes the place of an error message, so no toast may come on top.
  expect(shown.toasts).toEqual([]);
});

test('a bid that someone has topped in the same moment isn’t the highest', async () => {
  answerDialogs(true);
  // The bid of 500 itself succeeds, but the answer already tells of 600 from somebody else. The
  // message thus has to come from the state of the auction, not from the success of the request.
  const fields = { auctionInfo: { 0: { bidState: AuctionBidStateEnum.OUTBID, currentBid: 600 } } };
  open.world.faults.add({ path: '/trade/', method: 'PUT', fields });
  press(BID);
  await vi.waitFor(() => expect(shown.toasts).toEqual([['notification.item.outbid', NEGATIVE]]));
});

test('leaves the market when it is closed to the user', async () => {
  answerDialogs(true);
  // The ban comes after the panel is on display, so the button is still there and the client
  // learns of it from the answer to the bid.
  open.club.tradeAccess = TradeAccessLevel.BANNED;
  press(BID);
  await vi.waitFor(() => expect(shown.stack.getCurrentController()).toBe(shown.stack.getRootController()));
  expect(shown.toasts).toEqual([['tile.disabled.transfersBlacklisted', NEGATIVE]]);
});

test('watches and stops watching, but not what the user bids on', async () => {
  const stopFollowing = followTaps();
  // With the clock held still both taps fall on the same moment, however long the request between
  // them takes.
  const clock = vi.spyOn(performance, 'now').mockReturnValue(performance.now());
  tap(findButton('button.watch')!);
  await vi.waitFor(() => expect(findButton('button.unwatch')?.disabled).toBe(false));
  tap(findButton('button.unwatch')!); // the second tap of a double tap would take it back
  // Time has to run again before the button is pressed in earnest.
  clock.mockRestore();
  stopFollowing();
  expect(findButton('button.unwatch')?.disabled).toBe(false);
  press('button.unwatch');
  await vi.waitFor(() => expect(findButton('button.watch')?.disabled).toBe(false));
  expect(shown.toasts).toEqual([
    ['notification.item.watched', NEUTRAL],
    ['notification.item.unwatched', NEUTRAL],
  ]);
  // One request to watch and one to stop; the second tap of the double tap has sent none.
  expect(getChanges(open)).toHaveLength(2);

  // This is the status that onWatch passes on as already told, so followWatchChange must add no
  // message after this toast.
  open.world.faults.add({ path: '/watchlist', method: 'PUT', status: 409 });
  press('button.watch');
  await vi.waitFor(() => expect(shown.toasts.at(-1)).toEqual(['popup.error.watch.ItemNoLongerAvailable', NEGATIVE]));
  await vi.waitFor(() => expect(findButton('button.watch')?.disabled).toBe(false));

  const titles = answerDialogs(true);
  press(BID);
  // A successful bid also makes the auction a watched one, hence the changed button.
  await vi.waitFor(() => expect(findButton('button.unwatch')?.disabled).toBe(false));
  press('button.unwatch');
  await vi.waitFor(() => expect(titles).toContain('popup.cantUnwatchCardPlayerBidTitle'));
  // The refusal comes before any request, so the user still counts as a watcher in the world.
  expect(auction.watchers.size).toBe(1);
});

test('compares the price of the same card', async () => {
  const opened: unknown[] = [];
  // Takes the place of the real results screen in the registry and records what it is given, in
  // the order of the calls.
  controllers.QVMarketSearchResultsViewController = class extends KXViewController {
    initWithSearchCriteria = ({ type, defId }: QVSearchCriteriaDTO) => void opened.push(type, defId);
    setPinnedItem = (pinned: QVItemEntity) => void opened.push(pinned);
  };
  shown.screen.enablePriceComparison(true);
  press('infopanel.label.findallitems');
  // The criteria have to come before the pinned item: first the type and the definition, then the
  // very item on display.
  await vi.waitFor(() => expect(opened).toEqual(['player', [item.definitionId], item]));
  expect(shown.stack.getPreviousController()).toBe(shown.screen);
});

test('knows of a bid that was made while prices were compared on top of it', async () => {
  shown.stack.pushViewController(new KXViewController());
  // The bid goes through a record from a new search, so the item on display isn't touched directly
  // and has to catch up when its screen comes back.
  await resultOf(services.Item.bid(await search(), 500));
  shown.stack.popViewController();
  await vi.waitFor(() => expect(getChoices()).toContain('button.unwatch'));
});

test('shows that the user watches an auction even when the answer has got lost', async () => {
  answerDialogs(true);
  // The fault strikes a single request, so whatever is asked afterwards gets its answer.
  open.world.faults.add({ path: '/watchlist', method: 'PUT', isLost: true, times: 1 });
  press('button.watch');
  await vi.waitFor(() => expect(getChoices()).toContain('button.unwatch'));
});
