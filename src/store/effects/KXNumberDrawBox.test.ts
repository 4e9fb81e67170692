/*
 * Checks the draw box by rules that hold whatever chance brings, then the choice of pictures that
 * is built on it.
 */
import { expect, test } from 'vitest';
import { PurchasePackTier } from '../../backend/wire/rewards.ts';
import { KXNumberDrawBox } from './KXNumberDrawBox.ts';
import { PackUtils } from './PackUtils.ts';

const drawMany = (box: KXNumberDrawBox, count: number) => Array.from({ length: count }, () => box.draw());

test('every value comes once in a pass, and none twice in a row', () => {
  const values = drawMany(new KXNumberDrawBox(4), 400);
  // 400 draws from four values make 100 passes, and a sorted slice shows that none is missing or
  // doubled.
  for (let pass = 0; pass < 400; pass += 4) {
    expect(values.slice(pass, pass + 4).toSorted()).toEqual([0, 1, 2, 3]);
  }
  expect(values.some((value, index) => value === values[index - 1])).toBe(false);
  expect([drawMany(new KXNumberDrawBox([7]), 4), drawMany(new KXNumberDrawBox([]), 2)]).toEqual([
    [7, 7, 7, 7],
    [0, 0],
  ]);
});

test('only some tiers have pictures to choose from', () => {
  const { GOLD, LEGENDS, SPECIAL } = PurchasePackTier;
  // The box for SPECIAL holds only 0, so its draw is certain.
  expect([PackUtils.getForegroundId(SPECIAL), PackUtils.getForegroundId(LEGENDS)]).toEqual([0, -1]);
  expect([PackUtils.hasForeground(GOLD), PackUtils.hasForeground(LEGENDS)]).toEqual([true, false]);
});
