/*
 * Checks reference data from two sides: that the names of teams, leagues, nations, formations and
 * the like are found among the texts, and that faulty entries in a file don't spoil the good ones.
 * The first test goes through the configuration requests and the shared repositories, the second
 * calls the factory directly.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { extendedTexts } from '../../../sandbox/world/content/texts.ts';
import { connect, resultOf } from '../../../test/backEnds.ts';
import { createReferenceTables } from '../../../test/createReferenceTables.ts';
import { factories, repositories, services } from '../../registries.ts';
import { QVLocalizationUtil } from '../QVLocalizationUtil.ts';

beforeEach(async () => {
  createReferenceTables();
  await connect();
});

test('finds the names of everything among the texts of the content host', async () => {
  const { Configuration, Localization } = services;
  // The texts go in before the requests, because leagues and nations fix their names when they are
  // constructed.
  Localization.addLocalizationStrings(extendedTexts('en-US', [], []));
  await resultOf(Configuration.requestTeamConfig());
  await resultOf(Configuration.requestSquadData());

  const { TeamConfig, Squad, RoroDezov } = repositories;
  const names = [
    ...TeamConfig.getTeams().flatMap(({ id, name }) => [name, QVLocalizationUtil.teamIdToAbbr3(id, Localization)]),
    ...TeamConfig.getCustomTeams().map(({ name }) => name),
    ...TeamConfig.getLeagues().flatMap(({ name, abbreviation }) => [name, abbreviation]),
    ...TeamConfig.getNations().flatMap(({ id, name }) => [
      name,
      QVLocalizationUtil.nationIdToName(id, Localization),
      QVLocalizationUtil.nationIdToAbbr3(id, Localization),
    ]),
    ...Squad.getFormations().map(({ displayName }) => displayName),
    ...Squad.getTacticsDefaultProfiles().map(({ name }) => name),
    ...RoroDezov.getRoroDezovs().map(({ styleId }) => QVLocalizationUtil.roroDezovIdToName(styleId, Localization)),
  ];
  // Guards the next check, which would also pass if the lists were empty.
  expect(names.length).toBeGreaterThan(100);
  // A leading "*" is taken as the sign of a name without a text.
  expect(names.filter((name) => name.startsWith('*'))).toEqual([]);
});

test('reads what it can of a faulty file', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  // Parsing from text gives an untyped value, so wrong shapes get past the type checker as they
  // would from a real file.
  const year = JSON.parse(
    '{"Year":2027,"Teams":[null,{"TeamId":1,"LeagueId":13,"Kit":"red"},{"TeamId":2,"LeagueId":13,"Kit":[{}]}],"Leagues":7}',
  );
  const { teams, leagues, nations } = factories.ReferenceData.generateTeamConfiguration(year, []);

  // The null entry is dropped. "red" is no list, so team 1 stays but has no kits, while team 2
  // keeps its one.
  expect(teams.map(({ id, kits }) => [id, kits.length])).toEqual([
    [1, 0],
    [2, 1],
  ]);
  // A number in place of the leagues and a missing list of nations both come out empty.
  expect([...leagues, ...nations]).toEqual([]);
  const rarities = factories.ReferenceData.generateRarities(JSON.parse('[{"id":3,"defaultCosmetics":7},null]'));
  expect(rarities.map(({ id }) => id)).toEqual([3]);
  expect(warn).toHaveBeenCalledTimes(2); // for each file with entries that are none
});
