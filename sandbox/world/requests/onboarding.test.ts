/*
 * Takes one returning account through founding a club in a fresh world: country, club, then
 * lookups of squad, players and mass info. The order matters, because the country picked first
 * decides which leagues the squad and the club search may show later.
 */
import { expect, test } from 'vitest';
import { OnboardingLeagueTypes } from '../../../src/backend/wire/onboarding.ts';
import { playerOf } from '../../sender.ts';
import { World } from '../World.ts';

test('a returning player founds a club and finds a whole squad of the chosen leagues in it', async () => {
  const world = new World();
  const play = playerOf(world, 'returning');
  const body = { clubName: 'Second Half', clubAbbr: 'SEC', purchased: false };

  await play('/user/action/ONBOARDING_COUNTRY_4_SELECTED', { method: 'POST' });
  const { login } = (await play('/user', { method: 'POST', body })).body;
  expect(login).toMatchObject({ clubName: 'Second Half', clubAbbr: 'SEC' });
  const squad = (await play(`/squad/0/user/${world.account('returning').personas[0]!.id}`)).body;
  expect(squad.valid).toBe(true);
  const { itemData } = (await play('/club', { method: 'POST', body: { type: 'player', count: 90, start: 0 } })).body;
  const leagues = itemData.map(({ leagueId }: { leagueId: number }) => leagueId);
  expect(new Set(leagues)).toEqual(new Set([OnboardingLeagueTypes.GERMANY_MENS, OnboardingLeagueTypes.GERMANY_WOMENS]));
  expect((await play('/usermassinfo')).body.squad.players).toEqual(squad.players);
  // The same request again has to be refused, since the account now has a club for this year.
  expect((await play('/user', { method: 'POST', body })).status).not.toBe(200);
});
