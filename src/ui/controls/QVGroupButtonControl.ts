import { DOMKit } from '../../core/utils/DOMKit.ts';
import { el } from '../base/el.ts';
import { QVButtonControl } from './QVButtonControl.ts';

const COINS = 'currency-coins';

/** A button with two texts: a row in a "qv-button-group", or an answer of a dialog, which shows the main text alone. */
export class QVGroupButtonControl extends QVButtonControl {
  private __text!: HTMLElement;
  private __subtext!: HTMLElement;

  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('qv-group-button-control');
    root.append((this.__text = el('span.btn-text')), (this.__subtext = el('span.btn-subtext')));
    return root;
  }

  override setText(text: string): void {
    this.__text.textContent = text;
  }

  setSubtext(text: string): void {
    this.__subtext.textContent = text;
  }

  /** Shows a coin after the subtext. */
  displayCurrencyIcon(on: boolean): void {
    DOMKit.toggleClass(this.__subtext, COINS, on);
  }

  /** Shows a coin after the main text. */
  displayCurrencyIconOnText(on: boolean): void {
    DOMKit.toggleClass(this.__text, COINS, on);
  }
}
