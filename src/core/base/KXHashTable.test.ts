/*
 * Pins down the key order of KXHashTable, its count, and how it treats absent keys.
 */
import { expect, test } from 'vitest';
import { KXHashTable } from './KXHashTable.ts';

test('lists whole-number keys first, in order, then the others as they came', () => {
  const table = new KXHashTable<string>();
  for (const key of ['b', 'a', 10, 2]) table.set(key, `value ${key}`);
  // Replacing a value keeps the key's place: 'b' still stands before 'a' below.
  expect(table.set('b', 'new')).toBe('value b');

  expect(table.keys()).toEqual(['2', '10', 'b', 'a']);
  expect(table.values()).toEqual(['value 2', 'value 10', 'new', 'value a']);
  expect(table.get('2')).toBe('value 2');

  // Removing gives the place up, so 'b' comes last when set again.
  table.remove('b');
  table.set('b', 'again');
  expect(table.toArray().at(-1)).toEqual({ key: 'b', value: 'again' });
  expect(table.length).toBe(4);
});

test('tells an absent key from one that holds no value, also for the names of every object', () => {
  const table = new KXHashTable<string | undefined>({ held: undefined });
  expect([table.get('held'), table.get('absent')]).toEqual([undefined, undefined]);
  // 'constructor' counts as absent because the table's inner object has no prototype.
  expect([table.has('held'), table.has('absent'), table.has('constructor')]).toEqual([true, false, false]);
  expect(table.remove('absent')).toBeUndefined();
  expect(table.length).toBe(1);
  table.clear();
  expect([table.length, table.keys()]).toEqual([0, []]);
});
