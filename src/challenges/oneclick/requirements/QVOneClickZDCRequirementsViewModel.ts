/*
 * Bundles a challenge with its set, so that the requirements popup can get the rewards and the
 * single-challenge flag without knowing the set. Values are read on each call, so later changes to
 * either object show through.
 */
import { KXObject } from '../../../core/base/KXObject.ts';
import type { QVRewardVO } from '../../../items/rewards/QVRewardVO.ts';
import type { QVZDCChallengeEntity } from '../../data/QVZDCChallengeEntity.ts';
import type { QVZDCSetEntity } from '../../data/QVZDCSetEntity.ts';

/** A challenge with what its set pays. */
export class QVOneClickZDCRequirementsViewModel extends KXObject {
  constructor(
    private readonly set: QVZDCSetEntity,
    private readonly challenge: QVZDCChallengeEntity,
  ) {
    super();
  }

  getChallenge(): QVZDCChallengeEntity {
    return this.challenge;
  }

  getSetAwards(): readonly QVRewardVO[] {
    return this.set.awards;
  }

  isSingleChallenge(): boolean {
    return this.set.isSingleChallenge;
  }
}
