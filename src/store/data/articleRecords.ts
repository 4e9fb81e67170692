/*
 * Describes the catalogue's rows and what comes along with them. These are types alone, so nothing
 * here checks the data at run time. A catalogue carries its rows in `purchase` and, beside them,
 * recommendations that name packs by number. One row type serves for all that is sold: only the
 * id, the pack type, the display group and the sort priority are required. The optional groups
 * further down belong to one kind of goods each, so a reader has to allow for any of those fields
 * to be absent.
 */
import type {
  PurchaseArticleContentType,
  PurchaseDealType,
  PurchaseDisplayGroup,
  PurchasePackState,
  PurchasePackType,
  PurchaseSaleType,
} from '../../backend/wire/store.ts';
import type { GameCurrency } from '../../core/constants/GameCurrency.ts';
import type { ItemRecord, VanityItemRecord } from '../../items/records/QVItemEntityFactory.ts';
import type { PackOddsRecord } from './QVPackOddsDTO.ts';

// The catalogue as the game-mode back end writes it. Times are in seconds since the epoch.

interface CategoryPlace {
  readonly categoryId?: number;
  readonly orderInCategory?: number;
}

interface ExternalPrice {
  readonly groupName?: string;
  readonly productId?: string;
}

/** A row of the catalogue, whatever it sells. */
export interface ArticleRecord {
  readonly id: number;
  readonly packType: PurchasePackType;
  readonly displayGroup: { readonly value: PurchaseDisplayGroup; readonly priority?: number };
  /** Of several places the first counts. */
  readonly categoryList?: CategoryPlace | readonly CategoryPlace[];
  readonly assetId?: number;
  readonly guidAssetId?: string;
  /**
   * Comes as a number or as text, so bring both sides to one type before comparing: 5 === '5' is
   * false.
   */
  readonly displayGroupAssetId?: number | string;
  readonly dealType?: PurchaseDealType;
  readonly saleType?: PurchaseSaleType;
  readonly sortPriority: number;
  readonly state?: PurchasePackState;
  readonly quantity?: number;
  readonly globalAvailableQuantity?: number;
  readonly purchaseLimit?: number;
  readonly subArticleId?: number | string;
  readonly isSegmented?: boolean;

  // What is sold in the app.
  readonly currencies?: readonly { readonly name: GameCurrency; readonly funds: number }[];
  /**
   * `Date.now()` counts milliseconds, so divide it by 1000 before comparing it with either bound.
   */
  readonly start?: number;
  readonly end?: number;
  readonly untradeable?: boolean;
  readonly isPurchaseUsingJWPointsOptionRestricted?: boolean;

  // Packs.
  readonly packContentInfo?: {
    readonly contentType?: PurchaseArticleContentType;
    readonly itemQuantity?: number;
    readonly playerQuantity?: number;
  };
  readonly isPlayerPickPack?: boolean;
  readonly packOdds?: readonly PackOddsRecord[];
  readonly isPreviewable?: boolean;
  readonly previewItem?: ItemRecord;
  /**
   * `QVStoreXrayItemPackEntity` tells previews apart by this time: a different value makes it
   * forget the duplicates it has checked.
   */
  readonly previewCreateTime?: number;
  readonly previewExpireTime?: number;
  readonly wasRefreshed?: boolean;

  // Points.
  readonly points?: number;
  readonly productId?: string;
  readonly firstPartyStoreId?: number;
  readonly extPrice?: { readonly originalPrice?: ExternalPrice; readonly finalPrice?: ExternalPrice };

  // Bundles.
  readonly bundleItems?: readonly VanityItemRecord[];
}

export interface RecommendationRecord {
  readonly packId: number;
  readonly score: number;
}

export interface CatalogueRecord {
  readonly purchase?: readonly ArticleRecord[];
  /**
   * The list can be missing even where this object is present, so both levels need a check.
   */
  readonly storeRecommendations?: {
    readonly recommendationList?: readonly RecommendationRecord[];
    readonly trackingTag?: string;
  };
  readonly duplicatesEnabled?: boolean;
  readonly previewEnabled?: boolean;
}
