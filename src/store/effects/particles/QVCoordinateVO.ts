/*
 * Holds an unchanging pair of numbers: QVParticle records one before each move, and
 * QVParticleTrail joins them into a line.
 */
import { KXObject } from '../../../core/base/KXObject.ts';

/** A place on the canvas. */
export class QVCoordinateVO extends KXObject {
  constructor(
    readonly x: number,
    readonly y: number,
  ) {
    super();
  }

  get value(): { x: number; y: number } {
    return { x: this.x, y: this.y };
  }

  equals(other: unknown): boolean {
    return other instanceof QVCoordinateVO && other.x === this.x && other.y === this.y;
  }
}
