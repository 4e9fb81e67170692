import { PurchasePackType, type PurchaseArticleContentType } from '../../backend/wire/store.ts';
import type { QVPackOddsDTO } from './QVPackOddsDTO.ts';
import { QVStorePurchasableArticleEntity, type PurchasableArticleOptions } from './QVStorePurchasableArticleEntity.ts';

export type ItemPackOptions = PurchasableArticleOptions &
  Pick<
    QVStoreItemPackEntity,
    | 'contentType'
    | 'itemQuantity'
    | 'playerQuantity'
    | 'isMyPack'
    | 'isPlayerPickPack'
    | 'odds'
    | 'recommendationScore'
    | 'trackingTag'
  >;

/** A pack of cards. */
export class QVStoreItemPackEntity extends QVStorePurchasableArticleEntity {
  readonly packType = PurchasePackType.CARDPACK;

  readonly contentType!: PurchaseArticleContentType;
  readonly itemQuantity!: number;
  /** How many of the items are players. */
  readonly playerQuantity!: number;
  /** Whether the user owns it already and has only to open it. */
  readonly isMyPack!: boolean;
  /** Whether it brings players of whom the user may choose. */
  readonly isPlayerPickPack!: boolean;
  /** In the order in which they are shown. */
  readonly odds!: readonly QVPackOddsDTO[];
  /** The higher, the better it suits the user; none for packs that are not recommended. */
  readonly recommendationScore!: number | undefined;
  /** Names the recommendation in reports of what became of it. */
  readonly trackingTag!: string | undefined;

  hasOdds(): boolean {
    return this.odds.length > 0;
  }
}
