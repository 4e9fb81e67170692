import { KXObject } from '../../core/base/KXObject.ts';
import { QVCareerEntryDTO, type CareerRecord } from './QVCareerEntryDTO.ts';

export interface LegendsBioRecord {
  readonly c?: readonly CareerRecord[];
  readonly n?: readonly CareerRecord[];
}

/** The career of a legend. */
export class QVLegendsBioDTO extends KXObject {
  readonly clubCareer: readonly QVCareerEntryDTO[];
  readonly nationalCareer: readonly QVCareerEntryDTO[];

  constructor(record: LegendsBioRecord = {}) {
    super();
    this.clubCareer = (record.c ?? []).map((entry) => new QVCareerEntryDTO(entry));
    this.nationalCareer = (record.n ?? []).map((entry) => new QVCareerEntryDTO(entry));
  }
}
