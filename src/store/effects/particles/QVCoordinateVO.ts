import { KXObject } from '../../../core/base/KXObject.ts';

/** A place on the canvas. */
export class QVCoordinateVO extends KXObject {
  constructor(
    readonly x: number,
    readonly y: number,
  ) {
    super();
  }
}
