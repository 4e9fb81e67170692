import { ItemPile } from '../items/enums/itemEnums.ts';
import { leaveOutLostTokens } from '../items/rewards/confirmTokens.ts';
import type { QVRewardVO } from '../items/rewards/QVRewardVO.ts';
import { repositories } from '../registries.ts';
import type { Described } from '../store/rewards/QVGameRewardsView.ts';
import { QVGameRewardsViewController } from '../store/rewards/QVGameRewardsViewController.ts';
import { gPopupClickShield } from '../ui/layers/shields.ts';
import type { QVZDCChallengeEntity } from './data/QVZDCChallengeEntity.ts';
import type { QVZDCSetEntity } from './data/QVZDCSetEntity.ts';

/** Answers when the user has seen them. */
async function showRewards(promised: readonly QVRewardVO[], source: Described): Promise<void> {
  const rewards = leaveOutLostTokens(promised);
  if (rewards.length === 0) return;
  const popup = new QVGameRewardsViewController(rewards);
  popup.init();
  popup.modalDisplayDimensions.width = '24em';
  popup.getView().setZdcChallenge(source);
  await new Promise<void>((resolve) => {
    popup.onExit.observe(popup, () => resolve());
    gPopupClickShield.setActivePopup(popup);
  });
}

/**
 * Shows what a challenge has paid, and then what its set has, if it was the last one. The screen that asks for it may be gone by
 * then.
 */
export async function showChallengeRewards(
  challenge: QVZDCChallengeEntity,
  set: QVZDCSetEntity,
  setCompleted: boolean,
  challengeAwards: readonly QVRewardVO[] = challenge.awards,
  setAwards: readonly QVRewardVO[] = set.awards,
): Promise<void> {
  await showRewards(challengeAwards, challenge);
  if (!setCompleted || setAwards.length === 0) return;
  repositories.Item.setDirty(ItemPile.PURCHASED);
  await showRewards(setAwards, set);
}
