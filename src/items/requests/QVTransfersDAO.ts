import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { HttpRequestMethod } from '../../backend/requests/HttpRequestMethod.ts';
import type { ItemId, QVItemEntity } from '../records/QVItemEntity.ts';
import { QVValueBandVO } from '../records/values/QVValueBandVO.ts';
import {
  readAuctions,
  readObjectiveUpdates,
  type ActionAnswer,
  type AuctionsAnswer,
  type Items,
  type ObjectiveProgress,
} from './itemAnswers.ts';
import { QVGameDAO, type GameRequest } from '../../backend/requests/QVGameDAO.ts';
import { answerFromCache, type Load } from '../../backend/requests/results.ts';

interface BidResult extends Items, ObjectiveProgress {
  /** The user's coins after the bid; 0 when the back end doesn't say. */
  readonly coins: number;
}

interface Relisting extends ObjectiveProgress {
  readonly auctionIds: readonly string[];
}

export interface ItemIds {
  readonly itemIds: readonly ItemId[];
}

/** Between which prices the market takes an item. */
interface MarketData {
  readonly defId: number;
  readonly itemId: number;
  readonly priceLimits: QVValueBandVO;
}

export interface MarketDataList {
  readonly marketData: readonly MarketData[];
}

interface MarketDataRecord {
  readonly defId: number;
  readonly itemId: number;
  readonly minPrice: number;
  readonly maxPrice: number;
}

interface BidAnswer extends AuctionsAnswer, ActionAnswer {
  readonly credits?: number;
}

interface RelistAnswer extends ActionAnswer {
  readonly tradeIdList?: readonly { readonly idStr: string }[];
}

const { DELETE, PUT } = HttpRequestMethod;
const feature = QVServerSettingsRepository.KEY.TRADING_ENABLED;

function tradeIdOf(item: QVItemEntity): string {
  return item.getAuctionData().tradeId;
}

/** Bids, buys, sells and watches on the transfer market. */
export class QVTransfersDAO extends QVGameDAO {
  /** Nothing is kept here; whoever empties the caches need not know that. */
  clearCache(): void {}

  /** Asks how the items' auctions stand now. The answer holds new items, which the caller compares with its own. */
  getAuctionData(items: readonly QVItemEntity[]): Load<Items> {
    const auctions = items.map((item) => item.getAuctionData()).filter((auction) => auction.isValid());
    for (const auction of auctions) auction.isUpdating = true;
    const request = {
      path: '/trade/status/lite',
      query: { tradeIds: auctions.map(({ tradeId }) => tradeId) },
      isLive: true,
      feature,
    };
    const status = this._ask<AuctionsAnswer, Items>(request, (body) => ({ items: readAuctions(body) }));
    return status.observe(auctions, () => {
      status.unobserve(auctions);
      // An auction that the answer leaves out, or an answer that never came, must not keep it from being asked for again.
      for (const auction of auctions) auction.endUpdate();
    });
  }

  /** Bidding the price at which an item can be bought at once buys it. */
  bid(item: QVItemEntity, amount: number): Load<BidResult> {
    const request = { path: `/trade/${tradeIdOf(item)}/bid`, method: PUT, body: { bid: amount }, feature };
    return this._ask<BidAnswer, BidResult>(request, (body) => {
      if (!body) return { coins: 0, items: [], objectiveUpdates: undefined };
      const items = readAuctions(body);
      const [fresh] = items;
      if (fresh) item.update(fresh);
      else item.getAuctionData().setStale(true);
      return { coins: body.credits ?? 0, items, objectiveUpdates: readObjectiveUpdates(body) };
    });
  }

  /** Takes the finished trade of one sold item off the transfer list, or those of all. */
  removeSold(tradeId = 'sold'): Load<object | undefined> {
    return this._ask({ path: `/trade/${tradeId}`, method: DELETE, feature }, (body) => body);
  }

  /** Offers every item again that found no buyer, on the same terms. */
  relistExpiredAuctions(): Load<Relisting> {
    return this._ask<RelistAnswer, Relisting>({ path: '/auctionhouse/relist', method: PUT, feature }, (body) => ({
      auctionIds: (body?.tradeIdList ?? []).map(({ idStr }) => idStr),
      objectiveUpdates: readObjectiveUpdates(body),
    }));
  }

  watchItems(items: readonly QVItemEntity[]): Load<ItemIds> {
    const auctionInfo = items.map((item) => ({ id: tradeIdOf(item) }));
    return this.setWatched(items, true, { path: '/watchlist', method: PUT, body: { auctionInfo }, feature });
  }

  unwatchItems(items: readonly QVItemEntity[]): Load<ItemIds> {
    const query = { tradeId: items.map(tradeIdOf) };
    return this.setWatched(items, false, { path: '/watchlist', method: DELETE, query, feature });
  }

  getItemMarketDataById(itemIds: readonly ItemId[]): Load<MarketDataList> {
    if (itemIds.length === 0) return answerFromCache<MarketDataList>({ marketData: [] });
    return this.getMarketData({ path: '/marketdata/item/pricelimits', query: { itemIdList: itemIds } });
  }

  getItemMarketDataByDefId(definitionIds: readonly number[]): Load<MarketDataList> {
    return this.getMarketData({ path: '/marketdata/pricelimits', query: { defId: definitionIds } });
  }

  private setWatched(items: readonly QVItemEntity[], isWatched: boolean, request: GameRequest): Load<ItemIds> {
    return this._ask<object, ItemIds>(request, (_, { success }) => {
      if (success) for (const item of items) item.getAuctionData().watched = isWatched;
      return { itemIds: items.map(({ id }) => id) };
    });
  }

  private getMarketData(request: GameRequest): Load<MarketDataList> {
    return this._askForList<MarketDataRecord, MarketDataList>(request, (records = []) => ({
      marketData: records.map(({ defId, itemId, minPrice, maxPrice }) => ({
        defId,
        itemId,
        priceLimits: new QVValueBandVO(minPrice, maxPrice),
      })),
    }));
  }
}
