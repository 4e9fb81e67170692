/*
 * Builds one section of an item list and keeps its header, rows, footer and empty message in step.
 * An owner calls `init`, passes items to `addItems`, may still change the rows it gets back, and
 * then calls `render`, which shows them and settles whether the empty message is needed. The
 * footer button and the message are created on demand and deallocated when they go. The selection
 * is kept here as an index into the rows, so it is read against whatever rows there are at that
 * moment.
 */
import { DOMKit } from '../../core/utils/DOMKit.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { ItemId } from '../../items/records/QVItemEntityOptions.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXView } from '../../ui/base/KXView.ts';
import type { ListParts } from '../../ui/base/showLeaving.ts';
import type { Action, KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVGroupButtonControl } from '../../ui/controls/QVGroupButtonControl.ts';
import { QVSectionedTableHeaderView } from '../../ui/controls/texts/QVSectionedTableHeaderView.ts';
import { QVEmptySectionMessageView } from './QVEmptySectionMessageView.ts';
import './QVSectionedItemListView.css';
import { ItemRows } from './rows/ItemRows.ts';
import type { ListItemPriority } from './rows/ListItemPriority.ts';
import type { QVItemTableCellView } from './rows/QVItemTableCellView.ts';

/**
 * Doubles as what `findLastIndex` answers when nothing matches. No row stands at -1, so
 * `getSelectedRow` then gives undefined without a check of its own.
 */
const NONE = -1;

/** One section of a list: a header with actions, the items' rows or a message that there are none, and a footer. */
export class QVSectionedItemListView extends KXView {
  private _header!: QVSectionedTableHeaderView;
  private _rows!: ItemRows;
  private __footer!: HTMLElement;
  private footerButton: QVGroupButtonControl | undefined;
  /**
   * Both default texts are looked up while the view is constructed, so the localization service
   * has to be in place before that.
   */
  private emptyHeaderMessage = services.Localization.localize('squads.setEmptyMessage.defaultHeader');
  private emptyBodyMessage = services.Localization.localize('squads.setEmptyMessage.defaultBody');
  private emptyMessage: QVEmptySectionMessageView | undefined;
  private selectedIndex = NONE;

  protected override _generate(): HTMLElement {
    return el(
      'section.qv-sectioned-item-list-view',
      (this._header = this._own(new QVSectionedTableHeaderView())),
      (this._rows = this._own(new ItemRows())),
      (this.__footer = el('div.qv-sectioned-item-list-view--footer')),
    );
  }

  /**
   * The section starts without an action button or footer. `setActionHeader` and `setFooter` bring
   * them out once they have a callback.
   */
  override init(): void {
    super.init();
    this._header.init();
    this._header.hideActionButton();
    this.toggleFooter(false);
  }

  /** Answers the new rows, for their owner to add to them before `render` shows them. */
  addItems(
    items: readonly QVItemEntity[],
    tapCallback?: (item: QVItemEntity) => void,
    mode?: ListItemPriority,
  ): readonly QVItemTableCellView[] {
    const rows = this._rows.setItems(items, mode);
    if (tapCallback) for (const row of rows) row.setTapCallback(tapCallback);
    return rows;
  }

  /**
   * The message comes last because it goes by the number of rows: `addItems` with an empty array
   * followed by `render` shows it, and a later `render` with rows takes it away.
   */
  render(): void {
    this._rows.render();
    this._rows.endWait();
    this.updateEmptyMessage();
  }

  removeItemsById(ids: readonly ItemId[]): void {
    this._rows.removeItemsById(ids);
    this.updateEmptyMessage();
  }

  /**
   * Leaves the empty message as it is, unlike `removeItemsById`. The next `render` decides about
   * it.
   */
  clearList(): void {
    this._rows.clear();
  }

  /** The button shows once there is something for it to do. */
  setActionHeader(title: string, buttonText: string, callback?: Action<this>): void {
    this._header.setText(title);
    this._header.setActionButtonText(buttonText);
    // Without a callback only the texts change. A button and an action from an earlier call stay
    // as they were.
    if (!callback) return;
    this.replaceAction(this._header, callback, EventType.TAP);
    this._header.showActionButton();
  }

  setHeaderSubtitle(text: string, styleClass?: string): void {
    this._header.setSubText(text, styleClass);
  }

  toggleHeaderButtonEnabled(isEnabled: boolean): void {
    this._header.toggleButtonEnabled(isEnabled);
  }

  toggleHeaderButton(isVisible: boolean): void {
    this._header.toggleOptionButton(isVisible);
  }

  /** A quiet button for what the section isn't there for, such as selling everything for an amount of coins. */
  setFooter(text: string, amount: string, callback: Action<this>): void {
    // Later calls reuse the button and change its texts and action, so there is never a second one
    // in the footer.
    this.footerButton ??= this.createFooterButton();
    this.footerButton.setText(text);
    this.footerButton.setSubtext(amount);
    this.replaceAction(this.footerButton, callback, EventType.TAP);
    this.toggleFooter(true);
  }

  removeFooter(): void {
    this.footerButton?.dealloc();
    // Forgetting the button makes the next `setFooter` create a new one instead of reusing one
    // that was deallocated.
    this.footerButton = undefined;
    this.toggleFooter(false);
  }

  /** For whoever changes the list to show what leaves it. */
  getParts(): ListParts {
    // Header and footer have no item id, so each element is its own key. Rows are keyed by item
    // id, and of two rows with the same id the map keeps the later element.
    const frame = [this._header.getRootElement(), this.__footer];
    const rows = this._rows.all.map((row) => [row.getData()?.id, row.getRootElement()] as const);
    return new Map<unknown, HTMLElement>([...frame.map((element) => [element, element] as const), ...rows]);
  }

  setEmptyMessage(heading: string, description: string): void {
    this.emptyHeaderMessage = heading;
    this.emptyBodyMessage = description;
    // A message that is on show is updated at once. Otherwise the texts wait in the fields for the
    // next `showEmptyMessage`.
    if (this.emptyMessage) this.showEmptyMessage();
  }

  showEmptyMessage(): void {
    if (!this.emptyMessage) {
      this.emptyMessage = new QVEmptySectionMessageView();
      this.emptyMessage.init();
      // Added at the end of the root, and so behind the footer element.
      this.getRootElement().append(this.emptyMessage.getRootElement());
    }
    this.emptyMessage.setHeading(this.emptyHeaderMessage);
    this.emptyMessage.setDescription(this.emptyBodyMessage);
  }

  removeEmptyMessage(): void {
    this.emptyMessage?.dealloc();
    this.emptyMessage = undefined;
  }

  /** An index without a row leaves the rows as they are. */
  selectRowByIndex(index: number): void {
    const selected = this._rows.all[index];
    // A missing row, as for index 5 of 3 rows, resets the index, so `getSelectedRow` answers
    // undefined afterwards.
    this.selectedIndex = selected ? index : NONE;
    if (selected) this._rows.select((row) => row === selected);
  }

  selectRowByItemId(itemId: ItemId): void {
    this._rows.select(({ data }) => data?.id === itemId);
    // If several rows have the id, the last one counts: with ids 7, 9, 7 and a search for 7 the
    // index is 2.
    this.selectedIndex = this._rows.all.findLastIndex(({ data }) => data?.id === itemId);
  }

  getNumOfRows(): number {
    return this._rows.all.length;
  }

  getSelectedRow(): QVItemTableCellView | undefined {
    return this._rows.all[this.selectedIndex];
  }

  override dealloc(): void {
    // The message was only appended to the root, not handed over with `_own` or `addSubview`, so
    // it has to be deallocated here.
    this.removeEmptyMessage();
    this.removeFooter();
    super.dealloc();
  }

  private updateEmptyMessage(): void {
    if (this.getNumOfRows() === 0) this.showEmptyMessage();
    else this.removeEmptyMessage();
  }

  private createFooterButton(): QVGroupButtonControl {
    const button = new QVGroupButtonControl();
    button.init();
    button.addClass('btn-standard negative');
    button.displayCurrencyIcon(true);
    this.addSubview(button, this.__footer);
    this.layoutSubviews();
    return button;
  }

  private toggleFooter(isVisible: boolean): void {
    DOMKit.toggleDisroroDezov(this.__footer, isVisible);
  }

  /** One action for each event: the latest. */
  private replaceAction(view: KXTargetActionView, callback: Action<this>, eventName: string): void {
    // Removes just the actions that this view registered for this event. Without the loop, a
    // second `setFooter` would leave the earlier callback registered beside the new one.
    for (const action of view.getActions(this, eventName)) view.removeTarget(this, action, eventName);
    view.addTarget(this, callback, eventName);
  }
}
