/*
 * Checks where the cursor of KXIterator ends up after moves and removals, and where new values go.
 */
import { expect, test } from 'vitest';
import { KXIterator } from './KXIterator.ts';

test('the cursor stays inside the list whatever is asked or removed', () => {
  const list = new KXIterator(['a', 'b', 'c', 'd', 'e']);
  expect([list.previous(), list.next(), list.next()]).toEqual(['a', 'b', 'c']);
  expect(list.remove(0)).toBe('a');
  // The index stays 2 while the elements move up, so 'd' replaces 'c' as the current one.
  expect([list.getIndex(), list.current()]).toEqual([2, 'd']);
  expect([list.next(), list.next(), list.endOfList]).toEqual(['e', 'e', true]);
  // Each removal shortens the list to the cursor's index, which is pulled back by one, both times
  // onto 'd'.
  expect([list.pop(), list.current(), list.shift(), list.current()]).toEqual(['e', 'd', 'b', 'd']);
  expect([list.remove(9), list.length]).toEqual([undefined, 2]);
});

test('adds inside the list at an index, else at its end', () => {
  const list = new KXIterator([1, 2, 3]);
  list.add(10, 1);
  list.add(20, 7);
  list.add(30, 0.5);
  // Outside the list, set does nothing, whereas add appends.
  list.set(40, 9);
  expect(list.values()).toEqual([1, 10, 2, 3, 20, 30]);
});

test('an empty list has no current element, wherever the cursor is put', () => {
  const list = new KXIterator<number>();
  list.setIndex(5);
  expect([list.getIndex(), list.current(), list.getLastIndex(), list.endOfList]).toEqual([-1, undefined, 0, true]);
});
