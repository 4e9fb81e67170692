import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { UIState } from '../../core/constants/interfaceEnums.ts';
import type { PressEvent } from './KXResponder.ts';
import { KXView } from './KXView.ts';

/** Written as a method so that a handler may name the exact types of its sender and its data. */
interface Handler<Target> {
  call(this: Target, sender: KXTargetActionView, eventName: string, data: unknown): void;
}
export type Action<Target = object> = Handler<Target>['call'];

interface Registration {
  readonly target: object;
  readonly action: Action;
}

/** Says to screen readers what is chosen. What is a button by its role alone leads somewhere, and may be what is open. */
function sayChosen(button: HTMLElement, on: boolean): void {
  const { role } = button;
  if (role === 'tab' || role === 'option') button.ariaSelected = String(on);
  else if (role === 'radio' || role === 'checkbox') button.ariaChecked = String(on);
  else if (button instanceof HTMLButtonElement) button.ariaPressed = String(on);
  else if (role === 'button') button.ariaCurrent = on ? 'true' : null;
}

/** A view that tells others what happens to it: they register an action on themselves for an event's name. */
export class KXTargetActionView extends KXView {
  /** What acts as a button for keys and screen readers. */
  private __pressParts: readonly HTMLElement[] | undefined;
  /** Lists are replaced, never changed, so that a running trigger keeps the one it began with. */
  protected _targets = new KXHashTable<readonly Registration[]>();

  addTarget<Target extends object>(target: Target, action: Action<Target>, eventName: string): void {
    if (this.getActions(target, eventName).includes(action as Action)) return;
    const registered = this._targets.get(eventName) ?? [];
    this._targets.set(eventName, [...registered, { target, action: action as Action }]);
  }

  removeTarget<Target extends object>(target: Target, action: Action<Target>, eventName: string): void {
    const registered = this._targets.get(eventName) ?? [];
    const others = registered.filter((entry) => entry.target !== target || entry.action !== action);
    this._targets.set(eventName, others);
  }

  getActions(target: object, eventName: string): Action[] {
    const registered = this._targets.get(eventName) ?? [];
    return registered.filter((entry) => entry.target === target).map(({ action }) => action);
  }

  override dealloc(): void {
    super.dealloc();
    this._targets.clear();
  }

  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    for (const button of this.__pressParts ?? []) button.ariaDisabled = on ? null : 'true';
  }

  /** Shows and says whether it is what the user has chosen. */
  setSelected(on: boolean): void {
    this.toggleClass(UIState.SELECTED, on);
    sayChosen(this.__pressParts?.[0] ?? this.getRootElement(), on);
  }

  /**
   * Makes the view a button for keys and screen readers, called by what stands in it. Where it holds buttons of its own,
   * some of its parts have to do.
   */
  protected _actAsButton(...parts: readonly HTMLElement[]): void {
    this.__pressParts = parts.length > 0 ? parts : [this.getRootElement()];
    for (const part of this.__pressParts) {
      part.role = 'button';
      part.tabIndex = 0;
      part.ariaDisabled = this.isInteractionEnabled() ? null : 'true';
    }
  }

  protected override _isButton(target: EventTarget | null): boolean {
    return this.__pressParts?.includes(target as HTMLElement) ?? super._isButton(target);
  }

  /** What shows that the view is being pressed or pointed at; in most views nothing does. */
  protected _getPressElement(): HTMLElement | undefined {
    return undefined;
  }

  protected override _touchStarted(event: PressEvent): void {
    super._touchStarted(event);
    this._getPressElement()?.classList.add(UIState.ACTIVE);
  }

  protected override _touchMoved(event: PressEvent): void {
    super._touchMoved(event);
    this._getPressElement()?.classList.remove(UIState.ACTIVE);
  }

  protected override _touchEnded(event: PressEvent): void {
    super._touchEnded(event);
    this._getPressElement()?.classList.remove(UIState.ACTIVE);
  }

  protected override _touchCancelled(event?: PressEvent): void {
    super._touchCancelled(event);
    this._getPressElement()?.classList.remove(UIState.ACTIVE);
  }

  protected override _mouseEnter(event: MouseEvent): void {
    super._mouseEnter(event);
    this._getPressElement()?.classList.add(UIState.HOVER);
  }

  protected override _mouseLeave(event: MouseEvent): void {
    super._mouseLeave(event);
    this._getPressElement()?.classList.remove(UIState.ACTIVE, UIState.HOVER);
  }

  protected _triggerActions(eventName: string, data?: unknown): void {
    for (const { target, action } of this._targets.get(eventName) ?? []) action.call(target, this, eventName, data);
  }
}
