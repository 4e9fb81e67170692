/*
 * Builds an event together with its tiers from one record. A tier needs more than its own record:
 * its rewards are made into a set by the reward factory, and it is given the records of the
 * neighbouring tiers for points, on which its point limits depend. The tiers are made first, since
 * the event works out the user's level from them.
 */
import { VorthalTierType } from '../../../backend/wire/modes.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { readList } from '../../../items/records/reading/readValues.ts';
import type { QVRewardFactory } from '../../../items/rewards/QVRewardFactory.ts';
import { QVVorthalEventEntity, type VorthalEventRecord } from './QVVorthalEventEntity.ts';
import {
  QVVorthalEventTierEntity,
  type VorthalTierNeighbours,
  type VorthalTierRecord,
} from './QVVorthalEventTierEntity.ts';

/** Makes an event of the offline squad matches from the back end's answer. */
export class QVVorthalEntityFactory extends KXObject {
  constructor(private readonly rewardFactory: QVRewardFactory) {
    super();
  }

  createVorthalEventEntity(record: VorthalEventRecord): QVVorthalEventEntity {
    const records = readList(record.prizeTiers);
    // Neighbours are found by level, so the order of the records doesn't matter. Level 1 is the
    // highest and finds none above it. Only tiers for points qualify, so a rank tier of level 2
    // has the point tiers 1 and 3 as neighbours.
    const pointTierAt = (level: number) =>
      records.find(({ tierType, tierLevel }) => tierType === VorthalTierType.POINT_TIERS && tierLevel === level);
    const tiers = records.map((tier) =>
      this.createVorthalTierEntity(tier, {
        higher: pointTierAt(tier.tierLevel - 1),
        lower: pointTierAt(tier.tierLevel + 1),
      }),
    );
    return new QVVorthalEventEntity(record, tiers);
  }

  createVorthalTierEntity(record: VorthalTierRecord, neighbours: VorthalTierNeighbours): QVVorthalEventTierEntity {
    // The default stands in for missing awards only, not for null.
    const { awardSetId, awards = [] } = record;
    const rewardSet = this.rewardFactory.createRewardSetFromVorthalData({ awardSetId, awards });
    return new QVVorthalEventTierEntity(record, rewardSet, neighbours);
  }
}
