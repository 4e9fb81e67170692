/*
 * Shows one chemistry entry in short: badge and player icons, the points it has, and what is
 * missing for the next point. Both render and renderWithDiff choose a threshold band and a judge
 * for the icons, then hand over to renderEntry, which fills all the parts. The judge decides how
 * the icons look, from counts in the one case and from a change in the other. The entry itself is
 * read and not altered.
 */
import { QVSquadSlotChemistryPointsView } from '../../../cards/lists/chemistry/QVSquadSlotChemistryPointsView.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { KXImageView } from '../../../ui/controls/images/KXImageView.ts';
import type { QVSquadParameterChemistryVO } from '../../data/chemistry/QVSquadParameterChemistryVO.ts';
import { QVSquadSlotEntity } from '../../data/records/QVSquadSlotEntity.ts';
import './chemistryEntries.css';
import {
  createContributionIcon,
  createContributionIcons,
  describeIcons,
  judgeByChange,
  judgeByCounts,
  pickEntry,
  type ContributionJudge,
} from './contributionIcons.ts';
import { loadAsset } from './parameterBadge.ts';

/** A club, league or nation on its way to the next point. */
export class QVSquadChemistryCondensedEntryView extends KXView {
  private _badge!: KXImageView;
  private __threshold!: HTMLElement;
  private _currentPoints!: QVSquadSlotChemistryPointsView;
  private __progress!: HTMLElement;
  private _nextPoints!: QVSquadSlotChemistryPointsView;

  protected override _generate(): HTMLElement {
    this._badge = this._own(new KXImageView());
    this._badge.addClass('qv-squad-chemistry-condensed-entry--badge');
    this._currentPoints = this._own(new QVSquadSlotChemistryPointsView());
    this._currentPoints.addClass('current qv-squad-chemistry-condensed-entry--points');
    this._nextPoints = this._own(new QVSquadSlotChemistryPointsView());
    this._nextPoints.addClass('next qv-squad-chemistry-condensed-entry--points');
    return el(
      'div.qv-squad-chemistry-condensed-entry',
      el(
        'span.qv-squad-chemistry-condensed-entry-column',
        this._badge,
        (this.__threshold = el('span.qv-squad-chemistry-condensed-entry--threshold')),
      ),
      el('span.qv-squad-chemistry-condensed-entry-column', this._currentPoints),
      el(
        'span.qv-squad-chemistry-condensed-entry-column',
        (this.__progress = el('span.qv-squad-chemistry-condensed-entry--progress')),
        this._nextPoints,
      ),
    );
  }

  override init(): void {
    super.init();
    this._badge.init();
    this._currentPoints.init();
    this._nextPoints.init();
  }

  render(entry: QVSquadParameterChemistryVO): void {
    const { currentThresholdIndex: current, potentialThresholdIndex: potential } = entry;
    const counted = entry.getThresholdContributions(current);
    const judge = judgeByCounts(counted, entry.getThresholdPotentialContributions(potential));
    // The last argument is how many more would count potentially than count now: with 5 potential
    // and 3 actual contributions it is 2.
    this.renderEntry(entry, current, judge, entry.potentialContributions - entry.contributions);
  }

  /** Shows what a change makes of it; before or after, it may not be in the squad at all. */
  renderWithDiff(after?: QVSquadParameterChemistryVO, before?: QVSquadParameterChemistryVO): void {
    // One of the two sides may be absent, so the entry to draw is picked from whichever there is.
    const entry = pickEntry(after, before);
    const band = entry.potentialThresholdIndex;
    // Both sides are counted in the same band, that of the picked entry, as otherwise their
    // numbers could not be compared. A side that is absent counts as 0.
    const countIn = (one?: QVSquadParameterChemistryVO): number => one?.getThresholdContributions(band) ?? 0;
    this.renderEntry(entry, band, judgeByChange({ after: countIn(after), before: countIn(before) }));
  }

  private renderEntry(
    entry: QVSquadParameterChemistryVO,
    band: number,
    judge: ContributionJudge,
    outOfPositionCount = 0,
  ): void {
    loadAsset(this._badge, entry);
    // Replacing the children makes repeated rendering possible without icons piling up.
    this.__threshold.replaceChildren(...createContributionIcons(0, entry.getThresholdContributionCount(band), judge));
    // The description carries the same numbers as the icons: how many are in the band, then how
    // many it takes.
    const counts = [entry.getThresholdContributions(band), entry.getThresholdContributionCount(band)];
    describeIcons(this.__threshold, 'chemistry.players', counts, outOfPositionCount);
    this._currentPoints.render(entry.points);
    // At the maximum there is no further point, so both views show the same number.
    this._nextPoints.render(Math.min(entry.points + 1, QVSquadSlotEntity.SLOT_MAX_CHEMISTRY));
    this.renderProgress(entry);
  }

  /** An icon stands in the middle of the sentence. */
  private renderProgress(entry: QVSquadParameterChemistryVO): void {
    const { currentThresholdIndex: current } = entry;
    // This uses the current band whichever band the icons were drawn for. If the band takes 3 and
    // has 1, then 2 are missing.
    const missing = entry.getThresholdContributionCount(current) - entry.getThresholdContributions(current);
    const sentence = services.Localization.localize('chemistry.nextpoint', [missing]);
    // Only one value is passed to localize, and the "%2" left in the sentence marks the place of
    // the icon. Text without that mark goes wholly before the icon, and the default for the second
    // part keeps it from being undefined.
    const [before = '', after = ''] = sentence.replaceAll(/[\u2068\u2069]/g, '').split('%2'); // half an isolate would turn it round
    // Passed as strings, the two parts become text nodes, so nothing in a translation is read as
    // markup.
    this.__progress.replaceChildren(before, createContributionIcon(), after);
    // The icon has no words of its own, so the whole element gets a description with the same
    // number.
    describeIcons(this.__progress, 'chemistry.nextpoint.name', [missing]);
  }
}
