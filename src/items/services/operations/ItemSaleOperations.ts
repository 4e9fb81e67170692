import { BrixErrorCode } from '../../../backend/requests/BrixErrorCode.ts';
import { QVServiceResponseDTO } from '../../../backend/requests/QVServiceResponseDTO.ts';
import { done, takeOver, type Announcement, type Load, type ServiceResult } from '../../../backend/requests/results.ts';
import { getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { repositories } from '../../../registries.ts';
import { ItemPile } from '../../enums/itemEnums.ts';
import { QVItemEntity, type ItemId } from '../../records/QVItemEntity.ts';
import type { ItemIds, MarketDataList } from '../../requests/QVTransfersDAO.ts';
import { ItemMarketOperations } from './ItemMarketOperations.ts';
import type { ItemArgument } from './ItemOperations.ts';
import { findOut } from '../../../ui/popups/messages.ts';

const { TRANSFER } = ItemPile;

/** With these the back end refuses to list what isn't where the app has it. */
const refusalsOfMoved: readonly number[] = [BrixErrorCode.PERMISSION_DENIED, BrixErrorCode.STATE_INVALID];

/** Whether the user could put it on the market now. */
function canList(item: QVItemEntity): boolean {
  const auction = item.getAuctionData();
  const isOver = auction.tradeOwner ? auction.isExpired() : auction.isClosedTrade();
  return item.isValid() && !item.concept && item.tradable && (isOver || !auction.isValid());
}

/** What the user does with auctions of his or her own. */
export abstract class ItemSaleOperations extends ItemMarketOperations {
  /** An item from elsewhere goes to the transfer list first. The duration is in seconds; 0 stands for no buy-now price. */
  list(item: QVItemEntity, startingBid: number, buyNowPrice: number, duration: number): ServiceResult<ItemIds> {
    return this._run(`list ${startingBid} ${buyNowPrice} ${duration}`, [item], async (result) => {
      const news = await this._findNews([item], result);
      if (news) return news;
      const itemId = item.pile === TRANSFER ? item.id : await this._bringTo(TRANSFER, item, result);
      if (itemId === undefined) return undefined;
      const listing = await this._trade(this.itemDao.listItem(itemId, startingBid, buyNowPrice, duration), result);
      const isListed = await findOut(result, () => this.isListed(itemId), [BrixErrorCode.CARD_IN_TRADE]);
      const data = { itemIds: isListed ? [itemId] : [] };
      result.data = data;
      if (!isListed) return this.findReason(item, result);
      this._tellObjectives(listing?.objectiveUpdates);
      const tradeId = listing ? listing.auctionIds[0] : this.findListed(itemId)?.getAuctionData().tradeId;
      // What comes out of a stack is another item, even where it bears the stack's id: the transfer list will bring it.
      if (tradeId && itemId === item.id && item.pile === TRANSFER) {
        item.getAuctionData().tradeId = tradeId;
        const refresh = new QVServiceResponseDTO();
        await this._refresh([item], refresh);
        if (refresh.success) this._addItems([item]);
        else repositories.Item.setDirty(TRANSFER);
      }
      return () => getDefaultDispatcher().notify(AppNotification.ITEM_LIST, this, data);
    });
  }

  /** Offers every item again that found no buyer, on the same terms. */
  relistExpiredAuctions(): ServiceResult<undefined> {
    return this._run('relist', [], async (result) => {
      const relisting = await this._trade(this.transfersDao.relistExpiredAuctions(), result);
      this._tellObjectives(relisting?.objectiveUpdates);
      const hasUnsold = (items?: readonly QVItemEntity[]) => items?.some((item) => item.getAuctionData().isExpired());
      const look = async () => {
        const isLeft = hasUnsold(await this.loadTransferList());
        return isLeft === undefined ? undefined : !isLeft;
      };
      if (await findOut(result, look)) repositories.Item.setDirty(TRANSFER);
    });
  }

  /** Takes a sold item off the transfer list, or all of them when none is named. */
  clearSoldItems(item?: QVItemEntity): ServiceResult<ItemIds> {
    return this._run('clear sold', ValueUtils.valToArray(item), async (result) => {
      const before = item ? [item] : await this.loadTransferList();
      await this._ask(this.transfersDao.removeSold(item?.getAuctionData().tradeId), result);
      // What has left the list before, as by a request whose answer got lost, is where the user wants it.
      if (result.error?.code === BrixErrorCode.NO_TRADE_EXISTS) takeOver(result, done);
      const isLeft = (one: QVItemEntity) => one.getAuctionData().isSold() && (!item || one.compareTo(item));
      const look = async () => {
        const list = await this.loadTransferList();
        return list && !list.some(isLeft);
      };
      if (!(await findOut(result, look))) {
        result.data = { itemIds: [] };
        return undefined;
      }
      if (item) this.removeItems(item);
      else repositories.Item.setDirty(TRANSFER);
      const left = item ? [] : await this.loadTransferList();
      const cleared = (left && before?.filter((one) => !left.some((other) => other.compareTo(one)))) ?? [];
      const data = { itemIds: cleared.map(({ id }) => id) };
      result.data = data;
      return () => getDefaultDispatcher().notify(AppNotification.ITEM_CLEARSOLD, this, data);
    });
  }

  /** The items know their price limits when the caller hears of the answer. Of a list, only what can be sold is asked for. */
  requestMarketData(items: ItemArgument): Load<MarketDataList> {
    const wanted = items instanceof QVItemEntity ? [items] : items.filter(canList);
    const load = this.transfersDao.getItemMarketDataById(wanted.map(({ id }) => id));
    return load.observe(wanted, (_, { response }) => {
      load.unobserve(wanted);
      for (const { itemId, priceLimits } of response?.marketData ?? []) {
        wanted.find(({ id }) => id === itemId)?.setItemPriceLimits(priceLimits);
      }
    });
  }

  /** What has been moved on a console a moment ago can't be listed here. */
  private async findReason(item: QVItemEntity, result: QVServiceResponseDTO): Promise<Announcement | undefined> {
    if (!result.error || !refusalsOfMoved.includes(result.error.code)) return undefined;
    item.asOf = 0; // it is to be looked up
    const look = new QVServiceResponseDTO();
    const news = await this._findNews([item], look);
    result.isExplained = look.isExplained;
    return news;
  }

  private async isListed(itemId: ItemId): Promise<boolean | undefined> {
    return (await this.loadTransferList()) && this.findListed(itemId) !== undefined;
  }

  private findListed(itemId: ItemId): QVItemEntity | undefined {
    return repositories.Item.getTransferItems().find((item) => item.id === itemId && item.getAuctionData().isSelling());
  }

  private async loadTransferList(): Promise<readonly QVItemEntity[] | undefined> {
    const { success, response } = await resultOf(this.itemDao.getTransferPile());
    return success ? response?.items : undefined;
  }
}
