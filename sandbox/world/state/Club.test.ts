/*
 * Checks the limits that go by the calendar, through the requests a player sends and the club's
 * own state. Each test gets a new world whose clock starts at a fixed noon, so that days pass only
 * when a test advances it.
 */
import { beforeEach, expect, test } from 'vitest';
import { playerOf, type Send } from '../../sender.ts';
import { World } from '../World.ts';

const DAY = 86400;

let world: World;
let play: Send;

beforeEach(() => {
  world = new World({ now: () => Date.UTC(2027, 0, 10, 12) });
  play = playerOf(world);
});

test('event tokens and players who come back are limited for each day', async () => {
  const club = world.clubOf(210001);
  const read = async () => (await play('/usermassinfo')).body.userInfo.eventTokenEarning[0];
  const before = club.balances.EVENT_TOKEN_1!;
  for (const _ of [1, 2]) club.addEventTokens('EVENT_TOKEN_1', 20);
  // The first call takes all 20 and the second only 10; with 20 counted earlier that day, that
  // makes 50.
  expect([club.balances.EVENT_TOKEN_1! - before, (await read()).periodEarned]).toEqual([30, 50]);
  club.restored.add(5);
  const restore = async () => {
    const { id, key } = club.discarded.map(({ item, date }) => ({ id: item.id, key: `${date}-${item.id}` }))[0]!;
    return (await play(`/undiscard/item/${id}?key=${key}`, { method: 'POST' })).status;
  };
  club.items.clear();
  expect(await restore()).toBe(462);
  // A full day from noon crosses midnight UTC, where both daily counts fall back to zero.
  world.clock.advance(DAY);
  expect([await restore(), (await read()).periodEarned]).toEqual([204, 0]);
});

test('the play statistics close a week with the first thing that is done after it', async () => {
  const read = async () => {
    const { playerHealthStats, crtServerTime } = (await play('/playStats')).body;
    const [{ current, previous, total, nextRolloverTime }] = playerHealthStats;
    return { figures: [current, previous, total], isOver: nextRolloverTime <= crtServerTime };
  };
  const { figures } = await read();
  const [current, previous, total] = figures as [number, number, number];
  world.clock.advance(14 * DAY);
  // Reading closes nothing, so the old week's figures stay though its end has passed.
  expect(await read()).toEqual({ figures, isOver: true });
  await play('/playStats', { method: 'PUT', body: [{ id: 'timeSpentSarvApp', value: 60 }] });
  // Two week ends were passed, hence 2 more weeks; current moves into previous before the 60 is
  // added.
  expect(await read()).toEqual({ figures: [60, previous + current, total + 2], isOver: false });
});
