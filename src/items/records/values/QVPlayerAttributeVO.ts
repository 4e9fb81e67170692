import { KXObject } from '../../../core/base/KXObject.ts';
import type { PlayerAttribute } from '../../enums/itemEnums.ts';

/** The value of one of the six attributes on a card. */
export class QVPlayerAttributeVO extends KXObject {
  constructor(
    readonly type: PlayerAttribute,
    readonly rating: number,
  ) {
    super();
  }

  value(): number {
    return this.rating;
  }

  equals(other: unknown): boolean {
    return other instanceof QVPlayerAttributeVO && other.type === this.type && other.rating === this.rating;
  }
}
