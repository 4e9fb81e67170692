import { numericEnum, type EnumValue } from '../../core/base/enums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { TradeListViewModel } from '../lists/TradeListViewModel.ts';

/** The sections of the transfer list, in the order in which they stand. */
export const TransferSection = numericEnum({ SOLD: 0, UNSOLD: 1, AVAILABLE: 2, ACTIVE: 3 });
export type TransferSection = EnumValue<typeof TransferSection>;

const { ACTIVE, AVAILABLE, SOLD, UNSOLD } = TransferSection;

const tests: Readonly<Record<TransferSection, (item: QVItemEntity) => boolean>> = {
  [SOLD]: (item) => item.getAuctionData().isSold(),
  [UNSOLD]: (item) => {
    const auction = item.getAuctionData();
    return auction.isExpired() || (auction.isValid() && auction.isInactive());
  },
  [AVAILABLE]: (item) => !item.getAuctionData().isValid(),
  [ACTIVE]: (item) => item.getAuctionData().isActiveTrade(),
};

/** What the user sells: what has found a buyer, what has not, what isn't on offer yet, and what is. */
export class QVTransferSectionListViewModel extends TradeListViewModel {
  /** Has the next start of the updates ask for every running auction, however fresh its data. */
  refreshActiveTrades = false;

  constructor(items: readonly QVItemEntity[] = []) {
    super(tests, items);
  }

  hasSoldItems(): boolean {
    return this.getSoldItems().length > 0;
  }

  getSoldItems(): QVItemEntity[] {
    return this.getSectionItems(SOLD);
  }

  hasUnsoldItems(): boolean {
    return this.getUnsoldItems().length > 0;
  }

  getUnsoldItems(): QVItemEntity[] {
    return this.getSectionItems(UNSOLD);
  }

  getActiveItems(): QVItemEntity[] {
    return this.getSectionItems(ACTIVE);
  }

  override startAuctionUpdates(): void {
    if (this.refreshActiveTrades) {
      for (const item of this.getActiveItems()) item.getAuctionData().setStale(true);
      this.refreshActiveTrades = false;
    }
    super.startAuctionUpdates();
  }
}
