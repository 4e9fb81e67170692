/*
 * Describes one prize tier of a stage by its range of points and the reward set it pays. The range
 * also serves to work out how far a number of points leads through the tier.
 */
import { KXObject } from '../../../core/base/KXObject.ts';
import type { PrizeRecord } from '../../../items/rewards/QVRewardFactory.ts';
import type { QVRewardSetEntity } from '../../../items/rewards/QVRewardSetEntity.ts';

export interface ChampionsPrizeTierRecord {
  readonly awardSetId: number;
  readonly competitionId: number;
  readonly tierStart: number;
  readonly tierEnd: number;
  readonly tierLevel: number;
  readonly tierType: number | string;
  readonly awards?: readonly PrizeRecord[];
}

/** What a stage pays for points from `tierStart` up to, but not including, `tierEnd`. */
export class QVChampionsEventPrizeTiersEntity extends KXObject {
  readonly rewardSetId: number;
  readonly competitionId: number;
  readonly tierStart: number;
  readonly tierEnd: number;
  readonly tierLevel: number;
  readonly tierType: number | string;

  constructor(
    record: ChampionsPrizeTierRecord,
    readonly eventRewardSet: QVRewardSetEntity,
  ) {
    super();
    this.rewardSetId = record.awardSetId;
    this.competitionId = record.competitionId;
    this.tierStart = record.tierStart;
    this.tierEnd = record.tierEnd;
    this.tierLevel = record.tierLevel;
    this.tierType = record.tierType;
  }

  /**
   * The width of the tier, by which calculateProgress divides. The minimum of 1 keeps a tier with
   * equal start and end from giving 0 / 0.
   */
  get points(): number {
    return Math.max(this.tierEnd - this.tierStart, 1);
  }

  /** In percent. */
  calculateProgress(points: number): number {
    // With a tier from 100 to 300, 150 points give 50 / 200 * 100 = 25, 80 points give 0, and 300
    // or more give 100.
    return points >= this.tierEnd ? 100 : (Math.max(points - this.tierStart, 0) / this.points) * 100;
  }
}
