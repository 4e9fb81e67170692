import { textEnum, type EnumValue } from '../../core/base/enums.ts';

// Values that the identity platform sends with an account.

/** The age group that the access token names. */
export const AgeGroup = textEnum({
  ADULT: 'ADULT',
  TEEN: 'TEEN',
  CHILD: 'CHILD',
  UNKNOWN: 'UNKNOWN',
});
export type AgeGroup = EnumValue<typeof AgeGroup>;

export const EntitlementStatus = textEnum({ ACTIVE: 'ACTIVE', DISABLED: 'DISABLED' });
export type EntitlementStatus = EnumValue<typeof EntitlementStatus>;

export const EntitlementTag = textEnum({
  JW_CLUB_MEMBER_YEAR_1: 'JW_CLUB_MEMBER_YEAR_1',
  JW_CLUB_MEMBER_YEAR_2: 'JW_CLUB_MEMBER_YEAR_2',
  JW_CLUB_MEMBER_YEAR_3: 'JW_CLUB_MEMBER_YEAR_3',
  JW_FOUNDER: 'JW_FOUNDER',
});
export type EntitlementTag = EnumValue<typeof EntitlementTag>;
