/*
 * Sets up a sheet of sort orders with sortBy as the current one and ascending as the usual one;
 * how it is shown and answered is left to the base class.
 */
import { SearchSortOrder } from '../../backend/wire/search.ts';
import { factories, services } from '../../registries.ts';
import { OrderSheetViewController } from '../../ui/popups/OrderSheetViewController.ts';

/** A sheet for the order of the evolutions. */
export class QVAcademyFiltersViewController extends OrderSheetViewController<SearchSortOrder> {
  constructor(sortBy: SearchSortOrder) {
    super({
      label: services.Localization.localize('objectives.filters.orderby'),
      options: factories.DataProvider.getAcademyGroupSortDP(),
      current: sortBy,
      usual: SearchSortOrder.ASCENDING,
    });
  }
}
