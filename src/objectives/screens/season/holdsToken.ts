import { JWRewardGrantType } from '../../../backend/wire/objectives.ts';
import type { JWRewardSetEntity } from '../../data/rewards/JWRewardSetEntity.ts';

/** Whether a token for a premium pass is all that the set brings; of a choice, whether there is one in it. */
export function holdsToken(sets: readonly JWRewardSetEntity[], index: number, flow: JWRewardGrantType): boolean {
  const rewards = (sets[index] ?? sets[0])?.rewards ?? [];
  const isAlone = flow === JWRewardGrantType.CHOICE || rewards.length === 1;
  return isAlone && rewards.some(({ isPremiumPassToken }) => isPremiumPassToken);
}
