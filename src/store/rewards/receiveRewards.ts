/*
 * Turns a list of granted rewards into notices for the user and updates of the app's state. The
 * kinds of reward are looked for one after the other, so a mixed list sets off several branches,
 * while several rewards of one kind give a single notice. An empty list does nothing.
 */
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { tell } from '../../ui/popups/messages.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { repositories, services } from '../../registries.ts';

const { POSITIVE } = UINotificationType;

function announceItems(rewards: readonly QVRewardVO[], sender: object): void {
  tell(POSITIVE, 'notification.item.added');
  repositories.Item.setDirty(ItemPile.PURCHASED);
  // The empty array makes `flatMap` drop rewards without an item, so the caller may pass the mixed
  // list.
  const items = rewards.flatMap(({ item }) => item ?? []);
  getDefaultDispatcher().notify(AppNotification.UNASSIGNED_ITEM_ADDED, sender, { items });
}

/** Tells of rewards that the game mode has granted, and has the app catch up with them. */
export function receiveRewards(rewards: readonly QVRewardVO[], sender: object): void {
  // Counts add up over the packs: two rewards with counts 2 and 3 give 5, told in one notice.
  const packs = rewards.filter(({ isPack }) => isPack).reduce((sum, { count }) => sum + count, 0);
  if (rewards.some(({ isItem }) => isItem)) announceItems(rewards, sender);
  if (packs > 0) {
    tell(POSITIVE, 'notification.pack.added');
    services.User.getUser()?.incrementNumUnopenedPacks(packs);
  }
  const hasCoins = rewards.some(({ isCoin }) => isCoin);
  if (hasCoins) tell(POSITIVE, 'notification.coins.added');
  // Event tokens get no notice here, and together with coins they still cause one request.
  if (hasCoins || rewards.some(({ isEventToken }) => isEventToken)) services.User.requestCurrencies();
  if (rewards.some((reward) => reward.isChampionQualificationPoints)) {
    tell(POSITIVE, 'notification.championsPoints.added');
  }
  if (rewards.some(({ isXP }) => isXP)) {
    tell(POSITIVE, 'notification.xp.added');
    services.Objectives.receivePoints();
  }
}
