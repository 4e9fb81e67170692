import type { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { QVNumberInputSpinnerControl } from '../../ui/controls/numbers/QVNumberInputSpinnerControl.ts';

/** A limit, or none: then the field is empty and shows its placeholder. */
export class QVLimitStatInputSpinnerControl extends QVNumberInputSpinnerControl {
  /** The value that stands for no limit. */
  unlimitedValue = 0;
  private currentValue = 0;

  override init(): void {
    super.init();
    this._input.addTarget(this, () => this.setValue(this.currentValue), EventType.BLUR); // the field itself makes 0 of nothing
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
