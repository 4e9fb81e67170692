import { QVPinnedItemViewController } from '../../club/pinned/QVPinnedItemViewController.ts';
import { getDefaultDispatcher, hasConnection } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { ScreenClock } from '../../core/base/ScreenClock.ts';
import type { KXIterator } from '../../core/base/KXIterator.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { UIListEvent, UINotificationType, UIPaginationEvent } from '../../core/constants/interfaceEnums.ts';
import { handleCritical, tell } from '../../ui/popups/messages.ts';
import type { ItemId, QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { controllers, services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { checkMarketAccess } from '../lists/checkMarketAccess.ts';
import { foreseeChemistry } from './foreseeChemistry.ts';
import { QVMarketSearchView } from './QVMarketSearchView.ts';
import type { QVSquadMarketSearchViewModel } from './QVSquadMarketSearchViewModel.ts';
import { QVTransferMarketPaginationViewModel } from './QVTransferMarketPaginationViewModel.ts';

const departures = [AppNotification.ITEM_DISCARD, AppNotification.ITEM_MOVE] as const;

/** The auctions that a search of the market has found. */
export class QVMarketSearchResultsViewController extends KXViewController<QVMarketSearchView> {
  /** Tells that another page has come, or the same one anew. */
  readonly onDataChange = new KXObservable();
  /** Tells that the user wants to see another item, where its details stand beside the page. */
  readonly onItemSelected = new KXObservable();
  hasDetailsBeside = false;
  private readonly paginationViewModel = new QVTransferMarketPaginationViewModel();
  private searchCriteria = new QVSearchCriteriaDTO();
  private squadContext: QVSquadMarketSearchViewModel | undefined;
  private compareItem: QVItemEntity | undefined;
  private selectedItem: QVItemEntity | undefined;
  private pinnedListItem: QVPinnedItemViewController | undefined;
  private readonly pinnedItemTimer = new ScreenClock(MS_PER_SECOND, () => this.pinnedListItem?.onTimedUpdate());

  initWithSearchCriteria(criteria: QVSearchCriteriaDTO): void {
    if (this.initialized) return;
    this.searchCriteria = criteria;
    this.init();
  }

  /** The place that an item is wanted for. Whoever has it now stands above the auctions. */
  setSquadContext(context: QVSquadMarketSearchViewModel): void {
    this.squadContext = context;
  }

  /** An item to compare the auctions with. */
  setPinnedItem(item: QVItemEntity): void {
    this.compareItem = item;
  }

  /** The next page that comes begins with this item as the current one, if it is there. */
  setSelectedItem(item: QVItemEntity): void {
    this.selectedItem = item;
  }

  getSelectedItem(): QVItemEntity | undefined {
    return this.getIterator().current();
  }

  protected override _getViewInstanceFromData(): QVMarketSearchView {
    return new QVMarketSearchView();
  }

  protected override _getTelemetryId(): string {
    return 'Transfer Market Results - List View';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.searchresults');
  }

  getIterator(): KXIterator<QVItemEntity> {
    return this.paginationViewModel.paginationList;
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const { paginationViewModel } = this;
    const view = this.getView();
    const turn = (pages: number) => void this.loadPage(paginationViewModel.getCurrentPageIndex() + pages, pages < 0);
    view.addTarget(this, this.onRowSelected, UIListEvent.ROW_SELECT);
    view.addTarget(this, () => turn(1), UIPaginationEvent.NEXT);
    view.addTarget(this, () => turn(-1), UIPaginationEvent.PREVIOUS);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.pin();
    if (this.pinnedListItem) this.pinnedItemTimer.start();
    void this.loadPage();
    for (const name of departures) getDefaultDispatcher().addObserver(name, this, this.nItemsGone);
  }

  /** Where all auctions have ended meanwhile, others have begun. */
  override loadAnew(): void {
    const isOpen = (item: QVItemEntity) => item.hasActiveTrade() && !item.getAuctionData().isPendingExpiry();
    if (this.hasDetailsBeside || !hasConnection() || this.getIterator().values().some(isOpen)) return;
    services.Item.clearTransferMarketCache();
    void this.loadPage();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    for (const name of departures) getDefaultDispatcher().removeObserver(name, this);
    this.pinnedItemTimer.stop();
    this.paginationViewModel.paginationList.stopAuctionUpdates();
  }

  override dealloc(): void {
    this.pinnedItemTimer.dealloc();
    this.pinnedListItem?.dealloc();
    this.onDataChange.dealloc();
    this.onItemSelected.dealloc();
    this.paginationViewModel.dealloc();
    super.dealloc();
  }

  /** What the user has done with them shows in the details, so the list of these keeps them. */
  removeItemsById(ids: readonly ItemId[]): void {
    if (this.getIterator().length === 0) this.showPage();
    else this.getView().removeItemsById(ids);
    this.selectCurrentRow();
  }

  /** Who has bought something and put it away can be back here before the answer. */
  private nItemsGone(): void {
    if (!this.hasDetailsBeside) void this.loadPage();
  }

  /** Whoever turns back sees the end of the page, so that its last item is the current one. */
  private async loadPage(page?: number, showsEnd = false): Promise<void> {
    const answer = await this.paginationViewModel.loadPage(this.searchCriteria, page);
    if (!this.isViewDisplayed()) return;
    if (answer.success) {
      if (showsEnd) this.getIterator().setIndex(this.getIterator().length - 1);
      this.goToSelectedItem();
      this.showPage();
      this.followComparedItem();
      this.onDataChange.notify();
      this.paginationViewModel.paginationList.startAuctionUpdates();
    } else if (!handleCritical(answer)) {
      tell(UINotificationType.NEGATIVE, 'popup.error.searcherror');
      this.getNavigationController()?.popViewController(true);
    }
  }

  private goToSelectedItem(): void {
    const list = this.getIterator();
    const index = list.indexOf(({ id }) => id === this.selectedItem?.id);
    if (index >= 0) list.setIndex(index);
    this.selectedItem = undefined;
  }

  private showPage(): void {
    const { paginationViewModel: pages } = this;
    const items = this.getIterator().values();
    this.getView().setItems(items, pages.getCurrentPageIndex(), foreseeChemistry(this.squadContext, items));
    this.getView().setPaginationState(pages.hasPreviousPage(), pages.hasNextPage());
    this.selectCurrentRow();
  }

  private selectCurrentRow(): void {
    const current = this.getIterator().current();
    if (current && this.hasDetailsBeside) this.getView().selectListRow(current.id);
  }

  /** The place in the squad can have been given to someone else since. */
  private pin(): void {
    const slot = this.squadContext?.getCurrentSlot();
    if (!slot && !this.compareItem) return;
    if (!this.pinnedListItem) {
      this.pinnedListItem = new QVPinnedItemViewController();
      this.pinnedListItem.init();
      this.addChildViewController(this.pinnedListItem);
      this.getView().appendPinnedItemView(this.pinnedListItem.getView(), slot === undefined);
    }
    if (slot) this.pinnedListItem.setSlot(slot);
    else if (this.compareItem) this.pinnedListItem.setItem(this.compareItem);
  }

  /** The auction that the others are compared with can be one of them. */
  private followComparedItem(): void {
    const { compareItem } = this;
    if (!compareItem || this.squadContext) return;
    const { paginationList } = this.paginationViewModel;
    const copy = paginationList.values().find((item) => item.getAuctionData().compareTo(compareItem.getAuctionData()));
    if (copy) this.pinnedListItem?.setItem(copy);
    else paginationList.setPinnedItem(compareItem);
  }

  private onRowSelected(_view: object, _event: string, { item }: { readonly item: QVItemEntity }): void {
    const list = this.getIterator();
    const index = list.indexOf(({ id }) => id === item.id);
    if (!checkMarketAccess(item)) return;
    const isNew = index !== list.getIndex();
    list.setIndex(index);
    if (!this.hasDetailsBeside) {
      this.openDetails();
    } else if (isNew) {
      this.selectCurrentRow();
      this.onItemSelected.notify();
    }
  }

  /** Prices are compared once, not over and over. */
  private openDetails(): void {
    const details = new controllers.QVItemDetailsViewController();
    if (this.squadContext) details.setSquadContext(this.squadContext);
    details.initWithIterator(this.getIterator());
    details.enablePriceComparison(this.pinnedListItem === undefined);
    this.getNavigationController()?.pushViewController(details, true);
  }
}
