import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { SearchSortOrder, SearchUntradeables } from '../../../backend/wire/search.ts';
import { numericEnum, type EnumValue } from '../../../core/base/enums.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { UINotificationType } from '../../../core/constants/interfaceEnums.ts';
import { UserSettingsKey } from '../../../core/constants/UserSettingsKey.ts';
import { handleCritical, tell } from '../../../ui/popups/messages.ts';
import { ItemPile } from '../../../items/enums/itemEnums.ts';
import type { ItemId, QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../../items/search/QVSearchCriteriaDTO.ts';
import { PileSearchType } from '../../../items/search/searchEnums.ts';
import type { QVClubService } from '../../../items/services/QVClubService.ts';
import { services } from '../../../registries.ts';
import { QVViewModel } from '../../../ui/base/QVViewModel.ts';
import type { QVZDCChallengeEntity } from '../../data/QVZDCChallengeEntity.ts';
import type { QVZDCSetEntity } from '../../data/QVZDCSetEntity.ts';

/** Where the players come from. */
export const OneClickZDCWorkAreaTab = numericEnum({ CLUB: 0, STORAGE: 1, FAVOURITE: 2 });
export type OneClickZDCWorkAreaTab = EnumValue<typeof OneClickZDCWorkAreaTab>;

/** A player as the screens show him or her. */
export interface ItemEntry {
  readonly item: QVItemEntity;
  /** Whether one of the user's squads would miss the player. */
  readonly isInSquad: boolean;
  readonly isSelected?: boolean;
}

interface AutoSelectResult {
  readonly newlySelected: readonly QVItemEntity[];
  readonly limitReached: boolean;
}

type OnPage = (items: readonly QVItemEntity[]) => void;

interface KnownItem {
  readonly item: QVItemEntity;
  readonly score: number;
  readonly tab: OneClickZDCWorkAreaTab;
}

class TabState {
  items: QVItemEntity[] = [];
  /** How much of the back end's list is here. */
  serverOffset = 0;
  retrievedAll = false;
  hasFailed = false;
  currentPage = 0;
}

const { CLUB, STORAGE, FAVOURITE } = OneClickZDCWorkAreaTab;
const { ONE_CLICK_ZDC_SORT_DIRECTION, ONE_CLICK_ZDC_TRADE_STATUS } = UserSettingsKey;
const DEFAULT_PAGE_SIZE = 30;

/** A choice that the user has made since the app was started. */
function restore<Choice extends string>(key: string, choices: Readonly<Record<string, Choice>>, usual: Choice): Choice {
  const stored = services.UserSettings.getSessionItem(key);
  return Object.values(choices).find((choice) => choice === stored) ?? usual;
}

/**
 * The players that the back end has scored for a challenge, and those whom the user has chosen among them. The choice
 * stays while tabs, pages and filters change.
 */
export class QVOneClickZDCWorkAreaViewModel extends QVViewModel {
  private readonly pageSize =
    services.Configuration.getFeatureSetting(QVServerSettingsRepository.KEY.ONE_CLICK_ZDC_SUBMIT_LIMIT) ||
    DEFAULT_PAGE_SIZE;
  private activeTab: OneClickZDCWorkAreaTab = CLUB;
  private readonly tabStates = new Map<OneClickZDCWorkAreaTab, TabState>();
  /** In the order in which they were chosen. */
  private readonly selectedItemIds = new Set<ItemId>();
  /** Everyone whom a list has ever shown, because the selection outlives the lists. */
  private readonly knownItems = new Map<ItemId, KnownItem>();
  private sortDirection = restore(ONE_CLICK_ZDC_SORT_DIRECTION, SearchSortOrder, SearchSortOrder.ASCENDING);
  private tradeStatus = restore(ONE_CLICK_ZDC_TRADE_STATUS, SearchUntradeables, SearchUntradeables.DEFAULT);

  constructor(
    private readonly set: QVZDCSetEntity,
    private readonly challenge: QVZDCChallengeEntity,
    private readonly clubService: Pick<QVClubService, 'search'>,
  ) {
    super();
  }

  override dealloc(): void {
    super.dealloc();
    this.tabStates.clear();
    this.selectedItemIds.clear();
    this.knownItems.clear();
  }

  getSet(): QVZDCSetEntity {
    return this.set;
  }

  getChallenge(): QVZDCChallengeEntity {
    return this.challenge;
  }

  getActiveTab(): OneClickZDCWorkAreaTab {
    return this.activeTab;
  }

  getSortDirection(): SearchSortOrder {
    return this.sortDirection;
  }

  getTradeStatus(): SearchUntradeables {
    return this.tradeStatus;
  }

  isFiltered(): boolean {
    return this.tradeStatus !== SearchUntradeables.DEFAULT;
  }

  /** How many players can be handed in at a time. A page has as many. */
  getSelectionLimit(): number {
    return this.pageSize;
  }

  /** Whether there is nothing to show because it couldn't be loaded. */
  hasFailed(): boolean {
    return this.state.hasFailed && this.state.items.length === 0;
  }

  getCurrentPageItems(): QVItemEntity[] {
    const { items, currentPage } = this.state;
    return items.slice(currentPage * this.pageSize, (currentPage + 1) * this.pageSize);
  }

  getCurrentPageEntries(): ItemEntry[] {
    return this.getCurrentPageItems().map((item) => ({
      ...this.createEntry(item),
      isSelected: this.isItemSelected(item),
    }));
  }

  hasPreviousPage(): boolean {
    return this.state.currentPage > 0;
  }

  hasNextPage(): boolean {
    const { items, currentPage, retrievedAll } = this.state;
    return !retrievedAll || items.length > (currentPage + 1) * this.pageSize;
  }

  /** `onPage` comes at once when nothing has to be asked for; so it does with all that changes the page. */
  loadInitialPage(onPage: OnPage): void {
    if (this.hasFailed()) this.tabStates.delete(this.activeTab);
    this.state.currentPage = 0;
    this.ensureItemsForPage(0, () => onPage(this.getCurrentPageItems()));
  }

  /** Loads the list anew and stays at its page. Without an answer the list stays as it was. */
  reload(onPage: OnPage): void {
    const { activeTab, state } = this;
    this.resetCache();
    this.loadPage(state.currentPage, () => {
      if (this.hasFailed()) this.tabStates.set(activeTab, state);
      onPage(this.getCurrentPageItems());
    });
  }

  /** Goes to the page or, where the list has become shorter, to its last one. */
  loadPage(page: number, onPage: OnPage): void {
    const { state } = this;
    this.ensureItemsForPage(page, () => {
      state.currentPage = Math.min(page, Math.max(0, Math.ceil(state.items.length / this.pageSize) - 1));
      onPage(this.getCurrentPageItems());
    });
  }

  nextPage(onPage: OnPage): void {
    const { state } = this;
    const next = state.currentPage + 1;
    const turn = (): void => {
      // The back end may have had nothing more, after a list that ended with the page.
      if (state.items.length > next * this.pageSize) state.currentPage = next;
      onPage(this.getCurrentPageItems());
    };
    if (this.hasNextPage()) this.ensureItemsForPage(next, turn);
    else turn();
  }

  previousPage(onPage: OnPage): void {
    if (this.hasPreviousPage()) this.state.currentPage -= 1;
    onPage(this.getCurrentPageItems());
  }

  setActiveTab(tab: OneClickZDCWorkAreaTab, onPage: OnPage): void {
    this.activeTab = tab;
    if (this.state.items.length === 0) this.loadInitialPage(onPage);
    else onPage(this.getCurrentPageItems());
  }

  /** Goes to the page with the player who was chosen last, and answers who that is if the page is still at hand. */
  restoreToLastSelectedPage(onRestored: (id: ItemId | undefined) => void): void {
    const id = Array.from(this.selectedItemIds).at(-1);
    const known = id === undefined ? undefined : this.knownItems.get(id);
    if (known) this.activeTab = known.tab;
    const index = this.state.items.findIndex((item) => item.id === id);
    if (index < 0) {
      this.loadInitialPage(() => onRestored(undefined));
      return;
    }
    this.state.currentPage = Math.floor(index / this.pageSize);
    onRestored(id);
  }

  /** Follows a player who has become a favourite, or is none any more, to the other tab. */
  applyFavouriteToggle(item: QVItemEntity, onPage: OnPage): void {
    const tab = this.knownItems.get(item.id)?.tab ?? this.activeTab;
    if (tab !== this.activeTab) {
      // The review has players of all tabs.
      this.knownItems.set(item.id, { item, score: item.sbsScore, tab: tab === FAVOURITE ? CLUB : FAVOURITE });
      for (const list of [CLUB, FAVOURITE]) this.tabStates.delete(list);
      this.loadInitialPage(onPage);
      return;
    }
    const { state } = this;
    const remaining = state.items.filter(({ id }) => id !== item.id);
    state.serverOffset -= state.items.length - remaining.length; // the back end's list has become shorter too
    state.items = remaining;
    const otherTab = this.activeTab === FAVOURITE ? CLUB : FAVOURITE;
    this.knownItems.set(item.id, { item, score: item.sbsScore, tab: otherTab });
    this.tabStates.delete(otherTab);
    this.loadPage(state.currentPage, onPage);
  }

  isItemSelectable({ sbsScore }: QVItemEntity): boolean {
    return sbsScore > 0;
  }

  isItemSelected({ id }: QVItemEntity): boolean {
    return this.selectedItemIds.has(id);
  }

  /** Answers whether the item is selected now. */
  toggleSelection(item: QVItemEntity): boolean {
    return !this.selectedItemIds.delete(item.id) && this.selectItem(item);
  }

  /** Answers whether the item is selected now. */
  selectItem(item: QVItemEntity): boolean {
    if (!this.isSelectionLimitReached()) this.selectedItemIds.add(item.id);
    return this.isItemSelected(item);
  }

  deselectItem({ id }: QVItemEntity): void {
    this.selectedItemIds.delete(id);
  }

  deselectCurrentTab(): void {
    for (const id of this.getSelectedIdsOf(this.activeTab)) this.selectedItemIds.delete(id);
  }

  clearSelection(): void {
    this.selectedItemIds.clear();
  }

  /** Players may have been handed in or sold elsewhere. They count, and are selected no more. */
  async catchUp(): Promise<void> {
    await resultOf(services.ZDC.requestChallengesForSet(this.set));
    const selected = this.getSelectedItemIds();
    if (selected.length === 0) return;
    const { success, response } = await resultOf(services.Item.requestItemsById(selected.map(Number)));
    if (!success || !response) return;
    const present = response.items.filter(({ pile }) => pile === ItemPile.CLUB || pile === ItemPile.STORAGE);
    const ids = new Set(present.map(({ id }) => Number(id)));
    for (const id of selected) if (!ids.has(Number(id))) this.selectedItemIds.delete(id);
  }

  isSelectionLimitReached(): boolean {
    return this.selectedItemIds.size >= this.pageSize;
  }

  getSelectedCount(): number {
    return this.selectedItemIds.size;
  }

  getSelectedItemIds(): ItemId[] {
    return Array.from(this.selectedItemIds);
  }

  getSelectedScore(): number {
    return this.getSelected().reduce((sum, { score }) => sum + score, 0);
  }

  getSelectedCountForTab(tab: OneClickZDCWorkAreaTab): number {
    return this.getSelectedIdsOf(tab).length;
  }

  getSelectedInSquadCount(): number {
    return this.getSelectedItemIds().filter((id) => services.ZDC.isItemInSquad(Number(id))).length;
  }

  /** The highest scores first. */
  getSelectedEntries(): ItemEntry[] {
    return this.getSelected()
      .toSorted((a, b) => b.score - a.score)
      .map(({ item }) => this.createEntry(item));
  }

  /** Goes down the page until the challenge has what it asks for. */
  autoSelectCurrentPage(): AutoSelectResult {
    const newlySelected: QVItemEntity[] = [];
    let score = this.challenge.submittedScore + this.getSelectedScore();
    for (const item of this.getCurrentPageItems()) {
      if (score >= this.challenge.scoreRequirement || this.isSelectionLimitReached()) break;
      if (this.isItemSelected(item) || !this.isItemSelectable(item)) continue;
      this.selectItem(item);
      newlySelected.push(item);
      score += item.sbsScore;
    }
    return { newlySelected, limitReached: this.isSelectionLimitReached() };
  }

  /** Answers whether that changes the lists, which are to be loaded again then. */
  setFilters(sortDirection: SearchSortOrder, tradeStatus: SearchUntradeables): boolean {
    if (sortDirection === this.sortDirection && tradeStatus === this.tradeStatus) return false;
    this.sortDirection = sortDirection;
    this.tradeStatus = tradeStatus;
    services.UserSettings.setSessionItem(ONE_CLICK_ZDC_SORT_DIRECTION, sortDirection);
    services.UserSettings.setSessionItem(ONE_CLICK_ZDC_TRADE_STATUS, tradeStatus);
    this.resetCache();
    return true;
  }

  resetCache(): void {
    this.tabStates.clear();
  }

  /** The active tab's. */
  private get state(): TabState {
    const state = this.tabStates.get(this.activeTab) ?? new TabState();
    this.tabStates.set(this.activeTab, state);
    return state;
  }

  private getSelected(): KnownItem[] {
    return this.getSelectedItemIds().flatMap((id) => this.knownItems.get(id) ?? []);
  }

  private getSelectedIdsOf(tab: OneClickZDCWorkAreaTab): ItemId[] {
    return this.getSelectedItemIds().filter((id) => this.knownItems.get(id)?.tab === tab);
  }

  private createEntry(item: QVItemEntity): ItemEntry {
    return { item, isInSquad: services.ZDC.isItemInSquad(Number(item.id)) };
  }

  /** One item more than the pages up to this one have tells whether there is another page. */
  private ensureItemsForPage(page: number, done: () => void): void {
    const { items, retrievedAll } = this.state;
    if (retrievedAll || items.length > (page + 1) * this.pageSize) done();
    else this.fetchBatch(() => this.ensureItemsForPage(page, done));
  }

  /** A list that can't be loaded any further ends where it is, and the user is told that this isn't all. */
  private fetchBatch(done: () => void): void {
    const { activeTab, state } = this;
    this._trackRequest(this.clubService.search(this.buildCriteria()), true, (answer) => {
      const { success, response } = answer;
      if (success && response) {
        for (const item of response.items) this.knownItems.set(item.id, { item, score: item.sbsScore, tab: activeTab });
        state.items.push(...response.items);
        state.serverOffset += response.items.length;
      } else if (!handleCritical(answer) && state.items.length > 0) {
        tell(UINotificationType.NEGATIVE, 'notification.club.failedToLoad');
      }
      state.hasFailed = !success || !response;
      state.retrievedAll = !success || !response || response.retrievedAll;
      done();
    });
  }

  private buildCriteria(): QVSearchCriteriaDTO {
    const { serverOffset } = this.state;
    const criteria = new QVSearchCriteriaDTO();
    criteria.sort = this.sortDirection;
    criteria.untradeables = this.tradeStatus;
    criteria.zdcChallengeId = this.challenge.id;
    criteria.pileSearchType = this.activeTab === STORAGE ? PileSearchType.STORAGE : PileSearchType.CLUB;
    if (services.Item.isFavoritePlayersEnabled()) criteria.isFavorite = this.activeTab === FAVOURITE;
    criteria.count = (serverOffset === 0 ? 2 : 1) * this.pageSize + 1; // at first, two pages
    criteria.offset = serverOffset;
    return criteria;
  }
}
