/*
 * Ties each group of club items to the subtypes it holds and to the category that a search within
 * it starts from. One lookup goes from a category through its subtype to the group, the other from
 * a group straight to its starting category. Both give undefined where nothing matches.
 */
import type { ItemSubType } from '../../../items/enums/ItemSubType.ts';
import { subTypeOfCategory } from '../../../items/search/searchCategories.ts';
import { SearchCategory, SearchCategoryGroup } from '../../../items/search/searchEnums.ts';
import { clubSubTypes, cosmeticsSubTypes, stadiumSubTypes } from '../options/fixedOptions.ts';

interface Group {
  readonly subtypes: readonly ItemSubType[];
  /** What is searched for first. */
  readonly category: SearchCategory;
}

const groups: ReadonlyMap<SearchCategoryGroup, Group> = new Map([
  [SearchCategoryGroup.CLUB, { subtypes: clubSubTypes, category: SearchCategory.BADGE }],
  [SearchCategoryGroup.STRUCTURE, { subtypes: stadiumSubTypes, category: SearchCategory.STADIUM }],
  [SearchCategoryGroup.COSMETICS, { subtypes: cosmeticsSubTypes, category: SearchCategory.VANITY_TIFO_BASE }],
]);

/** The group under which a category of club items or cosmetics stands. */
export function findGroupOfCategory(category: SearchCategory): SearchCategoryGroup | undefined {
  const subtype = subTypeOfCategory[category];
  // Groups are tried in the order of the table, so a subtype listed twice would count for the
  // earlier one.
  return Array.from(groups).find(([, { subtypes }]) => subtypes.some((other) => other === subtype))?.[0];
}

export function getDefaultCategory(group: SearchCategoryGroup): SearchCategory | undefined {
  return groups.get(group)?.category;
}
