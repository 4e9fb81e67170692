import { ClubItemTypeEnum } from '../../backend/wire/items.ts';
import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { MS_PER_SECOND, SECONDS_PER_MINUTE } from '../../core/constants/appConstants.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import { ItemState, ItemType } from '../enums/itemEnums.ts';
import { QVItemRepository } from '../search/QVItemRepository.ts';
import type { ItemId, QVItemEntity } from '../records/QVItemEntity.ts';
import type { QVSearchCriteriaDTO } from '../search/QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchType } from '../search/searchEnums.ts';
import type { QVClubStatDTO } from './QVClubStatDTO.ts';

type Items = QVItemEntity | readonly QVItemEntity[];

const STATS_LIFETIME = 10 * SECONDS_PER_MINUTE * MS_PER_SECOND;

const clubTypes: Partial<Record<SearchType, ClubItemTypeEnum>> = {
  [SearchType.BALL]: ClubItemTypeEnum.BALLS,
  [SearchType.PLAYER]: ClubItemTypeEnum.PLAYERS,
  [SearchType.STADIUM]: ClubItemTypeEnum.STADIA,
  [SearchType.STAFF]: ClubItemTypeEnum.STAFF,
  [SearchType.VANITY]: ClubItemTypeEnum.VANITY,
};

function isForConsumables({ type }: QVSearchCriteriaDTO): boolean {
  return type === SearchType.CONSUMABLES_DEVELOPMENT || type === SearchType.CONSUMABLES_TRAINING;
}

/** What the app has seen of the user's club. Players and managers stay the same record for as long as the club holds them. */
export class QVClubRepository extends KXObject {
  /** The item that the club uses, by the state that says so. */
  private readonly activeItemIds = new KXHashTable<ItemId>();
  private readonly clubStats = new KXHashTable<QVClubStatDTO>();
  /** One stack for each kind, by definition id. */
  private readonly consumables = new QVItemRepository();
  /** Everything else, by item id. */
  private readonly items = new QVItemRepository();
  private bonusCacheTimestamp = 0;
  private statsCacheTimestamp = 0;

  reset(): void {
    this.activeItemIds.clear();
    this.clubStats.clear();
    this.consumables.reset();
    this.items.reset();
    this.resetBonusCacheTimestamp();
    this.resetStatsCacheTimestamp();
  }

  /** Has the club be searched anew. Screens go on with the records that they show. */
  outdate(): void {
    this.resetStatsCacheTimestamp();
    this.setConsumableCacheStatus(false);
    for (const item of this.items.values()) item.asOf = 0;
  }

  resetStatsCacheTimestamp(): void {
    this.statsCacheTimestamp = 0;
  }

  resetBonusCacheTimestamp(): void {
    this.bonusCacheTimestamp = 0;
  }

  isStatsCacheExpired(): boolean {
    return Date.now() > this.statsCacheTimestamp + STATS_LIFETIME;
  }

  isBonusCacheExpired(): boolean {
    return Date.now() > this.bonusCacheTimestamp + STATS_LIFETIME;
  }

  hasStats(): boolean {
    return !this.isStatsCacheExpired() && this.clubStats.length > 0;
  }

  getStats(): QVClubStatDTO[] {
    return this.clubStats.values();
  }

  /** Kinds that are not in the list stay as they were. */
  setStats(stats: readonly QVClubStatDTO[]): void {
    for (const stat of stats) this.clubStats.set(stat.type, stat);
    this.statsCacheTimestamp = Date.now();
  }

  /** Says whether all of the club's consumables are here. */
  setConsumableCacheStatus(isComplete: boolean): void {
    this.consumables.endOfList = isComplete;
  }

  /** Consumables are known by their definition id, all others by their own. */
  getItem(type: ItemType, _subtype: number, id: ItemId): QVItemEntity | undefined {
    const isConsumable = type === ItemType.TRAINING || type === ItemType.HEALTH;
    return (isConsumable ? this.consumables : this.items).get(id);
  }

  getActiveItemByState(state: ItemState): QVItemEntity | undefined {
    return this.items.get(this.activeItemIds.get(state) ?? 0);
  }

  /** Puts the item, when the club uses it, in the place of the one that it used before. */
  setActiveItem(item: QVItemEntity): void {
    if (!item.isActiveClubItem()) return;
    const previous = this.getActiveItemByState(item.state);
    if (previous && previous.id !== item.id) previous.state = ItemState.FREE;
    this.activeItemIds.set(item.state, item.id);
  }

  add(items: Items): void {
    for (const item of ValueUtils.valToArray(items)) this.addItem(item);
  }

  addItem(item: QVItemEntity): void {
    const known = this.findPerson(item);
    if (known) known.update(item);
    else if (item.isConsumable()) this.addConsumable(item);
    else this.addClubItem(item);
  }

  addClubItem(item: QVItemEntity): void {
    this.items.set(item.id, item);
    this.setActiveItem(item);
  }

  addConsumable(item: QVItemEntity): void {
    const stack = this.consumables.get(item.definitionId);
    if (stack) stack.increaseStackCount();
    else this.consumables.set(item.definitionId, item);
  }

  /** Takes over whole stacks as the back end lists them. */
  createConsumables(stacks: Items): void {
    for (const stack of ValueUtils.valToArray(stacks)) {
      const known = this.consumables.get(stack.definitionId);
      if (known) known.update(stack);
      else this.consumables.set(stack.definitionId, stack);
    }
  }

  /** Empties the stacks that a whole list of them doesn't name, for whoever still shows them. */
  dropOtherConsumables(stacks: readonly QVItemEntity[]): void {
    const held = new Set(stacks.map(({ definitionId }) => definitionId));
    for (const stack of this.consumables.filter(({ definitionId }) => !held.has(definitionId))) {
      stack.decreaseStackCount(stack.stackCount);
      this.removeConsumable(stack.definitionId);
    }
  }

  remove(items: Items): void {
    for (const item of ValueUtils.valToArray(items)) this.removeItem(item);
  }

  /** What the club uses stays. */
  removeItem(item: QVItemEntity): void {
    if (item.isConsumable()) this.removeConsumable(item.definitionId);
    else if (!item.isActiveClubItem()) this.removeClubItem(item);
  }

  removeClubItem(item: QVItemEntity): void {
    this.items.remove(item.id);
  }

  /** A stack goes once nothing is left of it. */
  removeConsumable(definitionId: number): void {
    if (this.consumables.get(definitionId)?.stackCount === 0) this.consumables.remove(definitionId);
  }

  /** Has the held record, which screens may show, take over a fresher one. Answers the record that counts now. */
  update(item: QVItemEntity): QVItemEntity {
    const known = this.findPerson(item);
    if (!known || known === item) return item;
    known.update(item);
    return known;
  }

  search(criteria: QVSearchCriteriaDTO): QVItemEntity[] {
    return (isForConsumables(criteria) ? this.consumables : this.items).search(criteria);
  }

  /** The same without whoever may have left the club. */
  searchConfirmed(criteria: QVSearchCriteriaDTO): QVItemEntity[] {
    return this.search(criteria).filter((item) => !this.isUnconfirmed(item));
  }

  /** Whether a console may have sold the item since the app last heard of it. */
  isUnconfirmed({ asOf }: QVItemEntity): boolean {
    return asOf === 0;
  }

  /** The kind under which the statistics count what a search is for. */
  mapCriteriaToClubType({ type, category }: QVSearchCriteriaDTO): ClubItemTypeEnum | undefined {
    if (type !== SearchType.CLUB_INFO) return clubTypes[type];
    return category === SearchCategory.KIT ? ClubItemTypeEnum.KITS : ClubItemTypeEnum.BADGES;
  }

  /** Whether everything that a search could find in the club is here. */
  hasAllItems(criteria: QVSearchCriteriaDTO): boolean {
    if (!criteria.cacheable) return false;
    if (isForConsumables(criteria)) return this.consumables.endOfList;
    const clubType = this.mapCriteriaToClubType(criteria);
    const stat = clubType === undefined ? undefined : this.clubStats.get(clubType);
    if (!stat) return false;
    const category = criteria.type === SearchType.CLUB_INFO ? criteria.category : SearchCategory.ANY;
    const kind = { type: criteria.type, category, subtypes: [] };
    const isHere = (item: QVItemEntity) => this.items.checkSearchTypes(item, kind) && !this.isUnconfirmed(item);
    return this.items.filter(isHere).length >= stat.count;
  }

  private findPerson(item: QVItemEntity): QVItemEntity | undefined {
    return item.isPlayer() || item.isManager() ? this.items.get(item.id) : undefined;
  }
}
