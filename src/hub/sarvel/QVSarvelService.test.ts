/*
 * Checks that the home hub and the single modes agree about unclaimed rewards, through claims, the
 * end of events, late answers, sign-outs and failures. Most tests compare `getCombinedFlags`,
 * which asks the hub, with `getOwnFlags`, which asks the modes. `sent` shows whether an answer
 * came from a cache, and `later` moves the clock on to let caches expire and events end.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Club } from '../../../sandbox/world/state/Club.ts';
import { enterGame } from '../../../test/enterGame.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { SECONDS_PER_DAY } from '../../core/constants/appConstants.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { services } from '../../registries.ts';
import { resetModels } from '../../signin/login/resetModels.ts';
import { QVLeaderboardPermutationDTO } from '../leaderboards/QVLeaderboardPermutationDTO.ts';

const COMBINED = 'GET /qv/game/jw27/sarvel/hub/light';

let sent: string[];
let club: Club;

beforeEach(async () => {
  // Only `Date` is faked: the age of caches and events follows `later`, while timers and promises
  // run as usual.
  vi.useFakeTimers({ now: Date.now(), toFake: ['Date'] });
  const started = await enterGame();
  sent = started.sent;
  club = started.world.clubOf(210001);
});

/**
 * Counts from the faked present, so calls add up: 2.5 days and then 3 make 5.5.
 */
const later = (seconds: number) => vi.setSystemTime(Date.now() + seconds * 1000);

async function getCombinedFlags(): Promise<boolean[]> {
  const { champions, rivals, vorthal } = (await resultOf(services.Sarvel.requestSarvelHub())).response!;
  return [champions.hasRewards, rivals.hasRewards, vorthal.hasRewards];
}

/** What each mode says itself. */
async function getOwnFlags(): Promise<boolean[]> {
  const events = [
    (await resultOf(services.Champions.requestChampsHub())).response!.event!,
    (await resultOf(services.Rivals.getEvent())).response!.event!,
    (await resultOf(services.Vorthal.requestCurrentEventFullScope())).data!.event!,
  ];
  return events.map((event) => event.hasOutStandingRewards());
}

/**
 * The hub is asked before the modes, so its flags can't owe anything to the requests that the
 * modes make in this call.
 */
async function expectFlags(...flags: boolean[]): Promise<void> {
  expect([await getCombinedFlags(), await getOwnFlags()]).toEqual([flags, flags]);
}

async function claimAll(): Promise<QVRewardVO[]> {
  const champions = (await resultOf(services.Champions.claimRewards())).response!.rewards;
  const vorthal = (await resultOf(services.Vorthal.claimRewards())).response!.rewards;
  const { unclaimedRewards } = (await resultOf(services.Rivals.getWeeklyRewardsInfo())).response!;
  // With nothing left to claim the id falls back to 1, so that a repeated claim is still made and
  // can be seen to pay nothing.
  const rivals = await resultOf(services.Rivals.claimWeeklyRivalsRewardsById(unclaimedRewards[0]?.id ?? 1));
  // Champions and Vorthal give sets of rewards, Rivals a plain list; the sets are opened so that
  // all rewards can be counted alike.
  return [...[...champions, ...vorthal].flatMap(({ rewards }) => rewards), ...rivals.response!.rewards];
}

/** Does something while the back end's answer is on its way. */
async function overtake(ask: () => Promise<unknown>, act: () => unknown): Promise<void> {
  const network = globalThis.fetch;
  let open = () => {};
  const gate = new Promise<void>((resolve) => (open = resolve));
  vi.stubGlobal('fetch', async (input: RequestInfo, init?: RequestInit) => {
    // The request reaches the back end at once and only its answer waits, so the answer tells of
    // the time before `act`.
    const answer = await network(input, init);
    await gate;
    return answer;
  });
  const asked = ask();
  // From here on requests pass freely, or those of `act` would wait for a gate that opens only
  // after them. `ask` must therefore call `fetch` before it first yields.
  vi.stubGlobal('fetch', network);
  await act();
  open();
  await asked;
}

test('whatever is claimed is paid once, and gone from the home hub and from its mode', async () => {
  await expectFlags(true, true, true);
  // Taken before the claim, since the rewards are checked against what the club gains.
  const { coins } = club;
  const newItems = club.inPile(ItemPile.PURCHASED).length;

  const rewards = await claimAll();
  const coinRewards = rewards.filter(({ isCoin }) => isCoin);
  expect(coinRewards).toHaveLength(3);
  expect(club.coins - coins).toBe(coinRewards.reduce((sum, { value }) => sum + value, 0));
  expect(club.inPile(ItemPile.PURCHASED).length - newItems).toBe(rewards.filter(({ item }) => item).length);

  sent.length = 0;
  await expectFlags(false, false, false);
  // The flags fell without a new request for the hub: the claims lowered them in the modes'
  // repositories.
  expect(sent).not.toContain(COMBINED);
  // Now the caches are empty, and the back end itself has to confirm it.
  services.Sarvel.reset();
  await expectFlags(false, false, false);

  const balance = club.coins;
  expect((await claimAll()).length).toBe(0);
  expect(club.coins).toBe(balance);
});

test('sees events end, and the prizes that they leave', async () => {
  await claimAll();
  const { event } = (await resultOf(services.Champions.requestChampsHub())).response!;
  expect(event!.getCurrentStage()!.stageLevel).toBe(2);

  later(2.5 * SECONDS_PER_DAY);
  const { response } = await resultOf(services.Champions.requestChampsHub());
  expect(response!.event).toMatchObject({ currentStageId: 0, previousStageId: event!.currentStageId });
  // After 2.5 days only Champions has left a prize; the other two follow within the next three
  // days.
  await expectFlags(true, false, false);
  later(3 * SECONDS_PER_DAY);
  await expectFlags(true, true, true);
});

test('when the home hub hears of a prize first, the mode is asked again', async () => {
  await claimAll();
  later(5 * SECONDS_PER_DAY - 590); // the rivals' week ends after five days
  await getCombinedFlags();
  // The modes are asked 60 seconds before the week ends and the hub 60 seconds after it. By then
  // the hub's answer is 650 seconds old, the mode's only 120.
  later(530);
  await getOwnFlags();
  later(120);
  expect((await getCombinedFlags())[1]).toBe(true);
  // The mode's own answer still said false, so the hub's news must have made it ask again.
  expect((await getOwnFlags())[1]).toBe(true);
});

test('an answer that a claim has overtaken is not kept', async () => {
  await overtake(getCombinedFlags, () => resultOf(services.Champions.claimRewards()));
  expect(await getCombinedFlags()).toEqual([false, true, true]);
  // The overtaken answer was dropped, which is why the hub had to be asked a second time.
  expect(sent.filter((request) => request === COMBINED)).toHaveLength(2);
});

test('a sign-out leaves nothing behind', async () => {
  const askAll = () =>
    Promise.all([
      resultOf(services.Sarvel.requestSarvelHub()),
      resultOf(services.Champions.requestChampsHub()),
      resultOf(services.Rivals.getEvent()),
      resultOf(services.Rivals.getWeeklyRewardsInfo()),
      resultOf(services.Vorthal.requestCurrentEventFullScope()),
      resultOf(services.Social.requestSocialHub()),
      resultOf(services.Messages.getLiveMessages()),
      resultOf(services.Messages.getHubMessages(3)),
      resultOf(services.Leaderboards.requestLeaderboardByPermutation(new QVLeaderboardPermutationDTO())),
    ]);
  await askAll();
  // Clears what the start of the game and the first round have loaded, so that the count begins
  // from nothing.
  resetModels();
  for (let round = 0; round < 2; round += 1) {
    sent.length = 0;
    await askAll();
    // One request for each of the nine calls, so none was answered from before the sign-out.
    expect(sent).toHaveLength(9);
    resetModels();
  }
  await askAll();
  sent.length = 0;
  await askAll();
  // The counterpart: without a sign-out the same nine calls are all answered from memory.
  expect(sent).toEqual([]);
});

test('hands on a failure, and asks again the next time', async () => {
  vi.stubGlobal('fetch', async () => new Response('No', { status: 503 }));
  expect(await resultOf(services.Sarvel.requestSarvelHub())).toMatchObject({ success: false, status: 503 });
  vi.stubGlobal('fetch', async () => Response.json({ activeEvolutionsCount: 2 }));
  // The failure was not cached, and the fields that the answer lacks are filled in.
  expect((await resultOf(services.Sarvel.requestSarvelHub())).response).toEqual({
    champions: { hasRewards: false },
    rivals: { hasRewards: false },
    vorthal: { hasRewards: false },
    liveGameModes: { hasRewards: false },
    evolutions: { active: 2, inactive: 0 },
  });
});
