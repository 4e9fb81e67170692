import { EventTokenNotificationState, EventTokenRefreshPeriod } from '../constants/eventTokenEnums.ts';

const periodNames = new Map<number, string>([
  [EventTokenRefreshPeriod.DAILY, 'eventToken.period.daily'],
  [EventTokenRefreshPeriod.THREE_DAY, 'eventToken.period.threeDay'],
  [EventTokenRefreshPeriod.WEEKLY, 'eventToken.period.weekly'],
  [EventTokenRefreshPeriod.TWO_WEEK, 'eventToken.period.twoWeek'],
]);

interface TokenReward {
  readonly isEventToken: boolean;
  readonly isEventTokenConsumable: boolean;
}

/** Event tokens: the currencies of limited events. */
export class QVEventTokenUtils {
  /** Whether a currency is one of EVENT_TOKEN_1 to EVENT_TOKEN_50. */
  static isEventTokenCurrency(name: string): boolean {
    return /^EVENT_TOKEN_([1-9]|[1-4]\d|50)$/.test(name);
  }

  /** Whether a kind of reward is one of event_token_1 to event_token_50. */
  static isEventTokenRewardType(type: string): boolean {
    return /^event_token_([1-9]|[1-4]\d|50)$/.test(type);
  }

  /** The currency that a kind of reward grants; none for a kind that is no event token. */
  static rewardTypeToCurrencyName(type: string): string | undefined {
    return this.isEventTokenRewardType(type) ? type.toUpperCase() : undefined;
  }

  /** Whether any of the rewards is an event token, or an item that becomes one when it is redeemed. */
  static hasEventTokenReward(rewards: readonly TokenReward[]): boolean {
    return rewards.some(({ isEventToken, isEventTokenConsumable }) => isEventToken || isEventTokenConsumable);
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
