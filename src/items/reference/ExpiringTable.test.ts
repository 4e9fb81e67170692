/*
 * Checks the default lifetime of four tables against a fake clock. A table starts out expired,
 * lasts through its final millisecond, and takes an explicit lifetime in place of its default.
 */
import { expect, test, vi } from 'vitest';
import { QVItemRepository } from '../search/QVItemRepository.ts';
import type { ExpiringTable } from './ExpiringTable.ts';
import { QVHyperCosmeticsRepository } from './QVHyperCosmeticsRepository.ts';
import { QVItemRarityRepository } from './QVItemRarityRepository.ts';
import { QVKeyAttributeRepository } from './QVKeyAttributeRepository.ts';

test.each<[number, new () => Pick<ExpiringTable<unknown>, 'setCacheTimestamp' | 'isCacheExpired' | 'reset'>]>([
  [300, QVItemRepository],
  [600, QVKeyAttributeRepository],
  [3600, QVItemRarityRepository],
  [3600, QVHyperCosmeticsRepository],
])('lasts for %i seconds when nothing else is said', (seconds, Table) => {
  vi.useFakeTimers();
  const table = new Table();
  expect(table.isCacheExpired()).toBe(true);
  table.setCacheTimestamp(Date.now());
  // Expiry is a strict comparison: with 300 seconds the table still holds at 300,000 ms and is
  // expired at 300,001.
  vi.advanceTimersByTime(seconds * 1000);
  expect(table.isCacheExpired()).toBe(false);
  vi.advanceTimersByTime(1);
  expect(table.isCacheExpired()).toBe(true);

  table.setCacheTimestamp(Date.now(), 120);
  vi.advanceTimersByTime(119_000);
  expect(table.isCacheExpired()).toBe(false);
  // One of the 120 seconds is still left, so only the reset can cause the expiry.
  table.reset();
  expect(table.isCacheExpired()).toBe(true);
});
