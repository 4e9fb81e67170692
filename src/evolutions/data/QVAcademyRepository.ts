import { SearchSortOrder } from '../../backend/wire/search.ts';
import { AcademySlotState } from '../../core/constants/academyEnums.ts';
import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { MS_PER_SECOND, SECONDS_PER_MINUTE } from '../../core/constants/appConstants.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import type { ItemId } from '../../items/records/QVItemEntity.ts';
import type { QVAcademySlotSearchCriteriaDTO } from './QVAcademySlotSearchCriteriaDTO.ts';
import type { QVAcademyAwardSelectionDTO } from './records/QVAcademyAwardSelectionDTO.ts';
import type { QVAcademyCategoryDTO } from './records/QVAcademyCategoryDTO.ts';
import type { QVAcademySlotEntity } from './records/QVAcademySlotEntity.ts';

type Selections = QVAcademyAwardSelectionDTO[];

const State = AcademySlotState;
const SHORTEST_LIFETIME = 30 * MS_PER_SECOND;
const LONGEST_LIFETIME = 10 * SECONDS_PER_MINUTE * MS_PER_SECOND;

/** The lists of ids that the back end sends to tell what has become of evolutions, each with the state that it tells of. */
const notices = [
  ['disabledSlotIds', State.DISABLED],
  ['disabledWithProgressSlotIds', State.DISABLED_WITH_PROGRESS],
  ['expiredSlotIds', State.EXPIRED],
  ['strippedSlotIds', State.STRIPPED],
  ['rewardReadySlotIds', State.READY_FOR_REDEEM],
] as const;
export type NoticeList = (typeof notices)[number][0];

const openStates: readonly AcademySlotState[] = [State.NOT_STARTED, State.STRIPPED, State.LOCKED, State.ON_COOLDOWN];

/** What the back end last said of the user's evolutions. Screens share the records, so all see what changes in them. */
export class QVAcademyRepository extends KXObject {
  slots = new Map<number, QVAcademySlotEntity>();
  /** Those that screens may still show, and that have to be read anew. */
  private staleSlots = new Map<number, QVAcademySlotEntity>();
  categories = new KXHashTable<QVAcademyCategoryDTO>();
  /** The searches that have been answered. */
  cachedSearches: QVAcademySlotSearchCriteriaDTO[] = [];
  /** In milliseconds since the epoch. */
  cacheExpiration = 0;
  /** Whether only the back end can tell which evolutions the user has. */
  requiresHubCall = true;
  /** How many evolutions there are for the user. */
  totalSlotCount = 0;
  activeSlotIds: readonly number[] = [];
  activeTimedSlotIds: readonly number[] = [];
  inactiveSlotIds: readonly number[] = [];
  // What the records don't know yet
  disabledSlotIds: number[] = [];
  disabledWithProgressSlotIds: number[] = [];
  expiredSlotIds: number[] = [];
  strippedSlotIds: number[] = [];
  rewardReadySlotIds: number[] = [];
  /** What choices of awards would lead to. */
  rewardPreviewCache = new Map<string, unknown>();

  /** Whether all of the user's evolutions are here. */
  get isFull(): boolean {
    return this.slots.size === this.totalSlotCount;
  }

  reset(): void {
    Object.assign(this, new QVAcademyRepository());
  }

  /** Has everything be read anew. Until then screens go on with what they have. */
  setDirty(): void {
    this.staleSlots = new Map([...this.staleSlots, ...this.slots]);
    this.slots = new Map();
    this.cachedSearches = [];
    this.cacheExpiration = 0;
    this.requiresHubCall = true;
    this.rewardPreviewCache.clear();
  }

  /** The lifetime is in seconds. */
  setCacheTimestamp(now: number, maxAge?: number): void {
    const lifetime = ValueUtils.isNumber(maxAge) ? maxAge * MS_PER_SECOND : LONGEST_LIFETIME;
    this.cacheExpiration = now + Math.min(Math.max(lifetime, SHORTEST_LIFETIME), LONGEST_LIFETIME);
  }

  isCacheExpired(): boolean {
    return this.cacheExpiration < Date.now();
  }

  isCachedSearch(search: QVAcademySlotSearchCriteriaDTO): boolean {
    return !search.forceFetch && this.cachedSearches.some((cached) => cached.compare(search));
  }

  addSlots(slots: readonly QVAcademySlotEntity[], search: QVAcademySlotSearchCriteriaDTO): void {
    for (const slot of slots) {
      this.handOverNotices(slot);
      this.setSlot(slot);
    }
    this.cachedSearches.push(search);
  }

  setSlot(slot: QVAcademySlotEntity): void {
    this.slots.set(slot.id, slot);
    this.staleSlots.delete(slot.id);
  }

  /** Without a search all of them, in the order in which they came. */
  getSlots(search?: QVAcademySlotSearchCriteriaDTO): QVAcademySlotEntity[] {
    const slots = [...this.slots.values()];
    if (!search) return slots;
    const { categoryId, slotStatus, sort } = search;
    const found = slots.filter((slot) => {
      const isWanted = slotStatus === State.NOT_STARTED ? openStates.includes(slot.status) : isTheUsers(slot);
      return isWanted && (categoryId === undefined || slot.categoryId === categoryId);
    });
    return sort === SearchSortOrder.DESCENDING ? found.toSorted((one, other) => other.id - one.id) : found;
  }

  getSlotById(id: number): QVAcademySlotEntity | undefined {
    return this.slots.get(id) ?? this.staleSlots.get(id);
  }

  /** The evolution that a player is in, as far as the app knows. */
  findSlotOf(playerId: ItemId): QVAcademySlotEntity | undefined {
    const slots = [...this.slots.values(), ...this.staleSlots.values()];
    return slots.find(({ realPlayerId }) => Number(realPlayerId) === Number(playerId));
  }

  removeSlotById(id: number): void {
    this.slots.delete(id);
    this.staleSlots.delete(id);
  }

  setCategories(categories: readonly QVAcademyCategoryDTO[]): void {
    this.categories.clear();
    for (const category of categories) this.categories.set(category.id, category);
  }

  /** In the order of their ids. */
  getCategories(): QVAcademyCategoryDTO[] {
    return this.categories.values();
  }

  /** Has the hub be asked when time has finished a level. */
  checkTimedSlotNeedUpdate(): void {
    this.requiresHubCall = this.getSlots().some((slot) => slot.checkIfTimedSlotNeedUpdate());
  }

  /** Puts the choices in the order of their levels. */
  getSelectionsKey(selections: Selections): string {
    selections.sort((one, other) => one.level - other.level);
    return selections.map(({ level, awardIndex }) => `${level}:${awardIndex}`).join('|');
  }

  getRewardPreviewCacheKey(slotId: number, level: number, itemId: ItemId, selections: Selections): string {
    return `${slotId}-${level}-${itemId}-${this.getSelectionsKey(selections)}`;
  }

  cacheRewardPreview(slotId: number, level: number, itemId: ItemId, selections: Selections, answer: unknown): void {
    this.rewardPreviewCache.set(this.getRewardPreviewCacheKey(slotId, level, itemId, selections), answer);
  }

  getCachedRewardPreview(slotId: number, level: number, itemId: ItemId, selections: Selections): unknown {
    return this.rewardPreviewCache.get(this.getRewardPreviewCacheKey(slotId, level, itemId, selections));
  }

  private handOverNotices({ id, subsequentStatusNotifications: states }: QVAcademySlotEntity): void {
    for (const [list, state] of notices) {
      const index = this[list].indexOf(id);
      if (index < 0 || states.includes(state)) continue;
      states.push(state);
      this[list].splice(index, 1);
    }
  }
}

function isTheUsers(slot: QVAcademySlotEntity): boolean {
  return slot.isStarted() || slot.isClaimable();
}
