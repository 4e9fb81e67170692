import { KXObject } from '../../core/base/KXObject.ts';
import { PlayerPosition } from '../enums/itemEnums.ts';

export interface KeyAttributeRecord {
  readonly keyAttributes: readonly number[];
  readonly guid?: string;
  /** The position's name, as in `PlayerPosition`. */
  readonly position?: keyof typeof PlayerPosition & string;
}

/** The detailed attributes that matter most for one player or in one position. */
export class QVKeyAttributeVO extends KXObject {
  readonly keyAttributes: readonly number[];
  /** The artwork of the player; empty for a position. */
  readonly guid: string;
  readonly position: PlayerPosition | undefined;

  constructor(record: KeyAttributeRecord) {
    super();
    this.keyAttributes = record.keyAttributes;
    this.guid = record.guid ?? '';
    this.position = record.position && PlayerPosition[record.position];
  }

  getKey(): string {
    return [this.guid, this.position].filter((part) => part !== '' && part !== undefined).join('-');
  }
}
