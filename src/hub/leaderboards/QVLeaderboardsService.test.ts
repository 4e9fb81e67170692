/*
 * Runs the leaderboards service against a sandbox world whose answers can be replaced by faults.
 * Each test enters the game afresh, and the list of sent requests shows whether an answer came
 * from the cache or from the back end.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { World } from '../../../sandbox/world/World.ts';
import { enterGame } from '../../../test/enterGame.ts';
import { GamePlatform } from '../../core/constants/GameSku.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { services } from '../../registries.ts';
import { QVLeaderboardPermutationDTO } from './QVLeaderboardPermutationDTO.ts';

const DEFAULT = 'GET /qv/game/jw27/leaderboards/period/alltime/category/competitor/view/top100';

let world: World;
let sent: string[];

beforeEach(async () => {
  // Only Date is faked. Timers go on running, so promises and delays settle as usual while a test
  // moves the clock.
  vi.useFakeTimers({ now: Date.now(), toFake: ['Date'] });
  ({ world, sent } = await enterGame());
});

const load = (selection: Partial<QVLeaderboardPermutationDTO> = {}) =>
  resultOf(
    services.Leaderboards.requestLeaderboardByPermutation(Object.assign(new QVLeaderboardPermutationDTO(), selection)),
  );

test('lists the choices, each with its kind', async () => {
  const { options, selection } = (await resultOf(services.Leaderboards.requestOptions())).response!;
  expect(options.find(({ id }) => id === 'weekly')).toMatchObject({ groupId: 'period' });
  expect(selection).toEqual(new QVLeaderboardPermutationDTO());
  // A failed request still carries a usable response: no options, and the default selection.
  world.faults.add({ path: '/leaderboards/options', status: 503 });
  expect(await resultOf(services.Leaderboards.requestOptions())).toMatchObject({
    success: false,
    response: { options: [], selection },
  });
});

test('ranks the user among the clubs of the platform, or among all', async () => {
  const { entries } = (await load()).response!;
  const self = entries.find(({ persona }) => persona === 'TouchlineTess')!;
  expect(self).toMatchObject({ clubName: 'Evening Rovers', category: 'competitor', view: 'top100', teamId: 1101 });
  expect(new Set(entries.map(({ platform }) => platform))).toEqual(new Set([GamePlatform.PSN]));
  // The user's club keeps its score but meets more rivals in the global list, so its rank number
  // must grow.
  const all = (await load({ platform: 'global' })).response!.entries;
  expect(all.find(({ persona }) => persona === self.persona)!.rank).toBeGreaterThan(self.rank);
});

test('keeps a leaderboard for five minutes, unless nobody stands on it', async () => {
  const rows = [
    { rank: 2, score: { value: 5 } },
    { rank: 1, score: { value: 9 } },
  ];
  // Two one-time answers are queued: the first load gets the empty list, the second gets the rows,
  // given out of order to show the sorting.
  for (const entries of [[], rows]) {
    world.faults.add({ path: '/leaderboards/', status: 200, body: JSON.stringify({ entries }), times: 1 });
  }
  expect(await load()).toMatchObject({ success: true, response: { entries: [] } });
  const { entries } = (await load()).response!;
  expect(entries.map(({ rank, platform }) => [rank, platform])).toEqual([
    [1, GamePlatform.NONE],
    [2, GamePlatform.NONE],
  ]);
  // Exactly 300,000 ms after loading the entries still count as fresh, hence status 304 and no
  // third request.
  vi.setSystemTime(Date.now() + 300_000);
  expect(await load()).toMatchObject({ success: true, status: 304, response: { entries } });
  expect(sent).toEqual([DEFAULT, DEFAULT]);

  // One millisecond more and they have lapsed, so the next load meets the fault.
  vi.setSystemTime(Date.now() + 1);
  world.faults.add({ path: '/leaderboards/', status: 480, times: 1 });
  expect(await load()).toMatchObject({ success: false, status: 503, error: { code: 480 }, response: { entries: [] } });
  // The failure wasn't stored either: this load asks again and succeeds.
  expect((await load()).status).toBe(200);
});
