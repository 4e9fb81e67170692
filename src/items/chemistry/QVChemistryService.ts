import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import type { ChemistryParamId } from '../../backend/wire/chemistry.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { services } from '../../registries.ts';
import type { QVChemistryDAO } from './QVChemistryDAO.ts';
import type { QVChemistryParameterEntity } from './QVChemistryParameterEntity.ts';
import type { QVChemistryProfileEntity } from './QVChemistryProfileEntity.ts';

const { CHEMISTRY_PROFILES_ENABLED } = QVServerSettingsRepository.KEY;

/** Knows the rules by which the players of a squad help each other. */
export class QVChemistryService extends KXObject {
  constructor(private readonly chemistryDAO: QVChemistryDAO) {
    super();
  }

  /** Whether an item's rarity can change what it adds to a squad. */
  isFeatureEnabled(): boolean {
    return services.Configuration.checkFeatureEnabled(CHEMISTRY_PROFILES_ENABLED);
  }

  requestChemistryProfiles(): ReturnType<QVChemistryDAO['getChemistryProfiles']> {
    return services.Configuration.watchFeature(CHEMISTRY_PROFILES_ENABLED, this.chemistryDAO.getChemistryProfiles());
  }

  getParameter(id: ChemistryParamId): QVChemistryParameterEntity | undefined {
    return this.chemistryDAO.getParameter(id);
  }

  getProfileById(id: number): QVChemistryProfileEntity | undefined {
    return this.chemistryDAO.getProfileById(id);
  }

  getRarityProfile(rarityId: number): QVChemistryProfileEntity | undefined {
    return this.chemistryDAO.getProfileByRarity(rarityId);
  }

  /** Drops the back end's rules, for when it has new ones. */
  resetCustomProfiles(): void {
    this.chemistryDAO.resetProfileCache();
  }
}
