import { KXResponder, type PressEvent } from '../../../ui/base/KXResponder.ts';

/** Listens for a whole list and hands what a finger does to the row that it is on, so that rows need no listeners. */
export class RowTouches extends KXResponder {
  private row: KXResponder | undefined;

  /** `findRow` answers the row that an element lies in, when that row takes input. */
  constructor(
    list: HTMLElement,
    private readonly findRow: (element: Node) => KXResponder | undefined,
  ) {
    super();
    this._startHandlingEvents(list);
  }

  protected override _touchStarted(event: PressEvent): void {
    this.turnTo(event);
    super._touchStarted(event);
  }

  /** Screen readers click without a touch. */
  protected override _handleClickEvent(event: MouseEvent): void {
    if (event.detail !== 0) return;
    this.turnTo(event);
    this._tapDetected(event);
  }

  /** What follows goes to the row as to any event delegate. */
  private turnTo({ target }: PressEvent): void {
    if (this.row) this.removeEventDelegate(this.row);
    this.row = this.findRow(target as Node);
    if (this.row) this.setEventDelegate(this.row);
  }
}
