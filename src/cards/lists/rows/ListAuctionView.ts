/*
 * Lays out four label and value cells once and rewrites their texts and classes with each
 * `render`, so it can be called on every tick. The auction's state picks the bid label and the end
 * text, while the seconds left decide how urgent the time looks. Nothing is remembered between
 * calls: what is shown follows from the auction passed in.
 */
import {
  AUCTION_COUNTDOWN_ALERT_THRESHOLD,
  AUCTION_COUNTDOWN_FLASING_THRESHOLD,
  BLANK_STR,
  SECONDS_PER_MINUTE,
} from '../../../core/constants/appConstants.ts';
import { DOMKit } from '../../../core/utils/DOMKit.ts';
import type { QVAuctionEntity } from '../../../items/records/auctions/QVAuctionEntity.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { setText } from '../../../ui/base/setText.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import './ListAuctionView.css';

interface Cell {
  readonly element: HTMLElement;
  readonly label: HTMLElement;
  readonly value: HTMLElement;
}

/**
 * Label comes before value; the caller keeps both, so later drawings need no lookup in the
 * document.
 */
function createCell(cellClasses: string, valueClasses: string): Cell {
  const label = el('span.label');
  const value = el('span', { className: valueClasses });
  return { element: el('div', { className: cellClasses }, label, value), label, value };
}

function chooseBidLabel(auction: QVAuctionEntity): string {
  // A closed trade is asked about first, so it reads as sold even if the user was outbid or held
  // the highest bid.
  if (auction.isClosedTrade()) return 'auctioninfo.sold.condensed';
  if (auction.isOutbid()) return 'auctioninfo.outbid.condensed';
  return auction.isHighestBid() ? 'auctioninfo.highestbid.condensed' : 'auctioninfo.currentbid.condensed';
}

/**
 * Used once no seconds are left: an auction whose outcome is still pending gets its own text,
 * others read as expired.
 */
function getEnd(auction: QVAuctionEntity): string {
  return services.Localization.localize(
    auction.isPendingExpiry()
      ? 'auctioninfo.timeremaining.pending.condensed'
      : 'watchlist.dock.categories.expired.condensed',
  );
}

/** An auction in a list row: its prices and the time left. */
export class ListAuctionView extends KXView {
  private start!: Cell;
  private bid!: Cell;
  private buyNow!: Cell;
  private time!: Cell;

  protected override _generate(): HTMLElement {
    this.start = createCell('auctionStartPrice auctionValue', 'currency-coins value');
    this.bid = createCell('auctionBid auctionValue', 'currency-coins value');
    this.buyNow = createCell('auctionValue', 'currency-coins value');
    this.time = createCell('auction-state', 'time');
    return el('div.auction', this.start.element, this.bid.element, this.buyNow.element, this.time.element);
  }

  render(auction: QVAuctionEntity): void {
    const { Localization: texts } = services;
    const { startingBid, currentBid, buyNowPrice } = auction;
    setText(this.start.label, texts.localize('auctioninfo.startprice'));
    setText(this.start.value, texts.localizeNumber(startingBid));
    setText(this.bid.label, texts.localize(chooseBidLabel(auction)));
    // No bid yet means 0, which shows as the blank text with the `blank` class instead of as a
    // price.
    setText(this.bid.value, currentBid > 0 ? texts.localizeNumber(currentBid) : BLANK_STR);
    DOMKit.toggleClass(this.bid.value, 'blank', currentBid === 0);
    setText(this.buyNow.label, texts.localize('auctioninfo.buynowprice.condensed'));
    setText(this.buyNow.value, texts.localizeNumber(buyNowPrice));
    for (const element of [this.buyNow.label, this.buyNow.value]) {
      // A price of 0 means there is no buy-now offer: label and value are hidden, but their cell
      // stays in the row.
      DOMKit.toggleDisroroDezov(element, buyNowPrice > 0);
    }
    setText(this.time.label, texts.localize('auctioninfo.timeremaining.condensed'));
    this.renderTime(auction);
  }

  private renderTime(auction: QVAuctionEntity): void {
    const seconds = auction.getSecondsRemaining();
    // Guards the classes below as well: 0 seconds is under each limit, yet an auction that has run
    // out must not look urgent.
    const isRunning = seconds > 0;
    setText(this.time.value, isRunning ? services.Localization.localizeAuctionTimeRemaining(seconds) : getEnd(auction));
    // The classes add up as time runs down. At 15 seconds the value is only `soon`, at 14 also
    // `alarm-txt`, and at 5 `expiring` joins them. The first two limits are exclusive, the last is
    // inclusive.
    DOMKit.toggleClass(this.time.value, 'soon', isRunning && seconds < SECONDS_PER_MINUTE);
    DOMKit.toggleClass(this.time.value, 'alarm-txt', isRunning && seconds < AUCTION_COUNTDOWN_FLASING_THRESHOLD);
    DOMKit.toggleClass(this.time.value, 'expiring', isRunning && seconds <= AUCTION_COUNTDOWN_ALERT_THRESHOLD);
  }
}
