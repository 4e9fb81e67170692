/*
 * Pairs a lower and an upper bound, kept as they are given; two bands are equal when both of their
 * bounds match exactly.
 */
import { KXObject } from '../../../core/base/KXObject.ts';

/** A lowest and a highest value. */
export class QVValueBandVO extends KXObject {
  constructor(
    readonly minimum: number,
    readonly maximum: number,
  ) {
    super();
  }

  value(): [minimum: number, maximum: number] {
    return [this.minimum, this.maximum];
  }

  equals(other: unknown): boolean {
    return other instanceof QVValueBandVO && other.minimum === this.minimum && other.maximum === this.maximum;
  }
}
