import type { PressEvent } from '../KXResponder.ts';
import { KXTargetActionView } from '../KXTargetActionView.ts';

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
    if (event.target === this.getRootElement()) this._triggerActions(this._shieldPressEvent);
    else super._tapDetected(event);
  }
}
