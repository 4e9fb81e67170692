/*
 * A toggle button with a label, a progress bar and a count such as "3 of 4", in the wording of the
 * localization. init fills in the label and an empty state, and setProgress then updates bar and
 * count together, so they can't disagree.
 */
import { QVProgressBarView } from '../../cards/lists/tables/QVProgressBarView.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { QVToggleButtonControl } from '../../ui/controls/QVToggleButtonControl.ts';
import './QVZDCSummaryProgressView.css';

const PERCENT = 100;

/** How much of what a challenge asks for its squad has. It stays down while the requirements are shown. */
export class QVZDCSummaryProgressView extends QVToggleButtonControl {
  private __label!: HTMLElement;
  private _progress!: QVProgressBarView;
  private __count!: HTMLElement;

  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('interactive', 'qv-squad-summary-info--start', 'qv-squad-summary-info');
    this._progress = this._own(new QVProgressBarView());
    this._progress.addClass('rounded');
    this.__count = el('span.qv-squad-summary-value--action.qv-squad-summary-value');
    this.__label = el('span.qv-squad-summary-label--top.qv-squad-summary-label');
    root.append(this.__label, el('div.progress-bar-container.k-progress', this._progress, this.__count));
    return root;
  }

  override init(): void {
    super.init();
    // The label is written by the setText below, which puts the text into its own span and so
    // leaves the bar and the count in place.
    this.setAllText(services.Localization.localize('zdc.requirements.challenge.condensed'));
    this.setProgress(0, 0);
  }

  setProgress(met: number, total: number): void {
    this.__count.textContent = services.Localization.localize('zdc.requirements.fraction', [met, total]);
    // The bar takes a percentage: 3 of 4 gives 75. A total of 0, as set by init, would make 0 / 0
    // and thus NaN, so it counts as 0.
    this._progress.setProgress(total > 0 ? (met / total) * PERCENT : 0);
  }

  override setText(text: string): void {
    this.__label.textContent = text;
  }
}
