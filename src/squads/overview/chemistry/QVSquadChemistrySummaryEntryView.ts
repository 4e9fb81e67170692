/*
 * Arranges the badge and points of the base class as one small row. The fallback text shares the
 * badge's container, so it can take the badge's place.
 */
import { el } from '../../../ui/base/el.ts';
import { QVSquadChemistryBaseEntryView } from './QVSquadChemistryBaseEntryView.ts';
import './chemistryEntries.css';

/** A club, league or nation in short. */
export class QVSquadChemistrySummaryEntryView extends QVSquadChemistryBaseEntryView {
  protected override _arrange(): HTMLElement {
    this._badge.addClass('qv-squad-chemistry-entry--badge');
    this._points.addClass('qv-squad-chemistry-entry-points');
    return el(
      'div.qv-squad-chemistry-entry',
      el('span.qv-squad-chemistry--badge-container', this._badge, this.__fallback),
      this._points,
    );
  }

  /** For a place that nothing has earned. */
  renderEmpty(): void {
    // Here the dashes replace the picture, so the badge has to be hidden as well.
    this.__fallback.textContent = '--';
    this._badge.setDisplay(false);
  }
}
