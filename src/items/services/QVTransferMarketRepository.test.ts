/*
 * Fills the page cache beyond its ten places and checks which page gives way and which have
 * outlived their time.
 */
import { expect, test } from 'vitest';
import { QVItemEntity } from '../records/QVItemEntity.ts';
import { QVTransferMarketRepository } from './QVTransferMarketRepository.ts';

test('holds the ten pages that were stored last, each for its time', () => {
  const repository = new QVTransferMarketRepository();
  const items = [new QVItemEntity({ id: 1 })];
  for (let page = 1; page <= 10; page += 1) repository.setPageCache(page, items, Date.now());
  repository.setPageCache(1, items, Date.now(), 1); // again, so page 2 is the oldest
  // Stored as of 31 seconds ago for 30, it ran out a second ago, yet its items can still be read.
  repository.setPageCache(11, items, Date.now() - 31000);
  const isExpired = (page: number) => repository.isCacheExpired(page);
  expect([1, 2, 3, 11].map(isExpired)).toEqual([false, true, false, true]);
  expect([1, 2, 11].map((page) => repository.getPageCache(page).length)).toEqual([1, 0, 1]);
});
