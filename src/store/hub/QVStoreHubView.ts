/*
 * Lays out the store's tiles and turns a tap on one into an event for the controller. After init()
 * the tiles are hidden and ghost shapes stand in, until the controller calls enableStore() and
 * switches single tiles on, or calls disableStore() or offerRetry(), which put one other tile in
 * their place. The view decides nothing about what is for sale: it shows what these calls left.
 */
import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import { QVUnassignedTileView } from '../../hub/tiles/QVUnassignedTileView.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { TileDimOverlayType } from '../../ui/controls/tiles/QVTileDimOverlayView.ts';
import { QVTileView } from '../../ui/controls/tiles/QVTileView.ts';
import { QVStoreWebRedirectTileView } from '../articles/QVStoreWebRedirectTileView.ts';
import './QVStoreHubView.css';

/**
 * Listeners should go by these constants: some of the strings have Event in the middle and some do
 * not.
 */
const Event = textEnum({
  PACKS_SELECTED: 'QVStoreHubView.PACKS_SELECTED',
  ITEMS_SELECTED: 'QVStoreHubView.ITEMS_SELECTED',
  POINTS_SELECTED: 'QVStoreHubView.POINTS_SELECTED',
  WEB_REDIRECT_SELECTED: 'QVStoreHubView.Event.WEB_REDIRECT_SELECTED',
  UNASSIGNED_SELECTED: 'QVStoreHubView.Event.UNASSIGNED_SELECTED',
  /** The user asks once more for a store that didn't answer. */
  RETRY_SELECTED: 'QVStoreHubView.Event.RETRY_SELECTED',
});

/** The ways into the parts of the store, and to what was bought and has no place yet. */
export class QVStoreHubView extends KXTargetActionView {
  static readonly Event = Event;

  /**
   * _generate() sets these fields, hence the exclamation marks; init() and the other methods need
   * it to have run.
   */
  private unassignedTile!: QVUnassignedTileView;
  private packsTile!: QVTileView;
  private itemsTile!: QVTileView;
  private pointsTile!: QVTileView;
  private webRedirectTile!: QVStoreWebRedirectTileView;
  private disabledTile!: QVTileView;
  /** The shapes of the tiles, until the store is known. */
  private __shapes!: HTMLElement;

  protected override _generate(): HTMLElement {
    // Hands the tile to _own() and returns it, so that it can be put in its field and in the tree
    // at once.
    const create = <Tile extends QVTileView>(tile: Tile, styleClasses = ''): Tile => {
      DOMKit.addClass(tile.getRootElement(), styleClasses);
      return this._own(tile);
    };
    return el(
      'div.qv-store-hub-view.qv-content-container',
      el(
        'div.grid.layout-hub.k-hub',
        (this.unassignedTile = create(new QVUnassignedTileView())),
        (this.__shapes = el('div.k-ghosts.k-of-tiles.k-hub--first')),
        (this.packsTile = create(new QVTileView(), 'col-1-2 packs-tile storehub-tile k-hub--first k-fan')),
        (this.disabledTile = create(new QVTileView(), 'col-1-1 disabled-tile storehub-tile k-hub--first')),
        el(
          'div.k-tiles',
          (this.itemsTile = create(new QVTileView(), 'col-1-2 items-tile storehub-tile k-stock')),
          (this.pointsTile = create(new QVTileView(), 'col-1-2 points-tile storehub-tile k-stock')),
          (this.webRedirectTile = create(
            new QVStoreWebRedirectTileView(),
            'col-1-1 web-redirect-tile storehub-tile k-stock',
          )),
        ),
      ),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    const events: readonly (readonly [tile: QVTileView, event: EnumValue<typeof Event>])[] = [
      [this.unassignedTile, Event.UNASSIGNED_SELECTED],
      [this.packsTile, Event.PACKS_SELECTED],
      [this.itemsTile, Event.ITEMS_SELECTED],
      [this.pointsTile, Event.POINTS_SELECTED],
      [this.webRedirectTile, Event.WEB_REDIRECT_SELECTED],
      [this.disabledTile, Event.RETRY_SELECTED],
    ];
    for (const [tile, event] of events) {
      tile.init();
      // Hidden until the controller knows what to show.
      tile.setDisplay(false);
      // The arrow keeps the event of its own pass through the loop, so one select() serves six
      // tiles.
      tile.addTarget(this, () => this.select(event), EventType.TAP);
    }
    this.packsTile.title = Localization.localize('storehub.label.packs');
    this.itemsTile.title = Localization.localize('storehub.label.vanity');
    this.pointsTile.title = Localization.localize('storehub.label.mtx');
    this.disabledTile.setDimmed(true);
    this.setInteractionState(true);
  }

  setNumUnassignedItems(count: number): void {
    this.unassignedTile.setNumberOfItems(count);
  }

  /** Whether the user has packs to open. */
  togglePackUnopened(on: boolean): void {
    this.packsTile.toggleClass('highlight', on);
  }

  togglePackTileDisplay(on: boolean): void {
    this.packsTile.setDisplay(on);
  }

  toggleItemTileDisplay(on: boolean): void {
    this.itemsTile.setDisplay(on);
  }

  togglePointsTileDisplay(on: boolean): void {
    this.pointsTile.setDisplay(on);
  }

  /** It stands in the place of the points. */
  toggleWebRedirectTileDisplay(on: boolean): void {
    this.webRedirectTile.setDisplay(on);
    // Works one way: turning the web tile off does not bring the points back.
    if (on) this.togglePointsTileDisplay(false);
  }

  /**
   * Clears the way but shows no tile; the caller switches on those that have something to offer.
   */
  enableStore(): void {
    this.__shapes.remove();
    this.disabledTile.setDisplay(false);
  }

  disableStore(): void {
    this.replaceStore('store.disabled', TileDimOverlayType.LOCKED);
    // Both states share one tile, so each sets whether it can be used: without enable() in
    // offerRetry(), a tile once locked would stay so.
    this.disabledTile.disable();
  }

  /** In place of a store that may well be open. */
  offerRetry(): void {
    this.replaceStore('store.unanswered', TileDimOverlayType.MAINTENANCE);
    this.disabledTile.enable();
  }

  private replaceStore(reason: string, type: TileDimOverlayType): void {
    // Removing shapes that are already gone does nothing, so the states can follow each other in
    // any order.
    this.__shapes.remove();
    // The unassigned tile is left alone, so what was bought stays in reach when the store does not
    // answer.
    for (const tile of [this.itemsTile, this.packsTile, this.pointsTile, this.webRedirectTile]) tile.setDisplay(false);
    this.disabledTile.setDimOverlayText(services.Localization.localize(reason));
    this.disabledTile.setDimOverlayType(type);
    this.disabledTile.setDisplay(true);
  }

  private select(event: EnumValue<typeof Event>): void {
    // Checked at the tap, so that nothing is triggered while the view's interaction is off.
    if (this.isInteractionEnabled()) this._triggerActions(event);
  }
}
