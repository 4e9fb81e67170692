/*
 * Shows the user's transfer pile in four sections and offers clearing, relisting and adding from
 * their headers. Items come through _load into the view model, and _updateSectionHeaders derives
 * the buttons from it and from the state of the repository. Clearing and relisting run through
 * _act and end in refreshList, which marks the pile dirty before it loads. Notifications from the
 * rest of the app reach the list only between viewDidAppear and viewWillDisappear.
 */
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import type { Load } from '../../backend/requests/results.ts';
import { getDefaultDispatcher, isPhone } from '../../core/appMain.ts';
import { AppNotification, type PayloadOf } from '../../core/base/AppNotification.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { confirm, handleCritical, tell, waitUnderShield, type Outcome } from '../../ui/popups/messages.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { Items } from '../../items/requests/itemAnswers.ts';
import { repositories, services, utils } from '../../registries.ts';
import { QVTransferClubSearchViewController } from '../clubsearch/QVTransferClubSearchViewController.ts';
import { TradeListViewController } from '../lists/TradeListViewController.ts';
import { QVTransferListView } from './QVTransferListView.ts';
import { QVTransferSectionListViewModel, TransferSection } from './QVTransferSectionListViewModel.ts';

const { AVAILABLE, SOLD, UNSOLD } = TransferSection;
const { NEGATIVE, NEUTRAL } = UINotificationType;
const { ITEM_ACTIVATE, ITEM_CLEARSOLD, ITEM_DISCARD, ITEM_LIST, ITEM_MOVE } = AppNotification;
/**
 * These announce items that are gone, whose ids are enough to take them out without a request. The
 * changes below can also add items or move them between sections, so they load the whole pile
 * again.
 */
const departures = [ITEM_ACTIVATE, ITEM_CLEARSOLD, ITEM_DISCARD] as const;
const changes = [ITEM_LIST, ITEM_MOVE] as const;

/** What the user sells, and what can be done with all of it at once. */
export class QVTransferListViewController extends TradeListViewController<QVTransferSectionListViewModel> {
  /** Tells on tablets that the user wants to put something on the list. */
  readonly onSearchClub = new KXObservable();

  constructor() {
    super(new QVTransferSectionListViewModel(), ItemPile.TRANSFER);
  }

  protected override _getViewInstanceFromData(): QVTransferListView {
    return new QVTransferListView();
  }

  protected override _getTelemetryId(): string {
    return 'Transfer List - List View';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('nav.label.transferList');
  }

  /** On a phone too, items can come and go while the list shows: the user may have come back before the answer. */
  override viewDidAppear(): void {
    super.viewDidAppear();
    for (const name of departures) getDefaultDispatcher().addObserver(name, this, this.nItemsGone);
    for (const name of changes) getDefaultDispatcher().addObserver(name, this, this.refreshList);
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    for (const name of [...departures, ...changes]) getDefaultDispatcher().removeObserver(name, this);
  }

  override dealloc(): void {
    this.onSearchClub.dealloc();
    super.dealloc();
  }

  override refreshList(): Promise<void> {
    // Has to come first: a pile that still counts as fresh could be answered from the repository,
    // without what has changed on the back end.
    repositories.Item.setDirty(ItemPile.TRANSFER);
    return super.refreshList();
  }

  protected override _load(): Load<Items> {
    return services.Item.requestTransferItems();
  }

  protected override _onLoadFailed(failure: Outcome): void {
    // A critical failure has been dealt with by then, so neither a second message nor leaving the
    // screen may follow.
    if (handleCritical(failure)) return;
    tell(NEGATIVE, 'notification.transferList.failedToLoad');
    if (this.viewmodel.length === 0) this._leave(); // else it was to be cleared, which can be tried again
  }

  /** What the app knows of the auctions can be older than the screen. */
  protected override _showItems(items: readonly QVItemEntity[]): void {
    // Must be set before the base class fills the view model. An empty one means the first load,
    // after which the running auctions are asked for whatever their age; later loads leave fresh
    // data alone.
    this.viewmodel.refreshActiveTrades = this.viewmodel.length === 0;
    super._showItems(items);
  }

  protected override _updateSectionHeaders(): void {
    const { Localization, TransferMarket } = services;
    const { viewmodel } = this;
    const view = this.getView();
    // Relisting needs both something unsold and an open market, whereas sold items can be cleared
    // without regard to the market.
    const canRelist = viewmodel.hasUnsoldItems() && TransferMarket.isFeatureEnabledForUser();
    view.setAction(SOLD, Localization.localize('tradepile.label.clearsolditems'), viewmodel.hasSoldItems(), () =>
      this._act(() => this.clearSold()),
    );
    view.setAction(UNSOLD, Localization.localize('tradepile.button.relistall'), canRelist, () =>
      this._act(() => this.relistAll()),
    );
    const isFull = repositories.Item.isPileFull(ItemPile.TRANSFER);
    const addKey = isFull ? 'popup.error.tradetoken.SellItemTradePileFullTitle' : 'infopanel.label.addplayer';
    // This button stays visible when the pile is full; its label then gives the reason, and the
    // next step disables it.
    view.setAction(AVAILABLE, Localization.localize(addKey), true, () => this.addPlayer());
    view.getSection(AVAILABLE)?.toggleHeaderButtonEnabled(!isFull);
  }

  /** Clears what the user has seen. What was sold since the list came shows first. */
  private async clearSold(): Promise<void> {
    // Taken before the reload, which replaces the items in the view model. If two sold items were
    // seen and three come back, the third id is missing here, and nothing is cleared until the
    // user presses again.
    const seen = this.viewmodel.getSoldItems().map(({ id }) => id);
    repositories.Item.setDirty(ItemPile.TRANSFER);
    if (!(await this._requestItems(true))) return;
    if (this.viewmodel.getSoldItems().some(({ id }) => !seen.includes(id))) {
      this.getView().getSection(SOLD)?.getRootElement().scrollIntoView({ behavior: 'smooth' });
      tell(NEUTRAL, 'notification.transferList.moreSold');
      return;
    }
    await waitUnderShield(services.Item.clearSoldItems());
    void this.refreshList(); // what is cleared has left the list already, so the user can go on
  }

  private async relistAll(): Promise<void> {
    if (!(await confirm(utils.PopupManager.Confirmations.CONFIRM_RELIST_ALL))) return;
    const answer = await waitUnderShield(services.Item.relistExpiredAuctions());
    if (handleCritical(answer)) return;
    // The message for 403 takes precedence over the general one, which is left out if the user has
    // already been told. An ordinary failure still goes on to the reload, since the list may no
    // longer match the back end.
    if (answer.status === HttpStatusCode.FORBIDDEN) tell(NEGATIVE, 'popup.error.relistall.forbidden.message');
    else if (!answer.success && !answer.isExplained) tell(NEGATIVE, 'popup.error.relistall');
    await this.refreshList();
  }

  private addPlayer(): void {
    // On a tablet the search belongs beside the list, so the split view is told to show it. On a
    // phone it covers the list as the next screen.
    if (!isPhone()) {
      this.onSearchClub.notify();
      return;
    }
    const search = new QVTransferClubSearchViewController();
    search.init();
    this.getNavigationController()?.pushViewController(search, true);
  }

  /**
   * Serves all three departures, though typed after one of them, so the payload of each has to
   * carry itemIds.
   */
  private nItemsGone(_: object, _sender: object, { itemIds }: PayloadOf<typeof ITEM_DISCARD>): void {
    this.removeItemsById(itemIds);
  }
}
