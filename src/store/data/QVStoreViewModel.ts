/*
 * Splits one catalogue into own packs, articles on sale and the mobile store's points products,
 * and answers from these what each tab shows and in which order. The constructor does the
 * splitting and sets the flags; the categories come later, through `requestCategoryData`, and
 * until then the category lists are empty. Limits on the user and the state of previews are looked
 * up at each call, so a tab's content can change without a new model.
 */
import type { Load } from '../../backend/requests/results.ts';
import { PurchaseDisplayGroup } from '../../backend/wire/store.ts';
import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXIterator } from '../../core/base/KXIterator.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { services } from '../../registries.ts';
import { QVViewModel } from '../../ui/base/QVViewModel.ts';
import type { QVQuarnMTXItemEntity } from '../points/QVQuarnMTXItemEntity.ts';
import type { QVStoreArticleEntity } from './QVStoreArticleEntity.ts';
import { QVStoreBundleEntity } from './QVStoreBundleEntity.ts';
import type { PreviewDuplicates, StoreCategories, StoreCategory } from './QVStoreDAO.ts';
import { QVStoreItemPackEntity } from './QVStoreItemPackEntity.ts';
import { QVStorePointsPackEntity } from './QVStorePointsPackEntity.ts';
import type { QVStorePurchasableArticleEntity } from './QVStorePurchasableArticleEntity.ts';
import { QVStoreXrayItemPackEntity } from './QVStoreXrayItemPackEntity.ts';

type Article = QVStorePurchasableArticleEntity;
type IsOfKind = (article: Article) => boolean;

const isPack = (article: Article): article is QVStoreItemPackEntity => article instanceof QVStoreItemPackEntity;
/**
 * This and `isBundle` tell a bundle of one item from one with several; they decide in whose
 * category list its category appears.
 */
const isSingleItem: IsOfKind = (article) => article instanceof QVStoreBundleEntity && article.isSingle;
const isBundle: IsOfKind = (article) => article instanceof QVStoreBundleEntity && article.itemCollection.length > 1;

function isPreviewed(article: Article): article is QVStoreXrayItemPackEntity {
  return article instanceof QVStoreXrayItemPackEntity && article.isPreviewed();
}

function byPriority(one: Article, other: Article): number {
  // The price counts only between equal priorities. An article that isn't sold for coins has price
  // 0 and so goes before those that are.
  return one.sortPriority - other.sortPriority || one.getPrice(GameCurrency.COINS) - other.getPrice(GameCurrency.COINS);
}

/** Infinite for an article that nobody scored: it stands before all others. */
function getScore(article: Article): number {
  return (isPack(article) ? article.recommendationScore : undefined) ?? Infinity;
}

function byRecommendation(one: Article, other: Article): number {
  const [score, otherScore] = [getScore(one), getScore(other)];
  // Equal scores are dealt with first because two unscored articles would give Infinity minus
  // Infinity, which is NaN and no order. Otherwise the higher score leads: 9 against 5 gives 5 - 9
  // = -4, so the 9 comes first.
  return score === otherScore ? byPriority(one, other) : otherScore - score;
}

/** One load of the catalogue, sorted into what the store's screens show. */
export class QVStoreViewModel extends QVViewModel {
  hasMtxItems = false;
  hasMyPacks = false;
  /** Whether the back end has replaced a preview that the user knows. */
  hasRefreshedContent = false;
  hasVanityPacks = false;
  /** As the back end sends them. */
  categories: readonly StoreCategory[] = [];

  /** What can be bought, by its id. */
  private readonly articles = new KXHashTable<Article>();
  /**
   * A list and not a table by id, since the user can own several packs of one id.
   */
  private readonly myPacks = new KXIterator<QVStoreItemPackEntity>([]);
  private readonly quarnMtxItems = new KXHashTable<QVQuarnMTXItemEntity>();

  /** Without the mobile store's products no points are sold. */
  constructor(articles: readonly QVStoreArticleEntity[], products: readonly QVQuarnMTXItemEntity[]) {
    // The collections above are created as soon as this call returns, so the loop can already fill
    // them. An article of none of the three kinds is left out.
    super();
    for (const article of articles) {
      if (article instanceof QVStoreItemPackEntity) this.addPack(article);
      else if (article instanceof QVStorePointsPackEntity) this.addPoints(article, products);
      else if (article instanceof QVStoreBundleEntity) this.addBundle(article);
    }
  }

  /** Whether packs are for sale. */
  hasPacks(): boolean {
    // Own packs aren't among these articles, so a user who has nothing but those gets false.
    return this.articles.find(isPack) !== undefined;
  }

  hasPreviewedPacks(): boolean {
    return this.articles.find(isPreviewed) !== undefined;
  }

  setStoreCategories(categories: readonly StoreCategory[]): void {
    this.categories = categories;
  }

  /** The mobile store's products, the smallest first. */
  getQuarnMTXItems(): QVQuarnMTXItemEntity[] {
    return this.quarnMtxItems.values().toSorted((one, other) => one.points - other.points);
  }

  /** The user's own pack or the article on sale; the first that there is when `owned` doesn't say which. */
  getPackById(id: number, owned?: boolean, tradable?: boolean): Article | undefined {
    // `tradable` is compared strictly, so a call without it matches no own pack that has true or
    // false there.
    const isWanted = (pack: QVStoreItemPackEntity) => pack.id === id && pack.tradable === tradable;
    const ownPack = owned === false ? undefined : this.myPacks.values().find(isWanted);
    // The article on sale is found by its id alone, whatever `tradable` says. With `owned` true
    // there is no such fallback, and the answer can be undefined.
    return ownPack ?? (owned ? undefined : this.articles.get(id));
  }

  getPackCategories(): StoreCategory[] {
    return this.getCategoriesOf(isPack);
  }

  getVanityCategories(): StoreCategory[] {
    return this.getCategoriesOf(isSingleItem);
  }

  getBundleCategories(): StoreCategory[] {
    return this.getCategoriesOf(isBundle);
  }

  /**
   * Unlike `getPacks`, this neither sorts nor leaves out what the user may not buy.
   */
  getCategoryArticles(categoryId: number): Article[] {
    return this.articles.filter((article) => article.categoryId === categoryId);
  }

  getAllPurchaseablePacks(): Article[] {
    return this.articles.values();
  }

  /** What a tab shows, in its order. */
  getPacks(group: PurchaseDisplayGroup | number): Article[] {
    // Own packs are paid for already, so the limits on buying don't apply to them.
    if (group === PurchaseDisplayGroup.MYPACKS) return this.myPacks.values();
    const offers = this.articles.filter((article) => this.canBuy(article));
    if (group === PurchaseDisplayGroup.PREVIEWED) {
      // The oldest preview comes first.
      return offers.filter(isPreviewed).toSorted((one, other) => one.previewCreateTime - other.previewCreateTime);
    }
    if (group === PurchaseDisplayGroup.VANITYBUNDLE) {
      // Bundles of a single item are left out even when they belong to this group.
      return offers.filter((article) => article.displayGroup === group && isBundle(article)).toSorted(byPriority);
    }
    // Any other group is taken as the id of a category.
    return offers.filter(({ categoryId }) => categoryId === group).toSorted(byRecommendation);
  }

  requestArticlePreviewDuplicates(pack: QVStoreXrayItemPackEntity): Load<PreviewDuplicates> {
    const request = pack.getPreviewDuplicates();
    this._trackRequest(request, true);
    return request;
  }

  /** The categories are in place when the caller hears of them. */
  requestCategoryData(): Load<StoreCategories> {
    const request = services.Store.getCategories();
    // After a failure the earlier categories stay.
    this._trackRequest(request, true, ({ success, response }) => {
      if (success && response) this.setStoreCategories(response.categories);
    });
    return request;
  }

  private addPack(pack: QVStoreItemPackEntity): void {
    // An own pack must not get into `articles`: the same id can be on sale as well, and one would
    // replace the other there.
    if (pack.isMyPack) {
      this.myPacks.add(pack);
      this.hasMyPacks = true;
      return;
    }
    this.articles.set(pack.id, pack);
    if (pack instanceof QVStoreXrayItemPackEntity && pack.isRefreshed()) this.hasRefreshedContent = true;
  }

  /** The mobile store knows the price, the catalogue what it brings. */
  private addPoints(article: QVStorePointsPackEntity, products: readonly QVQuarnMTXItemEntity[]): void {
    const product = products.find(({ sku }) => sku === article.productId);
    // Without a product there is no price to show, so the article is dropped and `hasMtxItems`
    // stays as it is.
    if (!product) return;
    const { points, isBestValue, isMostPopular } = article;
    // Writes into the caller's product itself; `getQuarnMTXItems` needs these points for its
    // order.
    Object.assign(product, { points, isBestValue, isMostPopular });
    this.quarnMtxItems.set(product.sku, product);
    this.hasMtxItems = true;
  }

  private addBundle(bundle: QVStoreBundleEntity): void {
    this.articles.set(bundle.id, bundle);
    this.hasVanityPacks = true;
  }

  private getCategoriesOf(isOfKind: IsOfKind): StoreCategory[] {
    // Categories without an article of the kind are left out, so no tab stands empty for want of
    // one. Filtering makes a new list, and `categories` keeps the back end's order.
    const filled = new Set(this.articles.filter(isOfKind).map(({ categoryId }) => categoryId));
    return this.categories
      .filter(({ categoryId }) => filled.has(categoryId))
      .toSorted((one, other) => one.order - other.order);
  }

  /** Users who may not pay for chance can still do so with coins, which can be earned. */
  private canBuy(article: Article): boolean {
    // Without a user nothing is restricted. For a restricted one, a random pack with no price in
    // coins is refused, while the same pack at 1000 coins is shown.
    const isRestricted = services.User.getUser()?.isLootboxRestricted ?? false;
    return !isRestricted || !article.isRandomizedLootBox || article.getPrice(GameCurrency.COINS) > 0;
  }
}
