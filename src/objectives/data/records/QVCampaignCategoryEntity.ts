/*
 * Holds the groups of one category, tells which of them are locked, expired or claimable, and
 * claims their rewards. The three public claim methods only describe their steps; the private
 * `claim` runs them in a fixed order: send, plan, wait, look into a failure, apply, notify. What
 * was claimed is recorded in the group entities themselves, so the counts here follow from them
 * without a copy. After a failed request the group is loaded afresh to find out whether the claim
 * went through after all.
 */
import { HttpStatusCode } from '../../../backend/requests/HttpStatusCode.ts';
import type { KXHttpResponseDTO } from '../../../backend/requests/KXHttpResponseDTO.ts';
import { answerAtOnce, carryOut, createAnswer, type Load } from '../../../backend/requests/results.ts';
import { ObjectiveProgressState } from '../../../backend/wire/objectives.ts';
import { getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { KXHashTable } from '../../../core/base/KXHashTable.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import type { QVRewardVO } from '../../../items/rewards/QVRewardVO.ts';
import { services } from '../../../registries.ts';
import { type ObjectiveGroupType, ObjectiveSubGroupType } from '../objectiveEnums.ts';
import type { QVCampaignGroupEntity } from './QVCampaignGroupEntity.ts';
import { findOut } from '../../../ui/popups/messages.ts';

export interface ClaimedRewards {
  readonly rewards: readonly QVRewardVO[];
}

/**
 * Serves both as the back end's answer and as the plan made here, which stands in for the answer
 * when a claim turns out to have succeeded without one.
 */
export interface ClaimedGroup extends ClaimedRewards {
  /** The objectives whose rewards came along. */
  readonly objectiveIds: readonly number[];
  /** Whether the group's own reward came along. */
  readonly groupClaimed: boolean;
}

/** Where a category claims. Groups of some types have requests of their own. */
export interface ObjectiveClaims {
  groupClaimAll(groupId: number, groupType: ObjectiveGroupType): Load<ClaimedGroup>;
  claimSeasonalGroupRewards(groupId: number): Load<ClaimedRewards>;
  claimLearningGroupRewards(groupId: number): Load<ClaimedRewards>;
  claimSeasonalObjectiveRewards(groupId: number, objectiveId: number): Load<ClaimedRewards>;
  claimLearningObjectiveRewards(groupId: number, objectiveId: number): Load<ClaimedRewards>;
}

interface CategoryData {
  readonly groups: readonly QVCampaignGroupEntity[];
  readonly id: number;
  readonly name: string;
  readonly priority: number;
}

interface ClaimSteps<Answer> {
  readonly send: (claims: ObjectiveClaims, group: QVCampaignGroupEntity) => Load<Answer>;
  /** What the answer should say. */
  readonly plan: (group: QVCampaignGroupEntity) => Answer;
  /** Whether a fresh record of the group shows that it was claimed. */
  readonly isDone: (group: QVCampaignGroupEntity) => boolean;
  /** Applies the outcome before the caller hears of it; answers whether anything has changed. */
  readonly apply: (group: QVCampaignGroupEntity, answer: KXHttpResponseDTO<Answer>) => boolean;
}

/**
 * A linear group pays once, for its highest completed tier, so its single reward decides. Other
 * groups are done when nothing in them can be claimed any more.
 */
function isAllClaimed(group: QVCampaignGroupEntity): boolean {
  return group.isLinear() ? !group.isLinearRewardClaimable() : !group.isAnyObjectiveClaimable();
}

/** A tab of objectives of the game mode. It claims their rewards and keeps its groups in step with what was claimed. */
export class QVCampaignCategoryEntity extends KXObject {
  readonly id: number;
  readonly name: string;
  readonly priority: number;
  /** By their composite ids. */
  readonly groups = new KXHashTable<QVCampaignGroupEntity>();

  /**
   * Without an `objectiveDao` the category can still be read, but each claim is answered at once
   * as failed.
   */
  constructor(
    { groups, id, name, priority }: CategoryData,
    readonly objectiveDao?: ObjectiveClaims,
  ) {
    super();
    this.id = id;
    this.name = name;
    this.priority = priority;
    for (const group of groups) this.groups.set(group.compositeId, group);
  }

  /**
   * The category owns its groups: they are released with it and must not be used afterwards.
   */
  override dealloc(): void {
    this.groups.forEach((group) => group.dealloc());
    this.groups.clear();
    super.dealloc();
  }

  getGroup(compositeId: string): QVCampaignGroupEntity | undefined {
    return this.groups.get(compositeId);
  }

  getGroups(): QVCampaignGroupEntity[] {
    return this.groups.values();
  }

  getGroupsByType(type: ObjectiveGroupType): QVCampaignGroupEntity[] {
    return this.groups.filter((group) => group.type === type);
  }

  /** The groups that still have to be done before this one; before one of the stadium they have to be claimed, too. */
  getLockingGroups(compositeId: string): QVCampaignGroupEntity[] {
    const locked = this.getGroup(compositeId);
    if (!locked) return [];
    // COMPLETED but unclaimed is enough to unlock an ordinary group, but not one of the stadium,
    // which waits until the group before it is redeemed.
    const isOpen = (group: QVCampaignGroupEntity) =>
      locked.subGroupType === ObjectiveSubGroupType.STADIUM
        ? !group.isRedeemed()
        : group.isNotStarted() || group.isInProgress();
    // `groupIdsToUnlock` holds plain ids, not composite ones, so the table can't be asked by key.
    // Ids that have no group in this category lock nothing.
    return this.groups.filter((group) => locked.groupIdsToUnlock.includes(group.id) && isOpen(group));
  }

  isGroupLockedBehindGroups(compositeId: string): boolean {
    return this.getLockingGroups(compositeId).length > 0;
  }

  isFoundation(): boolean {
    return this.getGroups().some((group) => group.isFoundation());
  }

  isMilestone(): boolean {
    return this.getGroups().some((group) => group.isMilestone());
  }

  isExpiringMilestone(): boolean {
    return this.getGroups().some((group) => group.isExpiringMilestone());
  }

  hasUnclaimedGroupReward(): boolean {
    return this.getGroups().some((group) => group.isClaimable());
  }

  countNumberOfUnclaimedRewards(): number {
    // A group counts once for its own reward and once for each unclaimed objective, so a claimable
    // group with two of them adds 3.
    const counts = this.groups.map((group) => Number(group.isClaimable()) + group.countNumberOfUnclaimedObjectives());
    return counts.reduce((sum, count) => sum + count, 0);
  }

  /**
   * The groups that ended with anything to claim, be it of single objectives. Linear groups and milestones are granted
   * without a claim.
   */
  getUnclaimedExpiredGroups(): QVCampaignGroupEntity[] {
    return this.groups.filter(
      (group) => !group.isMilestone() && !group.isLinear() && group.hasExpired() && group.isAnyObjectiveClaimable(),
    );
  }

  hasUnclaimedExpiredGroup(): boolean {
    return this.getUnclaimedExpiredGroups().length > 0;
  }

  /** Claims the group's reward together with those of its objectives. */
  groupClaimAll(compositeId: string): Load<ClaimedGroup> {
    return this.claim(compositeId, {
      send: (claims, { id, type }) => claims.groupClaimAll(id, type),
      plan: (group) => {
        // For a linear group the plan names no objectives, as `getClaimRewards` already returns
        // the rewards of the highest completed tier. With tiers 1 and 2 done, only those of tier 2
        // are planned.
        const objectives = group.isLinear() ? [] : group.getClaimableObjectives();
        const groupClaimed = group.isLinear() || group.isClaimable();
        return {
          groupClaimed,
          objectiveIds: objectives.map(({ id }) => id),
          rewards: [
            ...(groupClaimed ? group.getClaimRewards() : []),
            ...objectives.flatMap(({ rewards }) => rewards.rewards),
          ],
        };
      },
      isDone: isAllClaimed,
      apply: (group, { success, response }) => {
        // A failure leaves the group as it was, and returning false keeps the notification from
        // going out.
        if (!success || !response) return false;
        const { objectiveIds, groupClaimed } = response;
        group.setObjectivesCompleted(objectiveIds);
        // A linear group also counts as claimed when the answer names objectives without setting
        // `groupClaimed`, since its tiers are paid together.
        if (groupClaimed || (group.isLinear() && objectiveIds.length > 0)) group.handleStateAfterClaim(true);
        return true;
      },
    });
  }

  claimGroupRewards(compositeId: string): Load<ClaimedRewards> {
    return this.claim(compositeId, {
      send: (claims, group) =>
        group.isAskedAsLearning()
          ? claims.claimLearningGroupRewards(group.id)
          : claims.claimSeasonalGroupRewards(group.id),
      plan: (group) => ({ rewards: group.getClaimRewards() }),
      isDone: (group) => !group.isClaimable(),
      apply: (group, { success }) => {
        // Runs on failure as well, because the group then moves to a failure state from which it
        // can be claimed again. That is a change too, hence the unconditional true.
        group.handleStateAfterClaim(success);
        return true;
      },
    });
  }

  claimObjectiveRewards(compositeId: string, objectiveId: number): Load<ClaimedRewards> {
    return this.claim(compositeId, {
      send: (claims, group) =>
        group.isAskedAsLearning()
          ? claims.claimLearningObjectiveRewards(group.id, objectiveId)
          : claims.claimSeasonalObjectiveRewards(group.id, objectiveId),
      plan: (group) => ({ rewards: group.getObjectiveById(objectiveId)?.rewards.rewards ?? [] }),
      // Compared with false on purpose: for an objective that is absent from the fresh group the
      // result is undefined, and that must not pass for a claim.
      isDone: (group) => group.getObjectiveById(objectiveId)?.isClaimable() === false,
      apply: (group, { success }) => {
        const objective = group.getObjectiveById(objectiveId);
        if (!success || !objective) return false;
        objective.state = ObjectiveProgressState.REDEEMED;
        return true;
      },
    });
  }

  private claim<Answer extends ClaimedRewards>(
    compositeId: string,
    { send, plan, isDone, apply }: ClaimSteps<Answer>,
  ): Load<Answer> {
    const group = this.getGroup(compositeId);
    // Nothing is sent in either case. An unknown group gives BAD_REQUEST, and a category without
    // access to claims gives UNKNOWN.
    if (!this.objectiveDao || !group) {
      const status = this.objectiveDao ? HttpStatusCode.BAD_REQUEST : HttpStatusCode.UNKNOWN;
      return answerAtOnce(createAnswer<Answer>(undefined, { status }));
    }
    const request = send(this.objectiveDao, group);
    // Worked out before anything is awaited, while the group still shows what is claimable. After
    // the claim is applied the same plan would come out empty or smaller.
    const planned = plan(group);
    return carryOut(createAnswer<Answer>(), async (answer) => {
      const { Objectives } = services;
      Object.assign(answer, await resultOf(request));
      // The cached categories are dropped after a failure, and also when this category is no
      // longer the current one, as changes to this object would then not show in the one in use.
      if (!answer.success || !Objectives.isCurrentCategory(this)) Objectives.flushCategoryCache();
      // Remembered because `findOut` may still turn the answer into a success.
      const isAnswered = answer.success;
      await findOut(answer, async () => {
        Objectives.flushCategoryCache(); // what has just failed would count as loaded for a while
        const known = await this.loadGroup(compositeId);
        return known && isDone(known);
      });
      // The success was only found out afterwards, so the answer has no list of rewards of its
      // own. The plan fills it before `apply` reads it.
      if (answer.success && !isAnswered) answer.response = planned;
      if (!apply(group, answer)) return;
      // Sent after `apply`, so that observers who count the rewards again see the new state.
      getDefaultDispatcher().notify(AppNotification.OBJECTIVE_AVAILABLE_REWARD_COUNT_CHANGE, this);
    });
  }

  /** As the back end has it now. */
  private async loadGroup(compositeId: string): Promise<QVCampaignGroupEntity | undefined> {
    const { Objectives } = services;
    const category = (await resultOf(Objectives.requestCategoryById(this.id))).data?.category;
    // The group is looked up in the category just loaded, not in this one, whose state is what is
    // in doubt. If either request brings nothing, the result is undefined and the claim isn't
    // taken as done.
    return category && (await resultOf(Objectives.requestGroup(category, compositeId))).data?.group;
  }
}
