import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { QVSquadFormationDTO, type SquadFormationRecord } from './QVSquadFormationDTO.ts';
import { QVSquadPositionDTO, type SquadPositionRecord } from './QVSquadPositionDTO.ts';

/** The squad data file, as far as it is about squads. */
export interface SquadDataFile {
  readonly formationData: readonly SquadFormationRecord[];
  /** Each position stands at the index of its unique id. */
  readonly positionData: readonly SquadPositionRecord[];
}

/** What squads are made of: formations and positions. */
export class QVSquadRepository extends KXObject {
  private readonly formations = new KXHashTable<QVSquadFormationDTO>();
  private readonly positions = new KXHashTable<QVSquadPositionDTO>();

  setSquadDataLookup({ formationData, positionData }: SquadDataFile): void {
    for (const record of positionData) this.positions.set(record.uniqueId, new QVSquadPositionDTO(record));
    for (const record of formationData) {
      const positions = record.uniquePositionSlots.flatMap((id) => this.positions.get(id) ?? []);
      this.formations.set(record.name, new QVSquadFormationDTO(record, positions));
    }
  }

  getFormation(name: string): QVSquadFormationDTO | undefined {
    return this.formations.get(name);
  }

  getFormationById(id: number): QVSquadFormationDTO | undefined {
    return this.formations.find((formation) => formation.id === id);
  }

  getFormations(): QVSquadFormationDTO[] {
    return this.formations.values().toSorted((a, b) => a.index - b.index);
  }

  getPosition(uniqueId: number): QVSquadPositionDTO | undefined {
    return this.positions.get(uniqueId);
  }

  getPositionByUniqueName(name: string): QVSquadPositionDTO | undefined {
    return this.positions.find((position) => position.name === name);
  }

  reset(): void {
    this.formations.clear();
    this.positions.clear();
  }
}
