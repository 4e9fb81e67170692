import { KXObject } from '../../core/base/KXObject.ts';
import { ItemIdMask, ItemPile, ItemState } from '../enums/itemEnums.ts';

export interface QVItemEntityOptions {
  readonly id?: number;
  readonly definitionId?: number;
  readonly pile?: ItemPile;
  readonly state?: ItemState;
}

/** An item that the user owns or sees. */
export class QVItemEntity extends KXObject {
  readonly id: number;
  readonly definitionId: number;
  pile: ItemPile;
  state: ItemState;
  /** The id of the copy that the club holds already; 0 for none. */
  duplicateId = 0;

  constructor(options: QVItemEntityOptions = {}) {
    super();
    this.id = options.id ?? 0;
    this.definitionId = options.definitionId ?? 0;
    this.pile = options.pile ?? ItemPile.ANY;
    this.state = options.state ?? ItemState.FREE;
  }

  /** What all versions of a player or asset share. */
  get databaseId(): number {
    return this.definitionId & ItemIdMask.DATABASE;
  }
}
