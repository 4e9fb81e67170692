import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { MS_PER_SECOND, SECONDS_PER_MINUTE } from '../../core/constants/appConstants.ts';
import type { ItemId } from '../records/QVItemEntity.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import { makeRecords } from '../reference/makeRecords.ts';
import { QVSquadFormationDTO, type SquadFormationRecord } from './QVSquadFormationDTO.ts';
import { QVSquadPositionDTO, type SquadPositionRecord } from './QVSquadPositionDTO.ts';
import type { QVTacticsProfileVO } from './QVTacticsProfileVO.ts';
import { QVTacticsRepository } from './QVTacticsRepository.ts';
import { QVTacticsRoleDTO, type TacticsRoleRecord } from './QVTacticsRoleDTO.ts';
import { QVTacticsSummaryDTO, type TacticsSummaryRecord } from './QVTacticsSummaryDTO.ts';
import { readPreset, type TacticsPresetRecord } from './readPreset.ts';

/** The squad data file, as far as it is about squads. */
export interface SquadDataFile {
  readonly formationData: readonly SquadFormationRecord[];
  readonly positionData: readonly SquadPositionRecord[];
  readonly tactics: {
    readonly presets: readonly TacticsPresetRecord[];
    readonly summary: TacticsSummaryRecord;
    readonly roles: readonly TacticsRoleRecord[];
  };
}

/** A squad, as far as the cache deals with it. */
export interface CachedSquad {
  getId(): number;
  /** Takes over what a fresher record of the same squad says. */
  update(fresher: CachedSquad): void;
  /** Says when the squad was loaded, in milliseconds. */
  setCacheTimestamp(time: number): void;
}

const LIST_LIFETIME = 10 * SECONDS_PER_MINUTE;

/** The user's squads, and what squads are made of: formations, positions and tactics. */
export class QVSquadRepository<Squad extends CachedSquad = QVSquadEntity> extends KXObject {
  private readonly formations = new KXHashTable<QVSquadFormationDTO>();
  private readonly positions = new KXHashTable<QVSquadPositionDTO>();
  /** Every item names its positions, so they are looked up by the thousand. */
  private readonly positionsByName = new Map<string, QVSquadPositionDTO>();
  /** By persona and id. */
  private readonly squads = new KXHashTable<KXHashTable<Squad>>();
  private readonly tacticsRepo = new QVTacticsRepository();
  private squadListCacheExpiration = 0;

  reset(): void {
    this.squads.clear();
    this.squadListCacheExpiration = 0;
    this.formations.clear();
    this.positions.clear();
    this.positionsByName.clear();
    this.tacticsRepo.reset();
  }

  /** Has the squads of every persona be loaded anew. Until then those at hand stay, which can have changes to save. */
  setDirty(): void {
    for (const squad of this.squads.values().flatMap((squads) => squads.values())) squad.setCacheTimestamp(0);
    this.squadListCacheExpiration = 0;
  }

  /** A squad that is here already stays the same record, and has to be loaded anew before it counts as fresh. */
  set(personaId: number, squad: Squad): void {
    const squads = this.squads.get(personaId) ?? new KXHashTable<Squad>();
    this.squads.set(personaId, squads);
    const known = squads.get(squad.getId());
    if (known) {
      known.update(squad);
      known.setCacheTimestamp(0);
    } else {
      squads.set(squad.getId(), squad);
    }
  }

  getSquadById(personaId: number, squadId: number): Squad | undefined {
    return this.squads.get(personaId)?.get(squadId);
  }

  getSquads(personaId: number): Squad[] {
    return this.squads.get(personaId)?.values() ?? [];
  }

  removeSquads(personaId: number): void {
    this.squads.remove(personaId);
  }

  removeSquad(personaId: number, squadId: number): void {
    this.squads.get(personaId)?.remove(squadId);
  }

  isSquadListCacheExpired(): boolean {
    return this.squadListCacheExpiration < Date.now();
  }

  /** Makes the list of squads last from the given time on, for the given seconds. */
  setSquadListCacheTimestamp(now: number, maxAge = LIST_LIFETIME): void {
    this.squadListCacheExpiration = now + maxAge * MS_PER_SECOND;
  }

  setSquadDataLookup({ formationData, positionData, tactics }: SquadDataFile): void {
    for (const position of makeRecords(positionData, (record) => new QVSquadPositionDTO(record))) {
      this.positions.set(position.id, position);
      this.positionsByName.set(position.name, position);
    }
    for (const formation of makeRecords(formationData, (record) => this.createFormation(record))) {
      this.formations.set(formation.name, formation);
    }
    this.tacticsRepo.setProfileDefaults(makeRecords(tactics.presets, readPreset));
    this.tacticsRepo.setSummary(new QVTacticsSummaryDTO(tactics.summary));
    this.tacticsRepo.setRoles(makeRecords(tactics.roles, (record) => new QVTacticsRoleDTO(record)));
  }

  /** By the name that squads know it by, as in "f433a". */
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
    return this.positionsByName.get(name);
  }

  getTacticsDefaultProfiles(): readonly QVTacticsProfileVO[] {
    return this.tacticsRepo.getProfileDefaults();
  }

  getTacticRoles(): QVTacticsRoleDTO[] {
    return this.tacticsRepo.getRoles();
  }

  getTacticRoleById(id: number): QVTacticsRoleDTO | undefined {
    return this.tacticsRepo.getRoleById(id);
  }

  getTacticsSummary(): QVTacticsSummaryDTO | undefined {
    return this.tacticsRepo.getSummary();
  }

  getTacticsManagerProfile(managerId: ItemId): QVTacticsProfileVO | undefined {
    return this.tacticsRepo.getManagerProfileById(managerId);
  }

  setTacticsManagerProfile(managerId: ItemId, profile: QVTacticsProfileVO): QVTacticsProfileVO | undefined {
    return this.tacticsRepo.setManagerProfile(managerId, profile);
  }

  private createFormation(record: SquadFormationRecord): QVSquadFormationDTO {
    const positions = record.uniquePositionSlots.flatMap((id) => this.positions.get(id) ?? []);
    return new QVSquadFormationDTO(record, positions);
  }
}
