import { VOQDataUtils } from '../../core/utils/VOQDataUtils.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services, utils } from '../../registries.ts';
import { QVPopupDTO } from '../../ui/popups/QVPopupDTO.ts';
import { getMarketRefusal } from '../marketRefusals.ts';

/** Whether the user may look at the item. What is or was on the market shows only while that is open; if not, it says so. */
export function checkMarketAccess(item: QVItemEntity): boolean {
  const auction = item.getAuctionData();
  const isTraded = auction.isActiveTrade() || auction.isClosedTrade();
  const hasAccess = !isTraded || services.TransferMarket.isFeatureEnabledForUser();
  if (!hasAccess) explainRefusal();
  return hasAccess;
}

function explainRefusal(): void {
  const { TRADING_DISABLED } = utils.PopupManager.Alerts;
  const user = services.User.getUser();
  if (!user || user.hasTradeAccess()) {
    utils.PopupManager.showAlert(TRADING_DISABLED);
    return;
  }
  const platform = VOQDataUtils.getLocalizedConsoleName(user.getSelectedPersona()?.sku ?? '', services.Localization);
  const { title, buttonOptions } = TRADING_DISABLED;
  const alert = new QVPopupDTO(title, getMarketRefusal(user.tradeAccess), buttonOptions);
  utils.PopupManager.showAlert(alert, undefined, [platform]);
}
