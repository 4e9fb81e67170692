import { KXObject } from '../core/base/KXObject.ts';
import { ValueUtils } from '../core/utils/ValueUtils.ts';

interface PlayerHealthStat {
  readonly id: string;
  readonly currentPeriodValue?: number | null;
  readonly previousPeriodsValue?: number | null;
  readonly limit?: number | null;
  readonly totalRolloverPeriods?: number | null;
  readonly nextRolloverTime?: number | null;
}

function toNumber(value: unknown, fallback = 0): number {
  return ValueUtils.isNumber(value) ? value : fallback;
}

/** By how many per cent a week differs from the average; 0 while there is no average. */
export function comparePercent(current: number, average: number): number {
  return average > 0 ? Math.round(100 * (current / average - 1)) : 0;
}

/** One weekly count of play or spending: seconds, packs, points or matches. */
export class QVPlayerHealthStatEntity extends KXObject {
  static readonly DEFAULT_LIMIT = -1;
  /** The highest limit that the user can set. */
  static readonly MAXIMUM_LIMIT = 99999;

  readonly id: string;
  currentPeriodValue: number;
  /** The sum of all finished weeks, and their number. */
  readonly previousPeriodsValue: number;
  readonly totalRolloverPeriods: number;
  /** The user's own; `DEFAULT_LIMIT` for none. */
  limit: number;
  /** When the current week ends, in milliseconds since the epoch. */
  readonly nextRolloverTime: number;

  constructor(stat: PlayerHealthStat) {
    super();
    this.id = stat.id;
    this.currentPeriodValue = toNumber(stat.currentPeriodValue);
    this.previousPeriodsValue = toNumber(stat.previousPeriodsValue);
    this.totalRolloverPeriods = toNumber(stat.totalRolloverPeriods);
    this.limit = toNumber(stat.limit, QVPlayerHealthStatEntity.DEFAULT_LIMIT);
    this.nextRolloverTime = toNumber(stat.nextRolloverTime);
  }

  get weeklyAverage(): number {
    return this.totalRolloverPeriods > 0 ? Math.round(this.previousPeriodsValue / this.totalRolloverPeriods) : 0;
  }

  get percentChange(): number {
    return comparePercent(this.currentPeriodValue, this.weeklyAverage);
  }

  isLimitReached(): boolean {
    return this.limit >= 0 && this.currentPeriodValue >= this.limit;
  }
}
