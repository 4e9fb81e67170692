import type { VorthalTierType } from '../../../backend/wire/modes.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import type { PrizeRecord } from '../../../items/rewards/QVRewardFactory.ts';
import type { QVRewardSetEntity } from '../../../items/rewards/QVRewardSetEntity.ts';

export interface VorthalTierRecord {
  readonly awardSetId: number;
  readonly competitionId: number;
  readonly tierLevel: number;
  readonly tierType: VorthalTierType;
  readonly tierStart: number;
  readonly tierEnd: number;
  readonly tierStartValue?: number;
  readonly awards?: readonly PrizeRecord[];
}

/** The point tiers next to a tier. */
export interface VorthalTierNeighbours {
  readonly higher: VorthalTierRecord | undefined;
  readonly lower: VorthalTierRecord | undefined;
}

/** A prize of the offline squad matches, for points or for a rank. The highest tier has the lowest level. */
export class QVVorthalEventTierEntity extends KXObject {
  readonly awardSetId: number;
  readonly competitionId: number;
  readonly level: number;
  readonly type: VorthalTierType;
  /** The first and the last rank of a tier for ranks. */
  readonly start: number;
  readonly end: number;
  /** The points with which the tier begins and ends, or -1. */
  readonly startPoints: number;
  readonly endPoints: number;
  readonly previousTierStartPoints: number;

  constructor(
    record: VorthalTierRecord,
    readonly rewardSet: QVRewardSetEntity,
    { higher, lower }: VorthalTierNeighbours,
  ) {
    super();
    this.awardSetId = record.awardSetId;
    this.competitionId = record.competitionId;
    this.level = record.tierLevel;
    this.type = record.tierType;
    this.start = record.tierStart;
    this.end = record.tierEnd;
    this.startPoints = record.tierStartValue ?? -1;
    this.endPoints = (higher?.tierStartValue || 0) - 1;
    this.previousTierStartPoints = lower?.tierStartValue ?? 0;
  }
}
