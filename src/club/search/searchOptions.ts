/*
 * Translates between the controls of the club's search forms and the criteria that a search is
 * sent with. For the order, one function reads criteria into a drop-down option and another writes
 * a chosen option back into them. The switches go through an asynchronous function, because
 * leaving out the squad may take a request first. The criteria are changed in place, so whoever
 * shares the object sees the change at once.
 */
import type { QVItemSearchViewModel } from '../../cards/search/filters/QVItemSearchViewModel.ts';
import { SearchSortID } from '../../cards/search/options/optionEnums.ts';
import { SearchSortOrder, SearchSortType, SearchUntradeables } from '../../backend/wire/search.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UISortOptionType } from '../../core/constants/interfaceEnums.ts';
import type { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import type { DropDownChange } from '../../ui/controls/dropdowns/QVDropDownControl.ts';
import type { ToggleChange } from '../../ui/controls/toggles/QVToggleControlGroupView.ts';

// What the switches and the sort order of the club's search forms do to a search.

const { EXCLUDE_LIMITED_USE, EXCLUDE_SQUAD, UNTRADEABLE } = UISortOptionType;
const { RATING_ASC, RATING_DESC, RECENCY_DESC, VALUE_ASC, VALUE_DESC } = SearchSortID;

const sortTypes: Readonly<Record<SearchSortID, SearchSortType>> = {
  [VALUE_DESC]: SearchSortType.VALUE,
  [VALUE_ASC]: SearchSortType.VALUE,
  [RATING_DESC]: SearchSortType.RATING,
  [RATING_ASC]: SearchSortType.RATING,
  [RECENCY_DESC]: SearchSortType.RECENCY,
};

/** The option that stands for the order of a search. */
export function findSortOption({ sort, sortBy }: QVSearchCriteriaDTO): SearchSortID {
  const isDescending = sort === SearchSortOrder.DESCENDING;
  // There is one option for recency, so the direction is ignored here: ascending by recency also
  // gives RECENCY_DESC.
  if (sortBy === SearchSortType.RECENCY) return RECENCY_DESC;
  if (sortBy === SearchSortType.RATING) return isDescending ? RATING_DESC : RATING_ASC;
  // Whatever is sorted neither by recency nor by rating is taken as sorted by value.
  return isDescending ? VALUE_DESC : VALUE_ASC;
}

export function applySortOption(
  criteria: QVSearchCriteriaDTO,
  { id, value }: Pick<DropDownChange, 'id' | 'value'>,
): void {
  // The option carries the direction as its value, while its id gives the type: RATING_ASC leads
  // to RATING through the table above.
  criteria.sort = value as SearchSortOrder;
  criteria.sortBy = sortTypes[id as SearchSortID];
}

/** To leave out the squad, the app has to know it first. */
export async function applySearchOption(model: QVItemSearchViewModel, { id, checked }: ToggleChange): Promise<void> {
  const { searchCriteria } = model;
  if (id === UNTRADEABLE) searchCriteria.untradeables = checked ? SearchUntradeables.ONLY : SearchUntradeables.DEFAULT;
  if (id === EXCLUDE_LIMITED_USE) searchCriteria.excludeLimitedUse = checked;
  // The other switches have taken effect by now without any waiting.
  if (id !== EXCLUDE_SQUAD) return;
  const squad = checked ? await resultOf(model.requestActiveSquadDefIds()) : undefined;
  // Unchecking the switch or a request without a squad both give an empty list, so nobody is left
  // out.
  searchCriteria.excludeDefIds = [...(squad?.data?.defIds ?? [])];
}
