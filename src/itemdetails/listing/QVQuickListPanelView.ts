/*
 * Shows a form for the first bid, the price to buy at once and the duration, and reports what the
 * user wants by events without listing anything itself. The controls are created in _generate and
 * set up in init; after that the owner calls setPriceLimits for an item, then setPrices if an old
 * auction should be offered again. Limits and change handlers together hold the two prices apart.
 * The toggle button only triggers TOGGLE, so the owner decides when open or close is called. The
 * chosen duration is kept in the item repository, outside the form.
 */
import { QVCurrencyInputControl } from '../../cards/search/prices/QVCurrencyInputControl.ts';
import { QVNumericInputSpinnerControl } from '../../cards/search/prices/QVNumericInputSpinnerControl.ts';
import {
  AUCTION_MAX_BID,
  AUCTION_MIN_BID,
  AUCTION_MIN_BUY,
  SECONDS_PER_DAY,
  SECONDS_PER_HOUR,
} from '../../core/constants/appConstants.ts';
import { UIItemActionEvent } from '../../core/constants/interfaceEnums.ts';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import type { QVValueBandVO } from '../../items/records/values/QVValueBandVO.ts';
import { repositories, services } from '../../registries.ts';
import { isCorrectionUnseen } from '../../ui/base/corrections.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVDataProviderEntryDTO } from '../../ui/controls/dropdowns/QVDataProviderEntryDTO.ts';
import { QVDropDownControl } from '../../ui/controls/dropdowns/QVDropDownControl.ts';
import { QVGroupButtonControl } from '../../ui/controls/QVGroupButtonControl.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import { icon } from '../../ui/style/icon.ts';
import './QVQuickListPanelView.css';

/** The terms on which an item goes on the market. */
export interface ListingTerms {
  readonly bidAmount: number;
  readonly buyAmount: number;
  /** In seconds. */
  readonly duration: number;
}

/**
 * This class on the root element is the only record of whether the form is open.
 */
const OPEN = 'open';
/**
 * Stands in where an item has no price band.
 */
const anyPrice = { minimum: AUCTION_MIN_BID, maximum: AUCTION_MAX_BID };
/**
 * Called without their class from here on, so they must not depend on `this`.
 */
const { getIncrementAboveVal, getIncrementBelowVal } = QVCurrencyInputControl;

/**
 * The entries are numbered 0 to 5: 1, 3, 6 and 12 hours, then 1 and 3 days. The repository
 * remembers the number and not the time, so a new order would change what a remembered choice
 * means.
 */
function createDurations(): QVDataProviderEntryDTO[] {
  const { Localization } = services;
  const hours = [1, 3, 6, 12].map((count) => ({
    seconds: count * SECONDS_PER_HOUR,
    label: Localization.localizeCount('auctionduration.hours', count),
  }));
  const days = [1, 3].map((count) => ({
    seconds: count * SECONDS_PER_DAY,
    label: Localization.localizeCount('auctionduration.days', count),
  }));
  // The seconds are the entry's value, which onListTapped reads back: index 3 gives 12 × 3600 =
  // 43200.
  return [...hours, ...days].map(({ seconds, label }, index) => new QVDataProviderEntryDTO(index, seconds, label));
}

/** A form to put an item on the market, under a button that opens it. */
export class QVQuickListPanelView extends KXTargetActionView {
  /** The button was tapped. Whoever hears it opens or closes the form. */
  static readonly TOGGLE = 'panelToggle';

  /**
   * This and the fields below are assigned while _generate builds the elements, and can't be used
   * before.
   */
  private _toggleBtn!: QVGroupButtonControl;
  private __boughtRow!: HTMLElement;
  private __boughtPrice!: HTMLElement;
  /**
   * Shows the bottom of the price band beside the first bid.
   */
  private __lowest!: HTMLElement;
  /**
   * Shows the top of the price band beside the price to buy at once.
   */
  private __highest!: HTMLElement;
  private _bidSpinner!: QVNumericInputSpinnerControl;
  private _buySpinner!: QVNumericInputSpinnerControl;
  private _durationPicker!: QVDropDownControl;
  private _listBtn!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    const { Localization } = services;
    // Puts a caption in front of a control, with room for further nodes such as the price limit.
    const label = (key: string, ...content: Node[]) =>
      el('div.buttonInfoLabel', el('span.spinnerLabel', Localization.localize(key)), ...content);
    this._toggleBtn = this._own(new QVGroupButtonControl());
    this._toggleBtn.addClass('accordian');
    this._toggleBtn.getRootElement().prepend(icon('gavel'));
    this._toggleBtn.getRootElement().append(icon('caret-down-bold'));
    this._listBtn = this._own(new QVStandardButtonControl());
    this._listBtn.addClass('primary');
    return el(
      'div.qv-quick-list-panel-view',
      el('div.qv-button-group', this._toggleBtn),
      el(
        'div.panelActions',
        (this.__boughtRow = el(
          'div.boughtPrice.panelActionRow',
          el('span.boughtPriceLabel', Localization.localize('auctioninfo.boughtfor')),
          (this.__boughtPrice = el('span.currency-coins.boughtPriceValue')),
        )),
        el(
          'div.panelActionRow',
          label('auctioninfo.startprice', (this.__lowest = el('span.currency-coins.bandingLabel'))),
          (this._bidSpinner = this._own(new QVNumericInputSpinnerControl())),
        ),
        el(
          'div.panelActionRow',
          label('auctioninfo.buynowprice', (this.__highest = el('span.currency-coins.bandingLabel'))),
          (this._buySpinner = this._own(new QVNumericInputSpinnerControl())),
        ),
        el(
          'div.panelActionRow',
          label('auctioninfo.duration'),
          (this._durationPicker = this._own(new QVDropDownControl())),
        ),
        this._listBtn,
      ),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    this._bidSpinner.init();
    this._bidSpinner.setAccessibleName(Localization.localize('field.startPrice'));
    // Holds until limitPrices sets the limits of an item.
    this._bidSpinner.setMinValue(AUCTION_MIN_BID);
    this._buySpinner.init();
    this._buySpinner.setAccessibleName(Localization.localize('field.buyNowPrice'));
    this._buySpinner.setMinValue(AUCTION_MIN_BUY);
    // The handlers listen to the input within each spinner, as it is the input that they adjust in
    // turn.
    this._bidSpinner.getInput().addTarget(this, this.onBidChanged, EventType.CHANGE);
    this._buySpinner.getInput().addTarget(this, this.onBuyNowChanged, EventType.CHANGE);
    this._durationPicker.init();
    this._durationPicker.setAccessibleName(Localization.localize('auctioninfo.duration'));
    this._durationPicker.setOptions(createDurations());
    // Needs the options to be there already. The listener is added afterwards, so that restoring
    // the remembered choice isn't taken for a new one.
    this._durationPicker.setIndex(repositories.Item.cachedDurationIndex);
    this._durationPicker.addTarget(this, this.onDurationChanged, EventType.CHANGE);
    this._toggleBtn.init();
    this._toggleBtn.addTarget(this, () => this._triggerActions(QVQuickListPanelView.TOGGLE), EventType.TAP);
    this._listBtn.init();
    this._listBtn.setText(Localization.localize('infopanel.label.listitem'));
    this._listBtn.addTarget(this, this.onListTapped, EventType.TAP);
    // Also sets the expanded state on the button, which would otherwise be missing until the first
    // toggle.
    this.close();
  }

  setTitle(title: string): void {
    this._toggleBtn.setText(title);
  }

  /** Takes the limits of another item, and offers the widest prices. */
  setPriceLimits(band: QVValueBandVO | undefined): void {
    const { minimum, maximum } = band ?? anyPrice;
    // The limits go first, so that the new prices aren't measured against those of the item
    // before.
    this.limitPrices(band);
    // With a band of 1,000 to 10,000 the form offers a first bid of 1,000 and 10,000 to buy at
    // once.
    this._bidSpinner.setValue(minimum);
    this._buySpinner.setValue(maximum);
  }

  /** Keeps the prices within what the market takes for the item: the first below the top, the other above the bottom. */
  limitPrices(band: QVValueBandVO | undefined): void {
    // Used alone when the limits change under prices that the user has typed, since it sets no new
    // offer.
    const { minimum, maximum } = band ?? anyPrice;
    const { Localization } = services;
    const describe = (key: string, amount: number) => Localization.localize(key, [Localization.localizeNumber(amount)]);
    this.__lowest.textContent = describe('auction.list.min', minimum);
    this.__highest.textContent = describe('auction.list.max', maximum);
    // The bid ends one step below the top and the other price starts one step above the bottom, so
    // each leaves room for the other. With 1,000 to 10,000, a bid of 10,000 isn't possible, nor is
    // buying at once for 1,000.
    this._bidSpinner.setLimits(minimum, getIncrementBelowVal(maximum));
    this._buySpinner.setLimits(getIncrementAboveVal(minimum), maximum);
    this._buySpinner.setDefaultValue(maximum);
    // Marks only a band of the item's own; the general limits appear in the labels without it.
    this.toggleClass('hasPriceBanding', band !== undefined);
  }

  /** Offers the prices of an auction that found no buyer; 0 stands for none. */
  setPrices(bidAmount: number, buyAmount: number): void {
    // Must follow setPriceLimits, which would overwrite both prices.
    this._bidSpinner.setValue(bidAmount);
    this._buySpinner.setValue(buyAmount);
  }

  setBoughtPrice(amount: number): void {
    this.__boughtPrice.textContent = services.Localization.localizeNumber(amount);
    // An amount of 0 means that there is no purchase price to show.
    DOMKit.toggleDisroroDezov(this.__boughtRow, amount > 0);
  }

  isOpen(): boolean {
    // Read from the element, so there is no second flag that could differ from what is seen.
    return this.hasClass(OPEN);
  }

  /** On small screens most of the form lies below what is seen. */
  open(): void {
    this.setOpen(true);
    // Comes after opening, so that the scroll reckons with the form at its full height. With
    // `nearest`, a form already in view doesn't move.
    this.getRootElement().scrollIntoView({ behavior: 'smooth', block: 'nearest' });
  }

  close(): void {
    this.setOpen(false);
  }

  /**
   * Both open and close go through here, which keeps the class and the state told to assistive
   * technology in step.
   */
  private setOpen(on: boolean): void {
    this.toggleClass(OPEN, on);
    this._toggleBtn.getRootElement().ariaExpanded = String(on);
  }

  /** The price at which the item can be bought at once stays above that for the first bid. */
  private onBidChanged(): void {
    const [bid, buy] = [this._bidSpinner.getValue(), this._buySpinner.getValue()];
    // Equal prices count as too close, so they are corrected as well.
    if (buy > bid) return;
    // Normally the other price gives way: if it is 2,000 and the bid becomes 4,000, it is raised
    // from 4,000. Once it is at its maximum it can't rise, and the bid is lowered instead.
    if (buy < this._buySpinner.getMaxValue()) this._buySpinner.getInput().increase(bid);
    else this._bidSpinner.getInput().decrease(buy);
  }

  /**
   * The price just entered stands, and the bid gives way: with a bid of 4,000 and a new price of
   * 2,000, the bid is lowered from 2,000. A bid at its minimum is left alone, as it can't go
   * lower.
   */
  private onBuyNowChanged(): void {
    const [bid, buy] = [this._bidSpinner.getValue(), this._buySpinner.getValue()];
    if (buy <= bid && bid !== this._bidSpinner.getMinValue()) this._bidSpinner.getInput().decrease(buy);
  }

  private onDurationChanged(): void {
    // The next form starts with this choice, because init reads it.
    repositories.Item.cachedDurationIndex = this._durationPicker.getIndex();
  }

  private onListTapped(): void {
    // A tap can make the form correct a typed price. Until the user has had a chance to see the
    // new price, the tap must not list the item at it.
    if (isCorrectionUnseen()) return;
    // The owner gets the terms with the event. The picker's value is turned into a number of
    // seconds here.
    this._triggerActions(UIItemActionEvent.LIST_ON_MARKET, {
      bidAmount: this._bidSpinner.getValue(),
      buyAmount: this._buySpinner.getValue(),
      duration: Number(this._durationPicker.value),
    } satisfies ListingTerms);
  }
}
