/*
 * Lets the user set the filters for a search of the club and opens the results. The view reports
 * each change, a handler writes it into the view model, and showFilters draws the form again from
 * there. The search criteria of the view model are the one shared state: options and sort order
 * are written into them, and the results screen receives them when the user searches. Each time
 * the form appears, the options for the squad start over.
 */
import { SearchUntradeables } from '../../backend/wire/search.ts';
import { QVItemSearchViewModel } from '../../cards/search/filters/QVItemSearchViewModel.ts';
import { SearchSortID } from '../../cards/search/options/optionEnums.ts';
import { QVClubSearchFiltersView } from '../../club/search/QVClubSearchFiltersView.ts';
import { applySearchOption, applySortOption } from '../../club/search/searchOptions.ts';
import { hasConnection } from '../../core/appMain.ts';
import { factories, services, utils } from '../../registries.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { DropDownChange } from '../../ui/controls/dropdowns/QVDropDownControl.ts';
import type { ToggleChange } from '../../ui/controls/toggles/QVToggleControlGroupView.ts';
import { QVTransferClubResultsViewController } from './QVTransferClubResultsViewController.ts';

/** Where the user says what in the club he or she wants to sell. */
export class QVTransferClubSearchViewController extends KXViewController<QVClubSearchFiltersView> {
  private readonly viewmodel = new QVItemSearchViewModel();

  override init(): void {
    if (this.initialized) return;
    super.init();
    const { searchCriteria, defaultSearchCriteria, searchFeature } = this.viewmodel;
    // The defaults need it as well, since a reset goes back to them and would otherwise let
    // untradeable items in again.
    for (const criteria of [searchCriteria, defaultSearchCriteria]) criteria.untradeables = SearchUntradeables.EXCLUDE;
    const view = this.getView();
    view.setupSearchOptions({ includeSquadPlayersToggle: true });
    view.setSortOptions(factories.DataProvider.getSortTypeDP());
    // onReset later reads this default back to put the sort order where it began.
    view.getSortDropDown().setDefaultIndexById(SearchSortID.RATING_DESC, true);
    view.toggleOvrRange(searchCriteria.type, searchFeature);
    view.onFilterChange.observe(this, this.onFilterChanged);
    view.getSearchButton().addTarget(this, this.onSearch, EventType.TAP);
    view.getResetButton().addTarget(this, this.onReset, EventType.TAP);
    // The view may have no field for a name, hence the optional call here and in
    // onPlayerNameChanged.
    view.getPlayerNameSearch()?.addTarget(this, this.onPlayerNameChanged, EventType.CHANGE);
    view.getSortOptions().addTarget(this, this.onOptionToggled, EventType.CHANGE);
    view.getSortDropDown().addTarget(this, this.onSortChanged, EventType.CHANGE);
  }

  protected override _getViewInstanceFromData(): QVClubSearchFiltersView {
    return new QVClubSearchFiltersView();
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.clubsearch');
  }

  /** The squad can have changed since it was left out, so that begins anew. */
  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(true, true);
    // The ids and the toggles are cleared together; otherwise a toggle could stand on while its
    // squad is no longer left out, or the other way round.
    this.viewmodel.searchCriteria.excludeDefIds = [];
    this.getView().getSortOptions().reset();
    this.showFilters();
    services.Club.getStats(); // by these the club's cache knows whether it can answer a search
  }

  override dealloc(): void {
    this.viewmodel.dealloc();
    super.dealloc();
  }

  /**
   * Every redraw goes through here, so the filter for the evolution status is switched off again
   * each time the filters are set.
   */
  private showFilters(): void {
    this.getView().setFilters(this.viewmodel);
    this.getView().toggleEvolutionStatusFilter(false);
  }

  private onSearch(): void {
    // If the view has something to ask first, the tap ends here, before the connection is checked
    // and before a results screen is created.
    if (this.getView().asksBeforeSearch()) return;
    if (!hasConnection()) {
      utils.PopupManager.showAlert(utils.PopupManager.Alerts.NO_INTERNET_CONNECTION);
      return;
    }
    const results = new QVTransferClubResultsViewController();
    // Hands over the criteria object of the form, not a copy made here.
    results.initWithSearchCriteria(this.viewmodel.searchCriteria);
    this.getNavigationController()?.pushViewController(results, true);
  }

  private onReset(): void {
    const view = this.getView();
    // The view model goes first, since showFilters draws from it. The name, the option toggles and
    // the sort order are put back separately.
    this.viewmodel.resetSearch();
    view.resetPlayerName();
    this.showFilters();
    view.getSortOptions().reset();
    view.getSortDropDown().setIndex(view.getSortDropDown().getDefaultIndex());
  }

  private onOptionToggled(_view: object, _event: string, change: ToggleChange): void {
    // The promise is not awaited, so the handler returns before the option has necessarily been
    // applied.
    void applySearchOption(this.viewmodel, change);
  }

  private onSortChanged(_control: object, _event: string, change: DropDownChange): void {
    applySortOption(this.viewmodel.searchCriteria, change);
  }

  /**
   * The parameters take their types from the method of the view model, so a change of its
   * signature shows up here when types are checked.
   */
  private onFilterChanged(_: object, ...change: Parameters<QVItemSearchViewModel['updateFromFilterChange']>): void {
    this.viewmodel.updateFromFilterChange(...change);
    this.showFilters();
  }

  private onPlayerNameChanged(): void {
    const player = this.getView().getPlayerNameSearch()?.getSelected();
    // An emptied field has no selection, and then the player of an earlier choice must go from the
    // criteria too.
    if (player) this.viewmodel.setPlayerData(player);
    else this.viewmodel.clearPlayerData();
    this.showFilters();
  }
}
