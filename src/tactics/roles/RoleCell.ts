/*
 * Builds a button with a name, a description and an out-of-position icon, whose texts the
 * subclasses fill through the two protected elements. A detected tap goes out as a TAP action to
 * whoever has added a target. The icon stays hidden until it is switched on.
 */
import { UIState } from '../../core/constants/interfaceEnums.ts';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { PressEvent } from '../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import './RoleCell.css';

/** A role or a way to play it, with what it means. */
export abstract class RoleCell extends KXTargetActionView {
  protected __name!: HTMLElement;
  protected __description!: HTMLElement;
  private __outOfPosition!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el(
      'button.role-cell',
      { type: 'button' },
      (this.__name = el('span.role-cell--name')),
      (this.__outOfPosition = el('i.icon-oop.hidden')),
      (this.__description = el('span.role-cell--description')),
    );
  }

  override init(): void {
    super.init();
    this.setInteractionState(true);
  }

  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    this.toggleClass(UIState.DISABLED, !on);
    // The native attribute also takes the button out of the tab order and stops its clicks, which
    // a class alone would not do.
    this.getRootElement().toggleAttribute('disabled', !on);
  }

  toggleOutOfPositionIcon(on: boolean): void {
    DOMKit.toggleClass(this.__outOfPosition, 'hidden', !on);
  }

  /**
   * The whole button takes the press, not just one of its texts.
   */
  protected override _getPressElement(): HTMLElement {
    return this.getRootElement();
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    this._triggerActions(EventType.TAP);
  }
}
