/*
 * Turns a back-end record, in which any field may be missing or null, into a read-only token with
 * a default for each gap. The questions about time and limits are answered from those fields and
 * the current second, so the same entity can change from active to inactive without being touched.
 */
import { KXObject } from '../../core/base/KXObject.ts';
import { EventTokenRefreshPeriod } from '../../core/constants/eventTokenEnums.ts';
import { getCurrentSecond } from '../../core/utils/seconds.ts';

/** One event token as the back end defines it. Times are seconds since the epoch. */
export interface EventTokenRecord {
  readonly assetId?: string | null;
  readonly currencyName?: string | null;
  readonly displayName?: string | null;
  readonly maxLimit?: number | null;
  readonly refreshPeriodLimit?: number | null;
  readonly periodEndTime?: number | null;
  readonly primaryToken?: boolean | null;
  readonly refreshPeriod?: EventTokenRefreshPeriod | null;
  readonly startTime?: number | null;
  readonly endTime?: number | null;
  readonly releaseTime?: number | null;
  readonly visible?: boolean | null;
}

/** The currency of a limited event. */
export class QVEventTokenEntity extends KXObject {
  readonly assetId: string;
  readonly currencyName: string;
  /** The text key of the token's name. */
  readonly displayName: string;
  /**
   * How many tokens the user can hold; QVEventTokenService.getRoom reads 0 as no such cap.
   */
  readonly limitInventory: number;
  /** How many tokens can be earned in one period. */
  readonly limitRefreshPeriod: number;
  /**
   * Missing becomes 0, which the service takes for a period that has ended, so nothing counts as
   * earned in it.
   */
  readonly periodEndTime: number;
  /** Whether the currency bar shows this token. */
  readonly primaryToken: boolean;
  readonly refreshPeriod: EventTokenRefreshPeriod;
  readonly timeStart: number;
  readonly timeEnd: number;
  readonly timeRelease: number;
  readonly visible: boolean;

  constructor(record: EventTokenRecord) {
    super();
    this.assetId = record.assetId ?? '';
    this.currencyName = record.currencyName ?? '';
    this.displayName = record.displayName ?? '';
    this.limitInventory = record.maxLimit ?? 0;
    this.limitRefreshPeriod = record.refreshPeriodLimit ?? 0;
    this.periodEndTime = record.periodEndTime ?? 0;
    this.primaryToken = record.primaryToken ?? false;
    this.refreshPeriod = record.refreshPeriod ?? EventTokenRefreshPeriod.NO_LIMIT;
    this.timeStart = record.startTime ?? 0;
    // Without an end time the token is never active, as no present second lies before 0.
    this.timeEnd = record.endTime ?? 0;
    this.timeRelease = record.releaseTime ?? 0;
    this.visible = record.visible ?? false;
  }

  /**
   * The start belongs to the span and the end doesn't: from 100 to 200, the token is active at 100
   * and 199 but not at 200.
   */
  isActive(): boolean {
    const now = getCurrentSecond();
    return this.timeStart <= now && now < this.timeEnd;
  }

  isActiveAndVisible(): boolean {
    return this.visible && this.isActive();
  }

  /**
   * Both parts are needed: a period with a limit of 0 counts as unlimited, and so does a limit
   * without a period.
   */
  hasLimit(): boolean {
    return this.refreshPeriod !== EventTokenRefreshPeriod.NO_LIMIT && this.limitRefreshPeriod > 0;
  }
}
