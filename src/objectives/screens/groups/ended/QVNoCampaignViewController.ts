/*
 * Wraps the view without a season as a screen with a navigation title. It loads nothing and
 * handles no input; its one task with the view is to pass it the localization service.
 */
import { services } from '../../../../registries.ts';
import { KXViewController } from '../../../../ui/base/KXViewController.ts';
import { QVNoCampaignView } from './QVNoCampaignView.ts';

/** Says that there is no season now. */
export class QVNoCampaignViewController extends KXViewController<QVNoCampaignView> {
  protected override _getViewInstanceFromData(): QVNoCampaignView {
    return new QVNoCampaignView({ localization: services.Localization });
  }

  protected override _getTelemetryId(): string {
    return 'Objectives - No Active Campaign';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.objectives');
  }
}
