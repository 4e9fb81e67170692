/*
 * A button with a slot label, a tactic name and a checkmark, which passes a tap on to its targets
 * as EventType.TAP. Its owner calls init and then fills it through the setters; until then both
 * texts are empty and the checkmark is hidden.
 */
import { UIState } from '../../../core/constants/interfaceEnums.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import type { PressEvent } from '../../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';

/** A tactic slot that can take a manager's tactics. */
export class QVTacticsApplyManagerPresetRowView extends KXTargetActionView {
  private __label!: HTMLElement;
  private __name!: HTMLElement;
  private __checkmark!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el(
      'button.qv-tactics-apply-manager-preset-row-view',
      { type: 'button' },
      el(
        'span.qv-tactics-apply-manager-preset-row-view--content',
        (this.__label = el('span.qv-tactics-apply-manager-preset-row-view--label')),
        (this.__name = el('span.qv-tactics-apply-manager-preset-row-view--name')),
      ),
      (this.__checkmark = el('span.qv-tactics-apply-manager-preset-row-view--checkmark', {
        role: 'img',
        hidden: true,
      })),
    );
  }

  override init(): void {
    super.init();
    // The checkmark is a span without text that has the role of an image, so this label is what a
    // screen reader can say for it.
    this.__checkmark.ariaLabel = services.Localization.localize('tactics.state.active');
    this.setInteractionState(true);
  }

  setLabel(text: string): void {
    this.__label.textContent = text;
  }

  setTacticName(name: string): void {
    this.__name.textContent = name;
  }

  /** Whether it is the tactic that the squad plays. */
  toggleActive(on: boolean): void {
    // The class and the checkmark change together, so a call with the other value undoes both.
    this.toggleClass(UIState.ACTIVE, on);
    this.__checkmark.hidden = !on;
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    this._triggerActions(EventType.TAP);
  }
}
