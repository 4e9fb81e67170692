import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import { escapeMarkup } from '../../core/utils/markup.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import { buildRewardLine } from '../../items/rewardLine.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import type { JWRewardVO } from '../../objectives/data/rewards/JWRewardVO.ts';
import { controllers, repositories, services } from '../../registries.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { KXDialogViewController } from '../../ui/popups/KXDialogViewController.ts';
import type { RewardChoice, RewardsPopup } from './homeScreens.ts';

type Rewards = readonly (QVRewardVO | JWRewardVO)[];

/** Keys of the texts on a popup. */
export interface RewardTexts {
  readonly title: string;
  readonly description: string;
  readonly button: string;
}

const WIDTH = '24em';
const CONFIRM = 'QVRewardSelectionChoiceView.Event.CONFIRM';

/** Shows rewards of the game mode that were granted. Answers when the user has seen them. */
export function showRewards(rewards: readonly QVRewardVO[], texts: RewardTexts): Promise<void> {
  const { QVGameRewardsViewController: Popup } = controllers;
  return Popup ? show(new Popup(rewards), texts) : tellRewards(rewards, texts);
}

/** The same for rewards of which some are the season's. */
export function showSeasonRewards(rewards: Rewards, texts: RewardTexts): Promise<void> {
  const { JWGameRewardsViewController: Popup } = controllers;
  if (!Popup) return tellRewards(rewards, texts);
  const popup = new Popup(rewards);
  popup.init();
  popup.getView().setClaimable(true);
  return show(popup, texts);
}

/** Answers the id of the set that the user takes, if any. */
export function chooseRewards(popup: RewardChoice, title: string): Promise<number | undefined> {
  popup.init();
  popup.setTitleText(title);
  return new Promise((resolve) => {
    const onConfirm = (_view: object, _event: string, { selectedId }: { selectedId: number }) => resolve(selectedId);
    popup.getView().addTarget(popup, onConfirm, CONFIRM);
    popup.onExit.observe(popup, () => resolve(undefined));
    gPopupClickShield.setActivePopup(popup);
  });
}

function show(popup: RewardsPopup, texts: RewardTexts): Promise<void> {
  const { Localization } = services;
  popup.init();
  popup.modalDisplayDimensions.width = WIDTH;
  popup.getView().setTitle(Localization.localize(texts.title));
  popup.getView().setDescription(Localization.localize(texts.description));
  popup.getView().setButtonText(Localization.localize(texts.button));
  return queue(popup);
}

function queue(popup: RewardsPopup | KXDialogViewController): Promise<void> {
  return new Promise((resolve) => {
    popup.onExit.observe(popup, () => resolve());
    gPopupClickShield.setActivePopup(popup);
  });
}

/** Names the rewards in words as long as there is no popup with their pictures. */
async function tellRewards(rewards: Rewards, { title, description }: RewardTexts): Promise<void> {
  const { Localization } = services;
  const lines = rewards.map((reward) =>
    reward.isCoin || reward.isXP
      ? `${Localization.localizeNumber(reward.value)} ${buildRewardLine(reward, Localization)}`
      : buildRewardLine(reward, Localization),
  );
  const dialog = new KXDialogViewController({
    title: Localization.localize(title),
    message: [Localization.localize(description), '', ...lines].map(escapeMarkup).join('<br />'),
    continueOption: { labelEnum: UIDialogOptions.OK },
  });
  await queue(dialog);
  catchUp(rewards);
}

/** Has the app read again what the rewards have changed. */
function catchUp(rewards: Rewards): void {
  const items = rewards.flatMap((reward) => ('qvItem' in reward ? reward.qvItem : reward.item) ?? []);
  if (items.length > 0) {
    repositories.Item.setDirty(ItemPile.PURCHASED);
    getDefaultDispatcher().notify(AppNotification.UNASSIGNED_ITEM_ADDED, items, { items });
  }
  services.User.requestCurrencies(); // which also counts the packs
}
