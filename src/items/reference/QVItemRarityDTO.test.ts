/*
 * Checks what a rarity derives from its record: permitted items, search and trade flags, colours
 * by tier, the embargo on artwork, and cosmetic layers. The helper fills in a plain record, so a
 * test names only the fields it is about.
 */
import { expect, test, vi } from 'vitest';
import { ItemRatingTier, ItemType } from '../enums/itemEnums.ts';
import { QVItemRarityDTO, type RarityRecord } from './QVItemRarityDTO.ts';

const { BRONZE, SILVER, GOLD } = ItemRatingTier;

function rarity(record: Partial<RarityRecord>): QVItemRarityDTO {
  return new QVItemRarityDTO({ id: 3, name: 'Floodlight', levels: false, shell: 0, version: 1, ...record });
}

test('reads who may have a rarity, and whether it can be traded and searched', () => {
  // Id 1 lies below `ItemRarity.LOCK` and fits every item type. Id 3 doesn't, so it is left with
  // players, or with nothing when it is vanity only.
  expect(rarity({ id: 1 }).itemTypes).toEqual(Object.values(ItemType));
  expect(rarity({}).itemTypes).toEqual([ItemType.PLAYER]);
  expect(rarity({ vanityOnly: true }).itemTypes).toEqual([]);
  // Missing flags count differently: without `hide` a rarity is searchable, but without
  // `untradable` it is not tradeable.
  expect(rarity({})).toMatchObject({ searchable: true, tradeable: false });
  expect(rarity({ hide: true, untradable: false })).toMatchObject({ searchable: false, tradeable: true });
  expect(new QVItemRarityDTO()).toMatchObject({ id: 999, name: 'DEFAULT', searchable: false, tradeable: true });
});

test('gives each tier its own colours, and one set to a rarity without tiers', () => {
  // With two colours per tier, silver owns the third and fourth. Index 2 picks 0x405060 and index
  // 1 picks 0x102030; index 3 is past the end and 0 chooses nothing, so both give black.
  const colors = [0x010203, 0x0a0b0c, 0x102030, 0x405060, 0x708090, 0xa0b0c0];
  const tiered = rarity({ levels: true, colors, colorsPerLevel: 2, lgColorIndices: [2, 1, 3, 0, 1, 1, 1, 1, 0] });

  expect(tiered.getLargeColorMap(SILVER)).toMatchObject({
    header: { r: 0x40, g: 0x50, b: 0x60 },
    name: { r: 0x10, g: 0x20, b: 0x30 },
    attributeValues: { r: 0, g: 0, b: 0 }, // beyond the tier's colours
    footer: { r: 0, g: 0, b: 0 },
    useLightCrest: false,
  });

  const plain = new QVItemRarityDTO();
  // Without tiers both calls reach the single map under NONE, hence the same object.
  expect(plain.getSmallColorMap(GOLD)).toBe(plain.getSmallColorMap(BRONZE));
  expect(plain.getSmallColorMap(GOLD)).toMatchObject({
    header: { r: 255, g: 255, b: 255 },
    background: { r: 255, g: 0, b: 212 },
    dividers: { r: 0, g: 244, b: 57 },
    useLightCrest: true,
  });
});

test('keeps the artwork of a new rarity back until its time has come', () => {
  vi.useFakeTimers({ now: 1000 });
  const promised = rarity({ guid: 'ab-12', embargoTime: 2000 });

  expect(promised.getGuid()).toBe('');
  // At exactly 2000 the artwork would still be held back; 2001 is the first moment that passes.
  vi.setSystemTime(2001);
  expect(promised.getGuid()).toBe('ab-12');
});

test('skips cosmetic layers that lack a part', () => {
  // The second layer has no asset ID and is dropped. Type 3 is `ANIMATION_DYNAMIC`, which makes
  // the base animated.
  const layered = rarity({ defaultCosmetics: '3:ab-12:7|2:ab-12' });

  expect(layered.defaultCosmetics.map((layer) => layer.value())).toEqual([{ type: 3, guid: 'ab-12', assetId: '7' }]);
  expect(layered.isBaseAnimated).toBe(true);
  expect(rarity({}).hasBaseCosmetics).toBe(false);
});
