/*
 * Listens for `backbutton` on the document from `init` to `dealloc` and gives each press to one
 * receiver at most. Delegates wait in one list per priority, and the one registered last goes
 * first within its list. If there is none, the app's default action runs; otherwise the click
 * shield, a native popup and the popup queue can each hold the press back.
 */
import type { KVAROApp_Android } from '../../app/KVAROApp_Android.ts';
import { getAppMain } from '../../core/appMain.ts';
import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { utils } from '../../registries.ts';
import { BackButtonPriority } from './BackButtonPriority.ts';
import { gClickShield, gPopupClickShield } from './shields.ts';

interface BackButtonDelegate {
  handleBackButtonEvent(event: Event): void;
}

const BACK_BUTTON = 'backbutton';

/** Takes every press of the device's back key and hands it to what lies on top. */
export class QVBackButtonEventController extends KXObject {
  static readonly PRIORITY = BackButtonPriority;

  private readonly eventDelegates = new KXHashTable<BackButtonDelegate[]>();
  /**
   * Kept in a field because `removeEventListener` needs the very function that was added.
   */
  private readonly backButtonHandler = (event: Event): void => this.handleBackButtonEvent(event);

  override init(): void {
    super.init();
    // Both lists must exist before anyone registers: `registerDelegate` silently drops a delegate
    // whose priority has no list.
    this.eventDelegates.set(BackButtonPriority.POPUP, []);
    this.eventDelegates.set(BackButtonPriority.ACTIVE_ELEMENT, []);
    document.addEventListener(BACK_BUTTON, this.backButtonHandler, true);
  }

  override dealloc(): void {
    super.dealloc();
    document.removeEventListener(BACK_BUTTON, this.backButtonHandler, true);
  }

  registerDelegate(delegate: BackButtonDelegate, priority: BackButtonPriority): void {
    const delegates = this.eventDelegates.get(priority);
    if (delegates && !delegates.includes(delegate)) delegates.push(delegate);
  }

  unregisterDelegate(delegate: BackButtonDelegate, priority: BackButtonPriority): void {
    const delegates = this.eventDelegates.get(priority);
    if (delegates?.includes(delegate)) delegates.splice(delegates.indexOf(delegate), 1);
  }

  /** One press closes one thing: the queue's popup lies over what is presented, and the latest presentation on top. */
  handleBackButtonEvent(event: Event): void {
    event.preventDefault();
    event.stopImmediatePropagation();
    // `toReversed` copies, so the stored lists keep their order. With a and b as popups and c as
    // an active element, the sequence is b, a, c, and b gets the press.
    const [latest] = this.eventDelegates.values().flatMap((delegates) => delegates.toReversed());
    if (!latest) {
      (getAppMain() as KVAROApp_Android).triggerBackButtonDefault(); // no other application object has this controller
    } else if (
      gClickShield.canLeave() &&
      !utils.PopupManager.displayingNativePopup() &&
      gPopupClickShield.onRequestBack()
    ) {
      // The popup queue is asked last, since asking may already close its popup; that must not
      // happen while the shield or a native popup blocks the key.
      gClickShield.leaveScreen();
      latest.handleBackButtonEvent(event);
    }
  }
}
