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

/** A view that tells others what happens to it: they register an action on themselves for an event's name. */
export class KXTargetActionView extends KXView {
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
