import { QVProgressBarView } from '../../../cards/lists/tables/QVProgressBarView.ts';
import { UIFeedbackState } from '../../../core/constants/interfaceEnums.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';

/** The colours of a figure, by the percentage from which they count. */
const bands = [
  { from: 71, state: UIFeedbackState.HIGH, valueClass: 'positive' },
  { from: 51, state: UIFeedbackState.MEDIUM, valueClass: 'warning' },
  { from: 0, state: UIFeedbackState.LOW, valueClass: 'negative' },
] as const;

/** A figure of a player. It shows how good it is by a bar, by its own colour, or by both. */
export class QVProgressListItemView extends KXView {
  private __title!: HTMLElement;
  private __value!: HTMLElement;
  private _bar!: QVProgressBarView;

  protected override _generate(): HTMLElement {
    this._bar = this._own(new QVProgressBarView());
    this._bar.addClass('mini');
    return el(
      'li.qv-progress-list-item-view',
      (this.__title = el('span.title')),
      (this.__value = el('span.value')),
      this._bar,
    );
  }

  render(title: string, value: number): void {
    this.__title.textContent = title;
    this.__value.textContent = String(value);
  }

  setProgress(percent: number, showsBar = true, coloursValue = false): void {
    const progress = Math.min(Math.max(percent, 0), 100);
    const { state, valueClass } = bands.find(({ from }) => progress >= from)!;
    this._bar.setDisplay(showsBar);
    this._bar.setProgress(progress);
    this._bar.setFeedbackState(state);
    this.__value.className = coloursValue ? `value ${valueClass}` : 'value';
  }

  /** What follows belongs to a header. */
  toggleHeader(isHeader: boolean): void {
    this.toggleClass('is-header', isHeader);
  }
}
