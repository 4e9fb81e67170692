/*
 * Checks the value helpers, from emptiness and number parsing to grouping, comparing and timing.
 * The timing tests share a helper that replays calls on a fake clock, so their results are exact
 * milliseconds.
 */
import { expect, test, vi } from 'vitest';
import { supportedLocaleTags } from '../texts/supportedLocaleTags.ts';
import { ValueUtils } from './ValueUtils.ts';

test('tells blank, absent and numberless values from real ones', () => {
  const values = [undefined, null, '', ' \n', 0, false, NaN, Infinity, [], {}];
  // The first four are empty; the other six count as values, even NaN and the empty list.
  expect(values.map((value) => ValueUtils.isEmpty(value))).toEqual([true, true, true, true, ...Array(6).fill(false)]);
  expect(values.filter((value) => ValueUtils.isNumber(value))).toEqual([0]);
  expect(values.filter((value) => ValueUtils.isObject(value))).toEqual([{}]);
});

// Letters are dropped before parsing but "$" is kept, so "12 coins" reads as 12 while "$12" begins
// with no number.
test.each([
  ['1.234,5', 'de-DE', 1234.5],
  ['1,234.5', 'en-US', 1234.5],
  ['1,234.5', 'ar-SA', 1234.5],
  ['١٢٣', 'ar-SA', 123],
  ['', 'en-US', 0],
  ['$12', 'en-US', NaN],
  ['12 coins', 'en-US', 12],
])('reads "%s" in %s', (text, locale, number) => {
  expect(ValueUtils.parseNumber(text, locale)).toBe(number);
});

test('reads back what each locale writes', () => {
  // Latin digits are forced, since the parser knows no others but the Arabic ones. The negative
  // number also covers locales that write a minus sign other than the hyphen.
  const written = supportedLocaleTags.map((tag) => new Intl.NumberFormat(tag, { numberingSystem: 'latn' }));
  const read = written.map((format, index) =>
    ValueUtils.parseNumber(format.format(-1234567), supportedLocaleTags[index]!),
  );
  expect(read).toEqual(supportedLocaleTags.map(() => -1234567));
});

test('writes a number in another base', () => {
  // A number is taken as it is, whatever the first base; an empty text counts as 0.
  const results = [
    ValueUtils.baseToBase(16, 2, 'A'),
    ValueUtils.baseToBase(10, 16, 255),
    ValueUtils.baseToBase(2, 10, ''),
  ];
  expect(results).toEqual(['1010', 'FF', '0']);
});

test('groups by key, flattens to any depth, sorts both ways', () => {
  const groups = ValueUtils.groupBy(['b1', 'a1', 'b2'], (text) => text.charAt(0));
  // Groups stand in the order in which their keys first appear, not sorted.
  expect(groups.toArray()).toEqual([
    { key: 'b', value: ['b1', 'b2'] },
    { key: 'a', value: ['a1'] },
  ]);
  expect(ValueUtils.flattenArray([1, [2, [3, [4]]]])).toEqual([1, 2, 3, 4]);
  expect([2, 3, 1].toSorted((a, b) => ValueUtils.sortCompare(a, b, true))).toEqual([3, 2, 1]);
});

test('copies only the values that both records have', () => {
  // "error" is only inherited by the source and "more" has no field in the target, so "status"
  // alone is copied.
  const target = { status: 0, error: undefined };
  ValueUtils.assignPropertyValues(
    Object.assign(Object.create({ error: 'inherited' }), { status: 200, more: 1 }),
    target,
  );
  expect(target).toEqual({ status: 200, error: undefined });
});

test('compares maps by their entries', () => {
  const map = (value?: number) => new Map([['a', value]]);
  expect(ValueUtils.areMapsEqual(map(1), map(1))).toBe(true);
  expect(ValueUtils.areMapsEqual(map(1), map(2))).toBe(false);
  // Same size, and both lookups give undefined: only the check that the key exists tells these
  // maps apart.
  expect(ValueUtils.areMapsEqual(map(undefined), new Map([['b', undefined]]))).toBe(false);
});

/** Calls the wrapper at the given times and answers when it ran the operation, and with which argument. */
function play(wrap: (operation: (call: number) => void) => (call: number) => void, times: number[]): number[][] {
  // Starting at 0 makes the recorded times plain offsets. The throttle reads performance.now(), so
  // the fake clock has to drive that as well.
  vi.useFakeTimers({ now: 0 });
  const runs: number[][] = [];
  const wrapped = wrap((call) => runs.push([Date.now(), call]));
  times.forEach((time, call) => {
    // Moves the clock on by the difference, so the times must ascend.
    vi.advanceTimersByTime(time - Date.now());
    wrapped(call);
  });
  // Lets a run that still waits after the last call happen and be recorded.
  vi.runAllTimers();
  return runs;
}

test('debounce runs once the calls pause, or at the first of them', () => {
  // The call at 200 is the last before a pause and runs at 500. With `immediate`, the calls at 100
  // and 200 only prolong the wait, and 900 counts as a first call again.
  const times = [0, 100, 200, 900];
  expect(play((run) => ValueUtils.debounce(run, 300), times)).toEqual([
    [500, 2],
    [1200, 3],
  ]);
  expect(play((run) => ValueUtils.debounce(run, 300, true), times)).toEqual([
    [0, 0],
    [900, 3],
  ]);
});

test('a cancelled debounce does not run, and starts afresh', () => {
  vi.useFakeTimers();
  const operation = vi.fn();
  const debounced = ValueUtils.debounce(operation, 300, true);
  debounced('a');
  debounced.cancel();
  expect(vi.getTimerCount()).toBe(0);
  // Without the cancel this call would fall within the 300 ms and be dropped.
  debounced('b');
  expect(operation.mock.calls).toEqual([['a'], ['b']]);
});

test('throttle drops the calls that come too soon', () => {
  // The time counts from the last run, not the last call: 1200 is far enough from 0, but 2100 is
  // only 900 after 1200.
  expect(play((run) => ValueUtils.throttle(run, 1000), [0, 500, 1200, 2100])).toEqual([
    [0, 0],
    [1200, 2],
  ]);
});
