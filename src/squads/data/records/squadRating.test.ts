/*
 * Checks `rateSquad` on full, partly filled and empty squads, each with and without rounding of
 * the steps in between.
 */
import { expect, test } from 'vitest';
import { rateSquad } from './squadRating.ts';

const eleven = [88, 86, 85, 84, 84, 83, 83, 82, 81, 80, 79];
const bench = [87, 85, 84, 83, 80, 78, 77];
const alike = (count: number, rating: number) => Array.from({ length: count }, () => rating);

// For the full squad, rounding lowers the average from 82.72 to 82, which raises the surplus: 1512
// / 18 gives 84, while the exact 1507 / 18 gives 83.
test.each([
  ['a full squad', eleven, bench, 84, 83],
  ['a squad without a bench', eleven, [], 84, 84],
  ['eleven players of one rating', alike(11, 80), [], 80, 80],
  ['two empty starting slots', alike(9, 85), [], 82, 82],
  ['the best of all', alike(11, 99), alike(7, 99), 99, 99],
  ['an empty squad', [], [], 0, 0],
])('rates %s', (_, starters, substitutes, rounded, exact) => {
  expect([rateSquad(starters, substitutes, false), rateSquad(starters, substitutes, true)]).toEqual([rounded, exact]);
});
