/*
 * Turns catalogue rows into articles: the pack type, and for card packs also ownership and
 * previews, decide the class. The `create` methods pair an entity with the options that the
 * matching `generate` method works out. Those build on one another, from what all articles share,
 * over prices and dates, to packs and their previews, and fill in what a row leaves out. Each
 * article also gets the DAO that the factory holds, which it needs to buy or open itself.
 */
import { KXConfigurationRepository } from '../../backend/configuration/KXConfigurationRepository.ts';
import {
  PurchaseArticleContentType,
  PurchaseDealType,
  PurchaseDisplayGroup,
  PurchasePackType,
} from '../../backend/wire/store.ts';
import { getAppMain } from '../../core/appMain.ts';
import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { QVCurrencyVO } from '../../core/constants/QVCurrencyVO.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import { readList } from '../../items/records/reading/readValues.ts';
import { makeRecords } from '../../items/reference/makeRecords.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { factories } from '../../registries.ts';
import type { ArticleRecord, RecommendationRecord } from './articleRecords.ts';
import { QVPackOddsDTO } from './QVPackOddsDTO.ts';
import type { QVStoreArticleEntity, StoreArticleOptions } from './QVStoreArticleEntity.ts';
import { QVStoreBundleEntity, type BundleOptions } from './QVStoreBundleEntity.ts';
import type { QVStoreDAO } from './QVStoreDAO.ts';
import { QVStoreItemPackEntity, type ItemPackOptions } from './QVStoreItemPackEntity.ts';
import { QVStorePointsPackEntity, type PointsPackOptions } from './QVStorePointsPackEntity.ts';
import type { PurchasableArticleOptions } from './QVStorePurchasableArticleEntity.ts';
import { QVStoreXrayItemPackEntity, type XrayItemPackOptions } from './QVStoreXrayItemPackEntity.ts';

const { CARDPACK, POINTSPACK, VANITYBUNDLE } = PurchasePackType;
/**
 * The content types that are known here; a row's own value is looked up among them before it is
 * believed.
 */
const contentTypes = Object.values(PurchaseArticleContentType);

/** Makes articles from the rows of the catalogue. */
export class QVStoreArticleEntityFactory extends KXObject {
  constructor(private readonly storeDAO: QVStoreDAO) {
    super();
  }

  /**
   * Rows that throw while they are read are left out, so the result can be shorter than `rows`.
   * Points packs and bundles get neither score nor tracking tag.
   */
  createStoreArticles(
    rows: readonly ArticleRecord[],
    previewsEnabled: boolean,
    recommendations?: readonly RecommendationRecord[],
    trackingTag?: string,
  ): QVStoreArticleEntity[] {
    // Of two scores for one pack the later wins: 3 and then 5 gives 5.
    const scores = new Map(readList(recommendations).map(({ packId, score }) => [packId, score]));
    return makeRecords(rows, (row) => {
      if (row.packType === POINTSPACK) return this.createStorePointsPack(row);
      if (row.packType === VANITYBUNDLE) return this.createStoreBundle(row);
      // Costs this row alone, as `makeRecords` goes on with the next.
      if (row.packType !== CARDPACK) throw new Error(`The store can't sell a ${row.packType}`);
      const isOwned = row.displayGroup.value === PurchaseDisplayGroup.MYPACKS;
      // Only an explicit `false` in the row forbids the preview; a missing value doesn't. Packs
      // the user owns are made without one even while previews are on.
      const isPreviewable = previewsEnabled && row.isPreviewable !== false && !isOwned;
      return isPreviewable
        ? this.createStoreXrayItemPack(row, scores.get(row.id), trackingTag)
        : this.createStoreItemPack(row, scores.get(row.id), trackingTag);
    });
  }

  createStoreItemPack(row: ArticleRecord, score?: number, trackingTag?: string): QVStoreItemPackEntity {
    return new QVStoreItemPackEntity(this.generateStoreItemPackOptions(row, score, trackingTag), this.storeDAO);
  }

  createStoreXrayItemPack(row: ArticleRecord, score?: number, trackingTag?: string): QVStoreXrayItemPackEntity {
    return new QVStoreXrayItemPackEntity(this.generateStoreXrayItemPackOptions(row, score, trackingTag), this.storeDAO);
  }

  createStorePointsPack(row: ArticleRecord): QVStorePointsPackEntity {
    return new QVStorePointsPackEntity(this.generateStorePointsPackOptions(row), this.storeDAO);
  }

  createStoreBundle(row: ArticleRecord): QVStoreBundleEntity {
    return new QVStoreBundleEntity(this.generateStoreBundleOptions(row), this.storeDAO);
  }

  /**
   * The part that all kinds share. It throws for a row without `displayGroup`, the one thing that
   * has no fallback here. Limits fall back to -1, which means unlimited, but `quantity` falls back
   * to 0.
   */
  generateStoreArticleOptions(row: ArticleRecord): StoreArticleOptions {
    // An article can be listed under several categories, but only the first one places it: with 7
    // and then 8 it lands on tab 7.
    const [category] = ValueUtils.valToArray(row.categoryList);
    return {
      id: row.id,
      assetId: row.assetId ?? 0,
      guidAssetId: row.guidAssetId ?? '',
      categoryId: category?.categoryId ?? 0,
      order: category?.orderInCategory ?? 0,
      dealType: row.dealType,
      displayGroup: row.displayGroup.value,
      displayGroupAssetId: row.displayGroupAssetId,
      globalAvailableQuantity: row.globalAvailableQuantity ?? -1,
      userAvailableQuantity: row.purchaseLimit ?? -1,
      quantity: row.quantity ?? 0,
      saleType: row.saleType,
      sortPriority: row.sortPriority,
      state: row.state,
      subArticleId: row.subArticleId,
      isSegmented: row.isSegmented,
    };
  }

  generateStorePurchasableArticleOptions(row: ArticleRecord): PurchasableArticleOptions {
    const prices = new KXHashTable<QVCurrencyVO>();
    for (const { name, funds } of readList(row.currencies)) prices.set(name, new QVCurrencyVO(name, funds));
    // The shared options are spread first so that the `dealType` below, which falls back to a
    // regular deal, replaces the one that may be undefined. A `start` or `end` of 0 stands for no
    // such limit, and an article is tradable unless the row says outright that it isn't.
    return {
      ...this.generateStoreArticleOptions(row),
      dealType: row.dealType ?? PurchaseDealType.REGULAR,
      prices,
      start: row.start ?? 0,
      end: row.end ?? 0,
      tradable: row.untradeable !== true,
      isRandomizedLootBox: row.isPurchaseUsingJWPointsOptionRestricted ?? false,
    };
  }

  generateStoreItemPackOptions(row: ArticleRecord, score?: number, trackingTag?: string): ItemPackOptions {
    // The empty object lets a row without content info pass; the three values are then undefined
    // and get their fallbacks below.
    const { contentType, itemQuantity, playerQuantity } = row.packContentInfo ?? {};
    // Handled like the articles themselves: a faulty odds row is dropped and the pack keeps the
    // others.
    const odds = makeRecords(row.packOdds, (record) => new QVPackOddsDTO(record));
    // A content type that isn't in the known list becomes `UNKNOWN`, so later code can rely on the
    // enum. The odds are sorted by `order`, lowest first, into a new array.
    return {
      ...this.generateStorePurchasableArticleOptions(row),
      contentType: contentTypes.find((known) => known === contentType) ?? PurchaseArticleContentType.UNKNOWN,
      itemQuantity: itemQuantity ?? 0,
      playerQuantity: playerQuantity ?? 0,
      isMyPack: row.displayGroup.value === PurchaseDisplayGroup.MYPACKS,
      isPlayerPickPack: row.isPlayerPickPack ?? false,
      odds: odds.toSorted((one, other) => one.order - other.order),
      recommendationScore: score,
      trackingTag,
    };
  }

  generateStoreXrayItemPackOptions(row: ArticleRecord, score?: number, trackingTag?: string): XrayItemPackOptions {
    // Everything an ordinary pack has, plus the preview. `createItem` is called even if the row
    // brings no preview item, and the times fall back to 0.
    return {
      ...this.generateStoreItemPackOptions(row, score, trackingTag),
      previewItem: factories.Item.createItem(row.previewItem),
      previewCreateTime: row.previewCreateTime ?? 0,
      previewExpireTime: row.previewExpireTime ?? 0,
      wasRefreshed: row.wasRefreshed ?? false,
    };
  }

  generateStorePointsPackOptions(row: ArticleRecord): PointsPackOptions {
    // With 0 and not undefined as the fallback, a row without points doesn't match a setting that
    // is missing too; otherwise such a pack would be marked as best value and most popular.
    const points = row.points ?? 0;
    const { bestValue, mostPopular } =
      getAppMain().getConfigRepository().getConfigObject(KXConfigurationRepository.KEY_MTX_SETTINGS) ?? {};
    // The final price goes before the original one. Without `extPrice` this is undefined and the
    // row's own `productId` is used below; an `extPrice` with neither price gives an empty object,
    // and then the product id ends up empty and the row's own is not consulted.
    const price = row.extPrice && (row.extPrice.finalPrice ?? row.extPrice.originalPrice ?? {});
    return {
      ...this.generateStoreArticleOptions(row),
      points,
      productId: (price ? price.productId : row.productId) ?? '',
      mtxGroupName: price?.groupName ?? '',
      storeId: row.firstPartyStoreId ?? 0,
      isBestValue: bestValue === points,
      isMostPopular: mostPopular === points,
    };
  }

  /**
   * Has to work out the bundle's options first, because its items take their `tradable` from them:
   * a row marked untradeable makes each of its items untradeable as well.
   */
  generateStoreBundleOptions(row: ArticleRecord): BundleOptions {
    const options = this.generateStorePurchasableArticleOptions(row);
    const itemCollection = this.createBundleItemEntities(row.bundleItems);
    for (const item of itemCollection) item.tradable = options.tradable; // their own records don't tell
    return { ...options, itemCollection };
  }

  /**
   * Gives an empty list for a row without bundle items, so the bundle's collection can be empty
   * but is never undefined.
   */
  createBundleItemEntities(records: ArticleRecord['bundleItems']): QVItemEntity[] {
    return readList(records).map((record) => factories.Item.createVanityItem(record));
  }
}
