import type { PressEvent } from '../KXResponder.ts';
import { KXTargetActionView } from '../KXTargetActionView.ts';
import { holdsTaps } from './holdTaps.ts';

/** The base of what covers the whole app around a presented view, and tells when it is tapped beside that view. */
export abstract class ShieldView extends KXTargetActionView {
  protected abstract readonly _shieldPressEvent: string;

  override init(): void {
    super.init();
    this.setInteractionState(true);
  }

  protected override _touchMoved(event: PressEvent): void {
    if (this.getRootElement().contains(event.target as Node)) {
      super._touchMoved(event);
    } else {
      event.preventDefault();
      event.stopPropagation();
    }
  }

  protected override _tapDetected(event: PressEvent): void {
    const root = this.getRootElement();
    if (event.target !== root) super._tapDetected(event);
    else if (!holdsTaps(root)) this._triggerActions(this._shieldPressEvent);
  }
}
