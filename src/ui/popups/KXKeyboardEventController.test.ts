/*
 * Checks who hears a key when listeners of several priorities are registered. `start` registers
 * one for each priority, and `press` sends a key event and returns the names of those that heard
 * it.
 */
import { expect, test } from 'vitest';
import {
  KeyboardEventPriority,
  KXKeyboardEventController,
  type KeyboardDelegate,
} from './KXKeyboardEventController.ts';

const { POPUP, ACTIVE_ELEMENT, VIEW } = KeyboardEventPriority;
let heard: string[] = [];

const createListener = (name: string): KeyboardDelegate => ({ handleKeyUpEvent: () => heard.push(name) });
const popup = createListener('popup');
const dropdown = createListener('dropdown');
const view = createListener('view');

function start(isWeb: boolean): KXKeyboardEventController {
  const controller = new KXKeyboardEventController(isWeb);
  controller.init();
  controller.registerDelegate(view, VIEW);
  controller.registerDelegate(dropdown, ACTIVE_ELEMENT);
  controller.registerDelegate(popup, POPUP);
  // This repeated registration must have no effect: `popup` is heard once per key.
  controller.registerDelegate(popup, POPUP);
  return controller;
}

function press(): string[] {
  heard = [];
  // Reaches the controller's listener on `document` only because it bubbles.
  document.body.dispatchEvent(new KeyboardEvent('keyup', { key: 'Enter', bubbles: true }));
  return heard;
}

test('a key goes to what lies on top', () => {
  const controller = start(true);
  controller.registerDelegate(createListener('second popup'), POPUP);
  expect(press()).toEqual(['popup', 'second popup']);
  controller.dealloc();
  expect(press()).toEqual([]);
});

test('what lies below gets the keys back', () => {
  const controller = start(true);
  // `view` isn't registered as a popup, so nothing may go. An unchecked `splice` at index -1 would
  // remove the last popup instead.
  controller.unregisterDelegate(view, POPUP);
  expect(press()).toEqual(['popup']);
  controller.unregisterDelegate(popup, POPUP);
  expect(press()).toEqual(['dropdown']);
  controller.unregisterDelegate(dropdown, ACTIVE_ELEMENT);
  expect(press()).toEqual(['view']);
  // Otherwise the listener would stay on the shared `document` and be heard in the next test.
  controller.dealloc();
});

test('on a phone no key is handed on', () => {
  start(false);
  expect(press()).toEqual([]);
});
