/*
 * Holds the finished result of a calculation: one record per club, league and nation, and one per
 * starter. The totals are summed up from the slots once, on construction, and the parameters only
 * explain them.
 */
import type { ChemistryParamId } from '../../../backend/wire/chemistry.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import type { QVSquadParameterChemistryVO } from './QVSquadParameterChemistryVO.ts';
import { QVSquadSlotChemistryVO } from './QVSquadSlotChemistryVO.ts';

/** The chemistry of a squad, and where it comes from. */
export class QVSquadChemistryVO extends KXObject {
  /** From 0 to 33. */
  readonly chemistry: number;
  /**
   * What misplaced starters would add if they stood in position.
   */
  readonly missed: number;

  constructor(
    /** The clubs by their ids, then the leagues, then the nations. */
    readonly parameters: readonly QVSquadParameterChemistryVO[],
    /** The starting eleven. */
    readonly slots: readonly QVSquadSlotChemistryVO[],
  ) {
    super();
    this.chemistry = slots.reduce((sum, { points }) => sum + points, 0);
    this.missed = slots.reduce((sum, { missed }) => sum + missed, 0);
  }

  get potentialChemistry(): number {
    return this.chemistry + this.missed;
  }

  /**
   * An index without a slot gives an empty record with 0 points, so callers needn't check.
   */
  getSlotChemistry(index: number): QVSquadSlotChemistryVO {
    return this.slots[index] ?? new QVSquadSlotChemistryVO();
  }

  /**
   * Copies the list, so that sorting it leaves the result as it is.
   */
  getParameterChemistry(): QVSquadParameterChemistryVO[] {
    return [...this.parameters];
  }

  getParameterChemistryByType(id: ChemistryParamId): QVSquadParameterChemistryVO[] {
    return this.parameters.filter(({ typeId }) => typeId === id);
  }

  value(): number {
    return this.chemistry;
  }

  /**
   * Compares the total alone: two squads with 33 are equal, whatever clubs they have.
   */
  equals(other: unknown): boolean {
    return other instanceof QVSquadChemistryVO && other.chemistry === this.chemistry;
  }
}
