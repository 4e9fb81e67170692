/*
 * Shows three tiles for kinds of consumables, each with its count. The tiles are built once in
 * _generate, and render can then be called again with new totals, which sets the counts and
 * whether the tiles can be tapped. Taps themselves are attached from outside, through the getters.
 */
import type { QVConsumableStatsDTO } from '../../itemdetails/consumables/QVConsumableStatsDTO.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { QVLabelView } from '../../ui/controls/texts/QVLabelView.ts';
import { QVTileView } from '../../ui/controls/tiles/QVTileView.ts';
import './QVClubHubView.css';
import { showItemCount } from './showItemCount.ts';

/** The club's consumables by kind. A kind of which there are none leads nowhere. */
export class QVConsumablesHubView extends KXView {
  private _healing!: QVTileView;
  private _chemistryStyle!: QVTileView;
  private _managerLeague!: QVTileView;

  protected override _generate(): HTMLElement {
    // The style class may be several names separated by spaces, as with the healing tile, which is
    // also marked as the first of the hub.
    const create = (styleClass: string, titleKey: string): QVTileView => {
      const tile = this._own(new QVTileView());
      tile.addClass(`${styleClass} consumable-tile`);
      tile.title = services.Localization.localize(titleKey);
      return tile;
    };
    return el(
      'div.qv-consumables-hub-view.qv-content-container',
      el(
        'div.k-hub',
        (this._healing = create('healing-tile k-hub--first k-fan', 'club.category.healing')),
        el(
          'div.k-tiles',
          (this._chemistryStyle = create('chemistry-tile', 'trainingtype.roroDezov')),
          (this._managerLeague = create('managerLeague-tile', 'card.title.leagueModifier')),
        ),
      ),
    );
  }

  override init(): void {
    super.init();
    // The fields are assigned while _generate builds the elements, so they can't be used before it
    // has run.
    for (const tile of [this._healing, this._chemistryStyle, this._managerLeague]) tile.init();
  }

  render({ healing, roroDezov, managerLeagueModifier }: QVConsumableStatsDTO): void {
    // Pairs each tile with its own total, so that one loop treats all three alike.
    const counts: readonly (readonly [tile: QVTileView, count: number])[] = [
      [this._healing, healing],
      [this._chemistryStyle, roroDezov],
      [this._managerLeague, managerLeagueModifier],
    ];
    for (const [tile, count] of counts) {
      const label = showItemCount(tile, count);
      if (count === 0) label.setStyle(QVLabelView.Style.DISABLED);
      // Set for every count and not just for 0, so a tile that was dead comes back to life when a
      // later render brings a count of 1 or more.
      tile.setInteractionState(count > 0);
    }
  }

  getHealingTile(): QVTileView {
    return this._healing;
  }

  getChemistryStyleTile(): QVTileView {
    return this._chemistryStyle;
  }

  getManagerLeagueTile(): QVTileView {
    return this._managerLeague;
  }
}
