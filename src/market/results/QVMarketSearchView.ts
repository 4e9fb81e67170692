/*
 * Shows one page of market items below an optional pinned view, and redraws the list only when
 * there is something new to draw. A page comes in through setItems, which fills the list, gives
 * rows their outlooks by index and then has the list render them. Row taps and paging requests
 * travel the other way, from the list out through this view's own actions. What is pinned, and the
 * flag that comes with it, later decide the wording of an empty page.
 */
import { QVSquadSlotChemistryPointsView } from '../../cards/lists/chemistry/QVSquadSlotChemistryPointsView.ts';
import { QVPaginatedItemListView } from '../../cards/lists/QVPaginatedItemListView.ts';
import { QVListChemistryTagView } from '../../cards/lists/rowParts/QVListChemistryTagView.ts';
import type { QVItemTableCellView } from '../../cards/lists/rows/QVItemTableCellView.ts';
import type { ChemistryOutlook } from '../../club/search/QVClubSearchResultsView.ts';
import { UIListEvent, UIPaginationEvent } from '../../core/constants/interfaceEnums.ts';
import type { ItemId, QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import { keepScrolling, restoreScrolling } from '../../ui/navigation/scrollPositions.ts';
import './QVMarketSearchView.css';

const { NEGATIVE, NEUTRAL, POSITIVE } = QVSquadSlotChemistryPointsView.State;

/**
 * Gives a row its tag for the whole squad and, unless the row holds a manager, the points of the
 * single slot. A change of 2 points shows as POSITIVE, -1 as NEGATIVE and 0 as NEUTRAL.
 */
function addOutlook(row: QVItemTableCellView, outlook: ChemistryOutlook): void {
  const { squadChemistry, squadChange, points, pointsChange } = outlook;
  const tag = new QVListChemistryTagView();
  tag.setChemistryImpactString(squadChemistry, squadChange);
  row.setChemistryTagComponent(tag);
  if (row.data?.isManager()) return;
  const view = new QVSquadSlotChemistryPointsView();
  view.isItemView();
  view.render(points);
  view.setState(pointsChange === 0 ? NEUTRAL : pointsChange > 0 ? POSITIVE : NEGATIVE);
  row.setChemistryPointsComponent(view);
}

/** A page of auctions. What they are compared with can stand above them. It tells what the user asks for as its list does. */
export class QVMarketSearchView extends KXTargetActionView {
  private __pinnedItem!: HTMLElement;
  private _list!: QVPaginatedItemListView;
  /**
   * Pages count from 1, so 0 makes sure that the first page is not taken for one the user comes
   * back to.
   */
  private page = 0;
  private comparesOneItem = false;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-market-search-view',
      (this.__pinnedItem = el('div.qv-market-search-view--pinned-item')),
      (this._list = this._own(new QVPaginatedItemListView())),
    );
  }

  override init(): void {
    super.init();
    this._list.init();
    // The list's events go out again under their own names and with their own data, so listeners
    // register here with the same constants.
    for (const event of [UIListEvent.ROW_SELECT, UIPaginationEvent.NEXT, UIPaginationEvent.PREVIOUS]) {
      this._list.addTarget(this, (_list, name, data) => this._triggerActions(name, data), event);
    }
  }

  /** Whoever comes back to a page finds their place on it. Each item has its outlook at the same place of the other list. */
  setItems(items: readonly QVItemEntity[], page: number, outlooks: readonly ChemistryOutlook[] = []): void {
    const isSamePage = page === this.page;
    this.page = page;
    const shown = this._list.getRows();
    // Items are compared by identity and order: a new object for the same auction counts as a
    // change. Outlooks force a redraw even for the same items, as they may differ from those drawn
    // before.
    const isUnchanged = shown.length === items.length && shown.every(({ data }, index) => data === items[index]);
    // This case has to come first. A list without rows equals an empty page, so it would pass for
    // unchanged and the message would never appear.
    if (items.length === 0) {
      this.showEmptyMessage();
    } else if (!isUnchanged || outlooks.length > 0) {
      // The position must be kept before setItems replaces the rows, and can be restored only once
      // the new ones are rendered.
      if (isSamePage) keepScrolling(this._list);
      const rows = this._list.setItems(items);
      for (const [index, outlook] of outlooks.entries()) addOutlook(rows[index]!, outlook);
      this._list.renderItems();
      this._list.setRowTapCallback();
      if (isSamePage) restoreScrolling(this._list);
    }
  }

  setPaginationState(hasPrevious: boolean, hasNext: boolean): void {
    this._list.setPaginationState(hasPrevious, hasNext);
  }

  /** The view belongs to whoever appends it. Where it shows the item that was searched for, there is no search to change. */
  appendPinnedItemView(view: KXView, isSearchedFor: boolean): void {
    // Set before any empty page is shown, as showEmptyMessage reads it. The view is added to what
    // is pinned already and replaces nothing.
    this.comparesOneItem = isSearchedFor;
    this.__pinnedItem.append(view.getRootElement());
  }

  selectListRow(itemId: ItemId): void {
    this._list.selectRow(itemId);
  }

  removeItemsById(ids: readonly ItemId[]): void {
    this._list.removeItemsById(ids);
  }

  private showEmptyMessage(): void {
    const { Localization } = services;
    const isCompared = this.__pinnedItem.childElementCount > 0;
    this._list.appendEmptyListMessage(
      isCompared
        ? Localization.localize('popup.error.searchauctions.retrysearchfromsquad')
        : Localization.localize('popup.error.searchauctions.retrysearch'),
      this.comparesOneItem ? Localization.localize('popup.error.searchauctions.nobodySells') : undefined,
    );
  }
}
