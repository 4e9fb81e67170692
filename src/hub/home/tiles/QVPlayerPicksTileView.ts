/*
 * Shows a fixed title and a single paragraph, both localized when init runs; the class added to
 * the root in _generate is there for styling.
 */
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { QVTileView } from '../../../ui/controls/tiles/QVTileView.ts';
import './QVPlayerPicksTileView.css';

/** Leads to players of whom the user has still to choose. */
export class QVPlayerPicksTileView extends QVTileView {
  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('qv-player-picks-tile-view');
    return root;
  }

  override init(): void {
    super.init();
    this.title = services.Localization.localize('playerpicks.tile.header');
    this.setContent(el('p', services.Localization.localize('playerpicks.tile.content')));
  }
}
