/*
 * Builds the form for a market search: tabs, a place for a pinned item, filters, prices and two
 * buttons. It holds no search state and handles no taps itself; the owner attaches its handlers
 * through the getters and passes the view model to setFilters after a change. The parts are
 * created in _generate and made ready in init, and the tabs are added only if the owner asks for
 * them.
 */
import { QVItemSearchView } from '../../cards/search/filters/QVItemSearchView.ts';
import type { QVItemSearchViewModel } from '../../cards/search/filters/QVItemSearchViewModel.ts';
import { SearchBucket } from '../../cards/search/filters/SearchBucket.ts';
import { SearchType } from '../../items/search/searchEnums.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import { KXFilterBarView } from '../../ui/controls/tabs/KXFilterBarView.ts';
import './QVMarketSearchFiltersView.css';
import { SearchPricesView } from './SearchPricesView.ts';

/** The form of a search of the market. Its owner applies what the user changes, and shows the filters anew. */
export class QVMarketSearchFiltersView extends KXView {
  /**
   * These fields are declared without a value because _generate fills them, so the getters return
   * nothing useful before it has run.
   */
  private _tabMenu!: KXFilterBarView;
  private __pinnedItem!: HTMLElement;
  private _filters!: QVItemSearchView;
  private _prices!: SearchPricesView;
  private _btnReset!: QVStandardButtonControl;
  private _btnSearch!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    this._btnReset = this._own(new QVStandardButtonControl());
    this._btnReset.addClass('text');
    this._btnSearch = this._own(new QVStandardButtonControl());
    this._btnSearch.addClass('primary');
    // Each part is created, stored in its field and placed in a single expression, so the order
    // here is the order in the document.
    return el(
      'div.qv-market-search-filters-view',
      (this._tabMenu = this._own(new KXFilterBarView())),
      (this.__pinnedItem = el('div.qv-market-search-filters-view--pinned-item')),
      el(
        'div.qv-content-container',
        el(
          'div.qv-content',
          (this._filters = this._own(new QVItemSearchView())),
          (this._prices = this._own(new SearchPricesView())),
        ),
      ),
      el('div.button-container.qv-st-button-group', this._btnReset, this._btnSearch),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    this._tabMenu.init();
    this._filters.init();
    this._prices.init();
    this._btnReset.init();
    this._btnReset.setText(Localization.localize('search.pagination.reset'));
    this._btnSearch.init();
    this._btnSearch.setText(Localization.localize('button.search'));
  }

  /** A tab for each kind of items. Without them the form stays with one kind. */
  initTabMenuComponent(): void {
    // The bucket given with each tab is its id, which comes back to the owner when the tab is
    // tapped and is also what setActiveTab takes.
    const { Localization } = services;
    const { PLAYER, STAFF, CLUB, CONSUMABLE } = SearchBucket;
    this._tabMenu.addTab(PLAYER, Localization.localize('search.filters.players'));
    this._tabMenu.addTab(STAFF, Localization.localize('search.filters.staff'));
    this._tabMenu.addTab(CLUB, Localization.localize('search.filters.club'));
    this._tabMenu.addTab(CONSUMABLE, Localization.localize('search.filters.consumables'));
    // Once, after the last tab has been added.
    this._tabMenu.layoutSubviews();
  }

  /**
   * Draws the filters from the model and then shows or hides rows by the type: with STAFF the row
   * for the player's name goes, with PLAYER it is there. The prices are not touched; the owner
   * sets and resets them through getPrices.
   */
  setFilters(model: QVItemSearchViewModel): void {
    const { type } = model.searchCriteria;
    this._filters.setFilters(model);
    this._filters.togglePlayerNameRow(type === SearchType.PLAYER);
    this._filters.toggleOvrRange(type, model.searchFeature);
    this._filters.toggleEvolutionStatusFilter(false); // the market doesn't know it
  }

  /** The view belongs to whoever appends it. */
  appendPinnedItemView(view: KXView): void {
    // The view isn't passed to _own as the other parts are, so its controller has to dealloc it.
    // Each call appends, so a second view would stand beside the first instead of replacing it.
    this.__pinnedItem.append(view.getRootElement());
  }

  getTabMenuComponent(): KXFilterBarView {
    return this._tabMenu;
  }

  getFilters(): QVItemSearchView {
    return this._filters;
  }

  getPrices(): SearchPricesView {
    return this._prices;
  }

  getResetButton(): QVStandardButtonControl {
    return this._btnReset;
  }

  getSearchButton(): QVStandardButtonControl {
    return this._btnSearch;
  }
}
