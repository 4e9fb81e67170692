import type { ChemistryParamId } from '../../../backend/wire/chemistry.ts';
import { KXHashTable } from '../../../core/base/KXHashTable.ts';
import type { QVChemistryParameterEntity } from '../../../items/chemistry/QVChemistryParameterEntity.ts';
import { QVSquadParameterChemistryVO } from './QVSquadParameterChemistryVO.ts';

interface Amounts {
  /** What players in position contribute. */
  contributions: number;
  /** What the others would contribute. */
  missed: number;
}

/** Counts what the players of a squad contribute to its clubs, to its leagues or to its nations. */
export class ContributionTable {
  private readonly entries = new KXHashTable<Amounts>();
  /** What rarities that help everyone contribute, by rarity. */
  private readonly shared = new Map<number, Amounts>();
  /** Whom they help. */
  private readonly sharers = new Set<number>();

  constructor(
    readonly id: ChemistryParamId,
    /** Missing when the squad data file has no steps for it: then nobody earns anything. */
    readonly parameter: QVChemistryParameterEntity | undefined,
  ) {}

  has(metaId: number): boolean {
    return this.entries.has(metaId);
  }

  add(metaId: number, amount: number, isInPosition: boolean): void {
    if (metaId <= 0) return;
    const entry = this.entries.get(metaId) ?? { contributions: 0, missed: 0 };
    entry[isInPosition ? 'contributions' : 'missed'] += amount;
    this.entries.set(metaId, entry);
  }

  /** Without contributions, those that the rarity had before stay. */
  setShared(rarity: number, missed: number, contributions = this.shared.get(rarity)?.contributions ?? 0): void {
    this.shared.set(rarity, { contributions, missed });
  }

  addSharer(metaId: number): void {
    this.sharers.add(metaId);
  }

  /** Gives every sharer what the rarities contribute. */
  addShared(): void {
    for (const metaId of this.sharers) {
      for (const { contributions, missed } of this.shared.values()) {
        this.add(metaId, contributions, true);
        this.add(metaId, missed, false);
      }
    }
  }

  /** What every player of the club, league or nation earns. Contributions beyond the last step are dropped. */
  getPoints(metaId: number): number {
    const entry = this.entries.get(metaId);
    if (!entry || !this.parameter) return 0;
    entry.contributions = Math.min(entry.contributions, this.parameter.requirement);
    return this.parameter.getPoints(entry.contributions);
  }

  toRecords(): QVSquadParameterChemistryVO[] {
    const thresholds = this.parameter?.thresholds ?? [];
    return this.entries
      .toArray()
      .map(
        ({ key, value }) =>
          new QVSquadParameterChemistryVO({ metaId: Number(key), typeId: this.id, thresholds, ...value }),
      );
  }
}
