/*
 * Drives the points screen from the outside: a tap on the buy button goes in, and the SKUs asked
 * of the phone's store, the toasts, the dialogs and the requests to the back end come out. The
 * plugin set up here only records a purchase and never reports on it, so a test plays the store's
 * part itself by sending the purchase notification through `notify`. The game, the toasts and the
 * plugin are made anew before each test, and `open` or the test itself must set `stack`, which the
 * clean-up takes down.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { KXConfigurationRepository } from '../../backend/configuration/KXConfigurationRepository.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { GamePlatform } from '../../core/constants/GameSku.ts';
import { QuarnError } from '../../core/constants/QuarnError.ts';
import { plugins, type QuarnPlugin } from '../../platform/plugins.ts';
import { factories, services } from '../../registries.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import type { MTXTransaction } from './MTXTransaction.ts';
import { QVStoreMTXViewController } from './QVStoreMTXViewController.ts';

const { APP_RESUME, MTX_CATALOG_REFRESH, MTX_PURCHASE_NOTIF } = AppNotification;
const VERIFY = 'PUT /qv/v4/game/jw27/store/transaction';
const catalogue = [{ id: 1, sku: 'kvaro.points.500', price: 4.99, currency: 'EUR', priceFormatted: '€4.99' }];

let game: OpenClub;
let stack: QVNavigationController;
let toasts: string[];
/** What the phone's store was asked for. */
let bought: string[];
let quarn: QuarnPlugin;

beforeEach(async () => {
  game = await openClub();
  document.body.className = 'phone';
  gPopupClickShield.init();
  toasts = hearToasts();
  // Texts come out as their key behind an asterisk, so the tests compare keys and don't depend on
  // a language.
  vi.spyOn(services.Localization, 'localize').mockImplementation((key, args = []) => [`*${key}`, ...args].join(' '));
  // The tile that leads to the web is shown to PC personas only.
  vi.spyOn(services.User.getUser()!.getSelectedPersona()!, 'platform', 'get').mockReturnValue(GamePlatform.PC);
  bought = [];
  quarn = {
    setupMTX: async () => {},
    // Resolves at once, which means that the store has taken up the purchase, not that it is
    // finished. The screen goes on refusing taps until a notification comes or its timer runs out.
    startMTXPurchase: async (sku) => void bought.push(sku),
    finalizeMTXPurchase: async () => {},
    registerPushNotifications: async () => {},
  };
  plugins.quarn = quarn;
  services.MTX.storeQuarnMTXItems(factories.QVQuarnMTXItem.generateMTXItemArray(catalogue));
});

afterEach(async () => {
  // Work still under way would otherwise meet a screen that has been taken down.
  await untilIdle();
  stack.dealloc();
  delete plugins.quarn;
});

const find = (selector: string) => document.querySelector<HTMLElement>(selector);
const isOpen = () => stack.getCurrentController() instanceof QVStoreMTXViewController;
/** The dispatcher delivers after the work at hand. */
const untilDelivered = () => new Promise((resolve) => window.setTimeout(resolve, 5));

async function notify(success: boolean, error?: object): Promise<void> {
  getDefaultDispatcher().notify(MTX_PURCHASE_NOTIF, game.app, { success, error });
  await untilDelivered();
}

/**
 * The buy button appears only when the packs are loaded, and a tap before that would be ignored,
 * so this waits for the button and then for the rest of the work.
 */
async function open(): Promise<void> {
  stack = openScreen(new QVStoreMTXViewController());
  await vi.waitFor(() => expect(find('.qv-quarn-mtx-details button')).not.toBeNull(), { interval: 5 });
  await untilIdle();
}

const buy = () => tap(find('.qv-quarn-mtx-details button')!);
const untilBought = (count: number) => vi.waitFor(() => expect(bought).toHaveLength(count), { interval: 5 });

// The second tap comes in the same turn as the first, the third after the store has taken up the
// purchase, and both are refused. A cancelled purchase frees the screen without a toast, so the
// fourth tap buys again.
test('sells one thing at a time', async () => {
  await open();
  buy();
  buy();
  await untilBought(1);
  buy();
  await notify(false, { code: QuarnError.QUARN_USER_CANCELED, message: 'Not now' });
  expect([bought, toasts]).toEqual([['kvaro.points.500'], []]);
  buy();
  await untilBought(2);
  await notify(true);
  expect(toasts).toEqual(['*mtx.notification.purchaseSuccess']);
});

test('a purchase of which the phone’s store never reports holds up the next for a minute', async () => {
  await open();
  // Switched on only after `open`, so that the screen loads by the real clock.
  vi.useFakeTimers();
  buy();
  await untilBought(1);
  vi.advanceTimersByTime(50_000);
  // At 50 s this tap is turned away before it can restart the timer. At 55 s there is still one
  // purchase, and the last 5 s complete the 60 s after which the next tap sells.
  buy();
  await vi.advanceTimersByTimeAsync(5000);
  expect(bought).toHaveLength(1);
  vi.advanceTimersByTime(5000);
  buy();
  await untilBought(2);
  vi.useRealTimers();
});

// The flag says both whether the screen stays open and whether the mobile store stays enabled, for
// the two go together. The codes 500 and 403 are the back end's: 403 counts as a refusal here
// because no purchase is waiting to be credited.
test.each([
  [QuarnError.UNKNOWN, 'mtx.error.basic', true],
  [QuarnError.QUARN_PLATFORM_ERROR, 'mtx.error.transactionCancelled', true],
  [QuarnError.QUARN_ITEM_UNAVAILABLE, 'mtx.error.itemUnavailable', true],
  [QuarnError.QUARN_TRANSACTION_OUTSTANDING, 'mtx.error.pendingTransaction', true],
  [QuarnError.QUARN_INVALID_SKU, 'mtx.error.disabled', false],
  [QuarnError.QUARN_ITEM_ALREADY_OWNED, 'mtx.error.firstParty', true],
  [500, 'mtx.error.generic', true],
  [403, 'mtx.error.refused', true],
])('error %i is told as "%s"; the screen stays: %s', async (code, text, stays) => {
  await open();
  await notify(false, { code });
  // Some errors are told in a toast and others in a dialog, so both are searched.
  const told = `${toasts.join(' ')} ${find('[aria-modal]')?.textContent}`;
  expect([told.includes(text), isOpen(), services.MTX.isQuarnMTXEnabled()]).toEqual([true, stays, stays]);
});

test('what was paid for is credited before anything new is sold', async () => {
  await open();
  const hold = (id: string) => {
    // The fault strikes once: the first verification fails and leaves the transaction open, while
    // the next attempt gets through.
    game.world.faults.add({ path: '/store/transaction', status: 500, times: 1 });
    const transaction = { id, receipt: { orderId: id, productId: 'kvaro.points.1050' } } as unknown as MTXTransaction;
    return new Promise((resolve) => services.MTX.verifyTransaction(transaction).observe(game, resolve));
  };
  await hold('first');
  await hold('second');
  // Drops the two failed attempts, so that the count below covers only what the tap sets off.
  game.sent.length = 0;
  buy();
  await vi.waitFor(() => expect(toasts).toEqual(['*mtx.notification.earlierPurchase']));
  expect(game.sent.filter((request) => request === VERIFY)).toHaveLength(2);
  await vi.waitFor(() => expect(services.User.getUser()!.points.amount).toBe(game.club.balances.POINTS));
  // The tap has only credited the two earlier purchases. Buying takes another one.
  expect(bought).toEqual([]);
  await untilIdle();
  buy();
  await untilBought(1);
  await notify(true);
  await hold('third');
  game.world.faults.add({ path: '/store/transaction', status: 500, times: 1 });
  buy();
  await vi.waitFor(() => expect(toasts.at(-1)).toBe('*mtx.error.notCredited'));
  // A failed credit sells nothing and yet neither closes the screen nor disables the store, so the
  // user can try again.
  expect([bought.length, isOpen(), services.MTX.isQuarnMTXEnabled()]).toEqual([1, true, true]);
  await untilIdle();
  await notify(false, { code: 403 });
  expect(find('[aria-modal]')?.textContent).toContain('*mtx.error.generic'); // it is still to come
});

// Two refresh notifications lead to one request, because the screen stops listening at the first.
// When the set-up fails on a later return, the screen closes.
test('back in the app, the phone’s store is set up again and its catalogue loaded once', async () => {
  await open();
  // `plugins.quarn` is this same object, so the screen calls the spy.
  const setUp = vi.spyOn(quarn, 'setupMTX');
  getDefaultDispatcher().notify(APP_RESUME, game.app);
  await vi.waitFor(() => expect(setUp).toHaveBeenCalledOnce());
  game.sent.length = 0;
  for (let times = 0; times < 2; times += 1) getDefaultDispatcher().notify(MTX_CATALOG_REFRESH, game.app);
  await untilDelivered();
  await untilIdle();
  expect(game.sent.filter((request) => request.includes('/store/purchaseGroup/'))).toHaveLength(1);
  setUp.mockRejectedValue(new Error('No billing'));
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  getDefaultDispatcher().notify(APP_RESUME, game.app);
  await vi.waitFor(() => expect(isOpen()).toBe(false));
});

test('closes at once while the phone’s store sells nothing', async () => {
  services.MTX.disableQuarnMTX();
  stack = openScreen(new QVStoreMTXViewController());
  await vi.waitFor(() => expect(isOpen()).toBe(false));
});

test.each([true, false])('leads to the web when the configuration says so: %s', async (isOffered) => {
  const key = KXConfigurationRepository.KEY_MTX_WEBSTORE_REDIRECT_TILE_ENABLED;
  game.app.getConfigRepository().setDataObject({ [key]: isOffered });
  await open();
  expect(find('.web-redirect-tile')!.checkVisibility()).toBe(isOffered);
});
