/*
 * Checks how actions are registered, triggered and removed, and how a view without a button
 * element answers to keys. Sender opens the protected trigger to the tests, and the targets write
 * what reaches them into arrays, so that order and number of calls can be compared at once.
 */
import { expect, test } from 'vitest';
import { EventType } from './EventType.ts';
import { KXTargetActionView } from './KXTargetActionView.ts';
import { pressByKey } from './pressByKey.ts';

class Sender extends KXTargetActionView {
  send(data?: unknown): void {
    this._triggerActions('Sender.Event.SENT', data);
  }
}

const SENT = 'Sender.Event.SENT';

test('actions run on their targets, once each, with sender, name and data', () => {
  const sender = new Sender();
  const calls: unknown[] = [];
  const target = {
    eSent(...values: unknown[]) {
      calls.push(this, ...values);
    },
  };
  sender.addTarget(target, target.eSent, SENT);
  // addTarget looks the action up with getActions and returns when it is there, so one send leaves
  // four values in the array, not eight.
  sender.addTarget(target, target.eSent, SENT);
  sender.send('data');
  expect(calls).toEqual([target, sender, SENT, 'data']);
  sender.removeTarget(target, target.eSent, SENT);
  expect(sender.getActions(target, SENT)).toEqual([]);
});

test('a trigger calls those who were there when it began', () => {
  const sender = new Sender();
  const calls: string[] = [];
  const late = { eSent: () => calls.push('late') };
  const second = { eSent: () => calls.push('second') };
  const first = {
    eSent() {
      calls.push('first');
      // Both calls replace the list while the trigger still walks the old one, so second is heard
      // once more and late has to wait for the next send.
      sender.removeTarget(second, second.eSent, SENT);
      sender.addTarget(late, late.eSent, SENT);
    },
  };
  sender.addTarget(first, first.eSent, SENT);
  sender.addTarget(second, second.eSent, SENT);
  sender.send();
  expect(calls).toEqual(['first', 'second']);
  sender.send();
  expect(calls).toEqual(['first', 'second', 'first', 'late']);
});

test('what is a button by its role alone takes keys, unless it is switched off', () => {
  const heard: string[] = [];
  const view = new (class extends KXTargetActionView {
    override init(): void {
      this._actAsButton();
      this.setInteractionState(true);
    }

    protected override _tapDetected(): void {
      heard.push('tap');
    }
  })();
  const press = (key: string): void => {
    const event = new KeyboardEvent(EventType.KEYDOWN, { key, bubbles: true, cancelable: true });
    view.getRootElement().dispatchEvent(event);
  };
  document.body.append(view.getRootElement());
  view.init();
  pressByKey();
  // Enter and the blank give the two taps. Neither x nor the Enter after the switch-off adds one.
  for (const key of ['Enter', ' ', 'x']) press(key);
  view.setInteractionState(false);
  press('Enter');
  expect(heard).toEqual(['tap', 'tap']);
  expect(view.getRootElement().ariaDisabled).toBe('true');
});
