/*
 * Turns an auction as the back end sends it into a QVAuctionEntity. Every field of the record is
 * optional, so each passes through a reader or an enum lookup on its way, and the time of the
 * conversion is stored along with them.
 */
import { AuctionBidStateEnum, AuctionTradeStateEnum } from '../../../backend/wire/market.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { readFlag, readNumber, readText } from '../reading/readValues.ts';
import { QVAuctionEntity } from './QVAuctionEntity.ts';

/** An auction as the back end sends it. */
export interface AuctionRecord {
  /**
   * Preferred over tradeId, which counts only where this text is missing or empty.
   */
  readonly tradeIdStr?: string;
  readonly tradeId?: number;
  readonly bidState?: AuctionBidStateEnum;
  readonly tradeState?: AuctionTradeStateEnum;
  readonly startingBid?: number;
  readonly currentBid?: number;
  readonly buyNowPrice?: number;
  /** The seconds left. */
  readonly expires?: number;
  readonly tradeOwner?: boolean;
  readonly watched?: boolean;
}

export class QVAuctionEntityFactory extends KXObject {
  createFromBrixObject(record: AuctionRecord): QVAuctionEntity {
    // A record with only tradeId 12 gets the id "12", one with neither an empty text. The
    // timestamp is needed because expires is relative: it tells from when the seconds run.
    return new QVAuctionEntity({
      tradeId: readText(record.tradeIdStr) || String(readNumber(record.tradeId) ?? ''),
      bidState: ValueUtils.enumFromStringValue(AuctionBidStateEnum, record.bidState),
      tradeState: ValueUtils.enumFromStringValue(AuctionTradeStateEnum, record.tradeState),
      startingBid: readNumber(record.startingBid),
      currentBid: readNumber(record.currentBid),
      buyNowPrice: readNumber(record.buyNowPrice),
      expires: readNumber(record.expires),
      tradeOwner: readFlag(record.tradeOwner),
      watched: readFlag(record.watched),
      timestamp: Date.now(),
    });
  }
}
