/*
 * Puts one text field through focus, edits and switching off under fake timers, and checks what
 * its targets hear and in which order.
 */
import { expect, test, vi } from 'vitest';
import { EventType } from '../../../ui/base/EventType.ts';
import { QVTextInputControl } from './QVTextInputControl.ts';

test('tells of edits while it is on', () => {
  vi.useFakeTimers();
  const field = new QVTextInputControl();
  const input = field.getRootElement() as HTMLInputElement;
  document.body.append(input);
  field.init();
  const heard: unknown[] = [];
  for (const name of [EventType.CHANGE, EventType.INPUT, EventType.FOCUS, EventType.BLUR]) {
    field.addTarget(heard, (_sender, event, data) => void heard.push(data ?? event), name);
  }
  // Setting the value from code fires no DOM event, so nothing is heard yet.
  field.value = 'Night shift';
  field.focus();
  vi.advanceTimersByTime(50);
  // The 50 ms delay has just run out, and all 11 characters are selected.
  expect([input.selectionStart, input.selectionEnd]).toEqual([0, 11]);
  for (const name of ['input', 'change']) input.dispatchEvent(new Event(name));
  // The field blurs before its listeners go, so 'blur' is still heard, but the input event after
  // it is not.
  field.setInteractionState(false);
  input.dispatchEvent(new Event('input'));
  const change = { value: 'Night shift', isComposing: false };
  expect(heard).toEqual(['focus', change, change, 'blur']);
  expect([input.disabled, document.activeElement === input]).toEqual([true, false]);
});
