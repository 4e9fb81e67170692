/*
 * Joins a status bar and a paginated list into one view that a controller can treat as a single
 * source of events. init() subscribes to the events of both parts, and passOn raises them again
 * from here with their data unchanged. Values travel the other way: the setters hand items, counts
 * and times down to the part that shows them. The parts exist only once _generate has run, so the
 * setters need a generated view.
 */
import { QVPaginatedItemListView } from '../../cards/lists/QVPaginatedItemListView.ts';
import { UIListEvent, UIPaginationEvent } from '../../core/constants/interfaceEnums.ts';
import type { ItemId, QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { keepScrolling, restoreScrolling } from '../../ui/navigation/scrollPositions.ts';
import { QVUndoDiscardStatusBarView } from './QVUndoDiscardStatusBarView.ts';
import './QVUndoDiscardView.css';

const listEvents = [UIListEvent.ROW_SELECT, ...Object.values(UIPaginationEvent)];

/** The players that can be had back, and how many of them. It passes on the events of its two parts. */
export class QVUndoDiscardView extends KXTargetActionView {
  private _statusBar!: QVUndoDiscardStatusBarView;
  private _list!: QVPaginatedItemListView;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-undo-discard-view',
      (this._statusBar = this._own(new QVUndoDiscardStatusBarView())),
      (this._list = this._own(new QVPaginatedItemListView())),
    );
  }

  override init(): void {
    super.init();
    this._statusBar.init();
    this._list.init();
    for (const event of Object.values(QVUndoDiscardStatusBarView.Event))
      this._statusBar.addTarget(this, this.passOn, event);
    for (const event of listEvents) this._list.addTarget(this, this.passOn, event);
  }

  /** Whoever looks at a page finds their place on it again. */
  setItems(items: readonly QVItemEntity[], hasPrevious: boolean, hasNext: boolean): void {
    // One item in common is enough. When ids 1, 2, 3 become 1, 3 because somebody was recovered,
    // the scroll position is kept; a change to 4, 5, 6 counts as another page. It has to be worked
    // out before render replaces the rows it compares with.
    const staysOnPage = this._list.getRows().some(({ data }) => items.some(({ id }) => id === data?.id));
    if (staysOnPage) keepScrolling(this._list);
    this._list.render(items, hasPrevious, hasNext);
    this._list.setRowTapCallback();
    if (staysOnPage) restoreScrolling(this._list);
    if (items.length === 0) this.setEmptyListMessage();
  }

  selectListRow(itemId: ItemId): void {
    this._list.selectRow(itemId);
  }

  setRestoreValue(count: number): void {
    this._statusBar.setRestores(count);
  }

  /** Takes seconds. */
  setTimeLeft(seconds: number): void {
    // The status bar gets finished text, not a number, so the wording follows the user's language.
    this._statusBar.setReplenishValue(services.Localization.localizeTimeRemaining(seconds));
  }

  private setEmptyListMessage(): void {
    const { Localization } = services;
    this._list.appendEmptyListMessage(
      Localization.localize('undoDiscard.emptyListMessage'),
      Localization.localize('undoDiscard.emptyListDescription'),
    );
  }

  private passOn(_part: object, event: string, data: unknown): void {
    this._triggerActions(event, data);
  }
}
