/*
 * Asks about, sends and reports bulk actions on items. sendToTransferList, storeDuplicates and
 * swapDuplicates decide whether to go on and then hand over to moveItems; quickSell sends its own
 * discard request. Both requests run under the shield, and their response decides which
 * notification follows. A declined question ends the action with neither request nor message.
 */
import { aboutItems } from '../../cards/aboutItems.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { UserSettingsKey } from '../../core/constants/UserSettingsKey.ts';
import { confirm, handleCritical, tell, waitUnderShield } from '../../ui/popups/messages.ts';
import { askOnce } from '../../ui/popups/askOnce.ts';
import { confirmSwap } from '../../itemdetails/popups/confirmSwap.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services, utils } from '../../registries.ts';
import type { QVUnassignedItemStatsDTO } from './QVUnassignedItemStatsDTO.ts';

// What can be done with many new items at once. Each asks where it has to, and tells the user once what has come of it.

type Items = readonly QVItemEntity[];

const { NEGATIVE, NEUTRAL, POSITIVE } = UINotificationType;

/**
 * Endings of the notification keys. The `pile` parameter of moveItems takes its type from these
 * keys, so a further destination needs its text here.
 */
const destinations = { [ItemPile.CLUB]: 'Club', [ItemPile.STORAGE]: 'Storage', [ItemPile.TRANSFER]: 'TradePile' };

export async function moveItems(
  items: Items,
  pile: keyof typeof destinations,
  tradableSwapOnly = false,
): Promise<void> {
  const result = await waitUnderShield(services.Item.move(items, pile, tradableSwapOnly));
  const { success, data } = result;
  // Counts what the response lists, not what was asked for: three ids lead to `allToClub`, one to
  // `oneToClub`, and a success without data to `noneToClub`.
  const count = data?.itemIds.length ?? 0;
  if (success) {
    const amount = count > 1 ? 'all' : count === 1 ? 'one' : 'none';
    tell(NEUTRAL, `notification.item.${amount}To${destinations[pile]}`, [count], { count });
  } else if (!handleCritical(result) && !result.isExplained) {
    // Reached only if handleCritical has not dealt with the failure and the result isn't marked as
    // explained, so the user doesn't get a second message.
    tell(NEGATIVE, 'notification.item.moveFailed');
  }
}

export async function sendToTransferList(items: Items): Promise<void> {
  const { SEND_ALL_TO_TRANSFER_LIST, SEND_TO_TRANSFER_LIST } = utils.PopupManager.Confirmations;
  const question = items.length > 1 ? SEND_ALL_TO_TRANSFER_LIST : SEND_TO_TRANSFER_LIST;
  if (await confirm(question, aboutItems(items))) await moveItems(items, ItemPile.TRANSFER);
}

export async function storeDuplicates(items: Items): Promise<void> {
  const { Localization } = services;
  const isConfirmed = await askOnce(UserSettingsKey.BULK_ACTION_STORE_UNTRADEABLES, {
    title: Localization.localize('bulkaction.confirmpopup.storeuntradeables.title'),
    body: Localization.localize('bulkaction.confirmpopup.storeuntradeables.body', [items.length]),
  });
  if (isConfirmed) await moveItems(items, ItemPile.STORAGE);
}

/** Puts items into the club in place of their copies there, where one of the two can be traded. */
export async function swapDuplicates(items: Items): Promise<void> {
  // An empty list skips the question but still goes through moveItems, which reports the outcome.
  if (items.length === 0 || (await confirmSwap())) await moveItems(items, ItemPile.CLUB, true);
}

export async function quickSell({ entities, count, value }: QVUnassignedItemStatsDTO): Promise<void> {
  const { CONFIRM_DISCARD, CONFIRM_DISCARD_ALL } = utils.PopupManager.Confirmations;
  if (!(await confirm(count > 1 ? CONFIRM_DISCARD_ALL : CONFIRM_DISCARD, aboutItems(entities, value)))) return;
  // The first item decides the wording for the whole list; an empty list counts as `item`.
  const kind = entities[0]?.isDuplicate() ? 'duplicate' : 'item';
  const result = await waitUnderShield(services.Item.discard(entities));
  if (result.success) {
    // Two ids give `allQuickSold`; one id, or a success without data, gives `sold`.
    const amount = (result.data?.itemIds.length ?? 0) > 1 ? 'allQuickSold' : 'sold';
    tell(POSITIVE, `notification.${kind}.${amount}`);
  } else if (!handleCritical(result) && !result.isExplained) {
    tell(NEGATIVE, 'notification.item.quickSellFailed');
  }
}
