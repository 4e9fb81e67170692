/*
 * Pairs a page of found auctions with the details of its current item. The criteria reach the list
 * controller before the shared init runs, and the selected item lives in that controller too, so
 * this class adds no fields of its own. While the screen shows, notices of discarded, listed or
 * moved items are passed on to the list as ids.
 */
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification, type PayloadOf } from '../../core/base/AppNotification.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { ItemListSplitViewController } from '../lists/ItemListSplitViewController.ts';
import { QVMarketSearchResultsViewController } from './QVMarketSearchResultsViewController.ts';

const { ITEM_DISCARD, ITEM_LIST, ITEM_MOVE } = AppNotification;
const observedNames = [ITEM_DISCARD, ITEM_LIST, ITEM_MOVE];

/** The results of a market search on a tablet, with the details of one auction beside them. */
export class QVMarketSearchResultsSplitViewController extends ItemListSplitViewController<QVMarketSearchResultsViewController> {
  constructor() {
    super(new QVMarketSearchResultsViewController());
    // With this flag the list selects a row instead of opening details over itself, and leaves
    // departures to nItemsGone below.
    this._listController.hasDetailsBeside = true;
  }

  initWithSearchCriteria(criteria: QVSearchCriteriaDTO): void {
    if (this.initialized) return;
    this._listController.initWithSearchCriteria(criteria);
    this.init();
  }

  /** The next page that comes begins with this item as the current one, if it is there. */
  setSelectedItem(item: QVItemEntity): void {
    this._listController.setSelectedItem(item);
  }

  getSelectedItem(): QVItemEntity | undefined {
    return this._listController.getSelectedItem();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    // Each appearance registers anew, so viewWillDisappear has to remove the same names.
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
