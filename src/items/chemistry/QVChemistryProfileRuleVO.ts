import type { ChemistryParamId, ChemistryProfileRuleCalculationType } from '../../backend/wire/chemistry.ts';
import { KXObject } from '../../core/base/KXObject.ts';

/** What an item of a profile contributes to one parameter. */
export class QVChemistryProfileRuleVO extends KXObject {
  constructor(
    /** Without one, the app does not know the parameter: the rule then never counts. */
    readonly parameterId: ChemistryParamId | undefined,
    readonly contribution: number,
    readonly calculationType: ChemistryProfileRuleCalculationType | undefined,
  ) {
    super();
  }

  value(): number {
    return this.contribution;
  }

  equals(other: unknown): boolean {
    return other instanceof QVChemistryProfileRuleVO && other.parameterId === this.parameterId;
  }
}
