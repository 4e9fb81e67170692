import type {
  PurchaseDealType,
  PurchaseDisplayGroup,
  PurchasePackState,
  PurchasePackType,
  PurchaseSaleType,
} from '../../backend/wire/store.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import type { QVStoreDAO } from './QVStoreDAO.ts';

/** What the back end says of every article. */
export type StoreArticleOptions = Pick<
  QVStoreArticleEntity,
  | 'id'
  | 'assetId'
  | 'guidAssetId'
  | 'categoryId'
  | 'order'
  | 'dealType'
  | 'displayGroup'
  | 'displayGroupAssetId'
  | 'globalAvailableQuantity'
  | 'userAvailableQuantity'
  | 'quantity'
  | 'saleType'
  | 'sortPriority'
  | 'state'
  | 'subArticleId'
  | 'isSegmented'
>;

/** Something that the store sells, or a pack that the user owns. */
export abstract class QVStoreArticleEntity extends KXObject {
  abstract readonly packType: PurchasePackType;

  readonly id!: number;
  /** Names the artwork. */
  readonly assetId!: number;
  /** Names the picture of what is inside; empty without one. */
  readonly guidAssetId!: string;
  /** The store's tab, 0 for none, and the place on it. */
  readonly categoryId!: number;
  readonly order!: number;
  readonly dealType!: PurchaseDealType | undefined;
  readonly displayGroup!: PurchaseDisplayGroup;
  readonly displayGroupAssetId!: number | string | undefined;
  /** How many are left for all players together; -1 without such a limit. */
  readonly globalAvailableQuantity!: number;
  /** How many one user may buy; -1 without such a limit. */
  readonly userAvailableQuantity!: number;
  /** How many are left for this user. */
  readonly quantity!: number;
  readonly saleType!: PurchaseSaleType | undefined;
  readonly sortPriority!: number;
  readonly state!: PurchasePackState | undefined;
  readonly subArticleId!: number | string | undefined;
  /** Whether it is offered to users like this one. */
  readonly isSegmented!: boolean | undefined;

  constructor(
    options: StoreArticleOptions,
    protected readonly storeDAO: QVStoreDAO,
  ) {
    super();
    Object.assign(this, options);
  }

  /** The text keys of name and description. Their texts come with the store's own table. */
  get packName(): string {
    return `VOQ_STORE_PACK_${this.id}_NAME_MOBILE`;
  }

  get packDesc(): string {
    return `VOQ_STORE_PACK_${this.id}_DESC`;
  }
}
