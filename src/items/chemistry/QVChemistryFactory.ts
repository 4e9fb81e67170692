/*
 * Converts plain records into parameter and profile entities, with their thresholds and rules as
 * value objects. Records of the squad data file already carry the app's enum numbers, whereas
 * those of the back end name parameters and calculations in words, which two maps translate first.
 * Both kinds of profile end as the same entity, so readers need not know the source.
 */
import { ChemistryParamId, ChemistryProfileRuleCalculationType } from '../../backend/wire/chemistry.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { QVChemistryParameterEntity } from './QVChemistryParameterEntity.ts';
import { QVChemistryProfileEntity, type ChemistryProfileTraits } from './QVChemistryProfileEntity.ts';
import { QVChemistryProfileRuleVO } from './QVChemistryProfileRuleVO.ts';
import { QVChemistryThresholdVO } from './QVChemistryThresholdVO.ts';

export interface ChemistryParameterRecord {
  readonly id: ChemistryParamId;
  readonly abbr: string;
  readonly guid: string;
  readonly name: string;
}

/** The ladder of the parameter with the same id. */
export interface ChemistryLadderRecord {
  readonly id: ChemistryParamId;
  readonly data: readonly { readonly value: number; readonly points: number }[];
}

/** A profile of the squad data file. */
export interface ChemistryProfileRecord extends ChemistryProfileTraits {
  readonly rules: readonly {
    readonly parameterId: ChemistryParamId;
    readonly value: number;
    readonly type: ChemistryProfileRuleCalculationType;
  }[];
}

/** A profile of the back end. */
export interface BrixChemistryProfileRecord extends Omit<ChemistryProfileTraits, 'maxChem'> {
  readonly fullChemistryOnPreferredPosition: boolean;
  readonly rules: readonly {
    readonly parameterType: string;
    readonly value: number;
    readonly calculationType: string;
  }[];
}

/**
 * The match is exact and heeds case: 'CLUB' is found, 'club' is not.
 */
const parameterIds = new Map<string, ChemistryParamId>([
  ['NATION', ChemistryParamId.NATION],
  ['LEAGUE', ChemistryParamId.LEAGUE],
  ['CLUB', ChemistryParamId.CLUB],
]);
/**
 * The words differ from the enum's names: 'UNIVERSAL' stands for the calculation with the player
 * count.
 */
const calculationTypes = new Map<string, ChemistryProfileRuleCalculationType>([
  ['NORMAL', ChemistryProfileRuleCalculationType.NORMAL],
  ['UNIVERSAL', ChemistryProfileRuleCalculationType.UNIVERSAL_WITH_PLAYER_COUNT],
]);

/** Makes the rules of chemistry from the squad data file and from the back end's profiles. */
export class QVChemistryFactory extends KXObject {
  /**
   * The caller pairs the two records; their ids are not compared here, and the entity takes that
   * of `record`.
   */
  generateParameter(record: ChemistryParameterRecord, ladder: ChemistryLadderRecord): QVChemistryParameterEntity {
    // Points are what a step adds, not a running total. With 1 point each at 2, 4 and 7, five
    // contributions reach two steps and are worth 1 + 1 = 2.
    const thresholds = ladder.data.map(({ value, points }) => new QVChemistryThresholdVO(value, points));
    return new QVChemistryParameterEntity(record.id, record.abbr, record.guid, record.name, thresholds);
  }

  generateProfile(record: ChemistryProfileRecord): QVChemistryProfileEntity {
    const rules = record.rules.map(
      ({ parameterId, value, type }) => new QVChemistryProfileRuleVO(parameterId, value, type),
    );
    return new QVChemistryProfileEntity(record, rules);
  }

  generateBrixProfile(record: BrixChemistryProfileRecord): QVChemistryProfileEntity {
    const rules = record.rules.map(
      ({ parameterType, value, calculationType }) =>
        new QVChemistryProfileRuleVO(
          this.mapParamTypeToEnum(parameterType),
          value,
          this.mapCalculationTypeStringToEnum(calculationType),
        ),
    );
    // The spread also carries the raw rules along, but the entity copies only its named traits and
    // takes the converted rules from the second argument.
    return new QVChemistryProfileEntity({ ...record, maxChem: record.fullChemistryOnPreferredPosition }, rules);
  }

  /**
   * An unknown word gives `undefined` and does not throw, so one new parameter does not cost the
   * whole profile.
   */
  mapParamTypeToEnum(name: string): ChemistryParamId | undefined {
    return parameterIds.get(name);
  }

  mapCalculationTypeStringToEnum(name: string): ChemistryProfileRuleCalculationType | undefined {
    return calculationTypes.get(name);
  }
}
