/*
 * Works a button in the document by finger, tap and click, and checks the style class of its root
 * and the arguments that reach a listener. `beforeEach` builds a fresh button, starts it with
 * `init` and empties `taps`, so no test sees the results of another. The listener records each
 * call, so an empty `taps` means that nothing was sent.
 */
import { beforeEach, expect, test } from 'vitest';
import { Finger, tap } from '../../../test/Finger.ts';
import { EventType } from '../base/EventType.ts';
import { KXView } from '../base/KXView.ts';
import { QVButtonControl } from './QVButtonControl.ts';

let button: QVButtonControl;
let root: HTMLElement;
let taps: unknown[][];

const listener = {
  eTapped(...values: unknown[]) {
    taps.push(values);
  },
};

beforeEach(() => {
  taps = [];
  button = new QVButtonControl();
  root = button.getRootElement();
  // The tags have to come back as plain characters, since `setText` writes `textContent` and not
  // markup.
  button.setText('Play <b>on</b>');
  document.body.append(root);
  button.init();
  button.addTarget(listener, listener.eTapped, EventType.TAP);
});

test('shows a press and sends the tap', () => {
  expect(root.textContent).toBe('Play <b>on</b>');
  const finger = new Finger(root);
  finger.press();
  expect(root.className).toBe('active');
  finger.lift();
  expect(root.className).toBe('');
  // The third value is `undefined` because the button sends its tap without data.
  expect(taps).toEqual([[button, EventType.TAP, undefined]]);
});

test('a finger that slides off sends nothing', () => {
  const finger = new Finger(root);
  finger.press();
  finger.moveBy(0, 9);
  expect(root.className).toBe('');
  finger.lift();
  expect(taps).toEqual([]);
});

test('switched off under the finger, it tells the views around it and sends nothing', () => {
  // Counts how often a cancelled touch is passed on to the delegate.
  const around = new (class extends KXView {
    cancels = 0;
    protected override _touchCancelled(): void {
      this.cancels += 1;
    }
  })();
  button.setEventDelegate(around);
  const finger = new Finger(root);
  finger.press();
  button.setInteractionState(false);
  finger.lift();
  tap(root);
  root.click();
  // One cancel comes from the press that was cut short; lifting, tapping and clicking afterwards
  // add neither a cancel nor a tap.
  expect([root.className, root.matches(':disabled'), around.cancels, taps.length]).toEqual(['disabled', true, 1, 0]);

  button.setInteractionState(true);
  expect([root.className, root.matches(':disabled')]).toEqual(['', false]);
  root.click();
  expect(taps).toHaveLength(1);
});

test('refuses names that are no event of controls', () => {
  // The cast gets past the compiler, so the check at run time has to refuse the name.
  const foreign = 'QVButtonControl.Event.OTHER' as EventType;
  button.addTarget(listener, listener.eTapped, foreign);
  expect(button.getActions(listener, foreign)).toEqual([]);
});
