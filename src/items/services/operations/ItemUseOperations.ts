/*
 * Carries out what uses an item up or marks it, and brings the app's records in line with the
 * result. The public operations check first what can be refused without a request, then ask the
 * back end. Where the outcome is in doubt, redeeming, applying, choosing players and marking
 * favourites look at the current state to learn whether the change took place. Only then do they
 * alter repositories, the user and other services, so a failure leaves those as they were, except
 * that a consumable found to be used up is dropped.
 */
import { BrixErrorCode } from '../../../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../../../backend/requests/HttpStatusCode.ts';
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import type { QVServiceResponseDTO } from '../../../backend/requests/QVServiceResponseDTO.ts';
import type { Announcement, ServiceResult } from '../../../backend/requests/results.ts';
import { getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification, type ItemRedemption } from '../../../core/base/AppNotification.ts';
import { repositories, services } from '../../../registries.ts';
import { ItemPile } from '../../enums/itemEnums.ts';
import type { QVItemEntity } from '../../records/QVItemEntity.ts';
import type { SeasonItemReward } from '../../requests/ItemLoads.ts';
import type { PickedPlayers, Redemption } from '../../requests/QVItemDAO.ts';
import type { ItemIds } from '../../requests/QVTransfersDAO.ts';
import { ItemDiscardOperations } from './ItemDiscardOperations.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { findOut } from '../../../ui/popups/messages.ts';

const { KEY } = QVServerSettingsRepository;

/**
 * One object shared by all calls that have redeemed nothing. It must not be changed in place;
 * `finishRedemption` replaces it with a new one.
 */
const noRedemption: ItemRedemption = {
  isAcademyUnlockToken: false,
  isAcademySlotRepeatToken: false,
  isCoins: false,
  isDraftToken: false,
  isEventTokenConsumable: false,
  isPack: false,
  isPlayerPickItem: false,
  isXpItem: false,
  availablePicks: 0,
  itemIds: [],
  playerPicks: [],
  isPremiumPassToken: false,
};

/**
 * The flags come from the item itself, while ids and players come from the answer. The number of
 * picks is passed separately because not every kind of answer contains it. For anything but a
 * premium pass token the spread of `false` adds nothing, so `premiumPassTokenUnlock` is then
 * absent, not undefined.
 */
function describeRedemption(
  item: QVItemEntity,
  { itemIds, playerPicks }: Redemption,
  availablePicks: number,
): ItemRedemption {
  const isPremiumPassToken = item.isPremiumPassToken();
  return {
    isAcademyUnlockToken: item.isAcademyUnlockToken(),
    isAcademySlotRepeatToken: item.isAcademySlotRepeatToken(),
    isCoins: item.isFreeCoins(),
    isDraftToken: item.isDraftToken(),
    isEventTokenConsumable: item.isEventTokenConsumable(),
    isPack: item.isFreePack(),
    isPlayerPickItem: item.isPlayerPickItem(),
    isXpItem: item.isFreeXp(),
    availablePicks,
    eventTokenCurrency: item.eventTokenCurrency,
    itemIds,
    playerPicks,
    isPremiumPassToken,
    ...(isPremiumPassToken && { premiumPassTokenUnlock: item.amount }),
  };
}

/** Has the app take over what the back end has given for an item. */
function applyGains(item: QVItemEntity): void {
  const user = services.User.getUser();
  // Balances are loaded anew instead of being added up here, and nobody waits for them. The number
  // of packs, by contrast, is raised locally, so this function must run just once for each
  // redeemed item.
  if (item.isFreeCoins() || item.isDraftToken() || item.isEventTokenConsumable()) services.User.requestCurrencies();
  if (item.isFreePack()) user?.incrementNumUnopenedPacks();
  if (item.isPlayerPickItem() && user) user.hasPlayerPicksPending = true;
  if (item.isAcademyUnlockToken() || item.isAcademySlotRepeatToken()) services.Academy.setDirty();
  if (item.isFreeXp()) services.Objectives.addCampaignXp(item.amount);
}

/** Items that turn into something else, that change another item, or that the user marks. */
export abstract class ItemUseOperations extends ItemDiscardOperations {
  isMultiplePlayerPicksEnabled(): boolean {
    return services.Configuration.checkFeatureEnabled(KEY.MULTIPLE_PLAYER_PICKS);
  }

  isFavoritePlayersEnabled(): boolean {
    return services.Configuration.checkFeatureEnabled(KEY.FAVORITE_PLAYERS_ENABLED);
  }

  /** Turns coins, packs, tokens and the like into what they stand for. */
  redeem(item: QVItemEntity): ServiceResult<ItemRedemption> {
    return this._run('redeem', [item], async (result) => {
      // Set before the first check, so that callers find a complete description even after a
      // failure.
      result.data = noRedemption;
      if (!item.isMiscItem()) {
        result.status = HttpStatusCode.BAD_REQUEST;
        return undefined;
      }
      // With several picks enabled, the answer itself says how many players may be kept. On the
      // other path the number is fixed: 1 for a choice of players, 0 for everything else.
      if (item.isPlayerPickItem() && this.isMultiplePlayerPicksEnabled()) {
        const offer = await this._ask(this.itemDao.redeemPlayerPicksItem(item), result);
        if (offer) return this.finishRedemption(item, offer, offer.availablePicks, result);
      } else {
        const redemption = await this._ask(this.itemDao.redeemUnlockable(item), result);
        this._tellObjectives(redemption?.objectiveUpdates);
        if (redemption) return this.finishRedemption(item, redemption, item.isPlayerPickItem() ? 1 : 0, result);
      }
      // Reached when there was no usable answer. If the item is gone, it was redeemed all the
      // same, and the app must still take over the gains.
      if (!(await findOut(result, () => this._areGone([item.id]), [BrixErrorCode.NO_CARD_EXISTS]))) return undefined;
      // The players on offer were in the answer that is missing, so they are fetched from the
      // pending selection. For other items the defaults hold: no players and 0 picks.
      const { response } = item.isPlayerPickItem() ? await resultOf(this.itemDao.getItemsPendingSelection()) : {};
      const { items = [], availablePicks = 0 } = response ?? {};
      return this.finishRedemption(item, { itemIds: [item.id], playerPicks: items }, availablePicks, result);
    });
  }

  /** A consumable from elsewhere goes into the club first. */
  applyTo(consumable: QVItemEntity, target: QVItemEntity, position?: number): ServiceResult<ItemIds> {
    return this._run(`apply ${position}`, [consumable, target], async (result) => {
      result.data = { itemIds: [] };
      // Checked before anything is moved: a healing item for a healthy player stays where it is.
      if (!consumable.canApplyTo(target)) {
        result.status = HttpStatusCode.BAD_REQUEST;
        return undefined;
      }
      const isAtHand = consumable.isClubConsumable() || (await this._bringTo(ItemPile.CLUB, consumable, result));
      if (!isAtHand) {
        this._showFailure('notification.item.unableToApplyConsumable', result);
        return undefined;
      }
      // Filled by `send` from the answer or by `look` from a fresh load, so the code after both
      // needn't know which one settled the matter.
      let items: readonly QVItemEntity[] = [];
      const send = async () => {
        const answer = await this._ask(this.itemDao.applyConsumableTo(consumable, [target], position), result);
        items = answer?.items ?? [];
        this._tellObjectives(answer?.objectiveUpdates);
      };
      const look = async () => {
        const { success, response } = await resultOf(this.itemDao.getItemDataById([Number(target.id)]));
        items = response?.items ?? [];
        // The consumable counts as applied when it no longer fits the fresh record, as with a
        // healed player. A failed load gives `undefined`, meaning that nothing is known, which is
        // not the same as `false`.
        return success ? items.some((item) => !consumable.canApplyTo(item)) : undefined;
      };
      // Made from the definition and the target, not from the consumable's own id, so every copy
      // of the same consumable shares the name for a given target.
      const name = `apply ${consumable.definitionId} ${target.id}`;
      if (!(await this._sendOnce(name, result, undefined, send, look))) return this.dropUsedUp(consumable, result);
      // If the target isn't among the loaded items, its record stays as it is and no id is
      // reported, yet the consumable is still taken away.
      const fresh = items.find(({ id }) => id === target.id);
      if (fresh) this._renew(target, fresh);
      this.removeItems(consumable);
      const data = { itemIds: fresh ? [target.id] : [] };
      result.data = data;
      // Comes after the records are renewed and the copy is removed, so listeners already see the
      // new state.
      getDefaultDispatcher().notify(AppNotification.ITEM_APPLY, this, data);
      return undefined;
    });
  }

  /** Keeps players of an offer. Where the user may keep one, the first counts. */
  confirmPlayerPickItemSelection(chosen: readonly QVItemEntity[]): ServiceResult<PickedPlayers> {
    return this._run('keep players', chosen, async (result) => {
      const [first] = chosen;
      result.data = { rewards: undefined };
      if (!first) {
        result.status = HttpStatusCode.BAD_REQUEST;
        return;
      }
      // The older request takes a single player, so any further ones in `chosen` are ignored
      // there.
      const selection = this.isMultiplePlayerPicksEnabled()
        ? this.itemDao.confirmPlayerPickItemSelection(chosen)
        : this.itemDao.confirmPlayerPickItemSelectionV1(first);
      let picked = await this._ask(selection, result);
      const look = async () => {
        const { success, response } = await resultOf(this.itemDao.getItemsPendingSelection());
        picked = { rewards: [] }; // who was kept lies among the new items, which have just been loaded
        // An empty selection means that the choice went through; `undefined` stands for a load
        // that failed.
        return success ? response?.items.length === 0 : undefined;
      };
      // After `look`, `rewards` is an empty array, which passes this check: the user's flag is
      // cleared and no items are added a second time.
      if (!(await findOut(result, look)) || !picked?.rewards) return;
      result.data = picked;
      const user = services.User.getUser();
      if (user) user.hasPlayerPicksPending = false;
      this._addItems(picked.rewards.flatMap(({ item }) => item ?? []));
    });
  }

  /** Gives rewards of the season their items. */
  populateMetaRewards<Reward extends SeasonItemReward>(
    rewards: readonly Reward[],
  ): ServiceResult<{ readonly rewards: readonly Reward[] }> {
    return this._read(async (result) => {
      // The result is the caller's own array, with the items filled into its rewards. It is set
      // even if the request fails, so `qvItem` may still be null then.
      await this._ask(this.itemDao.getMetaRewardItemData(rewards), result);
      result.data = { rewards };
    });
  }

  /** Marks a player as one of the user's favourites, or no longer. */
  toggleFavorite(item: QVItemEntity): ServiceResult<undefined> {
    return this._run('favourite', [item], async (result) => {
      if (!this.isFavoritePlayersEnabled()) {
        result.status = BrixErrorCode.SERVICE_IS_DISABLED;
        return;
      }
      // The wanted state is fixed before the request. `look` compares against it, and the record
      // itself changes only after success.
      const isFavorite = !item.isFavorite;
      // The request takes two lists, ids to mark and ids to unmark. For an item with id 7, marking
      // sends [7] and [], unmarking sends [] and [7].
      const [marked, unmarked] = isFavorite ? [[item.id], []] : [[], [item.id]];
      await this._ask(this.itemDao.toggleFavorite(marked, unmarked), result);
      const look = async () => (await this._findItems([item.id]))?.some((one) => one.isFavorite === isFavorite);
      if (!(await findOut(result, look))) return;
      item.isFavorite = isFavorite;
      repositories.Item.update(item);
    });
  }

  /** The last one may have been used on a console. */
  private dropUsedUp(consumable: QVItemEntity, result: QVServiceResponseDTO): Announcement | undefined {
    // Other errors say nothing about the consumable, so the record stays and can be used for
    // another attempt.
    if (result.error?.code !== BrixErrorCode.NO_CARD_EXISTS) return undefined;
    this._showFailure('notification.item.usedUp', result);
    // Removes the whole stack, unlike a successful use, which takes one copy: with a count of 3,
    // all 3 go, since the back end knows of none.
    this.removeItems(consumable, consumable.stackCount);
    const itemIds = [consumable.id];
    return () => getDefaultDispatcher().notify(AppNotification.ITEM_DISCARD, this, { itemIds });
  }

  /**
   * The common end of all ways to redeem, whether the answer came or the outcome was found out
   * later. The notification is handed back as a function, so it isn't sent from here, and its data
   * is the same object as `result.data`.
   */
  private finishRedemption(
    item: QVItemEntity,
    redemption: Redemption,
    availablePicks: number,
    result: QVServiceResponseDTO<ItemRedemption>,
  ): Announcement {
    this.removeItems(item);
    applyGains(item);
    const data = describeRedemption(item, redemption, availablePicks);
    result.data = data;
    return () => getDefaultDispatcher().notify(AppNotification.ITEM_REDEEM, this, data);
  }
}
