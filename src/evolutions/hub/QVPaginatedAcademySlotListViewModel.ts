import { isPhone } from '../../core/appMain.ts';
import { KXIterator } from '../../core/base/KXIterator.ts';
import type { QVAcademySlotEntity } from '../data/records/QVAcademySlotEntity.ts';

const PHONE_PAGE = 6;
const TABLET_PAGE = 12;

/** The evolutions of a tab, page by page. Pages count from 1; the current one is that of the cursor. */
export class QVPaginatedAcademySlotListViewModel extends KXIterator<QVAcademySlotEntity> {
  readonly numItemsPerPage = isPhone() ? PHONE_PAGE : TABLET_PAGE;
  /** Whether the back end has no more of them. */
  isFull = false;

  override resetCollection(slots: QVAcademySlotEntity[]): void {
    super.resetCollection(slots);
    this.isFull = false;
  }

  getCurrentPage(): number {
    return Math.max(1, Math.ceil((this.index + 1) / this.numItemsPerPage));
  }

  getNumPages(): number {
    return Math.max(1, Math.ceil(this.length / this.numItemsPerPage));
  }

  getPageItems(): QVAcademySlotEntity[] {
    const start = this.getPageStartIndex(this.getCurrentPage());
    return this.collection.slice(start, start + this.numItemsPerPage);
  }

  hasPreviousPage(): boolean {
    return this.getCurrentPage() > 1;
  }

  hasNextPage(): boolean {
    return this.getCurrentPage() < this.getNumPages();
  }

  /** Whether the list ends with the current page, and the back end may have more. */
  shouldRequestItems(): boolean {
    return !this.isFull && this.length <= this.numItemsPerPage * this.getCurrentPage();
  }

  previousPage(): QVAcademySlotEntity[] {
    if (this.hasPreviousPage()) this.setIndex(this.getPageStartIndex(this.getCurrentPage() - 1));
    return this.getPageItems();
  }

  nextPage(): QVAcademySlotEntity[] {
    if (this.hasNextPage()) this.setIndex(this.getPageStartIndex(this.getCurrentPage() + 1));
    return this.getPageItems();
  }

  private getPageStartIndex(page: number): number {
    return (page - 1) * this.numItemsPerPage;
  }
}
