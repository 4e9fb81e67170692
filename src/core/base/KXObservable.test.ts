/*
 * Checks when, to whom and in which order an observable delivers. The timers are faked, so a
 * notification stays pending until a test runs them, and `calls` then holds the owners' names and
 * values in the order of arrival.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { KXObservable } from './KXObservable.ts';

let observable: KXObservable<[string]>;
let calls: string[];
const owner = (name: string) => ({
  name,
  hear(from: KXObservable<[string]>, value: string) {
    expect(from).toBe(observable);
    calls.push(`${this.name} ${value}`);
  },
});

beforeEach(() => {
  vi.useFakeTimers();
  observable = new KXObservable();
  calls = [];
});

// The third `observe` repeats a known pair of owner and callback and adds nothing, hence one 'a'
// for each value.
test('delivers after the call has returned, in the order of registration, once for each pair', () => {
  const [a, b] = [owner('a'), owner('b')];
  observable.observe(a, a.hear).observe(b, b.hear).observe(a, a.hear).notify('1').notify('2');
  expect(calls).toEqual([]);
  vi.runAllTimers();
  expect(calls).toEqual(['a 1', 'b 1', 'a 2', 'b 2']);
});

test('uses the observers present when the delivery starts', () => {
  const [early, gone, late] = [owner('early'), owner('gone'), owner('late')];
  // This removes `late` in the middle of the first delivery. The loop runs over a copy, so `late`
  // still hears 'x' but no longer 'y'.
  observable.observe(early, () => observable.unobserve(late));
  observable.observe(gone, gone.hear).notify('x');
  // The delivery of 'x' is still pending here, so it misses `gone` and reaches `late`.
  observable.unobserve(gone).observe(late, late.hear);
  vi.runAllTimers();
  expect(calls).toEqual(['late x']);
  observable.notify('y');
  vi.runAllTimers();
  expect(calls).toEqual(['late x']);
});

test('a callback that throws is reported and does not keep the others from the result', () => {
  const reported: unknown[] = [];
  vi.stubGlobal('reportError', (error: unknown) => reported.push(error));
  const fault = new Error('fault');
  const second = owner('second');
  observable.observe(owner('first'), () => {
    throw fault;
  });
  observable.observe(second, second.hear).notify('z');
  vi.runAllTimers();
  expect(calls).toEqual(['second z']);
  expect(reported).toEqual([fault]);
  vi.unstubAllGlobals();
});
