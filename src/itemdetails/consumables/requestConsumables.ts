import { MAX_ITEMS_REQUEST } from '../../core/constants/appConstants.ts';
import type { QVClubDAO } from '../../items/piles/QVClubDAO.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchType } from '../../items/search/searchEnums.ts';
import { services } from '../../registries.ts';

/** All that the club has. It asks the back end only after the user has been away. */
export function requestConsumables(): ReturnType<QVClubDAO['getConsumableItems']> {
  const criteria = new QVSearchCriteriaDTO();
  criteria.type = SearchType.CONSUMABLES_DEVELOPMENT;
  criteria.category = SearchCategory.ANY;
  criteria.count = MAX_ITEMS_REQUEST + 1;
  return services.Club.search(criteria);
}
