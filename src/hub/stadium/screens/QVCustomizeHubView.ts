/*
 * Sets a tab menu over two parts, the slot list and the search filters, which take turns: `render`
 * shows the one and `renderSearch` the other, and after `init` both are hidden. Whatever the user
 * does in the parts is raised again as an event of this view, so a listener needs no access to
 * them. Rows have to be set before `render`, which draws those the list holds at that moment.
 */
import { MyStadiumSlotCategory } from '../../../backend/wire/stadium.ts';
import type { QVItemSearchViewModel } from '../../../cards/search/filters/QVItemSearchViewModel.ts';
import { QVClubSearchFiltersView } from '../../../club/search/QVClubSearchFiltersView.ts';
import { textEnum, type EnumValue } from '../../../core/base/enums.ts';
import type { UISearchFilters } from '../../../core/constants/interfaceEnums.ts';
import { factories, services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { KXFilterBarView } from '../../../ui/controls/tabs/KXFilterBarView.ts';
import './QVCustomizeHubView.css';
import { QVCustomSlotListView } from './QVCustomSlotListView.ts';
import type { QVImageListView } from './QVImageListView.ts';

const Events = textEnum({
  TAB_SELECTED: 'TAB_SELECTED',
  SLOT_SELECTED: 'SLOT_SELECTED',
  RESET: 'RESET',
  SEARCH: 'SEARCH',
  FILTER_CHANGE: 'FILTER_CHANGE',
  SEARCH_OPTION_CHANGE: 'SEARCH_OPTION_CHANGE',
  SORT_CHANGE: 'SORT_CHANGE',
});
type Events = EnumValue<typeof Events>;

/**
 * The data of `FILTER_CHANGE`: the three values that the filters report, put into one object.
 */
export interface FilterChange {
  readonly setId?: UISearchFilters;
  readonly id?: number | string;
  readonly value?: string | undefined;
}

const { NONE, CLUB, STADIUM, COSMETICS } = MyStadiumSlotCategory;

/** What the club looks like: its slots by area, or a search of all that could go there. */
export class QVCustomizeHubView extends KXTargetActionView {
  static readonly Events = Events;
  /**
   * The parts are made in `_generate`, so they can't be used before it has run.
   */
  tabMenu!: KXFilterBarView;
  slotList!: QVCustomSlotListView;
  private _filters!: QVClubSearchFiltersView;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-customize-hub-view',
      (this.tabMenu = this._own(new KXFilterBarView())),
      el(
        'div.qv-customize-hub-view--content',
        (this.slotList = this._own(new QVCustomSlotListView())),
        (this._filters = this._own(new QVClubSearchFiltersView())),
      ),
    );
  }

  /**
   * The events are connected after the parts are set up, and interaction is switched on last, so
   * nothing that the set-up changes is raised as if the user had done it.
   */
  override init(): void {
    super.init();
    this.setUpTabs();
    this.slotList.init();
    this._filters.init(false, false);
    this._filters.setupSearchOptions({ includeUntradeableToggle: true });
    this._filters.setSortOptions(factories.DataProvider.getStaffSortTypeDP());
    this.slotList.setDisplay(false);
    this._filters.setDisplay(false);
    this.forwardEvents();
    this.setInteractionState(true);
  }

  /** The parts handle the touches; the view only tells of them or not. */
  override setInteractionState(on: boolean): void {
    // `raise` looks at this flag. While it is off, events from the parts are dropped, not kept for
    // later.
    this._setInteractionStateFlag(on);
  }

  /** Shows the slots. */
  render(): void {
    this._filters.setDisplay(false);
    this.slotList.setDisplay(true);
    this.slotList.render();
  }

  renderSearch(): void {
    this.slotList.setDisplay(false);
    this._filters.setDisplay(true);
  }

  /**
   * The list initialises rows that are new to it and tears down those that are gone, but draws
   * nothing, so `render` has to follow.
   */
  setSlotRows(rows: readonly QVImageListView[]): void {
    this.slotList.rows = rows;
  }

  setFilters(model: QVItemSearchViewModel): void {
    this._filters.setFilters(model);
    // Done after each new model, so that callers needn't see to the pile filter themselves.
    this._filters.togglePileFilter(false);
  }

  /** Takes the switch and the order back to where they began. */
  resetSearchOptions(): void {
    this._filters.getSortOptions().reset();
    // Index 0 is the first entry of the sort types given in `init`.
    this._filters.getSortDropDown().setIndex(0);
  }

  /**
   * Hands out the part itself, so what a caller changes on it shows at once without passing
   * through this view.
   */
  getFilters(): QVClubSearchFiltersView {
    return this._filters;
  }

  setFilterValue(filter: UISearchFilters, value: number | string): void {
    this._filters.setFilterValue(filter, value);
  }

  setFilterLock(filter: UISearchFilters, locked: boolean): void {
    this._filters.setFilterLock(filter, locked);
  }

  private setUpTabs(): void {
    const { Localization } = services;
    this.tabMenu.init();
    // `NONE` is the id of the tab for all slots; the other three tabs each bear the id of one
    // area.
    this.tabMenu.addTab(NONE, Localization.localize('customize.tabTitle.all'));
    this.tabMenu.addTab(CLUB, Localization.localize('customize.tabTitle.club'));
    this.tabMenu.addTab(STADIUM, Localization.localize('customize.tabTitle.stadium'));
    this.tabMenu.addTab(COSMETICS, Localization.localize('customize.tabTitle.cosmetics'));
    // Comes last, when all four tabs are there to be laid out.
    this.tabMenu.layoutSubviews();
  }

  private forwardEvents(): void {
    const { _filters } = this;
    this.forward(this.tabMenu, EventType.TAP, Events.TAB_SELECTED);
    this.forward(this.slotList, EventType.TAP, Events.SLOT_SELECTED);
    this.forward(_filters.getResetButton(), EventType.TAP, Events.RESET);
    this.forward(_filters.getSearchButton(), EventType.TAP, Events.SEARCH);
    this.forward(_filters.getSortOptions(), EventType.CHANGE, Events.SEARCH_OPTION_CHANGE);
    this.forward(_filters.getSortDropDown(), EventType.CHANGE, Events.SORT_CHANGE);
    // The filters tell of changes through an observable with three values, not through an action,
    // so `forward` can't serve here. The values still pass through `raise` and so obey the
    // interaction flag.
    _filters.onFilterChange.observe(this, (_, setId, id, value) => {
      const change: FilterChange = { setId, id, value };
      this.raise(Events.FILTER_CHANGE, change);
    });
  }

  /**
   * Passes on the data alone. Listeners get this view's event and don't learn which part it came
   * from.
   */
  private forward(part: KXTargetActionView, name: EventType, event: Events): void {
    part.addTarget(this, (_part, _name, data) => this.raise(event, data), name);
  }

  /**
   * The one way out for all events of this view, so the interaction flag needs checking only here.
   */
  private raise(event: Events, data: unknown): void {
    if (this.isInteractionEnabled()) this._triggerActions(event, data);
  }
}
