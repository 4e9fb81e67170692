import { KXObject } from '../../core/base/KXObject.ts';
import type { QVRewardVO } from './QVRewardVO.ts';

/** Rewards that are granted together. */
export class QVRewardSetEntity extends KXObject {
  /** Whether there are no other sets to choose from. */
  readonly default: boolean;

  constructor(
    readonly id: number,
    readonly rewards: readonly QVRewardVO[],
    isDefault = false,
  ) {
    super();
    this.default = isDefault;
  }

  get awards(): readonly QVRewardVO[] {
    return this.rewards;
  }

  get count(): number {
    return this.rewards.length;
  }
}
