/*
 * Lets the user pick one bulk action in a popup and hands the choice to whoever observes onExit.
 * Each event of the view goes out unchanged as the result, so an observer can use it as a key
 * right away.
 */
import { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { BasePopupViewController, isEscape } from '../../ui/popups/BasePopupViewController.ts';
import { KeyboardKey } from '../../ui/popups/KXKeyboardEventController.ts';
import { QVBulkActionPopupView, type BulkAction } from './QVBulkActionPopupView.ts';

/** Asks what to do with all items of a section. Its result is the action, or none when the user has changed their mind. */
export class QVBulkActionPopupViewController extends BasePopupViewController<
  QVBulkActionPopupView,
  BulkAction | UIDialogOptions
> {
  protected override _getViewInstanceFromData(): QVBulkActionPopupView {
    return new QVBulkActionPopupView();
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const view = this.getView();
    for (const button of [view.getExitBtn(), view.getCancelBtn()]) {
      button.addTarget(this, this.closePopup, EventType.TAP);
    }
    for (const action of Object.values(QVBulkActionPopupView.Events)) {
      view.addTarget(this, () => this.onExit.notify(action), action);
    }
  }

  override handleKeyUpEvent(event: KeyboardEvent): void {
    // Both keys give a UIDialogOptions value and not an action, so whoever maps results to actions
    // has to let these pass.
    if (isEscape(event)) this.onExit.notify(UIDialogOptions.CANCEL);
    if (event.key === KeyboardKey.ENTER) this.onExit.notify(UIDialogOptions.OK);
  }
}
