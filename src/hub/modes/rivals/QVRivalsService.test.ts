/*
 * Checks the claiming of weekly rivals rewards through the services, against a sandbox world that
 * answers the requests. The helpers unwrap the response of a call, and the tests steer the answers
 * with faults and with the clock.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { World } from '../../../../sandbox/world/World.ts';
import { enterGame } from '../../../../test/enterGame.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { services } from '../../../registries.ts';

const DETAILS = 'GET /qv/game/jw27/rivals/v2/weekly/user/prizeDetails';

let world: World;
let sent: string[];

beforeEach(async () => {
  // Only Date is faked: real timers still run, so requests can finish while setSystemTime moves
  // the clock.
  vi.useFakeTimers({ now: Date.now(), toFake: ['Date'] });
  ({ world, sent } = await enterGame());
});

const getChoices = async () => (await resultOf(services.Rivals.getWeeklyRewardsInfo())).response!.unclaimedRewards;
const claim = (id: number) => resultOf(services.Rivals.claimWeeklyRivalsRewardsById(id));
/**
 * Asks the Sarvel hub, not the rivals service, to see whether a claim has carried over to that
 * answer.
 */
const hasRewards = async () => (await resultOf(services.Sarvel.requestSarvelHub())).response!.rivals.hasRewards;

test('one of the week’s reward sets can be claimed', async () => {
  const choices = await getChoices();
  expect(choices.length).toBeGreaterThan(1);
  expect(await resultOf(services.Rivals.getWeeklyRewardsInfo())).toMatchObject({ success: true, status: 200 });
  // The rewards have been asked for twice by now, yet only one request went out.
  expect(sent).toEqual([DETAILS]);

  const [first, second] = choices;
  const { rewards } = (await claim(second!.id)).response!;
  expect(rewards.map(({ type, value }) => [type, value])).toEqual(
    second!.rewards.map(({ type, value }) => [type, value]),
  );
  expect((await getChoices()).length).toBe(0);
  // One claim uses up the week: the other id now yields an empty list.
  expect((await claim(first!.id)).response).toEqual({ rewards: [] });
});

test('a claim that fails leaves the prize on the home hub, whose user has not seen the event', async () => {
  expect(await hasRewards()).toBe(true);
  // With times: 1 the first claim fails and the repeated one below gets through.
  world.faults.add({ path: '/weekly/reward/', status: 503, times: 1 });
  const [first] = await getChoices();
  expect(await claim(first!.id)).toMatchObject({ success: false, status: 503 });
  expect([await hasRewards(), (await getChoices()).length]).toEqual([true, 3]);
  await claim(first!.id);
  expect(await hasRewards()).toBe(false);
});

test('the choices of an earlier week are not offered again', async () => {
  const answerWith = (...ids: number[]) => {
    const categoryAwardsList = ids.map((categoryId) => ({
      categoryId,
      awards: [{ awardType: 'coin', awardValue: 5 }],
    }));
    const body = JSON.stringify({ prizes: { prizeTiers: [{ categoryAwardsList }] } });
    world.faults.clear();
    world.faults.add({ path: '/prizeDetails', status: 200, body, headers: { 'Cache-Control': 'max-age=120' } });
  };
  answerWith(12, 5);
  expect((await getChoices()).map(({ id }) => id)).toEqual([12, 5]);
  // 121 s is one more than the max-age of 120, so the first answer has run out.
  vi.setSystemTime(Date.now() + 121_000);
  answerWith(7);
  await getChoices();
  expect((await getChoices()).map(({ id }) => id)).toEqual([7]);
});
