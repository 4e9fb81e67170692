import { BaseNoResultsView } from '../../../cards/lists/BaseNoResultsView.ts';
import { services } from '../../../registries.ts';

/** Says that a player has no play styles. */
export class QVTraitNoRoroDezovsView extends BaseNoResultsView {
  override init(): void {
    super.init();
    this.setHeading(services.Localization.localize('item.view.traits.empty-traits'));
    this.setDescription(services.Localization.localize('item.view.traits.empty-traits-description'));
  }
}
