import { getAppMain, isPhone } from '../../core/appMain.ts';
import { services } from '../../registries.ts';
import { GameTabTag } from '../../ui/layers/gameTabs.ts';
import { QVGameTabBarController } from '../../ui/navigation/tabs/QVGameTabBarController.ts';
import { QVTransferListSplitViewController } from './QVTransferListSplitViewController.ts';
import { QVTransferListViewController } from './QVTransferListViewController.ts';

/** Serves links to the transfer list, as in notifications. Where the market is closed, the tab's first screen says why. */
export function openTransferList(): void {
  const root = getAppMain().getRootViewController();
  root.setGameViewTab(GameTabTag.TRANSFERS);
  const tabs = root.getPresentedViewController();
  if (!(tabs instanceof QVGameTabBarController) || !services.TransferMarket.isFeatureEnabledForUser()) return;
  const list = isPhone() ? new QVTransferListViewController() : new QVTransferListSplitViewController();
  list.init();
  tabs.getCurrentViewController()?.asNavigationStack()?.pushViewController(list, true);
}
