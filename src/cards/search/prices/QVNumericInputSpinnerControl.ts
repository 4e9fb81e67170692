import type { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { QVNumberInputSpinnerControl } from '../../../ui/controls/numbers/QVNumberInputSpinnerControl.ts';
import { QVCurrencyInputControl } from './QVCurrencyInputControl.ts';
import './QVNumericInputSpinnerControl.css';

/** A price in coins between a minus and a plus button, which go along the ladder of prices. */
export class QVNumericInputSpinnerControl extends QVNumberInputSpinnerControl {
  declare protected _input: QVCurrencyInputControl;

  protected override _createInput(): QVCurrencyInputControl {
    return new QVCurrencyInputControl();
  }

  /** The field tells of every step at once; who needs only the outcome listens to the spinner. */
  getInput(): QVCurrencyInputControl {
    return this._input;
  }

  getDefaultValue(): number {
    return this._input.getDefaultValue();
  }

  setDefaultValue(price: number): void {
    this._input.setDefaultValue(price);
  }

  override increment(): void {
    this._input.increase();
  }

  override decrement(): void {
    this._input.decrease();
  }

  /** What counts is the price that has come of it. */
  protected override eInputChanged(sender: KXTargetActionView, event: string): void {
    super.eInputChanged(sender, event, { value: this.getValue() });
  }
}
