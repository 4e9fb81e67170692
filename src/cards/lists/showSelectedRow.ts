import type { KXView } from '../../ui/base/KXView.ts';

/** For when the user has gone on from the cards beside a list: the row of the item that shows now may be out of sight. */
export function showSelectedRow(list: KXView): void {
  list.getRootElement().querySelector('.listVOQItem.selected')?.scrollIntoView({ block: 'nearest' });
}
