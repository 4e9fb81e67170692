import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services, utils } from '../../registries.ts';

/** Whether the user may look at the item. What is or was on the market shows only while that is open; if not, it says so. */
export function checkMarketAccess(item: QVItemEntity): boolean {
  const auction = item.getAuctionData();
  const isTraded = auction.isActiveTrade() || auction.isClosedTrade();
  const hasAccess = !isTraded || services.TransferMarket.isFeatureEnabledForUser();
  if (!hasAccess) utils.PopupManager.showAlert(utils.PopupManager.Alerts.TRADING_DISABLED);
  return hasAccess;
}
