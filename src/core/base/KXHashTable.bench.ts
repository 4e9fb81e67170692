/*
 * Measures filling, reading and iterating a KXHashTable; the last two share a table filled
 * beforehand, so their times leave the filling out.
 */
import { measure } from '../../../test/measure.ts';
import { KXHashTable } from './KXHashTable.ts';

/**
 * The prefix keeps the keys from being whole numbers, which objects order separately.
 */
const keys = Array.from({ length: 10_000 }, (_, index) => `item ${index}`);

function fill(): KXHashTable<number> {
  const table = new KXHashTable<number>();
  keys.forEach((key, index) => table.set(key, index));
  return table;
}

const table = fill();
let sum = 0; // keeps the compiler from leaving the reads out

measure('sets 10,000 entries', () => void fill());
measure('gets 10,000 entries', () => {
  for (const key of keys) sum += table.get(key) ?? 0;
});
measure('iterates over 10,000 entries', () => {
  table.forEach((value) => (sum += value));
});
