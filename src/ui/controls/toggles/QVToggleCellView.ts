import { UIState } from '../../../core/constants/interfaceEnums.ts';
import { el } from '../../base/el.ts';
import { EventType } from '../../base/EventType.ts';
import type { PressEvent } from '../../base/KXResponder.ts';
import { KXTargetActionView } from '../../base/KXTargetActionView.ts';
import { QVToggleControl } from './QVToggleControl.ts';

/** A row with a switch at its end. A tap anywhere on it flips the switch and is told with the new `toggleState`. */
export class QVToggleCellView extends KXTargetActionView {
  private __label!: HTMLElement;
  private _toggle!: QVToggleControl;

  protected override _generate(): HTMLElement {
    this._toggle = this._own(new QVToggleControl());
    return el(
      'button.qv-toggle-cell-view.k-row',
      { type: 'button', role: 'switch', ariaChecked: 'false' },
      (this.__label = el('span.qv-toggle-cell-view--label')),
      el('span.k-row-end', this._toggle),
    );
  }

  override init(): void {
    super.init();
    this._toggle.init();
    this._toggle.setEventDelegate(this);
    this.setInteractionState(true);
  }

  setLabel(text: string): void {
    this.__label.textContent = text;
  }

  /** Takes the state, or the opposite of the one that it has, and answers it. Nobody is told. */
  toggle(on?: boolean): boolean {
    const state = this._toggle.toggle(on);
    this.getRootElement().ariaChecked = String(state);
    return state;
  }

  getToggleState(): boolean {
    return this._toggle.getToggleState();
  }

  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    this.getRootElement().toggleAttribute('disabled', !on);
    this.toggleClass(UIState.DISABLED, !on);
    this._toggle.setInteractionState(on);
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    if (this.isInteractionEnabled()) this._triggerActions(EventType.TAP, { toggleState: this.toggle() });
  }
}
