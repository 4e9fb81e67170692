import { VorthalTierType } from '../../../backend/wire/modes.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import type { QVVorthalEventTierEntity, VorthalTierRecord } from './QVVorthalEventTierEntity.ts';

/** Times are whole seconds since the epoch. */
export interface VorthalEventRecord {
  readonly vrtmEventId: number;
  readonly currentTime: number;
  readonly startTime: number;
  readonly endTime: number;
  readonly gamesPlayed: number;
  readonly maxRegularGames: number;
  readonly score: number;
  readonly rank: number;
  readonly isPrizeAvailable: boolean;
  readonly userTierLevel: number;
  readonly prizeTiers?: readonly VorthalTierRecord[];
}

const NO_TIER = -1;

/** Whoever has points but neither a tier nor a rank has left the tiers for points behind. */
function findTierLevel({ userTierLevel, score, rank }: VorthalEventRecord, tiers: QVVorthalEventTierEntity[]): number {
  if (userTierLevel !== NO_TIER || score <= 0 || rank !== 0) return userTierLevel;
  const levels = tiers.filter(({ type }) => type === VorthalTierType.POINT_TIERS).map(({ level }) => level);
  return levels.length > 0 ? Math.min(...levels) : NO_TIER;
}

/** An event of the offline squad matches, with how far the user is. */
export class QVVorthalEventEntity extends KXObject {
  readonly id: number;
  readonly currentTime: number;
  readonly startTime: number;
  readonly endTime: number;
  readonly gamesPlayed: number;
  readonly maxRegularGames: number;
  readonly score: number;
  /** 0 for none. */
  readonly rank: number;
  readonly isPrizeAvailable: boolean;
  /** -1 for none. */
  readonly userCurrentTierLevel: number;

  constructor(
    record: VorthalEventRecord,
    /** Screens may bring them into another order. */
    readonly prizeTiers: QVVorthalEventTierEntity[],
  ) {
    super();
    this.id = record.vrtmEventId;
    this.currentTime = record.currentTime;
    this.startTime = record.startTime;
    this.endTime = record.endTime;
    this.gamesPlayed = record.gamesPlayed;
    this.maxRegularGames = record.maxRegularGames;
    this.score = record.score;
    this.rank = record.rank;
    this.isPrizeAvailable = record.isPrizeAvailable;
    this.userCurrentTierLevel = findTierLevel(record, prizeTiers);
  }

  isRanked(): boolean {
    return this.rank > 0;
  }

  hasOutStandingRewards(): boolean {
    return this.isPrizeAvailable;
  }

  hasProgression(): boolean {
    return this.userCurrentTierLevel >= 0 || this.isRanked();
  }
}
