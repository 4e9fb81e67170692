import { showRow, type RowsView } from '../../cards/lists/showRow.ts';
import type { KXIterator } from '../../core/base/KXIterator.ts';
import type { KXObservable } from '../../core/base/KXObservable.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { Items } from '../../items/requests/itemAnswers.ts';
import { controllers } from '../../registries.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVNavigationBarView } from '../../ui/navigation/QVNavigationBarView.ts';
import { QVSplitViewController } from '../../ui/navigation/split/QVSplitViewController.ts';

/** A screen with items, of which one can be current. */
interface ItemList extends KXViewController<RowsView> {
  readonly onDataChange: KXObservable<[list: Items]>;
  readonly onItemSelected: KXObservable;
  getIterator(): KXIterator<QVItemEntity>;
}

/** The base of the tablet screens with items from the market: a list, and beside it the details of its current item. */
export abstract class ItemListSplitViewController<List extends ItemList> extends QVSplitViewController {
  protected override layout = QVSplitViewController.Layout.SIDEBAR_LEFT;
  protected readonly _detailsController = new controllers.QVItemDetailsNavigationController();
  private shownItem: QVItemEntity | undefined;

  constructor(protected readonly _listController: List) {
    super();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    this._listController.init();
    this._listController.onDataChange.observe(this, this._onDataChanged);
    this._listController.onItemSelected.observe(this, this._showCurrentItem);
    this._detailsController.initWithIterator(this._listController.getIterator());
    this._detailsController.enableSwiping(false);
    this._detailsController.onCardChange.observe(this, this.markCurrentItem);
    this._detailsController.leaveAuctionsToList();
    this.addChildViewController(this._listController);
    this.addChildViewController(this._detailsController);
  }

  override getNavigationTitle(): string {
    return this._listController.getNavigationTitle();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.setLeftController(this._listController);
    this._detailsController.setNavigationStyle(QVNavigationBarView.Style.SECONDARY);
  }

  override dealloc(): void {
    this._detailsController.dealloc();
    this._listController.dealloc();
    super.dealloc();
  }

  protected _onDataChanged(_: object, { items }: Items): void {
    if (items.length === 0) this.removeRightController();
    else if (this.isBusyWithItem()) this._detailsController.onListChange();
    else this._showCurrentItem();
  }

  protected _showCurrentItem(): void {
    const list = this._listController.getIterator();
    this.shownItem = list.current();
    this.setRightController(this._detailsController);
    this._detailsController.setIndex(list.getIndex());
  }

  private markCurrentItem(): void {
    this.shownItem = this._listController.getIterator().current();
    if (this.shownItem) showRow(this._listController.getView(), this.shownItem.id);
  }

  /**
   * Whether the user may be in the middle of something that showing the same item anew would undo: a form to list it, or
   * another screen on top of the details. Only running auctions change by themselves.
   */
  private isBusyWithItem(): boolean {
    const { _detailsController: details, shownItem } = this;
    const current = this._listController.getIterator().current();
    if (this.rightController !== details || !current || current.id !== shownItem?.id) return false;
    const isLive = [current, shownItem].some((item) => item.getAuctionData().isActiveTrade());
    return !isLive || details.getCurrentController() !== details.getRootController();
  }
}
