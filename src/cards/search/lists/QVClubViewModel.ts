import { KXConfigurationRepository } from '../../../backend/configuration/KXConfigurationRepository.ts';
import { SearchSortType } from '../../../backend/wire/search.ts';
import { getAppMain } from '../../../core/appMain.ts';
import type { ItemId, QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { QVSearchCriteriaDTO } from '../../../items/search/QVSearchCriteriaDTO.ts';
import { repositories } from '../../../registries.ts';
import { QVPaginatedItemListViewModel } from './QVPaginatedItemListViewModel.ts';

const { ITEMS_PER_PAGE, KEY_ITEMS_PER_PAGE } = KXConfigurationRepository;
const PAGE_SIZE_WITHOUT_SETTING = 20;

function getPageSize(): number {
  const sizes = getAppMain().getConfigRepository().getConfigObject(KEY_ITEMS_PER_PAGE);
  if (!sizes) return PAGE_SIZE_WITHOUT_SETTING;
  return Number(sizes[ITEMS_PER_PAGE.CLUB]) || QVPaginatedItemListViewModel.DEFAULT_PAGE_SIZE;
}

/** What a search of the club has found so far. */
export class QVClubViewModel extends QVPaginatedItemListViewModel {
  constructor(items?: QVItemEntity[]) {
    super(items, getPageSize());
  }

  /** Whether the back end may have more, and the list ends with the current page. */
  shouldRequestItems(): boolean {
    return !this.isFull && this.length <= this.numItemsPerPage * this.getCurrentPage();
  }

  /**
   * Takes over the next part of what a search finds; some of it may be there already, and is fresher now. The rest goes
   * behind the others: the back end orders equal items in its own way, and sorted anew, some would change to pages that the
   * user has left behind. The club's cache may find more than the back end has gone through: that has its turn later.
   */
  addFound(
    items: readonly QVItemEntity[],
    { sort, sortBy, offset, count }: QVSearchCriteriaDTO,
    isFull: boolean,
    isWanted: (item: QVItemEntity) => boolean = () => true,
  ): void {
    const { index } = this;
    this.sortByRecency = sortBy === SearchSortType.RECENCY;
    this.sort = sort;
    this.sortType = sortBy;
    const found = new Map(items.map((item) => [item.id, item]));
    const held = this.collection.map((item) => found.get(item.id) ?? item);
    const heldIds = new Set(held.map(({ id }) => id));
    const others = Array.from(found.values())
      .sort((one, other) => this.sortByType(one, other))
      .slice(0, isFull ? undefined : offset + count)
      .filter((item) => !heldIds.has(item.id) && isWanted(item));
    this.resetCollection([...held, ...others]);
    this.isFull = isFull;
    this.returnTo(index);
  }

  /** Whether a console may have sold someone in it since it was loaded. */
  isOutdated(): boolean {
    const club = repositories.Item.getClub();
    return this.values().some((item) => club.isUnconfirmed(item));
  }

  /** Loads it anew as far as the user has come, who stays at the same place. Without an answer the list stays as it was. */
  async renew(loadNext: (isFirst: boolean) => Promise<{ readonly success: boolean }>): Promise<boolean> {
    const [index, page, current] = [this.getIndex(), this.getCurrentPage(), this.current()];
    const [items, isFull] = [this.values(), this.isFull];
    this.resetCollection([]);
    let { success } = await loadNext(true);
    while (success && !this.canShowPage(page)) ({ success } = await loadNext(false));
    if (!success) {
      this.resetCollection(items);
      this.isFull = isFull;
    }
    this.stayAt(index, current);
    return success;
  }

  /** Takes out the stacks that have been used up. */
  removeEmptyConsumables(): void {
    const { index, isFull } = this;
    this.resetCollection(this.collection.filter(({ stackCount }) => stackCount > 0));
    this.isFull = isFull;
    this.returnTo(index);
  }

  removeItemsById(ids: readonly ItemId[]): void {
    const { index } = this;
    this.resetCollection(this.collection.filter(({ id }) => !ids.includes(id)));
    this.returnTo(index);
  }

  private returnTo(index: number): void {
    this.index = Math.min(index, this.getLastIndex());
  }
}
