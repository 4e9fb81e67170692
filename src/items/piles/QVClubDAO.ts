/*
 * Loads the user's club and its item counts, asking the back end only when the club repository
 * can't answer by itself. A search first goes through hasAllItems; if that fails, the answer is
 * turned into records, put into the repository and, for cacheable criteria, read back from there,
 * so that screens share the held records. The counts that getStats and countBadges store decide
 * whether a later search of that kind can skip the request. Consumables rely on a completeness
 * flag instead of a count.
 */
import { HttpRequestMethod } from '../../backend/requests/HttpRequestMethod.ts';
import { QVGameDAO } from '../../backend/requests/QVGameDAO.ts';
import { answerFromCache, type Load } from '../../backend/requests/results.ts';
import type { JWAuthenticationService } from '../../backend/session/JWAuthenticationService.ts';
import { ClubItemTypeEnum } from '../../backend/wire/items.ts';
import { factories } from '../../registries.ts';
import type { ItemRecord } from '../records/ItemRecord.ts';
import type { QVItemEntity } from '../records/QVItemEntity.ts';
import { makeRecords } from '../reference/makeRecords.ts';
import { QVSearchCriteriaDTO } from '../search/QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchType } from '../search/searchEnums.ts';
import { toChallengeSearchBody, toSearchBody, type SearchBody } from './clubSearchBody.ts';
import type { QVClubRepository } from './QVClubRepository.ts';
import { QVClubStatDTO } from './QVClubStatDTO.ts';

interface ClubStats {
  stats: QVClubStatDTO[];
}

interface ClubItems {
  items: QVItemEntity[];
  /** Whether the club holds no further items that fit. */
  retrievedAll: boolean;
}

interface StatsAnswer {
  readonly stat?: readonly { readonly type: ClubItemTypeEnum; readonly typeValue: number }[];
}

interface ItemsAnswer {
  readonly itemData?: readonly ItemRecord[];
}

/**
 * The result for an answer without a body. The flag is false because a missing answer doesn't show
 * that the list has ended.
 */
const nothing = (): ClubItems => ({ items: [], retrievedAll: false });

/** Reads the user's club. What it has read stays in the club's cache, which answers for it where it can. */
export class QVClubDAO extends QVGameDAO {
  constructor(
    authDelegate: JWAuthenticationService,
    private readonly clubRepo: QVClubRepository,
  ) {
    super(authDelegate);
  }

  /**
   * Makes the next getStats ask again. The counts themselves stay, and hasAllItems goes on
   * comparing against them until setStats replaces them.
   */
  resetStatsCache(): void {
    this.clubRepo.resetStatsCacheTimestamp();
  }

  resetManagerBonusCache(): void {
    this.clubRepo.resetBonusCacheTimestamp();
  }

  /** How many items of each kind the club holds. */
  getStats(): Load<ClubStats> {
    if (this.clubRepo.hasStats()) return answerFromCache({ stats: this.clubRepo.getStats() });
    return this._ask<StatsAnswer, ClubStats>({ path: '/club/stats/club' }, (body) => {
      // Nothing is stored here, so an answer without a body doesn't renew the cache's timestamp.
      if (!body) return { stats: [] };
      const stats = makeRecords(body.stat, ({ type, typeValue }) => new QVClubStatDTO({ type, count: typeValue }));
      // Trophies are dropped before storing, so that a later answer from the cache lacks them just
      // as this one does.
      const counted = stats.filter(({ type }) => type !== ClubItemTypeEnum.TROPHIES);
      this.clubRepo.setStats(counted);
      return { stats: counted };
    });
  }

  getClubItems(criteria: QVSearchCriteriaDTO): Load<ClubItems> {
    if (this.clubRepo.hasAllItems(criteria)) return this.answerFromClub(criteria);
    const request = { path: '/club', method: HttpRequestMethod.POST, isRead: true, body: this.getUrlParams(criteria) };
    const { count } = criteria; // a screen may go on with its criteria before the answer is there
    // Settled before the answer arrives, for the same reason as the count. A list narrowed by
    // conditions would give too small a number of badges.
    const isEveryBadge =
      criteria.type === SearchType.CLUB_INFO && criteria.category === SearchCategory.BADGE && !criteria.isModified();
    return this._ask<ItemsAnswer, ClubItems>(request, (body) => {
      if (!body) return nothing();
      const items = factories.Item.generateItemsFromItemData(body.itemData ?? []);
      // A page that isn't full is the last one: with a count of 20, 19 items end the list, while
      // exactly 20 leave it open even if nothing follows.
      const retrievedAll = items.length < count;
      // Stored items would count towards the club's total and let hasAllItems hold too early.
      this.clubRepo.add(items.filter((item) => !item.isStorageItem()));
      // Has to follow the add above, because countBadges counts what the repository holds.
      if (isEveryBadge && retrievedAll) this.countBadges();
      // This gives all confirmed items in the repository that fit, which can be more than the page
      // just loaded.
      if (criteria.cacheable) return { items: this.clubRepo.searchConfirmed(criteria), retrievedAll };
      // For a challenge they come with what they bring there.
      const isForChallenge = criteria.zdcChallengeId > 0;
      return { items: isForChallenge ? items : items.map((item) => this.getOwnRecord(item)), retrievedAll };
    });
  }

  /** The request takes no conditions: the cache applies them. */
  getConsumableItems(criteria: QVSearchCriteriaDTO): Load<ClubItems> {
    if (this.clubRepo.hasAllItems(criteria)) return this.answerFromClub(criteria);
    const { count } = criteria;
    return this._ask<ItemsAnswer, ClubItems>({ path: '/club/consumables/development' }, (body) => {
      if (!body) return nothing();
      const stacks = factories.Item.generateItemsFromItemData(body.itemData ?? []);
      const retrievedAll = stacks.length < count;
      this.clubRepo.createConsumables(stacks);
      this.clubRepo.dropOtherConsumables(stacks);
      // From here on hasAllItems lets cacheable consumable searches skip the request, until the
      // flag is taken back, as outdate does.
      if (retrievedAll) this.clubRepo.setConsumableCacheStatus(true);
      return { items: this.clubRepo.search(criteria), retrievedAll };
    });
  }

  getUrlParams(criteria: QVSearchCriteriaDTO): SearchBody {
    return criteria.zdcChallengeId > 0 ? this.getZdcChallengeUrlParams(criteria) : toSearchBody(criteria);
  }

  getZdcChallengeUrlParams(criteria: QVSearchCriteriaDTO): SearchBody {
    return toChallengeSearchBody(criteria);
  }

  /** The one that the club holds, as screens may show it already. */
  private getOwnRecord(item: QVItemEntity): QVItemEntity {
    // For a known player or manager, add updates the held record and drops the new object, so the
    // lookup exchanges the new one for the old. An item that the repository doesn't hold is
    // returned as it came.
    return this.clubRepo.getItem(item.type, item.subtype, item.id) ?? item;
  }

  private answerFromClub(criteria: QVSearchCriteriaDTO): Load<ClubItems> {
    // Both callers have checked hasAllItems, hence the fixed true. Items with an asOf of 0 are
    // left out.
    return answerFromCache<ClubItems>({ items: this.clubRepo.searchConfirmed(criteria), retrievedAll: true });
  }

  /** The back end doesn't say how many badges there are, but a whole list of them does. */
  private countBadges(): void {
    const badges = new QVSearchCriteriaDTO();
    badges.category = SearchCategory.BADGE;
    const { length: count } = this.clubRepo.searchConfirmed(badges);
    // With 12 confirmed badges the count becomes 12, and the next cacheable badge search passes
    // hasAllItems, as 12 >= 12.
    this.clubRepo.setStats([new QVClubStatDTO({ type: ClubItemTypeEnum.BADGES, count })]);
  }
}
