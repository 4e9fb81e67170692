/*
 * Copies the record of an elite tier field by field into an entity, without defaults or checks.
 * The class implements the record's interface, so a required field added there must be declared
 * here too, or the code no longer compiles; the constructor has to copy it as well.
 */
import { KXObject } from '../../../core/base/KXObject.ts';

export interface RivalsEliteTierRecord {
  readonly competitionId: number;
  readonly tierLevel: number;
  readonly tierSubLevel: number;
  readonly tierStart: number;
  readonly tierEnd: number;
  readonly tierStartValue: number;
}

/** A group of ranks in the highest division. */
export class QVRivalsEventEliteTierEntity extends KXObject implements RivalsEliteTierRecord {
  readonly competitionId: number;
  readonly tierLevel: number;
  readonly tierSubLevel: number;
  readonly tierStart: number;
  readonly tierEnd: number;
  readonly tierStartValue: number;

  constructor(record: RivalsEliteTierRecord) {
    super();
    this.competitionId = record.competitionId;
    this.tierLevel = record.tierLevel;
    this.tierSubLevel = record.tierSubLevel;
    this.tierStart = record.tierStart;
    this.tierEnd = record.tierEnd;
    this.tierStartValue = record.tierStartValue;
  }
}
