import type { QVRewardSetEntity } from '../../items/rewards/QVRewardSetEntity.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import type { JWRewardVO } from '../../objectives/data/rewards/JWRewardVO.ts';
import { controllers, services } from '../../registries.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import type { RewardsPopup } from './homeScreens.ts';

/** Keys of the texts on a popup. */
export interface RewardTexts {
  readonly title: string;
  readonly description: string;
  readonly button: string;
}

const CONFIRM = 'QVRewardSelectionChoiceView.Event.CONFIRM';

/** Shows rewards of the game mode that were granted. Answers when the user has seen them. */
export function showRewards(rewards: readonly QVRewardVO[], texts: RewardTexts): Promise<void> {
  return show(new controllers.QVGameRewardsViewController(rewards), texts);
}

/** The same for rewards of which some are the season's. */
export function showSeasonRewards(rewards: readonly (QVRewardVO | JWRewardVO)[], texts: RewardTexts): Promise<void> {
  const popup = new controllers.JWGameRewardsViewController(rewards);
  popup.init();
  popup.getView().setClaimable(true);
  return show(popup, texts);
}

/** Has the user take one of several sets of rewards. Answers its id, if any. */
export function chooseRewards(sets: readonly QVRewardSetEntity[], title: string): Promise<number | undefined> {
  const popup = new controllers.QVRewardSelectionChoiceViewController(sets);
  popup.init();
  popup.setTitleText(services.Localization.localize(title));
  return new Promise((resolve) => {
    const onConfirm = (_view: object, _event: string, { selectedId }: { selectedId: number }) => resolve(selectedId);
    popup.getView().addTarget(popup, onConfirm, CONFIRM);
    popup.onExit.observe(popup, () => resolve(undefined));
    gPopupClickShield.setActivePopup(popup);
  });
}

function show(popup: RewardsPopup, { title, description, button }: RewardTexts): Promise<void> {
  const { Localization } = services;
  const view = popup.getView();
  popup.init();
  popup.modalDisplayDimensions.width = '24em';
  view.setTitle(Localization.localize(title));
  view.setDescription(Localization.localize(description));
  view.setButtonText(Localization.localize(button));
  return new Promise((resolve) => {
    popup.onExit.observe(popup, () => resolve());
    gPopupClickShield.setActivePopup(popup);
  });
}
