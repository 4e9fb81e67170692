/*
 * Names the app-wide events and ties each name to the type of what it carries. PayloadOf looks a
 * name up in NotificationPayloads, so code typed with it gets the payload that belongs to the
 * event. The lookup goes by the event's text, not by the member name: a text that is changed in
 * the enum has to change in NotificationPayloads too, or its payload type turns into undefined.
 * All of this holds at compile time only; nothing here checks a payload while the app runs.
 */
import type { QVServiceResponseDTO } from '../../backend/requests/QVServiceResponseDTO.ts';
import type { QVAcademySlotEntity } from '../../evolutions/data/records/QVAcademySlotEntity.ts';
import type { QVCurrencyVO } from '../constants/QVCurrencyVO.ts';
import type { UIItemInfoState } from '../constants/interfaceEnums.ts';
import type { ItemPile } from '../../items/enums/itemEnums.ts';
import type { ItemId, QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { QVObjectivesUpdateVO } from '../../objectives/data/QVObjectivesUpdateVO.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import { textEnum, type EnumValue } from './enums.ts';

/** The names of the app-wide events that the default dispatcher carries. */
export const AppNotification = textEnum({
  ACADEMY_UPDATE: 'notification.AcademyUpdate',
  ACADEMY_ITEM_SELECTED: 'notification.AcademyItemSelected',
  ACADEMY_ITEM_SLOTTED: 'notification.AcademyItemSlotted',
  ACADEMY_ITEM_CHANGED: 'notification.AcademyItemChanged',
  ACADEMY_EVO_UPGRADE_REMOVED: 'notification.AcademyEvoUpgradeRemoved',
  ACADEMY_TIMED_EVO_CANCELLED: 'notification.AcademyTimedEvoCancelled',
  APP_PAUSE: 'notification.AppPause',
  APP_RESUME: 'notification.AppResume',
  /** The user or the connection has been away for a while: screens load what they show. */
  APP_RETURN: 'notification.AppReturn',
  AUCTION_CLOSE: 'notification.AuctionClose',
  EVENT_TOKEN_BALANCE_UPDATE: 'notification.EventTokenBalanceUpdate',
  EVENT_TOKEN_DEFINITIONS_LOADED: 'notification.EventTokenDefinitionsLoaded',
  ITEM_ACTIVATE: 'notification.ItemActivate',
  ITEM_APPLY: 'notification.ItemApply',
  ITEM_BID: 'notification.ItemBid',
  ITEM_CLEARSOLD: 'notification.ItemClearSold',
  ITEM_DISCARD: 'notification.ItemDiscard',
  ITEM_LIST: 'notification.ItemList',
  ITEM_MOVE: 'notification.ItemMove',
  ITEM_REDEEM: 'notification.ItemRedeem',
  ITEM_UNDO_DISCARD: 'notification.ItemUndoDiscard',
  ITEM_UNWATCH: 'notification.ItemUnwatch',
  ITEM_WATCH: 'notification.ItemWatch',
  MTX_PURCHASE_NOTIF: 'notification.MTXPurchase',
  MTX_CATALOG_REFRESH: 'notification.MTXCatalogRefresh',
  OBJECTIVE_CAMPAIGN_REWARDS_CLAIM: 'notification.CampaignRewardsClaim',
  OBJECTIVE_COMPLETE: 'notification.ObjectiveComplete',
  OBJECTIVE_GROUP_COMPLETE: 'notification.ObjectiveGroupComplete',
  OBJECTIVE_AVAILABLE_REWARD_COUNT_CHANGE: 'notification.ObjectiveAvailableRewardCountChange',
  OBJECTIVE_UPDATE: 'notification.ObjectiveUpdate',
  OBJECTIVE_SEASON_PURCHASE: 'notification.ObjectiveSeasonPurchase',
  PLAYER_HEALTH_UPDATE: 'notification.PlayerHealthUpdate',
  SQUAD_CREATE: 'notification.SquadCreate',
  SQUAD_DELETE: 'notification.SquadDelete',
  SQUAD_SAVE: 'notification.SquadSave',
  STADIUM_SAVE_INTERVAL: 'notification.StadiumSaveInterval',
  STADIUM_SAVE_FAILED: 'notification.StadiumSaveFailed',
  ZDC_COMPENSATION_CLAIMED: 'notification.ZDCCompensationClaimed',
  ZDC_COMPENSATION_CLAIM_FAILED: 'notification.ZDCCompensationClaimFailed',
  STORE_PACK_COUNT_CHANGE: 'notification.StorePackCountChange',
  UNASSIGNED_ITEM_ADDED: 'notification.UnassignedItemAdded',
  UI_ITEM_STATE_CHANGE: 'notification.UIItemStateChange',
  UI_NOTIFICATION: 'notification.UINotification',
  PREMIUM_PASS_AUTO_UNLOCKED: 'notification.PremiumPassAutoUnlocked',
  USER_CURRENCY_UPDATE: 'notification.UserCurrencyUpdate',
  USER_MASS_INFO: 'notification.UserMassInfo',
});
/**
 * The union of the event texts. It shares its name with the object above, so one import serves
 * both as value and as type.
 */
export type AppNotification = EnumValue<typeof AppNotification>;

/**
 * What the item events have in common. Bids, listings, discards and several others carry just
 * this, while movements and redemptions extend it.
 */
interface ItemsChange {
  /**
   * Ids only, not the entities: a listener that needs the items themselves has to look them up.
   */
  itemIds: readonly ItemId[];
}

/** Items that were put somewhere else. */
export interface ItemMovement extends ItemsChange {
  /** `ANY` for consumables out of the club's stacks. */
  sourcePile: ItemPile;
  /**
   * One destination holds for all ids of the event, so items that go to two different piles need
   * two events.
   */
  destinationPile: ItemPile;
  /** The club's copies that changed places with them. */
  clubDuplicates: readonly QVItemEntity[];
  /** Whether nothing has moved because the club's copies can't be traded. */
  untradeableSwap: boolean;
}

/** What kind of item was redeemed, and what it brought. */
export interface ItemRedemption extends ItemsChange {
  /**
   * The flags from here to `isXpItem` are all required: a sender has to state each one, also those
   * that are false. The type doesn't force exactly one of them to be true, so a listener should
   * test the flag it cares about and not infer it from the others being false.
   */
  isAcademyUnlockToken: boolean;
  isAcademySlotRepeatToken: boolean;
  isCoins: boolean;
  isDraftToken: boolean;
  isEventTokenConsumable: boolean;
  isPack: boolean;
  isPlayerPickItem: boolean;
  isPremiumPassToken: boolean;
  isXpItem: boolean;
  /**
   * The number and the list of picks are required as well, so a redemption that brings no picks
   * still has to give both, such as 0 and an empty list.
   */
  availablePicks: number;
  playerPicks: readonly QVItemEntity[];
  /**
   * Unlike the flags, this and the next field may be left out; a listener has to allow for
   * undefined even where the matching flag is true, because the type doesn't link them.
   */
  eventTokenCurrency?: string;
  premiumPassTokenUnlock?: number;
}

/** What each event carries; an event that is not listed carries nothing. */
interface NotificationPayloads {
  'notification.AcademyUpdate': { unread: number };
  'notification.AcademyItemSelected': { updatedSlot: QVAcademySlotEntity | undefined };
  'notification.AcademyEvoUpgradeRemoved': { item: QVItemEntity; lastEvoRemoved: boolean };
  'notification.AcademyTimedEvoCancelled': { itemId: number };
  'notification.EventTokenBalanceUpdate': {
    currencyName: string;
    amount: number;
    /**
     * Travels with the event, so a listener can compare balances without having kept the earlier
     * one.
     */
    previousBalance: number;
    periodEarnedCurrent: number;
  };
  'notification.EventTokenDefinitionsLoaded': { definitions: unknown[] };
  'notification.ItemActivate': ItemsChange;
  'notification.ItemApply': ItemsChange;
  'notification.ItemBid': ItemsChange;
  'notification.ItemClearSold': ItemsChange;
  'notification.ItemDiscard': ItemsChange;
  'notification.ItemList': ItemsChange;
  'notification.ItemMove': ItemMovement;
  'notification.ItemRedeem': ItemRedemption;
  'notification.ItemUndoDiscard': ItemsChange;
  'notification.ItemUnwatch': ItemsChange;
  'notification.ItemWatch': ItemsChange;
  'notification.MTXPurchase': { success: boolean; error?: unknown };
  'notification.CampaignRewardsClaim': { type: unknown; rewards: unknown[] };
  'notification.ObjectiveComplete': { name: string };
  'notification.ObjectiveGroupComplete': { name: string };
  'notification.ObjectiveUpdate': QVObjectivesUpdateVO;
  'notification.PlayerHealthUpdate': { id: string; value: number };
  'notification.SquadCreate': { squad: QVSquadEntity };
  'notification.SquadDelete': QVServiceResponseDTO<{ readonly id: number }>;
  'notification.SquadSave': { squad: QVSquadEntity };
  'notification.ZDCCompensationClaimed': unknown;
  'notification.StorePackCountChange': { unopenedPacks: number };
  'notification.UnassignedItemAdded': { items?: unknown[] };
  'notification.UIItemStateChange': { state: UIItemInfoState };
  'notification.UserCurrencyUpdate': { currency: QVCurrencyVO; difference: number };
  'notification.UserMassInfo': { squad?: unknown };
}

/**
 * `notification.ItemMove` gives ItemMovement, while `notification.AppPause`, which has no entry,
 * gives undefined. For a union of names the result is the union of their payloads, here
 * ItemMovement or undefined. `Name` is not constrained, so a misspelt name is no compile error by
 * itself: it gives undefined too.
 */
export type PayloadOf<Name> = Name extends keyof NotificationPayloads ? NotificationPayloads[Name] : undefined;
