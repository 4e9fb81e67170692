/*
 * Runs the service against a test back end: loading, answering from the cache, reading foil file
 * names, and trying again after a useless file. Each test starts with new tables, a new connection
 * and a new service, so no cached cosmetics carry over.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { connect, resultOf, type Connection } from '../../../test/backEnds.ts';
import { createReferenceTables } from '../../../test/createReferenceTables.ts';
import { CosmeticType } from '../enums/itemEnums.ts';
import { QVHyperCosmeticsDAO } from './QVHyperCosmeticsDAO.ts';
import { QVHyperCosmeticsService } from './QVHyperCosmeticsService.ts';

const { Foil, HiddenStats } = CosmeticType;

let back: Connection;
let cosmetics: QVHyperCosmeticsService;

beforeEach(async () => {
  createReferenceTables();
  back = await connect();
  cosmetics = new QVHyperCosmeticsService(new QVHyperCosmeticsDAO());
});

/**
 * Replaces the file for one request only; the next request gets the ordinary file again, which the
 * last test relies on. The status stays 200, so just the content is odd.
 */
function answerWith(file: unknown): void {
  back.world.faults.add({ path: 'SarvCosmeticInfo.json', status: 200, body: JSON.stringify(file), times: 1 });
}

test('knows the cosmetics of the file, and loads it once', async () => {
  expect(cosmetics.getCosmeticAsset(Foil, 2)).toBeUndefined();
  expect(await resultOf(cosmetics.loadCosmeticData())).toMatchObject({ success: true, status: 200 });
  expect(cosmetics.getCosmeticAsset(Foil, 2)).toMatchObject({ staticAssetGuid: 'foil', animatedAssetId: '2' });
  expect(cosmetics.getCosmeticAsset(HiddenStats, 1)?.isHiddenStatCosmetic).toBe(true);

  const sent = back.sent.length;
  // The 304 comes from the service's own cache: the count of sent requests stays the same.
  expect(await resultOf(cosmetics.loadCosmeticData())).toMatchObject({ success: true, status: 304 });
  expect(back.sent).toHaveLength(sent);
  // A reset empties the table besides expiring it, so the lookup fails at once.
  cosmetics.reset();
  expect(cosmetics.getCosmeticAsset(Foil, 2)).toBeUndefined();
});

test('reads a foil from the names of its files', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const foil = (subtype: number, ...assetFiles: object[]) => ({ type: Foil, subtype, assetFiles });
  // Foil 1 takes "7" from its still's name, but "x" is no number, so its moving picture falls back
  // on the subtype, 1. Foil 2 lacks a guid and foil 3 lacks files; both stay known, without
  // pictures.
  answerWith({
    cosmeticDefinitions: [
      null,
      foil(1, { file: 'foil_e_si_7.png', guid: 'a' }, { file: 'foil_e_ss_x.png', guid: 'b' }),
      foil(2, { file: 'foil_e_si_7.png' }),
      foil(3),
    ],
  });
  await resultOf(cosmetics.loadCosmeticData());

  expect(cosmetics.getCosmeticAsset(Foil, 1)).toMatchObject({
    staticAssetGuid: 'a',
    staticAssetId: '7',
    animatedAssetGuid: 'b',
    animatedAssetId: '1',
  });
  for (const subtype of [2, 3]) {
    expect(cosmetics.getCosmeticAsset(Foil, subtype)).toMatchObject({ subtype });
    expect(cosmetics.getCosmeticAsset(Foil, subtype)?.staticAssetGuid).toBeUndefined();
  }
  expect(warn).toHaveBeenCalledOnce(); // of the entry that is none
});

// No list, a number for a list, and an array for the whole file: each yields no cosmetics.
test.each([[{}], [{ cosmeticDefinitions: 7 }], [['no', 'file']]])(
  'asks again after a file that holds %j',
  async (file) => {
    answerWith(file);
    await resultOf(cosmetics.loadCosmeticData());
    expect(cosmetics.getCosmeticAsset(Foil, 1)).toBeUndefined();
    // A 200 here, not a 304, shows that the useless file didn't start a cache period.
    expect(await resultOf(cosmetics.loadCosmeticData())).toMatchObject({ status: 200 });
    expect(cosmetics.getCosmeticAsset(Foil, 1)).toBeDefined();
  },
);
