/*
 * Shows a squad overview reduced to the players, with a summary banner of its own in place of the
 * usual one.
 */
import { QVSquadOverviewView } from '../overview/QVSquadOverviewView.ts';
import './QVTOTWSquadOverviewView.css';
import { QVTOTWSummaryBannerView } from './QVTOTWSummaryBannerView.ts';

/** A team of the week on its pitch. It has players and nothing else. */
export class QVTOTWSquadOverviewView extends QVSquadOverviewView {
  override renderConcepts = false;
  override renderManager = false;
  override renderRestrictions = false;

  override init(): void {
    this.addClass('totw-overview');
    this.renderChemistry = false;
    super.init();
  }

  override getSummaryPanel(): QVTOTWSummaryBannerView {
    // The cast holds because `_createSummaryPanel` below supplies this very type; change the two
    // together.
    return super.getSummaryPanel() as QVTOTWSummaryBannerView;
  }

  protected override _createSummaryPanel(): QVTOTWSummaryBannerView {
    return new QVTOTWSummaryBannerView();
  }
}
