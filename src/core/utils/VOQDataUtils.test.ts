/*
 * Checks what is read from a SKU: platform, telemetry, group, name and year, with codes that fit
 * no edition among them.
 */
import { expect, test } from 'vitest';
import { GameSku } from '../constants/GameSku.ts';
import { VOQDataUtils } from './VOQDataUtils.ts';

/**
 * Answers with the key itself, so the last column holds text keys.
 */
const localizer = { localize: (key: string) => key };

// The last two fail differently: PS5X is too long for the pattern, while ABC fits it but is no
// known suffix.
test.each([
  ['QLM26PS5', GameSku.PS5, 'PSN', 'ps5', 'PS5', 'platform.console.ps5'],
  ['QLM25XSX', GameSku.XBX, 'XBL', 'xbsx', 'XBSX', 'platform.console.xboxX'],
  ['QLM27STM', GameSku.STEAM, 'PC', 'pc', 'PC', 'platform.pc'],
  ['QLM26SPR', GameSku.SPR, 'SWI', 'switch', 'NX', 'platform.console.sprout'],
  [GameSku.ANDROID, GameSku.UNKNOWN, '', 'android', 'PC', ''],
  ['QLM27PS5X', GameSku.UNKNOWN, '', 'unknown', 'PC', ''],
  ['QLM27ABC', GameSku.UNKNOWN, '', 'unknown', 'PC', ''],
])('knows the platform of %s', (sku, current, platform, telemetry, group, name) => {
  expect([
    VOQDataUtils.mapSkuToCurrentYear(sku),
    VOQDataUtils.mapSkuToPlatform(sku),
    VOQDataUtils.mapSkuToQorPlatform(sku),
    VOQDataUtils.mapSkuToGameGroup(sku),
    VOQDataUtils.getLocalizedConsoleName(sku, localizer),
  ]).toEqual([current, platform, telemetry, group, name]);
});

test('knows the year of a SKU', () => {
  // The third code doesn't begin with QLM, so it has no year and doesn't count as a previous one.
  const skus = ['QLM26PS5', 'QLM27PS5', 'VOQ26AND'];
  expect(skus.map((sku) => VOQDataUtils.getSkuYear(sku))).toEqual([2026, 2027, undefined]);
  expect(skus.map((sku) => VOQDataUtils.isPreviousYearSku(sku))).toEqual([true, false, false]);
  expect(skus.map((sku) => VOQDataUtils.isValidJWSku(sku))).toEqual([true, true, false]);
});
