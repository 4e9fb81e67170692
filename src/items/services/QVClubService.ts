import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification, type ItemMovement } from '../../core/base/AppNotification.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { ItemPile } from '../enums/itemEnums.ts';
import type { QVClubDAO } from '../piles/QVClubDAO.ts';
import type { QVSearchCriteriaDTO } from '../search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../search/searchEnums.ts';

/** The screens' way into the club. */
export class QVClubService extends KXObject {
  constructor(private readonly clubDao: QVClubDAO) {
    super();
  }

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
    return isForConsumables ? this.clubDao.getConsumableItems(criteria) : this.clubDao.getClubItems(criteria);
  }

  onItemMoved(_: object, _sender: object, { sourcePile, destinationPile }: ItemMovement): void {
    if (sourcePile === ItemPile.CLUB || destinationPile === ItemPile.CLUB) this.clubDao.resetStatsCache();
  }

  onEvoUpgradeRemoved(): void {
    this.clubDao.resetStatsCache();
  }
}
