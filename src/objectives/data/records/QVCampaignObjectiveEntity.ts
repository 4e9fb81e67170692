/*
 * Adds the reward set to the common objective task, so that a linear group can pay out a single
 * tier.
 */
import type { QVRewardSetEntity } from '../../../items/rewards/QVRewardSetEntity.ts';
import { BaseObjectiveTaskEntity, type ObjectiveTaskData } from './BaseObjectiveTaskEntity.ts';

/** An objective of the game mode. */
export class QVCampaignObjectiveEntity extends BaseObjectiveTaskEntity {
  constructor(
    data: ObjectiveTaskData,
    readonly rewards: QVRewardSetEntity,
  ) {
    super(data);
  }
}
