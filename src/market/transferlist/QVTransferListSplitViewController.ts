/*
 * Pairs the transfer list with a second pane, which holds either the details of the current item
 * or a navigation stack for searching the club. The list's onSearchClub brings the search in. The
 * stack is built at the first request and kept until dealloc; going back to the details only pops
 * it to its root, so a later request starts from there.
 */
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import { repositories } from '../../registries.ts';
import { QVNavigationBarView } from '../../ui/navigation/QVNavigationBarView.ts';
import { QVTransferListNavigationController } from '../clubsearch/QVTransferListNavigationController.ts';
import { ItemListSplitViewController } from '../lists/ItemListSplitViewController.ts';
import { QVTransferListViewController } from './QVTransferListViewController.ts';

/** The transfer list on a tablet. Beside it stand the details of an item, or a search for something to put on the list. */
export class QVTransferListSplitViewController extends ItemListSplitViewController<QVTransferListViewController> {
  private clubSearchController: QVTransferListNavigationController | undefined;

  constructor() {
    super(new QVTransferListViewController());
  }

  override init(): void {
    // A second call must not get as far as observing onSearchClub again.
    if (this.initialized) return;
    super.init();
    this._listController.onSearchClub.observe(this, this.showClubSearch);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    getDefaultDispatcher().addObserver(AppNotification.ITEM_LIST, this, this.resetClubSearch);
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    getDefaultDispatcher().removeObserver(AppNotification.ITEM_LIST, this);
  }

  override dealloc(): void {
    this.clubSearchController?.dealloc();
    super.dealloc();
  }

  /** Whoever searches for something to add goes on doing so, as long as there is room for it. */
  protected override _onDataChanged(): void {
    if (repositories.Item.isPileFull(ItemPile.TRANSFER)) this.resetClubSearch();
    // While the search stands beside the list, a change of data must not put the details in its
    // place. The first half of the test matters before the search exists: an unset right
    // controller would otherwise equal the unset search, and the update would be skipped.
    if (!this.clubSearchController || this.rightController !== this.clubSearchController) {
      super._onDataChanged();
    }
  }

  protected override _showCurrentItem(): void {
    super._showCurrentItem();
    this.resetClubSearch();
  }

  private showClubSearch(): void {
    if (!this.clubSearchController) {
      this.clubSearchController = new QVTransferListNavigationController();
      this.clubSearchController.init();
      this.clubSearchController.setNavigationStyle(QVNavigationBarView.Style.SECONDARY);
      this.addChildViewController(this.clubSearchController);
    }
    this.setRightController(this.clubSearchController);
  }

  private resetClubSearch(): void {
    this.clubSearchController?.popToRootViewController();
  }
}
