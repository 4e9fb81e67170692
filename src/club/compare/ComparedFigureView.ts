import { QVProgressBarView } from '../../cards/lists/tables/QVProgressBarView.ts';
import { BLANK_STR } from '../../core/constants/appConstants.ts';
import { TextUtils } from '../../core/utils/TextUtils.ts';
import { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';

const HIGHEST_ATTRIBUTE = 100;
const INCREASE = 'statIncrease';
const DECREASE = 'statDecrease';
/** How much of its bar a loss fills at least, in percent: it needs room for the number. */
const LEAST_LOSS = 35;

export interface FigurePair {
  /** Nothing where there is no item, or none that has the figure. */
  readonly value: number | undefined;
  readonly otherValue: number | undefined;
  /** Whether it says anything that one is higher than the other. */
  readonly isComparable: boolean;
  /** Whether it is the squad's chemistry, which the second item changes. */
  readonly isChemistry?: boolean;
}

/** One side of the row. */
interface Side {
  readonly bar: QVProgressBarView;
  readonly number: HTMLElement;
}

/** A figure of two items: the bars grow from the middle of the row to both sides. */
export class ComparedFigureView extends KXView {
  private own!: Side;
  private other!: Side;
  private __label!: HTMLElement;

  protected override _generate(): HTMLElement {
    this.own = this.createSide('stats-progress-bar reverse');
    this.other = this.createSide('stats-progress-bar');
    return el(
      'li.compared-figure',
      this.own.number,
      this.own.bar,
      (this.__label = el('span.label')),
      this.other.bar,
      this.other.number,
    );
  }

  setLabel(text: string): void {
    this.__label.textContent = text;
  }

  render({ value, otherValue, isComparable, isChemistry = false }: FigurePair): void {
    const most = isChemistry ? QVSquadEntity.TOTAL_MAX_CHEM : HIGHEST_ATTRIBUTE;
    const change = isComparable && value !== undefined && otherValue !== undefined ? otherValue - value : 0;
    // Of two attributes the higher one is marked, but chemistry is the same squad's before and after.
    const isOwnHigher = change < 0 && !isChemistry;
    this.renderSide(this.own, value, most, isOwnHigher ? -change : 0);
    this.renderSide(this.other, otherValue, most, isOwnHigher ? 0 : change);
  }

  private createSide(classes: string): Side {
    const bar = this._own(new QVProgressBarView());
    bar.addClass(classes);
    return { bar, number: el('span.value') };
  }

  private renderSide({ bar, number }: Side, value: number | undefined, most: number, change: number): void {
    const share = Math.round(((value ?? 0) / most) * 100);
    number.textContent = value === undefined ? BLANK_STR : String(value);
    bar.setProgress(change < 0 ? Math.max(LEAST_LOSS, share) : share);
    bar.setProgressLabel(change === 0 ? '' : TextUtils.addSignToNum(change));
    for (const element of [number, bar.getRootElement()]) {
      element.classList.toggle(INCREASE, change > 0);
      element.classList.toggle(DECREASE, change < 0);
    }
  }
}
