/*
 * Runs the objectives service against a simulated back end and checks what it keeps, what it asks
 * for again, and how it copes with refusals, delays and users who leave. Before each test the date
 * is set to a fixed moment, a new connection is made and the service is initialized. The tests
 * then change the simulated world directly, through its progress, clubs and faults, call the
 * service, and compare its records or the list of sent requests. Deeds in the game reach the
 * service by way of the default dispatcher.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { resultOf, type Connection } from '../../../test/backEnds.ts';
import { connectObjectives, createObjectives } from '../../../test/connectObjectives.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { DwenCapType, JWObjectiveSource } from '../../backend/wire/objectives.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { KXNotificationService } from '../../core/toasts/KXNotificationService.ts';
import { factories, services } from '../../registries.ts';
import type { JWObjectivesService } from './JWObjectivesService.ts';
import type { BaseObjectiveGroupEntity } from './records/BaseObjectiveGroupEntity.ts';
import type { JWCampaignEntity } from './records/JWCampaignEntity.ts';
import type { QVCampaignCategoryEntity } from './records/QVCampaignCategoryEntity.ts';

const PERSONA = 210001;
const DAY = 86400;
const { KEY } = QVServerSettingsRepository;

let connection: Connection;
let objectives: JWObjectivesService;

beforeEach(async () => {
  // Just `Date` is faked. `setTimeout` still runs in real time, which the delayed answers and
  // `vi.waitFor` below depend on.
  vi.useFakeTimers({ now: Date.parse('2026-11-04T19:30:00Z'), toFake: ['Date'] });
  connection = await connectObjectives();
  objectives = services.Objectives;
  objectives.init();
  services.Notification = new KXNotificationService();
});

/**
 * Moves the date alone, so caches grow stale but no timer fires because of it.
 */
const passDays = (days: number) => vi.setSystemTime(Date.now() + days * DAY * 1000);
/**
 * Matches part of the entry, so `/jw/user/season` also counts requests to `/jw/user/season/lite`.
 */
const sentTo = (path: string) => connection.sent.filter((one) => one.includes(path)).length;

/**
 * Fails with a TypeError if there is no response, so tests that expect a refusal call the service
 * directly.
 */
async function loadSeason(): Promise<JWCampaignEntity> {
  return (await resultOf(objectives.requestCampaignDetails())).response!.campaign!;
}

async function loadCategory(id: number): Promise<QVCampaignCategoryEntity> {
  return (await resultOf(objectives.requestCategoryById(id))).data!.category!;
}

/** Does something in the game, and lets the app hear of it as it does from its answers. */
async function act(method: string, path: string, body: object): Promise<void> {
  // The request is built by hand and given straight to the simulated world, so it has to carry the
  // session's id itself.
  const id = services.Authentication.getBrixSession().id;
  const request = new Request(`${location.origin}/qv/game/jw27${path}`, {
    method,
    headers: { 'X-QV-SID': id },
    body: JSON.stringify(body),
  });
  const { dynamicObjectivesUpdates } = await (await connection.world.handle(request)).json();
  // The service isn't called here. It has to pick the updates up from the notification.
  const updates = factories.ObjectivesUpdate.createObjectivesUpdate(dynamicObjectivesUpdates);
  getDefaultDispatcher().notify(AppNotification.OBJECTIVE_UPDATE, {}, updates);
}

/**
 * Reduces a group to plain values, so that the records of two services can be compared by content
 * though they are different objects.
 */
const describeGroup = (group: BaseObjectiveGroupEntity) => [
  group.compositeId,
  group.state,
  group.timesCompleted,
  group.getObjectives().map((one) => [one.id, one.state, one.progress, one.prerequisiteObjectives]),
];

/** All that screens show of how far the user is. */
async function describeAll(service: JWObjectivesService): Promise<object> {
  const campaign = (await resultOf(service.requestCampaignDetails())).response!.campaign!;
  const { metaGroups } = (await resultOf(service.requestMetaObjectiveGroups())).response!;
  const { categories } = (await resultOf(service.requestCategories())).response!;
  return {
    season: [campaign.xp, campaign.hasPremium, campaign.getClaimableTierCount()],
    levels: campaign.getAllLevels().map((level) => [level.id, level.state, level.getClaimedReward()?.id]),
    metaGroups: metaGroups.map(describeGroup),
    categories: categories.map((category) => [category.name, ...category.getGroups().map(describeGroup)]),
  };
}

test('loads once for all who ask, and again when it is stale', async () => {
  // Set before any season is loaded, and expected on the season that is loaded a day later, at the
  // end of the test.
  objectives.setPendingUserTokenCount(4);
  // Both calls start before either has an answer, and must end up with the very same entity.
  const [one, other] = await Promise.all([loadSeason(), loadSeason()]);
  expect(one).toBe(other);
  expect(one).toMatchObject({ title: 'Floodlights', currentLevel: 17, xp: 53350, hasPremium: true });
  expect([one.getLevels().length, one.getClaimableTierCount()]).toEqual([35, 3]);
  // The status 304 marks an answer from what is already held. The check after it confirms that all
  // three calls together cost two requests.
  expect(await resultOf(objectives.requestActiveCampaign())).toMatchObject({ success: true, status: 304 });
  expect(connection.sent).toHaveLength(2);

  const category = await loadCategory(2);
  expect(await loadCategory(2)).toBe(category);
  expect(sentTo('/categories/all')).toBe(1);
  // A day is 86,400 seconds, far beyond the longest lifetimes in the repository, 600 for the
  // season and 300 for the categories.
  passDays(1);
  expect(await loadCategory(2)).not.toBe(category);
  const next = await loadSeason();
  expect([next === one, next.userTokenCount]).toEqual([false, 4]);
});

// One service changes its records step by step while a second one loads them anew at the end. Any
// step that the first applies differently from the back end shows up as a difference.
test('after claims and deeds its records are those of a fresh load', async () => {
  const season = await loadSeason();
  const { metaGroups } = (await resultOf(objectives.requestMetaObjectiveGroups())).response!;
  // Loaded before anything is claimed, so that there are records for the later claims and deeds to
  // update.
  const [floodlights, clubhouse] = [await loadCategory(2), await loadCategory(4)];

  for (const level of season.getClaimableLevels()) await resultOf(objectives.claimLevelReward(season.id, level));
  const sundayLeague = metaGroups.find(({ title }) => title === 'Sunday league')!;
  const [firstTask] = sundayLeague.getObjectives();
  // The first task is claimed by itself before its group, so the group's claim meets an objective
  // that has been claimed already.
  await resultOf(objectives.claimMetaGroupTaskReward(season.id, sundayLeague, firstTask!));
  await resultOf(objectives.claimMetaGroupReward(season.id, sundayLeague));
  await resultOf(floodlights.groupClaimAll('3-202'));
  await resultOf(clubhouse.claimGroupRewards('1-402')); // there is nothing to claim yet

  const completed: string[] = [];
  const { OBJECTIVE_COMPLETE, OBJECTIVE_GROUP_COMPLETE } = AppNotification;
  for (const name of [OBJECTIVE_COMPLETE, OBJECTIVE_GROUP_COMPLETE]) {
    // The array also serves as the observer's key. `void` drops the new length that `push`
    // returns.
    getDefaultDispatcher().addObserver(name, completed, (_, _sender, payload) => void completed.push(payload.name));
  }
  connection.world.progressOf(PERSONA).count('list', 2); // the next answer tells of it
  await act('POST', '/stadium', { tiers: [] });
  await act('PUT', '/squad/0', { players: [] });
  await act('POST', '/stadium', { tiers: [] });
  const names = ['Open the stall', 'New ideas', 'Curtain up', 'Dress circle', 'Fresh lines', 'Groundskeeper'];
  // The lists must match in full, so the order of the notifications counts, and a name announced
  // twice would fail too.
  await vi.waitFor(() => expect(completed).toEqual(names));

  // The season counts as modified after the deeds until its progress has been requested.
  expect(season.modified).toBe(true);
  await resultOf(objectives.requestCampaignProgress(season.id));
  expect(season.modified).toBe(false);
  // Shows that the season and the categories are still the updated records. Had they gone stale,
  // the next line would compare two fresh loads and prove nothing about the updates.
  expect([objectives.isJWCampaignCacheExpired(), objectives.isQVObjectivesCacheExpired()]).toEqual([false, false]);
  expect(await describeAll(objectives)).toEqual(await describeAll(createObjectives()));
});

test.each([
  { name: 'a group', isAll: false, price: 0 },
  { name: 'all of it', isAll: true, price: 1000 },
])('pays for $name once, however often it is claimed', async (claimed) => {
  const category = await loadCategory(2);
  const group = category.getGroup('3-202')!;
  const claim = async () => {
    // The two methods return different types, and the cast lets both be read alike; the test needs
    // no more than their rewards.
    const answer = claimed.isAll ? category.groupClaimAll('3-202') : category.claimGroupRewards('3-202');
    return (await resultOf(answer as ReturnType<typeof category.claimGroupRewards>)).response!.rewards;
  };
  const club = connection.world.clubOf(PERSONA);
  // Copies the numbers before any claim, so the differences can be taken at the end.
  const { coins, recoveredPacks } = club;

  // The first claim is finished before the other two start together, which covers both a late
  // repeat and a simultaneous one. Each must still answer with the pack.
  for (const rewards of [await claim(), ...(await Promise.all([claim(), claim()]))]) {
    expect(rewards.some(({ isPack }) => isPack)).toBe(true);
  }
  expect(group.isRedeemed()).toBe(true);
  // Three claims of all of it pay 1000 coins and one pack in total; paying for each would make it
  // 3000 and three.
  expect([club.coins - coins, club.recoveredPacks - recoveredPacks]).toEqual([claimed.price, 1]);
});

test('puts what a level grants where it belongs', async () => {
  const season = await loadSeason();
  // Skips the second claimable level, as the test needs just the pack and the player.
  const [pack, , player] = season.getClaimableLevels();
  // The player is claimed twice on purpose. Both claims must report success alike, yet a single
  // player is waiting afterwards, followed by the pack, in the order of the claims.
  for (const level of [player!, player!, pack!]) {
    const { response } = await resultOf(objectives.claimLevelReward(season.id, level));
    expect(response).toMatchObject({ hasQVRewards: true, rewards: [] });
    expect(level.isClaimed()).toBe(true);
  }
  const { response } = await resultOf(objectives.claimMetaQVRewards());
  expect(response!.rewards.map(({ isPlayer, isPack }) => [isPlayer, isPack])).toEqual([
    [true, false],
    [false, true],
  ]);
  expect(response!.rewards[0]!.item!.loans).toBe(5);
  // The club keys its items by number, hence the conversion of the id.
  expect(connection.world.clubOf(PERSONA).items.has(Number(response!.rewards[0]!.item!.id))).toBe(true);
  // Fetching empties what was waiting, so a second fetch finds nothing.
  expect((await resultOf(objectives.claimMetaQVRewards())).response!.rewards).toEqual([]);
});

test('fetches what is granted while the answer to an earlier claim is on its way', async () => {
  const season = await loadSeason();
  const { world } = connection;
  // Keeps the original method, bound to its object, because the next line replaces it and the
  // replacement has to call it.
  const handle = world.handle.bind(world);
  world.handle = async (request) => {
    const answer = await handle(request);
    // The wait comes after the request was handled, so the world has already changed while the app
    // is still without its answer.
    if (request.url.includes('/grant/metaRewards')) await new Promise((resolve) => setTimeout(resolve, 60));
    return answer;
  };
  const fetches = [];
  for (const level of season.getClaimableLevels()) {
    await resultOf(objectives.claimLevelReward(season.id, level));
    // Not awaited, so the next level is claimed while this fetch is still under way. Its rewards
    // must not be left behind because a fetch was already running.
    fetches.push(resultOf(objectives.claimMetaQVRewards()));
  }
  await Promise.all(fetches);
  expect(world.progressOf(PERSONA).season.waiting).toEqual([]);
});

test('goes on without the season when its back end is down', async () => {
  // No `times` is given here, unlike in the tests below where the fault is meant to pass.
  connection.world.faults.add({ path: '/jw/', status: 500 });
  expect(await resultOf(objectives.requestCampaignDetails())).toMatchObject({ success: false, status: 500 });
  expect(objectives.isMetaFeatureEnabled()).toBe(false);
  expect(sentTo('/jw/user/season')).toBe(1);
  // The faulty back end would answer 500, so the 503 with code 480 shows that the app refused by
  // itself.
  expect(await resultOf(objectives.requestMetaObjectiveGroups())).toMatchObject({ status: 503, error: { code: 480 } });

  // The game mode's own objectives don't depend on the season and can still be claimed.
  const category = await loadCategory(2);
  expect(await resultOf(category.groupClaimAll('3-202'))).toMatchObject({ success: true });
});

test.each([
  ['half a minute', () => vi.setSystemTime(Date.now() + 30_000)],
  ['a return', () => objectives.setDirty()],
])('has the season back after %s when what has closed it is over', async (_, wait) => {
  connection.world.faults.add({ path: '/jw/', status: 500, times: 1 });
  await resultOf(objectives.requestActiveCampaign());
  // The fault was used up by the first request, so this 503 comes from the app holding back and
  // not from the back end.
  expect([objectives.isSeasonWorthAsking(), await resultOf(objectives.requestActiveCampaign())]).toMatchObject([
    false,
    { status: 503 },
  ]);
  wait();
  expect((await loadSeason()).hasLevels()).toBe(true);
  expect(objectives.isMetaFeatureEnabled()).toBe(true);
});

test('tries a season that could not be loaded again after half a minute', async () => {
  connection.world.faults.add({ path: '/season/lite', status: 404, times: 1 });
  expect(await resultOf(objectives.requestActiveCampaign())).toMatchObject({ success: false, status: 404 });
  // Asks for something else of the season in between, since that answer could wrongly renew the
  // season's own cache.
  await resultOf(objectives.requestMetaObjectiveGroups()); // must not make the missing season look fresh
  expect((await resultOf(objectives.requestActiveCampaign())).response).toEqual({ campaign: undefined });
  expect(sentTo('/season/lite')).toBe(1);
  // The shortest lifetime is 30 seconds, and a cache is expired once that moment has passed, not
  // at the moment itself. 31 seconds are clearly beyond it.
  vi.setSystemTime(Date.now() + 31_000);
  expect((await loadSeason()).hasLevels()).toBe(true);
});

test('keeps nothing of a user who has left, whatever still arrives', async () => {
  await loadSeason();
  const category = await loadCategory(2);
  // Makes the caches stale, so that the requests below really go out and are still open when the
  // user leaves.
  passDays(1);
  connection.world.faults.add({ path: '/', delay: 20 });
  const answered = vi.fn();
  void resultOf(objectives.requestCampaignDetails()).then(answered);
  void resultOf(objectives.requestCategories()).then(answered);
  void act('POST', '/stadium', { tiers: [] });
  // Forgets what was sent so far; the last check then covers just what is sent after the user has
  // left.
  connection.sent.length = 0;

  services.Authentication.reset();
  objectives.reset();
  services.User.reset();
  expect(category.getGroups()).toEqual([]);
  // 80 real milliseconds, well over the delay of 20, give the late answers time to arrive before
  // the checks.
  await new Promise((resolve) => setTimeout(resolve, 80));
  expect(answered).not.toHaveBeenCalled();
  // A late answer that was still taken in would set a new expiry, and one of these would be false.
  expect([objectives.isJWCampaignCacheExpired(), objectives.isQVObjectivesCacheExpired()]).toEqual([true, true]);
  expect(connection.sent).toEqual([]);
});

test('unlocks the premium pass once for what was paid', async () => {
  const { season } = connection.world.progressOf(PERSONA);
  const club = connection.world.clubOf(PERSONA);
  season.hasPass = false;
  // With no season loaded there is nothing to buy the pass for, which gives 404.
  expect(await resultOf(objectives.purchasePremiumPass(GameCurrency.POINTS))).toMatchObject({ status: 404 });

  const campaign = await loadSeason();
  const { coins } = club;
  connection.world.faults.add({ path: '/premiumPass', status: 480, times: 1 });
  const refusal = { success: false, status: 480, error: { code: 480 } };
  expect(await resultOf(objectives.purchasePremiumPass(GameCurrency.COINS))).toMatchObject(refusal);
  // After a refused payment the season's back end mustn't be asked to grant the pass.
  expect([campaign.premiumPrices.get(GameCurrency.COINS)!.amount, sentTo('/season/grant')]).toEqual([0, 0]);

  expect(await resultOf(objectives.purchasePremiumPass(GameCurrency.COINS))).toMatchObject({ response: { campaign } });
  // Over both attempts the coins go down by 500,000, once.
  expect([campaign.hasPremium, coins - club.coins]).toEqual([true, 500000]);
});

// The columns are the status of the answer, whether the season stays switched on, and whether it
// has to be loaded again. 200 makes the season stale, 201 leaves it fresh, and 409 switches it
// off.
test.each([
  [200, true, true],
  [201, true, false],
  [409, false, false],
])('a token for the pass that is answered with %i', async (status, staysOn, isStale) => {
  await loadSeason();
  connection.world.faults.add({ path: '/season/token', status, body: '{}' });
  expect(await resultOf(objectives.redeemPremiumPassToken(1, JWObjectiveSource.UNASSIGNED))).toMatchObject({ status });
  expect([objectives.isMetaFeatureEnabled(), objectives.isJWCampaignCacheExpired()]).toEqual([staysOn, isStale]);
});

test.each([
  ['comes later', true],
  ['is offered again when the payment never arrived', false],
])('the pass that was being paid for as the app was closed %s', async (_, isPaid) => {
  const { season } = connection.world.progressOf(PERSONA);
  season.hasPass = false;
  await loadSeason();
  // The answer takes far longer than the test, so the first service never learns how the payment
  // went.
  connection.world.faults.add({ path: '/premiumPass', delay: 10_000 });
  void resultOf(objectives.purchasePremiumPass(GameCurrency.COINS));
  // Records the payment in the simulated world, as if it had arrived though the app heard nothing
  // of it.
  if (isPaid) season.payPass();

  // A new service stands for the app being opened again. It has to find out about the payment from
  // the back end.
  objectives = createObjectives();
  expect(await loadSeason()).toMatchObject({ hasPremium: isPaid, isPremiumPaid: isPaid });
});

test.each([474, 503])('a token that the season can’t take now, for %i, brings the pass later', async (status) => {
  const { season } = connection.world.progressOf(PERSONA);
  // The token is used up, yet the season has no pass: the state that a refused second step leaves
  // behind.
  Object.assign(season, { hasPass: false, redeemedPasses: 1 });
  await loadSeason();
  connection.world.faults.add({ path: '/season/token', status, times: 1 });
  objectives.noteUsedToken(1);
  await resultOf(objectives.redeemPremiumPassToken(1, JWObjectiveSource.UNASSIGNED));

  // The season has to be switched on for the new service to load it.
  services.Configuration.setFeatureEnabled(KEY.META_DWEN_ENABLED, true);
  objectives = createObjectives();
  expect((await loadSeason()).hasPremium).toBe(true);
  objectives.flushCampaignCache();
  await loadSeason();
  // One request was refused and one brought the pass. The load after the flush must not send a
  // third.
  expect(sentTo('/season/token')).toBe(2);
});

test('a request for the pass that gets no answer leaves the season open', async () => {
  await loadSeason();
  connection.world.faults.add({ path: '/season/token', isLost: true, times: 1 });
  await resultOf(objectives.redeemPremiumPassToken(1, JWObjectiveSource.UNASSIGNED));
  // A lost answer says nothing about the season, in contrast to the 409 above, which closes it.
  expect(objectives.isMetaFeatureEnabled()).toBe(true);
});

test('hears from the progress that the pass was unlocked elsewhere, and of the cap', async () => {
  const { season } = connection.world.progressOf(PERSONA);
  season.hasPass = false;
  const campaign = await loadSeason();
  await resultOf(objectives.requestTokenInventory());
  // The tokens are fresh at this point, so the later change to dirty must come from the pass being
  // unlocked.
  expect([objectives.getGenericTokenCount(), objectives.isTokenCacheDirty()]).toEqual([1, false]);
  const unlocked = vi.fn();
  getDefaultDispatcher().addObserver(AppNotification.PREMIUM_PASS_AUTO_UNLOCKED, {}, unlocked);

  season.hasPass = true;
  season.capType = DwenCapType.HOURLY_CAP;
  // The second request reports the same pass again, and the observer must still have been called
  // just once.
  for (let time = 0; time < 2; time += 1) await resultOf(objectives.requestCampaignProgress(campaign.id));
  await vi.waitFor(() => expect(unlocked).toHaveBeenCalledOnce());
  expect([campaign.hasPremium, objectives.isTokenCacheDirty(), objectives.isJwSpCapReached()]).toEqual([
    true,
    true,
    true,
  ]);
});

test('collects what was left of a season and of milestones that are over', async () => {
  const club = connection.world.clubOf(PERSONA);
  connection.world.progressOf(PERSONA).count('match', 9);
  await loadSeason();
  const claimed: unknown[] = [];
  getDefaultDispatcher().addObserver(
    AppNotification.OBJECTIVE_CAMPAIGN_REWARDS_CLAIM,
    claimed,
    (_, _sender, { type }) => {
      claimed.push(type);
    },
  );
  // Twelve days on, the season is over but the next one hasn't begun, and rewards are still
  // outstanding.
  passDays(12);
  const ended = await loadSeason();
  expect([ended.hasEnded(), ended.hasNextCampaignStarted(), ended.hasOutstandingRewards()]).toEqual([
    true,
    false,
    true,
  ]);
  const { recoveredPacks } = club;
  const { data } = await resultOf(objectives.claimExpiredRewards());
  // Compares the packs in the answer with those the club really gained, so none may be announced
  // without arriving or the other way round.
  expect(data!.rewards.filter(({ isPack }) => isPack)).toHaveLength(club.recoveredPacks - recoveredPacks);
  // Until the grants are marked as seen, the season would go on reporting outstanding rewards.
  await resultOf(objectives.resetAutoGrantedRewards());
  expect((await loadSeason()).hasOutstandingRewards()).toBe(false);

  const milestones = await resultOf(objectives.requestMilestonesAutoClaimState());
  expect(milestones.data).toEqual({ needsMilestonesAutoClaim: true });
  const { data: left } = await resultOf(objectives.claimExpiredLearningRewards());
  expect(left!.rewards).toHaveLength(3); // one of them of a linear group that nobody claimed
  expect((await resultOf(objectives.requestMilestonesAutoClaimState())).data!.needsMilestonesAutoClaim).toBe(false);
  // Each kind of claim is announced once, the season before the milestones.
  expect(claimed).toEqual(['season', 'learning']);

  // Fourteen days after the start the next season is running, and neither points nor the pass
  // carry over.
  passDays(2);
  expect(await loadSeason()).toMatchObject({ title: 'Frost', xp: 0, hasPremium: false });
});

test('answers what is switched off without a request', async () => {
  for (const key of [KEY.OBJECTIVES_ENABLED, KEY.META_DWEN_ENABLED])
    services.Configuration.setFeatureEnabled(key, false);
  expect(await resultOf(objectives.requestCategories())).toMatchObject({ status: 503, error: { code: 480 } });
  expect(await resultOf(objectives.requestMilestonesAutoClaimState())).toMatchObject({ status: 480, error: undefined });
  // The list of rewards is there even in a refusal, so callers can read it without checking first.
  expect(await resultOf(objectives.claimMetaQVRewards())).toMatchObject({ status: 503, response: { rewards: [] } });
  expect(await resultOf(objectives.claimExpiredRewards())).toMatchObject({ status: 480, data: { rewards: [] } });
  expect(connection.sent).toEqual([]);
});
