import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVItemListViewModel } from './QVItemListViewModel.ts';

/** A list that is shown page by page. Pages count from 1; the current one is that of the cursor. */
export class QVPaginatedItemListViewModel extends QVItemListViewModel {
  static readonly DEFAULT_PAGE_SIZE = 15;

  /** Whether the list holds everything that the search has found. */
  isFull = false;

  constructor(
    items?: QVItemEntity[],
    readonly numItemsPerPage = QVPaginatedItemListViewModel.DEFAULT_PAGE_SIZE,
  ) {
    super(items);
  }

  override resetCollection(items: QVItemEntity[]): void {
    super.resetCollection(items);
    this.isFull = false;
  }

  getCurrentPage(): number {
    return Math.max(1, Math.ceil((this.index + 1) / this.numItemsPerPage));
  }

  getNumPages(): number {
    return Math.max(1, Math.ceil(this.length / this.numItemsPerPage));
  }

  /** Where on its page the current item stands. */
  getPageIndex(): number {
    return this.index % this.numItemsPerPage;
  }

  getPageStartIndex(page: number): number {
    return page < 1 ? 0 : (page - 1) * this.numItemsPerPage;
  }

  getPageItems(): QVItemEntity[] {
    const start = this.getPageStartIndex(this.getCurrentPage());
    return this.collection.slice(start, start + this.numItemsPerPage);
  }

  hasPreviousPage(): boolean {
    return this.getCurrentPage() > 1;
  }

  hasNextPage(): boolean {
    return this.getCurrentPage() < this.getNumPages();
  }

  /** Whether nothing is missing on the page. */
  canShowPage(page = this.getCurrentPage()): boolean {
    return this.isFull || this.length >= this.getPageStartIndex(page) + this.numItemsPerPage;
  }

  /** Whoever comes from the page behind sees the end of this one. */
  previousPage(): QVItemEntity[] {
    if (this.hasPreviousPage()) this.setIndex(this.getPageStartIndex(this.getCurrentPage()) - 1);
    return this.getPageItems();
  }

  nextPage(): QVItemEntity[] {
    if (this.hasNextPage()) this.setIndex(this.getPageStartIndex(this.getCurrentPage() + 1));
    return this.getPageItems();
  }

  /** For a list that was loaded anew: it stays at the page, and there with the same item. */
  stayAt(index: number, item: QVItemEntity | undefined): void {
    if (this.length > 0) this.setIndex(index);
    const place = this.getPageItems().findIndex(({ id }) => id === item?.id);
    if (place >= 0) this.setIndex(this.getPageStartIndex(this.getCurrentPage()) + place);
  }
}
