import { DOMKit } from '../../../core/utils/DOMKit.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';

interface TableClasses {
  readonly TABLE_ROW: string;
  readonly TABLE_HEAD: string;
  readonly TABLE_BODY: string;
  readonly TABLE_DATA: string;
}

/** What a cell can show; anything else leaves it empty. */
type TableCell = string | number | KXView | HTMLElement | null | undefined;

/** A table that is filled row by row. Derived classes say of which elements it is made. */
export abstract class QVBaseTableView extends KXView {
  protected abstract readonly CLASS: TableClasses;
  private _rowGroups: HTMLElement[] = [];

  abstract createGroupElement(): HTMLElement;

  abstract createRowElement(): HTMLElement;

  abstract buildHeaderGroup(titles: readonly string[]): HTMLElement;

  /** Answers how many groups there are now. */
  addRowGroup(titles?: readonly string[]): number {
    if (titles) this.getRootElement().append(this.buildHeaderGroup(titles));
    const group = this.createGroupElement();
    DOMKit.addClass(group, this.CLASS.TABLE_BODY);
    this.getRootElement().append(group);
    return this._rowGroups.push(group);
  }

  /** Adds the row to the group of the index, counted from 0, or to the last one. */
  addRowData(
    cells: readonly TableCell[],
    cellClasses: readonly (string | undefined)[] = [],
    groupIndex?: number,
  ): void {
    if (this._rowGroups.length === 0) this.addRowGroup();
    const row = this.createRowElement();
    DOMKit.addClass(row, this.CLASS.TABLE_ROW);
    this._rowGroups.at(groupIndex ?? -1)?.append(row);
    for (const [index, content] of cells.entries()) {
      const cell = el('div');
      DOMKit.addClass(cell, `${this.CLASS.TABLE_DATA} ${cellClasses[index] ?? ''}`);
      row.append(cell);
      this.fillCell(cell, content);
    }
  }

  override dealloc(): void {
    super.dealloc();
    this._rowGroups = [];
  }

  private fillCell(cell: HTMLElement, content: TableCell): void {
    if (content instanceof KXView) {
      this.addSubview(content, cell);
      cell.append(content.getRootElement());
    } else if (content instanceof HTMLElement) {
      cell.append(content);
    } else if (typeof content === 'string' || typeof content === 'number') {
      cell.textContent = String(content);
    }
  }
}
