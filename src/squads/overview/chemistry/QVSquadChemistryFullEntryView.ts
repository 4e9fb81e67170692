/*
 * Shows one chemistry entry with its icons split into three groups, one for each threshold. The
 * base class builds the badge and the points and then calls _arrange, which places them around the
 * groups. Both ways of rendering end in renderIcons, with a judge that goes by counts or by a
 * change.
 */
import { el } from '../../../ui/base/el.ts';
import type { QVSquadParameterChemistryVO } from '../../data/chemistry/QVSquadParameterChemistryVO.ts';
import './chemistryEntries.css';
import {
  createContributionIcons,
  describeIcons,
  judgeByChange,
  judgeByCounts,
  pickEntry,
  type ContributionJudge,
} from './contributionIcons.ts';
import { loadAsset } from './parameterBadge.ts';
import { QVSquadChemistryBaseEntryView } from './QVSquadChemistryBaseEntryView.ts';

/** A club, league or nation with all the steps that there are to its three points. */
export class QVSquadChemistryFullEntryView extends QVSquadChemistryBaseEntryView {
  private thresholds!: readonly HTMLElement[];

  protected override _arrange(): HTMLElement {
    // The base class has made the badge and the points by the time it calls this, so both can be
    // used here.
    this._badge.addClass('qv-squad-chemistry-full-entry--badge');
    this._points.addClass('qv-squad-chemistry-full-entry--points');
    const first = el('span.qv-squad-chemistry-full-entry--threshold');
    const [second, third] = [
      el('span.qv-squad-chemistry-full-entry--column'),
      el('span.qv-squad-chemistry-full-entry--column'),
    ];
    this.thresholds = [first, second, third];
    const badge = el('span.qv-squad-chemistry-full-entry--badge-container', this._badge);
    return el(
      'div.qv-squad-chemistry-full-entry',
      el('span.qv-squad-chemistry-full-entry--column', badge, first),
      second,
      third,
      this._points,
    );
  }

  override render(entry: QVSquadParameterChemistryVO): void {
    super.render(entry);
    const { contributions, potentialContributions: potential } = entry;
    this.renderIcons(entry, judgeByCounts(contributions, potential), potential);
  }

  /** Shows what a change makes of it; before or after, it may not be in the squad at all. */
  renderWithDiff(after?: QVSquadParameterChemistryVO, before?: QVSquadParameterChemistryVO): void {
    const entry = pickEntry(after, before);
    loadAsset(this._badge, entry);
    // Just the points of the picked entry are given, without the potential ones that render adds.
    this._points.render(entry.points);
    this.renderIcons(entry, judgeByChange({ after: after?.contributions ?? 0, before: before?.contributions ?? 0 }));
  }

  private renderIcons(
    { contributions, contributionThresholds }: QVSquadParameterChemistryVO,
    judge: ContributionJudge,
    potential = contributions,
  ): void {
    for (const [index, group] of this.thresholds.entries()) {
      // A group runs from the previous threshold to its own: thresholds 2, 4 and 7 give 0 to 2, 2
      // to 4 and 4 to 7. A group without a threshold ends where it starts and is empty.
      const [start = 0, end = start] = [contributionThresholds[index - 1], contributionThresholds[index]];
      group.replaceChildren(...createContributionIcons(start, end, judge));
      // With those thresholds, 3 contributions and 5 potential ones, the second group gets 4 - 3 =
      // 1 and the third 5 - 4 = 1. The first, already full, gets 2 - 3 = -1.
      const outOfPositionCount = Math.min(potential, end) - Math.max(contributions, start);
      // The described numbers run from zero and not from the group's start: in that example 2 of
      // 2, 3 of 4 and 3 of 7.
      describeIcons(group, 'chemistry.players', [Math.min(contributions, end), end], outOfPositionCount);
    }
  }
}
