/*
 * Shows one dot whose look depends on a state class. `render` takes off both state classes before
 * it adds the new one, so a dot that goes from potential to obtained doesn't keep the old look.
 */
import { textEnum, type EnumValue } from '../../../core/base/enums.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';

const STATES = textEnum({
  NONE: '',
  POTENTIAL: 'state-potential',
  OBTAINED: 'state-obtained',
});
type STATES = EnumValue<typeof STATES>;

/** One of the points that a player's place in a squad can earn. */
export class QVSquadChemistryPointView extends KXView {
  static readonly STATES = STATES;

  protected override _generate(): HTMLElement {
    return el('i.qv-squad-chemistry-point-view');
  }

  reset(): void {
    this.removeClass(Object.values(STATES).join(' '));
  }

  render(state: STATES): void {
    this.reset();
    this.addClass(state);
  }
}
