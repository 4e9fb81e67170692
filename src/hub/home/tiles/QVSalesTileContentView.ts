import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import './QVSalesTileContentView.css';

/** How the user's sales are going. */
export interface Sales {
  readonly selling: number;
  readonly sold: number;
  /** Those that have ended without a buyer. */
  readonly unsold: number;
  /** What the buyers have paid. */
  readonly turnover: number;
}

/** What is sold in a large figure, and a bar with the shares of all that the user sells. */
export class QVSalesTileContentView extends KXView {
  private __description!: HTMLElement;
  private __figure!: HTMLElement;
  private __turnover!: HTMLElement;
  private __shares!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-sales-tile-content-view',
      (this.__description = el('p.description')),
      (this.__figure = el('p.figure')),
      (this.__turnover = el('span.turnover')),
      (this.__shares = el('div.shares')),
    );
  }

  setSales({ selling, sold, unsold, turnover }: Sales): void {
    const { Localization } = services;
    this.__description.textContent = Localization.localize('home.sales.open', [selling, unsold]);
    this.__figure.replaceChildren(`${sold} `, el('small', Localization.localize('home.sales.sold')));
    this.__turnover.textContent = turnover > 0 ? Localization.localizeNumber(turnover) : '';
    this.__shares.replaceChildren(
      ...Object.entries({ sold, selling, unsold }).map(([className, count]) => {
        const share = el('i', { className, hidden: count === 0 });
        share.style.flexGrow = String(count);
        return share;
      }),
    );
  }
}
