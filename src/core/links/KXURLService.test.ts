import { beforeEach, expect, test, vi } from 'vitest';
import { KVAROApp } from '../../app/KVAROApp.ts';
import { QVServerErrorVO } from '../../backend/requests/QVServerErrorVO.ts';
import { AuthEnvironment } from '../../backend/session/AuthEnvironment.ts';
import { JWSessionEntity } from '../../backend/session/JWSessionEntity.ts';
import type { QVUserEntity } from '../../backend/user/QVUserEntity.ts';
import { plugins } from '../../platform/plugins.ts';
import { services } from '../../registries.ts';
import { QVLoginController } from '../../signin/login/QVLoginController.ts';
import { getAppMain, setAppMain } from '../appMain.ts';
import { AuthenticationState } from '../constants/AuthenticationState.ts';
import { KXURLService } from './KXURLService.ts';

let links: KXURLService;
let session: JWSessionEntity;
let opened: string[];
let shown: unknown[];
let isGameViewShown: boolean;
const received = vi.fn();

beforeEach(() => {
  links = new KXURLService();
  // `mockReset` returns the mock itself, so the calls of the last test are forgotten in the same
  // step that registers it.
  links.registerDeepLinkID('here', received.mockReset());
  opened = [];
  plugins.inAppBrowser = { open: (url: string) => opened.push(url) } as unknown as typeof plugins.inAppBrowser;
  session = new JWSessionEntity(AuthEnvironment.BRIX);
  services.Authentication = { getBrixSession: () => session } as typeof services.Authentication;
  shown = [];
  isGameViewShown = false;
  const rootViewController = {
    // Reads the variable at each call, so a test can bring the game view up after the app was
    // built.
    isGameViewShown: () => isGameViewShown,
    showGettingStartedView: (type: string) => shown.push(type),
    showLoggedOnConsoleView: () => shown.push('console'),
  };
  // The assigned functions become the app's own properties and hide the methods of the class; the
  // rest of the app is real.
  const app = Object.assign(new KVAROApp(), {
    getRootViewController: () => rootViewController,
    isInitComplete: () => true,
  });
  app.getConfigRepository().setDataObject({ webappBaseUrl: 'https://web.example.com/' });
  setAppMain(app as unknown as KVAROApp);
});

function signIn(hasVOQ = true): void {
  session.state = AuthenticationState.AUTHENTICATED;
  session.user = { getSelectedPersona: () => ({ hasVOQ }) } as QVUserEntity;
}

function play(): void {
  signIn();
  isGameViewShown = true;
}

// Arguments are split first and unescaped once afterwards, so an escaped `/`, `&` or `?` stays
// inside its argument and `%252B` ends as `%2B`. A link escaped as a whole is unescaped before the
// split, which is why `%252F` there ends as `/`. A stray `%` is kept in an argument, but in the
// name it leaves the link unserved.
test.each([
  ['kvaro://voq/here?a=1&b=2/x/y', ['a=1', 'b=2', 'x', 'y']],
  [' kvaro%3A%2F%2Fvoq%2Fhere%3Fa%3D1%2Fx ', ['a=1', 'x']],
  ['kvaro://voq/here?code=a%2Fb%26c%3Fd%252B', ['code=a/b&c?d%2B']],
  ['kvaro%3A%2F%2Fvoq%2Fhere%3Fcode%3Da%252Fb', ['code=a/b']],
  ['kvaro://voq/here?rate=100%', ['rate=100%']],
  ['kvaro://voq/here', []],
  ['kvaro://other/here', undefined],
  ['kvaro://voq/nowhere', undefined],
  ['kvaro://', undefined],
  ['kvaro://voq/here%', undefined],
])('serves %s with %j', (link, args) => {
  play();
  // `undefined` stands for a refused link, an empty list for one served without arguments, so the
  // two must not be merged by a truth test.
  expect(links.process(link)).toBe(args !== undefined);
  expect(received.mock.calls).toEqual(args ? [[args]] : []);
});

test.each([
  ['example.com', 'https://example.com'],
  ['example.com/?back=http://a.b', 'https://example.com/?back=http://a.b'],
  ['help.shop.example.com', 'https://help.shop.example.com'],
  ['HTTP://help.example.com/a?b=c#d', 'HTTP://help.example.com/a?b=c#d'],
  ['https://example.com/?back=https%3A%2F%2Fa.b%3Fc%26d', 'https://example.com/?back=https%3A%2F%2Fa.b%3Fc%26d'],
  ['https%3A%2F%2Fexample.com%2Fa', 'https://example.com/a'],
  ['example.xn--p1ai', 'https://example.xn--p1ai'],
  ['market://details?id=x', 'market://details?id=x'],
  ['itms-apps://x', undefined],
  ['https://example.com:8080/', undefined],
  ['localhost', undefined],
  ['https://example.com/a b', undefined],
  ['javascript:alert(1)', undefined],
  ['-a.example.com', undefined],
  ['', undefined],
])('opens %s outside the app as %s', (link, address) => {
  expect(links.process(link)).toBe(address !== undefined);
  expect(opened).toEqual(address ? [address] : []);
});

// `process` answers false in all these cases; they differ in the screen shown. The session of the
// first case is fresh, and the last has all but the game view, so neither shows one.
test.each([
  ['nobody is signed in', () => {}, []],
  ['a console uses the account', () => (session.error = new QVServerErrorVO(474, '')), ['console']],
  ['no user is known', () => (session.state = AuthenticationState.AUTHENTICATED), ['mirv']],
  ['the persona has no club', () => signIn(false), ['voq']],
  ['the game is not there yet', signIn, []],
])('shows what is missing while %s', (_, prepare, screens) => {
  // Called without arguments, so `signIn` itself gives a persona with a club.
  prepare();
  expect(links.process('kvaro://voq/here')).toBe(false);
  expect(shown).toEqual(screens);
});

// Unlike `process`, `processDeepLinkURL` shows no screen when something is missing: it answers
// false and keeps the link for the next call.
test('a link waits, without a word, until the game is there and no other club is about to take its place', () => {
  const login = new QVLoginController();
  getAppMain().setLoginController(login);
  const isServed = (): boolean => links.processDeepLinkURL();
  links.setDeepLinkURL('here', 5);
  expect(isServed()).toBe(false);
  signIn(false); // who is about to found a club
  expect(isServed()).toBe(false);
  play();
  // The game view is up, but a running login holds the link back.
  login.isRunning = true;
  expect(isServed()).toBe(false);
  expect([links.getDeepLinkURL(), shown]).toEqual(['kvaro://voq/here/5', []]);

  login.isRunning = false;
  // With the game view up, a session that is signing in again doesn't hold the link back.
  session.state = AuthenticationState.AUTHENTICATING; // the session had run out
  expect(isServed()).toBe(true);
  expect(received).toHaveBeenCalledExactlyOnceWith(['5']);
  // Serving the link removes it, so a second call has nothing to do and the handler runs once.
  expect([links.hasDeepLinkURL(), isServed()]).toEqual([false, false]);
});

// No test step signs in here: this section needs neither a session nor the game view.
test('the web app opens before sign-in', () => {
  expect(links.isAllowlistedDeepLink('kvaro%3A%2F%2Fvoq%2Fwebapp')).toBe(true);
  expect(links.isAllowlistedDeepLink('kvaro://other/webapp')).toBe(false);
  expect(links.process('kvaro://voq/webapp')).toBe(true);
  expect(opened).toEqual(['https://web.example.com/']);
});

test('keeps links as they are, unescaped, and nothing that is empty or malformed', () => {
  links.setDeepLinkURL(' https%3A%2F%2Fexample.com ');
  expect(links.getDeepLinkURL()).toBe('https://example.com');
  // Each of these calls is ignored rather than clearing the link, so the one set before survives.
  for (const nothing of ['', '  ', '%']) links.setDeepLinkURL(nothing);
  expect(links.getDeepLinkURL()).toBe('https://example.com');
});

test('tells where a link leads', () => {
  // What counts is `auth` in the place of the host; as a section under `voq` it is no such
  // redirect.
  expect(links.isPasskeyAuthRedirect('kvaro://auth?code=1')).toBe(true);
  expect(links.isPasskeyAuthRedirect('kvaro://voq/auth')).toBe(false);
  const leadsOut = ['https://example.com', 'kvaro://voq/webapp', 'kvaro://voq/here', 'gotostore'];
  // The method is passed on without its class, so it must not rely on `this`. `gotostore` is a
  // valid redirect id, yet it doesn't count as leading out.
  expect(leadsOut.map(KXURLService.isExternalNavigation)).toEqual([true, true, false, false]);
  expect(KXURLService.isValidRedirectId('gotostore')).toBe(true);
});
