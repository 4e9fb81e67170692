/*
 * Lets the user look for, bid on, buy and watch other people's auctions. Searches go through a
 * cache of pages: one that has expired is loaded, otherwise its auctions are refreshed. Bids,
 * watch list changes and refreshes ask through _trade, which notices when the back end has closed
 * the market to the user. What a refresh learns is written into the item records in place, so
 * whoever holds them sees it. Bids and watch list changes hand back their notification as a
 * function instead of sending it halfway through.
 */
import { KXConfigurationRepository } from '../../../backend/configuration/KXConfigurationRepository.ts';
import { BrixErrorCode } from '../../../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../../../backend/requests/HttpStatusCode.ts';
import { QVServiceResponseDTO } from '../../../backend/requests/QVServiceResponseDTO.ts';
import type { Load, ServiceResult } from '../../../backend/requests/results.ts';
import { AuctionTradeStateEnum } from '../../../backend/wire/market.ts';
import { TradeAccessLevel } from '../../../backend/wire/personas.ts';
import { getAppMain, getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { GameCurrency } from '../../../core/constants/GameCurrency.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { repositories, services } from '../../../registries.ts';
import { ItemPile } from '../../enums/itemEnums.ts';
import type { QVItemEntity } from '../../records/QVItemEntity.ts';
import type { Items } from '../../requests/itemAnswers.ts';
import type { ItemIds } from '../../requests/QVTransfersDAO.ts';
import type { QVSearchCriteriaDTO } from '../../search/QVSearchCriteriaDTO.ts';
import { ItemMoveOperations } from './ItemMoveOperations.ts';
import type { ItemArgument } from './ItemOperations.ts';
import { QVTransferMarketRepository } from '../QVTransferMarketRepository.ts';
import { findOut } from '../../../ui/popups/messages.ts';

const { ITEMS_PER_PAGE, KEY_ITEMS_PER_PAGE } = KXConfigurationRepository;
const DEFAULT_PAGE_SIZE = 20;

function getPageSize(): number {
  // Number gives NaN for a setting that isn't there, so that case and a 0 both fall back to 20.
  const sizes = getAppMain().getConfigRepository().getConfigObject(KEY_ITEMS_PER_PAGE);
  return Number(sizes?.[ITEMS_PER_PAGE.TRANSFER_MARKET]) || DEFAULT_PAGE_SIZE;
}

/** Has the lists that show them ask how their auctions stand: who refuses something or never answers knows more of them. */
function setStale(items: readonly QVItemEntity[]): void {
  for (const item of items) item.getAuctionData().setStale(true);
}

/** What the user does with other people's auctions. */
export abstract class ItemMarketOperations extends ItemMoveOperations {
  private marketRepository = new QVTransferMarketRepository();

  override reset(): void {
    this.clearTransferMarketCache();
    super.reset();
  }

  /** The pages are known by their numbers alone, so every new search begins with this. */
  clearTransferMarketCache(): void {
    this.marketRepository = new QVTransferMarketRepository(); // a page that is still to come goes to the old one
  }

  /** Page 1 comes first. One item more than fits on the page says that there is another. */
  searchTransferMarket(criteria: QVSearchCriteriaDTO, page: number): ServiceResult<Items> {
    // Held from the start, so that a page arriving after the cache was replaced isn't stored in
    // the new one, where it would pass for a result of a later search.
    const cache = this.marketRepository;
    return this._read((result) =>
      cache.isCacheExpired(page) ? this.loadPage(criteria, page, cache, result) : this.refreshPage(page, cache, result),
    );
  }

  /** Bidding the price at which an item can be bought at once buys it. */
  bid(item: QVItemEntity, amount: number): ServiceResult<ItemIds> {
    return this._run(`bid ${amount}`, [item], async (result) => {
      const auction = item.getAuctionData();
      // Read before the request, since a refresh on the way may change the record.
      const wasWatched = auction.watched;
      const answer = await this._trade(this.transfersDao.bid(item, amount), result);
      const refusals = [BrixErrorCode.STATE_INVALID, BrixErrorCode.PERMISSION_DENIED];
      // hasBid asks the auction itself, so a purchase that was sent twice can still count as made.
      // There may be no answer then, which is why the data below is built from the item.
      if (!(await findOut(result, () => this.hasBid(item, amount), refusals))) {
        auction.setStale(true); // someone may have been faster
        return undefined;
      }
      const data = { itemIds: [item.id] };
      result.data = data;
      this._tellObjectives(answer?.objectiveUpdates);
      if (answer && answer.coins > 0) services.User.getUser()?.setCurrency(GameCurrency.COINS, answer.coins);
      else services.User.requestCurrencies(); // all spent, or not said
      // An item that has been bought belongs to the new items, so the pile with the watch list is
      // out of date.
      if (wasWatched && auction.isBought()) repositories.Item.setDirty(ItemPile.INBOX);
      this._addItems([item]);
      return () => getDefaultDispatcher().notify(AppNotification.ITEM_BID, this, data);
    });
  }

  /** Puts auctions on the watch list. */
  target(items: ItemArgument): ServiceResult<ItemIds> {
    const list = ValueUtils.valToArray(items);
    return this._run('watch', list, async (result) => {
      const others = list.filter((item) => {
        const auction = item.getAuctionData();
        return auction.isValid() && !auction.tradeOwner;
      });
      if (others.length === 0) return undefined;
      const answer = await this._trade(this.transfersDao.watchItems(others), result);
      result.data = { itemIds: answer?.itemIds ?? [] };
      if (!answer) return setStale(others);
      this._addItems(others);
      return () => getDefaultDispatcher().notify(AppNotification.ITEM_WATCH, this, answer);
    });
  }

  /** Takes auctions off the watch list. */
  untarget(items: ItemArgument): ServiceResult<ItemIds> {
    const list = ValueUtils.valToArray(items);
    return this._run('unwatch', list, async (result) => {
      const watched = list.filter((item) => item.getAuctionData().watched);
      // Set before anything can fail, so that callers find an empty list rather than no data.
      result.data = { itemIds: [] };
      if (watched.length === 0) {
        result.status = HttpStatusCode.BAD_REQUEST;
        return undefined;
      }
      const answer = await this._trade(this.transfersDao.unwatchItems(watched), result);
      if (!answer) return setStale(watched);
      result.data = answer;
      // Keeps an item that matches none of those taken off: of A, B and C, with B unwatched, A and
      // C stay.
      const isWatched = (item: QVItemEntity) => !watched.some((other) => other.compareTo(item));
      repositories.Item.setWatchedItems(repositories.Item.getWatchedItems().filter(isWatched));
      repositories.Item.setDirty(ItemPile.INBOX);
      return () => getDefaultDispatcher().notify(AppNotification.ITEM_UNWATCH, this, answer);
    });
  }

  /** Brings auctions up to date, and the user's coins with them. */
  refreshAuctions(items: ItemArgument): ServiceResult<undefined> {
    return this._read((result) => this._refresh(ValueUtils.valToArray(items), result));
  }

  /**
   * Shared by refreshAuctions, hasBid and refreshPage, which each pass a result to fill. Items
   * without a valid auction are dropped, and the status is 400 if none are left. When the request
   * brings no answer, the auctions stay as they were.
   */
  protected async _refresh(items: readonly QVItemEntity[], result: QVServiceResponseDTO): Promise<void> {
    const traded = items.filter((item) => item.getAuctionData().isValid());
    if (traded.length === 0) {
      result.status = HttpStatusCode.BAD_REQUEST;
      return;
    }
    const answer = await this._trade(this.transfersDao.getAuctionData(traded), result);
    let haveCoinsChanged = false;
    for (const item of traded) {
      const auction = item.getAuctionData();
      const fresh = answer?.items.find((other) => other.getAuctionData().compareTo(auction));
      // The back end forgets what someone else has offered in vain.
      const isForgotten = answer && !fresh && !auction.tradeOwner && auction.isPendingExpiry();
      if (isForgotten) auction.tradeState = AuctionTradeStateEnum.EXPIRED;
      if (!fresh) continue; // it may also have moved away meanwhile
      auction.update(fresh.getAuctionData());
      // An id of 0 must not replace the one by which the item is known.
      if (fresh.id !== 0) item.id = fresh.id;
      item.duplicateId = fresh.duplicateId;
      if (auction.isClosedTrade() && auction.isHighestBid()) item.pile = ItemPile.INBOX;
      // Comes after the line above, so that an item bought at once ends in PURCHASED even if its
      // auction also counts as closed with the user on top.
      if (auction.isBought()) item.pile = ItemPile.PURCHASED;
      haveCoinsChanged ||= auction.isOutbid() || auction.isSold();
    }
    // Being outbid or selling something brings coins in, so the balance is asked for, once for the
    // whole list.
    if (haveCoinsChanged) services.User.requestCurrencies();
  }

  /** Closes the market for the user when the back end does. It stays closed until it says who the user is again. */
  protected async _trade<Content>(request: Load<Content>, result: QVServiceResponseDTO): Promise<Content | undefined> {
    const content = await this._ask(request, result);
    const user = services.User.getUser();
    const isLocked = !result.success && result.error?.code === BrixErrorCode.LOCKED_TRANSFER_MARKET;
    if (isLocked && user) user.tradeAccess = TradeAccessLevel.BANNED;
    return content;
  }

  /**
   * Gives true if the user has bought the item or leads with at least the amount, false if not,
   * and undefined if the refresh failed and nothing is known. The amount matters: a user who leads
   * with 500 and fails to raise to 700 is still the highest bidder, but 500 >= 700 is false. The
   * separate response keeps the bid's own error intact.
   */
  private async hasBid(item: QVItemEntity, amount: number): Promise<boolean | undefined> {
    const refresh = new QVServiceResponseDTO();
    await this._refresh([item], refresh);
    const auction = item.getAuctionData();
    return refresh.success ? auction.isBought() || (auction.isHighestBid() && auction.currentBid >= amount) : undefined;
  }

  /**
   * A page from the cache is a success even if its auctions can't be refreshed; 200 says that they
   * are fresh, 304 that they are as before.
   */
  private async refreshPage(
    page: number,
    cache: QVTransferMarketRepository,
    result: QVServiceResponseDTO<Items>,
  ): Promise<void> {
    const items = cache.getPageCache(page);
    const refresh = new QVServiceResponseDTO();
    if (items.length > 0) await this._refresh(items, refresh);
    result.success = true;
    result.status = refresh.success ? HttpStatusCode.OK : HttpStatusCode.NOT_MODIFIED;
    result.data = { items };
  }

  private async loadPage(
    criteria: QVSearchCriteriaDTO,
    page: number,
    cache: QVTransferMarketRepository,
    result: QVServiceResponseDTO<Items>,
  ): Promise<void> {
    const pageSize = getPageSize();
    // With 20 to a page, page 3 has offset 40 and count 21, and the extra item is the one that
    // opens page 4. Both values are written into the caller's criteria.
    criteria.offset = pageSize * (page - 1);
    criteria.count = pageSize + 1;
    const answer = await resultOf(this.itemDao.searchTransferMarket(criteria));
    const items = answer.response?.items ?? [];
    ValueUtils.assignPropertyValues(answer, result);
    result.data = { items };
    // Neither an empty page nor a failed one is cached, so asking for it again goes to the back
    // end.
    if (items.length === 0) return;
    const specials = items.filter(({ databaseId, definitionId }) => databaseId !== definitionId);
    // Awaited before the page is stored or handed over, so that these items don't show up ahead of
    // their metadata.
    if (specials.length > 0) await resultOf(services.PlayerMetaData.updateItemPlayerMeta(specials));
    cache.setPageCache(page, items, Date.now(), answer.maxAge || undefined);
  }
}
