import { beforeEach, expect, test, vi } from 'vitest';
import { KVAROApp } from '../app/KVAROApp.ts';
import { KXObservable } from '../core/base/KXObservable.ts';
import { getAppMain, setAppMain } from '../core/appMain.ts';
import { QVServiceResponseDTO } from '../backend/requests/QVServiceResponseDTO.ts';
import { services } from '../registries.ts';
import { QVPlayerHealthController } from './QVPlayerHealthController.ts';

let counted: number[];
let writes: number;
let status: number;
let isOptedIn: boolean;
let controller: QVPlayerHealthController;

beforeEach(() => {
  vi.useFakeTimers({ now: 1_800_000_000_000 });
  [counted, writes, status, isOptedIn] = [[], 0, 200, true];
  setAppMain(new KVAROApp());
  // The status is read when the service is called, so an earlier answer keeps the one it was made
  // with.
  const answer = () =>
    new KXObservable<[QVServiceResponseDTO]>().notify(Object.assign(new QVServiceResponseDTO(), { status }));
  services.PlayerHealth = {
    isTrackingEnabled: () => isOptedIn,
    trackTimeSpent: (seconds: number) => counted.push(seconds),
    persistTimeSpent: () => ((writes += 1), answer()),
    readPlayerHealth: answer,
    trackUnsavedTimeSpent: () => {},
  } as unknown as typeof services.PlayerHealth;
  controller = new QVPlayerHealthController();
});

test('counts ten minutes of use by the minute and writes them once', () => {
  controller.startTimeTracking();
  controller.startTimeTracking(); // replaces the first pair of timers
  // With no interval configured, the defaults of 60 and 600 seconds give ten counts and one write.
  // Had the first pair of timers gone on, a second write would show it; its counts would find 0
  // seconds left and add nothing.
  vi.advanceTimersByTime(600_000);
  expect(counted).toEqual(Array(10).fill(60));
  expect(writes).toBe(1);

  // 30.5 seconds since the last count round to 31. The second stop finds the start at 0 and counts
  // nothing.
  vi.advanceTimersByTime(30_500);
  controller.stopTimeTracking();
  controller.stopTimeTracking();
  vi.advanceTimersByTime(600_000);
  expect(counted.slice(10)).toEqual([31]);
  expect(vi.getTimerCount()).toBe(0);
});

// An interval of 30 fits twice into the minute. -1 is not above 0, so the default of 60 applies
// and gives one count.
test.each([
  [30, [30, 30]],
  [-1, [60]],
])('an interval of %s seconds is taken as configured when it can be', (playTimeUpdateInterval, expected) => {
  getAppMain().getConfigRepository().setDataObject({ playTimeUpdateInterval });
  controller.startTimeTracking();
  vi.advanceTimersByTime(60_000);
  expect(counted).toEqual(expected);
});

test('measures nothing without the user’s consent', () => {
  isOptedIn = false;
  controller.startTimeTracking();
  vi.advanceTimersByTime(60_000);
  controller.stopTimeTracking();
  expect(counted).toEqual([]);
});

test('hands a failure that ends the session to the one who tells the user', async () => {
  const handleStatus = vi.spyOn(getAppMain().getNetworkErrorController(), 'handleStatus').mockReturnValue();
  controller.startTimeTracking();
  status = 503;
  vi.advanceTimersByTime(600_000);
  status = 401;
  // Only 401 is handed on, not the 503 before it. The async variant lets the promises that
  // serverWrite waits for settle before the check.
  await vi.advanceTimersByTimeAsync(600_001);
  expect(handleStatus.mock.calls).toEqual([[401]]);
});
