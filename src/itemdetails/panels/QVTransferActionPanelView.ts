/*
 * Shows how the user's own listing stands: the time, the current or final price, the buy-now price
 * and what the item once cost. A render sets all that depends on the item and ends with
 * onTimedUpdate, which can afterwards be called alone for each tick. That method touches nothing
 * but the time, so a new bid or a closed trade shows with the next render. Texts that stay the
 * same for any item are set once in init.
 */
import { AUCTION_COUNTDOWN_FLASING_THRESHOLD, BLANK_STR } from '../../core/constants/appConstants.ts';
import { UIItemActionEvent } from '../../core/constants/interfaceEnums.ts';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import type { QVAuctionEntity } from '../../items/records/auctions/QVAuctionEntity.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import type { QVGroupButtonControl } from '../../ui/controls/QVGroupButtonControl.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import { findBioScreen } from '../linkedScreens.ts';
import { getPendingText, getTimeTitle } from './auctionTexts.ts';
import { FactView } from './FactView.ts';
import { getBioText, ItemActionPanelView } from './ItemActionPanelView.ts';

/** An item that the user has on the market, or has sold there. */
export class QVTransferActionPanelView extends ItemActionPanelView {
  private _time!: FactView;
  private _price!: FactView;
  private _buyNow!: FactView;
  /**
   * Filled from the item's lastSalePrice, while the other three facts come from the auction.
   */
  private _boughtFor!: FactView;
  private __status!: HTMLElement;
  private _removeBtn!: QVStandardButtonControl;
  private _bioBtn!: QVGroupButtonControl;

  protected override _generate(): HTMLElement {
    this._removeBtn = this._own(new QVStandardButtonControl());
    this._removeBtn.addClass('primary');
    this._bioBtn = this._createRow('user');
    this._bioBtn.addClass('more');
    return el(
      'div.DetailPanel',
      el(
        'div.k-panel',
        el(
          'div.qv-item-details--metadata',
          el(
            'div.transferPanel.auctionInfo',
            (this._time = this._own(new FactView())),
            (this._price = this._own(new FactView())),
            (this._buyNow = this._own(new FactView())),
            (this._boughtFor = this._own(new FactView())),
          ),
        ),
        el('div.tradeOptions', (this.__status = el('p.tradeStatus')), this._removeBtn),
      ),
      el('div.qv-button-group', this._bioBtn),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    this._connect(this._removeBtn, UIItemActionEvent.CLEAR_LIST);
    this._connect(this._bioBtn, UIItemActionEvent.BIO);
    this._removeBtn.setText(Localization.localize('infopanel.button.remove'));
    this._buyNow.setTitle(Localization.localize('auctioninfo.buynowprice'));
    this._boughtFor.setTitle(Localization.localize('auctioninfo.boughtfor'));
    this.__status.textContent = Localization.localize('auctioninfo.currentlylisted');
  }

  render(item: QVItemEntity): void {
    const auction = item.getAuctionData();
    this._bioBtn.setText(getBioText(item));
    this._bioBtn.setDisplay(!!findBioScreen(item));
    // The button and the status line take turns: a closed trade can be removed from the list, and
    // until then the line says that the item is listed.
    this._removeBtn.setDisplay(auction.isClosedTrade());
    DOMKit.toggleDisroroDezov(this.__status, !auction.isClosedTrade());
    this.renderPrices(auction, item.lastSalePrice);
    this.onTimedUpdate(auction);
  }

  /** Shows the time that is left; a screen that counts down itself gives the seconds. */
  onTimedUpdate(auction: QVAuctionEntity, seconds = auction.getSecondsRemaining()): void {
    // At exactly 0 seconds the auction no longer counts as running, and the pending text takes the
    // place of the time.
    const isRunning = seconds > 0;
    this._time.setTitle(getTimeTitle(isRunning));
    this._time.setValue(isRunning ? services.Localization.localizeTimeRemaining(seconds) : getPendingText(auction));
    // This has to come after setValue, which drops the class each time. The test for isRunning is
    // needed because 0 seconds would also be below the threshold.
    this._time.toggleValueClass('alarm-txt', isRunning && seconds < AUCTION_COUNTDOWN_FLASING_THRESHOLD);
  }

  private renderPrices(auction: QVAuctionEntity, lastSalePrice: number): void {
    const { Localization } = services;
    const { currentBid, startingBid, buyNowPrice } = auction;
    // A sale is tested first, because the bid of a sold item can reach the starting bid as well
    // and would then be called the current one.
    if (auction.isSold()) this._price.setTitle(Localization.localize('auctioninfo.finalprice'));
    else if (currentBid >= startingBid) this._price.setTitle(Localization.localize('auctioninfo.currentbid'));
    else this._price.setTitle(Localization.localize('auctioninfo.startprice'));
    // While there is no bid, the starting price is the larger: 0 and 200 show 200, and a bid of
    // 350 then shows 350.
    this._price.setCoins(Localization.localizeNumber(Math.max(currentBid, startingBid)));
    this._buyNow.setCoins(Localization.localizeNumber(buyNowPrice));
    // Without a purchase price the fact stays in its place with BLANK_STR. Calling setValue
    // without a class also takes off the coin style that an earlier setCoins may have left.
    if (lastSalePrice > 0) this._boughtFor.setCoins(Localization.localizeNumber(lastSalePrice));
    else this._boughtFor.setValue(BLANK_STR);
  }
}
