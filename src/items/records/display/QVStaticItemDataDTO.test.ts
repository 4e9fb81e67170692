/*
 * Checks the texts and pictures that each kind of item derives from its record. The tests go
 * through the item factory and then read getStaticData(), so they cover the choice of the class by
 * item type as well as its parsing.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { createReferenceTables } from '../../../../test/createReferenceTables.ts';
import { useLocale } from '../../../../test/useLocale.ts';
import { KitType } from '../../../backend/wire/items.ts';
import { APP_YEAR } from '../../../core/constants/appConstants.ts';
import { factories } from '../../../registries.ts';
import type { QVItemEntity } from '../QVItemEntity.ts';

// The tables and the locale must be set up before an item is created, as parsing already looks
// texts up. Silencing console.warn keeps reports about odd records out of the test output.
beforeEach(() => {
  createReferenceTables();
  useLocale(); // texts show as "*" and their keys
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

function create(record: object): QVItemEntity {
  return factories.Item.createItem(record);
}

// A player without knownAs goes by the last name alone, a manager by initial and last name. A last
// name of one space counts as none, which leaves "Jan" rather than "J. ".
test.each([
  ['player', { firstName: 'Ada', lastName: 'Berg', knownAs: 'Adi' }, 'Adi'],
  ['player', { firstName: 'Ada', lastName: 'Berg' }, 'Berg'],
  ['player', {}, '---'],
  ['manager', { firstName: 'Jan', lastName: 'Berg' }, 'J. Berg'],
  ['manager', { firstName: 'Jan', lastName: 'Berg', commonname: 'Janno' }, 'Janno'],
  ['manager', { firstName: 'Jan', lastName: ' ' }, 'Jan'],
  ['manager', { lastName: 'Berg' }, 'Berg'],
  ['manager', { commonname: 'Janno' }, 'Janno'],
  ['manager', {}, '---'],
])('names a %s with %o', (itemType, names, name) => {
  expect(create({ itemType, ...names }).getStaticData().name).toBe(name);
});

test.each([
  [{ firstName: 'Ada', lastName: 'Berg' }, 'Ada Berg'],
  [{ firstName: 'Ada' }, 'Ada'],
  [{}, '---'],
])('writes out the names of %o', (names, fullName) => {
  expect(create({ itemType: 'manager', ...names }).getStaticData().fullName).toBe(fullName);
});

// Category 4 isn't in the table of kits and so falls to the goalkeeper. A year above 0 changes
// only the description: the kit of 1998 is still of type HOME.
test.each([
  [{ category: 9 }, KitType.FOURTH, 'fourthkit'],
  [{ category: 4 }, KitType.GOALKEEPER, 'homekit'],
  [{ category: 2, year: 1998 }, KitType.HOME, 'classickit'],
])('describes the kit %o', (record, kitType, description) => {
  const data = create({ itemType: 'kit', ...record }).getStaticData();
  expect(data).toMatchObject({ kitType, description: `*card.desc.${description}` });
});

// Where a record has two candidates for the picture, these rows fix which one wins: stadiumid 12
// over assetId 30, and cardAssetId 4 over assetId 3. The pack rated 70 gets the silver picture, 1.
test.each([
  [{ itemType: 'stadium', stadiumid: 12, assetId: 30 }, 12, `*global.stadiumFull.${APP_YEAR}.stadium12`],
  [{ itemType: 'stadium', assetId: 30 }, 30, `*global.stadiumFull.${APP_YEAR}.stadium30`],
  [{ itemType: 'ball', assetId: 5 }, 5, 'BallName_5'],
  [{ itemType: 'ball', assetId: 5, name: 'BallName_Final' }, 5, 'BallName_Final'],
  [{ itemType: 'misc', cardsubtypeid: 233, rating: 70, description: 'FreeLoanPackDesc' }, 1, 'FreeLoanPackDesc'],
  [{ itemType: 'vanity', cardsubtypeid: 520, assetId: 3, cardAssetId: 4 }, 4, ''],
])('knows picture and description of %o', (record, assetId, description) => {
  expect(create(record).getStaticData()).toMatchObject({ assetId, description });
});

test('names a reward only when it is a pack or a choice of players', () => {
  const name = (cardsubtypeid: number) =>
    create({ itemType: 'misc', cardsubtypeid, name: 'Gold pack' }).getStaticData().name;
  expect([233, 237, 231].map(name)).toEqual(['Gold pack', 'Gold pack', '*card.title.unlock']);
});

test("finds the club of a club's own cosmetics in their name", () => {
  const theme = { itemType: 'vanity', cardsubtypeid: 516, authenticity: true, name: 'TeamName__241' };
  const item = create(theme);
  expect(item.teamId).toBe(241);
  // There is no "*" in front, because the name stays a key and isn't looked up here.
  expect(item.getStaticData().name).toBe(`global.teamabbr15.${APP_YEAR}.team241`);
  // A teamId from the record wins over the 241 in the name.
  expect(create({ ...theme, teamId: 7 }).getStaticData().name).toBe(`global.teamabbr15.${APP_YEAR}.team7`);
});
