/*
 * Checks how the repository for discarded players caches pages by day and pagination index. The
 * clock is faked, so that expiry can be tested to the second, and each test starts with no pages
 * and an hour left in the cycle.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { QVItemEntity } from '../records/QVItemEntity.ts';
import { QVDiscardedRepository } from './QVDiscardedRepository.ts';

const DAY = 86_400_000;
const NOON = Date.UTC(2027, 0, 10, 12);
/**
 * setPageCache and endTimestamp count in seconds, while days and the faked clock are in
 * milliseconds.
 */
const NOW = NOON / 1000;

let repository: QVDiscardedRepository;

beforeEach(() => {
  vi.useFakeTimers({ now: NOON });
  repository = new QVDiscardedRepository();
  // With the initial 0 every page would count as expired.
  repository.endTimestamp = NOW + 3600;
});

function players(...ids: number[]): QVItemEntity[] {
  return ids.map((id) => new QVItemEntity({ id }));
}

const idsOf = (items: readonly QVItemEntity[]) => items.map(({ id }) => id);

test('keeps a page for five minutes, and none beyond the end of the cycle', () => {
  expect(repository.isDiscardedCacheExpired(NOON, '')).toBe(true);
  repository.setPageCache(NOON, '', players(1), NOW, true);
  expect(repository.getPageCacheHasMore(NOON - 3_600_000, '')).toBe(true); // the same day

  vi.setSystemTime(NOON + 300_000);
  expect(repository.isDiscardedCacheExpired(NOON, '')).toBe(false);
  // The page is good up to NOW + 300, that second included, so 301 is the first that fails.
  vi.setSystemTime(NOON + 301_000);
  expect(repository.isDiscardedCacheExpired(NOON, '')).toBe(true);

  // Stored anew, the page would last until NOW + 601, so only the end of the cycle can expire it
  // here.
  repository.setPageCache(NOON, '', players(1), NOW + 301, true);
  repository.endTimestamp = NOW;
  expect(repository.isDiscardedCacheExpired(NOON, '')).toBe(true);
});

test('drops the page that was stored longest ago', () => {
  for (let day = 0; day < 10; day += 1) repository.setPageCache(NOON - day * DAY, '', players(day), NOW, false);
  // Replacing a page evicts none. It moves to the end, which leaves day 1 as the oldest of the ten
  // when the eleventh comes.
  repository.setPageCache(NOON, '', players(100), NOW, false); // again: now the newest
  repository.setPageCache(NOON - 10 * DAY, '', players(10), NOW, false);

  expect(idsOf(repository.getPageCache(NOON, ''))).toEqual([100]);
  expect(repository.getPageCache(NOON - DAY, '')).toEqual([]);
  expect(idsOf(repository.getPageCache(NOON - 2 * DAY, ''))).toEqual([2]);
});

test('joins the pages of a day, and forgets a restored player on all of them', () => {
  // Shares its id with a player on the first page but is another object, which shows that the
  // later page's record wins while the first position is kept.
  const [later] = players(5);
  repository.setPageCache(NOON, '', players(4, 5), NOW, true);
  repository.setPageCache(NOON, 'next', [later!, ...players(6)], NOW, false);
  expect(idsOf(repository.getAllPagesItemsForDay(NOON))).toEqual([4, 5, 6]);
  expect(repository.getAllPagesItemsForDay(NOON)[1]).toBe(later);

  vi.setSystemTime(NOON + 200_000);
  // The given time lies in the following day, so the pages of NOON's day are rewritten. That also
  // renews them until NOW + 500, where the next check still finds them fresh.
  repository.removeItem(5, NOON + DAY);
  vi.setSystemTime(NOON + 500_000);
  expect(idsOf(repository.getAllPagesItemsForDay(NOON))).toEqual([4, 6]);
  expect(repository.isDiscardedCacheExpired(NOON, 'next')).toBe(false);

  repository.reset();
  expect(repository.getAllPagesItemsForDay(NOON)).toEqual([]);
  expect(repository.isDiscardedCacheExpired(NOON, '')).toBe(true);
});
