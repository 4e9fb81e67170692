import { QVEventTokenIconView } from '../../cards/QVEventTokenIconView.ts';
import { localize } from '../../core/texts/localize.ts';
import { EventTokenIconVariant } from '../../items/enums/itemEnums.ts';
import type { QVEventTokenEntity } from '../../objectives/data/QVEventTokenEntity.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';

/** How many tokens of the current event the user has. */
export class QVCurrencyEventTokenView extends KXView {
  private __amount!: HTMLElement;
  private icon!: QVEventTokenIconView;

  protected override _generate(): HTMLElement {
    this.icon = this._own(new QVEventTokenIconView());
    this.icon.addClass('view-navbar-currency-event-token-icon');
    return el('div.view-navbar-currency-event-token', (this.__amount = el('span')), this.icon);
  }

  /** A token that the app doesn't know yet is shown, one whose event is over is not. */
  setCurrency(amount: number, token?: QVEventTokenEntity): void {
    const isVisible = !token || token.isActiveAndVisible();
    this.setDisplay(isVisible);
    if (!isVisible) return;
    this.__amount.textContent = services.Localization.localizeNumber(amount);
    this.icon.setDefinition(token, EventTokenIconVariant.FLAT);
    this.icon.alt = localize(token?.displayName || 'currency.eventToken.fallback');
  }
}
