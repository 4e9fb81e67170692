import { getKeyboardEventController } from '../../core/appMain.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import type { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import type { KXView } from '../base/KXView.ts';
import { KXViewController } from '../base/KXViewController.ts';
import { nameDialog } from '../base/presentation/enterDialog.ts';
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

  private enterByName(): void {
    const dialog = this.getView().getRootElement().closest<HTMLElement>('[aria-modal]');
    if (!dialog) return;
    nameDialog(dialog);
    dialog.focus({ preventScroll: true });
  }
}
