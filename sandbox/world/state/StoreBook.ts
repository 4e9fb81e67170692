import type { StoreArticle } from '../football/storeArticles.ts';
import type { Item } from './Item.ts';

/** A pack that waits to be opened. */
export interface OwnedPack {
  readonly articleId: number;
  readonly isUntradeable: boolean;
}

/** What a pack would hold if it were bought now. */
export interface Preview {
  readonly items: readonly Item[];
  /** Whole seconds since the epoch. */
  readonly createTime: number;
  readonly expireTime: number;
}

const HOUR = 3600;
/** How long a preview holds. */
const PREVIEW_TIME = 24 * HOUR;

/** When the sale that is on ends, for articles without sales the day; all times are in whole seconds. */
export function endOfSale({ hours = 24 }: StoreArticle, now: number): number {
  const length = hours * HOUR;
  return (Math.floor(now / length) + 1) * length;
}

/** What one club has in the store: packs to open, purchases that count towards limits, and previews. */
export class StoreBook {
  readonly packs: OwnedPack[] = [];
  private readonly purchases = new Map<number, { saleEnd: number; count: number }>();
  private readonly previews = new Map<number, Preview>();
  private fillings = 0;

  /** Chance has its own seed for each pack, so that equal worlds bring equal items. */
  nextSeed(): number {
    this.fillings += 1;
    return this.fillings * 7919;
  }

  addPacks(articleId: number, count = 1, isUntradeable = true): void {
    for (let copy = 0; copy < count; copy += 1) this.packs.push({ articleId, isUntradeable });
  }

  /** Takes one out; there may be none. */
  takePack(articleId: number, isUntradeable: boolean): OwnedPack | undefined {
    const index = this.packs.findIndex((pack) => pack.articleId === articleId && pack.isUntradeable === isUntradeable);
    return index < 0 ? undefined : this.packs.splice(index, 1)[0];
  }

  /** How many the club has bought in the sale that is on. */
  boughtIn(article: StoreArticle, now: number): number {
    const purchases = this.purchases.get(article.id);
    return purchases?.saleEnd === endOfSale(article, now) ? purchases.count : 0;
  }

  count(article: StoreArticle, now: number): void {
    const count = this.boughtIn(article, now) + 1;
    this.purchases.set(article.id, { saleEnd: endOfSale(article, now), count });
  }

  previewOf({ id }: StoreArticle, now: number): Preview | undefined {
    const preview = this.previews.get(id);
    return preview && preview.expireTime > now ? preview : undefined;
  }

  /** How many previews hold. */
  countPreviews(now: number): number {
    return [...this.previews.values()].filter(({ expireTime }) => expireTime > now).length;
  }

  keepPreview({ id }: StoreArticle, items: readonly Item[], now: number): Preview {
    const preview = { items, createTime: now, expireTime: now + PREVIEW_TIME };
    this.previews.set(id, preview);
    return preview;
  }

  dropPreview({ id }: StoreArticle): void {
    this.previews.delete(id);
  }
}
