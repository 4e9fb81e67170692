import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification, type PayloadOf } from '../../core/base/AppNotification.ts';
import { ItemListSplitViewController } from '../lists/ItemListSplitViewController.ts';
import { QVWatchListViewController } from './QVWatchListViewController.ts';

const { ITEM_ACTIVATE, ITEM_DISCARD, ITEM_LIST, ITEM_MOVE } = AppNotification;
const observedNames = [ITEM_ACTIVATE, ITEM_DISCARD, ITEM_LIST, ITEM_MOVE];

/** The transfer targets on a tablet, with the details of one beside them. */
export class QVWatchListSplitViewController extends ItemListSplitViewController<QVWatchListViewController> {
  constructor() {
    super(new QVWatchListViewController());
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    for (const name of observedNames) getDefaultDispatcher().addObserver(name, this, this.nItemsGone);
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    for (const name of observedNames) getDefaultDispatcher().removeObserver(name, this);
  }

  private nItemsGone(_: object, _sender: object, { itemIds }: PayloadOf<typeof ITEM_DISCARD>): void {
    this._listController.removeItemsById(itemIds);
  }
}
