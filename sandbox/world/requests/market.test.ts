/*
 * Plays the market as a client would: a sender made for one account calls the routes, and the
 * tests read coins, piles and auction states from the answers. Before each test a new world is
 * built on a fixed start time, so bought items and spent coins do not leak from one test into the
 * next. Auctions end when a test advances the world's clock, and the requests made afterwards show
 * the outcome.
 */
import { beforeEach, expect, test } from 'vitest';
import { AuctionBidStateEnum, AuctionTradeStateEnum } from '../../../src/backend/wire/market.ts';
import { playerOf, type Send } from '../../sender.ts';
import { World } from '../World.ts';

interface Listed {
  readonly tradeId: number;
  readonly tradeState: string;
  readonly bidState: string;
  readonly startingBid: number;
  readonly currentBid: number;
  readonly buyNowPrice: number;
  readonly itemData: { readonly id: number; readonly marketAverage: number };
}

let world: World;
let play: Send;

beforeEach(() => {
  // The time source returns a constant, so a test decides when an auction ends by calling
  // clock.advance.
  world = new World({ now: () => 1_800_000_000_000 });
  play = playerOf(world);
});

const coins = async (): Promise<number> =>
  (await play('/user/credits')).body.currencies.find(({ name }: { name: string }) => name === 'COINS').funds;

/** The piles in which the app finds an item. */
async function pilesWith(id: number): Promise<string[]> {
  // The trade pile answers with auctions and not with items, so its items are unwrapped here to be
  // compared like the others.
  const lists = {
    club: (await play('/club', { method: 'POST', body: { type: 'player', start: 0, count: 500 } })).body.itemData,
    purchased: (await play('/purchased/items')).body.itemData,
    storage: (await play('/storagepile')).body.itemData,
    transfer: (await play('/tradepile')).body.auctionInfo.map(({ itemData }: Listed) => itemData),
  };
  return Object.entries(lists)
    .filter(([, items]) => items.some((item: { id: number }) => item.id === id))
    .map(([name]) => name);
}

const search = async (query: string): Promise<Listed[]> =>
  (await play(`/transfermarket?type=player&start=0&num=100&${query}`)).body.auctionInfo;

const bid = (tradeId: number, amount: number) =>
  play(`/trade/${tradeId}/bid`, { method: 'PUT', body: { bid: amount } });

test('what is bought costs its price and lies among the new items, then where it is put', async () => {
  // A maxb in the query leaves out auctions without a buy now price, so the first hit can be
  // bought at once.
  const [offer] = await search('maxb=5000');
  const { tradeId, buyNowPrice, itemData } = offer!;
  const before = await coins();

  const { body } = await bid(tradeId, buyNowPrice);
  expect(body.auctionInfo[0]).toMatchObject({
    tradeState: AuctionTradeStateEnum.CLOSED,
    bidState: AuctionBidStateEnum.BUYNOW,
  });
  // The bid's own answer and a fresh request for the credits must agree on the new balance.
  expect([body.credits, await coins()]).toEqual([before - buyNowPrice, before - buyNowPrice]);
  expect(await pilesWith(itemData.id)).toEqual(['purchased']);

  const move = { itemData: [{ id: itemData.id, pile: 'trade' }] };
  expect((await play('/item', { method: 'PUT', body: move })).body.itemData[0].success).toBe(true);
  expect(await pilesWith(itemData.id)).toEqual(['transfer']);
});

test('an outbid bid comes back, a won auction waits on the watch list', async () => {
  // A club that sells nothing itself.
  play = playerOf(world, 'returning');
  // A known balance set directly in the club makes the sums below exact.
  const before = 500000;
  world.clubOf(world.account('returning').personas[0]!.id).coins = before;
  const watched = async (): Promise<Listed[]> => (await play('/watchlist')).body.auctionInfo;
  for (const { tradeId, startingBid, currentBid, buyNowPrice } of await search('macr=3000')) {
    // With a starting bid of 150 and no bid yet this offers max(150, 100) = 150; with a current
    // bid of 400 it offers 500.
    const amount = Math.max(startingBid, currentBid + 100);
    // A bid that reached the buy now price would buy the item at once. Auctions without such a
    // price have 0 there and are skipped too.
    if (amount < buyNowPrice) await bid(tradeId, amount);
  }
  // Coins are held back only for the auctions in which the club leads, so the balance must be
  // short by exactly the sum of those bids.
  const bids = (await watched()).filter(({ bidState }) => bidState === AuctionBidStateEnum.HIGHEST);
  expect(await coins()).toBe(before - bids.reduce((sum, { currentBid }) => sum + currentBid, 0));

  world.clock.advance(86400);
  const ended = (await watched()).filter(({ bidState }) => bidState !== AuctionBidStateEnum.NONE);
  const won = ended.filter(({ bidState }) => bidState === AuctionBidStateEnum.HIGHEST);
  expect(won.length).toBeGreaterThan(0);
  // Some auctions must have been lost, or the return of outbid coins would go untested.
  expect(won.length).toBeLessThan(ended.length);
  expect(await coins()).toBe(before - won.reduce((sum, { currentBid }) => sum + currentBid, 0));
});

test('a sale pays the seller, and the item is gone', async () => {
  // Trade number 0 marks an item that lies in the pile without an auction.
  const waiting: Listed = (await play('/tradepile')).body.auctionInfo.find(({ tradeId }: Listed) => tradeId === 0);
  const { id, marketAverage } = waiting.itemData;
  // The buy now price must be above the starting bid, or the offer is refused.
  const offer = { itemData: { id }, startingBid: marketAverage - 50, buyNowPrice: marketAverage, duration: 3600 };
  const { idStr } = (await play('/auctionhouse', { method: 'POST', body: offer })).body;
  const before = await coins();

  world.clock.advance(3600);
  const paid = await coins();
  // The seller gets 95 percent, so an average of 1000 brings at least 950. More is allowed, as the
  // club may have other auctions that sell within the hour.
  expect(paid).toBeGreaterThanOrEqual(before + Math.floor(marketAverage * 0.95));
  const sold: Listed[] = (await play('/tradepile')).body.auctionInfo;
  expect(sold.find(({ tradeId }) => String(tradeId) === idStr)).toMatchObject({
    tradeState: AuctionTradeStateEnum.CLOSED,
    currentBid: marketAverage,
    itemData: { lastSalePrice: 0 }, // what the seller had paid
  });
  // Reading the pile again must not pay for the same sale twice.
  expect(await coins()).toBe(paid);
  await play('/trade/sold', { method: 'DELETE' });
  expect(await pilesWith(id)).toEqual([]);
});

test('the watch list takes what others sell, and keeps what the club is about to win', async () => {
  const watch = async (tradeId: number) =>
    (await play('/watchlist', { method: 'PUT', body: { auctionInfo: [{ id: String(tradeId) }] } })).status;
  const unwatch = async (tradeId: number) => (await play(`/watchlist?tradeId=${tradeId}`, { method: 'DELETE' })).status;
  const own: Listed = (await play('/tradepile')).body.auctionInfo.find(
    ({ tradeState }: Listed) => tradeState === AuctionTradeStateEnum.ACTIVE,
  );
  const [bought, wanted] = await search('minb=500&maxb=5000');
  await bid(bought!.tradeId, bought!.buyNowPrice);
  // The club's own auction is refused as its own, the one just bought is no longer active, and the
  // third is taken.
  expect([await watch(own.tradeId), await watch(bought!.tradeId), await watch(wanted!.tradeId)]).toEqual([
    461, 409, 204,
  ]);
  expect(await unwatch(wanted!.tradeId)).toBe(204);
  // The bid makes the club the highest bidder, which is what turns the same removal from 204 into
  // 461.
  await bid(wanted!.tradeId, Math.max(wanted!.startingBid, wanted!.currentBid + 50));
  expect(await unwatch(wanted!.tradeId)).toBe(461);
});
