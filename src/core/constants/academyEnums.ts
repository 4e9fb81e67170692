/*
 * Holds the fixed values for evolution slots and their objectives as frozen tables. Each table
 * shares its name with the type of its values, so one import serves for both. The numeric tables
 * also give the name for a number.
 */
import { numericEnum, textEnum, type EnumValue } from '../base/enums.ts';

/** The state of an evolution slot. */
export const AcademySlotState = textEnum({
  ACTIVE: 'ACTIVE',
  COMPLETE: 'COMPLETE',
  DISABLED: 'DISABLED',
  DISABLED_WITH_PROGRESS: 'DISABLED_WITH_PROGRESS',
  EXPIRED: 'EXPIRED',
  INACTIVE: 'INACTIVE',
  LOCKED: 'LOCKED',
  NOT_STARTED: 'NOT_STARTED',
  READY_FOR_REDEEM: 'READY_FOR_REDEEM',
  STARTED: 'STARTED',
  STRIPPED: 'STRIPPED',
  UNKNOWN: 'UNKNOWN',
  CANCELED: 'CANCELED',
  CANCELED_QUICK_SOLD: 'CANCELED_QUICK_SOLD',
  ON_COOLDOWN: 'ON_COOLDOWN',
});
export type AcademySlotState = EnumValue<typeof AcademySlotState>;

/**
 * A finished objective is `COMPLETED`, a finished slot `COMPLETE`; the two texts don't match each
 * other.
 */
export const AcademyObjectiveState = textEnum({
  NOT_STARTED: 'NOT_STARTED',
  IN_PROGRESS: 'IN_PROGRESS',
  COMPLETED: 'COMPLETED',
});
export type AcademyObjectiveState = EnumValue<typeof AcademyObjectiveState>;

/** The back end's code is the star count less one. */
export const AcademySkillMoveStarRating = numericEnum({
  STAR_RATING_1: 0,
  STAR_RATING_2: 1,
  STAR_RATING_3: 2,
  STAR_RATING_4: 3,
  STAR_RATING_5: 4,
});
/**
 * The lowest rating is 0, so a truth test would take it for a missing one. The value 3 means four
 * stars.
 */
export type AcademySkillMoveStarRating = EnumValue<typeof AcademySkillMoveStarRating>;

/** Which players a slot accepts. */
export const AcademySlotExclusivityType = numericEnum({ NONE: 0, GOALKEEPER: 1, OUTFIELD: 2 });
export type AcademySlotExclusivityType = EnumValue<typeof AcademySlotExclusivityType>;
