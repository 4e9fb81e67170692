/*
 * Registers the requests for searching, bidding, selling and watching on the world's game routes.
 * The handlers pick auctions out of the one shared market by state, seller, watcher or query, and
 * leave bids, offers and removals to that market. Auctions are shown from the point of view of the
 * club that asks, together with the items it already has. Routes registered through the trade
 * helper need trading to be enabled and open to the club; the trade pile, reading the watch list,
 * clearing sales and the price limits do without that check.
 */
import { BrixErrorCode } from '../../../src/backend/requests/BrixErrorCode.ts';
import { AuctionTradeStateEnum } from '../../../src/backend/wire/market.ts';
import { IconTraitSearchType } from '../../../src/backend/wire/search.ts';
import { TradeAccessLevel } from '../../../src/backend/wire/personas.ts';
import { ItemPile } from '../../../src/items/enums/itemEnums.ts';
import { definitionById } from '../football/definitions.ts';
import { priceLimits } from '../football/prices.ts';
import { Refusal } from '../Refusal.ts';
import { toAuctionInfo, type Auction } from '../state/Auction.ts';
import type { Club } from '../state/Club.ts';
import { toItemData } from '../state/Item.ts';
import { fits, fitsFoil, fitsStyle, toNumbers, type ItemFilter } from '../state/itemFilter.ts';
import type { Handler } from '../Router.ts';
import type { GameCall, World } from '../World.ts';

/**
 * A zone listed here narrows the search to one kind of player and outranks both the type and the
 * category, except for a vanity category.
 */
const zones: Record<string, string> = {
  defense: 'playerdefender',
  midfield: 'playermidfielder',
  attacker: 'playerforward',
};
/** The categories that say less than the type. */
const freeCategories = ['any', 'vanity'];

/** The ways to dress a stadium, each a category with a sub-type of its own. */
const vanityCategories: Record<string, number> = {
  vtb: 500,
  vtg: 503,
  vt: 504,
  vpmp: 505,
  vpl: 506,
  vpgp: 507,
  vpp: 508,
  vpb: 509,
  vpst: 510,
  vpfl: 511,
  vpc: 512,
  vpsp: 513,
  vpfw: 514,
  vaa: 516,
  vag: 517,
  van: 518,
  vac: 519,
  vc: 520,
  vtbn: 521,
  vpbn: 522,
  vcc: 523,
  vva: 524,
  vmtt: 525,
};

/**
 * Turns the search parameters into a filter. For example, type=player with zone=defense gives the
 * kind playerdefender, while cat=vtb gives the kind vanity with the subtypes [500], whatever the
 * type says.
 */
function toFilter(query: URLSearchParams): ItemFilter {
  // A missing parameter becomes 0, not NaN.
  const number = (name: string) => Number(query.get(name) ?? 0);
  const category = query.get('cat') ?? 'any';
  // The zone is tried first, then a category that says something, and the type is the last resort:
  // type=player with cat=any or no category gives player.
  const kind = zones[query.get('zone') ?? ''] ?? (freeCategories.includes(category) ? query.get('type')! : category);
  const subtype = vanityCategories[category];
  const authenticity = query.get('authenticity');
  // Where two parameters can fill one field, the first one present wins, such as lev before rare.
  // The licence has three cases: a missing authenticity stays undefined, which differs from an
  // explicit false.
  return {
    kind: category in vanityCategories ? 'vanity' : kind,
    subtypes: subtype ? [subtype] : [],
    position: query.get('pos') ?? undefined,
    level: query.get('lev') ?? query.get('rare') ?? undefined,
    rarities: toNumbers(query.get('rarityIds')),
    nation: number('nat'),
    league: number('leag'),
    club: number('team'),
    definitions: toNumbers(query.get('definitionId') ?? query.get('maskedDefId')),
    isLicensed: authenticity === null ? undefined : authenticity === 'true',
    colours: [number('primaryColor'), number('secondaryColor')],
  };
}

function fitsPrices({ startingBid, currentBid, buyNowPrice }: Auction, query: URLSearchParams): boolean {
  // The current bid is 0 until somebody bids, and until then the starting bid is the one to
  // compare.
  const bid = currentBid || startingBid;
  const limit = (name: string, none: number) => Number(query.get(name) ?? none);
  // A buy now price of 0 means there is none, and it would slip under any upper limit, so maxb
  // also asks for a price above 0. An auction starting at 150 without bids or buy now price passes
  // macr=200 but fails maxb=5000.
  return (
    bid >= limit('micr', 0) &&
    bid <= limit('macr', Infinity) &&
    buyNowPrice >= limit('minb', 0) &&
    (!query.has('maxb') || (buyNowPrice > 0 && buyNowPrice <= limit('maxb', Infinity)))
  );
}

/** The transfer market and the two lists that belong to it. */
export function market(world: World): void {
  const trades = world.market;

  // The club's persona goes into the conversion because the same auction reads differently for its
  // bidder and for others, as with the bid state.
  const answer = (club: Club, auctions: readonly Auction[]) => ({
    auctionInfo: auctions.map((auction) => toAuctionInfo(auction, club.personaId, world.clock.seconds())),
    duplicateItemIdList: club.duplicates(auctions.map(({ item }) => item)),
  });

  /** For those who may trade. */
  const trade = (method: string, path: string, handler: Handler<GameCall>) =>
    world.game(method, path, (call) => {
      // Both checks run on each call and before the handler, so a changed setting or access level
      // counts at once and a refused call changes nothing.
      world.settings.demand('tradingEnabled');
      if (call.club.tradeAccess !== TradeAccessLevel.ALLOWED) {
        throw new Refusal(BrixErrorCode.LOCKED_TRANSFER_MARKET, 'The market is closed to you');
      }
      return handler(call);
    });

  trade('GET', '/transfermarket', ({ club, query }) => {
    const filter = toFilter(query);
    const league = Number(query.get('amount') ?? 0);
    // This asks for the exact definition on top of the filter made from the same parameter. A
    // value that is not a single number becomes NaN, which switches the check off just as 0 does.
    const version = Number(query.get('definitionId') ?? 0);
    // A missing parameter and ANY both leave traits out of the search; any other value asks for an
    // item with at least one icon trait.
    const wantsTraits = query.has('icontraits') && query.get('icontraits') !== IconTraitSearchType.ANY;
    const found = trades
      .all()
      .filter(
        (auction) =>
          auction.state === AuctionTradeStateEnum.ACTIVE &&
          auction.seller !== club.personaId &&
          fits(auction.item.definition, filter) &&
          (!version || auction.item.definition.id === version) &&
          fitsFoil(auction.item, query.get('hypercosmetic')) &&
          fitsStyle(auction.item, query.get('roroDezov')) &&
          (!league || auction.item.definition.fields.amount === league) &&
          (!wantsTraits || (auction.item.definition.fields.iconTraits as number[] | undefined)?.length) &&
          fitsPrices(auction, query),
      )
      .toSorted((one, other) => one.ends - other.ends || one.id - other.id);
    // The page is cut after sorting by end time, with the id to settle ties, so the order holds
    // from page to page. A start of 20 and a num of 21 give the entries 20 to 40.
    const start = Number(query.get('start'));
    return answer(club, found.slice(start, start + Number(query.get('num'))));
  });

  // Ended auctions are answered too, as the state is not checked, and numbers that match no
  // auction are left out without a refusal.
  trade('GET', '/trade/status/lite', ({ club, query }) => {
    const ids = toNumbers(query.get('tradeIds'));
    return answer(
      club,
      trades.all().filter(({ id }) => ids.includes(id)),
    );
  });

  trade('PUT', '/trade/{tradeId}/bid', ({ club, path, body }) => {
    const auction = trades.find(Number(path.tradeId));
    trades.bid(auction, club, Number((body as { bid: number }).bid));
    // Built after the bid, so that the auction's state and the coins are already the new ones.
    return { ...answer(club, [auction]), credits: club.coins };
  });

  world.game('GET', '/tradepile', ({ club }) => {
    const own = trades.all().filter(({ seller }) => seller === club.personaId);
    // Items are matched by identity, not by id. An item with an auction in any state is already
    // among the club's own auctions and must not appear a second time.
    const waiting = club.inPile(ItemPile.TRANSFER).filter((item) => !own.some((auction) => auction.item === item));
    const listed = answer(club, own);
    // Waiting items get the trade number 0 in place of a real one, and their duplicates are looked
    // up separately because they have no auction.
    return {
      auctionInfo: [...listed.auctionInfo, ...waiting.map((item) => ({ tradeId: 0, itemData: toItemData(item) }))],
      duplicateItemIdList: [...listed.duplicateItemIdList, ...club.duplicates(waiting)],
    };
  });

  trade('POST', '/auctionhouse', ({ club, body }) => {
    const offer = body as { itemData: { id: number }; startingBid: number; duration: number; buyNowPrice?: number };
    const { startingBid, duration, buyNowPrice = 0 } = offer;
    const item = club.items.get(offer.itemData.id);
    if (!item) throw new Refusal(BrixErrorCode.PERMISSION_DENIED, 'The item is not yours');
    // An item must be moved to the transfer pile before it can be offered, and owning it is not
    // enough if it is untradeable.
    if (item.pile !== ItemPile.TRANSFER || item.isUntradeable) {
      throw new Refusal(BrixErrorCode.STATE_INVALID, 'The item is not on the transfer list');
    }
    const { minPrice, maxPrice } = priceLimits(item.definition.price);
    // A buy now price of 0 means none: the upper limit then falls on the starting bid alone, and
    // the last condition is skipped. Within limits of 150 and 10000, a start of 150 with buy now
    // 200 passes, but 150 with 150 is refused.
    if (
      startingBid < minPrice ||
      Math.max(startingBid, buyNowPrice) > maxPrice ||
      (buyNowPrice && buyNowPrice <= startingBid)
    ) {
      throw new Refusal(403, 'The price is out of range');
    }
    return { idStr: String(trades.offer(item, club, { startingBid, buyNowPrice, duration }).id) };
  });

  trade('PUT', '/auctionhouse/relist', ({ club }) => {
    // The expired auctions are gathered before the first new offer, so offers made below cannot
    // join the list. Each old auction serves as the terms of its new one, keeping prices and
    // duration.
    const expired = trades
      .all()
      .filter(({ seller, state }) => seller === club.personaId && state === AuctionTradeStateEnum.EXPIRED);
    return { tradeIdList: expired.map((auction) => ({ idStr: String(trades.offer(auction.item, club, auction).id) })) };
  });

  world.game('DELETE', '/trade/{tradeId}', ({ club, path }) => {
    const sold = trades
      .all()
      .filter(({ seller, state }) => seller === club.personaId && state === AuctionTradeStateEnum.CLOSED);
    // A single number is looked up only among the club's own closed sales, so a running auction or
    // somebody else's is refused below like an unknown one.
    const chosen = path.tradeId === 'sold' ? sold : sold.filter(({ id }) => id === Number(path.tradeId));
    // Clearing all sales when there are none is no error.
    if (chosen.length === 0 && path.tradeId !== 'sold') {
      throw new Refusal(BrixErrorCode.NO_TRADE_EXISTS, 'Nothing was sold under this number');
    }
    for (const auction of chosen) trades.forget(auction);
    // Sales count towards the objectives when they are cleared from the pile, not when the auction
    // closes.
    world.progressOf(club.personaId).count('sell', chosen.length);
    return undefined;
  });

  // Ended auctions stay in this list for as long as the club is among their watchers, which is how
  // a won one can be found.
  world.game('GET', '/watchlist', ({ club }) =>
    answer(
      club,
      trades.all().filter(({ watchers }) => watchers.has(club.personaId)),
    ),
  );

  trade('PUT', '/watchlist', ({ club, body }) => {
    const ids = (body as { auctionInfo: { id: string }[] }).auctionInfo.map(({ id }) => Number(id));
    const running = trades.all().filter(({ state }) => state === AuctionTradeStateEnum.ACTIVE);
    const wanted = running.filter(({ id }) => ids.includes(id));
    // One auction that is no longer active refuses the whole request. So does a number sent twice:
    // [5, 5] finds one auction for two ids.
    if (wanted.length < ids.length) throw new Refusal(409, 'The auction is over');
    if (wanted.some(({ seller }) => seller === club.personaId)) {
      throw new Refusal(BrixErrorCode.PERMISSION_DENIED, 'The auction is your own');
    }
    const watched = trades.all().filter(({ watchers }) => watchers.has(club.personaId));
    // Ended auctions still on the list take up room as well. With a limit of 50 and 49 watched,
    // adding two is refused.
    if (watched.length + wanted.length > world.settings.get('transferTargetListSize')) {
      throw new Refusal(BrixErrorCode.DESTINATION_FULL, 'The watch list is full');
    }
    // Changes start only after all the checks, so a refused request adds nothing.
    for (const { watchers } of wanted) watchers.add(club.personaId);
    return undefined;
  });

  trade('DELETE', '/watchlist', ({ club, query }) => {
    const ids = toNumbers(query.get('tradeId'));
    const unwanted = trades.all().filter(({ id }) => ids.includes(id));
    // One auction led by the club refuses the whole request before any watcher is removed. Whether
    // the auction still runs makes no difference, so a won one cannot be dropped here either.
    if (unwanted.some(({ bidder }) => bidder === club.personaId)) {
      throw new Refusal(BrixErrorCode.PERMISSION_DENIED, 'The highest bid is your own');
    }
    for (const { watchers } of unwanted) watchers.delete(club.personaId);
    return undefined;
  });

  // Takes ids of items in the club; an id that the club does not hold is left out of the answer.
  world.game('GET', '/marketdata/item/pricelimits', ({ club, query }) =>
    toNumbers(query.get('itemIdList')).flatMap((itemId) => {
      const definition = club.items.get(itemId)?.definition;
      return definition ? [{ defId: definition.id, itemId, ...priceLimits(definition.price) }] : [];
    }),
  );

  // Takes definitions, not items, so the item id in the answer is 0 and no ownership is needed.
  world.game('GET', '/marketdata/pricelimits', ({ query }) =>
    toNumbers(query.get('defId')).flatMap((defId) => {
      const definition = definitionById(defId);
      return definition ? [{ defId, itemId: 0, ...priceLimits(definition.price) }] : [];
    }),
  );
}
