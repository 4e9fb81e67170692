import type { QVItemEntity } from '../records/QVItemEntity.ts';
import { ExpiringTable } from '../reference/ExpiringTable.ts';
import { subTypeOfCategory } from './searchCategories.ts';
import type { QVSearchCriteriaDTO } from './QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchType } from './searchEnums.ts';
import { searchConditions } from './searchConditions.ts';

type WantedKind = Pick<QVSearchCriteriaDTO, 'type' | 'category' | 'subtypes'>;

const LIFETIME = 300;
const UNKNOWN = -1;

/** A list of the user's items, or as much of it as the app has seen, by the key that its owner chooses. */
export class QVItemRepository extends ExpiringTable<QVItemEntity> {
  /** Whether these are all items of the list. */
  endOfList = false;
  /** How many items the list has in all, when the back end has said so; else -1. */
  total = UNKNOWN;

  constructor() {
    super(LIFETIME);
  }

  isCountSet(): boolean {
    return this.total > UNKNOWN;
  }

  resetCount(): void {
    this.total = UNKNOWN;
  }

  override set(key: string | number, item: QVItemEntity): QVItemEntity | undefined {
    const replaced = super.set(key, item);
    this.adjustCount(replaced === undefined);
    return replaced;
  }

  override remove(key: string | number): QVItemEntity | undefined {
    const removed = super.remove(key);
    this.adjustCount(removed !== undefined);
    return removed;
  }

  override reset(): void {
    super.reset();
    this.resetCount();
    this.endOfList = false;
  }

  /** Puts a list in the place of what is here. */
  replaceItems(items: readonly QVItemEntity[]): void {
    this.clear();
    for (const item of items) this.set(item.id, item);
  }

  /** All items that fit, whatever page the criteria name. */
  search(criteria: QVSearchCriteriaDTO): QVItemEntity[] {
    const conditions = [...searchConditions(criteria)];
    return this.filter((item) => this.checkSearchTypes(item, criteria) && conditions.every((fits) => fits(item)));
  }

  /** Whether the item is of the kind that is asked for. */
  checkSearchTypes(item: QVItemEntity, { type, category, subtypes }: WantedKind): boolean {
    switch (type) {
      case SearchType.BALL:
        return item.isBall();
      case SearchType.CLUB_INFO:
        return (
          (item.isBadge() && category !== SearchCategory.KIT) || (item.isKit() && category !== SearchCategory.BADGE)
        );
      case SearchType.CONSUMABLES_DEVELOPMENT:
      case SearchType.CONSUMABLES_TRAINING:
        return item.isConsumable();
      case SearchType.PLAYER:
        return item.isPlayer();
      case SearchType.STADIUM:
        return item.isStadium();
      case SearchType.STAFF:
        return item.isManager();
      case SearchType.VANITY:
        if (category === SearchCategory.ANY) return item.isVanityItem();
        if (category === SearchCategory.VANITY) return subtypes.some((subtype) => subtype === item.subtype);
        return this.checkVanitySearchCategory(item, category);
      default:
        return true;
    }
  }

  checkVanitySearchCategory(item: QVItemEntity, category: SearchCategory): boolean {
    return item.isVanityItem() && item.subtype === subTypeOfCategory[category];
  }

  /** A list of which only a part is here has another length once it changes. */
  private adjustCount(hasChanged: boolean): void {
    if (!this.isCountSet()) return;
    if (this.endOfList) this.total = this.length;
    else if (hasChanged) this.resetCount();
  }
}
