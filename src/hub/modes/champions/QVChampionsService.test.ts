/*
 * Plays the champions service against the sandbox's back end and checks when it asks, what it
 * keeps and what it reports after a failure. Each test enters the game anew, so no event or flag
 * is carried over; `sent` holds the requests that went out.
 */
import { beforeEach, expect, test } from 'vitest';
import type { World } from '../../../../sandbox/world/World.ts';
import { enterGame } from '../../../../test/enterGame.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { repositories, services } from '../../../registries.ts';

const HUB = 'GET /qv/game/jw27/champs2/user/hub';

let world: World;
let sent: string[];

beforeEach(async () => {
  ({ world, sent } = await enterGame());
});

const load = () => resultOf(services.Champions.requestChampsHub());

test('keeps the event at hand while its stage lasts, but not for a mode that is switched off', async () => {
  const { event } = (await load()).response!;
  const again = await load();
  // 304 marks an answer from the event at hand, which is why the same object must come back.
  expect([again.success, again.status]).toEqual([true, 304]);
  expect(again.response!.event).toBe(event);
  // The event is still stored here, so the refusal shows that the switch counts for more than the
  // cache.
  services.Configuration.setFeatureEnabled('enableVOQChamps2', false);
  const refusal = { success: false, status: 503, error: { code: 480 }, response: { event: undefined } };
  expect(await load()).toMatchObject(refusal);
  expect(sent).toEqual([HUB]);
});

test('a back end that has switched the mode off isn’t asked again', async () => {
  // The setting changes in the back end alone, so the first load has to ask before the client can
  // know.
  world.settings.set('enableVOQChamps2', 0);
  expect(await load()).toMatchObject({ success: false, error: { code: 480 } });
  expect(await load()).toMatchObject({ success: false, error: { code: 480 } });
  expect(sent).toEqual([HUB]);
});

test('a claim that fails leaves the reward to be claimed', async () => {
  await load();
  world.faults.add({ path: '/champs2/user/prize', status: 503, times: 1 });
  expect(await resultOf(services.Champions.claimRewards())).toMatchObject({
    success: false,
    response: { rewards: [] },
  });
  expect(repositories.Champions.hasUnclaimedRewards).toBe(true);
  // 200 instead of 304 means that the event was fetched again after the failed claim.
  expect((await load()).status).toBe(200);
});

test('only an answer tells that nothing waits', async () => {
  const check = async () => {
    const { response } = await resultOf(services.Champions.checkOutstandingRewards());
    return [response!.hasOutstandingRewards, repositories.Champions.hasUnclaimedRewards];
  };
  expect(await check()).toEqual([true, true]);
  world.faults.add({ path: '/champs2/user/rewards', status: 503, times: 1 });
  // The failed check answers false, yet the repository keeps the true it learned before.
  expect(await check()).toEqual([false, true]);
  await resultOf(services.Champions.claimRewards());
  expect(await check()).toEqual([false, false]);
});
