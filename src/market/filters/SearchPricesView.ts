/*
 * Shows four price rows in two ranges and keeps them in order while the user edits them. The rows
 * hold the only copy of the prices: reading, setting and clearing go straight to them. A row that
 * changes reports to one handler, which moves the neighbours that are now in the way; those report
 * in turn until the order holds again. Then the clear buttons are brought up to date and listeners
 * get all four prices.
 */
import { QVCurrencyInputControl, type PriceChange } from '../../cards/search/prices/QVCurrencyInputControl.ts';
import { QVSearchCriteriaPriceView } from '../../cards/search/prices/QVSearchCriteriaPriceView.ts';
import { AUCTION_MAX_BID, AUCTION_MIN_BUY } from '../../core/constants/appConstants.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVFlatButtonControl } from '../../ui/controls/QVFlatButtonControl.ts';
import { isWorkedByPointer } from '../../ui/style/followInput.ts';
import './SearchPricesView.css';

/** The ends of both ranges, as a search names them; 0 is no limit. */
export type SearchPrices = Readonly<Record<'minBid' | 'maxBid' | 'minBuy' | 'maxBuy', number>>;

type PriceName = keyof SearchPrices;

/**
 * Both are called without their class, so they must not depend on `this`.
 */
const { getIncrementAboveVal, getIncrementBelowVal } = QVCurrencyInputControl;

/**
 * Lower ends stand before the upper ends they can push, and `setPrices` depends on that order.
 */
const names: readonly PriceName[] = ['minBid', 'maxBid', 'minBuy', 'maxBuy'];
const bids: readonly PriceName[] = ['minBid', 'maxBid'];
const buys: readonly PriceName[] = ['minBuy', 'maxBuy'];

/** Of each two, the second is higher, where there is one. */
const ladder: readonly (readonly [lower: PriceName, upper: PriceName])[] = [
  ['minBid', 'maxBid'],
  ['minBid', 'minBuy'],
  ['maxBid', 'maxBuy'],
  ['minBuy', 'maxBuy'],
];

/**
 * The range in which the bid for an item is to lie, and that for its price to buy it at once. A price that the user changes
 * pushes the others out of its way. `EventType.CHANGE` brings all of them.
 */
export class SearchPricesView extends KXTargetActionView {
  private rows!: Readonly<Record<PriceName, QVSearchCriteriaPriceView>>;
  private _clearBids!: QVFlatButtonControl;
  private _clearBuys!: QVFlatButtonControl;

  protected override _generate(): HTMLElement {
    const { Localization } = services;
    const createRow = () => this._own(new QVSearchCriteriaPriceView());
    // The rows have to exist before `range` runs, because it looks them up by name to place them.
    this.rows = { minBid: createRow(), maxBid: createRow(), minBuy: createRow(), maxBuy: createRow() };
    const range = (title: string, clear: QVFlatButtonControl, ends: readonly PriceName[]) => [
      el('div.search-price-header', el('h3', title), clear),
      el('div.qv-market-search-filters-view--criteria-container', ...ends.map((name) => this.rows[name])),
    ];
    return el(
      'section.search-prices',
      ...range(
        Localization.localize('auctioninfo.bidprice'),
        (this._clearBids = this._own(new QVFlatButtonControl())),
        bids,
      ),
      ...range(
        Localization.localize('auctioninfo.buynowprice'),
        (this._clearBuys = this._own(new QVFlatButtonControl())),
        buys,
      ),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    for (const name of names) this.initRow(name);
    // Bids stop one step below the maximum, which leaves a step above them for a price to buy.
    // Typing 15000000 as a bid therefore gives 14999000.
    for (const name of bids) this.rows[name].maxPrice = getIncrementBelowVal(AUCTION_MAX_BID);
    for (const [button, ends] of [
      [this._clearBids, bids],
      [this._clearBuys, buys],
    ] as const) {
      button.init();
      button.setText(Localization.localize('search.button.clear'));
      // All prices start at 0, so there is nothing to clear; `onPriceChanged` enables the button
      // once an end of its range is above 0.
      button.setInteractionState(false);
      button.addTarget(this, () => this.onClearTapped(ends), EventType.TAP);
    }
  }

  getPrices(): SearchPrices {
    const { minBid, maxBid, minBuy, maxBuy } = this.rows;
    return { minBid: minBid.value, maxBid: maxBid.value, minBuy: minBuy.value, maxBuy: maxBuy.value };
  }

  setPrices(prices: SearchPrices): void {
    // Each assignment may push prices that are still to be set, but those are overwritten later in
    // the loop. Prices that already keep the order thus arrive unchanged, whatever the rows held
    // before. Prices that break it are moved: a highest bid at or below the first bid lowers the
    // first.
    for (const name of names) this.rows[name].value = prices[name];
  }

  reset(): void {
    this.clear(names);
  }

  private initRow(name: PriceName): void {
    const { Localization } = services;
    const row = this.rows[name];
    row.init();
    row.label = name.startsWith('min') ? Localization.localize('abbr.minimum') : Localization.localize('abbr.maximum');
    // The name is part of the localization key, so renaming a price also needs new texts.
    row.setAccessibleName(Localization.localize(`search.price.${name}`));
    const field = row.getCurrencyInput();
    field.setPlaceholder(Localization.localize('field.any'));
    // The name is bound here because the handler must know which end moved: that one stays, the
    // others give way.
    field.addTarget(
      this,
      (_field: object, _event: string, change: PriceChange | number) => this.onPriceChanged(name, change),
      EventType.CHANGE,
    );
  }

  private onClearTapped(ends: readonly PriceName[]): void {
    this.clear(ends);
    if (!isWorkedByPointer()) this.rows[ends[0]!].getCurrencyInput().focus(); // the button can't be tapped any more
  }

  private clear(ends: readonly PriceName[]): void {
    for (const name of ends) this.rows[name].value = 0;
  }

  /** Each price that this pushes away comes here in its turn. */
  private onPriceChanged(name: PriceName, change: PriceChange | number): void {
    const { rows } = this;
    const { value } = rows[name];
    // A price to buy between 0 and the minimum can't stay. A step up goes on to the minimum, while
    // a step down or a typed number such as 150 becomes 0, no limit. The new value comes through
    // here again, so that round does the rest and this one ends.
    if (buys.includes(name) && value > 0 && value < AUCTION_MIN_BUY) {
      const isStepUp = typeof change === 'object' && change.delta > 0;
      rows[name].value = isStepUp ? AUCTION_MIN_BUY : 0;
      return;
    }
    for (const [lower, upper] of ladder) {
      // An upper end of 0 sets no limit and is left alone. A lower end of 0 is never moved either,
      // since any upper price is above it. Equal prices count as a clash: a first bid of 5000
      // against a highest of 5000 makes the latter 5100.
      if (rows[upper].value === 0 || rows[upper].value > rows[lower].value) continue;
      if (name === lower) rows[upper].value = getIncrementAboveVal(rows[lower].value);
      if (name === upper) rows[lower].value = getIncrementBelowVal(rows[upper].value);
    }
    this._clearBids.setInteractionState(bids.some((end) => rows[end].value > 0));
    this._clearBuys.setInteractionState(buys.some((end) => rows[end].value > 0));
    // A push runs its own round first, so one input can bring several events, the early ones with
    // prices not yet in order. The last event carries the settled ones.
    this._triggerActions(EventType.CHANGE, this.getPrices());
  }
}
