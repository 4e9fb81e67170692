/*
 * Checks the price field through a real input element: the ladder of prices, the rounding of typed
 * text, the notice of corrections, the change events and the limits. Each test gets a fresh field,
 * and a listener gathers in `changes` what the field reports.
 */
import { beforeEach, expect, test } from 'vitest';
import { useLocale } from '../../../../test/useLocale.ts';
import { AUCTION_MAX_BID, AUCTION_MIN_BUY } from '../../../core/constants/appConstants.ts';
import { isCorrectionUnseen } from '../../../ui/base/corrections.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { QVCurrencyInputControl } from './QVCurrencyInputControl.ts';

let field: QVCurrencyInputControl;
let input: HTMLInputElement;
let changes: unknown[];

beforeEach(() => {
  // Comes first, as the field reads and writes its numbers by the rules of the locale.
  useLocale();
  field = new QVCurrencyInputControl();
  input = field.getRootElement() as HTMLInputElement;
  document.body.append(input);
  field.init();
  field.setMinValue(0);
  field.setMaxValue(AUCTION_MAX_BID);
  changes = [];
  const listener = { hear: (_: unknown, _event: string, data: unknown) => void changes.push(data) };
  // Added after the limits are set, so `changes` holds only what the test itself brings about.
  field.addTarget(listener, listener.hear, EventType.CHANGE);
});

function type(text: string): void {
  input.value = text;
  // Setting `value` from code fires no event in the browser, so it is sent by hand.
  input.dispatchEvent(new Event('change'));
}

test.each([
  [0, 150, 0],
  [150, 200, 0],
  [200, 250, 150],
  [950, 1000, 900],
  [1000, 1100, 950],
  [10000, 10250, 9900],
  [50000, 50500, 49750],
  [99500, 100000, 99000],
  [100000, 101000, 99500],
  [14999000, AUCTION_MAX_BID, 14998000],
  [AUCTION_MAX_BID, AUCTION_MAX_BID, 14999000],
  [1050, 1200, 1000],
])('from %i the ladder goes up to %i and down to %i', (price, above, below) => {
  // At 1,000 the steps differ: up it is 100, down 50. From 1,050, which is off the ladder, 1,150
  // rounds to 1,200 and 950 to 1,000.
  expect(QVCurrencyInputControl.getIncrementAboveVal(price)).toBe(above);
  expect(QVCurrencyInputControl.getIncrementBelowVal(price)).toBe(below);
});

test.each([
  ['74', 74, ''],
  ['75', 75, '150'],
  ['1,049', 1049, '1,000'],
  ['1050', 1050, '1,100'],
  ['99999', 99999, '100,000'],
  ['20,000,000', 20000000, '15,000,000'],
  ['-500', -500, ''],
  ['many', NaN, ''],
])('makes a price of %o', (text, typed, shown) => {
  type(text);
  // 74 / 150 rounds to 0 and leaves the field empty, while 75 / 150 is exactly one half and rounds
  // up to 150.
  expect([input.value, input.matches('.filled')]).toEqual([shown, shown !== '']);
  // The event brings the number as typed, not the price shown.
  expect(changes).toEqual([typed]);
});

test.each([
  ['1,020', false],
  ['', false],
  ['74', true],
  ['20,000,000', true],
])('of %o the user is to see first what has become of it: %s', (text, isCorrected) => {
  document.dispatchEvent(new Event(EventType.KEYDOWN)); // whatever was corrected before is seen
  type(text);
  // Rounding 1,020 to 1,000 doesn't count as a correction; losing the price or being cut to the
  // limit does.
  expect([isCorrectionUnseen(), input.getAnimations().length]).toEqual([isCorrected, isCorrected ? 1 : 0]);
});

test('tells a change with the price before, and no change when there is none', () => {
  // 190 becomes 200, so the next line changes nothing and no second event follows.
  field.value = 190;
  field.value = 200;
  field.increase(9900);
  field.decrease();
  expect(changes).toEqual([
    { value: 200, from: 0, delta: 200 },
    { value: 10000, from: 200, delta: 9800 },
    { value: 9900, from: 10000, delta: -100 },
  ]);
});

test('an empty field takes the default, and the limits draw the price along', () => {
  field.setDefaultValue(AUCTION_MIN_BUY);
  field.setMinValue(AUCTION_MIN_BUY);
  field.reset();
  expect(input.value).toBe('200');
  // 1,010 is itself rounded to 1,000 before it caps the price.
  field.setMaxValue(1010);
  field.value = 5000;
  expect([field.value, field.getMaxValue()]).toEqual([1000, 1000]);
  // A minimum above the maximum raises the maximum with it.
  field.setMinValue(2000);
  expect([field.value, field.getMaxValue()]).toEqual([2000, 2000]);
});
