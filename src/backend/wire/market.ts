import { textEnum, type EnumValue } from '../../core/base/enums.ts';

// How the game-mode back end describes an auction.

/** The user's own position in the bidding. */
export const AuctionBidStateEnum = textEnum({
  NONE: 'NONE',
  OUTBID: 'OUTBID',
  HIGHEST: 'HIGHEST',
  BUYNOW: 'BUYNOW',
});
export type AuctionBidStateEnum = EnumValue<typeof AuctionBidStateEnum>;

export const AuctionTradeStateEnum = textEnum({
  INACTIVE: 'INACTIVE',
  ACTIVE: 'ACTIVE',
  CLOSED: 'CLOSED',
  EXPIRED: 'EXPIRED',
  INVALID: 'INVALID',
});
export type AuctionTradeStateEnum = EnumValue<typeof AuctionTradeStateEnum>;
