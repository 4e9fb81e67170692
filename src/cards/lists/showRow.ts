import type { ItemId } from '../../items/records/QVItemEntityOptions.ts';
import type { KXView } from '../../ui/base/KXView.ts';

/** A view with rows, of which one can be selected. */
export interface RowsView extends KXView {
  selectListRow(itemId: ItemId): void;
}

/** For when the user has gone on from the cards beside a list: the row of the item that shows now may be out of sight. */
export function showRow(list: RowsView, itemId: ItemId): void {
  list.selectListRow(itemId);
  list.getRootElement().querySelector('.listVOQItem.selected')?.scrollIntoView({ block: 'nearest' });
}
