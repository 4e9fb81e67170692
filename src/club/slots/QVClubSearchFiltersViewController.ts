/*
 * Collects filters, switches and a sort order into one set of criteria and opens the screen that
 * searches with them. It is initialised once, for a consumable, a squad or a challenge, and the
 * item concerned decides the kind of search and which filters are locked. User input goes into the
 * view model first, and the filters are then drawn from it. When the user steps to another place,
 * the position follows, and the rest of the search starts anew only if the kind of item changes.
 * The results screen works on the same criteria object, so what it changes there is found here on
 * return.
 */
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { SearchSortOrder, SearchSortType, SearchUntradeables } from '../../backend/wire/search.ts';
import { QVItemSearchViewModel } from '../../cards/search/filters/QVItemSearchViewModel.ts';
import { ItemSearchFeature, SearchSortID } from '../../cards/search/options/optionEnums.ts';
import type { QVZDCChallengeEntity } from '../../challenges/data/QVZDCChallengeEntity.ts';
import { hasConnection } from '../../core/appMain.ts';
import type { KXIterator } from '../../core/base/KXIterator.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { ZONE_NO_GK_VALUE } from '../../core/constants/appConstants.ts';
import { UISearchFilters, UISortOptionType } from '../../core/constants/interfaceEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchType } from '../../items/search/searchEnums.ts';
import { factories, services, utils } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import type { QVSquadSlotEntity } from '../../squads/data/records/QVSquadSlotEntity.ts';
import { findQuality } from '../../squads/builder/applyRequirements.ts';
import { renewSlots } from '../../squads/slot/slots.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { DropDownChange } from '../../ui/controls/dropdowns/QVDropDownControl.ts';
import type { ToggleChange } from '../../ui/controls/toggles/QVToggleControlGroupView.ts';
import { QVPinnedItemViewController } from '../pinned/QVPinnedItemViewController.ts';
import { QVClubSearchFiltersView } from '../search/QVClubSearchFiltersView.ts';
import { QVClubSearchResultsViewController } from '../search/QVClubSearchResultsViewController.ts';
import { applySearchOption, applySortOption } from '../search/searchOptions.ts';
import { QVSelectItemFromClubViewController } from './QVSelectItemFromClubViewController.ts';

const { CLUB, CONCEPT, STORAGE } = ItemSearchFeature;
const { EVOLUTION_STATUS, POSITION, RORODEZOV, TYPE } = UISearchFilters;
const { STORAGE_PILE_ENABLED, ZDC_ALLOW_UNTRADEABLE } = QVServerSettingsRepository.KEY;
/**
 * The value at which the evolution and RORODEZOV filters are held while players to plan with are
 * searched for.
 */
const ANY = -1;
const GOALKEEPER = 'GK';

/** The bench and the manager have no position. */
function getPosition({ generalPositionName }: QVSquadSlotEntity): string {
  return generalPositionName || SearchType.ANY;
}

/** Where the user says who is to fill a place of a squad, or whom a consumable is for. */
export class QVClubSearchFiltersViewController extends KXViewController<QVClubSearchFiltersView> {
  /** Tells that the user has gone on to another place of the squad. */
  readonly onItemChange = new KXObservable<[slot: QVSquadSlotEntity]>();
  /** Whether it lies over an item's details, beside which no row is selected. */
  displayAsDetails = false;
  /**
   * Holds the criteria being edited and the defaults that a reset returns to. Whatever must
   * survive a reset has to be written into both.
   */
  private readonly viewmodel = new QVItemSearchViewModel();
  /** Who holds the place now, or the consumable. */
  private item: QVItemEntity | undefined;
  private squad: QVSquadEntity | undefined;
  /**
   * Its presence alone makes this a search for a challenge, even when the challenge has no squad.
   */
  private challenge: QVZDCChallengeEntity | undefined;
  /** The places of the squad; the current one is to be filled. */
  private iterator: KXIterator<QVSquadSlotEntity> | undefined;
  /**
   * Has to be created before init() runs, since that is where its view is added to this one.
   */
  private pinnedItemVC: QVPinnedItemViewController | undefined;

  initWithItem(item: QVItemEntity): void {
    if (this.initialized) return;
    // Runs before init(), so the kind of search is settled by the time the switches and sort
    // orders are chosen from it.
    this.setItem(item);
    this.pinnedItemVC = new QVPinnedItemViewController();
    this.pinnedItemVC.initWithItem(item);
    this.init();
  }

  initWithSquad(squad: QVSquadEntity, iterator: KXIterator<QVSquadSlotEntity>): void {
    if (this.initialized) return;
    this.squad = squad;
    this.iterator = iterator;
    const slot = iterator.current();
    if (slot) {
      this.setItem(slot.item);
      this.setPosition(slot);
    }
    this.pinnedItemVC = new QVPinnedItemViewController();
    // The iterator is shared: when the user steps on in the pinned view, current() here gives the
    // new place too.
    this.pinnedItemVC.initWithIterator(iterator);
    this.pinnedItemVC.onItemChange.observe(this, this._eOnItemChange);
    this.init();
  }

  initWithZDCChallenge(challenge: QVZDCChallengeEntity, iterator: KXIterator<QVSquadSlotEntity>): void {
    if (this.initialized) return;
    // Has to be set before the squad is initialised, because init() already asks whether
    // untradeable items are allowed, and the answer depends on the challenge.
    this.challenge = challenge;
    this.getView().addClass('zdc');
    // Without a squad there is neither a place nor a pinned item, but the filters can still be
    // used.
    if (challenge.squad) this.initWithSquad(challenge.squad, iterator);
    else this.init();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    const view = this.getView();
    if (this.pinnedItemVC) {
      this.addChildViewController(this.pinnedItemVC);
      view.appendPinnedItemView(this.pinnedItemVC.getView());
    }
    this.setUpOptions();
    this.updateOvrRangeVisibility();
    view.onSearchModeChange.observe(this, this.onSearchModeChanged);
    view.onFilterChange.observe(this, this._eFilterChanged);
    view.getSearchButton().addTarget(this, this._eSearchSelected, EventType.TAP);
    view.getResetButton().addTarget(this, this.onResetSelected, EventType.TAP);
    // The field for a name may be missing from the view, hence the optional call.
    view.getPlayerNameSearch()?.addTarget(this, this.onPlayerNameChange, EventType.CHANGE);
    view.getSortOptions().addTarget(this, this.onSortToggleChanged, EventType.CHANGE);
    view.getSortDropDown().addTarget(this, this.onDropDownChanged, EventType.CHANGE);
  }

  protected override _getViewInstanceFromData(): QVClubSearchFiltersView {
    return new QVClubSearchFiltersView();
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.clubsearch');
  }

  /** Goes on from an earlier search. To be called after the screen is initialised. */
  setSearchCriteria(criteria: QVSearchCriteriaDTO): void {
    this.viewmodel.updateSearchCriteria(criteria);
  }

  /** Whoever comes back may have filled the place. */
  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(true, true);
    const { squad, viewmodel } = this;
    this.showSlot();
    // Paired with viewWillDisappear(), so the screen follows the squad only while it is shown.
    squad?.onDataUpdated.observe(this, this.showSlot); // a refused change is undone late
    viewmodel.updateSearchCriteria(viewmodel.searchCriteria); // a name that was searched for may be gone
    this.getView().setFilters(viewmodel);
    this.getView().toggleEvolutionStatusFilter(!this.isZdcSearch());
    // Has to come after the filters were drawn from the view model, so that the locked values and
    // the offered piles are what stands in the end.
    this.adaptFiltersToItem();
    this.pinnedItemVC?.viewDidAppear();
    services.Club.getStats(); // by the numbers the club knows when it can search without asking
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.squad?.onDataUpdated.unobserve(this);
  }

  override dealloc(): void {
    this.pinnedItemVC?.dealloc();
    this.onItemChange.dealloc();
    this.viewmodel.dealloc();
    super.dealloc();
  }

  /**
   * Fetches the place afresh from the squad, because the slot that the iterator held may be out of
   * date. For a consumable there is no iterator and nothing happens.
   */
  private showSlot(): void {
    const { iterator, squad } = this;
    if (iterator && squad) renewSlots(iterator, squad);
    const slot = iterator?.current();
    if (!slot) return;
    this.setItem(slot.item);
    this.pinnedItemVC?.setSlot(slot);
  }

  private isZdcSearch(): boolean {
    return this.challenge !== undefined;
  }

  /**
   * Decides both whether the switch is offered and whether a search is forced to leave such items
   * out, so the two can't contradict each other.
   */
  private areUntradeablesAllowed(): boolean {
    return !this.isZdcSearch() || services.Configuration.checkFeatureEnabled(ZDC_ALLOW_UNTRADEABLE);
  }

  private setUpOptions(): void {
    const { squad, viewmodel } = this;
    const { searchCriteria } = viewmodel;
    const { Item } = services;
    const view = this.getView();
    const includeFavoritesToggle = squad?.isZDC() === true && Item.isFavoritePlayersEnabled();
    // Without a squad, isActive() gives undefined and the switch for squad players is offered,
    // just as it is for a squad that is not active.
    view.setupSearchOptions({
      includeUntradeableToggle: this.areUntradeablesAllowed(),
      includeSquadPlayersToggle: !squad?.isActive(),
      includeLimitedUseToggle: searchCriteria.type === SearchType.PLAYER && !squad?.isZDC(),
      includeFavoritesToggle,
    });
    // There are three states: false leaves the favourites out, while null doesn't ask about them.
    // The switch below starts turned on to match the false.
    searchCriteria.isFavorite = includeFavoritesToggle ? false : null;
    if (includeFavoritesToggle) view.setupExcludeFavoritesToggle(true);
    this.offerSortOrders();
  }

  /** Managers have no rating to go by. */
  private offerSortOrders(): void {
    const { DataProvider } = factories;
    const isForStaff = this.viewmodel.searchCriteria.type === SearchType.STAFF;
    const usual = isForStaff ? SearchSortID.VALUE_DESC : SearchSortID.RATING_DESC;
    const view = this.getView();
    // The list comes first, since the default is then picked by its id from these options.
    view.setSortOptions(isForStaff ? DataProvider.getStaffSortTypeDP() : DataProvider.getSortTypeDP());
    // What is set as the default here is also what onResetSelected() goes back to.
    view.getSortDropDown().setDefaultIndexById(usual, true);
  }

  /** Answers whether another kind of item is wanted from now on. The search then starts anew. */
  private setItem(item: QVItemEntity): boolean {
    // Before the first item is set, the comparison gives undefined, so that item counts as a new
    // kind and fills the defaults.
    const isNewType = !this.item?.compareType(item);
    this.item = item;
    // Going from one player to another leaves the criteria alone, so the filters that the user has
    // set stay.
    if (!isNewType) return false;
    const { defaultSearchCriteria } = this.viewmodel;
    defaultSearchCriteria.type = SearchType.PLAYER;
    if (item.isManager() || item.isManagerConsumable()) {
      defaultSearchCriteria.type = SearchType.STAFF;
      defaultSearchCriteria.category = SearchCategory.MANAGER;
    } else if (item.isPlayerStyleModifier()) {
      defaultSearchCriteria.zone = ZONE_NO_GK_VALUE;
    } else if (item.isGKStyleModifier()) {
      defaultSearchCriteria.position = GOALKEEPER;
    }
    this.viewmodel.updateSearchCriteria(defaultSearchCriteria);
    // Before init() the controls are left alone, and setUpOptions() offers the orders later.
    // Afterwards the switches and the order have to be put back here, because the criteria have
    // just been.
    if (this.initialized) {
      this.getView().getSortOptions().reset();
      this.offerSortOrders();
    }
    return true;
  }

  /** A reset leads back to it too. */
  private setPosition(slot: QVSquadSlotEntity): void {
    const { searchCriteria, defaultSearchCriteria } = this.viewmodel;
    for (const criteria of [searchCriteria, defaultSearchCriteria]) criteria.position = getPosition(slot);
  }

  private adaptFiltersToItem(): void {
    const { item } = this;
    if (!item) return;
    const view = this.getView();
    if (item.isPlayer()) {
      // Storage is offered as a place to look only for a challenge, and only while the feature is
      // enabled.
      const withStorage = this.isZdcSearch() && services.Configuration.checkFeatureEnabled(STORAGE_PILE_ENABLED);
      view.setPileFilter(factories.DataProvider.getSearchPileDP(withStorage), this.viewmodel.searchFeature);
      // A brick in the place makes the whole form unusable.
      if (item.isCustomBrick()) view.setInteractionState(false);
    } else if (item.isManager() || item.isManagerConsumable()) {
      this.lockFilter(TYPE, SearchCategory.MANAGER);
    } else if (item.isGKStyleModifier()) {
      this.lockFilter(POSITION, GOALKEEPER);
    }
    view.togglePileFilter(item.isPlayer());
  }

  /**
   * Sets the default along with the value, so that the filter doesn't have a default other than
   * the one it is locked at.
   */
  private lockFilter(id: UISearchFilters, value: number | string): void {
    const view = this.getView();
    view.setFilterDefaultValue(id, value);
    view.setFilterValue(id, value);
    view.setFilterLock(id, true);
  }

  /** Players to plan with have no past, and what is in storage is in no squad. */
  private setSearchMode(mode: ItemSearchFeature): void {
    const { viewmodel } = this;
    const { searchCriteria } = viewmodel;
    const view = this.getView();
    viewmodel.searchFeature = mode;
    for (const id of [EVOLUTION_STATUS, RORODEZOV]) {
      // Leaving this mode unlocks both filters again but doesn't change their value.
      if (mode === CONCEPT) this.lockFilter(id, ANY);
      else view.setFilterLock(id, false);
    }
    const isInClub = mode !== CONCEPT && mode !== STORAGE;
    view.toggleUntradeableSlider(mode !== STORAGE);
    view.toggleExcludeSquadSlider(isInClub);
    view.toggleLimitedUseItems(isInClub);
    // The two switches are disabled in these modes, so what they had set would go on working
    // without the user being able to undo it. Limited use excluded in the club, for example,
    // becomes false on the change to storage.
    if (!isInClub) Object.assign(searchCriteria, { excludeDefIds: [], excludeLimitedUse: false });
    const isForUntradeables = searchCriteria.untradeables === SearchUntradeables.ONLY;
    // The switch for untradeable items is disabled in storage, so ONLY is taken back. EXCLUDE is
    // left as it is, since it doesn't come from the switch.
    if (mode === STORAGE && isForUntradeables) searchCriteria.untradeables = SearchUntradeables.DEFAULT;
    this.updateOvrRangeVisibility();
  }

  private updateOvrRangeVisibility(): void {
    const { searchCriteria, searchFeature } = this.viewmodel;
    this.getView().toggleOvrRange(searchCriteria.type, searchFeature);
  }

  private onSearchModeChanged(_: object, value: string): void {
    // A value that is no known mode is treated as a search in the club.
    this.setSearchMode(Object.values(ItemSearchFeature).find((feature) => feature === value) ?? CLUB);
  }

  private _eFilterChanged(_: object, ...change: Parameters<QVItemSearchViewModel['updateFromFilterChange']>): void {
    this.viewmodel.updateFromFilterChange(...change);
    // The filters are drawn again from the view model, so they show what it made of the change and
    // not just what was entered.
    this.getView().setFilters(this.viewmodel);
  }

  private onResetSelected(): void {
    const view = this.getView();
    // Comes first, because the filters are drawn from the criteria that it restores.
    this.viewmodel.resetSearch();
    view.resetPlayerName();
    view.setFilters(this.viewmodel);
    view.getSortOptions().reset();
    view.getSortDropDown().setIndex(view.getSortDropDown().getDefaultIndex());
    // The remembered search is cleared too, or the next one would begin with the filters just
    // reset.
    services.User.getUser()?.squadSearchCriteria.reset();
  }

  private async onSortToggleChanged(_view: object, _event: string, change: ToggleChange): Promise<void> {
    const { searchCriteria } = this.viewmodel;
    // Favourites are a matter of this form alone. The other switches are shared with other forms,
    // and the one for the squad may have to wait for a request.
    if (change.id === UISortOptionType.EXCLUDE_FAVORITES) searchCriteria.isFavorite = change.checked ? false : null;
    else await applySearchOption(this.viewmodel, change);
  }

  private onDropDownChanged(_control: object, _event: string, change: DropDownChange): void {
    applySortOption(this.viewmodel.searchCriteria, change);
  }

  private onPlayerNameChange(): void {
    const { viewmodel } = this;
    const player = this.getView().getPlayerNameSearch()?.getSelected();
    if (player) viewmodel.setPlayerData(player);
    else viewmodel.clearPlayerData();
    // Choosing or clearing a name changes the criteria, and the other filters have to show it.
    this.getView().setFilters(viewmodel);
  }

  private _eSearchSelected(): void {
    const { PopupManager } = utils;
    // When the view has something to ask first, this tap doesn't search.
    if (this.getView().asksBeforeSearch()) return;
    if (!hasConnection()) {
      PopupManager.showAlert(PopupManager.Alerts.NO_INTERNET_CONNECTION);
      return;
    }
    const { searchCriteria } = this.viewmodel;
    // The results screen advances the offset in this same object. After one answered request it
    // stands at 21, and without this line a second search would begin there and miss the first
    // items.
    searchCriteria.offset = 0;
    // Written at each search and not once at the start, since a reset or setSearchCriteria() may
    // have replaced the value in the meantime.
    if (!this.areUntradeablesAllowed()) searchCriteria.untradeables = SearchUntradeables.EXCLUDE;
    const consumable = this.item?.isConsumable() ? this.item : undefined;
    const screen = consumable ? this.createTargets(consumable) : this.createCandidates();
    // A search for whom to apply a consumable to is not remembered, as it says nothing about
    // filling a place.
    if (!consumable) this.rememberSearch(searchCriteria);
    this.getNavigationController()?.pushViewController(screen, true);
  }

  private createTargets(consumable: QVItemEntity): KXViewController {
    const screen = new QVClubSearchResultsViewController();
    // The consumable is handed over before the initialisation with the criteria, whose object is
    // shared and not copied here.
    screen.setConsumableToApply(consumable);
    screen.initWithSearchCriteria(this.viewmodel.searchCriteria);
    screen.displayAsDetails = this.displayAsDetails;
    return screen;
  }

  private createCandidates(): KXViewController {
    const { squad, challenge, iterator } = this;
    const { searchCriteria, searchFeature } = this.viewmodel;
    const slotIndex = iterator?.current()?.index ?? 0;
    const screen = new QVSelectItemFromClubViewController();
    screen.setClubSearchType(searchFeature);
    // The challenge is asked about first, because a challenge with a squad has set both fields,
    // and the squad alone would lose the challenge.
    if (challenge) screen.initWithCriteriaAndZDCChallenge(searchCriteria, challenge, slotIndex);
    else if (squad) screen.initWithCriteriaAndSquad(searchCriteria, squad, slotIndex);
    else screen.initWithSearchCriteria(searchCriteria);
    return screen;
  }

  /** The next search for someone to fill a place begins with the same filters. */
  private rememberSearch(criteria: QVSearchCriteriaDTO): void {
    const remembered = services.User.getUser()?.squadSearchCriteria;
    if (!remembered) return;
    // Has to be read before the update below overwrites it. If the challenge has a requirement on
    // quality, the level remembered earlier is kept, otherwise the current one is taken.
    const { level } = findQuality(this.challenge?.eligibilityRequirements ?? []) ? remembered : criteria;
    // Everything is taken over first and the exceptions are put back after it, so a new filter in
    // the criteria is remembered without a change here.
    remembered.update(criteria);
    Object.assign(remembered, {
      level, // what the challenge asks for says nothing about the next search
      defId: [],
      excludeDefIds: [],
      sort: SearchSortOrder.DESCENDING,
      sortBy: SearchSortType.VALUE,
      untradeables: SearchUntradeables.DEFAULT,
      excludeLimitedUse: false,
      academyOnly: false,
      isFavorite: null,
    });
  }

  private _eOnItemChange(_: object, entry: QVItemEntity | QVSquadSlotEntity): void {
    const slot = this.iterator?.current();
    // The pinned view may also tell of an item. Only a message about the current slot itself means
    // that the user has stepped on.
    if (!slot || slot !== entry) return;
    const isNewType = this.setItem(slot.item);
    this.setPosition(slot);
    // A new kind has put the criteria back to the defaults, so all filters are drawn again.
    // Otherwise the position is the one filter that changes, and the others stay untouched.
    if (isNewType) this.getView().setFilters(this.viewmodel);
    else this.getView().setFilterValue(POSITION, getPosition(slot));
    this.updateOvrRangeVisibility(); // managers have no rating
    this.adaptFiltersToItem();
    // Comes last, so that whoever listens finds the criteria and the view already at the new
    // place.
    this.onItemChange.notify(slot);
  }
}
