import { ItemColor, SearchLevel } from '../../../backend/wire/search.ts';
import { KXHashTable } from '../../../core/base/KXHashTable.ts';
import { KXObservable } from '../../../core/base/KXObservable.ts';
import { UISearchFilters } from '../../../core/constants/interfaceEnums.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import type { QVStaticPlayerDataDTO } from '../../../items/players/QVStaticPlayerDataDTO.ts';
import { QVSearchCriteriaDTO } from '../../../items/search/QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchType } from '../../../items/search/searchEnums.ts';
import { services } from '../../../registries.ts';
import { isCorrectionUnseen } from '../../../ui/base/corrections.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import type { QVDataProviderEntryDTO } from '../../../ui/controls/dropdowns/QVDataProviderEntryDTO.ts';
import type { DropDownChange } from '../../../ui/controls/dropdowns/QVDropDownControl.ts';
import { QVDoubleRangeControl, type RangeChange } from '../fields/QVDoubleRangeControl.ts';
import { QVPlayerSearchControl } from '../fields/QVPlayerSearchControl.ts';
import { ItemSearchFeature } from '../options/optionEnums.ts';
import { getFilterTitleKey, getOptionImage, hasAnyOption } from './filterKinds.ts';
import { layOutFilters, type FilterLayout } from './layOutFilters.ts';
import type { QVItemSearchViewModel } from './QVItemSearchViewModel.ts';
import './QVItemSearchView.css';
import { QVSearchFilterControl } from './QVSearchFilterControl.ts';
import { SearchBucket } from './SearchBucket.ts';

const { SEARCH_CRITERIA_DEFAULT_OVR_MAX, SEARCH_CRITERIA_DEFAULT_OVR_MIN } = QVSearchCriteriaDTO;

/** What a named player has already. */
const filtersOfPlayer = [UISearchFilters.NATION, UISearchFilters.LEAGUE, UISearchFilters.CLUB];
const featuresWithRating: readonly ItemSearchFeature[] = [
  ItemSearchFeature.ANY,
  ItemSearchFeature.CLUB,
  ItemSearchFeature.STORAGE,
];
const pileImages: Readonly<Partial<Record<string, string>>> = {
  [ItemSearchFeature.CONCEPT]: 'images/SearchFilters/players_concept.png',
  [ItemSearchFeature.STORAGE]: 'images/SearchFilters/players_storage.png',
};

/** Staff and consumables have only the plain qualities, and healing items a single one: what was chosen before would find none. */
function dropUnknownLevel(criteria: QVSearchCriteriaDTO): void {
  const { type, category, level } = criteria;
  if (category === SearchCategory.HEALING) criteria.level = SearchLevel.ANY;
  const hasPlainLevels =
    type === SearchType.STAFF ||
    type === SearchType.CONSUMABLES_DEVELOPMENT ||
    type === SearchType.CONSUMABLES_TRAINING;
  if (!hasPlainLevels) return;
  if (level === SearchLevel.SPECIAL) criteria.level = SearchLevel.GOLD;
  if (level === SearchLevel.FOIL || level === SearchLevel.NO_FOIL) criteria.level = SearchLevel.ANY;
}

/** Goalkeepers have chemistry styles of their own. */
function dropUnknownStyle(criteria: QVSearchCriteriaDTO, layouts: readonly FilterLayout[]): void {
  const filter = layouts.find(({ id }) => id === UISearchFilters.RORODEZOV);
  if (filter && !filter.options.some(({ id }) => id === criteria.roroDezov)) criteria.roroDezov = -1;
}

/**
 * What was chosen for another kind of item counts no more where its form doesn't show it. A thing without a licence and a named
 * player show a league and a club that can't be chosen. Answers whether anything was dropped.
 */
function dropUnseenChoices(criteria: QVSearchCriteriaDTO, layouts: readonly FilterLayout[]): boolean {
  const { league, club, authenticity, primaryColor, secondaryColor } = criteria;
  const find = (id: UISearchFilters) => layouts.find((layout) => layout.id === id);
  const leagueFilter = find(UISearchFilters.LEAGUE);
  const isClubless = !leagueFilter || leagueFilter.isLocked === true;
  if (isClubless) criteria.league = -1;
  if (isClubless || !find(UISearchFilters.CLUB)) criteria.club = -1;
  if (!find(UISearchFilters.AUTHENTICITY)) criteria.authenticity = 'any';
  if (!find(UISearchFilters.PRIMARY_COLOR)) criteria.primaryColor = ItemColor.INVALID;
  if (!find(UISearchFilters.SECONDARY_COLOR)) criteria.secondaryColor = ItemColor.INVALID;
  return (
    league !== criteria.league ||
    club !== criteria.club ||
    authenticity !== criteria.authenticity ||
    primaryColor !== criteria.primaryColor ||
    secondaryColor !== criteria.secondaryColor
  );
}

/** What the user has changed: a filter's id with the id and the value of the chosen option. */
type FilterChange = [filterId: UISearchFilters, optionId: number | string, value?: string];

/** Tells before the next tap, which may be that on "Search": on a busy phone, a timer comes later. */
class FormChanges<Change extends unknown[]> extends KXObservable<Change> {
  override notify(...change: Change): this {
    queueMicrotask(() => this._deliver(change));
    return this;
  }

  /** Tells of what can't wait: a typed number shows only with the tap that ends the typing, often that on "Search". */
  tellAtOnce(...change: Change): void {
    this._deliver(change);
  }
}

/**
 * The filters of a search form. They are derived from the search anew after each change: the view tells what the user
 * chooses, its owner applies it to the search and calls `setFilters` again.
 */
export class QVItemSearchView extends KXView {
  /** An end of the rating range has no value. */
  readonly onFilterChange = new FormChanges<FilterChange>();
  /** Where the search is to look: an `ItemSearchFeature`. */
  readonly onSearchModeChange = new FormChanges<[feature: string]>();
  private __ratingSection!: HTMLElement;
  private __ratingTitle!: HTMLElement;
  private __ratingDescription!: HTMLElement;
  private _playerName: QVPlayerSearchControl | undefined;
  private _ratingRange: QVDoubleRangeControl | undefined;
  private _pileFilter: QVSearchFilterControl | undefined;
  /** Those that are shown, from top to bottom. */
  private filters: readonly QVSearchFilterControl[] = [];
  /** Every filter that was ever shown, by its id. */
  private readonly searchFilters = new KXHashTable<QVSearchFilterControl>();
  private searchBucket: SearchBucket = SearchBucket.PLAYER;
  /** Those whose choice is fixed. */
  private readonly lockedFilters = new Set<UISearchFilters>();

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-item-search-view',
      (this.__ratingSection = el(
        'div.qv-item-search-view-ovr-range-container',
        (this.__ratingTitle = el('h4.ovr-range-title')),
        (this.__ratingDescription = el('h5.ovr-range-description')),
      )),
    );
  }

  override init(withPlayerName = true, withRatingRange = true): void {
    super.init();
    this.__ratingSection.hidden = true;
    if (withPlayerName && !this._playerName) {
      this._playerName = new QVPlayerSearchControl();
      this._playerName.init();
      this.addSubview(this._playerName);
    }
    if (withRatingRange && !this._ratingRange) this.addRatingRange();
    this.layoutSubviews();
  }

  override dealloc(): void {
    this.onFilterChange.dealloc();
    this.onSearchModeChange.dealloc();
    this.searchFilters.forEach((filter) => filter.dealloc());
    this.searchFilters.clear();
    for (const view of [this._playerName, this._ratingRange, this._pileFilter]) view?.dealloc();
    super.dealloc();
  }

  /** The filters stand below whatever else the form holds. */
  override layoutSubviews(): void {
    super.layoutSubviews();
    this.placeFilters();
  }

  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    for (const filter of this.filters) {
      filter.setInteractionState(on && !this.lockedFilters.has(filter.setId as UISearchFilters));
    }
    for (const view of [this._playerName, this._ratingRange, this._pileFilter]) view?.setInteractionState(on);
  }

  /** Shows the filters that go with the search, and what it holds. */
  setFilters(model: QVItemSearchViewModel, withoutGoalkeeper = false): void {
    const { searchCriteria, playerData } = model;
    this.searchBucket = model.getBucketFromType(searchCriteria.type);
    dropUnknownLevel(searchCriteria);
    let layouts = Array.from(layOutFilters(model, withoutGoalkeeper));
    if (dropUnseenChoices(searchCriteria, layouts)) layouts = Array.from(layOutFilters(model, withoutGoalkeeper));
    dropUnknownStyle(searchCriteria, layouts);
    this.showFilters(layouts.map((layout) => this.buildFilter(layout)));
    if (searchCriteria.type === SearchType.PLAYER) {
      if (playerData) this.setPlayerSearch(playerData);
      else this.forgetPlayer();
      this._ratingRange?.setMinValue(searchCriteria.ovrMin);
      this._ratingRange?.setMaxValue(searchCriteria.ovrMax);
    }
    for (const { id, isLocked } of layouts) {
      if (isLocked !== undefined) this.setFilterLock(id, isLocked);
    }
  }

  /** Chooses the option with an id (a number) or a value (a text). A change is told as if the user had made it. */
  setFilterValue(filterId: UISearchFilters, value: number | string | undefined): void {
    const filter = this.searchFilters.get(filterId);
    if (ValueUtils.isNumber(value)) filter?.setIndexById(value);
    else if (value !== undefined) filter?.setIndexByValue(value);
  }

  /** Makes an option the one that the filter goes back to. */
  setFilterDefaultValue(filterId: UISearchFilters, value: number | string): void {
    const filter = this.searchFilters.get(filterId);
    if (ValueUtils.isNumber(value)) filter?.setDefaultIndexById(value, false);
    else filter?.setDefaultIndexByValue(value, false);
  }

  setFilterLock(filterId: UISearchFilters, isLocked: boolean): void {
    const filter = this.searchFilters.get(filterId);
    if (!filter) return;
    if (isLocked) this.lockedFilters.add(filterId);
    else this.lockedFilters.delete(filterId);
    filter.setInteractionState(!isLocked);
  }

  /** Shows the player who is searched for. Nation, league and club are his or hers, so they can't be chosen. */
  setPlayerSearch(player: QVStaticPlayerDataDTO): void {
    this._playerName?.setPlayerData(player);
    for (const id of filtersOfPlayer) {
      this.setFilterLock(id, false); // the search has to hear of the change
      this.setFilterValue(id, -1);
      this.setFilterLock(id, true);
    }
  }

  resetPlayerName(): void {
    this._playerName?.clearInput();
    this.forgetPlayer();
  }

  /**
   * Whether a tap on "Search" has something to show first: a number that was corrected, or a name by which nobody has been
   * chosen yet. The next tap searches.
   */
  asksBeforeSearch(): boolean {
    return isCorrectionUnseen() || this._playerName?.asksForChoice() === true;
  }

  getPlayerNameSearch(): QVPlayerSearchControl | undefined {
    return this._playerName;
  }

  togglePlayerNameRow(on: boolean): void {
    this._playerName?.setDisplay(on);
    if (!on) this._playerName?.clearInput();
  }

  toggleEvolutionStatusFilter(on: boolean): void {
    this.searchFilters.get(UISearchFilters.EVOLUTION_STATUS)?.setDisplay(on);
    this.setFilterValue(UISearchFilters.EVOLUTION_STATUS, -1);
    this.setFilterDefaultValue(UISearchFilters.EVOLUTION_STATUS, -1);
  }

  /** Only the user's own players can be searched by their rating. */
  toggleOvrRange(type: SearchType, feature: ItemSearchFeature): void {
    const isShown = type === SearchType.PLAYER && featuresWithRating.includes(feature);
    this.__ratingSection.hidden = !isShown;
    if (!isShown) this._ratingRange?.reset();
  }

  /** Lets the user choose where to look. The options are those of the first call. */
  setPileFilter(options: readonly QVDataProviderEntryDTO[], value: string): void {
    this._pileFilter ??= this.addPileFilter(options);
    this._pileFilter.setIndexByValue(value);
  }

  togglePileFilter(on: boolean): void {
    this._pileFilter?.setDisplay(on);
  }

  resetFilters(): void {
    this.searchFilters.forEach((filter) => filter.setIndex(filter.getDefaultIndex()));
    this.resetPlayerName();
    this._ratingRange?.reset();
  }

  /** What is being typed stays. */
  private forgetPlayer(): void {
    if (this._playerName?.getSelected()) this._playerName.clearInput();
    for (const id of filtersOfPlayer) this.setFilterLock(id, false);
  }

  private addRatingRange(): void {
    const { Localization } = services;
    this._ratingRange = new QVDoubleRangeControl();
    this._ratingRange.initWith(
      SEARCH_CRITERIA_DEFAULT_OVR_MIN,
      SEARCH_CRITERIA_DEFAULT_OVR_MAX,
      Localization.localize('search.ovrRange.input.min'),
      Localization.localize('search.ovrRange.input.max'),
    );
    this._ratingRange.addTarget(this, this._eRatingChanged, EventType.INPUT);
    this.__ratingTitle.textContent = Localization.localize('search.ovrRange.title');
    this.__ratingDescription.textContent = Localization.localize('search.ovrRange.description');
    this.__ratingSection.append(this._ratingRange.getRootElement());
    this.__ratingSection.hidden = false;
  }

  private addPileFilter(options: readonly QVDataProviderEntryDTO[]): QVSearchFilterControl {
    const filter = new QVSearchFilterControl();
    filter.init();
    filter.setDefaultLabel(services.Localization.localize('search.pagination.searchmode'));
    filter.setPictures(({ value }) => pileImages[value] ?? 'images/SearchFilters/players_club.png');
    filter.setOptions(options);
    filter.addTarget(this, this._ePileChanged, EventType.CHANGE);
    this.addSubview(filter);
    this.layoutSubviews();
    return filter;
  }

  /** What is chosen here comes from the search, so nobody is told. */
  private buildFilter({ id, options, choice }: FilterLayout): QVSearchFilterControl {
    const filter = this.searchFilters.get(id) ?? this.createFilter(id);
    filter.removeTarget(this, this._eFilterChanged, EventType.CHANGE);
    filter.setOptions(options);
    this.setFilterValue(id, choice);
    filter.addTarget(this, this._eFilterChanged, EventType.CHANGE);
    return filter;
  }

  private createFilter(id: UISearchFilters): QVSearchFilterControl {
    const filter = new QVSearchFilterControl();
    filter.init();
    filter.setId = id;
    filter.setDefaultLabel(services.Localization.localize(getFilterTitleKey(id)));
    filter.setHasDefault(hasAnyOption(id));
    filter.setPictures((option) => getOptionImage(id, option, this.searchBucket));
    if (id === UISearchFilters.LEAGUE || id === UISearchFilters.CLUB) filter.addClass('force-ltr');
    this.searchFilters.set(id, filter);
    return filter;
  }

  private showFilters(filters: readonly QVSearchFilterControl[]): void {
    for (const filter of this.filters) {
      if (!filters.includes(filter)) filter.getRootElement().remove();
    }
    this.filters = filters;
    this.placeFilters();
  }

  /** One that stands right is not touched: the user may be at it. */
  private placeFilters(): void {
    const root = this.getRootElement();
    let follower: Element | null = null;
    for (const filter of this.filters.toReversed()) {
      const element = filter.getRootElement();
      if (element.parentNode !== root || element.nextElementSibling !== follower) root.insertBefore(element, follower);
      follower = element;
    }
  }

  private _eFilterChanged(filter: QVSearchFilterControl, _event: string, { id, value }: DropDownChange): void {
    this.onFilterChange.notify(filter.setId as UISearchFilters, id, value);
  }

  private _eRatingChanged(_sender: QVDoubleRangeControl, _event: string, { min, max }: RangeChange): void {
    this.onFilterChange.tellAtOnce(UISearchFilters.OVR_MIN, min);
    this.onFilterChange.tellAtOnce(UISearchFilters.OVR_MAX, max);
  }

  private _ePileChanged(_sender: QVSearchFilterControl, _event: string, { value }: DropDownChange): void {
    this.onSearchModeChange.notify(value);
  }
}
