/*
 * Builds a legend's club and national careers from an optional record. Both lists go through the
 * same reader, so each field is an array even when the record is missing.
 */
import { KXObject } from '../../core/base/KXObject.ts';
import { isRecord, readList } from '../records/reading/readValues.ts';
import { QVCareerEntryDTO, type CareerRecord } from './QVCareerEntryDTO.ts';

export interface LegendsBioRecord {
  readonly c?: readonly CareerRecord[];
  readonly n?: readonly CareerRecord[];
}

function readCareer(records: readonly CareerRecord[] | undefined): QVCareerEntryDTO[] {
  // Entries that are no records are dropped first, because the constructor reads their keys
  // unchecked.
  return readList(records)
    .filter(isRecord)
    .map((record) => new QVCareerEntryDTO(record));
}

/** The career of a legend. */
export class QVLegendsBioDTO extends KXObject {
  readonly clubCareer: readonly QVCareerEntryDTO[];
  readonly nationalCareer: readonly QVCareerEntryDTO[];

  constructor(record?: LegendsBioRecord | null) {
    super();
    this.clubCareer = readCareer(record?.c);
    this.nationalCareer = readCareer(record?.n);
  }
}
