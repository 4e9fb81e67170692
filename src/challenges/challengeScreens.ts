import type { KXViewController } from '../ui/base/KXViewController.ts';
import type { BasePopupViewController } from '../ui/popups/BasePopupViewController.ts';
import type { QVZDCChallengeEntity } from './data/QVZDCChallengeEntity.ts';
import type { QVZDCCompensationRewardDTO } from './data/QVZDCFactory.ts';
import type { QVZDCSetEntity } from './data/QVZDCSetEntity.ts';

type New<Operations> = new () => Operations;

interface ForChallenge extends KXViewController {
  initWithZDCSet(set: QVZDCSetEntity, challengeId: number): void;
}

interface CompensationPopup extends BasePopupViewController {
  initWithRewards(rewards: readonly QVZDCCompensationRewardDTO[]): void;
}

/** Where challenges lead. In place of those screens that aren't there yet, another one says so. */
export interface ChallengeScreens {
  QVOneClickZDCController?: {
    /** Starts the challenge where that is still to do, and tells when players can be chosen for it. */
    enterChallenge(
      owner: KXViewController,
      challenge: QVZDCChallengeEntity,
      onReady: () => void,
      onFailure?: () => void,
    ): void;
  };
  QVOneClickZDCWorkAreaViewController: New<ForChallenge>;
  QVOneClickZDCWorkAreaSplitViewController: New<ForChallenge>;
  QVOneClickZDCCompensationPopupViewController: New<CompensationPopup>;
  QVSquadBuilderViewController: New<KXViewController & { initWithChallenge(challenge: QVZDCChallengeEntity): void }>;
}
