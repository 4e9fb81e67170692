/*
 * Builds the rivals event from its record, from the reward sets up through the prize tiers and
 * stages. The one value worked out here is the rank of a stage, which depends on the stages after
 * it and so can't come from the stage's own record.
 */
import { RivalsStageType } from '../../../backend/wire/modes.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { readList } from '../../../items/records/reading/readValues.ts';
import type { QVRewardFactory } from '../../../items/rewards/QVRewardFactory.ts';
import { QVRivalsEventEliteTierEntity, type RivalsEliteTierRecord } from './QVRivalsEventEliteTierEntity.ts';
import { QVRivalsEventEntity, type RivalsEventRecord } from './QVRivalsEventEntity.ts';
import { QVRivalsEventPrizeTierEntity, type RivalsPrizeTierRecord } from './QVRivalsEventPrizeTierEntity.ts';
import { QVRivalsEventStageEntity, type RivalsStageRecord } from './QVRivalsEventStageEntity.ts';

const hasRewards = ({ stageType }: RivalsStageRecord) => stageType === RivalsStageType.REWARD;

/** Makes the rivals event from the back end's answer. */
export class QVRivalsEventEntityFactory extends KXObject {
  constructor(private readonly rewardFactory: QVRewardFactory) {
    super();
  }

  createRivalsEventEntity(record: RivalsEventRecord): QVRivalsEventEntity {
    // The raw stages are split off, and the other values of the division go on unchanged.
    const { stages, ...division } = record.division;
    // The rank counts the reward stages from this one to the end, itself included: step, reward,
    // reward gives 2, 2, 1. It relies on the stages coming in playing order.
    const ranked = readList(stages).map((stage, index, all) =>
      this.createRivalsStageEntity(stage, all.slice(index).filter(hasRewards).length),
    );
    // Stays undefined without tiers in the record, so a missing list can be told from an empty
    // one.
    const tiers = record.tiers?.map((tier) => this.createRivalsTierEntity(tier));
    return new QVRivalsEventEntity(record, { ...division, stages: ranked }, tiers);
  }

  createRivalsStageEntity(record: RivalsStageRecord, rank: number): QVRivalsEventStageEntity {
    const { prizes } = record;
    // Undefined for a stage that isn't a reward stage, even if its record has prizes.
    const prizeTiers =
      prizes && hasRewards(record)
        ? readList(prizes.prizeTiers).map((tier) => this.createRivalsPrizeTierEntity(tier))
        : undefined;
    return new QVRivalsEventStageEntity(record, rank, prizeTiers);
  }

  createRivalsPrizeTierEntity(record: RivalsPrizeTierRecord): QVRivalsEventPrizeTierEntity {
    // The ids here come from awardSetId. Claiming goes by the sets that QVRivalsDAO makes from
    // categoryId, so the two kinds aren't interchangeable.
    const sets = readList(record.categoryAwardsList).map(({ awardSetId, awards = [] }) =>
      this.rewardFactory.createRewardSetFromGameModesData({ awardSetId, awards }),
    );
    return new QVRivalsEventPrizeTierEntity(record, sets);
  }

  createRivalsTierEntity(record: RivalsEliteTierRecord): QVRivalsEventEliteTierEntity {
    return new QVRivalsEventEliteTierEntity(record);
  }
}
