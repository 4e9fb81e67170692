import { AuctionBidStateEnum, AuctionTradeStateEnum } from '../../../backend/wire/market.ts';
import { getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { KXObservable } from '../../../core/base/KXObservable.ts';
import { AUCTION_MAX_BID, MS_PER_SECOND } from '../../../core/constants/appConstants.ts';

/** What the back end says of an auction. */
interface AuctionState {
  bidState: AuctionBidStateEnum;
  buyNowPrice: number;
  currentBid: number;
  /** The seconds left when the data came; -1 for no time. */
  expires: number;
  startingBid: number;
  /** When the data came, in milliseconds of the device's clock. */
  timestamp: number;
  tradeId: string;
  /** Whether the user sells the item. */
  tradeOwner: boolean;
  tradeState: AuctionTradeStateEnum;
  watched: boolean;
}

export type QVAuctionOptions = Partial<AuctionState>;

const NO_TRADE = '0';

const copiedFields = [
  'bidState',
  'buyNowPrice',
  'currentBid',
  'expires',
  'startingBid',
  'timestamp',
  'tradeId',
  'tradeOwner',
  'tradeState',
] as const;

/** An item's state on the market. The clock runs here: between two answers the auction counts its own time down. */
export class QVAuctionEntity extends KXObject implements AuctionState {
  tradeId: string;
  tradeOwner: boolean;
  startingBid: number;
  /** 0 before the first bid. */
  currentBid: number;
  /** 0 for an auction without one. */
  buyNowPrice: number;
  expires: number;
  timestamp: number;
  /** Whether fresh data has been asked for and not arrived yet. */
  isUpdating = false;
  /** When the last question after fresh data was answered, also when it was refused, in milliseconds. */
  private checked = 0;
  private stale = false;
  private _bidState: AuctionBidStateEnum;
  private _tradeState: AuctionTradeStateEnum;
  private _watched: boolean;
  private dataUpdated: KXObservable<[changes: QVAuctionOptions]> | undefined;

  /** Without options it is the auction of an item that is not for sale. */
  constructor(options: QVAuctionOptions = {}) {
    super();
    this._bidState = options.bidState || AuctionBidStateEnum.NONE;
    this._tradeState = options.tradeState || AuctionTradeStateEnum.INACTIVE;
    this._watched = options.watched ?? false;
    this.tradeId = options.tradeId || NO_TRADE;
    this.tradeOwner = options.tradeOwner ?? false;
    this.startingBid = options.startingBid ?? 0;
    this.currentBid = options.currentBid ?? 0;
    this.buyNowPrice = options.buyNowPrice ?? 0;
    this.expires = options.expires ?? -1;
    this.timestamp = options.timestamp ?? 0;
  }

  /** Tells the fields that have changed, with their new values. */
  get onDataUpdated(): KXObservable<[changes: QVAuctionOptions]> {
    return (this.dataUpdated ??= new KXObservable());
  }

  /** The user's own position in the bidding. */
  get bidState(): AuctionBidStateEnum {
    return this._bidState;
  }

  set bidState(bidState: AuctionBidStateEnum) {
    if (bidState === this._bidState) return;
    this._bidState = bidState;
    this.onDataUpdated.notify({ bidState });
  }

  get tradeState(): AuctionTradeStateEnum {
    return this._tradeState;
  }

  set tradeState(tradeState: AuctionTradeStateEnum) {
    if (tradeState === this._tradeState) return;
    this._tradeState = tradeState;
    this.onDataUpdated.notify({ tradeState });
  }

  /** Whether the auction is on the user's watch list. */
  get watched(): boolean {
    return this._watched;
  }

  set watched(watched: boolean) {
    if (watched === this._watched) return;
    this._watched = watched;
    this.onDataUpdated.notify({ watched });
  }

  /** Takes over what fresher data says. Data with a lower bid is older than what is known here. */
  update(other: QVAuctionEntity): void {
    if (other.currentBid < this.currentBid) return;
    const closes = !this.isClosedTrade() && other.isClosedTrade();
    const changes = this.copyFrom(other);
    if (this.isWon()) {
      this._watched = false;
      changes.watched = false;
    }
    this.onDataUpdated.notify(changes);
    this.endUpdate();
    if (closes) getDefaultDispatcher().notify(AppNotification.AUCTION_CLOSE, this);
  }

  /** Has the lists that show the auction ask for fresh data. */
  setStale(stale: boolean): void {
    this.stale = stale;
  }

  isStale(): boolean {
    return this.stale;
  }

  /** Whoever asked for fresh data has an answer, though it may say nothing of this auction. */
  endUpdate(): void {
    this.isUpdating = false;
    this.stale = false;
    this.checked = Date.now();
  }

  /** How long ago the back end was last asked or told something, in milliseconds. */
  getTimeSinceCheck(): number {
    return Date.now() - Math.max(this.timestamp, this.checked);
  }

  isValid(): boolean {
    return this.tradeId !== NO_TRADE && this.tradeState !== AuctionTradeStateEnum.INVALID;
  }

  compareTo(other: QVAuctionEntity): boolean {
    return this.isValid() && other.isValid() && this.tradeId === other.tradeId;
  }

  /** In milliseconds. */
  getAge(): number {
    return Date.now() - this.timestamp;
  }

  getAgeInSeconds(): number {
    return Math.round(this.getAge() / MS_PER_SECOND);
  }

  getSecondsRemaining(): number {
    return Math.max(0, this.expires - this.getAgeInSeconds());
  }

  isBid(): boolean {
    return this.bidState !== AuctionBidStateEnum.NONE;
  }

  isBought(): boolean {
    return this.bidState === AuctionBidStateEnum.BUYNOW;
  }

  isOutbid(): boolean {
    return this.bidState === AuctionBidStateEnum.OUTBID;
  }

  isHighestBid(): boolean {
    return this.bidState === AuctionBidStateEnum.HIGHEST;
  }

  isActiveTrade(): boolean {
    return this.tradeState === AuctionTradeStateEnum.ACTIVE;
  }

  /** Whether it has ended with a buyer. */
  isClosedTrade(): boolean {
    return this.tradeState === AuctionTradeStateEnum.CLOSED;
  }

  /** Whether it has ended without one. */
  isExpired(): boolean {
    return this.tradeState === AuctionTradeStateEnum.EXPIRED;
  }

  isInactive(): boolean {
    return this.tradeState === AuctionTradeStateEnum.INACTIVE;
  }

  isWon(): boolean {
    return !this.tradeOwner && this.isClosedTrade() && (this.isHighestBid() || this.isBought());
  }

  isSold(): boolean {
    return this.tradeOwner && this.isClosedTrade();
  }

  isSelling(): boolean {
    return this.tradeOwner && this.isActiveTrade();
  }

  /** Whether the time is up and the back end has not said yet how it ended. */
  isPendingExpiry(): boolean {
    return this.isActiveTrade() && this.getSecondsRemaining() === 0;
  }

  canWatch(): boolean {
    return !this.watched && this.isOpen();
  }

  canBid(amount: number, balance?: number): boolean {
    return (
      amount >= this.startingBid &&
      amount > this.currentBid &&
      amount <= AUCTION_MAX_BID &&
      (this.buyNowPrice === 0 || amount < this.buyNowPrice) &&
      (balance === undefined || amount <= balance) &&
      this.isOpen()
    );
  }

  /** The coins of the user's own highest bid count towards the price. */
  canBuy(balance?: number): boolean {
    const price = this.buyNowPrice - (this.isHighestBid() ? this.currentBid : 0);
    return this.buyNowPrice > 0 && (balance === undefined || balance >= price) && this.isOpen();
  }

  private isOpen(): boolean {
    return this.isActiveTrade() && !this.isPendingExpiry();
  }

  /** Answers what has changed. The two states also tell of their own change. */
  private copyFrom(other: QVAuctionEntity): QVAuctionOptions {
    const changes: QVAuctionOptions = {};
    const copy = <Field extends keyof AuctionState>(field: Field, target: AuctionState) => {
      if (other[field] === target[field]) return;
      changes[field] = target[field] = other[field];
    };
    for (const field of copiedFields) copy(field, this);
    if (other.watched !== this.watched) changes.watched = this._watched = other.watched;
    return changes;
  }
}
