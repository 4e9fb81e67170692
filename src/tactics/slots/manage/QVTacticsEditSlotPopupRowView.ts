/*
 * Builds a button that is its own press element and passes a detected tap on to its targets as
 * EventType.TAP. The owner calls init, which turns interaction on, and then sets the label and a
 * class.
 */
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import type { PressEvent } from '../../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';

/** Something that can be done with a tactic. A style class gives it its icon. */
export class QVTacticsEditSlotPopupRowView extends KXTargetActionView {
  protected override _generate(): HTMLElement {
    return el('button.qv-tactics-edit-slot-popup-row-view.k-row', { type: 'button' });
  }

  override init(): void {
    super.init();
    this.setInteractionState(true);
  }

  setLabelText(text: string): void {
    // This replaces everything inside the button, so a child element added earlier would be lost.
    this.getRootElement().textContent = text;
  }

  protected override _getPressElement(): HTMLElement {
    return this.getRootElement();
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    this._triggerActions(EventType.TAP);
  }
}
