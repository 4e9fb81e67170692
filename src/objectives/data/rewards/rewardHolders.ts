import type { KXHashTable } from '../../../core/base/KXHashTable.ts';
import type { JWRewardVO } from './JWRewardVO.ts';

/** Anything with rewards of the season, whose items of the game mode are loaded apart. */
export interface RewardHolder {
  /** The items that have no record yet. */
  getQVItemRewards(): JWRewardVO[];
  /** Takes their records over, by the rewards' ids. */
  setQVRewards(loaded: KXHashTable<JWRewardVO>): void;
}

/** The items of several holders, each once. */
export function collectQVItemRewards(holders: readonly RewardHolder[]): JWRewardVO[] {
  return [...new Set(holders.flatMap((holder) => holder.getQVItemRewards()))];
}

export function handOutQVRewards(holders: readonly RewardHolder[], loaded: KXHashTable<JWRewardVO>): void {
  for (const holder of holders) holder.setQVRewards(loaded);
}
