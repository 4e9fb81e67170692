import { UIState } from '../../core/constants/interfaceEnums.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { isTouchEvent } from '../../ui/base/isTouchEvent.ts';
import type { PressEvent } from '../../ui/base/KXResponder.ts';
import { QVControl } from '../../ui/controls/QVControl.ts';

/** What a slider tells with `EventType.INPUT` at each step of a drag, and with `EventType.CHANGE` at its end. */
export interface RangeChange {
  readonly value: number;
}

type Limit = 'min' | 'max' | 'step';

/** A finger on the slider that may still want to scroll the page. */
interface Press {
  readonly x: number;
  readonly y: number;
  readonly formerValue: number;
  /** The value under the finger. */
  value: number;
}

/** The page's own slider. It follows a finger that moves sideways, and takes a tap; one that scrolls changes nothing. */
export class QVRangeControl extends QVControl {
  private __slider!: HTMLInputElement;
  private press: Press | undefined;
  private latestChange = Number.NaN;

  protected override _generate(): HTMLElement {
    return (this.__slider = el('input.qv-range-control', { type: 'range' }));
  }

  override init(): void {
    super.init();
    this.setInteractionState(true);
  }

  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    this.__slider.disabled = !on;
    this.toggleClass(UIState.DISABLED, !on);
  }

  setAccessibleName(name: string): void {
    this.__slider.ariaLabel = name;
  }

  setMin(value: number): void {
    this.setLimit('min', value);
  }

  getMin(): number {
    return Number(this.__slider.min);
  }

  setMax(value: number): void {
    this.setLimit('max', value);
  }

  getMax(): number {
    return Number(this.__slider.max);
  }

  setStep(value: number): void {
    this.setLimit('step', value);
  }

  getStep(): number {
    return Number(this.__slider.step);
  }

  /** The page keeps the value within the limits. */
  setValue(value: number): void {
    this.__slider.value = String(value);
    this.latestChange = this.getValue();
  }

  getValue(): number {
    return this.__slider.valueAsNumber;
  }

  protected override _startHandlingEvents(element: HTMLElement): void {
    super._startHandlingEvents(element);
    this._addListener(EventType.INPUT, element, this.onInput);
    this._addListener(EventType.CHANGE, element, this.onChange);
  }

  protected override _touchStarted(event: PressEvent): void {
    super._touchStarted(event);
    const touch = isTouchEvent(event) ? this._getTouch(event) : undefined;
    const value = this.getValue();
    this.press = touch && { x: touch.clientX, y: touch.clientY, formerValue: value, value };
  }

  protected override _touchMoved(event: PressEvent): void {
    super._touchMoved(event);
    const { press } = this;
    const touch = press && this._getTouch(event);
    if (touch && Math.abs(touch.clientX - press.x) > Math.abs(touch.clientY - press.y)) this.press = undefined;
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    const { press } = this;
    this.press = undefined;
    if (!press) return;
    this.__slider.value = String(press.value);
    this.tell(EventType.INPUT);
    this.onChange();
  }

  protected override _touchEnded(event: PressEvent): void {
    super._touchEnded(event);
    window.setTimeout(() => (this.press = undefined)); // what the browser makes of the end comes before
  }

  protected override _touchCancelled(event?: PressEvent): void {
    super._touchCancelled(event);
    this.press = undefined;
  }

  protected override _getPressElement(): HTMLElement {
    return this.__slider;
  }

  private setLimit(name: Limit, value: number): void {
    if (this.__slider.getAttribute(name) !== String(value)) this.__slider.setAttribute(name, String(value));
  }

  /** The browser moves the slider as soon as a finger lies on it. */
  private onInput(): void {
    const { press } = this;
    if (press) {
      press.value = this.getValue();
      this.__slider.value = String(press.formerValue);
    } else {
      this.tell(EventType.INPUT);
    }
  }

  private onChange(): void {
    if (this.press || this.getValue() === this.latestChange) return;
    this.latestChange = this.getValue();
    this.tell(EventType.CHANGE);
  }

  private tell(event: EventType): void {
    const change: RangeChange = { value: this.getValue() };
    this._triggerActions(event, change);
  }
}
