import { UIState } from '../../../core/constants/interfaceEnums.ts';
import { el } from '../../base/el.ts';
import { EventType } from '../../base/EventType.ts';
import type { PressEvent } from '../../base/KXResponder.ts';
import { QVControl } from '../QVControl.ts';
import './QVToggleControl.css';

/** A switch. Inside a row it leaves its taps to the row. */
export class QVToggleControl extends QVControl {
  private toggled = false;

  protected override _generate(): HTMLElement {
    return el('span.qv-toggle-control.k-switch');
  }

  override init(): void {
    super.init();
    this.setInteractionState(true);
  }

  /** Takes the state, or the opposite of the one that it has, and answers it. Nobody is told. */
  toggle(on = !this.toggled): boolean {
    this.toggled = on;
    this.toggleClass('toggled', on);
    return on;
  }

  getToggleState(): boolean {
    return this.toggled;
  }

  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    this.toggleClass(UIState.DISABLED, !on);
  }

  protected override _tapDetected(event: PressEvent): void {
    if (this.getEventDelegate()) super._tapDetected(event);
    else if (this.isInteractionEnabled()) this._triggerActions(EventType.TAP, { toggleState: this.toggle() });
  }
}
