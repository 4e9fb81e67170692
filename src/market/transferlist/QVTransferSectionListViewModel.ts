import { QVItemSectionListViewModel } from '../../cards/lists/QVItemSectionListViewModel.ts';
import { numericEnum, type EnumValue } from '../../core/base/enums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';

/** The sections of the transfer list, in their order. */
export const TransferSection = numericEnum({ SOLD: 0, UNSOLD: 1, AVAILABLE: 2, ACTIVE: 3 });
export type TransferSection = EnumValue<typeof TransferSection>;

const tests: Readonly<Record<TransferSection, (item: QVItemEntity) => boolean>> = {
  [TransferSection.SOLD]: (item) => item.getAuctionData().isSold(),
  [TransferSection.UNSOLD]: (item) => {
    const auction = item.getAuctionData();
    return auction.isExpired() || (auction.isValid() && auction.isInactive());
  },
  [TransferSection.AVAILABLE]: (item) => !item.getAuctionData().isValid(),
  [TransferSection.ACTIVE]: (item) => item.getAuctionData().isActiveTrade(),
};

/** What the user sells: what has found a buyer, what hasn't, what isn't on offer yet, and what is. */
export class QVTransferSectionListViewModel extends QVItemSectionListViewModel {
  static readonly SECTION = TransferSection;

  /** Has the next start of the updates ask for every running auction, however fresh its data. */
  refreshActiveTrades = false;

  constructor(items: readonly QVItemEntity[] = []) {
    super();
    for (const section of Object.values(TransferSection)) {
      if (typeof section === 'number') this.setSection(section, tests[section], section);
    }
    this.addArray(items);
  }

  hasSoldItems(): boolean {
    return this.getSoldItems().length > 0;
  }

  getSoldItems(): QVItemEntity[] {
    return this.getSectionItems(TransferSection.SOLD);
  }

  hasUnsoldItems(): boolean {
    return this.getUnsoldItems().length > 0;
  }

  getUnsoldItems(): QVItemEntity[] {
    return this.getSectionItems(TransferSection.UNSOLD);
  }

  getActiveItems(): QVItemEntity[] {
    return this.getSectionItems(TransferSection.ACTIVE);
  }

  override startAuctionUpdates(): void {
    if (this.refreshActiveTrades) {
      for (const item of this.getActiveItems()) item.getAuctionData().setStale(true);
      this.refreshActiveTrades = false;
    }
    super.startAuctionUpdates();
  }
}
