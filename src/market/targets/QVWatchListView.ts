/*
 * Gives the general trade list what is particular to transfer targets: which of the four sections
 * are offered, and the title and empty texts of each. Both methods are hooks that override those
 * of TradeListView, and both depend on the numbering of WatchSection.
 */
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { services } from '../../registries.ts';
import { TradeListView, type SectionTexts } from '../lists/TradeListView.ts';
import { WatchSection } from './QVWatchSectionListViewModel.ts';

export class QVWatchListView extends TradeListView {
  /** Where the app offers no market, the list holds only what was won. */
  protected override _isOffered(section: number): boolean {
    // The switch works in reverse: when it is enabled, sections 0, 1 and 3 are not offered.
    // Section 2, WON, passes before the switch is even asked.
    const { PLATFORM_SPLIT_FOR_TRANSFER_MARKET } = QVServerSettingsRepository.KEY;
    return (
      section === WatchSection.WON || !services.Configuration.checkFeatureEnabled(PLATFORM_SPLIT_FOR_TRANSFER_MARKET)
    );
  }

  /**
   * An entry doesn't name its section, so the order must follow WatchSection: ACTIVE 0, WATCHED 1,
   * WON 2, EXPIRED 3.
   */
  protected override _getSectionTexts(): readonly SectionTexts[] {
    const { Localization } = services;
    return [
      {
        title: Localization.localize('watchlist.dock.categories.active'),
        emptyHeading: Localization.localize('watchlist.availabletransfers.empty.header'),
        emptyBody: Localization.localize('watchlist.availabletransfers.empty.body'),
      },
      {
        title: Localization.localize('watchlist.dock.categories.watched'),
        emptyHeading: Localization.localize('watchlist.watched.empty.header'),
        emptyBody: Localization.localize('watchlist.watched.empty.body'),
      },
      {
        title: Localization.localize('watchlist.dock.categories.won'),
        emptyHeading: Localization.localize('watchlist.won.empty.header'),
        emptyBody: Localization.localize('watchlist.won.empty.body'),
      },
      {
        title: Localization.localize('watchlist.dock.categories.expired'),
        emptyHeading: Localization.localize('watchlist.expired.empty.header'),
        emptyBody: Localization.localize('watchlist.expired.empty.body'),
      },
    ];
  }
}
