import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import type { ItemId } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import { QVZDCCategoryDTO, ZDCCategoryType } from './QVZDCCategoryDTO.ts';
import type { QVZDCCompensationRewardDTO } from './QVZDCFactory.ts';
import type { QVZDCSetEntity } from './QVZDCSetEntity.ts';
import { getNearestSecond } from '../../core/utils/seconds.ts';

/** The user's challenges as the back end last told of them. */
export class QVZDCRepository extends KXObject {
  // The app's own categories. Those of the back end go by their ids.
  static readonly ALL_CATEGORY = 'All';
  static readonly FAVOURITE_CATEGORY = 'Favourite';

  /** The last second in which the cache is fresh; 0 to have everything be loaded anew. */
  private cacheExpiration = 0;
  private readonly categories = new KXHashTable<QVZDCCategoryDTO>();
  private readonly sets = new KXHashTable<QVZDCSetEntity>();
  private squadPlayerIds: ReadonlySet<ItemId> = new Set();
  private compensationRewards: readonly QVZDCCompensationRewardDTO[] = [];

  reset(): void {
    this.setCacheTimestamp(0);
    this.categories.clear();
    this.sets.clear();
    this.setSquadPlayerIds([]);
    this.setCompensationRewards([]);
  }

  setCacheTimestamp(seconds: number): void {
    this.cacheExpiration = seconds;
  }

  isCacheExpired(): boolean {
    return this.cacheExpiration < getNearestSecond();
  }

  /** Adds the app's own categories; `setZDCSets` fills them. */
  setCategories(categories: readonly QVZDCCategoryDTO[]): void {
    const { ALL_CATEGORY, FAVOURITE_CATEGORY } = QVZDCRepository;
    const { CUSTOM_ALL, CUSTOM_FAVOURITE } = ZDCCategoryType;
    const all = services.Localization.localize('zdc.categories.all');
    const favourites = services.Localization.localize('zdc.categories.favourites');
    this.categories.clear();
    for (const category of categories) this.categories.set(category.id, category);
    this.categories.set(ALL_CATEGORY, new QVZDCCategoryDTO(-2, -2, all, CUSTOM_ALL));
    this.categories.set(FAVOURITE_CATEGORY, new QVZDCCategoryDTO(-1, -1, favourites, CUSTOM_FAVOURITE));
  }

  /** A set of several categories comes several times, and is one here. */
  setZDCSets(sets: readonly QVZDCSetEntity[]): void {
    const listed = [...new Map(sets.map((set) => [set.id, set])).values()];
    this.sets.clear();
    for (const set of listed) this.sets.set(set.id, set);
    this.fillCategory(QVZDCRepository.ALL_CATEGORY, listed);
    this.fillCategory(
      QVZDCRepository.FAVOURITE_CATEGORY,
      listed.filter((set) => set.isAmongFavourites()),
    );
  }

  addFavouriteSet(id: number): void {
    const favourites = this.categories.get(QVZDCRepository.FAVOURITE_CATEGORY);
    if (favourites && !favourites.setIds.includes(id)) favourites.setIds = [...favourites.setIds, id];
  }

  removeFavouriteSet(id: number): void {
    const favourites = this.categories.get(QVZDCRepository.FAVOURITE_CATEGORY);
    if (favourites) favourites.setIds = favourites.setIds.filter((setId) => setId !== id);
  }

  /** In the order in which they are shown. One without a set to show has no tab, but for the favourites. */
  getCategories(): QVZDCCategoryDTO[] {
    const categories = this.categories.values();
    for (const category of categories) {
      category.displayable =
        category.isFavourite || category.setIds.some((id) => this.getSetById(id)?.isDisplayable() ?? false);
    }
    return categories.toSorted((one, other) => one.priority - other.priority);
  }

  getSets(): QVZDCSetEntity[] {
    return this.sets.values();
  }

  getSetById(id: number): QVZDCSetEntity | undefined {
    return this.sets.get(id);
  }

  setSquadPlayerIds(ids: readonly number[]): void {
    this.squadPlayerIds = new Set(ids);
  }

  isItemInSquad(id: ItemId): boolean {
    return this.squadPlayerIds.has(id);
  }

  setCompensationRewards(rewards: readonly QVZDCCompensationRewardDTO[]): void {
    this.compensationRewards = rewards;
  }

  getCompensationRewards(): readonly QVZDCCompensationRewardDTO[] {
    return this.compensationRewards;
  }

  private fillCategory(key: string, sets: readonly QVZDCSetEntity[]): void {
    const category = this.categories.get(key);
    if (category) category.setIds = sets.map(({ id }) => id);
  }
}
