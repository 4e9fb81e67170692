import { EventType } from '../base/EventType.ts';
import type { PressEvent } from '../base/KXResponder.ts';
import { QVButtonControl } from './QVButtonControl.ts';

/** The common push button. It also tells when a touch begins and ends, for controls that act while they are held. */
export class QVStandardButtonControl extends QVButtonControl {
  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('btn-standard');
    return root;
  }

  protected override _touchStarted(event: PressEvent): void {
    super._touchStarted(event);
    this._triggerActions(EventType.TOUCHSTART);
  }

  protected override _touchMoved(event: PressEvent): void {
    super._touchMoved(event);
    this._triggerActions(EventType.TOUCHMOVE);
  }

  protected override _touchEnded(event: PressEvent): void {
    super._touchEnded(event);
    this._triggerActions(EventType.TOUCHEND);
  }

  protected override _touchCancelled(event?: PressEvent): void {
    super._touchCancelled(event);
    this._triggerActions(EventType.TOUCHCANCEL);
  }

  protected override _tapDetected(event: PressEvent): void {
    if (event.type === EventType.CLICK) {
      // a key or a screen reader taps without touching; whoever waits for a touch hears of a short one
      this._triggerActions(EventType.TOUCHSTART);
      this._triggerActions(EventType.TOUCHEND);
    }
    super._tapDetected(event);
  }
}
