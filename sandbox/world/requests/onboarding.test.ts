import { expect, test } from 'vitest';
import { playerOf } from '../../sender.ts';
import { World } from '../World.ts';

test('a returning player founds a club and finds a whole squad in it', async () => {
  const world = new World();
  const play = playerOf(world, 'returning');
  const body = { clubName: 'Second Half', clubAbbr: 'SEC', purchased: false };

  const { login } = (await play('/user', { method: 'POST', body })).body;
  expect(login).toMatchObject({ clubName: 'Second Half', clubAbbr: 'SEC' });
  const squad = (await play(`/squad/0/user/${world.account('returning').personas[0]!.id}`)).body;
  expect(squad.valid).toBe(true);
  expect((await play('/usermassinfo')).body.squad.players).toEqual(squad.players);
  expect((await play('/user', { method: 'POST', body })).status).not.toBe(200);
});
