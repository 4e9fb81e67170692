import type { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVNumberInputSpinnerControl } from '../../ui/controls/numbers/QVNumberInputSpinnerControl.ts';

/** A limit, or none: then the field is empty and shows its placeholder. */
export class QVLimitStatInputSpinnerControl extends QVNumberInputSpinnerControl {
  private currentValue = 0;

  /** The value that stands for no limit. */
  get unlimitedValue(): number {
    return this._input.emptyValue;
  }

  set unlimitedValue(value: number) {
    this._input.emptyValue = value;
  }

  override getValue(): number {
    return this.currentValue;
  }

  override setValue(limit: number): void {
    const field = this._input.getRootElement();
    this.currentValue = limit;
    if (limit !== this.unlimitedValue) this._input.setValue(limit);
    else if (field instanceof HTMLInputElement) field.value = '';
    this.updateIncrementDecrementButtonInteractionStates();
  }

  override beginIncrease(): void {
    this.takeTypedLimit();
    super.beginIncrease();
  }

  override beginDecrease(): void {
    this.takeTypedLimit();
    super.beginDecrease();
  }

  protected override eInputChanged(sender: KXTargetActionView, event: string, limit: number): void {
    this.currentValue = limit;
    super.eInputChanged(sender, event, limit);
  }

  /** The buttons go on from what is typed; they are pressed before the field is left and tells of it. */
  private takeTypedLimit(): void {
    const field = document.activeElement;
    const isTyped = field === this._input.getRootElement() && field instanceof HTMLInputElement && field.value !== '';
    if (isTyped) this.currentValue = this._input.sanitizeValue();
  }
}
