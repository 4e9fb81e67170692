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

  protected override _touchStarted(event: PressEvent): void {
    super._touchStarted(event);
    this.addClass(UIState.ACTIVE);
  }

  protected override _touchMoved(event: PressEvent): void {
    super._touchMoved(event);
    this.removeClass(UIState.ACTIVE);
  }

  protected override _touchEnded(event: PressEvent): void {
    super._touchEnded(event);
    this.removeClass(UIState.ACTIVE);
  }

  protected override _touchCancelled(event?: PressEvent): void {
    super._touchCancelled(event);
    this.removeClass(UIState.ACTIVE);
  }

  protected override _mouseEnter(event: MouseEvent): void {
    super._mouseEnter(event);
    this.addClass(UIState.HOVER);
  }

  protected override _mouseLeave(event: MouseEvent): void {
    super._mouseLeave(event);
    this.removeClass(`${UIState.ACTIVE} ${UIState.HOVER}`);
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    this._triggerActions(EventType.TAP);
  }
}
