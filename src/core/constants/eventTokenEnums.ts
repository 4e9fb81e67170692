import { numericEnum, type EnumValue } from '../base/enums.ts';

/** The days over which the earnings of an event token count towards its limit. */
export const EventTokenRefreshPeriod = numericEnum({ NO_LIMIT: 0, DAILY: 1, THREE_DAY: 3, WEEKLY: 7, TWO_WEEK: 14 });
export type EventTokenRefreshPeriod = EnumValue<typeof EventTokenRefreshPeriod>;

/** Where an earning leaves the period's limit. */
export const EventTokenNotificationState = numericEnum({ LIMIT_NOT_REACHED: 0, LIMIT_REACHED: 1, LIMIT_EXCEEDED: 2 });
export type EventTokenNotificationState = EnumValue<typeof EventTokenNotificationState>;
