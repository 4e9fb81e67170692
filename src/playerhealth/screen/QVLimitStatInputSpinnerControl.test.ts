/*
 * Checks how the limit spinner keeps its number in step with its field when the field stands
 * empty, is emptied or holds text not yet reported. Before each test a fresh spinner gets -1 as
 * the value for no limit and a range from 0 to 99999, and joins the page so that its field can
 * take the focus.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Finger } from '../../../test/Finger.ts';
import { useLocale } from '../../../test/useLocale.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { QVLimitStatInputSpinnerControl } from './QVLimitStatInputSpinnerControl.ts';

let spinner: QVLimitStatInputSpinnerControl;
let field: HTMLInputElement;

beforeEach(() => {
  useLocale();
  spinner = new QVLimitStatInputSpinnerControl();
  spinner.init();
  spinner.unlimitedValue = -1;
  spinner.setLimits(0, 99999);
  document.body.append(spinner.getRootElement());
  field = spinner.getRootElement().querySelector('input')!;
});

afterEach(() => spinner.dealloc());

test('an empty field stands for no limit, also once it was emptied', () => {
  const heard: unknown[] = [];
  spinner.addTarget(heard, (_spinner, _event, change) => heard.push(change), EventType.CHANGE);
  spinner.setValue(-1);
  const buttons = spinner.getRootElement().querySelectorAll('button');
  expect(Array.from(buttons, ({ disabled }) => disabled)).toEqual([true, false]);
  field.focus();
  field.blur();
  expect([field.value, spinner.getValue()]).toEqual(['', -1]);
  spinner.increment();
  expect([field.value, spinner.getValue()]).toEqual(['0', 0]);
  spinner.setValue(1500);
  expect(field.value).toBe('1,500');
  field.value = '';
  field.dispatchEvent(new Event('change'));
  // One change is heard, the one from the emptied field: neither `setValue` nor `increment` has
  // told the target.
  expect([field.value, spinner.getValue(), heard]).toEqual(['', -1, [{ value: -1 }]]);
});

test('the buttons go on from what is typed', () => {
  spinner.setValue(3);
  field.focus();
  // No change event follows, so the spinner still holds 3; without reading the field, the button
  // would lead to 4.
  field.value = '15';
  vi.useFakeTimers();
  new Finger(spinner.getRootElement().querySelector('.increment-value')!).press();
  vi.advanceTimersByTime(250);
  expect([field.value, spinner.getValue()]).toEqual(['16', 16]);
});
