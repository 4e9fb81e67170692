import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { GamePlatform } from '../../core/constants/GameSku.ts';
import { services } from '../../registries.ts';
import { JWStoreWebController } from './JWStoreWebController.ts';

type Options = Parameters<NonNullable<typeof JWWebstore>['restart']>[0];

/** A checkout script that notes what it is asked. */
const script = `data:text/javascript,${encodeURIComponent(`{
  const calls = [];
  const note = (name) => (options) => calls.push([name, options]);
  window.JWWebstore = { calls, initialize: note('initialize'), open: note('open'), restart: note('restart') };
}`)}`;

let app: OpenClub;
let checkout: JWStoreWebController;
let toasts: string[];

const getCalls = () => (globalThis.JWWebstore as unknown as { calls: [name: string, options: Options][] }).calls;
/**
 * Takes the latest call that carried options, since each restart hands over new handlers; `open`
 * passes none and is skipped.
 */
const getHandlers = () => getCalls().findLast(([, options]) => options)![1].eventHandlers;

beforeEach(async () => {
  app = await openClub();
  toasts = [];
  vi.spyOn(services.Notification, 'queue').mockImplementation((...queued) => {
    for (const toast of queued) toasts.push(String((toast as readonly unknown[])[0]));
  });
  checkout = new JWStoreWebController('https://shop.example', 'en-US', script);
  checkout.init();
  // The script loads asynchronously, and before that there are no recorded handlers to call.
  await vi.waitFor(() => expect(JWStoreWebController.isStoreLoaded).toBe(true));
});

afterEach(() => {
  checkout.dealloc();
  JWStoreWebController.isStoreLoaded = false;
  globalThis.JWWebstore = undefined;
});

test('tries again ever more slowly while the checkout does not open', () => {
  vi.useFakeTimers();
  // Measures in seconds, on the fake clock, how long each failed opening waits for its restart.
  const waits = (count: number) =>
    Array.from({ length: count }, () => {
      const calls = getCalls().length;
      getHandlers().onOpenError();
      // The second error meets a pending timer and must not count as another attempt. If it did,
      // the delays would skip steps and run 1, 4, 16.
      getHandlers().onOpenError();
      const start = Date.now();
      while (getCalls().length === calls) vi.advanceTimersToNextTimer();
      return (Date.now() - start) / 1000;
    });
  // The sixth failure would have index 5, which is capped at 4, so the wait stays at 16.
  expect(waits(6)).toEqual([1, 2, 4, 8, 16, 16]);
  // A successful opening sets the attempts back to 0, so the waits begin at 1 again.
  getHandlers().onOpenSuccess();
  expect(waits(2)).toEqual([1, 2]);
  // Leaves a restart pending, which `dealloc` has to clear.
  getHandlers().onOpenError();
  checkout.dealloc();
  expect(vi.getTimerCount()).toBe(0);
});

test('the next controller takes the loaded script over', () => {
  const next = new JWStoreWebController('https://other.example', 'de-DE', script);
  next.init();
  // A single `initialize` shows that the second controller did not set the script up again but
  // restarted it with its own options.
  expect(getCalls().map(([name, options]) => [name, options.host, options.locale])).toEqual([
    ['initialize', 'https://shop.example', 'en-US'],
    ['restart', 'https://other.example', 'de-DE'],
  ]);
  next.dealloc();
});

test('what a PC player has bought is credited, or else blocks the spending of points', async () => {
  const user = services.User.getUser()!;
  vi.spyOn(user.getSelectedPersona()!, 'platform', 'get').mockReturnValue(GamePlatform.PC);
  // Fails just one request, so the first purchase is refused and the second goes through.
  app.world.faults.add({ path: '/store/transaction', status: 503, times: 1 });
  getHandlers().onPurchaseSuccess();
  await vi.waitFor(() => expect(toasts).toHaveLength(1));
  expect(user.hasUnrecoveredMIRVPointsTransaction).toBe(true);
  app.club.unclaimedPoints = 500;
  const points = user.points.amount;
  getHandlers().onPurchaseSuccess();
  await vi.waitFor(() => expect(user.points.amount).toBe(points + 500));
  expect([user.hasUnrecoveredMIRVPointsTransaction, toasts]).toEqual([
    false,
    ['*popup.error.mobile.invalidTransactionState', '*qpx.notification.pointsadded'],
  ]);
});
