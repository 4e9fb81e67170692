import { numericEnum, textEnum, type EnumValue } from '../../core/base/enums.ts';

/** What a reward grants. Beside these there is a kind for each event token, which `QVEventTokenUtils` knows. */
export const RewardType = textEnum({
  COIN: 'coin',
  ITEM: 'item',
  PACK: 'pack',
  XP: 'xp',
  CHAMPION_QUALIFICATION_POINTS: 'champions_qualification_points',
  CHAMPION_STAGE_ENTRY: 'champs2_stage_entry',
});
export type RewardType = EnumValue<typeof RewardType>;

/** The artwork of a pack, by what is in it. */
export const PurchasePackTier = numericEnum({
  GENERIC: 0,
  BRONZE: 1,
  SILVER: 2,
  GOLD: 3,
  SPECIAL: 4,
  STARTER: 6,
  LEGENDS: 8,
  CHAMPION: 11,
  ENCORE: 90,
});
export type PurchasePackTier = EnumValue<typeof PurchasePackTier>;
