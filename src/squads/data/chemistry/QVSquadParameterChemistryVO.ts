import type { ChemistryParamId } from '../../../backend/wire/chemistry.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import type { QVChemistryThresholdVO } from '../../../items/chemistry/QVChemistryThresholdVO.ts';

/** How much a squad has of one club, league or nation. */
export interface Contributions {
  /** The club, league or nation. */
  readonly metaId: number;
  readonly typeId: ChemistryParamId;
  /** What players in position contribute. */
  readonly contributions: number;
  /** What the others would contribute. */
  readonly missed: number;
  readonly thresholds: readonly QVChemistryThresholdVO[];
}

/** What a squad's chemistry owes to one club, league or nation. */
export class QVSquadParameterChemistryVO extends KXObject {
  readonly typeId: ChemistryParamId;
  readonly metaId: number;
  readonly contributions: number;
  readonly missed: number;
  /** How many contributions each further step takes, in ascending order. */
  readonly contributionThresholds: readonly number[];
  readonly points: number;
  /** The further points that there would be with everyone in position. */
  readonly missedPoints: number;

  constructor({ typeId, metaId, contributions, missed, thresholds }: Contributions) {
    super();
    this.typeId = typeId;
    this.metaId = metaId;
    this.contributions = contributions;
    this.missed = missed;
    this.contributionThresholds = thresholds.map(({ requirement }) => requirement).toSorted((a, b) => a - b);
    this.points = this.calculatePoints(contributions, thresholds);
    this.missedPoints = this.calculatePoints(contributions + missed, thresholds) - this.points;
  }

  get potentialContributions(): number {
    return this.contributions + this.missed;
  }

  get potentialPoints(): number {
    return this.points + this.missedPoints;
  }

  get currentThresholdIndex(): number {
    return this.calculateThresholdIndex(this.contributions);
  }

  get potentialThresholdIndex(): number {
    return this.calculateThresholdIndex(this.potentialContributions);
  }

  /** The step that so many contributions are on their way to; the last one when there is none left. */
  calculateThresholdIndex(count: number): number {
    const index = this.contributionThresholds.findIndex((requirement) => count < requirement);
    return index < 0 ? this.contributionThresholds.length - 1 : index;
  }

  calculatePoints(count: number, thresholds: readonly QVChemistryThresholdVO[]): number {
    return thresholds.reduce((sum, { requirement, points }) => sum + (requirement <= count ? points : 0), 0);
  }

  /** How many contributions it takes from the step before to this one. */
  getThresholdContributionCount(index: number): number {
    return (this.contributionThresholds[index] ?? 0) - this.getStart(index);
  }

  /** How many contributions there are beyond the step before. */
  getThresholdContributions(index: number): number {
    return Math.max(0, this.contributions - this.getStart(index));
  }

  getThresholdPotentialContributions(index: number): number {
    return Math.max(0, this.potentialContributions - this.getStart(index));
  }

  value(): number {
    return this.contributions;
  }

  equals(other: unknown): boolean {
    return other instanceof QVSquadParameterChemistryVO && other.contributions === this.contributions;
  }

  private getStart(index: number): number {
    return this.contributionThresholds[index - 1] ?? 0;
  }
}
