import { BrixErrorCode } from '../../../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../../../backend/requests/HttpStatusCode.ts';
import type { QVServiceResponseDTO } from '../../../backend/requests/QVServiceResponseDTO.ts';
import type { Announcement, ServiceResult } from '../../../backend/requests/results.ts';
import { getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { GameCurrency } from '../../../core/constants/GameCurrency.ts';
import { repositories, services } from '../../../registries.ts';
import { ItemPile } from '../../enums/itemEnums.ts';
import { QVItemEntity, type ItemId } from '../../records/QVItemEntity.ts';
import { QVItemDAO, type QuickSale } from '../../requests/QVItemDAO.ts';
import type { ItemIds } from '../../requests/QVTransfersDAO.ts';
import type { ItemArgument } from './ItemOperations.ts';
import { ItemSaleOperations } from './ItemSaleOperations.ts';
import { findOut } from '../../../ui/popups/messages.ts';

const { MAX_DISCARDS } = QVItemDAO;

/** With this the back end refuses what is done already, as after an answer that got lost. */
const refusalsOfRepeats = [BrixErrorCode.NO_CARD_EXISTS];

/** Whether it is about copies out of one of the club's stacks. */
function isStack(items: readonly QVItemEntity[]): items is readonly [QVItemEntity] {
  return items.length === 1 && items.every((item) => item.isClubConsumable());
}

/** Copies that can't be traded are sold last, and for nothing. */
function getPrice({ stackCount, untradeableCount, discardValue }: QVItemEntity, count: number): number {
  return Math.min(count, stackCount - untradeableCount) * discardValue;
}

/** Quick sales, and what takes them back. */
export abstract class ItemDiscardOperations extends ItemSaleOperations {
  /** Sells items to the game, of a list those that can be sold so. The count is how many to take of a stack in the club. */
  discard(items: ItemArgument, count = 1): ServiceResult<ItemIds> {
    const isList = !(items instanceof QVItemEntity);
    const list = isList ? items : [items];
    return this._run(`discard ${count}`, list, async (result) => {
      const offered = isList ? list.filter((item) => item.isDiscardable()) : list;
      const itemIds: ItemId[] = [];
      result.data = { itemIds };
      if (offered.length === 0) result.status = HttpStatusCode.BAD_REQUEST;
      const news = await this._findNews(offered, result);
      if (news) return news;
      for (let first = 0; first < offered.length; first += MAX_DISCARDS) {
        const batch = offered.slice(first, first + MAX_DISCARDS);
        const sale = await this.sell(batch, count, result);
        if (!sale) break;
        itemIds.push(...sale.itemIds);
        this.settleSale(batch, sale, count);
      }
      result.success = itemIds.length > 0;
      return result.success ? this.announceDiscard(itemIds) : undefined;
    });
  }

  /** Makes the club's loan of a player longer by another loan of the same one. */
  combineLoans(item: QVItemEntity): ServiceResult<ItemIds> {
    return this._run('combine loans', [item], async (result) => {
      result.data = { itemIds: [] };
      if (!item.isDuplicateLoanPlayer()) {
        result.status = HttpStatusCode.BAD_REQUEST;
        return undefined;
      }
      const sale = await this._ask(this.itemDao.discardByItemId(item), result);
      if (!(await findOut(result, () => this._areGone([item.id]), refusalsOfRepeats))) return undefined;
      void this.reloadLoan(item.duplicateId);
      this.removeItems(item);
      const itemIds = sale?.itemIds ?? [item.id];
      result.data = { itemIds };
      return this.announceDiscard(itemIds);
    });
  }

  /** Takes a quick sale back. The date and the key are those of the discarded item. */
  restoreDiscardedItem(itemId: ItemId, discardDate: number, continuationId: string): ServiceResult<undefined> {
    return this._run(`restore ${itemId}`, [], async (result) => {
      await this._ask(this.itemDao.restoreDiscardedItem(itemId, continuationId, discardDate), result);
      const look = async () => {
        const { success, response } = await resultOf(this.itemDao.getUnassignedPile());
        const isBack = response?.items.some(({ id }) => id === itemId);
        if (isBack) this.itemDao.settleRestoration(itemId, discardDate);
        return success ? isBack : undefined;
      };
      if (!(await findOut(result, look, refusalsOfRepeats))) return;
      services.User.requestCurrencies();
      getDefaultDispatcher().notify(AppNotification.UNASSIGNED_ITEM_ADDED, this, {});
      getDefaultDispatcher().notify(AppNotification.ITEM_UNDO_DISCARD, this, { itemIds: [itemId] });
    });
  }

  private async sell(
    batch: readonly QVItemEntity[],
    count: number,
    result: QVServiceResponseDTO,
  ): Promise<QuickSale | undefined> {
    const itemIds = batch.map(({ id }) => Number(id));
    if (isStack(batch)) return this.sellOutOfStack(batch[0], count, result);
    const sale = await this._ask(this.itemDao.discardByItemId(batch), result);
    const isSold = await findOut(result, () => this._areGone(itemIds), refusalsOfRepeats);
    if (!isSold || !sale) return isSold ? { itemIds, totalCredits: undefined } : undefined;
    return { ...sale, itemIds: [...sale.itemIds, ...(await this.findSoldBefore(itemIds, sale))] };
  }

  /** Copies out of a stack can't be asked for; the coins for them tell. Of those that bring none nobody can say it. */
  private async sellOutOfStack(
    stack: QVItemEntity,
    count: number,
    result: QVServiceResponseDTO,
  ): Promise<QuickSale | undefined> {
    const getBalance = () => services.User.getUser()?.coins.amount ?? 0;
    const coins = getPrice(stack, count);
    let sale: QuickSale | undefined;
    const send = async () => (sale = await this._ask(this.itemDao.discardByResourceId(stack, count), result));
    const look = async (balance: number) => {
      const { success } = await resultOf(services.User.requestCurrencies());
      return success ? getBalance() >= balance + coins : undefined;
    };
    let isSold: boolean;
    if (coins > 0) {
      isSold = await this._sendOnce(`discard ${stack.definitionId}`, result, getBalance(), send, look);
    } else {
      await send();
      isSold = await findOut(result, async () => undefined);
    }
    if (!isSold) return undefined;
    // The answer need not name what was taken out.
    return sale?.itemIds.length ? sale : { itemIds: [Number(stack.id)], totalCredits: sale?.totalCredits };
  }

  /** A list can name items that are gone already: the back end passes over them. */
  private async findSoldBefore(itemIds: readonly number[], sale: QuickSale): Promise<readonly number[]> {
    const others = itemIds.filter((id) => !sale.itemIds.includes(id));
    const left = others.length > 0 ? await this._findItems(others) : [];
    return left ? others.filter((id) => !left.some((item) => item.id === id)) : [];
  }

  private settleSale(batch: readonly QVItemEntity[], { itemIds, totalCredits }: QuickSale, count: number): void {
    if (totalCredits) services.User.getUser()?.setCurrency(GameCurrency.COINS, totalCredits);
    // What is sold out of a stack has ids of its own.
    const isOfStack = isStack(batch);
    const sold = batch.filter((item) => isOfStack || itemIds.some((id) => id === item.id));
    const leavers = sold.filter((item) => item.pile === ItemPile.CLUB);
    if (leavers.length > 0) services.Squad.removeItemsFromSquads(leavers);
    this.removeItems(sold, count);
    for (const item of sold) item.clearAuction(); // where it was bought, a search may still have it
    this.forgetCopiesOf(leavers);
  }

  /** Elsewhere an item may still count as a copy of one that the club has no longer. */
  private forgetCopiesOf(leavers: readonly QVItemEntity[]): void {
    const { Item } = repositories;
    const others = [
      ...Item.getUnassignedItems(),
      ...Item.getStorageItems(),
      ...Item.getTransferItems(),
      ...Item.getWatchedItems(),
    ];
    const copies = others.filter(({ duplicateId }) => leavers.some(({ id }) => id === duplicateId));
    for (const { pile } of copies) Item.setDirty(pile);
  }

  private async reloadLoan(itemId: number): Promise<void> {
    const { response } = await resultOf(this.itemDao.getItemDataById([itemId]));
    const [loan] = response?.items ?? [];
    if (!loan) return;
    repositories.Item.update(loan);
    services.Squad.resetSquadsCache();
  }

  private announceDiscard(itemIds: readonly ItemId[]): Announcement {
    return () => getDefaultDispatcher().notify(AppNotification.ITEM_DISCARD, this, { itemIds });
  }
}
