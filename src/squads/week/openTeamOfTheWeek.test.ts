/*
 * Follows a link to the team of the week through the real tab bar, on a phone and on a tablet. Two
 * further cases let one of the two requests fail, and then the user must stay on the hub with one
 * message. Both hubs are replaced by a bare controller, whose class name therefore stands for
 * "nothing was opened".
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, untilIdle } from '../../../test/openScreen.ts';
import { getAppMain } from '../../core/appMain.ts';
import { controllers } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { QVGameTabBarController } from '../../ui/navigation/tabs/QVGameTabBarController.ts';
import { openTeamOfTheWeek } from './openTeamOfTheWeek.ts';

let game: OpenClub;

/**
 * Looked up anew at each call, because the tab bar exists only once the game view is shown.
 */
const getTabs = (): QVGameTabBarController =>
  getAppMain().getRootViewController().getPresentedViewController() as QVGameTabBarController;

beforeEach(async () => {
  game = await openClub();
  controllers.QVHomeHubViewController = KXViewController; // its requests would outlive the test
  controllers.QVSquadsHubViewController = KXViewController;
});

afterEach(() => {
  // Taken from the tabs, so it has to go before they do.
  getTabs().getCurrentViewController()?.dealloc();
  getTabs().dealloc();
});

test.each([
  ['phone', '', 'QVTOTWSquadOverviewViewController', []],
  ['landscape', '', 'QVTOTWSquadSplitViewController', []],
  ['phone', '/fullhistory', 'KXViewController', ['*notification.TOTW.loadfail']],
  ['phone', '/featuredsquad/9', 'KXViewController', ['*notification.TOTW.loadfail']],
])('on a %s, with a fault at "%s", a link leads to %s', async (layout, path, screen, messages) => {
  document.body.className = layout;
  const toasts = hearToasts();
  const root = getAppMain().getRootViewController();
  // The tab bar is needed here, so the mock gives way to the real method.
  vi.mocked(root.showGameView).mockRestore();
  document.body.append(root.getView().getRootElement());
  root.showGameView();
  // An empty path means no fault at all. `/fullhistory` breaks the first request,
  // `/featuredsquad/9` the one for the players.
  if (path) game.world.faults.add({ path, status: 409 });
  await openTeamOfTheWeek();
  expect(getTabs().getCurrentViewController()?.asNavigationStack()?.getCurrentController()?.className).toBe(screen);
  await untilIdle();
  expect(toasts).toEqual(messages);
});
