import type { KXIterator } from '../../core/base/KXIterator.ts';
import { GrammaticalGender } from '../../core/texts/grammar.ts';
import { PlayerPosition } from '../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVLocalizationUtil } from '../../items/QVLocalizationUtil.ts';
import { services, utils } from '../../registries.ts';
import { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import type { QVSquadSlotEntity } from '../data/records/QVSquadSlotEntity.ts';

const { FIELD_PLAYERS, MANAGER_SLOT_INDEX, SUB_PLAYERS } = QVSquadEntity;

export function isStarter({ index }: QVSquadSlotEntity): boolean {
  return index >= 0 && index < FIELD_PLAYERS;
}

/** The places of a squad in the order in which the user goes through them: from the manager and the attack to the reserves. */
export function listSlots(squad: QVSquadEntity): QVSquadSlotEntity[] {
  const players = [...squad.getFieldPlayers().toReversed(), ...squad.getSubAndReservePlayers()];
  if (squad.isTOTW()) return players.filter((slot) => slot.isValid());
  if (squad.isZDC()) return players.filter(({ index }) => !squad.simpleBrickIndices.includes(index));
  return [squad.getManager(), ...players];
}

/** A squad that has been loaded anew has other records of its places. */
export function renewSlots(slots: KXIterator<QVSquadSlotEntity>, squad: QVSquadEntity): void {
  for (const [position, { index }] of slots.values().entries()) slots.set(squad.getSlot(index), position);
}

export function getSlotName(slot: QVSquadSlotEntity, squad: QVSquadEntity): string {
  const { Localization } = services;
  const { index, item, generalPosition } = slot;
  const gender = item.isValid() ? item.gender : GrammaticalGender.MASCULINE;
  if (isStarter(slot)) return QVLocalizationUtil.positionIdToName(generalPosition, Localization, gender);
  if (squad.isZDC()) return Localization.localize('dock.label.workArea');
  if (index === MANAGER_SLOT_INDEX) return Localization.localize('cards.cardfront.manager', [], { gender });
  return index < FIELD_PLAYERS + SUB_PLAYERS
    ? Localization.localize('dock.label.substitutes')
    : Localization.localize('dock.label.reserves');
}

/** What the button says that puts another item into the place of this one. */
export function getFillText(item: QVItemEntity): string {
  const { Localization } = services;
  const { gender } = item;
  if (item.isManager()) {
    return item.isValid()
      ? Localization.localize('infopanel.label.swapmanager', [], { gender })
      : Localization.localize('infopanel.label.addmanager', [], { gender });
  }
  return item.isValid()
    ? Localization.localize('infopanel.label.swapplayer', [], { gender })
    : Localization.localize('infopanel.label.addplayer', [], { gender });
}

/** One player can't keep the goal. Answers whether that is so here; the user has been told then. */
export function isRefusedInGoal({ generalPosition }: QVSquadSlotEntity, item: QVItemEntity): boolean {
  if (generalPosition !== PlayerPosition.GK || !item.isOrvik()) return false;
  const { PopupManager } = utils;
  PopupManager.showConfirmation(PopupManager.Confirmations.PLAYER_NOT_ELIGIBLE);
  return true;
}
