/*
 * Runs the redirect page with a window made by load(), which notes in `steps` the addresses it is
 * sent to, the messages to its opener and its closing. The session storage is the real one and
 * lasts from one load to the next within a test, as it does in a tab. Timers are fake, so the
 * waits before the page leaves are stepped through by hand.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { runRedirectPage, type RedirectWindow } from './runRedirectPage.ts';

const PAGE = 'https://kvaro.example/psnauth.html';
const AUTHORIZATION = 'https://account.example/authorize?redirect_uri=https%3A%2F%2Fkvaro.example';
const settings = { authorizationPage: 'https://account.example/authorize', packageId: 'com.example.kvaro' };

const desktop = 'Mozilla/5.0 (X11; Linux x86_64)';
/**
 * In upper case, because the check for Android ignores case.
 */
const phone = 'Mozilla/5.0 (Linux; ANDROID 15)';

let sessionStorage: Storage;
/** What the page does, in order. */
let steps: unknown[];

beforeEach(() => {
  vi.useFakeTimers();
  steps = [];
  sessionStorage = window.sessionStorage;
});

function load(values: Record<string, string>, { userAgent = desktop, opener = false } = {}): void {
  const { origin, search } = new URL(`${PAGE}?${new URLSearchParams(values)}`);
  const page = {
    location: { origin, search, assign: (address: string) => steps.push(address) },
    navigator: { userAgent },
    opener: opener ? { postMessage: (message: unknown, target: string) => steps.push([message, target]) } : null,
    sessionStorage,
    setTimeout: window.setTimeout.bind(window),
    focus: () => {},
    close: () => steps.push('close'),
  };
  runRedirectPage(page as unknown as RedirectWindow, settings);
}

test('leads from the app to the first party and back', () => {
  load({ isNative: 'true', auth_uri: AUTHORIZATION });
  // The page waits 2000 ms before it leaves for the account service.
  vi.advanceTimersByTime(1999);
  expect(steps).toEqual([]);
  vi.advanceTimersByTime(1);
  expect(steps).toEqual([AUTHORIZATION]);

  // No isNative this time: the tab remembers it from the first load. The code wins over the error,
  // and its slash and ampersand are escaped in the link.
  load({ code: 'a/b&c', error: 'late' });
  vi.advanceTimersByTime(499);
  expect(steps).toHaveLength(1);
  vi.advanceTimersByTime(1);
  expect(steps[1]).toBe('kvaro://voq/auth-callback?code=a%2Fb%26c');

  load({ code: 'next' }); // the tab no longer serves the app
  expect(steps[2]).toBe('./');
});

// The description is read as Not%20now, decoded to "Not now" and escaped again for the link, so it
// ends up escaped once.
test.each([
  [{ error: 'denied' }, desktop, 'kvaro://voq/auth-callback?error=denied'],
  [
    { error: 'denied', error_description: 'Not%20now' },
    phone,
    'intent://voq/auth-callback?error=denied&error_description=Not%20now#Intent;scheme=kvaro;package=com.example.kvaro;end',
  ],
])('hands an error back to the app: %o', (values, userAgent, link) => {
  load({ isNative: 'true', ...values }, { userAgent });
  vi.runAllTimers();
  expect(steps).toEqual([link]);
});

// Addresses are compared after parsing: /authorize/../logout becomes /logout, and what stands
// before an @ is not the host. A bare "authorize" is not absolute and doesn't parse.
test.each([
  'https://account.example.evil.example/authorize',
  'https://account.example/authorize/../logout',
  'http://account.example/authorize',
  'https://account.example@evil.example/authorize',
  'javascript:alert(1)//https://account.example/authorize',
  'authorize',
])('leads nowhere but to the first party’s page: %s', (address) => {
  load({ isNative: 'true', auth_uri: address });
  vi.runAllTimers();
  expect(steps).toEqual([]);
  // Otherwise the tab would still count as the app's, and the opener would hear nothing.
  sessionStorage.clear();
  load({ auth_uri: address }, { opener: true });
  expect(steps).toEqual([[{ state: 'unknown' }, 'https://kvaro.example'], 'close']);
});

// A code goes before an address, and an address that was escaped twice is still recognised. No
// timers are run, because the opener is answered at once.
test.each([
  [{ code: 'abc', auth_uri: AUTHORIZATION }, { state: 'auth_success', code: 'abc' }, 'close'],
  [{ auth_uri: encodeURIComponent(AUTHORIZATION) }, { state: 'window_load' }, AUTHORIZATION],
  [
    { error: 'denied', error_description: 'Not%20now' },
    { state: 'auth_fail', error: { id: 'denied', description: 'Not now' } },
    'close',
  ],
  [{ error: 'denied' }, { state: 'auth_fail', error: { id: 'denied', description: '' } }, 'close'],
])('tells the window that opened it: %o', (values, message, last) => {
  load(values as Record<string, string>, { opener: true });
  expect(steps).toEqual([[message, 'https://kvaro.example'], last]);
});
