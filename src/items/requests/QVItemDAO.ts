import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { HttpRequestMethod } from '../../backend/requests/HttpRequestMethod.ts';
import type { Load } from '../../backend/requests/results.ts';
import { GAME_NAME } from '../../core/constants/appConstants.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import { ItemPile } from '../enums/itemEnums.ts';
import type { ItemRecord } from '../records/ItemRecord.ts';
import type { ItemId, QVItemEntity } from '../records/QVItemEntity.ts';
import type { QVRewardVO } from '../rewards/QVRewardVO.ts';
import {
  readItems,
  readObjectiveUpdates,
  type ActionAnswer,
  type Items,
  type ItemsAnswer,
  type ObjectiveProgress,
} from './itemAnswers.ts';
import { ItemLoads, type PlayerPicksAnswer } from './ItemLoads.ts';

export interface ItemMoves extends ObjectiveProgress {
  /** Tells of each item whether it has moved. */
  readonly itemData: readonly { readonly id: number; readonly success: boolean }[];
}

export interface QuickSale {
  /** The user's coins after the sale. */
  readonly totalCredits: number | undefined;
  readonly itemIds: readonly number[];
}

export interface Redemption {
  readonly itemIds: readonly ItemId[];
  /** The players of whom the user may choose, when the item was such an offer. */
  readonly playerPicks: readonly QVItemEntity[];
}

export interface PickedPlayers {
  readonly rewards: readonly QVRewardVO[] | undefined;
}

interface Listing extends ObjectiveProgress {
  readonly auctionIds: readonly string[];
}

interface MovesAnswer extends ActionAnswer {
  readonly itemData?: ItemMoves['itemData'];
}

interface SaleAnswer {
  readonly totalCredits?: number;
  readonly items?: readonly { readonly id: number }[];
}

const { DELETE, POST, PUT } = HttpRequestMethod;
const { KEY } = QVServerSettingsRepository;

const CLUB = 'club';
/** The piles into which the user can put something. */
const pileNames: Partial<Record<ItemPile, string>> = {
  [ItemPile.CLUB]: CLUB,
  [ItemPile.TRANSFER]: 'trade',
  [ItemPile.STORAGE]: 'storage',
};

function toMove(item: QVItemEntity, pile: string): object {
  const auction = item.getAuctionData();
  return {
    id: item.id,
    pile,
    // The copy in the club makes room for it.
    swap: pile === CLUB && item.isDuplicate() ? item.duplicateId : undefined,
    tradeId: auction.isWon() && auction.isHighestBid() ? auction.tradeId : undefined,
  };
}

function readSale(answer?: SaleAnswer): QuickSale {
  return { totalCredits: answer?.totalCredits, itemIds: (answer?.items ?? []).map(({ id }) => id) };
}

/**
 * Reads and changes the user's items on the game-mode back end. A change is told to the caller, whose task it is to take
 * it over into the piles and to tell the app.
 */
export class QVItemDAO extends ItemLoads {
  /** The most items that one quick sale takes. */
  static readonly MAX_DISCARDS = 35;

  /** Consumables of the club are moved by their definition: it holds them as stacks. */
  move(items: readonly QVItemEntity[], destination: ItemPile, isByResource = false): Load<ItemMoves> {
    const pile = pileNames[destination] ?? CLUB;
    if (!isByResource) return this.moveById(items, pile);
    return this.moveByResourceId(
      items.map(({ definitionId }) => definitionId),
      pile,
    );
  }

  moveById(items: readonly QVItemEntity[], pile: string): Load<ItemMoves> {
    return this.sendMoves(
      '/item',
      items.map((item) => toMove(item, pile)),
    );
  }

  moveByResourceId(definitionIds: readonly number[], pile: string): Load<ItemMoves> {
    return this.sendMoves(
      '/item/resource',
      definitionIds.map((id) => ({ id, pile })),
    );
  }

  /** Sells items to the game, of a longer list the first `MAX_DISCARDS`. A second loan of a player makes the first longer. */
  discardByItemId(items: QVItemEntity | readonly QVItemEntity[]): Load<QuickSale> {
    const sold = ValueUtils.valToArray(items);
    const [item] = sold;
    const request =
      item && sold.length === 1
        ? { path: `/item/${item.id}`, method: DELETE, query: { combineWith: this.getCombinableId(item) } }
        : {
            root: `/qv/delete/game/${GAME_NAME}`,
            path: '/item',
            method: POST,
            body: { itemId: sold.slice(0, QVItemDAO.MAX_DISCARDS).map(({ id }) => id) },
          };
    return this._ask<SaleAnswer, QuickSale>(request, (body) => {
      this.discardedRepo.forgetPages(); // in any case: an answer that got lost may have been a good one
      return readSale(body);
    });
  }

  /** Sells copies out of a stack. */
  discardByResourceId({ definitionId }: QVItemEntity, count = 1): Load<QuickSale> {
    return this._ask({ path: `/item/resource/${definitionId}`, method: DELETE, query: { count } }, readSale);
  }

  toggleFavorite(itemIdsToTag: readonly ItemId[], itemIdsToUntag: readonly ItemId[]): Load<object | undefined> {
    const body = { itemIdsToTag, itemIdsToUntag };
    return this._ask(
      { path: '/favorites', method: POST, body, feature: KEY.FAVORITE_PLAYERS_ENABLED },
      (answer) => answer,
    );
  }

  /** Answers the targets as they are now. */
  applyConsumableTo(
    { definitionId }: QVItemEntity,
    targets: readonly QVItemEntity[],
    position?: number,
  ): Load<Items & ObjectiveProgress> {
    const request = {
      path: `/item/resource/${definitionId}`,
      method: POST,
      query: { position },
      body: { apply: targets.map(({ id }) => ({ id })) },
    };
    return this._ask<ItemsAnswer & ActionAnswer, Items & ObjectiveProgress>(request, (body) => ({
      items: readItems({ itemData: body?.itemData }),
      objectiveUpdates: readObjectiveUpdates(body),
    }));
  }

  /** Turns an item into what it stands for: coins, a pack, a token. */
  redeemUnlockable({ id }: QVItemEntity): Load<Redemption & ObjectiveProgress> {
    const request = { path: `/item/${id}`, method: POST, body: { apply: [] } };
    return this._ask<ItemsAnswer & ActionAnswer, Redemption & ObjectiveProgress>(request, (body) => ({
      itemIds: [id],
      objectiveUpdates: readObjectiveUpdates(body),
      playerPicks: readItems(body),
    }));
  }

  /** Opens an offer of players, of whom the user may keep some. */
  redeemPlayerPicksItem({ id }: QVItemEntity): Load<Redemption & { readonly availablePicks: number }> {
    const request = {
      path: '/playerpicks/open/v2',
      method: POST,
      query: { itemId: id },
      feature: KEY.MULTIPLE_PLAYER_PICKS,
    };
    return this._ask<PlayerPicksAnswer, Redemption & { availablePicks: number }>(request, (body) => {
      if (body) console.debug('Player picks', body); // chance decides once: nothing else can tell later what was offered
      return {
        itemIds: [id],
        availablePicks: body ? (body.availablePicks ?? 1) : 0,
        playerPicks: readItems(body),
      };
    });
  }

  confirmPlayerPickItemSelection(chosen: readonly QVItemEntity[]): Load<PickedPlayers> {
    const request = {
      path: '/playerpicks/item/select/v2',
      method: POST,
      body: { itemIds: chosen.map(({ definitionId }) => definitionId) },
      feature: KEY.MULTIPLE_PLAYER_PICKS,
    };
    return this._askForList<ItemRecord, PickedPlayers>(request, (records) => ({
      rewards: records?.map((record) => this.createPickedPlayer(record, chosen)),
    }));
  }

  /** For offers of which the user keeps one player. */
  confirmPlayerPickItemSelectionV1(chosen: QVItemEntity): Load<PickedPlayers> {
    const request = { path: `/playerpicks/item/${chosen.definitionId}/select`, method: POST };
    return this._ask<ItemRecord, PickedPlayers>(request, (record) => ({
      rewards: record && [this.createPickedPlayer(record, [chosen])],
    }));
  }

  /** Takes a quick sale back. The item comes to the new ones. */
  restoreDiscardedItem(itemId: ItemId, continuationId: string, discardDate: number): Load<object | undefined> {
    const request = {
      path: `/undiscard/item/${itemId}`,
      method: POST,
      query: { key: continuationId },
      feature: KEY.UNDO_DISCARD_ENABLED,
    };
    return this._ask(request, (body, { success }) => {
      if (success) this.settleRestoration(itemId, discardDate);
      return body;
    });
  }

  /** Follows a restoration in what the app knows, also when its answer got lost. */
  settleRestoration(itemId: ItemId, discardDate: number): void {
    this.discardedRepo.removeItem(itemId, discardDate);
    this.discardedRepo.restoresLeft = Math.max(0, this.discardedRepo.restoresLeft - 1);
    this.itemRepo.setDirty(ItemPile.PURCHASED);
  }

  /** Puts an item of the transfer list on the market. Without a price to buy it at once, that is 0. */
  listItem(itemId: ItemId, startingBid: number, buyNowPrice: number, duration: number): Load<Listing> {
    const request = {
      path: '/auctionhouse',
      method: POST,
      body: { itemData: { id: itemId }, startingBid, duration, buyNowPrice: buyNowPrice > 0 ? buyNowPrice : undefined },
      feature: KEY.TRADING_ENABLED,
    };
    return this._ask<ActionAnswer & { idStr: string }, Listing>(request, (body) => ({
      auctionIds: body ? [body.idStr] : [],
      objectiveUpdates: readObjectiveUpdates(body),
    }));
  }

  private sendMoves(path: string, itemData: readonly object[]): Load<ItemMoves> {
    return this._ask<MovesAnswer, ItemMoves>({ path, method: PUT, body: { itemData } }, (body) => ({
      itemData: body?.itemData ?? [],
      objectiveUpdates: readObjectiveUpdates(body),
    }));
  }

  /** The club's loan of the same player; loans that end for everybody at one time can't be joined. */
  private getCombinableId(item: QVItemEntity): number | undefined {
    return item.isDuplicateLoanPlayer() && !item.isGlobalTimeLimited() ? item.duplicateId : undefined;
  }

  /** The answer doesn't say that the club has a copy, but the offer did. */
  private createPickedPlayer(record: ItemRecord, chosen: readonly QVItemEntity[]): QVRewardVO {
    const reward = this.rewardFactory.createRewardFromPlayerPickData(record);
    const offered = chosen.find(({ definitionId }) => definitionId === reward.item?.definitionId);
    if (reward.item && offered) reward.item.duplicateId = offered.duplicateId;
    return reward;
  }
}
