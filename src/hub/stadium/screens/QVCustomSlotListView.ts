import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import './QVCustomSlotListView.css';
import type { QVImageListView } from './QVImageListView.ts';

export interface SlotSelection {
  /** The row's position. */
  readonly index: number;
}

/** The slots of one part of the stadium. */
export class QVCustomSlotListView extends KXTargetActionView {
  private slotRows: readonly QVImageListView[] = [];
  private __list!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-custom-slot-list.qv-content-container',
      (this.__list = el('div.qv-custom-slot-list--rows.k-rows')),
    );
  }

  override init(): void {
    super.init();
    this.setInteractionState(true);
  }

  get rows(): readonly QVImageListView[] {
    return this.slotRows;
  }

  /** The list takes care of its rows: those that go are torn down. */
  set rows(rows: readonly QVImageListView[]) {
    const former = this.slotRows;
    this.slotRows = rows;
    for (const row of rows) if (!former.includes(row)) row.init();
    for (const row of former) if (!rows.includes(row)) row.dealloc();
  }

  render(): void {
    this.__list.replaceChildren();
    for (const row of this.slotRows) {
      row.render();
      row.addTarget(this, this.eRowTapped, EventType.TAP);
      this.__list.append(row.getRootElement());
    }
  }

  /** The rows handle the touches; the list only tells of them or not. */
  override setInteractionState(on: boolean): void {
    this._setInteractionStateFlag(on);
  }

  override dealloc(): void {
    this.rows = [];
    super.dealloc();
  }

  private eRowTapped(row: KXTargetActionView): void {
    if (!this.isInteractionEnabled()) return;
    const selection: SlotSelection = { index: this.slotRows.indexOf(row as QVImageListView) };
    this._triggerActions(EventType.TAP, selection);
  }
}
