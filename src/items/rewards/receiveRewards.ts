/*
 * Brings the app up to date after a claim and tells the user what came in. Both functions take
 * rewards of either back end and look at them by kind, so that several rewards of one kind cause
 * one message or one refresh.
 */
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { QVEventTokenUtils } from '../../core/utils/QVEventTokenUtils.ts';
import type { JWRewardVO } from '../../objectives/data/rewards/JWRewardVO.ts';
import { repositories, services } from '../../registries.ts';
import { tell } from '../../ui/popups/messages.ts';
import { ItemPile } from '../enums/itemEnums.ts';
import type { QVRewardVO } from './QVRewardVO.ts';

/** A reward of either back end. */
type AnyReward = QVRewardVO | JWRewardVO;

/**
 * The two reward types name their item members differently, and `in` also finds getters on the
 * prototype, so it can tell them apart.
 */
const isGameItem = (reward: AnyReward) => ('isQvItem' in reward ? reward.isQvItem : reward.isItem);
const getItem = (reward: AnyReward) => ('qvItem' in reward ? reward.qvItem : reward.item);

/** Names the kinds of reward that the user has got. */
export function tellOfRewards(rewards: readonly AnyReward[]): void {
  const { POSITIVE } = UINotificationType;
  if (rewards.some(isGameItem)) tell(POSITIVE, 'notification.item.added');
  if (rewards.some(({ isPack }) => isPack)) tell(POSITIVE, 'notification.pack.added');
  if (rewards.some(({ isCoin }) => isCoin)) tell(POSITIVE, 'notification.coins.added');
  if (rewards.some((reward) => reward.isChampionQualificationPoints)) {
    tell(POSITIVE, 'notification.championsPoints.added');
  }
  if (rewards.some(({ isXP }) => isXP)) tell(POSITIVE, 'notification.xp.added');
}

/** Has the app catch up with rewards that were granted. */
export function receiveRewards(rewards: readonly AnyReward[], sender: object): void {
  if (rewards.some(isGameItem)) {
    // The pile is marked before the notification goes out, so that listeners don't meet it
    // unmarked.
    repositories.Item.setDirty(ItemPile.PURCHASED);
    // A reward without an item adds nothing to the list.
    const items = rewards.flatMap((reward) => getItem(reward) ?? []);
    getDefaultDispatcher().notify(AppNotification.UNASSIGNED_ITEM_ADDED, sender, { items });
  }
  // One reward can hold several packs: counts of 2 and 1 raise the number by 3.
  const packs = rewards.filter(({ isPack }) => isPack).reduce((sum, { count }) => sum + count, 0);
  if (packs > 0) services.User.getUser()?.incrementNumUnopenedPacks(packs);
  // Event tokens arrive either as a reward type or inside a consumable item; both change a
  // balance.
  const isBalance = ({ isCoin, isEventTokenConsumable, type }: AnyReward) =>
    isCoin || isEventTokenConsumable || QVEventTokenUtils.isEventTokenRewardType(type);
  if (rewards.some(isBalance)) services.User.requestCurrencies();
  if (rewards.some(({ isXP }) => isXP)) services.Objectives.receivePoints();
}
