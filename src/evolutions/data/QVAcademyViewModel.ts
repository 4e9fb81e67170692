/*
 * Holds the list of evolutions on show, the selected one and the page open in its details, and
 * passes requests on to the service. Requests go through `track`, which blocks clicks and, for
 * those that change evolutions, brings the answer into the list by replacing an entity or altering
 * it in place. Searches and the hub don't fill the list themselves: the caller hands their slots
 * to `setSlots`. Updates look slots up by id in the current list, so an answer about a slot that
 * isn't there changes nothing.
 */
import type { Load, ServiceResult } from '../../backend/requests/results.ts';
import { AcademySlotState } from '../../core/constants/academyEnums.ts';
import { numericEnum, type EnumValue } from '../../core/base/enums.ts';
import type { KXObservable } from '../../core/base/KXObservable.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import type { GameCurrency } from '../../core/constants/GameCurrency.ts';
import type { ItemId } from '../../items/records/QVItemEntity.ts';
import { QVNullItemEntity } from '../../items/records/QVNullItemEntity.ts';
import { QVViewModel } from '../../ui/base/QVViewModel.ts';
import type { QVAcademyService } from './QVAcademyService.ts';
import { QVAcademySlotSearchCriteriaDTO } from './QVAcademySlotSearchCriteriaDTO.ts';
import { QVAcademyAwardSelectionDTO } from './records/QVAcademyAwardSelectionDTO.ts';
import type { QVAcademyCategoryDTO } from './records/QVAcademyCategoryDTO.ts';
import type { QVAcademySlotEntity } from './records/QVAcademySlotEntity.ts';
import type {
  AcademyHub,
  LevelAwardSelection,
  RewardPreview,
  SlotClaim,
  SlotEntry,
  SlotIds,
  SlotList,
  SlotPreview,
  SlotResumption,
} from './requests/academyAnswers.ts';

/** The groups of evolutions that are no category of the back end: those that the user has begun, and all others. */
export const AcademyDisplayGroup = numericEnum({ SLOTTED: -1, UNSLOTTED: -2 });
export type AcademyDisplayGroup = EnumValue<typeof AcademyDisplayGroup>;

/**
 * The `realPlayerId` of a slot that nobody has entered. Such a slot can still have a `player` who
 * is being tried out, so test this id to learn whether someone is really in it.
 */
const NO_PLAYER = -1;
/**
 * Goes in front of the choices as that of level 0, for which callers of the preview pass none.
 */
const BASE_LEVEL_CHOICE = 1;
/** So many evolutions nobody has begun at once. */
const MOST_BEGUN = 100;

/**
 * Ids of categories have no entry here, and the setter of `activeTab` counts on getting undefined
 * for them.
 */
const statusOfTab: Readonly<Record<number, AcademySlotState>> = {
  [AcademyDisplayGroup.SLOTTED]: AcademySlotState.STARTED,
  [AcademyDisplayGroup.UNSLOTTED]: AcademySlotState.NOT_STARTED,
};

/** What the screens of evolutions have in common: the list, what is selected in it, and the way to the service. */
export class QVAcademyViewModel extends QVViewModel {
  /**
   * One object for the life of the view model. Screens fill it in and pass it back to the
   * searches, while `activeTab` changes its offset and status.
   */
  readonly searchCriteria = new QVAcademySlotSearchCriteriaDTO();
  private tab: number = AcademyDisplayGroup.SLOTTED;
  private collection: QVAcademySlotEntity[] = [];
  /**
   * An id instead of the entity, because `replaceSlot` may put another entity in its place while
   * it is selected.
   */
  private selectedSlotId: number | undefined;
  private selectedLevelIndex: number | undefined;

  constructor(private readonly service: QVAcademyService) {
    super();
  }

  /** An `AcademyDisplayGroup`, or the id of a category. */
  get activeTab(): number {
    return this.tab;
  }

  /**
   * Another tab is another list, so paging starts over. A category keeps the status last set:
   * after UNSLOTTED, category 7 is still searched for NOT_STARTED.
   */
  set activeTab(tab: number) {
    this.tab = tab;
    this.searchCriteria.offset = 0;
    this.searchCriteria.slotStatus = statusOfTab[tab] ?? this.searchCriteria.slotStatus;
  }

  /**
   * Writes the flag into the caller's criteria, so leaving it out also resets a true from an
   * earlier call.
   */
  requestHub(criteria: QVAcademySlotSearchCriteriaDTO, forceFetch = false): ServiceResult<AcademyHub> {
    criteria.forceFetch = forceFetch;
    return this.track(this.service.requestAcademyHub(criteria));
  }

  searchSlottedSlots(criteria: QVAcademySlotSearchCriteriaDTO): ServiceResult<SlotList> {
    return this.track(this.service.getSlottedSlots(criteria));
  }

  /** Has an evolution that the user has begun be as the back end has it. Answers whether it still goes on, if that is known. */
  async reloadSlot(slot: QVAcademySlotEntity): Promise<boolean | undefined> {
    // Criteria of its own keep the page and status of the shared ones untouched.
    const criteria = new QVAcademySlotSearchCriteriaDTO();
    Object.assign(criteria, { count: MOST_BEGUN, slotStatus: AcademySlotState.STARTED });
    const { success, data } = await resultOf(this.searchSlottedSlots(criteria));
    // A failed request says nothing about the evolution, hence undefined. False is for an answer
    // that no longer lists it among those begun.
    if (!success || !data) return undefined;
    const news = data.slots.find(({ id }) => id === slot.id);
    if (!news) return false;
    // Has to be worked out before the replacement, from the slot as the user saw it. Someone on
    // page 2 while level 2 was to be played moves on to page 3 if the news has level 3 as current;
    // someone looking back at page 1 stays there.
    const isAtLevelToPlay = this.selectedLevelIndex === slot.getCurrentLevelNumber();
    this.replaceSlot(news);
    if (this.selectedSlotId === slot.id && isAtLevelToPlay) this.setSelectedSlot(slot.id);
    return true;
  }

  searchSlotsByCategory(criteria: QVAcademySlotSearchCriteriaDTO): ServiceResult<SlotList> {
    return this.track(this.service.requestSlotsByCategory(criteria));
  }

  getSlotPreview(slotId: number, itemId: ItemId): ServiceResult<SlotPreview> {
    // The updated slot takes the old one's place, so entities fetched from the list earlier may be
    // out of date after the answer.
    return this.track(this.service.getSlotPreview(slotId, itemId), ({ data }) => this.replaceSlot(data?.updatedSlot));
  }

  /** The choices are those of the levels from the first one on. */
  getSlotRewardsPreview(
    slotId: number,
    itemId: ItemId,
    levelIndex: number,
    choices: readonly number[],
    isForChoicesOnly = false,
  ): ServiceResult<RewardPreview> {
    // Choices 3, 2, 2 become the pairs of level and award 0:1, 1:3, 2:2 and 3:2.
    const selections = [BASE_LEVEL_CHOICE, ...choices].map(
      (choice, level) => new QVAcademyAwardSelectionDTO(level, choice),
    );
    const request = this.service.previewRewardChoices(slotId, levelIndex, itemId, selections, isForChoicesOnly);
    return this.track(request, ({ data }) => {
      if (isForChoicesOnly || !data) return;
      // The replacement comes first, since the boosts and choices belong on the entity that is in
      // the list afterwards. Done the other way round they could be lost with the old one.
      this.replaceSlot(data.updatedSlot);
      this.getSlotById(slotId)?.levels.forEach((level, index) => {
        // Bonuses are keyed by the number of the level, while `levels` starts with level 1 at
        // index 0.
        level.boostedPlayer = data.bonusesPerLevel[index + 1];
        level.selectedAwardIndex = choices[index] ?? level.selectedAwardIndex;
      });
    });
  }

  selectLevelAward(
    slotId: number,
    { level, awardIndex }: QVAcademyAwardSelectionDTO,
    preview = false,
  ): ServiceResult<LevelAwardSelection> {
    return this.track(this.service.selectLevelAward(slotId, level, awardIndex, preview), ({ data }) => {
      const slot = this.getSlotById(slotId);
      // A preview is for the caller to show; the list changes only once the choice is made.
      if (preview || !data || !slot) return;
      slot.levels.forEach((one, index) => {
        // A level for which the answer has no bonus keeps the player it had.
        one.boostedPlayer = data.bonusesPerLevel[index + 1] ?? one.boostedPlayer;
      });
      // Level 2 is at index 1. Level 0 would give index -1, which finds nothing, so a choice for
      // the base level isn't recorded here.
      const chosen = slot.levels[level - 1];
      if (chosen) chosen.selectedAwardIndex = awardIndex;
    });
  }

  addItemToSlot(
    slotId: number,
    itemId: ItemId,
    currency: GameCurrency | undefined,
    selections: readonly QVAcademyAwardSelectionDTO[],
  ): ServiceResult<SlotEntry> {
    return this.track(this.service.addItemToSlot(slotId, itemId, currency, selections), ({ success, data }) => {
      if (!success || !data) return;
      // Entering a player can answer with several slots. Those outside the current list are passed
      // over.
      for (const slot of [...data.activeSlots, ...data.inactiveSlots]) this.replaceSlot(slot);
    });
  }

  claimSlotReward(slotId: number, levelId?: number, awardIndex?: number): ServiceResult<SlotClaim> {
    return this.track(this.service.claimSlot(slotId, levelId, awardIndex));
  }

  resumeSlot(slotId: number): ServiceResult<SlotResumption> {
    // Resuming one evolution may pause another, so both are marked. An id that is missing from the
    // answer matches no slot.
    return this.track(this.service.resumeSlot(slotId), ({ data }) => {
      this.setStatus(data?.activatedSlotId, AcademySlotState.ACTIVE);
      this.setStatus(data?.pausedSlotId, AcademySlotState.INACTIVE);
    });
  }

  requestCancelTimedEvolution(slotId: number): Load<object | undefined> {
    return this.track(this.service.cancelTimedEvolution(slotId), ({ success }) => {
      // After a failure the evolution goes on, so its status must stay.
      if (success) this.setStatus(slotId, AcademySlotState.CANCELED);
    });
  }

  setSlots(slots: readonly QVAcademySlotEntity[]): void {
    // A copy, because `replaceSlot` writes into the array and the caller's must not change. The
    // entities themselves are shared.
    this.collection = [...slots];
  }

  getSlots(): readonly QVAcademySlotEntity[] {
    return this.collection;
  }

  getSlotById(id: number): QVAcademySlotEntity | undefined {
    return this.collection.find((slot) => slot.id === id);
  }

  getSelectedSlot(): QVAcademySlotEntity | undefined {
    return this.selectedSlotId === undefined ? undefined : this.getSlotById(this.selectedSlotId);
  }

  /** Its details open with the level to play or, before it has begun, with the whole evolution. */
  setSelectedSlot(id: number): void {
    const slot = this.getSlotById(id);
    this.selectedSlotId = id;
    // An id that isn't in the list is remembered all the same, with page 0.
    this.selectedLevelIndex = slot?.isStarted() ? slot.getCurrentLevelNumber() : 0;
  }

  /** The page of the slot's details: 0 for the whole evolution, then one for each level. */
  getSelectedLevelIndex(): number {
    return this.selectedLevelIndex ?? 0;
  }

  setSelectedLevelIndex(index: number): void {
    this.selectedLevelIndex = index;
  }

  hasNextLevel(): boolean {
    const slot = this.getSelectedSlot();
    // Pages run from 0 to the number of levels. With three levels, page 2 has a next one and page
    // 3 has none.
    return slot !== undefined && this.getSelectedLevelIndex() < slot.getTotalLevels();
  }

  hasPreviousLevel(): boolean {
    // Unlike `hasNextLevel` this doesn't look the slot up; having an id other than 0 is enough.
    return Boolean(this.selectedSlotId) && this.getSelectedLevelIndex() > 0;
  }

  /** Whether the user has begun any evolution. */
  hasSlottedSlots(): boolean {
    // Asks the service, so the answer doesn't depend on which tab or category is in the list.
    // `getSlottedPlayers` does depend on it.
    return this.getActiveSlotIds().length + this.getInactiveSlotIds().length > 0;
  }

  /** The ids of those who are in an evolution. */
  getSlottedPlayers(): ItemId[] {
    return this.collection.map(({ realPlayerId }) => realPlayerId).filter((id) => id !== NO_PLAYER);
  }

  /** Forgets for whom evolutions were only tried out. */
  cleanUpOpenedSlots(): void {
    for (const slot of this.collection) {
      // Whoever has really entered stays, along with the boosts shown for the levels.
      if (slot.realPlayerId !== NO_PLAYER) continue;
      slot.player = new QVNullItemEntity();
      for (const level of slot.levels) level.boostedPlayer = undefined;
    }
  }

  getActiveSlotIds(): SlotIds {
    return this.service.getActiveSlotIds();
  }

  getActiveTimedSlotIds(): SlotIds {
    return this.service.getActiveTimedSlotIds();
  }

  getInactiveSlotIds(): SlotIds {
    return this.service.getInactiveSlotIds();
  }

  /** The most important first. */
  getCategories(): QVAcademyCategoryDTO[] {
    // Sorts a copy, leaving the service's own array in its order. Equal priorities keep the order
    // they came in.
    return this.service.getCategories().toSorted((one, other) => other.priority - one.priority);
  }

  getHighestPriorityCategory(): QVAcademyCategoryDTO | undefined {
    return this.getCategories()[0];
  }

  isTimedSlotsReachedLimit(): boolean {
    return this.service.isTimedSlotsReachedLimit();
  }

  /** Keeps the user from doing anything else until the answer is there. */
  private track<Result>(
    request: KXObservable<[result: Result]>,
    completion?: (result: Result) => void,
  ): KXObservable<[result: Result]> {
    // The completion is handed over before the caller gets the request back. What is returned is
    // the same observable, so callers can observe it too.
    this._trackRequest(request, true, completion);
    return request;
  }

  private replaceSlot(slot: QVAcademySlotEntity | undefined): void {
    // Keeps the place in the list. Undefined or an unknown id does nothing, and a slot is not
    // added if it wasn't there.
    const index = this.collection.findIndex(({ id }) => id === slot?.id);
    if (slot && index >= 0) this.collection[index] = slot;
  }

  private setStatus(slotId: number | undefined, status: AcademySlotState): void {
    const slot = this.collection.find(({ id }) => id === slotId);
    // Alters the entity itself, so whoever holds it sees the new status without fetching it again.
    if (slot) slot.status = status;
  }
}
