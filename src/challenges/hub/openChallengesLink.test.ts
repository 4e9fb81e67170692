/*
 * Follows links to the challenges through the real tab bar and checks which screen ends up on top
 * of the current navigation stack. The cases vary the layout, the set id and whether the feature
 * is enabled.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { untilIdle } from '../../../test/openScreen.ts';
import { getAppMain } from '../../core/appMain.ts';
import { controllers, services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { QVGameTabBarController } from '../../ui/navigation/tabs/QVGameTabBarController.ts';
import { openChallengesLink } from './openChallengesLink.ts';

let game: OpenClub;

const getTabs = (): QVGameTabBarController =>
  getAppMain().getRootViewController().getPresentedViewController() as QVGameTabBarController;

beforeEach(async () => {
  game = await openClub();
  // It also gives the home tab the class name 'KXViewController', which the case with the disabled
  // feature expects.
  controllers.QVHomeHubViewController = KXViewController; // its requests would outlive the test
});

afterEach(() => {
  getTabs().getCurrentViewController()?.dealloc();
  getTabs().dealloc();
});

// The last column is left out where the feature is enabled, as the parameter defaults to 1. Id 999
// belongs to no set, so the phone falls back to the hub.
test.each<[string, string[], string, number?]>([
  ['phone', [], 'QVZDCHubViewController'],
  ['phone', ['2'], 'QVZDCChallengesViewController'],
  ['phone', ['999'], 'QVZDCHubViewController'],
  ['phone', ['2'], 'KXViewController', 0],
  ['landscape', [], 'QVZDCHubViewController'],
  ['landscape', ['2'], 'QVZDCGroupChallengeSplitViewController'],
])('on a %s a link with %j leads to %s', async (layout, args, screen, isEnabled = 1) => {
  document.body.className = layout;
  const root = getAppMain().getRootViewController();
  // The game view has to be shown for real here, because the link looks for its tabs.
  vi.mocked(root.showGameView).mockRestore();
  document.body.append(root.getView().getRootElement());
  root.showGameView();
  services.Configuration.setFeatureEnabled('enableSquadBuildingSetsFeature', isEnabled > 0);
  await openChallengesLink(args);
  expect(getTabs().getCurrentViewController()?.asNavigationStack()?.getCurrentController()?.className).toBe(screen);
  await untilIdle();
  expect(game.dialogs).toEqual([]);
});
