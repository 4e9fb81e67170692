/*
 * Sets up an order sheet with the sort options of the sets, the given order as the current one and
 * `NONE` as the usual one; the rest, `onExit` included, comes from the base class.
 */
import { factories, services } from '../../registries.ts';
import { OrderSheetViewController } from '../../ui/popups/OrderSheetViewController.ts';
import { ZDCSortOption } from './QVZDCSetsViewModel.ts';

/** A sheet for the order of the sets. */
export class QVZDCFiltersViewController extends OrderSheetViewController<ZDCSortOption> {
  constructor(sortBy: ZDCSortOption) {
    super({
      label: services.Localization.localize('common.filters.orderby'),
      options: factories.DataProvider.getZDCSortDP(),
      current: sortBy,
      usual: ZDCSortOption.NONE,
    });
  }
}
