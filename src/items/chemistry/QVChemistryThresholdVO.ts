import { KXObject } from '../../core/base/KXObject.ts';

/** One step of a parameter's ladder: who has reached several steps has the points of all of them. */
export class QVChemistryThresholdVO extends KXObject {
  constructor(
    /** The contributions that reach the step. */
    readonly requirement: number,
    readonly points: number,
  ) {
    super();
  }

  value(): number {
    return this.points;
  }

  equals(other: unknown): boolean {
    return other instanceof QVChemistryThresholdVO && other.requirement === this.requirement;
  }
}
