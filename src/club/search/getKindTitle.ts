/*
 * Turns the kind of a list into its localized heading. Vanity sub-types build their key from their
 * number, and other kinds look theirs up in a table.
 */
import { ItemType } from '../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../items/enums/ItemSubType.ts';
import { services } from '../../registries.ts';

/** What a list holds. Two of the sub-types stand for all consumables of their kind. */
export type ItemKind = ItemType | ItemSubType;

/**
 * Types and sub-types share one map, so a list is named alike whether it is described by PLAYER as
 * a type or as a sub-type.
 */
const titleKeys = new Map<ItemKind, string>([
  [ItemType.PLAYER, 'search.filters.players'],
  [ItemSubType.PLAYER, 'search.filters.players'],
  [ItemType.MANAGER, 'search.filters.staff'],
  [ItemSubType.MANAGER, 'search.filters.staff'],
  [ItemType.HEALTH, 'card.title.healing'],
  [ItemSubType.TRAINING_PLAYER_FORMATION_3412, 'navbar.label.managerleague'],
  [ItemSubType.TRAINING_PLAYERSTYLE_GENERAL_1, 'navbar.label.rorodezov'],
  [ItemType.KIT, 'clubtype.kit'],
  [ItemSubType.KIT, 'clubtype.kit'],
  [ItemType.BADGE, 'clubtype.badge'],
  [ItemSubType.BADGE, 'clubtype.badge'],
  [ItemType.BALL, 'clubtype.ball'],
  [ItemSubType.BALL, 'clubtype.ball'],
  [ItemType.STADIUM, 'clubtype.stadium'],
  [ItemSubType.STADIUM, 'clubtype.stadium'],
]);

/** Empty for what no list is made of. */
export function getKindTitle(kind: ItemKind): string {
  const { Localization } = services;
  // The check for a number leaves out kinds that are not numeric. Everything from the base value
  // upwards counts as vanity and does not reach the table.
  if (typeof kind === 'number' && kind >= ItemSubType.VANITY_TIFO_BASE) {
    return Localization.localize(`item.vanity.subtype${kind}`);
  }
  const key = titleKeys.get(kind);
  return key === undefined ? '' : Localization.localize(key);
}
