/*
 * Presents up to two rewards popups in sequence after a submission. Both lists pass through
 * leaveOutLostTokens first, and one that ends up empty gets no popup.
 */
import { ItemPile } from '../../../items/enums/itemEnums.ts';
import { leaveOutLostTokens } from '../../../items/rewards/confirmTokens.ts';
import type { QVRewardVO } from '../../../items/rewards/QVRewardVO.ts';
import { repositories } from '../../../registries.ts';
import { QVGameRewardsViewController } from '../../../store/rewards/QVGameRewardsViewController.ts';
import { gPopupClickShield } from '../../../ui/layers/shields.ts';
import type { QVZDCChallengeEntity } from '../../data/QVZDCChallengeEntity.ts';
import type { OneClickZDCSubmitResult } from '../../data/QVZDCService.ts';
import type { QVZDCSetEntity } from '../../data/QVZDCSetEntity.ts';

function createRewardsPopup(rewards: readonly QVRewardVO[]): QVGameRewardsViewController {
  const popup = new QVGameRewardsViewController(rewards);
  popup.init();
  popup.modalDisplayDimensions = { width: '24em' };
  return popup;
}

function presentSetRewards({ setCompleted, grantedSetAwards }: OneClickZDCSubmitResult, set: QVZDCSetEntity): void {
  // Awards of a set that is not yet complete are ignored, even if the result lists some.
  const rewards = setCompleted ? leaveOutLostTokens(grantedSetAwards) : [];
  if (rewards.length === 0) return;
  const popup = createRewardsPopup(rewards);
  popup.getView().setZdcSet(set);
  gPopupClickShield.setActivePopup(popup);
  repositories.Item.setDirty(ItemPile.PURCHASED);
}

/** Shows what a challenge has paid, and then what its set has. The screen that asks for it may be gone by then. */
export function presentGrantedRewards(
  result: OneClickZDCSubmitResult,
  challenge: QVZDCChallengeEntity,
  set: QVZDCSetEntity,
): void {
  const rewards = leaveOutLostTokens(result.grantedChallengeAwards);
  // Without a first popup there is no exit to wait for, so the set's rewards follow directly.
  if (rewards.length === 0) {
    presentSetRewards(result, set);
    return;
  }
  const popup = createRewardsPopup(rewards);
  popup.getView().setZdcChallenge(challenge);
  // The popup is its own observer, so the chain does not hang on the screen that started it. The
  // set's popup is put on the shield only after this one has closed.
  popup.onExit.observe(popup, () => {
    popup.onExit.unobserve(popup);
    presentSetRewards(result, set);
  });
  gPopupClickShield.setActivePopup(popup);
}
