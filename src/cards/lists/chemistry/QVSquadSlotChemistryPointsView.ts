import { textEnum, type EnumValue } from '../../../core/base/enums.ts';
import { localize } from '../../../core/texts/localize.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { QVSquadChemistryPointView } from './QVSquadChemistryPointView.ts';
import './QVSquadSlotChemistryPointsView.css';

const State = textEnum({
  NEGATIVE: 'negative',
  NEUTRAL: 'neutral',
  POSITIVE: 'positive',
});
type State = EnumValue<typeof State>;

/** The chemistry that a player has in a place of a squad: three dots, or a warning when it's the wrong place. */
export class QVSquadSlotChemistryPointsView extends KXView {
  static readonly State = State;

  private pointViews!: readonly QVSquadChemistryPointView[];

  protected override _generate(): HTMLElement {
    this.pointViews = [1, 2, 3].map(() => this._own(new QVSquadChemistryPointView()));
    return el(
      'div.qv-squad-slot-chemistry-points-view',
      el('div.qv-squad-slot-chemistry-points-view--container', ...this.pointViews),
    );
  }

  reset(): void {
    for (const view of this.pointViews) view.reset();
  }

  /** Gives it the form that belongs on a card. */
  isItemView(): void {
    this.addClass('item');
  }

  /** `potential` counts the points that a change of the squad would bring. */
  render(points: number, potential = 0, inPosition = true): void {
    const { OBTAINED, POTENTIAL, NONE } = QVSquadChemistryPointView.STATES;
    if (inPosition) {
      for (const [index, view] of this.pointViews.entries()) {
        view.render(index < points ? OBTAINED : index < potential ? POTENTIAL : NONE);
      }
    }
    this.toggleClass('attention', !inPosition);
    const root = this.getRootElement();
    root.role = 'img';
    root.ariaLabel = inPosition ? localize('card.chemistry', [points]) : localize('card.outOfPosition');
    this.setDisplay(true);
  }

  /** Whether a change that is looked at brings points or costs some. */
  setState(state: State): void {
    this.removeClass(Object.values(State).join(' '));
    this.addClass(state);
  }
}
