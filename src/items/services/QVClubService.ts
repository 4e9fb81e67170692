/*
 * Hands the screens' questions about the club to the data-access object and drops what that object
 * has cached once the club changes. Reads pass straight through and no result is kept here. The
 * two observers only reset caches, and init and dealloc mark the time in which they listen.
 */
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification, type ItemMovement } from '../../core/base/AppNotification.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { repositories } from '../../registries.ts';
import { ItemPile, ItemType } from '../enums/itemEnums.ts';
import { ItemSubType } from '../enums/ItemSubType.ts';
import type { QVClubDAO } from '../piles/QVClubDAO.ts';
import type { QVSearchCriteriaDTO } from '../search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../search/searchEnums.ts';

/** The screens' way into the club. */
export class QVClubService extends KXObject {
  constructor(private readonly clubDao: QVClubDAO) {
    super();
  }

  /**
   * The constructor subscribes to nothing, so until this has run a move leaves the cached counts
   * as they are.
   */
  override init(): void {
    super.init();
    getDefaultDispatcher().addObserver(AppNotification.ITEM_MOVE, this, this.onItemMoved);
    getDefaultDispatcher().addObserver(AppNotification.ACADEMY_EVO_UPGRADE_REMOVED, this, this.onEvoUpgradeRemoved);
  }

  override dealloc(): void {
    super.dealloc();
    getDefaultDispatcher().removeObserver(AppNotification.ITEM_MOVE, this);
    getDefaultDispatcher().removeObserver(AppNotification.ACADEMY_EVO_UPGRADE_REMOVED, this);
  }

  getStats(): ReturnType<QVClubDAO['getStats']> {
    return this.clubDao.getStats();
  }

  search(criteria: QVSearchCriteriaDTO): ReturnType<QVClubDAO['getClubItems']> {
    const isForConsumables =
      criteria.type === SearchType.CONSUMABLES_DEVELOPMENT || criteria.type === SearchType.CONSUMABLES_TRAINING;
    // The two consumable types have a request of their own; any other type, players included, goes
    // to getClubItems.
    return isForConsumables ? this.clubDao.getConsumableItems(criteria) : this.clubDao.getClubItems(criteria);
  }

  /** Has the club be counted anew, and the managers' bonus when one has come. */
  onItemMoved(_: object, _sender: object, { sourcePile, destinationPile, itemIds }: ItemMovement): void {
    // A move between two other piles, say from the unassigned to the transfer list, changes no
    // count of the club.
    if (sourcePile !== ItemPile.CLUB && destinationPile !== ItemPile.CLUB) return;
    this.clubDao.resetStatsCache();
    const club = repositories.Item.getClub();
    // An id that the club doesn't hold as a manager gives undefined, which counts as no.
    const hasNewManager = itemIds.some((id) => club.getItem(ItemType.MANAGER, ItemSubType.MANAGER, id)?.isManager());
    if (hasNewManager) this.clubDao.resetManagerBonusCache();
  }

  onEvoUpgradeRemoved(): void {
    this.clubDao.resetStatsCache();
  }
}
