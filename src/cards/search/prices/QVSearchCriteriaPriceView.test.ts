/*
 * Drives the price row through its buttons under fake timers, and checks its value, its limits and
 * which of the buttons can be pressed. A listener on the row's currency input records the steps as
 * they happen.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Finger, tap } from '../../../../test/Finger.ts';
import { useLocale } from '../../../../test/useLocale.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { QVSearchCriteriaPriceView } from './QVSearchCriteriaPriceView.ts';

let row: QVSearchCriteriaPriceView;
let minus: HTMLButtonElement;
let plus: HTMLButtonElement;

beforeEach(() => {
  useLocale();
  vi.useFakeTimers();
  row = new QVSearchCriteriaPriceView();
  document.body.append(row.getRootElement());
  [minus, plus] = row.getRootElement().querySelectorAll('button') as unknown as [typeof minus, typeof plus];
  // The limits are set by init, so the maximum of 15000000 expected below depends on this call.
  row.init();
});

const enabled = () => [minus, plus].map((button) => !button.disabled);

test('begins empty; the buttons go along the prices, each step is told, and holding on ends at the limit', () => {
  expect([row.value, row.minPrice, row.maxPrice, enabled()]).toEqual([0, 0, 15000000, [false, true]]);
  row.maxPrice = 1000;
  row.value = 800;
  const steps: number[] = [];
  const listener = { hear: () => void steps.push(row.value) };
  row.getCurrencyInput().addTarget(listener, listener.hear, EventType.CHANGE);
  tap(plus);
  expect(steps).toEqual([850]);
  // The finger isn't lifted, so the price climbs as fake time advances: 900 and 950 within 749 ms,
  // then 1000, where the limit disables plus.
  new Finger(plus).press();
  vi.advanceTimersByTime(749);
  expect(steps).toEqual([850, 900, 950]);
  vi.advanceTimersByTime(5000);
  expect([steps.at(-1), enabled()]).toEqual([1000, [true, false]]);
  row.reset();
  expect([row.value, enabled()]).toEqual([0, [false, true]]);
});
