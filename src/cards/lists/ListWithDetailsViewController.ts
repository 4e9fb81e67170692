import type { KXIterator } from '../../core/base/KXIterator.ts';
import type { KXObservable } from '../../core/base/KXObservable.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { ItemId } from '../../items/records/QVItemEntityOptions.ts';
import { controllers } from '../../registries.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVNavigationBarView } from '../../ui/navigation/QVNavigationBarView.ts';
import { QVSplitViewController } from '../../ui/navigation/split/QVSplitViewController.ts';

interface RowsView extends KXView {
  selectListRow(itemId: ItemId): void;
}

/** A screen with items, of which one can be current. */
export interface ItemList extends KXViewController<RowsView> {
  /** Tells that other items may show. */
  readonly onDataChange: KXObservable;
  /** Tells that the user wants to see another item. */
  readonly onItemSelected: KXObservable;
  getIterator(): KXIterator<QVItemEntity>;
}

/** The base of the tablet screens with a list of items, and beside it the details of its current one. */
export abstract class ListWithDetailsViewController<List extends ItemList> extends QVSplitViewController {
  protected override layout = QVSplitViewController.Layout.SIDEBAR_LEFT;
  protected readonly _detailsController = new controllers.QVItemDetailsNavigationController();
  protected _shownItem: QVItemEntity | undefined;

  constructor(protected readonly _listController: List) {
    super();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    const { _detailsController: details, _listController: list } = this;
    list.init();
    list.onDataChange.observe(this, this._onDataChanged);
    list.onItemSelected.observe(this, this._showCurrentItem);
    details.initWithIterator(list.getIterator());
    details.enableSwiping(false);
    details.onCardChange.observe(this, this.markCurrentItem);
    this.addChildViewController(list);
    this.addChildViewController(details);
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

  /** Whoever is in the middle of something with an item goes on with it while others come and go. */
  protected _onDataChanged(): void {
    const item = this._listController.getIterator().current();
    const isShown = this.rightController === this._detailsController && item?.id === this._shownItem?.id;
    if (!item) this.removeRightController();
    else if (isShown && this._isInUse(item)) this._detailsController.onListChange();
    else this._showCurrentItem();
  }

  protected _showCurrentItem(): void {
    const list = this._listController.getIterator();
    this._shownItem = list.current();
    this.setRightController(this._detailsController);
    this._detailsController.setIndex(list.getIndex());
  }

  /** Whether showing the same item anew would undo what the user is doing with it. */
  protected _isInUse(_item: QVItemEntity): boolean {
    return this._detailsController.isInUse();
  }

  /** The user has gone on from the cards, so the row of the item that shows now may be out of sight. */
  private markCurrentItem(): void {
    this._shownItem = this._listController.getIterator().current();
    if (!this._shownItem) return;
    const view = this._listController.getView();
    view.selectListRow(this._shownItem.id);
    view.getRootElement().querySelector('.listVOQItem.selected')?.scrollIntoView({ block: 'nearest' });
  }
}
