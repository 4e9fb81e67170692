import { EventTokenNotificationState, EventTokenRefreshPeriod } from '../constants/eventTokenEnums.ts';

const periodNames = new Map<number, string>([
  [EventTokenRefreshPeriod.DAILY, 'eventToken.period.daily'],
  [EventTokenRefreshPeriod.THREE_DAY, 'eventToken.period.threeDay'],
  [EventTokenRefreshPeriod.WEEKLY, 'eventToken.period.weekly'],
  [EventTokenRefreshPeriod.TWO_WEEK, 'eventToken.period.twoWeek'],
]);

/** Event tokens: the currencies of limited events. */
export class QVEventTokenUtils {
  /** Whether a currency is one of EVENT_TOKEN_1 to EVENT_TOKEN_50. */
  static isEventTokenCurrency(name: string): boolean {
    return /^EVENT_TOKEN_([1-9]|[1-4]\d|50)$/.test(name);
  }

  static getNotificationState(earnedBefore: number, earnedNow: number, limit: number): EventTokenNotificationState {
    if (limit <= earnedBefore) return EventTokenNotificationState.LIMIT_EXCEEDED;
    if (limit <= earnedNow) return EventTokenNotificationState.LIMIT_REACHED;
    return EventTokenNotificationState.LIMIT_NOT_REACHED;
  }

  /** The text key of a period's name; empty for a period without one. */
  static getRefreshPeriodLocKey(period: EventTokenRefreshPeriod): string {
    return periodNames.get(period) ?? '';
  }
}
