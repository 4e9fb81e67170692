/*
 * Runs the limit popup and turns each of its buttons' events into the result sent through
 * `onExit`. `init` settles whether the limit can be ignored, which the view must know before
 * `setContentByType` chooses the message.
 */
import { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import { services } from '../../registries.ts';
import { BasePopupViewController, isEscape } from '../../ui/popups/BasePopupViewController.ts';
import { KeyboardKey } from '../../ui/popups/KXKeyboardEventController.ts';
import { QVPlayerHealthLimitPopupView } from './QVPlayerHealthLimitPopupView.ts';

/** Stops a purchase at the limit of the week. Its result is the chosen button's event. */
export class QVPlayerHealthLimitPopupViewController extends BasePopupViewController<
  QVPlayerHealthLimitPopupView,
  UIDialogOptions | string
> {
  /** Only adults may go beyond their limits. */
  override init(): void {
    // A repeated call must not set up the popup a second time.
    if (this.initialized) return;
    super.init();
    this.getView().setLimitIgnorable(services.PlayerHealth.canModifySettings());
  }

  protected override _getViewInstanceFromData(): QVPlayerHealthLimitPopupView {
    return new QVPlayerHealthLimitPopupView();
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    for (const event of Object.values(QVPlayerHealthLimitPopupView.Events)) {
      this.getView().addTarget(this, () => this.onExit.notify(event), event);
    }
  }

  override handleKeyUpEvent(event: KeyboardEvent): void {
    // Both keys give `OK`, which is none of the view's button events, so a key press never counts
    // as ignoring or reviewing the limit.
    if (isEscape(event) || event.key === KeyboardKey.ENTER) this.onExit.notify(UIDialogOptions.OK);
  }
}
