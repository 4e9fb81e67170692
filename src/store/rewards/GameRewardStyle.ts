/*
 * Names the style classes for kinds of reward; the strings have to match the style sheet's
 * selectors, so changing one here alone loses the styling.
 */
import { textEnum, type EnumValue } from '../../core/base/enums.ts';

/** The style classes that draw a reward by its kind. */
export const GameRewardStyle = textEnum({
  REWARD: 'reward',
  COIN: 'coin-reward',
  CLUB_COIN: 'club_coin-reward',
  XP: 'xp-reward',
  PACK_REWARD: 'pack-reward',
  CHAMPION_POINTS: 'champions_qualification_points-reward',
  ITEM_REWARD: 'item-reward',
  META_ITEM_REWARD: 'meta_item-reward',
  TOKEN_REWARD: 'token-reward',
  EVENT_TOKEN: 'event_token-reward',
  COIN_BOOST: 'coin_boost-reward',
  CHAMPION_STAGE_ENTRY: 'champions-stage-entry-reward',
  TITLE: 'reward-title',
});
/**
 * Shares the constant's name, so one import serves as both value and type.
 */
export type GameRewardStyle = EnumValue<typeof GameRewardStyle>;
