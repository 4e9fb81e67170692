/*
 * Lays out the tiles of the transfers hub and switches them between open and dimmed. It decides
 * nothing about the user itself: its caller passes in an access level, a feature that is off, or
 * counts. The access level has to be set first, because it opens the market tiles again when
 * access is allowed, and the other switches then close what they must on top of that. The tile of
 * the transfer list is independent of all this and has its own switch.
 */
import { TradeAccessLevel } from '../../backend/wire/personas.ts';
import { keepLinksOnly } from '../../core/utils/markup.ts';
import { VOQDataUtils } from '../../core/utils/VOQDataUtils.ts';
import { QVTransfersTileView } from '../../hub/tiles/QVTransfersTileView.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { TileDimOverlayType } from '../../ui/controls/tiles/QVTileDimOverlayView.ts';
import { QVTileView } from '../../ui/controls/tiles/QVTileView.ts';
import { canUnlockMarket, getMarketRefusal } from '../marketRefusals.ts';
import { QVExternalLinkTileView } from './QVExternalLinkTileView.ts';
import './QVTransfersHubView.css';

/** The ways to the market, to what the user sells there and to what he or she is after. */
export class QVTransfersHubView extends KXView {
  private _extLinkTile!: QVExternalLinkTileView;
  private _transferMarketTile!: QVTileView;
  private _transferListTile!: QVTransfersTileView;
  private _transferTargetsTile!: QVTransfersTileView;

  protected override _generate(): HTMLElement {
    // Returns the tile with its own type, so that it can be assigned to its field in the middle of
    // the layout. The string may hold several classes.
    const create = <Tile extends QVTileView>(tile: Tile, styleClasses: string): Tile => {
      tile.addClass(styleClasses);
      return this._own(tile);
    };
    return el(
      'div.TransfersHub.qv-content-container',
      el(
        'div.grid.layout-hub.k-hub',
        (this._extLinkTile = create(new QVExternalLinkTileView(), 'col-1-1')),
        (this._transferMarketTile = create(new QVTileView(), 'col-1-1 qv-tile-transfer-market k-hub--first k-fan')),
        el(
          'div.k-tiles',
          (this._transferListTile = create(new QVTransfersTileView(), 'col-1-2 qv-tile-transfer-list')),
          (this._transferTargetsTile = create(new QVTransfersTileView(), 'col-1-2 qv-tile-transfer-targets')),
        ),
      ),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    this._extLinkTile.init();
    // Stays hidden until `setTradeAccessState` finds a level at which the user can do something
    // about the lock.
    this._extLinkTile.hide();
    this._transferMarketTile.init();
    this._transferMarketTile.setTitle(Localization.localize('navbar.label.search'));
    this._transferListTile.init();
    this._transferListTile.setTitle(Localization.localize('panel.label.transferlist'));
    // Active and finished mean selling and sold here, but winning and outbid on the targets tile.
    // The counts are passed in the same order: total, active, finished.
    this._transferListTile.setActiveTransferLabel(Localization.localize('dock.label.selling'));
    this._transferListTile.setFinishedTransferLabel(Localization.localize('tradepile.dock.categories.sold'));
    this._transferTargetsTile.init();
    this._transferTargetsTile.setTitle(Localization.localize('panel.label.transfertargets'));
    this._transferTargetsTile.setActiveTransferLabel(Localization.localize('dock.label.winning'));
    this._transferTargetsTile.setFinishedTransferLabel(Localization.localize('dock.label.outbid'));
  }

  /** The SKU is that of the game that the persona plays. */
  setTradeAccessState(level: TradeAccessLevel, sku: string): void {
    const { Localization } = services;
    const { LOCKED, MAINTENANCE } = TileDimOverlayType;
    const canBeOpened = canUnlockMarket(level);
    // Set on every call, before the early return, so advice shown for an earlier level goes away
    // when the level changes.
    this._extLinkTile.setDisplay(canBeOpened);
    if (level === TradeAccessLevel.ALLOWED) {
      // Undoes whatever an earlier call has locked. Without it a market that was closed once would
      // stay dimmed after access came back.
      for (const tile of [this._transferMarketTile, this._transferTargetsTile]) setAvailable(tile, true);
      return;
    }
    // A list, because it fills the placeholders of a localized text; the refusal and the advice
    // both name the platform.
    const platform = [VOQDataUtils.getLocalizedConsoleName(sku, Localization)];
    // Only maintenance has a look of its own; every other refusal shows the lock.
    const type = level === TradeAccessLevel.MAINTENANCE ? MAINTENANCE : LOCKED;
    this.disableMarketTiles(Localization.localize(getMarketRefusal(level), platform), type);
    if (canBeOpened) this.showAdvice(Localization.localize('tile.disabled.learnmore', platform));
  }

  disableMarket(): void {
    // Closes the targets too, unlike the platform split, which leaves them open.
    this.disableMarketTiles(services.Localization.localize('tile.disabled.marketdisabled'), TileDimOverlayType.LOCKED);
  }

  /** What the user has won elsewhere can still be taken from the targets. */
  disableMarketForPlatformSplit(): void {
    // Only the counts go. The tile keeps the state that `setTradeAccessState` gave it, which is
    // open for a user with access.
    this._transferTargetsTile.forgetCounts();
    this.disableMarketTile(services.Localization.localize('tile.disabled.marketdisabledforplatformsplit'));
  }

  setTransferListCounts(total: number, selling: number, sold: number): void {
    this._transferListTile.setCounts(total, selling, sold);
  }

  setTransferTargetsCounts(total: number, winning: number, outbid: number): void {
    this._transferTargetsTile.setCounts(total, winning, outbid);
  }

  toggleTransferList(isAvailable: boolean): void {
    setAvailable(this._transferListTile, isAvailable);
  }

  /** Holds links while the user can have the market opened. */
  getExtLinkTileContent(): HTMLElement {
    // The controller takes this element when the view loads, while it has no advice in it yet; the
    // links come with `showAdvice` once the access level is known.
    return this._extLinkTile.getTileContent();
  }

  getTransferMarketTile(): QVTileView {
    return this._transferMarketTile;
  }

  getTransferListTile(): QVTransfersTileView {
    return this._transferListTile;
  }

  getTransferTargetsTile(): QVTransfersTileView {
    return this._transferTargetsTile;
  }

  private disableMarketTiles(reason: string, type: TileDimOverlayType): void {
    // Old numbers would otherwise remain on a tile that is no longer being updated. Forgetting
    // them also means that the next request for the targets waits under the shield again.
    this._transferTargetsTile.forgetCounts();
    // The reason is written on the market tile alone; the targets tile gets the same kind of
    // overlay without a text.
    this.disableMarketTile(reason, type);
    this._transferTargetsTile.setDimOverlayType(type);
    setAvailable(this._transferTargetsTile, false);
  }

  private disableMarketTile(reason: string, type: TileDimOverlayType = TileDimOverlayType.LOCKED): void {
    this._transferMarketTile.setDimOverlayType(type);
    this._transferMarketTile.setDimOverlayText(reason);
    setAvailable(this._transferMarketTile, false);
  }

  private showAdvice(markup: string): void {
    const advice = el('p');
    // The localized text is markup, since it contains links, and goes in as HTML. It has to pass
    // through `keepLinksOnly` first, which is why it isn't handed to the tile as it is.
    advice.innerHTML = keepLinksOnly(markup);
    this._extLinkTile.setContent(advice);
  }
}

function setAvailable(tile: QVTileView, isAvailable: boolean): void {
  // Both always change together: a tile that is dimmed but still reacts to taps, or the reverse,
  // would mislead the user.
  tile.setInteractionState(isAvailable);
  tile.setDimmed(!isAvailable);
}
