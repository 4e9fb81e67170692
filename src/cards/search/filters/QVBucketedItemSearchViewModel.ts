/*
 * Keeps the open tab of a search form in step with the type, category and category group of its
 * criteria. Control runs both ways: loading criteria picks the tab from their type, while choosing
 * a tab or resetting writes the tab's type into the criteria. The category group is derived state,
 * so it is set anew wherever the tab or the category is replaced.
 */
import type { QVSearchCriteriaDTO } from '../../../items/search/QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchCategoryGroup, SearchType } from '../../../items/search/searchEnums.ts';
import { findGroupOfCategory } from './categoryGroups.ts';
import { QVItemSearchViewModel } from './QVItemSearchViewModel.ts';
import { SearchBucket } from './SearchBucket.ts';

/** What each tab begins with. */
const typeOfBucket: Readonly<Record<SearchBucket, SearchType>> = {
  [SearchBucket.PLAYER]: SearchType.PLAYER,
  [SearchBucket.STAFF]: SearchType.STAFF,
  [SearchBucket.CLUB]: SearchType.CLUB_INFO,
  [SearchBucket.CONSUMABLE]: SearchType.CONSUMABLES_TRAINING,
};

/** The view model of a search form with a tab for each kind of items. */
export class QVBucketedItemSearchViewModel extends QVItemSearchViewModel {
  searchBucket: SearchBucket = SearchBucket.PLAYER;
  private showCategoryTab = true;

  /** The tab stays, and begins anew. */
  override resetSearch(): void {
    super.resetSearch();
    this.updateSearchType();
    // Comes after updateSearchType, which for staff has just set the category that is mapped here.
    this.searchCategoryGroup = this.mapCategoryToCategoryGroup(this.searchCriteria.category);
  }

  override updateSearchCriteria(criteria: QVSearchCriteriaDTO): void {
    super.updateSearchCriteria(criteria);
    this.searchBucket = this.getBucketFromType(criteria.type);
    this.searchCategoryGroup = this.mapCategoryToCategoryGroup(criteria.category);
  }

  updateSearchType(): void {
    // The defaults get the type too, so that they describe the same tab as the criteria in use.
    for (const criteria of [this.searchCriteria, this.defaultSearchCriteria]) {
      criteria.type = typeOfBucket[this.searchBucket];
      if (this.searchBucket === SearchBucket.STAFF) criteria.category = SearchCategory.MANAGER;
    }
  }

  setSearchBucket(bucket: SearchBucket): void {
    // Compared before the new tab is stored; choosing the open tab again keeps its group.
    if (bucket !== this.searchBucket) {
      this.searchCategoryGroup = bucket === SearchBucket.CLUB ? SearchCategoryGroup.CLUB : SearchCategoryGroup.NONE;
    }
    this.searchBucket = bucket;
    this.updateSearchType();
  }

  mapCategoryToCategoryGroup(category: SearchCategory): SearchCategoryGroup {
    // A category that belongs to no group gives NONE.
    return findGroupOfCategory(category) ?? SearchCategoryGroup.NONE;
  }

  getCategoryTabVisible(): boolean {
    return this.showCategoryTab;
  }

  setCategoryTabVisible(visible: boolean): void {
    this.showCategoryTab = visible;
  }
}
