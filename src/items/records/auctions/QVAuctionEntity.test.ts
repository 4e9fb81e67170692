/*
 * Checks how an auction answers for bidding, buying, watching and its outcome, how it merges
 * fresher data, and how the factory reads raw records. Most tests build their auction with
 * `running`, which stamps it with the fake clock, so moving that clock is what makes it age. Bid
 * and price checks also depend on the time left, since a trade whose time is up refuses both.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { KVAROApp } from '../../../app/KVAROApp.ts';
import { AuctionBidStateEnum, AuctionTradeStateEnum } from '../../../backend/wire/market.ts';
import { setAppMain } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { QVNotificationDispatcher } from '../../../core/base/QVNotificationDispatcher.ts';
import { AUCTION_MAX_BID } from '../../../core/constants/appConstants.ts';
import { QVAuctionEntity, type QVAuctionOptions } from './QVAuctionEntity.ts';
import { QVAuctionEntityFactory } from './QVAuctionEntityFactory.ts';

const { ACTIVE, CLOSED, EXPIRED, INACTIVE, INVALID } = AuctionTradeStateEnum;
const { HIGHEST, NONE, BUYNOW } = AuctionBidStateEnum;

// A fixed start time makes the ages exact and lets the factory test expect 1_000_000 as its
// timestamp.
beforeEach(() => void vi.useFakeTimers({ now: 1_000_000 }));

function running(options: QVAuctionOptions = {}): QVAuctionEntity {
  return new QVAuctionEntity({ tradeId: '7', tradeState: ACTIVE, expires: 60, timestamp: Date.now(), ...options });
}

test('knows which bids the user can make', () => {
  const fresh = running({ startingBid: 200, buyNowPrice: 1000 });
  // 150 is under the starting bid. 1000 fails because a bid must stay below the buy-now price.
  expect([150, 200, 950, 1000].map((amount) => fresh.canBid(amount))).toEqual([false, true, true, false]);
  expect(fresh.canBid(900, 800)).toBe(false);

  // Without a buy-now price, only the current bid and the general maximum limit the amount.
  // Equalling the current bid is not enough.
  const bidOn = running({ startingBid: 200, currentBid: 500 });
  expect([500, 550, AUCTION_MAX_BID, AUCTION_MAX_BID + 1].map((amount) => bidOn.canBid(amount))).toEqual([
    false,
    true,
    true,
    false,
  ]);
});

test("counts the user's own highest bid towards the price", () => {
  const auction = running({ currentBid: 900, buyNowPrice: 1000, bidState: HIGHEST });
  // The 900 already bid leaves 1000 - 900 = 100 to pay. Leaving out the balance skips that check.
  expect([auction.canBuy(100), auction.canBuy(99), auction.canBuy()]).toEqual([true, false, true]);
  expect(running({ currentBid: 900, buyNowPrice: 1000 }).canBuy(100)).toBe(false);
  // With no buy-now price the computed price is 0, which a balance of 100 would cover, so the test
  // for a price above 0 has to refuse.
  expect(running({ buyNowPrice: 0 }).canBuy(100)).toBe(false);
});

test('closes when its time is up, before the back end says so', () => {
  const auction = running({ buyNowPrice: 1000 });
  vi.advanceTimersByTime(30_000);
  expect(auction.getSecondsRemaining()).toBe(30);
  expect([auction.canWatch(), auction.canBid(300), auction.canBuy()]).toEqual([true, true, true]);

  // 61 seconds have now passed of 60. The remainder stops at 0, while the trade state stays
  // active.
  vi.advanceTimersByTime(31_000);
  expect([auction.getSecondsRemaining(), auction.isActiveTrade(), auction.isPendingExpiry()]).toEqual([0, true, true]);
  expect([auction.canWatch(), auction.canBid(300), auction.canBuy()]).toEqual([false, false, false]);
});

test('tells what fresher data has changed, and once that it has closed', () => {
  const dispatcher = new QVNotificationDispatcher();
  // Must come before the update that closes the trade, which fetches the default dispatcher to
  // announce it.
  setAppMain({ getDefaultDispatcher: () => dispatcher } as KVAROApp);
  const closed = vi.fn();
  dispatcher.addObserver(AppNotification.AUCTION_CLOSE, {}, closed);
  const auction = running({ bidState: HIGHEST, currentBid: 500, watched: true });
  const heard = vi.fn();
  auction.onDataUpdated.observe({}, (_, changes) => heard(changes));
  auction.setStale(true);
  auction.isUpdating = true;

  auction.update(running({ currentBid: 450, tradeState: CLOSED })); // older than what is known
  vi.runAllTimers();
  expect(heard).not.toHaveBeenCalled();
  expect([auction.isStale(), auction.isUpdating]).toEqual([true, true]);

  const fresher = running({ bidState: HIGHEST, currentBid: 550, tradeState: CLOSED, watched: true });
  auction.update(fresher);
  // The repeat still carries `watched: true`, so it is copied and then cleared again because the
  // auction is won. That gives the third, watched-only change, but no second closing notice.
  auction.update(fresher);
  vi.runAllTimers();
  expect(heard.mock.calls).toEqual([
    [{ tradeState: CLOSED }],
    [{ currentBid: 550, tradeState: CLOSED, watched: false }],
    [{ watched: false }],
  ]);
  expect(closed).toHaveBeenCalledOnce();
  expect([auction.isWon(), auction.watched, auction.isStale(), auction.isUpdating]).toEqual([
    true,
    false,
    false,
    false,
  ]);
});

test.each([
  [{ tradeOwner: true, tradeState: CLOSED }, 'isSold'],
  [{ tradeOwner: true, tradeState: ACTIVE }, 'isSelling'],
  [{ tradeState: CLOSED, bidState: BUYNOW }, 'isWon'],
  [{ tradeState: EXPIRED, bidState: HIGHEST }, 'isExpired'],
] as const)('%o %s', (options, expected) => {
  const auction = running(options);
  // Collects each question answered with yes, so a row also proves that the other three say no.
  const answers = (['isSold', 'isSelling', 'isWon', 'isExpired'] as const).filter((question) => auction[question]());
  expect(answers).toEqual([expected]);
});

test('is the same auction only when both are real', () => {
  // A differing bid does not matter, as only the trade id is compared.
  expect(running().compareTo(running({ currentBid: 200 }))).toBe(true);
  expect(new QVAuctionEntity().compareTo(new QVAuctionEntity())).toBe(false);
  expect(running({ tradeState: INVALID }).isValid()).toBe(false);
});

test('reads an auction, and leaves out what it cannot', () => {
  const factory = new QVAuctionEntityFactory();
  expect(factory.createFromBrixObject({ tradeIdStr: '1234', tradeId: 99, expires: 0 })).toMatchObject({
    tradeId: '1234',
    expires: 0,
    timestamp: 1_000_000,
    bidState: NONE,
  });
  expect(factory.createFromBrixObject({ tradeId: 99 }).tradeId).toBe('99');
  // The cast gets wrongly typed values past the compiler. The text '500' is not converted to a
  // number, and 1 does not count as true.
  const odd = { tradeId: null, tradeState: 'ASLEEP', currentBid: '500', expires: 'soon', watched: 1 };
  expect(factory.createFromBrixObject(odd as never)).toMatchObject({
    tradeId: '0',
    tradeState: INACTIVE,
    currentBid: 0,
    expires: -1,
    watched: false,
  });
});
