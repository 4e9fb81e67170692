/*
 * Builds squads in memory for tests that need no signed-in app. `layPitch` has to run first in a
 * test, because it fills the registries that `formation` and `squadOf` read. `player` makes items
 * with fresh ids, and `squadOf` spreads them over slots whose positions come from the formation.
 */
import { squadDataFile } from '../sandbox/world/content/squadData.ts';
import type { QVConfigurationDAO } from '../src/backend/configuration/QVConfigurationDAO.ts';
import { QVConfigurationService } from '../src/backend/configuration/QVConfigurationService.ts';
import { QVServerSettingsRepository } from '../src/backend/configuration/QVServerSettingsRepository.ts';
import { QVChemistryDAO } from '../src/items/chemistry/QVChemistryDAO.ts';
import { QVChemistryService } from '../src/items/chemistry/QVChemistryService.ts';
import { PlayerPosition } from '../src/items/enums/itemEnums.ts';
import { QVItemEntity, type QVItemEntityOptions } from '../src/items/records/QVItemEntity.ts';
import type { QVSquadFormationDTO } from '../src/items/squads/QVSquadFormationDTO.ts';
import type { SquadDataFile } from '../src/items/squads/QVSquadRepository.ts';
import { repositories, services } from '../src/registries.ts';
import { QVSquadChemCalculatorUtils } from '../src/squads/data/chemistry/QVSquadChemCalculatorUtils.ts';
import { QVSquadEntity } from '../src/squads/data/records/QVSquadEntity.ts';
import { QVSquadSlotEntity } from '../src/squads/data/records/QVSquadSlotEntity.ts';
import type { QVSquadDAO } from '../src/squads/data/requests/QVSquadDAO.ts';
import type { SquadOptions } from '../src/squads/data/records/SquadLineup.ts';
import { createReferenceTables } from './createReferenceTables.ts';
import { useLocale } from './useLocale.ts';

/** What squads stand on, without a back end: formations, settings, and services for chemistry without any rules. */
export function layPitch(): void {
  useLocale();
  createReferenceTables();
  repositories.ServerSettings = new QVServerSettingsRepository();
  // The DAO has no methods, so whatever calls one throws; settings have to come from the
  // repository.
  services.Configuration = new QVConfigurationService({} as QVConfigurationDAO, repositories.ServerSettings);
  // Built after `createReferenceTables`, since the DAO is given the chemistry repository that is
  // registered at this moment.
  services.Chemistry = new QVChemistryService(
    new QVChemistryDAO(services.Authentication, services.QVBrixRequestQueue, repositories.Chemistry),
  );
  repositories.Squad.setSquadDataLookup(squadDataFile() as SquadDataFile);
}

export function formation(name = 'f433a'): QVSquadFormationDTO {
  return repositories.Squad.getFormation(name)!;
}

/**
 * Shared by the players that don't bring their own `possiblePositions`, so a change to this array
 * would reach them all.
 */
export const anywhere = Object.values(PlayerPosition) as PlayerPosition[];

/**
 * Counts on through all tests that share this module, so tests shouldn't expect particular ids.
 */
let lastId = 0;

/** Someone who can play anywhere. */
export function player(options: QVItemEntityOptions = {}): QVItemEntity {
  lastId += 1;
  // Options come last and win over the defaults. The definition keeps the counted number: if the
  // first call is `player({ id: 7 })`, the item has id 7 and definition 1.
  return new QVItemEntity({ id: lastId, definitionId: lastId, stackCount: 1, possiblePositions: anywhere, ...options });
}

/** A squad with the items in its first slots, as if it had come from the back end. */
export function squadOf(
  items: readonly QVItemEntity[],
  options: SquadOptions = {},
  squadDao = {} as QVSquadDAO,
): QVSquadEntity {
  const place = options.formation ?? formation();
  // The squad always gets its full number of slots. With two items, slots 0 and 1 hold them and
  // each later slot gets an empty item of its own; items beyond the last slot are left out.
  const players = Array.from({ length: QVSquadEntity.TOTAL_PLAYERS }, (_, index) => {
    const slot = new QVSquadSlotEntity(index, place.getPosition(index));
    slot.item = items[index] ?? new QVItemEntity();
    return slot;
  });
  const manager = new QVSquadSlotEntity(QVSquadEntity.MANAGER_SLOT_INDEX);
  manager.item = new QVItemEntity();
  const calculator = new QVSquadChemCalculatorUtils(services.Chemistry, repositories.TeamConfig);
  // `options` can replace the id, the manager or the players built above, while the slots'
  // positions still follow `place`.
  return new QVSquadEntity({ id: 1, formation: place, manager, players, ...options }, squadDao, calculator);
}
