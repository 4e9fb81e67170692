/*
 * Runs the web store controller against a mocked window.open and fake timers, so no real page
 * opens and no test has to wait. The tests read the outcome from two shared arrays: opened holds
 * the pages that were asked for, heard what the delegate and the replaced precheck were told, in
 * order. The messages go to the same window object on which the controller listens.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { services } from '../../../registries.ts';
import type { KXFirstPartyStoreDelegate } from './FirstPartyStore.ts';
import { PSNStoreWebController } from './PSNStoreWebController.ts';

const config = {
  clientId: 'app',
  hostname: 'https://account.example',
  redirectUri: 'https://kvaro.example/psnauth.html',
  storeUri: 'https://store.example/',
};

let store: PSNStoreWebController;
let opened: { url: string; closed: boolean; close(): void }[];
let heard: unknown[];

beforeEach(() => {
  vi.useFakeTimers();
  opened = [];
  vi.spyOn(window, 'open').mockImplementation((url) => {
    const page = { url: String(url), closed: false, close: () => void (page.closed = true) };
    opened.push(page);
    return page as unknown as Window;
  });
  heard = [];
  store = new PSNStoreWebController(config);
  store.delegate = {
    handleStoreAuthError: (error) => heard.push(error),
    handleStoreClientError: ({ id }) => heard.push(id),
    onStoreWindowClose: () => heard.push('closed'),
  } as Partial<KXFirstPartyStoreDelegate> as KXFirstPartyStoreDelegate;
  // Replaced on the instance, so a successful sign-in ends here and its code is recorded in order
  // with the delegate's calls.
  store.performEntitlementPreCheck = (code) => heard.push(`check ${code}`);
});

const tell = (data: unknown, origin = location.origin) =>
  window.dispatchEvent(new MessageEvent('message', { data, origin }));

test('hears of the sign-in from its own page alone, and only while that is open', () => {
  store.openStoreWindow();
  expect(opened[0]!.url).toMatch(/^psnauth\.html\?auth_uri=https%3A%2F%2Faccount\.example/);
  tell({ state: 'auth_success', code: 'stolen' }, 'https://evil.example');
  // window_load brings no entry; the other three each give 'unknown', the last two because they
  // lack a code or an error.
  for (const state of ['window_load', 'unknown', 'auth_success', 'auth_fail']) tell({ state });
  tell({ state: 'auth_fail', error: { id: 'denied' } });
  expect(heard).toEqual(['unknown', 'unknown', 'unknown', 'denied']);
  tell({ state: 'auth_success', code: 'abc' });
  // The first success closed the window and aborted the listener, so nobody hears this one.
  tell({ state: 'auth_success', code: 'late' });
  expect([heard.slice(4), opened[0]!.closed]).toEqual([['check abc'], true]);
  store.openStoreWindow();
  expect([opened[1]!.url, store.needsTransactionCheck()]).toEqual([config.storeUri, true]);
});

test('notices within five seconds that its window is gone', () => {
  store.startHeartbeatChecks();
  // Without an open window the start is ignored.
  expect(vi.getTimerCount()).toBe(0);
  store.openStoreWindow();
  store.startHeartbeatChecks();
  vi.advanceTimersByTime(10_000);
  opened[0]!.close();
  // The first beat after the closing reports it and stops the interval, so a whole minute brings a
  // single 'closed'.
  vi.advanceTimersByTime(60_000);
  expect(heard).toEqual(['closed']);
  store.dealloc();
  expect([vi.getTimerCount(), services.MTX]).toEqual([0, undefined]);
});
