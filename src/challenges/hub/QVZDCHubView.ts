/*
 * Shows a bar of categories above a grid of tiles, with two messages for an empty grid and a
 * floating filter button. Data comes in through `populateNavigation` and `populateTiles`; taps on
 * tabs and tiles go out as events by way of `passOn`, which drops them while interaction is off.
 * The view is responsible for the tiles it makes: a refill and `dealloc` both release the former
 * ones.
 */
import { textEnum } from '../../core/base/enums.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVFloatingImageButtonControl } from '../../ui/controls/QVFloatingImageButtonControl.ts';
import { KXFilterBarView, type FilterBarSelection } from '../../ui/controls/tabs/KXFilterBarView.ts';
import type { QVZDCCategoryDTO } from '../data/QVZDCCategoryDTO.ts';
import type { QVZDCSetEntity } from '../data/QVZDCSetEntity.ts';
import { QVZDCSetTileView } from './QVZDCSetTileView.ts';
import './QVZDCHubView.css';

/** What comes with `TILE_SELECTED`. */
export interface SetSelection {
  readonly index: number;
  readonly set: QVZDCSetEntity;
}

/** The sets of challenges of one category, below the categories. */
export class QVZDCHubView extends KXTargetActionView {
  static readonly Event = textEnum({
    CATEGORY_SELECTED: 'QVZDCHubView.Event.CATEGORY_SELECTED',
    TILE_SELECTED: 'QVZDCHubView.Event.TILE_SELECTED',
    PREVIEW_SELECTED: 'QVZDCHubView.Event.PREVIEW_SELECTED',
  });

  private _categories!: KXFilterBarView;
  private __content!: HTMLElement;
  private __noFavorites!: HTMLElement;
  private __noSets!: HTMLElement;
  private __grid!: HTMLElement;
  private _filterButton!: QVFloatingImageButtonControl;
  /**
   * The tiles now in the grid, kept so that `onUpdate` can reach them and `clearTiles` can release
   * them.
   */
  private zdcSetTiles: QVZDCSetTileView[] = [];

  protected override _generate(): HTMLElement {
    const { Localization } = services;
    this._categories = this._own(new KXFilterBarView());
    this._filterButton = this._own(new QVFloatingImageButtonControl());
    this._filterButton.addClass('filter-btn qv-zdc-hub-view--floating-filter-btn');
    this.__noFavorites = el(
      'div.no-favorites-tile.k-empty',
      { hidden: true },
      el('h2', Localization.localize('zdc.favorites.title')),
      el('p', Localization.localize('zdc.favorites.info')),
    );
    this.__noSets = el('div.no-sets-tile.k-empty', { hidden: true }, el('h2', Localization.localize('zdc.sets.none')));
    return el(
      'div.qv-zdc-hub-view',
      this._categories,
      (this.__content = el(
        'div.container.qv-content-container',
        this.__noFavorites,
        this.__noSets,
        (this.__grid = el('div.layout-hub.grid.k-ghosts.k-of-tiles')),
      )),
      el('footer.qv-zdc-hub-view--footer', this._filterButton),
    );
  }

  override init(): void {
    super.init();
    // Hidden until `populateNavigation` knows whether there is more than one tab to choose from.
    this._categories.setDisplay(false);
    this._categories.addTarget(this, this._eCategoryTapped, EventType.TAP);
    this._filterButton.init();
    this._filterButton.setAccessibleName(services.Localization.localize('zdc.filters.title'));
    this.setInteractionState(true);
  }

  /** Categories without a set to show get no tab. */
  populateNavigation(categories: readonly QVZDCCategoryDTO[], current: QVZDCCategoryDTO | undefined): void {
    this._categories.clearTabs();
    const shown = categories.filter(({ displayable }) => displayable);
    this._categories.setDisplay(shown.length > 1); // there is always one for the favourites
    // Tabs are numbered among the shown categories only, so a listener has to filter in the same
    // way to get from an index back to its category.
    shown.forEach(({ name }, index) => this._categories.addTab(index, name));
    this._categories.layoutSubviews();
    // Compared by identity, so `current` has to be one of the objects in `categories`. The index
    // is -1 if it is undefined or has no tab.
    this._categories.setActiveTab(shown.findIndex((category) => category === current));
  }

  populateTiles(sets: readonly QVZDCSetEntity[], current: QVZDCCategoryDTO | undefined): void {
    this.clearTiles();
    const shown = sets.filter((set) => set.isDisplayable());
    const isAboutFavorites = current?.isFavourite ?? false;
    // At most one of the two messages is visible, and none as soon as there is a tile. An empty
    // list of favourites gets its own; any other category, or no category at all, gets `__noSets`.
    this.__noFavorites.hidden = shown.length > 0 || !isAboutFavorites;
    this.__noSets.hidden = shown.length > 0 || isAboutFavorites;
    this.zdcSetTiles = shown.map((set, index) => this.createTile(set, index));
    this.layoutSubviews();
    // An empty grid counts as a single set here too.
    this.toggleClass('single-set', shown.length <= 1);
  }

  /** For whoever wants to see other sets, or these in another order. */
  startFromTop(): void {
    this.__content.scrollTop = 0;
  }

  onUpdate(): void {
    for (const tile of this.zdcSetTiles) tile.onUpdate();
  }

  clearTiles(): void {
    // The class is there from `_generate` until the first fill, and later refills don't bring it
    // back.
    this.__grid.classList.remove('k-ghosts');
    // `splice(0)` empties the list before the first tile is released, so `onUpdate` can't meet a
    // released tile and a second call finds nothing to do.
    for (const tile of this.zdcSetTiles.splice(0)) tile.dealloc();
  }

  getFloatingFilterButton(): QVFloatingImageButtonControl {
    return this._filterButton;
  }

  override dealloc(): void {
    // `clearTiles` reaches into the grid, so it runs before the base class takes the view down.
    this.clearTiles();
    super.dealloc();
  }

  private createTile(set: QVZDCSetEntity, index: number): QVZDCSetTileView {
    const { TILE_SELECTED, PREVIEW_SELECTED } = QVZDCHubView.Event;
    const tile = new QVZDCSetTileView();
    tile.init();
    tile.setTitle(set.name);
    tile.setData(set);
    // The index is the place among the tiles shown, not in the list given to `populateTiles`. If
    // the first of three sets isn't displayable, the second has index 0.
    const selection: SetSelection = { index, set };
    tile.addTarget(this, () => this.passOn(TILE_SELECTED, selection), EventType.TAP);
    tile.addTarget(
      this,
      (_tile, _event, preview) => this.passOn(PREVIEW_SELECTED, preview),
      QVZDCSetTileView.Event.PREVIEW_SELECTED,
    );
    this.addSubview(tile, this.__grid);
    tile.render();
    return tile;
  }

  private _eCategoryTapped(_bar: object, _event: string, selection: FilterBarSelection): void {
    this.passOn(QVZDCHubView.Event.CATEGORY_SELECTED, selection);
  }

  private passOn(event: string, data: unknown): void {
    // Tabs, tiles and previews all pass here, so turning interaction off silences the three events
    // together. The filter button doesn't come this way: the controller listens to it directly.
    if (this.isInteractionEnabled()) this._triggerActions(event, data);
  }
}
