import type { ChemistryParamId } from '../../../backend/wire/chemistry.ts';
import { KXObject } from '../../../core/base/KXObject.ts';

interface ParameterPoints {
  readonly id: ChemistryParamId;
  readonly points: number;
}

/** The chemistry of one player of the starting eleven. */
export class QVSquadSlotChemistryVO extends KXObject {
  constructor(
    /** From 0 to 3. */
    readonly points = 0,
    /** The further points that a player out of position would have in it. */
    readonly missed = 0,
    /** What the player has in common with others; together it can be more than counts. */
    readonly parameters: readonly ParameterPoints[] = [],
  ) {
    super();
  }

  get potentialPoints(): number {
    return this.points + this.missed;
  }

  getPointsByParameter(id: ChemistryParamId): number {
    return this.parameters.find((parameter) => parameter.id === id)?.points ?? 0;
  }

  value(): number {
    return this.points;
  }

  equals(other: unknown): boolean {
    return other instanceof QVSquadSlotChemistryVO && other.points === this.points && other.missed === this.missed;
  }
}
