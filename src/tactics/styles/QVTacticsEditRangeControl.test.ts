/*
 * Checks the painted track and the events of the slider in a laid-out page. The width of 300px and
 * the limits 1 to 100 fix the expected percentages.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { showApp } from '../../../test/showApp.ts';
import { EventType } from '../../ui/base/EventType.ts';
import '../../ui/style/style.ts';
import type { RangeChange } from './QVRangeControl.ts';
import { QVTacticsEditRangeControl } from './QVTacticsEditRangeControl.ts';

let control: QVTacticsEditRangeControl;
let told: string[];

const getSlider = (): HTMLInputElement => document.querySelector('input')!;
const getPaint = (): string => document.querySelector<HTMLElement>('.inner')!.style.background;
/**
 * No finger is involved, so `QVRangeControl` has no press to wait for and tells the event at once.
 */
const drag = (value: number, event: 'input' | 'change'): void => {
  getSlider().value = String(value);
  getSlider().dispatchEvent(new Event(event, { bubbles: true }));
};

beforeEach(() => {
  showApp();
  control = new QVTacticsEditRangeControl();
  control.init();
  document.body.append(control.getRootElement());
  control.getRootElement().style.width = '300px';
  control.setMin(1);
  control.setMax(100);
  control.setStep(1);
  told = [];
  for (const name of [EventType.INPUT, EventType.CHANGE]) {
    control.addTarget(told, (_, event, data) => void told.push(`${event} ${(data as RangeChange).value}`), name);
  }
});

// The direction belongs to the document and would carry over into the next test.
afterEach(() => {
  document.documentElement.dir = '';
  control.dealloc();
});

// The thumb is 20px wide, so 99 steps share 280px: 50 gives 49 × 280 / 99 / 300 = 46.19%. The
// numbers are cut short, as the check looks for a part of the text.
test.each([
  ['ltr', 1, 'rgb(252, 252, 252) 0%'],
  ['ltr', 50, 'rgb(252, 252, 252) 46.19'],
  ['ltr', 100, 'rgb(252, 252, 252) 93.33'],
  ['rtl', 1, 'rgb(120, 120, 115) 100%'],
  ['rtl', 100, 'rgb(120, 120, 115) 6.66'],
])('fills the track up to the thumb: %s, %i', (direction, value, start) => {
  document.documentElement.dir = direction;
  control.setValue(value);
  expect(getPaint()).toContain(`to right, ${start}`);
  expect(told).toEqual([]);
});

test('tells each step of a drag and its end, and nothing while it is off', () => {
  drag(30, 'input');
  const paint = getPaint();
  drag(31, 'input');
  expect(getPaint()).not.toBe(paint);
  drag(31, 'change');
  control.setInteractionState(false);
  drag(40, 'input');
  // The step to 40 is missing because the control was off by then.
  expect(told).toEqual(['input 30', 'input 31', 'change 31']);
});
