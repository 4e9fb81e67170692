/*
 * Plays the purchase dialog as a user would, against a simulated back end: presses buttons, reads
 * the texts and waits until the dialog is released. Localization is replaced so that each key
 * shows as itself behind a star, which lets the tests look for keys instead of wording. The in-app
 * browser only records addresses; the helpers visit the pages and send the sign-in back as a deep
 * link. How a purchase ended is read from the toasts, the calls of onExit and the dialog's
 * dealloc.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import configuration from '../../../../config/config.json';
import texts from '../../../../loc/en-US/points.json';
import { openClub, type OpenClub } from '../../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../../test/openScreen.ts';
import { findButton, press } from '../../../../test/showDetails.ts';
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { GamePlatform } from '../../../core/constants/GameSku.ts';
import { plugins } from '../../../platform/plugins.ts';
import { services } from '../../../registries.ts';
import { KXViewController } from '../../../ui/base/KXViewController.ts';
import type { QVNavigationController } from '../../../ui/navigation/QVNavigationController.ts';
import { PointsPurchaseViewState } from './PointsPurchaseViewState.ts';
import { QVJWPointsPurchaseView } from './QVJWPointsPurchaseView.ts';
import { QVJWPointsPurchaseViewController } from './QVJWPointsPurchaseViewController.ts';

const SIGN_IN = 'qpx.button.authenticate.sonystore';
const TO_STORE = 'qpx.button.sonystore';
const CANCEL = 'qpx.button.cancel';
const FINISH = 'qpx.button.finish';
const { MTX_ENABLED } = QVServerSettingsRepository.KEY;

let game: OpenClub;
let stack: QVNavigationController;
let dialog: QVJWPointsPurchaseViewController;
let toasts: string[];
let opened: URL[];
/**
 * Shared by all tests, so beforeEach has to reset it for the counts to hold.
 */
const onExit = vi.fn();

beforeEach(async () => {
  game = await openClub();
  game.app.getConfigRepository().setDataObject(configuration);
  toasts = hearToasts();
  vi.spyOn(services.Localization, 'localize').mockImplementation((key) => `*${key}`);
  opened = [];
  plugins.inAppBrowser = { open: (url: string) => opened.push(new URL(url)) } as unknown as typeof plugins.inAppBrowser;
  onExit.mockReset();
});

afterEach(async () => {
  // Waits first, so that work still under way does not run into a stack that is already released.
  await untilIdle();
  stack?.dealloc();
});

function open(): void {
  const below = new KXViewController();
  stack = openScreen(below);
  dialog = new QVJWPointsPurchaseViewController();
  dialog.init();
  // Observer and spy are in place before the dialog is presented, because it may close at once, as
  // it does with points switched off. The spy still runs the real dealloc.
  dialog.onExit.observe(dialog, onExit);
  vi.spyOn(dialog, 'dealloc');
  below.presentViewController(dialog);
}

/**
 * Undefined as soon as the view has left the document, which one test uses to see that the dialog
 * is off the screen.
 */
const getText = () => document.querySelector('.qv-jw-points-purchase-view')?.textContent;
const untilText = (key: string) => vi.waitFor(() => expect(getText()).toContain(`*${key}`), { interval: 5 });
const untilReleased = () => vi.waitFor(() => expect(dialog.dealloc).toHaveBeenCalledOnce(), { interval: 5 });
const visit = (address: string) => game.world.handle(new Request(new URL(address, location.origin)));

/** Signs in as the player at that place. */
async function signIn(place = 0): Promise<void> {
  press(SIGN_IN);
  const page = await visit(opened.at(-1)!.searchParams.get('auth_uri')!);
  const links = new DOMParser().parseFromString(await page.text(), 'text/html').querySelectorAll('a');
  const { headers } = await visit(links[place]!.getAttribute('href')!);
  // The query of the redirect is passed on whole, as the link would carry it, and not just the
  // code.
  services.URL.process(`kvaro://voq/auth-callback?${new URL(headers.get('Location')!).searchParams}`);
}

async function goToStore(): Promise<void> {
  await signIn();
  await untilText('qpx.message.psn.proceedtostore');
  press(TO_STORE);
}

test('a purchase is credited when the user says that it is done', async () => {
  open();
  const before = game.club.balances.POINTS!;
  await goToStore();
  // At the store neither cancel nor the store button is offered; finish is the way on.
  expect([findButton(CANCEL), findButton(TO_STORE)]).toEqual([undefined, undefined]);
  // Buys on the store's own page, of which the dialog learns nothing by itself; it is FINISH that
  // has it look for the points.
  await visit(`${opened.at(-1)!.pathname}?buy=kvaro.points.1050`);
  press(FINISH);
  await untilReleased();
  expect([toasts, game.club.balances.POINTS]).toEqual([['*qpx.notification.pointsadded'], before + 1050]);
  expect(onExit).toHaveBeenCalledOnce();
});

test('with nothing bought it closes without a word, and checks nothing for who was not at the store', async () => {
  open();
  await goToStore();
  press(FINISH);
  await untilReleased();
  open();
  // Forgets the requests of the first round, whose visit to the store did lead to a check, so that
  // only the cancelled round is counted.
  game.sent.length = 0;
  press(CANCEL);
  await untilReleased();
  expect([toasts, game.sent.filter((request) => request.endsWith('/store/transaction'))]).toEqual([[], []]);
});

test('closed on the way, it lives until it is known what was bought', async () => {
  vi.spyOn(services.MTX, 'isEntitlementRecoveryEnabled').mockReturnValue(true);
  // The pause before the next attempt leaves time to see the state in between: the view is gone,
  // the dialog not yet released.
  vi.spyOn(services.MTX, 'getEntitlementRecoveryDelay').mockReturnValue(400);
  open();
  await goToStore();
  await visit(`${opened.at(-1)!.pathname}?buy=kvaro.points.1050`);
  // Only the first check fails, so the points arrive with the one that recovery makes afterwards.
  game.world.faults.add({ path: '/store/transaction', status: 500, times: 1 });
  dialog.onBackButton();
  await vi.waitFor(() => expect(getText()).toBeUndefined());
  // Released now, the dialog could no longer tell how the purchase ended; toast and onExit are
  // still to come.
  expect(dialog.dealloc).not.toHaveBeenCalled();
  await untilReleased();
  expect([toasts, onExit.mock.calls.length]).toEqual([['*qpx.notification.pointsadded'], 1]);
});

test('tells when the points could not be credited', async () => {
  // Without recovery the failed check is final, and the user is told by a toast.
  vi.spyOn(services.MTX, 'isEntitlementRecoveryEnabled').mockReturnValue(false);
  open();
  await goToStore();
  game.world.faults.add({ path: '/store/transaction', status: 500 });
  press(FINISH);
  await untilReleased();
  expect(toasts).toEqual(['*qpx.notification.cannotgetpoints']);
});

test('a refused sign-in can be tried again; someone else’s account ends the purchase', async () => {
  open();
  press(SIGN_IN);
  services.URL.process('kvaro://voq/auth-callback?error=access_denied');
  expect(getText()).toContain('*qpx.warning.authfailure');
  // The step with the warning still has its sign-in button, so the same button can be pressed
  // again. Place 1 is another player's account.
  await signIn(1);
  await untilText('qpx.message.psn.accountmismatch');
  // No button leads on to the sign-in or the store any more, but cancel must stay usable or the
  // user could not leave.
  expect([findButton(SIGN_IN), findButton(TO_STORE), findButton(CANCEL)?.disabled]).toEqual([
    undefined,
    undefined,
    false,
  ]);
  press(CANCEL);
  await untilReleased();
});

test('closes at once when points have been switched off', async () => {
  // Set before the dialog opens, as this is about a purchase that never gets to its first step.
  services.Configuration.setFeatureEnabled(MTX_ENABLED, false);
  open();
  await untilReleased();
  expect([toasts, onExit.mock.calls.length]).toEqual([['*mtx.error.disabled'], 1]);
});

test.each([GamePlatform.PSN, GamePlatform.XBL])('each step has its texts for %s', (platform) => {
  const localize = vi.mocked(services.Localization.localize);
  const view = new QVJWPointsPurchaseView({ localization: services.Localization, platform });
  view.init();
  // Going through all states makes the mock record each key that the view asks for, those of the
  // title and buttons included, so a step added later is covered without a change here.
  for (const state of Object.values(PointsPurchaseViewState)) view.setFlowState(state);
  // Allowed to be absent from the points texts; any other key that is not found there fails the
  // test.
  const others = ['qpx.message.unknownerror'];
  const missing = localize.mock.calls.map(([key]) => key).filter((key) => !(key in texts) && !others.includes(key));
  expect(missing).toEqual([]);
  view.dealloc();
});
