/*
 * Plays taps, holds and scrolling on the spinner's two buttons under a fake clock, and compares
 * the value after exact spans of time. Each test gets a spinner limited to 0 to 100 whose field is
 * still empty, which counts as 0. `reported` collects the data of the change events, so it shows
 * when a value is told and how often.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Finger, tap } from '../../../../test/Finger.ts';
import { useLocale } from '../../../../test/useLocale.ts';
import { EventType } from '../../base/EventType.ts';
import { QVNumberInputSpinnerControl } from './QVNumberInputSpinnerControl.ts';

let spinner: QVNumberInputSpinnerControl;
let minus: HTMLButtonElement;
let plus: HTMLButtonElement;
let reported: unknown[];

beforeEach(() => {
  useLocale();
  vi.useFakeTimers();
  spinner = new QVNumberInputSpinnerControl();
  document.body.append(spinner.getRootElement());
  // In document order the minus button comes first.
  [minus, plus] = spinner.getRootElement().querySelectorAll('button') as unknown as [typeof minus, typeof plus];
  spinner.init();
  reported = [];
  const listener = { hear: (_: unknown, _event: string, data: unknown) => void reported.push(data) };
  spinner.addTarget(listener, listener.hear, EventType.CHANGE);
  spinner.setLimits(0, 100);
});

const enabled = () => [minus, plus].map((button) => !button.disabled);

test('a tap makes one step; a held button steps slowly, then fast, and the result is told once', () => {
  tap(plus);
  vi.advanceTimersByTime(500);
  expect([spinner.getValue(), reported.splice(0)]).toEqual([1, [{ value: 1 }]]);
  const finger = new Finger(plus);
  finger.press();
  // The first step comes after 250 ms of rest and four more follow 250 ms apart, up to 6 at 1250
  // ms; the next needs only 50, so 7 appears at 1300.
  const steps = [249, 1, 250, 250, 250, 250, 49, 1].map((time) => {
    vi.advanceTimersByTime(time);
    return spinner.getValue();
  });
  expect(steps).toEqual([1, 2, 3, 4, 5, 6, 6, 7]);
  finger.lift();
  vi.advanceTimersByTime(499);
  expect([spinner.getValue(), reported]).toEqual([7, []]);
  // A new step within the 500 ms starts the wait again, so the 7 is never told, only the 6.
  minus.click();
  vi.advanceTimersByTime(499);
  expect(reported).toEqual([]);
  vi.advanceTimersByTime(1);
  expect(reported).toEqual([{ value: 6 }]);
});

test('a finger that goes on to scroll changes nothing more', () => {
  // Moving at once makes no step; after 300 ms the one made at 250 stays, which gives 1 in all.
  for (const rest of [0, 300]) {
    const finger = new Finger(plus);
    finger.press();
    vi.advanceTimersByTime(rest);
    finger.moveBy(0, 12);
    vi.advanceTimersByTime(1000);
    finger.lift();
  }
  expect(spinner.getValue()).toBe(1);
});

test('what waits to be told is told when the page goes', () => {
  tap(plus);
  spinner.dealloc();
  expect(reported).toEqual([{ value: 1 }]);
});

test('holding on ends at the limit, and the way back is open at once', () => {
  spinner.setValue(98);
  const finger = new Finger(plus);
  finger.press();
  // The steps at 250 and 500 ms lead from 98 over 99 to 100.
  vi.advanceTimersByTime(500);
  expect([spinner.getValue(), enabled()]).toEqual([100, [true, false]]);
  // The first finger is still down, so this works only if reaching the limit has ended its
  // repetition.
  tap(minus);
  expect([spinner.getValue(), enabled()]).toEqual([99, [true, true]]);
});

test('one button waits for the other', () => {
  spinner.setValue(10);
  const first = new Finger(plus);
  first.press();
  vi.advanceTimersByTime(250);
  minus.click();
  expect(spinner.getValue()).toBe(11);
  first.lift();
  minus.click();
  expect(spinner.getValue()).toBe(10);
});

test('a typed value is told at once, with the buttons to match', () => {
  const input = spinner.getNumberInput().getRootElement() as HTMLInputElement;
  input.value = '250';
  input.dispatchEvent(new Event('change'));
  expect([reported, enabled()]).toEqual([[{ value: 100 }], [true, false]]);
});

test('switched off under the finger it stays off', () => {
  spinner.setValue(10);
  new Finger(plus).press();
  vi.advanceTimersByTime(250);
  spinner.setInteractionState(false);
  // Long enough for the next step, which was due after 250 ms.
  vi.advanceTimersByTime(400);
  expect([spinner.getValue(), enabled()]).toEqual([11, [false, false]]);
  spinner.setInteractionState(true);
  expect(enabled()).toEqual([true, true]);
});

test('torn down under the finger it says and does nothing more', () => {
  new Finger(plus).press();
  spinner.dealloc();
  // The timer that waits for the finger to rest must be gone too, and no value was waiting to be
  // told.
  expect(vi.getTimerCount()).toBe(0);
  expect(reported).toEqual([]);
});
