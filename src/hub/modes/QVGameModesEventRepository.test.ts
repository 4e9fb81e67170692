/*
 * Checks how long an event counts as fresh: 600 seconds without a usable number, otherwise the
 * given time held between 30 and 600.
 */
import { expect, test, vi } from 'vitest';
import { QVGameModesEventRepository } from './QVGameModesEventRepository.ts';

test.each([
  [undefined, 600],
  [Number.NaN, 600],
  [86400, 600],
  [120, 120],
  [5, 30],
  [-10, 30],
])('an event that lasts %s seconds more is kept for %s seconds', (seconds, lifetime) => {
  vi.useFakeTimers({ now: 1e12, toFake: ['Date'] });
  const repository = new QVGameModesEventRepository();
  expect(repository.isCacheExpired()).toBe(true);
  repository.setCacheTimestamp(Date.now(), seconds);
  // At the very end of its lifetime the event is still fresh; one millisecond later it is expired.
  vi.setSystemTime(1e12 + lifetime * 1000);
  expect(repository.isCacheExpired()).toBe(false);
  vi.setSystemTime(Date.now() + 1);
  expect(repository.isCacheExpired()).toBe(true);
});
