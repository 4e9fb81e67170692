/*
 * Describes one prize tier of a rivals stage: its place among the tiers and the reward sets that
 * belong to it. The sets come ready made from the factory, and the constructor copies the rest
 * under shorter names, such as level for tierLevel.
 */
import { KXObject } from '../../../core/base/KXObject.ts';
import type { PrizeRecord } from '../../../items/rewards/QVRewardFactory.ts';
import type { QVRewardSetEntity } from '../../../items/rewards/QVRewardSetEntity.ts';

export interface RivalsPrizeTierRecord {
  readonly competitionId: number;
  readonly tierLevel: number;
  readonly tierSubLevel: number;
  readonly tierType: number | string;
  readonly categoryAwardsList?: readonly {
    readonly awardSetId: number;
    readonly awards?: readonly PrizeRecord[];
  }[];
}

/** The reward sets from which the user chooses one for reaching a stage of the division. */
export class QVRivalsEventPrizeTierEntity extends KXObject {
  readonly competitionId: number;
  readonly level: number;
  readonly subLevel: number;
  readonly type: number | string;

  /**
   * Despite its name, rewardSet is a list, with one set for each category of the tier.
   */
  constructor(
    record: RivalsPrizeTierRecord,
    readonly rewardSet: readonly QVRewardSetEntity[],
  ) {
    super();
    this.competitionId = record.competitionId;
    this.level = record.tierLevel;
    this.subLevel = record.tierSubLevel;
    this.type = record.tierType;
  }
}
