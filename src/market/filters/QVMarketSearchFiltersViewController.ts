/*
 * Runs the form of the market search, opened either with earlier criteria or for a slot of a
 * squad. Both ways end in initWithSearchCriteria, which fills the view model before init builds
 * and wires the view. After that each handler changes the view model and, except for prices, draws
 * the filters again from it. A search hands the criteria of the view model to a results screen and
 * stores a copy with the user for the next form. The squad context decides about the tabs, the
 * pinned item and the kind of results screen.
 */
import { QVBucketedItemSearchViewModel } from '../../cards/search/filters/QVBucketedItemSearchViewModel.ts';
import { SearchBucket } from '../../cards/search/filters/SearchBucket.ts';
import { ItemSearchFeature } from '../../cards/search/options/optionEnums.ts';
import { QVPinnedItemViewController } from '../../club/pinned/QVPinnedItemViewController.ts';
import { isPhone } from '../../core/appMain.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../items/search/searchEnums.ts';
import { services } from '../../registries.ts';
import type { QVSquadSlotEntity } from '../../squads/data/records/QVSquadSlotEntity.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { FilterBarSelection } from '../../ui/controls/tabs/KXFilterBarView.ts';
import { QVMarketSearchResultsSplitViewController } from '../results/QVMarketSearchResultsSplitViewController.ts';
import { QVMarketSearchResultsViewController } from '../results/QVMarketSearchResultsViewController.ts';
import type { QVSquadMarketSearchViewModel } from '../results/QVSquadMarketSearchViewModel.ts';
import { QVMarketSearchFiltersView } from './QVMarketSearchFiltersView.ts';
import type { SearchPrices } from './SearchPricesView.ts';

/** A search for someone who could play there. Of a player to plan with, it is for that very player. */
function createCriteria({ item, generalPositionName }: QVSquadSlotEntity): QVSearchCriteriaDTO {
  const criteria = new QVSearchCriteriaDTO();
  criteria.type = item.isManager() ? SearchType.STAFF : SearchType.PLAYER;
  // A slot without a general position leaves the default of the criteria in place. A slot for a CB
  // gives type PLAYER and position CB.
  criteria.position = generalPositionName || criteria.position;
  if (item.concept) criteria.maskedDefId = item.databaseId;
  return criteria;
}

/** Where the user says what he or she is looking for on the market. */
export class QVMarketSearchFiltersViewController extends KXViewController<QVMarketSearchFiltersView> {
  private readonly viewmodel = new QVBucketedItemSearchViewModel();
  /**
   * Set only by initWithSquadContext; undefined means an ordinary search.
   */
  private squadContext: QVSquadMarketSearchViewModel | undefined;
  /**
   * Created when the form first appears with a slot, and used again each time it comes back.
   */
  private pinnedItemController: QVPinnedItemViewController | undefined;

  initWithSearchCriteria(criteria: QVSearchCriteriaDTO): void {
    if (this.initialized) return;
    // A reset returns to these defaults, so they take the type and category the form is opened
    // with. A form opened for staff then stays with staff.
    const { defaultSearchCriteria } = this.viewmodel;
    defaultSearchCriteria.type = criteria.type;
    defaultSearchCriteria.category = criteria.category;
    this.viewmodel.searchFeature = ItemSearchFeature.MARKET;
    // The form works on criteria of its own from here on. keepSearch relies on that when it
    // removes the player from the kept ones alone.
    this.viewmodel.updateSearchCriteria(criteria);
    this.init();
  }

  /** The search is for a place in a squad, so its kind can't be changed. */
  initWithSquadContext(context: QVSquadMarketSearchViewModel): void {
    if (this.initialized) return;
    this.squadContext = context;
    // Must come before init, which reads it to decide whether to add the tabs.
    this.viewmodel.setCategoryTabVisible(false);
    const slot = context.getCurrentSlot();
    this.initWithSearchCriteria(slot ? createCriteria(slot) : new QVSearchCriteriaDTO());
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    const { searchCriteria } = this.viewmodel;
    // None of the tabs stands for ANY, so the form begins with players, before the active tab is
    // chosen below.
    if (searchCriteria.type === SearchType.ANY) searchCriteria.type = SearchType.PLAYER;
    // Repeated here for a form whose init is called directly, without criteria.
    this.viewmodel.searchFeature = ItemSearchFeature.MARKET;
    const view = this.getView();
    if (this.viewmodel.getCategoryTabVisible()) view.initTabMenuComponent();
    view.toggleClass('floating', !this.squadContext);
    // The tab is chosen before onTabTapped is attached, so opening the form can't run the handler
    // and change the search. The prices below follow the same order.
    view.getTabMenuComponent().setActiveTab(this.viewmodel.searchBucket);
    view.getTabMenuComponent().addTarget(this, this.onTabTapped, EventType.TAP);
    view.getFilters().onFilterChange.observe(this, this.onFilterChanged);
    view.getFilters().getPlayerNameSearch()?.addTarget(this, this.onPlayerNameChanged, EventType.CHANGE);
    view.getPrices().setPrices(searchCriteria);
    view.getPrices().addTarget(this, this.onPricesChanged, EventType.CHANGE);
    view.getResetButton().addTarget(this, this.onReset, EventType.TAP);
    view.getSearchButton().addTarget(this, this.onSearch, EventType.TAP);
  }

  protected override _getViewInstanceFromData(): QVMarketSearchFiltersView {
    return new QVMarketSearchFiltersView();
  }

  protected override _getTelemetryId(): string {
    return 'Transfer Market Search';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.search');
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    // Done at each appearance, not just in init, so the form shows the current criteria when the
    // user returns from the results.
    this.getView().setFilters(this.viewmodel);
    const slot = this.squadContext?.getCurrentSlot();
    if (slot) this.pin(slot);
  }

  override dealloc(): void {
    this.pinnedItemController?.dealloc();
    this.viewmodel.dealloc();
    super.dealloc();
  }

  /** Whoever has the place now can have changed. */
  private pin(slot: QVSquadSlotEntity): void {
    // A second controller would add a second pinned view, so the existing one only gets the new
    // slot.
    if (this.pinnedItemController) {
      this.pinnedItemController.setSlot(slot);
      return;
    }
    this.pinnedItemController = new QVPinnedItemViewController();
    this.pinnedItemController.initWithSlot(slot);
    this.addChildViewController(this.pinnedItemController);
    this.getView().appendPinnedItemView(this.pinnedItemController.getView());
  }

  private onTabTapped(_tabs: object, _event: string, { id }: FilterBarSelection): void {
    // The player goes before the bucket changes, since an id of a player makes no sense for other
    // kinds of items. A tap on the tab for players keeps the player.
    if (id !== SearchBucket.PLAYER) this.viewmodel.clearPlayerData();
    this.viewmodel.setSearchBucket(id as SearchBucket);
    this.getView().setFilters(this.viewmodel);
  }

  private onFilterChanged(
    _: object,
    ...change: Parameters<QVBucketedItemSearchViewModel['updateFromFilterChange']>
  ): void {
    this.viewmodel.updateFromFilterChange(...change);
    this.getView().setFilters(this.viewmodel);
  }

  private onPlayerNameChanged(): void {
    const player = this.getView().getFilters().getPlayerNameSearch()?.getSelected();
    if (player) this.viewmodel.setPlayerData(player);
    else this.viewmodel.clearPlayerData();
    this.getView().setFilters(this.viewmodel);
  }

  private onPricesChanged(_prices: object, _event: string, prices: SearchPrices): void {
    // The names of the prices are those of the criteria, such as maxBid, so they can be copied
    // over as they are. Nothing is drawn again, because the fields already show what was typed.
    Object.assign(this.viewmodel.searchCriteria, prices);
  }

  /** The next search begins anew too. */
  private onReset(): void {
    // The name and the prices are cleared by calls of their own, as setFilters covers neither
    // here. Without the last step, a new form would bring back the search just discarded.
    this.viewmodel.resetSearch();
    this.getView().getFilters().resetPlayerName();
    this.getView().setFilters(this.viewmodel);
    this.getView().getPrices().reset();
    services.User.getUser()?.marketSearchCriteria.reset();
  }

  /** The results go through their pages on the search itself, so that the form still shows it when the user comes back. */
  private onSearch(): void {
    if (this.getView().getFilters().asksBeforeSearch()) return;
    const { searchCriteria } = this.viewmodel;
    // Coming back from a later page would otherwise start the new search in the middle. It is set
    // before keepSearch, so the copy is made from a search at its beginning.
    searchCriteria.offset = 0;
    this.keepSearch();
    // The split screen is used only off the phone and without a squad; a search for a slot gets
    // the plain results on a tablet too.
    const Screen =
      isPhone() || this.squadContext ? QVMarketSearchResultsViewController : QVMarketSearchResultsSplitViewController;
    const results = new Screen();
    // The check for the method narrows the type, since the two screens differ in it. The context
    // is handed over before the results are initialized.
    if (this.squadContext && 'setSquadContext' in results) results.setSquadContext(this.squadContext);
    results.initWithSearchCriteria(searchCriteria);
    this.getNavigationController()?.pushViewController(results, true);
  }

  /** The next search goes on from here, but not with the same player. */
  private keepSearch(): void {
    const kept = services.User.getUser()?.marketSearchCriteria;
    // First the whole search is copied, then the player is removed from the copy. A search for one
    // player up to 4,000 leaves the 4,000 for the next form, while the present form still shows
    // both. Without a user nothing is kept.
    kept?.update(this.viewmodel.searchCriteria);
    if (kept) kept.maskedDefId = 0;
  }
}
