/*
 * Gives the base table its list elements and class names: a div as root, a ul for a group and an
 * li for a row.
 */
import { el } from '../../../ui/base/el.ts';
import { QVBaseTableView } from './QVBaseTableView.ts';
import './QVPseudoTableView.css';

/** A table made of lists, with columns of equal width. */
export class QVPseudoTableView extends QVBaseTableView {
  protected override readonly CLASS = {
    TABLE_ROW: 'table-row',
    TABLE_HEAD: 'table-header-group',
    TABLE_BODY: 'table-row-group',
    TABLE_DATA: 'table-cell',
  };

  protected override _generate(): HTMLElement {
    return el('div.table');
  }

  override createGroupElement(): HTMLElement {
    return el('ul');
  }

  override createRowElement(): HTMLElement {
    return el('li');
  }

  /**
   * Titles become cells directly inside the group, with no row element between, so two titles give
   * a ul with two li children.
   */
  override buildHeaderGroup(titles: readonly string[]): HTMLElement {
    const { TABLE_HEAD, TABLE_DATA } = this.CLASS;
    return el('ul', { className: TABLE_HEAD }, ...titles.map((title) => el('li', { className: TABLE_DATA }, title)));
  }
}
