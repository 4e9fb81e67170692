import { SECONDS_PER_HOUR } from '../../../core/constants/appConstants.ts';
import { ExpiringTable } from '../../../items/reference/ExpiringTable.ts';
import type { QVRewardSetEntity } from '../../../items/rewards/QVRewardSetEntity.ts';

/** The reward sets of which the user may claim one for the last week, by the ids with which they are claimed. */
export class QVRivalRewardsRepository extends ExpiringTable<QVRewardSetEntity> {
  constructor() {
    super(SECONDS_PER_HOUR);
  }

  /** Replaces the sets at hand: those of an earlier week are not to be had any more. */
  setWeeklyRewards(sets: readonly QVRewardSetEntity[]): void {
    this.clear();
    for (const set of sets) this.set(set.id, set);
  }
}
