/*
 * Shows one page of players as tiles, with a message and a retry button in their place when there
 * are none, and page controls below. `setItems` builds the tiles, and a tile's position leads back
 * to its entry in `items`, so the two lists must stay in step. Taps and long-press drags are
 * turned into events that carry the player. The view doesn't select on its own: its owner answers
 * an event by calling `setItemSelected`.
 */
import { QVPaginationControlView } from '../../../cards/lists/QVPaginationControlView.ts';
import { isWeb } from '../../../core/appMain.ts';
import { textEnum } from '../../../core/base/enums.ts';
import { UIPaginationEvent } from '../../../core/constants/interfaceEnums.ts';
import type { ItemId, QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';
import { LongPressDrag } from './LongPressDrag.ts';
import { QVOneClickZDCItemTileListView } from './QVOneClickZDCItemTileListView.ts';
import { QVOneClickZDCWorkAreaItemView } from './QVOneClickZDCWorkAreaItemView.ts';
import type { ItemEntry } from './QVOneClickZDCWorkAreaViewModel.ts';
import './QVOneClickZDCItemGridView.css';

/** What comes with the taps on a player. */
export interface ItemTap {
  /**
   * The same object that was passed to `setItems`, so it can be handed back to `setItemSelected`,
   * which compares by identity.
   */
  readonly item: QVItemEntity;
}

export interface ItemDrag extends ItemTap {
  /** Whether the finger has reached the first player. */
  readonly isGestureStart: boolean;
}

/**
 * Comes with `PAGINATION_VISIBILITY_CHANGED`; the height is 0 when the page controls are out of
 * sight.
 */
export interface PaginationVisibility {
  /** In px. */
  readonly visibleHeight: number;
}

/**
 * Has to match the root element of a tile, because `onDragReach` compares what the drag finds with
 * the tiles' roots.
 */
const TILE_SELECTOR = '.qv-one-click-zdc-work-area-item-view';
const STEPS = 20;
/**
 * The 21 values 0, 0.05, 0.1 and so on up to 1, so the observer reports about every twentieth of
 * the controls' height that comes into or goes out of sight.
 */
const PAGINATION_THRESHOLDS = Array.from({ length: STEPS + 1 }, (_, step) => step / STEPS);
const { PLAYER_TAP, CHEVRON_TAP } = QVOneClickZDCWorkAreaItemView.Event;

/** A page of players. It tells of taps, and of the players over whom a finger is drawn. */
export class QVOneClickZDCItemGridView extends QVOneClickZDCItemTileListView {
  static readonly Event = textEnum({
    ITEM_SELECTED: 'QVOneClickZDCItemGridView.Event.ITEM_SELECTED',
    ITEM_CHEVRON_TAP: 'QVOneClickZDCItemGridView.Event.ITEM_CHEVRON_TAP',
    PAGINATION_VISIBILITY_CHANGED: 'QVOneClickZDCItemGridView.Event.PAGINATION_VISIBILITY_CHANGED',
    ITEM_DRAG_SELECTED: 'QVOneClickZDCItemGridView.Event.ITEM_DRAG_SELECTED',
    RETRY_TAP: 'QVOneClickZDCItemGridView.Event.RETRY_TAP',
  });

  private __empty!: HTMLElement;
  private __emptyMessage!: HTMLElement;
  private _retryButton!: QVStandardButtonControl;
  private _pagination!: QVPaginationControlView;
  /** One for each tile, in the same order. */
  private items: ItemEntry[] = [];
  private paginationObserver: IntersectionObserver | undefined;
  private drag: LongPressDrag | undefined;
  /** Whether the last drag has selected the player whom it began with. */
  private hasPickedByHold = false;

  /**
   * Has to set the inherited `__grid`, since `_addTileView` puts the tiles into it.
   */
  protected override _generate(): HTMLElement {
    this._retryButton = this._own(new QVStandardButtonControl());
    this._pagination = this._own(new QVPaginationControlView());
    return el(
      'div.qv-one-click-zdc-item-grid-view',
      (this.__grid = el('div.qv-one-click-zdc-item-grid-view--grid')),
      (this.__empty = el(
        'div.qv-one-click-zdc-item-grid-view--empty',
        { hidden: true },
        (this.__emptyMessage = el('p.qv-one-click-zdc-item-grid-view--empty-message')),
        this._retryButton,
      )),
      this._pagination,
    );
  }

  override init(): void {
    super.init();
    this._pagination.init();
    for (const event of [UIPaginationEvent.PREVIOUS, UIPaginationEvent.NEXT]) {
      // Passed on under the same event name, so the owner can listen to this view alone.
      this._pagination.addTarget(this, () => this._triggerActions(event), event);
    }
    // The observer also reports once soon after `observe`, so the owner learns the first height
    // without any scrolling.
    this.paginationObserver = new IntersectionObserver((records) => this.reportPagination(records), {
      threshold: PAGINATION_THRESHOLDS,
    });
    this.paginationObserver.observe(this._pagination.getRootElement());
    this._retryButton.init();
    this._retryButton.setText(services.Localization.localize('common.dialog.retry'));
    this._retryButton.addTarget(
      this,
      () => this._triggerActions(QVOneClickZDCItemGridView.Event.RETRY_TAP),
      EventType.TAP,
    );
    // On the web there is no drag at all, which is why later uses of `drag` allow for its absence.
    if (!isWeb()) this.drag = new LongPressDrag(this.__grid, TILE_SELECTOR, this.onDragReach);
  }

  override dealloc(): void {
    // Both are stopped before the base class takes the tiles down, so that neither calls back into
    // a view that is being dismantled.
    this.paginationObserver?.disconnect();
    this.drag?.dealloc();
    super.dealloc();
  }

  /** With `hasFailed` the list isn't empty, but couldn't be loaded. */
  setItems(entries: readonly ItemEntry[], hasFailed = false): void {
    const message = hasFailed ? 'zdc.oneclick.workarea.unavailable' : 'zdc.oneclick.workarea.noeligibleitems';
    this.__emptyMessage.textContent = services.Localization.localize(message);
    this._retryButton.setDisplay(hasFailed);
    // The old tiles go before `items` is replaced, and the new ones are added in the order of the
    // entries. That keeps index n in both lists on the same player.
    this._clearTileViews();
    this.items = [...entries];
    this.__grid.hidden = entries.length === 0;
    this.__empty.hidden = entries.length > 0;
    for (const { item, isInSquad, isSelected = false } of entries) {
      this._addTileView((tile) => {
        tile.setItem(item, isInSquad);
        tile.setSelected(isSelected);
        tile.addTarget(this, this.onTileTapped, PLAYER_TAP);
        tile.addTarget(this, this.onTileTapped, CHEVRON_TAP);
      });
    }
    // One call after the loop brings all the new tiles into the page together.
    this.layoutSubviews();
  }

  /** A player on another page changes nothing. */
  setItemSelected(item: QVItemEntity, selected: boolean): void {
    // For a player who isn't on this page `findIndex` gives -1, there is no tile at that index,
    // and the call ends there.
    this._itemTileViews[this.items.findIndex((entry) => entry.item === item)]?.setSelected(selected);
  }

  scrollToTop(): void {
    this.getRootElement().scrollTop = 0;
  }

  scrollItemIntoView(itemId: ItemId): void {
    // Looks for the id rather than the object, so it also works for a caller who holds only the
    // id. With `nearest`, a tile that is in full view already doesn't move.
    const tile = this._itemTileViews[this.items.findIndex(({ item }) => item.id === itemId)];
    tile?.getRootElement().scrollIntoView({ block: 'nearest', inline: 'nearest' });
  }

  clearSelection(): void {
    // Changes only the tiles on this page; the entries in `items` keep the `isSelected` they came
    // with.
    for (const tile of this._itemTileViews) tile.setSelected(false);
  }

  setPaginationState(hasPrevious: boolean, hasNext: boolean): void {
    this._pagination.setPaginationState(hasPrevious, hasNext);
  }

  /** A finger that has selected a player by resting there must not take him or her out again as it lifts. */
  private onTileTapped(tile: QVOneClickZDCWorkAreaItemView, event: string): void {
    const { ITEM_SELECTED, ITEM_CHEVRON_TAP } = QVOneClickZDCItemGridView.Event;
    // Holds back only the tap that ends such a hold. The next touch empties the drag's reached
    // set, so a later short tap on the same player goes through; taps on the chevron are never
    // held back.
    if (event === PLAYER_TAP && this.hasPickedByHold && this.drag?.hasReached(tile.getRootElement())) return;
    // A tile that is no longer in the list has index -1 and so no item, and its tap is dropped.
    const item = this.items[this._itemTileViews.indexOf(tile)]?.item;
    if (item) this._triggerActions(event === PLAYER_TAP ? ITEM_SELECTED : ITEM_CHEVRON_TAP, { item } satisfies ItemTap);
  }

  /**
   * An arrow function in a field, so that it keeps `this` when `LongPressDrag` calls it.
   */
  private readonly onDragReach = (element: Element, isGestureStart: boolean): void => {
    const tile = this._itemTileViews.find((candidate) => candidate.getRootElement() === element);
    const item = tile && this.items[this._itemTileViews.indexOf(tile)]?.item;
    if (!item) return;
    const wasSelected = tile.isSelected();
    const drag: ItemDrag = { item, isGestureStart };
    this._triggerActions(QVOneClickZDCItemGridView.Event.ITEM_DRAG_SELECTED, drag);
    // The owner may select the tile while the event is being triggered, so the state is read
    // before and after. Not selected before and selected now means that the hold picked the
    // player. If the owner left the tile unselected, or it was selected from the start, lifting
    // the finger counts as an ordinary tap.
    if (isGestureStart) this.hasPickedByHold = !wasSelected && tile.isSelected();
  };

  private reportPagination(records: readonly IntersectionObserverEntry[]): void {
    // Several records can arrive together in order of time, so only the last one tells the present
    // height.
    const visibility: PaginationVisibility = { visibleHeight: records.at(-1)?.intersectionRect.height ?? 0 };
    this._triggerActions(QVOneClickZDCItemGridView.Event.PAGINATION_VISIBILITY_CHANGED, visibility);
  }
}
