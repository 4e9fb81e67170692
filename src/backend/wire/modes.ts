import { numericEnum, textEnum, type EnumValue } from '../../core/base/enums.ts';
import { AcademyEligibilityType } from './evolutions.ts';
import { playerRequirements } from './playerRequirements.ts';

// How the game-mode back end describes its game modes.

/** What a stage of a rivals division brings. */
export const RivalsStageType = textEnum({ STEP: 'STEP', REWARD: 'REWARD' });
export type RivalsStageType = EnumValue<typeof RivalsStageType>;

/** What reaches a prize tier of the offline squad matches. */
export const VorthalTierType = textEnum({ POINT_TIERS: 'POINT_TIERS', RANK_TIERS: 'RANK_TIERS' });
export type VorthalTierType = EnumValue<typeof VorthalTierType>;

/** What an entry tells of the requirement to which it belongs. */
export const RushEligibilityType = AcademyEligibilityType;
export type RushEligibilityType = AcademyEligibilityType;

/** How a player's figure compares with the required one: at least, at most or just as much. */
export const RushEligibilityScope = numericEnum({ GREATER: 0, LOWER: 1, EXACT: 2 });
export type RushEligibilityScope = EnumValue<typeof RushEligibilityScope>;

/** What a social event can ask of a player. */
export const RushEligibilityAttribute = numericEnum({
  ...playerRequirements,
  /** 1 for players who can't be traded. */
  TRADEABLE_STATE: 55,
  /** 0 for players on loan. */
  LOAN_TYPE: 64,
  START_TIME: 65,
  END_TIME: 66,
});
export type RushEligibilityAttribute = EnumValue<typeof RushEligibilityAttribute>;
