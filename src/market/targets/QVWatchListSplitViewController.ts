import { ItemListSplitViewController } from '../lists/ItemListSplitViewController.ts';
import { QVWatchListViewController } from './QVWatchListViewController.ts';

/** The transfer targets on a tablet, with the details of one beside them. */
export class QVWatchListSplitViewController extends ItemListSplitViewController<QVWatchListViewController> {
  constructor() {
    super(new QVWatchListViewController());
  }
}
