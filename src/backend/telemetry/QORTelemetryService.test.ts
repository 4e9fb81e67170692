/*
 * Runs the telemetry service with its real DAO against a simulated back end and looks at what the
 * collector received. The date and the intervals follow a fake clock, while answers arrive in real
 * time: pass moves the clock, then waits until no request is under way. All ticks within one pass
 * therefore post before an answer is taken in, so the tests split their waiting where an answer
 * has to come first.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { TelemetryBatch } from '../../../sandbox/world/requests/telemetry.ts';
import { connect, type Connection } from '../../../test/backEnds.ts';
import { getAppMain } from '../../core/appMain.ts';
import { QOREventType } from '../../core/telemetry/telemetryEnums.ts';
import { plugins } from '../../platform/plugins.ts';
import { services } from '../../registries.ts';
import { QORTelemetryDAO } from './QORTelemetryDAO.ts';
import { QORTelemetryService } from './QORTelemetryService.ts';

const COLLECTOR = '/telemetry/events';
const TICK = 500;
const PAUSE = 60_000;

let back: Connection;
let telemetry: QORTelemetryService;

const setOnline = (isOnline: boolean) => vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(isOnline);
const send = (...pages: string[]) => pages.forEach((pgid) => telemetry.sendData(QOREventType.PAGE_VIEW, { pgid }));
const pagesOf = ({ events }: TelemetryBatch) => events.map(({ pgid }) => pgid);
let underWay = 0;

function countUnderWay(): void {
  // Taken before the stub replaces it, or the stub would call itself without end.
  const { fetch } = window;
  underWay = 0;
  vi.stubGlobal('fetch', async (...request: Parameters<typeof fetch>) => {
    underWay += 1;
    return fetch(...request).finally(() => (underWay -= 1));
  });
}

/** Lets time pass and then the answers arrive. */
async function pass(milliseconds: number): Promise<void> {
  vi.advanceTimersByTime(milliseconds);
  // Ends after two quiet rounds in a row: a busy one sets the counter to -1, which the loop raises
  // to 0.
  for (let restingRounds = 0; restingRounds < 2; restingRounds += 1) {
    await new Promise((resolve) => setTimeout(resolve, 20));
    if (underWay > 0) restingRounds = -1; // the service takes in an answer after it has come
  }
}
/**
 * Counts failed requests too, whereas back.world.telemetry holds just the batches that the
 * collector took.
 */
const countRequests = () => back.sent.filter((request) => request.endsWith(COLLECTOR)).length;

beforeEach(async () => {
  back = await connect();
  countUnderWay();
  Object.assign(getAppMain(), { getAppVersion: () => '27.2.0', getSellId: () => 270027 });
  plugins.device = { uuid: 'a-phone' };
  telemetry = new QORTelemetryService(new QORTelemetryDAO());
  telemetry.setConfigs({ e: true });
  // setTimeout stays real because pass waits with it.
  vi.useFakeTimers({ toFake: ['Date', 'setInterval', 'clearInterval'] });
});

afterEach(() => vi.clearAllTimers());

test('sends one event at a time, in order, with where it comes from', async () => {
  vi.setSystemTime('2026-10-03T12:00:00.250Z');
  telemetry.sendData(QOREventType.BOOT_START, { status: 'success', source: 'normal' });
  telemetry.sendData(QOREventType.LOGIN, { type: 'brix', core_param: { reason: 'no_voq_account' } });
  await pass(2 * TICK);

  const [first, second] = back.world.telemetry;
  const core = {
    pidt: 'persona',
    pid: String(services.User.getUser()!.getSelectedPersona()!.id),
    didm: { androidid: 'a-phone' },
    pidm: { kernit: services.User.getUser()!.id },
    ts_event: '2026-10-03T12:00:00.250Z',
  };
  expect(first).toMatchObject({ is_sess: true, loc: 'en', plat: 'android', tid: 'VOQ27AND', v: '27.2.0' });
  expect(first!.events).toEqual([{ status: 'success', source: '0-normal', core: { ...core, s: 0, en: 'boot_start' } }]);
  expect(second!.events).toEqual([
    { type: 'brix', core: { ...core, s: 1, en: 'login', custom: { reason: 'no_voq_account' } } },
  ]);
  expect(vi.getTimerCount()).toBe(0);
});

test('sends batches of the configured size', async () => {
  telemetry.setConfigs({ e: true, b: true, bs: 2, bf: 100 });
  send('a', 'b', 'c');
  await pass(200);
  expect(back.world.telemetry.map(pagesOf)).toEqual([['a', 'b'], ['c']]);
});

test('reports nothing that the configuration or the user does not want', async () => {
  const steps = async () => {
    telemetry.sendData(QOREventType.BOOT_START, { source: 'normal' });
    await pass(TICK);
    return back.world.telemetry.length;
  };
  telemetry.setConfigs({});
  expect(await steps()).toBe(0);
  telemetry.setConfigs({ e: true });
  services.UserSettings.setUsageSharingEnabled(false);
  expect(await steps()).toBe(0);
  services.UserSettings.setUsageSharingEnabled(true);
  expect(await steps()).toBe(1);
  // The two unwanted boot starts still raised the number in the prefix, since parameters are
  // completed before isEnabled is asked. The step number rises only with accepted events, so it is
  // still 0.
  expect(back.world.telemetry[0]!.events).toMatchObject([{ source: '2-normal', core: { s: 0 } }]);
});

test('keeps events while offline, also one whose connection broke on the way', async () => {
  back.world.faults.offline = true;
  send('on the way');
  // Not pass: the request must still be unanswered when the connection goes. Its failure leads to
  // the retry, but sendEvents then finds no connection and puts the event back, so the count stays
  // at 1.
  vi.advanceTimersByTime(TICK);
  setOnline(false);
  await pass(10 * TICK);
  expect(countRequests()).toBe(1);

  back.world.faults.offline = false;
  setOnline(true);
  await pass(TICK);
  expect(back.world.telemetry.map(pagesOf)).toEqual([['on the way']]);
});

test('sends again once after a failure of the collector, then leaves it alone for a minute', async () => {
  back.world.faults.add({ path: COLLECTOR, status: 503, times: 3 });
  send('a');
  await pass(TICK);
  expect(countRequests()).toBe(2);
  send('b');
  // The pause began with the second failure, 500 ms after 'a' was sent, and ends at 60500 ms. Here
  // the clock stops at 60499; the tick at 60500 posts again.
  await pass(PAUSE - 1);
  expect(countRequests()).toBe(2);

  await pass(TICK); // the third failure pauses at once
  expect(countRequests()).toBe(3);
  await pass(PAUSE);
  await pass(2 * TICK);
  expect(back.world.telemetry.map(pagesOf)).toEqual([['b'], ['a']]);
});

test('a collector that turns everything down is asked again only with the next event', async () => {
  back.world.faults.add({ path: COLLECTOR, status: 400 });
  send('a', 'b', 'c');
  // In one go with the next line, 'b' and 'c' would be posted before the refusal of 'a' could stop
  // the interval.
  await pass(TICK);
  await pass(20 * TICK);
  expect(countRequests()).toBe(1);
  send('d');
  await pass(TICK);
  await pass(20 * TICK);
  expect(countRequests()).toBe(2);

  back.world.faults.clear();
  send('e');
  await pass(5 * TICK);
  // A refused event goes to the back: after the first refusal b, c, a wait, after the second c, a,
  // d, b, and 'e' joins them.
  expect(back.world.telemetry.map(pagesOf)).toEqual([['c'], ['a'], ['d'], ['b'], ['e']]);
});

test('what nobody takes does not pile up', async () => {
  setOnline(false);
  send(...Array.from({ length: 1000 }, (_, index) => String(index)));
  setOnline(true);
  // No tick has fired yet, so all 1000 events went through the batch, which kept '800' to '999'. A
  // size above 200 lets a single tick send everything that was kept.
  telemetry.setConfigs({ e: true, b: true, bs: 1000 });
  await pass(TICK);
  const pages = back.world.telemetry.flatMap(pagesOf);
  expect([pages.length, pages.at(-1)]).toEqual([200, '999']);
});

test('names the session without giving its id away', async () => {
  const { id } = services.Authentication.getBrixSession();
  telemetry.sendDisconnectEvent();
  telemetry.sendData(QOREventType.ERROR, { sid: id });
  await pass(2 * TICK);

  const { telemetry: batches } = back.world;
  expect(batches[0]!.events).toMatchObject([{ errid: 'disconnect', custom: { brix_metrics: { endpoints: [] } } }]);
  // One value in the set means that the batches and their events share the same alias; the next
  // check rules out that it is empty.
  expect(new Set(batches.flatMap(({ sid, events }) => [sid, events[0]!.sid])).size).toBe(1);
  expect(batches[0]!.sid).toMatch(/./);
  expect(JSON.stringify(batches)).not.toContain(id);
});

// 'disconnect' is what remains for a status in neither list, which is why 410 gets the same kind
// as 0.
test.each([
  [400, 'input_invalid'],
  [429, 'input_invalid'],
  [480, 'input_invalid'],
  [503, 'internal_server_error'],
  [0, 'disconnect'],
  [410, 'disconnect'],
])('the status %d is of the kind %s', (status, kind) => {
  expect(telemetry.getErrorType(status)).toBe(kind);
});
