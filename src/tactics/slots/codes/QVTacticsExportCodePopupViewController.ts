/*
 * Shows the code that it was constructed with and writes it to the clipboard on a tap on the
 * confirm button or on Enter. Cancelling, by button or Escape, notifies onExit. Copying does not,
 * so the popup stays open and the user can copy again.
 */
import { UIDialogOptions, UINotificationType } from '../../../core/constants/interfaceEnums.ts';
import { tell } from '../../../ui/popups/messages.ts';
import { plugins } from '../../../platform/plugins.ts';
import { services } from '../../../registries.ts';
import { BasePopupViewController, isEscape } from '../../../ui/popups/BasePopupViewController.ts';
import { KeyboardKey } from '../../../ui/popups/KXKeyboardEventController.ts';
import { QVTacticsExportCodePopupView } from './QVTacticsExportCodePopupView.ts';

const { CANCEL, COPY } = QVTacticsExportCodePopupView.Event;

/** Shows a tactic's share code, for the user to pass on. */
export class QVTacticsExportCodePopupViewController extends BasePopupViewController<QVTacticsExportCodePopupView> {
  /**
   * Both the input and the clipboard get their text from here, so what is copied does not depend
   * on the input.
   */
  private readonly tacticCode: string;

  constructor({ tacticCode }: { readonly tacticCode: string }) {
    super();
    this.tacticCode = tacticCode;
  }

  protected override _getViewInstanceFromData(): QVTacticsExportCodePopupView {
    return new QVTacticsExportCodePopupView();
  }

  override viewDidAppear(): void {
    const { Localization } = services;
    const view = this.getView();
    view.setTitle(Localization.localize('tactics.button.exportTacticCode'));
    view.setConfirmButtonLabel(Localization.localize('tactics.button.copyTacticsCode'));
    view.setDescription(Localization.localize('tactics.exportCodePopup.description'));
    view.setInputValue(this.tacticCode);
    view.addTarget(this, this.cancel, CANCEL);
    view.addTarget(this, this.copy, COPY);
    // Comes last, so the texts, the code and the listeners are in place when the base does its
    // part.
    super.viewDidAppear();
  }

  override handleKeyUpEvent(event: KeyboardEvent): void {
    if (isEscape(event)) this.cancel();
    // Nobody waits for the copy: a failed write is dealt with inside it, so the key handler can
    // drop the promise.
    if (event.key === KeyboardKey.ENTER) void this.copy();
  }

  /** Where the system refuses, the user can still copy the code by hand. */
  private async copy(): Promise<void> {
    // Turns both outcomes into a boolean, so a refused write does not throw and merely leaves out
    // the notice below.
    const isCopied = await plugins.clipboard.writeText(this.tacticCode).then(
      () => true,
      () => false,
    );
    if (isCopied) tell(UINotificationType.POSITIVE, 'notification.tactics.exportCode.success');
  }

  private cancel(): void {
    this.onExit.notify(UIDialogOptions.CANCEL);
  }
}
