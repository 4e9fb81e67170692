/*
 * Keeps parameters and profiles in two tables by id, and a version that tells whether the back
 * end's profiles are in. Rarities have no table: each profile carries its own list, which a lookup
 * by rarity searches. Profiles therefore have to be set before their rarities.
 */
import { ChemistryProfileId, type ChemistryParamId } from '../../backend/wire/chemistry.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { RecordTable } from '../reference/RecordTable.ts';
import type { QVChemistryParameterEntity } from './QVChemistryParameterEntity.ts';
import type { QVChemistryProfileEntity } from './QVChemistryProfileEntity.ts';

/**
 * Typed as plain numbers so that `includes` accepts any profile's id.
 */
const fixedProfiles: readonly number[] = [ChemistryProfileId.BASE, ChemistryProfileId.ICON, ChemistryProfileId.HERO];

/** The rules of chemistry. */
export class QVChemistryRepository extends KXObject {
  /** The version of the back end's profiles; 0 until they have been read. */
  version = 0;
  private readonly parameters = new RecordTable<QVChemistryParameterEntity>();
  private readonly profiles = new RecordTable<QVChemistryProfileEntity>();

  setParameters(parameters: readonly QVChemistryParameterEntity[]): void {
    this.parameters.add(parameters);
  }

  getParameter(id: ChemistryParamId): QVChemistryParameterEntity | undefined {
    return this.parameters.get(id);
  }

  getParameters(): QVChemistryParameterEntity[] {
    return this.parameters.values();
  }

  setProfiles(profiles: readonly QVChemistryProfileEntity[]): void {
    this.profiles.add(profiles);
  }

  getProfile(id: number): QVChemistryProfileEntity | undefined {
    return this.profiles.get(id);
  }

  getProfiles(): QVChemistryProfileEntity[] {
    return this.profiles.values();
  }

  setProfileRarityIds(profileId: number, rarityIds: readonly number[]): void {
    const profile = this.getProfile(profileId);
    // The new list replaces the old one and is not merged with it. An id without a profile is
    // skipped.
    if (profile) profile.applicableRarityIds = rarityIds;
  }

  /** The profile of items of a rarity; the one with the lowest id when there are several. */
  getRarityProfile(rarityId: number): QVChemistryProfileEntity | undefined {
    return this.profiles.find(({ applicableRarityIds }) => applicableRarityIds.includes(rarityId));
  }

  isCustomProfileCacheExpired(): boolean {
    return this.version === 0;
  }

  /** Keeps the three fixed profiles alone. */
  resetCustomProfiles(): void {
    // Marks the cache as expired, so the next request goes to the back end. The fixed profiles
    // stay as they are now, with their current rules and rarities, even where the back end's
    // versions have replaced those of the file.
    this.version = 0;
    for (const { id } of this.getProfiles()) {
      if (!fixedProfiles.includes(id)) this.profiles.remove(id);
    }
  }
}
