import { KXObject } from '../../core/base/KXObject.ts';
import { services } from '../../registries.ts';
import { ClickShieldType } from '../../ui/layers/KXClickShieldView.ts';
import { gClickShield } from '../../ui/layers/shields.ts';
import type { QVZDCChallengeEntity } from '../data/QVZDCChallengeEntity.ts';
import { tellFailure } from '../tellFailure.ts';

/** The way into challenges that take players without a squad. */
export class QVOneClickZDCController extends KXObject {
  /** Starts the challenge where that is still to do. `onReady` may come at once. */
  static enterChallenge(
    owner: object,
    challenge: QVZDCChallengeEntity,
    onReady: () => void,
    onFail?: () => void,
  ): void {
    if (!challenge.hasNotStarted()) {
      onReady();
      return;
    }
    gClickShield.showShield(ClickShieldType.LOADING);
    services.ZDC.initiateOneClickChallenge(challenge).observe(owner, (request, answer) => {
      request.unobserve(owner);
      try {
        if (answer.success) {
          onReady();
          return;
        }
        tellFailure(answer, 'notification.zdcChallenges.failedToStart', challenge);
        onFail?.();
      } finally {
        gClickShield.hideShield(ClickShieldType.LOADING);
      }
    });
  }
}
