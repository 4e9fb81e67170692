/*
 * Runs the health service with its real DAO against a simulated back end, the world, and checks
 * both sides: what the service answers and what the back end then holds. The list of sent requests
 * shows when the service answered by itself. Faults added to the world make requests fail, lose
 * their answer or arrive late. Where lifetimes matter, the clock is pinned and moved by hand.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { World } from '../../sandbox/world/World.ts';
import { connect, resultOf } from '../../test/backEnds.ts';
import { BrixErrorCode } from '../backend/requests/BrixErrorCode.ts';
import { QVUserEntity } from '../backend/user/QVUserEntity.ts';
import { PlayerHealthStatId } from '../backend/wire/playStats.ts';
import { getDefaultDispatcher } from '../core/appMain.ts';
import { AppNotification } from '../core/base/AppNotification.ts';
import { services } from '../registries.ts';
import { QVPlayerHealthDAO } from './QVPlayerHealthDAO.ts';
import { QVPlayerHealthService } from './QVPlayerHealthService.ts';

const { PACKS_OPENED, POINTS_PURCHASED, TIME_SPENT_SARV_APP } = PlayerHealthStatId;
const READ = 'GET /qv/game/jw27/playStats';
const WRITE = 'PUT /qv/game/jw27/playStats';

let world: World;
let sent: string[];
let service: QVPlayerHealthService;

beforeEach(async () => {
  ({ world, sent } = await connect());
  service = new QVPlayerHealthService(new QVPlayerHealthDAO(services.Authentication));
  // With the feature off, the service refuses with 480 and sends nothing, so each test starts with
  // it on.
  service.setFeatureEnabled(true);
});

const read = () => resultOf(service.readPlayerHealth());
const persist = () => resultOf(service.persistTimeSpent());
/**
 * Looked up anew at each call, so it shows what the back end holds at that moment.
 */
const playStats = () => world.clubOf(210001).playStats;
/**
 * Pins the clock until the next call; time doesn't pass in between, and a smaller number moves it
 * back.
 */
const later = (seconds: number) => vi.spyOn(Date, 'now').mockReturnValue(performance.timeOrigin + 1e7 + seconds * 1000);

test('reads the record once in ten minutes', async () => {
  later(0);
  const first = await read();
  expect(first).toMatchObject({ success: true, status: 200, data: { playerHealth: { enabled: true } } });
  // The record expires only once its expiry time lies before now. At exactly 600 seconds it still
  // holds and the same object comes back with 304; at 601 it is fetched again.
  later(600);
  const { status, data } = await read();
  expect(status).toBe(304);
  expect(data!.playerHealth).toBe(first.data!.playerHealth);
  later(601);
  expect((await read()).status).toBe(200);
  expect(sent).toEqual([READ, READ]);
});

test('leaves the back end alone for a while after a failure, and for good when it has switched the feature off', async () => {
  later(0);
  world.faults.add({ path: '/playStats', status: 500, times: 1 });
  expect(await read()).toMatchObject({ success: false, status: 500 });
  // Ten seconds after the failure the service doesn't ask again: it reports success with 304, yet
  // has no record to give. Callers must therefore expect `playerHealth` to be undefined even then.
  // At 31 seconds it asks again.
  later(10);
  expect(await read()).toMatchObject({ success: true, status: 304, data: { playerHealth: undefined } });
  later(31);
  world.faults.add({ path: '/playStats', status: BrixErrorCode.SERVICE_IS_DISABLED });
  expect((await read()).status).toBe(503);
  expect(service.isFeatureEnabled()).toBe(false);
  // Emptied in place, because the connection goes on adding to this same array.
  sent.length = 0;
  const refusals = [await read(), await persist(), await resultOf(service.updatePlayerHealthOptin(true))];
  expect(refusals.map(({ status }) => status)).toEqual([480, 480, 480]);
  expect(sent).toEqual([]);
});

test('writes each second of play once', async () => {
  await read();
  const before = playStats()[TIME_SPENT_SARV_APP]!.current;
  const written = () => playStats()[TIME_SPENT_SARV_APP]!.current - before;
  // Nothing has been counted yet, so this succeeds without a request; the list at the end has no
  // write for it.
  expect(await persist()).toMatchObject({ success: true, status: 200 });

  service.trackTimeSpent(120);
  // The two calls overlap, but the 120 seconds may go out only once. The 60 counted while the
  // write is under way must neither be added to it nor be lost when it succeeds.
  const writes = [persist(), persist()]; // as when the app goes to the background just then
  service.trackTimeSpent(60);
  await Promise.all(writes);
  expect(written()).toBe(120);

  // The failed write leaves the 60 seconds in the count, and the next one carries them: 120 + 60 =
  // 180. The three writes are that of the pair, the failed one and its repetition.
  world.faults.add({ path: '/playStats', status: 500, times: 1 });
  expect((await persist()).success).toBe(false);
  await persist();
  expect(written()).toBe(180);
  expect(sent).toEqual([READ, WRITE, WRITE, WRITE]);
});

test('keeps the unsaved time on the device over a sign-out', async () => {
  service.trackTimeSpent(90);
  service.storeUnsavedTimeSpent();
  service.reset();
  // The stored 90 seconds are added to the 10 counted since the reset. Fetching them a second time
  // must add nothing, or the back end would get 190 instead of 100.
  service.trackTimeSpent(10);
  service.trackUnsavedTimeSpent();
  service.trackUnsavedTimeSpent();
  const before = playStats()[TIME_SPENT_SARV_APP]!.current;
  await persist();
  expect(playStats()[TIME_SPENT_SARV_APP]!.current - before).toBe(100);
});

test('what is answered after a sign-out does not reach the next persona', async () => {
  service.trackTimeSpent(50);
  // Both requests are still open when the reset comes. Their answers must not fill the cleared
  // state again: the cache stays expired, and without a record there is no consent to track by.
  const answers = [read(), persist()];
  service.reset();
  await Promise.all(answers);
  expect(service.isPlayerHealthCacheExpired()).toBe(true);
  expect(service.isTrackingEnabled()).toBe(false);
});

test('changes the settings of adults', async () => {
  await read();
  expect((await resultOf(service.updatePlayerHealthStatLimit(PACKS_OPENED, 12))).success).toBe(true);
  expect((await resultOf(service.updatePlayerHealthOptin(false))).success).toBe(true);
  expect(playStats()[PACKS_OPENED]!.limit).toBe(12);
  // The reads after the changes must show them, whether the service keeps its record up to date or
  // fetches a new one.
  expect((await read()).data!.playerHealth).toMatchObject({ enabled: false });
  expect((await read()).data!.playerHealth!.getStatById(PACKS_OPENED)!.limit).toBe(12);

  // The same account as a teenager: the change is refused with 461, and the limit at the back end
  // stays 12.
  const minor = { ...world.account('regular'), pidId: 5, ipCountry: 'GB', ageGroup: 'TEEN' };
  services.User.setCurrent(new QVUserEntity(minor));
  expect((await resultOf(service.updatePlayerHealthStatLimit(PACKS_OPENED, 99))).status).toBe(461);
  expect(playStats()[PACKS_OPENED]!.limit).toBe(12);
});

test('a change whose answer got lost counts if the back end has made it', async () => {
  await read();
  // The back end carries out these changes, but their answers never arrive. Success must then
  // follow from what the back end holds, not from the missing answer.
  world.faults.add({ path: '/playStats', method: 'PUT', isLost: true, times: 2 });
  expect((await resultOf(service.updatePlayerHealthStatLimit(PACKS_OPENED, 12))).success).toBe(true);
  expect((await read()).data!.playerHealth!.getStatById(PACKS_OPENED)!.limit).toBe(12);
  expect((await resultOf(service.updatePlayerHealthOptin(false))).success).toBe(true);
  expect(service.isEnabledByUser()).toBe(false);

  // Here the request fails without the back end handling it. Nothing has changed, so the choice
  // must be reported as failed.
  vi.spyOn(world, 'handle').mockRejectedValueOnce(new TypeError('No connection'));
  expect((await resultOf(service.updatePlayerHealthOptin(true))).success).toBe(false);
});

test('what was chosen last holds, however late an older choice arrives', async () => {
  world.faults.add({ path: '/playStats', method: 'PUT', delay: 50, times: 1 });
  // Both changes start without waiting for each other, and the first is held up for 50 ms. Without
  // a fixed order the 15 would arrive last and overwrite the 0. The DAO gives these writes a
  // common `turn` for this.
  const limits = [15, 0].map((limit) => resultOf(service.updatePlayerHealthStatLimit(PACKS_OPENED, limit)));
  await Promise.all(limits);
  expect(playStats()[PACKS_OPENED]!.limit).toBe(0);
});

test('spares an adult a limit for an hour after it was ignored', () => {
  later(0);
  services.UserSettings.setUserKey(1);
  expect(service.isIgnoreLimitPeriodExpired(PACKS_OPENED)).toBe(true);
  service.storeLimitIgnoredTimestamp(PACKS_OPENED);
  // After exactly 3600 seconds the limit is still spared; one second more ends it. Each stat has
  // its own hour, so ignoring the packs leaves the points untouched.
  later(3600);
  expect(service.isIgnoreLimitPeriodExpired(PACKS_OPENED)).toBe(false);
  expect(service.isIgnoreLimitPeriodExpired(POINTS_PURCHASED)).toBe(true);
  later(3601);
  expect(service.isIgnoreLimitPeriodExpired(PACKS_OPENED)).toBe(true);

  // Back at second 1 the hour is running again for user 1, while user 2 has ignored nothing. The
  // timestamp belongs to the user key, not to the service.
  later(1);
  services.UserSettings.setUserKey(2);
  expect(service.isIgnoreLimitPeriodExpired(PACKS_OPENED)).toBe(true);
  services.UserSettings.setUserKey(1);
  expect(service.isIgnoreLimitPeriodExpired(PACKS_OPENED)).toBe(false);
  // A new limit ends the sparing at once, before the back end has answered, so the result isn't
  // awaited.
  void service.updatePlayerHealthStatLimit(PACKS_OPENED, 5);
  expect(service.isIgnoreLimitPeriodExpired(PACKS_OPENED)).toBe(true);
  service.storeLimitIgnoredTimestamp(PACKS_OPENED);
  // By the clock the hour would still be running, so it is the reset of the user that ends it
  // here.
  services.User.reset();
  later(1);
  expect(service.isIgnoreLimitPeriodExpired(PACKS_OPENED)).toBe(true);
});

test('counts the packs that are bought meanwhile', async () => {
  service.init();
  // The record has to be loaded first, as a purchase is added only to a stat that exists.
  const { data } = await read();
  const packs = data!.playerHealth!.getStatById(PACKS_OPENED)!;
  const before = packs.currentPeriodValue;
  getDefaultDispatcher().notify(AppNotification.PLAYER_HEALTH_UPDATE, {}, { id: PACKS_OPENED, value: 1 });
  // The count may change some time after the notification, so this polls. It looks at the object
  // read before, which shows that the loaded record itself is updated and not replaced.
  await vi.waitFor(() => expect(packs.currentPeriodValue).toBe(before + 1), { interval: 1 });
});
