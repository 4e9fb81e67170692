import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import type { Load } from '../../backend/requests/results.ts';
import { getAppMain, getDefaultDispatcher, isPhone } from '../../core/appMain.ts';
import { AppNotification, type PayloadOf } from '../../core/base/AppNotification.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { handleCritical, tell, waitUnderShield, type Outcome } from '../../ui/popups/messages.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { Items } from '../../items/requests/itemAnswers.ts';
import { services } from '../../registries.ts';
import { TradeListViewController } from '../lists/TradeListViewController.ts';
import { QVWatchListView } from './QVWatchListView.ts';
import { QVWatchSectionListViewModel, WatchSection } from './QVWatchSectionListViewModel.ts';

const { AUCTION_CLOSE, ITEM_ACTIVATE, ITEM_BID, ITEM_DISCARD, ITEM_LIST, ITEM_MOVE, ITEM_UNWATCH, ITEM_WATCH } =
  AppNotification;
/** What tells that something has left the list. */
const departures = [ITEM_ACTIVATE, ITEM_DISCARD, ITEM_LIST, ITEM_MOVE] as const;
const { EXPIRED, WON } = WatchSection;
const { NEGATIVE, NEUTRAL } = UINotificationType;

/** The auctions that the user bids on or watches, and what has come of them. */
export class QVWatchListViewController extends TradeListViewController<QVWatchSectionListViewModel> {
  constructor() {
    super(new QVWatchSectionListViewModel(), ItemPile.INBOX);
  }

  protected override _getViewInstanceFromData(): QVWatchListView {
    return new QVWatchListView();
  }

  protected override _getTelemetryId(): string {
    return 'Transfer Targets - List View';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.watchlist');
  }

  override viewDidAppear(): void {
    this.forgetPurchases();
    super.viewDidAppear();
    getDefaultDispatcher().addObserver(ITEM_UNWATCH, this, this.nItemsUnwatched);
    getDefaultDispatcher().addObserver(AUCTION_CLOSE, this, this.refreshList);
    for (const name of [ITEM_BID, ITEM_WATCH] as const)
      getDefaultDispatcher().addObserver(name, this, this.nItemsWanted);
    for (const name of departures) getDefaultDispatcher().addObserver(name, this, this.nItemsGone);
  }

  override loadAnew(): void {
    this.forgetPurchases();
    super.loadAnew();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    for (const name of [AUCTION_CLOSE, ITEM_BID, ITEM_UNWATCH, ITEM_WATCH, ...departures]) {
      getDefaultDispatcher().removeObserver(name, this);
    }
  }

  protected override _load(): Load<Items> {
    return services.Item.requestWatchedItems();
  }

  protected override _onLoadFailed(failure: Outcome): void {
    tell(NEGATIVE, 'watchlist.loaderror');
    if (!handleCritical(failure)) this._leave();
  }

  /**
   * What was bought at once has gone to the new items. On a tablet it stays in the list as long as that shows, as the user may
   * want to put it away from the details beside it. The coins of bids that came to nothing are back.
   */
  protected override _showItems(items: readonly QVItemEntity[]): void {
    const isGone = ({ id }: QVItemEntity): boolean => !items.some((item) => item.id === id);
    super._showItems(isPhone() ? items : [...items, ...this.getPurchases().filter(isGone)]);
    if (this.viewmodel.hasExpiredAuctions()) services.User.requestCurrencies();
  }

  protected override _updateSectionHeaders(): void {
    const { Localization } = services;
    const { viewmodel } = this;
    const view = this.getView();
    const canSend = viewmodel.hasMovableWonItems();
    view.setAction(WON, Localization.localize('infopanel.label.alltoclub'), canSend, () =>
      this._act(() => this.sendToClub()),
    );
    const canClear = viewmodel.hasExpiredAuctions();
    view.setAction(EXPIRED, Localization.localize('button.label.clearexpired'), canClear, () =>
      this._act(() => this.clearExpired()),
    );
  }

  private getPurchases(): QVItemEntity[] {
    return this.viewmodel.values().filter((item) => item.getAuctionData().isBought());
  }

  private forgetPurchases(): void {
    this.viewmodel.removeItemsById(this.getPurchases().map(({ id }) => id));
  }

  private async sendToClub(): Promise<void> {
    const answer = await waitUnderShield(services.Item.move(this.viewmodel.getMovableWonItems(), ItemPile.CLUB));
    if (answer.success) {
      const count = answer.data?.itemIds.length ?? 0;
      if (count > 1) tell(NEUTRAL, 'notification.item.allToClub', [count], { count });
      else tell(NEUTRAL, 'notification.item.oneToClub');
      void this.refreshList(); // what was sent has left the list already, so the user can go on
    } else if (answer.isExplained) {
      void this.refreshList(); // it shows what has come of it
    } else {
      tell(NEGATIVE, 'notification.item.moveFailed');
      getAppMain().getNetworkErrorController().handleStatus(answer.status);
      this._leave();
    }
  }

  private async clearExpired(): Promise<void> {
    const answer = await waitUnderShield(services.Item.untarget(this.viewmodel.getExpiredAuctions()));
    if (answer.success || handleCritical(answer)) return; // what is cleared leaves the list by the notification of it
    if (answer.status === HttpStatusCode.UNKNOWN) void this.refreshList(); // it shows what has come of it
    else this._leave();
  }

  /** Where prices are compared beside the list, the user finds auctions that are new to it. */
  private nItemsWanted(_: object, _sender: object, { itemIds }: PayloadOf<typeof ITEM_BID>): void {
    const known = this.viewmodel.values().map(({ id }) => id);
    if (itemIds.every((id) => known.includes(id))) this._sortAnew();
    else void this.refreshList();
  }

  /** An auction that goes on stays in the details beside the list, where the user may want to watch it again. */
  private nItemsUnwatched(_: object, _sender: object, { itemIds }: PayloadOf<typeof ITEM_UNWATCH>): void {
    const ended = this.viewmodel.getExpiredAuctions().map(({ id }) => id);
    this.removeItemsById(itemIds.filter((id) => ended.includes(id)));
  }

  /** On a phone too, items can go while the list shows: the user may have come back before the answer. */
  private nItemsGone(_: object, _sender: object, { itemIds }: PayloadOf<typeof ITEM_DISCARD>): void {
    this.removeItemsById(itemIds);
  }
}
