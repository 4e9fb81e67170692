/*
 * Decides which actions an owned item gets, as a table of entries that each judge the item by
 * themselves. An entry's offer function takes the item and its situation and gives back a falsy
 * value for no action, or an Offer, which may be disabled. The functions keep no state and ask the
 * settings and services anew at each call, so a result holds only for the moment it was made. Two
 * of the checks, for squad membership and for the transfer list, are exported for use outside the
 * table.
 */
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { UIItemActionEvent } from '../../core/constants/interfaceEnums.ts';
import { QVItemUtils } from '../../cards/search/lists/QVItemUtils.ts';
import { localize } from '../../core/texts/localize.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { controllers, services } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import type { IconName } from '../../ui/style/icon.ts';
import { findBioScreen } from '../linkedScreens.ts';
import { getBioText, getPresetText } from './ItemActionPanelView.ts';
import { getRedeemText } from './rewardItems.ts';

/** What an item's actions depend on besides the item. */
export interface ItemSituation {
  /** The squad that the user is working on: the active one, or that of the market search that led here. */
  readonly squad?: QVSquadEntity | undefined;
  /**
   * Changes only the wording of SEND_TO_SQUAD, not whether it is offered.
   */
  readonly isActiveSquad: boolean;
  readonly isTransferListFull: boolean;
  readonly isStorageFull: boolean;
  /** A place in the stadium that the user is choosing an item for. */
  readonly stadiumSlot?: { readonly holdsItem: boolean; readonly emptiable: boolean } | undefined;
}

/** How an action is offered. */
export interface Offer {
  readonly text: string;
  /**
   * A disabled offer still shows, so that its text can tell the reason; to hide an action, its
   * offer function must return something falsy.
   */
  readonly isDisabled?: boolean;
  /** In coins. */
  readonly value?: number;
}

interface ItemAction {
  readonly event: UIItemActionEvent;
  readonly icon: IconName;
  /** Whether another screen opens. */
  readonly leadsOn?: boolean;
  /** Nothing when the item can't have it. */
  readonly offer: (item: QVItemEntity, situation: ItemSituation) => Offer | false | undefined;
}

const { KEY } = QVServerSettingsRepository;
const { CLUB, STORAGE, TRANSFER } = ItemPile;

/**
 * The parameter type is taken from checkFeatureEnabled itself, so the two can't drift apart.
 */
const isOn = (setting: Parameters<typeof services.Configuration.checkFeatureEnabled>[0]) =>
  services.Configuration.checkFeatureEnabled(setting);
/**
 * SEND_TO_TRANSFERS demands that this is false and SEND_TO_STORAGE that it is true, so an item
 * never gets both.
 */
const canBeStored = (item: QVItemEntity) => isOn(KEY.STORAGE_PILE_ENABLED) && item.isStorable();

/**
 * Without a squad the answer is false, not undefined.
 */
export function isInSquad(item: QVItemEntity, { squad }: ItemSituation): boolean {
  return squad?.containsItem(item, true) ?? false;
}

/**
 * Asks for just the one flag, so a caller needs no whole situation. It gives an offer in every
 * case, never undefined.
 */
export function offerTransferList(
  item: QVItemEntity,
  { isTransferListFull }: Pick<ItemSituation, 'isTransferListFull'>,
): Offer {
  // This comes before the check for a full list: an untradeable item with a full list is called
  // untradeable. Limited use counts as untradeable even if the item is otherwise tradable.
  if (!item.isEffectivelyTradable() || item.isLimitedUse()) {
    return { text: localize('infopanel.label.untradeable'), isDisabled: true };
  }
  return isTransferListFull
    ? { text: localize('popup.error.tradetoken.SellItemTradePileFullTitle'), isDisabled: true }
    : { text: localize('infopanel.label.sendTradePile') };
}

/** What the user can do with an item of his or her own, in the order in which it is shown. Rewards can only be redeemed. */
export const ownItemActions: readonly ItemAction[] = [
  {
    event: UIItemActionEvent.REDEEM,
    icon: 'gift',
    // There is no condition here, so the table alone doesn't keep this action to rewards; its
    // reader has to.
    offer: (item) => ({ text: getRedeemText(item) }),
  },
  {
    event: UIItemActionEvent.BIO,
    icon: 'user',
    leadsOn: true,
    // Only whether a screen is found matters here; the screen itself is dropped.
    offer: (item) => findBioScreen(item) && { text: getBioText(item) },
  },
  {
    event: UIItemActionEvent.FAVOURITE,
    icon: 'heart',
    offer: (item) =>
      services.Item.isFavoritePlayersEnabled() &&
      item.isPlayer() &&
      !item.isStorageItem() && { text: localize(QVItemUtils.getFavoriteLabelKey(item.isFavorite)) },
  },
  {
    event: UIItemActionEvent.APPLY_MANAGER_PRESET,
    icon: 'strategy',
    offer: (item) => item.isManager() && { text: getPresetText(item) },
  },
  {
    event: UIItemActionEvent.APPLY_CONSUMABLE,
    icon: 'lightning',
    leadsOn: true,
    offer: (item) => {
      // The action works from both sides: a valid consumable can be applied, and a player or
      // manager in the club can have one applied. The second case doesn't ask for isValid().
      const canTakeOne = item.pile === CLUB && (item.isPlayer() || item.isManager()) && !item.concept;
      const isWanted = (item.isConsumable() && item.isValid()) || canTakeOne;
      return isWanted && { text: localize('panel.applyitem.button') };
    },
  },
  {
    event: UIItemActionEvent.ACTIVATE,
    icon: 'check-circle-fill',
    offer: (item, { stadiumSlot }) => {
      // Outside the choice for a stadium slot there is nothing to activate.
      if (!stadiumSlot || !item.isClubItem() || item.isDuplicate()) return undefined;
      return stadiumSlot.holdsItem
        ? { text: localize('navbar.label.itemalreadyactive'), isDisabled: true }
        : { text: localize('navbar.label.makeactive.item') };
    },
  },
  {
    event: UIItemActionEvent.DEACTIVATE,
    icon: 'x-bold',
    // Can stand beside the blocked ACTIVATE button when the slot holds an item that may be taken
    // out.
    offer: (_, { stadiumSlot }) =>
      stadiumSlot?.holdsItem && stadiumSlot.emptiable && { text: localize('panel.button.emptyStadiumSlot') },
  },
  {
    event: UIItemActionEvent.SEND_TO_CLUB,
    icon: 'shield',
    offer: (item) => {
      // A duplicate in storage gets nothing here, while one in another pile, such as PURCHASED,
      // goes on to the swap text below.
      if (item.concept || item.pile === CLUB || (item.isDuplicate() && item.pile === STORAGE)) return undefined;
      return {
        text: item.isDuplicate() ? localize('infopanel.button.swap') : localize('infopanel.label.storeInClub'),
      };
    },
  },
  {
    event: UIItemActionEvent.SEND_TO_SQUAD,
    icon: 'users',
    offer: (item, situation) => {
      // Players also need the registered controller for choosing a place; managers do without it.
      const canPlay = item.isManager() || (item.isPlayer() && controllers.QVSendToSquadViewController);
      const isOwn = !item.isDuplicate() && !item.concept && !item.isStorageItem();
      // A missing squad doesn't block the offer: isZDC() is then skipped and isInSquad() is false.
      if (!canPlay || !isOwn || situation.squad?.isZDC() || isInSquad(item, situation)) return undefined;
      return {
        text: situation.isActiveSquad
          ? localize('infopanel.button.sendtosquad')
          : localize('infopanel.button.sendtocurrentsquad'),
      };
    },
  },
  {
    event: UIItemActionEvent.SEND_TO_TRANSFERS,
    icon: 'tray-arrow-up',
    // The offer comes last in the chain, since it is always truthy: once the conditions before it
    // hold, a button shows, blocked or not.
    offer: (item, situation) =>
      item.isValid() &&
      item.pile !== TRANSFER &&
      !situation.stadiumSlot?.holdsItem &&
      !canBeStored(item) &&
      offerTransferList(item, situation),
  },
  {
    event: UIItemActionEvent.SEND_TO_STORAGE,
    icon: 'warehouse',
    offer: (item, { isStorageFull }) =>
      canBeStored(item) &&
      (isStorageFull
        ? { text: localize('infopanel.label.storagefull'), isDisabled: true }
        : { text: localize('infopanel.label.sendToStorage') }),
  },
  {
    event: UIItemActionEvent.COMPARE,
    icon: 'chart-line-up',
    leadsOn: true,
    // Unlike the other settings used here, this one must be off for the action to appear.
    offer: (item) =>
      item.isValid() &&
      services.TransferMarket.isFeatureEnabledForUser() &&
      !isOn(KEY.PLATFORM_SPLIT_FOR_TRANSFER_MARKET) && {
        text: item.isLimitedUse()
          ? localize('infopanel.button.searchmarket')
          : localize('infopanel.label.findallitems'),
      },
  },
  {
    event: UIItemActionEvent.REMOVE_EVO_UPGRADE,
    icon: 'arrow-counter-clockwise',
    offer: (item) =>
      item.canRemoveEvolution() &&
      isOn(KEY.EVO_REMOVAL_ENABLED) && {
        text: item.isEvolutionInProgress()
          ? localize('academy.button.cancelevolution')
          : localize('academy.button.removeupgrades'),
      },
  },
  {
    event: UIItemActionEvent.DISCARD,
    icon: 'coins',
    offer: (item, { stadiumSlot }) =>
      item.isDiscardable() &&
      !stadiumSlot?.holdsItem && { text: localize('infopanel.label.quickSell'), value: item.discardValue },
  },
];
