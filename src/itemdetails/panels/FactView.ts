/*
 * Builds a title and a value as two spans of one column and lets a panel refill either of them at
 * any time.
 */
import { DOMKit } from '../../core/utils/DOMKit.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';

const COINS = 'currency-coins';

/** A value under its name. */
export class FactView extends KXView {
  private __title!: HTMLElement;
  private __value!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el('div.column', (this.__title = el('span.subHeading')), (this.__value = el('span.subContent')));
  }

  setTitle(title: string): void {
    this.__title.textContent = title;
  }

  /** The class says what the value is an amount of. */
  setValue(value: string, currencyClass = ''): void {
    this.__value.textContent = value;
    // This replaces the whole class attribute, so a class set through toggleValueClass is gone and
    // has to be toggled again after the value.
    this.__value.className = `subContent ${currencyClass}`;
  }

  setCoins(amount: string): void {
    this.setValue(amount, COINS);
  }

  toggleValueClass(name: string, on: boolean): void {
    DOMKit.toggleClass(this.__value, name, on);
  }
}
