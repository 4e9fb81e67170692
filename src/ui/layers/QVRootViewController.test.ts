import { beforeEach, expect, test, vi } from 'vitest';
import { showApp } from '../../../test/showApp.ts';
import type { KXURLService } from '../../core/links/KXURLService.ts';
import { controllers, services } from '../../registries.ts';
import { KXView } from '../base/KXView.ts';
import { KXViewController } from '../base/KXViewController.ts';
import type { NavigationStack } from '../base/NavigationStack.ts';
import { GameTabTag } from './gameTabs.ts';
import type { QVRootViewController } from './QVRootViewController.ts';

// Stand-ins for the screens of the features, with what the root asks of them.

const gone: string[] = [];

class Screen extends KXViewController {
  override dealloc(): void {
    super.dealloc();
    gone.push(this.className);
  }
}

class Stack extends Screen implements NavigationStack {
  private readonly screens: KXViewController[] = [];

  initWithRootController(root: KXViewController): void {
    this.init();
    this.screens.push(root);
  }

  override asNavigationStack(): this {
    return this;
  }

  getRootController(): KXViewController {
    return this.screens[0] as KXViewController;
  }

  getCurrentController(): KXViewController | undefined {
    return this.screens.at(-1);
  }

  pushViewController(controller: KXViewController): void {
    this.screens.push(controller);
  }

  popViewController(): KXViewController | undefined {
    return this.screens.pop();
  }

  popToRootViewController(): KXViewController | undefined {
    this.screens.length = 1;
    return this.screens[0];
  }
}

class TabBarItem extends KXView {
  tag = -1;
  text = '';

  setTag(tag: number): void {
    this.tag = tag;
  }

  setText(text: string): void {
    this.text = text;
  }
}

class TabBar extends Screen {
  tabs: KXViewController[] = [];

  initWithViewControllers(tabs: KXViewController[]): void {
    this.tabs = tabs;
    for (const tab of tabs) this.addChildViewController(tab);
    this.setSelectedIndexByTag(GameTabTag.HOME);
  }

  getCurrentViewController(): KXViewController | undefined {
    return this.currentController;
  }

  setSelectedIndexByTag(tag: number): void {
    this.currentController = this.tabs.find(
      ({ tabBarItem }) => tabBarItem instanceof TabBarItem && tabBarItem.tag === tag,
    );
  }
}

let root: QVRootViewController;

beforeEach(() => {
  vi.useFakeTimers();
  root = showApp();
  gone.length = 0;
  const screens = [
    'QVLicenseViewController',
    'QVHomeHubViewController',
    'QVSquadsHubViewController',
    'QVTransfersHubViewController',
    'QVStoreHubViewController',
    'QVClubHubViewController',
    'QVZDCHubViewController',
    'QVAcademyHubViewController',
    'QVAppSettingsViewController',
  ] as const;
  for (const name of screens) controllers[name] = class extends Screen {};
  controllers.QVLoginViewController = class Login extends Screen {};
  controllers.QVGameTabBarController = TabBar;
  controllers.QVTabBarItemView = TabBarItem;
  controllers.QVGameFlowNavigationController = Stack;
  services.URL = { getDeepLinkURL: () => '' } as KXURLService;
  document.body.className = 'phone';
});

function showGameView(): TabBar {
  root.showGameView();
  vi.runAllTimers();
  return root.getPresentedViewController() as TabBar;
}

test('shows a boot screen once, however often it is asked for, and tears down the one before', () => {
  expect([root.showLicenseView(), root.showLoginView(), root.showLoginView()]).toEqual([true, true, false]);
  vi.runAllTimers();
  expect(root.getPresentedViewController()).toBeInstanceOf(controllers.QVLoginViewController);
  expect(root.getView().getRootElement().childElementCount).toBe(1);
  expect(gone).toHaveLength(1);
});

test.each([
  ['phone', [0, 1, 4, 5, 6]],
  ['landscape', [0, 1, 4, 5, 6, 2, 3, 7]],
])('the game view of a %s has the tabs %j', (layout, tags) => {
  document.body.className = layout;
  const items = showGameView().tabs.map(({ tabBarItem }) => tabBarItem as TabBarItem);
  expect(items.map(({ tag }) => tag)).toEqual(tags);
  expect(items[0]?.hasClass('icon-home')).toBe(true);
});

test('asked for again, the game view goes to its home tab and leaves the other at its first screen', () => {
  const tabBar = showGameView();
  root.setGameViewTab(GameTabTag.CLUB);
  const club = tabBar.getCurrentViewController() as Stack;
  club.pushViewController(new Screen());
  expect(root.showGameView()).toBe(false);
  expect(tabBar.getCurrentViewController()).toBe(tabBar.tabs[0]);
  expect(club.getCurrentController()).toBe(club.getRootController());
});

test('goes back in the shown tab as far as there is something to go back to', () => {
  expect(root.popGameView()).toBe(false);
  const home = showGameView().getCurrentViewController() as Stack;
  home.pushViewController(new Screen());
  expect([root.popGameView(), root.popGameView()]).toEqual([true, false]);
});

test('with the game view go its stacks, and only its own', () => {
  showGameView();
  root.showLoginView();
  root.showGameView(); // while the first one still leaves
  vi.runAllTimers();
  expect(gone.filter((name) => name === 'Stack')).toHaveLength(5);
  expect(gone.filter((name) => name === 'TabBar')).toHaveLength(1);
  expect((root.getPresentedViewController() as TabBar).tabs).toHaveLength(5);
});

test('a waiting deep link is served once the game view is there', () => {
  const processDeepLinkURL = vi.fn<() => boolean>();
  services.URL = {
    getDeepLinkURL: () => 'kvaro://voq/store',
    processDeepLinkURL,
  } as Partial<KXURLService> as KXURLService;
  root.showGameView();
  expect(processDeepLinkURL).not.toHaveBeenCalled();
  vi.runAllTimers();
  expect(processDeepLinkURL).toHaveBeenCalledOnce();
});
