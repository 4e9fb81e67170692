/*
 * Tests the purchase service together with the running app against a simulated back end whose
 * answers can fail, be delayed or get lost. Setup signs a user in without the login screens, loads
 * the settings, collects the announced purchase outcomes and replaces the store plugin with a
 * mock. Most cases feed a transaction in through the app's purchase handler, then compare the
 * balance at the back end, the outcomes and the receipts still open. One case restarts the app
 * several times on the same world to follow a receipt across personas.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { resultOf } from '../../../test/backEnds.ts';
import { startApp, type StartedApp } from '../../../test/startApp.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { AuthenticationState } from '../../core/constants/AuthenticationState.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { QuarnError } from '../../core/constants/QuarnError.ts';
import { plugins } from '../../platform/plugins.ts';
import { services } from '../../registries.ts';
import { QVLoginController } from '../../signin/login/QVLoginController.ts';
import type { Club } from '../../../sandbox/world/state/Club.ts';
import { QuarnTransactionState, type MTXTransaction } from './MTXTransaction.ts';
import { QVQuarnMTXItemFactory } from './QVQuarnMTXItemFactory.ts';

let started: StartedApp;
let club: Club;
/**
 * What the app announced about purchases. It stays empty when a purchase is credited in the
 * ordinary way, so the cases use it to count failures.
 */
let outcomes: { success: boolean; error?: unknown }[];

beforeEach(async () => {
  started = await startApp('platforms');
  const { world, app } = started;
  await resultOf(services.Authentication.requestPersonas());
  const session = services.Authentication.getBrixSession();
  const { hostname, protocol } = services.Authentication.getBrixShard();
  // Signing in by hand: the session takes its id from the world and its host from the shard. It
  // must count as authenticated before the settings are requested below.
  Object.assign(session, { id: world.signIn('platforms').gameSession, hostname, protocol });
  session.state = AuthenticationState.AUTHENTICATED;
  // The back end's own record of the first persona's club. Its balances show what was really
  // credited, whatever the app believes.
  club = world.clubOf(world.account('platforms').personas[0]!.id);
  await resultOf(services.Configuration.requestSettingsData());
  outcomes = [];
  app.getDefaultDispatcher().addObserver(AppNotification.MTX_PURCHASE_NOTIF, outcomes, (_, __, outcome) => {
    outcomes.push(outcome);
  });
  plugins.quarn = { finalizeMTXPurchase: vi.fn(async () => {}) } as unknown as typeof plugins.quarn;
});

/**
 * Fills in just the fields that these cases need. Two calls with the same id stand for the same
 * purchase, since open receipts are kept by transaction id.
 */
const buy = (id: string, productId = 'kvaro.points.1050'): MTXTransaction =>
  ({
    id,
    state: QuarnTransactionState.PENDING_VERIFICATION,
    mtxItemType: 'CONSUMABLE',
    receipt: { orderId: id, productId },
  }) as unknown as MTXTransaction;

test('the back end credits a purchase once, however often it hears of it', async () => {
  const before = club.balances[GameCurrency.POINTS]!;
  // The back end handles the first request but its answer doesn't arrive, so the same purchase
  // reaches it more than once.
  started.world.faults.add({ path: '/store/transaction', isLost: true, times: 1 });
  for (const attempt of [1, 2]) {
    started.app.purchases.onTransaction(buy('order'));
    // Waiting for each attempt to be finalized keeps the second from starting while the first is
    // still under way.
    await vi.waitFor(() => expect(plugins.quarn!.finalizeMTXPurchase).toHaveBeenCalledTimes(attempt));
  }
  expect(plugins.quarn!.finalizeMTXPurchase).toHaveBeenLastCalledWith(true, 'order', 'CONSUMABLE');
  // Crediting both attempts would add 2100 here instead of 1050.
  expect(club.balances[GameCurrency.POINTS]).toBe(before + 1050);
  expect([services.MTX.hasUnverifiedTransactions(), outcomes]).toEqual([false, []]);
});

// The first two answers say nothing final about the receipt, so it stays open and blocks a new
// purchase. 460 counts as a refusal: the receipt is marked and no longer blocks, but it is kept.
test.each([
  [503, true],
  [403, true],
  [460, false],
])('after the answer %i a purchase is tried again later, and holds up the next one: %s', async (status, isInTheWay) => {
  started.world.faults.add({ path: '/store/transaction', status, times: 1 });
  started.app.purchases.onTransaction(buy('order'));
  await vi.waitFor(() => expect(outcomes).toEqual([{ success: false, error: { code: expect.any(Number) } }]));
  expect(plugins.quarn!.finalizeMTXPurchase).toHaveBeenCalledWith(false, 'order', 'CONSUMABLE');
  expect(services.MTX.hasUnverifiedTransactions()).toBe(isInTheWay);

  // The fault applied to one request only, so this attempt goes through, for the refused receipt
  // too, because `getFor` doesn't leave refused ones out.
  expect((await resultOf(services.MTX.verifyStoredTransactions())).data).toEqual({ verified: true });
  // The success above removed the receipt. With none left the service answers at once, with
  // neither success nor data.
  const nothingLeft = await resultOf(services.MTX.verifyStoredTransactions());
  expect([nothingLeft.success, nothingLeft.data]).toEqual([false, undefined]);
});

test('what is paid for comes once the balances are caught up with, and once', async () => {
  const before = club.balances[GameCurrency.POINTS]!;
  started.world.faults.add({ path: '/store/transaction', status: 503, times: 1 });
  started.app.purchases.onTransaction(buy('order'));
  await vi.waitFor(() => expect(outcomes).toHaveLength(1));
  // Two screens ask in direct succession. Together with the failed attempt that may make two
  // requests to the store; one more would mean that the receipt was handed in twice.
  for (let screens = 0; screens < 2; screens += 1) services.User.catchUpWithCurrencies();
  await vi.waitFor(() => expect(services.User.getUser()!.points.amount).toBe(before + 1050));
  expect(started.sent.filter((request) => request.includes('/store/transaction'))).toHaveLength(2);
});

test('who has paid gets the points at a later sign-in, though the page died before the receipt came', async () => {
  const [playstation, , pc] = started.world.account('platforms').personas.map(({ id }) => id);
  const { world } = started;
  const wallets = [playstation!, pc!].map((id) => world.clubOf(id).balances);
  // Reads the wallets anew at each call, so that the states before and after a step can be
  // compared.
  const points = () => wallets.map((balances) => balances[GameCurrency.POINTS]!);
  const [first, second] = points();
  const finalizeMTXPurchase = vi.fn(async () => {});
  // Starts the app afresh on the same world. The new service reads the buyer and the open receipts
  // back from protected storage; the plugin and the selected persona have to be set again.
  const restart = async (persona: number): Promise<void> => {
    started = await startApp('platforms', world);
    plugins.quarn = { setupMTX: async () => {}, startMTXPurchase: async () => {}, finalizeMTXPurchase } as never;
    services.User.getUser()!.selectedPersona = persona;
  };
  const signIn = async (): Promise<void> => {
    const controller = new QVLoginController();
    started.app.setLoginController(controller);
    controller.login();
    await vi.waitFor(() => expect(started.shown).toEqual(['showGameView']));
    // Waits for the crediting to end. If sign-in has already started it, the running promise is
    // shared and nothing is handed in twice.
    await services.MTX.creditOpenPurchases();
  };

  await restart(pc!);
  await signIn();
  // Stores the PC persona as the buyer before any money is paid. The case goes on as if the app
  // had ended right after that, with no receipt seen.
  await resultOf(services.MTX.beginTransaction('kvaro.points.1050'));

  await restart(playstation!);
  started.app.purchases.onTransaction(buy('order')); // nobody is signed in yet
  // The stored buyer ties the receipt to the PC persona. As that one isn't signed in, verification
  // is turned down on the device and the purchase is finalized as unsuccessful.
  await vi.waitFor(() => expect(finalizeMTXPurchase).toHaveBeenCalledWith(false, 'order', 'CONSUMABLE'));
  await signIn();
  // The other persona's sign-in passes the receipt over, because it belongs to somebody else, so
  // neither wallet changes.
  expect(points()).toEqual([first, second]);

  await restart(pc!);
  // This fault has no limit on its number of uses, so it lasts until it is cleared. The receipt
  // has to survive a failed attempt by the right persona as well.
  world.faults.add({ path: '/store/transaction', status: 503 });
  await signIn();
  expect(points()).toEqual([first, second]);

  world.faults.clear();
  await restart(pc!);
  const toasts = vi.spyOn(services.Notification, 'queue');
  await signIn();
  expect(points()).toEqual([first, second! + 1050]);
  await vi.waitFor(() => expect(services.User.getUser()!.points.amount).toBe(second! + 1050));
  // Points that come this late are announced with a single toast.
  expect(toasts).toHaveBeenCalledOnce();
  expect(services.MTX.hasUnverifiedTransactions()).toBe(false);
});

test('no purchase is verified while the back end has that switched off', async () => {
  services.Configuration.setFeatureEnabled(QVServerSettingsRepository.KEY.COMMERCE_ENABLED, false);
  started.sent.length = 0;
  const { success, status, data } = await resultOf(services.MTX.verifyTransaction(buy('order')));
  // Status 480 is given by the service itself, as the empty list of requests shows. The receipt is
  // stored before the feature is checked, so the purchase stays open and can be handed in later.
  expect([success, status, data]).toEqual([false, 480, { verified: false }]);
  expect([started.sent, services.MTX.hasUnverifiedTransactions()]).toEqual([[], true]);
});

test('points that were bought outside the app are credited on demand', async () => {
  // The first claim takes all 500 points, so the second finds nothing, even though it brings a
  // code.
  club.unclaimedPoints = 500;
  expect((await resultOf(services.MTX.consumeEntitlements())).data).toEqual({ entitlementAwarded: true });
  expect((await resultOf(services.MTX.consumeEntitlements('code'))).data).toEqual({ entitlementAwarded: false });
});

test('points whose answer got lost are found in the balance', async () => {
  const claim = async () => {
    started.world.faults.add({ path: '/store/transaction', isLost: true, times: 1 });
    const { success, data } = await resultOf(services.MTX.consumeEntitlements());
    return [success, data?.entitlementAwarded];
  };
  // The service compares the balance before and after a claim, so the app has to know the true
  // balance first.
  await resultOf(services.User.requestMassInfo());
  club.unclaimedPoints = 500;
  // The claims run one after the other. The first sees the balance grow by 500 and counts as
  // awarded despite the lost answer; the second sees no growth and fails.
  expect([await claim(), await claim()]).toEqual([
    [true, true],
    [false, false],
  ]);
});

// Only unavailable billing stops the selling. A verification error goes unreported with the one
// message and is reported with another, so the code alone doesn't decide.
test.each([
  [QuarnError.QUARN_USER_CANCELED, '', true, 1],
  [QuarnError.QUARN_BILLING_NOT_AVAILABLE, '', false, 1],
  [QuarnError.QUARN_VERIFICATION_ERROR, 'QuellinServerError(-6)', true, 0],
  [QuarnError.QUARN_VERIFICATION_ERROR, 'another', true, 1],
])('error %i "%s" of the store: still selling %s, reported %i times', async (code, message, isSelling, reports) => {
  started.app.purchases.onError({ code, message });
  // One row expects no report at all, so there is nothing to wait for but a short time.
  await new Promise((resolve) => window.setTimeout(resolve, 5));
  expect([services.MTX.isQuarnMTXEnabled(), outcomes.length]).toEqual([isSelling, reports]);
});

test('a return from the web app is noticed once', () => {
  const flow = { onWebAppEntitlementCheck: vi.fn() };
  services.MTX.setWebAppMTXPending(flow);
  services.MTX.setWebAppMTXPending(flow);
  // Two registrations and two events could make four calls. The second registration cancels the
  // first, and the listener that is left serves one event.
  for (let i = 0; i < 2; i += 1) document.dispatchEvent(new Event('resume'));
  expect(flow.onWebAppEntitlementCheck).toHaveBeenCalledOnce();
});

test('a product shows its own title and the picture of its points', () => {
  // With this attribute set, the name in brackets is cut from the title, in the middle as well as
  // at the end. Once it is removed, a title with brackets stays whole.
  document.documentElement.setAttribute('platform', 'android');
  const entry = { id: 1, sku: 27, price: 1, currency: 'EUR' };
  const factory = new QVQuarnMTXItemFactory();
  const titles = ['500 (Kvaro) Points', '500 Points (Kvaro)'].map((title) =>
    factory.generateMTXItem({ ...entry, title }),
  );
  expect(titles.map(({ title }) => title)).toEqual(['500 Points', '500 Points']);
  document.documentElement.removeAttribute('platform');
  expect(factory.generateMTXItem({ ...entry, title: 'Points (500)' }).title).toBe('Points (500)');

  const product = factory.generateMTXItem(entry);
  // The values next to each other probe the edges: 70 gives 8 but 71 gives 0 again, and 499 still
  // gives 0 while 500 gives 1.
  const images = [0, 70, 71, 499, 500, 1050, 18500].map((points) => {
    product.points = points;
    return product.getLocalImageAssetId();
  });
  expect([product.sku, ...images]).toEqual(['27', 0, 8, 0, 0, 1, 2, 7]);
});
