import { beforeEach, expect, test, vi } from 'vitest';
import { plugins } from '../../../platform/plugins.ts';
import { QVPasskeyAuthenticationController } from './QVPasskeyAuthenticationController.ts';

const LOGIN_PAGE = 'https://identity.example/connect/auth?state=ours';

let controller: QVPasskeyAuthenticationController;
let authWindow: EventTarget;
let results: (string | null)[];

beforeEach(() => {
  vi.useFakeTimers();
  authWindow = new EventTarget();
  plugins.authorizationWindow = { open: vi.fn(() => authWindow) };
  results = [];
  controller = new QVPasskeyAuthenticationController();
  controller.initiateAuthSession(LOGIN_PAGE).observe(results, (_, code) => void results.push(code));
});

function receive(data: unknown, origin = window.origin): void {
  controller.processAuthMessage(new MessageEvent('message', { data, origin }));
}

test('hands over the first result and no other', () => {
  expect(plugins.authorizationWindow.open).toHaveBeenCalledWith(LOGIN_PAGE, 'oauth:passkey');
  receive('oauth::{"code":"abc","state":"ours"}');
  authWindow.dispatchEvent(new Event('close'));
  receive('oauth::{"code":"def","state":"ours"}');
  vi.runAllTimers();
  expect(results).toEqual(['abc']);
});

test.each([
  ['text that is no JSON', () => receive('oauth::code=abc')],
  ['a blank code', () => receive('oauth::{"code":" ","state":"ours"}')],
  ['a code from another sign-in', () => receive('oauth::{"code":"abc","state":"theirs"}')],
  ['a closed window', () => authWindow.dispatchEvent(new Event('close'))],
  ['a tear-down', () => controller.dealloc()],
])('%s ends the wait without a code', (_, end) => {
  end();
  vi.runAllTimers();
  expect(results).toEqual([null]);
  expect(controller.isSessionActive()).toBe(false);
});

test.each([
  ['an object', { code: 'abc' }, window.origin],
  ['a text of another kind', '{"code":"abc"}', window.origin],
  ['a message from another page', 'oauth::{"code":"abc","state":"ours"}', 'https://evil.example'],
])('%s changes nothing', (_, data, origin) => {
  receive(data, origin);
  vi.runAllTimers();
  expect(results).toEqual([]);
  expect(controller.isSessionActive()).toBe(true);
});
