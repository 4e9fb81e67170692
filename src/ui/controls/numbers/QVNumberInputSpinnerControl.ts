/*
 * Puts a number field between two buttons and turns touches into steps. A press starts a timer: if
 * the finger rests, `begin` makes steps that arm one another until `end`; if it lifts sooner, the
 * tap makes a single step. The number itself lives in the field, so each step reads it there and
 * writes it back within the limits. Steps are announced at once but reported after a pause,
 * whereas a typed value is reported immediately. Setting a value from code reports nothing.
 */
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { services } from '../../../registries.ts';
import { announce } from '../../base/announce.ts';
import { el } from '../../base/el.ts';
import { EventType } from '../../base/EventType.ts';
import type { KXTargetActionView } from '../../base/KXTargetActionView.ts';
import { icon } from '../../style/icon.ts';
import { QVControl } from '../QVControl.ts';
import { QVStandardButtonControl } from '../QVStandardButtonControl.ts';
import { QVNumberInputControl } from './QVNumberInputControl.ts';
import './QVNumberInputSpinnerControl.css';

/** How long after the last release the new value is reported, in ms. */
const REPORT_DELAY = 500;
/** A held button makes so many slow steps before it speeds up. */
const SLOW_STEPS = 4;

/**
 * A number between a minus and a plus button. A tap makes a step, a finger that rests makes more of them, and one that scrolls
 * none. What comes of it is reported once.
 */
export class QVNumberInputSpinnerControl extends QVControl {
  protected _decrementButton!: QVStandardButtonControl;
  protected _input!: QVNumberInputControl;
  protected _incrementButton!: QVStandardButtonControl;
  protected readonly startInterval = 250;
  protected readonly speedInterval = 50;
  /**
   * Steps made in the present hold; it decides how soon the next one comes.
   */
  private duration = 0;
  /**
   * Zero while no repetition runs. Anything else also bars the steps of the other button.
   */
  private increaseTimeout = 0;
  private decreaseTimeout = 0;
  private restTimeout = 0;
  /** The button on which a finger has rested: it has made its steps when the finger lifts. */
  private rested: KXTargetActionView | undefined;
  private readonly reportLater = ValueUtils.debounce(
    (value: number) => this._triggerActions(EventType.CHANGE, { value }),
    REPORT_DELAY,
  );

  protected override _generate(): HTMLElement {
    this._decrementButton = this._own(new QVStandardButtonControl());
    this._decrementButton.addClass('decrement-value text');
    this._decrementButton.getRootElement().append(icon('minus-bold'));
    this._input = this._own(this._createInput());
    this._incrementButton = this._own(new QVStandardButtonControl());
    this._incrementButton.addClass('increment-value text');
    this._incrementButton.getRootElement().append(icon('plus-bold'));
    // The field marks its corrections on `frame`, so they stand out on the whole control, buttons
    // included.
    return (this._input.frame = el(
      'div.qv-numeric-input-spinner-control',
      this._decrementButton,
      this._input,
      this._incrementButton,
    ));
  }

  override init(): void {
    super.init();
    this._input.init();
    this._input.setPlaceholder(services.Localization.localize('post.spinnerDefaultValue'));
    this._input.addTarget(this, this.eInputChanged, EventType.CHANGE);
    // Keeps the buttons in step during typing, before the text is brought within the limits: 250
    // with a maximum of 100 already switches plus off.
    this._input.addTarget(this, this.updateIncrementDecrementButtonInteractionStates, EventType.INPUT);
    this._decrementButton.setAccessibleName(services.Localization.localize('spinner.decrease'));
    this._incrementButton.setAccessibleName(services.Localization.localize('spinner.increase'));
    for (const button of [this._decrementButton, this._incrementButton]) {
      button.init();
      button.addTarget(this, this._ePressed, EventType.TOUCHSTART);
      // A finger that moves is treated like one that lifts, so scrolling stops the steps.
      button.addTarget(this, this._eReleased, EventType.TOUCHMOVE);
      button.addTarget(this, this._eReleased, EventType.TOUCHEND);
      button.addTarget(this, this._eReleased, EventType.TOUCHCANCEL);
      button.addTarget(this, this._eTapped, EventType.TAP);
    }
    this.setInteractionState(true);
  }

  override dealloc(): void {
    this.reportLater.flush(); // while somebody hears of it
    super.dealloc();
    window.clearTimeout(this.restTimeout);
    this.endIncrease();
    this.endDecrease();
    // Last, so that a report started during the teardown is dropped as well.
    this.reportLater.cancel();
  }

  /** What the number is, for who can't see what stands beside it. */
  setAccessibleName(name: string): void {
    const { Localization } = services;
    this._input.getRootElement().ariaLabel = name;
    this._decrementButton.setAccessibleName(Localization.localize('spinner.decrease.of', [name]));
    this._incrementButton.setAccessibleName(Localization.localize('spinner.increase.of', [name]));
  }

  getNumberInput(): QVNumberInputControl {
    return this._input;
  }

  getValue(): number {
    return this._input.getValue();
  }

  setValue(number: number): void {
    this._input.setValue(number);
    this.updateIncrementDecrementButtonInteractionStates();
  }

  getMinValue(): number {
    return this._input.getMinValue();
  }

  setMinValue(number: number): void {
    this._input.setMinValue(number);
  }

  getMaxValue(): number {
    return this._input.getMaxValue();
  }

  setMaxValue(number: number): void {
    this._input.setMaxValue(number);
  }

  /**
   * The maximum is set last and wins where the two cross: 10 and 5 leave both limits at 5.
   */
  setLimits(min: number, max: number): void {
    this.setMinValue(min);
    this.setMaxValue(max);
    this.updateIncrementDecrementButtonInteractionStates();
  }

  setPlaceholder(text: string): void {
    this._input.setPlaceholder(text);
  }

  setDigitOnly(digitOnly: boolean): void {
    this._input.digitOnly = digitOnly;
  }

  reset(): void {
    this._input.reset();
  }

  override focus(): void {
    this._input.focus();
  }

  override blur(): void {
    this._input.blur();
  }

  /**
   * The order matters: the buttons ask for the state set by `super`, and the field, when switched
   * off, first tidies its text, so they are compared with the final number.
   */
  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    this._input.setInteractionState(on);
    this.updateIncrementDecrementButtonInteractionStates();
  }

  /** A button works while there is a value in its direction. */
  updateIncrementDecrementButtonInteractionStates(): void {
    const isOn = this.isInteractionEnabled();
    this._decrementButton.setInteractionState(isOn && this.getValue() > this.getMinValue());
    this._incrementButton.setInteractionState(isOn && this.getValue() < this.getMaxValue());
  }

  /**
   * An empty field counts as 0, and the field holds the result within its limits.
   */
  increment(): void {
    this.setValue(this.getValue() + 1);
  }

  decrement(): void {
    this.setValue(this.getValue() - 1);
  }

  /** Makes one step up and arms the next. */
  beginIncrease(): void {
    // The other button is still repeating. Both directions at once would undo each other's steps.
    if (this.decreaseTimeout !== 0) return;
    if (this.getValue() >= this.getMaxValue()) {
      this.endIncrease();
      return;
    }
    this.duration += 1;
    // Armed before the step is made: if the step reaches the maximum, the repetition ends inside
    // `increment`, and a timer set after that would go on running.
    this.increaseTimeout = window.setTimeout(() => this.beginIncrease(), this.getRepeatDelay());
    this.increment(); // reaching the maximum switches the button off, which ends the repetition
  }

  /**
   * The mirror of `beginIncrease`, with the same order of arming first and stepping second.
   */
  beginDecrease(): void {
    if (this.increaseTimeout !== 0) return;
    if (this.getValue() <= this.getMinValue()) {
      this.endDecrease();
      return;
    }
    this.duration += 1;
    this.decreaseTimeout = window.setTimeout(() => this.beginDecrease(), this.getRepeatDelay());
    this.decrement();
  }

  endIncrease(): void {
    window.clearTimeout(this.increaseTimeout);
    this.increaseTimeout = 0;
    this.duration = 0;
  }

  endDecrease(): void {
    window.clearTimeout(this.decreaseTimeout);
    this.decreaseTimeout = 0;
    this.duration = 0;
  }

  protected _createInput(): QVNumberInputControl {
    return new QVNumberInputControl();
  }

  /** The user has typed a value. A subclass may make its own value of it first. */
  protected eInputChanged(_sender: KXTargetActionView, _event: string, data: number | { value: number }): void {
    const value = typeof data === 'number' ? data : data.value;
    // Goes out without the delay, as typing is already finished when the field reports a change.
    this._triggerActions(EventType.CHANGE, { value });
    this.updateIncrementDecrementButtonInteractionStates();
  }

  private _ePressed(button: KXTargetActionView): void {
    // Forgets an earlier hold on this button; otherwise the tap that may follow would be taken for
    // the end of that hold and ignored.
    if (button === this.rested) this.rested = undefined;
    window.clearTimeout(this.restTimeout);
    // Both buttons share this timer, so a press on one replaces the wait on the other.
    this.restTimeout = window.setTimeout(() => {
      // Noted before the first step, because that step may reach the limit and switch the button
      // off. The release this brings about has to find the button here to report the value.
      this.rested = button;
      this.begin(button);
    }, this.startInterval);
  }

  private _eReleased(button: KXTargetActionView): void {
    window.clearTimeout(this.restTimeout);
    this.end(button);
    // A finger that left before the rest has changed nothing, so there is nothing to tell.
    // `rested` stays set, so that a tap event after the lift doesn't add a step.
    if (button === this.rested) this.report();
  }

  private _eTapped(button: KXTargetActionView): void {
    if (button === this.rested) return;
    // Makes one step and arms a repetition, which the next line takes back at once.
    this.begin(button);
    this.end(button);
    this.report();
  }

  private report(): void {
    const value = this.getValue();
    announce(services.Localization.localizeNumber(value));
    // Takes the value as it is now; a further call within the delay replaces it, so a row of taps
    // is reported once, with the last number.
    this.reportLater(value);
  }

  private begin(button: KXTargetActionView): void {
    if (button === this._incrementButton) this.beginIncrease();
    else this.beginDecrease();
  }

  private end(button: KXTargetActionView): void {
    if (button === this._incrementButton) this.endIncrease();
    else this.endDecrease();
  }

  private getRepeatDelay(): number {
    // The present step is already counted: the first four are followed by 250 ms, the fifth and
    // later ones by 50. A held button thus steps at 250, 500, 750, 1000, 1250 and 1300 ms after
    // the press.
    return this.duration <= SLOW_STEPS ? this.startInterval : this.speedInterval;
  }
}
