import { numericEnum, type EnumValue } from '../../core/base/enums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { TradeListViewModel } from '../lists/TradeListViewModel.ts';

/** The sections of the transfer targets, in the order in which they stand. */
export const WatchSection = numericEnum({ ACTIVE: 0, WATCHED: 1, WON: 2, EXPIRED: 3 });
export type WatchSection = EnumValue<typeof WatchSection>;

const { ACTIVE, EXPIRED, WATCHED, WON } = WatchSection;

const tests: Readonly<Record<WatchSection, (item: QVItemEntity) => boolean>> = {
  [ACTIVE]: (item) => {
    const auction = item.getAuctionData();
    return auction.isActiveTrade() && auction.isBid();
  },
  [WATCHED]: (item) => {
    const auction = item.getAuctionData();
    return auction.isActiveTrade() && !auction.isBid() && auction.watched;
  },
  [WON]: (item) => {
    const auction = item.getAuctionData();
    return auction.isWon() || !auction.isValid();
  },
  [EXPIRED]: (item) => {
    const auction = item.getAuctionData();
    return auction.isExpired() || (auction.isClosedTrade() && !auction.isWon());
  },
};

/** What the user bids on or watches, and what has come of it. */
export class QVWatchSectionListViewModel extends TradeListViewModel {
  constructor(items: readonly QVItemEntity[] = []) {
    super(tests, items);
  }

  hasMovableWonItems(): boolean {
    return this.getMovableWonItems().length > 0;
  }

  /** Those that can go to the club. */
  getMovableWonItems(): QVItemEntity[] {
    return this.collection.filter((item) => item.isMovable() && item.getAuctionData().isWon());
  }

  hasExpiredAuctions(): boolean {
    return this.getExpiredAuctions().length > 0;
  }

  getExpiredAuctions(): QVItemEntity[] {
    return this.getSectionItems(EXPIRED);
  }
}
