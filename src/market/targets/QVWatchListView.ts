import { services } from '../../registries.ts';
import { TradeListView, type SectionTexts } from '../lists/TradeListView.ts';

export class QVWatchListView extends TradeListView {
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
