/*
 * Checks the chemistry service together with its DAO and repository against a simulated back end.
 * Each test starts with the squad data file loaded and an empty list of sent requests. Status 200
 * marks an answer that was fetched, 304 one from the repository.
 */
import { beforeEach, expect, test } from 'vitest';
import { connect, resultOf, type Connection } from '../../../test/backEnds.ts';
import { createReferenceTables } from '../../../test/createReferenceTables.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { factories, repositories, services } from '../../registries.ts';
import { QVChemistryDAO } from './QVChemistryDAO.ts';
import { QVChemistryService } from './QVChemistryService.ts';

let connection: Connection;
let chemistry: QVChemistryService;

beforeEach(async () => {
  createReferenceTables();
  connection = await connect();
  await resultOf(services.Configuration.requestSquadData());
  const dao = new QVChemistryDAO(services.Authentication, services.QVBrixRequestQueue, repositories.Chemistry);
  chemistry = new QVChemistryService(dao);
  // Forgets the requests of the setup, so that `sent` counts only those of the test.
  connection.sent.length = 0;
});

test('keeps the back end’s rules until it has new ones', async () => {
  const { world, sent } = connection;
  expect(await resultOf(chemistry.requestChemistryProfiles())).toMatchObject({ status: 200, response: { version: 1 } });
  expect(chemistry.getRarityProfile(5)).toBe(chemistry.getProfileById(10));
  expect(await resultOf(chemistry.requestChemistryProfiles())).toMatchObject({ status: 304, response: { version: 1 } });
  // Two calls, one request: the second was answered from the repository.
  expect(sent).toHaveLength(1);

  world.chemistryVersion = 2;
  // The new version in the world is not noticed by itself. Without this reset the stored version 1
  // would answer again.
  chemistry.resetCustomProfiles();
  expect(await resultOf(chemistry.requestChemistryProfiles())).toMatchObject({ status: 200, response: { version: 2 } });
});

test('has the back end’s rules over those of the file, also when the file has been loaded again', async () => {
  const profile = { id: 1, fullChemistryOnPreferredPosition: true, rules: [] };
  const answer = { profiles: [profile], mappings: [], version: 1 };
  connection.world.faults.add({ path: '/chemistry/profiles', status: 200, body: JSON.stringify(answer) });
  // The second round matters: loading the file puts back its own profile 1 and must also expire
  // the cache. Otherwise the request would be answered from memory and `maxChem` would stay false.
  for (let club = 0; club < 2; club += 1) {
    await resultOf(services.Configuration.requestSquadData());
    expect(chemistry.getProfileById(1)?.maxChem).toBe(false);
    await resultOf(chemistry.requestChemistryProfiles());
    expect(chemistry.getProfileById(1)?.maxChem).toBe(true);
  }
});

test('does without rules that are switched off', async () => {
  const { CHEMISTRY_PROFILES_ENABLED } = QVServerSettingsRepository.KEY;
  // Switched on first, so that the false at the end can only come from the failed request.
  services.Configuration.setFeatureEnabled(CHEMISTRY_PROFILES_ENABLED, true);
  connection.world.faults.add({ path: '/chemistry/profiles', status: BrixErrorCode.SERVICE_IS_DISABLED });
  const answer = await resultOf(chemistry.requestChemistryProfiles());
  expect(answer).toMatchObject({ success: false, response: { profiles: [], version: 0 } });
  expect(chemistry.isFeatureEnabled()).toBe(false);
});

test('drops all rules but those of the three fixed profiles', () => {
  const { Chemistry } = repositories;
  const traits = { baseOverride: false, iconOverride: false, heroOverride: false, maxChem: false, rules: [] };
  const ids = [1, 2, 3, 9, 10];
  Chemistry.setProfiles(ids.map((id) => factories.Chemistry.generateProfile({ ...traits, id })));
  // Profile 10 gets rarity 12 before profile 9 does, so finding 9 shows that the lower id wins and
  // not the earlier call.
  for (const id of [10, 9, 1]) Chemistry.setProfileRarityIds(id, id === 1 ? [4] : [12]);
  expect(Chemistry.getRarityProfile(12)).toBe(Chemistry.getProfile(9));
  chemistry.resetCustomProfiles();
  expect(Chemistry.getProfiles().map(({ id }) => id)).toEqual([1, 2, 3]);
  // Rarity 12 went with profiles 9 and 10, while rarity 4 still leads to profile 1, which keeps
  // its list through the reset.
  expect([chemistry.getRarityProfile(12), chemistry.getRarityProfile(4)]).toEqual([undefined, Chemistry.getProfile(1)]);
});
