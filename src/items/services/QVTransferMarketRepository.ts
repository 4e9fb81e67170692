import { KXObject } from '../../core/base/KXObject.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import type { QVItemEntity } from '../records/QVItemEntity.ts';

interface MarketPage {
  /** From 1. */
  readonly index: number;
  readonly items: readonly QVItemEntity[];
  /** When the page has to be loaded again, in milliseconds. */
  readonly cacheTimestamp: number;
}

const LIFETIME = 30;

/** The pages of one market search that the user has seen lately. */
export class QVTransferMarketRepository extends KXObject {
  readonly cacheSize = 10;
  /** The one that was stored last comes last. */
  private pages: MarketPage[] = [];

  reset(): void {
    this.pages = [];
  }

  /** `now` is in milliseconds, `maxAge` in seconds. */
  setPageCache(index: number, items: readonly QVItemEntity[], now: number, maxAge = LIFETIME): void {
    const others = this.pages.filter((page) => page.index !== index);
    if (others.length >= this.cacheSize) others.shift();
    this.pages = [...others, { index, items, cacheTimestamp: now + maxAge * MS_PER_SECOND }];
  }

  getPageCacheObject(index: number): MarketPage | undefined {
    return this.pages.find((page) => page.index === index);
  }

  getPageCache(index: number): readonly QVItemEntity[] {
    return this.getPageCacheObject(index)?.items ?? [];
  }

  isCacheExpired(index: number): boolean {
    const page = this.getPageCacheObject(index);
    return !page || page.cacheTimestamp < Date.now();
  }
}
