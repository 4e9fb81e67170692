import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { localizeNodes } from '../../ui/base/localizeNodes.ts';
import { holdTaps } from '../../ui/base/presentation/holdTaps.ts';
import { QVTileView } from '../../ui/controls/tiles/QVTileView.ts';
import { icon } from '../../ui/style/icon.ts';
import './QVUnassignedTileView.css';

/** How many new items wait for a place. */
export class QVUnassignedTileView extends QVTileView {
  private __text!: HTMLElement;
  private hasItems = false;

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

  /** It shows while there are some. Once it has come or gone, taps were meant for what lay below before. */
  setNumberOfItems(count: number): void {
    const hub = this.getRootElement().parentElement;
    if (hub && count > 0 !== this.hasItems) holdTaps(hub);
    this.hasItems = count > 0;
    this.setDisplay(this.hasItems);
    const number = el('span.itemsNumber', services.Localization.localizeNumber(count));
    this.__text.replaceChildren(...localizeNodes('unassigned.tile.itemsRemaining', [number], { count }));
  }
}
