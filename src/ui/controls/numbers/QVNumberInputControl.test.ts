/*
 * Drives the number field through its real input element: texts are set and DOM events dispatched,
 * then the shown text, the value and the reported events are compared. `show` makes a field for
 * each test and collects its focus, blur and change events in `events`, as pairs of name and data.
 * Input events aren't collected.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { useLocale } from '../../../../test/useLocale.ts';
import { EventType } from '../../base/EventType.ts';
import { QVNumberInputControl } from './QVNumberInputControl.ts';

let field: QVNumberInputControl;
let input: HTMLInputElement;
let events: unknown[];

function show(): void {
  field = new QVNumberInputControl();
  input = field.getRootElement() as HTMLInputElement;
  document.body.append(input);
  field.init();
  events = [];
  const listener = { hear: (_: unknown, event: string, data: unknown) => void events.push([event, data]) };
  for (const name of [EventType.FOCUS, EventType.BLUR, EventType.CHANGE])
    field.addTarget(listener, listener.hear, name);
}

beforeEach(() => {
  useLocale();
  show();
});

/** As the keyboard does, at the caret. */
function type(text: string): void {
  // The caret ends up behind the inserted text. Changing the text by script fires no event, so the
  // next line sends one.
  input.setRangeText(text, input.selectionStart ?? 0, input.selectionEnd ?? 0, 'end');
  input.dispatchEvent(new InputEvent('input', { data: text }));
}

test.each([
  ['en-US', '1,234,567'],
  ['de-DE', '1.234.567'],
  ['ar-SA', '1,234,567'],
])('writes and reads numbers as in %s', (locale, text) => {
  useLocale(locale);
  field.value = 1234567;
  expect([input.value, field.value]).toEqual([text, 1234567]);
});

test('the limits draw each other and the value along', () => {
  expect([field.getMinValue(), field.getMaxValue()]).toEqual([-9007199254740991, 9007199254740991]);
  field.setMinValue(150);
  expect(input.value).toBe('150');
  field.value = 9000;
  // The minimum of 150 gives way to 100, and 9000 comes down with it.
  field.setMaxValue(100);
  expect([field.value, field.getMinValue()]).toEqual([100, 100]);
  field.setMinValue(8);
  field.setMinValue(200);
  expect([field.value, field.getMaxValue()]).toEqual([200, 200]);
  // Resetting means 0, which the minimum lifts to 200.
  field.reset();
  expect(field.value).toBe(200);
});

// An empty text counts as 0 and is raised to the minimum, whereas a text that is no number gives 0
// even below the minimum.
test.each([
  ['', 150, '150'],
  ['99', 150, '150'],
  ['20,000', 15000, '15,000'],
  ['1234', 1234, '1,234'],
  ['none', 0, '0'],
  ['٣٠٠', 300, '300'],
])('makes of %o the number %i', (typed, number, shown) => {
  field.setMinValue(150);
  field.setMaxValue(15000);
  input.value = typed;
  input.dispatchEvent(new Event('change'));
  expect([events, input.value]).toEqual([[[EventType.CHANGE, number]], shown]);
});

test('takes the separators out to edit, and selects all', () => {
  vi.useFakeTimers();
  field.value = 1234;
  field.focus();
  expect(input.value).toBe('1234');
  // The selection waits 50 ms after the focus, so it can only be seen once the clock has moved on.
  vi.advanceTimersByTime(50);
  expect([input.selectionStart, input.selectionEnd]).toEqual([0, 4]);
  field.blur();
  expect(input.value).toBe('1,234');
  expect(events).toEqual([
    [EventType.FOCUS, undefined],
    [EventType.BLUR, undefined],
  ]);
});

test('keeps anything but digits out when told to', () => {
  input.value = '12';
  input.setSelectionRange(1, 1);
  type('x');
  expect(input.value).toBe('1x2');
  field.digitOnly = true;
  // The text is `1xy٣2` for a moment, with the caret at 4. Two characters before it go, the
  // earlier `x` included, so the caret moves to 2.
  type('y٣');
  expect([input.value, input.selectionStart]).toEqual(['1٣2', 2]);
});

test('switched off it tidies up, gives the keyboard away and hears nothing more', () => {
  field.setMinValue(150);
  field.focus();
  input.value = '7';
  // Switching off blurs the field first, and leaving it raises the 7 to the minimum of 150.
  field.setInteractionState(false);
  expect([document.activeElement === input, input.value, input.matches('.disabled:disabled')]).toEqual([
    false,
    '150',
    true,
  ]);
  events = [];
  input.dispatchEvent(new Event('change'));
  expect(events).toEqual([]);
});
