import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { OneAtATime } from '../../core/base/OneAtATime.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UIItemActionEvent, UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { repositories, services, utils } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { dropSecondTap } from '../../ui/base/presentation/secondTaps.ts';
import { handleCritical, tell, waitUnderShield } from '../../ui/popups/messages.ts';
import { QVQuickListPanelView, type ListingTerms } from './QVQuickListPanelView.ts';

const refusals: Readonly<Partial<Record<number, string>>> = {
  [HttpStatusCode.FORBIDDEN]: 'popup.error.list.forbidden.message',
  [BrixErrorCode.PERMISSION_DENIED]: 'popup.error.list.PermissionDenied',
  [BrixErrorCode.DESTINATION_FULL]: 'popup.error.tradetoken.SellItemTradePileFull',
  [BrixErrorCode.CARD_IN_TRADE]: 'popup.error.tradetoken.ItemInTradeOffer',
};

/** Puts an item on the market from the screen that shows it. The screen hears of it by `ITEM_LIST`. */
export class QVQuickListPanelViewController extends KXViewController<QVQuickListPanelView> {
  private item: QVItemEntity | undefined;
  private readonly opening = new OneAtATime();

  override init(): void {
    if (this.initialized) return;
    super.init();
    this.getView().addTarget(this, this._onOpen, QVQuickListPanelView.TOGGLE);
    this.getView().addTarget(this, this._onList, UIItemActionEvent.LIST_ON_MARKET);
  }

  protected override _getViewInstanceFromData(): QVQuickListPanelView {
    return new QVQuickListPanelView();
  }

  /** The form begins closed; one that is open for the item already stays, with the prices that the user has typed. */
  setItem(item: QVItemEntity): void {
    const isInUse = item.id === this.item?.id && this.getView().isOpen();
    this.item = item;
    if (isInUse) return;
    this.getView().close();
    this.renderView();
  }

  close(): void {
    if (this.initialized) this.getView().close();
  }

  renderView(): void {
    const { item } = this;
    if (!item) return;
    const view = this.getView();
    const auction = item.getAuctionData();
    view.setPriceLimits(item.getPriceLimits());
    view.setBoughtPrice(item.lastSalePrice);
    if (auction.isValid() && auction.isExpired() && auction.tradeOwner) {
      view.setPrices(auction.currentBid || auction.startingBid, auction.buyNowPrice);
    }
  }

  /** Opens the form where the user can list another item, once the item's price limits are known. */
  private async _onOpen(): Promise<void> {
    const { item } = this;
    if (this.getView().isOpen()) {
      this.getView().close();
    } else if (item) {
      const canOpen = await this.opening.run(async () => (await this.hasRoom()) && this.loadPriceLimits(item));
      if (!canOpen || item !== this.item) return;
      dropSecondTap(); // on small screens the form scrolls its own button under the finger
      this.getView().open();
    }
  }

  private async hasRoom(): Promise<boolean> {
    const answer = await resultOf(services.Item.requestTransferItems());
    if (handleCritical(answer)) return false;
    const selling = answer.response?.items.filter((item) => item.getAuctionData().isSelling()) ?? [];
    const isFull = answer.success && selling.length >= repositories.Item.getPileSize(ItemPile.TRANSFER);
    if (isFull) utils.PopupManager.showAlert(utils.PopupManager.Alerts.HIT_MAX_LISTING);
    return !isFull;
  }

  /** Without limits of its own an item can have any price. */
  private async loadPriceLimits(item: QVItemEntity): Promise<boolean> {
    if (item.hasPriceLimits()) return true;
    const answer = await waitUnderShield(services.Item.requestMarketData(item));
    if (handleCritical(answer)) return false;
    if (item === this.item) this.renderView();
    return true;
  }

  private async _onList(_view: object, _event: string, terms: ListingTerms): Promise<void> {
    const { item } = this;
    if (!item || !this.getView().isOpen()) return; // the finger may have come down on the form of the item before
    dropSecondTap(); // the next item's buttons may lie under the finger by then
    const { bidAmount, buyAmount, duration } = terms;
    const result = await waitUnderShield(services.Item.list(item, bidAmount, buyAmount, duration));
    if (result.success && item === this.item) {
      this.close();
      this.renderView();
    }
    if (result.success) tell(UINotificationType.POSITIVE, 'tradepile.dock.categories.current');
    if (result.success || handleCritical(result) || result.isExplained) return;
    const code = result.error?.code ?? result.status;
    const isOverPrice = code === HttpStatusCode.FORBIDDEN && (await this.haveLimitsChanged(item, terms));
    const text = isOverPrice ? 'popup.error.list.priceLimits' : refusals[code];
    tell(UINotificationType.NEGATIVE, text ?? 'popup.error.list.InvalidState');
  }

  /** Answers whether the market no longer takes the item at these prices; the form then holds to the new limits. */
  private async haveLimitsChanged(item: QVItemEntity, { bidAmount, buyAmount }: ListingTerms): Promise<boolean> {
    await waitUnderShield(services.Item.requestMarketData(item));
    const limits = item.getPriceLimits();
    const isOutside = (price: number) => limits && (price < limits.minimum || price > limits.maximum);
    if (!isOutside(bidAmount) && !isOutside(buyAmount)) return false;
    if (item === this.item) this.getView().limitPrices(limits);
    return true;
  }
}
