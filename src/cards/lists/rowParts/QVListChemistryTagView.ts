import { textEnum, type EnumValue } from '../../../core/base/enums.ts';
import { services } from '../../../registries.ts';
import { QVListTagView } from './QVListTagView.ts';

const State = textEnum({
  NEGATIVE: 'negative',
  NEUTRAL: 'neutral',
  POSITIVE: 'positive',
});
type State = EnumValue<typeof State>;

/** Three points for each of eleven players. */
const HIGHEST_CHEMISTRY = 33;

/** The chemistry that a squad would have with the row's item. */
export class QVListChemistryTagView extends QVListTagView {
  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('qv-list-chemistry-tag-view');
    this.__labelContainer.dir = 'ltr'; // else the sign of the change would stand behind it in right-to-left pages
    return root;
  }

  setChemistryImpactString(chemistry: number, change: number): void {
    const sum = services.Localization.localize('common.fraction', [chemistry, HIGHEST_CHEMISTRY]);
    const sign = change > 0 ? '+' : '';
    this.setString(change === 0 ? sum : `${sum} ${sign}${change}`);
    this.setState(change === 0 ? State.NEUTRAL : change > 0 ? State.POSITIVE : State.NEGATIVE);
  }

  setState(state: State): void {
    this.removeClass(Object.values(State).join(' '));
    this.addClass(state);
  }
}
