import { KXObject } from '../../core/base/KXObject.ts';
import type { ItemSubAttribute } from './ItemSubAttribute.ts';

/** The value of one detailed attribute. */
export class QVPlayerSubAttributeVO extends KXObject {
  constructor(
    readonly type: ItemSubAttribute,
    readonly rating: number,
    /** Whether the card marks it as one of the player's strengths. */
    readonly highlight = false,
  ) {
    super();
  }

  value(): number {
    return this.rating;
  }

  equals(other: unknown): boolean {
    return other instanceof QVPlayerSubAttributeVO && other.type === this.type && other.rating === this.rating;
  }
}
