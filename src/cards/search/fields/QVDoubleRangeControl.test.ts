/*
 * Drives the range control as a user does, through events on its inputs, and as code does, through
 * its setters, and compares the ends shown with the changes told. Each test starts from limits of
 * 45 and 99 with the range fully open. What code sets is applied after a wait, so those tests move
 * a fake clock on by 100 ms before they look.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { useLocale } from '../../../../test/useLocale.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { QVDoubleRangeControl } from './QVDoubleRangeControl.ts';

let control: QVDoubleRangeControl;
let changes: unknown[];

beforeEach(() => {
  vi.useFakeTimers();
  useLocale();
  control = new QVDoubleRangeControl();
  document.body.append(control.getRootElement());
  control.initWith(45, 99, 'From', 'To');
  changes = [];
  const listener = { hear: (_: unknown, _event: string, change: unknown) => void changes.push(change) };
  control.addTarget(listener, listener.hear, EventType.INPUT);
});

/**
 * The two handles come before the two fields in the control's markup, and the slices below count
 * on that order.
 */
const inputs = () => Array.from(control.getRootElement().querySelectorAll('input'));
const handles = () => inputs().slice(0, 2);
const fields = () => inputs().slice(2);

function drag(handle: number, value: number): void {
  handles()[handle]!.valueAsNumber = value;
  handles()[handle]!.dispatchEvent(new Event('input'));
}

/**
 * A field is heard on change, when typing is over, a handle on input, with each move.
 */
function type(field: number, text: string): void {
  fields()[field]!.value = text;
  fields()[field]!.dispatchEvent(new Event('change'));
}

const shown = () => [handles(), fields()].map((pair) => pair.map(({ value }) => value).join('-'));

test('no end passes the other, dragged or typed', () => {
  expect(shown()).toEqual(['45-99', '45-99']);
  drag(1, 60);
  // 70 stops at the upper end, 60. The drag to 50 that follows is put back to 60 as well, which
  // changes nothing, so just two changes are told.
  drag(0, 70);
  drag(1, 50);
  expect([shown(), changes]).toEqual([
    ['60-60', '60-60'],
    [
      { min: 45, max: 60 },
      { min: 60, max: 60 },
    ],
  ]);
  type(1, '90');
  type(0, '95');
  expect(shown()).toEqual(['90-90', '90-90']);
  // 1 lies below the limit, so 45 comes out.
  type(0, '1');
  expect([shown(), changes.at(-1)]).toEqual([['45-90', '45-90'], { min: 45, max: 90 }]);
});

test('takes what the code sets last, both ends together, and keeps quiet about it', () => {
  control.setMaxValue(50);
  vi.advanceTimersByTime(100);
  control.setMinValue(70);
  // Replaces the 70 that still waits. With the 80 it is applied in one go: alone, 60 would have
  // stopped at the old upper end, 50.
  control.setMinValue(60);
  control.setMaxValue(80);
  expect(shown()[0]).toBe('45-50');
  vi.advanceTimersByTime(100);
  expect([shown()[0], changes]).toEqual(['60-80', []]);
});

test.each([
  [60, 99, 1],
  [60, 80, 1],
  [45, 99, 0],
])('a reset from %i to %i is told %i times', (min, max, times) => {
  control.setMinValue(min);
  control.setMaxValue(max);
  vi.advanceTimersByTime(100);
  // Sets both ends but tells of them once, and not at all if the range was open already.
  control.reset();
  vi.advanceTimersByTime(100);
  expect(changes).toEqual(Array(times).fill({ min: 45, max: 99 }));
});

test.each(['ltr', 'rtl'])('fills the track between the handles in a %s page', (direction) => {
  control.getRootElement().dir = direction;
  control.getRootElement().style.width = '300px';
  // 72 is the middle of 45 to 99, so the fill takes half the track and touches its far end, which
  // is the left one in a page from right to left.
  drag(0, 72);
  const track = control.getRootElement().querySelector('.range-slider')!.getBoundingClientRect();
  const fill = control.getRootElement().querySelector('.range-fill')!.getBoundingClientRect();
  expect(fill.width).toBeCloseTo(track.width / 2, 0);
  expect(direction === 'ltr' ? track.right - fill.right : fill.left - track.left).toBeCloseTo(0, 0);
});

test('torn down it does nothing more', () => {
  // Leaves a timer waiting, which dealloc has to cancel.
  control.reset();
  control.dealloc();
  expect(vi.getTimerCount()).toBe(0);
});
