import type { KXHashTable } from '../../../core/base/KXHashTable.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import type { JWRewardVO } from './JWRewardVO.ts';
import type { RewardHolder } from './rewardHolders.ts';

/** Rewards that are granted together. Where the user has a choice, there is a set for each. */
export class JWRewardSetEntity extends KXObject implements RewardHolder {
  /** Whether the user gets it who makes no choice. */
  readonly default: boolean;
  readonly id: number;
  readonly rewards: readonly JWRewardVO[];
  readonly priority: number;
  /** Whether its most important reward stands for all of them in pictures. */
  readonly isDisplayAward: boolean;

  constructor(values: Pick<JWRewardSetEntity, 'default' | 'id' | 'rewards' | 'priority' | 'isDisplayAward'>) {
    super();
    this.default = values.default;
    this.id = values.id;
    this.rewards = values.rewards;
    this.priority = values.priority;
    this.isDisplayAward = values.isDisplayAward;
  }

  getQVItemRewards(): JWRewardVO[] {
    return this.rewards.filter(({ isQvItem, qvItem }) => isQvItem && !qvItem);
  }

  setQVRewards(loaded: KXHashTable<JWRewardVO>): void {
    for (const reward of this.getQVItemRewards()) {
      const item = loaded.get(reward.id)?.qvItem;
      if (item) reward.setItem(item);
    }
  }
}
