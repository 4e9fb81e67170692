/*
 * Lets the user choose a range by two handles or two number fields and tells listeners the ends
 * when they change. Drags and typed numbers go through moveMin and moveMax at once, while ends set
 * by code wait in newMin and newMax until a shared delay is over. Both ways lead to setRange,
 * which lets the range inputs correct the values, keeps the result in latestSetMin and
 * latestSetMax, redraws, and then triggers the event. The limits and the step live in the inputs
 * themselves, so those have to be set before the ends.
 */
import { UIState } from '../../../core/constants/interfaceEnums.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { QVNumberInputControl } from '../../../ui/controls/numbers/QVNumberInputControl.ts';
import { QVControl } from '../../../ui/controls/QVControl.ts';
import './QVDoubleRangeControl.css';

/** What the control tells with `EventType.INPUT`. */
export interface RangeChange {
  readonly min: number;
  readonly max: number;
}

/** An end of the range that the code has set. */
interface NewEnd {
  readonly value: number;
  /**
   * Whether listeners are told, provided that the range really changes.
   */
  readonly isReported: boolean;
}

const DEFAULT_STEP = 1;
const DEFAULT_ABSOLUTE_MIN = 0;
const DEFAULT_ABSOLUTE_MAX = 100;
/** What the code sets waits that long, in ms, for what may replace it. */
const SET_VALUE_DEBOUNCE_MS = 100;

function createHandle(): HTMLInputElement {
  const handle = el('input', { type: 'range' });
  return Object.assign(handle, { min: DEFAULT_ABSOLUTE_MIN, max: DEFAULT_ABSOLUTE_MAX, step: DEFAULT_STEP });
}

/** Two handles on one track choose a range; the fields below show its ends and take typed ones. */
export class QVDoubleRangeControl extends QVControl {
  private __fill!: HTMLElement;
  private __min!: HTMLInputElement;
  private __max!: HTMLInputElement;
  private __minTitle!: HTMLElement;
  private __maxTitle!: HTMLElement;
  private _minInput!: QVNumberInputControl;
  private _maxInput!: QVNumberInputControl;
  /**
   * The ends as last applied, already within the limits and on a step. The move methods and the
   * check for changes compare with these, since a dragged handle has its new value before anything
   * here runs.
   */
  private latestSetMin = DEFAULT_ABSOLUTE_MIN;
  private latestSetMax = DEFAULT_ABSOLUTE_MAX;
  private newMin: NewEnd | undefined;
  private newMax: NewEnd | undefined;
  /**
   * One delay serves both ends, so that a minimum and a maximum set one after the other are
   * applied in a single step.
   */
  private readonly applyNewEndsLater = ValueUtils.debounce(() => this.applyNewEnds(), SET_VALUE_DEBOUNCE_MS);

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-double-range-control',
      el('div.range-slider', (this.__fill = el('div.range-fill'))),
      el('div.range-input', (this.__min = createHandle()), (this.__max = createHandle())),
      el(
        'div.text-input-container',
        el('div.titles', (this.__minTitle = el('span')), (this.__maxTitle = el('span'))),
        el(
          'div.inputs',
          (this._minInput = this._own(new QVNumberInputControl())),
          (this._maxInput = this._own(new QVNumberInputControl())),
        ),
      ),
    );
  }

  override init(): void {
    super.init();
    this._minInput.init();
    this._maxInput.init();
    // The browser has already moved the handle when this runs, perhaps past the other one; moveMin
    // then puts it back.
    this._addListener(EventType.INPUT, this.__min, () => this.moveMin(this.getMinValue(), true));
    this._addListener(EventType.INPUT, this.__max, () => this.moveMax(this.getMaxValue(), true));
    this._minInput.addTarget(this, () => this.moveMin(this._minInput.value, true), EventType.CHANGE);
    this._maxInput.addTarget(this, () => this.moveMax(this._maxInput.value, true), EventType.CHANGE);
    this.setInteractionState(true);
  }

  initWith(min: number, max: number, minTitle: string, maxTitle: string, step = DEFAULT_STEP): void {
    this.init();
    // The limits go first, because the handles cut any value to the limits they have at that
    // moment.
    for (const handle of [this.__min, this.__max]) Object.assign(handle, { min, max, step });
    this.setMinTitle(minTitle);
    this.setMaxTitle(maxTitle);
    this.setRange(min, max, false);
  }

  override dealloc(): void {
    // A range still waiting would otherwise be applied to a control that is torn down.
    this.applyNewEndsLater.cancel();
    super.dealloc();
  }

  getAbsoluteMin(): number {
    return Number(this.__min.min);
  }

  setAbsoluteMin(min: number): void {
    this.__min.min = this.__max.min = String(min);
    // Sets the range again, since a narrower limit may push an end: 45 to 99 with a new minimum of
    // 50 becomes 50 to 99. A wider limit leaves the ends where they are. Listeners aren't told.
    this.setRange(this.latestSetMin, this.latestSetMax, false);
  }

  getAbsoluteMax(): number {
    return Number(this.__max.max);
  }

  setAbsoluteMax(max: number): void {
    this.__min.max = this.__max.max = String(max);
    this.setRange(this.latestSetMin, this.latestSetMax, false);
  }

  getStep(): number {
    return Number(this.__min.step);
  }

  setStep(step: number): void {
    this.__min.step = this.__max.step = String(step);
  }

  /**
   * Reads the handle, so an end that still waits after setMinValue doesn't show here yet.
   */
  getMinValue(): number {
    return this.__min.valueAsNumber;
  }

  /**
   * Replaces a minimum that still waits, along with its wish to be reported: of 70 and then 60
   * within the delay, just 60 is applied.
   */
  setMinValue(value: number, isReported = false): void {
    this.newMin = { value, isReported };
    this.applyNewEndsLater();
  }

  getMaxValue(): number {
    return this.__max.valueAsNumber;
  }

  setMaxValue(value: number, isReported = false): void {
    this.newMax = { value, isReported };
    this.applyNewEndsLater();
  }

  setMinTitle(text: string): void {
    // The same text names the handle and the field too, for screen readers.
    this.__minTitle.textContent = text;
    this.__min.ariaLabel = text;
    this._minInput.getRootElement().ariaLabel = text;
  }

  setMaxTitle(text: string): void {
    this.__maxTitle.textContent = text;
    this.__max.ariaLabel = text;
    this._maxInput.getRootElement().ariaLabel = text;
  }

  /** Opens the range to its limits. */
  reset(): void {
    // Both ends wait together, so listeners hear of a reset once at most.
    this.setMinValue(this.getAbsoluteMin(), true);
    this.setMaxValue(this.getAbsoluteMax(), true);
  }

  /** The handles and fields follow the finger by themselves. */
  override setInteractionState(on: boolean): void {
    this._setInteractionStateFlag(on);
    this._minInput.setInteractionState(on);
    this._maxInput.setInteractionState(on);
    this.__min.disabled = this.__max.disabled = !on;
    this.toggleClass(UIState.DISABLED, !on);
  }

  /** Ends that were set together are set together: one could not pass the other where it stands now. */
  private applyNewEnds(): void {
    const { newMin, newMax } = this;
    // Cleared before anything is applied, because a listener told by setRange may set new ends,
    // and those must not be lost.
    this.newMin = this.newMax = undefined;
    // One end that is to be reported is enough, as the event carries both.
    const isReported = newMin?.isReported || newMax?.isReported || false;
    // If the two cross, the maximum wins: 80 and 60 give 60 to 60.
    if (newMin && newMax) this.setRange(Math.min(newMin.value, newMax.value), newMax.value, isReported);
    else if (newMin) this.moveMin(newMin.value, isReported);
    else if (newMax) this.moveMax(newMax.value, isReported);
  }

  private moveMin(value: number, isReported: boolean): void {
    // Stops at the other end: 70 with a maximum of 60 gives 60.
    this.setRange(Math.min(value, this.latestSetMax), this.latestSetMax, isReported);
  }

  private moveMax(value: number, isReported: boolean): void {
    this.setRange(this.latestSetMin, Math.max(value, this.latestSetMin), isReported);
  }

  /**
   * Expects the ends in order, as its callers see to that; it doesn't compare them itself.
   */
  private setRange(newMin: number, newMax: number, isReported: boolean): void {
    this.__min.valueAsNumber = newMin;
    this.__max.valueAsNumber = newMax;
    const [min, max] = [this.getMinValue(), this.getMaxValue()]; // within the limits, on a step
    // Compares the corrected values, so a number beyond the limits that ends up where the handle
    // already was isn't told.
    const hasChanged = min !== this.latestSetMin || max !== this.latestSetMax;
    this.latestSetMin = min;
    this.latestSetMax = max;
    // Needed without a change too, as a field may still hold typed text that was turned down.
    this.showRange();
    const change: RangeChange = { min, max };
    if (hasChanged && isReported) this._triggerActions(EventType.INPUT, change);
  }

  private showRange(): void {
    const [first, last] = [this.getAbsoluteMin(), this.getAbsoluteMax()];
    const [min, max] = [this.latestSetMin, this.latestSetMax];
    // Each field is limited by the other end, and gets its new limits before its value.
    this._minInput.setMinValue(first);
    this._minInput.setMaxValue(max);
    this._minInput.value = min;
    this._maxInput.setMinValue(min);
    this._maxInput.setMaxValue(last);
    this._maxInput.value = max;

    this.__min.style.zIndex = min === last ? '1' : ''; // the other one, which lies on it, could go nowhere from there
    if (first >= last) console.error(`Absolute max ${last} and min, ${first} values are not valid.`);
    // Percent of the track for one unit. Limits that leave no span give 1 instead of a division by
    // zero.
    const scale = first < last ? 100 / (last - first) : 1;
    // Measured from the start and the end of the line, so it turns round with the page's
    // direction. Within 45 to 99, a range of 72 to 99 leaves 50% free at the start and 0% at the
    // end.
    this.__fill.style.insetInline = `${(min - first) * scale}% ${100 - (max - first) * scale}%`;
  }
}
