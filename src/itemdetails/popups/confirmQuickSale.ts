import { aboutItems } from '../../cards/aboutItems.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { repositories, services, utils } from '../../registries.ts';
import { confirm } from '../../ui/popups/messages.ts';

/** Asks before an item is sold to the game. Whoever plays in the active squad would be missed there. */
export function confirmQuickSale(item: QVItemEntity): Promise<boolean> {
  const { Localization, Squad, User } = services;
  const squad = repositories.Squad.getSquadById(User.getPersona()?.id ?? 0, Squad.getActiveSquadId());
  const isMember = squad?.getSlots().some((slot) => slot.item.id === item.id);
  const warning = isMember ? Localization.localize('infopanel.label.inActiveSquad', [], { gender: item.gender }) : '';
  const subject = { ...aboutItems([item], item.discardValue), warning };
  return confirm(utils.PopupManager.Confirmations.CONFIRM_DISCARD, subject);
}
