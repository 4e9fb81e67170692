/*
 * Runs the service of the offline squad matches against the sandbox that `enterGame` sets up
 * before each test. The tests count requests in `sent`, put faults into `world` to replace
 * answers, and read the repository's flag for unclaimed rewards after a claim.
 */
import { beforeEach, expect, test } from 'vitest';
import type { World } from '../../../../sandbox/world/World.ts';
import { enterGame } from '../../../../test/enterGame.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { repositories, services } from '../../../registries.ts';

let world: World;
let sent: string[];

beforeEach(async () => {
  ({ world, sent } = await enterGame());
});

test('a reduced event makes way for the full one', async () => {
  const mini = await resultOf(services.Vorthal.requestCurrentEventReducedScope());
  expect(mini.data!.event!.prizeTiers).toHaveLength(1);
  expect((await resultOf(services.Vorthal.requestCurrentEventReducedScope())).status).toBe(304);
  const full = await resultOf(services.Vorthal.requestCurrentEventFullScope());
  expect(full.data!.event!.prizeTiers.length).toBeGreaterThan(1);
  const again = await resultOf(services.Vorthal.requestCurrentEventReducedScope());
  // The very same object: a reduced request must not replace a full event that is already held.
  expect(again.data!.event).toBe(full.data!.event);
  expect(sent).toHaveLength(2);
});

/**
 * The award without a value counts as well, so one such prize gives a count of 2 and two give 4.
 */
const coins = { awards: [{ awardType: 'coin', awardValue: 500 }, { awardType: 'coin' }] };

test.each([
  [{ awardedPrizes: [coins, coins] }, [4], true],
  [{ awardedPrizes: [coins], prizesInError: [7] }, [2], false],
  [{ awardedPrizes: [], prizesInError: [7] }, [], false],
  [{}, [], true],
])('a claim that brings %o', async (answer, counts, allClaimed) => {
  repositories.Vorthal.hasUnclaimedRewards = true;
  world.faults.add({ path: '/vrtm/user/prize', status: 200, body: JSON.stringify(answer) });
  const { response } = await resultOf(services.Vorthal.claimRewards());
  expect([response!.rewards.map(({ count }) => count), response!.allClaimed]).toEqual([counts, allClaimed]);
  // In the last row `allClaimed` is true but no prize came, and the flag stays up.
  expect(repositories.Vorthal.hasUnclaimedRewards).toBe(!allClaimed || counts.length === 0);
});

test('hands on a failure', async () => {
  world.faults.add({ path: '/vrtm/', status: 503 });
  const failure = { success: false, status: 503 };
  const load = await resultOf(services.Vorthal.requestCurrentEventFullScope());
  expect(load).toMatchObject({ ...failure, data: { event: undefined } });
  // `allClaimed` is true even here, so a caller has to look at `success` first.
  const claim = await resultOf(services.Vorthal.claimRewards());
  expect(claim).toMatchObject({ ...failure, response: { allClaimed: true, rewards: [] } });
});
