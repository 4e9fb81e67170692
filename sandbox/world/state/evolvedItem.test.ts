/*
 * Checks that improveAll rewrites the frame layer to the card's rarity and rating tier, and leaves
 * the other layer alone.
 */
import { expect, test } from 'vitest';
import { AcademyStatEnum as Stat } from '../../../src/items/enums/AcademyStatEnum.ts';
import { ItemType } from '../../../src/items/enums/itemEnums.ts';
import { definitions } from '../football/definitions.ts';
import { World } from '../World.ts';
import { improveAll, type Stats } from './evolvedItem.ts';

const looksOf = (stats: Stats) => stats.find(({ id }) => id === Stat.COSMETIC_UPGRADE)?.stringValue;

test('a frame is printed like the card, also when the card changes after it', () => {
  // Rarity 1 and a rating above 75 give the 1 and the 3 in the folder expected first.
  const definition = [...definitions().values()].find(
    ({ type, rating, rarity }) => type === ItemType.PLAYER && rating > 75 && rarity === 1,
  )!;
  const item = new World().mint.make(definition);
  const framed = improveAll(item, [], [{ stat: Stat.COSMETIC_UPGRADE, count: 1, layers: '1:corners:2|2:frames:1' }]);
  expect(looksOf(framed)).toBe('1:corners:2|2:frames-1-3:1');
  // Starts from the framed stats, so a rarity upgrade alone must turn frames-1-3 into frames-20-3.
  expect(looksOf(improveAll(item, framed, [{ stat: Stat.RARITY, count: 20 }]))).toBe('1:corners:2|2:frames-20-3:1');
});
