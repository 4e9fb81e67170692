/*
 * Describes a purchasable article that holds items of its own. The collection arrives with the
 * options, the getters read from it, and a purchase goes through the store DAO with the bundle's
 * id.
 */
import type { Load } from '../../backend/requests/results.ts';
import { PurchasePackType } from '../../backend/wire/store.ts';
import type { GameCurrency } from '../../core/constants/GameCurrency.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { Items } from '../../items/requests/itemAnswers.ts';
import { QVStorePurchasableArticleEntity, type PurchasableArticleOptions } from './QVStorePurchasableArticleEntity.ts';

export type BundleOptions = PurchasableArticleOptions & Pick<QVStoreBundleEntity, 'itemCollection'>;

/** Things for club and stadium that are sold together, or one of them alone. */
export class QVStoreBundleEntity extends QVStorePurchasableArticleEntity {
  readonly packType = PurchasePackType.VANITYBUNDLE;

  readonly itemCollection!: readonly QVItemEntity[];

  override get packName(): string {
    return `VOQ_STORE_BUNDLE_${this.id}_NAME`;
  }

  override get packDesc(): string {
    return `VOQ_STORE_BUNDLE_${this.id}_DESC`;
  }

  get isSingle(): boolean {
    return this.itemCollection.length === 1;
  }

  /** Names the wide picture of the whole bundle. */
  get pictureId(): number | string {
    // Needs `||` and not `??`, because an article without a picture has an empty `guidAssetId`,
    // not an undefined one.
    return this.guidAssetId || this.assetId;
  }

  /**
   * The first item stands for the bundle; undefined when the collection is empty.
   */
  getPreviewItem(): QVItemEntity | undefined {
    return this.itemCollection[0];
  }

  getCollection(): readonly QVItemEntity[] {
    return this.itemCollection;
  }

  /**
   * Passes the id and currency on; the answer brings the items that were bought.
   */
  protected override _sendPurchase(currency: GameCurrency): Load<Items> {
    return this.storeDAO.purchaseBundle(this.id, currency);
  }
}
