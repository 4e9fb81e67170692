import type { EvolutionStatRecord, ItemRecord } from '../../../items/records/ItemRecord.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { ActionAnswer, ObjectiveProgress } from '../../../items/requests/itemAnswers.ts';
import type { SlotCategoryRecord, SlotRecord, StatsPerLevel } from '../QVAcademyFactory.ts';
import type { NoticeList } from '../QVAcademyRepository.ts';
import type { QVAcademyCategoryDTO } from '../records/QVAcademyCategoryDTO.ts';
import type { QVAcademySlotEntity } from '../records/QVAcademySlotEntity.ts';

// What screens get to know of evolutions

export type SlotIds = readonly number[];
/** Players by the number of a level, or of a choice of awards. */
export type Players = Readonly<Record<string, QVItemEntity>>;

export interface SlotList {
  readonly slots: readonly QVAcademySlotEntity[];
  /** Whether the app knows all of the user's evolutions. */
  readonly isFull: boolean;
}

export interface AcademyHub extends SlotList {
  readonly activeSlotsCount: number;
  readonly activeSlotIds: SlotIds;
  readonly activeTimedSlotIds: SlotIds;
  readonly availableSlotsCount: number;
  readonly categories: readonly QVAcademyCategoryDTO[];
  readonly disabledSlotIds: SlotIds;
  readonly disabledWithProgressSlotIds: SlotIds;
  readonly expiredSlotIds: SlotIds;
  readonly inactiveSlotsCount: number;
  readonly inactiveSlotIds: SlotIds;
  readonly strippedSlotIds: SlotIds;
  /** Evolutions that are over, for telling of them. */
  readonly temporarySlots: readonly QVAcademySlotEntity[];
}

export interface SlotPreview {
  readonly updatedSlot: QVAcademySlotEntity | undefined;
}

export interface ChoicePreview {
  readonly slotId: number;
  readonly previewedPlayer: QVItemEntity;
  readonly bonusesPerLevel: Players;
  /** How each choice of the next level would leave the player. */
  readonly recalculatedChoices: Players;
  readonly canChainPreview: boolean;
}

export interface RewardPreview extends ChoicePreview, SlotPreview {}

export interface LevelAwardSelection extends ChoicePreview {
  readonly totalRewardsCount: number;
  readonly rewardsDisplayTopCount: number;
}

export interface SlotEntry extends ObjectiveProgress {
  readonly activeSlots: readonly QVAcademySlotEntity[];
  readonly inactiveSlots: readonly QVAcademySlotEntity[];
  readonly isMaximumNumberOfSlotsReached: boolean;
  /** The player who was entered, as the club has him or her now. */
  readonly updatedItem: QVItemEntity | undefined;
}

export interface SlotClaim extends ObjectiveProgress {
  /** As it was before. */
  readonly rewardedSlot: QVAcademySlotEntity | undefined;
  readonly originalPlayer?: QVItemEntity;
  readonly upgradedPlayer?: QVItemEntity;
  /** The evolution that goes on from now on. */
  readonly activatedSlot?: QVAcademySlotEntity;
  /** Whether there was no time left for the next level. */
  readonly isCancelled?: boolean;
}

export interface SlotResumption {
  /** 0 for none. */
  readonly activatedSlotId: number;
  readonly pausedSlotId: number;
}

export interface EvolutionRemoval {
  readonly item: QVItemEntity;
  /** Whether no evolution is left on the player. */
  readonly lastEvoRemoved: boolean;
}

// What the back end answers

export type NoticesAnswer = Readonly<Partial<Record<NoticeList, SlotIds>>>;

export interface SlotsAnswer {
  readonly slots?: readonly SlotRecord[];
}

export interface HubAnswer extends SlotsAnswer, NoticesAnswer {
  /** With those that only take time. */
  readonly activeSlotIds?: SlotIds;
  readonly activeTimedSlotIds?: SlotIds;
  readonly inactiveSlotIds?: SlotIds;
  /** How many others there are. */
  readonly availableSlotsCount?: number;
  readonly categories?: readonly SlotCategoryRecord[];
  readonly extraNotificationSlots?: readonly SlotRecord[];
}

/** What has changed about an evolution. */
export type ChangedSlotRecord = Pick<SlotRecord, 'id' | 'status' | 'player'>;

export interface EntryAnswer extends ActionAnswer {
  readonly activeSlots?: readonly ChangedSlotRecord[];
  readonly inactiveSlots?: readonly ChangedSlotRecord[];
  readonly isMaximumNumberOfSlotsReached?: boolean;
}

export interface PreviewAnswer {
  readonly itemData?: ItemRecord;
  readonly academyBonusesPerLevel?: StatsPerLevel;
}

export interface ChoicesAnswer {
  readonly itemData?: ItemRecord;
  readonly academySlotPreviewResponseDtoList?: readonly {
    readonly academyBonusesPerLevel?: StatsPerLevel;
    readonly indexPreviews?: Readonly<
      Record<string, { readonly slotAttributesAfterReview?: readonly EvolutionStatRecord[] }>
    >;
  }[];
  readonly canChain?: boolean;
}

export interface SelectionAnswer extends ChoicesAnswer {
  readonly totalRewardsCount: number;
  readonly rewardsDisplayTopCount: number;
}

export interface ClaimAnswer extends ActionAnswer {
  readonly isCanceled?: boolean;
  readonly academyBonusesPerLevel?: StatsPerLevel;
  readonly playerBeforeSlot?: ItemRecord;
  readonly rewardedSlot?: SlotRecord;
  readonly activatedSlot?: SlotRecord;
}

export interface RemovalAnswer {
  readonly itemData?: ItemRecord;
  readonly lastEvoRemoved?: boolean;
}
