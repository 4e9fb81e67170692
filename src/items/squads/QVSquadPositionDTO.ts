import { KXObject } from '../../core/base/KXObject.ts';
import type { PlayerPosition } from '../enums/itemEnums.ts';

export interface SquadPositionRecord {
  readonly uniqueId: number;
  readonly typeId: PlayerPosition;
  readonly uniqueName: string;
  readonly typeName: string;
}

/** A place on the pitch. Several of them can belong to one general position, as the two centre-backs do. */
export class QVSquadPositionDTO extends KXObject {
  readonly id: number;
  readonly typeId: PlayerPosition;
  readonly name: string;
  readonly typeName: string;

  constructor(record: SquadPositionRecord) {
    super();
    this.id = record.uniqueId;
    this.typeId = record.typeId;
    this.name = record.uniqueName;
    this.typeName = record.typeName;
  }

  getId(): number {
    return this.id;
  }

  getTypeId(): PlayerPosition {
    return this.typeId;
  }

  getName(): string {
    return this.name;
  }

  getTypeName(): string {
    return this.typeName;
  }
}
