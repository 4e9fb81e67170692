/*
 * Follows a toggle button through a tap and through calls of `setChecked`, and checks the order of
 * its events, its text and its style class.
 */
import { expect, test } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { EventType } from '../base/EventType.ts';
import { QVToggleButtonControl } from './QVToggleButtonControl.ts';

test('a tap flips it, which is told before the tap', () => {
  const toggle = new QVToggleButtonControl();
  const root = toggle.getRootElement();
  document.body.append(root);
  toggle.init();
  toggle.setTextOn('Following');
  toggle.setTextOff('Follow');
  const events: unknown[] = [];
  // Keeps the text as it is at the moment of each event, which shows that it changes before
  // `CHANGE` is sent.
  const listener = { hear: (_: unknown, event: string) => void events.push([event, root.textContent]) };
  toggle.addTarget(listener, listener.hear, EventType.TAP);
  toggle.addTarget(listener, listener.hear, EventType.CHANGE);

  tap(root);
  expect(events).toEqual([
    [EventType.CHANGE, 'Following'],
    [EventType.TAP, 'Following'],
  ]);
  expect(toggle.hasClass('checked')).toBe(true);

  toggle.setChecked(true);
  // It was checked already, so no third event comes.
  expect(events.length).toBe(2);
  toggle.setChecked(false);
  expect([events.length, root.textContent, toggle.hasClass('checked')]).toEqual([3, 'Follow', false]);
});
