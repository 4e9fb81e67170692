import type { Load } from '../../backend/requests/results.ts';
import { isPhone } from '../../core/appMain.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { OneAtATime } from '../../core/base/OneAtATime.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { handleCritical, waitUnderShield, type Outcome } from '../../ui/popups/messages.ts';
import type { ItemPile } from '../../items/enums/itemEnums.ts';
import type { ItemId, QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { Items } from '../../items/requests/itemAnswers.ts';
import { controllers, repositories, services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { checkMarketAccess } from './checkMarketAccess.ts';
import type { TradeListView } from './TradeListView.ts';
import type { TradeListViewModel } from './TradeListViewModel.ts';

/** The base of the screens with the user's own auctions and with those that he or she follows. */
export abstract class TradeListViewController<
  Model extends TradeListViewModel = TradeListViewModel,
> extends KXViewController<TradeListView> {
  /** Tells that the list may have other items. */
  readonly onDataChange = new KXObservable();
  /** Tells on tablets that the user wants to see another item. */
  readonly onItemSelected = new KXObservable();
  private readonly work = new OneAtATime();

  constructor(
    protected readonly viewmodel: Model,
    private readonly pile: ItemPile,
  ) {
    super();
  }

  protected abstract _load(): Load<Items>;

  protected abstract _onLoadFailed(failure: Outcome): void;

  /** Offers what can be done with all items of a section. */
  protected abstract _updateSectionHeaders(): void;

  getIterator(): Model {
    return this.viewmodel;
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.viewmodel.dataUpdated.observe(this, this.onAuctionsUpdated);
    repositories.Item.outdateUnlessFresh(this.pile);
    void this._requestItems();
  }

  override loadAnew(): void {
    void this.refreshList();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.viewmodel.dataUpdated.unobserve(this);
    this.viewmodel.stopAuctionUpdates();
  }

  override dealloc(): void {
    this.onDataChange.dealloc();
    this.onItemSelected.dealloc();
    this.viewmodel.dealloc();
    super.dealloc();
  }

  async refreshList(): Promise<void> {
    await this._requestItems();
  }

  /** Answers whether the list shows what is so now. Where nobody waits for newer items and none come, those at hand stay. */
  protected async _requestItems(isUrgent = this.viewmodel.length === 0): Promise<boolean> {
    const request = this._load();
    const answer = await (isUrgent ? waitUnderShield(request) : resultOf(request));
    if (!this.isViewDisplayed()) return false;
    if (answer.success) this._showItems(answer.response?.items ?? []);
    else if (isUrgent) this._onLoadFailed(answer);
    else handleCritical(answer);
    return answer.success;
  }

  /** Takes out what has gone somewhere else. Whoever did that may have taken it from the list already. */
  removeItemsById(ids: readonly ItemId[]): void {
    const hasChanged = this.viewmodel.removeItemsById(ids);
    this.renderView();
    if (hasChanged || this.viewmodel.length === 0) this.onDataChange.notify();
  }

  /** Who may not trade can't ask how auctions stand. */
  protected _showItems(items: readonly QVItemEntity[]): void {
    this.viewmodel.replaceItems(items);
    this.renderView();
    this.onDataChange.notify();
    if (services.User.getUser()?.hasTradeAccess()) this.viewmodel.startAuctionUpdates();
  }

  /** Drops what is asked for while something else is being done. */
  protected async _act(action: () => Promise<void>): Promise<void> {
    await this.work.run(action);
  }

  protected _leave(): void {
    this.getNavigationController()?.popViewController(true);
  }

  /** Puts items into other sections where their auctions ask for it. What the user looks at stays current. */
  protected _sortAnew(): void {
    if (this.getView().shows(this.viewmodel.getSections())) return;
    this.viewmodel.replaceItems(this.viewmodel.values());
    this.renderView();
  }

  private renderView(): void {
    const view = this.getView();
    view.renderSections(this.viewmodel.getSections(), (item) => this.onRowTapped(item));
    this._updateSectionHeaders();
    const current = this.viewmodel.current();
    if (current && !isPhone()) view.selectListRow(current.id);
  }

  /** An auction that has ended belongs into another section. */
  private onAuctionsUpdated(): void {
    if (!this.getView().shows(this.viewmodel.getSections())) void this.refreshList();
  }

  private onRowTapped(item: QVItemEntity): void {
    this.viewmodel.setIndex(this.viewmodel.indexOf(({ id }) => id === item.id));
    if (!isPhone()) {
      this.getView().selectListRow(item.id);
      this.onItemSelected.notify();
    } else if (checkMarketAccess(item)) {
      const details = new controllers.QVItemDetailsViewController();
      details.initWithIterator(this.viewmodel);
      this.getNavigationController()?.pushViewController(details, true);
    }
  }
}
