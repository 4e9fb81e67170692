import { textEnum, type EnumValue } from '../../core/base/enums.ts';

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
