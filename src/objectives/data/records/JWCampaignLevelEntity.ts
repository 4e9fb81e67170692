import { type JWRewardGrantType, ObjectiveMilestoneState } from '../../../backend/wire/objectives.ts';
import type { KXHashTable } from '../../../core/base/KXHashTable.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { services } from '../../../registries.ts';
import type { JWRewardSetEntity } from '../rewards/JWRewardSetEntity.ts';
import type { JWRewardVO } from '../rewards/JWRewardVO.ts';
import { collectQVItemRewards, handOutQVRewards, type RewardHolder } from '../rewards/rewardHolders.ts';

export interface JWCampaignLevelData {
  readonly level: number;
  readonly status?: ObjectiveMilestoneState;
  /** The season points that it takes. */
  readonly completeXP: number;
}

/** A level of the season, on the free or on the premium track. */
export class JWCampaignLevelEntity extends KXObject implements RewardHolder {
  readonly id: number;
  readonly xp: number;
  readonly title: string;
  state: ObjectiveMilestoneState;
  /** The set that a claim takes; the user may choose another one. */
  userSelectedRewardId: number;

  constructor(
    { level, status, completeXP }: JWCampaignLevelData,
    readonly rewardSetFlow: JWRewardGrantType,
    readonly rewardSets: JWRewardSetEntity[],
    readonly isPremium: boolean,
    /** The set that was claimed. */
    public selectedRewardId: number,
  ) {
    super();
    this.id = level;
    this.xp = completeXP;
    this.title = services.Localization.localize('scmp.campaign.level.title', [level]);
    this.state = status ?? ObjectiveMilestoneState.UNKNOWN;
    this.userSelectedRewardId = selectedRewardId || (rewardSets.find((set) => set.default)?.id ?? 0);
  }

  /** Whether that many season points reach it, and its reward is still there. */
  isClaimable(xp: number): boolean {
    return xp >= this.xp && !this.isClaimed() && this.rewardSets.some(({ rewards }) => rewards.length > 0);
  }

  isClaimed(): boolean {
    return this.state === ObjectiveMilestoneState.REWARDED;
  }

  /** Notes that the user has claimed the chosen set. */
  setClaimed(): void {
    this.state = ObjectiveMilestoneState.REWARDED;
    this.selectedRewardId = this.userSelectedRewardId;
  }

  getClaimedReward(): JWRewardSetEntity | undefined {
    return this.isClaimed() ? this.findSet(this.selectedRewardId) : undefined;
  }

  getUsersSelectedReward(): JWRewardSetEntity | undefined {
    return this.findSet(this.userSelectedRewardId);
  }

  getSortedRewards(): JWRewardSetEntity[] {
    return [...this.rewardSets.sort((one, other) => this.sortRewards(one, other))];
  }

  /** The default set first, then by their priorities. */
  sortRewards(one: JWRewardSetEntity, other: JWRewardSetEntity): number {
    return Number(other.default) - Number(one.default) || one.priority - other.priority;
  }

  getQVItemRewards(): JWRewardVO[] {
    return collectQVItemRewards(this.rewardSets);
  }

  setQVRewards(loaded: KXHashTable<JWRewardVO>): void {
    handOutQVRewards(this.rewardSets, loaded);
  }

  private findSet(id: number): JWRewardSetEntity | undefined {
    return this.rewardSets.find((set) => set.id === id);
  }
}
