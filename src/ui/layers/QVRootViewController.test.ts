/*
 * Checks how the root controller switches between the boot screens and the game view, and what
 * becomes of the screens it leaves. Stub controllers are put into the registry, where the root
 * finds them, and they note their own deallocation in a shared list. Transitions run on fake
 * timers, so a test can look at the state before, during and after a change.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { showApp } from '../../../test/showApp.ts';
import type { QVUserService } from '../../backend/user/QVUserService.ts';
import { KXURLService } from '../../core/links/KXURLService.ts';
import { controllers, services } from '../../registries.ts';
import { KXViewController } from '../base/KXViewController.ts';
import { QVNavigationController } from '../navigation/QVNavigationController.ts';
import type { QVGameTabBarController } from '../navigation/tabs/QVGameTabBarController.ts';
import { GameTabTag } from './gameTabs.ts';
import type { QVRootViewController } from './QVRootViewController.ts';

/**
 * Filled in the order of deallocation.
 */
const gone: string[] = [];

class Screen extends KXViewController {
  override dealloc(): void {
    super.dealloc();
    gone.push(this.className);
  }
}

/**
 * Takes the place of the stack behind each tab, so that the teardown of a game view can be
 * counted.
 */
class Stack extends QVNavigationController {
  override dealloc(): void {
    super.dealloc();
    gone.push('Stack');
  }
}

let root: QVRootViewController;

beforeEach(() => {
  vi.useFakeTimers();
  root = showApp();
  // Emptied after `showApp`, so that nothing torn down during the start counts for the test.
  gone.length = 0;
  controllers.QVLicenseViewController = class License extends Screen {};
  controllers.QVLoginViewController = class Login extends Screen {};
  controllers.QVHomeHubViewController = class HomeHub extends Screen {};
  controllers.QVGameFlowNavigationController = Stack;
  services.URL = new KXURLService();
  services.User = { getUser: () => undefined, getPersona: () => undefined } as unknown as QVUserService;
  // The layout is read from this class and decides which tabs there are; a test can override it
  // before showing the game view.
  document.body.className = 'phone';
});

function showGameView(): QVGameTabBarController {
  root.showGameView();
  // Lets the presentation finish, so that the tab bar can be read right after.
  vi.runAllTimers();
  return root.getPresentedViewController() as QVGameTabBarController;
}

const getShownStack = (tabBar: QVGameTabBarController): Stack => tabBar.getCurrentViewController() as Stack;

test('shows a boot screen once, however often it is asked for, and tears down the one before', () => {
  // The last answer is false because the login screen has already been asked for, although its
  // transition hasn't run yet.
  expect([root.showLicenseView(), root.showLoginView(), root.showLoginView()]).toEqual([true, true, false]);
  vi.runAllTimers();
  expect(root.getPresentedViewController()).toBeInstanceOf(controllers.QVLoginViewController);
  expect(root.getView().getRootElement().childElementCount).toBe(1);
  expect(gone).toEqual(['License']);
});

test.each([
  ['phone', ['home', 'squad', 'transfer', 'store', 'club']],
  ['landscape', ['home', 'squad', 'zdc', 'evolution', 'transfer', 'store', 'club', 'settings']],
])('the game view of a %s has the tabs %j', (layout, names) => {
  document.body.className = layout;
  const tabBar = showGameView();
  const items = Array.from(document.querySelectorAll('.qv-tab-bar-item'), ({ className }) => className);
  expect(items.map((classes) => /icon-(\w+)/.exec(classes)?.[1])).toEqual(names);
  expect(getShownStack(tabBar).getRootController()).toBeInstanceOf(controllers.QVHomeHubViewController);
});

test('asked for again, the game view goes to its home tab and leaves the other at its first screen', () => {
  const tabBar = showGameView();
  root.setGameViewTab(GameTabTag.CLUB);
  const club = getShownStack(tabBar);
  club.pushViewController(new Screen());
  const first = club.getRootController();
  // Spied on only after the push, so the first appearance of this screen isn't counted.
  const [appeared, disappeared] = [vi.spyOn(first, 'viewDidAppear'), vi.spyOn(first, 'viewWillDisappear')];
  expect(root.showGameView()).toBe(false);
  expect(getShownStack(tabBar).getRootController()).toBeInstanceOf(controllers.QVHomeHubViewController);
  expect(club.getCurrentController()).toBe(first);
  // Going back to the first screen makes it appear, and the change to the home tab makes it
  // disappear.
  expect([appeared, disappeared].map(({ mock }) => mock.calls.length)).toEqual([1, 1]); // out of sight, it must know
});

test('goes back in the shown tab as far as there is something to go back to', () => {
  // Without a game view there is nothing to pop, and the answer is false rather than an error.
  expect(root.popGameView()).toBe(false);
  getShownStack(showGameView()).pushViewController(new Screen());
  // The first call removes the pushed screen. The second finds only the first screen of the stack,
  // which has to stay.
  expect([root.popGameView(), root.popGameView()]).toEqual([true, false]);
});

test('with the game view go its stacks, and only its own', () => {
  const first = showGameView();
  root.showLoginView();
  root.showGameView(); // while the first one still leaves
  vi.runAllTimers();
  // Five tabs on a phone make five stacks for each game view. Ten would mean that the new view had
  // lost its stacks along with the old one.
  expect(gone.filter((name) => name === 'Stack')).toHaveLength(5);
  expect(root.getPresentedViewController()).not.toBe(first);
  expect(document.querySelectorAll('.qv-tab-bar-item')).toHaveLength(5);
});

test('a waiting deep link is served once the game view is there, also when it has been there before', () => {
  const isThere: boolean[] = [];
  // Notes whether the game view counted as shown at the moment of the call. `push` returns the new
  // length, so the mock answers true.
  vi.spyOn(services.URL, 'processDeepLinkURL').mockImplementation(() => isThere.push(root.isGameViewShown()) > 0);
  root.showGameView();
  expect(isThere).toEqual([]);
  vi.runAllTimers();
  // No timers run after this call: with the game view already there, the link is processed at
  // once.
  root.showGameView();
  expect(isThere).toEqual([true, true]);
  root.showLoginView();
  vi.runAllTimers();
  expect(root.isGameViewShown()).toBe(false);
});
