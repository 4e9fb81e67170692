import { KXConfigurationRepository } from '../../backend/configuration/KXConfigurationRepository.ts';
import { getAppMain, isPhone } from '../../core/appMain.ts';
import { UIListEvent, UIPaginationEvent, UIRowActionClass } from '../../core/constants/interfaceEnums.ts';
import { localizeCount } from '../../core/texts/localize.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { ItemId } from '../../items/records/QVItemEntityOptions.ts';
import { services } from '../../registries.ts';
import { announce } from '../../ui/base/announce.ts';
import { el } from '../../ui/base/el.ts';
import { KXTargetActionView, type Action } from '../../ui/base/KXTargetActionView.ts';
import './QVPaginatedItemListView.css';
import { QVListNoResultsView } from './QVListNoResultsView.ts';
import { QVPaginationControlView } from './QVPaginationControlView.ts';
import { QVStringListDataView } from './rowParts/QVStringListDataView.ts';
import { ItemRows } from './rows/ItemRows.ts';
import type { QVItemTableCellView } from './rows/QVItemTableCellView.ts';

/** As much of an evolution's slot as the choice of its player needs. */
export interface EvolutionSlot {
  meetsRequirements(item: QVItemEntity): boolean;
}

/** Why a player can't go into an evolution; nothing when he or she can. */
function getRefusal(item: QVItemEntity, isEligible: boolean, isSlotted: boolean): string | undefined {
  if (!isEligible) return 'academy.clubsearch.requirementsnotmet';
  if (isSlotted || item.isEnrolledInAcademy()) return 'academy.clubsearch.playeralreadyslotted';
  return item.isLimitedUse() ? 'academy.clubsearch.playerisloaned' : undefined;
}

/**
 * One page of items with the way to the pages beside it. Its owner has the pages; the list tells what the user asks for,
 * as `UIListEvent` and `UIPaginationEvent`.
 */
export class QVPaginatedItemListView extends KXTargetActionView {
  private _rows!: ItemRows;
  private _pagination!: QVPaginationControlView;
  private noResultsView: QVListNoResultsView | undefined;
  /** Whether the user has come here from the page before. */
  private paginationDirection = true;
  /** Whether the user has asked for items that haven't come yet. */
  private isAwaited = true;

  protected override _generate(): HTMLElement {
    this._rows = this._own(new ItemRows());
    this._rows.addClass('paginated-item-list--rows');
    this._pagination = this._own(new QVPaginationControlView());
    return el('div.paginated-item-list', this._rows, this._pagination);
  }

  override init(): void {
    super.init();
    this._pagination.init();
    this._pagination.addTarget(this, this._ePreviousPage, UIPaginationEvent.PREVIOUS);
    this._pagination.addTarget(this, this._eNextPage, UIPaginationEvent.NEXT);
    this.setPaginationState(false, false);
    this.setInteractionState(true);
  }

  render(items: readonly QVItemEntity[], hasPrevious: boolean, hasNext: boolean): void {
    this.setPaginationState(hasPrevious, hasNext);
    this.setItems(items);
    this.renderItems();
  }

  /** Answers the new rows, for their owner to add to them before `renderItems` shows them. */
  setItems(items: readonly QVItemEntity[]): readonly QVItemTableCellView[] {
    return this._rows.setItems(items);
  }

  /** Players to choose from for an evolution. Those that can't take part say why. */
  setItemsForAcademy(items: readonly QVItemEntity[], slot: EvolutionSlot, slottedItemIds: readonly ItemId[]): void {
    const areChecked = getAppMain()
      .getConfigRepository()
      .getConfigBoolean(KXConfigurationRepository.KEY_EVO_ELIG_CHECK_ENABLED);
    for (const row of this.setItems(items)) {
      const item = row.getData()!;
      const isEligible = !areChecked || slot.meetsRequirements(item);
      const refusal = getRefusal(item, isEligible, slottedItemIds.includes(item.id));
      if (!refusal) continue;
      const view = new QVStringListDataView();
      view.render(services.Localization.localize(refusal));
      row.setIsActionDisabled(true);
      row.setDataComponent(view);
      row.setDirty(false);
    }
  }

  /** The row of the active item says so. */
  renderItems(activeItemId: ItemId = 0): void {
    const showsEnd = !this.paginationDirection;
    const list = this._rows.getRootElement();
    if (!showsEnd) list.scrollTop = 0; // before new rows come: with them, it would have them laid out at once
    this._rows.render(activeItemId, showsEnd);
    const count = this.getRows().length;
    if (count > 0) {
      this.removeEmptyListMessage();
      this.tellOutcome(localizeCount('tile.label.itemsCount', count));
    }
    if (showsEnd) list.scrollTop = list.scrollHeight;
  }

  /** Shows the next items from the first on, whichever way the user last turned a page. */
  startFromTop(): void {
    this.paginationDirection = true;
    this.isAwaited = true;
  }

  removeItemsById(ids: readonly ItemId[]): void {
    this._rows.removeItemsById(ids);
  }

  getRows(): readonly QVItemTableCellView[] {
    return this._rows.all;
  }

  /** Without a callback the list tells of taps as ROW_SELECT. */
  setRowTapCallback(callback?: (item: QVItemEntity) => void): void {
    for (const row of this.getRows())
      row.setTapCallback(callback ?? ((item) => this.tell(UIListEvent.ROW_SELECT, item)));
  }

  disableRowTap(): void {
    for (const row of this.getRows()) row.setInteractionState(false);
  }

  /** Without a callback the list tells of the action as ROW_ACTION. */
  setRowActionCallback(callback?: Action<QVItemTableCellView>): void {
    for (const row of this.getRows()) {
      row.setAction(UIRowActionClass.ADD, callback ?? (() => this.onRowAction(row)));
      if (row.isActionDisabled()) row.setActionState(false);
    }
  }

  setComparisonData(item: QVItemEntity): void {
    for (const row of this.getRows()) {
      row.setComparisonData(item);
      row.render();
    }
  }

  setPaginationState(hasPrevious: boolean, hasNext: boolean): void {
    this._pagination.setPaginationState(hasPrevious, hasNext);
    this._rows.toggleClass('paginated', hasPrevious || hasNext);
  }

  /** Puts a message in place of the rows; the button needs a text and a callback. */
  appendEmptyListMessage(
    heading: string,
    description = services.Localization.localize('popup.error.noresults.description'),
    buttonText?: string,
    buttonCallback?: Action<QVListNoResultsView>,
  ): void {
    this._rows.clear();
    this._rows.endWait();
    this.removeEmptyListMessage();
    const view = new QVListNoResultsView();
    view.init();
    view.setHeading(heading);
    view.setDescription(description);
    if (buttonText && buttonCallback) view.setupButton(buttonText, buttonCallback);
    this.getRootElement().append(view.getRootElement());
    this.noResultsView = view;
    this.tellOutcome(heading);
  }

  selectRow(itemId: ItemId): void {
    this._rows.select(({ data }) => data?.id === itemId);
  }

  setSelectedRow(selected: QVItemTableCellView): void {
    this._rows.select((row) => row === selected);
  }

  /** Off while pages change: a list that still moves stops, and the next page stays where it is put. */
  setScrollInertia(on: boolean): void {
    const { style } = this._rows.getRootElement();
    style.scrollBehavior = on ? '' : 'auto';
    style.overflow = on ? '' : 'hidden';
  }

  override dealloc(): void {
    this.removeEmptyListMessage();
    super.dealloc();
  }

  private removeEmptyListMessage(): void {
    this.noResultsView?.dealloc();
    this.noResultsView = undefined;
  }

  private tellOutcome(sentence: string): void {
    if (this.isAwaited) announce(sentence);
    this.isAwaited = false;
  }

  private tell(eventName: UIListEvent, item: QVItemEntity | undefined): void {
    if (this.isInteractionEnabled()) this._triggerActions(eventName, { item });
  }

  /** On a tablet the row's item shows beside the list. */
  private onRowAction(row: QVItemTableCellView): void {
    if (!isPhone()) this.setSelectedRow(row);
    this.tell(UIListEvent.ROW_ACTION, row.getData());
  }

  private _ePreviousPage(): void {
    this.turnPage(UIPaginationEvent.PREVIOUS);
  }

  private _eNextPage(): void {
    this.turnPage(UIPaginationEvent.NEXT);
  }

  private turnPage(eventName: UIPaginationEvent): void {
    if (!this.isInteractionEnabled()) return;
    this.paginationDirection = eventName === UIPaginationEvent.NEXT;
    this.isAwaited = true;
    this._triggerActions(eventName);
  }
}
