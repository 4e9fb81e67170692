/*
 * Runs the store of worlds on a fake clock to see which worlds outlast an hour without a request.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { World } from '../sandbox/world/World.ts';
import { Worlds } from './Worlds.ts';

const MINUTE = 60_000;

afterEach(() => vi.useRealTimers());

test('a world goes an hour after somebody last asked for it, the shared one stays', async () => {
  vi.useFakeTimers();
  const worlds = new Worlds();
  const make = vi.fn(() => Promise.resolve({} as World));
  const ask = (...names: string[]) => Promise.all(names.map((name) => worlds.find(name, make)));
  const [shared, busy, idle] = await ask('', 'busy', 'idle');
  vi.advanceTimersByTime(40 * MINUTE);
  expect(await ask('busy')).toEqual([busy]);
  vi.advanceTimersByTime(40 * MINUTE);
  // Now at 80 minutes: "busy" was last asked for 40 minutes ago and stays, "idle" 80 minutes ago
  // and is made anew.
  const later = await ask('', 'busy', 'idle');
  expect(later.map((world, index) => world === [shared, busy, idle][index])).toEqual([true, true, false]);
  // Three worlds at first, then the second "idle".
  expect(make).toHaveBeenCalledTimes(4);
});
