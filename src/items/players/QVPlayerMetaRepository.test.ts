/*
 * Follows one repository from a first file, through a player added singly, to a second file that
 * replaces both.
 */
import { expect, test } from 'vitest';
import { QVTraitVO } from '../records/values/QVTraitVO.ts';
import { QVPlayerMetaRepository } from './QVPlayerMetaRepository.ts';

const player = { a: [81, 77], b: 978307200, h: 183, f: 1, w: 4, s: 3 };

test('makes the record of a player of the file, and the same one again', () => {
  const repository = new QVPlayerMetaRepository();
  repository.setData({ attrKeys: [0, 1], players: { 1001: player, 1002: { ...player, f: 0 } } });

  const record = repository.get(1001);
  expect(record).toMatchObject({ id: 1001, birthday: 978307200, height: 183, isLeftFoot: false, weakFoot: 4 });
  expect(record?.attributes.map(({ type, rating }) => [type, rating])).toEqual([
    [0, 81],
    [1, 77],
  ]);
  expect(record?.legendBio.clubCareer).toEqual([]);
  // This asks for the very same object: a record is kept once it is made.
  expect(repository.get(1001)).toBe(record);
  expect(repository.get(1002)?.isLeftFoot).toBe(true);
  expect([repository.has(1002), repository.has(1003)]).toEqual([true, false]);

  const trait = new QVTraitVO(3, true);
  // No attribute keys are passed on for such a player, so the ratings 90 and 91 get their
  // positions 0 and 1 as types.
  repository.setIndividualData(16778217, { ...player, a: [90, 91] }, [], [trait]);
  expect(repository.get(16778217)).toMatchObject({ id: 16778217, height: 183, iconTraits: [trait], rolePlus: [] });
  expect(repository.get(16778217)?.attributes.map(({ type }) => type)).toEqual([0, 1]);

  // A new file also drops the records already made; otherwise 1002 would still be left-footed from
  // its earlier f of 0.
  repository.setData({ attrKeys: [0, 1], players: { 1002: player } });
  expect(repository.get(1001)).toBeUndefined();
  expect(repository.get(1002)?.isLeftFoot).toBe(false);
});
