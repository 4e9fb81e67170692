/*
 * Shows the filters view as a popup, starting from the order and trade status given to the
 * constructor. It doesn't listen to the view's events itself.
 */
import type { SearchSortOrder, SearchUntradeables } from '../../../backend/wire/search.ts';
import { TelemetryManager } from '../../../core/telemetry/TelemetryManager.ts';
import { BasePopupViewController } from '../../../ui/popups/BasePopupViewController.ts';
import { QVOneClickZDCFiltersView } from './QVOneClickZDCFiltersView.ts';

/** The sheet with the filters. What comes of them is up to the screen that shows it. */
export class QVOneClickZDCFiltersViewController extends BasePopupViewController<QVOneClickZDCFiltersView> {
  constructor(
    private readonly sortDirection: SearchSortOrder,
    private readonly tradeStatus: SearchUntradeables,
  ) {
    super();
  }

  protected override _getViewInstanceFromData(): QVOneClickZDCFiltersView {
    return new QVOneClickZDCFiltersView();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    const { Sections, Categories } = TelemetryManager;
    TelemetryManager.trackEvent(Sections.ZDC, Categories.FILTER, 'One Click ZDC filters - Sheet opened');
    // Set on each appearance, from fields that never change. Choices that were not submitted are
    // therefore replaced by the initial values if the sheet appears again.
    this.getView().setSortDirection(this.sortDirection);
    this.getView().setTradeStatus(this.tradeStatus);
  }
}
