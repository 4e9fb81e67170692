/*
 * Pins down how configuration entries of doubtful type are read, how a second file is merged over
 * the first, and how countries are found in nested records. Each case fills a new repository
 * through `configured`, so no entry carries over.
 */
import { expect, test } from 'vitest';
import { KXConfigurationRepository } from './KXConfigurationRepository.ts';

const {
  KEY_ASSETS_VERSION,
  KEY_BANNED_COUNTRIES,
  KEY_ITEMS_PER_PAGE,
  KEY_REQUEST_TIMEOUT,
  KEY_RESOURCE_ROOT,
  KEY_VERBOSE_LOGGING,
} = KXConfigurationRepository;

function configured(document: Record<string, unknown>): KXConfigurationRepository {
  const repository = new KXConfigurationRepository();
  repository.setDataObject(document);
  return repository;
}

// Only `true` and the exact text `true` switch something on; a different case or the number 1 does
// not.
test.each([
  [true, true],
  ['true', true],
  ['false', false],
  ['TRUE', false],
  [1, false],
  [undefined, false],
])('reads %j as the switch %j', (value, expected) => {
  expect(configured({ verboseLogging: value }).getConfigBoolean(KEY_VERBOSE_LOGGING)).toBe(expected);
});

// `Number` ignores the spaces around 30000 and turns `soon` into NaN, which reads as 0. It would
// make 5 of `[5]`, but lists, records and null are turned away before the conversion.
test.each([
  [30000, 30000],
  [' 30000 ', 30000],
  ['', 0],
  [true, 1],
  ['soon', 0],
  [Infinity, 0],
  [null, 0],
  [[5], 0],
  [undefined, 0],
])('reads %j as the number %d', (value, expected) => {
  expect(configured({ requestTimeout: value }).getConfigNumber(KEY_REQUEST_TIMEOUT)).toBe(expected);
});

test('answers an empty value for an entry of another kind', () => {
  // A number stands in for a text, a list for a record and a record for a list.
  const repository = configured({ resourceRoot: 5, itemsPerPage: [20], bc: { GB: true } });

  expect(repository.getConfigString(KEY_RESOURCE_ROOT)).toBe('');
  expect(repository.getConfigObject(KEY_ITEMS_PER_PAGE)).toBeUndefined();
  expect(repository.getConfigArray(KEY_BANNED_COUNTRIES)).toEqual([]);
});

test('merges the content host’s file over the app’s own, entry by entry', () => {
  const repository = configured({ requestTimeout: 30000, itemsPerPage: { club: 20, transferMarket: 20 } });
  expect(repository.hasRemoteConfigLoaded()).toBe(false);

  // The new `itemsPerPage` replaces the old record whole, so `transferMarket` is gone, while
  // `requestTimeout`, which this file lacks, stays.
  repository.setRemoteConfigData({ assetsVersion: 7, itemsPerPage: { club: 30 } });

  expect(repository.hasRemoteConfigLoaded()).toBe(true);
  expect(repository.getConfigNumber(KEY_REQUEST_TIMEOUT)).toBe(30000);
  expect(repository.getConfigNumber(KEY_ASSETS_VERSION)).toBe(7);
  expect(repository.getConfigObject(KEY_ITEMS_PER_PAGE)).toEqual({ club: 30 });
});

test('finds the countries of console purchases by way and platform', () => {
  // The lookup can fail at each level: `IOS` is missing from its record, `web1p` is a text where a
  // record belongs, and the last repository has no entry at all. Each gives an empty list.
  const repository = configured({ externalPurchasing: { native1p: { AND: ['GB'] }, web1p: 'none' } });

  expect(repository.getNativeRedirectCountries('AND')).toEqual(['GB']);
  expect(repository.getNativeRedirectCountries('IOS')).toEqual([]);
  expect(repository.getWebRedirectCountries('AND')).toEqual([]);
  expect(configured({}).getWebRedirectCountries('AND')).toEqual([]);
});
