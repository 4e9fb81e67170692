/*
 * Checks that a clock stops ticking between pause and resume, and that stopping it leaves neither
 * observers nor timers behind. The clock finds its dispatcher through the app, so an app has to be
 * set before `start`.
 */
import { expect, test, vi } from 'vitest';
import { KVAROApp } from '../../app/KVAROApp.ts';
import { getDefaultDispatcher, setAppMain } from '../appMain.ts';
import { AppNotification } from './AppNotification.ts';
import { ScreenClock } from './ScreenClock.ts';

const { APP_PAUSE, APP_RESUME } = AppNotification;

test('rests while the app is away, and catches up with nothing; one that was stopped stays so', () => {
  vi.useFakeTimers();
  setAppMain(new KVAROApp());
  let ticks = 0;
  const clock = new ScreenClock(1000, () => (ticks += 1));
  // Advancing by 0 runs the pending delivery without bringing the next tick closer.
  const notify = (name: typeof APP_PAUSE | typeof APP_RESUME) => {
    getDefaultDispatcher().notify(name, clock);
    vi.advanceTimersByTime(0);
  };
  clock.start();
  vi.advanceTimersByTime(2000);
  notify(APP_PAUSE);
  vi.advanceTimersByTime(3_600_000);
  expect(ticks).toBe(2);
  notify(APP_RESUME);
  vi.advanceTimersByTime(1000);
  expect(ticks).toBe(3);
  // Sent without running the timers: the delivery is still pending when `stop` removes the
  // observer, so it can't start the clock again.
  getDefaultDispatcher().notify(APP_RESUME, clock);
  clock.stop();
  vi.advanceTimersByTime(5000);
  expect(ticks).toBe(3);
  clock.dealloc();
  expect(vi.getTimerCount()).toBe(0);
});
