/*
 * Checks on a fake clock how KXIntervalController catches up and how it stops.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { KXIntervalController } from './KXIntervalController.ts';

beforeEach(() => void vi.useFakeTimers());

test('catches up after the app was held up, then goes on with its grid', () => {
  const start = Date.now();
  const ticks: number[] = [];
  let drifts = 0;
  const timer = new KXIntervalController(
    1000,
    () => ticks.push(Date.now() - start),
    () => (drifts += 1),
  );
  timer.start();
  vi.setSystemTime(start + 2500); // the clock goes on while no timer can fire: the first tick then runs at 3500
  vi.advanceTimersByTime(1010);
  // The three ticks run about 2500, 1500 and 500 ms late; only the first two exceed the interval
  // of 1000 and count as drifts.
  expect(ticks).toHaveLength(3);
  expect(drifts).toBe(2);
  vi.advanceTimersByTime(1000);
  // Being 500 late shortens the next delay to 500, which leads back to the grid at 4000.
  expect(ticks.slice(3)).toEqual([4000]);
  timer.dealloc();
});

test('a callback that stops the timer ends the series; a new start begins a new one', () => {
  let ticks = 0;
  const timer = new KXIntervalController(100, () => {
    ticks += 1;
    // The next timeout is already set when the callback runs, so this has to cancel it.
    timer.stop();
  });
  timer.start();
  vi.advanceTimersByTime(1000);
  expect(ticks).toBe(1);
  timer.start();
  vi.advanceTimersByTime(100);
  expect(ticks).toBe(2);
  timer.dealloc();
  expect(vi.getTimerCount()).toBe(0);
});
