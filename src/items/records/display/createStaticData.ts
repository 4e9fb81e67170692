/*
 * Maps each item type to the class that reads its texts and picture, and creates an instance on
 * request. The new object knows nothing of the item yet: its values come from the record once
 * parseDynamicItemData is called with both.
 */
import { ItemType } from '../../enums/itemEnums.ts';
import { QVStaticBadgeItemDataDTO } from './QVStaticBadgeItemDataDTO.ts';
import { QVStaticBallItemDataDTO } from './QVStaticBallItemDataDTO.ts';
import { QVStaticHealingItemDataDTO } from './QVStaticHealingItemDataDTO.ts';
import { QVStaticItemDataDTO } from './QVStaticItemDataDTO.ts';
import { QVStaticKitItemDataDTO } from './QVStaticKitItemDataDTO.ts';
import { QVStaticManagerItemDataDTO } from './QVStaticManagerItemDataDTO.ts';
import { QVStaticMiscItemDataDTO } from './QVStaticMiscItemDataDTO.ts';
import { QVStaticPlayerItemDataDTO } from './QVStaticPlayerItemDataDTO.ts';
import { QVStaticStadiumItemDataDTO } from './QVStaticStadiumItemDataDTO.ts';
import { QVStaticTrainingItemDataDTO } from './QVStaticTrainingItemDataDTO.ts';
import { QVStaticVanityItemDataDTO } from './QVStaticVanityItemDataDTO.ts';

/**
 * Typed as a full Record, so a new ItemType doesn't compile until it has a class here. NONE gets
 * the base class, which reads nothing but the amount.
 */
const classes: Readonly<Record<ItemType, new () => QVStaticItemDataDTO>> = {
  [ItemType.NONE]: QVStaticItemDataDTO,
  [ItemType.PLAYER]: QVStaticPlayerItemDataDTO,
  [ItemType.MANAGER]: QVStaticManagerItemDataDTO,
  [ItemType.BADGE]: QVStaticBadgeItemDataDTO,
  [ItemType.KIT]: QVStaticKitItemDataDTO,
  [ItemType.BALL]: QVStaticBallItemDataDTO,
  [ItemType.STADIUM]: QVStaticStadiumItemDataDTO,
  [ItemType.TRAINING]: QVStaticTrainingItemDataDTO,
  [ItemType.HEALTH]: QVStaticHealingItemDataDTO,
  [ItemType.MISC]: QVStaticMiscItemDataDTO,
  [ItemType.VANITY]: QVStaticVanityItemDataDTO,
};

/** The record that a kind of item shows its texts with. */
export function createStaticData(type: ItemType): QVStaticItemDataDTO {
  // Each call makes a new object, as parsing writes one item's values into it.
  return new classes[type]();
}
