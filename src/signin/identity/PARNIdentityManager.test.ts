import { beforeEach, expect, test, vi } from 'vitest';
import { World } from '../../../sandbox/world/World.ts';
import { KVAROApp } from '../../app/KVAROApp.ts';
import { getStorage, setAppMain } from '../../core/appMain.ts';
import { plugins } from '../../platform/plugins.ts';
import { PARNIdentityManager, type CodeAnswer } from './PARNIdentityManager.ts';
import { StorageKey } from './SignInStorage.ts';

const HOST = 'https://identity.example.com';

let world: World;
let requests: string[];
let identity: PARNIdentityManager;

beforeEach(() => {
  world = new World();
  requests = [];
  // Notes the path alone, without host or query, so tests can compare whole lists of requests.
  vi.stubGlobal('fetch', (input: RequestInfo, init?: RequestInit) => {
    const request = new Request(input, init);
    requests.push(new URL(request.url).pathname);
    return world.handle(request);
  });
  const values = new Map<string, string>();
  // Each test gets an empty map, and a missing key reads as null, which `getStored` relies on.
  plugins.protectedStorage = {
    getItem: (key) => values.get(key) ?? null,
    setItem: (key, value) => void values.set(key, value),
    removeItem: (key) => void values.delete(key),
  };
  const app = new KVAROApp();
  app.getConfigRepository().setDataObject({ requestTimeout: 30000, ageVerificationHost: 'https://age.example.com' });
  // `isExternalLink` reads the age verification host through the app set here.
  setAppMain(app);
  identity = new PARNIdentityManager();
  identity.setConnectHost(HOST);
  identity.setProxyHost(HOST);
  identity.setPortalHost('https://portal.example.com');
  identity.setClientId('app');
});

/** Waits for whichever callback is called, and answers its name and argument. */
function outcome<Good = unknown>(
  run: (onSuccess: (value?: Good) => void, onFailure: (value?: unknown) => void) => void,
): Promise<['success' | 'failure', unknown]> {
  // A promise settles once, so if both callbacks were called, only the first would show.
  return new Promise((resolve) =>
    run(
      (value) => resolve(['success', value]),
      (value) => resolve(['failure', value]),
    ),
  );
}

const signIn = (key = 'regular') =>
  outcome((good, bad) => identity.exchangeAccessToken(world.codes.issue(world.account(key)), good, bad));

const requestCode = () => outcome<CodeAnswer>((good, bad) => identity.token2code('game', 'qv-auth', good, bad));

const expireAt = (key: StorageKey, seconds: number | string) => plugins.protectedStorage?.setItem(key, String(seconds));

test('signs an account in and reads what the platform knows of it', async () => {
  // Without a stored token the address carries an empty `accessToken` and asks for the login
  // prompt; with one, the prompt is dropped.
  expect(identity.getLoginUrl()).toMatch(/\?accessToken=&client_id=app&.*&prompt=login&/);
  const account = world.account('regular');
  expect(await signIn()).toEqual(['success', identity.getAccessToken()]);
  expect(identity.getLoginUrl()).toContain(`?accessToken=${identity.getAccessToken()}&`);
  expect(identity.getLoginUrl()).not.toContain('prompt');

  expect(await outcome((good, bad) => identity.getUserInfo(good, bad))).toEqual([
    'success',
    { pidId: account.id, country: account.country, email: account.email },
  ]);
  // `getUserInfo` stores the id before it reports success.
  expect(plugins.protectedStorage?.getItem(StorageKey.PID)).toBe(String(account.id));
  expect(identity.parseTokenIpCountry()).toBe(account.country);
  expect(identity.parseTokenAgeGroup()).toBe(account.ageGroup);
  expect(await requestCode()).toMatchObject(['success', { response: { code: expect.any(String) } }]);
  expect(await outcome((good, bad) => identity.getEntitlements(account.id, 'QLM27PS5', good, bad))).toEqual([
    'success',
    { entitlements: expect.any(Array) },
  ]);
  // The founder year comes first, then this year's, each joined to the platform group: JW24PS5,
  // JW27PS5.
  expect(identity.getEntitlementParams('PS5')).toBe('groupName=JW24PS5&groupName=JW27PS5');
});

// The numbers are seconds from now. An expiry of exactly now (0) still counts as current, and -1
// as expired. An empty text reads as 0, which stands for unknown and counts as expired, so the
// last row fails without a request.
test.each([
  ['a current access token', 0, 0, 'success', []],
  ['an expired access token and a current refresh token', -1, 0, 'success', ['/connect/token']],
  ['two expired tokens', -1, -1, 'failure', []],
  ['tokens that tell no expiry', '', '', 'failure', []],
])('is signed in silently with %s', async (_, access, refresh, expected, sent) => {
  await signIn();
  requests = [];
  // Only the date stands still, so no second can pass between setting an expiry and checking it,
  // while real timers go on serving the requests.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() });
  const now = Math.floor(Date.now() / 1000);
  expireAt(StorageKey.ACCESS_EXPIRE, access === '' ? '' : now + Number(access));
  expireAt(StorageKey.REFRESH_EXPIRE, refresh === '' ? '' : now + Number(refresh));
  expect(await outcome((good, bad) => identity.isAuthenticated(good, bad))).toEqual([expected, undefined]);
  expect(requests).toEqual(sent);
});

test('replaces a refused token once', async () => {
  await signIn();
  // The stored expiry still looks good, so it is the platform's refusal that sets off the refresh.
  // The request is then built anew and so carries the new token.
  world.tokens.refuseAccess();
  expect(await requestCode()).toMatchObject(['success', { response: { code: expect.any(String) } }]);

  requests = [];
  // This fault stays, so the repeated request is refused too. That second answer goes straight to
  // the caller: three requests in all, and no further refresh.
  world.faults.add({ path: '/pids/me', status: 403 });
  expect(await outcome((good, bad) => identity.getUserInfo(good, bad))).toEqual(['failure', 'SERVER_ERROR']);
  expect(requests).toEqual(['/proxy/identity/pids/me', '/connect/token', '/proxy/identity/pids/me']);
});

// The second fault has a good status but no tokens. As its body is an object, it counts as the
// platform's own answer, hence as a refusal.
test.each([{ status: 500 }, { status: 200, body: '{"error":"invalid_grant"}' }])(
  'asks for a new login when nothing can replace a refused token (%o)',
  async (fault) => {
    // Nobody is signed in yet, so there is no refresh token to send, and the refusal is turned
    // into a 401.
    expect(await requestCode()).toMatchObject(['failure', { success: false, status: 401 }]);
    await signIn();
    const token = identity.getAccessToken();
    world.tokens.refuseAccess();
    world.faults.add({ path: '/connect/token', ...fault });
    expect(await requestCode()).toMatchObject(['failure', { status: 401 }]);
    expect(await outcome((good, bad) => identity.getUserInfo(good, bad))).toEqual(['failure', 'NEED_LOGIN_AGAIN']);
    // The same fault gives a different error here, because only `tokenRefresh` turns a server
    // error into a call for a new login. The failed exchange leaves the stored tokens as they
    // were.
    expect(await signIn()).toEqual(['failure', 'SERVER_ERROR']);
    expect(identity.getAccessToken()).toBe(token);
  },
);

// A lost answer and a page that is not an object say nothing about the refresh token. Both give
// status 0 in place of the 401 that would call for a login.
test.each([{ isLost: true }, { status: 200, body: '<html>Welcome to our hotspot</html>' }])(
  'wants no new login when only the answer is missing (%o)',
  async (fault) => {
    await signIn();
    world.tokens.refuseAccess();
    world.faults.add({ path: '/connect/token', times: 1, ...fault });
    expect(await requestCode()).toMatchObject(['failure', { status: 0 }]);
  },
);

const logOut = () => new Promise<void>((resolve) => identity.logout(resolve));

/**
 * An entry with an empty text still counts as stored; only null means that it is gone.
 */
const getStored = () => Object.values(StorageKey).filter((key) => plugins.protectedStorage?.getItem(key) !== null);

test('a logout clears the device even when the platform can’t be reached', async () => {
  await signIn();
  // The request fails, but `logout` clears the storage whatever the answer, including the mark
  // that `announceLogout` has set.
  world.faults.offline = true;
  identity.announceLogout();
  await logOut();
  expect(getStored()).toEqual([]);
});

test('tokens that come after a logout sign nobody in, and leave the next account its own', async () => {
  await signIn();
  // The delay hits only the first token request, which is the refresh; the sign-in of the next
  // account is answered at once.
  world.faults.add({ path: '/connect/token', delay: 50, times: 1 });
  // Not awaited here: the request notes `signOuts` as 0, and the logout raises it to 1 before the
  // answer comes. The numbers differ, so the late tokens are dropped.
  const refresh = new Promise((resolve) => identity.tokenRefresh(resolve));
  await logOut();
  await signIn('returning');
  const token = identity.getAccessToken();
  expect(await refresh).toBe('NEED_LOGIN_AGAIN');
  expect(identity.getAccessToken()).toBe(token);
});

test('the next start finishes a logout that was cut short, and no other', async () => {
  await signIn();
  identity.announceLogout();
  // A refresh stores new tokens but leaves the sign-out mark, so the next start must still clear
  // them.
  await new Promise((resolve) => identity.tokenRefresh(resolve));
  identity = new PARNIdentityManager();
  expect(identity.getAccessToken()).toBeNull();
  expect(getStored()).toEqual([]);

  // This time a full sign-in follows the announcement. `exchangeAccessToken` removes the mark, so
  // the start after it keeps the account.
  identity.announceLogout();
  // The new manager starts with empty hosts and needs this one for the token request.
  identity.setConnectHost(HOST);
  await signIn();
  identity = new PARNIdentityManager();
  expect(identity.getAccessToken()).not.toBeNull();
});

test('stores nothing where there is no protected storage', async () => {
  // With nowhere to write, storing the tokens fails, and the exchange reports that instead of
  // success.
  delete plugins.protectedStorage;
  expect(await signIn()).toEqual(['failure', 'BROWSER_DOES_NOT_SUPPORT']);
  expect(identity.getAccessToken()).toBeNull();
});

test('moves the sign-in of an earlier version into protected storage', () => {
  getStorage().setItem(StorageKey.ACCESS_TOKEN, 'token');
  getStorage().setItem(StorageKey.PID, '7');
  // Reading one key moves the others along, here the PID, and leaves an empty text in the old
  // place.
  expect(identity.getAccessToken()).toBe('token');
  expect(plugins.protectedStorage?.getItem(StorageKey.PID)).toBe('7');
  expect(getStorage().getItem(StorageKey.ACCESS_TOKEN)).toBe('');
});

test('tells the pages of a sign-in from others', () => {
  const ownPages = [`${HOST}/a`, 'https://age.example.com/', 'http://127.0.0.1/?code=1', ''];
  // Counts as an own page because the portal's host appears in its query; the match may be
  // anywhere in the address.
  ownPages.push('https://console.example.com/login?redirect=https://portal.example.com/code');
  const otherPages = ['https://help.example.com/', 'kvaro://voq'];
  expect([...ownPages, ...otherPages].filter((page) => identity.isExternalLink(page))).toEqual(otherPages);
  const page = 'https://portal.example.com/code';
  // The first two begin with the page and have no `code=`. The third has one, the fourth begins
  // elsewhere, and in the fifth the page appears a second time, so its last position is not 0.
  const addresses = [page, `${page}?error=1`, `${page}?code=1`, `https://a.b/?u=${page}`, `${page}?u=${page}`];
  expect(addresses.map((address) => identity.isErrorPattern(address, '/code', 'code'))).toEqual([
    true,
    true,
    false,
    false,
    false,
  ]);
});
