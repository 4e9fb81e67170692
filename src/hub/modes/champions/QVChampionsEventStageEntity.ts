/*
 * Holds one stage of the champions event with its prize tiers, and finds the tier that fits a
 * number of points, a level or a reward set. The progress methods build on these lookups: they
 * look for the next tier first and fall back to the first one. The points are passed in by the
 * caller, as a stage knows nothing of the user.
 */
import { KXObject } from '../../../core/base/KXObject.ts';
import type { ChampionsPrizeTierRecord, QVChampionsEventPrizeTiersEntity } from './QVChampionsEventPrizeTiersEntity.ts';

/** Times are whole seconds since the epoch. */
export interface ChampionsStageRecord {
  readonly stageEventId: number;
  readonly stageLevel: number;
  readonly startTime: number;
  readonly endTime: number;
  readonly maxGames: number;
  readonly pointsPerWin: number;
  readonly pointsPerLoss: number;
  readonly championQualificationPointRequirement: number;
  readonly prizeTiers?: readonly ChampionsPrizeTierRecord[];
}

/** A part of the champions event, with prizes of its own. */
export class QVChampionsEventStageEntity extends KXObject {
  readonly stageEventId: number;
  /** From 1. */
  readonly stageLevel: number;
  readonly startTime: number;
  readonly endTime: number;
  readonly maxGames: number;
  readonly pointsPerWin: number;
  readonly pointsPerLoss: number;
  readonly championQualificationPointRequirement: number;

  constructor(
    record: ChampionsStageRecord,
    readonly prizeTiers: readonly QVChampionsEventPrizeTiersEntity[],
  ) {
    super();
    this.stageEventId = record.stageEventId;
    this.stageLevel = record.stageLevel;
    this.startTime = record.startTime;
    this.endTime = record.endTime;
    this.maxGames = record.maxGames;
    this.pointsPerWin = record.pointsPerWin;
    this.pointsPerLoss = record.pointsPerLoss;
    this.championQualificationPointRequirement = record.championQualificationPointRequirement;
  }

  /** The tier that takes the fewest points. */
  getFirstTier(): QVChampionsEventPrizeTiersEntity | undefined {
    // The sorting works on a copy, so prizeTiers keeps its order. Without tiers the result is
    // undefined.
    return this.prizeTiers.toSorted((one, other) => one.tierStart - other.tierStart)[0];
  }

  getPrizeTierByRewardSetId(id: number): QVChampionsEventPrizeTiersEntity | undefined {
    return this.prizeTiers.find(({ rewardSetId }) => rewardSetId === id);
  }

  getCurrentTier(points: number): QVChampionsEventPrizeTiersEntity | undefined {
    // The end is left out so that adjoining tiers don't both match: with 0 to 100 and 100 to 200,
    // 100 points belong to the second. Points outside the tiers give undefined.
    return this.prizeTiers.find(({ tierStart, tierEnd }) => tierStart <= points && points < tierEnd);
  }

  /** In percent. */
  progressTowardFirstTier(points: number): number {
    const firstTier = this.getFirstTier();
    if (!firstTier) return 0;
    // With a first tier from 120, 30 points give 25. If it starts at 0, points from 0 up give 100
    // before anything is divided by zero.
    return points >= firstTier.tierStart ? 100 : (points / firstTier.tierStart) * 100;
  }

  /** How far the points lead through the tier above the given level, in percent. */
  progressTowardTier(level: number, points: number): number {
    const nextTier = this.prizeTiers.find(({ tierLevel }) => tierLevel === level + 1);
    // Above the highest level there is no next tier. The result is then measured against the start
    // of the first tier, which gives 100 for points that have reached it.
    return nextTier ? nextTier.calculateProgress(points) : this.progressTowardFirstTier(points);
  }
}
