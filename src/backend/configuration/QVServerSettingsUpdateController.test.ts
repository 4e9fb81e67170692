/*
 * Drives the settings polling with fake timers and a mocked `requestSettingsData`, so that no
 * interval passes in real time. Each call of the mock leaves an unanswered observable in
 * `requests`, whose length counts how often the controller has asked. `answer` then completes the
 * newest one by hand.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { connect } from '../../../test/backEnds.ts';
import { getAppMain } from '../../core/appMain.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { services } from '../../registries.ts';
import { KXHttpResponseDTO } from '../requests/KXHttpResponseDTO.ts';
import { QVServerSettingsUpdateController } from './QVServerSettingsUpdateController.ts';

type Answer = ReturnType<typeof services.Configuration.requestSettingsData>;

let requests: Answer[];
let controller: QVServerSettingsUpdateController;

beforeEach(async () => {
  await connect();
  vi.useFakeTimers();
  requests = [];
  vi.spyOn(services.Configuration, 'requestSettingsData').mockImplementation(() => {
    requests.push(new KXObservable() as Answer);
    return requests.at(-1)!;
  });
  controller = new QVServerSettingsUpdateController();
});

function answer(): void {
  requests.at(-1)!.notify(new KXHttpResponseDTO());
  // Runs what is due already without using up any of the interval being measured.
  vi.advanceTimersByTime(0);
}

test.each([
  [5000, 5000],
  [0, 600_000],
])('with %d ms configured asks again %d ms after each answer, whatever it was', (configured, interval) => {
  getAppMain().getConfigRepository().setDataObject({ settingsRefreshInterval: configured });
  controller.startPolling();
  controller.startPolling();
  // Two intervals pass and there is still one request: the wait counts from the answer, not from
  // the sending.
  vi.advanceTimersByTime(2 * interval);
  expect(requests).toHaveLength(1);
  answer();
  vi.advanceTimersByTime(interval - 1);
  expect(requests).toHaveLength(1);
  vi.advanceTimersByTime(1);
  expect(requests).toHaveLength(2);
});

test('asks at once when it is started again, and no more once it has stopped', () => {
  controller.startPolling();
  controller.stopPolling();
  answer();
  controller.startPolling();
  expect(requests).toHaveLength(2);
  answer();
  // Clears the timer that the last answer set, and asks now.
  controller.startPolling();
  expect(requests).toHaveLength(3);
  answer();
  controller.dealloc();
  expect(vi.getTimerCount()).toBe(0);
});
