/*
 * Opens the in-app browser and the authorisation window on pages of the test's own origin and
 * checks what they tell the app, and in which order. A test opens a window, follows the link in
 * its frame as a user would and waits for the last event it expects. Only then does it compare the
 * whole list, so that an event too many or out of turn shows as well.
 */
import { expect, test, vi } from 'vitest';
import type { InAppBrowserEvent } from '../plugins.ts';
import { BrowserAuthorizationWindow } from './BrowserAuthorizationWindow.ts';
import { BrowserInAppBrowser } from './BrowserInAppBrowser.ts';

const LOGIN_PAGE = '/connect/auth?response_type=code&client_id=app';
const CODE_PAGE = '/p/mobile/mirv/sarvel/code';
const closeLabel = () => 'Close';

const shownPage = () => document.querySelector('iframe')?.contentDocument;

/** Follows the first link of the page in the browser window. */
async function followLink(change?: (link: HTMLAnchorElement) => void): Promise<void> {
  const link = await vi.waitUntil(() => shownPage()?.querySelector('a'));
  // The window listens for navigations only from the frame's load on, so a click on a link that is
  // there earlier would raise no loadstart of its own.
  await vi.waitUntil(() => shownPage()?.readyState === 'complete');
  change?.(link);
  link.click();
}

test('tells of every page on the way through a sign-in, redirects included', async () => {
  const events: string[] = [];
  // An exit has no address, so its entry is the type and a blank.
  const note = ({ type, url }: InAppBrowserEvent) => events.push(`${type} ${url && new URL(url).pathname}`);
  const browser = new BrowserInAppBrowser(closeLabel).open(LOGIN_PAGE, '_blank');
  // Added in the same turn as `open`, because the first loadstart goes out in a microtask and
  // would be missed after an await.
  for (const type of ['loadstart', 'loadstop', 'loaderror', 'exit'] as const) browser.addEventListener(type, note);
  await followLink();
  await vi.waitUntil(() => events.includes(`loadstop ${CODE_PAGE}`));
  browser.close();
  // Closing a closed window does nothing: the list below holds a single exit.
  browser.close();
  await vi.waitUntil(() => events.includes('exit '));

  // The link leads to `/connect/auth` again, which is announced at the click. Where its redirect
  // ends is known only once that page has loaded, so the last loadstart comes right before its
  // loadstop.
  expect(events).toEqual([
    'loadstart /connect/auth',
    'loadstop /connect/auth',
    'loadstart /connect/auth',
    `loadstart ${CODE_PAGE}`,
    `loadstop ${CODE_PAGE}`,
    'exit ',
  ]);
  expect(document.querySelector('dialog')).toBeNull();
});

test('tells when a page doesn’t come', async () => {
  document.cookie = 'world=cut-off'; // a world of its own, as other tests go on with the shared one
  await fetch('/sandbox/control/offline', { method: 'POST', body: '{"value":true}' });
  const error = await new Promise<InAppBrowserEvent>((resolve) => {
    new BrowserInAppBrowser(closeLabel).open(LOGIN_PAGE, '_blank').addEventListener('loaderror', resolve);
  });
  // Dropped only after the error, as the frame's own request carries the cookie too.
  document.cookie = 'world=; max-age=0';
  expect(error).toEqual({ type: 'loaderror', url: new URL(LOGIN_PAGE, location.href).href, code: -1 });
});

test.each([
  ['kvaro://voq/auth-callback?code=7', 'kvaro://voq/auth-callback?code=7'],
  ['intent://voq/auth-callback?code=7#Intent;scheme=kvaro;package=app;end', 'kvaro://voq/auth-callback?code=7'],
])('a page outside the app leads back into it with %s', async (link, received) => {
  const happened: string[] = [];
  const abort = new AbortController();
  for (const type of ['pause', 'resume']) {
    // Registered before `open`, which raises pause before it returns.
    document.addEventListener(type, () => happened.push(type), { signal: abort.signal });
  }
  vi.stubGlobal('handleOpenURL', (url: string) => happened.push(url));
  new BrowserInAppBrowser(closeLabel).open(LOGIN_PAGE, '_system');
  await followLink((anchor) => (anchor.href = link));
  await vi.waitUntil(() => happened.includes('resume'));
  abort.abort();
  // The window is closed before the link is handed over, yet resume comes last, because a dialog
  // fires its close event in a later task. From the intent form, `//voq/auth-callback?code=7` is
  // cut out and gets `kvaro:` in front.
  expect(happened).toEqual(['pause', received, 'resume']);
});

test('an authorisation window posts its code before it closes', async () => {
  const happened: unknown[] = [];
  const abort = new AbortController();
  window.addEventListener('message', ({ data }) => happened.push(data), { signal: abort.signal });
  const page = new URL(`${LOGIN_PAGE}&redirect_uri=kvaro%3A%2F%2Fauth`, location.href);
  const handle = new BrowserAuthorizationWindow(closeLabel).open(page.href);
  handle.addEventListener('close', () => happened.push('close'));
  await followLink();
  await vi.waitUntil(() => happened.includes('close'));
  abort.abort();
  // The message is dispatched synchronously, so its listeners have run before the window begins to
  // close.
  expect(happened).toEqual([expect.stringMatching(/^oauth::\{"code":".+"\}$/), 'close']);
});
