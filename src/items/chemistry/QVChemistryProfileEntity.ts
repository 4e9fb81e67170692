import type { ChemistryParamId } from '../../backend/wire/chemistry.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import type { QVChemistryProfileRuleVO } from './QVChemistryProfileRuleVO.ts';

export interface ChemistryProfileTraits {
  readonly id: number;
  // Whether it replaces one of the three fixed profiles for an item that came to its rarity through an evolution.
  readonly baseOverride: boolean;
  readonly iconOverride: boolean;
  readonly heroOverride: boolean;
  /** Whether an item has full chemistry wherever it is in position. */
  readonly maxChem: boolean;
}

/** How items of some rarities add to a squad's chemistry. */
export class QVChemistryProfileEntity extends KXObject implements ChemistryProfileTraits {
  readonly id: number;
  readonly baseOverride: boolean;
  readonly iconOverride: boolean;
  readonly heroOverride: boolean;
  readonly maxChem: boolean;
  applicableRarityIds: readonly number[] = [];

  constructor(
    traits: ChemistryProfileTraits,
    readonly rules: readonly QVChemistryProfileRuleVO[],
  ) {
    super();
    this.id = traits.id;
    this.baseOverride = traits.baseOverride;
    this.iconOverride = traits.iconOverride;
    this.heroOverride = traits.heroOverride;
    this.maxChem = traits.maxChem;
  }

  getRuleByParamId(id: ChemistryParamId): QVChemistryProfileRuleVO | undefined {
    return this.rules.find(({ parameterId }) => parameterId === id);
  }
}
