import { QVListNoResultsView } from '../../cards/lists/QVListNoResultsView.ts';
import { QVPaginationControlView } from '../../cards/lists/QVPaginationControlView.ts';
import { textEnum } from '../../core/base/enums.ts';
import { UIPaginationEvent } from '../../core/constants/interfaceEnums.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVFloatingImageButtonControl } from '../../ui/controls/QVFloatingImageButtonControl.ts';
import { KXFilterBarView, type FilterBarSelection } from '../../ui/controls/tabs/KXFilterBarView.ts';
import { keepFocus, restoreFocus } from '../../ui/navigation/focusPlaces.ts';
import { keepScrolling, restoreScrolling } from '../../ui/navigation/scrollPositions.ts';
import { AcademyDisplayGroup } from '../data/QVAcademyViewModel.ts';
import type { QVAcademyCategoryDTO } from '../data/records/QVAcademyCategoryDTO.ts';
import type { QVAcademySlotEntity } from '../data/records/QVAcademySlotEntity.ts';
import './QVAcademyHubView.css';
import { QVAcademySlotTileView, type CurrencyOptions } from './QVAcademySlotTileView.ts';

type Slots = readonly QVAcademySlotEntity[];

const Event = textEnum({
  /** These two come with the `id` of the evolution. */
  CLAIM_SELECTED: 'QVAcademyHubView.Event.CLAIM_SELECTED',
  TILE_SELECTED: 'QVAcademyHubView.Event.TILE_SELECTED',
  FILTERS_SELECTED: 'QVAcademyHubView.Event.FILTERS_SELECTED',
  /** Comes with a `FilterBarSelection`. */
  TAB_SELECTED: 'QVAcademyHubView.Event.TAB_SELECTED',
});

/** The evolutions of a tab, a page at a time. */
export class QVAcademyHubView extends KXTargetActionView {
  static readonly Event = Event;

  private _tabs!: KXFilterBarView;
  private _filterButton!: QVFloatingImageButtonControl;
  private _pagination!: QVPaginationControlView;
  private __list!: HTMLElement;
  private __footer!: HTMLElement;
  private tiles: readonly QVAcademySlotTileView[] = [];
  private noResultsView: QVListNoResultsView | undefined;
  private shownTab: number | undefined;
  /** How the user has asked for the page that is still to come. */
  private pageTurn: UIPaginationEvent | undefined;

  protected override _generate(): HTMLElement {
    this._filterButton = this._own(new QVFloatingImageButtonControl());
    this._filterButton.addClass('filter-btn qv-academy-hub-view--floating-filter-btn');
    return el(
      'div.qv-academy-hub-view',
      (this._tabs = this._own(new KXFilterBarView())),
      (this.__list = el('div.qv-academy-hub-view--list.k-ghosts.k-of-tiles')),
      (this.__footer = el('div.qv-academy-hub-view--footer', this._filterButton)),
      (this._pagination = this._own(new QVPaginationControlView())),
    );
  }

  override init(): void {
    super.init();
    this._tabs.addTarget(this, this.onTab, EventType.TAP);
    this._filterButton.init();
    this._filterButton.setAccessibleName(services.Localization.localize('academy.filters.title'));
    this._filterButton.addTarget(this, () => this._triggerActions(Event.FILTERS_SELECTED), EventType.TAP);
    this._pagination.init();
    this._pagination.addTarget(this, this.onPage, UIPaginationEvent.PREVIOUS);
    this._pagination.addTarget(this, this.onPage, UIPaginationEvent.NEXT);
  }

  /** The first tab is for what the user has begun. Who has begun nothing gets one with all that there is to begin. */
  setupTabs(categories: readonly QVAcademyCategoryDTO[], hasBegun: boolean): void {
    if (this.shownTab !== AcademyDisplayGroup.SLOTTED) keepScrolling(this._tabs); // the first tab is at the start
    this._tabs.clearTabs();
    this._tabs.addTab(AcademyDisplayGroup.SLOTTED, services.Localization.localize('academy.tab.slotted'));
    if (!hasBegun) {
      this._tabs.addTab(AcademyDisplayGroup.UNSLOTTED, services.Localization.localize('academy.tab.unslotted'));
    }
    for (const { id, description } of categories) this._tabs.addTab(id, description);
    this._tabs.layoutSubviews();
    restoreScrolling(this._tabs);
  }

  /** An `AcademyDisplayGroup`, or the id of a category. What another tab has shown is taken away. */
  setActiveTab(id: number): void {
    if (id !== this.shownTab) this.resetView();
    this.shownTab = id;
    this._tabs.setActiveTab(id);
  }

  /** A next page begins at its top, a previous one at its end. Else whoever looks at the tiles stays where they are. */
  render(slots: Slots, currencies: CurrencyOptions): void {
    const { scrollTop } = this.__list; // the tabs may still be on their way to the one that was tapped
    keepFocus(this.__list);
    this.resetView();
    this.tiles = slots.map((slot) => this.createTile(slot, currencies));
    this.__list.append(...this.tiles.map((tile) => tile.getRootElement()));
    this.toggleFilterContainer(true);
    this.__list.scrollTop = scrollTop;
    restoreFocus(this.__list);
    if (this.pageTurn === UIPaginationEvent.NEXT) this.startFromTop();
    else if (this.pageTurn) this.__list.scrollTop = this.__list.scrollHeight;
    this.pageTurn = undefined;
  }

  /** For whoever wants to see other evolutions, or these in another order. */
  startFromTop(): void {
    this.__list.scrollTop = 0;
  }

  /** To be called once a second with the evolutions of the page. */
  updateViewTimers(slots: Slots, currencies: CurrencyOptions): void {
    if (slots.length === this.tiles.length)
      for (const [index, tile] of this.tiles.entries()) tile.updateTimes(slots[index]!);
    else this.render(slots, currencies);
  }

  renderEmpty(heading: string, description: string): void {
    this.resetView();
    this.toggleFilterContainer(false);
    this.noResultsView = new QVListNoResultsView();
    this.noResultsView.init();
    this.noResultsView.setHeading(heading);
    this.noResultsView.setDescription(description);
    this.__list.append(this.noResultsView.getRootElement());
  }

  setPaginationState(hasPrevious: boolean, hasNext: boolean): void {
    this._pagination.setPaginationState(hasPrevious, hasNext);
    this.__list.classList.toggle('paginated', hasPrevious || hasNext);
  }

  override dealloc(): void {
    this.resetView();
    super.dealloc();
  }

  private resetView(): void {
    for (const tile of this.tiles) tile.dealloc();
    this.tiles = [];
    this.noResultsView?.dealloc();
    this.noResultsView = undefined;
  }

  private createTile(slot: QVAcademySlotEntity, currencies: CurrencyOptions): QVAcademySlotTileView {
    const { id } = slot;
    const tile = new QVAcademySlotTileView();
    tile.init();
    tile.render(slot, currencies);
    tile.addTarget(this, () => this._triggerActions(Event.TILE_SELECTED, { id }), EventType.TAP);
    tile.addTarget(
      this,
      () => this._triggerActions(Event.CLAIM_SELECTED, { id }),
      QVAcademySlotTileView.Event.CLAIM_REWARD,
    );
    return tile;
  }

  private toggleFilterContainer(on: boolean): void {
    this.__footer.hidden = !on;
  }

  private onTab(_tabs: object, _event: string, selection: FilterBarSelection): void {
    this.startFromTop();
    this._triggerActions(Event.TAB_SELECTED, selection);
  }

  private onPage(_control: object, event: UIPaginationEvent): void {
    this.pageTurn = event;
    this._triggerActions(event);
  }
}
