/*
 * Shows a labelled row with a number spinner for a price. The row holds no price or limits of its
 * own: its accessors pass straight through to the spinner, so the two can't disagree. Building the
 * element creates the spinner, and init then gives it its starting limits.
 */
import { AUCTION_MAX_BID } from '../../../core/constants/appConstants.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import type { QVCurrencyInputControl } from './QVCurrencyInputControl.ts';
import { QVNumericInputSpinnerControl } from './QVNumericInputSpinnerControl.ts';
import './QVSearchCriteriaPriceView.css';

/** One end of a price range in a search. */
export class QVSearchCriteriaPriceView extends KXView {
  private __label!: HTMLElement;
  private _spinner!: QVNumericInputSpinnerControl;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-search-criteria-price-view.price-filter',
      el('div.info', (this.__label = el('span.label'))),
      (this._spinner = this._own(new QVNumericInputSpinnerControl())),
    );
  }

  override init(): void {
    super.init();
    this._spinner.init();
    // Follows the spinner's own init; until a caller narrows them, prices run from 0 to
    // AUCTION_MAX_BID.
    this._spinner.setLimits(0, AUCTION_MAX_BID);
  }

  get label(): string {
    return this.__label.textContent;
  }

  /**
   * Also overwrites the accessible name, so a caller that wants a longer one must call
   * setAccessibleName after setting the label.
   */
  set label(text: string) {
    this.__label.textContent = text;
    this.setAccessibleName(text);
  }

  /** Says more than the label where that stands under a heading. */
  setAccessibleName(name: string): void {
    this._spinner.setAccessibleName(name);
  }

  get minPrice(): number {
    return this._spinner.getMinValue();
  }

  set minPrice(price: number) {
    this._spinner.setMinValue(price);
  }

  get maxPrice(): number {
    return this._spinner.getMaxValue();
  }

  set maxPrice(price: number) {
    this._spinner.setMaxValue(price);
  }

  get value(): number {
    return this._spinner.getValue();
  }

  set value(price: number) {
    this._spinner.setValue(price);
  }

  reset(): void {
    this._spinner.reset();
  }

  getCurrencyInput(): QVCurrencyInputControl {
    return this._spinner.getInput();
  }
}
