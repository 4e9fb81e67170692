/*
 * Draws progress as the width of a fill, with an independent second fill behind its own setter.
 * Both setters clamp their value to 0 through 100 and touch the elements only when the clamped
 * value differs from the last one.
 */
import { UIFeedbackState } from '../../../core/constants/interfaceEnums.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import './QVProgressBarView.css';

const FULL = 100;

function clamp(value: number): number {
  return Math.min(Math.max(value, 0), FULL);
}

/** How far something has come, in percent, and with a second bar how far it was or could be. */
export class QVProgressBarView extends KXView {
  protected __fill!: HTMLElement;
  private __fillSecondary!: HTMLElement;
  protected __label!: HTMLElement;
  protected progress = 0;
  private secondaryProgress = 0;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-progress-bar',
      (this.__fillSecondary = el('div.qv-progress-bar--fill-secondary')),
      (this.__fill = el('div.qv-progress-bar--fill')),
      (this.__label = el('span.qv-progress-bar--label')),
    );
  }

  setProgress(value: number): void {
    const progress = clamp(value);
    // Progress starts at 0, so a first call with 0 ends here and adds no class. After 40, a call
    // with 0 does go through, and in-progress stays on.
    if (progress === this.progress) return;
    this.progress = progress;
    this.__fill.style.width = `${progress}%`;
    this.__label.style.setProperty('--progress', `${progress}%`);
    this.addClass('in-progress');
    // Toggled rather than added, so that falling from 100 to 40 takes the class off again.
    this.toggleClass('completed', progress === FULL);
  }

  setSecondaryProgress(value: number): void {
    const progress = clamp(value);
    if (progress === this.secondaryProgress) return;
    this.secondaryProgress = progress;
    this.__fillSecondary.style.width = `${progress}%`;
  }

  setProgressLabel(text: string): void {
    this.__label.textContent = text;
  }

  setFeedbackState(state: UIFeedbackState): void {
    const states = Object.values(UIFeedbackState);
    if (!states.includes(state)) return;
    // The enum's values serve as class names. Removing them all first leaves one state at a time.
    this.removeClass(states.join(' '));
    this.addClass(state);
  }
}
