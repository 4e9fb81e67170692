import { numericEnum, textEnum, type EnumValue } from '../../core/base/enums.ts';
import { playerRequirements } from './playerRequirements.ts';

// How the game-mode back end describes player evolutions.

/** What a requirement can ask of a player. */
export const AcademyEligibilityAttribute = numericEnum({
  ...playerRequirements,
  UNTRADEABLE: 55,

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
