/*
 * Shows a challenge's score as text and as a two-part bar, under a title that leads to the
 * requirements. `setProgressBar` turns the points into percentages for the bar and into a
 * completion state, which sets both the style class and the bar's feedback colour state. The state
 * is worked out from the sum of submitted and selected points, so it shows how things would stand
 * after handing in.
 */
import { QVProgressBarView } from '../../../cards/lists/tables/QVProgressBarView.ts';
import { textEnum, type EnumValue } from '../../../core/base/enums.ts';
import { UIFeedbackState } from '../../../core/constants/interfaceEnums.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import type { PressEvent } from '../../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import './QVOneClickZDCHeaderView.css';

/** How the score stands to what is asked for, as a style class. */
const CompletionState = textEnum({
  IN_PROGRESS: '',
  COMPLETE: 'is-complete',
  OVER_WARNING: 'is-over-warning',
  OVER_DANGER: 'is-over-danger',
});
type CompletionState = EnumValue<typeof CompletionState>;

const { IN_PROGRESS, COMPLETE, OVER_WARNING, OVER_DANGER } = CompletionState;
/**
 * `IN_PROGRESS` is left out because its name is empty and there is no class to remove.
 */
const COMPLETION_CLASSES = [COMPLETE, OVER_WARNING, OVER_DANGER];
// In percent: whole numbers make the limits exact.
const COMPLETE_MAX = 110;
/**
 * Still part of the warning range, just as `COMPLETE_MAX` is still part of the complete one.
 */
const OVER_WARNING_MAX = 120;
const FULL = 100;

/**
 * The `Record` type makes the compiler ask for an entry here whenever a state is added.
 */
const feedbackStates: Readonly<Record<CompletionState, UIFeedbackState>> = {
  [IN_PROGRESS]: UIFeedbackState.NONE,
  [COMPLETE]: UIFeedbackState.HIGH,
  [OVER_WARNING]: UIFeedbackState.MEDIUM,
  [OVER_DANGER]: UIFeedbackState.LOW,
};

/**
 * The checks run from low to high, so each one can rely on those before it. With 100 required, 99
 * is in progress, 100 to 110 complete, 111 to 120 a warning and 121 a danger. A requirement of 0
 * or less counts as in progress whatever the total.
 */
function findCompletionState(total: number, required: number): CompletionState {
  if (required <= 0 || total < required) return IN_PROGRESS;
  if (total * FULL <= required * COMPLETE_MAX) return COMPLETE;
  return total * FULL <= required * OVER_WARNING_MAX ? OVER_WARNING : OVER_DANGER;
}

/** A challenge's score: what has been handed in, and what the selected players would add. It leads to the requirements. */
export class QVOneClickZDCHeaderView extends KXTargetActionView {
  static readonly CompletionState = CompletionState;
  static readonly Event = textEnum({ REQUIREMENTS_TAP: 'QVOneClickZDCHeaderView.Event.REQUIREMENTS_TAP' });

  private __requirements!: HTMLElement;
  private __title!: HTMLElement;
  private __score!: HTMLElement;
  private _progressBar!: QVProgressBarView;

  protected override _generate(): HTMLElement {
    this._progressBar = this._own(new QVProgressBarView());
    this._progressBar.addClass('rounded');
    return el(
      'div.qv-one-click-zdc-header-view',
      (this.__requirements = el(
        'div.qv-one-click-zdc-header-view--requirements',
        (this.__title = el('span.qv-one-click-zdc-header-view--title')),
        el('i.qv-one-click-zdc-header-view--chevron'),
      )),
      el(
        'div.qv-one-click-zdc-header-view--progress.k-progress',
        this._progressBar,
        (this.__score = el('span.qv-one-click-zdc-header-view--score', { role: 'status' })),
        el('i.qv-one-click-zdc-header-view--score-icon'),
      ),
    );
  }

  override init(): void {
    super.init();
    this._progressBar.init();
    this._actAsButton(this.__requirements);
    this.setInteractionState(true);
  }

  setRequirementsSummary(text: string): void {
    this.__title.textContent = text;
  }

  /** Without the requirements there is nothing to tap either. */
  setRequirementsDisplay(show: boolean): void {
    // The class and the interaction state change together, so the view takes no taps while it
    // shows only the progress.
    this.toggleClass('is-progress-only', !show);
    this.setInteractionState(show);
  }

  /**
   * The second bar gets the total, not just the selected part: 40 submitted and 50 selected of 100
   * give 40% and 90%. Values above 100% are passed on as they are.
   */
  setProgressBar(submitted: number, selected: number, required: number): void {
    const { Localization } = services;
    const total = submitted + selected;
    // With nothing required the share is 0, which avoids a division by zero.
    const toPercent = (score: number): number => (required > 0 ? (score / required) * FULL : 0);
    this._progressBar.setProgress(toPercent(submitted));
    this._progressBar.setSecondaryProgress(toPercent(total));
    const numbers = [total, required].map((score) => Localization.localizeNumber(score));
    // The element has the `status` role, so screen readers can announce the new score without a
    // change of focus.
    this.__score.textContent = Localization.localize('zdc.requirements.fraction', numbers);
    const state = findCompletionState(total, required);
    // Earlier calls may have left any of the three classes. They go first, so that at most one is
    // set afterwards.
    this.removeClass(COMPLETION_CLASSES.join(' '));
    if (state) this.addClass(state);
    this._progressBar.setFeedbackState(feedbackStates[state]);
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    // The tap is detected for the view even when interaction is off, so the state is checked
    // before anyone is told.
    if (this.isInteractionEnabled()) this._triggerActions(QVOneClickZDCHeaderView.Event.REQUIREMENTS_TAP);
  }
}
