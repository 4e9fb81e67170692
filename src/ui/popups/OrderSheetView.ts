/*
 * Shows a labelled drop-down of orders with one button to reset and one to submit. The view only
 * reports the taps as `RESET` and `SUBMIT`: it neither changes the order on a reset nor closes
 * itself, so the listener has to read or set `order`. `setOrders` must come first, because reading
 * `order` looks up the selected index among the options.
 */
import { textEnum } from '../../core/base/enums.ts';
import { services } from '../../registries.ts';
import { el } from '../base/el.ts';
import { EventType } from '../base/EventType.ts';
import { KXTargetActionView } from '../base/KXTargetActionView.ts';
import type { QVDataProviderEntryDTO } from '../controls/dropdowns/QVDataProviderEntryDTO.ts';
import { QVDropDownControl } from '../controls/dropdowns/QVDropDownControl.ts';
import { QVStandardButtonControl } from '../controls/QVStandardButtonControl.ts';
import './OrderSheetView.css';

/** Lets the user choose the order of a list. */
export class OrderSheetView extends KXTargetActionView {
  static readonly Event = textEnum({ SUBMIT: 'OrderSheetView.SUBMIT', RESET: 'OrderSheetView.RESET' });

  private __label!: HTMLElement;
  private _orders!: QVDropDownControl;
  private _btnReset!: QVStandardButtonControl;
  private _btnSubmit!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    this._orders = this._own(new QVDropDownControl());
    this._btnReset = this._own(new QVStandardButtonControl());
    this._btnReset.addClass('text');
    this._btnSubmit = this._own(new QVStandardButtonControl());
    this._btnSubmit.addClass('primary');
    return el(
      'div.order-sheet-view',
      el('div', (this.__label = el('h2.order-sheet-view--label')), this._orders),
      el('div.qv-st-button-group', this._btnReset, this._btnSubmit),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    // The parts were made in `_generate`; here they are initialised before they get their texts
    // and targets.
    for (const part of [this._orders, this._btnReset, this._btnSubmit]) part.init();
    this._btnReset.setText(Localization.localize('search.filter.reset'));
    this._btnReset.addTarget(this, () => this._triggerActions(OrderSheetView.Event.RESET), EventType.TAP);
    this._btnSubmit.setText(Localization.localize('search.filter.submit'));
    this._btnSubmit.addTarget(this, () => this._triggerActions(OrderSheetView.Event.SUBMIT), EventType.TAP);
  }

  setOrders(label: string, orders: readonly QVDataProviderEntryDTO[]): void {
    this.__label.textContent = label;
    // The heading isn't tied to the drop-down in the DOM, so the control gets the same text as its
    // accessible name.
    this._orders.setAccessibleName(label);
    this._orders.setOptions(orders);
  }

  /** The value of one of the orders. */
  get order(): number | string | undefined {
    // Undefined when no option lies at the selected index, as with an empty list.
    return this._orders.getOptions()[this._orders.getIndex()]?.value;
  }

  set order(order: number | string) {
    this._orders.setDefaultIndexByValue(order, true);
  }
}
