import type { JWCampaignLevelEntity } from '../../data/records/JWCampaignLevelEntity.ts';
import type { JWRewardSetEntity } from '../../data/rewards/JWRewardSetEntity.ts';

/** What was claimed of a level: of a choice the chosen set, else everything. */
export function getClaimedSets(level: JWCampaignLevelEntity): readonly JWRewardSetEntity[] {
  const chosen = level.getUsersSelectedReward();
  return chosen ? [chosen] : level.rewardSets;
}
