/*
 * Runs the transfer market requests against a simulated back end and checks what each answer says
 * as well as what it leaves behind in the item, the club and the world. Before each test a new
 * world, a connection and two DAOs are put into the shared variables: one DAO finds auctions and
 * reads piles, the other sends the requests under test. Item entities are the client's view, while
 * `tradeOf` and `club` reach the world's own state, so a test can change one side and see when the
 * other learns of it. The usual path is to search, change the world, send, then compare both
 * sides.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Club } from '../../../sandbox/world/state/Club.ts';
import { World } from '../../../sandbox/world/World.ts';
import { connect, resultOf, type Connection } from '../../../test/backEnds.ts';
import { createReferenceTables } from '../../../test/createReferenceTables.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { AuctionBidStateEnum, AuctionTradeStateEnum } from '../../backend/wire/market.ts';
import { TradeAccessLevel } from '../../backend/wire/personas.ts';
import { SECONDS_PER_DAY } from '../../core/constants/appConstants.ts';
import { repositories, services } from '../../registries.ts';
import { ItemPile } from '../enums/itemEnums.ts';
import type { QVItemEntity } from '../records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../search/QVSearchCriteriaDTO.ts';
import { QVItemDAO } from './QVItemDAO.ts';
import { QVTransfersDAO } from './QVTransfersDAO.ts';

const { TRADING_ENABLED } = QVServerSettingsRepository.KEY;

let back: Connection;
let club: Club;
let itemDao: QVItemDAO;
let dao: QVTransfersDAO;

beforeEach(async () => {
  // Only `Date` is faked, so real timers still fire and nothing that waits on one hangs. The world
  // reads the same `Date.now()`, which gives client and back end one time.
  vi.useFakeTimers({ now: Date.UTC(2027, 0, 10, 12), toFake: ['Date'] });
  createReferenceTables();
  back = await connect('regular', new World({ now: () => Date.now() }));
  // This is the world's own club, not a copy from an answer: tests read the coins that are really
  // held from it, and assign to it to bring about a state without a request.
  club = back.world.clubOf(back.world.account('regular').personas[0]!.id);
  itemDao = new QVItemDAO(services.Authentication, repositories.Item);
  dao = new QVTransfersDAO(services.Authentication, services.QVBrixRequestQueue);
});

/** Items on the market that the user can pay for, those that end last first. */
async function findOffers(count: number): Promise<QVItemEntity[]> {
  const criteria = Object.assign(new QVSearchCriteriaDTO(), { count: 400, minBuy: 500, maxBuy: 9000 });
  const { response } = await resultOf(itemDao.searchTransferMarket(criteria));
  // `slice` gives fewer items than asked for when the market has fewer, so a test that takes one
  // with `item!` relies on the world having enough offers.
  return response!.items.toReversed().slice(0, count);
}

/**
 * Items carry the trade id as a string and the world looks it up as a number. What comes back is
 * the live trade, so assigning to it changes what the back end says next.
 */
const tradeOf = (item: QVItemEntity) => back.world.market.find(Number(item.getAuctionData().tradeId));

/**
 * The least amount that can be bid. With a starting bid of 150 and no bid yet, max(150, 0 + 50)
 * gives 150; once the current bid is 300, max(150, 350) gives 350.
 */
function getLowestBid(item: QVItemEntity): number {
  const { startingBid, currentBid } = item.getAuctionData();
  return Math.max(startingBid, currentBid + 50);
}

const bid = (item: QVItemEntity, amount: number) => resultOf(dao.bid(item, amount));

test('holds the coins of a bid', async () => {
  const [item] = await findOffers(1);
  // Has to be read before the bid, as the world takes the coins from this same object.
  const before = club.coins;
  const amount = getLowestBid(item!);
  const { response } = await bid(item!, amount);
  expect(response).toMatchObject({ coins: before - amount, items: [{ id: item!.id }] });
  expect(club.coins).toBe(before - amount);
  // The entity that was passed in shows the new bid without another search, because `bid` updates
  // it from the first auction in the answer.
  expect(item!.getAuctionData()).toMatchObject({ currentBid: amount, bidState: AuctionBidStateEnum.HIGHEST });
});

test('buys at the price for it', async () => {
  const [item] = await findOffers(1);
  const { buyNowPrice } = item!.getAuctionData();
  await bid(item!, buyNowPrice);
  expect(item!.getAuctionData()).toMatchObject({ tradeState: AuctionTradeStateEnum.CLOSED });
  expect(item!.getAuctionData().isBought()).toBe(true);
  // A purchase goes straight to the unassigned pile and must not turn up among the watched
  // auctions as well.
  expect((await resultOf(itemDao.getUnassignedPile())).response!.items.map(({ id }) => id)).toContain(item!.id);
  expect((await resultOf(itemDao.getWatchPile())).response!.items.map(({ id }) => id)).not.toContain(item!.id);
});

// Each row names a reason, the error code and HTTP status it leads to, and a change to the world.
// The change comes after the search, so the client still bids on what it saw before. A rival bid
// of 9500 is above any offer made here, since the search asks for prices up to 9000.
test.each<[string, BrixErrorCode, number, (item: QVItemEntity) => void]>([
  ['there are too few coins', BrixErrorCode.NOT_ENOUGH_CREDIT, 403, () => void (club.coins = 100)],
  ['someone else has bid more', BrixErrorCode.PERMISSION_DENIED, 403, (item) => void (tradeOf(item).currentBid = 9500)],
  [
    'the auction has ended',
    BrixErrorCode.STATE_INVALID,
    403,
    (item) => {
      tradeOf(item).watchers.add(club.personaId);
      // The trade is over but still in the world, which gives `STATE_INVALID`. The next row
      // removes the trade itself and gets `NO_TRADE_EXISTS`.
      back.world.clock.advance(SECONDS_PER_DAY);
      back.world.market.all(); // has the user's own sales paid
    },
  ],
  ['the auction is gone', BrixErrorCode.NO_TRADE_EXISTS, 404, (item) => back.world.market.forget(tradeOf(item))],
  [
    'the new items have no room',
    BrixErrorCode.DESTINATION_FULL,
    409,
    () => {
      // The bid is the price for buying at once, so the item would need a place in the purchased
      // pile; five items moved there leave none.
      for (const item of club.inPile(ItemPile.CLUB).slice(-5)) item.pile = ItemPile.PURCHASED;
    },
  ],
  [
    'the market is closed to the user',
    BrixErrorCode.LOCKED_TRANSFER_MARKET,
    403,
    () => {
      club.tradeAccess = TradeAccessLevel.BANNED;
    },
  ],
])('changes nothing when %s', async (_, code, status, happen) => {
  const [item] = await findOffers(1);
  // A copy keeps the figures from before, whatever the bid does to the item's own auction object.
  const auction = { ...item!.getAuctionData() };
  happen(item!);
  // Read after `happen`, since one row sets the coins to 100 and another has sales paid. An
  // earlier reading would blame those changes on the bid.
  const before = club.coins;
  // A failed bid has a response too, built for the case without a body. Its 0 coins are no
  // balance, so `success` has to be looked at first.
  expect(await bid(item!, auction.buyNowPrice)).toMatchObject({
    success: false,
    status,
    error: { code },
    response: { coins: 0, items: [] },
  });
  expect(club.coins).toBe(before);
  expect(item!.getAuctionData()).toMatchObject({ currentBid: auction.currentBid, tradeId: auction.tradeId });
});

test('switches trading off with the back end', async () => {
  // Switched on first, so that the `false` at the end can only come from the answer to the bid.
  services.Configuration.setFeatureEnabled(TRADING_ENABLED, true);
  const [item] = await findOffers(1);
  back.world.settings.set(TRADING_ENABLED, 0);
  expect(await bid(item!, 9000)).toMatchObject({ status: 503, error: { code: BrixErrorCode.SERVICE_IS_DISABLED } });
  expect(services.Configuration.checkFeatureEnabled(TRADING_ENABLED)).toBe(false);
});

test('has an auction asked for again that a bid’s answer leaves out', async () => {
  const [item] = await findOffers(1);
  // A successful answer with an empty auction list: `bid` finds nothing to update the item from
  // and marks its auction stale instead. The 5 credits and the 1 experience point must still get
  // through.
  const body = '{"credits":5,"auctionInfo":[],"dynamicObjectivesUpdates":{"autoRedeemedXp":1}}';
  back.world.faults.add({ path: '/bid', status: 200, body });
  const objectiveUpdates = expect.objectContaining({ experienceGained: 1 });
  expect((await bid(item!, 9000)).response).toEqual({ coins: 5, items: [], objectiveUpdates });
  expect(item!.getAuctionData().isStale()).toBe(true);
});

test('asks how auctions stand, and may ask again whatever comes back', async () => {
  const [first, second] = await findOffers(2);
  // An item without a valid auction is left out of the request, and so must not be marked as
  // updating: no answer would ever clear the mark.
  const [unlisted] = (await resultOf(itemDao.getUnassignedPile())).response!.items;
  tradeOf(first!).currentBid = 7777;
  // Not awaited yet, because the marks are set during the call itself and are gone once the answer
  // is in.
  const status = dao.getAuctionData([first!, unlisted!, second!]);
  expect([first, unlisted, second].map((item) => item!.getAuctionData().isUpdating)).toEqual([true, false, true]);
  const { response } = await resultOf(status);
  // The bid of 7777 was set after the search, so only a fresh answer can contain it.
  expect(response?.items.map((item) => item.getAuctionData().currentBid)).toContain(7777);
  // Both sides are sorted, so the order of the answer doesn't matter.
  expect(response?.items.map(({ id }) => id).toSorted()).toEqual([first!.id, second!.id].toSorted());

  back.world.faults.offline = true;
  expect(await resultOf(dao.getAuctionData([first!]))).toMatchObject({ success: false, response: { items: [] } });
  // The mark is cleared on failure as well; otherwise one lost connection would leave the auction
  // updating for good.
  expect(first!.getAuctionData().isUpdating).toBe(false);
});

test('watches auctions while there is room on the list', async () => {
  const watched = async () => {
    // Marks the pile as outdated, so that the list comes from the back end and not from what the
    // client kept.
    repositories.Item.setDirty(ItemPile.INBOX);
    return (await resultOf(itemDao.getWatchPile())).response!.items.map(({ id }) => id);
  };
  const items = (await findOffers(20)).filter((item) => !item.getAuctionData().watched).slice(0, 2);
  const itemIds = items.map(({ id }) => id);
  // Leaves room for exactly two more: with 3 auctions watched already the limit becomes 5, so both
  // items fit and a third doesn't.
  back.world.settings.set('transferTargetListSize', (await watched()).length + 2);

  expect(await resultOf(dao.watchItems(items))).toMatchObject({ success: true, response: { itemIds } });
  expect(await watched()).toEqual(expect.arrayContaining(itemIds));
  expect(items.map((item) => item.getAuctionData().watched)).toEqual([true, true]);

  // Searched anew, so that the `watched` flags include the two auctions just added and the filter
  // passes over them.
  const [another] = (await findOffers(20)).filter((item) => !item.getAuctionData().watched);
  // The ids in the response are those asked for, even when the request fails. They don't say that
  // anything is watched.
  expect(await resultOf(dao.watchItems([another!]))).toMatchObject({
    success: false,
    error: { code: BrixErrorCode.DESTINATION_FULL },
    response: { itemIds: [another!.id] },
  });
  expect(another!.getAuctionData().watched).toBe(false);

  await resultOf(dao.unwatchItems(items));
  expect((await watched()).filter((id) => itemIds.includes(id))).toEqual([]);
});

test('offers again what found no buyer, and clears away what was sold', async () => {
  // The parameter names the auction method to filter by, and hides vitest's `test` inside this
  // function.
  const own = async (test: 'isExpired' | 'isSold') => {
    repositories.Item.setDirty(ItemPile.TRANSFER);
    return (await resultOf(itemDao.getTransferPile())).response!.items.filter((item) => item.getAuctionData()[test]());
  };
  const expired = await own('isExpired');
  // Without an expired auction the checks below would hold for empty lists and prove nothing.
  expect(expired.length).toBeGreaterThan(0);
  const { response } = await resultOf(dao.relistExpiredAuctions());
  expect(response?.auctionIds).toHaveLength(expired.length);
  expect(await own('isExpired')).toEqual([]);

  const sold = await own('isSold');
  // With a trade id only that sale goes, and the others keep their order. The call without one,
  // further down, clears the rest.
  await resultOf(dao.removeSold(sold[0]!.getAuctionData().tradeId));
  expect((await own('isSold')).map(({ id }) => id)).toEqual(sold.slice(1).map(({ id }) => id));
  await resultOf(dao.removeSold());
  expect(await own('isSold')).toEqual([]);
});

test('reads between which prices the market takes an item', async () => {
  const [item] = club.inPile(ItemPile.CLUB);
  const byId = await resultOf(dao.getItemMarketDataById([item!.id]));
  const byKind = await resultOf(dao.getItemMarketDataByDefId([item!.definition.id]));
  expect(byId.response?.marketData).toMatchObject([{ itemId: item!.id, defId: item!.definition.id }]);
  // An item's limits are those of its definition, so both ways of asking must agree.
  expect(byKind.response?.marketData[0]?.priceLimits).toEqual(byId.response?.marketData[0]?.priceLimits);
  expect(byId.response?.marketData[0]?.priceLimits.minimum).toBeGreaterThan(0);

  // Counts the requests so far: an empty list of ids is answered on the spot with status 304, and
  // nothing may be sent for it.
  const sent = back.sent.length;
  expect(await resultOf(dao.getItemMarketDataById([]))).toMatchObject({ status: 304, response: { marketData: [] } });
  expect(back.sent).toHaveLength(sent);
});
