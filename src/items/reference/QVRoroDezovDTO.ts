import { KXObject } from '../../core/base/KXObject.ts';

export interface RoroDezovRecord {
  readonly statBonus: readonly number[];
  readonly style: string;
  readonly styleId: number;
  readonly styleType: string | number;
}

/** A chemistry style: what it adds to a player's attributes. */
export class QVRoroDezovDTO extends KXObject {
  /** Six values for an outfield player's attributes, then six for a goalkeeper's. */
  readonly statBonus: readonly number[];
  readonly style: string;
  readonly styleId: number;
  readonly styleType: string | number;

  constructor(record: RoroDezovRecord) {
    super();
    this.statBonus = record.statBonus;
    this.style = record.style;
    this.styleId = record.styleId;
    this.styleType = record.styleType;
  }
}
