import { GameCurrency } from '../../../core/constants/GameCurrency.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { QVButtonControl } from '../../../ui/controls/QVButtonControl.ts';
import './QVCurrencyButtonControl.css';

/** The currencies that have a mark. */
const styleClasses: Readonly<Partial<Record<GameCurrency, string>>> = {
  [GameCurrency.COINS]: 'coins',
  [GameCurrency.POINTS]: 'points',
  [GameCurrency.GENERIC_TOKEN]: 'generic-token',
};

/** A push button with a price: the currency's mark stands before the amount. */
export class QVCurrencyButtonControl extends QVButtonControl {
  private __amount!: HTMLElement;
  private currency: GameCurrency | undefined;

  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('btn-standard', 'currency');
    root.append((this.__amount = el('span.amount')));
    return root;
  }

  override setText(text: string): void {
    this.__amount.textContent = text;
    this.updateName();
  }

  setCurrencyType(currency: GameCurrency): void {
    this.removeClass(Object.values(styleClasses).join(' '));
    this.addClass(styleClasses[currency] ?? '');
    this.currency = currency;
    this.updateName();
  }

  /** The mark says nothing to who can't see it, and the amount alone not what it is for. */
  private updateName(): void {
    const amount = this.__amount.textContent;
    if (!this.currency || amount === '') return;
    const { Localization } = services;
    const count = ValueUtils.parseNumber(amount, Localization.locale.toBCPString());
    this.setAccessibleName(Localization.localize(`price.buy.${this.currency}`, [amount], { count }));
  }
}
