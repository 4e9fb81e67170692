import { aboutItems } from '../../cards/aboutItems.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services, utils } from '../../registries.ts';
import { confirm } from '../../ui/popups/messages.ts';

/** Asks before an item is sold to the game. Whoever plays in the active squad would be missed there. */
export function confirmQuickSale(item: QVItemEntity): Promise<boolean> {
  const { Localization, Squad } = services;
  const warning = Squad.isInActiveSquad(item)
    ? Localization.localize('infopanel.label.inActiveSquad', [], { gender: item.gender })
    : '';
  const subject = { ...aboutItems([item], item.discardValue), warning };
  return confirm(utils.PopupManager.Confirmations.CONFIRM_DISCARD, subject);
}
