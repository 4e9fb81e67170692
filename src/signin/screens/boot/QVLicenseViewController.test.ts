/*
 * Tests the notice screen with a disk-space query that the test answers by hand and with faked
 * time. `show` makes the controller ask for the space and start its timer; the test then answers
 * or refuses, moves the clock, and reads from `started` which dialogs and root screens came.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../../../test/countLeftovers.ts';
import { startApp, type StartedApp } from '../../../../test/startApp.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { plugins } from '../../../platform/plugins.ts';
import { QVLicenseViewController } from './QVLicenseViewController.ts';

const LIMIT = QVLicenseViewController.LOW_MEMORY_LIMIT;

let started: StartedApp;
let answerDiskSpace: (space: number) => void;
let refuseDiskSpace: () => void;

beforeEach(async () => {
  started = await startApp();
  plugins.utilities = {
    // The executor runs at once, so the two variables settle the query of the screen shown last,
    // and are only of use after `show`.
    getFreeDiskSpace: () => new Promise((resolve, reject) => ([answerDiskSpace, refuseDiskSpace] = [resolve, reject])),
  } as unknown as typeof plugins.utilities;
});

function show(): QVLicenseViewController {
  const screen = new QVLicenseViewController();
  screen.init();
  screen.viewDidAppear();
  return screen;
}

// The limit itself still counts as enough, since the controller compares with `<`: 25600 brings no
// dialog, 25599 does.
test.each([
  ['plenty', () => answerDiskSpace(LIMIT), []],
  ['too little', () => answerDiskSpace(LIMIT - 1), ['*popup.warningLowMemoryTitle']],
  ['unknown', () => refuseDiskSpace(), []],
])('with the room on the device %s, the sign-in follows when both have been waited for', async (_, answer, dialogs) => {
  vi.useFakeTimers();
  show();
  answer();
  // 2999 and 1 more reach the 3000 ms of the display timer exactly.
  await vi.advanceTimersByTimeAsync(2999);
  expect(started.shown).toEqual([]);
  await vi.advanceTimersByTimeAsync(1);
  expect(started.dialogs).toEqual(dialogs);
  expect(started.shown).toEqual(['showLoginView']);

  // The other order: here the timer runs out first, and the late answer brings the sign-in.
  show();
  await vi.advanceTimersByTimeAsync(5000);
  expect(started.shown).toHaveLength(1);
  answer();
  await vi.advanceTimersByTimeAsync(0);
  expect(started.shown).toHaveLength(2);
});

test('time in the background doesn’t count', async () => {
  vi.useFakeTimers();
  show();
  answerDiskSpace(LIMIT);
  await vi.advanceTimersByTimeAsync(2000);
  started.app.getDefaultDispatcher().notify(AppNotification.APP_PAUSE, started.app);
  // The pause clears the timer and the resume starts a full one, so the 2000 ms before it aren't
  // credited and 3000 more are needed.
  await vi.advanceTimersByTimeAsync(10_000);
  started.app.getDefaultDispatcher().notify(AppNotification.APP_RESUME, started.app);
  await vi.advanceTimersByTimeAsync(2999);
  expect(started.shown).toEqual([]);
  await vi.advanceTimersByTimeAsync(1);
  expect(started.shown).toEqual(['showLoginView']);
});

test('leaves nothing behind', async () => {
  expect(
    await countLeftovers(() => {
      const screen = show();
      screen.viewWillDisappear();
      screen.dealloc();
    }),
  ).toEqual(NOTHING_LEFT);
});
