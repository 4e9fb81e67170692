/*
 * Turns the user's filters and switches into a search for players, has a lineup made from those
 * found, and stores it. What is stored depends on how the form was initialized: the given squad is
 * filled and saved, that of a challenge is saved with its challenge, and without either a new
 * squad is created. Filter changes go to the search view model, while three switches live in
 * fields here, as they steer the build and not the query. Initialization must come before the form
 * appears, and works only once.
 */
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { SearchSortType, SearchUntradeables } from '../../backend/wire/search.ts';
import { QVItemSearchViewModel } from '../../cards/search/filters/QVItemSearchViewModel.ts';
import { QVItemUtils } from '../../cards/search/lists/QVItemUtils.ts';
import { ItemSearchFeature, SearchSortID } from '../../cards/search/options/optionEnums.ts';
import type { QVZDCChallengeEntity } from '../../challenges/data/QVZDCChallengeEntity.ts';
import { applySearchOption, applySortOption } from '../../club/search/searchOptions.ts';
import { isPhone } from '../../core/appMain.ts';
import { OneAtATime } from '../../core/base/OneAtATime.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UINotificationType, UISearchFilters, UISortOptionType } from '../../core/constants/interfaceEnums.ts';
import { TextUtils } from '../../core/utils/TextUtils.ts';
import { tell, waitUnderShield } from '../../ui/popups/messages.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { QVSquadFormationDTO } from '../../items/squads/QVSquadFormationDTO.ts';
import { factories, repositories, services, utils } from '../../registries.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { DropDownChange } from '../../ui/controls/dropdowns/QVDropDownControl.ts';
import type { ToggleChange } from '../../ui/controls/toggles/QVToggleControlGroupView.ts';
import { tellSquadRefusal } from '../actions/tellRefusal.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import { saveSquad } from '../saveSquad.ts';
import { applyRequirements } from './applyRequirements.ts';
import { findAnyPlayers, findOwnPlayers } from './findCandidates.ts';
import { QVSquadBuilderView } from './QVSquadBuilderView.ts';
import { QVSquadBuilderViewModel } from './QVSquadBuilderViewModel.ts';

const { ANY } = ItemSearchFeature;
const { CONCEPT, EXCLUDE_FAVORITES, IGNORE_POSITION, REPLACE } = UISortOptionType;
const { STORAGE_PILE_ENABLED, ZDC_ALLOW_UNTRADEABLE } = QVServerSettingsRepository.KEY;
const { NEUTRAL } = UINotificationType;

/** How many players the squad is chosen from. */
const CANDIDATES = 150;

/** Where the user says from whom a squad is to be made. It fills a squad, that of a challenge, or a new one. */
export class QVSquadBuilderViewController extends KXViewController<QVSquadBuilderView> {
  private readonly squadBuilder = new QVSquadBuilderViewModel();
  private readonly viewModel = new QVItemSearchViewModel();
  /**
   * Undefined when a new squad is to be made. If `challenge` is set, this is that challenge's
   * squad.
   */
  private squad: QVSquadEntity | undefined;
  private challenge: QVZDCChallengeEntity | undefined;
  private useConceptPlayers = false;
  private replacePlayers = false;
  private ignorePosition = false;
  private readonly work = new OneAtATime();

  initWithSquad(squad: QVSquadEntity): void {
    if (this.initialized) return;
    // Set before `init()`, which chooses criteria and switches by the squad.
    this.squad = squad;
    this.init();
  }

  initWithChallenge(challenge: QVZDCChallengeEntity): void {
    if (this.initialized) return;
    this.challenge = challenge;
    this.squad = challenge.squad;
    this.init();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    const view = this.getView();
    // Criteria come first, then the controls that show them. Listeners are added last, so events
    // fired during the set-up itself don't reach the handlers.
    this.setUpCriteria();
    this.setUpOptions();
    this.updateOvrRangeVisibility();
    view.getResetButton().addTarget(this, this.eResetSelected, EventType.TAP);
    view.getBuildButton().addTarget(this, this.eBuildSelected, EventType.TAP);
    view.getSortOptions().addTarget(this, this.eSortToggled, EventType.CHANGE);
    view.getSortDropDown().addTarget(this, this.eDropDownChanged, EventType.CHANGE);
    view.onFilterChange.observe(this, this.eFilterChanged);
    view.onSearchModeChange.observe(this, this.eSearchModeChanged);
  }

  protected override _getViewInstanceFromData(): QVSquadBuilderView {
    return new QVSquadBuilderView();
  }

  protected override _getTelemetryId(): string {
    return 'Squad Builder';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.squadbuilder');
  }

  override viewWillAppear(): void {
    super.viewWillAppear();
    this.getNavigationController()?.setNavigationVisibility(true, true);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    const view = this.getView();
    // Runs each time the form appears and fills it from the view model, so criteria chosen earlier
    // are shown again.
    view.setFilters(this.viewModel);
    // A squad needs players for many positions, so the search can't be narrowed to one.
    view.setFilterLock(UISearchFilters.POSITION, true);
    view.setFilterLock(UISearchFilters.RORODEZOV, true);
    view.toggleEvolutionStatusFilter(!this.isZdcSearch());
    const formation = this.squad?.getFormation();
    view.getFormationFilter().setDisplay(!this.isZdcSearch());
    // Also done for a challenge, whose formation filter is hidden: `build()` reads the formation
    // from this control in either case.
    if (formation) view.getFormationFilter().setDefaultIndexById(formation.id, true);
  }

  override dealloc(): void {
    this.squadBuilder.dealloc();
    this.viewModel.dealloc();
    this.squad = undefined;
    this.challenge = undefined;
    super.dealloc();
  }

  private isZdcSearch(): boolean {
    return this.challenge !== undefined;
  }

  private hasStoragePileSearch(): boolean {
    return this.isZdcSearch() && services.Configuration.checkFeatureEnabled(STORAGE_PILE_ENABLED);
  }

  private allowsUntradeables(): boolean {
    return !this.isZdcSearch() || services.Configuration.checkFeatureEnabled(ZDC_ALLOW_UNTRADEABLE);
  }

  /**
   * Goes by the squad's own flag and not by `challenge`, so it also holds for a challenge squad
   * that came in through `initWithSquad()`.
   */
  private sparesFavorites(): boolean {
    return this.squad?.isZDC() === true && services.Item.isFavoritePlayersEnabled();
  }

  /** A reset leads back to it too. */
  private setUpCriteria(): void {
    const { searchCriteria, defaultSearchCriteria } = this.viewModel;
    // The first object is what gets searched with, the second what a reset returns to. The
    // requirements are applied last, on top of the general settings.
    for (const criteria of [searchCriteria, defaultSearchCriteria]) {
      Object.assign(criteria, { count: CANDIDATES, sortBy: SearchSortType.RATING, excludeTimeEvo: true });
      if (this.sparesFavorites()) criteria.isFavorite = false;
      if (!this.allowsUntradeables()) criteria.untradeables = SearchUntradeables.EXCLUDE;
      applyRequirements(criteria, this.challenge?.eligibilityRequirements ?? []);
    }
  }

  private setUpOptions(): void {
    const view = this.getView();
    // Replacing is offered only if the squad has somebody in it. Without a squad
    // `!this.squad?.isActive()` is true, so the switch for squad players is there for a new squad
    // too.
    view.setupSearchOptions({
      includeReplaceToggle: this.squad !== undefined && !this.squad.isSquadEmpty(),
      includeUntradeableToggle: this.allowsUntradeables(),
      includeSquadPlayersToggle: !this.squad?.isActive(),
      includeIgnorePositionToggle: this.isZdcSearch(),
    });
    // Shows the switch as on, to match `isFavorite = false` in the criteria.
    if (this.sparesFavorites()) view.setupExcludeFavoritesToggle(true);
    view.getSortDropDown().setDefaultIndexById(SearchSortID.RATING_DESC, true);
    if (!this.isZdcSearch()) return;
    // The pile filter and the view model must start with the same value, since the model is what
    // the search uses.
    this.viewModel.searchFeature = ANY;
    view.setPileFilter(factories.DataProvider.getSearchPileDPWithAny(this.hasStoragePileSearch()), ANY);
  }

  private updateOvrRangeVisibility(): void {
    const { searchCriteria, searchFeature } = this.viewModel;
    this.getView().toggleOvrRange(
      searchCriteria.type,
      this.useConceptPlayers ? ItemSearchFeature.CONCEPT : searchFeature,
    );
  }

  private eFilterChanged(_: object, ...change: Parameters<QVItemSearchViewModel['updateFromFilterChange']>): void {
    // The view model takes the change first and the view is then set from it, so both show the
    // same criteria.
    this.viewModel.updateFromFilterChange(...change);
    this.getView().setFilters(this.viewModel);
  }

  private eSearchModeChanged(_: object, value: string): void {
    // The event carries a plain string. One that matches no known feature falls back to `ANY`.
    this.viewModel.searchFeature = Object.values(ItemSearchFeature).find((feature) => feature === value) ?? ANY;
    this.updateOvrRangeVisibility();
  }

  private eDropDownChanged(_control: object, _event: string, change: DropDownChange): void {
    applySortOption(this.viewModel.searchCriteria, change);
  }

  private async eSortToggled(_view: object, _event: string, change: ToggleChange): Promise<void> {
    const { id, checked } = change;
    const { searchCriteria } = this.viewModel;
    if (id === REPLACE) this.replacePlayers = checked;
    else if (id === IGNORE_POSITION) this.ignorePosition = checked;
    else if (id === EXCLUDE_FAVORITES) searchCriteria.isFavorite = checked ? false : null;
    else if (id === CONCEPT) this.setConcept(checked);
    else await applySearchOption(this.viewModel, change);
  }

  /** Nobody else's players can be searched by rating. The switch for the squad's goes off, and so does what it has done. */
  private setConcept(isOn: boolean): void {
    // Set before the visibility is updated, which reads it.
    this.useConceptPlayers = isOn;
    this.getView().toggleExcludeSquadSlider(!isOn);
    this.updateOvrRangeVisibility();
    if (isOn) this.viewModel.searchCriteria.excludeDefIds = [];
  }

  /** The filters start anew. The switches and the order stay as the user sees them. */
  private eResetSelected(): void {
    const { searchCriteria } = this.viewModel;
    // These values are read before the reset and put back after it. They are written to the object
    // fetched beforehand, so this relies on `resetSearch()` keeping that same object in use.
    const { sort, sortBy, untradeables, excludeDefIds, isFavorite } = searchCriteria;
    this.viewModel.resetSearch();
    Object.assign(searchCriteria, { sort, sortBy, untradeables, excludeDefIds, isFavorite });
    const view = this.getView();
    view.setFilters(this.viewModel);
    const formationFilter = view.getFormationFilter();
    // The formation isn't part of the search criteria, so it has to be reset separately. For a
    // challenge squad it is left alone.
    if (!this.squad?.isZDC()) formationFilter.setIndex(formationFilter.getDefaultIndex());
  }

  /** One tap, one squad: until it's there nothing can be tapped. */
  private async eBuildSelected(): Promise<void> {
    await this.work.run(() => waitUnderShield(this.build()));
  }

  private async build(): Promise<void> {
    // Read before the first wait, so the formation is the one shown at the moment of the tap.
    const formation = repositories.Squad.getFormation(this.getView().getFormationFilter().value);
    const candidates = await this.findCandidates();
    // An undefined list means that the search gave no answer, while an empty one means that nobody
    // fits and gets its own message below. In both cases the squad isn't touched, even if everyone
    // was to be replaced.
    if (!formation || !candidates) return;
    const { PopupManager } = utils;
    if (candidates.length === 0 && this.useConceptPlayers) tell(NEUTRAL, 'popup.title.noSquadBuilderResults');
    else if (candidates.length === 0) PopupManager.showAlert(PopupManager.Alerts.SQUAD_BUILDER_NO_RESULTS);
    else if (this.squad) await this.fillSquad(this.squad, formation, candidates);
    else await this.createSquad(formation, candidates);
  }

  /** In the order in which they are wanted. A challenge takes nobody on loan and nobody who is evolving. */
  private async findCandidates(): Promise<QVItemEntity[] | undefined> {
    const { searchCriteria, searchFeature } = this.viewModel;
    // With concept players the chosen pile plays no part; otherwise it is searched, for a
    // challenge perhaps along with the storage pile.
    const items = this.useConceptPlayers
      ? await findAnyPlayers(searchCriteria)
      : await findOwnPlayers(searchCriteria, searchFeature, this.hasStoragePileSearch());
    const isForChallenge = this.squad?.isZDC() === true;
    // Loans are dropped only when a challenge squad is filled from the user's own players.
    const takesLoans = this.useConceptPlayers || !isForChallenge;
    const order = Object.assign(new QVItemUtils(), {
      sortByRecency: searchCriteria.sortBy === SearchSortType.RECENCY,
      sort: searchCriteria.sort,
      sortType: searchCriteria.sortBy,
    });
    // If `items` is undefined, the `?.` skips the whole chain and the result stays undefined. The
    // sorting makes a new array and leaves the one found as it is.
    return items
      ?.filter((item) => takesLoans || !item.isLimitedUse())
      .filter((item) => !isForChallenge || !item.isEnrolledInAcademy())
      .toSorted((a, b) => order.sortByType(a, b));
  }

  private async fillSquad(
    squad: QVSquadEntity,
    formation: QVSquadFormationDTO,
    candidates: readonly QVItemEntity[],
  ): Promise<void> {
    // Given a squad, the builder keeps its players and fills the free places; given none, it
    // chooses for all places anew.
    const keptSquad = this.replacePlayers ? undefined : squad;
    const lineup = this.squadBuilder.buildSquad(formation.name, candidates, this.ignorePosition, keptSquad);
    // Sums up the squad as text: formation `A` with the players 7 and 9 gives `A,7,9`. Another
    // formation, another player or the same players in other places each give a different text and
    // count as a change.
    const describe = () => [squad.getFormation()?.name, ...squad.getPlayers().map(({ item }) => item.id)].join();
    // Must be taken before the next two calls, because they change this same squad object.
    const before = describe();
    squad.setPlayers(lineup, this.replacePlayers);
    squad.setFormation(formation);
    if (describe() === before) {
      tell(NEUTRAL, 'notification.squad.nobodyAdded');
      // Nothing is saved and the form stays open, so the user can try other filters.
      return;
    }
    // Only the message depends on the save; the form is closed after a failure as well.
    if (await saveSquad(squad, this.challenge)) tell(NEUTRAL, 'notification.squad.updated');
    this.dismissSquadBuilder();
  }

  private async createSquad(formation: QVSquadFormationDTO, candidates: readonly QVItemEntity[]): Promise<void> {
    const lineup = this.squadBuilder.buildSquad(formation.name, candidates, this.ignorePosition);
    // The present squads are passed on for choosing the new name. If the list can't be had, an
    // empty one is used, and a name that is already taken then comes back as a refusal from
    // `create()`.
    const { data } = await resultOf(services.Squad.requestSquadList());
    const name = TextUtils.createSquadName(
      services.Localization.localize('squad.builder.defaultname'),
      data?.squads ?? [],
    );
    const answer = await resultOf(services.Squad.create(name, formation.name, lineup));
    if (!answer.success) {
      tellSquadRefusal(answer);
      // The form stays open with its filters, so the user can try again.
      return;
    }
    tell(NEUTRAL, 'notification.squad.created');
    this.getNavigationController()?.popViewController(true);
  }

  /** On phones the panel that led here goes too, so that the user sees the squad. */
  private dismissSquadBuilder(): void {
    const stack = this.getNavigationController();
    // Saving takes time and the user may have left by now. Without this check another screen would
    // be popped.
    if (!stack || !this.isViewDisplayed()) return;
    // With a squad, its panel and this form on the stack, a count of 2 leads to the squad. If
    // there is nothing that far down, just the form is popped.
    const opener = isPhone() ? stack.getPreviousController(2) : undefined;
    if (opener) stack.popToViewController(opener, true);
    else stack.popViewController(true);
  }
}
