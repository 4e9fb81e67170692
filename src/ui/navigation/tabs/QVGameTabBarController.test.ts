/*
 * Drives the game's tab bar with taps and notifications and checks which tab is shown, when a
 * stack returns to its first screen and when the store has its dot. The fake services read the
 * shared `isEvolutionOn` and `user`, so a test changes their answers by changing those. The four
 * stacks are built anew before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../../test/Finger.ts';
import { showApp } from '../../../../test/showApp.ts';
import type { QVConfigurationService } from '../../../backend/configuration/QVConfigurationService.ts';
import type { QVUserService } from '../../../backend/user/QVUserService.ts';
import { getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { KXNotificationService } from '../../../core/toasts/KXNotificationService.ts';
import { services } from '../../../registries.ts';
import { KXViewController } from '../../base/KXViewController.ts';
import { QVNavigationController } from '../QVNavigationController.ts';
import { QVGameTabBarController } from './QVGameTabBarController.ts';
import { QVTabBarItemView } from './QVTabBarItemView.ts';

const { HOME, SQUADS, ZDC, EVOLUTIONS, STORE } = QVGameTabBarController.TabTag;

let tabBar: QVGameTabBarController;
let stacks: QVNavigationController[];
let isEvolutionOn = true;
const user = { unopenedPacks: 0 };

beforeEach(() => {
  // Lets the dot test run whatever waits on a timer at once, through `vi.runAllTimers`.
  vi.useFakeTimers();
  const root = showApp();
  isEvolutionOn = true;
  user.unopenedPacks = 0;
  services.User = { getUser: () => user } as unknown as QVUserService;
  services.Configuration = { checkFeatureEnabled: () => isEvolutionOn } as unknown as QVConfigurationService;
  services.Notification = new KXNotificationService();
  // This order differs from that of the tags, so a mix-up of a controller's index with its place
  // in the strip would show. STORE is `stacks[1]` but stands last, and ZDC has no tab at all.
  stacks = [HOME, STORE, EVOLUTIONS, SQUADS].map((tag) => {
    const stack = new QVNavigationController();
    stack.initWithRootController(new KXViewController());
    const item = new QVTabBarItemView();
    item.init();
    item.setTag(tag);
    item.setText(`tab ${tag}`);
    stack.tabBarItem = item;
    return stack;
  });
  tabBar = new QVGameTabBarController();
  tabBar.initWithViewControllers(stacks);
  root.presentViewController(tabBar);
});

/**
 * Finds a tab by the text that `beforeEach` gave it, which contains its tag.
 */
const getItem = (tag: number): Element =>
  Array.from(document.querySelectorAll('.qv-tab-bar-item')).find((item) => item.textContent === `tab ${tag}`)!;
const getSelected = (): (string | null)[] =>
  Array.from(document.querySelectorAll('.qv-tab-bar-item.selected'), ({ textContent }) => textContent);
const hasDot = (tag: number): boolean => getItem(tag).querySelector('.qv-tab-bar-item-notif') !== null;

test('begins with the first tab and shows the one that is tapped, in place of the other', () => {
  // Nobody has chosen a tab yet; the bar picked index 0 when it appeared, which is HOME.
  expect([tabBar.getCurrentViewController(), getSelected()]).toEqual([stacks[0], ['tab 0']]);
  const shown = vi.spyOn(stacks[3]!, 'viewDidAppear');
  tap(getItem(SQUADS));
  expect([tabBar.getCurrentViewController(), getSelected()]).toEqual([stacks[3], [`tab ${SQUADS}`]]);
  // A single container in the document shows that the former stack's view was taken out and not
  // just covered.
  expect(document.querySelectorAll('.qv-navigation-container-view')).toHaveLength(1);
  // No tab has this tag, so the index is -1, which finds no controller: the shown stack stays and
  // has still appeared just once.
  tabBar.setSelectedIndexByTag(ZDC);
  expect([tabBar.getCurrentViewController(), shown.mock.calls.length]).toEqual([stacks[3], 1]);
});

test('the tabs stand in the order of their tags', () => {
  const items = Array.from(document.querySelectorAll('.qv-tab-bar-item'), ({ textContent }) => textContent);
  expect(items).toEqual([HOME, SQUADS, EVOLUTIONS, STORE].map((tag) => `tab ${tag}`));
});

// Covers a tap on the shown tab as well as one that leaves it for another. The home stack is two
// screens above its root and must be back there in both cases.
test.each([HOME, STORE])('a tap on tab %i takes the shown one back to its first screen', (tag) => {
  const [home] = stacks as [QVNavigationController];
  home.pushViewController(new KXViewController());
  home.pushViewController(new KXViewController());
  tap(getItem(tag));
  expect(home.getCurrentController()).toBe(home.getRootController());
  expect(getSelected()).toEqual([`tab ${tag}`]);
});

test('closed evolutions say so and leave the shown tab as it is', () => {
  isEvolutionOn = false;
  const queue = vi.spyOn(services.Notification, 'queue');
  // With a second screen on the stack, an unwanted return to the root would be caught by the last
  // check.
  stacks[0]!.pushViewController(new KXViewController());
  tap(getItem(EVOLUTIONS));
  expect(queue).toHaveBeenCalledOnce();
  expect(getSelected()).toEqual(['tab 0']);
  expect(stacks[0]!.getCurrentController()).not.toBe(stacks[0]!.getRootController());
});

test('the store has a dot for as long as there are unopened packs', () => {
  // Sends the new count as a notification and runs the pending timers, so an observer that is
  // called with a delay has done its work before the dot is looked for.
  const setCount = (unopenedPacks: number): void => {
    getDefaultDispatcher().notify(AppNotification.STORE_PACK_COUNT_CHANGE, user, { unopenedPacks });
    vi.runAllTimers();
  };
  expect(hasDot(STORE)).toBe(false);
  setCount(3);
  expect([hasDot(STORE), hasDot(HOME)]).toEqual([true, false]);
  setCount(0);
  expect(hasDot(STORE)).toBe(false);
});
