import { numericEnum, textEnum, type EnumValue } from '../../core/base/enums.ts';

// How the game-mode back end describes its game modes.

/** What a stage of a rivals division brings. */
export const RivalsStageType = textEnum({ STEP: 'STEP', REWARD: 'REWARD' });
export type RivalsStageType = EnumValue<typeof RivalsStageType>;

/** What reaches a prize tier of the offline squad matches. */
export const VorthalTierType = textEnum({ POINT_TIERS: 'POINT_TIERS', RANK_TIERS: 'RANK_TIERS' });
export type VorthalTierType = EnumValue<typeof VorthalTierType>;

/** What an entry tells of the requirement to which it belongs. */
export const RushEligibilityType = numericEnum({
  SCOPE: 13,
  ACADEMY_PLAYER_SLOTTING: 40,
  PLAYER_ATTRIBUTE: 41,
  ADDITIONAL_TARGET_VALUE: 42,
});
export type RushEligibilityType = EnumValue<typeof RushEligibilityType>;

/** How a player's figure compares with the required one: at least, at most or just as much. */
export const RushEligibilityScope = numericEnum({ GREATER: 0, LOWER: 1, EXACT: 2 });
export type RushEligibilityScope = EnumValue<typeof RushEligibilityScope>;

/** What a social event can ask of a player. */
export const RushEligibilityAttribute = numericEnum({
  NONE: 0,
  OVR: 1,

  // On the card
  PACE: 2,
  SHOOTING: 3,
  PASSING: 4,
  DRIBBLING_MAIN: 5,
  DEFENSE: 6,
  PHYSICALITY: 7,

  ACCELERATION: 8,
  SPRINT_SPEED: 9,
  AGILITY: 10,
  BALANCE: 11,
  JUMPING: 12,
  STAMINA: 13,
  STRENGTH: 14,
  REACTIONS: 15,
  AGGRESSION: 16,
  COMPOSURE: 17,
  INTERCEPTIONS: 18,
  POSITIONING: 19,
  VISION: 20,
  BALL_CONTROL: 21,
  CROSSING: 22,
  DRIBBLING_SUB: 23,
  FINISHING: 24,
  FK_ACC: 25,
  HEADING_ACC: 26,
  LONG_PASSING: 27,
  SHORT_PASSING: 28,
  DEF_AWARENESS: 29,
  SHOT_POWER: 30,
  LONG_SHOTS: 31,
  STANDING_TACKLE: 32,
  SLIDING_TACKLE: 33,
  VOLLEYS: 34,
  CURVE: 35,
  PENALTIES: 36,

  WEAK_FOOT: 37,
  /** Counted from 0. */
  SKILL_MOVES: 38,
  ATTACK_WORK_RATE: 39,
  DEFENSIVE_WORK_RATE: 40,

  // One of the given ones or, negated, none of them
  DEFINITION_ID: 41,
  NATION: 42,
  CLUB: 43,
  LEAGUE: 44,
  RARITY: 45,
  RARITY_NEGATED: 46,
  POSITION: 47,
  POSITION_NEGATED: 48,

  POSSIBLE_POSITIONS_COUNT: 49,
  BASE_TRAITS_COUNT: 50,
  ICON_TRAITS_COUNT: 51,
  TOTAL_TRAITS_COUNT: 52,
  BASE_TRAIT_PRESENT: 53,
  ICON_TRAIT_PRESENT: 54,
  /** 1 for players who can't be traded. */
  TRADEABLE_STATE: 55,

  PLAYER_ROLE_PLUS_PRESENT: 56,
  PLAYER_ROLE_PLUSPLUS_PRESENT: 57,
  PLAYER_ROLE_PLUS_COUNT: 58,
  PLAYER_ROLE_PLUSPLUS_COUNT: 59,
  PLAYER_ROLE_PLUS_OR_PLUSPLUS_TOTAL_COUNT: 60,

  DEFINITION_ID_NEGATED: 61,
  RARITY_GROUP: 62,
  RARITY_GROUP_NEGATED: 63,
  /** 0 for players on loan. */
  LOAN_TYPE: 64,
  START_TIME: 65,
  END_TIME: 66,
});
export type RushEligibilityAttribute = EnumValue<typeof RushEligibilityAttribute>;
