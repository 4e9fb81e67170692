import type { Load } from '../../backend/requests/results.ts';
import { PlayerHealthStatId } from '../../backend/wire/playStats.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import type { KXHashTable } from '../../core/base/KXHashTable.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import type { GameCurrency } from '../../core/constants/GameCurrency.ts';
import type { QVCurrencyVO } from '../../core/constants/QVCurrencyVO.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import type { Items } from '../../items/requests/itemAnswers.ts';
import { repositories, services } from '../../registries.ts';
import { QVStoreArticleEntity, type StoreArticleOptions } from './QVStoreArticleEntity.ts';

export type PurchasableArticleOptions = StoreArticleOptions &
  Pick<QVStorePurchasableArticleEntity, 'prices' | 'start' | 'end' | 'tradable' | 'isRandomizedLootBox'>;

/** Whether a time in seconds since the epoch is over. */
export function hasPassed(seconds: number): boolean {
  return Date.now() / MS_PER_SECOND > seconds;
}

/** An article that is paid for in the app, with coins or points. */
export abstract class QVStorePurchasableArticleEntity extends QVStoreArticleEntity {
  /** By the currencies' names. */
  readonly prices!: KXHashTable<QVCurrencyVO>;
  /** When the sale begins and ends, in seconds since the epoch; 0 for never. */
  readonly start!: number;
  readonly end!: number;
  /** Whether its items can be sold. */
  readonly tradable!: boolean;
  /** Whether it can't be bought with points by users who may not pay for chance. */
  readonly isRandomizedLootBox!: boolean;

  /** While the article is being bought or opened, whoever asks for that again gets the one answer. */
  private deal: Load<Items> | undefined;

  isArticleExpired(): boolean {
    return this.end !== 0 && hasPassed(this.end);
  }

  /** 0 when it isn't sold in the currency. */
  getPrice(currency: GameCurrency): number {
    return this.prices.get(currency)?.amount ?? 0;
  }

  /** Buys one. Its items lie among the unassigned ones then. */
  purchase(currency: GameCurrency): Load<Items> {
    return this.close(
      () => this._sendPurchase(currency),
      (isBought) => {
        if (!isBought) {
          services.PlayerHealth.setDirty();
          return;
        }
        const bought = { id: PlayerHealthStatId.PACKS_OPENED, value: 1 };
        getDefaultDispatcher().notify(AppNotification.PLAYER_HEALTH_UPDATE, this, bought);
      },
    );
  }

  /** Opens a pack that the user owns. */
  open(): Load<Items> {
    return this.close(() => this.storeDAO.openPack(this.id, this.tradable));
  }

  protected _sendPurchase(currency: GameCurrency): Load<Items> {
    return this.storeDAO.purchasePack(this.id, currency);
  }

  private close(send: () => Load<Items>, afterwards?: (success: boolean) => void): Load<Items> {
    this.deal ??= send().observe(this, (load, { success }) => {
      load.unobserve(this);
      this.deal = undefined;
      // Also after a failure: an answer that got lost may have been a good one.
      repositories.Store.setDirty();
      repositories.Item.setDirty(ItemPile.PURCHASED);
      afterwards?.(success);
    });
    return this.deal;
  }
}
