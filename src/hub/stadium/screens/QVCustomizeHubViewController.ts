/*
 * Lets the user dress the club: it shows a search form while the view model's area is NONE, and
 * the slots of the chosen area otherwise. Each appearance loads the stadium into a new
 * `viewmodel`, and a tab then sets the area that decides what is drawn. A tapped slot is marked in
 * that view model before the results open with it, so that a pick can go into the slot. The form's
 * events write to `searchViewModel`, which lives as long as the controller and so keeps the user's
 * choices across visits to the results.
 */
import { MyStadiumSlotCategory } from '../../../backend/wire/stadium.ts';
import { QVItemSearchViewModel } from '../../../cards/search/filters/QVItemSearchViewModel.ts';
import { createSearchResults } from '../../../club/search/createSearchResults.ts';
import { applySearchOption, applySortOption } from '../../../club/search/searchOptions.ts';
import { UINotificationType, UISearchFilters } from '../../../core/constants/interfaceEnums.ts';
import { tell, waitUnderShield } from '../../../ui/popups/messages.ts';
import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import { ItemType, UIThemeVariation } from '../../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../../items/enums/ItemSubType.ts';
import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../../items/search/QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchCategoryGroup, SearchType } from '../../../items/search/searchEnums.ts';
import { services } from '../../../registries.ts';
import { KXViewController } from '../../../ui/base/KXViewController.ts';
import type { DropDownChange } from '../../../ui/controls/dropdowns/QVDropDownControl.ts';
import type { FilterBarSelection } from '../../../ui/controls/tabs/KXFilterBarView.ts';
import type { ToggleChange } from '../../../ui/controls/toggles/QVToggleControlGroupView.ts';
import type { QVMyStadiumSlotEntity } from '../QVMyStadiumSlotEntity.ts';
import type { SlotSelection } from './QVCustomSlotListView.ts';
import { QVCustomizeHubView, type FilterChange } from './QVCustomizeHubView.ts';
import { QVImageListView } from './QVImageListView.ts';
import { QVMyStadiumViewModel } from './QVMyStadiumViewModel.ts';

const { Events } = QVCustomizeHubView;

/** Where the club's own items are found. Everything else is a cosmetic. */
const searchesOfClubItems: ReadonlyMap<
  ItemSubType | undefined,
  Pick<QVSearchCriteriaDTO, 'type' | 'category'>
> = new Map([
  [ItemSubType.BADGE, { type: SearchType.CLUB_INFO, category: SearchCategory.BADGE }],
  [ItemSubType.BALL, { type: SearchType.BALL, category: SearchCategory.BALL }],
  [ItemSubType.KIT, { type: SearchType.CLUB_INFO, category: SearchCategory.KIT }],
  [ItemSubType.STADIUM, { type: SearchType.STADIUM, category: SearchCategory.STADIUM }],
]);

/**
 * The first valid subtype alone decides where to look. A slot for kits gives CLUB_INFO and KIT
 * without subtypes; a slot for three kinds of tifo isn't in the map, so it gives VANITY with all
 * three listed. A slot without valid subtypes falls to VANITY as well, with an empty list.
 */
function createCriteria({ validSubTypes }: QVMyStadiumSlotEntity): QVSearchCriteriaDTO {
  const search = searchesOfClubItems.get(validSubTypes[0]);
  const { type, category } = search ?? { type: SearchType.VANITY, category: SearchCategory.VANITY };
  const criteria = Object.assign(new QVSearchCriteriaDTO(), { type, category });
  // Copied, so that refining the search can't change what the slot accepts.
  if (!search) criteria.subtypes = [...validSubTypes];
  return criteria;
}

/** Lets the user choose what the club and its stadium look and sound like. */
export class QVCustomizeHubViewController extends KXViewController<QVCustomizeHubView> {
  readonly searchViewModel = new QVItemSearchViewModel();
  /**
   * Undefined until the first load succeeds, and replaced by each later one. Don't hold on to it
   * across an `await`, as the former one is deallocated.
   */
  viewmodel: QVMyStadiumViewModel | undefined;
  /** Whether a console may have changed the stadium since it was loaded. */
  private isOutdated = false;
  /**
   * One list for adding and removing, so that the two can't drift apart. The methods are unbound;
   * the controller is passed along as their target.
   */
  private readonly handlers = [
    [Events.TAB_SELECTED, this.eTabSelected],
    [Events.SLOT_SELECTED, this.eSlotSelected],
    [Events.RESET, this.eReset],
    [Events.SEARCH, this.eSearch],
    [Events.FILTER_CHANGE, this.eFilterChanged],
    [Events.SEARCH_OPTION_CHANGE, this.eSearchOptionChanged],
    [Events.SORT_CHANGE, this.eSortChanged],
  ] as const;

  override init(): void {
    if (this.initialized) return;
    super.init();
    const { searchViewModel } = this;
    searchViewModel.searchCategoryGroup = SearchCategoryGroup.CLUB;
    searchViewModel.searchCriteria.type = SearchType.CLUB_INFO;
    // The defaults need the type as well, or a reset form would no longer search for club info.
    searchViewModel.defaultSearchCriteria.type = SearchType.CLUB_INFO;
  }

  protected override _getViewInstanceFromData(): QVCustomizeHubView {
    return new QVCustomizeHubView();
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.customizeHub');
  }

  /**
   * Runs again on the way back from the results, which is how a slot comes to show its new item.
   * The handlers are in place before the stadium has arrived, so those that need `viewmodel` have
   * to check for it.
   */
  override viewDidAppear(): void {
    super.viewDidAppear();
    void this.setupStadium();
    services.Club.getStats(); // by these the club's cache knows whether it can answer a search
    this.getNavigationController()?.setNavigationVisibility(true, true);
    for (const [event, handler] of this.handlers) this.getView().addTarget(this, handler, event);
  }

  /** A console may have dressed the club. The search stays as the user has left it, and waits for nothing. */
  override async loadAnew(): Promise<void> {
    // While the search is shown this just notes that the stadium is stale, and `eTabSelected`
    // makes up for the load later. Without a view model the comparison is false, so the load goes
    // ahead.
    this.isOutdated = this.viewmodel?.currentArea === MyStadiumSlotCategory.NONE;
    const isLoaded = !this.isOutdated && (await this.load());
    // Asked again because the user may have gone to the search during the load. If the load fails,
    // the rows stay as they are, without a message.
    if (isLoaded && this.viewmodel?.currentArea !== MyStadiumSlotCategory.NONE) this.setViewSlots();
  }

  /**
   * Undoes what `viewDidAppear` added. Without it each return from the results would add the
   * handlers once more.
   */
  override viewWillDisappear(): void {
    super.viewWillDisappear();
    for (const [event, handler] of this.handlers) this.getView().removeTarget(this, handler, event);
  }

  override dealloc(): void {
    this.searchViewModel.dealloc();
    this.viewmodel?.dealloc();
    this.viewmodel = undefined;
    super.dealloc();
  }

  async setupStadium(): Promise<void> {
    const isLoaded = await this.load();
    // Has to come before the failure branch: `load` also returns false when the user has left
    // meanwhile, and that must neither show an error nor pop the stack under another screen.
    if (!this.isViewDisplayed()) return;
    if (isLoaded) {
      this.showArea();
    } else {
      tell(UINotificationType.NEGATIVE, 'notification.stadium.loadfail');
      this.getNavigationController()?.popToRootViewController(true);
    }
  }

  setViewSlots(): void {
    const { viewmodel } = this;
    if (!viewmodel) return;
    const view = this.getView();
    // Rows keep the order of `getCurrentAreaSlots`, because `eSlotSelected` finds the slot by the
    // row's index.
    view.setSlotRows(viewmodel.getCurrentAreaSlots().map((slot) => this.createRow(slot, viewmodel)));
    view.render();
  }

  setSearchCriteria(): void {
    const view = this.getView();
    view.setFilters(this.searchViewModel);
    view.setFilterValue(UISearchFilters.TYPE, SearchType.ANY);
    view.renderSearch();
  }

  /**
   * Badges and kits are called by their team. A ball's description is a key to be localized, a
   * stadium's is shown as it stands, and other items go by their localized name.
   */
  getItemNameString(item: QVItemEntity): string {
    const { Localization } = services;
    // An empty slot holds an invalid item, which is answered before its static data is asked for.
    if (!item.isValid()) return Localization.localize('listImageLabel.none');
    const { name, description } = item.getStaticData();
    switch (item.type) {
      case ItemType.BADGE:
      case ItemType.KIT:
        return QVLocalizationUtil.teamIdToAbbr15(item.teamId, Localization);
      case ItemType.BALL:
        return Localization.localize(description);
      case ItemType.STADIUM:
        return description;
      default:
        return Localization.localize(name);
    }
  }

  /** With the stadium at hand, the results can go into the chosen slot. */
  gotoClubSearchResults(criteria: QVSearchCriteriaDTO, withStadium: boolean): void {
    const stack = this.getNavigationController();
    if (!stack) return;
    const screen = createSearchResults(criteria);
    // Handed over before the push, so that the results have the slot by the time they appear.
    if (withStadium && this.viewmodel) screen.setStadiumViewModel(this.viewmodel);
    stack.pushViewController(screen, true);
  }

  /**
   * False means a failed request, an answer without a stadium or a view that is gone by now. In
   * these cases the former view model stays in use.
   */
  private async load(): Promise<boolean> {
    const { success, data } = await waitUnderShield(services.MyStadium.getStadium());
    if (!success || !data?.stadium || !this.isViewDisplayed()) return false;
    const former = this.viewmodel;
    this.viewmodel = new QVMyStadiumViewModel(data.stadium);
    this.viewmodel.currentTierId = data.stadium.lastUsedTierLevel;
    // Read before the former view model is deallocated, so that the user stays at the same tab.
    // The chosen slot isn't carried over.
    this.viewmodel.currentArea = former?.currentArea ?? MyStadiumSlotCategory.NONE;
    former?.dealloc();
    this.isOutdated = false;
    return true;
  }

  private showArea(): void {
    if (this.viewmodel?.currentArea === MyStadiumSlotCategory.NONE) this.setSearchCriteria();
    else this.setViewSlots();
  }

  /**
   * Turns a slot into a row. The row reads its fields when it renders, but takes the lock at once.
   */
  private createRow(slot: QVMyStadiumSlotEntity, viewmodel: QVMyStadiumViewModel): QVImageListView {
    const { item } = slot;
    const row = new QVImageListView();
    row.imageUri = viewmodel.getAssetUriForSlot(slot);
    row.itemType = item.type;
    row.primaryText = services.Localization.localize(slot.name);
    row.secondaryText = this.getItemNameString(item);
    // An authentic cosmetic falls back to its team's badge when its picture fails. Other rows get
    // no address here and build a placeholder from their item type.
    if (item.isVanityItem() && item.authenticity) {
      row.placeholderUrl = AssetLocationUtils.getBadgeImageUri(item.teamId, UIThemeVariation.DARK);
    }
    row.setInteractionState(!slot.locked);
    return row;
  }

  private eTabSelected(_view: object, _event: string, { id }: FilterBarSelection): void {
    // Until a stadium is there, tabs have nothing to switch.
    if (!this.viewmodel) return;
    this.viewmodel.currentArea = id as MyStadiumSlotCategory;
    this.showArea();
    // Comes after the area is set, since `loadAnew` reads it. The known slots are shown first and
    // replaced when the load ends; on the search tab nothing is loaded and the mark stays.
    if (this.isOutdated) void this.loadAnew();
  }

  private eSlotSelected(_view: object, _event: string, { index }: SlotSelection): void {
    const slot = this.viewmodel?.getCurrentAreaSlots()[index];
    if (!this.viewmodel || !slot) return;
    // Tiers can repeat a slot id, so the id counts only together with the tier set next. With
    // both, `getCurrentSlot` finds exactly the tapped slot.
    this.viewmodel.currentSlotId = slot.id;
    this.viewmodel.setSlotTierFromData(slot);
    this.gotoClubSearchResults(createCriteria(slot), true);
  }

  /**
   * The view model is reset first, because the form is then filled from it. The toggles and the
   * sort order are put back separately.
   */
  private eReset(): void {
    this.searchViewModel.resetSearch();
    this.getView().setFilters(this.searchViewModel);
    this.getView().resetSearchOptions();
  }

  /** The results get a copy, because they page through their search and refine it. */
  private eSearch(): void {
    const criteria = new QVSearchCriteriaDTO();
    criteria.update(this.searchViewModel.searchCriteria);
    this.gotoClubSearchResults(criteria, false);
  }

  private eFilterChanged(_view: object, _event: string, { setId, id, value }: FilterChange): void {
    // Compared with undefined rather than by truthiness, so that an id or value of 0 still counts.
    if (setId === undefined || id === undefined || value === undefined) return;
    const { searchViewModel } = this;
    searchViewModel.updateFromFilterChange(setId, id, value);
    // Must follow the update, which may change the type. If the form shows recency and the user
    // moves on to stadium items, the search keeps going by recency.
    applySortOption(searchViewModel.searchCriteria, this.getView().getFilters().getSortDropDown()); // a new type has its own
    this.getView().setFilters(searchViewModel);
  }

  private eSearchOptionChanged(_view: object, _event: string, change: ToggleChange): void {
    void applySearchOption(this.searchViewModel, change);
  }

  private eSortChanged(_view: object, _event: string, change: DropDownChange): void {
    applySortOption(this.searchViewModel.searchCriteria, change);
  }
}
