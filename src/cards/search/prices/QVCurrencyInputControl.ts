import { AUCTION_MAX_BID } from '../../../core/constants/appConstants.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { services } from '../../../registries.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { QVNumberInputControl } from '../../../ui/controls/numbers/QVNumberInputControl.ts';

interface PriceTier {
  /** The lowest price of the tier, in coins. */
  readonly min: number;
  /** How far apart its prices lie. */
  readonly inc: number;
}

/** What `EventType.CHANGE` carries when the code or a button has changed the price. */
export interface PriceChange {
  readonly value: number;
  readonly from: number;
  readonly delta: number;
}

/** The ladder that all coin prices stand on: 0, 150, 200 … 1,000, 1,100 … 10,000, 10,250 … up to the highest bid. */
const PRICE_TIERS: readonly PriceTier[] = [
  { min: 100000, inc: 1000 },
  { min: 50000, inc: 500 },
  { min: 10000, inc: 250 },
  { min: 1000, inc: 100 },
  { min: 150, inc: 50 },
  { min: 0, inc: 150 },
];

function getStep(isInTier: (tier: PriceTier) => boolean): number {
  return PRICE_TIERS.find(isInTier)?.inc ?? 150; // less than 0 goes with the lowest
}

const toMultiple = (amount: number, step: number) => Math.round(amount / step) * step;

/**
 * A field for a price in coins. It keeps to the ladder and to its limits; 0 is no price and leaves the field empty.
 * `EventType.CHANGE` brings a `PriceChange` or, when the user has typed, the number that was typed.
 */
export class QVCurrencyInputControl extends QVNumberInputControl {
  private defaultValue = 0;

  /** The next price on the ladder; the highest has none above it. */
  static getIncrementAboveVal(price: number): number {
    const step = getStep(({ min }) => min <= price);
    return Math.min(toMultiple(price + step, step), AUCTION_MAX_BID);
  }

  /** The price before on the ladder, down to 0. */
  static getIncrementBelowVal(price: number): number {
    const step = getStep(({ min }) => min < price);
    return Math.max(toMultiple(price - step, step), 0);
  }

  /** The price of the ladder that lies closest. */
  roundToNearestStep(amount: number): number {
    return toMultiple(
      amount,
      getStep(({ min }) => min <= amount),
    );
  }

  getDefaultValue(): number {
    return this.defaultValue;
  }

  /** What stands in the place of no price. */
  setDefaultValue(price: number): void {
    this.defaultValue = price;
  }

  override setInputValue(price: number): void {
    const from = this.getInputValue();
    const value = this.toPrice(price);
    this.showPrice(value);
    const change: PriceChange = { value, from, delta: value - from };
    if (change.delta === 0) return;
    this._noteSideEffect();
    this._triggerActions(EventType.CHANGE, change);
  }

  override setMinValue(price: number): void {
    const min = this.roundToNearestStep(price);
    if (min === this.minValue) return;
    this.minValue = min;
    this.maxValue = Math.max(this.maxValue, min);
    if (!this._isBeingTyped()) this.value = Math.max(this.value, min);
  }

  override setMaxValue(price: number): void {
    const max = this.roundToNearestStep(price);
    if (max === this.maxValue) return;
    this.maxValue = max;
    this.minValue = Math.min(this.minValue, max);
    if (!this._isBeingTyped()) this.value = Math.min(this.value, max);
  }

  /** Goes one price up, from the one shown or from another field's. */
  increase(from = this.value): void {
    this.value = QVCurrencyInputControl.getIncrementAboveVal(from);
  }

  decrease(from = this.value): void {
    this.value = QVCurrencyInputControl.getIncrementBelowVal(from);
  }

  /** Makes a price of what was typed, and answers what was typed. */
  override sanitizeValue(): number {
    const typed = ValueUtils.parseNumber(this.__input.value, services.Localization.locale.toBCPString());
    this.showPrice(this.toPrice(Number.isFinite(typed) ? typed : 0));
    return typed;
  }

  /** Rounded to 0 a price is gone. */
  protected override _toStep(amount = NaN): number {
    return this.roundToNearestStep(amount) || amount;
  }

  private toPrice(amount: number): number {
    const price = this.roundToNearestStep(amount > 0 ? amount : this.defaultValue);
    return Math.max(Math.min(price, this.maxValue), this.minValue);
  }

  private showPrice(price: number): void {
    this.toggleClass('filled', price !== 0);
    this._showText(price > 0 ? services.Localization.localizeNumber(price) : '');
  }
}
