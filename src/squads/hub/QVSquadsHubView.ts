/*
 * Lays out one large tile and two smaller ones and gives them their titles; what a tap does is
 * left to whoever fetches the tiles through the getters. The data comes later and may come
 * repeatedly: `setActiveSquad` fills the large tile, and `setTOTWEnabled` opens or closes the one
 * for the team of the week.
 */
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { TileDimOverlayType } from '../../ui/controls/tiles/QVTileDimOverlayView.ts';
import { QVTileView } from '../../ui/controls/tiles/QVTileView.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import './QVSquadsHubView.css';
import type { QVSquadTileView } from './QVSquadTileView.ts';
import { SquadOnPitchTileView } from './SquadOnPitchTileView.ts';

/** The ways to the user's squads, and to the team of the week. */
export class QVSquadsHubView extends KXView {
  private _activeSquadTile!: QVSquadTileView;
  private _squadManagementTile!: QVTileView;
  private _TOTWTile!: QVTileView;

  protected override _generate(): HTMLElement {
    // The field has the wider type `QVSquadTileView`; it is this line that settles that the squad
    // is drawn on a pitch.
    this._activeSquadTile = this._own(new SquadOnPitchTileView());
    this._squadManagementTile = this._own(new QVTileView());
    this._TOTWTile = this._own(new QVTileView());
    return el(
      'div.qv-squads-hub-view.qv-content-container',
      el('div.k-hub', this._activeSquadTile, el('div.k-tiles', this._squadManagementTile, this._TOTWTile)),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    for (const tile of this.getTiles()) tile.init();
    this._activeSquadTile.addClass('col-1-1 k-hub--first squad-on-pitch-tile');
    this._activeSquadTile.setTitle(Localization.localize('navbar.label.activesquad'));
    this._squadManagementTile.addClass('col-1-2 squad-list-tile');
    this._squadManagementTile.setTitle(Localization.localize('navbar.label.squadlist'));
    this._TOTWTile.addClass('col-1-2 team-of-the-week-tile k-stock');
    this._TOTWTile.setTitle(Localization.localize('navbar.label.TOTW'));
    // Type and text of the overlay are prepared once here, while `setTOTWEnabled` decides whether
    // the tile is dimmed.
    this._TOTWTile.setDimOverlayType(TileDimOverlayType.LOCKED);
    this._TOTWTile.setDimOverlayText(Localization.localize('tile.disabled.totw'));
  }

  /** Without a squad the tile keeps what it shows, but leads nowhere. */
  setActiveSquad(squad: QVSquadEntity | undefined): void {
    if (squad) this._activeSquadTile.setSquad(squad);
    // Runs with and without a squad, so one that arrives after an empty answer makes the tile
    // usable again.
    this._activeSquadTile.setInteractionState(squad !== undefined);
  }

  setTOTWEnabled(on: boolean): void {
    // The two states move in opposite directions: `true` gives a tile that takes taps and is not
    // dimmed, `false` a dimmed one that takes none.
    this._TOTWTile.setInteractionState(on);
    this._TOTWTile.setDimmed(!on);
  }

  getActiveSquadTile(): QVSquadTileView {
    return this._activeSquadTile;
  }

  getSquadManagementTile(): QVTileView {
    return this._squadManagementTile;
  }

  getTOTWTile(): QVTileView {
    return this._TOTWTile;
  }

  private getTiles(): QVTileView[] {
    return [this._activeSquadTile, this._squadManagementTile, this._TOTWTile];
  }
}
