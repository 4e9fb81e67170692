import { QVEventTokenUtils } from '../../../core/utils/QVEventTokenUtils.ts';
import { buildRewardLine, buildRewardLineWithAmount } from '../../../items/rewardLine.ts';
import { services } from '../../../registries.ts';
import { JWRewardVO } from '../../data/rewards/JWRewardVO.ts';
import type { AnyReward } from './offeredRewards.ts';

export function isEventToken({ type }: AnyReward): boolean {
  return QVEventTokenUtils.isEventTokenRewardType(type);
}

/**
 * What the reward is; where it stands alone, without a "1 ×". The season, too, grants the game mode's event tokens, and
 * doesn't say what they are called.
 */
export function describeReward(reward: AnyReward, isAlone = false): string {
  const { EventToken, Localization } = services;
  if (!(reward instanceof JWRewardVO) || !isEventToken(reward)) {
    return buildRewardLine(reward, Localization, isAlone);
  }
  const token = EventToken.getDefinition(QVEventTokenUtils.rewardTypeToCurrencyName(reward.type) ?? '');
  return Localization.localize(token?.displayName || 'currency.eventToken.fallback');
}

export function describeRewardWithAmount(reward: AnyReward): string {
  const { Localization } = services;
  if (!(reward instanceof JWRewardVO) || !isEventToken(reward)) return buildRewardLineWithAmount(reward, Localization);
  return Localization.localize('reward.eventToken.value', [
    Localization.localizeNumber(reward.value),
    describeReward(reward),
  ]);
}

/** How many there are of what is counted; nothing for what is one thing. */
export function findAmount(reward: AnyReward): number | undefined {
  if (reward.isXP) return reward.xpValue;
  const isCounted = reward.isCoin || reward.isChampionQualificationPoints || isEventToken(reward);
  return isCounted ? reward.value : undefined;
}
