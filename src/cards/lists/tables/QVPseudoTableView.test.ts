/*
 * A table gets rows before and after a titled group, and the resulting lists are read back from
 * the DOM. The first row lands in a body group although none was asked for.
 */
import { expect, test } from 'vitest';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { QVPseudoTableView } from './QVPseudoTableView.ts';

test('puts rows into the group they belong to, with whatever a cell can hold', () => {
  const table = new QVPseudoTableView();
  const view = new KXView();
  table.addRowData(['Rating', 82, view, el('b', 'new'), undefined], ['wide', '']);
  // The earlier row's group is 0 and the titles take 1, so the index returned is that of the new
  // body group, 2.
  expect(table.addRowGroup(['Pack', 'Chance'])).toBe(2);
  table.addRowData(['Gold', '<i>4%</i>']);
  // The third argument sends this row back to group 0, though group 2 is the newest.
  table.addRowData(['Late'], [], 0);
  const groups = Array.from(table.getRootElement().children, (group) => [
    group.className,
    ...Array.from(group.children, ({ textContent }) => textContent),
  ]);
  expect(groups).toEqual([
    ['table-row-group', 'Rating82new', 'Late'],
    ['table-header-group', 'Pack', 'Chance'],
    ['table-row-group', 'Gold<i>4%</i>'],
  ]);
  expect(view.getSuperview()).toBe(table);
  const cells = table.getRootElement().querySelectorAll('.table-row:first-child > .table-cell');
  expect([cells[0]!.className, cells[2]!.firstChild]).toEqual(['table-cell wide', view.getRootElement()]);
});
