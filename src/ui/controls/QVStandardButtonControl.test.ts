/*
 * Records the names of the events a standard button sends, in their order, for a finger that
 * slides, a touch that is cancelled and a click without a touch. `show` builds a started button
 * for each test, with one listener on four events.
 */
import { expect, test } from 'vitest';
import { Finger } from '../../../test/Finger.ts';
import { EventType } from '../base/EventType.ts';
import { QVStandardButtonControl } from './QVStandardButtonControl.ts';

function show(): { button: QVStandardButtonControl; events: string[] } {
  const button = new QVStandardButtonControl();
  const events: string[] = [];
  const listener = { hear: (_: unknown, event: string) => void events.push(event) };
  document.body.append(button.getRootElement());
  button.init();
  // `TOUCHMOVE` is left out, so moving the finger adds nothing to the list.
  for (const name of [EventType.TOUCHSTART, EventType.TOUCHEND, EventType.TOUCHCANCEL, EventType.TAP]) {
    button.addTarget(listener, listener.hear, name);
  }
  return { button, events };
}

test('tells when a touch begins and ends, also when it is no tap', () => {
  const { button, events } = show();
  const finger = new Finger(button.getRootElement());
  finger.press();
  expect(events).toEqual([EventType.TOUCHSTART]);
  finger.moveBy(0, 20);
  finger.lift();
  // The slide of 20 px ends the touch but makes no `TAP`.
  expect(events).toEqual([EventType.TOUCHSTART, EventType.TOUCHEND]);
  finger.press();
  finger.cancel();
  // Skips the two events of the first touch.
  expect(events.slice(2)).toEqual([EventType.TOUCHSTART, EventType.TOUCHCANCEL]);
});

test('a key press counts as a short touch', () => {
  const { button, events } = show();
  button.getRootElement().click();
  expect(events).toEqual([EventType.TOUCHSTART, EventType.TOUCHEND, EventType.TAP]);
});
