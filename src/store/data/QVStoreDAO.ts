/*
 * Talks to the back end about the store: catalogue, categories, previews, purchases and the
 * opening of packs. A catalogue answer is filtered, turned into articles by the factory and put
 * into the repository, which then answers until its cache expires. The articles hold this DAO and
 * call back into it when they are bought. Purchases and openings share one path, since their
 * answers have the same two shapes.
 */
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { HttpRequestMethod } from '../../backend/requests/HttpRequestMethod.ts';
import type { QVBrixRequestQueueService } from '../../backend/requests/queues/QVBrixRequestQueueService.ts';
import type { JWAuthenticationService } from '../../backend/session/JWAuthenticationService.ts';
import { PurchasePackState, PurchasePackType } from '../../backend/wire/store.ts';
import type { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { readList } from '../../items/records/reading/readValues.ts';
import type { ItemRecord } from '../../items/records/QVItemEntityFactory.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVNullItemEntity } from '../../items/records/QVNullItemEntity.ts';
import { readItems, type Items, type ItemsAnswer } from '../../items/requests/itemAnswers.ts';
import { QVGameDAO, type GameRequest } from '../../backend/requests/QVGameDAO.ts';
import { answerFromCache, type Load } from '../../backend/requests/results.ts';
import { factories, services } from '../../registries.ts';
import type { CatalogueRecord } from './articleRecords.ts';
import type { QVStoreArticleEntity } from './QVStoreArticleEntity.ts';
import { QVStoreArticleEntityFactory } from './QVStoreArticleEntityFactory.ts';
import type { QVStoreRepository } from './QVStoreRepository.ts';

export interface StoreCatalogue {
  readonly packs: readonly QVStoreArticleEntity[];
  /** What the back end allows by now; not there when the catalogue comes out of the cache. */
  readonly duplicatesEnabled?: boolean;
  readonly previewsEnabled?: boolean;
}

/** A tab of the store. */
export interface StoreCategory {
  readonly categoryId: number;
  readonly order: number;
  /** The text key of its name. */
  readonly localizedName: string;
}

export interface StoreCategories {
  readonly categories: readonly StoreCategory[];
}

export interface PackPreview extends Items {
  /** The one that stands for the pack. */
  readonly previewItem: QVItemEntity;
  /** In seconds since the epoch. */
  readonly previewCreateTime: number;
  readonly previewExpireTime: number;
  readonly wasRefreshed: boolean;
}

export interface PreviewDuplicates {
  /** The definitions of the preview's items that the user has already. */
  readonly duplicateIds: readonly number[];
}

/**
 * The answer as it comes in; `previewItemDefId` points to one of the items in `itemList` by its
 * definition.
 */
interface PreviewAnswer {
  readonly itemList?: readonly ItemRecord[];
  readonly previewItemDefId: number;
  readonly previewCreateTime: number;
  readonly previewExpireTime: number;
  readonly wasRefreshed?: boolean;
}

/** A player pick brings `itemData`, everything else `itemList`. */
interface BoughtAnswer extends ItemsAnswer {
  readonly itemList?: readonly ItemRecord[];
}

const { GET, POST } = HttpRequestMethod;
const { STORE_ENABLED, STORE_PREVIEWS_ENABLED, STORE_DUPLICATE_CHECKS_ENABLED } = QVServerSettingsRepository.KEY;

/**
 * Must agree with the types the factory can make, as it throws for any other.
 */
const supportedStoreArticles: readonly PurchasePackType[] = [
  PurchasePackType.CARDPACK,
  PurchasePackType.POINTSPACK,
  PurchasePackType.VANITYBUNDLE,
];

/** Reads the store's catalogue, which stays in its cache for a while, and buys and opens what is in it. */
export class QVStoreDAO extends QVGameDAO {
  /**
   * Hands itself to the factory, which passes it on to each article it makes.
   */
  private readonly factory = new QVStoreArticleEntityFactory(this);

  constructor(
    authDelegate: JWAuthenticationService,
    requestDelegate: QVBrixRequestQueueService,
    private readonly storeRepo: QVStoreRepository,
  ) {
    super(authDelegate, requestDelegate);
  }

  /**
   * While the cache holds, the arguments play no part: the repository's articles are returned
   * whatever the group, and without the two flags. A caller has to keep the flags from an earlier
   * answer if it needs them.
   */
  getPacks(group: PurchasePackType, ppInfo: boolean, categoryInfo: boolean): Load<StoreCatalogue | undefined> {
    if (!this.storeRepo.isCacheExpired()) {
      return answerFromCache<StoreCatalogue | undefined>({ packs: this.storeRepo.values() });
    }
    // A flag that is false is turned into undefined, so the query never holds a literal `false`.
    const request = {
      path: `/store/purchaseGroup/${group.toLowerCase()}`,
      query: { ppInfo: ppInfo || undefined, categoryInfo: categoryInfo || undefined },
      feature: STORE_ENABLED,
    };
    return this._ask<CatalogueRecord, StoreCatalogue | undefined>(request, (body) => {
      // Runs for every answer before its body is looked at. One without a body leads to no
      // catalogue and no new timestamp.
      this.storeRepo.reset();
      return body && this.takeOver(body);
    });
  }

  getStoreCategories(): Load<StoreCategories> {
    // The categories belong to the SKU of the current persona, so the path differs between
    // personas.
    const sku = services.User.getPersona()?.sku;
    const request = { path: `/sku/${sku}/store/category`, feature: STORE_ENABLED };
    return this._ask<{ storeCategoryDtos?: readonly StoreCategory[] }, StoreCategories>(request, (body) => ({
      categories: readList(body?.storeCategoryDtos),
    }));
  }

  /** Reads the pack's preview, or has one made when there is none. */
  previewArticle(id: number, isPreviewed: boolean): Load<PackPreview | undefined> {
    const request = {
      path: `/preview/pack/${id}/items`,
      method: isPreviewed ? GET : POST,
      feature: STORE_PREVIEWS_ENABLED,
    };
    return this._ask<PreviewAnswer, PackPreview | undefined>(request, (body) => {
      // An answer without a list means that there is no preview. An empty list does count as one,
      // with no items and a null item as the one that stands for the pack.
      if (!Array.isArray(body?.itemList)) return undefined;
      const items = readList(body.itemList).map((record) => factories.Item.createItem(record));
      // If several items share the wanted definition, the last one is taken: with definitions 5,
      // 7, 7 and `previewItemDefId` 7 it is the third. It is the same object as in `items`, not a
      // copy. Without a match a null item takes its place, so callers needn't check for undefined.
      return {
        items,
        previewItem:
          items.findLast(({ definitionId }) => definitionId === body.previewItemDefId) ?? new QVNullItemEntity(),
        previewCreateTime: body.previewCreateTime,
        previewExpireTime: body.previewExpireTime,
        wasRefreshed: body.wasRefreshed ?? false,
      };
    });
  }

  duplicateCheckPreview(id: number): Load<PreviewDuplicates> {
    const request = { path: `/preview/pack/${id}/duplicates`, feature: STORE_DUPLICATE_CHECKS_ENABLED };
    // No list in the answer reads as no duplicates.
    return this._ask<{ duplicateDefIds?: readonly number[] }, PreviewDuplicates>(request, (body) => ({
      duplicateIds: readList(body?.duplicateDefIds),
    }));
  }

  purchaseBundle(id: number, currencyName: GameCurrency): Load<Items> {
    return this.obtain({ path: `/purchase/bundle/${id}`, query: { currencyName } });
  }

  purchasePack(packId: number, currency: GameCurrency): Load<Items> {
    return this.obtain({ path: '/purchased/items', body: { packId, currency } });
  }

  /** Of packs with one id the user may own some whose items can be sold, and others. */
  openPack(packId: number, tradable: boolean): Load<Items> {
    // The same path as for buying a pack, but the body names no currency. The back end asks the
    // opposite question, hence the negation: `tradable` true is sent as `untradeable` false.
    return this.obtain({ path: '/purchased/items', body: { packId, untradeable: !tradable, usePreOrder: true } });
  }

  /**
   * Stores first and reads back afterwards: the repository sorts the articles and keeps one of
   * those that share an id, apart from the user's own packs. So `packs` can be shorter than what
   * the factory made, and matches what the cache gives later.
   */
  private takeOver(catalogue: CatalogueRecord): StoreCatalogue {
    const { purchase, storeRecommendations, duplicatesEnabled = false, previewEnabled = false } = catalogue;
    // Hidden articles and unsupported types are dropped before the factory sees them.
    const rows = readList(purchase).filter(
      ({ state, packType }) => state !== PurchasePackState.HIDDEN && supportedStoreArticles.includes(packType),
    );
    const { recommendationList, trackingTag } = storeRecommendations ?? {};
    this.storeRepo.setArticles(this.factory.createStoreArticles(rows, previewEnabled, recommendationList, trackingTag));
    // Set once the articles are in, so that an error while they are made doesn't leave a fresh
    // timestamp on a cache without them.
    this.storeRepo.setCacheTimestamp(Date.now());
    return { duplicatesEnabled, packs: this.storeRepo.values(), previewsEnabled: previewEnabled };
  }

  /**
   * Shared by buying and opening. Method and feature come after the spread, so a request can't
   * override them.
   */
  private obtain(request: GameRequest): Load<Items> {
    // An answer with `itemData` is read as it is. Otherwise its `itemList` is passed on under the
    // name `itemData`, so that `readItems` can handle both, and nothing else of the body reaches
    // it.
    return this._ask<BoughtAnswer, Items>({ ...request, method: POST, feature: STORE_ENABLED }, (body) => ({
      items: body?.itemData ? readItems(body) : readItems({ itemData: body?.itemList }),
    }));
  }
}
