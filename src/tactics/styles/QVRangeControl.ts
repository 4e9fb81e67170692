import { UIState } from '../../core/constants/interfaceEnums.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { QVControl } from '../../ui/controls/QVControl.ts';

/** What a slider tells with `EventType.INPUT` at each step of a drag, and with `EventType.CHANGE` at its end. */
export interface RangeChange {
  readonly value: number;
}

type Limit = 'min' | 'max' | 'step';

/** The page's own slider. */
export class QVRangeControl extends QVControl {
  private __slider!: HTMLInputElement;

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
  }

  getValue(): number {
    return this.__slider.valueAsNumber;
  }

  protected override _startHandlingEvents(element: HTMLElement): void {
    super._startHandlingEvents(element);
    this._addListener(EventType.INPUT, element, () => this.tell(EventType.INPUT));
    this._addListener(EventType.CHANGE, element, () => this.tell(EventType.CHANGE));
  }

  protected override _getPressElement(): HTMLElement {
    return this.__slider;
  }

  private setLimit(name: Limit, value: number): void {
    if (this.__slider.getAttribute(name) !== String(value)) this.__slider.setAttribute(name, String(value));
  }

  private tell(event: EventType): void {
    const change: RangeChange = { value: this.getValue() };
    this._triggerActions(event, change);
  }
}
