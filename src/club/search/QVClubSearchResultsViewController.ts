/*
 * Runs the list screen for a search of the club or the storage, and keeps its rows true to what
 * happens to the items meanwhile. The search object holds the criteria, the list and the progress
 * of loading, while the view gets just the items of the current page. Appearing, paging, a change
 * of sub-type and notifications about items lead to showPage, either at once or after an answer
 * has come. What waits for an answer checks that the screen still shows before it draws. Observers
 * are added when the screen appears and taken away when it disappears, so showItems has to catch
 * up on each return.
 */
import type { QVClubViewModel } from '../../cards/search/lists/QVClubViewModel.ts';
import { ItemSearchFeature } from '../../cards/search/options/optionEnums.ts';
import { getDefaultDispatcher, hasConnection, isPhone } from '../../core/appMain.ts';
import { AppNotification, type PayloadOf } from '../../core/base/AppNotification.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UIListEvent, UINotificationType, UIPaginationEvent } from '../../core/constants/interfaceEnums.ts';
import type { QVMyStadiumEntity } from '../../hub/stadium/QVMyStadiumEntity.ts';
import { handleCritical, showFailure, tell, waitUnderShield } from '../../ui/popups/messages.ts';
import type { StadiumContext } from '../../itemdetails/flows/ItemDetailsScreen.ts';
import type { ItemSubType } from '../../items/enums/ItemSubType.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchType } from '../../items/search/searchEnums.ts';
import { controllers, factories, repositories, services } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { DropDownChange } from '../../ui/controls/dropdowns/QVDropDownControl.ts';
import { QVPinnedItemViewController } from '../pinned/QVPinnedItemViewController.ts';
import { ClubItemSearch, type SearchAnswer } from './ClubItemSearch.ts';
import { describeSearch } from './describeSearch.ts';
import { QVClubSearchResultsView } from './QVClubSearchResultsView.ts';
import { QVMyClubSearchFiltersViewController } from './QVMyClubSearchFiltersViewController.ts';

/** The stadium, and the place in it for which the user chooses an item. */
export interface StadiumChoice extends StadiumContext {
  /**
   * Observed while the screen shows, so that a change of the stadium draws the page again.
   */
  readonly stadium: QVMyStadiumEntity;
}

interface RowEvent {
  readonly item: QVItemEntity;
}

const { ACADEMY_EVO_UPGRADE_REMOVED, ITEM_ACTIVATE, ITEM_APPLY, ITEM_DISCARD, ITEM_LIST, ITEM_MOVE, SQUAD_SAVE } =
  AppNotification;
const { BALL, CLUB_INFO, CONSUMABLES_DEVELOPMENT, CONSUMABLES_TRAINING, PLAYER, STADIUM, STAFF, VANITY } = SearchType;
/**
 * stopObserving goes through these names. A name observed in viewDidAppear has to stand here too,
 * or its handler would still be called after the screen has gone.
 */
const observedNames = [
  ACADEMY_EVO_UPGRADE_REMOVED,
  ITEM_ACTIVATE,
  ITEM_APPLY,
  ITEM_DISCARD,
  ITEM_LIST,
  ITEM_MOVE,
  SQUAD_SAVE,
];
const { NEGATIVE, NEUTRAL } = UINotificationType;

/**
 * For these the search button in the header stays hidden, even when there are rows.
 */
const typesWithoutFilters: readonly SearchType[] = [CONSUMABLES_DEVELOPMENT, CONSUMABLES_TRAINING];
/** The screen before has chosen what to search for. */
const typesChosenBefore: readonly SearchType[] = [CLUB_INFO, BALL, STADIUM, VANITY];

/**
 * What a search of the club or the storage has found, page by page. Here the user also finds someone to use a consumable on,
 * and something to put into a place of the stadium.
 */
export class QVClubSearchResultsViewController extends KXViewController<QVClubSearchResultsView> {
  /** Tells that another page shows, or the same one anew. */
  readonly onDataChange = new KXObservable();
  /** Tells on tablets that the user wants to see another item. */
  readonly onItemSelected = new KXObservable();
  /** Whether it lies over an item's details, beside which no row is selected. */
  displayAsDetails = false;
  /**
   * Its list is also given to the details and to the filters. An index moved by the details, or a
   * list emptied by the filters, is therefore found here on return.
   */
  private readonly search = new ClubItemSearch();
  /**
   * While it is set, rows offer an action instead of a tap, and the pinned item stands in for the
   * header with the kind.
   */
  private consumableItem: QVItemEntity | undefined;
  private pinnedItemController: QVPinnedItemViewController | undefined;
  private stadiumViewModel: StadiumChoice | undefined;

  /**
   * The criteria have to be there before init, which reads their sub-types. A second call changes
   * nothing, so a running screen keeps its search.
   */
  initWithSearchCriteria(criteria: QVSearchCriteriaDTO): void {
    if (this.initialized) return;
    this.search.criteria = criteria;
    this.init();
  }

  /**
   * The guard keeps a repeated call from adding the sub-types, the pinned item and the targets
   * twice.
   */
  override init(): void {
    if (this.initialized) return;
    super.init();
    this.offerSubTypes();
    if (this.consumableItem) this.pin(this.consumableItem);
    const view = this.getView();
    view.onSearch.observe(this, this.onSearch);
    view.addTarget(this, this.eRowSelected, UIListEvent.ROW_SELECT);
    view.addTarget(this, this.eRowAction, UIListEvent.ROW_ACTION);
    view.addTarget(this, this.eNextPage, UIPaginationEvent.NEXT);
    view.addTarget(this, this.ePreviousPage, UIPaginationEvent.PREVIOUS);
  }

  protected override _getViewInstanceFromData(): QVClubSearchResultsView {
    return new QVClubSearchResultsView();
  }

  /**
   * Players give "Club - Players - List View". A search whose description has no page, such as one
   * for ANY, gives undefined.
   */
  protected override _getTelemetryId(): string | undefined {
    const { page } = describeSearch(this.search.criteria);
    return page && `Club - ${page} - List View`;
  }

  /**
   * The storage takes precedence over a consumable, and a consumable over the title that belongs
   * to the criteria.
   */
  override getNavigationTitle(): string {
    const { Localization } = services;
    if (this.search.feature === ItemSearchFeature.STORAGE) return Localization.localize('navbar.label.storage');
    if (this.consumableItem) return Localization.localize('panel.applyitem.button');
    return Localization.localize(describeSearch(this.search.criteria).titleKey);
  }

  /** In the club or, for players, in the storage. */
  setClubSearchType(feature: ItemSearchFeature): void {
    this.search.feature = feature;
  }

  /** The screen is to find someone to use it on. To be called before the screen is initialised. */
  setConsumableToApply(item: QVItemEntity): void {
    // init pins the item once, whereas showRows reads this field on each drawing. Set later, it
    // would bring the actions without the pinned item above them.
    this.consumableItem = item;
  }

  /**
   * To be set before the screen appears, since viewDidAppear is where the stadium begins to be
   * observed.
   */
  setStadiumViewModel(model: StadiumChoice): void {
    this.stadiumViewModel = model;
  }

  setActiveSquadData(squad: QVSquadEntity): void {
    this.getView().setActiveSquadData(squad);
  }

  getIterator(): QVClubViewModel {
    return this.search.list;
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    const dispatcher = getDefaultDispatcher();
    // Here the handler removes nothing by id. It is enough to drop emptied consumables and draw
    // again.
    for (const name of [ITEM_ACTIVATE, ITEM_APPLY]) dispatcher.addObserver(name, this, this.refreshList);
    for (const name of [ITEM_DISCARD, ITEM_LIST, ITEM_MOVE]) dispatcher.addObserver(name, this, this.nItemsGone);
    dispatcher.addObserver(SQUAD_SAVE, this, this.nSquadSaved);
    dispatcher.addObserver(ACADEMY_EVO_UPGRADE_REMOVED, this, this.nEvolutionRemoved);
    this.stadiumViewModel?.stadium.onDataUpdated.observe(this, this.showPage);
    // Not awaited, because appearing must not wait for the answers. showItems checks for itself
    // whether the screen still shows.
    void this.showItems();
  }

  /** Who opened a player meanwhile would lose the list behind the details, and the details with it. */
  override async loadAnew(): Promise<void> {
    await waitUnderShield(this.reload());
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
    this.pinnedItemController?.dealloc();
    // The list belongs to this screen, although the details and the filters work on it too. It
    // ends here and not with them.
    this.search.list.dealloc();
    super.dealloc();
  }

  /**
   * The counterpart of viewDidAppear. It runs when the screen disappears and again in dealloc,
   * which may come without the former.
   */
  private stopObserving(): void {
    for (const name of observedNames) getDefaultDispatcher().removeObserver(name, this);
    this.stadiumViewModel?.stadium.onDataUpdated.unobserve(this);
  }

  private async reload(): Promise<void> {
    // Squad and items are fetched side by side. The outcome of the renewal is not looked at here:
    // the page is drawn from whatever the list then holds.
    await Promise.all([this.markSquad(), this.search.renew()]);
    if (this.isViewDisplayed()) this.showPage();
  }

  /** Follows what has become of the items. */
  private async refreshList(): Promise<void> {
    const { search } = this;
    // Emptied stacks go first, so that neither the page nor the question whether items are lacking
    // still counts them.
    search.list.removeEmptyConsumables();
    this.showPage();
    // The rows that are left show at once, and those that move up from the server follow when they
    // arrive.
    if (search.list.shouldRequestItems()) await this.showAnswer(search.continue());
  }

  /** The squad and the items are asked for together, and the rows show once both are there. */
  private async showItems(): Promise<void> {
    const { criteria } = this.search;
    // The search starts before the squad is waited for, so the two requests overlap. It has to be
    // asked here whether the list is up to date, as a search emptied by the filters must begin
    // anew.
    const answer = this.search.isUpToDate() ? undefined : this.searchAnew();
    // The squad is asked for with players and staff. Other types go on without this wait.
    if (criteria.type === PLAYER || criteria.type === STAFF) await this.markSquad();
    // The user may have left during the wait. Drawing or leaving the screen from here would then
    // disturb another one.
    if (!this.isViewDisplayed()) return;
    if (!this.consumableItem) this.getView().setItemTypeHeader(describeSearch(criteria, this.search.subtype).kind);
    // Three cases: a search just begun is waited for, an outdated list is loaded anew if there is
    // a connection, and otherwise the known rows are shown without the items that have gone. An
    // outdated list thus still shows while offline.
    if (answer) {
      await this.showAnswer(answer);
    } else if (this.search.isOutdated() && hasConnection()) {
      await this.loadAnew();
    } else {
      this.search.removeGoneItems();
      this.showPage();
    }
  }

  private async markSquad(): Promise<void> {
    const { success, data } = await resultOf(services.Squad.requestSquadByType('active'));
    // Without a squad the list still appears, and the view keeps the squad data it had. No message
    // is shown for this.
    if (success && data?.squad) this.setActiveSquadData(data.squad);
  }

  private searchAnew(): Promise<SearchAnswer> {
    // Clears the old rows before the request, so that they do not stand under a new choice while
    // it loads.
    this.getView().clearItems();
    return this.search.start();
  }

  /**
   * Serves the first items as well as further ones, so a failed next page also leads back to the
   * screen before.
   */
  private async showAnswer(request: Promise<SearchAnswer>): Promise<void> {
    const answer = await request;
    if (!this.isViewDisplayed()) return;
    if (answer.success) {
      this.showPage();
    } else if (!handleCritical(answer)) {
      // The storage shows the failure itself, the club a fixed message. A critical failure has
      // been dealt with by handleCritical and does not come here.
      if (this.search.isInStorage()) showFailure(answer);
      else tell(NEGATIVE, 'notification.club.failedToLoad');
      this.getNavigationController()?.popViewController(true);
    }
  }

  private showPage(): void {
    const { list, criteria } = this.search;
    const view = this.getView();
    const items = list.getPageItems();
    if (items.length > 0) this.showRows(items);
    else view.setEmptyListMessage(!this.stadiumViewModel && criteria.isModified(true));
    // Who chooses for the stadium cannot change the search, and neither can who looks at the two
    // kinds of consumables without filters. The button also needs rows: for an empty player search
    // it is hidden.
    const hasFilters = !this.stadiumViewModel && !typesWithoutFilters.includes(criteria.type);
    view.toggleHeaderSearchBtn(items.length > 0 && hasFilters);
    view.setPaginationState(list.hasPreviousPage(), list.hasNextPage());
    // Paging switches the inertia off so that the old movement does not carry on into the new
    // page. Here it comes back, once the rows are in place.
    view.setScrollInertia(true);
    this.pinnedItemController?.refresh();
    // Comes last, so that listeners find the view and the list in agreement.
    this.onDataChange.notify();
  }

  private showRows(items: readonly QVItemEntity[]): void {
    const view = this.getView();
    const { consumableItem } = this;
    view.setItems(items, this.stadiumViewModel?.getSlotItemId());
    if (consumableItem) {
      view.setRowActionCallback();
      // One answer for each row, in the order of the items: if the consumable suits the first and
      // third of three, this is true, false, true.
      view.setActionableStates(items.map((item) => consumableItem.canApplyTo(item)));
    } else {
      view.setRowTapCallback();
    }
    const current = this.search.list.current();
    // A phone opens the details on a screen of their own, so no row is marked there.
    if (current && !isPhone() && !this.displayAsDetails) view.selectListRow(current.id);
  }

  private offerSubTypes(): void {
    const { subtypes } = this.search.criteria;
    const view = this.getView();
    view.toggleSubTypesOptions(subtypes.length > 1);
    if (subtypes.length < 2) return;
    // The first sub-type is set before the first search, which then matches what describeSearch
    // names when nothing else is chosen.
    this.search.subtype = subtypes[0];
    view.setSubTypesOptions(factories.DataProvider.getDynamicSubTypesDP(subtypes));
    // Listening begins after the options are in, so that filling the drop-down does not count as a
    // choice by the user.
    view.getSubTypesDropDown().addTarget(this, this.eSubTypeChanged, EventType.CHANGE);
  }

  private pin(item: QVItemEntity): void {
    const pinned = new QVPinnedItemViewController();
    pinned.initWithItem(item);
    this.addChildViewController(pinned);
    this.getView().appendPinnedItemView(pinned.getView());
    this.getView().setPinnedItemData(item);
    // Kept so that showPage can refresh it and dealloc can release it.
    this.pinnedItemController = pinned;
  }

  private onSearch(): void {
    const { criteria, feature, list } = this.search;
    const stack = this.getNavigationController();
    // With a consumable, or a type chosen on the screen before, changing the search means going
    // back there.
    if (this.consumableItem || typesChosenBefore.includes(criteria.type)) {
      stack?.popViewController(true);
      return;
    }
    // Has to come before the filters take over the criteria in initWithSearchCriteria.
    if (criteria.type === STAFF) criteria.category = SearchCategory.MANAGER;
    const filters = new QVMyClubSearchFiltersViewController();
    filters.initWithSearchCriteria(criteria);
    filters.setSearchResultViewModel(list);
    filters.setSearchFeature(feature);
    stack?.pushViewController(filters, true);
  }

  private eRowSelected(_view: object, _event: string, { item }: RowEvent): void {
    const { list } = this.search;
    // The event brings an item and no position, so its place is looked up by id and compared with
    // the list's index.
    const index = list.indexOf(({ id }) => id === item.id);
    const isNew = index !== list.getIndex();
    if (isNew) list.setIndex(index);
    // A phone opens the details even for the item that is current already. A tablet reacts to a
    // change alone, so tapping the same row twice tells listeners once.
    if (isPhone()) {
      this.openDetails();
    } else if (isNew) {
      this.getView().selectListRow(item.id);
      this.onItemSelected.notify();
    }
  }

  private openDetails(): void {
    const details = new controllers.QVItemDetailsViewController();
    if (this.stadiumViewModel) details.setStadiumViewModel(this.stadiumViewModel);
    // The details start at the index that eRowSelected has just set, and move through this same
    // list.
    details.initWithIterator(this.search.list);
    this.getNavigationController()?.pushViewController(details, true);
  }

  private async eRowAction(_view: object, _event: string, { item }: RowEvent): Promise<void> {
    const { consumableItem } = this;
    if (!consumableItem) return;
    const answer = await waitUnderShield(services.Item.applyTo(consumableItem, item));
    // After a critical failure the screen is not left from here. Success and ordinary failure both
    // go on to leaveConsumable.
    if (handleCritical(answer)) return;
    if (answer.success) tell(NEUTRAL, 'notification.item.appliedConsumable');
    else if (!answer.isExplained) tell(NEGATIVE, 'notification.item.unableToApplyConsumable');
    this.leaveConsumable();
  }

  /** Back to the consumable's details or, while there are new items to look after, to the list before. */
  private leaveConsumable(): void {
    const stack = this.getNavigationController();
    // With unassigned items the target lies three screens back, otherwise two. On a tablet, or
    // when the stack is not that deep, the way leads to the root.
    const depth = repositories.Item.getUnassignedItems().length > 0 ? 3 : 2;
    const target = isPhone() ? stack?.getPreviousController(depth) : undefined;
    if (target) stack?.popToViewController(target, true);
    else stack?.popToRootViewController(true);
  }

  private async eNextPage(): Promise<void> {
    const { search } = this;
    this.getView().setScrollInertia(false);
    // The step comes before the question, since it is the new page that may lack items.
    search.list.nextPage();
    if (search.list.shouldRequestItems()) await this.showAnswer(search.continue());
    else this.showPage();
  }

  /**
   * Asks the server for nothing, unlike eNextPage: the pages before have been passed already.
   */
  private ePreviousPage(): void {
    this.getView().setScrollInertia(false);
    this.search.list.previousPage();
    this.showPage();
  }

  private async eSubTypeChanged(_control: object, _event: string, { id }: DropDownChange): Promise<void> {
    // Has to be set before searchAnew, which starts the search with it. The id is a sub-type
    // because the options were made from the sub-types of the criteria.
    this.search.subtype = id as ItemSubType;
    this.getView().setItemTypeHeader(this.search.subtype);
    await this.showAnswer(this.searchAnew());
  }

  /** What was taken out of a stack can bear the id of the stack, which stays until it is empty. */
  private nItemsGone(_: object, _sender: object, { itemIds }: PayloadOf<typeof ITEM_LIST>): void {
    // If the ids 5 and 7 are told, 5 being a player and 7 a stack of consumables, 5 is removed
    // here. Stack 7 is left to refreshList, which drops it once it is empty.
    const gone = this.search.list.values().filter((item) => itemIds.includes(item.id) && !item.isClubConsumable());
    this.search.removeItems(gone.map(({ id }) => id));
    void this.refreshList();
  }

  private nSquadSaved(_: object, _sender: object, { squad }: PayloadOf<typeof SQUAD_SAVE>): void {
    this.setActiveSquadData(squad);
    void this.refreshList();
  }

  /** A player without any evolution left is no longer in the club. */
  private nEvolutionRemoved(
    _: object,
    _sender: object,
    { item, lastEvoRemoved }: PayloadOf<typeof ACADEMY_EVO_UPGRADE_REMOVED>,
  ): void {
    // While other evolutions remain the player keeps his row, which is just drawn again.
    if (lastEvoRemoved) this.search.removeItems([item.id]);
    void this.refreshList();
  }
}
