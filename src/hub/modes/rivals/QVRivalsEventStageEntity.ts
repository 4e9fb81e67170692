import type { RivalsStageType } from '../../../backend/wire/modes.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import type { QVRivalsEventPrizeTierEntity, RivalsPrizeTierRecord } from './QVRivalsEventPrizeTierEntity.ts';

export interface RivalsStageRecord {
  readonly stageId: number;
  readonly stageType: RivalsStageType;
  readonly demotionThreshold: number;
  readonly prizes?: { readonly prizeTiers?: readonly RivalsPrizeTierRecord[] };
}

/** A step on the way through a division. */
export class QVRivalsEventStageEntity extends KXObject {
  readonly id: number;
  readonly type: RivalsStageType;
  readonly demotionThreshold: number;

  constructor(
    record: RivalsStageRecord,
    /** How many stages with rewards there are from this one on. */
    readonly rank: number,
    readonly prizeTiers?: readonly QVRivalsEventPrizeTierEntity[],
  ) {
    super();
    this.id = record.stageId;
    this.type = record.stageType;
    this.demotionThreshold = record.demotionThreshold;
  }
}
