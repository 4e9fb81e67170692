/*
 * Starts the whole app in a browser page and checks what the user gets to see, from the boot to
 * coming back from the background. Before each test a new world, store, set of plugins and app are
 * put in place; a test may then spoil or fill them, and only afterwards does it start the app. The
 * sandbox answers the paths it serves and the real network the others. Since the app keeps working
 * after a test's last assertion, the clean-up holds back late answers and waits for loads that are
 * under way.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { World } from '../../sandbox/world/World.ts';
import { setAppMain } from '../core/appMain.ts';
import { STORAGE_DEEP_LINK_KEY, STORAGE_LOCALE_KEY, STORAGE_PN_STATUS_KEY } from '../core/constants/appConstants.ts';
import { BrowserRevenueSDK } from '../platform/browser/BrowserRevenueSDK.ts';
import type { NativeStoragePlugin } from '../platform/plugins.ts';
import { plugins } from '../platform/plugins.ts';
import { services, utils } from '../registries.ts';
import { el } from '../ui/base/el.ts';
import { createLoadTimeMembers } from './composition.ts';
import { KVAROApp_Android } from './KVAROApp_Android.ts';

let world: World;
let app: KVAROApp_Android;
/**
 * The plugin below reads this on every call, so a test can put values here before the start and
 * look at what the app wrote.
 */
let stored: Map<string, string>;
/** Which test's requests are answered: what an ended one still waits for never comes. */
let run = 0;

/** The sandbox in place of the back ends; the app's own files come from where they always do. */
function answer(network: typeof fetch): typeof fetch {
  // Fixed when the stub is made, while run moves on after each test. An answer that arrives later
  // meets a different number and turns into a promise that never settles, so the old app can't act
  // on it during the next test.
  const ownRun = run;
  return async (input, init) => {
    const request = new Request(input, init);
    const { pathname } = new URL(request.url);
    const response = await (world.serves(pathname) ? world.handle(request) : network(input, init));
    return ownRun === run ? response : new Promise(() => {});
  };
}

function createStorage(): NativeStoragePlugin {
  return {
    // A missing key rejects instead of giving null. The stored text 'false' is still returned, as
    // ?? passes over only null and undefined.
    getItem: async (key) => stored.get(key) ?? Promise.reject(new Error('No such key')),
    setItem: async (key, value) => void stored.set(key, value),
    removeItem: async (key) => void stored.delete(key),
    keys: async () => [...stored.keys()],
  };
}

/** What the container offers before it reports that it is ready. */
function createPlugins(): void {
  // New spies for each test matter here: start waits for hide to have been called, and a call left
  // from an earlier test would end that wait at once.
  Object.assign(plugins, {
    device: { uuid: 'device' },
    dialogs: { alert: async () => {}, confirm: async () => 0 },
    globalization: { getPreferredLanguage: async () => 'xx', getLocaleName: async () => 'xx' },
    inAppBrowser: { open: vi.fn() },
    nativeStorage: createStorage(),
    revenueSDK: new BrowserRevenueSDK(),
    splashScreen: { show: vi.fn(), hide: vi.fn() },
    utilities: { getAppVersion: async () => '27.1', getFreeDiskSpace: async () => 1e9 },
  });
}

beforeEach(() => {
  world = new World();
  stored = new Map();
  vi.stubGlobal('fetch', answer(window.fetch.bind(window)));
  createPlugins();
  createLoadTimeMembers();
  app = new KVAROApp_Android();
  setAppMain(app);
});

afterEach(async () => {
  // Raised first, so that answers which come in during the waits below are already held back.
  run += 1;
  app.getBackButtonEventController()?.dealloc();
  // The boot starts this load without waiting for it, so it may still be running when a test ends.
  await app.loadGameScreens();
  await new Promise((resolve) => window.setTimeout(resolve, 20)); // for answers that are being handed on
});

/**
 * The splash screen is hidden before the legal notice and before the language choice alike, so a
 * test still has to check which screen came.
 */
async function start(): Promise<void> {
  app.init();
  await vi.waitFor(() => expect(plugins.splashScreen.hide).toHaveBeenCalled());
}

const shownScreen = () => app.getRootViewController().getPresentedViewController()?.className;

test('builds the page and shows the legal notice in the language of the device', async () => {
  await start();
  expect(shownScreen()).toBe('QVLicenseViewController');
  expect(app.getAppVersion()).toBe('27.1');
  expect([...document.body.classList]).toEqual(['sarvel', 'phone']);
  expect(document.documentElement.lang).toBe('en');
  // The store began empty, so this is the default that the boot writes.
  expect(stored.get(STORAGE_PN_STATUS_KEY)).toBe('true');
  expect(app.getConfigRepository().hasRemoteConfigLoaded()).toBe(true);
});

test('takes over what the last run left: the language, the push switch, a link', async () => {
  // Only the language reaches the page: the region SA is dropped, and Arabic turns the direction
  // around.
  stored.set(STORAGE_LOCALE_KEY, 'ar_SA');
  stored.set(STORAGE_PN_STATUS_KEY, 'false');
  stored.set(STORAGE_DEEP_LINK_KEY, 'kvaro://voq/club/7');
  await start();
  expect([document.documentElement.lang, document.documentElement.dir]).toEqual(['ar', 'rtl']);
  expect(stored.get(STORAGE_PN_STATUS_KEY)).toBe('false');
  expect(services.URL.getDeepLinkURL()).toBe('kvaro://voq/club/7');
  await vi.waitFor(() => expect(stored.has(STORAGE_DEEP_LINK_KEY)).toBe(false));
});

// In the second case the keys never come, and the boot goes on because it races the stored values
// against a time limit.
test.each([
  ['the remote configuration', () => world.faults.add({ path: 'remoteConfig.json', status: 503 })],
  ['the stored values', () => (plugins.nativeStorage!.keys = () => new Promise(() => {}))],
])('starts without %s', async (_, spoil) => {
  stored.set(STORAGE_PN_STATUS_KEY, 'false');
  spoil();
  await start();
  expect(shownScreen()).toBe('QVLicenseViewController');
  expect(stored.get(STORAGE_PN_STATUS_KEY)).toBe('false');
});

test('leaves the push switch alone when it can’t be read', async () => {
  stored.set(STORAGE_PN_STATUS_KEY, 'false');
  const { getItem } = plugins.nativeStorage!;
  // A failed read must not pass for a switch that was never set, or the default 'true' would
  // replace the user's 'false'.
  plugins.nativeStorage!.getItem = () => Promise.reject(new Error('Unreadable'));
  await start();
  plugins.nativeStorage!.getItem = getItem;
  expect(stored.get(STORAGE_PN_STATUS_KEY)).toBe('false');
});

test('lets the user choose a language when its texts do not come', async () => {
  // Taken before the new stub is set; looked up inside it, fetch would call itself without end.
  const { fetch } = window;
  vi.stubGlobal('fetch', (input: string, init?: RequestInit) =>
    String(input).startsWith('loc/') ? Promise.resolve(new Response('', { status: 404 })) : fetch(input, init),
  );
  await start();
  expect(shownScreen()).toBe('QVLanguageSelectViewController');
});

test('tells of a connection that was lost before the app was there', async () => {
  const popup = vi.spyOn(utils.PopupManager, 'showNoInternetConnectionPopup').mockImplementation(() => {});
  // Not through start, which would return only after the moment under test: the line has to drop
  // while the boot is still running.
  app.init();
  app.onOffline();
  expect(popup).not.toHaveBeenCalled();
  await vi.waitFor(() => expect(popup).toHaveBeenCalledOnce());
});

test('a gap of some seconds in the line is no news', async () => {
  const popup = vi.spyOn(utils.PopupManager, 'showNoInternetConnectionPopup').mockImplementation(() => {});
  await start();
  const catchUp = vi.spyOn(services.User, 'catchUpWithCurrencies');
  // Only now, since the start itself needs real timers.
  vi.useFakeTimers();
  for (const seconds of [4, 6]) {
    app.onOffline();
    vi.advanceTimersByTime(seconds * 1000);
    app.onOnline();
    expect(popup).toHaveBeenCalledTimes(seconds > 5 ? 1 : 0);
  }
  // Currencies are caught up after both gaps, also after the short one that brought no popup.
  expect(catchUp).toHaveBeenCalledTimes(2);
  vi.useRealTimers(); // for what the start has left to do
});

test('a link waits until the app can serve it, and one without an address stands in nobody’s way', async () => {
  // Keeps links from being followed for real while their number and order are counted.
  const serve = vi.spyOn(services.URL, 'process').mockReturnValue(true);
  app.init();
  app.onPN('a%20message', ' kvaro://voq/club/1 ');
  expect(services.URL.getDeepLinkURL()).toBe('kvaro://voq/club/1');
  await vi.waitFor(() => expect(app.isInitComplete()).toBe(true));
  expect(services.URL.getDeepLinkURL()).toBe('kvaro://voq/club/1');

  vi.spyOn(services.URL, 'canServe').mockReturnValue(true);
  // Neither the text 'null' nor null may be served or block the link after them. Of the two real
  // links only the first goes through, and the earlier one to club/1 is never served.
  app.onPN('message', 'null');
  app.onPN('message', null);
  app.onPN('message', 'kvaro://voq/club/3');
  app.onPN('a second tap on it', 'kvaro://voq/club/4');
  await vi.waitFor(() => expect(serve).toHaveBeenCalledExactlyOnceWith('kvaro://voq/club/3'));
  expect(services.URL.hasDeepLinkURL()).toBe(false);
});

test('who comes back finds the focus where it was, and no keyboard or list over the screen', async () => {
  await start();
  const [button, field, list] = [el('button'), el('input', { type: 'text' }), el('select')];
  document.body.append(button, field, list);
  // Each pair holds what has the focus before the pause and what should have it after the return.
  // A text field would bring up the keyboard and a select its list, so for them the focus stays on
  // the body.
  for (const [element, after] of [
    [button, button],
    [field, document.body],
    [list, document.body],
  ] as const) {
    element.focus();
    app.onPause();
    expect(document.activeElement).toBe(document.body);
    app.onResume();
    expect(document.activeElement).toBe(after);
  }
});

test('asks for new settings only after a minute away', async () => {
  await start();
  const poll = vi.spyOn(app.getSettingsUpdateController(), 'startPolling').mockImplementation(() => {});
  const session = services.Authentication.getBrixSession();
  session.id = 'game-1'; // also when the answer to its renewal got lost
  // Just enough of a user for the check on return; the cast covers the rest.
  session.user = { getSelectedPersona: () => ({ hasVOQ: true }) } as unknown as typeof session.user;
  vi.spyOn(app.getPlayerHealthController(), 'startTimeTracking').mockImplementation(() => {});
  // Only the date is faked, so timers go on in real time while the time away is set by hand.
  vi.useFakeTimers({ toFake: ['Date'] });
  // The two values lie on either side of the limit once rounded to whole seconds: 59.4 becomes 59
  // and 59.5 becomes 60, so just one return asks for settings.
  for (const seconds of [59.4, 59.5]) {
    app.onPause();
    vi.setSystemTime(Date.now() + seconds * 1000);
    app.onResume();
  }
  expect(poll).toHaveBeenCalledOnce();
});
