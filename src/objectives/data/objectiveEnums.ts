import { numericEnum, type EnumValue } from '../../core/base/enums.ts';

export const ObjectiveGroupStateEnum = numericEnum({
  UNDEFINED: 0,
  IN_PROGRESS: 1,
  /** Its reward waits to be claimed. */
  COMPLETED: 2,
  NOT_REWARDED: 3,
  REWARDED: 4,
  /** The last claim failed; there can be another. */
  REDEEM_FAILURE: 5,
  /** Only on the wire: it means the same as `COMPLETED`. */
  XP_REDEEMED: 8,
});
export type ObjectiveGroupStateEnum = EnumValue<typeof ObjectiveGroupStateEnum>;

export const ObjectiveGroupType = numericEnum({
  INVALID: 0,
  LEARNING: 1,
  DAILY: 2,
  SEASONAL: 3,
  MILESTONE: 4,
  WORLD: 5,
  EXPIRING_MILESTONE: 6,
  GRADUATED_ACCESS: 7,
  EXCLUSIVE: 8,
});
export type ObjectiveGroupType = EnumValue<typeof ObjectiveGroupType>;
