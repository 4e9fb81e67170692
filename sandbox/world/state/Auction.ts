import { AuctionBidStateEnum, AuctionTradeStateEnum } from '../../../src/backend/wire/market.ts';
import { ItemState } from '../../../src/items/enums/itemEnums.ts';
import { toItemData, type Item } from './Item.ts';

/** The made-up clubs have no persona of their own. */
export const RIVAL = -1;
export const NOBODY = 0;

/** What a made-up club is going to do. */
export interface Plan {
  /** Whole seconds since the epoch. */
  readonly at: number;
  readonly amount: number;
}

export interface Auction {
  readonly id: number;
  readonly item: Item;
  /** The persona that sells, or `RIVAL`. */
  readonly seller: number;
  readonly startingBid: number;
  readonly buyNowPrice: number;
  readonly duration: number;
  /** Whole seconds since the epoch; earlier than planned when someone buys it at once. */
  ends: number;
  currentBid: number;
  /** The persona with the highest bid, `RIVAL` or `NOBODY`. */
  bidder: number;
  state: AuctionTradeStateEnum;
  isBoughtNow: boolean;
  plans: Plan[];
  readonly watchers: Set<number>;
  /** Every persona that has made a bid. */
  readonly bidders: Set<number>;
}

function bidStateFor({ bidder, bidders, isBoughtNow }: Auction, persona: number): AuctionBidStateEnum {
  if (bidder === persona) return isBoughtNow ? AuctionBidStateEnum.BUYNOW : AuctionBidStateEnum.HIGHEST;
  return bidders.has(persona) ? AuctionBidStateEnum.OUTBID : AuctionBidStateEnum.NONE;
}

/** The auction as the back end writes it for one persona. */
export function toAuctionInfo(auction: Auction, persona: number, now: number): object {
  const { id, item, state, startingBid, currentBid, buyNowPrice, ends, seller, watchers } = auction;
  const isRunning = state === AuctionTradeStateEnum.ACTIVE;
  return {
    tradeId: id,
    tradeIdStr: String(id),
    bidState: bidStateFor(auction, persona),
    tradeState: state,
    startingBid,
    currentBid,
    buyNowPrice,
    expires: isRunning ? Math.max(0, ends - now) : -1,
    tradeOwner: seller === persona,
    watched: watchers.has(persona),
    itemData: { ...toItemData(item), itemState: isRunning ? ItemState.FORSALE : item.state },
  };
}
