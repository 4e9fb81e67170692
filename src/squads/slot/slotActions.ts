/*
 * Describes as data what can be done with a place: each entry pairs an event and an icon with a
 * function that decides whether the action applies and under which text. Whoever shows the actions
 * calls offer with the item and its situation and leaves out those with a falsy answer. The texts
 * are looked up on each call, so they follow the state of the item. For teams of the week a
 * shorter list of events narrows the choice.
 */
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { UIItemActionEvent } from '../../core/constants/interfaceEnums.ts';
import { localize } from '../../core/texts/localize.ts';
import { findBioScreen } from '../../itemdetails/linkedScreens.ts';
import { getBioText, getPresetText } from '../../itemdetails/panels/ItemActionPanelView.ts';
import { offerTransferList, type ItemSituation, type Offer } from '../../itemdetails/panels/ownItemActions.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import type { IconName } from '../../ui/style/icon.ts';
import { getFillText } from './slots.ts';

interface SlotAction {
  readonly event: UIItemActionEvent;
  readonly icon: IconName;
  /** Whether another screen opens. */
  readonly leadsOn?: boolean;
  /** Nothing when the item can't have it; an empty place has an item too, which isn't valid. */
  readonly offer: (
    item: QVItemEntity,
    situation: Pick<ItemSituation, 'squad' | 'isTransferListFull'>,
  ) => Offer | false | undefined;
}

const { EVO_REMOVAL_ENABLED } = QVServerSettingsRepository.KEY;

/**
 * A function and not a constant, so that the services are asked when an action is offered and not
 * while the module loads.
 */
const hasMarket = () => services.TransferMarket.isFeatureEnabledForUser();
/**
 * Leaves out empty places, whose item isn't valid, and players who are only planned.
 */
const isOwn = (item: QVItemEntity) => item.isValid() && !item.concept;

/** What the user can do with a place of a squad and whoever holds it, in the order in which it is shown. */
export const slotActions: readonly SlotAction[] = [
  {
    event: UIItemActionEvent.BIO,
    icon: 'user',
    leadsOn: true,
    // The manager of a team of the week has no biography to open, while its players do. For other
    // items it depends on whether a screen is found for them.
    offer: (item, { squad }) =>
      item.isValid() && !(squad?.isTOTW() && item.isManager()) && findBioScreen(item) && { text: getBioText(item) },
  },
  {
    event: UIItemActionEvent.APPLY_MANAGER_PRESET,
    icon: 'strategy',
    offer: (item) => item.isValid() && item.isManager() && { text: getPresetText(item) },
  },
  {
    event: UIItemActionEvent.APPLY_CONSUMABLE,
    icon: 'lightning',
    leadsOn: true,
    offer: (item) => isOwn(item) && { text: localize('panel.applyitem.button') },
  },
  {
    event: UIItemActionEvent.ADD_SWAP,
    icon: 'swap',
    leadsOn: true,
    // Has no condition, because an empty place can be filled and a taken one swapped. The text
    // tells which of the two it is.
    offer: (item) => ({ text: getFillText(item) }),
  },
  {
    event: UIItemActionEvent.SEND_TO_TRANSFERS,
    icon: 'tray-arrow-up',
    offer: (item, situation) => isOwn(item) && offerTransferList(item, situation),
  },
  {
    event: UIItemActionEvent.SEARCH_SLOT_ON_MARKET,
    icon: 'magnifying-glass',
    leadsOn: true,
    // Looks for someone who fits the place, so it is offered for an empty place too.
    // SEARCH_ON_MARKET below looks for the item itself and needs a valid one.
    offer: () => hasMarket() && { text: localize('infopanel.button.searchslot') },
  },
  {
    event: UIItemActionEvent.SEARCH_ON_MARKET,
    icon: 'chart-line-up',
    leadsOn: true,
    offer: (item) => item.isValid() && hasMarket() && { text: localize('infopanel.label.findallitems') },
  },
  {
    event: UIItemActionEvent.REMOVE_EVO_UPGRADE,
    icon: 'arrow-counter-clockwise',
    // Two conditions must hold: the item allows it and the feature is switched on. An evolution
    // still running is cancelled, a finished one has its upgrades removed.
    offer: (item) =>
      item.canRemoveEvolution() &&
      services.Configuration.checkFeatureEnabled(EVO_REMOVAL_ENABLED) && {
        text: item.isEvolutionInProgress()
          ? localize('academy.button.cancelevolution')
          : localize('academy.button.removeupgrades'),
      },
  },
  {
    event: UIItemActionEvent.REMOVE_FROM_SQUAD,
    icon: 'shield',
    // A planned player is just taken out of the squad; an owned one goes back to the club, and the
    // text says so.
    offer: (item) =>
      item.isValid() && {
        text: item.concept ? localize('infopanel.button.removefromsquad') : localize('infopanel.label.storeInClub'),
      },
  },
  {
    event: UIItemActionEvent.DISCARD,
    icon: 'coins',
    // Not offered while the item is enrolled in the academy. The value is what the sale brings,
    // shown with the text.
    offer: (item) =>
      isOwn(item) &&
      !item.isEnrolledInAcademy() && { text: localize('infopanel.label.quickSell'), value: item.discardValue },
  },
];

/** Nobody owns a team of the week: its players can only be looked at. */
export const previewEvents: readonly UIItemActionEvent[] = [
  UIItemActionEvent.BIO,
  UIItemActionEvent.APPLY_MANAGER_PRESET,
  UIItemActionEvent.SEARCH_ON_MARKET,
];
