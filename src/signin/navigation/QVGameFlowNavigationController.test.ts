/*
 * Drives the game's navigation stack through the document: a test presents a stack under a fresh
 * root, changes balances, tokens or the club, lets the faked timers run, and reads what the bar
 * then shows. The setup replaces a few services and turns event tokens on, so a test that wants
 * them off has to say so before it opens its stack. Balances and tokens count only while their
 * element is visible. The last test returns to real timers, because it has to wait for real time
 * to pass.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { connect } from '../../../test/backEnds.ts';
import { countLeftovers, NOTHING_LEFT } from '../../../test/countLeftovers.ts';
import { tap } from '../../../test/Finger.ts';
import { showApp } from '../../../test/showApp.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import type { QVUserEntity } from '../../backend/user/QVUserEntity.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { KXURLService } from '../../core/links/KXURLService.ts';
import type { QVEventTokenDAO } from '../../objectives/data/QVEventTokenDAO.ts';
import { QVEventTokenEntity } from '../../objectives/data/QVEventTokenEntity.ts';
import { QVEventTokenService } from '../../objectives/data/QVEventTokenService.ts';
import { controllers, services } from '../../registries.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVImageButtonControl } from '../../ui/controls/QVImageButtonControl.ts';
import type { QVRootViewController } from '../../ui/layers/QVRootViewController.ts';
import { QVGameFlowNavigationController } from './QVGameFlowNavigationController.ts';

/**
 * Asks its stack for the bar once it has appeared. The tests read that bar, and getText gives
 * undefined for whatever isn't visible.
 */
class Screen extends KXViewController {
  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(true);
  }
}

let root: QVRootViewController;
let user: QVUserEntity;

beforeEach(async () => {
  await connect();
  user = services.User.getUser()!;
  user.setCurrency(GameCurrency.COINS, 700);
  // The data access object is empty, so a call to it would throw. The tests hand balances and
  // definitions to the service directly instead.
  services.EventToken = new QVEventTokenService({} as QVEventTokenDAO);
  services.MTX = { hasUnverifiedTransactions: () => false } as typeof services.MTX;
  services.URL = new KXURLService();
  services.Configuration.setFeatureEnabled(QVServerSettingsRepository.KEY.EVENT_TOKENS_ENABLED, true);
  controllers.QVGameFlowNavigationController = QVGameFlowNavigationController;
  // The tablet test replaces this class after the app is shown but before open(), which is early
  // enough: the stack picks its bar style when it appears.
  document.body.className = 'phone';
  // Comes after the awaited connect(), which therefore still runs on real time.
  vi.useFakeTimers();
  root = showApp();
});

/**
 * The stack gets its root screen before it is presented. Running the timers afterwards finishes
 * what the presentation has scheduled, so callers find a settled bar.
 */
function open(): QVGameFlowNavigationController {
  const stack = new QVGameFlowNavigationController();
  stack.initWithRootController(new Screen());
  root.presentViewController(stack);
  vi.runAllTimers();
  return stack;
}

const find = (selector: string): HTMLElement => document.querySelector<HTMLElement>(selector)!;
/**
 * A hidden element gives undefined, which tells it apart from a visible one with empty text.
 */
const getText = (name: string): string | undefined => {
  const element = find(`.view-navbar-currency-${name}`);
  return element.checkVisibility() ? element.textContent : undefined;
};

test('the bar follows the balances for as long as it is on screen', () => {
  const stack = open();
  expect(getText('coins')).toBe('700');
  user.setCurrency(GameCurrency.COINS, 1_200_500);
  user.setCurrency(GameCurrency.POINTS, 50);
  vi.runAllTimers();
  expect([getText('coins'), getText('points')]).toEqual(['1,200,500', '50']);
  // Called by hand, so the stack stays in the document and only its observers go. The change to 1
  // below passes it by, and the old 1,200,500 remains.
  stack.viewWillDisappear();
  user.setCurrency(GameCurrency.COINS, 1);
  vi.runAllTimers();
  expect(getText('coins')).toBe('1,200,500');
  // No timers run before the next check: appearing reads the balances afresh, which makes good the
  // change that was missed.
  stack.viewDidAppear();
  expect(getText('coins')).toBe('1');
});

test('what comes in is counted up to the last balance heard of, what is spent is gone at once', () => {
  open();
  const getCoins = (): number => Number(getText('coins')?.replaceAll(',', ''));
  const receive = (coins: number): void => {
    user.setCurrency(GameCurrency.COINS, coins);
    // Shorter than the count takes. After the step from 700 to 5700, the text is somewhere between
    // the two.
    vi.advanceTimersByTime(100);
  };
  receive(5700);
  expect(getCoins()).toBeGreaterThan(700);
  expect(getCoins()).toBeLessThan(5700);
  // A second rise arrives in the middle of the first count. The bar must not jump to 9700 within
  // 100 ms, but must have reached it after 400 ms more.
  receive(9700);
  expect(getCoins()).toBeLessThan(9700);
  vi.advanceTimersByTime(400);
  expect(getCoins()).toBe(9700);
  // A fall isn't counted down: the same 100 ms are enough for exactly 200.
  receive(200);
  expect(getCoins()).toBe(200);
});

test('the bar shows the event’s own token, before its definition has loaded the one that came first', () => {
  open();
  // With no definitions loaded, no primary token is known, and the fallback name decides. It is
  // LEAF here, so the bar shows 5 and not the 6 of WHISTLE.
  services.EventToken.updateBalance('LEAF', 5);
  services.EventToken.updateBalance('WHISTLE', 6);
  vi.runAllTimers();
  expect(getText('event-token')).toBe('5');
  const token = { assetId: '1', primaryToken: true, visible: true, startTime: 0, endTime: Date.now() };
  // No balance changes here. The definition alone moves the bar from LEAF's 5 to WHISTLE's 6.
  services.EventToken.setDefinitions([new QVEventTokenEntity({ ...token, currencyName: 'WHISTLE' })]);
  vi.runAllTimers();
  expect(getText('event-token')).toBe('6');
  // With empty definitions the stack doesn't return to the fallback, so the token disappears
  // although LEAF still has its 5.
  services.EventToken.setDefinitions([]);
  vi.runAllTimers();
  expect(getText('event-token')).toBeUndefined();
});

test('without event tokens the bar shows none, whatever their balance', () => {
  // Has to come before open(): the stack reads the switch as it appears, and with tokens off it
  // doesn't observe their balances at all.
  services.Configuration.setFeatureEnabled(QVServerSettingsRepository.KEY.EVENT_TOKENS_ENABLED, false);
  open();
  services.EventToken.updateBalance('LEAF', 5);
  vi.runAllTimers();
  expect(getText('event-token')).toBeUndefined();
});

test('on a tablet the bar tells whose club it is; a badge without a picture gives way to the common one', () => {
  document.body.className = 'landscape';
  // Both flags are set to show which one wins: the founder's picture is expected, not the owner's.
  user.getSelectedPersona()!.isFounder = true;
  user.getSelectedPersona()!.isClubOwner = true;
  open();
  expect(find('.view-navbar-clubinfo-name').textContent).toBe(user.getSelectedPersona()!.getCurrentClub()!.name);
  const [badge, entitlement] = document.querySelectorAll<HTMLImageElement>('.view-navbar-clubinfo img');
  expect(entitlement!.src).toContain('FounderYear1-4.png');
  user.getSelectedPersona()!.getCurrentClub()!.setAssetId(777);
  // Changing the asset id tells the bar nothing; this notification makes it read the club again.
  // The list of items can be empty, as the handler doesn't look at it.
  getDefaultDispatcher().notify(AppNotification.ITEM_ACTIVATE, user, { itemIds: [] });
  vi.runAllTimers();
  expect(badge!.src).toMatch(/clubs\/dark\/777\.png$/);
  // Stands for a picture that couldn't be loaded; the badge then changes from 777 to 0.
  badge!.dispatchEvent(new Event('error'));
  expect(badge!.src).toMatch(/clubs\/dark\/0\.png$/);
});

test('all stacks share which side the cards show', () => {
  const other = open();
  const getState = (): string | undefined => find('.item-info-btn').dataset.infoState;
  open();
  expect(getState()).toBe('main');
  // Six taps go through all the sides and round to main again, and the seventh shows that the
  // cycle goes on from there.
  for (const state of ['bio', 'style', 'strength', 'traits', 'stats', 'main', 'bio']) {
    tap(find('.item-info-btn'));
    expect([getState(), find('.item-info-btn').ariaLabel]).toEqual([state, `*navigation.itemInfo.${state}`]);
  }
  root.dismissViewController();
  other.dealloc();
  // This stack is built after the others were dismissed, yet starts at bio: the side outlives the
  // stacks that changed it.
  open();
  expect(getState()).toBe('bio');
});

test('a screen’s own button stands beside the one for the cards’ faces, and the settings lie behind the first screen', () => {
  class Squad extends Screen {
    private readonly button = new QVImageButtonControl();

    override getNavigationItem(): KXView {
      return this.button;
    }
  }
  const stack = open();
  stack.pushViewController(new Squad());
  const bar = find('.qv-navigation-bar-view');
  const getButtons = (): number => bar.querySelectorAll('.view-navbar-right > button').length;
  // The screen's own button joins the group on the right, while the one for the cards' faces stays
  // the last child of the bar, before and after the pop.
  expect([getButtons(), bar.lastElementChild]).toEqual([1, find('.item-info-btn')]);
  stack.popViewController();
  expect([getButtons(), bar.lastElementChild]).toEqual([0, find('.item-info-btn')]);
  tap(find('.settings-btn'));
  // The settings button belongs to the first screen alone, so it is gone once the settings lie on
  // top.
  expect([stack.getNavigationTitle(), find('.settings-btn')]).toEqual(['*button.settings', null]);
});

test('the tab marks that a tap on it leads back', () => {
  root.showGameView();
  vi.runAllTimers();
  const isMarked = (): boolean => find('.icon-home').classList.contains('qv-tab-bar-item--default-to-root');
  tap(find('.settings-btn'));
  expect(isMarked()).toBe(true);
  // A tap on the marked tab returns to its first screen, which takes the mark away.
  tap(find('.icon-home'));
  expect(isMarked()).toBe(false);
});

test('opening and closing the game a hundred times leaves nothing behind', async () => {
  vi.useRealTimers();
  const leftovers = await countLeftovers(async () => {
    for (let round = 0; round < 100; round += 1) {
      root.showGameView();
      root.popGameView();
      root.dismissViewController();
    }
    // Gives timed work from the last round the chance to end before the count. Under the faked
    // timers of the setup this promise would never resolve by itself.
    await new Promise((resolve) => window.setTimeout(resolve, 350));
  });
  expect(leftovers).toEqual(NOTHING_LEFT);
});
