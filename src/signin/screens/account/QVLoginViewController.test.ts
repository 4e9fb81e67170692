/*
 * Plays whole sign-ins through the login screen, from the tap on its button to the game view or
 * back to a ready button. The in-app browser is replaced by LoginBrowser objects, whose events the
 * tests send in place of the user and the pages, while `started.world` answers as the platform and
 * can be told to fail. A typical run is openLoginPage, then chooseAccount, then a loadstart event
 * with the address that it gave.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../../../test/countLeftovers.ts';
import { tap } from '../../../../test/Finger.ts';
import { startApp, type StartedApp } from '../../../../test/startApp.ts';
import { getStorage } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { STORAGE_PN_STATUS_KEY } from '../../../core/constants/appConstants.ts';
import { plugins, type InAppBrowserEvent, type InAppBrowserWindow } from '../../../platform/plugins.ts';
import { services } from '../../../registries.ts';
import { QVLoginController } from '../../login/QVLoginController.ts';
import { QVLoginViewController } from './QVLoginViewController.ts';

const CODE_PAGE = `${location.origin}/p/mobile/mirv/sarvel/code`;

/** The window over the app, in which the test does what the user and the pages do. */
class LoginBrowser extends EventTarget {
  isOpen = true;

  constructor(readonly address: string) {
    super();
  }

  close(): void {
    this.isOpen = false;
  }

  /**
   * An event has an empty address unless the details bring one, since they are assigned last.
   */
  send(type: InAppBrowserEvent['type'], details: Partial<InAppBrowserEvent> = {}): void {
    this.dispatchEvent(Object.assign(new Event(type), { url: '', ...details }));
  }
}

let started: StartedApp;
let screen: QVLoginViewController;
let browsers: LoginBrowser[];
let openedOutside: string[];

beforeEach(async () => {
  started = await startApp();
  // A sign-in left in storage would let the button go on without a login page.
  services.Identity.clearStorage();
  browsers = [];
  openedOutside = [];
  plugins.inAppBrowser = {
    open(url: string, target: string) {
      // Pages meant for the system's browser are noted apart, so `browsers` counts login pages
      // alone.
      if (target === '_system') openedOutside.push(url);
      else browsers.push(new LoginBrowser(url));
      return browsers.at(-1) as unknown as InAppBrowserWindow;
    },
  };
  screen = open();
});

function open(): QVLoginViewController {
  const opened = new QVLoginViewController();
  opened.init();
  document.body.append(opened.getView().getRootElement());
  opened.viewDidAppear();
  return opened;
}

/**
 * The button's state stands for the screen's: it is off while a sign-in goes on.
 */
const isReady = () => screen.getView().getLoginButton().isInteractionEnabled();

const becomeReady = () => vi.waitFor(() => expect(isReady()).toBe(true), { interval: 1 });

/**
 * Gives the first entry of `browsers`, so a test that opens a second page has to empty the list
 * first, or it would get the old one back. The button must be off right after the tap, before the
 * page has opened.
 */
async function openLoginPage(): Promise<LoginBrowser> {
  tap(screen.getView().getLoginButton().getRootElement());
  expect(isReady()).toBe(false);
  return vi.waitFor(() => browsers[0] ?? Promise.reject(new Error('Nothing has opened')), { interval: 1 });
}

/** Where the platform sends the browser once an account has been chosen. */
async function chooseAccount(address: string): Promise<string> {
  // The account is added as one more query parameter. The redirect is not followed; its target is
  // what the browser would load next.
  const answer = await started.world.handle(new Request(`${address}&account=regular`));
  return answer.headers.get('Location')!;
}

test('signs in on the login page, and the next time without it', async () => {
  const registerPushNotifications = vi.fn(async () => {});
  getStorage().setItem(STORAGE_PN_STATUS_KEY, 'false');
  plugins.quarn = { registerPushNotifications } as unknown as typeof plugins.quarn;
  const browser = await openLoginPage();
  // The login page's own address must not end the sign-in; the next address, which carries the
  // code, does.
  browser.send('loadstart', { url: browser.address });
  browser.send('loadstart', { url: await chooseAccount(browser.address) });
  await vi.waitFor(() => expect(started.shown).toEqual(['showGameView']), { interval: 1 });
  const { id, country } = started.world.account('regular');
  const user = services.Authentication.getDWENSession().user;
  expect(user).toBe(services.User.getUser());
  expect(user).toMatchObject({ id, country, ipCountry: country });
  expect(user!.isAdult()).toBe(true);
  expect(services.UserSettings.getUserKey()).toBe(String(id));
  // The stored status is handed on as it is, as the text 'false'.
  expect(registerPushNotifications).toHaveBeenCalledWith(String(id), 'false');
  expect(browser.isOpen).toBe(false);

  const former = started.app.getLoginController();
  // Switched on by hand, so that the tap is taken whatever state the first sign-in left the button
  // in.
  screen.getView().enableLoginButton(true);
  tap(screen.getView().getLoginButton().getRootElement());
  await vi.waitFor(() => expect(started.shown).toHaveLength(2), { interval: 1 });
  // Still one: the second sign-in reached the game without a login page, and with a new login
  // controller.
  expect(browsers).toHaveLength(1);
  expect(started.app.getLoginController()).not.toBe(former);
});

// Each case changes one thing in a good landing address: its host, its state, or whether it has a
// state at all.
test.each([
  ['another host', (landing: string) => landing.replace(location.host, 'evil.example')],
  ['another sign-in', (landing: string) => landing.replace(/state=[^&]+/, 'state=theirs')],
  ['nowhere', (landing: string) => landing.replace(/&state=[^&]+/, '')],
])('takes no code from %s', async (_, forge) => {
  // A foreign host would otherwise count as an external link, which closes the page, and the test
  // would not get as far as the check of the landing address.
  vi.spyOn(services.Identity, 'isExternalLink').mockReturnValue(false);
  const browser = await openLoginPage();
  browser.send('loadstart', { url: forge(await chooseAccount(browser.address)) });
  expect(browser.isOpen).toBe(true);
  expect(started.sent).not.toContain('POST /connect/token');
});

test('a login page that is closed or ends without a code leaves the screen ready', async () => {
  const browser = await openLoginPage();
  // This error leaves the page open without a dialog, unlike the -2 further down, which closes it
  // and reports trouble.
  browser.send('loaderror', { code: -999 });
  expect([browser.isOpen, started.dialogs]).toEqual([true, []]);
  browser.send('exit');
  expect(isReady()).toBe(true);

  const logout = vi.spyOn(QVLoginController.prototype, 'logout').mockReturnValue();
  // `count` is the number of logouts expected so far. The first refusal causes none; then a login
  // controller is set, and the second refusal logs out through it.
  for (const count of [0, 1]) {
    browsers = [];
    (await openLoginPage()).send('loadstart', { url: `${CODE_PAGE}?error=denied` });
    expect([browsers[0]!.isOpen, isReady()]).toEqual([false, true]);
    expect(logout).toHaveBeenCalledTimes(count);
    started.app.setLoginController(new QVLoginController());
  }

  browsers = [];
  (await openLoginPage()).send('loaderror', { code: -2 });
  await becomeReady();
  expect(started.dialogs).toEqual(['*popup.ostrelUnavailableTitle']);
  expect(browsers[0]!.isOpen).toBe(false);
});

test('a stored sign-in that the platform no longer takes leads to the login page', async () => {
  const browser = await openLoginPage();
  browser.send('loadstart', { url: await chooseAccount(browser.address) });
  await vi.waitFor(() => expect(started.shown).toEqual(['showGameView']), { interval: 1 });
  browsers = [];
  screen.getView().enableLoginButton(true);
  // The stored access is refused and its renewal fails with 400, so a new login page is what
  // remains. openLoginPage is itself the check, as it fails if nothing opens.
  started.world.tokens.refuseAccess();
  started.world.faults.add({ path: '/connect/token', status: 400 });
  await openLoginPage();
});

test('a platform in trouble says so at each try, with and without the login page', async () => {
  const browser = await openLoginPage();
  // Fails once, so the second try gets past this step.
  started.world.faults.add({ path: '/connect/token', status: 500, times: 1 });
  browser.send('loadstart', { url: await chooseAccount(browser.address) });
  await becomeReady();
  expect(started.dialogs).toEqual(['*popup.ostrelUnavailableTitle']);

  browsers = [];
  const second = await openLoginPage();
  // Fails twice: once for the try with the login page and once for the tap after it, which uses
  // the sign-in stored by then. With the dialog from the first try that makes three, and
  // `browsers` stays at one.
  started.world.faults.add({ path: '/proxy/identity/pids/me', status: 500, times: 2 });
  second.send('loadstart', { url: await chooseAccount(second.address) });
  await becomeReady();
  tap(screen.getView().getLoginButton().getRootElement());
  await vi.waitFor(() => expect(started.dialogs).toHaveLength(3), { interval: 1 });
  expect(browsers).toHaveLength(1);
});

test('a link out of the login page opens outside the app, and the way back leads to the login page', async () => {
  const browser = await openLoginPage();
  browser.send('loadstart', { url: 'https://help.example.com/password' });
  expect([browser.isOpen, isReady(), openedOutside]).toEqual([false, true, ['https://help.example.com/password']]);
  // No tap here: coming back to the app opens the second login page by itself and turns the button
  // off again.
  started.app.getDefaultDispatcher().notify(AppNotification.APP_RESUME, started.app);
  await vi.waitFor(() => expect(browsers).toHaveLength(2), { interval: 1 });
  expect(isReady()).toBe(false);
});

test('offline it says so instead of opening a page', async () => {
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  tap(screen.getView().getLoginButton().getRootElement());
  await becomeReady();
  expect(started.dialogs).toEqual(['*popup.ostrelUnavailableTitle']);
  // Not even a request was sent.
  expect([started.sent, browsers]).toEqual([[], []]);
});

test('signs in with a passkey where the platform offers them', async () => {
  started.world.hasPasskeys = true;
  const addresses: string[] = [];
  // Notes the address and returns a target that sends no events, so a result can come only from
  // the message that the test posts.
  plugins.authorizationWindow = {
    open(address) {
      addresses.push(address);
      return new EventTarget();
    },
  };
  const openPasskeyWindow = async () => {
    tap(screen.getView().getLoginButton().getRootElement());
    await vi.waitFor(() => expect(addresses).toHaveLength(1), { interval: 1 });
    // Takes the address out again, so that the next call can wait for exactly one.
    return addresses.pop()!;
  };

  await openPasskeyWindow();
  // Coming back without a result gives the button free for another try.
  started.app.getDefaultDispatcher().notify(AppNotification.APP_RESUME, started.app); // without a result
  await becomeReady();

  const landing = await chooseAccount(await openPasskeyWindow());
  expect(landing).toMatch(/^kvaro:\/\/auth\?/);
  const values = Object.fromEntries(new URL(landing).searchParams);
  // The result arrives as a window message: the prefix, then the landing link's parameters as
  // JSON.
  window.postMessage(`oauth::${JSON.stringify(values)}`, window.origin);
  await vi.waitFor(() => expect(started.shown).toEqual(['showGameView']), { interval: 1 });
  // The passkey way does without the in-app browser altogether.
  expect(browsers).toEqual([]);
});

test('leaves nothing behind', async () => {
  // The screen goes while its login page is still open, so it has to close that page as well as
  // let go of its own listeners. `screen` is replaced because openLoginPage taps the button of
  // whichever screen it holds.
  const leftovers = await countLeftovers(async () => {
    browsers = [];
    screen = open();
    await openLoginPage();
    screen.viewWillDisappear();
    screen.dealloc();
  });
  expect(leftovers).toEqual(NOTHING_LEFT);
  expect(browsers[0]!.isOpen).toBe(false);
});
