import type { Color } from '../../items/reference/QVItemRarityColorMapDTO.ts';
import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { toCss } from '../canvas/QVItemCanvasView.ts';
import './QVItemPlayerStateIndicatorView.css';

const State = textEnum({
  NONE: '',
  LOAN: 'loan',
  ACADEMY: 'academy-active',
  ACADEMY_TIMED: 'academy-timed-active',
  ACADEMY_GRADUATE: 'academy-graduate',
});
type State = EnumValue<typeof State>;

/** The tag on a player's card: the matches left of a loan, or how far an evolution has come. */
export class QVItemPlayerStateIndicatorView extends KXView {
  static readonly State = State;

  private __label!: HTMLElement;

  protected override _generate(): HTMLElement {
    this.__label = el('span');
    return el('div.qv-item-player-state-indicator-view', this.__label);
  }

  reset(): void {
    this.setState(State.NONE);
    this.__label.textContent = '';
    const { style } = this.getRootElement();
    style.backgroundColor = '';
    style.color = '';
  }

  setState(state: State): void {
    this.removeClass(Object.values(State).join(' '));
    this.addClass(state);
  }

  setLoan(matches: number): void {
    this.__label.textContent = String(matches);
    this.setState(State.LOAN);
  }

  setActiveInAcademy(): void {
    this.reset();
    this.setState(State.ACADEMY);
  }

  setActiveInTimedEvo(): void {
    this.reset();
    this.setState(State.ACADEMY_TIMED);
  }

  setAcademyGraduate(background: Color, foreground: Color): void {
    this.reset();
    this.setState(State.ACADEMY_GRADUATE);
    const { style } = this.getRootElement();
    style.backgroundColor = toCss(background);
    style.color = toCss(foreground);
  }
}
