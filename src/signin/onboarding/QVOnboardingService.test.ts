/*
 * Runs the onboarding services against a simulated back end, whose faults can be set by path and
 * whose sent requests can be counted. Each test starts with a new connection, DAO and service, so
 * no cached leagues carry over. The cases cover the hour of caching, the order of rewards,
 * founding a club after a failure, and the season's own createClub.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { connect, resultOf, type Connection } from '../../../test/backEnds.ts';
import { createReferenceTables } from '../../../test/createReferenceTables.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { JWDwenRequestQueueService } from '../../backend/requests/queues/JWDwenRequestQueueService.ts';
import { JWUserDAO } from '../../backend/user/JWUserDAO.ts';
import { SECONDS_PER_HOUR } from '../../core/constants/appConstants.ts';
import { accessobjects, services } from '../../registries.ts';
import { JWOnboardingService } from './JWOnboardingService.ts';
import { QVOnboardingDAO } from './QVOnboardingDAO.ts';
import { QVOnboardingService } from './QVOnboardingService.ts';

let connection: Connection;
let onboarding: QVOnboardingService;

beforeEach(async () => {
  createReferenceTables();
  connection = await connect('returning');
  accessobjects.Onboarding = new QVOnboardingDAO(services.Authentication);
  onboarding = new QVOnboardingService(accessobjects.Onboarding);
});

test('keeps the rewards of the leagues for an hour', async () => {
  // Only Date is faked, so promises and timers run on as usual. A cache filled at 1,000 ms lasts
  // until 3,601,000 ms.
  vi.useFakeTimers({ now: 1000, toFake: ['Date'] });
  expect(onboarding.getRewardsForLeague(1)).toBeUndefined();
  const { data } = await resultOf(onboarding.getLeagueRewards());
  expect(data!.leagues.map(({ leagueId }) => leagueId)).toEqual([1, 2, 4, 5]);
  expect(onboarding.getRewardsForLeague(4)!.getOrderedRewards()[0]).toMatchObject({ isPlayer: true, tradable: false });

  expect(await resultOf(onboarding.getLeagueRewards())).toMatchObject({ success: true, status: 200, data });
  // The second load was answered from the repository, so one request is all that went out.
  expect(connection.sent).toHaveLength(1);
  // This is 3,602,000 ms, one second past the expiry, so the next load asks the back end again.
  vi.setSystemTime((SECONDS_PER_HOUR + 2) * 1000);
  connection.world.faults.add({ path: '/onboarding/leagues/awards', status: 500 });
  expect(await resultOf(onboarding.getLeagueRewards())).toMatchObject({ success: false, status: 500, data: undefined });
  // A failed reload leaves the stored leagues in place, although they have expired.
  expect(onboarding.getRewardsForLeague(1)).toBeDefined();
});

test('puts the rewards of a league in order', async () => {
  const award = (halId: number) => ({ halId, count: 1, awardType: 'pack', value: 301 });
  const leagueRewardsDtoList = [
    { displayPriority: 2, awardList: [award(1)] },
    { displayPriority: 1, awardList: [award(2), award(3)] },
    { displayPriority: 0 },
  ];
  // Both records have league id 1. The answer keeps the two, while the repository's map keeps the
  // later one, which has the awards.
  vi.stubGlobal('fetch', async () => Response.json([{ leagueId: 1 }, { leagueId: 1, leagueRewardsDtoList }]));
  const { data } = await resultOf(onboarding.getLeagueRewards());
  expect(data!.leagues).toHaveLength(2);
  // Priority 1 goes before 2, and awards 2 and 3 of the same group keep their order because the
  // sort is stable. The group with priority 0 has no awards and leaves no trace.
  expect(
    onboarding
      .getRewardsForLeague(1)!
      .getOrderedRewards()
      .map(({ assetId }) => assetId),
  ).toEqual([2, 3, 1]);
});

test('founds the club of a returning player in the league of choice', async () => {
  const persona = services.Authentication.getBrixSession().user!.getSelectedPersona()!;
  expect(await resultOf(onboarding.selectLeague(3))).toMatchObject({ success: false, status: 400 });
  expect(connection.sent).toEqual([]);
  expect(await resultOf(onboarding.selectLeague(2))).toMatchObject({ success: true, response: { leagueId: 2 } });

  // The fault strikes once: the first attempt ends at the history request, before the persona is
  // asked for a club, and the second goes through.
  connection.world.faults.add({ path: '/user/historical', status: 500, times: 1 });
  expect(await resultOf(onboarding.createClub())).toMatchObject({ success: false, status: 500 });
  expect(persona.hasClubForCurrentYear).toBe(false);
  expect(await resultOf(onboarding.createClub())).toMatchObject({ success: true });
  expect(persona.getCurrentClub()).toMatchObject({ name: 'Sunday Sweepers', year: 2027 });
  expect(persona.getLoyaltyRewards().map(({ type }) => type)).toEqual(['coin', 'pack', 'item']);
});

test('brings back the season that did not know the player', async () => {
  const { META_DWEN_ENABLED } = QVServerSettingsRepository.KEY;
  const season = new JWOnboardingService(new JWUserDAO(services.Authentication, new JWDwenRequestQueueService()));
  await resultOf(services.Authentication.requestDWENUser());
  // Starts from false, so that the true at the end can be put down to createClub.
  services.Configuration.setFeatureEnabled(META_DWEN_ENABLED, false);

  connection.world.faults.add({ path: '/jw/user', status: 500, times: 1 });
  expect(await resultOf(season.createClub())).toMatchObject({ success: false, status: 500 });
  expect(services.Configuration.checkFeatureEnabled(META_DWEN_ENABLED)).toBe(false);
  // With isLost in place of a status, createClub still reports success, unlike after the 500
  // above.
  connection.world.faults.add({ path: '/jw/user', isLost: true, times: 1 });
  expect(await resultOf(season.createClub())).toMatchObject({ success: true });
  expect(services.Configuration.checkFeatureEnabled(META_DWEN_ENABLED)).toBe(true);
  expect(services.Authentication.getDWENSession().error).toBeUndefined();
});
