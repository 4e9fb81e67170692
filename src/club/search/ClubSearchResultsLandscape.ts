/*
 * Pairs the list of search results with a details panel and decides when a change of the list
 * counts as a new page for that panel. Settings for the search go to the list controller, while
 * the stadium model goes to both sides.
 */
import { ListWithDetailsViewController } from '../../cards/lists/ListWithDetailsViewController.ts';
import type { ItemSearchFeature } from '../../cards/search/options/optionEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { QVClubSearchResultsViewController, type StadiumChoice } from './QVClubSearchResultsViewController.ts';

/** The results of a club search on a tablet, with the details of one item beside them. */
export class ClubSearchResultsLandscape extends ListWithDetailsViewController<QVClubSearchResultsViewController> {
  private page: readonly QVItemEntity[] = [];

  constructor() {
    super(new QVClubSearchResultsViewController());
  }

  initWithSearchCriteria(criteria: QVSearchCriteriaDTO): void {
    // The criteria have to reach the list before init runs. Later calls are ignored, criteria
    // included.
    if (this.initialized) return;
    this._listController.initWithSearchCriteria(criteria);
    this.init();
  }

  setClubSearchType(feature: ItemSearchFeature): void {
    this._listController.setClubSearchType(feature);
  }

  setConsumableToApply(item: QVItemEntity): void {
    this._listController.setConsumableToApply(item);
  }

  setStadiumViewModel(model: StadiumChoice): void {
    this._listController.setStadiumViewModel(model);
    this._detailsController.setStadiumViewModel(model);
  }

  protected override _onDataChanged(): void {
    const page = this._listController.getIterator().getPageItems();
    // If A, B, C becomes A, C, the details stay as they are; only a page without a single former
    // item resets them. Items are compared as objects, not by id.
    if (!page.some((item) => this.page.includes(item))) this._detailsController.onPageChange();
    this.page = page;
    super._onDataChanged();
  }
}
