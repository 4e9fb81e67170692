import { ScreenClock } from '../../../core/base/ScreenClock.ts';
import { MS_PER_SECOND } from '../../../core/constants/appConstants.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { ItemId } from '../../../items/records/QVItemEntityOptions.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { isScreenSliding } from '../../../ui/navigation/slides.ts';
import { unwatchScreen, watchScreen } from '../../canvas/screenWatch.ts';
import { CardPool } from './CardPool.ts';
import { ListedRow } from './ListedRow.ts';
import type { ListItemPriority } from './ListItemPriority.ts';
import type { QVItemTableCellView } from './QVItemTableCellView.ts';
import { RowTouches } from './RowTouches.ts';

/** As many rows as the largest screen shows, and some more. */
const SCREENFUL = 10;
/** Cards come once no row has for so long, in ms. While the list flies past, their shapes will do. */
const REST = 60;

/**
 * The rows of a list. One set of listeners and one timer serve them all, and those that are off screen cost nothing: they
 * are drawn when they come close to it.
 */
export class ItemRows extends KXView {
  private rows: readonly ListedRow[] = [];
  private readonly cards = new CardPool();
  private readonly touches: RowTouches;
  private readonly timer = new ScreenClock(MS_PER_SECOND, () => this.onTick());
  private isTicking = false;
  private isTimerInQuestion = false;
  private cardTimer = 0;

  constructor() {
    super();
    this.touches = new RowTouches(this.getRootElement(), (element) => this.findRow(element));
  }

  protected override _generate(): HTMLElement {
    return el('ul.k-ghosts');
  }

  get all(): readonly QVItemTableCellView[] {
    return this.rows;
  }

  /** Makes a row for each item; they are shown by `render`. */
  setItems(items: readonly QVItemEntity[], mode?: ListItemPriority): readonly QVItemTableCellView[] {
    this.clear();
    this.rows = items.map((item) => {
      const row = new ListedRow(this.cards);
      row.setData(item, undefined, mode);
      return row;
    });
    return this.rows;
  }

  /** Whoever then shows the end of the list has the last rows drawn at once, not the first. */
  render(activeItemId: ItemId = 0, showsEnd = false): void {
    if (this.getRootElement().childElementCount === 0) this.insertRows(showsEnd);
    for (const row of this.rows) row.render(activeItemId !== 0 && row.data?.id === activeItemId);
    this.updateTimer();
  }

  /** Takes out the first row of each id. */
  removeItemsById(ids: readonly ItemId[]): void {
    const removed = new Set(ids.map((id) => this.rows.find(({ data }) => data?.id === id)));
    this.rows = this.rows.filter((row) => !removed.has(row));
    for (const row of removed) if (row) this.release(row);
  }

  select(accepts: (row: QVItemTableCellView) => boolean): void {
    for (const row of this.rows) row.setSelected(accepts(row));
  }

  clear(): void {
    for (const row of this.rows) this.release(row);
    this.rows = [];
  }

  override dealloc(): void {
    window.clearTimeout(this.cardTimer);
    this.timer.dealloc();
    this.touches.dealloc();
    this.clear();
    this.cards.dealloc();
    super.dealloc();
  }

  /** No more rows are to be waited for. */
  endWait(): void {
    this.removeClass('k-ghosts');
  }

  private insertRows(showsEnd: boolean): void {
    if (this.rows.length > 0) this.endWait();
    const start = showsEnd ? this.rows.length - SCREENFUL : 0;
    for (const [index, row] of this.rows.entries()) {
      row.setOnScreen(index >= start && index < start + SCREENFUL);
      watchScreen(row.getRootElement(), (isOnScreen) => this.onRowMoved(row, isOnScreen));
    }
    this.getRootElement().append(...this.rows.map((row) => row.getRootElement()));
  }

  private onRowMoved(row: ListedRow, isOnScreen: boolean): void {
    this.updateTimerSoon();
    if (!this.getRootElement().isConnected) return; // the screen finds the rows as they were when it comes back
    row.setOnScreen(isOnScreen);
    if (row.awaitsCard()) this.renderCardsIn(REST);
  }

  /** Rows come and go by the dozen, and all have to be asked. */
  private updateTimerSoon(): void {
    if (this.isTimerInQuestion) return;
    this.isTimerInQuestion = true;
    queueMicrotask(() => {
      this.isTimerInQuestion = false;
      this.updateTimer();
    });
  }

  private renderCardsIn(delay: number): void {
    window.clearTimeout(this.cardTimer);
    this.cardTimer = window.setTimeout(() => this.renderNextCard(), delay);
  }

  private renderNextCard(): void {
    const row = this.rows.find((candidate) => candidate.awaitsCard());
    if (!row) return;
    if (isScreenSliding()) {
      this.renderCardsIn(REST);
      return;
    }
    row.renderCard();
    this.renderCardsIn(0);
  }

  private onTick(): void {
    for (const row of this.rows) row.onTimedUpdate();
    this.updateTimer();
  }

  private updateTimer(): void {
    const isNeeded = this.getRootElement().isConnected && this.rows.some((row) => row.isCountingDown());
    if (isNeeded === this.isTicking) return;
    this.isTicking = isNeeded;
    if (isNeeded) this.timer.start();
    else this.timer.stop();
  }

  private release(row: QVItemTableCellView): void {
    unwatchScreen(row.getRootElement());
    row.dealloc();
  }

  private findRow(element: Node): QVItemTableCellView | undefined {
    return this.rows.find((row) => row.isInteractionEnabled() && row.getRootElement().contains(element));
  }
}
