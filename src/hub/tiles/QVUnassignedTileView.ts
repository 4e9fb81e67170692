import { localizeCount } from '../../core/texts/localize.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { QVTileView } from '../../ui/controls/tiles/QVTileView.ts';
import { icon } from '../../ui/style/icon.ts';
import './QVUnassignedTileView.css';

/** How many new items wait for a place. */
export class QVUnassignedTileView extends QVTileView {
  private __count!: HTMLElement;
  private __label!: HTMLElement;

  protected override _generate(): HTMLElement {
    const chevron = icon('caret-right');
    chevron.classList.add('img');
    return el(
      'div.qv-unassigned-tile-view.tile',
      el('div.tile--head', (this.__title = el('h2.tileHeader'))),
      chevron,
      el('div.data-container', (this.__count = el('span.itemsNumber')), (this.__label = el('span.itemsLabel'))),
    );
  }

  override init(): void {
    super.init();
    this.title = services.Localization.localize('navbar.label.newitems');
  }

  setNumberOfItems(count: number): void {
    this.__count.textContent = String(count);
    this.__label.textContent = localizeCount('unassigned.tile.itemsRemaining', count);
  }
}
