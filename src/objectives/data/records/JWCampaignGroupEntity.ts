/*
 * Ties a group of season objectives to the reward sets granted for completing the group as a
 * whole. The base class takes the common group data, and the constructor keeps what a season group
 * adds to it. Both reward methods treat the group's own sets and its objectives as one list of
 * reward holders, so a single call covers both.
 */
import type { JWGameMode, JWRewardGrantType } from '../../../backend/wire/objectives.ts';
import type { KXHashTable } from '../../../core/base/KXHashTable.ts';
import type { ObjectiveGroupType } from '../objectiveEnums.ts';
import type { JWRewardSetEntity } from '../rewards/JWRewardSetEntity.ts';
import type { JWRewardVO } from '../rewards/JWRewardVO.ts';
import { collectQVItemRewards, handOutQVRewards, type RewardHolder } from '../rewards/rewardHolders.ts';
import { BaseObjectiveGroupEntity, type ObjectiveGroupData } from './BaseObjectiveGroupEntity.ts';
import type { JWCampaignObjectiveEntity } from './JWCampaignObjectiveEntity.ts';

interface JWCampaignGroupData extends ObjectiveGroupData<JWCampaignObjectiveEntity> {
  readonly rewardSet: readonly JWRewardSetEntity[];
  readonly rewardFlow: JWRewardGrantType;
  /** None for one that this app doesn't know. */
  readonly type: ObjectiveGroupType | undefined;
  /** The mode in which its objectives are done. */
  readonly gameMode: JWGameMode;
}

/** A group of objectives of the season. All of them complete it. */
export class JWCampaignGroupEntity extends BaseObjectiveGroupEntity<JWCampaignObjectiveEntity> implements RewardHolder {
  readonly rewards: readonly JWRewardSetEntity[];
  readonly rewardFlow: JWRewardGrantType;
  readonly type: ObjectiveGroupType | undefined;
  readonly gameMode: JWGameMode;

  constructor(data: JWCampaignGroupData) {
    super(data);
    this.rewards = data.rewardSet;
    this.rewardFlow = data.rewardFlow;
    this.type = data.type;
    this.gameMode = data.gameMode;
  }

  /**
   * The objectives implement `RewardHolder` as well; without them in the list, items granted for
   * single objectives would be missed.
   */
  getQVItemRewards(): JWRewardVO[] {
    return collectQVItemRewards([...this.rewards, ...this.getObjectives()]);
  }

  /**
   * Needs the same holders as `getQVItemRewards`, or rewards collected there would not get their
   * loaded version.
   */
  setQVRewards(loaded: KXHashTable<JWRewardVO>): void {
    handOutQVRewards([...this.rewards, ...this.getObjectives()], loaded);
  }
}
