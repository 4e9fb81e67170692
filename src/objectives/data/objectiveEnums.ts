import { numericEnum, textEnum, type EnumValue } from '../../core/base/enums.ts';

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

export const ObjectiveSubGroupType = numericEnum({
  NONE: 0,
  STADIUM: 1,
  SOCIAL: 2,
  LGM: 3,
  ELGM: 4,
  ONBOARDING_RETURNING: 5,
  ONBOARDING_NONRETURNING: 6,
});
export type ObjectiveSubGroupType = EnumValue<typeof ObjectiveSubGroupType>;

/** What the time makes of a group. */
export const ObjectiveGroupDisplayState = numericEnum({
  SCHEDULED: 0,
  /** It is announced, but has not started. */
  COMING_SOON: 1,
  ACTIVE: 2,
  /** It is over, and its reward can still be claimed. */
  CLAIM_WINDOW: 3,
  EXPIRED: 4,
});
export type ObjectiveGroupDisplayState = EnumValue<typeof ObjectiveGroupDisplayState>;

/** Whose rewards were claimed after their end. */
export const ObjectiveCampaignType = textEnum({ SEASON: 'season', LEARNING: 'learning' });
export type ObjectiveCampaignType = EnumValue<typeof ObjectiveCampaignType>;
