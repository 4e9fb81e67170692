import { ListWithDetailsViewController, type ItemList } from '../../cards/lists/ListWithDetailsViewController.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';

/** The base of the tablet screens with items from the market. The list keeps their auctions up to date. */
export abstract class ItemListSplitViewController<List extends ItemList> extends ListWithDetailsViewController<List> {
  override init(): void {
    if (this.initialized) return;
    super.init();
    this._detailsController.leaveAuctionsToList();
  }

  /** Only running auctions change by themselves. */
  protected override _isInUse(item: QVItemEntity): boolean {
    const { _detailsController: details, _shownItem } = this;
    const isLive = [item, _shownItem].some((one) => one?.getAuctionData().isActiveTrade());
    return !isLive || details.getCurrentController() !== details.getRootController();
  }
}
