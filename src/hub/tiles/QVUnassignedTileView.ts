import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { localizeNodes } from '../../ui/base/localizeNodes.ts';
import { QVTileView } from '../../ui/controls/tiles/QVTileView.ts';
import { icon } from '../../ui/style/icon.ts';
import './QVUnassignedTileView.css';

/** How many new items wait for a place. */
export class QVUnassignedTileView extends QVTileView {
  private __text!: HTMLElement;

  protected override _generate(): HTMLElement {
    const chevron = icon('caret-right');
    chevron.classList.add('img');
    return el(
      'div.qv-unassigned-tile-view.tile',
      el('div.tile--head', (this.__title = el('h2.tileHeader'))),
      chevron,
      (this.__text = el('div.data-container')),
    );
  }

  override init(): void {
    super.init();
    this.title = services.Localization.localize('navbar.label.newitems');
  }

  setNumberOfItems(count: number): void {
    const number = el('span.itemsNumber', services.Localization.localizeNumber(count));
    this.__text.replaceChildren(...localizeNodes('unassigned.tile.itemsRemaining', [number], { count }));
  }
}
