/*
 * Checks where a link to the transfer list leads, with the market open and closed. Each case
 * starts from a phone with the real tab bar on the page, switches trading on or off, and then
 * looks at the top screen of the current tab.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openClub } from '../../../test/openClub.ts';
import { untilIdle } from '../../../test/openScreen.ts';
import { getAppMain } from '../../core/appMain.ts';
import { controllers, services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { QVGameTabBarController } from '../../ui/navigation/tabs/QVGameTabBarController.ts';
import { QVTransfersHubViewController } from '../hub/QVTransfersHubViewController.ts';
import { openTransferList } from './openTransferList.ts';
import { QVTransferListViewController } from './QVTransferListViewController.ts';

beforeEach(async () => {
  await openClub();
  document.body.className = 'phone';
  controllers.QVHomeHubViewController = KXViewController; // its requests would outlive the test
  const root = getAppMain().getRootViewController();
  // The function is a mock at this point. The real one has to be back before it is called, because
  // openTransferList only goes on if it finds a tab bar presented.
  vi.mocked(root.showGameView).mockRestore();
  document.body.append(root.getView().getRootElement());
  root.showGameView();
});

afterEach(() => getAppMain().getRootViewController().getPresentedViewController()?.dealloc());

test.each([
  ['opens the transfer list', true, QVTransferListViewController],
  ['shows why it cannot, while the market is closed', false, QVTransfersHubViewController],
])('a link %s', async (_, isMarketOpen, Screen) => {
  // Has to be set before the link opens, which asks for it once and then decides.
  services.Configuration.setFeatureEnabled('tradingEnabled', isMarketOpen);
  openTransferList();
  const tabs = getAppMain().getRootViewController().getPresentedViewController() as QVGameTabBarController;
  expect(tabs.getCurrentViewController()?.asNavigationStack()?.getCurrentController()).toBeInstanceOf(Screen);
  await untilIdle();
});
