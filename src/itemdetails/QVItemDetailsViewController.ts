import { QVServerSettingsRepository } from '../backend/configuration/QVServerSettingsRepository.ts';
import { QVItemListViewModel } from '../cards/search/lists/QVItemListViewModel.ts';
import { getDefaultDispatcher, isPhone } from '../core/appMain.ts';
import { AppNotification, type ItemMovement, type PayloadOf } from '../core/base/AppNotification.ts';
import { KXObservable } from '../core/base/KXObservable.ts';
import type { KXIterator } from '../core/base/KXIterator.ts';
import { UIItemActionEvent } from '../core/constants/interfaceEnums.ts';
import { ItemPile } from '../items/enums/itemEnums.ts';
import type { QVAuctionEntity, QVAuctionOptions } from '../items/records/auctions/QVAuctionEntity.ts';
import type { QVItemEntity } from '../items/records/QVItemEntity.ts';
import { repositories, services } from '../registries.ts';
import { holdsTaps, holdTaps } from '../ui/base/presentation/holdTaps.ts';
import { dropSecondTap, REACTION_TIME } from '../ui/base/presentation/secondTaps.ts';
import { AuctionCountdown } from './AuctionCountdown.ts';
import { ItemNavigationFlows } from './flows/ItemNavigationFlows.ts';
import { QVQuickListPanelViewController } from './listing/QVQuickListPanelViewController.ts';
import type { ItemActionPanelView } from './panels/ItemActionPanelView.ts';
import type { ItemSituation } from './panels/ownItemActions.ts';
import { QVAuctionActionPanelView } from './panels/QVAuctionActionPanelView.ts';
import { QVDefaultActionPanelView } from './panels/QVDefaultActionPanelView.ts';
import { QVDiscardedItemActionPanelView } from './panels/QVDiscardedItemActionPanelView.ts';
import { QVDuplicateLoanActionPanelView } from './panels/QVDuplicateLoanActionPanelView.ts';
import { QVTransferActionPanelView } from './panels/QVTransferActionPanelView.ts';
import { QVItemDetailsView } from './QVItemDetailsView.ts';

type Flow = (item: QVItemEntity, event: UIItemActionEvent, payload: never) => Promise<void>;

const { ITEM_BID, ITEM_DISCARD, ITEM_LIST, ITEM_MOVE, ITEM_UNDO_DISCARD, ITEM_UNWATCH, ITEM_WATCH } = AppNotification;
const changesOfAuctions = [ITEM_BID, ITEM_UNWATCH, ITEM_WATCH] as const;
const { STORAGE, TRANSFER } = ItemPile;

function createPanel(item: QVItemEntity): ItemActionPanelView {
  const auction = item.getAuctionData();
  if (item.isRecoverable()) return new QVDiscardedItemActionPanelView();
  if (item.isDuplicateLoanPlayer()) return new QVDuplicateLoanActionPanelView();
  if (auction.isSelling() || auction.isSold()) return new QVTransferActionPanelView();
  const isOwn = !auction.isValid() || auction.isWon() || auction.tradeOwner;
  return isOwn ? new QVDefaultActionPanelView() : new QVAuctionActionPanelView();
}

/**
 * Shows the items of a list in full, one at a time, and lets the user do with each what can be done with it. The classes that
 * it stands on hold, from the bottom up, the list, rewards, the user's own items, the market and the ways to other screens.
 */
export class QVItemDetailsViewController extends ItemNavigationFlows {
  /** Tells that the user has gone on to another card of the list. */
  readonly onCardChange = new KXObservable();
  private readonly quickListPanel = new QVQuickListPanelViewController();
  private currentAuction: QVAuctionEntity | undefined;
  private readonly countdown = new AuctionCountdown((auction, seconds) => this.showAuction(auction, seconds));
  /** Whom the panel speaks of. */
  private panelItem: QVItemEntity | undefined;
  private priceComparisonEnabled = true;
  private panelSwiping = true;
  private followsAuctions = true;
  /** What the user has asked for and is not finished. */
  private readonly tasks = new Set<string>();

  /** What the panels' buttons stand for. */
  private readonly flows: Readonly<Partial<Record<UIItemActionEvent, Flow>>> = {
    [UIItemActionEvent.ACTIVATE]: this.onActivate,
    [UIItemActionEvent.APPLY_CONSUMABLE]: this.onApply,
    [UIItemActionEvent.APPLY_MANAGER_PRESET]: this.onApplyPreset,
    [UIItemActionEvent.BID]: this.onBid,
    [UIItemActionEvent.BIO]: this.onBioTap,
    [UIItemActionEvent.BUY]: this.onBuyNow,
    [UIItemActionEvent.CLEAR_LIST]: this.onClearList,
    [UIItemActionEvent.COMPARE]: this.onCompare,
    [UIItemActionEvent.DEACTIVATE]: this.onDeactivate,
    [UIItemActionEvent.DISCARD]: this.onDiscard,
    [UIItemActionEvent.FAVOURITE]: this.onFavourite,
    [UIItemActionEvent.RECOVER]: this.onRecover,
    [UIItemActionEvent.REDEEM]: this.onRedeem,
    [UIItemActionEvent.REMOVE_EVO_UPGRADE]: this.onRemoveEvoUpgrade,
    [UIItemActionEvent.SEND_TO_CLUB]: this.onMove,
    [UIItemActionEvent.SEND_TO_SQUAD]: this.onSendToSquad,
    [UIItemActionEvent.SEND_TO_STORAGE]: this.onMove,
    [UIItemActionEvent.SEND_TO_TRANSFERS]: this.onMove,
    [UIItemActionEvent.WATCH]: this.onWatch,
  };

  /** The screen before moves the same list. */
  initWithIterator(iterator: KXIterator<QVItemEntity>): void {
    if (this.initialized) return;
    this.viewmodel = iterator;
    this.init();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    this.getView().addTarget(this, this.eIndexChange, QVItemDetailsView.Event.INDEX_CHANGE);
    getDefaultDispatcher().addObserver(ITEM_DISCARD, this, this.nItemGone);
    getDefaultDispatcher().addObserver(ITEM_LIST, this, this.nItemListed);
    getDefaultDispatcher().addObserver(ITEM_MOVE, this, this.nItemMoved);
    getDefaultDispatcher().addObserver(ITEM_UNDO_DISCARD, this, this.nItemRecovered);
    for (const name of changesOfAuctions) getDefaultDispatcher().addObserver(name, this, this.nAuctionsChanged);
  }

  protected override _getViewInstanceFromData(): QVItemDetailsView {
    return new QVItemDetailsView();
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.detailView');
  }

  protected override _getTelemetryId(): string {
    return 'Item - Detail View';
  }

  /** Whether the market can be searched for the card of an auction. */
  enablePriceComparison(on: boolean): void {
    this.priceComparisonEnabled = on;
    if (!(this.panel instanceof QVAuctionActionPanelView)) return;
    this.panel.enablePriceComparison(on);
    this.refreshPanel();
  }

  /** Whether the form is open that puts the item on the market. */
  isListing(): boolean {
    return this.quickListPanel.getView().isOpen();
  }

  /** It counts from when the screen is next shown. */
  enableSwiping(on: boolean): void {
    this.panelSwiping = on;
  }

  /** A list that stands beside the details keeps its auctions up to date itself, also while another screen lies on these. */
  leaveAuctionsToList(): void {
    this.followsAuctions = false;
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getView().toggleCarouselSwiping(this.panelSwiping);
    this.refreshView();
    void this.complete();
  }

  override loadAnew(): void {
    void this.loadActiveSquad().then((squad) => {
      this.currentSquad = squad ?? this.currentSquad;
      if (this.isViewDisplayed()) this.refreshPanel();
    });
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.getView().resetItems();
    this.stopFollowing();
  }

  override dealloc(): void {
    for (const name of [ITEM_DISCARD, ITEM_LIST, ITEM_MOVE, ITEM_UNDO_DISCARD, ...changesOfAuctions]) {
      getDefaultDispatcher().removeObserver(name, this);
    }
    this.stopFollowing();
    this.viewmodel = undefined;
    this.panel?.dealloc();
    this.panel = undefined;
    this.panelItem = undefined;
    this.quickListPanel.dealloc();
    this.onCardChange.dealloc();
    this.itemActionController.dealloc();
    super.dealloc();
  }

  /** The list has another current item. */
  onIndexChange(): void {
    this.renderView();
  }

  /** The list shows another page. */
  onPageChange(): void {
    this.getView().resetItems();
  }

  override renderView(): void {
    if (!this.isViewDisplayed()) return;
    this.refreshView();
    this.renderPanel();
    this.checkStadiumSlot();
  }

  override refreshView(): void {
    if (this.isViewDisplayed()) this.getView().render(this.getViewIteratorItems(), this.getViewIteratorIndex());
  }

  override refreshPanel(): void {
    const item = this.viewmodel?.current();
    if (!item) return;
    this.panelItem = item;
    this.panel?.render(item, this.describeSituation(item));
  }

  /** What only the back end knows comes a little later than the cards. */
  private async complete(): Promise<void> {
    this.currentSquad = (await this.loadActiveSquad()) ?? this.currentSquad;
    if (!this.isViewDisplayed()) return;
    const item = this.viewmodel?.current();
    if (isPhone() && item?.isClubConsumable() && item.stackCount === 0) this.handleRemove([item.id]);
    this.renderPanel();
    this.checkStadiumSlot();
    this.leaveWhenEmpty();
    this.getFollowedList()?.startAuctionUpdates();
  }

  private renderPanel(): void {
    const item = this.viewmodel?.current();
    const former = item?.id === this.panelItem?.id ? this.panel : undefined;
    const hasFocus = this.panel?.getRootElement().contains(document.activeElement);
    const isHeld = !this.panel || holdsTaps(this.panel.getRootElement()); // the first one has just appeared
    this.panel?.dealloc();
    this.panel = undefined;
    this.followAuction(item?.getAuctionData());
    if (!item) return;
    const panel = createPanel(item);
    this.panel = panel;
    panel.init();
    if (panel instanceof QVAuctionActionPanelView) {
      panel.enablePriceComparison(this.priceComparisonEnabled);
      if (former instanceof QVAuctionActionPanelView) panel.keepBid(former);
    }
    for (const event of Object.keys(this.flows)) panel.addTarget(this, this.onPanelEvent, event);
    this.refreshPanel();
    if (panel instanceof QVDefaultActionPanelView && this.canList(item)) this.addQuickList(panel, item);
    else this.quickListPanel.close();
    this.getView().appendPanel(panel);
    if (isHeld) holdTaps(panel.getRootElement());
    if (hasFocus) this.getView().focusCard();
    this.countDown(item.getAuctionData());
  }

  /**
   * A tap counts once: those that come before its work has ended are dropped. So are those that come when the list has gone on
   * and the panel has not yet: a bid would go to another auction than the one that the user sees. And the second tap of a double
   * tap isn't meant for the next item, nor to take back what the first has done, or to do it again.
   */
  private async onPanelEvent(_panel: object, event: UIItemActionEvent, payload: never): Promise<void> {
    const item = this.viewmodel?.current();
    const task = `${event} ${item?.id}`;
    if (!item || item.id !== this.panelItem?.id || this.tasks.has(task)) return;
    this.tasks.add(task);
    dropSecondTap(); // other buttons may lie under the finger now
    try {
      await this.flows[event]?.call(this, item, event, payload);
    } finally {
      this.tasks.delete(task);
      if (!this.viewmodel?.values().includes(item)) dropSecondTap(REACTION_TIME); // the next one came by itself
    }
  }

  private onClearList(item: QVItemEntity): Promise<void> {
    return item.getAuctionData().isSold() ? this.onClearSold(item) : this.onCombineLoans(item);
  }

  private describeSituation(item: QVItemEntity): ItemSituation {
    const { squadContext, stadiumViewModel } = this;
    const slot = stadiumViewModel?.getCurrentSlot();
    return {
      squad: squadContext?.getSquad() ?? this.currentSquad,
      isActiveSquad: squadContext?.isActiveSquad() ?? true,
      isTransferListFull: repositories.Item.isPileFull(TRANSFER),
      isStorageFull: repositories.Item.isPileFull(STORAGE),
      stadiumSlot: slot && { holdsItem: stadiumViewModel?.getSlotItemId() === item.id, emptiable: slot.emptiable },
    };
  }

  /** Whether the user can put the item on the market from here. */
  private canList(item: QVItemEntity): boolean {
    const { PLATFORM_SPLIT_FOR_TRANSFER_MARKET } = QVServerSettingsRepository.KEY;
    const { isTransferListFull, stadiumSlot } = this.describeSituation(item);
    return (
      !services.Configuration.checkFeatureEnabled(PLATFORM_SPLIT_FOR_TRANSFER_MARKET) &&
      services.TransferMarket.isFeatureEnabledForUser() &&
      item.isValid() &&
      item.tradable &&
      !stadiumSlot?.holdsItem &&
      !item.isInjured() &&
      !item.isPlayerPickItem() &&
      (!isTransferListFull || item.pile === TRANSFER)
    );
  }

  private addQuickList(panel: QVDefaultActionPanelView, item: QVItemEntity): void {
    const { Localization } = services;
    const { quickListPanel } = this;
    quickListPanel.init();
    quickListPanel.setItem(item);
    const view = quickListPanel.getView();
    view.setTitle(
      item.getAuctionData().isExpired()
        ? Localization.localize('infopanel.label.relistitem')
        : Localization.localize('infopanel.label.quickList'),
    );
    panel.appendQuickList(view);
  }

  /** Saves the stadium once the user goes on from the item that was put into it. */
  private checkStadiumSlot(): void {
    const item = this.viewmodel?.current();
    const slot = this.stadiumViewModel?.getCurrentSlot();
    if (item && slot?.modified && slot.item.id !== item.id) services.MyStadium.saveStadium();
  }

  private eIndexChange(_view: object, _event: string, { index }: { index: number }): void {
    if (index === this.getViewIteratorIndex()) return;
    this.setViewIteratorIndex(index);
    this.renderPanel();
    this.onCardChange.notify();
  }

  private getFollowedList(): QVItemListViewModel | undefined {
    return this.followsAuctions && this.viewmodel instanceof QVItemListViewModel ? this.viewmodel : undefined;
  }

  private stopFollowing(): void {
    this.getFollowedList()?.stopAuctionUpdates();
    this.followAuction(undefined);
  }

  private followAuction(auction: QVAuctionEntity | undefined): void {
    this.countdown.stop();
    this.currentAuction?.onDataUpdated.unobserve(this);
    this.currentAuction = auction;
    auction?.onDataUpdated.observe(this, this.onTimedUpdate);
  }

  private onTimedUpdate(_: object, { bidState, currentBid, tradeState }: QVAuctionOptions): void {
    const { currentAuction: auction } = this;
    const panel = this.getAuctionPanel();
    if (!auction || !panel) return;
    if (auction.isWon() || auction.isExpired()) {
      this.renderView(); // it needs another panel
      return;
    }
    if (bidState !== undefined || currentBid !== undefined || tradeState !== undefined) {
      this.refreshView();
      this.refreshPanel();
    }
    if (!this.countDown(auction)) panel.onTimedUpdate(auction);
  }

  /** Answers whether the auction's time runs. */
  private countDown(auction: QVAuctionEntity): boolean {
    const isRunning = this.getAuctionPanel() !== undefined && auction.getSecondsRemaining() > 0;
    if (isRunning) this.countdown.start(auction);
    return isRunning;
  }

  private showAuction(auction: QVAuctionEntity, seconds: number): void {
    this.getAuctionPanel()?.onTimedUpdate(auction, seconds);
  }

  private getAuctionPanel(): QVAuctionActionPanelView | QVTransferActionPanelView | undefined {
    const { panel } = this;
    const isOnMarket = panel instanceof QVAuctionActionPanelView || panel instanceof QVTransferActionPanelView;
    return isOnMarket ? panel : undefined;
  }

  /** Who was sold on a console goes, too, once the app has heard of it. */
  private nItemGone(_: object, _sender: object, { itemIds }: PayloadOf<typeof ITEM_DISCARD>): void {
    const item = this.viewmodel?.current();
    if (item && !item.isClubConsumable() && itemIds.includes(item.id)) this.handleRemove([item.id]);
  }

  private nItemListed(_: object, _sender: object, { itemIds }: PayloadOf<typeof ITEM_LIST>): void {
    const item = this.viewmodel?.current();
    if (item && itemIds.includes(item.id)) this.renderView();
  }

  private nItemMoved(_: object, _sender: object, movement: ItemMovement): void {
    if (movement.itemIds.length === 1) this.handleItemMove(movement);
    else this.renderView();
  }

  /** Where prices are compared, the same auction has another record, and only that one knows what the user has done. */
  private nAuctionsChanged(_: object, _sender: object, { itemIds }: PayloadOf<typeof ITEM_BID>): void {
    for (const item of this.viewmodel?.values() ?? []) {
      if (itemIds.includes(item.id)) item.getAuctionData().setStale(true);
    }
  }

  private nItemRecovered(_: object, _sender: object, { itemIds }: PayloadOf<typeof ITEM_UNDO_DISCARD>): void {
    this.handleRemove(itemIds);
  }
}
