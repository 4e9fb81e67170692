/*
 * Adds reward sets, and the way they are granted, to the common objective data that the base class
 * keeps. `JWCampaignGroupEntity` passes its objectives on as reward holders.
 */
import type { JWRewardGrantType } from '../../../backend/wire/objectives.ts';
import type { KXHashTable } from '../../../core/base/KXHashTable.ts';
import type { JWRewardSetEntity } from '../rewards/JWRewardSetEntity.ts';
import type { JWRewardVO } from '../rewards/JWRewardVO.ts';
import { collectQVItemRewards, handOutQVRewards, type RewardHolder } from '../rewards/rewardHolders.ts';
import { BaseObjectiveTaskEntity, type ObjectiveTaskData } from './BaseObjectiveTaskEntity.ts';

/** An objective of the season. */
export class JWCampaignObjectiveEntity extends BaseObjectiveTaskEntity implements RewardHolder {
  constructor(
    data: ObjectiveTaskData,
    readonly rewards: readonly JWRewardSetEntity[],
    readonly rewardFlow: JWRewardGrantType,
  ) {
    super(data);
  }

  /**
   * Collects from this objective's sets only; the group adds its own sets separately.
   */
  getQVItemRewards(): JWRewardVO[] {
    return collectQVItemRewards(this.rewards);
  }

  setQVRewards(loaded: KXHashTable<JWRewardVO>): void {
    handOutQVRewards(this.rewards, loaded);
  }
}
