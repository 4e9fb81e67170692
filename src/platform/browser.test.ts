/*
 * Runs the browser container and records the lifecycle events it raises on the document, in order.
 * One AbortController per test takes off both the recorders here and the listeners of the
 * container, so that nothing carries over into the next test's list.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { startContainer } from './browser.ts';
import { plugins } from './plugins.ts';

let abort: AbortController;
let events: string[];

beforeEach(() => {
  abort = new AbortController();
  events = [];
  for (const type of ['deviceready', 'pause', 'resume', 'backbutton']) {
    document.addEventListener(type, () => events.push(type), { signal: abort.signal });
  }
});

afterEach(() => abort.abort());

const start = () => startContainer({ appVersion: '27.2.0', localize: (key) => key, signal: abort.signal });

test('the SDKs come up only after the app’s own start', async () => {
  let present: string[] = [];
  // The names are copied at the moment of the event, since plugins goes on filling afterwards;
  // that is how quarn and parnSDK can be missing here and present at the end.
  document.addEventListener('deviceready', () => (present = Object.keys(plugins)), { signal: abort.signal });
  await start();
  plugins.splashScreen.hide();
  expect(events).toEqual(['deviceready']);
  expect(present).toEqual(expect.arrayContaining(['utilities', 'revenueSDK', 'nativeStorage']));
  expect(present).not.toContain('quarn');
  expect(present).not.toContain('parnSDK');
  expect(plugins).toMatchObject({ quarn: expect.anything(), parnSDK: expect.anything() });
});

test('starts on a device that has no room to store anything', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(indexedDB, 'open').mockImplementation(() => {
    throw new DOMException('Full', 'QuotaExceededError');
  });
  await start();
  plugins.splashScreen.hide();
  expect(events).toEqual(['deviceready']);
  expect(plugins.device.uuid).toMatch(/^[\da-f-]{36}$/);
  // Even with the database failing, a value has to be readable again within the same session.
  plugins.protectedStorage?.setItem('token', 'kept');
  expect(plugins.protectedStorage?.getItem('token')).toBe('kept');
});

test('the tab and the Escape key drive the app, unless a dialog of the container is open', async () => {
  await start();
  plugins.splashScreen.hide();
  const hidden = vi.spyOn(document, 'hidden', 'get');
  for (const isHidden of [true, false]) {
    hidden.mockReturnValue(isHidden);
    document.dispatchEvent(new Event('visibilitychange'));
  }
  await userEvent.keyboard('{Escape}');
  expect(events).toEqual(['deviceready', 'pause', 'resume', 'backbutton']);

  // Not awaited yet: the promise settles when the dialog closes, and the Escape key below does
  // that. The count of four then proves that this key press raised no further backbutton.
  const closed = plugins.dialogs.alert('message', 'title', 'OK');
  await userEvent.keyboard('{Escape}');
  await closed;
  expect(events).toHaveLength(4);
});
