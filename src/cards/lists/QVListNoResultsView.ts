/*
 * Adds one button to the message for an empty list, hidden until it is given a text and a
 * callback.
 */
import { EventType } from '../../ui/base/EventType.ts';
import type { Action } from '../../ui/base/KXTargetActionView.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import { BaseNoResultsView } from './BaseNoResultsView.ts';

/** An empty list with a button for what can be done about it. */
export class QVListNoResultsView extends BaseNoResultsView {
  private _button!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    const root = super._generate();
    this._button = this._own(new QVStandardButtonControl());
    this.__contents.append(this._button.getRootElement());
    return root;
  }

  override init(): void {
    super.init();
    this._button.init();
    // A view whose `setupButton` is never called would otherwise show a button without text.
    this._button.setDisplay(false);
  }

  /**
   * Call it after `init`, which would hide the button again.
   */
  setupButton(text: string, callback: Action<this>): void {
    this._button.addTarget(this, callback, EventType.TAP);
    this._button.setText(text);
    this._button.setDisplay(true);
  }
}
