import { KXObject } from '../core/base/KXObject.ts';
import { MS_PER_SECOND, SECONDS_PER_WEEK } from '../core/constants/appConstants.ts';
import { QVPlayerHealthEntity } from './QVPlayerHealthEntity.ts';
import { QVPlayerHealthStatEntity } from './QVPlayerHealthStatEntity.ts';

/** A weekly count as the back end sends it. Times are milliseconds since the epoch. */
export interface PlayStatRecord {
  readonly id: string;
  readonly current?: number | null;
  /** The sum of the finished weeks, and their number. */
  readonly previous?: number | null;
  readonly total?: number | null;
  readonly nextRolloverTime?: number | null;
  readonly limit?: number | null;
}

export interface PlayStatsAnswer {
  readonly playerHealthStats?: readonly PlayStatRecord[];
  readonly userOptIn?: boolean | number;
  readonly crtServerTime?: number;
}

const WEEK = SECONDS_PER_WEEK * MS_PER_SECOND;

/** Makes the record of play and spending from the back end's answer. */
export class QVPlayerHealthEntityFactory extends KXObject {
  createPlayTimeEntity({
    playerHealthStats = [],
    userOptIn,
    crtServerTime = 0,
  }: PlayStatsAnswer): QVPlayerHealthEntity {
    const stats = playerHealthStats.map((stat) => this.createPlayTimeStatEntity(stat, crtServerTime));
    return new QVPlayerHealthEntity(stats, userOptIn === true || userOptIn === 1);
  }

  /**
   * The back end closes a week only when something is counted after it. When that is still to come, the week counts as
   * finished here, and those that went by since as weeks with nothing in them.
   */
  createPlayTimeStatEntity(stat: PlayStatRecord, serverTime: number): QVPlayerHealthStatEntity {
    const current = stat.current ?? 0;
    const previous = stat.previous ?? 0;
    const total = stat.total ?? 0;
    const weekEnd = stat.nextRolloverTime ?? 0;
    const isOver = weekEnd > 0 && weekEnd < serverTime;
    return new QVPlayerHealthStatEntity({
      id: stat.id,
      currentPeriodValue: isOver ? 0 : current,
      previousPeriodsValue: isOver ? previous + current : previous,
      totalRolloverPeriods: isOver ? total + Math.ceil((serverTime - weekEnd) / WEEK) : total,
      limit: stat.limit,
      nextRolloverTime: weekEnd,
    });
  }
}
