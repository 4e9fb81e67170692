import { UIState } from '../../core/constants/interfaceEnums.ts';
import { el } from '../base/el.ts';
import { EventType } from '../base/EventType.ts';
import type { PressEvent } from '../base/KXResponder.ts';
import { QVControl } from './QVControl.ts';

/** A button that sends `EventType.TAP`, works from `init` on and shows its state as style classes. */
export class QVButtonControl extends QVControl {
  protected override _generate(): HTMLElement {
    return el('button', { type: 'button' });
  }

  override init(): void {
    super.init();
    this.setInteractionState(true);
  }

  override setInteractionState(on: boolean): void {
    const hasChanged = on !== this.isInteractionEnabled();
    super.setInteractionState(on);
    if (!hasChanged) return;
    this.getRootElement().toggleAttribute('disabled', !on);
    this.toggleClass(UIState.DISABLED, !on);
    if (!on) this.removeClass(`${UIState.ACTIVE} ${UIState.HOVER}`);
  }

  setText(text: string): void {
    this.getRootElement().textContent = text;
  }

  /** What screen readers call a button that shows an icon only. */
  setAccessibleName(name: string): void {
    this.getRootElement().ariaLabel = name;
  }

  protected override _getPressElement(): HTMLElement {
    return this.getRootElement();
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    this._triggerActions(EventType.TAP);
  }
}
