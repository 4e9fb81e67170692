import { numericEnum, textEnum, type EnumValue } from '../../core/base/enums.ts';

// How the game-mode back end describes squad challenges.

/** What a requirement is about; the values of its rows say how much, or which. */
export const ZDCEligibilityKey = numericEnum({
  /** In half stars. */
  TEAM_STAR_RATING: 0,
  /** For how many players a condition has to hold. */
  PLAYER_COUNT: 2,
  PLAYER_QUALITY: 3,
  // How many players have one nation, league or club in common
  SAME_NATION_COUNT: 4,
  SAME_LEAGUE_COUNT: 5,
  SAME_CLUB_COUNT: 6,
  // How many different ones there are
  NATION_COUNT: 7,
  LEAGUE_COUNT: 8,
  CLUB_COUNT: 9,
  // Which ones players have to come from
  NATION_ID: 10,
  LEAGUE_ID: 11,
  CLUB_ID: 12,
  /** A `ZDCEligibilityScope`. */
  SCOPE: 13,
  LEGEND_COUNT: 15,
  NUM_TROPHY_REQUIRED: 16,
  /** Card tiers. */
  PLAYER_LEVEL: 17,
  PLAYER_RARITY: 18,
  TEAM_RATING: 19,
  /** For how many players all conditions of the requirement have to hold. */
  PLAYER_COUNT_COMBINED: 21,
  PLAYER_RARITY_GROUP: 25,
  PLAYER_MIN_OVR: 26,
  PLAYER_EXACT_OVR: 27,
  PLAYER_MAX_OVR: 28,
  FIRST_OWNER_PLAYERS_COUNT: 30,
  /** 0 for players who can be traded, 1 for the others. */
  PLAYER_TRADABILITY: 33,
  CHEMISTRY_POINTS: 35,
  ALL_PLAYERS_CHEMISTRY_POINTS: 36,
  // An attribute that players need, and how much of it
  ACADEMY_PLAYER_SLOTTING: 40,
  PLAYER_ATTRIBUTE: 41,
  ADDITIONAL_TARGET_VALUE: 42,
  /** 0 for players whom no evolution has made better. */
  STATUS_IN_EVOLUTIONS: 56,
});
export type ZDCEligibilityKey = EnumValue<typeof ZDCEligibilityKey>;

/** How a squad's number compares with the required one: at least, at most or just as much. */
export const ZDCEligibilityScope = numericEnum({ GREATER: 0, LOWER: 1, EXACT: 2 });
export type ZDCEligibilityScope = EnumValue<typeof ZDCEligibilityScope>;

export const ZDCEligibilityQualityType = numericEnum({ BRONZE: 1, SILVER: 2, GOLD: 3 });
export type ZDCEligibilityQualityType = EnumValue<typeof ZDCEligibilityQualityType>;

/** Whether a squad has to meet all requirements or one of them. */
export const ZDCEligibilityOperation = textEnum({ AND: 'AND', OR: 'OR' });
export type ZDCEligibilityOperation = EnumValue<typeof ZDCEligibilityOperation>;

export const ZDCChallengeStatus = textEnum({
  NOT_STARTED: 'NOT_STARTED',
  IN_PROGRESS: 'IN_PROGRESS',
  COMPLETED: 'COMPLETED',
});
export type ZDCChallengeStatus = EnumValue<typeof ZDCChallengeStatus>;

export const ZDCChallengeType = textEnum({
  OPEN: 'OPEN_CHALLENGE',
  /** Some slots are closed. */
  BRICK: 'BRICK_CHALLENGE',
  /** Some slots hold a card that counts for chemistry. */
  CUSTOM_BRICK: 'CUSTOM_BRICK_CHALLENGE',
  /** It takes players without a squad, and adds up what they are worth to it. */
  ONE_CLICK: 'ONE_CLICK_CHALLENGE',
});
export type ZDCChallengeType = EnumValue<typeof ZDCChallengeType>;

/** How often a set can be completed. A mode that is not listed stands for any number of times. */
export const ZDCRepeatabilityMode = textEnum({
  NON_REPEATABLE: 'NON_REPEATABLE',
  LIMITED: 'LIMITED',
  /** A number of times in each of its periods. */
  REFRESH: 'REFRESH',
});
export type ZDCRepeatabilityMode = EnumValue<typeof ZDCRepeatabilityMode>;
