import { isWeb } from '../../core/appMain.ts';
import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { EventType } from '../base/EventType.ts';

/** The first that has a delegate gets the key. */
export const KeyboardEventPriority = textEnum({ POPUP: 'popup', ACTIVE_ELEMENT: 'activeElement', VIEW: 'view' });
export type KeyboardEventPriority = EnumValue<typeof KeyboardEventPriority>;

/** The names of keys in key events. */
export const KeyboardKey = textEnum({
  ESCAPE: 'Escape',
  /** The name that older browsers give to the escape key. */
  MS_ESCAPE: 'Esc',
  ENTER: 'Enter',
});
export type KeyboardKey = EnumValue<typeof KeyboardKey>;

export interface KeyboardDelegate {
  handleKeyUpEvent(event: KeyboardEvent): void;
}

/** Hands the keys of a web build to what lies on top. On a phone the system turns the escape key into the back key. */
export class KXKeyboardEventController extends KXObject {
  private readonly eventDelegates = new KXHashTable<KeyboardDelegate[]>();
  private readonly keyUpHandler = (event: KeyboardEvent): void => this.handleKeyUpEvent(event);

  constructor(private readonly isActive = isWeb()) {
    super();
  }

  override init(): void {
    super.init();
    if (!this.isActive) return;
    for (const priority of Object.values(KeyboardEventPriority)) this.eventDelegates.set(priority, []);
    document.addEventListener(EventType.KEYUP, this.keyUpHandler);
  }

  override dealloc(): void {
    super.dealloc();
    document.removeEventListener(EventType.KEYUP, this.keyUpHandler);
  }

  registerDelegate(delegate: KeyboardDelegate, priority: KeyboardEventPriority): void {
    const delegates = this.eventDelegates.get(priority);
    if (delegates && !delegates.includes(delegate)) delegates.push(delegate);
  }

  unregisterDelegate(delegate: KeyboardDelegate, priority: KeyboardEventPriority): void {
    const delegates = this.eventDelegates.get(priority);
    if (delegates?.includes(delegate)) delegates.splice(delegates.indexOf(delegate), 1);
  }

  handleKeyUpEvent(event: KeyboardEvent): void {
    const delegates = this.eventDelegates.find(({ length }) => length > 0) ?? [];
    for (const delegate of delegates.slice()) delegate.handleKeyUpEvent(event);
  }
}
