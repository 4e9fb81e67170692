import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import type { Load } from '../../backend/requests/results.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification, type PayloadOf } from '../../core/base/AppNotification.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import { repositories, services } from '../../registries.ts';
import { ItemPile, ItemType } from '../enums/itemEnums.ts';
import { ItemSubType } from '../enums/ItemSubType.ts';
import type { QVItemEntity } from '../records/QVItemEntity.ts';
import type { Items } from '../requests/itemAnswers.ts';
import type { QVItemDAO } from '../requests/QVItemDAO.ts';
import type { QVTransfersDAO } from '../requests/QVTransfersDAO.ts';
import type { QVSearchCriteriaDTO } from '../search/QVSearchCriteriaDTO.ts';
import { ItemUseOperations } from './operations/ItemUseOperations.ts';

/** A request of the data-access object, with its own answer. */
type Request<Name extends keyof QVItemDAO> = QVItemDAO[Name] extends (...args: never[]) => infer Answer
  ? Answer
  : never;

const { KEY } = QVServerSettingsRepository;
const { ACADEMY_TIMED_EVO_CANCELLED } = AppNotification;
const DEFAULT_DISCARDS_PER_PAGE = 100;

/** Whether an auction has brought the user coins: its price, or a bid that someone has topped. */
function hasPaid(item: QVItemEntity): boolean {
  const auction = item.getAuctionData();
  return auction.isSold() || auction.isOutbid();
}

/**
 * Everything that can be done with the user's items and on the transfer market. The classes that it stands on hold, from
 * the bottom up, how operations run, moves, other people's auctions, the user's own, quick sales and the use of items;
 * here are the lists that screens read.
 */
export class QVItemService extends ItemUseOperations {
  constructor(itemDao: QVItemDAO, transfersDao: QVTransfersDAO) {
    super(itemDao, transfersDao);
    getDefaultDispatcher().addObserver(ACADEMY_TIMED_EVO_CANCELLED, this, this.nTimedEvoCancelled);
  }

  override dealloc(): void {
    super.dealloc();
    getDefaultDispatcher().removeObserver(ACADEMY_TIMED_EVO_CANCELLED, this);
  }

  requestItemByDefId(definitionId: number): Request<'getItemDataByDefId'> {
    return this.itemDao.getItemDataByDefId(definitionId);
  }

  requestItemsById(ids: number | readonly number[]): Request<'getItemDataById'> {
    return this.itemDao.getItemDataById(ValueUtils.valToArray(ids));
  }

  /** The choice may have been made elsewhere, or have come up there. */
  requestPendingPlayerPickItemSelection(): Request<'getItemsPendingSelection'> {
    const user = services.User.getUser();
    const load = this.itemDao.getItemsPendingSelection();
    void resultOf(load).then(({ success, response }) => {
      if (!success || !response || !user) return;
      user.hasPlayerPicksPending = response.items.length > 0 && response.availablePicks > 0;
    });
    return load;
  }

  requestTransferItems(): Request<'getTransferPile'> {
    const known = repositories.Item.getTransferItems();
    return this.followCoins(this.itemDao.getTransferPile(), known);
  }

  requestUnassignedItems(): Request<'getUnassignedPile'> {
    return this.itemDao.getUnassignedPile();
  }

  /** Where the app offers no market, only what was won is of use. */
  requestWatchedItems(): Request<'getWatchPile'> {
    const known = repositories.Item.getWatchedItems();
    const wantsAll = !services.Configuration.checkFeatureEnabled(KEY.PLATFORM_SPLIT_FOR_TRANSFER_MARKET);
    return this.followCoins(this.itemDao.getWatchPile(wantsAll), known);
  }

  /** Others buy and bid while the app looks away. What that has brought the user comes to light with the list. */
  private followCoins(load: Load<Items>, known: readonly QVItemEntity[]): Load<Items> {
    const user = services.User.getUser();
    const settled = new Set(known.filter(hasPaid).map((item) => item.getAuctionData().tradeId));
    const isNew = (item: QVItemEntity): boolean => hasPaid(item) && !settled.has(item.getAuctionData().tradeId);
    void resultOf(load).then(({ response }) => {
      const isSameUser = user === services.User.getUser(); // who may have signed out meanwhile
      if (isSameUser && response?.items.some(isNew)) services.User.requestCurrencies();
    });
    return load;
  }

  searchConceptItems(criteria: QVSearchCriteriaDTO): Request<'searchConceptItems'> {
    return this.itemDao.searchConceptItems(criteria);
  }

  searchStorageItems(criteria: QVSearchCriteriaDTO): Request<'searchStorageItems'> {
    return this.itemDao.searchStorageItems(criteria);
  }

  /** The players that were discarded in the day before the given time, in milliseconds. */
  getDiscardedItems(end: number, continuationId?: string): Request<'getDiscardedItems'> {
    const pageSize = services.Configuration.getFeatureSetting(KEY.DISCARD_RETRIEVAL_LIMIT) || DEFAULT_DISCARDS_PER_PAGE;
    return this.itemDao.getDiscardedItems(pageSize, end, continuationId);
  }

  getDiscardRestoresLeft(): number {
    return this.itemDao.getRemainingRestores();
  }

  /** In seconds. */
  getDiscardEndTimestamp(): number {
    return this.itemDao.getRestoreCycleRefreshTime();
  }

  /** Shows a player as he or she was before the evolution. */
  async nTimedEvoCancelled(
    _: object,
    _sender: object,
    { itemId }: PayloadOf<typeof ACADEMY_TIMED_EVO_CANCELLED>,
  ): Promise<void> {
    const { success, response } = await resultOf(this.requestItemsById(itemId));
    const player = success ? response?.items[0] : undefined;
    if (!player) {
      const known = repositories.Item.getClub().getItem(ItemType.PLAYER, ItemSubType.PLAYER, itemId);
      known?.clearEvolutionInProgress();
      return;
    }
    player.pile = ItemPile.CLUB;
    const removal = { item: repositories.Item.updateItem(player), lastEvoRemoved: false };
    getDefaultDispatcher().notify(AppNotification.ACADEMY_EVO_UPGRADE_REMOVED, this, removal);
  }
}
