/*
 * Lists items that could fill a place, page by page, and puts the chosen one into the squad. The
 * initialisers pass through one another and end in the same set-up, keeping the caller's criteria
 * object instead of a copy. When the screen appears, requests go on until a page is full or the
 * search is at its end, and answers pass through a filter for what the squad and challenge accept.
 * A row can be compared first or taken directly, and both ways lead to the same method, which
 * changes the squad, starts saving it and goes back to the filters. A flag keeps a place from
 * being filled twice.
 */
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { QVClubViewModel } from '../../cards/search/lists/QVClubViewModel.ts';
import { ItemSearchFeature } from '../../cards/search/options/optionEnums.ts';
import type { QVZDCChallengeEntity } from '../../challenges/data/QVZDCChallengeEntity.ts';
import { hasConnection } from '../../core/appMain.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UIListEvent, UINotificationType, UIPaginationEvent } from '../../core/constants/interfaceEnums.ts';
import { UserSettingsKey } from '../../core/constants/UserSettingsKey.ts';
import { handleCritical, showFailure, tell, waitUnderShield } from '../../ui/popups/messages.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../items/search/searchEnums.ts';
import { controllers, services } from '../../registries.ts';
import { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import type { QVSquadSlotEntity } from '../../squads/data/records/QVSquadSlotEntity.ts';
import { saveSquad } from '../../squads/saveSquad.ts';
import { foreseeChemistry } from '../../squads/slot/foreseeChemistry.ts';
import { isRefusedInGoal, isStarter } from '../../squads/slot/slots.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { forgetScrolling } from '../../ui/navigation/scrollPositions.ts';
import { QVSwapComparePlayersViewController } from '../compare/QVSwapComparePlayersViewController.ts';
import { QVPinnedItemViewController } from '../pinned/QVPinnedItemViewController.ts';
import type { SearchAnswer } from '../search/ClubItemSearch.ts';
import { QVClubSearchResultsView, type ChemistryOutlook } from '../search/QVClubSearchResultsView.ts';

interface RowEvent {
  readonly item: QVItemEntity;
}

const { NEGATIVE, POSITIVE } = UINotificationType;
const { ZDC_ALLOW_UNTRADEABLE } = QVServerSettingsRepository.KEY;

/** Who could fill a place of a squad, with what that would do to the chemistry. */
export class QVSelectItemFromClubViewController extends KXViewController<QVClubSearchResultsView> {
  /** All that has been found so far. */
  protected readonly clubViewModel = new QVClubViewModel();
  /** It belongs to the screen with the filters, and its offset is where the next request goes on. */
  protected searchCriteria = new QVSearchCriteriaDTO();
  private clubSearchType: ItemSearchFeature = ItemSearchFeature.CLUB;
  private challenge: QVZDCChallengeEntity | undefined;
  private squad: QVSquadEntity | undefined;
  private slotIndex = 0;
  private pinnedItem: QVPinnedItemViewController | undefined;
  /** The place is filled, or about to be: further taps don't count. */
  private isAdding = false;

  /**
   * The last step of the other two initialisers as well. They set the squad and the challenge
   * before calling it, because the rules below and init() depend on them.
   */
  initWithSearchCriteria(criteria: QVSearchCriteriaDTO): void {
    if (this.initialized) return;
    this.searchCriteria = criteria;
    // With 20 items to a page this asks for 21.
    criteria.count = this.clubViewModel.numItemsPerPage + 1; // the one too many tells that there is another page
    // Set here whatever the filters said, so no search for a challenge squad asks for items of
    // limited use.
    if (this.squad?.isZDC()) criteria.excludeLimitedUse = true;
    this.init();
  }

  initWithCriteriaAndSquad(criteria: QVSearchCriteriaDTO, squad: QVSquadEntity, slotIndex: number): void {
    if (this.initialized) return;
    this.squad = squad;
    this.slotIndex = slotIndex;
    this.pinnedItem = new QVPinnedItemViewController();
    this.pinnedItem.initWithSlot(squad.getSlot(slotIndex));
    this.initWithSearchCriteria(criteria);
  }

  initWithCriteriaAndZDCChallenge(
    criteria: QVSearchCriteriaDTO,
    challenge: QVZDCChallengeEntity,
    slotIndex: number,
  ): void {
    if (this.initialized) return;
    // Set before passing on to the other initialisers, which initialise the screen and make a
    // second call return at once.
    this.challenge = challenge;
    this.getView().addClass('zdc');
    if (challenge.squad) this.initWithCriteriaAndSquad(criteria, challenge.squad, slotIndex);
    else this.initWithSearchCriteria(criteria);
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    const view = this.getView();
    view.toggleSubTypesOptions(false);
    // Without a squad there is no pinned item, and the list stands alone.
    const pinned = this.pinnedItem?.getItem();
    if (this.pinnedItem && pinned) {
      this.addChildViewController(this.pinnedItem);
      view.appendPinnedItemView(this.pinnedItem.getView());
      view.setPinnedItemData(pinned);
    }
    view.onSearch.observe(this, this.onModifySearchSelected);
    view.addTarget(this, this.onTableCellSelected, UIListEvent.ROW_SELECT);
    view.addTarget(this, this.onTableCellActionSelected, UIListEvent.ROW_ACTION);
    view.addTarget(this, this.onNextPage, UIPaginationEvent.NEXT);
    view.addTarget(this, this.onPreviousPage, UIPaginationEvent.PREVIOUS);
  }

  protected override _getViewInstanceFromData(): QVClubSearchResultsView {
    return new QVClubSearchResultsView();
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.clubsearch');
  }

  /** Where to look: in the club, in storage or among all players. */
  setClubSearchType(mode: ItemSearchFeature): void {
    this.clubSearchType = mode;
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    // Runs on each return as well, for example from a comparison. Pages that are already loaded
    // are then shown without a new search.
    void this.showItems();
  }

  /** Who was sold on a console is no longer to be had. Players to plan with always are. */
  override async loadAnew(): Promise<void> {
    if (this.clubSearchType === ItemSearchFeature.CONCEPT) return;
    await waitUnderShield(this.reload());
  }

  override dealloc(): void {
    this.pinnedItem?.dealloc();
    this.clubViewModel.dealloc();
    super.dealloc();
  }

  /** Shows the current page, as soon as it is full or nothing more is found. A search that fails has not found nobody. */
  protected async requestItems(): Promise<void> {
    const { clubViewModel: list } = this;
    // Candidates are sorted out after each answer, so one request may not fill a page: if 6 of 21
    // items are refused, 15 remain and the next request follows.
    while (!list.canShowPage() || list.shouldRequestItems()) {
      const answer = await this.load();
      if (!answer.success) showFailure(answer);
      // The user may have left during the request, and then neither the list nor the navigation
      // may be touched.
      if (!this.isViewDisplayed()) return;
      // With nothing to show, the user is taken back to the filters. If earlier pages are there,
      // the loop just ends and they stay in view.
      if (!answer.success && list.length === 0) {
        this.onModifySearchSelected();
        return;
      }
      if (!answer.success) break;
    }
    this.updateItemList(list.getPageItems());
  }

  protected handleItemRetrieval(items: readonly QVItemEntity[], isEndOfList: boolean): void {
    const { clubViewModel, searchCriteria } = this;
    // The criteria still have the offset that this answer was asked with, so the list must take
    // the items in before the next line moves it on.
    clubViewModel.addFound(items, searchCriteria, isEndOfList, (item) => this.isCandidate(item));
    // Advances by what was asked for and not by how many candidates were kept, because the back
    // end counts the items it left behind, not those accepted here. From 0 it goes to 21, then to
    // 42.
    searchCriteria.offset += searchCriteria.count;
  }

  protected updateItemList(items: readonly QVItemEntity[]): void {
    const { clubViewModel: list } = this;
    const view = this.getView();
    const outlooks = items.map((item) => this.foresee(item)).filter((outlook) => outlook !== undefined);
    const held = this.slot?.item;
    // An item to plan with doesn't count as filling the place, nor does an invalid one.
    const hasOne = held !== undefined && held.isValid() && !held.concept;
    // The message for an empty list depends on whether the user has narrowed the search and
    // whether someone already holds the place.
    if (items.length === 0) view.setEmptyListMessage(this.searchCriteria.isModified(), hasOne);
    else if (outlooks.length > 0) view.setItemsWithChemDiff(items, outlooks);
    else view.setItems(items);
    view.setPaginationState(list.hasPreviousPage(), list.hasNextPage());
    view.setRowActionCallback();
    view.setRowTapCallback();
  }

  protected onNextPage(): void {
    if (!this.clubViewModel.hasNextPage()) return;
    this.clubViewModel.nextPage();
    // The next page may not be loaded yet, or only in part, so this goes through the loop that
    // fetches what is lacking.
    void this.requestItems();
  }

  protected onPreviousPage(): void {
    // Earlier pages are already in the list, so no request is needed.
    if (this.clubViewModel.hasPreviousPage()) this.updateItemList(this.clubViewModel.previousPage());
  }

  /**
   * Looked up in the squad at each use and not kept, so it doesn't go out of date when the squad
   * changes.
   */
  private get slot(): QVSquadSlotEntity | undefined {
    return this.squad?.getSlot(this.slotIndex);
  }

  private async showItems(): Promise<void> {
    const { success, data } = await resultOf(services.Squad.requestSquadByType('active'));
    if (!this.isViewDisplayed()) return;
    // The list can do without the active squad, so a failure here doesn't stop the search.
    if (success && data?.squad) this.getView().setActiveSquadData(data.squad);
    // Without a connection an outdated list is still shown instead of being fetched anew.
    if (this.clubViewModel.isOutdated() && hasConnection()) await this.loadAnew();
    else await this.requestItems();
  }

  private async reload(): Promise<void> {
    const { clubViewModel: list, searchCriteria } = this;
    const { offset } = searchCriteria;
    // The renewal reads from the beginning, through the same load() that moves the offset on.
    searchCriteria.offset = 0;
    // If the renewal fails, the old offset is restored. At 42, for instance, the next page goes on
    // from 42 and doesn't repeat what the list still holds.
    if (!(await list.renew(() => this.load()))) searchCriteria.offset = offset;
    if (this.isViewDisplayed()) this.updateItemList(list.getPageItems());
  }

  private async load(): Promise<SearchAnswer> {
    const { searchCriteria, clubSearchType } = this;
    const { CONCEPT, STORAGE } = ItemSearchFeature;
    // Planning applies to players alone. A search for managers in this mode goes on to the club
    // below.
    if (searchCriteria.type === SearchType.PLAYER && clubSearchType === CONCEPT) {
      const answer = await waitUnderShield(services.Item.searchConceptItems(searchCriteria));
      return this.receive(answer, answer.response?.items, answer.response?.endOfList);
    }
    if (clubSearchType === STORAGE) {
      const answer = await waitUnderShield(services.Item.searchStorageItems(searchCriteria));
      return this.receive(answer, answer.response?.items, answer.response?.endOfList);
    }
    const answer = await waitUnderShield(services.Club.search(searchCriteria));
    // The club names the end of its list differently from the other two sources, and receive()
    // brings them together.
    return this.receive(answer, answer.response?.items, answer.response?.retrievedAll);
  }

  /**
   * An answer without items counts as empty, and one that doesn't mention the end counts as the
   * last, so that requestItems() can't go on asking forever. A failure leaves list and offset
   * unchanged, and the same items are asked for next time.
   */
  private receive(answer: SearchAnswer, items: readonly QVItemEntity[] = [], isEndOfList = true): SearchAnswer {
    if (answer.success) this.handleItemRetrieval(items, isEndOfList);
    return answer;
  }

  /** A squad takes each player once, and a challenge not everyone. */
  private isCandidate(item: QVItemEntity): boolean {
    const { squad, slot } = this;
    if (!squad || !slot) return true;
    const allowsUntradeables = services.Configuration.checkFeatureEnabled(ZDC_ALLOW_UNTRADEABLE);
    // For a challenge, players in the academy are refused in any case, and untradeable ones unless
    // the feature allows them.
    if (squad.isZDC() && (item.isEnrolledInAcademy() || !(item.isTradeable() || allowsUntradeables))) return false;
    if (!squad.containsItem(item)) return true;
    const { item: held } = slot;
    const isSameCard = held.compareResourceTo(item, true) && held.limitedUseType === item.limitedUseType;
    // A player who is already in the squad is offered only if he holds this very place and the
    // item is another card of his, since the swap then doesn't put him in twice. The same card
    // would change nothing.
    return held.compareResourceTo(item) && !isSameCard;
  }

  /** Only the starting eleven and the manager have a say in the chemistry. */
  private foresee(item: QVItemEntity): ChemistryOutlook | undefined {
    const { squad, slot } = this;
    if (!squad || !slot || !(isStarter(slot) || slot.item.isManager())) return undefined;
    // Works out the chemistry as if the item had the place already, which gives the values that
    // the present ones are taken from.
    const result = foreseeChemistry(squad, slot.item, item);
    if (!result) return undefined;
    const { points } = result.getSlotChemistry(slot.index);
    return {
      squadChemistry: result.chemistry,
      squadChange: result.chemistry - squad.getChemistry(),
      points,
      pointsChange: points - slot.chemistry,
    };
  }

  private onModifySearchSelected(): void {
    this.getNavigationController()?.popViewController(true);
  }

  /** Sets the item against the one that has the place. */
  private onTableCellSelected(_view: object, _event: string, { item }: RowEvent): void {
    const { squad, slot } = this;
    const isForManager = this.slotIndex === QVSquadEntity.MANAGER_SLOT_INDEX;
    // A manager can only be compared for the manager's place, and a player only for the others.
    if (!squad || !slot || item.isManager() !== isForManager) return;
    const comparison = new QVSwapComparePlayersViewController();
    comparison.init();
    // A swap confirmed on the comparison goes through the same method as the button in the row,
    // with this screen still below.
    comparison.onSwap.observe(this, () => this.addItemToSlot(item));
    comparison.setItemData(slot.item, item, squad);
    comparison.setChemistryData(squad, slot.item, item);
    this.getNavigationController()?.pushViewController(comparison, true);
  }

  private async onTableCellActionSelected(_view: object, _event: string, { item }: RowEvent): Promise<void> {
    if (this.isAdding) return;
    // Blocks further taps while the club is being searched for the own copy.
    this.isAdding = true;
    const chosen = item.concept ? await this.findOwnCopy(item) : item;
    // Has to be released before the next line, because addItemToSlot() refuses to work while the
    // flag is set.
    this.isAdding = false;
    if (chosen && this.isViewDisplayed()) this.addItemToSlot(chosen);
  }

  /** Whoever plans with a player whom the club has gets the club's own. A challenge takes nobody on loan. */
  private async findOwnCopy(item: QVItemEntity): Promise<QVItemEntity | undefined> {
    const criteria = new QVSearchCriteriaDTO();
    criteria.type = SearchType.PLAYER;
    criteria.defId = [item.definitionId];
    const answer = await waitUnderShield(services.Club.search(criteria));
    if (!answer.success) {
      // The message is shown only if the failure wasn't dealt with as a critical one. The
      // undefined then leaves the place as it is.
      if (!handleCritical(answer)) tell(NEGATIVE, 'notification.club.failedToLoad');
      return undefined;
    }
    const copy = answer.response?.items.find(({ definitionId }) => definitionId === item.definitionId);
    // If the club has no such player, or just one on loan for a challenge, the item to plan with
    // is used itself.
    return copy && !(copy.isLimitedUse() && this.squad?.isZDC()) ? copy : item;
  }

  /** Goes back to the filters. Whether the squad could be saved shows later. */
  private addItemToSlot(item: QVItemEntity): void {
    const { squad, slot, challenge } = this;
    if (!squad || !slot || this.isAdding || isRefusedInGoal(slot, item)) return;
    // Not taken back after this, so one screen fills its place once, even if the user taps again
    // while it goes away.
    this.isAdding = true;
    // The criteria belong to the filter screen as well, so this has to happen before that screen
    // appears again and reads them.
    this.searchCriteria.defId = []; // whoever was searched for by name is found
    squad.addItemToSlot(slot.index, item);
    // Not waited for: the squad has already changed here, and the user goes back at once. The
    // message appears only after a successful save.
    void saveSquad(squad, challenge).then((isSaved) => {
      if (isSaved) tell(POSITIVE, 'infopanel.label.swapped');
    });
    const filters = this.getFilters();
    if (filters) {
      forgetScrolling(filters.getView()); // the new player is at its top
      this.getNavigationController()?.popToViewController(filters, true);
    }
    const { DONT_SHOW_APPLY_PRESET_POPUP } = UserSettingsKey;
    const isUnwanted = services.UserSettings.getUserItem(DONT_SHOW_APPLY_PRESET_POPUP) === 'true';
    // Comes after the return to the filters, so that the tactics open from there and not from a
    // screen that is being left.
    if (item.isManager() && !isUnwanted) controllers.openManagerPreset(item, squad, true);
  }

  /** The screen below this one, whether or not the comparison lies above. */
  private getFilters(): KXViewController | undefined {
    const stack = this.getNavigationController();
    // When the list itself is on top, the filters are one step below. When the comparison is on
    // top, they are two steps below.
    return stack?.getPreviousController(stack.getCurrentController() === this ? 1 : 2);
  }
}
