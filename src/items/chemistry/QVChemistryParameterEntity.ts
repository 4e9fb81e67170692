import type { ChemistryParamId } from '../../backend/wire/chemistry.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import type { QVChemistryThresholdVO } from './QVChemistryThresholdVO.ts';

/** Something that players of a squad can have in common, and what it is worth. */
export class QVChemistryParameterEntity extends KXObject {
  constructor(
    readonly id: ChemistryParamId,
    readonly abbr: string,
    readonly guidAssetId: string,
    readonly name: string,
    readonly thresholds: readonly QVChemistryThresholdVO[],
  ) {
    super();
  }

  /** The contributions beyond which more of them change nothing. */
  get requirement(): number {
    return Math.max(0, ...this.thresholds.map(({ requirement }) => requirement));
  }

  /** What so many contributions are worth. */
  getPoints(contributions: number): number {
    return this.thresholds.reduce(
      (sum, { requirement, points }) => sum + (requirement <= contributions ? points : 0),
      0,
    );
  }
}
