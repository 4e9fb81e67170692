import { QVSquadSummaryBannerView } from '../../squads/overview/QVSquadSummaryBannerView.ts';
import { QVZDCSummaryProgressView } from './QVZDCSummaryProgressView.ts';

/** What a challenge's squad amounts to, and how far it is from what is asked for. */
export class QVZDCSquadSummaryBannerView extends QVSquadSummaryBannerView {
  private _reqProgress!: QVZDCSummaryProgressView;

  protected override _generate(): HTMLElement {
    const root = super._generate();
    this._reqProgress = this._own(new QVZDCSummaryProgressView());
    root.append(this._reqProgress.getRootElement());
    return root;
  }

  override init(): void {
    super.init();
    this._reqProgress.init();
  }

  setChallengeProgress(met: number, total: number): void {
    this._reqProgress.setProgress(met, total);
  }

  getRequirementsButton(): QVZDCSummaryProgressView {
    return this._reqProgress;
  }

  /** Their place is taken by the requirements. */
  override setChemistryEntries(): void {}
}
