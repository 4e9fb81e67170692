import type { QVServiceResponseDTO } from '../../backend/requests/QVServiceResponseDTO.ts';
import { QVItemListViewModel } from '../../cards/search/lists/QVItemListViewModel.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { waitUnderShield } from '../../ui/popups/messages.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { Items } from '../../items/requests/itemAnswers.ts';
import type { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { services } from '../../registries.ts';

/** What a search of the market has found, one page at a time. Pages count from 1. */
export class QVTransferMarketPaginationViewModel extends KXObject {
  /** The search whose pages the app keeps: it knows them by their numbers alone. */
  private static latestSearch: QVTransferMarketPaginationViewModel | undefined;

  /** The items of the current page. */
  readonly paginationList = new QVItemListViewModel();
  private pageIndex = 1;
  private hasNext = false;

  getCurrentPageIndex(): number {
    return this.pageIndex;
  }

  hasPreviousPage(): boolean {
    return this.pageIndex > 1;
  }

  hasNextPage(): boolean {
    return this.hasNext;
  }

  /** Goes to a page or, when so many auctions have ended that there is none any more, to the last one. */
  async loadPage(criteria: QVSearchCriteriaDTO, page = this.pageIndex): Promise<QVServiceResponseDTO<Items>> {
    const { paginationList } = this;
    paginationList.stopAuctionUpdates();
    if (QVTransferMarketPaginationViewModel.latestSearch !== this) services.Item.clearTransferMarketCache();
    QVTransferMarketPaginationViewModel.latestSearch = this;
    const request = services.Item.searchTransferMarket(criteria, page);
    const isShown = page === this.pageIndex && paginationList.length > 0;
    const answer = await (isShown ? resultOf(request) : waitUnderShield(request));
    const items = answer.data?.items ?? [];
    if (answer.success && items.length === 0 && page > 1) return this.loadPage(criteria, page - 1);
    if (answer.success) this.setPage(page, items, criteria.count - 1);
    return answer;
  }

  override dealloc(): void {
    this.paginationList.dealloc();
    if (QVTransferMarketPaginationViewModel.latestSearch === this) {
      QVTransferMarketPaginationViewModel.latestSearch = undefined;
    }
    super.dealloc();
  }

  /** The search has asked for one item more than fits, which tells whether there is another page. */
  private setPage(page: number, items: readonly QVItemEntity[], pageSize: number): void {
    const { paginationList } = this;
    const currentId = page === this.pageIndex ? paginationList.current()?.id : undefined;
    // What the user has bought and put away meanwhile is no longer on the market.
    const offered = items.slice(0, pageSize).filter((item) => item.getAuctionData().isValid());
    paginationList.resetCollection(offered);
    paginationList.setIndex(paginationList.indexOf(({ id }) => id === currentId));
    this.pageIndex = page;
    this.hasNext = items.length > pageSize;
  }
}
