import { ListWithDetailsViewController } from '../../cards/lists/ListWithDetailsViewController.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVUnassignedItemsViewController } from './QVUnassignedItemsViewController.ts';

/** The new items on a tablet, with the details of one beside them. */
export class QVUnassignedItemsSplitViewController extends ListWithDetailsViewController<QVUnassignedItemsViewController> {
  constructor() {
    super(new QVUnassignedItemsViewController());
  }

  initWithItems(items: readonly QVItemEntity[]): void {
    if (this.initialized) return;
    this._listController.initWithItems(items);
    this.init();
  }
}
