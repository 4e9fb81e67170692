/*
 * Lets the user edit a working copy of a search and writes it back when the search button is
 * tapped. The controls change the criteria in the view model, from which showFilters draws the
 * filters again. The criteria and the list from the screen with the results stay untouched until
 * onSearchSelected, so going back discards the changes. A reset returns to defaults that still
 * carry the type of the search.
 */
import { SearchUntradeables } from '../../backend/wire/search.ts';
import { QVItemSearchViewModel } from '../../cards/search/filters/QVItemSearchViewModel.ts';
import type { QVClubViewModel } from '../../cards/search/lists/QVClubViewModel.ts';
import { ItemSearchFeature, SearchSortID } from '../../cards/search/options/optionEnums.ts';
import { ZONE_NO_GK_VALUE } from '../../core/constants/appConstants.ts';
import { UISortOptionType } from '../../core/constants/interfaceEnums.ts';
import type { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../items/search/searchEnums.ts';
import { factories, services } from '../../registries.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { DropDownChange } from '../../ui/controls/dropdowns/QVDropDownControl.ts';
import type { ToggleChange } from '../../ui/controls/toggles/QVToggleControlGroupView.ts';
import { QVClubSearchFiltersView } from './QVClubSearchFiltersView.ts';
import { applySearchOption, applySortOption, findSortOption } from './searchOptions.ts';

const { EXCLUDE_LIMITED_USE, EXCLUDE_SQUAD, UNTRADEABLE } = UISortOptionType;

/** Lets the user change a search of the club or the storage. It takes effect when the user asks for it, not by going back. */
export class QVMyClubSearchFiltersViewController extends KXViewController<QVClubSearchFiltersView> {
  /**
   * Holds the working criteria and the defaults to which a reset returns.
   */
  private readonly searchViewModel = new QVItemSearchViewModel();
  /** The search and the list of the screen with the results. */
  private searchCriteria: QVSearchCriteriaDTO | undefined;
  /**
   * Needed for nothing but the search itself, which empties it.
   */
  private clubViewModel: QVClubViewModel | undefined;

  initWithSearchCriteria(criteria: QVSearchCriteriaDTO): void {
    if (this.initialized) return;
    this.searchCriteria = criteria;
    const { type, category, count } = criteria;
    const { searchCriteria, defaultSearchCriteria } = this.searchViewModel;
    this.searchViewModel.updateSearchCriteria(criteria);
    // A reset must not turn a search for players into one for something else, so type, category
    // and count become defaults. For staff the category is left out and is not kept by a reset.
    Object.assign(defaultSearchCriteria, type === SearchType.STAFF ? { type, count } : { type, category, count });
    // Left as they came, they would narrow the search without the user seeing it or being able to
    // change it.
    Object.assign(searchCriteria, { academyOnly: false, isFavorite: null }); // they have no switch
    this.init();
  }

  /**
   * Options and filters are filled from the criteria before the targets are added, so that this
   * does not pass for a choice by the user.
   */
  override init(): void {
    if (this.initialized) return;
    super.init();
    this.setUpOptions();
    this.showFilters();
    this.updateOvrRangeVisibility();
    const view = this.getView();
    view.onFilterChange.observe(this, this.onFilterChanged);
    view.getSearchButton().addTarget(this, this.onSearchSelected, EventType.TAP);
    view.getResetButton().addTarget(this, this.onResetSelected, EventType.TAP);
    // The view may come without a search by name, hence the optional call.
    view.getPlayerNameSearch()?.addTarget(this, this.onPlayerNameChange, EventType.CHANGE);
    view.getSortOptions().addTarget(this, this.onSortToggleSelected, EventType.CHANGE);
    view.getSortDropDown().addTarget(this, this.onDropDownChanged, EventType.CHANGE);
  }

  protected override _getViewInstanceFromData(): QVClubSearchFiltersView {
    return new QVClubSearchFiltersView();
  }

  override getNavigationTitle(): string {
    const { Localization } = services;
    return this.searchViewModel.searchFeature === ItemSearchFeature.STORAGE
      ? Localization.localize('navbar.label.storage')
      : Localization.localize('navbar.label.clubsearch');
  }

  setSearchResultViewModel(list: QVClubViewModel): void {
    this.clubViewModel = list;
  }

  setSearchFeature(feature: ItemSearchFeature): void {
    this.searchViewModel.searchFeature = feature;
    // The feature may arrive after init, as it does from the screen with the results, so what
    // depends on it is set once more.
    this.updateOvrRangeVisibility();
  }

  override dealloc(): void {
    // The criteria and the list belong to the screen with the results and are left alone.
    this.searchViewModel.dealloc();
    super.dealloc();
  }

  private setUpOptions(): void {
    const { searchCriteria } = this.searchViewModel;
    const isForPlayers = searchCriteria.type === SearchType.PLAYER;
    const view = this.getView();
    view.setupSearchOptions({
      includeUntradeableToggle: true,
      includeLimitedUseToggle: isForPlayers,
      includeSquadPlayersToggle: isForPlayers,
    });
    const switches = view.getSortOptions();
    // The switches show what the search already contains, so that reopened filters match the last
    // search.
    switches.toggleById(UNTRADEABLE, searchCriteria.untradeables === SearchUntradeables.ONLY);
    switches.toggleById(EXCLUDE_LIMITED_USE, searchCriteria.excludeLimitedUse);
    // There is no flag of its own for this switch. Excluded ids mean that it is on, and an empty
    // list that it is off.
    switches.toggleById(EXCLUDE_SQUAD, searchCriteria.excludeDefIds.length > 0);
    const { DataProvider } = factories;
    const isForStaff = searchCriteria.type === SearchType.STAFF;
    view.setSortOptions(isForStaff ? DataProvider.getStaffSortTypeDP() : DataProvider.getSortTypeDP());
    // The default is what a reset returns to. The order of the present search is selected
    // separately in the next step.
    view.getSortDropDown().setDefaultIndexById(SearchSortID.RATING_DESC, false);
    view.getSortDropDown().setIndexById(findSortOption(searchCriteria));
  }

  private showFilters(): void {
    const { searchViewModel } = this;
    this.getView().setFilters(searchViewModel, searchViewModel.searchCriteria.zone === ZONE_NO_GK_VALUE);
  }

  private updateOvrRangeVisibility(): void {
    const { searchCriteria, searchFeature } = this.searchViewModel;
    this.getView().toggleOvrRange(searchCriteria.type, searchFeature);
  }

  /** The screen with the results finds its list empty and searches again. */
  private onSearchSelected(): void {
    // When the view has something to ask first, nothing is handed over and the screen stays.
    if (this.getView().asksBeforeSearch()) return;
    // The list and the criteria have to be changed before the screen is left, because the results
    // look at both as soon as they appear. The criteria are updated in place, as the other screen
    // holds the same object.
    this.clubViewModel?.resetCollection([]);
    this.searchCriteria?.update(this.searchViewModel.searchCriteria);
    this.getNavigationController()?.popViewController(true);
  }

  private onResetSelected(): void {
    const view = this.getView();
    // The model comes first, since showFilters draws from it. Name, switches and sort order are
    // not drawn by showFilters and are set back one by one.
    this.searchViewModel.resetSearch();
    view.resetPlayerName();
    this.showFilters();
    view.getSortOptions().reset();
    view.getSortDropDown().setIndex(view.getSortDropDown().getDefaultIndex());
  }

  private async onSortToggleSelected(_view: object, _event: string, change: ToggleChange): Promise<void> {
    // This can take a while: to leave out the squad, its players have to be known first.
    await applySearchOption(this.searchViewModel, change);
  }

  private onDropDownChanged(_control: object, _event: string, change: DropDownChange): void {
    // One option stands for field and direction together: RECENCY_DESC sets sortBy to RECENCY and
    // sort to DESCENDING.
    applySortOption(this.searchViewModel.searchCriteria, change);
  }

  private onFilterChanged(_: object, ...change: Parameters<QVItemSearchViewModel['updateFromFilterChange']>): void {
    this.searchViewModel.updateFromFilterChange(...change);
    // Draws from the model again, so that the view shows what the model has made of the change.
    this.showFilters();
  }

  private onPlayerNameChange(): void {
    // No selection means that the name was cleared. A chosen player takes back filters such as the
    // nation, so these are drawn again either way.
    const player = this.getView().getPlayerNameSearch()?.getSelected();
    if (player) this.searchViewModel.setPlayerData(player);
    else this.searchViewModel.clearPlayerData();
    this.showFilters();
  }
}
