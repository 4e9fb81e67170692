import { KXObject } from '../../core/base/KXObject.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';

interface LeagueReward {
  readonly displayPriority: number;
  readonly reward: QVRewardVO;
}

/** What a new club gets that chooses a pair of leagues. */
export class QVOnboardingLeagueDTO extends KXObject {
  constructor(
    /** The pack id of the pair. */
    readonly leagueId: number,
    readonly rewards: readonly LeagueReward[],
  ) {
    super();
  }

  getOrderedRewards(): QVRewardVO[] {
    const ordered = this.rewards.toSorted((one, other) => one.displayPriority - other.displayPriority);
    return ordered.map(({ reward }) => reward);
  }
}
