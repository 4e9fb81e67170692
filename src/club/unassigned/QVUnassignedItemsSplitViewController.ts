import { showRow } from '../../cards/lists/showRow.ts';
import type { ItemId, QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { controllers } from '../../registries.ts';
import { QVNavigationBarView } from '../../ui/navigation/QVNavigationBarView.ts';
import { QVSplitViewController } from '../../ui/navigation/split/QVSplitViewController.ts';
import { QVUnassignedItemsViewController } from './QVUnassignedItemsViewController.ts';

/** The new items on a tablet, with the details of one beside them. */
export class QVUnassignedItemsSplitViewController extends QVSplitViewController {
  protected override layout = QVSplitViewController.Layout.SIDEBAR_LEFT;
  private readonly listViewController = new QVUnassignedItemsViewController();
  private readonly itemDetailsController = new controllers.QVItemDetailsNavigationController();
  private shownId: ItemId | undefined;

  initWithItems(items: readonly QVItemEntity[]): void {
    if (this.initialized) return;
    this.listViewController.initWithItems(items);
    this.init();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    this.listViewController.init();
    this.listViewController.onDataChange.observe(this, this.unassignedListChanged);
    this.listViewController.onItemSelected.observe(this, this.showCurrentItem);
    this.itemDetailsController.initWithIterator(this.listViewController.getViewModel());
    this.itemDetailsController.enableSwiping(false);
    this.itemDetailsController.onCardChange.observe(this, this.markCurrentItem);
    this.addChildViewController(this.listViewController);
    this.addChildViewController(this.itemDetailsController);
  }

  override getNavigationTitle(): string {
    return this.listViewController.getNavigationTitle();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.setLeftController(this.listViewController);
    this.itemDetailsController.setNavigationStyle(QVNavigationBarView.Style.SECONDARY);
  }

  override dealloc(): void {
    this.itemDetailsController.dealloc();
    this.listViewController.dealloc();
    super.dealloc();
  }

  /** Whoever is in the middle of something with an item goes on with it while others leave the list. */
  private unassignedListChanged(): void {
    const item = this.listViewController.getViewModel().current();
    if (!item) {
      this.shownId = undefined;
      this.removeRightController();
    } else if (item.id === this.shownId && this.itemDetailsController.isInUse()) {
      this.itemDetailsController.onListChange();
    } else {
      this.setRightController(this.itemDetailsController);
      this.showCurrentItem();
    }
  }

  private showCurrentItem(): void {
    const items = this.listViewController.getViewModel();
    this.shownId = items.current()?.id;
    this.itemDetailsController.setIndex(items.getIndex());
  }

  private markCurrentItem(): void {
    this.shownId = this.listViewController.getViewModel().current()?.id;
    if (this.shownId !== undefined) showRow(this.listViewController.getView(), this.shownId);
  }
}
