/*
 * Pairs a label with a bar view for each stat name and keeps these pairs for the life of the view.
 * `render` sets bars and names together, while `applyStatBars` can be called alone to change the
 * bars and leave the names.
 */
import { GK_STAT_NAMES, PLAYER_STAT_NAMES } from '../../../core/constants/appConstants.ts';
import { GrammaticalGender } from '../../../core/texts/grammar.ts';
import { DOMKit } from '../../../core/utils/DOMKit.ts';
import { el } from '../../../ui/base/el.ts';
import { QVItemStatBarsView } from '../../players/QVItemStatBarsView.ts';
import { ListDataView } from './ListDataView.ts';
import './QVRoroDezovListDataView.css';

interface Stat {
  readonly label: HTMLElement;
  readonly bars: QVItemStatBarsView;
}

/** What a chemistry style adds to each of the six ratings. */
export class QVRoroDezovListDataView extends ListDataView {
  private stats!: readonly Stat[];

  protected override _generate(): HTMLElement {
    this.stats = PLAYER_STAT_NAMES.map(() => ({
      label: el('span.statLabel'),
      bars: this._own(new QVItemStatBarsView()),
    }));
    return el('ul.list-data-playstyle.styleView', ...this.stats.map(({ label, bars }) => el('li', label, bars)));
  }

  render(bars: readonly number[], isGoalkeeper = false, gender: GrammaticalGender = GrammaticalGender.NEUTER): void {
    this.applyStatBars(bars);
    const names = isGoalkeeper ? GK_STAT_NAMES : PLAYER_STAT_NAMES;
    for (const [index, { label }] of this.stats.entries()) {
      label.textContent = this.localization.localize(names[index]!, [], { gender });
    }
  }

  /** Values beyond the sixth don't count. */
  applyStatBars(values: readonly number[]): void {
    // A shorter list leaves the remaining bars and their marks as they were; pass zeros to clear
    // them.
    for (const [index, value] of values.slice(0, this.stats.length).entries()) {
      const { label, bars } = this.stats[index]!;
      bars.setBarCount(value);
      // With [3, 0, 6] the first and third labels are marked and the second loses its mark.
      DOMKit.toggleClass(label, 'chemBoost', value > 0);
    }
  }
}
