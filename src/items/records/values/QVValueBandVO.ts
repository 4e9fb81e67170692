import { KXObject } from '../../../core/base/KXObject.ts';

/** A lowest and a highest value. */
export class QVValueBandVO extends KXObject {
  constructor(
    readonly minimum: number,
    readonly maximum: number,
  ) {
    super();
  }
}
