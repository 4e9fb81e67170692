/*
 * Checks which pictures make up a player's card, in what order, and what stands in for one that
 * doesn't load. Both tests go through list, which builds a player, looks up the rarity and asks
 * getPlayerLayers. The first compares the keys as one string, the second follows the chain of
 * substitutes.
 */
import { beforeEach, expect, test } from 'vitest';
import { createPlayer, prepareCards } from '../../../test/cards.ts';
import { ItemViewSize } from '../../items/enums/itemEnums.ts';
import { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import { getPlayerLayers, type PlayerLayer, type PlayerLayerOptions } from './playerLayers.ts';

beforeEach(prepareCards);

/**
 * The given options are spread last, so a case names just what differs from a large card on a dark
 * ground.
 */
function list(changes: object, options: Partial<PlayerLayerOptions> = {}): PlayerLayer[] {
  const item = createPlayer(changes);
  const rarity = services.Configuration.getItemRarity(item);
  const defaults = { rarity, size: ItemViewSize.LARGE, isLight: false, areSpritesEnabled: true, isSfxShown: false };
  return getPlayerLayers(item, { ...defaults, ...options });
}

/**
 * Joined in the order of the layers, so a picture in the wrong place fails a case as a missing one
 * does.
 */
const keys = (layers: readonly PlayerLayer[]): string => layers.map(({ key }) => key).join(' ');
/**
 * Keeps the folder and the file name. Without a layer it gives undefined, so a chain that ends
 * early shows as a difference and doesn't throw.
 */
const file = (layer?: PlayerLayer): string | undefined => layer?.address.split('/').slice(-2).join('/');
const plain = 'main flag badge league';

test.each([
  ['a player', {}, {}, plain],
  ['a legend, who has no league', { teamId: QVItemEntity.LEGENDS_CLUB_ID }, {}, 'main flag badge'],
  ['a hero, whose league stands for the club', { teamId: QVItemEntity.LEAGUE_HERO_CLUB_ID }, {}, 'main flag badge'],
  [
    'play styles, the five strongest',
    { iconTraits: [1, 2, 3, 4, 5, 6] },
    {},
    `${plain} trait1 trait2 trait3 trait4 trait5`,
  ],
  ['the only one on a small card', { iconTraits: [1] }, { size: ItemViewSize.SMALL }, `${plain} trait1`],
  ['several in a pile there', { iconTraits: [1, 2] }, { size: ItemViewSize.SMALL }, `${plain} iconTraitExtended`],
  ['artwork that moves', { cosmetics: '3:a:1|4:a:1' }, {}, `${plain} animationDynamic vfxDynamic`],
  [
    'artwork that may not move',
    { cosmetics: '3:a:1|4:a:1' },
    { areSpritesEnabled: false },
    `${plain} animationFallback vfxFallback`,
  ],
  ['sparks, when asked for', { cosmetics: '5:a:1' }, { isSfxShown: true }, `${plain} sfx`],
  ['no sparks else, and nothing unknown', { cosmetics: '5:a:1|77:a:1' }, {}, plain],
] as const)('draws %s', (_, changes, options, expected) => {
  expect(keys(list(changes, options))).toBe(expected);
});

test.each([
  [64, 'portraits/20000001.png'],
  [74, 'portraits/20000002.png'],
  [75, 'portraits/20000003.png'],
])('a special card rated %i has a picture of its own, or the player’s, or the common one', (rating, common) => {
  // 0x1000007 is 16777223, the number in the card's own picture, while the player's portrait goes
  // by 7. Without a guidAssetId the chain would begin at that portrait.
  const [portrait] = list({ rating, rareflag: 5, guidAssetId: 'late', resourceId: 0x1000007 });
  expect([portrait, portrait?.substitute, portrait?.substitute?.substitute].map(file)).toEqual([
    'late/p16777223.png',
    'portraits/7.png',
    common,
  ]);
  // The card's own picture fills the card, but its substitute goes back to the portrait's place,
  // 140 high.
  expect(portrait?.place).toMatchObject({ width: 144, height: 200 });
  expect(portrait?.substitute?.place.height).toBeLessThan(200);
});
