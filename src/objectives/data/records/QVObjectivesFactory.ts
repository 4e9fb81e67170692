/*
 * Turns the back end's category, group and objective records into entities, from the outside in:
 * createCategory calls createGroup, which calls createObjective for each entry. createGroup builds
 * one round from the group's state, repeat mode and completion count, and both the group's state
 * and its objectives' progress are corrected against it, so the two agree on whether a new period
 * has begun. Rewards at both levels come from the injected reward factory. Objectives without
 * rewards and categories without groups are left out.
 */
import {
  ObjectiveProgressState,
  type ObjectiveGroupCompletionMode,
  type ObjectiveRepeatabilityMode,
} from '../../../backend/wire/objectives.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { RedirectId } from '../../../core/links/RedirectId.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { readList } from '../../../items/records/reading/readValues.ts';
import type { ObjectiveRewardRecord, QVRewardFactory } from '../../../items/rewards/QVRewardFactory.ts';
import type { QVRewardSetEntity } from '../../../items/rewards/QVRewardSetEntity.ts';
import type { ObjectiveGroupStateEnum, ObjectiveGroupType, ObjectiveSubGroupType } from '../objectiveEnums.ts';
import { getCurrentGroupState, getCurrentProgress, readGroupState, type GroupRound } from './currentRound.ts';
import { findMember } from './findMember.ts';
import { QVCampaignCategoryEntity, type ObjectiveClaims } from './QVCampaignCategoryEntity.ts';
import { QVCampaignGroupEntity } from './QVCampaignGroupEntity.ts';
import { QVCampaignObjectiveEntity } from './QVCampaignObjectiveEntity.ts';

export interface ObjectiveRecord {
  readonly objectiveId: number;
  readonly name: string;
  readonly description: string;
  /** The name of an `ObjectiveProgressState`. */
  readonly state?: string;
  readonly currentProgress?: number;
  /**
   * The goal that currentProgress is counted against; missing or 0 is read as 1.
   */
  readonly multiplier?: number;
  readonly priority: number;
  /** Whether it can be brought forward in this app. */
  readonly isWeb?: boolean;
  readonly takeMeThereLink?: string;
  /**
   * Handed on as prerequisiteObjectives: the objectives that this one waits for, not those that it
   * unlocks.
   */
  readonly objectiveIdsToUnlock?: readonly number[];
  readonly awards?: readonly ObjectiveRewardRecord[];
}

/** Times are whole seconds since the epoch. */
export interface GroupRecord {
  readonly groupId: number;
  readonly groupType: ObjectiveGroupType;
  readonly subGroupType?: ObjectiveSubGroupType;
  readonly subGroupTypeAttribute?: number;
  readonly title: string;
  readonly subTitle: string;
  readonly priority: number;
  readonly groupState: ObjectiveGroupStateEnum;
  /**
   * Missing and 0 differ: only an actual 0 can mark a refreshing group as started over.
   */
  readonly timesCompleted?: number;
  readonly repeatabilityMode: ObjectiveRepeatabilityMode;
  readonly repeats?: number;
  readonly refreshInterval?: number;
  readonly completionMode?: ObjectiveGroupCompletionMode;
  readonly claimWindowDurationSecs?: number;
  readonly objectivesCompletionCount?: number;
  readonly startTime?: number;
  readonly endTime?: number;
  readonly visibilityTime?: number;
  /**
   * Handed on as lockedBy, so these are the groups that hold this one back.
   */
  readonly groupIdsToUnlock?: readonly number[];
  readonly guidAssetId?: string;
  readonly backgroundAssetExists?: boolean;
  readonly headerAssetExists?: boolean;
  readonly awardsList?: readonly ObjectiveRewardRecord[];
  readonly objectives?: readonly ObjectiveRecord[];
}

export interface CategoryRecord {
  readonly categoryId: number;
  readonly name: string;
  readonly priority: number;
  readonly groupsList?: GroupRecord | readonly GroupRecord[];
}

/** Makes records of the game mode's objectives from what its back end sends. */
export class QVObjectivesFactory extends KXObject {
  /**
   * Joins type and id, so that groups of different types stay apart even when their ids are equal:
   * type 2 with id 15 gives "2-15".
   */
  static generateCompositeGroupId(type: ObjectiveGroupType, id: number): string {
    return `${type}-${id}`;
  }

  constructor(private readonly rewardFactory: QVRewardFactory) {
    super();
  }

  /** None without a group. */
  createCategory(record: CategoryRecord, claims?: ObjectiveClaims): QVCampaignCategoryEntity | undefined {
    const groups = ValueUtils.valToArray(record.groupsList).map((group) => this.createGroup(group));
    // Only the number of groups matters here. A group whose objectives were all dropped still
    // keeps its category alive.
    if (groups.length === 0) return undefined;
    const { categoryId, name, priority } = record;
    return new QVCampaignCategoryEntity({ groups, id: categoryId, name, priority }, claims);
  }

  createGroup(record: GroupRecord): QVCampaignGroupEntity {
    const { repeatabilityMode, timesCompleted } = record;
    // Shared by the group and its objectives. For a REFRESH group that is REWARDED with
    // timesCompleted 0, the group's state becomes UNDEFINED, and a REDEEMED objective becomes
    // INVALID with progress 0. Passing the raw state to just one of them would let the two
    // disagree.
    const round = { state: readGroupState(record.groupState), repeatabilityMode, timesCompleted };
    return new QVCampaignGroupEntity({
      compositeId: QVObjectivesFactory.generateCompositeGroupId(record.groupType, record.groupId),
      id: record.groupId,
      type: record.groupType,
      subGroupType: record.subGroupType,
      subGroupTypeAttribute: record.subGroupTypeAttribute,
      title: record.title,
      subtitle: record.subTitle,
      priority: record.priority,
      startTime: record.startTime,
      endTime: record.endTime,
      visibilityTime: record.visibilityTime,
      lockedBy: record.groupIdsToUnlock,
      guidAssetId: record.guidAssetId,
      hasBackgroundImage: record.backgroundAssetExists,
      hasHeaderImage: record.headerAssetExists,
      repeatabilityMode,
      repeats: record.repeats,
      refreshInterval: record.refreshInterval,
      timesCompleted,
      completionMode: record.completionMode,
      claimWindowDurationSecs: record.claimWindowDurationSecs,
      requiredObjectivesCount: record.objectivesCompletionCount,
      state: getCurrentGroupState(round),
      objectives: readList(record.objectives).flatMap((objective) => this.createObjective(objective, round) ?? []),
      rewardSet: this.createRewardSet(record.awardsList),
    });
  }

  /** None without a reward. */
  createObjective(record: ObjectiveRecord, round: GroupRound): QVCampaignObjectiveEntity | undefined {
    const rewards = this.createRewardSet(record.awards);
    // The undefined becomes an empty list in createGroup's flatMap, so the objective vanishes from
    // the group without leaving a hole.
    if (rewards.count === 0) return undefined;
    // Uses || and not ??, so that 0 becomes 1 as well. A goal of 0 would make the remainder in
    // getCurrentProgress NaN.
    const multiplier = record.multiplier || 1;
    // The record holds the state's name, not its number. A missing or unknown name falls back to
    // INVALID instead of failing.
    const state = findMember(ObjectiveProgressState, record.state) ?? ObjectiveProgressState.INVALID;
    // The spread supplies both state and progress, replacing the raw values. With a multiplier of
    // 5, a progress of 5 stays 5, 7 becomes 2 and 10 becomes 0, while a completed or redeemed
    // objective shows 5 whatever was sent. With a multiplier of 1, a higher count stays at 1.
    const data = {
      id: record.objectiveId,
      name: record.name,
      description: record.description,
      redirectLink: record.takeMeThereLink?.toLowerCase() ?? RedirectId.NONE,
      sarvel: record.isWeb ?? false,
      multiplier,
      ...getCurrentProgress({ state, progress: record.currentProgress ?? 0 }, multiplier, round),
      priority: record.priority,
      prerequisiteObjectives: record.objectiveIdsToUnlock ?? [],
    };
    return new QVCampaignObjectiveEntity(data, rewards);
  }

  /**
   * Serves groups and objectives alike. A group keeps its set even when it holds nothing;
   * createObjective is what turns an empty set into a dropped objective.
   */
  private createRewardSet(awards: readonly ObjectiveRewardRecord[] | undefined): QVRewardSetEntity {
    return this.rewardFactory.createRewardSetFromRewards(
      readList(awards).map((award) => this.rewardFactory.createRewardFromObjectiveData(award)),
    );
  }
}
