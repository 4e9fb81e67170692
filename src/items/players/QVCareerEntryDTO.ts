/*
 * Gives the one-letter keys of a career record readable names in read-only fields.
 */
import { KXObject } from '../../core/base/KXObject.ts';

export interface CareerRecord {
  readonly s: number;
  readonly e: number;
  readonly t: number;
  readonly m: number;
  readonly g: number;
}

/** A player's years with one team. */
export class QVCareerEntryDTO extends KXObject {
  readonly startYear: number;
  readonly endYear: number;
  readonly teamId: number;
  readonly matches: number;
  readonly goals: number;

  /**
   * Values are copied unchecked, so a key missing at run time leaves its field undefined.
   */
  constructor(record: CareerRecord) {
    super();
    this.startYear = record.s;
    this.endYear = record.e;
    this.teamId = record.t;
    this.matches = record.m;
    this.goals = record.g;
  }
}
