/*
 * Runs the purchase flow inside an opened club and checks where it leads for different platforms,
 * countries, access levels and spending limits. The real screens are replaced by empty classes,
 * whose names land in a shared list together with opened addresses and the content of the limit
 * popup. A second shared variable holds the function that ends the latest dialog. Each case
 * changes the user or the club first, launches the flow and then compares the list, the calls of
 * the callback or the requests that were sent.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts } from '../../../test/openScreen.ts';
import { PlayerHealthStatId } from '../../backend/wire/playStats.ts';
import { TradeAccessLevel } from '../../backend/wire/personas.ts';
import { GamePlatform } from '../../core/constants/GameSku.ts';
import { plugins } from '../../platform/plugins.ts';
import { controllers, repositories, services } from '../../registries.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { gClickShield } from '../../ui/layers/shields.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { BasePopupViewController } from '../../ui/popups/BasePopupViewController.ts';

let app: OpenClub;
/** The screens, dialogs and pages that came up, by name. */
let shown: string[];
/** Ends the dialog or popup that came up last. */
let end: (answer?: string) => void;

/**
 * Records what the flow brings up instead of showing it. Dialogs also set `end`, since the flow
 * waits for their exit; a pushed screen has no such step.
 */
const stack = {
  pushViewController: (screen: KXViewController) => shown.push(screen.className),
  presentViewController: (dialog: BasePopupViewController) => {
    shown.push(dialog.className);
    end = () => dialog.closePopup();
  },
} as unknown as QVNavigationController;

/**
 * The limit popup makes itself known through its content and not through its class name, so that a
 * case can check the figure as well.
 */
class LimitView extends KXView {
  setContentByType(id: string, limit: number): void {
    shown.push(`${id} ${limit}`);
  }
}

beforeEach(async () => {
  app = await openClub();
  shown = [];
  // The flow takes these classes from the registry at the moment it needs them, so replacing them
  // works although the app is already running.
  Object.assign(controllers, {
    QVStoreMTXViewController: class MobileStore extends KXViewController {},
    QVPlayerHealthViewController: class Limits extends KXViewController {},
    QVJWPointsPurchaseViewController: class ConsoleStore extends BasePopupViewController {},
    QVPlayerHealthLimitPopupViewController: class Limit extends BasePopupViewController<LimitView, string> {
      protected override _getViewInstanceFromData(): LimitView {
        // Set when the popup builds its view. Calling `end()` without an answer stands for a popup
        // that closes with no button chosen.
        end = (answer) => this.onExit.notify(answer);
        return new LimitView();
      }
    },
  });
  plugins.inAppBrowser = { open: (url: string) => shown.push(url) } as unknown as typeof plugins.inAppBrowser;
});

const onDone = vi.fn();

/** Starts the flow and waits until it has come to something. */
async function launch(): Promise<void> {
  // The mock is shared by all cases, so its calls have to be forgotten before each launch.
  onDone.mockReset();
  // The shield must be up as soon as this call returns: the flow runs synchronously until its
  // first await, and the shield is shown before that.
  app.app.getPurchaseFlowController().launchPurchaseFlow(stack, onDone);
  expect(gClickShield.isShowing()).toBe(true);
  // Toasts and queued popups change neither of the two counts, so cases that expect those call the
  // flow directly; here the wait would run out.
  await vi.waitFor(() => expect(shown.length + onDone.mock.calls.length).toBeGreaterThan(0));
  expect(gClickShield.isShowing()).toBe(false);
}

const playOn = (platform: GamePlatform) =>
  vi.spyOn(services.User.getUser()!.getSelectedPersona()!, 'platform', 'get').mockReturnValue(platform);

/** Waits for a popup of the queue and presses one of its buttons. */
async function press(title: string, selector: string): Promise<void> {
  // Localized texts appear in these tests as their key with an asterisk in front.
  await vi.waitFor(() => expect(document.body.textContent).toContain(`*${title}`));
  tap(document.querySelector(`[aria-modal] ${selector}`)!);
}

test.each([
  [GamePlatform.PC, 'US', 'MobileStore'],
  [GamePlatform.PSN, 'GB', 'ConsoleStore'],
])('a %s player from %s buys in the %s', async (platform, country, screen) => {
  playOn(platform);
  Object.assign(services.User.getUser()!, { country });
  await launch();
  expect([shown, onDone.mock.calls]).toEqual([[screen], []]);
});

test('after the console’s store the caller hears once the settings are fresh', async () => {
  // With platform and country left as they are, the club's user ends up at the console's store.
  await launch();
  // Launching has just fetched the settings. Unless they count as expired, closing the dialog
  // would have no reason to send the request that is expected below.
  vi.spyOn(repositories.ServerSettings, 'isCacheExpired').mockReturnValue(true);
  app.sent.length = 0;
  end();
  await vi.waitFor(() => expect(onDone).toHaveBeenCalledOnce());
  expect(app.sent).toEqual(['GET /qv/game/jw27/settings']);
});

test('a console player from another country buys on the web, and the balance is fetched on return, once', async () => {
  Object.assign(services.User.getUser()!, { country: 'US' });
  const REDIRECT = 'popup.jwpoints.webapp.redirect.title';
  const flow = app.app.getPurchaseFlowController();
  flow.launchPurchaseFlow(stack);
  // The first round declines the redirect. No wait for a return may be registered then, so the
  // resume event that follows has to send nothing.
  await press(REDIRECT, '.text');
  await vi.waitFor(() => expect(document.querySelector('[aria-modal]')).toBeNull());
  app.sent.length = 0;
  document.dispatchEvent(new Event('resume'));
  expect([app.sent, shown]).toEqual([[], []]);

  flow.redirectToWebApp();
  await press(REDIRECT, '.primary');
  await vi.waitFor(() => expect(shown).toEqual([`${location.origin}/p/webapp/?mtx_redirect=true`]));
  // Changes the balance at the back end alone, so that the app can learn of it only by asking.
  app.club.balances.POINTS! += 500;
  // Two resume events have to lead to one request, because the listener is registered for a single
  // event.
  for (let times = 0; times < 2; times += 1) document.dispatchEvent(new Event('resume'));
  await vi.waitFor(() => expect(services.User.getUser()!.points.amount).toBe(app.club.balances.POINTS));
  expect(app.sent).toEqual(['GET /qv/game/jw27/user/credits']);
});

test('who may not buy points hears nothing but gets the caller told', async () => {
  Object.assign(services.User.getUser()!, { country: 'IT' });
  await launch();
  expect([shown, onDone.mock.calls.length]).toEqual([[], 1]);
});

test('without access to the market no points are sold', async () => {
  // This level brings a popup that explains what is needed, whereas a banned user gets just a
  // toast. Neither opens a shop.
  services.User.getUser()!.tradeAccess = TradeAccessLevel.CONSOLE_ONLY;
  app.app.getPurchaseFlowController().launchPurchaseFlow(stack);
  await press('popup.error.title.needtradeaccesstobuypoints', 'button');
  expect(shown).toEqual([]);

  const toasts = hearToasts();
  services.User.getUser()!.tradeAccess = TradeAccessLevel.BANNED;
  app.app.getPurchaseFlowController().launchPurchaseFlow(stack);
  await vi.waitFor(() => expect(toasts).toEqual(['*mtx.error.notAvailable']));
});

test('the app stays covered until it is known whether the user’s own limit is reached', async () => {
  services.PlayerHealth.reset(); // it has read the statistics at sign-in
  app.world.faults.add({ path: '/playStats', delay: 50 });
  const launched = launch();
  // The answer is held back for 50 ms. Polling each millisecond catches the time in between, which
  // the default interval of `vi.waitFor`, itself 50 ms, could miss.
  await vi.waitFor(() => expect(app.sent).toContain('GET /qv/game/jw27/playStats'), { interval: 1 });
  expect([gClickShield.isShowing(), shown]).toEqual([true, []]);
  await launched;
});

// Each row gives the answer to the popup, what comes up next, and whether the limit is checked
// again next time. Ignoring the limit leads on to the shop and suspends the check; the other two
// answers end the purchase and leave the check in force.
test.each([
  ['IGNORE_TAPPED', ['ConsoleStore'], false],
  ['REVIEW_TAPPED', ['Limits'], true],
  [undefined, [], true],
])(
  'at the user’s own limit the answer %s leads to %j, and the next time is checked: %s',
  async (answer, next, checks) => {
    // A current value of 50 against a limit of 50 shows that reaching the limit is enough; it need
    // not be exceeded.
    app.club.playStats[PlayerHealthStatId.POINTS_PURCHASED] = { current: 50, previous: 0, total: 1, limit: 50 };
    services.PlayerHealth.reset(); // it has read the statistics at sign-in
    await launch();
    expect(shown).toEqual(['pointsPurchased 50']);
    end(answer);
    // In the last row nothing comes up, so there is no event to wait for and a short pause has to
    // do.
    await new Promise((resolve) => window.setTimeout(resolve, 10));
    expect(shown.slice(1)).toEqual(next);
    expect(services.PlayerHealth.isIgnoreLimitPeriodExpired(PlayerHealthStatId.POINTS_PURCHASED)).toBe(checks);
  },
);
