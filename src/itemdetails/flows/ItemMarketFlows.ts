/*
 * Carries out bids, purchases, watching and price comparison for the item on display. What can be
 * known beforehand is checked first, then the user confirms where coins are at stake, and only
 * then does a request go out. Bids and purchases share one way of sending, which reads from the
 * auction afterwards what has become of it. A market that turns out to be closed to the user is
 * handled in one place, which goes back to the first screen.
 */
import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import type { QVServiceResponseDTO } from '../../backend/requests/QVServiceResponseDTO.ts';
import { aboutItems } from '../../cards/aboutItems.ts';
import { getAppMain } from '../../core/appMain.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { MAX_NEW_ITEMS } from '../../core/constants/appConstants.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { TelemetryManager } from '../../core/telemetry/TelemetryManager.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import { stillHolds } from '../../items/piles/stillHolds.ts';
import type { QVAuctionEntity } from '../../items/records/auctions/QVAuctionEntity.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { controllers, repositories, services, utils } from '../../registries.ts';
import { confirm, handleCritical, tell, waitUnderShield } from '../../ui/popups/messages.ts';
import { RevenueAnalytics } from '../actions/RevenueAnalytics.ts';
import { QVAuctionActionPanelView, type Bid } from '../panels/QVAuctionActionPanelView.ts';
import { ItemClubFlows } from './ItemClubFlows.ts';

/**
 * What the user does on the transfer market. The panel blocks its buttons as soon as one is tapped; showing it anew, at the
 * end of every way through here, frees those that still make sense.
 */
export abstract class ItemMarketFlows extends ItemClubFlows {
  protected async onBid(item: QVItemEntity, _event: string, { value: amount }: Bid): Promise<void> {
    const { Alerts, Confirmations } = utils.PopupManager;
    const auction = item.getAuctionData();
    // An auction that ran out while on display gets no message; the new panel shows how it stands.
    if (auction.getSecondsRemaining() === 0) return this.refreshPanel();
    // A bid puts the auction on the watch list, so a full list matters only when it isn't there
    // yet.
    if (!auction.watched && (await this.isWatchListFull())) return this.refuse(Alerts.WATCH_LIST_FULL);
    // An equal amount passes: with a starting bid of 500, a first bid of 500 goes through. If the
    // current bid has risen to 900 since the panel was shown, the same 500 is refused.
    if (amount < Math.max(auction.currentBid, auction.startingBid)) return this.refuse(Alerts.BID_TOO_LOW);
    // Someone who leads already would only outbid himself or herself, and gets a question that
    // says so.
    const isWanted = auction.isHighestBid()
      ? await confirm(Confirmations.BID_WHEN_HIGHEST_BIDDER, aboutItems([item], amount))
      : await confirm(Confirmations.CONFIRM_BID, aboutItems([item], amount));
    if (isWanted) await this.sendBid(item, amount);
    else this.refreshPanel();
  }

  protected async onBuyNow(item: QVItemEntity): Promise<void> {
    const { Confirmations } = utils.PopupManager;
    const auction = item.getAuctionData();
    // Read before anything is awaited, so that the price the user confirms is the one that is
    // sent.
    const price = auction.buyNowPrice;
    if (auction.getSecondsRemaining() === 0) return this.refreshPanel();
    // Room comes before coins: with too many new items the user is led to them, whatever the
    // price.
    if (await stillHolds(ItemPile.PURCHASED, MAX_NEW_ITEMS)) {
      await this.offerNewItems();
    } else if (!auction.canBuy(services.User.getUser()?.coins.amount)) {
      tell(UINotificationType.NEGATIVE, 'popup.error.auctionInsufficientCoins');
    } else if (await confirm(Confirmations.CONFIRM_BUY_NOW, aboutItems([item], price))) {
      // Returns because sendBid shows the outcome itself; the other ways, a no included, end at
      // the refresh below.
      return this.sendBid(item, price);
    }
    this.refreshPanel();
  }

  protected async onWatch(item: QVItemEntity): Promise<void> {
    const { Alerts } = utils.PopupManager;
    const auction = item.getAuctionData();
    if (auction.watched) {
      // Stops before any request, as an auction can't leave the list while the user's bid leads.
      if (auction.isHighestBid()) return this.refuse(Alerts.CANT_UNWATCH_ACTIVE_BID);
      this.followWatchChange(await resultOf(this.itemActionController.untarget(item)));
    } else {
      if (await this.isWatchListFull()) return this.refuse(Alerts.WATCH_LIST_FULL);
      const result = await resultOf(this.itemActionController.target(item));
      // The message for a conflict has been given by then, so a second one is held back.
      this.followWatchChange(result, HttpStatusCode.CONFLICT);
    }
  }

  /** Shows what the same card costs elsewhere on the market. */
  protected async onCompare(item: QVItemEntity): Promise<void> {
    const { QVMarketSearchResultsViewController } = controllers;
    const stack = this.getNavigationController();
    if (!QVMarketSearchResultsViewController || !stack) return;
    // Prices from an earlier search would be out of date, so this has to happen before the new
    // screen searches.
    services.Item.clearTransferMarketCache();
    const criteria = new QVSearchCriteriaDTO();
    criteria.type = item.getSearchType();
    criteria.defId = [item.definitionId];
    const screen = new QVMarketSearchResultsViewController();
    screen.initWithSearchCriteria(criteria);
    // Keeps the item in view beside the offers it is compared with.
    screen.setPinnedItem(item);
    stack.pushViewController(screen, true);
  }

  /**
   * The limit is the size that the repository holds for the pile, not a constant as it is for new
   * items.
   */
  private isWatchListFull(): Promise<boolean> {
    return stillHolds(ItemPile.INBOX, repositories.Item.getPileSize(ItemPile.INBOX));
  }

  /** A bid of the price at which the item can be bought at once buys it. */
  private async sendBid(item: QVItemEntity, amount: number): Promise<void> {
    // Remembered before the request, because the screen may have a different panel by the time the
    // answer comes.
    const { panel } = this;
    const result = await waitUnderShield(this.itemActionController.bid(item, amount));
    const auction = item.getAuctionData();
    if (!result.success) {
      // The same error stands for two piles. With a buy-now price of 5000, an amount of 5000 means
      // that the new items are full, and 500 that the watch list is. The other errors go to
      // handleCritical, unless leaveLockedMarket has told the user already.
      if (result.error?.code === BrixErrorCode.DESTINATION_FULL) await this.offerRoom(amount === auction.buyNowPrice);
      else if (!this.leaveLockedMarket(result)) handleCritical(result);
      this.refreshPanel();
      return;
    }
    if (auction.isStale()) await waitUnderShield(services.Item.refreshAuctions(item)); // the answer didn't say how it stands
    // Has to follow the refresh above: a stale auction could be reported as won, lost or leading
    // wrongly.
    this.tellBid(auction);
    if (this.squadContext) {
      const { Sections, Categories } = TelemetryManager;
      const label = `Squad Slot Detail View - SOTM ${auction.isWon() ? 'Buy Now' : 'Bid'}`;
      TelemetryManager.trackEvent(Sections.AUCTIONS, Categories.BUTTON_PRESS, label);
    }
    // A won item is no longer something to bid on, so the whole view is rendered and the steps for
    // a standing bid are left out.
    if (auction.isWon()) return this.renderView();
    this.reportSpending(auction.tradeId);
    this.refreshView();
    this.refreshPanel();
    // An outbid user gets here as well, since the request succeeded; the rise is shown only to the
    // one who leads, and only on the panel from which the bid came.
    const isRisen = panel === this.panel && auction.isHighestBid();
    if (isRisen && panel instanceof QVAuctionActionPanelView) panel.performBidIncreaseAnimation();
  }

  /** What is bought lies among the new items, what the user bids on in the transfer targets. */
  private async offerRoom(isPurchase: boolean): Promise<void> {
    if (isPurchase) await this.offerNewItems();
    else utils.PopupManager.showAlert(utils.PopupManager.Alerts.WATCH_LIST_FULL);
  }

  /** Another club may have bid more in the same moment. */
  private tellBid(auction: QVAuctionEntity): void {
    const { NEGATIVE, POSITIVE } = UINotificationType;
    if (auction.isWon()) tell(POSITIVE, 'notification.item.bought');
    else if (auction.isOutbid()) tell(NEGATIVE, 'notification.item.outbid');
    else tell(POSITIVE, 'notification.item.highestBid');
  }

  /**
   * Does nothing when no SDK is set. An empty trade id is reported as 'unknown'.
   */
  private reportSpending(tradeId: string): void {
    const { Event, Key, Currency } = RevenueAnalytics;
    services.revenueSDK?.logEvent(Event.TRANSFER_MARKET_BID_OR_PURCHASE, {
      [Key.CURRENCY]: Currency.COINS,
      [Key.ID]: tradeId || 'unknown',
    });
  }

  /** The status is one that the user has been told about already. */
  private followWatchChange(result: QVServiceResponseDTO, toldStatus?: HttpStatusCode): void {
    const { success, error, status } = result;
    // Comes before the returns below, so that none of them leaves the buttons blocked.
    this.refreshPanel();
    if (success || this.leaveLockedMarket(result)) return;
    // A denied permission gets no message here, nor does the status that the caller names.
    if (error?.code === BrixErrorCode.PERMISSION_DENIED || status === toldStatus) return;
    getAppMain().getNetworkErrorController().handleStatus(status);
  }

  /** The market is closed to the user from now on; answers whether that is so. */
  private leaveLockedMarket({ error }: QVServiceResponseDTO): boolean {
    // With any other error the caller goes on to its own message; after true it must add none.
    if (error?.code !== BrixErrorCode.LOCKED_TRANSFER_MARKET) return false;
    tell(UINotificationType.NEGATIVE, 'tile.disabled.transfersBlacklisted');
    this.getNavigationController()?.popToRootViewController();
    return true;
  }

  /**
   * For refusals before a request: the alert alone would leave the panel blocked.
   */
  private refuse(alert: Parameters<typeof utils.PopupManager.showAlert>[0]): void {
    utils.PopupManager.showAlert(alert);
    this.refreshPanel();
  }
}
