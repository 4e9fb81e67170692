/*
 * Checks event names against the values of `EventType` before targets are added, removed, looked
 * up or told, and passes the known ones on to `KXTargetActionView`. The four methods ask the same
 * set, so a foreign name is dropped without an error at each of them. Focus goes straight to the
 * root element.
 */
import { EventType } from '../base/EventType.ts';
import { KXTargetActionView, type Action } from '../base/KXTargetActionView.ts';

const eventNames = new Set<string>(Object.values(EventType));

/** The base of what the user works: its events are those of `EventType` and no others. */
export class QVControl extends KXTargetActionView {
  override addTarget<Target extends object>(target: Target, action: Action<Target>, eventName: EventType): void {
    if (eventNames.has(eventName)) super.addTarget(target, action, eventName);
  }

  override removeTarget<Target extends object>(target: Target, action: Action<Target>, eventName: EventType): void {
    if (eventNames.has(eventName)) super.removeTarget(target, action, eventName);
  }

  override getActions(target: object, eventName: EventType): Action[] {
    // A foreign name gives an empty list, so a caller can loop over the result unchecked.
    return eventNames.has(eventName) ? super.getActions(target, eventName) : [];
  }

  focus(): void {
    const root = this.getRootElement();
    if (document.activeElement !== root) root.focus();
  }

  blur(): void {
    this.getRootElement().blur();
  }

  protected override _triggerActions(eventName: EventType, data?: unknown): void {
    if (eventNames.has(eventName)) super._triggerActions(eventName, data);
  }
}
