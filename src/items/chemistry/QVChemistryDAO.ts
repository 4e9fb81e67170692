/*
 * Loads chemistry profiles through the request queue, turns them into entities and puts them into
 * the repository, from which the lookups then read without a request. The repository's version
 * decides whether a request is made: 0 asks the back end, any other number answers from memory.
 */
import { QVGameDAO } from '../../backend/requests/QVGameDAO.ts';
import type { QVBrixRequestQueueService } from '../../backend/requests/queues/QVBrixRequestQueueService.ts';
import { answerFromCache, type Load } from '../../backend/requests/results.ts';
import type { JWAuthenticationService } from '../../backend/session/JWAuthenticationService.ts';
import type { ChemistryParamId } from '../../backend/wire/chemistry.ts';
import { factories } from '../../registries.ts';
import type { BrixChemistryProfileRecord } from './QVChemistryFactory.ts';
import type { QVChemistryParameterEntity } from './QVChemistryParameterEntity.ts';
import type { QVChemistryProfileEntity } from './QVChemistryProfileEntity.ts';
import type { QVChemistryRepository } from './QVChemistryRepository.ts';

interface ProfilesAnswer {
  readonly profiles?: readonly BrixChemistryProfileRecord[];
  readonly mappings?: readonly { readonly profileId: number; readonly rarityIds: readonly number[] }[];
  readonly version: number;
}

interface ChemistryProfiles {
  readonly profiles: readonly QVChemistryProfileEntity[];
  readonly version: number;
}

/** Gets the back end's rules of chemistry, and reads those that are at hand. */
export class QVChemistryDAO extends QVGameDAO {
  constructor(
    authDelegate: JWAuthenticationService,
    requestDelegate: QVBrixRequestQueueService,
    private readonly repository: QVChemistryRepository,
  ) {
    super(authDelegate, requestDelegate);
  }

  /** Asks only while the back end's profiles are not at hand. They replace those of the squad data file. */
  getChemistryProfiles(): Load<ChemistryProfiles> {
    if (!this.repository.isCustomProfileCacheExpired()) return answerFromCache(this.describeProfiles());
    return this._ask<ProfilesAnswer, ChemistryProfiles>({ path: '/chemistry/profiles' }, (body) => {
      // Without a body nothing is stored. The repository keeps its profiles and its version, and
      // the caller gets an empty list instead of `undefined`.
      if (!body) return { profiles: [], version: 0 };
      this.store(body);
      // Reads the answer back from the repository, so a fresh answer and a cached one are
      // described in the same way.
      return this.describeProfiles();
    });
  }

  getParameter(id: ChemistryParamId): QVChemistryParameterEntity | undefined {
    return this.repository.getParameter(id);
  }

  getProfileById(id: number): QVChemistryProfileEntity | undefined {
    return this.repository.getProfile(id);
  }

  getProfileByRarity(rarityId: number): QVChemistryProfileEntity | undefined {
    return this.repository.getRarityProfile(rarityId);
  }

  resetProfileCache(): void {
    this.repository.resetCustomProfiles();
  }

  /**
   * Lists that the answer leaves out count as empty.
   */
  private store({ profiles = [], mappings = [], version }: ProfilesAnswer): void {
    this.repository.setProfiles(profiles.map((profile) => factories.Chemistry.generateBrixProfile(profile)));
    // Needs the profiles to be stored already: the repository ignores rarities for an id it does
    // not know, and a new profile starts with none.
    for (const { profileId, rarityIds } of mappings) this.repository.setProfileRarityIds(profileId, rarityIds);
    // Comes last because it marks the cache as filled. If making a profile throws, the version
    // stays as it was and the next call can ask again.
    this.repository.version = version;
  }

  private describeProfiles(): ChemistryProfiles {
    return { profiles: this.repository.getProfiles(), version: this.repository.version };
  }
}
