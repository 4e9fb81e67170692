/*
 * Holds the tactics data behind the squad repository, which passes its own calls on to here.
 * Default profiles, roles and summary come from the squad data file, while managers' profiles are
 * added one at a time. Until something is set, lists are empty and single lookups give undefined,
 * and a reset leads back to that state.
 */
import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import type { ItemId } from '../records/QVItemEntity.ts';
import type { QVTacticsProfileVO } from './QVTacticsProfileVO.ts';
import type { QVTacticsRoleDTO } from './QVTacticsRoleDTO.ts';
import type { QVTacticsSummaryDTO } from './QVTacticsSummaryDTO.ts';

/** What tactics are made of, and those that come ready-made. */
export class QVTacticsRepository extends KXObject {
  private defaultProfiles: readonly QVTacticsProfileVO[] = [];
  private summary: QVTacticsSummaryDTO | undefined;
  private readonly roles = new Map<number, QVTacticsRoleDTO>();
  /** By the id of the manager's item. */
  private readonly managerProfiles = new KXHashTable<QVTacticsProfileVO>();

  reset(): void {
    this.defaultProfiles = [];
    this.roles.clear();
    this.managerProfiles.clear();
    // The summary is released before the reference to it goes; without one there is nothing to
    // release.
    this.summary?.dealloc();
    this.summary = undefined;
  }

  setProfileDefaults(profiles: readonly QVTacticsProfileVO[]): void {
    // Replaces the whole list, unlike setRoles, which adds to what is there.
    this.defaultProfiles = profiles;
  }

  getProfileDefaults(): readonly QVTacticsProfileVO[] {
    return this.defaultProfiles;
  }

  /** Answers the tactics that the manager had before. */
  setManagerProfile(managerId: ItemId, profile: QVTacticsProfileVO): QVTacticsProfileVO | undefined {
    return this.managerProfiles.set(managerId, profile);
  }

  getManagerProfileById(managerId: ItemId): QVTacticsProfileVO | undefined {
    return this.managerProfiles.get(managerId);
  }

  getManagerProfiles(): QVTacticsProfileVO[] {
    return this.managerProfiles.values();
  }

  setRoles(roles: readonly QVTacticsRoleDTO[]): void {
    // A role with a known id takes the place of the old one; roles missing from the new list stay
    // until the reset.
    for (const role of roles) this.roles.set(role.id, role);
  }

  getRoleById(id: number): QVTacticsRoleDTO | undefined {
    return this.roles.get(id);
  }

  getRoles(): QVTacticsRoleDTO[] {
    // A new array each time, so a caller can sort or filter it without touching the map.
    return [...this.roles.values()];
  }

  setSummary(summary: QVTacticsSummaryDTO): void {
    this.summary = summary;
  }

  getSummary(): QVTacticsSummaryDTO | undefined {
    return this.summary;
  }
}
