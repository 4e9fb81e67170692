import { JWGameMode } from '../../../backend/wire/objectives.ts';
import { leaveOutLostTokens } from '../../../items/rewards/confirmTokens.ts';
import type { JWRewardVO } from '../../data/rewards/JWRewardVO.ts';

/** What the season answers to a claim. */
export interface SeasonClaim {
  readonly rewards: readonly JWRewardVO[];
  /** Whether something came in place of what the user has already. */
  readonly hasSubstitutedRewards: boolean;
}

/** What a claim of the season has brought. Its answer leaves out what is of the game mode. */
export function getGrantedRewards(promised: readonly JWRewardVO[], claim?: SeasonClaim): readonly JWRewardVO[] {
  const rewards = leaveOutLostTokens(promised);
  if (!claim?.hasSubstitutedRewards) return rewards;
  return [...rewards.filter(({ gameMode }) => gameMode === JWGameMode.VOQ), ...claim.rewards];
}
