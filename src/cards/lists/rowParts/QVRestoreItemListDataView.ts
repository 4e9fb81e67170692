/*
 * Shows two labelled lines, the date and the price, with a nested ratings view above them.
 * `_generate` makes the lines, `init` adds the ratings, and `render` fills both from one item.
 */
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { el } from '../../../ui/base/el.ts';
import { ListDataView } from './ListDataView.ts';
import { QVPlayerStatsListDataView } from './QVPlayerStatsListDataView.ts';
import './QVRestoreItemListDataView.css';

/** When a discarded item was sold, and for how much it can be had back. After `init` also the player's ratings. */
export class QVRestoreItemListDataView extends ListDataView {
  private __date!: HTMLElement;
  private __price!: HTMLElement;
  private __dateLabel!: HTMLElement;
  private __priceLabel!: HTMLElement;
  private statsView: QVPlayerStatsListDataView | undefined;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-list-data-restore',
      el('div.qv-list-data-restore--date', (this.__dateLabel = el('span.label')), (this.__date = el('span.value'))),
      el(
        'div.qv-list-data-restore--price',
        (this.__priceLabel = el('span.label')),
        (this.__price = el('span.currency-coins.value')),
      ),
    );
  }

  override init(): void {
    super.init();
    // A second `init` would otherwise put another ratings view into the row.
    if (this.statsView) return;
    this.statsView = this._own(new QVPlayerStatsListDataView({ localization: this.localization }));
    this.statsView.addClass('qv-list-data-restore--stats');
    // Prepended, because `_generate` has already put date and price into the root element.
    this.getRootElement().prepend(this.statsView.getRootElement());
  }

  render(item: QVItemEntity): void {
    const { localization } = this;
    // Before `init` there is no ratings view, and only date and price are filled. No comparison or
    // slot position is passed, so no rating is marked as higher or lower and no position appears.
    this.statsView?.render(item);
    this.__dateLabel.textContent = localization.localize('undoDiscard.row.dateLabel');
    this.__date.textContent = localization.localizeDate(new Date(item.discardDate));
    this.__priceLabel.textContent = localization.localize('undoDiscard.row.priceLabel');
    this.__price.textContent = localization.localizeNumber(item.discardValue);
  }
}
