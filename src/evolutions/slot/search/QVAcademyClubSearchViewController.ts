/*
 * Runs the form with which the user looks for a club player for the slot that the academy view
 * model has selected. A server flag, read once when the controller is built, decides the mode:
 * with it on, the criteria get the slot's id; with it off, the slot's requirements become filters
 * that the user can change. The sort menu, the filter events and the name field all write to one
 * search view model, from which the form is drawn again. A tap on the search button hands its
 * criteria to a new results controller and pushes that.
 */
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { AcademyEligibilityAttribute, AcademyEligibilityScope } from '../../../backend/wire/evolutions.ts';
import { QVItemSearchViewModel } from '../../../cards/search/filters/QVItemSearchViewModel.ts';
import { SearchSortID } from '../../../cards/search/options/optionEnums.ts';
import { applySortOption } from '../../../club/search/searchOptions.ts';
import { UISearchFilters } from '../../../core/constants/interfaceEnums.ts';
import { PlayerPosition } from '../../../items/enums/itemEnums.ts';
import { QVSearchCriteriaDTO } from '../../../items/search/QVSearchCriteriaDTO.ts';
import { factories, services } from '../../../registries.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXViewController } from '../../../ui/base/KXViewController.ts';
import type { DropDownChange } from '../../../ui/controls/dropdowns/QVDropDownControl.ts';
import type { QVAcademyViewModel } from '../../data/QVAcademyViewModel.ts';
import type { QVEvolutionEligibilityVO } from '../../data/QVEvolutionEligibilityVO.ts';
import { hasNoRoom } from '../../parts/refusals.ts';
import { QVAcademyClubSearchView } from './QVAcademyClubSearchView.ts';
import { QVAcademyPlayerFromClubViewController } from './QVAcademyPlayerFromClubViewController.ts';

const Attribute = AcademyEligibilityAttribute;
const Scope = AcademyEligibilityScope;

/** The filters that leave out who doesn't meet a requirement. Not every requirement has one. */
function toFilters({ attribute, scope, targets }: QVEvolutionEligibilityVO): Partial<QVSearchCriteriaDTO> {
  // Only the first two targets are looked at. Without a target the result is empty, which changes
  // nothing when prefill assigns it.
  const [first, second] = targets;
  if (first === undefined) return {};
  // This comes before the check for a second target, because a range is the one case that needs
  // both: targets 80 and 84 give ovrMin 80 and ovrMax 84.
  if (attribute === Attribute.OVR && scope === Scope.BETWEEN) return { ovrMin: first, ovrMax: second };
  // The filters below take a single value. A requirement with two leagues therefore gets none,
  // since filtering by the first would leave out the players of the second.
  if (second !== undefined) return {};
  if (attribute === Attribute.OVR && scope === Scope.MIN) return { ovrMin: first };
  if (attribute === Attribute.OVR && scope === Scope.MAX) return { ovrMax: first };
  if (attribute === Attribute.CLUB) return { club: first };
  if (attribute === Attribute.LEAGUE) return { league: first };
  if (attribute === Attribute.NATION) return { nation: first };
  if (attribute === Attribute.POSITION) return { position: PlayerPosition[first] };
  // The criteria hold rarities as a list, so the one target is wrapped in an array. An attribute
  // that no case has matched gives no filter.
  return attribute === Attribute.RARITY ? { rarities: [first] } : {};
}

/** Lets the user look in the club for a player to enter into an evolution, which another screen has selected. */
export class QVAcademyClubSearchViewController extends KXViewController<QVAcademyClubSearchView> {
  /**
   * Made and freed by this controller. Its criteria are what the search sends, and its default
   * criteria are what isNarrowed compares them with.
   */
  private readonly searchViewModel = new QVItemSearchViewModel();
  /** Else the back end chooses who fits. */
  private readonly hasFilters = !services.Configuration.checkFeatureEnabled(
    QVServerSettingsRepository.KEY.ACADEMY_FILTER_ENABLED,
  );

  constructor(private readonly viewmodel: QVAcademyViewModel) {
    super();
  }

  protected override _getViewInstanceFromData(): QVAcademyClubSearchView {
    return new QVAcademyClubSearchView();
  }

  override getNavigationTitle(): string {
    return this.viewmodel.getSelectedSlot()?.slotName ?? services.Localization.localize('navbar.label.academy');
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const view = this.getView();
    const form = view.getForm();
    view.setup(this.hasFilters);
    form.setSortOptions(factories.DataProvider.getSortTypeDP());
    form.getSortDropDown().setDefaultIndexById(SearchSortID.RATING_DESC, true);
    form.getSortDropDown().addTarget(this, this.onSortChanged, EventType.CHANGE);
    form.getSearchButton().addTarget(this, this.onSearch, EventType.TAP);
    // Sorting and searching work in both modes, so they are wired up before this point; the rest
    // concerns filters alone.
    if (!this.hasFilters) return;
    // The criteria are filled here so that showFilters, called from viewDidAppear, already finds
    // them.
    this.prefill();
    form.onFilterChange.observe(this, this.onFilterChanged);
    form.getPlayerNameSearch()?.addTarget(this, this.onPlayerNameChanged, EventType.CHANGE);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    const slot = this.viewmodel.getSelectedSlot();
    if (slot) this.getView().renderSlot(slot);
    if (this.hasFilters) this.showFilters();
  }

  override dealloc(): void {
    this.searchViewModel.dealloc();
    super.dealloc();
  }

  /** For an evolution that can't be entered any more. */
  disableSearchButton(): void {
    this.getView().getForm().getSearchButton().setInteractionState(false);
  }

  /** Filters begin with what the evolution asks for. */
  private prefill(): void {
    const slot = this.viewmodel.getSelectedSlot();
    const { searchCriteria, defaultSearchCriteria } = this.searchViewModel;
    // The defaults get the same values as the live criteria. Otherwise a form that nobody has
    // touched would count as narrowed.
    for (const criteria of [searchCriteria, defaultSearchCriteria]) {
      // Requirements merge field by field: a minimum of 75 and a maximum of 84 together give
      // ovrMin 75 and ovrMax 84. When two set the same field, the later one stays.
      for (const requirement of slot?.eligibilityRequirements ?? []) Object.assign(criteria, toFilters(requirement));
      // Assigned after the requirements, so goalkeeper wins over a position that one of them has
      // set.
      if (slot?.isGkExclusive()) criteria.position = PlayerPosition[PlayerPosition.GK]!;
    }
  }

  private showFilters(): void {
    const slot = this.viewmodel.getSelectedSlot();
    const form = this.getView().getForm();
    // The toggle and the lock follow each setFilters, so they also hold after the user has changed
    // a filter or a name.
    form.setFilters(this.searchViewModel, slot?.isOutfieldExclusive());
    form.toggleEvolutionStatusFilter(false);
    if (slot?.isGkExclusive()) form.setFilterLock(UISearchFilters.POSITION, true);
  }

  private onFilterChanged(_: object, ...change: Parameters<QVItemSearchViewModel['updateFromFilterChange']>): void {
    // The change goes to the view model first and the form is then drawn from it, so the two can't
    // drift apart.
    this.searchViewModel.updateFromFilterChange(...change);
    this.showFilters();
  }

  private onPlayerNameChanged(): void {
    const player = this.getView().getForm().getPlayerNameSearch()?.getSelected();
    if (player) this.searchViewModel.setPlayerData(player);
    else this.searchViewModel.clearPlayerData();
    this.showFilters();
  }

  private onSortChanged(_control: object, _event: string, change: DropDownChange): void {
    // Only the criteria change here. The new order takes effect with the next tap on the search
    // button.
    applySortOption(this.searchViewModel.searchCriteria, change);
  }

  private onSearch(): void {
    const slot = this.viewmodel.getSelectedSlot();
    if (!slot || this.getView().getForm().asksBeforeSearch()) return;
    if (hasNoRoom(slot)) return;
    const { searchCriteria } = this.searchViewModel;
    // Without filters the slot's id is what ties the search to the evolution.
    if (!this.hasFilters) searchCriteria.academySlotId = slot.id;
    const results = new QVAcademyPlayerFromClubViewController(slot, this.viewmodel);
    // Set before initWithSearchCriteria, which starts the controller, so that the value is there
    // when the first page is drawn.
    results.isNarrowed = this.isNarrowed();
    results.initWithSearchCriteria(searchCriteria);
    this.getNavigationController()?.pushViewController(results, true);
  }

  /** Whether the user asks for more than the evolution does. */
  private isNarrowed(): boolean {
    const { searchCriteria, defaultSearchCriteria } = this.searchViewModel;
    const { count, offset, sort, sortBy, academySlotId } = searchCriteria;
    // Builds the criteria of an untouched form: the slot's id and the defaults, then paging and
    // sorting copied from the live ones so that these never count. If the default ovrMin is 75,
    // raising it to 80 narrows the search, while another sort order doesn't.
    const usual = Object.assign(new QVSearchCriteriaDTO(), { academySlotId });
    usual.update(defaultSearchCriteria);
    Object.assign(usual, { count, offset, sort, sortBy });
    // The texts are compared, so the order of the fields matters as well as their values. Fields
    // that are undefined don't appear in the text, so an unset slot id makes no difference.
    return JSON.stringify(usual) !== JSON.stringify(searchCriteria);
  }
}
