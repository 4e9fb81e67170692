/*
 * Brings the app into line with rewards that the user has received, and tells the user of them.
 * The two functions are independent: one only shows messages, the other updates items, packs,
 * currencies and points. Both accept rewards of either back end, whose items are read through the
 * two helpers here.
 */
import { getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { UINotificationType } from '../../../core/constants/interfaceEnums.ts';
import { tell } from '../../../ui/popups/messages.ts';
import { ItemPile } from '../../../items/enums/itemEnums.ts';
import { repositories, services } from '../../../registries.ts';
import { JWRewardVO } from '../../data/rewards/JWRewardVO.ts';
import type { AnyReward } from './offeredRewards.ts';
import { isEventToken } from './rewardTexts.ts';

const isGameItem = (reward: AnyReward) => (reward instanceof JWRewardVO ? reward.isQvItem : reward.isItem);
const getItem = (reward: AnyReward) => (reward instanceof JWRewardVO ? reward.qvItem : reward.item);

/** Names the kinds of reward that the user has got. */
export function tellOfRewards(rewards: readonly AnyReward[]): void {
  const { POSITIVE } = UINotificationType;
  // One message for each kind, however many rewards of it there are.
  if (rewards.some(isGameItem)) tell(POSITIVE, 'notification.item.added');
  if (rewards.some(({ isPack }) => isPack)) tell(POSITIVE, 'notification.pack.added');
  if (rewards.some(({ isCoin }) => isCoin)) tell(POSITIVE, 'notification.coins.added');
  if (rewards.some((reward) => reward.isChampionQualificationPoints)) {
    tell(POSITIVE, 'notification.championsPoints.added');
  }
  if (rewards.some(({ isXP }) => isXP)) tell(POSITIVE, 'notification.xp.added');
}

/** Has the app catch up with rewards that were granted. */
export function receiveSeasonRewards(rewards: readonly AnyReward[], sender: object): void {
  // Adds up the counts and not the rewards: two rewards with 2 and 3 packs make 5.
  const packs = rewards.filter(({ isPack }) => isPack).reduce((sum, { count }) => sum + count, 0);
  if (rewards.some(isGameItem)) {
    // The pile is marked before the notice goes out, so a listener that asks for it finds it
    // already out of date.
    repositories.Item.setDirty(ItemPile.PURCHASED);
    // Rewards without item data are dropped from the list, which may therefore be empty although
    // the notice is sent.
    const items = rewards.flatMap((reward) => getItem(reward) ?? []);
    getDefaultDispatcher().notify(AppNotification.UNASSIGNED_ITEM_ADDED, sender, { items });
  }
  if (packs > 0) services.User.getUser()?.incrementNumUnopenedPacks(packs);
  // One request covers coins and tokens together, however many there are.
  if (rewards.some((reward) => reward.isCoin || isEventToken(reward) || reward.isEventTokenConsumable))
    services.User.requestCurrencies();
  if (rewards.some(({ isXP }) => isXP)) services.Objectives.receivePoints();
}
