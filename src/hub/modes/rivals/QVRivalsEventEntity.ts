import { RivalsStageType } from '../../../backend/wire/modes.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { getNearestSecond } from '../../../core/utils/seconds.ts';
import type { QVRivalsEventEliteTierEntity, RivalsEliteTierRecord } from './QVRivalsEventEliteTierEntity.ts';
import type { QVRivalsEventStageEntity, RivalsStageRecord } from './QVRivalsEventStageEntity.ts';

interface DivisionValues {
  readonly divisionId: number;
  readonly divisionType: number | string;
  readonly localizedName: string;
  readonly nextDivisionLocalizedName: string;
  readonly championsPointsWin: number;
  readonly championsPointsDraw: number;
  readonly championsPointsLoss: number;
}

interface DivisionRecord extends DivisionValues {
  readonly stages?: readonly RivalsStageRecord[];
}

export interface RivalsDivision extends DivisionValues {
  readonly stages: readonly QVRivalsEventStageEntity[];
}

/** Times are whole seconds since the epoch. */
interface RivalsSeason {
  readonly endTime: number;
  /** When the weekly prizes are given, in order. */
  readonly rewardTimeStamps: readonly number[];
  /** How many stages a win brings during a streak. */
  readonly winStreakNumStages: number;
}

interface RivalsUser {
  readonly stageId?: number;
  weeklyPrizeAvailable?: boolean;
  readonly winStreak?: boolean | number;
}

export interface RivalsEventRecord {
  readonly currentTime: number;
  readonly numDivisions: number;
  readonly nextLBRefreshTimeStamp: number;
  readonly division: DivisionRecord;
  readonly season: RivalsSeason;
  readonly user?: Readonly<RivalsUser>;
  /** Only in the highest division. */
  readonly tiers?: readonly RivalsEliteTierRecord[];
  readonly championsStageLevel?: number;
  readonly seasonEndDetails?: unknown;
}

/** The rivals season, with the division in which the user plays. */
export class QVRivalsEventEntity extends KXObject {
  readonly currentTime: number;
  readonly numDivisions: number;
  readonly nextLBRefreshTimeStamp: number;
  readonly season: RivalsSeason;
  readonly championsStageLevel: number | undefined;
  readonly seasonEndDetails: unknown;
  readonly user: RivalsUser;

  constructor(
    record: RivalsEventRecord,
    readonly division: RivalsDivision,
    readonly tiers?: readonly QVRivalsEventEliteTierEntity[],
  ) {
    super();
    this.currentTime = record.currentTime;
    this.numDivisions = record.numDivisions;
    this.nextLBRefreshTimeStamp = record.nextLBRefreshTimeStamp;
    this.season = record.season;
    this.championsStageLevel = record.championsStageLevel || undefined;
    this.seasonEndDetails = record.seasonEndDetails;
    this.user = { ...record.user };
  }

  hasOutStandingRewards(): boolean {
    return this.isWeeklyPrizeAvailable();
  }

  isWeeklyPrizeAvailable(): boolean {
    return this.user.weeklyPrizeAvailable ?? false;
  }

  setWeeklyPrizeClaimed(): void {
    this.user.weeklyPrizeAvailable = false;
  }

  /** Whether the user plays in a division at all. */
  isFeatureAccessible(): boolean {
    return (this.user.stageId ?? 0) > 0;
  }

  /** The last stage with rewards that the user has reached. */
  getUserCurrentRank(): QVRivalsEventStageEntity | undefined {
    const { stageId = 0 } = this.user;
    return this.division.stages.findLast(({ id, type }) => type === RivalsStageType.REWARD && id <= stageId);
  }

  getWinStreak(): number {
    return this.user.winStreak ? this.season.winStreakNumStages : 0;
  }

  /** Seconds until the next weekly prize; 0 after the last one. */
  getDivisionTimeRemaining(): number {
    const now = getNearestSecond();
    return (this.season.rewardTimeStamps.find((time) => time > now) ?? now) - now;
  }

  /** In seconds. */
  getSeasonTimeRemaining(): number {
    return Math.max(0, this.season.endTime - getNearestSecond());
  }
}
