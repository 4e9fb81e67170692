/*
 * Lays out the mode tiles and puts them into their starting state. The tiles are made in
 * _generate, and init then fills in their localized texts. The view knows nothing of events: the
 * controller gets the tiles through the getters and marks, enables or shows them as answers come
 * in.
 */
import { services } from '../../../../registries.ts';
import { el } from '../../../../ui/base/el.ts';
import { KXView } from '../../../../ui/base/KXView.ts';
import { QVGameModeTileView } from './QVGameModeTileView.ts';

/** A tile for each game mode. Each can be used once it is known how the user stands there. */
export class QVGameModesHubView extends KXView {
  private _rivalsTile!: QVGameModeTileView;
  private _championsTile!: QVGameModeTileView;
  private _vorthalTile!: QVGameModeTileView;
  private _socialTile!: QVGameModeTileView;

  protected override _generate(): HTMLElement {
    // The mode becomes part of the class name: 'rivals' gives qv-game-mode-tile-view--rivals, by
    // which the tests find the tile.
    const create = (mode: string, styleClass = ''): QVGameModeTileView => {
      const tile = this._own(new QVGameModeTileView());
      tile.addClass(`col-1-2 k-stock qv-game-mode-tile-view--${mode} ${styleClass}`);
      return tile;
    };
    // Each assignment stores a tile and passes it on as a child at once. The order of the
    // arguments is the order on the page, with vorthal outside the k-tiles group.
    return el(
      'div.qv-content-container',
      el(
        'div.grid.layout-hub.k-hub',
        (this._vorthalTile = create('vorthal', 'k-hub--first')),
        el(
          'div.k-tiles',
          (this._rivalsTile = create('rivals')),
          (this._championsTile = create('champions')),
          (this._socialTile = create('social')),
        ),
      ),
    );
  }

  override init(): void {
    super.init();
    const tiles: readonly (readonly [tile: QVGameModeTileView, title: string, description: string])[] = [
      [this._vorthalTile, 'gamemodes.vorthal.tile.title', 'gamemodes.vorthal.tile.description'],
      [this._rivalsTile, 'gamemodes.rivals.tile.title', 'gamemodes.rivals.tile.description'],
      [this._championsTile, 'gamemodes.champions.tile.title', 'gamemodes.champions.tile.description'],
      [this._socialTile, 'gamemodes.social.tile.title', 'gamemodes.social.tile.description'],
    ];
    for (const [tile, title, description] of tiles) {
      tile.init();
      tile.title = services.Localization.localize(title);
      tile.setDescription(services.Localization.localize(description));
      tile.setInteractionState(false);
    }
    // Hidden until an answer shows rewards; vorthal and social stay in sight, though disabled.
    this._rivalsTile.setDisplay(false);
    this._championsTile.setDisplay(false);
  }

  getVorthalTile(): QVGameModeTileView {
    return this._vorthalTile;
  }

  getRivalsTile(): QVGameModeTileView {
    return this._rivalsTile;
  }

  getChampsTile(): QVGameModeTileView {
    return this._championsTile;
  }

  getSocialTile(): QVGameModeTileView {
    return this._socialTile;
  }
}
