/*
 * Checks the squad service end to end against a pretend club: lists, single squads, saving,
 * tactics, teams of the week and items that come and go. A test changes squads through the
 * service, or the club's own records behind its back, then compares what the app shows with what
 * those records hold. Faults put on the simulated back end delay, refuse or lose answers, and the
 * log of sent requests tells what really went out. The tests share the open club, which is opened
 * anew before each of them.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { expectTruth, listen, openClub, reopenClub, type OpenClub } from '../../../../test/openClub.ts';
import { hearToasts } from '../../../../test/openScreen.ts';
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { BrixErrorCode } from '../../../backend/requests/BrixErrorCode.ts';
import type { QVServiceResponseDTO } from '../../../backend/requests/QVServiceResponseDTO.ts';
import { getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import type { KXObservable } from '../../../core/base/KXObservable.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { ItemPile, ItemType } from '../../../items/enums/itemEnums.ts';
import { repositories, services } from '../../../registries.ts';
import { saveQuietly } from '../../saveSquad.ts';
import type { QVSquadEntity } from '../records/QVSquadEntity.ts';
import { TacticsProfileSlot, TacticState } from '../tactics/tacticEnums.ts';
import type { LoadedSquad } from './QVSquadDAO.ts';
import type { ClubSquads } from './SquadLoads.ts';

const { TACTICS_SLOT_1, TACTICS_SLOT_2, TACTICS_SLOT_3 } = TacticsProfileSlot;

/**
 * Tables of cases reach this through functions, because it is still unset while the tables are
 * built. A restart puts another value here, so read it afresh instead of keeping parts of it.
 */
let open: OpenClub;

beforeEach(async () => {
  open = await openClub();
});

/** What has been asked about squads. */
function getSent(): string[] {
  return open.sent.flatMap((request) => {
    // A request that ends in /squad/1/user/5 after its method GET becomes "GET 1/user/5". One
    // without anything after "/squad/", such as the creation of a squad, doesn't match or leaves
    // the path empty, and the empty array makes flatMap drop it.
    const [, method, path] = /(\w+) .*\/squad\/(.*)/.exec(request) ?? [];
    return path ? `${method} ${path}` : [];
  });
}

async function loadList(): Promise<ClubSquads> {
  // A failed request carries no data here, so a test that calls this after a failure breaks at the
  // first use of the result.
  return (await resultOf(services.Squad.requestSquadList())).data!;
}

async function load(id: number): Promise<QVSquadEntity> {
  // While the squad is still known to the app, this hands out the same entity again. Several tests
  // change it through one reference and save it through another.
  return (await resultOf(services.Squad.requestSquadById(id))).data!.squad!;
}

/** What a user sees in the list of squads. */
async function look(): Promise<object> {
  // Copies plain values out of the entities, so a picture taken earlier doesn't move along when
  // the entities change later.
  const { squads, ...rest } = await loadList();
  return {
    ...rest,
    squads: squads.map((squad) => ({
      id: squad.getId(),
      name: squad.getName(),
      formation: squad.getFormation()?.name,
      rating: squad.getRating(),
      chemistry: squad.getChemistry(),
      type: squad.getType(),
      isActive: squad.isActive(),
    })),
  };
}

function idsOf(squad: QVSquadEntity): (string | number)[] {
  // Ids in the order of the places, with 0 for an empty one, as the back end's records have them
  // too.
  return squad.getPlayers().map(({ item }) => item.id);
}

describe('the list of squads', () => {
  // The changes are functions because the table is built before beforeEach has opened a club; a
  // request made right here would have no club to go to.
  test.each<[string, () => Promise<QVServiceResponseDTO>]>([
    ['a new squad', () => resultOf(services.Squad.create('Sunday side', 'f532'))],
    ['a copy', () => resultOf(services.Squad.copy(1, 'Cup evenings'))],
    [
      'a plan like another squad',
      () => resultOf(services.Squad.duplicate(repositories.Squad.getSquads(open.club.personaId)[0]!)),
    ],
    ['another name', () => resultOf(services.Squad.rename(1, 'Cup evenings'))],
    ['a squad less', () => resultOf(services.Squad.remove(1))],
    ['another active squad', () => resultOf(services.Squad.setActiveSquad(2))],
  ])('shows %s as if it had been loaded anew', async (_, change) => {
    const before = await look();
    expect(await change()).toMatchObject({ success: true });
    const shown = await look();
    // Without this, a change that does nothing would pass, since the list would then equal the
    // reloaded one anyway.
    expect(shown).not.toEqual(before);
    // Emptying the cache forces the next look to ask the back end, which gives the picture that
    // the updated cache has to match.
    services.Squad.resetSquadsCache();
    expect(shown).toEqual(await look());
  });

  test.each<[string, string, () => Promise<QVServiceResponseDTO>]>([
    ['a new squad', '/squad', () => resultOf(services.Squad.create('Sunday side', 'f532'))],
    ['a copy', '/squad/clone', () => resultOf(services.Squad.copy(1, 'Cup evenings'))],
    ['another name', '/squad/1', () => resultOf(services.Squad.rename(1, 'Cup evenings'))],
    ['a squad less', '/squad/1', () => resultOf(services.Squad.remove(1))],
    ['another active squad', '/squad/2', () => resultOf(services.Squad.setActiveSquad(2))],
  ])('shows %s also when the answer got lost', async (_, path, change) => {
    const before = await look();
    // The fault strikes once, so the service gets a second chance to find out what became of its
    // request. It has to report success although the first answer never came.
    open.world.faults.add({ path, isLost: true, times: 1 });
    expect(await change()).toMatchObject({ success: true });
    expect(await look()).not.toEqual(before);
  });

  test('shows a squad that was changed and saved', async () => {
    const squad = await load(0);
    // Brings the list into the cache before the change, so that saving has to bring an already
    // loaded list up to date.
    await look();
    // Taken before the swap, because afterwards the two places hold each other's item.
    const [starter, substitute] = [squad.getSlot(3).item, squad.getSlot(12).item];
    squad.swapPlayersByIndex(3, 12);
    expect(await resultOf(services.Squad.save(squad))).toMatchObject({ success: true });
    expect([squad.isModified(), squad.isCacheExpired()]).toEqual([false, false]);
    const shown = await look();
    services.Squad.resetSquadsCache();
    expect(shown).toEqual(await look());
    const saved = await load(0);
    // Place 3 now has the former substitute and place 12 the former starter, as read back from the
    // back end after the cache was emptied.
    expect([saved.getSlot(3).item.id, saved.getSlot(12).item.id]).toEqual([substitute.id, starter.id]);
  });

  test('forgets squads that were deleted elsewhere', async () => {
    await loadList();
    // Deletes in the club's records directly, so the app hears nothing of it.
    open.club.squads.delete(2);
    // A timestamp of 0 makes the list count as expired. Otherwise the next request would be
    // answered from the cache, which still has squad 2.
    repositories.Squad.setSquadListCacheTimestamp(0);
    expect((await loadList()).squads.map((squad) => squad.getId())).toEqual([0, 1]);
  });

  test('is full with as many squads as the club may have', async () => {
    expect((await loadList()).listFull).toBe(false);
    // The club starts with squads 0, 1 and 2, so a limit of three is reached exactly.
    services.Squad.setMaxSquads(3);
    expect((await loadList()).listFull).toBe(true);
  });
});

describe('refuses', () => {
  test.each<[string, () => Promise<QVServiceResponseDTO>, object]>([
    [
      'a name that is taken',
      () => resultOf(services.Squad.create('Night shift', 'f532')),
      { code: BrixErrorCode.NAME_EXISTS },
    ],
    ['to rename to one', () => resultOf(services.Squad.rename(1, 'Night shift')), { code: BrixErrorCode.NAME_EXISTS }],
    ['to copy a squad that there is not', () => resultOf(services.Squad.copy(99, 'Cup evenings')), { code: 404 }],
    ['to load one', () => resultOf(services.Squad.requestSquadById(99)), { code: 404 }],
  ])('%s', async (_, change, error) => {
    // Listening has to start before the change, or a notification sent during it would be missed.
    const heard = await listen();
    expect(await change()).toMatchObject({ success: false, error });
    // A refused change isn't announced to the rest of the app.
    expect(heard).toEqual([]);
  });

  test('a squad too many, and to delete the last one', async () => {
    // With three squads and three slots on the back end's side, the next creation is one too many.
    open.world.settings.set('squadSlots', 3);
    const { PERMISSION_DENIED, DELETING_LAST_SQUAD } = BrixErrorCode;
    expect(await resultOf(services.Squad.create('One more', 'f532'))).toMatchObject({
      error: { code: PERMISSION_DENIED },
    });
    // One after the other, so that squad 0 is certain to be the last one left when its removal is
    // tried.
    for (const id of [1, 2]) await resultOf(services.Squad.remove(id));
    const result = await resultOf(services.Squad.remove(0));
    // The answer names the squad even though the removal failed.
    expect(result).toMatchObject({ success: false, error: { code: DELETING_LAST_SQUAD }, data: { id: 0 } });
  });

  test('without a persona, and types that there are not', async () => {
    expect(await resultOf(services.Squad.requestSquadByType('club'))).toMatchObject({ status: 400, data: undefined });
    // From here on nobody is signed in. The unknown type had to be tried before, as it would
    // otherwise meet this condition too.
    services.User.reset();
    const { Squad } = services;
    const results = await Promise.all([
      resultOf(Squad.requestSquadList()),
      resultOf(Squad.requestSquadById(0)),
      resultOf(Squad.requestSquadByType('active')),
    ]);
    expect(results.map(({ status }) => status)).toEqual([401, 401, 401]);
    // The 400 and the three 401 answers are made within the app; no request for a squad went out
    // for them.
    expect(getSent()).toEqual([]);
  });
});

test('asks only for what it does not have', async () => {
  const { Squad } = services;
  const statusOf = async (request: KXObservable<[QVServiceResponseDTO<LoadedSquad>]>) =>
    (await resultOf(request)).status;
  // Status 304 stands for an answer from what the app already has, and 200 for one that was
  // fetched.
  expect(await statusOf(Squad.requestSquadByType('active'))).toBe(304); // it came with the sign-in
  await loadList();
  expect((await resultOf(Squad.requestSquadList())).status).toBe(304);
  expect(await statusOf(Squad.requestSquadById(1))).toBe(200);
  expect(await statusOf(Squad.requestSquadById(1))).toBe(304);
  // Five requests were made of the service, and two went out: the first for the list and the first
  // for squad 1.
  expect(getSent()).toEqual(['GET list', `GET 1/user/${open.club.personaId}`]);

  // Worked out before the clock is replaced. At 301 seconds on, a loaded squad is too old and is
  // fetched again, while the list still counts as fresh.
  const later = Date.now() + 301_000;
  vi.spyOn(Date, 'now').mockReturnValue(later);
  expect([await statusOf(Squad.requestSquadById(1)), (await resultOf(Squad.requestSquadList())).status]).toEqual([
    200, 304,
  ]);
});

test('plans a copy under a free name, with the players by what they are', async () => {
  const squad = await load(0);
  const { data } = await resultOf(services.Squad.duplicate(squad));
  const plan = await load(data!.squad!.getId());
  // Texts appear here as their key behind an asterisk. Names are cut to 15 characters, which
  // leaves "*squad.name.cop".
  expect([plan.getName(), plan.isDream()]).toEqual(['*squad.name.copy'.slice(0, 15), true]);
  // The ids of the items may differ in a plan, so the players are compared by databaseId.
  expect(plan.getPlayers().map(({ item }) => item.databaseId)).toEqual(
    squad.getPlayers().map(({ item }) => item.databaseId),
  );
});

test('tells the app of squads, after whoever asked has heard', async () => {
  const heard = await listen();
  const { data } = await resultOf(services.Squad.create('Sunday side', 'f532'));
  await resultOf(services.Squad.rename(1, 'Cup evenings'));
  const removal = await resultOf(services.Squad.remove(2));
  // Two notifications, not three: the one for the deletion is still to come when the caller
  // already has its result. That order lets the caller finish before other parts of the app react.
  expect(heard.map(({ name }) => name)).toEqual([AppNotification.SQUAD_CREATE, AppNotification.SQUAD_SAVE]);
  await vi.waitFor(() => expect(heard).toHaveLength(3));
  // The payloads differ in kind: a creation passes on the data of its answer, a deletion the whole
  // answer.
  expect([heard[0], heard[2]]).toEqual([
    { name: AppNotification.SQUAD_CREATE, payload: data },
    { name: AppNotification.SQUAD_DELETE, payload: removal },
  ]);
});

describe('saves', () => {
  // Looks the squad up at each call, so it shows the records as they are then.
  const getSaved = () => open.club.squads.find(0).players.map(({ id }) => id);

  test('one after the other, the last one with all that has changed meanwhile', async () => {
    const squad = await load(0);
    // Holds the first save open for 30 ms, long enough for two more changes to arrive while it is
    // under way.
    open.world.faults.add({ path: '/squad/0', method: 'PUT', delay: 30, times: 1 });
    squad.swapPlayersByIndex(0, 11);
    const first = resultOf(services.Squad.save(squad));
    // Waits until the request has left with the first swap. Swapping earlier could let all the
    // changes travel together, and nothing would be left to queue.
    await vi.waitFor(() => expect(getSent()).toContain('PUT 0'));
    const others = [12, 13].map((index) => {
      squad.swapPlayersByIndex(0, index);
      return resultOf(services.Squad.save(squad));
    });
    await first;
    // The first answer confirms just what was sent with it. Clearing the mark here would lose the
    // two later swaps.
    expect(squad.isModified()).toBe(true);
    await Promise.all(others);
    // Three calls to save lead to two requests, because the two that had to wait are served by one
    // that carries the latest state.
    expect([squad.isModified(), getSent().filter((request) => request === 'PUT 0')]).toEqual([
      false,
      ['PUT 0', 'PUT 0'],
    ]);
    expect(getSaved()).toEqual(idsOf(squad));
  });

  test('and late answers leave what has been changed since they were asked for', async () => {
    const squad = await load(0);
    open.world.faults.add({ path: '/squad', method: 'GET', delay: 30, times: 2 });
    // Without this both loads would be answered from the cache and no late answer would exist. The
    // two delayed answers belong to the list and to the squad.
    services.Squad.resetSquadsCache();
    const loads = [loadList(), load(0)];
    squad.setFormation(repositories.Squad.getFormation('f532')!);
    squad.removeItemFromSlot(3);
    // The values worked out from the local changes, kept to show that the older ones in the late
    // answers don't replace them.
    const [rating, chemistry] = [squad.getRating(), squad.getChemistry()];
    const save = resultOf(services.Squad.save(squad));
    // The loads are awaited before the save, so the check below sees the state right after the old
    // data has come in.
    await Promise.all(loads);
    expect([squad.getFormation()?.name, squad.getRating(), squad.getChemistry()]).toEqual(['f532', rating, chemistry]);
    await save;
    expect(open.club.squads.find(0)).toMatchObject({ formation: 'f532', chemistry });
    expect(getSaved()).toEqual(idsOf(squad));
  });

  // A save can consist of a request for the squad and one for its tactics. Refusing either has to
  // take the squad back to what the back end has.
  test.each([
    ['squad', '/squad/0', (squad: QVSquadEntity) => squad.removeItemFromSlot(3)],
    ['tactics', '/tactics', (squad: QVSquadEntity) => squad.getActiveTactic()!.swapPositionsByIndex(3, 4)],
  ])('undo what the back end refuses: %s', async (_, path, change) => {
    const squad = await load(0);
    const ids = idsOf(squad);
    open.world.faults.add({ path, status: 409, times: 1 });
    // After the refusal the squad is fetched again. The delay of 200 ms keeps that fetch open so
    // that a further change can be made meanwhile.
    open.world.faults.add({ path: '/squad', method: 'GET', delay: 200, times: 1 });
    change(squad);
    const save = resultOf(services.Squad.save(squad));
    const reload = `GET 0/user/${open.club.personaId}`;
    // Polls each millisecond, because the rename below has to fall within the delayed reload.
    await vi.waitFor(() => expect(getSent()).toContain(reload), { interval: 1 });
    squad.getTacticMentalityById(TACTICS_SLOT_2)!.setCustomName('Storm');
    expect(await save).toMatchObject({ success: false, status: 409 });
    // A change made during the reload goes too: it was built on a state that the back end has
    // refused.
    expect(squad.getTacticMentalityById(TACTICS_SLOT_2)!.name).not.toBe('Storm');
    expect([idsOf(squad), squad.hasUnsavedChanges()]).toEqual([ids, false]);
    expect(getSaved()).toEqual(ids);
  });

  test('keep what was refused for unsaved until the squad can be loaded, and tell the user only then', async () => {
    const toasts = hearToasts();
    const squad = await load(0);
    const ids = idsOf(squad);
    // Two refusals: one for the first save and one for the attempt after the connection event. The
    // failing GET keeps the first attempt from restoring the squad.
    open.world.faults.add({ path: '/squad/0', method: 'PUT', status: 409, times: 2 });
    open.world.faults.add({ path: '/squad/0', method: 'GET', status: 500, times: 1 });
    squad.removeItemFromSlot(3);
    await saveQuietly(squad);
    // Place 3 reads 0, since the player was taken out and the squad couldn't be fetched. The
    // change stays and counts as unsaved, and no toast has appeared.
    expect([idsOf(squad), squad.hasUnsavedChanges(), toasts]).toEqual([ids.with(3, 0), true, []]);
    // The browser's event for a regained connection sets off another attempt. The PUT is refused
    // again, but this time the reload works, so the squad is put back and the user is told.
    window.dispatchEvent(new Event('online'));
    await vi.waitFor(() => expect(toasts).toEqual(['*notification.squad.failedToSave']));
    expect([idsOf(squad), squad.hasUnsavedChanges(), getSaved()]).toEqual([ids, false, ids]);
  });

  test('and tells of objectives first', async () => {
    const squad = await load(0);
    const heard = await listen();
    // The answer to a save can carry progress in objectives. Here it is 50 points, which arrive as
    // experienceGained.
    const body = JSON.stringify({ dynamicObjectivesUpdates: { autoRedeemedXp: 50 } });
    open.world.faults.add({ path: '/squad/0', method: 'PUT', status: 200, body });
    squad.swapPlayersByIndex(0, 11);
    await resultOf(services.Squad.save(squad));
    await vi.waitFor(() => expect(heard).toHaveLength(2));
    // The order counts: the objectives are announced before the saved squad.
    expect(heard).toMatchObject([
      { name: AppNotification.OBJECTIVE_UPDATE, payload: { experienceGained: 50 } },
      { name: AppNotification.SQUAD_SAVE, payload: { squad: { id: 0 } } },
    ]);
  });

  test('are dropped once the user goes on with another club', async () => {
    const squad = await load(0);
    squad.swapPlayersByIndex(0, 11);
    // Pretends that another persona has taken over while the squad still belongs to the first. The
    // cast is needed because just the id is given.
    vi.spyOn(services.User, 'getPersona').mockReturnValue({ id: 1 } as ReturnType<typeof services.User.getPersona>);
    await resultOf(services.Squad.save(squad));
    // Neither the load nor the save went out: the squad came with the sign-in, and the save was
    // dropped.
    expect(getSent()).toEqual([]);
  });

  test('in vain are made again once the connection is back', async () => {
    const squad = await load(0);
    squad.swapPlayersByIndex(0, 11);
    open.world.faults.add({ path: '/squad/0', method: 'PUT', status: 500, times: 1 });
    expect(await resultOf(services.Squad.save(squad))).toMatchObject({ success: false, status: 500 });
    // A failure with status 500 isn't a refusal, so the change is kept rather than undone.
    expect(squad.isModified()).toBe(true);
    window.dispatchEvent(new Event('online'));
    await vi.waitFor(() => expect(squad.isModified()).toBe(false));
    expect(getSaved()).toEqual(idsOf(squad));
  });
});

describe('a squad that the app has known for a while', () => {
  const bookOf = (id: number) => open.club.squads.find(id);
  const swap = (squad: QVSquadEntity) => squad.swapPlayersByIndex(0, 11);
  const storm = (squad: QVSquadEntity) => squad.getTacticMentalityById(TACTICS_SLOT_3)!.setCustomName('Storm');

  async function loadLongAgo(): Promise<QVSquadEntity> {
    const squad = await load(0);
    // The argument is worked out while the spy still calls the real clock, and then the time
    // stands still a minute ahead. By then the app no longer relies on its copy and looks at the
    // back end's squad before it saves.
    vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000);
    return squad;
  }

  // The change elsewhere needn't touch the same field: swapped players also give way to a new
  // formation. The tactic conflicts because both sides write to the third slot.
  test.each<[string, change: (squad: QVSquadEntity) => void, elsewhere: () => void]>([
    ['players', swap, () => bookOf(0).players.reverse()],
    ['a formation', swap, () => void (bookOf(0).formation = 'f532')],
    [
      'a tactic',
      storm,
      () => open.club.squads.saveTactics(bookOf(0), [{ ...bookOf(0).tactics[0]!, tactic: 8, tacticName: 'Cup final' }]),
    ],
  ])('keeps %s that were changed elsewhere, and shows them', async (_, change, changeElsewhere) => {
    const toasts = hearToasts();
    const squad = await loadLongAgo();
    changeElsewhere();
    // Taken after the change elsewhere and before the local one, so equality later proves that the
    // save wrote nothing over it.
    const before = JSON.stringify(bookOf(0));
    change(squad);
    await saveQuietly(squad);
    expect([JSON.stringify(bookOf(0)), toasts]).toEqual([before, ['*notification.squad.changedElsewhere']]);
    expect([squad.hasUnsavedChanges(), idsOf(squad), squad.getFormation()?.name]).toEqual([
      false,
      bookOf(0).players.map(({ id }) => id),
      bookOf(0).formation,
    ]);
  });

  test('is saved with what nobody has touched, and with the name that it got elsewhere', async () => {
    const squad = await loadLongAgo();
    // A new name elsewhere is no conflict. The players and tactics are saved, and the squad takes
    // over the name.
    bookOf(0).name = 'Early shift';
    swap(squad);
    storm(squad);
    // Marks the end of the log so far, so that the count below covers the two saves alone.
    const sent = open.sent.length;
    expect(await resultOf(services.Squad.save(squad))).toMatchObject({ success: true });
    swap(squad);
    expect(await resultOf(services.Squad.save(squad))).toMatchObject({ success: true });
    // One GET for two saves: the first looks at the squad, and that look, with the clock standing
    // still, is recent enough for the second.
    expect(open.sent.slice(sent).filter((request) => request.includes('GET'))).toHaveLength(1);
    expect([bookOf(0).name, squad.name, bookOf(0).players.map(({ id }) => id)]).toEqual([
      'Early shift',
      'Early shift',
      idsOf(squad),
    ]);
  });

  test('waits with its changes while it can’t be looked at, and is forgotten when it is gone', async () => {
    const toasts = hearToasts();
    const squad = await loadLongAgo();
    swap(squad);
    open.world.faults.add({ path: '/squad/0', method: 'GET', status: 500, times: 1 });
    // The look failed with status 500, so nothing is known about a conflict. The result is true,
    // the change waits, and the user isn't bothered.
    expect([await saveQuietly(squad), squad.hasUnsavedChanges(), toasts]).toEqual([true, true, []]);
    open.club.squads.delete(0);
    // Now the back end says that the squad is gone. There is nothing left to save to, so the
    // result is false and the user is told once.
    expect([await saveQuietly(squad), toasts]).toEqual([false, ['*notification.squad.deletedElsewhere']]);
    expect((await loadList()).squads).not.toContain(squad);
  });
});

describe('what is unsaved when the app ends', () => {
  // Gives null when nothing is kept for a later sign-in.
  const getStored = () => localStorage.getItem('kvaro.unsavedSquads');
  const getBackEnds = () => {
    const { players, tactics, formation } = open.club.squads.find(0);
    return { ids: players.map(({ id }) => id), formation, names: tactics.map(({ tacticName }) => tacticName) };
  };

  async function restart(accountKey?: string): Promise<string[]> {
    // Has to come before the reopening, because the toasts about lost changes appear during the
    // sign-in.
    const toasts = hearToasts();
    open = await reopenClub(open, accountKey);
    return toasts;
  }

  /** Changes the squad until the connection breaks: the last answer but one gets lost, and the last change stays here. */
  async function change(squad: QVSquadEntity): Promise<void> {
    squad.swapPlayersByIndex(0, 11);
    open.world.faults.add({ path: '/squad/0', method: 'PUT', isLost: true, times: 1 });
    await resultOf(services.Squad.save(squad));
    // From here on nothing gets through, so the new formation, the second swap and the name of the
    // tactic exist on this device alone.
    open.world.faults.offline = true;
    squad.setFormation(repositories.Squad.getFormation('f532')!);
    squad.swapPlayersByIndex(1, 12);
    squad.getTacticMentalityById(TACTICS_SLOT_3)!.setCustomName('Storm');
    await resultOf(services.Squad.save(squad));
  }

  test('goes out with the persona’s next sign-in, and with nobody else’s', async () => {
    const squad = await load(0);
    await change(squad);
    const saved = getBackEnds();
    // Signs in with another account. What is kept belongs to a different persona and must neither
    // be sent nor thrown away.
    await restart('platforms');
    expect(getStored()).not.toBeNull();
    await restart();
    // The back end had not seen the last changes before, so it was this sign-in that delivered
    // them.
    expect(getBackEnds()).not.toEqual(saved);
    expect(getBackEnds()).toMatchObject({ ids: idsOf(squad), formation: 'f532' });
    expect(getBackEnds().names).toContain('Storm');
    // What was kept is removed once it has been delivered; otherwise the next sign-in would send
    // it again.
    expect([idsOf(await load(0)), getStored()]).toEqual([idsOf(squad), null]);
  });

  test('stays while the back end is in trouble, whatever screens save meanwhile', async () => {
    const squad = await load(0);
    await change(squad);
    // Makes the app forget the changed entity. The load further down then builds a fresh one from
    // the back end, without the unsaved changes.
    repositories.Squad.removeSquads(open.club.personaId);
    open.world.faults.clear();
    open.world.faults.add({ path: '/squad/0', method: 'PUT', status: 500, times: 1 });
    // This attempt meets the status 500 and has to leave what is kept in place.
    await services.Squad.sendKept();
    // A screen saves the same squad from its fresh entity. This must not replace or clear the kept
    // changes, which are still newer.
    await resultOf(services.Squad.save(await load(0)));
    expect(getBackEnds().ids).not.toEqual(idsOf(squad));
    await services.Squad.sendKept();
    expect([getBackEnds().ids, getStored()]).toEqual([idsOf(squad), null]);
  });

  test.each<[string, () => void]>([
    ['was changed elsewhere since', () => open.club.squads.find(0).players.reverse()],
    ['is gone', () => open.club.squads.delete(0)],
  ])('is lost when the squad %s, as the user hears', async (_, intervene) => {
    await change(await load(0));
    intervene();
    // Taken after the intervention: the sign-in must leave the back end's squads exactly like this
    // instead of forcing the old changes on them.
    const squads = JSON.stringify([...open.club.squads.squads.values()]);
    expect(await restart()).toEqual(['*notification.squad.changesLost']);
    expect([JSON.stringify([...open.club.squads.squads.values()]), getStored()]).toEqual([squads, null]);
  });
});

describe('tactics', () => {
  test('are saved where they were changed', async () => {
    const squad = await load(0);
    // Nothing was changed, so the save succeeds at once with 304.
    expect(await resultOf(services.Squad.save(squad))).toMatchObject({ success: true, status: 304 });
    const [first, second, third] = squad.getTacticMentalities();
    // The active mark moves from the first slot to the third, so both have to be saved, or two
    // tactics would claim to be active.
    first!.setState(TacticState.INACTIVE);
    third!.setCustomName('Storm');
    third!.setState(TacticState.ACTIVE);
    // An answer for later use, in which the back end has masked part of the third name.
    const body = JSON.stringify({ TACTICS_SLOT_1: first!.name, TACTICS_SLOT_3: 'St**m' });
    // Holds on to the list as it is before the save. It still has two entries afterwards, so the
    // records got a new list of three rather than an addition to this one.
    const { tactics } = open.club.squads.find(0);
    expect(await resultOf(services.Squad.save(squad))).toMatchObject({ success: true, status: 200 });
    // The pairs are the tactic's number and its state. Number 8, the third slot, is the one with
    // state 1 now.
    expect(open.club.squads.find(0).tactics.map(({ tactic, state }) => [tactic, state])).toEqual([
      [7, 0],
      [6, 0],
      [8, 1],
    ]);
    expect([squad.hasModifiedTactics(), third!.isCustomized(), second!.isCustomized()]).toEqual([false, true, true]);
    expect(tactics).toHaveLength(2);

    third!.setCustomName('Storm again');
    open.world.faults.add({ path: '/tactics', status: 200, body });
    await resultOf(services.Squad.save(squad));
    // The name in the answer wins over the one typed, so the user sees what the back end has made
    // of it.
    expect(third!.name).toBe('St**m');

    services.Squad.resetSquadsCache();
    expect((await load(0)).activeTacticSlot).toBe(TACTICS_SLOT_3);
  });

  test('leave a squad that had none on the back end the one that it plays', async () => {
    const squad = await load(1);
    // Squad 1 has no tactics on the back end. Saving a first one of its own must not make the way
    // it plays so far disappear.
    squad.getFirstEmptyTacticSlot()!.setCustomName('Storm');
    await resultOf(services.Squad.save(squad));
    repositories.Squad.removeSquads(open.club.personaId);
    const fresh = await load(1);
    // Two slots are filled after one change: the tactic that the squad already played went to the
    // first and "Storm" to the second. The first stays active.
    expect(fresh.getCustomizedTacticSlots().map(({ id }) => id)).toEqual([TACTICS_SLOT_1, TACTICS_SLOT_2]);
    expect(fresh.activeTacticSlot).toBe(TACTICS_SLOT_1);
  });

  test('are deleted, and an empty one takes their place', async () => {
    const squad = await load(0);
    const result = await resultOf(services.Squad.deleteTacticsSlot(TACTICS_SLOT_1, 0));
    // The deleted tactic was the active one, so the second slot takes over and the result names
    // it.
    expect(result).toMatchObject({ success: true, data: { newActiveProfile: TACTICS_SLOT_2 } });
    expect(squad.getTacticMentalityById(TACTICS_SLOT_1)).toMatchObject({ customized: false });
    expect(squad.activeTacticSlot).toBe(TACTICS_SLOT_2);
    // The deletion works for a squad that the app doesn't have at hand, but then it can't tell
    // which tactic is active next.
    repositories.Squad.removeSquads(open.club.personaId);
    const unknown = await resultOf(services.Squad.deleteTacticsSlot(TACTICS_SLOT_2, 0));
    expect(unknown).toMatchObject({ success: true, data: { newActiveProfile: undefined } });
  });

  test('are saved and deleted also when the first answer gets lost', async () => {
    const third = (await load(0)).getTacticMentalityById(TACTICS_SLOT_3)!;
    const isLost = { path: '/tactics', isLost: true, times: 1 };
    third.setCustomName('Storm');
    open.world.faults.add(isLost);
    // The load returns the entity that third belongs to, so its new name is what gets saved here.
    expect(await resultOf(services.Squad.save(await load(0)))).toMatchObject({ success: true });
    expect([third.isCustomized(), third.isModified()]).toEqual([true, false]);
    open.world.faults.add(isLost);
    const removal = await resultOf(services.Squad.deleteTacticsSlot(TACTICS_SLOT_3, 0));
    // The third slot wasn't active, so the first is simply reported as active still.
    expect(removal).toMatchObject({ success: true, data: { newActiveProfile: TACTICS_SLOT_1 } });
  });

  test('come with managers, for any formation or that of the squad', () => {
    // With "any" the preset names no formation of its own and takes that of the squad, f532 in
    // this case.
    const preset = { formation: 'any', name: 'Even', styles: [], instructions: [] };
    const manager = [{ id: 77, itemType: ItemType.MANAGER, presets: [preset] }];
    getDefaultDispatcher().notify(AppNotification.USER_MASS_INFO, open, {
      squad: { id: 0, formation: 'f532', manager },
    });
    // The preset turns up some time after the notification, so the lookup is repeated. The promise
    // has to be returned, or the test would end before the check.
    return vi.waitFor(() => {
      const formationId = services.Squad.getManagerPresetById(77)?.formation?.id;
      expect(formationId).toBe(repositories.Squad.getFormation('f532')!.id);
    });
  });
});

describe('teams of the week', () => {
  test('are listed without their players, and loaded one by one', async () => {
    const { data } = await resultOf(services.Squad.requestTOTWHistory());
    const [latest] = data!.squads;
    expect(latest).toMatchObject({ name: 'Week 4' });
    // The listed squad has its 23 places but isn't valid, as the players come with the separate
    // load.
    expect([latest!.isTOTW(), latest!.isValid(), latest!.getPlayers().length]).toEqual([true, false, 23]);
    expect((await resultOf(services.Squad.requestTOTWHistory())).status).toBe(304);
    const { data: loaded } = await resultOf(services.Squad.requestTOTWSquad(latest!.getId()));
    expect([loaded!.squad!.isTOTW(), loaded!.squad!.isSquadFull(), loaded!.squad!.getTacticMentalities()]).toEqual([
      true,
      true,
      [],
    ]);
    // The same object, not an equal one: loading fills in the entry of the history, so both ways
    // lead to one squad.
    expect((await resultOf(services.Squad.requestTOTWHistory())).data!.squads[0]).toBe(loaded!.squad);
    // An id without such a team isn't an error: the request succeeds and the squad is undefined.
    expect(await resultOf(services.Squad.requestTOTWSquad(1))).toMatchObject({
      success: true,
      data: { squad: undefined },
    });
    // A team of the week can be looked at but not saved.
    expect(await resultOf(services.Squad.save(loaded!.squad!))).toMatchObject({ success: false, status: 400 });
  });

  test('are there for screens once they have been loaded', async () => {
    const { TOTW_HISTORY_ENABLED } = QVServerSettingsRepository.KEY;
    // Screens go by this setting, so it starts switched off to show what the requests do to it.
    services.Configuration.setFeatureEnabled(TOTW_HISTORY_ENABLED, false);
    open.world.faults.add({ path: '/featuredsquad', status: 500, times: 1 });
    expect(await resultOf(services.Squad.requestTOTWHistory())).toMatchObject({ status: 500, data: undefined });
    // A failed load leaves the setting off, and the successful one below turns it on.
    expect(services.Configuration.checkFeatureEnabled(TOTW_HISTORY_ENABLED)).toBe(false);
    await resultOf(services.Squad.requestTOTWHistory());
    expect(services.Configuration.checkFeatureEnabled(TOTW_HISTORY_ENABLED)).toBe(true);
  });
});

describe('items', () => {
  test('that leave the club leave its squads', async () => {
    const squad = await load(0);
    await loadList();
    const leavers = squad
      .getFieldPlayers()
      .map(({ item }) => item)
      .filter((item) => item.tradable)
      .slice(0, 2);
    await resultOf(services.Item.move(leavers, ItemPile.TRANSFER));
    // For an item that isn't in the squad, getSlot gives a slot with index -1. The removal follows
    // the move with some delay, hence the waiting.
    await vi.waitFor(() => expect(leavers.map((item) => squad.getSlot(item).index)).toEqual([-1, -1]));
    // Waits for outstanding saves, so that the back end can be compared with the squad.
    await services.Squad.saveAll();
    expect(open.club.squads.find(0).players.map(({ id }) => id)).toEqual(idsOf(squad));
    await expectTruth(open);
  });

  test('that are sold leave the squads at hand at once, however slow the line is', async () => {
    const squad = await load(0);
    const { item } = squad.getSlot(3);
    const chemistry = squad.getChemistry();
    // No method and no limit are given, so all requests about squads are slow, and a result seen
    // right after the sale can't come from an answer.
    open.world.faults.add({ path: '/squad', delay: 300 });
    await resultOf(services.Item.discard(item));
    expect([squad.getSlot(3).isValid(), squad.getChemistry() < chemistry]).toEqual([false, true]);
    squad.swapPlayersByIndex(3, 12); // the place is filled before the first answer comes
    await services.Squad.saveAll();
    expect(open.club.squads.find(0).players.map(({ id }) => id)).toEqual(idsOf(squad));
  });

  test('that leave a squad of which only the list tells change it there', async () => {
    // An empty place has an id that belongs to no item of the club, so the search skips it.
    const player = open.club.squads.find(1).players.find(({ id }) => open.club.items.get(id))!;
    const { response } = await resultOf(services.Item.requestItemsById([player.id]));
    // Loads the list alone. Squad 1 has no entity with players that could be corrected, so the
    // list has to be fetched again.
    await look();
    await resultOf(services.Item.discard(response!.items));
    // The sale marks the list as expired. Looking before that would show the old values from the
    // cache.
    await vi.waitFor(() => expect(repositories.Squad.isSquadListCacheExpired()).toBe(true));
    const shown = await look();
    services.Squad.resetSquadsCache();
    expect(shown).toEqual(await look());
  });

  test('that lose an evolution are shown without it, or are gone', async () => {
    const squad = await load(0);
    const rating = squad.getRating();
    const { item } = squad.getSlot(0);
    // Brings a second object for the same item, which lets the check below tell by identity which
    // of the two the squad holds.
    const { response } = await resultOf(services.Item.requestItemsById([item.id as number]));
    const [lesser] = response!.items;
    // Sets the underlying field directly, so the rating of the squad is bound to fall once this
    // item is in place.
    Object.assign(lesser!, { _rating: 1 });
    const tell = (lastEvoRemoved: boolean) =>
      getDefaultDispatcher().notify(AppNotification.ACADEMY_EVO_UPGRADE_REMOVED, open, {
        item: lesser!,
        lastEvoRemoved,
      });
    tell(false);
    await vi.waitFor(() => expect(squad.getSlot(0).item).toBe(lesser));
    expect(squad.getRating()).toBeLessThan(rating);
    // The item was exchanged under the same id, so the squad has nothing to save.
    expect(squad.isModified()).toBe(false);
    tell(true);
    // With the last evolution gone, the item itself leaves the squad. That is a change, and after
    // the save the back end has 0 in this place.
    await vi.waitFor(() => expect(squad.getSlot(0).isValid()).toBe(false));
    await services.Squad.saveAll();
    expect(open.club.squads.find(0).players[0]!.id).toBe(0);
  });
});
