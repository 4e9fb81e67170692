/*
 * Builds the panel for an auction on which the user can bid, and keeps it in step with the auction
 * while the time runs down. A full render resets the two flags for pending taps and then hands
 * over to onTimedUpdate, which repeats what can change from tick to tick: the time, the price and
 * the state of the buttons. A tap locks the buttons concerned before its event goes out, and the
 * flags keep later ticks from unlocking them until the next render.
 */
import {
  AUCTION_COUNTDOWN_ALERT_THRESHOLD,
  AUCTION_COUNTDOWN_FLASING_THRESHOLD,
  AUCTION_COUNTDOWN_THRESHOLD,
  AUCTION_MAX_BID,
} from '../../core/constants/appConstants.ts';
import { UIItemActionEvent } from '../../core/constants/interfaceEnums.ts';
import { describeFigure } from '../../cards/describeItem.ts';
import { QVCurrencyInputControl } from '../../cards/search/prices/QVCurrencyInputControl.ts';
import { QVNumericInputSpinnerControl } from '../../cards/search/prices/QVNumericInputSpinnerControl.ts';
import type { QVAuctionEntity } from '../../items/records/auctions/QVAuctionEntity.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { controllers, services } from '../../registries.ts';
import { announce } from '../../ui/base/announce.ts';
import { isCorrectionUnseen } from '../../ui/base/corrections.ts';
import { el } from '../../ui/base/el.ts';
import type { QVGroupButtonControl } from '../../ui/controls/QVGroupButtonControl.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import { QVToggleButtonControl } from '../../ui/controls/QVToggleButtonControl.ts';
import { findBioScreen } from '../linkedScreens.ts';
import { getPendingText, getTimeTitle } from './auctionTexts.ts';
import { FactView } from './FactView.ts';
import { getBioText, ItemActionPanelView } from './ItemActionPanelView.ts';

export interface Bid {
  readonly value: number;
}

const { BID, BIO, BUY, COMPARE, WATCH } = UIItemActionEvent;
/** How long an arrow beside the price tells of a new bid, in ms. */
const ARROW_TIME = 3000;

/** The lowest amount that the next bid can have. */
function getLowestBid({ currentBid, startingBid }: QVAuctionEntity): number {
  // Before the first bid the starting bid itself will do; after it, the next bid has to be a step
  // above the current one.
  return currentBid > 0 ? QVCurrencyInputControl.getIncrementAboveVal(currentBid) : startingBid;
}

function getHighestBid(auction: QVAuctionEntity): number {
  const { buyNowPrice } = auction;
  // A bid stays a step below the buy-now price. A price of 0 means that there is none, and the
  // general maximum holds.
  const highest = buyNowPrice > 0 ? QVCurrencyInputControl.getIncrementBelowVal(buyNowPrice) : AUCTION_MAX_BID;
  // When bids have come close to the buy-now price, the step below it can be less than the lowest
  // bid. With 950 against a lowest bid of 1000 this gives 1000, so the upper limit never falls
  // under the lower one.
  return Math.max(highest, getLowestBid(auction));
}

/** Someone else's auction: its price and time, and the ways to get the item. */
export class QVAuctionActionPanelView extends ItemActionPanelView {
  private _time!: FactView;
  private _price!: FactView;
  private _watchBtn!: QVToggleButtonControl;
  private _bidSpinner!: QVNumericInputSpinnerControl;
  private _bidBtn!: QVStandardButtonControl;
  private _buyBtn!: QVStandardButtonControl;
  private _bioBtn!: QVGroupButtonControl;
  private _relatedBtn!: QVGroupButtonControl;
  /**
   * What the last update found, kept so that the user is told of a higher bid once and not on each
   * tick.
   */
  private isOutbid = false;
  private hasPriceComparison = true;
  /** A bid, a purchase or a change of the watch list is under way; `render` comes when it has ended. */
  private isBuying = false;
  /**
   * Only a change of the watch list is under way. It locks the watch button and leaves bidding and
   * buying open.
   */
  private isWatching = false;
  private arrowTimer = 0;

  protected override _generate(): HTMLElement {
    this._price = this._own(new FactView());
    this._price.addClass('currentBid');
    this._price.getRootElement().append(el('i.currencyArrow'));
    this._watchBtn = this._own(new QVToggleButtonControl());
    this._watchBtn.addClass('watch');
    this._bidBtn = this._own(new QVStandardButtonControl());
    this._bidBtn.addClass('bidButton');
    this._buyBtn = this._own(new QVStandardButtonControl());
    this._buyBtn.addClass('primary buyButton');
    this._bioBtn = this._createRow('user');
    this._bioBtn.addClass('more');
    this._relatedBtn = this._createRow('chart-line-up');
    this._relatedBtn.addClass('more');
    return el(
      'div.DetailPanel',
      el(
        'div.k-panel',
        el(
          'div.qv-item-details--metadata',
          el('div.auctionInfo', (this._time = this._own(new FactView())), this._price, this._watchBtn),
        ),
        el(
          'div.bidOptions',
          (this._bidSpinner = this._own(new QVNumericInputSpinnerControl())),
          this._bidBtn,
          this._buyBtn,
        ),
      ),
      el('div.qv-button-group', this._bioBtn, this._relatedBtn),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    // The spinner sends no event of its own, so it is started here; _connect starts the buttons.
    this._bidSpinner.init();
    this._bidSpinner.setAccessibleName(Localization.localize('field.bid'));
    this._connect(this._watchBtn, WATCH);
    this._connect(this._bidBtn, BID);
    this._connect(this._buyBtn, BUY);
    this._connect(this._relatedBtn, COMPARE);
    this._connect(this._bioBtn, BIO);
    this._watchBtn.setTextOn(Localization.localize('button.unwatch'));
    this._watchBtn.setTextOff(Localization.localize('button.watch'));
    this._bidBtn.setText(Localization.localize('infopanel.button.placebid'));
    this._relatedBtn.setText(Localization.localize('infopanel.label.findallitems'));
  }

  override dealloc(): void {
    // Without this, a running timeout could still reach for the price view after the panel has
    // gone.
    window.clearTimeout(this.arrowTimer);
    super.dealloc();
  }

  /** Whether the market can be searched for the same card from here; it counts from the next `render` on. */
  enablePriceComparison(on: boolean): void {
    this.hasPriceComparison = on;
  }

  /** Goes on from the panel that it replaces, with the amount that the user has chosen there; `render` is to follow. */
  keepBid(former: QVAuctionActionPanelView): void {
    this._bidSpinner.setValue(former._bidSpinner.getValue());
  }

  render(item: QVItemEntity): void {
    const auction = item.getAuctionData();
    // Both flags have to be cleared before onTimedUpdate runs below, because it reads them to
    // decide which buttons can be used.
    this.isBuying = false;
    this.isWatching = false;
    // The screen has to allow the search, and a controller for its results has to be registered.
    this._relatedBtn.setDisplay(this.hasPriceComparison && !!controllers.QVMarketSearchResultsViewController);
    this._bioBtn.setDisplay(!!findBioScreen(item));
    this._bioBtn.setText(getBioText(item));
    this.renderBuyNow(auction.buyNowPrice);
    // The limits are set here even for an auction that is over, since renderChoices sets them only
    // while time is left.
    this.limitBid(auction);
    this.onTimedUpdate(auction);
  }

  /** Shows the auction as it is now. A screen that counts down itself gives the seconds that are left. */
  onTimedUpdate(auction: QVAuctionEntity, seconds = auction.getSecondsRemaining()): void {
    // Only the step from not outbid to outbid is told, so the test has to come before the field
    // takes the new state. As the field starts as false, a panel opened on an auction where the
    // user is already outbid tells it on its first render.
    if (auction.isOutbid() && !this.isOutbid) this.tellOutbid(auction);
    this.isOutbid = auction.isOutbid();
    this.renderTime(auction, seconds);
    this.renderPrice(auction);
    this.renderChoices(auction, seconds > 0);
  }

  /** Tells that the price has risen by the user's own bid. */
  performBidIncreaseAnimation(): void {
    this.showArrow('currencyIncrease');
  }

  performOutbidAnimation(): void {
    this.showArrow('currencyIncreaseRed');
  }

  protected override _onTap(button: object): void {
    // Nothing is locked or sent in this case, so the bid button can be tapped again.
    if (button === this._bidBtn && isCorrectionUnseen()) return;
    if (button === this._watchBtn) {
      // Switching the button off would not last by itself, because the next onTimedUpdate sets its
      // state anew; the flag keeps it off.
      this.isWatching = true;
      this._watchBtn.setInteractionState(false);
    }
    // Bidding and buying lock each other, so that a second tap can't send another request while
    // the first is under way.
    if (button === this._bidBtn || button === this._buyBtn) {
      this.isBuying = true;
      this._bidBtn.setInteractionState(false);
      this._buyBtn.setInteractionState(false);
    }
    // A bid carries its amount, while the base class sends the other events without a payload.
    if (button === this._bidBtn) this._send(BID, { value: this._bidSpinner.getValue() } satisfies Bid);
    else super._onTap(button);
  }

  private tellOutbid({ currentBid }: QVAuctionEntity): void {
    this.performOutbidAnimation();
    announce(describeFigure('dock.label.outbid', services.Localization.localizeNumber(currentBid)));
  }

  private renderBuyNow(price: number): void {
    const { Localization } = services;
    this._buyBtn.setText(Localization.localize('infopanel.label.buynowfor', [Localization.localizeNumber(price)]));
    this._buyBtn.setDisplay(price > 0);
    this._buyBtn.toggleClass('currency-coins', price > 0);
  }

  private renderTime(auction: QVAuctionEntity, seconds: number): void {
    const { Localization } = services;
    const isLong = seconds > AUCTION_COUNTDOWN_THRESHOLD;
    const left = isLong
      ? Localization.localizeAuctionTimeRemaining(seconds)
      : Localization.localizeTimeRemaining(seconds);
    this._time.setTitle(getTimeTitle(seconds > 0));
    this._time.setValue(seconds > 0 ? left : getPendingText(auction));
    // These toggles have to follow setValue, which drops all former classes. Each also asks for
    // more than 0 seconds, as an auction that has ended would otherwise count as nearly over. The
    // first leaves its threshold out, the second includes it.
    this._time.toggleValueClass('alarm-txt', seconds > 0 && seconds < AUCTION_COUNTDOWN_FLASING_THRESHOLD);
    this._time.toggleValueClass('expiring', seconds > 0 && seconds <= AUCTION_COUNTDOWN_ALERT_THRESHOLD);
  }

  private renderPrice(auction: QVAuctionEntity): void {
    const { currentBid, startingBid } = auction;
    const { Localization } = services;
    // With a starting bid of 150, a current bid of 0 gives false and a first bid of 150 gives
    // true.
    const hasBid = currentBid >= startingBid;
    // Time that has run out ends an auction here only if there was a bid; without one, it has to
    // be closed as well.
    const isOver = auction.isClosedTrade() || (hasBid && !auction.isActiveTrade());
    // The order decides the title: the final price goes before winning, so the highest bidder sees
    // it once the auction is over, and winning or outbid go before the plain current bid.
    if (isOver) this._price.setTitle(Localization.localize('auctioninfo.finalprice'));
    else if (auction.isHighestBid()) this._price.setTitle(Localization.localize('dock.label.winning'));
    else if (auction.isOutbid()) this._price.setTitle(Localization.localize('dock.label.outbid'));
    else if (hasBid) this._price.setTitle(Localization.localize('auctioninfo.currentbid'));
    else this._price.setTitle(Localization.localize('auctioninfo.startprice'));
    // The larger amount covers both cases: 0 and 150 show the starting price of 150, 200 and 150
    // show the bid of 200.
    this._price.setCoins(Localization.localizeNumber(Math.max(currentBid, startingBid)));
  }

  private renderChoices(auction: QVAuctionEntity, isOpen: boolean): void {
    const coins = services.User.getUser()?.coins.amount;
    // Whether the user can bid at all is judged by the lowest possible bid, not by the amount in
    // the spinner.
    const canBid = isOpen && auction.canBid(getLowestBid(auction), coins);
    // A new bid moves the lower limit, so the limits are set again on each update while the
    // auction is open.
    if (isOpen) this.limitBid(auction);
    // The spinner doesn't heed isBuying, so the amount can still be changed while a request is
    // under way; the buttons below do.
    this._bidSpinner.setInteractionState(canBid);
    this._bidBtn.setInteractionState(canBid && !this.isBuying);
    this._buyBtn.setInteractionState(isOpen && auction.canBuy(coins) && !this.isBuying);
    this._watchBtn.setChecked(auction.watched);
    // A watched item can be taken off the list even after the end, while adding one needs an open
    // auction.
    this._watchBtn.setInteractionState((auction.watched || (isOpen && auction.canWatch())) && !this.isWatching);
  }

  private limitBid(auction: QVAuctionEntity): void {
    this._bidSpinner.setLimits(getLowestBid(auction), getHighestBid(auction));
  }

  private showArrow(direction: string): void {
    // An older timer would take away a new arrow of the same direction too early. With arrows at 0
    // and 2000 ms, the second stays until 5000 and not just until 3000.
    window.clearTimeout(this.arrowTimer);
    // Both classes go, so that the two directions never stand side by side.
    this._price.removeClass('currencyIncrease currencyIncreaseRed');
    this._price.addClass(direction);
    this.arrowTimer = window.setTimeout(() => this._price.removeClass(direction), ARROW_TIME);
  }
}
