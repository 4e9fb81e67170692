/*
 * Exercises bidding, watching, refreshing and searching on the transfer market against a sandbox
 * world that plays the back end. The setup picks one rival's auction and keeps both sides of it:
 * auction is the sandbox's state, item the app's record, so a test can change the first and see
 * how the second follows. Results come through resultOf, the requests made through open.sent and
 * notifications through listen, while expectTruth compares the app with the sandbox between steps.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { NOBODY, RIVAL, type Auction } from '../../../../sandbox/world/state/Auction.ts';
import { expectTruth, listen, openClub, type OpenClub } from '../../../../test/openClub.ts';
import type { QVServiceResponseDTO } from '../../../backend/requests/QVServiceResponseDTO.ts';
import { AuctionTradeStateEnum } from '../../../backend/wire/market.ts';
import { TradeAccessLevel } from '../../../backend/wire/personas.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { services } from '../../../registries.ts';
import { ItemPile, ItemType } from '../../enums/itemEnums.ts';
import type { QVItemEntity } from '../../records/QVItemEntity.ts';
import type { Items } from '../../requests/itemAnswers.ts';
import { QVSearchCriteriaDTO } from '../../search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../search/searchEnums.ts';

let open: OpenClub;
/** A player on the market without a bid, who can be bought at once, and the app's record of him or her. */
let auction: Auction;
let item: QVItemEntity;

/**
 * A new criteria object for each call matters, because the search writes its offset and count into
 * the one it gets. The changes are laid over the player type last, so they win.
 */
function search(page: number, changes: Partial<QVSearchCriteriaDTO> = {}): Promise<QVServiceResponseDTO<Items>> {
  const criteria = Object.assign(new QVSearchCriteriaDTO(), { type: SearchType.PLAYER }, changes);
  return resultOf(services.Item.searchTransferMarket(criteria, page));
}

/**
 * Several auctions may offer the same player, so the trade id decides, a string in the app and a
 * number in the sandbox. Without the clearing, a test's own search for page 1 would get this
 * narrowed page back.
 */
async function findOnMarket({ id, item: { definition } }: Auction): Promise<QVItemEntity | undefined> {
  const { data } = await search(1, { defId: [definition.id] });
  services.Item.clearTransferMarketCache();
  return data!.items.find((one) => one.getAuctionData().tradeId === String(id));
}

// Fixes the prices on which the sums in the tests rest: 500 opens the bidding, 5000 buys at once.
// The record is fetched after that, so that it has these prices. The requests of the setup are
// wiped last, so that tests count their own alone.
beforeEach(async () => {
  open = await openClub();
  for (const one of open.club.inPile(ItemPile.PURCHASED)) open.club.remove(one);
  auction = open.world.market
    .all()
    .find(
      (one) =>
        one.item.definition.type === ItemType.PLAYER &&
        one.seller === RIVAL &&
        one.bidder === NOBODY &&
        one.watchers.size === 0,
    )!;
  Object.assign(auction, { startingBid: 500, buyNowPrice: 5000, plans: [] });
  item = (await findOnMarket(auction))!;
  await expectTruth(open);
  open.sent.length = 0;
});

test('bids, once for a double tap, and watches', async () => {
  const coins = open.club.coins;
  const heard = await listen();
  open.sent.length = 0;
  // Both calls are made before either has been answered, as with a double tap, and the single PUT
  // below shows that they lead to one bid.
  const bids = [services.Item.bid(item, auction.startingBid), services.Item.bid(item, auction.startingBid)];
  const [result] = await Promise.all(bids.map(resultOf));
  expect(result).toMatchObject({ success: true, status: 200, data: { itemIds: [item.id] } });
  expect(open.sent).toEqual([`PUT /qv/game/jw27/trade/${auction.id}/bid`]);
  expect(open.club.coins).toBe(coins - auction.startingBid);
  expect(item.getAuctionData()).toMatchObject({ watched: true, currentBid: auction.startingBid });
  await expectTruth(open);
  expect(heard.map(({ name }) => name)).toEqual(['notification.UserCurrencyUpdate', 'notification.ItemBid']);
});

test('buys an item that the user has watched', async () => {
  await resultOf(services.Item.target(item));
  await expectTruth(open);
  const result = await resultOf(services.Item.bid(item, auction.buyNowPrice));
  expect(result).toMatchObject({ success: true, data: { itemIds: [item.id] } });
  expect(open.club.items.get(item.id as number)).toMatchObject({ pile: ItemPile.PURCHASED });
  await expectTruth(open);
});

test('a purchase that the browser sends twice, as the connection broke, is one', async () => {
  // Taken out before the spy replaces it, so that the mock reaches the real method and not itself;
  // call gives it back its this.
  const { handle } = open.world;
  vi.spyOn(open.world, 'handle').mockImplementation(async (request) => {
    // This first answer is dropped, and the app sees the second, given when the player has already
    // been bought. The clone is needed because a request's body can be read once.
    if (request.method === 'PUT') await handle.call(open.world, request.clone());
    return handle.call(open.world, request);
  });
  expect(await resultOf(services.Item.bid(item, auction.buyNowPrice))).toMatchObject({ success: true });
  await expectTruth(open);
});

describe('takes a refusal as it is when', () => {
  // A row changes the sandbox behind the app's back and names the status and error code that must
  // reach the caller, even if bid looks at the auction again in between.
  test.each<[reason: string, prepare: () => void, status: number, code: number]>([
    [
      'someone has bid more',
      () => Object.assign(auction, { currentBid: auction.startingBid, bidder: RIVAL }),
      403,
      461,
    ],
    ['the auction has ended', () => Object.assign(auction, { state: AuctionTradeStateEnum.EXPIRED }), 403, 462],
    ['it costs too much', () => (open.club.coins = 100), 403, 470],
    ['trading is switched off', () => open.world.settings.set('tradingEnabled', 0), 503, 480],
    ['the market is closed to the user', () => (open.club.tradeAccess = TradeAccessLevel.BANNED), 403, 494],
  ])('%s', async (_, prepare, status, code) => {
    prepare();
    services.User.getUser()!.setCurrency('COINS', open.club.coins);
    const heard = await listen();
    const result = await resultOf(services.Item.bid(item, auction.startingBid));
    expect(result).toMatchObject({ success: false, status, error: { code }, data: undefined });
    expect(item.getAuctionData().isStale()).toBe(true);
    // The codes 461, 462 and 470 concern this one bid and leave the market open; 480 and 494 close
    // it to the user.
    expect(services.TransferMarket.isFeatureEnabledForUser()).toBe(code < 480);
    open.world.settings.set('tradingEnabled', 1);
    await expectTruth(open);
    expect(heard.filter(({ name }) => name.startsWith('notification.Item'))).toEqual([]);
  });
});

test('watches and stops watching', async () => {
  const heard = await listen();
  expect(await resultOf(services.Item.target([item]))).toMatchObject({ success: true, data: { itemIds: [item.id] } });
  expect(auction.watchers.size).toBe(1);
  await expectTruth(open);
  expect(await resultOf(services.Item.untarget(item))).toMatchObject({ success: true, data: { itemIds: [item.id] } });
  expect(auction.watchers.size).toBe(0);
  await expectTruth(open);
  expect(heard.map(({ name }) => name)).toEqual(['notification.ItemWatch', 'notification.ItemUnwatch']);
  open.sent.length = 0;
  expect(await resultOf(services.Item.untarget(item))).toMatchObject({ status: 400, data: { itemIds: [] } });
  expect(open.sent).toEqual([]);
});

test('brings auctions up to date: topped, then won, and the player into the club', async () => {
  await resultOf(services.Item.bid(item, auction.startingBid));
  // The rival's 600 will top the user's 500, so the 500 go back first, while currentBid still
  // holds them.
  open.club.coins += auction.currentBid; // the back end gives them back
  Object.assign(auction, { currentBid: auction.currentBid + 100, bidder: RIVAL });
  expect(await resultOf(services.Item.refreshAuctions(item))).toMatchObject({ success: true, status: 200 });
  expect(item.getAuctionData()).toMatchObject({ currentBid: auction.currentBid, isUpdating: false });
  await expectTruth(open);

  auction.plans = [];
  await resultOf(services.Item.bid(item, auction.currentBid + 100));
  auction.plans = [];
  // Advancing by the whole duration ends the auction, so the refresh finds it closed with the
  // user's 700 on top and puts the item into INBOX.
  open.world.clock.advance(auction.duration);
  await resultOf(services.Item.refreshAuctions(item));
  expect([item.getAuctionData().isWon(), item.pile]).toEqual([true, ItemPile.INBOX]);
  expect(await resultOf(services.Item.move(item, ItemPile.CLUB))).toMatchObject({ success: true });
  expect(auction.item.pile).toBe(ItemPile.CLUB);

  item.clearAuction();
  expect(await resultOf(services.Item.refreshAuctions(item))).toMatchObject({ success: false, status: 400 });
});

test('an auction whose time is up and which the back end knows no longer has expired', async () => {
  // The sandbox no longer returns the auction, but as its time isn't up, the first refresh leaves
  // it active. With expires at 0 the next one marks it as expired.
  open.world.market.forget(auction);
  await resultOf(services.Item.refreshAuctions(item));
  expect(item.getAuctionData().isActiveTrade()).toBe(true);
  item.getAuctionData().expires = 0;
  await resultOf(services.Item.refreshAuctions(item));
  expect(item.getAuctionData().isExpired()).toBe(true);
});

describe('a search', () => {
  test('gets a page with one item more, and that page again with fresh auctions', async () => {
    const first = await search(2);
    expect(first).toMatchObject({ success: true, status: 200 });
    expect(first.data!.items).toHaveLength(21);
    const specials = first.data!.items.filter(({ databaseId, definitionId }) => databaseId !== definitionId);
    expect(specials.every((special) => special.getMetaData())).toBe(true);

    open.sent.length = 0;
    expect(await search(2)).toMatchObject({ status: 200, data: first.data });
    // With the status request failing, the cached page still comes as a success, but with 304
    // instead of 200.
    open.world.faults.add({ path: '/trade/status', status: 503 });
    expect(await search(2)).toMatchObject({ success: true, status: 304, data: first.data });
    expect(open.sent).toEqual(Array(2).fill('GET /qv/game/jw27/trade/status/lite'));
  });

  test('keeps nothing of a failure, nor of a search that another has followed', async () => {
    open.world.faults.add({ path: '/transfermarket', status: 503, times: 1 });
    expect(await search(1)).toMatchObject({ success: false, status: 503, data: { items: [] } });

    // This search has taken hold of its cache before the clearing replaces it. Its 21 items still
    // reach the caller but are stored in the old cache, so the next search for page 1 has to ask
    // the back end.
    const late = search(1);
    services.Item.clearTransferMarketCache();
    expect((await late).data!.items).toHaveLength(21);
    open.sent.length = 0;
    await search(1);
    expect(open.sent).toEqual(['GET /qv/game/jw27/transfermarket']);
  });
});
