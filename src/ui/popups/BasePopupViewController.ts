import { getKeyboardEventController } from '../../core/appMain.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import type { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import type { KXView } from '../base/KXView.ts';
import { KXViewController } from '../base/KXViewController.ts';
import { KeyboardEventPriority, KeyboardKey, type KeyboardDelegate } from './KXKeyboardEventController.ts';

export function isEscape({ key }: KeyboardEvent): boolean {
  return key === KeyboardKey.ESCAPE || key === KeyboardKey.MS_ESCAPE;
}

/**
 * The base of the app's popups. To show one: create it, `init`, observe `onExit`, and hand it to the popup queue, which
 * takes it away and tears it down when it has ended.
 */
export class BasePopupViewController<View extends KXView = KXView, Result = UIDialogOptions>
  extends KXViewController<View>
  implements KeyboardDelegate
{
  /** Tells once that the popup has ended, with its result unless it was just closed. */
  readonly onExit = new KXObservable<[result?: Result]>();

  override init(): void {
    if (this.initialized) return;
    super.init();
    getKeyboardEventController()?.registerDelegate(this, KeyboardEventPriority.POPUP);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.enterByName();
  }

  closePopup(): void {
    this.onExit.notify();
  }

  /** The back key closes the popup and goes no further. */
  override onBackButton(): boolean {
    this.closePopup();
    return false;
  }

  handleKeyUpEvent(event: KeyboardEvent): void {
    if (isEscape(event)) this.closePopup();
  }

  override dealloc(): void {
    this.onExit.dealloc();
    getKeyboardEventController()?.unregisterDelegate(this, KeyboardEventPriority.POPUP);
    super.dealloc();
  }

  /** Screen readers say a dialog's name when the focus enters it: the popup's heading, with its first sentence. */
  private enterByName(): void {
    const popup = this.getView().getRootElement();
    const dialog = popup.closest<HTMLElement>('[aria-modal]');
    if (!dialog) return;
    dialog.ariaLabelledByElements = Array.from(popup.querySelectorAll('h1')).slice(0, 1);
    dialog.ariaDescribedByElements = Array.from(popup.querySelectorAll('p')).slice(0, 1);
    dialog.focus({ preventScroll: true });
  }
}
