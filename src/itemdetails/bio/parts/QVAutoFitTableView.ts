/*
 * Builds the parts of a table from div elements and takes their class names from CLASS, leaving
 * the rest to the base table.
 */
import { QVBaseTableView } from '../../../cards/lists/tables/QVBaseTableView.ts';
import { el } from '../../../ui/base/el.ts';
import './QVAutoFitTableView.css';

/** A table whose columns are as wide as their content needs. */
export class QVAutoFitTableView extends QVBaseTableView {
  protected override readonly CLASS = {
    TABLE_ROW: 'qv-auto-fit-table-row',
    TABLE_HEAD: 'qv-auto-fit-table-header-group',
    TABLE_BODY: 'qv-auto-fit-table-row-group',
    TABLE_DATA: 'qv-auto-fit-table-cell',
  };

  protected override _generate(): HTMLElement {
    return el('div.qv-auto-fit-table');
  }

  override createGroupElement(): HTMLElement {
    return el('div');
  }

  override createRowElement(): HTMLElement {
    return el('div');
  }

  /**
   * The titles become the cells of one row inside the head group, so three titles give one row of
   * three cells. An empty list still gives the group and its row, without cells.
   */
  override buildHeaderGroup(titles: readonly string[]): HTMLElement {
    const { TABLE_HEAD, TABLE_ROW, TABLE_DATA } = this.CLASS;
    const cells = titles.map((title) => el('div', { className: TABLE_DATA }, title));
    return el('div', { className: TABLE_HEAD }, el('div', { className: TABLE_ROW }, ...cells));
  }
}
