import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXIterator } from '../../core/base/KXIterator.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { MS_PER_SECOND, SECONDS_PER_MINUTE } from '../../core/constants/appConstants.ts';
import type { QVStoreArticleEntity } from './QVStoreArticleEntity.ts';
import { QVStoreItemPackEntity } from './QVStoreItemPackEntity.ts';

const MAX_AGE = 5 * SECONDS_PER_MINUTE;

/** The store's catalogue, for a few minutes. */
export class QVStoreRepository extends KXObject {
  private readonly catalogArticles = new KXHashTable<QVStoreArticleEntity>();
  /** In the back end's order; the user can own several of one id. */
  private readonly myPacks = new KXIterator<QVStoreItemPackEntity>([]);
  private expiryTimestamp = 0;

  setArticles(articles: readonly QVStoreArticleEntity[]): void {
    for (const article of articles) this.setArticle(article.id, article);
  }

  setArticle(id: number, article: QVStoreArticleEntity): void {
    if (article instanceof QVStoreItemPackEntity && article.isMyPack) this.myPacks.add(article);
    else this.catalogArticles.set(id, article);
  }

  /** The user's own packs, then the rest by their ids. */
  values(): QVStoreArticleEntity[] {
    return [...this.myPacks.values(), ...this.catalogArticles.values()];
  }

  getArticle(id: string): QVStoreArticleEntity | undefined {
    return this.myPacks.values().find((pack) => String(pack.id) === id) ?? this.catalogArticles.get(id);
  }

  setCacheTimestamp(now: number, seconds = MAX_AGE): void {
    this.expiryTimestamp = now + seconds * MS_PER_SECOND;
  }

  isCacheExpired(): boolean {
    return this.expiryTimestamp < Date.now();
  }

  reset(): void {
    this.catalogArticles.clear();
    this.myPacks.resetCollection([]);
    this.expiryTimestamp = 0;
  }

  /** Has the next one who asks for the catalogue get a new one. */
  setDirty(): void {
    this.expiryTimestamp = 0;
  }
}
