/*
 * Fills a rewards popup with its texts and hands it to the click shield as the active popup. The
 * two exported functions differ in the popup they create; the private show does the rest for both.
 */
import type { RewardsPopup } from '../../../../hub/home/homeScreens.ts';
import type { QVRewardVO } from '../../../../items/rewards/QVRewardVO.ts';
import { controllers } from '../../../../registries.ts';
import { gPopupClickShield } from '../../../../ui/layers/shields.ts';
import { JWGameRewardsViewController } from '../../rewards/JWGameRewardsViewController.ts';
import type { AnyReward } from '../../rewards/offeredRewards.ts';

export interface RewardTexts {
  readonly title: string;
  readonly description: string;
  readonly button: string;
}

function show(popup: RewardsPopup, { title, description, button }: RewardTexts): void {
  const view = popup.getView();
  // The popup is set up before its texts are filled in, and it goes to the shield last, once it is
  // complete.
  popup.init();
  popup.modalDisplayDimensions = { width: '24em' };
  view.setTitle(title);
  view.setDescription(description);
  view.setButtonText(button);
  gPopupClickShield.setActivePopup(popup);
}

/** Shows rewards of the game mode that were claimed, and has the app catch up with them. */
export function showGameRewards(rewards: readonly QVRewardVO[], texts: RewardTexts): void {
  show(new controllers.QVGameRewardsViewController(rewards), texts);
}

/** The same for rewards of either back end. */
export function showClaimedRewards(
  rewards: readonly AnyReward[],
  texts: RewardTexts,
  receive?: JWGameRewardsViewController['receive'],
): void {
  const popup = new JWGameRewardsViewController(rewards);
  // The callback is in place before the popup becomes active; without one the popup gets
  // undefined.
  popup.receive = receive;
  popup.getView().setClaimable(true);
  show(popup, texts);
}
