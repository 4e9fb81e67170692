/*
 * Models one group of objectives and works out when it is over, what it pays and how many claims
 * are open. Progress comes in through update and is left to the base class; the other answers are
 * derived on demand from the stored fields, the clock and the objectives' states. For a linear
 * group nearly all of them rest on getHighestCompletedTier, which decides expiry, claim window,
 * rewards and the unclaimed count. Other groups pay their own reward set and use the base class's
 * count.
 */
import { ObjectiveGroupCompletionMode } from '../../../backend/wire/objectives.ts';
import { getNearestSecond } from '../../../core/utils/seconds.ts';
import type { QVRewardSetEntity } from '../../../items/rewards/QVRewardSetEntity.ts';
import type { QVRewardVO } from '../../../items/rewards/QVRewardVO.ts';
import { ObjectiveGroupDisplayState, ObjectiveGroupType, ObjectiveSubGroupType } from '../objectiveEnums.ts';
import { BaseObjectiveGroupEntity, type GroupProgress, type ObjectiveGroupData } from './BaseObjectiveGroupEntity.ts';
import type { QVCampaignObjectiveEntity } from './QVCampaignObjectiveEntity.ts';

interface QVCampaignGroupData extends ObjectiveGroupData<QVCampaignObjectiveEntity> {
  readonly rewardSet: QVRewardSetEntity;
  readonly type: ObjectiveGroupType;
  readonly subGroupType?: ObjectiveSubGroupType;
  readonly subGroupTypeAttribute?: number;
  readonly completionMode?: ObjectiveGroupCompletionMode;
  /** Seconds after its end in which the reward of a linear group can be claimed. */
  readonly claimWindowDurationSecs?: number;
}

interface GameGroupProgress extends GroupProgress<QVCampaignObjectiveEntity> {
  readonly id: number;
  readonly type: ObjectiveGroupType;
}

const { LEARNING, MILESTONE, EXPIRING_MILESTONE, GRADUATED_ACCESS, EXCLUSIVE } = ObjectiveGroupType;
const learningTypes: readonly ObjectiveGroupType[] = [MILESTONE, EXPIRING_MILESTONE, GRADUATED_ACCESS, EXCLUSIVE];

/**
 * A group of objectives of the game mode. In a linear one the objectives are the tiers of one track: the highest that
 * was reached pays, in a time after the group's end.
 */
export class QVCampaignGroupEntity extends BaseObjectiveGroupEntity<QVCampaignObjectiveEntity> {
  readonly rewards: QVRewardSetEntity;
  readonly type: ObjectiveGroupType;
  readonly subGroupType: ObjectiveSubGroupType;
  readonly subGroupTypeAttribute: number;
  readonly completionMode: ObjectiveGroupCompletionMode;
  /**
   * With the default of 0 the claim window closes at endTime itself.
   */
  readonly claimWindowDurationSecs: number;

  constructor(data: QVCampaignGroupData) {
    super(data);
    this.rewards = data.rewardSet;
    this.type = data.type;
    this.subGroupType = data.subGroupType ?? ObjectiveSubGroupType.NONE;
    this.subGroupTypeAttribute = data.subGroupTypeAttribute ?? 0;
    this.completionMode = data.completionMode ?? ObjectiveGroupCompletionMode.NONE;
    this.claimWindowDurationSecs = data.claimWindowDurationSecs ?? 0;
  }

  /**
   * Progress meant for another group is dropped silently. The id alone isn't enough to match, as
   * the type is part of a group's identity.
   */
  override update(progress: GameGroupProgress): void {
    if (progress.id === this.id && progress.type === this.type) super.update(progress);
  }

  isFoundation(): boolean {
    return this.type === LEARNING;
  }

  isMilestone(): boolean {
    return this.type === MILESTONE;
  }

  isExpiringMilestone(): boolean {
    return this.type === EXPIRING_MILESTONE;
  }

  isGraduatedAccess(): boolean {
    return this.type === GRADUATED_ACCESS;
  }

  isExclusive(): boolean {
    return this.type === EXCLUSIVE;
  }

  /** Whether the back end keeps it apart from the seasonal groups. */
  isAskedAsLearning(): boolean {
    return learningTypes.includes(this.type);
  }

  /**
   * An endTime of 0 counts as no end. Milestone and graduated access groups don't expire even with
   * an end time; expiring milestones do.
   */
  canExpire(): boolean {
    return !this.isMilestone() && !this.isGraduatedAccess() && this.endTime > 0;
  }

  /**
   * Once the time is up, a group that isn't linear has expired, and so has a linear one without a
   * completed tier, which has nothing to claim. With a completed tier it lasts until the window
   * closes: endTime 1000 and a window of 300 give false at 1100 and true from 1300.
   */
  override hasExpired(): boolean {
    if (!this.canExpire() || this.getTimeRemaining() > 0) return false;
    return !this.isLinear() || !this.getHighestCompletedTier() || this.getTimeUntilClaimWindowEnd() === 0;
  }

  override getDisplayState(): ObjectiveGroupDisplayState {
    return this.isInLinearClaimWindow() ? ObjectiveGroupDisplayState.CLAIM_WINDOW : super.getDisplayState();
  }

  isLinear(): boolean {
    return this.completionMode === ObjectiveGroupCompletionMode.LINEAR;
  }

  /** When the reward of a linear group is gone, in seconds since the epoch. */
  getLinearExpiryTime(): number {
    return this.endTime + this.claimWindowDurationSecs;
  }

  getTimeUntilClaimWindowEnd(): number {
    return Math.max(0, this.getLinearExpiryTime() - getNearestSecond());
  }

  /**
   * Needs no test for linear groups, because getHighestCompletedTier gives undefined for the
   * others.
   */
  isInLinearClaimWindow(): boolean {
    const isOver = this.endTime > 0 && this.getTimeRemaining() === 0;
    return isOver && this.getHighestCompletedTier() !== undefined && this.getTimeUntilClaimWindowEnd() > 0;
  }

  /**
   * Redeemed tiers count too, so claiming the reward doesn't lower the highest completed tier.
   */
  isLinearTierCompleted(task: QVCampaignObjectiveEntity): boolean {
    return this.isLinear() && (task.isClaimable() || task.isRedeemed());
  }

  /**
   * Searches back from the end of the priority order, so gaps don't matter: with tiers 1 and 3 of
   * 4 completed, it gives tier 3.
   */
  getHighestCompletedTier(): QVCampaignObjectiveEntity | undefined {
    return this.getPrioritySortedObjectives().findLast((task) => this.isLinearTierCompleted(task));
  }

  /** The tier whose reward stands for the group's. */
  getLinearDisplayTier(): QVCampaignObjectiveEntity | undefined {
    if (!this.isLinear()) return undefined;
    // Until a tier is completed, the last in priority order stands in; a linear group without
    // objectives gives undefined.
    return this.getHighestCompletedTier() ?? this.getPrioritySortedObjectives().at(-1);
  }

  isLinearRewardClaimable(): boolean {
    return this.isInLinearClaimWindow() && !this.isRedeemed();
  }

  /** What a claim of the group brings. */
  getClaimRewards(): readonly QVRewardVO[] {
    return this.isLinear() ? (this.getHighestCompletedTier()?.rewards.rewards ?? []) : this.rewards.rewards;
  }

  /**
   * A linear group pays once, so it counts as 1 while its reward can be claimed and as 0
   * otherwise, however many tiers are completed.
   */
  override countNumberOfUnclaimedObjectives(): number {
    return this.isLinear() ? Number(this.isLinearRewardClaimable()) : super.countNumberOfUnclaimedObjectives();
  }
}
