import { numericEnum, textEnum, type EnumValue } from '../../core/base/enums.ts';

// How the game-mode back end describes player evolutions.

/** What a requirement can ask of a player. */
export const AcademyEligibilityAttribute = numericEnum({
  NONE: 0,
  OVR: 1,

  // On the card of an outfield player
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
  SKILL_MOVES: 38,
  ATTACK_WORK_RATE: 39,
  DEFENSIVE_WORK_RATE: 40,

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
  UNTRADEABLE: 55,

  PLAYER_ROLE_PLUS_PRESENT: 56,
  PLAYER_ROLE_PLUSPLUS_PRESENT: 57,
  PLAYER_ROLE_PLUS_COUNT: 58,
  PLAYER_ROLE_PLUSPLUS_COUNT: 59,
  PLAYER_ROLE_PLUS_OR_PLUSPLUS_TOTAL_COUNT: 60,

  DEFINITION_ID_NEGATED: 61,
  RARITY_GROUP: 62,
  RARITY_GROUP_NEGATED: 63,

  // On the card of a goalkeeper
  DIVING: 68,
  HANDLING: 69,
  KICKING: 70,
  GK_POSITIONING: 71,
  REFLEXES: 72,
  SPEED: 73,

  GK_DIVING: 74,
  GK_HANDLING: 75,
  GK_KICKING: 76,
  GK_POSITIONING_SUB: 77,
  GK_REFLEXES: 78,

  BIRTHDATE: 79,
});
export type AcademyEligibilityAttribute = EnumValue<typeof AcademyEligibilityAttribute>;

/** How a player's figure compares with the wanted one. Squad challenges number the first three alike and share the texts. */
export const AcademyEligibilityScope = numericEnum({ MIN: 0, MAX: 1, EXACT: 2, BETWEEN: 3 });
export type AcademyEligibilityScope = EnumValue<typeof AcademyEligibilityScope>;

/** What the value of one row of a requirement stands for. */
export const AcademyEligibilityType = numericEnum({
  /** An `AcademyEligibilityScope`. */
  SCOPE: 13,
  /** What is asked for. */
  ACADEMY_PLAYER_SLOTTING: 40,
  /** An `AcademyEligibilityAttribute`. */
  PLAYER_ATTRIBUTE: 41,
  /** What else is asked for. */
  ADDITIONAL_TARGET_VALUE: 42,
});
export type AcademyEligibilityType = EnumValue<typeof AcademyEligibilityType>;

export const AcademySlotLevelState = textEnum({
  NOT_STARTED: 'NOT_STARTED',
  IN_PROGRESS: 'IN_PROGRESS',
  /** Its upgrades have been claimed. */
  COMPLETED: 'COMPLETED',
});
export type AcademySlotLevelState = EnumValue<typeof AcademySlotLevelState>;
