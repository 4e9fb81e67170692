/*
 * Builds the club's tiles and hands them out one by one, without deciding what they lead to or
 * what they count. All tiles are created in _generate, where each is kept twice: in a list, for
 * what is done to all of them, and in a field of its own, for its getter. A controller uses the
 * getters to attach taps, set counts and hide what is not open.
 */
import { QVGraphicalInfoTileView } from '../../hub/tiles/QVGraphicalInfoTileView.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { QVTileView } from '../../ui/controls/tiles/QVTileView.ts';
import './QVClubHubView.css';
import { QVLeaderboardsTileView } from './QVLeaderboardsTileView.ts';

/** The ways into everything that the club has. */
export class QVClubHubView extends KXView {
  /**
   * The order of this list is the order in the document, since the tiles are spread into the
   * container from it.
   */
  private tiles!: readonly QVTileView[];
  private _players!: QVTileView;
  private _undoDiscard!: QVGraphicalInfoTileView;
  private _storage!: QVTileView;
  private _consumables!: QVTileView;
  private _staff!: QVTileView;
  private _customize!: QVGraphicalInfoTileView;
  private _leaderboards!: QVLeaderboardsTileView;

  protected override _generate(): HTMLElement {
    // Being generic, it returns the tile with its own type, so a graphical tile can go straight
    // into its field without a cast.
    const create = <Tile extends QVTileView>(tile: Tile, styleClass: string, titleKey: string): Tile => {
      tile.addClass(styleClass);
      tile.title = services.Localization.localize(titleKey);
      return this._own(tile);
    };
    this.tiles = [
      (this._players = create(new QVTileView(), 'players-tile', 'search.filters.players')),
      (this._undoDiscard = create(new QVGraphicalInfoTileView(), 'qv-tile-hub-undo', 'navbar.label.undoDiscard')),
      (this._storage = create(new QVTileView(), 'zdc-storage-tile', 'clubtile.title.zdcStorage')),
      (this._consumables = create(new QVTileView(), 'consumables-tile', 'search.filters.consumables')),
      (this._staff = create(new QVTileView(), 'staff-tile', 'search.filters.staff')),
      (this._customize = create(new QVGraphicalInfoTileView(), 'qv-tile-hub-customize', 'navbar.label.customizeHub')),
      (this._leaderboards = this._own(new QVLeaderboardsTileView())),
    ];
    return el('div.qv-club-hub-view.qv-content-container', el('div.k-tiles.club-tiles', ...this.tiles));
  }

  override init(): void {
    super.init();
    // The list is filled by _generate, so the loop depends on that having run.
    for (const tile of this.tiles) tile.init();
  }

  getPlayersTile(): QVTileView {
    return this._players;
  }

  getUndoDiscardTile(): QVGraphicalInfoTileView {
    return this._undoDiscard;
  }

  getZDCStorageTile(): QVTileView {
    return this._storage;
  }

  getConsumablesTile(): QVTileView {
    return this._consumables;
  }

  getStaffTile(): QVTileView {
    return this._staff;
  }

  getCustomizeTile(): QVGraphicalInfoTileView {
    return this._customize;
  }

  getLeaderboardsTile(): QVLeaderboardsTileView {
    return this._leaderboards;
  }
}
