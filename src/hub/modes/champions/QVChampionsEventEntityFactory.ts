/*
 * Turns the record of the champions event into entities from the inside out: the reward set of a
 * tier first, then the tier, the stage and at last the event. Each entity takes its finished
 * children beside its own record, so the entities build nothing themselves.
 */
import { KXObject } from '../../../core/base/KXObject.ts';
import { readList } from '../../../items/records/reading/readValues.ts';
import type { QVRewardFactory } from '../../../items/rewards/QVRewardFactory.ts';
import { QVChampionsEventEntity, type ChampionsEventRecord } from './QVChampionsEventEntity.ts';
import { QVChampionsEventPrizeTiersEntity, type ChampionsPrizeTierRecord } from './QVChampionsEventPrizeTiersEntity.ts';
import { QVChampionsEventStageEntity, type ChampionsStageRecord } from './QVChampionsEventStageEntity.ts';

/** Makes the champions event from the back end's answer. */
export class QVChampionsEventEntityFactory extends KXObject {
  constructor(private readonly rewardFactory: QVRewardFactory) {
    super();
  }

  createChampionsEvent(record: ChampionsEventRecord): QVChampionsEventEntity {
    return new QVChampionsEventEntity(
      record,
      readList(record.stages).map((stage) => this.createStageEntity(stage)),
    );
  }

  createStageEntity(record: ChampionsStageRecord): QVChampionsEventStageEntity {
    return new QVChampionsEventStageEntity(
      record,
      readList(record.prizeTiers).map((tier) => this.createPrizeTierEntity(tier)),
    );
  }

  createPrizeTierEntity(record: ChampionsPrizeTierRecord): QVChampionsEventPrizeTiersEntity {
    // A tier without awards still gets a reward set, made from an empty list, so the entity can
    // count on having one.
    const { awardSetId, awards = [] } = record;
    return new QVChampionsEventPrizeTiersEntity(
      record,
      this.rewardFactory.createRewardSetFromChampionsData({ awardSetId, awards }),
    );
  }
}
