/*
 * Takes the login controller through whole sign-ins, sign-outs and persona switches against a
 * simulated back end. `start` boots a new app with a new controller before each test, and the
 * tests change `started.world` to bring in faults, expired tokens or a captcha that nobody can
 * solve. `login` then runs the chain of steps and returns once `settle` finds it at rest.
 * Afterwards `started.shown` and `started.dialogs` tell what the user saw, and `started.sent`
 * which requests went out. A fault has to be added before the step that is to meet it.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { startApp, type StartedApp } from '../../../test/startApp.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { BrixErrorReason } from '../../backend/wire/errors.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { plugins } from '../../platform/plugins.ts';
import { repositories, services } from '../../registries.ts';
import { gClickShield } from '../../ui/layers/shields.ts';
import { QVLoginController } from './QVLoginController.ts';

const { META_DWEN_ENABLED } = QVServerSettingsRepository.KEY;
const GAME = '/qv/game/jw27';

let started: StartedApp;
let controller: QVLoginController;

/**
 * Replaces both the app and the controller, so a test that calls it again, for another account or
 * a second scenario, begins with nothing left of the first.
 */
async function start(accountKey?: string): Promise<void> {
  started = await startApp(accountKey);
  controller = new QVLoginController();
  started.app.setLoginController(controller);
}

/** Waits until the controller has nothing more to do. */
async function settle(): Promise<void> {
  // `login` and `logout` set `isRunning` before they return, so this can't pass too early. One
  // wait isn't enough, though: the controller clears the flag before it shows its last screen or
  // dialog, and the answer to a dialog may start the chain or a sign-out again.
  await vi.waitFor(() => expect(controller.isRunning).toBe(false), { interval: 1 });
  await new Promise((resolve) => setTimeout(resolve, 5)); // for what a closed dialog starts
  await vi.waitFor(() => expect(controller.isRunning).toBe(false), { interval: 1 });
  expect(gClickShield.isShowing()).toBe(false);
}

async function login(resume = false): Promise<void> {
  controller.login(resume);
  await settle();
}

/**
 * Entries begin with the method, as in `DELETE /qv/auth`. A bare path therefore counts the
 * requests of all methods, and a text such as `POST /qv/auth` narrows the count to one.
 */
const sentTo = (path: string) => started.sent.filter((request) => request.includes(path)).length;

beforeEach(() => start());

test('takes an account to the game view without asking anything twice', async () => {
  const reports = vi.spyOn(services.QOR, 'sendData');
  controller.login();
  // The second call has to be refused while the first is running; otherwise requests and reports
  // would appear twice below.
  controller.login();
  await settle();
  expect(started.shown).toEqual(['showGameView']);
  expect(started.dialogs).toEqual([]);
  const requests = started.sent.filter((request) => !request.includes('/connect/auth')); // two codes, one for each sign-in
  expect(requests).toEqual([...new Set(requests)]);
  // The request for the game's sign-in starts ahead of its turn, but its success is reported only
  // in its own step, which comes after the season's. Hence `dwen` before `brix`.
  expect(reports.mock.calls).toEqual([
    ['login', { type: 'dwen', status: 'success', userid: '210001' }],
    ['login', { type: 'brix', status: 'success', userid: '210001' }],
  ]);
  expect(services.User.getUser()!.coins.amount).toBe(started.world.clubOf(210001).coins);
  expect(services.User.getUser()!.getSelectedPersona()).toMatchObject({ isClubOwner: true, clubOwnerYear: 2 });
  expect(repositories.Chemistry.version).toBe(1);
  expect(services.PlayerHealth.isTrackingEnabled()).toBe(true);
  // The chain asks for these definitions when it shows the game view and doesn't wait for them, so
  // they may still be on their way when `settle` returns.
  await vi.waitFor(() => expect(services.EventToken.areDefinitionsLoaded()).toBe(true), { interval: 1 });
});

test('goes on without the season when its back end is down', async () => {
  started.world.faults.add({ path: '/jw/auth', status: 503 });
  await login();
  expect(started.shown).toEqual(['showGameView']);
  // The flag has to be off at the very end: the settings that come with the mass information could
  // turn it on again, and the boot step switches it off once more after them.
  expect(services.Configuration.checkFeatureEnabled(META_DWEN_ENABLED)).toBe(false);
});

test.each([
  ['/chemistry/teamlinks', 'the reference data'],
  ['/usermassinfo', 'the mass information'],
])('a captcha that %s demands interrupts %s until it is solved', async (path) => {
  started.world.faults.add({ path, status: 458, times: 1 });
  await login();
  expect(started.shown).toEqual(['showCaptchaView']);
  await login(true);
  expect(started.shown).toEqual(['showCaptchaView', 'showGameView']);
  // Only the refused request goes out twice. `login(true)` takes the chain up at the interrupted
  // step, so the sign-in isn't repeated, nor is the data that had already arrived.
  expect([sentTo(path), sentTo('/squadData'), sentTo('/players.json'), sentTo('POST /qv/auth')]).toEqual([2, 1, 1, 1]);
});

test('has the back end decide when nobody can solve a captcha, but not for ever', async () => {
  const { world } = started;
  world.isCaptchaVendorUp = false;
  world.isCaptchaDemanded = true; // until it has received the empty token
  await login();
  expect(started.shown).toEqual(['showGameView']);

  // The controller counts the outages over its whole life, so the second scenario needs a new one
  // to begin at zero.
  await start();
  started.world.isCaptchaVendorUp = false;
  started.world.faults.add({ path: '/usermassinfo', status: 458 });
  await login();
  expect(started.shown).toEqual(['showLoginView']);
  // This fault has no `times` and never passes. The mass information is refused four times: after
  // refusals 1, 2 and 3 the back end is asked and the chain goes on, and at the fourth the count
  // exceeds the limit of 3, so the controller signs out without asking.
  expect(sentTo('/captcha/fun/validate')).toBe(3);
});

test.each([474, 468])('signed in on a console (%i): tries again as often as the user wants', async (status) => {
  started.world.faults.add({ path: '/qv/auth', status, times: 3 });
  await login();
  await login(true);
  await login(true);
  expect(started.shown).toEqual(Array(3).fill('showLoggedOnConsoleView'));
  await login(true);
  expect(started.shown.at(-1)).toBe('showGameView');
  // The chain stays at the game's sign-in: three refusals and one success make 4 requests, while
  // the earlier steps ran once. Each try needs a new request, which it gets because taking an
  // answer from a `HeadStart` also forgets it.
  expect([sentTo('/qv/auth'), sentTo('/jw/auth'), sentTo('/accountinfo')]).toEqual([4, 1, 1]);
});

test.each([
  ['a ban', 403, BrixErrorReason.BANNED, 'error.banneduser.header'],
  ['a region without the game', 403, BrixErrorReason.GEOIP_DENIED, 'popup.error.geoipblacklist.title'],
  ['too many accounts on the device', 490, '', 'popup.error.DID.LoginExceededHeader'],
  ['too many clubs from the device', 489, '', 'popup.error.DID.CreateExceededHeader'],
  ['a suspended device', 491, '', 'popup.error.DeviceSuspendedHeader'],
  ['unknown credentials', 401, '', 'popup.error.unauthorized.title'],
  ['an account that has to sign in anew', 401, '', 'popup.error.unauthorized.title', '/accountinfo'],
])('tells the user of %s and signs out', async (_, status, body, title, path = '/qv/auth') => {
  // Two of the rows share status 403 and differ only in the body. Rows without a body of their own
  // send `No`, so there the status has to be enough to find the right alert.
  started.world.faults.add({ path, status, body: body || 'No' });
  await login();
  expect(started.dialogs).toEqual([`*${title}`]);
  expect(started.shown).toEqual(['showLoginView']);
  expect(services.Identity.getRefreshToken()).toBeNull();
  expect(sentTo('DELETE')).toBe(0);
});

test('an outdated app leads to the store and back to the sign-in screen', async () => {
  // The store page fails to open on purpose: the controller has to catch that and still sign out,
  // since this version can't go on either way.
  const showStoreAppPage = vi.fn().mockRejectedValue(new Error('No store'));
  plugins.utilities = { showStoreAppPage } as unknown as typeof plugins.utilities;
  started.world.faults.add({ path: '/qv/auth', status: 403, body: BrixErrorReason.CLIENT_VERSION_EXPIRED });
  await login();
  expect(showStoreAppPage).toHaveBeenCalledWith('com.example.kvaro', false);
  expect(started.shown).toEqual(['showLoginView']);
});

test.each([
  ['newcomer', 'showGettingStartedView mirv', 'no_mirv_account'],
  ['expired', 'showGettingStartedView webstart-over', 'returning_user_expired'],
])('an account that can’t play yet is told so: %s', async (accountKey, screen, reason) => {
  await start(accountKey);
  const reports = vi.spyOn(services.QOR, 'sendData');
  await login();
  expect(started.shown).toEqual([screen]);
  // The status is 200 because the request itself succeeded; what the answer says about the account
  // ends the chain. It ends before either sign-in, so this is the only report.
  expect(reports.mock.calls).toEqual([
    ['login', { type: 'brix', status: 'error', status_code: '200', core_param: { reason } }],
  ]);
});

test.each([
  ['/loc/sarvel/', 404],
  ['/voqsarvitemraritytunables', 404],
  ['/usermassinfo', 460],
])('stops when %s fails', async (path, status) => {
  started.world.faults.add({ path, status });
  await login();
  // The faults are permanent and the dialogs here are answered with consent, so an offer to try
  // again would have brought up a second dialog. A single one means an alert that leads straight
  // to the sign-out.
  expect(started.dialogs).toEqual(['*popup.ostrelUnavailableTitle']);
  expect(started.shown).toEqual(['showLoginView']);
});

test('does without what only makes cards prettier', async () => {
  started.world.faults.add({ path: 'SarvCosmeticInfo', status: 404 });
  started.world.faults.add({ path: '/chemistry/profiles', status: 500 });
  started.world.faults.add({ path: '/playStats', status: 500 });
  started.world.faults.add({ path: '/entitlements', status: 500 });
  await login();
  expect(started.shown).toEqual(['showGameView']);
  // The failed request for entitlements switches these purchases off but doesn't hold up the
  // chain, which never waits for it.
  expect(services.MTX.isQuarnMTXEnabled()).toBe(false);
});

test('a returning player starts the year’s club, then goes on', async () => {
  await start('returning');
  await login();
  expect(started.shown).toEqual(['showOnboardingView']);
  expect(services.Onboarding.BRIX.getRewardsForLeague(1)?.getOrderedRewards()).toHaveLength(1);
  await login(true);
  expect(started.shown.at(-1)).toBe('showGameView');
  // Before the onboarding appears, the controller moves its current step on to the chemistry
  // profiles. `login(true)` therefore starts behind the reference data and doesn't load it again.
  expect(sentTo('/teamconfig.json')).toBe(1);
});

test('replaces tokens that have expired', async () => {
  started.world.tokens.refuseAccess();
  await login();
  expect(started.shown).toEqual(['showGameView']);

  started.world.clock.advance(5 * 3600);
  started.world.expireSessions();
  expect((await resultOf(services.User.requestCurrencies())).success).toBe(true);
  // One replacement happened during the sign-in, the other within the request for currencies,
  // whose caller notices nothing but success.
  expect(sentTo('/connect/token')).toBe(2);

  started.world.faults.add({ path: '/connect/token', status: 400 });
  started.world.clock.advance(5 * 3600);
  started.world.expireSessions();
  // Once the replacement itself is refused, the request can't be rescued and its caller gets the
  // 401.
  expect((await resultOf(services.User.requestCurrencies())).status).toBe(401);
});

test('without a good refresh token the account has to sign in again', async () => {
  started.world.tokens.refuseAccess();
  started.world.faults.add({ path: '/connect/token', status: 400 });
  await login();
  expect(started.shown).toEqual(['showLoginView']);
  expect(services.Identity.getAccessToken()).toBeNull();
});

// Each fault strikes once, so one question and one consent have to be enough. The hotspot's page
// arrives with status 200 and must not pass for an account without personas, which would lead to
// the getting-started screen.
test.each([
  ['/loc/sarvel/', { status: 503 }],
  ['/connect/auth', { status: 502 }],
  ['/accountinfo', { status: 500 }],
  ['/accountinfo', { status: 200, body: '<html>Welcome to our hotspot</html>' }],
  ['/jw/auth', { isLost: true }],
  ['/qv/auth', { isLost: true }],
  ['/qv/auth', { status: 429 }],
  ['/teamconfig.json', { status: 503 }],
  ['/usermassinfo', { status: 500 }],
])('takes the sign-in up again where %s has failed with %o', async (path, fault) => {
  if (path === '/jw/auth') vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false); // else it does without the season
  started.world.faults.add({ path, ...fault, times: 1 });
  await login();
  await vi.waitFor(() => expect(started.shown).toEqual(['showGameView']), { interval: 1 });
  expect(started.dialogs).toEqual(['*popup.ostrelUnavailableTitle']);
  // The season has to survive in each row. For `/jw/auth` this means that a failure without a
  // connection leads to the question, not to a game without the season.
  expect(services.Configuration.checkFeatureEnabled(META_DWEN_ENABLED)).toBe(true);
  expect(sentTo('/players.json')).toBe(1);
});

// With a connection, a lost answer is asked for once more inside the same step if it failed within
// 5000 ms, so the user sees no dialog. A 503, as in the test further up, is an answer and isn't
// repeated.
test('one lost answer doesn’t cost the season', async () => {
  started.world.faults.add({ path: '/jw/auth', isLost: true, times: 1 });
  await login();
  expect([started.shown, started.dialogs]).toEqual([['showGameView'], []]);
  expect(services.Configuration.checkFeatureEnabled(META_DWEN_ENABLED)).toBe(true);
});

test('signs out who doesn’t want to try again', async () => {
  // Answers the question whether to try again with its second choice, which signs out.
  vi.spyOn(plugins.dialogs, 'confirm').mockResolvedValue(2);
  // Limited to `POST` because a sign-out uses the same path with `DELETE`, which the fault
  // shouldn't touch.
  started.world.faults.add({ path: '/qv/auth', method: 'POST', status: 503 });
  await login();
  expect(started.shown).toEqual(['showLoginView']);
  expect(services.Identity.getRefreshToken()).toBeNull();
});

test('a sign-out saves what is unsaved and forgets the user', async () => {
  await login();
  const reports = vi.spyOn(services.QOR, 'sendData');
  services.PlayerHealth.trackTimeSpent(60);
  const { stadium } = (await resultOf(services.MyStadium.getStadium())).data!;
  stadium!.setSlot(1, 1);
  // Empties the list in place, so that the comparison below sees the requests of the sign-out
  // alone.
  started.sent.length = 0;
  controller.logout();
  controller.logout();
  await settle();

  // The order counts: the unsaved play time and stadium go out while the session still exists,
  // then the game's session ends, then the account's. Each appears once because the second
  // `logout` is refused.
  expect(started.sent).toEqual([
    `PUT ${GAME}/playStats`,
    `POST ${GAME}/stadium`,
    'DELETE /qv/auth',
    'GET /connect/logout',
  ]);
  expect(reports.mock.calls).toEqual([['logout', { custom: expect.anything(), end_reason: 'normal', type: 'brix' }]]);
  expect(started.shown.at(-1)).toBe('showLoginView');

  const { Item, Rarity, Squad, TeamConfig } = repositories;
  expect([Item.getUnassignedItems(), Rarity.values(), Squad.getFormations(), TeamConfig.getTeams()]).toEqual(
    Array(4).fill([]),
  );
  expect(services.User.getUser()).toBeUndefined();
  expect(services.Authentication.getBrixSession()).toMatchObject({ id: '', state: 0, user: undefined });
  expect(services.UserSettings.getUserKey()).toBe('');
  expect(services.EventToken.getBalance('EVENT_TOKEN_1')).toBe(0);
  expect(services.PlayerHealth.isEnabledByUser()).toBe(false);
  expect(services.Identity.getRefreshToken()).toBeNull();
});

test('goes on with another persona', async () => {
  await start('platforms');
  await login();
  const user = services.User.getUser()!;
  const persona = user.personas.find(({ isXbox }) => isXbox)!;
  const { stadium } = (await resultOf(services.MyStadium.getStadium())).data!;
  stadium!.setSlot(1, 1);
  // The stadium's change can't be saved. The switch has to go on regardless, with a single toast
  // to show for it.
  started.world.faults.add({ path: '/stadium', status: 500 });
  const toasts = vi.spyOn(services.Notification, 'queue');
  started.sent.length = 0;
  controller.switchPersona(persona);
  await vi.waitFor(() => expect(controller.isRunning).toBe(true), { interval: 1 });
  await settle();
  expect(toasts).toHaveBeenCalledOnce();
  expect(user.getSelectedPersona()).toBe(persona);
  expect(started.shown).toEqual(['showGameView', 'showGameView']);
  expect(user.coins.amount).toBe(started.world.clubOf(persona.id).coins);
  // The switch enters the chain at the season's sign-in, so the personas aren't requested again.
  // The players stay loaded from the first persona, whereas the team configuration is fetched anew
  // for the second.
  expect([sentTo('/accountinfo'), sentTo('/jw/auth'), sentTo('/players.json'), sentTo('/teamconfig.json')]).toEqual([
    0, 1, 0, 1,
  ]);
});

test('has points credited to a PC persona that were bought elsewhere', async () => {
  await start('platforms');
  // Chosen before the sign-in, so that the whole chain, purchases included, runs for this persona.
  services.User.getUser()!.selectedPersona = 210006;
  const setupMTX = vi.fn().mockResolvedValue(undefined);
  plugins.quarn = { setupMTX } as unknown as typeof plugins.quarn;
  const club = started.world.clubOf(210006);
  club.unclaimedPoints = 500;
  await login();
  expect(setupMTX).toHaveBeenCalledOnce();
  // The boot step waits for the purchases to be settled, so by the time the game view is shown the
  // 500 unclaimed points have gone down to 0.
  expect([services.User.getUser()!.hasUnrecoveredMIRVPointsTransaction, club.unclaimedPoints]).toEqual([false, 0]);
});
