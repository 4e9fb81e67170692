import { QVSquadSlotChemistryPointsView } from '../../cards/lists/chemistry/QVSquadSlotChemistryPointsView.ts';
import { QVPaginatedItemListView, type EvolutionSlot } from '../../cards/lists/QVPaginatedItemListView.ts';
import { QVListActiveTagView } from '../../cards/lists/rowParts/QVListActiveTagView.ts';
import { QVListChemistryTagView } from '../../cards/lists/rowParts/QVListChemistryTagView.ts';
import type { QVItemTableCellView } from '../../cards/lists/rows/QVItemTableCellView.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { UIListEvent, UIPaginationEvent } from '../../core/constants/interfaceEnums.ts';
import type { ItemId, QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView, type Action } from '../../ui/base/KXTargetActionView.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import type { QVDataProviderEntryDTO } from '../../ui/controls/dropdowns/QVDataProviderEntryDTO.ts';
import { QVDropDownControl } from '../../ui/controls/dropdowns/QVDropDownControl.ts';
import { keepScrolling, restoreScrolling } from '../../ui/navigation/scrollPositions.ts';
import { getKindTitle, type ItemKind } from './getKindTitle.ts';
import { QVClubItemSearchHeaderView } from './QVClubItemSearchHeaderView.ts';
import './QVClubSearchResultsView.css';

/** What an item would do for the chemistry of a squad and of its own place there. */
export interface ChemistryOutlook {
  readonly squadChemistry: number;
  readonly squadChange: number;
  readonly points: number;
  readonly pointsChange: number;
}

const listEvents = [...Object.values(UIListEvent), ...Object.values(UIPaginationEvent)];

/**
 * The page with the items that a search of the club has found. An item that they are for, or that they are set against, can
 * stand above them, and those in a squad are marked.
 */
export class QVClubSearchResultsView extends KXTargetActionView {
  /** Tells that the user wants to search for something else. */
  readonly onSearch = new KXObservable();
  private _subTypes!: QVDropDownControl;
  private _list!: QVPaginatedItemListView;
  private header: QVClubItemSearchHeaderView | undefined;
  private pinnedItem: QVItemEntity | undefined;
  private activeSquad: QVSquadEntity | undefined;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-club-search-results-view',
      (this._subTypes = this._own(new QVDropDownControl())),
      (this._list = this._own(new QVPaginatedItemListView())),
    );
  }

  override init(): void {
    super.init();
    this._subTypes.init();
    this._list.init();
    for (const event of listEvents) this._list.addTarget(this, this.passOn, event);
    this.setInteractionState(true);
  }

  /** The row of the active item says that it is. */
  setItems(items: readonly QVItemEntity[], activeItemId: ItemId = 0): void {
    if (items.length > 0) this.showRows(items, activeItemId);
    else this.setEmptyListMessage(true);
  }

  /** Each item has its outlook at the same place of the other list. */
  setItemsWithChemDiff(items: readonly QVItemEntity[], outlooks: readonly ChemistryOutlook[]): void {
    if (items.length === 0) {
      this.setEmptyListMessage(true);
      return;
    }
    this.showRows(items, 0, (row, index) => {
      const outlook = outlooks[index];
      if (outlook) this.setChemistryData(!items[index]?.isManager(), row, outlook);
    });
  }

  setChemistryData(showsPoints: boolean, row: QVItemTableCellView, outlook: ChemistryOutlook): void {
    const tag = new QVListChemistryTagView();
    tag.setChemistryImpactString(outlook.squadChemistry, outlook.squadChange);
    row.setChemistryTagComponent(tag);
    if (!showsPoints) return;
    const { NEGATIVE, NEUTRAL, POSITIVE } = QVSquadSlotChemistryPointsView.State;
    const { points, pointsChange } = outlook;
    const view = new QVSquadSlotChemistryPointsView();
    view.isItemView();
    view.render(points);
    view.setState(pointsChange === 0 ? NEUTRAL : pointsChange > 0 ? POSITIVE : NEGATIVE);
    row.setChemistryPointsComponent(view);
  }

  /** Players to choose from for an evolution. */
  renderAcademyItems(items: readonly QVItemEntity[], slot: EvolutionSlot, slottedItemIds: readonly ItemId[]): void {
    if (items.length === 0) {
      this.setEmptyListMessage(true);
      return;
    }
    this._list.setItemsForAcademy(items, slot, slottedItemIds);
    this._list.renderItems();
  }

  /** Where nothing was searched for, a wider search finds nothing either. What stands above the list is one of the kind. */
  setEmptyListMessage(offersSearch: boolean, hasOneAbove = false): void {
    const { Localization } = services;
    const heading = Localization.localize('popup.error.searchauctions.retrysearch');
    if (offersSearch) {
      const button = Localization.localize('button.searchagain');
      this._list.appendEmptyListMessage(heading, undefined, button, () => this.onSearch.notify());
    } else {
      const key = hasOneAbove ? 'club.search.noOthers' : 'club.search.none';
      this._list.appendEmptyListMessage(heading, Localization.localize(key));
      this.toggleHeaderSearchBtn(false);
    }
  }

  /** Says why nothing could be found. */
  explainEmptyList(headingKey: string, descriptionKey: string): void {
    const { Localization } = services;
    this._list.appendEmptyListMessage(Localization.localize(headingKey), Localization.localize(descriptionKey));
  }

  /** Empties the list while others are on their way. */
  clearItems(): void {
    this._list.setItems([]);
  }

  setItemTypeHeader(kind: ItemKind): void {
    this.header ??= this.createHeader();
    this.header.setTitle(getKindTitle(kind));
  }

  toggleHeaderSearchBtn(on: boolean): void {
    this.header?.toggleSearch(on);
  }

  setSubTypesOptions(options: readonly QVDataProviderEntryDTO[]): void {
    this._subTypes.setOptions(options);
  }

  toggleSubTypesOptions(on: boolean): void {
    this._subTypes.setDisplay(on);
  }

  getSubTypesDropDown(): QVDropDownControl {
    return this._subTypes;
  }

  /** The rows tell how they compare with the item. */
  setPinnedItemData(item: QVItemEntity): void {
    this.pinnedItem = item;
    this._list.setComparisonData(item);
  }

  /** The view belongs to whoever appends it. */
  appendPinnedItemView(view: KXView): void {
    this.getRootElement().prepend(view.getRootElement());
  }

  /** It counts from the next items on. */
  setActiveSquadData(squad: QVSquadEntity): void {
    this.activeSquad = squad;
  }

  /** Says row by row whether its action works. Without a word on a row, it does for items of the pinned one's type. */
  setActionableStates(states: readonly (boolean | undefined)[]): void {
    const { pinnedItem } = this;
    if (!pinnedItem?.isValid()) return;
    for (const [index, row] of this._list.getRows().entries()) {
      const item = row.getData();
      row.setActionState(states[index] ?? (item !== undefined && pinnedItem.compareType(item)));
    }
  }

  setPaginationState(hasPrevious: boolean, hasNext: boolean): void {
    this._list.setPaginationState(hasPrevious, hasNext);
  }

  selectListRow(itemId: ItemId): void {
    this._list.selectRow(itemId);
  }

  setRowTapCallback(callback?: (item: QVItemEntity) => void): void {
    this._list.setRowTapCallback(callback);
  }

  disableRowTap(): void {
    this._list.disableRowTap();
  }

  setRowActionCallback(callback?: Action<QVItemTableCellView>): void {
    this._list.setRowActionCallback(callback);
  }

  setScrollInertia(on: boolean): void {
    this._list.setScrollInertia(on);
  }

  override dealloc(): void {
    this.header?.dealloc();
    this.onSearch.dealloc();
    super.dealloc();
  }

  /** Whoever looks at a page finds their place on it again, whatever has changed there. */
  private showRows(
    items: readonly QVItemEntity[],
    activeItemId: ItemId,
    complete?: (row: QVItemTableCellView, index: number) => void,
  ): void {
    const shown = this._list.getRows();
    if (shown.length === 0) this._list.startFromTop(); // a new search, not the page before
    const staysOnPage = shown.some(({ data }) => items.some(({ id }) => id === data?.id));
    if (staysOnPage) keepScrolling(this._list);
    for (const [index, row] of this._list.setItems(items).entries()) {
      if (this.pinnedItem?.isValid()) row.setComparisonData(this.pinnedItem);
      if (this.activeSquad?.containsItem(items[index]!, true)) row.setActiveTagComponent(this.createSquadTag());
      complete?.(row, index);
    }
    this._list.renderItems(activeItemId);
    if (staysOnPage) restoreScrolling(this._list);
  }

  private createSquadTag(): QVListActiveTagView {
    const tag = new QVListActiveTagView();
    tag.setIconClass('squad');
    return tag;
  }

  private createHeader(): QVClubItemSearchHeaderView {
    const header = new QVClubItemSearchHeaderView();
    header.init();
    header.toggleSearch(false);
    header.getButton().addTarget(this, () => this.onSearch.notify(), EventType.TAP);
    this.getRootElement().prepend(header.getRootElement());
    return header;
  }

  private passOn(_list: object, event: string, data: unknown): void {
    if (this.isInteractionEnabled()) this._triggerActions(event, data);
  }
}
