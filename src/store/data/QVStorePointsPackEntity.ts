/*
 * Holds the data of a points article, which extends the plain article and not the purchasable one:
 * the view model copies its points and two flags onto the store product whose sku equals
 * `productId`.
 */
import { PurchasePackType } from '../../backend/wire/store.ts';
import { QVStoreArticleEntity, type StoreArticleOptions } from './QVStoreArticleEntity.ts';

export type PointsPackOptions = StoreArticleOptions &
  Pick<QVStorePointsPackEntity, 'points' | 'productId' | 'mtxGroupName' | 'storeId' | 'isBestValue' | 'isMostPopular'>;

/** Points for money. The platform's store sells them, under the product's id. */
export class QVStorePointsPackEntity extends QVStoreArticleEntity {
  readonly packType = PurchasePackType.POINTSPACK;

  readonly points!: number;
  readonly productId!: string;
  readonly mtxGroupName!: string;
  readonly storeId!: number;
  readonly isBestValue!: boolean;
  readonly isMostPopular!: boolean;
}
