/*
 * Supplies the titles of the transfer list's four sections and the texts for a section without
 * items. The entries carry no section number, so their order has to follow TransferSection: sold
 * 0, unsold 1, available 2, active 3. An entry moved here would put its title above the wrong
 * items.
 */
import { services } from '../../registries.ts';
import { TradeListView, type SectionTexts } from '../lists/TradeListView.ts';

export class QVTransferListView extends TradeListView {
  protected override _getSectionTexts(): readonly SectionTexts[] {
    // Looked up when the texts are asked for, because the registry need not be filled yet when
    // this module loads.
    const { Localization } = services;
    return [
      {
        title: Localization.localize('tradepile.dock.categories.expired.sold'),
        emptyHeading: Localization.localize('tradepile.sold.empty.header'),
        emptyBody: Localization.localize('tradepile.sold.empty.body'),
      },
      {
        title: Localization.localize('tradepile.dock.categories.expired.notsold'),
        emptyHeading: Localization.localize('tradepile.unsold.empty.header'),
        emptyBody: Localization.localize('tradepile.unsold.empty.body'),
      },
      {
        title: Localization.localize('tradepile.dock.categories.available'),
        emptyHeading: Localization.localize('tradepile.availableitems.empty.header'),
        emptyBody: Localization.localize('tradepile.availableitems.empty.body'),
      },
      {
        title: Localization.localize('tradepile.dock.categories.current'),
        emptyHeading: Localization.localize('tradepile.availabletransfers.empty.header'),
        emptyBody: Localization.localize('tradepile.availabletransfers.empty.body'),
      },
    ];
  }
}
