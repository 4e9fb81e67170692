/*
 * Runs a transfer market where personas meet simulated rival clubs, with no timer behind it.
 * Looking up auctions first calls catchUp, which carries out plans that have fallen due, closes
 * auctions past their end and tops up the rivals' running ones. What rivals will do is stored on
 * the auction as plans, each a time and an amount, and letHappen turns them into bids or a
 * purchase. Coins and items move only in bid, takeBid and close, so these three have to agree on
 * who holds what.
 */
import { AuctionTradeStateEnum } from '../../../src/backend/wire/market.ts';
import { BrixErrorCode } from '../../../src/backend/requests/BrixErrorCode.ts';
import { MAX_NEW_ITEMS } from '../../../src/core/constants/appConstants.ts';
import { ItemPile, ItemType } from '../../../src/items/enums/itemEnums.ts';
import type { Clock } from '../Clock.ts';
import { definitions, type Definition } from '../football/definitions.ts';
import { nextPrice, toPrice } from '../football/prices.ts';
import { Random } from '../Random.ts';
import { Refusal } from '../Refusal.ts';
import { NOBODY, RIVAL, type Auction, type Plan } from './Auction.ts';
import type { Club } from './Club.ts';
import type { Item } from './Item.ts';
import type { Mint } from './Mint.ts';

const RUNNING_AUCTIONS = 500;
const HOUR = 3600;
const durations = [HOUR, HOUR, 3 * HOUR, 6 * HOUR, 12 * HOUR];
/** What the market leaves to a seller. */
const SELLER_SHARE = 0.95;
const FIRST_ID = 310000000001;
/** So long an app can still ask how an auction has ended, in seconds. */
const MEMORY = 300;

interface Offer {
  readonly startingBid: number;
  readonly buyNowPrice: number;
  readonly duration: number;
  /** Seconds that have already gone by. */
  readonly elapsed?: number;
}

/** Of the auctions; the others sell all there is in equal parts. */
const PLAYERS_SHARE = 0.82;
/** Season rewards and evolved cards are never for sale. */
const UNTRADEABLE_RARITIES = [9, 20];

let tradeable: ReadonlyMap<string, readonly Definition[]> | undefined;

/** What made-up clubs sell, by type. */
function offered(): ReadonlyMap<string, readonly Definition[]> {
  if (!tradeable) {
    const all = [...definitions().values()].filter(({ rarity }) => !UNTRADEABLE_RARITIES.includes(rarity));
    const types = new Set(all.map(({ type }) => type));
    // Types come from the definitions that are left, so no list is empty; rivals never sell MISC.
    types.delete(ItemType.MISC);
    tradeable = new Map(Array.from(types, (type) => [type, all.filter((one) => one.type === type)]));
  }
  return tradeable;
}

/**
 * The transfer market. Made-up clubs offer, bid and buy as time passes: whoever asks for an auction or
 * a balance first lets happen what was due until now.
 */
export class Market {
  private readonly random = new Random(500);
  private readonly auctions = new Map<number, Auction>();
  private lastId = FIRST_ID;
  private lastSeen = 0;

  constructor(
    private readonly clock: Clock,
    private readonly mint: Mint,
    private readonly clubOf: (persona: number) => Club,
  ) {}

  /** Lets happen what was due until now. */
  catchUp(): void {
    const now = this.clock.seconds();
    if (now === this.lastSeen) return;
    // Noted before the work starts, so a nested or second call within the same second returns at
    // once.
    this.lastSeen = now;
    // A Map allows deleting during its iteration. An auction closed in this pass can be forgotten
    // in a later one at the earliest.
    for (const auction of this.auctions.values()) {
      if (auction.state === AuctionTradeStateEnum.ACTIVE) this.letHappen(auction, now);
      else if (this.isForgotten(auction, now)) this.auctions.delete(auction.id);
    }
    for (let count = this.countRivals(); count < RUNNING_AUCTIONS; count += 1) this.openRival();
  }

  /** All auctions as they stand now. */
  all(): Auction[] {
    this.catchUp();
    return [...this.auctions.values()];
  }

  find(id: number): Auction {
    this.catchUp();
    const auction = this.auctions.get(id);
    if (!auction) throw new Refusal(BrixErrorCode.NO_TRADE_EXISTS, 'There is no such auction');
    return auction;
  }

  /** The auction of an item on a persona's transfer list. */
  auctionOf(item: Item): Auction | undefined {
    return this.all().find((auction) => auction.item === item);
  }

  /**
   * Expects an auction just fetched through find or all, since its end is not compared with the
   * clock here. The refusals come before the first change, so a refused bid leaves coins and
   * auction alone.
   */
  bid(auction: Auction, club: Club, amount: number): void {
    const { seller, state, buyNowPrice, startingBid, currentBid, bidder } = auction;
    const persona = club.personaId;
    const isBuying = buyNowPrice > 0 && amount >= buyNowPrice;
    // Coins held for the persona's own bid count too: with 300 in the club and 1000 held, a bid of
    // 1200 passes and 100 remain.
    const held = bidder === persona ? currentBid : 0;
    if (seller === persona) throw new Refusal(BrixErrorCode.INVALID_OWNER, 'The auction is your own');
    if (state !== AuctionTradeStateEnum.ACTIVE) throw new Refusal(BrixErrorCode.STATE_INVALID, 'The auction is over');
    if (amount < startingBid || amount <= currentBid) throw new Refusal(BrixErrorCode.PERMISSION_DENIED, 'Too low');
    if (club.coins + held < amount) throw new Refusal(BrixErrorCode.NOT_ENOUGH_CREDIT, 'Not enough coins');
    if (isBuying && club.inPile(ItemPile.PURCHASED).length >= MAX_NEW_ITEMS) {
      throw new Refusal(BrixErrorCode.DESTINATION_FULL, 'Put your new items somewhere first');
    }
    // An amount above the buy-now price costs only that price. takeBid has to run first: it
    // refunds the old bid and sets currentBid, which is then taken from the club.
    this.takeBid(auction, persona, isBuying ? buyNowPrice : amount);
    club.coins -= auction.currentBid;
    if (isBuying) this.close(auction, true);
    else this.provoke(auction);
  }

  /** Puts an item of a persona's transfer list on offer. */
  offer(item: Item, club: Club, offer: Offer): Auction {
    // Refuses an item still on offer and drops its finished auction, even the one it was won in,
    // so that auctionOf finds the new one.
    this.withdraw(item);
    const auction = this.open(item, club.personaId, offer);
    const { price } = item.definition;
    // For a price of 10000, a buy-now price of 11000 gets a buyer. At 12000, a starting bid of
    // 9000 may draw bids, and one of 10500 draws none.
    if (offer.buyNowPrice > 0 && offer.buyNowPrice <= price * 1.15) {
      const at = auction.ends - offer.duration + this.random.whole(120, 1800);
      auction.plans = [{ at, amount: offer.buyNowPrice }];
    } else if (offer.startingBid <= price) {
      auction.plans = this.planBids(auction, price);
    }
    // With elapsed given, the plan or the end may be due already, and catchUp does nothing more
    // within this second.
    this.letHappen(auction, this.clock.seconds());
    return auction;
  }

  /** Takes an item's finished auction off the transfer list. */
  withdraw(item: Item): void {
    const auction = this.auctionOf(item);
    if (!auction) return;
    if (auction.state === AuctionTradeStateEnum.ACTIVE) {
      throw new Refusal(BrixErrorCode.CARD_IN_TRADE, 'It is on offer');
    }
    this.auctions.delete(auction.id);
  }

  forget(auction: Auction): void {
    this.auctions.delete(auction.id);
  }

  private open(item: Item, seller: number, { startingBid, buyNowPrice, duration, elapsed = 0 }: Offer): Auction {
    this.lastId += 1;
    const auction: Auction = {
      id: this.lastId,
      item,
      seller,
      startingBid,
      buyNowPrice,
      duration,
      ends: this.clock.seconds() + duration - elapsed,
      currentBid: 0,
      bidder: NOBODY,
      state: AuctionTradeStateEnum.ACTIVE,
      isBoughtNow: false,
      plans: [],
      watchers: new Set(),
      bidders: new Set(),
    };
    this.auctions.set(auction.id, auction);
    return auction;
  }

  /** Nobody with an app of their own has anything to do with it. */
  private isForgotten({ seller, watchers, ends }: Auction, now: number): boolean {
    // close sets ends to the moment of a purchase, so the 300 seconds count from the real end.
    return seller === RIVAL && watchers.size === 0 && ends + MEMORY < now;
  }

  private countRivals(): number {
    let count = 0;
    for (const { seller, state } of this.auctions.values()) {
      if (seller === RIVAL && state === AuctionTradeStateEnum.ACTIVE) count += 1;
    }
    return count;
  }

  private letHappen(auction: Auction, now: number): void {
    // Plans timed after the end never come due, however late the market catches up.
    const due = auction.plans.filter(({ at }) => at <= Math.min(now, auction.ends));
    auction.plans = auction.plans.filter((plan) => !due.includes(plan));
    for (const { amount } of due) {
      if (auction.state !== AuctionTradeStateEnum.ACTIVE || amount <= auction.currentBid) continue;
      this.takeBid(auction, RIVAL, amount);
      // planBids and provoke stay below the buy-now price, so it is the purchase planned in offer
      // that matches here.
      if (amount === auction.buyNowPrice) this.close(auction, true);
    }
    // Comes after the bids, so one that was due before the end still decides who wins.
    if (auction.state === AuctionTradeStateEnum.ACTIVE && auction.ends <= now) this.close(auction, false);
  }

  /** The coins of a bid are held until someone bids more. */
  private takeBid(auction: Auction, bidder: number, amount: number): void {
    // Ids above NOBODY are treated as personas. One that outbids itself is refunded too; taking
    // the new amount is left to bid.
    if (auction.bidder > NOBODY) this.clubOf(auction.bidder).coins += auction.currentBid;
    auction.bidder = bidder;
    auction.currentBid = amount;
    // Rivals are not entered as watchers, since that would keep the auction from being forgotten.
    if (bidder === RIVAL) return;
    auction.bidders.add(bidder);
    auction.watchers.add(bidder);
  }

  private close(auction: Auction, isBoughtNow: boolean): void {
    const { item, bidder, seller, currentBid, watchers } = auction;
    auction.isBoughtNow = isBoughtNow;
    auction.ends = Math.min(auction.ends, this.clock.seconds());
    auction.state = bidder === NOBODY ? AuctionTradeStateEnum.EXPIRED : AuctionTradeStateEnum.CLOSED;
    if (bidder === NOBODY) return;
    // The share is rounded down: a sale at 1010 brings 959 coins. The item leaves the seller
    // before a buyer gets it.
    if (seller > NOBODY) {
      const club = this.clubOf(seller);
      club.coins += Math.floor(currentBid * SELLER_SHARE);
      club.remove(item);
    }
    if (bidder === RIVAL) return; // the seller's list still says what the item had cost
    item.lastSalePrice = currentBid;
    item.owners += 1;
    // What was won in the last second stays on the watch list until it is put away.
    this.clubOf(bidder).add(item, isBoughtNow ? ItemPile.PURCHASED : ItemPile.INBOX);
    // A winner by bid stays a watcher, which keeps a rival's auction from being forgotten.
    if (isBoughtNow) watchers.delete(bidder);
  }

  private openRival(): void {
    const definition = this.pickDefinition();
    const price = definition.price * (0.75 + this.random.next() * 0.7);
    const startingBid = toPrice(price * (0.4 + this.random.next() * 0.5));
    // 0 means that the item can only be won by bidding. nextPrice keeps the buy-now price above
    // the starting bid after rounding.
    const buyNowPrice = this.random.chance(0.9) ? Math.max(nextPrice(startingBid), toPrice(price)) : 0;
    const duration = this.random.pick(durations);
    const elapsed = this.random.whole(0, duration - 90);
    const item = this.mint.make(definition, { owners: this.random.whole(1, 9) });
    const auction = this.open(item, RIVAL, { startingBid, buyNowPrice, duration, elapsed });
    // The first plan is for the starting bid itself; if that bid is placed below, letHappen passes
    // over the plan.
    auction.plans = this.planBids(auction, definition.price * (0.7 + this.random.next() * 0.4));
    // Some of the bids have been made already.
    if (this.random.chance(0.4)) this.takeBid(auction, RIVAL, startingBid);
  }

  private planBids({ startingBid, buyNowPrice, ends }: Auction, limit: number): Plan[] {
    const now = this.clock.seconds();
    // The maximum keeps the range valid for an auction about to end; a time past the end has no
    // effect.
    const times = Array.from({ length: this.random.whole(0, 4) }, () =>
      this.random.whole(now + 20, Math.max(now + 21, ends - 5)),
    );
    // Carried from one plan to the next, so the times must be sorted first for the amounts to rise
    // with them.
    let amount = startingBid;
    return times
      .toSorted((one, other) => one - other)
      .map((at) => {
        const plan = { at, amount };
        amount = nextPrice(toPrice(amount * 1.06));
        return plan;
      })
      .filter((plan) => plan.amount <= limit && (buyNowPrice === 0 || plan.amount < buyNowPrice));
  }

  /** A bid from the app makes others think again. */
  private provoke(auction: Auction): void {
    // Only bids from the app lead here, so each brings one counterbid at most, and none above the
    // definition's price.
    const amount = nextPrice(auction.currentBid);
    const isWorthIt =
      amount <= auction.item.definition.price && (auction.buyNowPrice === 0 || amount < auction.buyNowPrice);
    if (!isWorthIt || !this.random.chance(0.5)) return;
    const now = this.clock.seconds();
    auction.plans.push({ at: this.random.whole(now + 30, Math.max(now + 31, auction.ends - 5)), amount });
  }

  private pickDefinition(): Definition {
    // The second draw can hit PLAYER again: with six types on offer the real share would be 0.82 +
    // 0.18 / 6 = 0.85.
    const type = this.random.chance(PLAYERS_SHARE) ? ItemType.PLAYER : this.random.pick([...offered().keys()]);
    return this.random.pick(offered().get(type)!);
  }
}
