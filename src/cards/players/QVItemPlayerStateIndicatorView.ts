/*
 * Shows one status at a time as a class on the root, with text, a clock or colours where the
 * status needs them. The setters for the clock and the evolution states start from a reset, so
 * that what an earlier status left is gone before the new one is put in.
 */
import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import type { Color } from '../../items/reference/QVItemRarityColorMapDTO.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { toCss } from '../canvas/QVItemCanvasView.ts';
import { QVClockIconView } from '../items/tokens/QVClockIconView.ts';
import './QVItemPlayerStateIndicatorView.css';

const State = textEnum({
  NONE: '',
  LOAN: 'loan',
  ACADEMY: 'academy-active',
  ACADEMY_TIMED: 'academy-timed-active',
  ACADEMY_GRADUATE: 'academy-graduate',
});
type State = EnumValue<typeof State>;

/**
 * Not one of the states, so setState leaves it alone and reset has to remove it separately.
 */
const CLOCK_CLASS = 'clock-icon';

/** The tag on a player's card: what is left of a loan, or how far an evolution has come. */
export class QVItemPlayerStateIndicatorView extends KXView {
  static readonly State = State;

  private clock: QVClockIconView | undefined;

  protected override _generate(): HTMLElement {
    return el('div.qv-item-player-state-indicator-view');
  }

  /**
   * Besides the classes it clears the text and the inline colours, which would otherwise outlast a
   * graduate's tag. The clock is released before its element is dropped.
   */
  reset(): void {
    this.setState(State.NONE);
    this.removeClass(CLOCK_CLASS);
    this.clock?.dealloc();
    this.clock = undefined;
    const root = this.getRootElement();
    root.textContent = '';
    root.style.backgroundColor = '';
    root.style.color = '';
  }

  /**
   * All state names are removed in one call before the new one is added, so two states never stand
   * together.
   */
  setState(state: State): void {
    this.removeClass(Object.values(State).join(' '));
    this.addClass(state);
  }

  setLoan(matches: number): void {
    const word = el('span', services.Localization.localize('cards.cardfront.loan'));
    // Both children are replaced at once: 5 matches show the localized word in its span, followed
    // by the plain text 5.
    this.getRootElement().replaceChildren(word, String(matches));
    this.setState(State.LOAN);
  }

  /** For an item that its owner has for a time; both in seconds since the epoch. */
  setClock(start: number, end: number): void {
    this.reset();
    this.clock = new QVClockIconView();
    this.clock.render(start, end);
    this.getRootElement().append(this.clock.getRootElement());
    this.addClass(CLOCK_CLASS);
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
    // These inline colours last until the next reset.
    const { style } = this.getRootElement();
    style.backgroundColor = toCss(background);
    style.color = toCss(foreground);
  }

  override dealloc(): void {
    this.clock?.dealloc();
    super.dealloc();
  }
}
