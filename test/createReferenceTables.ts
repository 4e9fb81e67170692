/*
 * Fills the shared registries with new repositories and factories for items, chemistry, players,
 * squads and reference data. A second call replaces the objects of the first, so code that still
 * holds an earlier repository no longer works on the one that the registries give out. `layPitch`
 * relies on this step: it hands `repositories.Chemistry` to a DAO and loads formations into
 * `repositories.Squad` right afterwards. The test setup deletes the members of the registries
 * after each test, so the tables have to be created again for the next.
 */
import { QVChemistryFactory } from '../src/items/chemistry/QVChemistryFactory.ts';
import { QVChemistryRepository } from '../src/items/chemistry/QVChemistryRepository.ts';
import { QVItemDomainRepository } from '../src/items/piles/QVItemDomainRepository.ts';
import { QVPlayerIconRepository } from '../src/items/players/QVPlayerIconRepository.ts';
import { QVPlayerMetaRepository } from '../src/items/players/QVPlayerMetaRepository.ts';
import { QVItemEntityFactory } from '../src/items/records/QVItemEntityFactory.ts';
import { QVItemRarityRepository } from '../src/items/reference/QVItemRarityRepository.ts';
import { QVKeyAttributeRepository } from '../src/items/reference/QVKeyAttributeRepository.ts';
import { QVReferenceDataFactory } from '../src/items/reference/QVReferenceDataFactory.ts';
import { QVRoroDezovRepository } from '../src/items/reference/QVRoroDezovRepository.ts';
import { QVTeamConfigRepository } from '../src/items/reference/QVTeamConfigRepository.ts';
import { QVSquadRepository } from '../src/items/squads/QVSquadRepository.ts';
import { QVObjectivesUpdateFactory } from '../src/objectives/data/QVObjectivesUpdateFactory.ts';
import { factories, repositories } from '../src/registries.ts';

/** The empty tables for items and reference data. Call it before `connect`, which hands some of them on. */
export function createReferenceTables(): void {
  repositories.Chemistry = new QVChemistryRepository();
  repositories.Item = new QVItemDomainRepository();
  repositories.KeyAttributes = new QVKeyAttributeRepository();
  repositories.PlayerIcon = new QVPlayerIconRepository();
  repositories.PlayerMeta = new QVPlayerMetaRepository();
  repositories.Rarity = new QVItemRarityRepository();
  repositories.RoroDezov = new QVRoroDezovRepository();
  repositories.Squad = new QVSquadRepository();
  repositories.TeamConfig = new QVTeamConfigRepository();
  // Factories have a registry of their own, so `Item` and `Chemistry` are different objects here
  // than under `repositories`.
  factories.Item = new QVItemEntityFactory();
  factories.Chemistry = new QVChemistryFactory();
  factories.ObjectivesUpdate = new QVObjectivesUpdateFactory();
  factories.ReferenceData = new QVReferenceDataFactory();
}
