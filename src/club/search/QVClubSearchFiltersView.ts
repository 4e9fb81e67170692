/*
 * Builds the search form from switches, a sort drop-down, a block of filters and two buttons, and
 * hands most calls on to those parts. The owner first calls `init`, then chooses the switches and
 * sort options, and passes the search model to `setFilters` whenever the form should show it.
 * Changes to the filters travel the other way through two observables of the inner filter view.
 * The form attaches no listeners itself: owners fetch the buttons, switches and drop-down through
 * the getters and listen there. A switch that is locked is also turned off, so it cannot go on
 * counting while out of reach.
 */
import type { QVPlayerSearchControl } from '../../cards/search/fields/QVPlayerSearchControl.ts';
import { QVItemSearchView } from '../../cards/search/filters/QVItemSearchView.ts';
import type { QVItemSearchViewModel } from '../../cards/search/filters/QVItemSearchViewModel.ts';
import type { ItemSearchFeature } from '../../cards/search/options/optionEnums.ts';
import { UISortOptionType, type UISearchFilters } from '../../core/constants/interfaceEnums.ts';
import type { QVStaticPlayerDataDTO } from '../../items/players/QVStaticPlayerDataDTO.ts';
import { SearchType } from '../../items/search/searchEnums.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import type { QVDataProviderEntryDTO } from '../../ui/controls/dropdowns/QVDataProviderEntryDTO.ts';
import { QVDropDownControl } from '../../ui/controls/dropdowns/QVDropDownControl.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import { QVToggleControlGroupView } from '../../ui/controls/toggles/QVToggleControlGroupView.ts';
import './QVClubSearchFiltersView.css';

/** Which switches a search has. */
export interface SearchOptions {
  /**
   * A flag that is left out counts as false: its switch is not added.
   */
  readonly includeUntradeableToggle?: boolean;
  readonly includeSquadPlayersToggle?: boolean;
  readonly includeLimitedUseToggle?: boolean;
  /** Makes room for the one that `setupExcludeFavoritesToggle` adds. */
  readonly includeFavoritesToggle?: boolean;
}

/**
 * These ids name the cells of the switches, both when a cell is added and when it is later locked
 * or turned off, so the two places must use the same one.
 */
const { EXCLUDE_FAVORITES, EXCLUDE_LIMITED_USE, EXCLUDE_SQUAD, UNTRADEABLE } = UISortOptionType;

/**
 * The form of a search of the club: switches, the order of what is found, and the filters. It tells what the user changes; its
 * owner applies that to the search and shows the form anew with `setFilters`.
 */
export class QVClubSearchFiltersView extends KXView {
  /**
   * The double underscore marks plain elements rather than views. These two are kept because the
   * pinned item goes into the one and the other is hidden when there are no switches.
   */
  private __container!: HTMLElement;
  private __options!: HTMLElement;
  private _searchOptions!: QVToggleControlGroupView;
  private _sortDropDown!: QVDropDownControl;
  protected _filters!: QVItemSearchView;
  private _btnReset!: QVStandardButtonControl;
  private _btnSearch!: QVStandardButtonControl;
  /**
   * Both observables are the filter view's own, not copies, so a listener here hears it directly.
   * The initializers read `_filters`, which means that `_generate` must have run by then, during
   * the base constructor, and that nothing may replace `_filters` later: listeners would stay with
   * the old one.
   */
  readonly onFilterChange = this._filters.onFilterChange;
  readonly onSearchModeChange = this._filters.onSearchModeChange;

  /**
   * Makes the parts and lays them out, but leaves their texts and set-up to `init`. The buttons
   * stand outside the content container, so a pinned item that is put into the content never moves
   * in among them.
   */
  protected override _generate(): HTMLElement {
    const { Localization } = services;
    this._searchOptions = this._own(new QVToggleControlGroupView());
    this._searchOptions.addClass('k-rows');
    this._btnReset = this._own(new QVStandardButtonControl());
    this._btnReset.addClass('text');
    this._btnSearch = this._own(new QVStandardButtonControl());
    this._btnSearch.addClass('primary');
    this._filters = this._own(new QVItemSearchView());
    this._filters.addClass('filter-container');
    return el(
      'div.qv-club-search-filters-view',
      el(
        'div.qv-content-container',
        (this.__container = el(
          'div.qv-content',
          (this.__options = el(
            'section.search-options',
            el('h3', Localization.localize('search.sort.filterBy')),
            this._searchOptions,
          )),
          el(
            'section.sort-filter-container',
            el('h3', Localization.localize('search.sort.sortBy')),
            (this._sortDropDown = this._own(new QVDropDownControl())),
          ),
          this._filters,
        )),
      ),
      el('div.button-container.qv-st-button-group', this._btnReset, this._btnSearch),
    );
  }

  /**
   * The two flags only reach the filter view, which gets them once, here. Everything else in the
   * form is set up the same way whatever they say.
   */
  override init(withPlayerName = true, withRatingRange = true): void {
    super.init();
    const { Localization } = services;
    this._searchOptions.init();
    this._sortDropDown.init();
    // The heading above the drop-down is a plain `h3` that is not tied to the control, so the
    // control is given the same words as its accessible name.
    this._sortDropDown.setAccessibleName(Localization.localize('search.sort.sortBy'));
    this._btnReset.init();
    this._btnReset.setText(Localization.localize('search.pagination.reset'));
    this._btnSearch.init();
    this._btnSearch.setText(Localization.localize('button.search'));
    this._filters.init(withPlayerName, withRatingRange);
  }

  /**
   * Takes the buttons, the filters and the switches along with the form.
   */
  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    for (const view of [this._btnSearch, this._btnReset, this._filters, this._searchOptions])
      view.setInteractionState(on);
  }

  /**
   * Adds the switches in a fixed order: untradeable, squad, limited use. The order of the keys in
   * `options` makes no difference.
   */
  setupSearchOptions(options: SearchOptions): void {
    const { Localization } = services;
    // The whole section, heading included, goes when no flag is true; `{}` hides it. With only
    // `includeFavoritesToggle` set it stays visible although nothing is added below, because that
    // switch comes from a separate call.
    this.__options.hidden = !Object.values(options).includes(true);
    if (options.includeUntradeableToggle) {
      this._searchOptions.addToggleCell(UNTRADEABLE, Localization.localize('search.sort.header'));
    }
    if (options.includeSquadPlayersToggle) {
      this._searchOptions.addToggleCell(EXCLUDE_SQUAD, Localization.localize('search.sort.squadPlayers'));
    }
    if (options.includeLimitedUseToggle) {
      this._searchOptions.addToggleCell(EXCLUDE_LIMITED_USE, Localization.localize('search.sort.limitedUsePlayers'));
    }
  }

  /**
   * Adds the switch but does not unhide the section. `setupSearchOptions` must have been given
   * `includeFavoritesToggle` or another true flag, or the new switch sits in a hidden section.
   */
  setupExcludeFavoritesToggle(on: boolean): void {
    const label = services.Localization.localize('search.sort.excludeFavoritePlayers');
    this._searchOptions.addToggleCell(EXCLUDE_FAVORITES, label, on);
  }

  setSortOptions(options: readonly QVDataProviderEntryDTO[]): void {
    this._sortDropDown.setOptions(options);
  }

  /**
   * Decides whether the switch can be used, not whether it is on. Passing true unlocks it and
   * leaves its position alone; passing false also turns it off.
   */
  toggleUntradeableSlider(isEnabled: boolean): void {
    this.enableSearchOption(UNTRADEABLE, isEnabled);
  }

  toggleExcludeSquadSlider(isEnabled: boolean): void {
    this.enableSearchOption(EXCLUDE_SQUAD, isEnabled);
  }

  /**
   * Like the two above, this locks or unlocks the switch. It neither adds the cell nor turns it
   * on.
   */
  toggleLimitedUseItems(isEnabled: boolean): void {
    this.enableSearchOption(EXCLUDE_LIMITED_USE, isEnabled);
  }

  /** Shows the filters that go with the search, and what it holds. */
  setFilters(model: QVItemSearchViewModel, withoutGoalkeeper = false): void {
    // The name row is decided anew on each call: a search for players in the club shows it, while
    // a market search or one for staff hides it. A caller that wants it otherwise has to call
    // `togglePlayerNameRow` after this, not before.
    this._filters.setFilters(model, withoutGoalkeeper);
    this.togglePlayerNameRow(model.searchCriteria.type === SearchType.PLAYER && !model.isMarketSearch);
  }

  setFilterValue(filterId: UISearchFilters, value: number | string): void {
    this._filters.setFilterValue(filterId, value);
  }

  setFilterDefaultValue(filterId: UISearchFilters, value: number | string): void {
    this._filters.setFilterDefaultValue(filterId, value);
  }

  setFilterLock(filterId: UISearchFilters, isLocked: boolean): void {
    this._filters.setFilterLock(filterId, isLocked);
  }

  toggleOvrRange(type: SearchType, feature: ItemSearchFeature): void {
    this._filters.toggleOvrRange(type, feature);
  }

  toggleEvolutionStatusFilter(on: boolean): void {
    this._filters.toggleEvolutionStatusFilter(on);
  }

  togglePileFilter(on: boolean): void {
    this._filters.togglePileFilter(on);
  }

  togglePlayerNameRow(on: boolean): void {
    this._filters.togglePlayerNameRow(on);
  }

  setPileFilter(options: readonly QVDataProviderEntryDTO[], selected: string): void {
    this._filters.setPileFilter(options, selected);
  }

  setPlayerSearch(player: QVStaticPlayerDataDTO): void {
    this._filters.setPlayerSearch(player);
  }

  resetPlayerName(): void {
    this._filters.resetPlayerName();
  }

  /** Whether a tap on "Search" has something to show first. */
  asksBeforeSearch(): boolean {
    return this._filters.asksBeforeSearch();
  }

  /**
   * Hides the filters alone; the switches, the sort order and the buttons stay.
   */
  hideFiltersContainer(): void {
    this._filters.setDisplay(false);
  }

  setResetButtonDisplay(on: boolean): void {
    this._btnReset.setDisplay(on);
  }

  /** Puts a view above the form. It belongs to whoever appends it. */
  appendPinnedItemView(view: KXView): void {
    // Goes in front of the switches. Of two views added one after the other, the later one stands
    // on top. It is not passed to `_own`, so whoever added it has to dispose of it.
    this.__container.prepend(view.getRootElement());
  }

  /** The switches. */
  getSortOptions(): QVToggleControlGroupView {
    return this._searchOptions;
  }

  getSortDropDown(): QVDropDownControl {
    return this._sortDropDown;
  }

  getSearchButton(): QVStandardButtonControl {
    return this._btnSearch;
  }

  getResetButton(): QVStandardButtonControl {
    return this._btnReset;
  }

  getPlayerNameSearch(): QVPlayerSearchControl | undefined {
    return this._filters.getPlayerNameSearch();
  }

  /** A switch that can't be used is off. */
  private enableSearchOption(id: string, isEnabled: boolean): void {
    // Locks first, then turns off. Unlocking does not bring back the earlier position: a switch
    // that was on, then locked and unlocked, is usable but off until somebody turns it on again.
    this._searchOptions.setCellInteractionState(id, isEnabled);
    if (!isEnabled) this._searchOptions.toggleById(id, false);
  }
}
