import { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import { BasePopupViewController, isEscape } from './BasePopupViewController.ts';
import { KeyboardKey } from './KXKeyboardEventController.ts';
import { QVActionConfirmationPopupView } from './QVActionConfirmationPopupView.ts';
import type { Subject } from './Subject.ts';

const events = Object.values(QVActionConfirmationPopupView.Event);

/** Asks before an action with consequences: OK or CANCEL, and whether to ask again next time. */
export class QVActionConfirmationPopupViewController extends BasePopupViewController<QVActionConfirmationPopupView> {
  private showConfirmationPopup = true;

  protected override _getViewInstanceFromData(): QVActionConfirmationPopupView {
    return new QVActionConfirmationPopupView();
  }

  setTitleText(text: string): void {
    this.getView().setTitleText(text);
  }

  setBodyText(text: string): void {
    this.getView().setBodyText(text);
  }

  setWarning(text: string): void {
    this.getView().setWarning(text);
  }

  setSubject(subject: Subject): void {
    this.getView().setSubject(subject);
  }

  setLoss(): void {
    this.getView().setLoss();
  }

  setConfirmButtonText(text: string): void {
    this.getView().setConfirmButtonText(text);
  }

  setCancelButtonText(text: string): void {
    this.getView().setCancelButtonText(text);
  }

  /** Shows or removes the row with which the user can switch the question off. */
  toggleConfirmAlwaysDisplay(on: boolean): void {
    this.getView().toggleConfirmAlwaysButton(on);
  }

  /** False once the user has confirmed and doesn't want to be asked again. It can be read after the popup has ended. */
  getShowConfirmationPopup(): boolean {
    return this.showConfirmationPopup;
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    for (const event of events) this.getView().addTarget(this, this.handleViewEvent, event);
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    for (const event of events) this.getView().removeTarget(this, this.handleViewEvent, event);
  }

  override handleKeyUpEvent(event: KeyboardEvent): void {
    if (isEscape(event)) this.onExit.notify(UIDialogOptions.CANCEL);
    if (event.key === KeyboardKey.ENTER) this.onExit.notify(UIDialogOptions.OK);
  }

  private handleViewEvent(_view: QVActionConfirmationPopupView, event: string): void {
    const { CANCEL, CONFIRM_ALWAYS } = QVActionConfirmationPopupView.Event;
    if (event === CONFIRM_ALWAYS) this.showConfirmationPopup = false;
    this.onExit.notify(event === CANCEL ? UIDialogOptions.CANCEL : UIDialogOptions.OK);
  }
}
