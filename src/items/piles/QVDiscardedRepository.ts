import { KXObject } from '../../core/base/KXObject.ts';
import { SECONDS_PER_MINUTE } from '../../core/constants/appConstants.ts';
import { getNearestSecond } from '../../core/utils/seconds.ts';
import type { ItemId, QVItemEntity } from '../records/QVItemEntity.ts';

/** The players that were discarded on one day, as far as one answer lists them. */
interface DiscardedPage {
  /** The day's last millisecond. */
  readonly startTimestamp: number;
  /** What the back end gave to ask for the page with; empty for a day's first one. */
  readonly paginationIndex: string;
  readonly items: readonly QVItemEntity[];
  /** When the page has to be loaded again, in seconds. */
  readonly cacheTimestamp: number;
  readonly hasMore: boolean;
}

const PAGE_LIFETIME = 5 * SECONDS_PER_MINUTE;

/** The players that the user has discarded and can still get back. */
export class QVDiscardedRepository extends KXObject {
  readonly cacheSize = 10;
  /** When the number of restores starts anew, in seconds. */
  endTimestamp = 0;
  restoresLeft = 0;
  /** The one that was stored last comes last. */
  private pages: DiscardedPage[] = [];

  reset(): void {
    this.forgetPages();
    this.endTimestamp = 0;
    this.restoresLeft = 0;
  }

  /** Another player has been discarded, which leaves the number of restores as it is. */
  forgetPages(): void {
    this.pages = [];
  }

  /** The last millisecond of the day, by the device's clock. */
  getEODFromTimestamp(time: number): number {
    return new Date(time).setHours(23, 59, 59, 999);
  }

  /** The same time of the day before, which has an hour more or less when the clocks change. */
  getDayBefore(time: number): number {
    const date = new Date(time);
    return date.setDate(date.getDate() - 1);
  }

  /** `now` is in seconds, `start` in milliseconds. */
  setPageCache(start: number, index: string, items: readonly QVItemEntity[], now: number, hasMore: boolean): void {
    const older = this.findPage(start, index);
    if (older) this.pages.splice(this.pages.indexOf(older), 1);
    else if (this.pages.length >= this.cacheSize) this.pages.shift();
    this.pages.push({
      startTimestamp: this.getEODFromTimestamp(start),
      paginationIndex: index,
      items,
      cacheTimestamp: now + PAGE_LIFETIME,
      hasMore,
    });
  }

  getPageCache(start: number, index: string): readonly QVItemEntity[] {
    return this.findPage(start, index)?.items ?? [];
  }

  getPageCacheHasMore(start: number, index: string): boolean {
    return this.findPage(start, index)?.hasMore ?? false;
  }

  /** Each player once, though players move between pages as others are restored. */
  getAllPagesItemsForDay(time: number): QVItemEntity[] {
    const items = this.getPagesOfDay(time).flatMap((page) => page.items);
    return [...new Map(items.map((item) => [item.id, item])).values()];
  }

  isDiscardedCacheExpired(start: number, index: string): boolean {
    const now = getNearestSecond();
    const page = this.findPage(start, index);
    return this.endTimestamp < now || !page || page.cacheTimestamp < now;
  }

  /** Drops a restored player from the day that ends at the given time. */
  removeItem(itemId: ItemId, end: number): void {
    const now = getNearestSecond();
    for (const page of this.getPagesOfDay(this.getDayBefore(end))) {
      const rest = page.items.filter(({ id }) => id !== itemId);
      this.setPageCache(page.startTimestamp, page.paginationIndex, rest, now, page.hasMore);
    }
  }

  private getPagesOfDay(time: number): DiscardedPage[] {
    const day = this.getEODFromTimestamp(time);
    return this.pages.filter(({ startTimestamp }) => startTimestamp === day);
  }

  private findPage(start: number, index: string): DiscardedPage | undefined {
    return this.getPagesOfDay(start).find(({ paginationIndex }) => paginationIndex === index);
  }
}
