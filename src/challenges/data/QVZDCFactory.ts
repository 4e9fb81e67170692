/*
 * Turns the back end's records into the entities and DTOs that the app works with. Missing
 * optional fields get defaults here, remaining seconds become points in time, and rewards are
 * built by the reward factory that is passed in. A hub is made from the top down: each category
 * makes its sets, keeps their ids, and adds the sets themselves to one flat list. Challenges come
 * separately, with their requirement rows grouped by slot. The factory keeps no state between
 * calls apart from the reward factory.
 */
import {
  ZDCEligibilityOperation,
  type ZDCChallengeStatus,
  type ZDCChallengeType,
  type ZDCRepeatabilityMode,
} from '../../backend/wire/challenges.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import { readList } from '../../items/records/reading/readValues.ts';
import { makeRecords } from '../../items/reference/makeRecords.ts';
import type { ChallengeRewardRecord, QVRewardFactory } from '../../items/rewards/QVRewardFactory.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { QVZDCCategoryDTO, ZDCCategoryType } from './QVZDCCategoryDTO.ts';
import { QVZDCChallengeEntity } from './QVZDCChallengeEntity.ts';
import { QVZDCEligibilityDTO, type RequirementRow } from './QVZDCEligibilityDTO.ts';
import { QVZDCSetEntity } from './QVZDCSetEntity.ts';
import { getNearestSecond } from '../../core/utils/seconds.ts';

/** What sets and challenges have in common. */
interface CommonRecord {
  readonly setId: number;
  readonly name: string;
  readonly description: string;
  readonly priority: number;
  /** Seconds remaining. */
  readonly endTime?: number;
  /**
   * Serves as the asset id where the record's own image id is empty.
   */
  readonly trophyId: number | string;
  readonly awards?: readonly ChallengeRewardRecord[];
  readonly timesCompleted: number;
}

export interface SetRecord extends CommonRecord {
  readonly setImageId?: number | string;
  readonly rewardPreviewImageId?: string;
  /**
   * Becomes `isFavourite` of the set, while `taggedByProduction` becomes `isFeatured`.
   */
  readonly taggedByUser: boolean;
  readonly taggedByProduction: boolean;
  readonly hidden: boolean;
  readonly tutorial: boolean;
  readonly challengesCount: number;
  readonly challengesCompletedCount: number;
  readonly repeatabilityMode: ZDCRepeatabilityMode;
  /**
   * Takes precedence over `timesCompleted`, even when it is 0, so that a set with periods counts
   * the runs of the current one.
   */
  readonly timesCompletedInInterval?: number;
  readonly repeats?: number;
  /** In seconds. */
  readonly repeatRefreshInterval?: number;
  /** In seconds since the epoch. */
  readonly releaseTime?: number;
  /**
   * Negative values are raised to 0 when the set is made.
   */
  readonly combinedChallengeScoreRequirement?: number;
  readonly combinedSubmittedChallengeScore?: number;
}

export interface CategoryRecord {
  readonly categoryId: number;
  readonly priority: number;
  readonly name: string;
  readonly sets?: readonly SetRecord[];
}

export interface ChallengeRecord extends CommonRecord {
  readonly challengeId: number;
  readonly challengeImageId?: number | string;
  readonly formation?: string;
  readonly repeatable: boolean;
  readonly type: ZDCChallengeType;
  readonly status: ZDCChallengeStatus;
  /**
   * Without one, or with an empty one, all requirements are joined by AND.
   */
  readonly elgOperation?: ZDCEligibilityOperation;
  readonly elgReq?: readonly RequirementRow[];
  readonly scoreRequirement?: number;
  readonly submittedScore?: number;
}

export interface CompensationRecord {
  readonly name?: string;
  readonly submittedScore?: number;
  readonly scoreRequirement?: number;
  readonly awards?: readonly ChallengeRewardRecord[];
}

/** What the user gets for a one-click challenge that ended before it was done. */
export interface QVZDCCompensationRewardDTO {
  readonly submittedScore: number;
  readonly scoreRequirement: number;
  /** The challenge's name. */
  readonly rewardName: string;
  readonly rewards: readonly QVRewardVO[];
}

/**
 * The categories refer to their sets by id only; the sets themselves are in the flat list.
 */
export interface ChallengeHub {
  readonly categories: readonly QVZDCCategoryDTO[];
  readonly sets: readonly QVZDCSetEntity[];
}

/** The back end tells how much time is left, and only where there is an end. */
function readEndTime(secondsRemaining: unknown): number {
  // Zero, negative and non-numeric values all lead to 0, which stands for no end.
  const isEnding = ValueUtils.isNumber(secondsRemaining) && secondsRemaining > 0;
  // With 3600 seconds left at 1,800,000,000 the end is 1,800,003,600. It depends on the clock at
  // the time of the call, so a record should be converted soon after it arrives.
  return isEnding ? secondsRemaining + getNearestSecond() : 0;
}

/** Makes categories, sets and challenges from the back end's data. */
export class QVZDCFactory extends KXObject {
  constructor(private readonly rewardFactory: QVRewardFactory) {
    super();
  }

  /**
   * The ids of the sets aren't filled in here; `createSetsFromCategories` does that once the sets
   * exist.
   */
  createCategory({ categoryId, priority, name }: CategoryRecord): QVZDCCategoryDTO {
    return new QVZDCCategoryDTO(categoryId, priority, name, ZDCCategoryType.SERVER);
  }

  /**
   * Score, repeats, interval and start time fall back to 0. The image falls back to the trophy by
   * `isEmpty` rather than `??`, so that a blank id is replaced too.
   */
  createSet(record: SetRecord): QVZDCSetEntity {
    return new QVZDCSetEntity({
      id: record.setId,
      name: record.name,
      description: record.description,
      priority: record.priority,
      startTime: record.releaseTime ?? 0,
      endTime: readEndTime(record.endTime),
      assetId: ValueUtils.isEmpty(record.setImageId) ? record.trophyId : record.setImageId,
      previewImageId: record.rewardPreviewImageId ?? '',
      awards: this.createAwards(record.awards),
      isFeatured: record.taggedByProduction,
      hidden: record.hidden,
      tutorial: record.tutorial,
      challengesCount: record.challengesCount,
      scoreRequirement: Math.max(0, record.combinedChallengeScoreRequirement ?? 0),
      repeatabilityMode: record.repeatabilityMode,
      repeats: record.repeats ?? 0,
      refreshInterval: record.repeatRefreshInterval ?? 0,
      isFavourite: record.taggedByUser,
      challengesCompletedCount: record.challengesCompletedCount,
      timesCompleted: record.timesCompletedInInterval ?? record.timesCompleted,
      totalSubmittedScore: record.combinedSubmittedChallengeScore ?? 0,
    });
  }

  /**
   * Requirements pass through `readList` first, as the record may lack them. The operation uses
   * `||`, so an empty string gives AND as well, whereas the formation uses `??` and may stay
   * empty.
   */
  createChallenge(record: ChallengeRecord): QVZDCChallengeEntity {
    return new QVZDCChallengeEntity({
      id: record.challengeId,
      setId: record.setId,
      name: record.name,
      description: record.description,
      priority: record.priority,
      endTime: readEndTime(record.endTime),
      repeatable: record.repeatable,
      type: record.type,
      formation: record.formation ?? '',
      awards: this.createAwards(record.awards),
      eligibilityRequirements: this.createRequirements(readList(record.elgReq)),
      eligibilityOperation: record.elgOperation || ZDCEligibilityOperation.AND,
      scoreRequirement: record.scoreRequirement ?? 0,
      assetId: ValueUtils.isEmpty(record.challengeImageId) ? record.trophyId : record.challengeImageId,
      status: record.status,
      timesCompleted: record.timesCompleted,
      submittedScore: record.submittedScore ?? 0,
    });
  }

  createSetChallenges(records: readonly ChallengeRecord[] | undefined): QVZDCChallengeEntity[] {
    return makeRecords(records, (record) => this.createChallenge(record));
  }

  /** A set of two categories comes twice. */
  createSetsFromCategories(records: readonly CategoryRecord[] | undefined): ChallengeHub {
    // Filled as a side effect while the categories are being made, so it is complete only after
    // `makeRecords` has returned.
    const sets: QVZDCSetEntity[] = [];
    const categories = makeRecords(records, (record) => {
      const category = this.createCategory(record);
      const members = makeRecords(record.sets, (set) => this.createSet(set));
      // Taken from the sets that were made, not from the records, so that ids and sets match.
      category.setIds = members.map(({ id }) => id);
      sets.push(...members);
      return category;
    });
    return { categories, sets };
  }

  /** Rows of one slot make one requirement; the requirements are in the order of the slots' numbers. */
  createRequirements(rows: readonly RequirementRow[]): QVZDCEligibilityDTO[] {
    // Rows with the slots 3, 10, 1, 3 give three groups: 1, then 3 with both of its rows, then 10.
    const slots = ValueUtils.groupBy(rows, ({ eligibilitySlot }) => eligibilitySlot);
    return slots.map((slot) => new QVZDCEligibilityDTO(slot));
  }

  /**
   * The rewards stay in the order in which the back end lists them, unlike the awards of sets and
   * challenges, which are sorted.
   */
  createCompensationRewards(records: readonly CompensationRecord[] | undefined): QVZDCCompensationRewardDTO[] {
    return makeRecords(records, (record) => ({
      submittedScore: record.submittedScore ?? 0,
      scoreRequirement: record.scoreRequirement ?? 0,
      rewardName: record.name ?? '',
      rewards: readList(record.awards).map((award) => this.rewardFactory.createRewardFromZdcData(award)),
    }));
  }

  /** What is worth most to look at comes first. */
  private createAwards(records: readonly ChallengeRewardRecord[] | undefined): QVRewardVO[] {
    // A lower priority number comes first. `toSorted` is stable and leaves its input alone, so
    // awards of equal priority keep the back end's order.
    return readList(records)
      .map((record) => this.rewardFactory.createRewardFromZdcData(record))
      .toSorted((one, other) => one.getPriority() - other.getPriority());
  }
}
