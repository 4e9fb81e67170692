/*
 * Runs the challenge service against a simulated back end and compares what the app believes with
 * what that back end holds. A test usually finds a set by name, fills a challenge's squad with
 * players who fit, hands it in and checks answers, coins and requests. Many tests disturb this
 * path with double taps, lost or refused requests, stale records or a moved clock. The club is
 * opened anew before each test, and the helpers read it from a shared variable, so whoever reopens
 * it has to assign it again.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { challengeSets } from '../../../sandbox/world/football/challenges.ts';
import type { Item } from '../../../sandbox/world/state/Item.ts';
import { toItemData } from '../../../sandbox/world/state/Item.ts';
import { enterPlayer, openEvolution, tryPlayer } from '../../../test/openEvolution.ts';
import { expectTruth, getChanges, listen, openClub, reopenClub, type OpenClub } from '../../../test/openClub.ts';
import { solveChallenge } from '../../../test/solveChallenge.ts';
import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import { accessobjects, factories, repositories, services } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import { saveSession } from '../../signin/login/sessionEnd.ts';
import type { QVZDCChallengeEntity } from './QVZDCChallengeEntity.ts';
import { QVZDCService } from './QVZDCService.ts';
import type { QVZDCSetEntity } from './QVZDCSetEntity.ts';

let open: OpenClub;

beforeEach(async () => {
  open = await openClub();
});

/**
 * The challenges are requested as well, because the tests go on to read them from the set with
 * `getChallenges`. Another service can be passed to look at the same set through a separate cache.
 */
async function findSet(name: string, service = services.ZDC): Promise<QVZDCSetEntity> {
  const { sets } = (await resultOf(service.requestSets())).data!;
  const set = sets.find((one) => one.name === name)!;
  await resultOf(service.requestChallengesForSet(set));
  return set;
}

/** Starts a challenge and fills its squad with players whom it takes. */
async function prepare(challenge: QVZDCChallengeEntity): Promise<Item[]> {
  const { data } = await resultOf(services.ZDC.loadChallenge(challenge));
  // The sandbox's own definition of the challenge, found by id, tells the solver what is asked.
  const asked = challengeSets().flatMap(({ challenges }) => challenges);
  const starters = solveChallenge(
    open.club,
    asked.find(({ id }) => id === challenge.id)!,
  );
  // The index is the slot, so gaps among the starters have to stay until the squad is filled.
  starters.forEach((item, slot) => {
    if (item) data!.squad!.addItemToSlot(slot, factories.Item.createItem(toItemData(item)));
  });
  // With the gaps gone, an index in this list need not be a slot any more.
  return starters.filter((item) => item !== undefined);
}

/** How far the user is, as the app shows it. */
async function look(service: QVZDCService): Promise<object[]> {
  // Reduces sets and challenges to plain values, so that the records of two services can be
  // compared although they are different objects.
  const { sets } = (await resultOf(service.requestSets())).data!;
  return Promise.all(
    sets.map(async (set) => {
      const { challenges } = (await resultOf(service.requestChallengesForSet(set))).data!;
      return {
        name: set.name,
        done: [set.challengesCompletedCount, set.timesCompleted, set.totalSubmittedScore, set.isFavourite],
        challenges: challenges.map(({ id, status, timesCompleted, submittedScore }) => [
          id,
          status,
          timesCompleted,
          submittedScore,
        ]),
      };
    }),
  );
}

/** Compares what the app knows with what the back end says now. */
async function expectFreshness(): Promise<void> {
  // The new service starts without anything loaded, so its view comes from the back end, while
  // `services.ZDC` may answer from what it has.
  expect(await look(services.ZDC)).toEqual(await look(new QVZDCService(accessobjects.ZDC, repositories.Item)));
  await resultOf(services.User.requestCurrencies()); // as the popup does that shows the rewards
  await expectTruth(open);
}

test('hands a squad in once, however often it is tapped', async () => {
  const set = await findSet('Foundations');
  const [, challenge, , other] = set.getChallenges() as [never, QVZDCChallengeEntity, never, QVZDCChallengeEntity];
  const players = await prepare(challenge);
  await prepare(other);
  // A second record of the same player, matched by id: he is now in the squads of two challenges,
  // and handing in one has to take him out of the other.
  const shared = factories.Item.createItem(toItemData(players[0]!));
  other.squad!.addItemToSlot(15, shared);
  await expectTruth(open);
  open.world.settings.set('enableSeasonalCampaigns', 1);
  open.world.progressOf(open.club.personaId).earn(50); // so that there is something to tell
  // Listening starts only after the preparations, so what they trigger isn't heard.
  const heard = await listen();
  const { coins } = open.club;
  // Emptied so that `getChanges` shows only the requests from here on.
  open.sent.length = 0;

  const submit = () => resultOf(services.ZDC.submitChallenge(challenge, set, true, true));
  // Both calls start before either is answered. `toBe` then demands the very same result object,
  // so the second tap has to join the first instead of sending its own request.
  const [result, again] = await Promise.all([submit(), submit()]);
  expect(result).toBe(again);
  expect(result).toMatchObject({ success: true, data: { challengeId: 22, setId: 2, setCompleted: false } });
  // The order matters: the squad has to be saved before it is handed in, and the other squad can
  // be updated only once its player is gone.
  expect(getChanges(open)).toEqual([
    'PUT /qv/game/jw27/sbs/challenge/22/squad',
    'PUT /qv/game/jw27/sbs/challenge/22',
    `PUT /qv/game/jw27/sbs/challenge/${other.id}/squad`, // it has lost a player
  ]);
  expect(open.club.coins - coins).toBe(1200);
  expect(players.some(({ id }) => open.club.items.has(id))).toBe(false);
  expect([challenge.isCompleted(), set.challengesCompletedCount]).toEqual([true, 1]);
  // An index of -1 says that the player is in no slot.
  expect(other.squad!.getSlot(shared).index).toBe(-1);
  // The notification may arrive after the answer to the submission, hence the wait.
  await vi.waitFor(() => expect(heard.map(({ name }) => name)).toContain(AppNotification.OBJECTIVE_UPDATE));
  await expectFreshness();

  // With the first submission settled, a further one is an attempt of its own. It is refused, and
  // the coins stay at the 1200 paid once.
  const { success, error } = await submit();
  expect([success, error?.code, open.club.coins - coins]).toEqual([false, BrixErrorCode.STATE_INVALID, 1200]);
});

describe('what the browser sends twice, as the connection broke, happens once:', () => {
  beforeEach(() => {
    // Taken before the spy replaces it; calling `open.world.handle` inside the mock would call the
    // mock again without end.
    const { handle } = open.world;
    vi.spyOn(open.world, 'handle').mockImplementation(async (request) => {
      // The first pass gets a clone, because the body of a request can be read only once. Its
      // answer is dropped, so the app sees only the answer to the repetition.
      if (request.method !== 'GET') await handle.call(open.world, request.clone());
      return handle.call(open.world, request);
    });
  });

  test('a squad', async () => {
    const set = await findSet('Foundations');
    const [challenge] = set.getChallenges() as [QVZDCChallengeEntity];
    const players = await prepare(challenge);
    const submit = () => resultOf(services.ZDC.submitChallenge(challenge, set, true, true));
    expect(await submit()).toMatchObject({ success: true, data: { setCompleted: false } });
    expect(players.some(({ id }) => open.club.items.has(id))).toBe(false);
    await expectFreshness();
    // Only a repetition of the same request is forgiven. Handing the squad in again afterwards is
    // a new attempt and fails.
    expect(await submit()).toMatchObject({ success: false, data: undefined });
  });

  test('players without a squad', async () => {
    const set = await findSet('Clear the attic');
    const [challenge] = set.getChallenges() as [QVZDCChallengeEntity];
    // A challenge of this kind has to be initiated before it takes players.
    expect((await resultOf(services.ZDC.initiateOneClickChallenge(challenge))).success).toBe(true);
    const [item] = open.club.inPile(ItemPile.STORAGE) as [Item];
    const result = await resultOf(services.ZDC.submitOneClickChallenge(challenge, set, [item.id]));
    expect(result).toMatchObject({ success: true, data: { challengeCompleted: false } });
    await expectFreshness();
  });
});

describe('what the user changes in a squad', () => {
  // The end of the address to which this challenge's squad is saved. Together with the method PUT,
  // the faults hit saving but leave loading alone.
  const path = '/challenge/24/squad';
  let set: QVZDCSetEntity;
  let challenge: QVZDCChallengeEntity;

  beforeEach(async () => {
    set = await findSet('Foundations');
    challenge = set.getChallenge(24)!;
  });

  /** Has the app ask the back end, as it does after a few minutes or for another device. */
  async function reopen(): Promise<readonly (number | string)[]> {
    // Makes the cached sets stale, so that `findSet` brings new records instead of the one the
    // test has been changing.
    services.ZDC.nSquadChanged();
    const fresh = (await findSet('Foundations')).getChallenge(24)!;
    const { data } = await resultOf(services.ZDC.loadChallenge(fresh));
    // One id for each slot, with 0 for an empty one; the tests rely on this when they expect
    // `ids.with(3, 0)`.
    return data!.squad!.getPlayers().map(({ item }) => item.id);
  }

  test('is handed in as it was last, however late the answers to its saves are', async () => {
    const [starter, ...others] = await prepare(challenge);
    // Somebody from the club who isn't among the starters, so that it shows afterwards which of
    // the two was handed in.
    const substitute = open.club
      .inPile(ItemPile.CLUB)
      .find((item) => item.definition.type === 'player' && ![starter, ...others].includes(item))!;
    const { squad } = challenge;
    squad!.addItemToSlot(15, factories.Item.createItem(toItemData(substitute)));
    const slot = squad!.getPlayers().findIndex(({ item }) => item.id === starter!.id);
    // Only the first save is slow, so its answer can arrive after that of the second.
    open.world.faults.add({ path, method: 'PUT', delay: 100, times: 1 });
    // The first swap brings the substitute in and the second brings the starter back. Neither save
    // is awaited. In the end the starter has to be gone from the club and the substitute still
    // there; the reverse would mean that the outdated first save had won.
    for (let swap = 0; swap < 2; swap += 1) {
      squad!.swapPlayersByIndex(slot, 15);
      services.ZDC.saveChallenge(challenge);
    }
    expect((await resultOf(services.ZDC.submitChallenge(challenge, set, true, true))).success).toBe(true);
    expect([starter!, substitute].map(({ id }) => open.club.items.has(id))).toEqual([false, true]);
  });

  test('stays while it can’t be saved, and goes out when the challenge is opened again', async () => {
    await prepare(challenge);
    await resultOf(services.ZDC.saveChallenge(challenge));
    const ids = challenge.squad!.getPlayers().map(({ item }) => item.id);
    // Without `times` the fault lasts until it is cleared, so the first reopening can't save
    // either.
    open.world.faults.add({ path, method: 'PUT', status: 503 });
    challenge.squad!.removeItemFromSlot(3);
    expect((await resultOf(services.ZDC.saveChallenge(challenge))).success).toBe(false);
    const changed = ids.with(3, 0);
    // The back end still has the player in slot 3, so the gap can come only from the change that
    // the app has kept.
    expect(await reopen()).toEqual(changed);
    open.world.faults.clear();
    // Opening the challenge with the fault gone is what sends the kept change.
    await reopen();
    services.ZDC.reset(); // as if it was another device
    expect(await reopen()).toEqual(changed);
  });

  test('goes out before the user leaves, who waits for it', async () => {
    await prepare(challenge);
    await resultOf(services.ZDC.saveChallenge(challenge));
    const ids = challenge.squad!.getPlayers().map(({ item }) => item.id);
    // The fault ends after two requests, which leaves room for the save to succeed while
    // `saveSession` is waiting.
    open.world.faults.add({ path, method: 'PUT', status: 503, times: 2 });
    challenge.squad!.removeItemFromSlot(3);
    expect((await resultOf(services.ZDC.saveChallenge(challenge))).success).toBe(false);
    await saveSession();
    // Forgets what the app holds, so that the squad read next shows what has reached the back end.
    services.ZDC.reset();
    expect(await reopen()).toEqual(ids.with(3, 0));
  });

  test('goes out after the next sign-in when the connection is gone', async () => {
    await prepare(challenge);
    await resultOf(services.ZDC.saveChallenge(challenge));
    const ids = challenge.squad!.getPlayers().map(({ item }) => item.id);
    open.world.faults.offline = true;
    challenge.squad!.removeItemFromSlot(3);
    await resultOf(services.ZDC.saveChallenge(challenge));
    // The shared variable has to follow the reopened club, as the helpers would otherwise go on
    // with the old one.
    open = await reopenClub(open);
    // The elements are evaluated in order: the storage is read only after the challenge was
    // reopened, when the kept change has been sent and its entry removed.
    expect([await reopen(), localStorage.getItem('kvaro.unsavedChallenges')]).toEqual([ids.with(3, 0), null]);
  });

  test('is taken back when the back end refuses it', async () => {
    await prepare(challenge);
    await resultOf(services.ZDC.saveChallenge(challenge));
    const ids = challenge.squad!.getPlayers().map(({ item }) => item.id);
    // A 409 is a refusal, not an outage like the 503 above: the change is given up instead of
    // being kept for later, and the squad is again as it was last saved.
    open.world.faults.add({ path, method: 'PUT', status: 409, times: 1 });
    challenge.squad!.removeItemFromSlot(3);
    await resultOf(services.ZDC.saveChallenge(challenge));
    const { data } = await resultOf(services.ZDC.loadChallenge(challenge));
    expect(data!.squad!.getPlayers().map(({ item }) => item.id)).toEqual(ids);
  });
});

describe('a squad that is refused', () => {
  let set: QVZDCSetEntity;
  let challenge: QVZDCChallengeEntity;
  // Reads `challenge` and `set` when it is called, so it can be defined before they are assigned.
  // `skips` decides whether losses in the user's other squads are accepted.
  const submit = (skips = false) => resultOf(services.ZDC.submitChallenge(challenge, set, skips, true));

  beforeEach(async () => {
    set = await findSet('Foundations');
    challenge = set.getChallenge(24)!;
  });

  test('names the squads that would lose players, and is taken when that is not to matter', async () => {
    const players = await prepare(challenge);
    const [first, second] = players as [Item, Item];
    // The id 0 is an empty slot and must not turn up among the violations.
    open.club.squads.create('Sundays', 'f433a', [
      { id: second.id, dream: false },
      { id: 0, dream: false },
    ]);
    // The first squad holds both players and the second none, so the answer has to name the first
    // with two ids, leave out the second, and name the new one with a single id.
    open.club.squads.find(0).players = [first, second].map(({ id }) => ({ id, dream: false }));
    open.club.squads.find(1).players = [];

    const { success, status, data } = await submit();
    expect([success, status]).toEqual([false, 409]);
    expect(data).toEqual({
      itemViolations: [
        { name: 'Night shift', itemIds: [first.id, second.id] },
        { name: 'Sundays', itemIds: [second.id] },
      ],
    });
    // A refusal leaves everything as it was: the challenge is still in progress, nothing is
    // counted and the player is still in the club.
    expect([challenge.isInProgress(), set.challengesCompletedCount, open.club.items.has(first.id)]).toEqual([
      true,
      0,
      true,
    ]);
    expect(await submit(true)).toMatchObject({ success: true, data: { setCompleted: false } });
  });

  // The last column holds functions because the table is built before any challenge exists; each
  // runs only after the squad has been prepared.
  test.each<[string, number, () => void]>([
    ['under old rules of chemistry', BrixErrorCode.CHEMISTRY_VERSION_MISMATCH, () => (open.world.chemistryVersion = 2)],
    ['that does not do', BrixErrorCode.INVALID_DECK, () => challenge.squad!.removeItemFromSlot(3)],
    [
      'with players who are needed elsewhere',
      BrixErrorCode.SOME_ITEMS_NOT_FREE,
      () => (open.club.items.get(Number(challenge.squad!.getPlayers()[0]!.item.id))!.pile = ItemPile.TRANSFER),
    ],
  ])('%s comes with the code', async (_, code, spoil) => {
    await prepare(challenge);
    spoil();
    // Losses in other squads are accepted here, so that they can't be the reason for the refusal.
    const result = await submit(true);
    expect([result.success, result.error?.code, result.data]).toEqual([false, code, undefined]);
    expect(challenge.isInProgress()).toBe(true);
  });

  test('is loaded anew after a refusal because of a player who was sold on the console', async () => {
    const [sold] = await prepare(challenge);
    await resultOf(services.ZDC.saveChallenge(challenge));
    // Changed directly in the simulated world, so the app doesn't know of it and still shows the
    // player in the squad.
    open.club.items.get(Number(sold!.id))!.pile = ItemPile.TRANSFER;
    await submit(true);
    const { data } = await resultOf(services.ZDC.loadChallenge(challenge));
    // Exactly one slot has lost its player: the squad comes from the back end, not from the app's
    // outdated copy.
    expect(data!.squad!.getFieldPlayers().filter((slot) => !slot.isValid())).toHaveLength(1);
  });

  test('is not even sent without players or with the feature off', async () => {
    // No challenge has been loaded at this point, so there is no squad to save or to hand in, and
    // both calls end with 400.
    expect([(await submit()).status, (await resultOf(services.ZDC.saveChallenge(challenge))).status]).toEqual([
      400, 400,
    ]);
    await prepare(challenge);
    open.sent.length = 0;
    open.world.settings.set('enableSquadBuildingSetsFeature', 0);
    // The first attempt learns from the back end that the feature is off. The second is answered
    // without a request, which is why just one is counted for both.
    expect((await submit()).error?.code).toBe(BrixErrorCode.SERVICE_IS_DISABLED);
    expect((await submit()).status).toBe(BrixErrorCode.SERVICE_IS_DISABLED);
    expect(open.sent).toHaveLength(1);
  });
});

test('a set that can be done again starts over until it is used up, and opens again the next day', async () => {
  const submit = async (): Promise<unknown> => {
    // Found again for each run, so that the counts are read from the app's current record.
    const set = await findSet('Silver to gold');
    const [challenge] = set.getChallenges() as [QVZDCChallengeEntity];
    await prepare(challenge);
    const { data } = await resultOf(services.ZDC.submitChallenge(challenge, set, true, false));
    await expectFreshness();
    // A refused squad comes with violations instead of `setCompleted`, so the key is checked
    // before it is read.
    return [data && 'setCompleted' in data && data.setCompleted, challenge.status, set.getRepeatsRemaining()];
  };
  // The awaits run one after the other. Of three runs, two and then one remain, and the challenge
  // starts over each time; after the third it stays completed.
  expect([await submit(), await submit(), await submit()]).toEqual([
    [true, 'NOT_STARTED', 2],
    [true, 'NOT_STARTED', 1],
    [true, 'COMPLETED', 0],
  ]);
  expect((await findSet('Silver to gold')).isComplete()).toBe(true);
  open.world.clock.advance(86400);
  // The clock alone doesn't change the loaded records; they have to be dropped for the new day's
  // three runs to show.
  services.ZDC.reset();
  expect((await findSet('Silver to gold')).getRepeatsRemaining()).toBe(3);
});

test('a favourite whose answer gets lost is one all the same', async () => {
  const set = await findSet('Ligue Boréale');
  // The request arrives and only its answer is lost, once, so the app has to find out that the set
  // is tagged already.
  open.world.faults.add({ path: '/sbs/sets/tag', isLost: true, times: 1 });
  expect(await resultOf(services.ZDC.toggleFavouriteTag(set))).toMatchObject({ success: true });
  expect(set.isFavourite).toBe(true);
});

test('a favourite that is done for good is none any more', async () => {
  const set = await findSet('Ligue Boréale');
  const tag = () => resultOf(services.ZDC.toggleFavouriteTag(set));
  // Two separate toggles would cancel each other out. Ending as a favourite shows that the second
  // tap joined the first.
  const [{ data }] = await Promise.all([tag(), tag()]);
  expect(data).toEqual({ setId: set.id, isFavourite: true });
  // Index 1 is the favourites: categories are sorted by priority, where the one for all sets has
  // -2 and this one -1.
  const getFavourites = async () => (await resultOf(services.ZDC.requestSets())).data!.categories[1]!.setIds;
  expect(await getFavourites()).toContain(set.id);
  // One after the other, as each squad has to be solved with the players who are left after the
  // previous one.
  for (const challenge of set.getChallenges()) {
    await prepare(challenge);
    await resultOf(services.ZDC.submitChallenge(challenge, set, true, true));
  }
  // The tag may go only after the last submission has been answered, so this waits for it.
  await vi.waitFor(() => expect(set.isFavourite).toBe(false));
  expect([set.isComplete(), await getFavourites()]).toEqual([true, expect.not.arrayContaining([set.id])]);
  await expectFreshness();
});

describe('a challenge that takes players without a squad', () => {
  test('adds up what they are worth, from the club and the storage, and pays in the end', async () => {
    const set = await findSet('Clear the attic');
    const [challenge] = set.getChallenges() as [QVZDCChallengeEntity];
    await resultOf(services.ZDC.initiateOneClickChallenge(challenge));
    await expectTruth(open);
    const submit = async (pile: ItemPile, count: number) => {
      // Leaves out loans and players rated below 75, so that every player sent can count towards
      // the score.
      const items = open.club.inPile(pile).filter(({ definition, loan }) => definition.rating >= 75 && !loan);
      const itemIds = items.slice(0, count).map(({ id }) => id);
      // Sent twice at once; the comparison with the back end then shows whether the app has
      // counted the players twice.
      const calls = [1, 2].map(() => resultOf(services.ZDC.submitOneClickChallenge(challenge, set, itemIds)));
      const [result] = await Promise.all(calls);
      await expectFreshness();
      return result!.data;
    };
    const first = await submit(ItemPile.STORAGE, 2);
    expect(first).toMatchObject({ challengeCompleted: false, setCompleted: false, grantedChallengeAwards: [] });
    // The set's total equals the score of its one challenge so far, and both have to move
    // together.
    expect([challenge.isInProgress(), set.totalSubmittedScore]).toEqual([true, challenge.submittedScore]);
    expect(challenge.getScoreProgress()).toBeGreaterThan(0);
    expect(await submit(ItemPile.CLUB, 8)).toMatchObject({
      challengeCompleted: true,
      grantedChallengeAwards: [{ isPack: true, value: 201 }],
    });
    expect([challenge.isCompleted(), set.challengesCompletedCount]).toEqual([true, 1]);
  });

  test('compensates for what was begun when it ends, once', async () => {
    const set = await findSet('Clear the attic');
    const [challenge] = set.getChallenges() as [QVZDCChallengeEntity];
    await resultOf(services.ZDC.initiateOneClickChallenge(challenge));
    const [item] = open.club.inPile(ItemPile.STORAGE) as [Item];
    await resultOf(services.ZDC.submitOneClickChallenge(challenge, set, [item.id]));
    // Ten days later the challenge is over, with one player handed in and the required 400 not
    // reached.
    open.world.clock.advance(10 * 86400);
    services.ZDC.reset();

    const { coins } = open.club;
    await resultOf(services.ZDC.requestSets());
    const [compensation] = services.ZDC.getCompensationRewards();
    expect(compensation).toMatchObject({ rewardName: 'The first box', scoreRequirement: 400 });
    // While a compensation waits to be claimed, the cache counts as expired; once it has been
    // claimed, it is fresh again.
    expect(services.ZDC.isCacheExpired()).toBe(true);
    // Two claims at once may pay only once, so the coins have to rise by exactly one reward.
    await Promise.all([1, 2].map(() => resultOf(services.ZDC.claimCompensationRewards())));
    expect(open.club.coins - coins).toBe(compensation!.rewards[0]!.value);
    expect([services.ZDC.getCompensationRewards(), services.ZDC.isCacheExpired()]).toEqual([[], false]);
  });
});

test('asks the back end again after five minutes, and when the user’s squads have changed', async () => {
  const load = async () => (await resultOf(services.ZDC.requestSets())).status;
  // 200 marks sets that were loaded from the back end, 304 those answered from the cache.
  expect([await load(), await load()]).toEqual([200, 304]);
  const [player] = open.club.squads.find(0).players;
  expect(['x', player!.id].map((id) => services.ZDC.isItemInSquad(id as number))).toEqual([false, true]);

  getDefaultDispatcher().notify(AppNotification.SQUAD_SAVE, open, { squad: {} as QVSquadEntity });
  // Saving a squad can change which players are in use, so the notification ends the cache's life
  // early.
  await vi.waitFor(() => expect(services.ZDC.isCacheExpired()).toBe(true));
  expect([await load(), await load()]).toEqual([200, 304]);
  // 302 seconds are just over the five minutes. The mocked clock stands still from here on.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 302_000);
  expect(await load()).toBe(200);

  services.ZDC.reset();
  open.world.settings.set('enableOneClickSbs', 0);
  const { success, data } = await resultOf(services.ZDC.requestSets()); // the app learns of it only now
  // The request succeeds although the feature turns out to be off: the app ends up asking for the
  // plain list of sets.
  expect([success, data!.sets.length]).toEqual([true, 25]);
  expect(open.sent.at(-1)).toBe('GET /qv/game/jw27/sbs/sets');
});

test('sees what is handed in by a screen that still has an earlier record of the set', async () => {
  const set = await findSet('Foundations');
  const [, challenge] = set.getChallenges() as [never, QVZDCChallengeEntity];
  await prepare(challenge);
  services.ZDC.nSquadChanged();
  // Shows that `set` is now an outdated record; the submission below uses it on purpose.
  expect(await findSet('Foundations')).not.toBe(set);
  const { data } = await resultOf(services.ZDC.submitChallenge(challenge, set, true, true));
  expect(data).toMatchObject({ challengeId: challenge.id });
  // What was handed in through the outdated record has to show in the current one too, as that is
  // what the app compares here.
  await expectFreshness();
});

test('a set that stays on screen counts what was handed in elsewhere', async () => {
  const set = await findSet('Foundations');
  // A service with a cache of its own plays the other place; what it hands in isn't entered in the
  // first service's records directly.
  const elsewhere = new QVZDCService(accessobjects.ZDC, repositories.Item);
  const sameSet = await findSet('Foundations', elsewhere);
  const [, challenge] = sameSet.getChallenges() as [never, QVZDCChallengeEntity];
  await prepare(challenge);
  expect((await resultOf(elsewhere.submitChallenge(challenge, sameSet, true, true))).success).toBe(true);
  services.ZDC.setDirty();
  // The request is made with the record the screen holds, and that same object has to receive the
  // new count.
  await resultOf(services.ZDC.requestChallengesForSet(set));
  expect(set.challengesCompletedCount).toBe(1);
});

test('squads of challenges follow what becomes of the club’s players', async () => {
  const set = await findSet('Foundations');
  const challenge = set.getChallenge(24)!;
  const [first, second] = (await prepare(challenge)) as [Item, Item];
  const squad = challenge.squad!;
  const arrivals = open.club.inPile(ItemPile.PURCHASED).filter(({ definition }) => definition.type === 'player');
  // A player of whom the club has no copy yet, so that his move to the club is what makes the
  // planned one real.
  const arrival = arrivals.find((item) => !open.club.copyOf(item));
  // A planned player goes by the id of his definition, as there is no item yet; the real item's id
  // replaces it later.
  const planned = factories.Item.createItem({ ...toItemData(arrival!), id: arrival!.definition.id, dream: true });
  squad.addItemToSlot(4, planned);
  await expectTruth(open);

  const { Item } = repositories;
  // Each of the three moves changes the squad in its own way: a player is sold off, one goes to
  // the transfer pile, and a planned one arrives.
  await resultOf(services.Item.discard(Item.getClub().getItem('player', 2, first.id)!));
  await resultOf(services.Item.move(Item.getClub().getItem('player', 2, second.id)!, ItemPile.TRANSFER));
  await resultOf(
    services.Item.move(
      Item.getUnassignedItems().find(({ id }) => id === arrival!.id)!,
      ItemPile.CLUB,
    ),
  );
  await vi.waitFor(() => expect(squad.getSlot(4).item).toMatchObject({ id: arrival!.id, concept: false }));
  expect(squad.getPlayers().some(({ item }) => item.id === first.id || item.id === second.id)).toBe(false);
});

test('whoever enters an evolution leaves the squads of challenges', async () => {
  const challenge = (await findSet('Foundations')).getChallenge(24)!;
  await prepare(challenge);
  const evolution = await openEvolution('First contract');
  await tryPlayer(evolution);
  const id = evolution.slot.getPlayerItemId();
  challenge.squad!.addItemToSlot(15, repositories.Item.getClub().getItem('player', 2, id)!);
  // Ids can be numbers or strings, so both sides are converted before they are compared.
  const holds = (squad: QVSquadEntity) => squad.getPlayers().some(({ item }) => Number(item.id) === Number(id));
  // Saved with the player in it, so that his absence later is due to the evolution and not to a
  // squad that never reached the back end.
  await resultOf(services.ZDC.saveChallenge(challenge));
  expect(holds(challenge.squad!)).toBe(true);
  await enterPlayer(evolution);
  expect(Number(evolution.viewModel.getSelectedSlot()!.getPlayerItemId())).toBe(Number(id));
  // Found and loaded again, so that the check doesn't rest on the squad that the test changed
  // itself.
  const { data } = await resultOf(services.ZDC.loadChallenge((await findSet('Foundations')).getChallenge(24)!));
  expect(holds(data!.squad!)).toBe(false);
});
