/*
 * Shows the new items in up to three sections and lets the user place or sell those of a section
 * at once. The answer of the back end goes into the view model, from which renderView draws the
 * sections before it tells onDataChange. Most news about items only draws the list again, while a
 * single move or an arrival without names has the items asked for anew. The same happens after
 * each bulk action, whose work is done in pileActions. The dispatcher is observed from
 * viewDidAppear until the screen disappears or is released.
 */
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import type { QVSectionedItemListView } from '../../cards/lists/QVSectionedItemListView.ts';
import { getDefaultDispatcher, hasConnection, isPhone } from '../../core/appMain.ts';
import { AppNotification, type PayloadOf } from '../../core/base/AppNotification.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { handleCritical, tell, waitUnderShield } from '../../ui/popups/messages.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { controllers, repositories, services } from '../../registries.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { keepScrolling, restoreScrolling } from '../../ui/navigation/scrollPositions.ts';
import { moveItems, quickSell, sendToTransferList, storeDuplicates, swapDuplicates } from './pileActions.ts';
import { QVBulkActionPopupView, type BulkAction } from './QVBulkActionPopupView.ts';
import { QVBulkActionPopupViewController } from './QVBulkActionPopupViewController.ts';
import { QVUnassignedItemStatsDTO as Sale } from './QVUnassignedItemStatsDTO.ts';
import { QVUnassignedItemsView } from './QVUnassignedItemsView.ts';
import { QVUnassignedItemsViewModel, UnassignedSection } from './QVUnassignedItemsViewModel.ts';

const { ITEM_ACTIVATE, ITEM_DISCARD, ITEM_LIST, ITEM_MOVE, ITEM_REDEEM, UNASSIGNED_ITEM_ADDED } = AppNotification;
/**
 * Each of these has the list drawn again from the view model, without a request.
 */
const changesOfItems = [ITEM_ACTIVATE, ITEM_DISCARD, ITEM_LIST, ITEM_MOVE, ITEM_REDEEM] as const;
const { DUPLICATES, ITEMS, UNTRADABLEDUPLICATES } = UnassignedSection;
const { STORAGE_PILE_ENABLED } = QVServerSettingsRepository.KEY;
const { STORAGE, TRANSFER } = ItemPile;
const Action = QVBulkActionPopupView.Events;

const titles = {
  [ITEMS]: 'dock.label.items',
  [DUPLICATES]: 'dock.label.duplicates',
  [UNTRADABLEDUPLICATES]: 'dock.label.untradeableduplicates',
};

/** How the items of a section are called when something is done with all of them. */
const bulkTitles = {
  [ITEMS]: 'bulkAction.itemspopup.title',
  [DUPLICATES]: 'bulkAction.duplicatepopup.title',
  [UNTRADABLEDUPLICATES]: 'bulkAction.untradeableduplicatepopup.title',
};

/**
 * Free places as far as the cache knows, so the pile should have been asked for before. A pile for
 * 100 that holds 102 gives 0 and not -2.
 */
function countRoom(pile: ItemPile): number {
  const { Item } = repositories;
  return Math.max(0, Item.getPileSize(pile) - Item.numItemsInCache(pile));
}

/** The items that are new and wait for a place: in the club, on the market, in the storage, or sold at once. */
export class QVUnassignedItemsViewController extends KXViewController<QVUnassignedItemsView> {
  /** Tells that the list may have changed. */
  readonly onDataChange = new KXObservable();
  /** Tells on tablets that the user wants to see another item. */
  readonly onItemSelected = new KXObservable();
  /**
   * Read once, so a change of the setting shows only on the next screen. It has to stand above the
   * view model, as fields are set in this order.
   */
  private readonly hasStorage = services.Configuration.checkFeatureEnabled(STORAGE_PILE_ENABLED);
  private readonly viewmodel = new QVUnassignedItemsViewModel([], this.hasStorage);

  /** What is chosen for a section concerns no other. */
  private readonly bulkActions: Readonly<Record<BulkAction, (section: UnassignedSection) => Promise<void>>> = {
    // The view model picks the movable items itself, so the section isn't needed here.
    [Action.ITEMS_STORE_ALL_TAPPED]: () => moveItems(this.viewmodel.getMovableItems(), ItemPile.CLUB),
    [Action.ITEMS_SEND_ALL_TAPPED]: (section) => sendToTransferList(this.getTradeables(section)),
    // The whole section can be handed over, since Sale leaves out what can't be sold.
    [Action.ITEMS_SELL_ALL_TAPPED]: (section) => quickSell(new Sale(this.viewmodel.getSectionItems(section))),
    [Action.DUPLICATES_SEND_ALL_TAPPED]: (section) => sendToTransferList(this.getTradeables(section)),
    [Action.DUPLICATES_SELL_TRADEABLES_TAPPED]: (section) => quickSell(new Sale(this.getTradeables(section))),
    [Action.DUPLICATES_SELL_UNTRADEABLES_TAPPED]: (section) => quickSell(new Sale(this.getUntradeables(section))),
    // Works on the untradeable items, although the name of the event speaks of tradeables.
    [Action.DUPLICATES_SWAP_ALL_TRADEABLES]: (section) => swapDuplicates(this.getUntradeables(section)),
    [Action.DUPLICATES_STORE_ALL_UNTRADEABLES]: () => storeDuplicates(this.getStorableItems()),
  };

  initWithItems(items: readonly QVItemEntity[]): void {
    // Once the screen runs, its items come from the back end, and a second call must not replace
    // them.
    if (this.initialized) return;
    this.viewmodel.setItems(items);
    this.init();
  }

  protected override _getViewInstanceFromData(): QVUnassignedItemsView {
    return new QVUnassignedItemsView();
  }

  protected override _getTelemetryId(): string {
    return 'Unassigned Items - List View';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.assigncards');
  }

  getIterator(): QVUnassignedItemsViewModel {
    return this.viewmodel;
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const openActions = (): void => {
      // The bar shows only when a single section has items, so the first one is the one meant.
      const [section] = this.getFilledSections();
      if (section !== undefined) void this.openBulkActions(section);
    };
    this.getView().getBulkButton().addTarget(this, openActions, EventType.TAP);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    // ITEM_MOVE gets two observers: this one draws what the view model holds, and nItemMoved may
    // ask for the items anew.
    for (const name of changesOfItems) getDefaultDispatcher().addObserver(name, this, this.renderView);
    getDefaultDispatcher().addObserver(ITEM_MOVE, this, this.nItemMoved);
    getDefaultDispatcher().addObserver(UNASSIGNED_ITEM_ADDED, this, this.nItemAdded);
    services.User.requestCurrencies();
    // Asked for on each appearance, as items may have been placed on another screen in the
    // meantime.
    void this.getUnassignedItems();
  }

  override loadAnew(): void {
    void this.getUnassignedItems();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.stopObserving();
  }

  /** It may come while the screen shows, as when the user signs out. */
  override dealloc(): void {
    this.stopObserving();
    this.onDataChange.dealloc();
    this.onItemSelected.dealloc();
    this.viewmodel.dealloc();
    super.dealloc();
  }

  private stopObserving(): void {
    for (const name of [...changesOfItems, UNASSIGNED_ITEM_ADDED]) getDefaultDispatcher().removeObserver(name, this);
  }

  private async getUnassignedItems(): Promise<void> {
    const answer = await waitUnderShield(services.Item.requestUnassignedItems());
    // The user may have left while the request ran. The answer can be dropped, since the next
    // appearance asks again.
    if (!this.isViewDisplayed()) return;
    if (answer.success && answer.response) {
      this.viewmodel.setItems(answer.response.items);
      // Has to be done before rendering, because the header of the storage section reads its
      // numbers from the cache.
      await this.countStorage();
      this.renderView();
    } else if (!handleCritical(answer)) {
      // Items that are already there stay, and a toast tells that they couldn't be loaded. Only an
      // empty screen gets the message in the list. After a critical answer neither comes, as
      // handleCritical has dealt with it.
      if (this.viewmodel.length > 0) tell(UINotificationType.NEGATIVE, 'newitems.loaderror');
      else this.showEmptyMessage(false);
    }
  }

  /** The header of the duplicates that fit into the storage tells how full that is. */
  private async countStorage(): Promise<void> {
    // Without such items the header with the numbers doesn't show, so the request is spared.
    if (this.getStorableItems().length === 0) return;
    await waitUnderShield(services.Item.searchStorageItems(new QVSearchCriteriaDTO()));
  }

  private renderView(): void {
    const view = this.getView();
    // Kept before the sections are drawn and restored within the change, so the list is back in
    // its place before showLeaving goes on.
    keepScrolling(view);
    view.showLeaving(() => {
      this.renderSections();
      restoreScrolling(view);
    });
    const current = this.viewmodel.current();
    // On a phone the details are a screen of their own, so no row is marked there.
    if (current && !isPhone()) view.selectListRow(current.id);
    // Comes last, so that whoever listens finds the list and the current item up to date.
    this.onDataChange.notify();
  }

  private renderSections(): void {
    this.renderSection(ITEMS, (list) => this.offerQuickSale(list, ITEMS, 'Item'));
    this.renderSection(DUPLICATES, (list) => this.offerQuickSale(list, DUPLICATES, 'Duplicate'));
    this.renderSection(UNTRADABLEDUPLICATES, (list) => {
      // How many are in the storage, then how many fit. The order has to match the placeholders of
      // the text.
      const counts = [repositories.Item.numItemsInCache(STORAGE), repositories.Item.getPileSize(STORAGE)];
      list.setHeaderSubtitle(services.Localization.localize('dock.label.zdcStorageCounts', counts));
    });
    this.renderBar();
    // Has to follow the sections, because each of them takes the message away when it is rendered.
    // Without a connection an empty list isn't proof that there is nothing new.
    if (this.viewmodel.length === 0) this.showEmptyMessage(hasConnection());
  }

  /** Of several sections each has a button of its own for all of its items. */
  private renderSection(section: UnassignedSection, complete: (list: QVSectionedItemListView) => void): void {
    const items = this.viewmodel.getSectionItems(section);
    // Called without items too, so that a section that has just become empty is hidden.
    const list = this.getView().renderSection(items, section, (item) => this.eListRowSelected(item));
    if (items.length === 0) return;
    const { Localization } = services;
    const openActions = (): void => void this.openBulkActions(section);
    list.setActionHeader(
      Localization.localize(titles[section]),
      Localization.localize('unassigned.section.placeAll'),
      openActions,
    );
    // With one filled section the button in the bar does the same, so the header goes without.
    // Both depend on the other sections, which is why all are rendered on each change.
    list.toggleHeaderButton(this.getFilledSections().length > 1 && this.hasBulkActions(section));
    complete(list);
  }

  private renderBar(): void {
    const [section, ...others] = this.getFilledSections();
    // Without items the section is undefined and the bar stays hidden; with two filled sections
    // the headers have the buttons.
    const isOfUse = section !== undefined && others.length === 0 && this.hasBulkActions(section);
    this.getView().toggleBar(isOfUse);
    if (isOfUse) this.getView().getBulkButton().setText(services.Localization.localize('unassigned.section.placeAll'));
  }

  private getFilledSections(): readonly UnassignedSection[] {
    // The order is that on the screen, and the bar acts on the first.
    return [ITEMS, DUPLICATES, UNTRADABLEDUPLICATES].filter(
      (section) => this.viewmodel.getSectionItems(section).length > 0,
    );
  }

  /** What can only be collected has none. */
  private hasBulkActions(section: UnassignedSection): boolean {
    // An empty section has none either, as every is true for an empty list. A section with a
    // player and a token has them.
    return !this.viewmodel.getSectionItems(section).every((item) => item.isMiscItem());
  }

  private offerQuickSale(list: QVSectionedItemListView, section: UnassignedSection, kind: 'Item' | 'Duplicate'): void {
    const sale = new Sale(this.viewmodel.getSectionItems(section));
    if (sale.count === 0) {
      // The lists live on between renderings, so the footer of an earlier sale would stay.
      list.removeFooter();
      return;
    }
    const { Localization } = services;
    // One item gives 'unassigned.sectionFooter.quickSellItem' and three give
    // 'unassigned.sectionFooter.quickSellItems'.
    const key = `unassigned.sectionFooter.quickSell${kind}${sale.count === 1 ? '' : 's'}`;
    const price = Localization.localizeNumber(sale.value);
    // Sells exactly the items that were counted for this footer, as the sale was fixed when it was
    // drawn.
    list.setFooter(Localization.localizeCount(key, sale.count), price, () => void this.carryOut(quickSell(sale)));
  }

  /** Nobody should take an answer that didn't come for an empty list. */
  private showEmptyMessage(isKnown: boolean): void {
    const { Localization } = services;
    const [heading, description] = isKnown
      ? [Localization.localize('newitems.emptymessage'), Localization.localize('newitems.emptydescription')]
      : [Localization.localize('newitems.unavailable'), Localization.localize('error.checkconnection')];
    this.getView().renderEmptyView(heading, description);
  }

  private async openBulkActions(section: UnassignedSection): Promise<void> {
    // Has to be done before the actions are offered, as they depend on the free places.
    await this.countTransferList();
    const popup = new QVBulkActionPopupViewController();
    this.offerActions(popup.getView(), section);
    popup.onExit.observe(this, (_, action) => {
      // Closing the popup or leaving it by a key gives a result that is no action. Nothing is
      // found for it then, and nothing is done.
      const act = this.bulkActions[action as BulkAction];
      if (act) void this.carryOut(act(section));
    });
    gPopupClickShield.setActivePopup(popup);
  }

  /** Whether there is room on it, the app knows once it has seen the list. */
  private async countTransferList(): Promise<void> {
    // A list that is already known isn't asked for again, so the popup opens without delay.
    if (repositories.Item.isDirty(TRANSFER)) await waitUnderShield(services.Item.requestTransferItems());
  }

  private offerActions(view: QVBulkActionPopupView, section: UnassignedSection): void {
    view.setTitle(services.Localization.localize(bulkTitles[section]));
    const tradeables = this.getTradeables(section);
    const untradeables = this.getUntradeables(section);
    // The view gets both numbers to tell a full list from one with too little room: two items and
    // one free place can't be sent, but the list isn't full.
    const send = { count: tradeables.length, room: countRoom(TRANSFER) };
    if (section === ITEMS) {
      const sale = new Sale(this.viewmodel.getSectionItems(section));
      view.setupItemsPopup(this.viewmodel.getMovableItems().length > 0, send, sale);
    } else if (section === DUPLICATES) {
      // Some untradeable duplicates are here and not in the section for the storage, so this popup
      // needs a sale for each kind.
      view.setupDuplicatesPopup(send, untradeables.length > 0, new Sale(tradeables), new Sale(untradeables));
    } else {
      const store = { count: untradeables.length, room: countRoom(STORAGE) };
      view.setupUntradeableDuplicatesPopup(store, new Sale(untradeables));
    }
  }

  /** What can only be collected isn't for sale. */
  private getTradeables(section: UnassignedSection): readonly QVItemEntity[] {
    return this.viewmodel.getSectionItems(section).filter((item) => item.tradable && !item.isMiscItem());
  }

  /**
   * Doesn't look at whether an item can only be collected. For a sale that is no matter, as Sale
   * picks what can be sold.
   */
  private getUntradeables(section: UnassignedSection): readonly QVItemEntity[] {
    return this.viewmodel.getSectionItems(section).filter(({ tradable }) => !tradable);
  }

  private getStorableItems(): readonly QVItemEntity[] {
    // The section is empty when the view model finds nothing for the storage, and then the storage
    // isn't asked for.
    return this.viewmodel.getSectionItems(UNTRADABLEDUPLICATES);
  }

  private async carryOut(action: Promise<void>): Promise<void> {
    // The action is already running when it gets here. The items are asked for only once it is
    // done, else the answer could still hold what is about to leave. That happens after a refusal
    // too, as long as the promise doesn't reject.
    await action;
    if (this.isViewDisplayed()) await this.getUnassignedItems();
  }

  private eListRowSelected(item: QVItemEntity): void {
    const { viewmodel } = this;
    const index = viewmodel.indexOf(({ id }) => id === item.id);
    // On a tablet a tap on the current item changes nothing. On a phone it still has to open the
    // details.
    const isNew = index !== viewmodel.getIndex();
    if (isNew) viewmodel.setIndex(index);
    if (isPhone()) {
      const details = new controllers.QVItemDetailsViewController();
      // The details share the view model, so the index has to be set before, and they start with
      // the item that was tapped.
      details.initWithIterator(viewmodel);
      this.getNavigationController()?.pushViewController(details, true);
    } else if (isNew) {
      this.getView().selectListRow(item.id);
      this.onItemSelected.notify();
    }
  }

  /** The details beside the list take out only the item that they show, and the user may have gone on to another. */
  private nItemMoved(_: object, _sender: object, { itemIds }: PayloadOf<typeof ITEM_MOVE>): void {
    // Only a move of a single item counts: [7] asks anew if 7 is in the list, [7, 8] doesn't.
    // After a bulk action carryOut asks anyway, and a second request would be for nothing.
    const isLeft = this.viewmodel.values().some(({ id }) => itemIds.length === 1 && itemIds.includes(id));
    if (isLeft) void this.getUnassignedItems();
  }

  /** Whoever puts items there may name them; else they have to be asked for. */
  private nItemAdded(_: object, _sender: object, { items }: PayloadOf<typeof UNASSIGNED_ITEM_ADDED>): void {
    if (!items) {
      void this.getUnassignedItems();
      return;
    }
    // Items that are named go straight into the view model, without a request. The filter drops
    // whatever in the payload is no QVItemEntity.
    this.viewmodel.addNewItems(items.filter((item) => item instanceof QVItemEntity));
    this.renderView();
  }
}
