/*
 * Runs the import popup in two steps that share one confirm button. The first tap decodes the code
 * and, if that works, keeps the tactic and has the view show it; the second tap hands that same
 * tactic to onConfirm and leaves the popup. Nothing is changed in the squad here, so whoever opens
 * the popup has to observe onConfirm and do the import.
 */
import { KXObservable } from '../../../core/base/KXObservable.ts';
import { UIDialogOptions, UINotificationType } from '../../../core/constants/interfaceEnums.ts';
import { tell } from '../../../ui/popups/messages.ts';
import { services } from '../../../registries.ts';
import {
  decodeCode,
  decodeLegacyCode,
  LEGACY_SHARE_CODE_LENGTH,
  SHARE_CODE_LENGTH,
  type SharedTactic,
} from '../../../squads/data/tactics/shareCode.ts';
import { holdTaps } from '../../../ui/base/presentation/holdTaps.ts';
import { BasePopupViewController, isEscape } from '../../../ui/popups/BasePopupViewController.ts';
import { QVTacticsImportCodePopupView, type CodeEntry } from './QVTacticsImportCodePopupView.ts';

const { CANCEL, CHANGE, CONTINUE } = QVTacticsImportCodePopupView.Event;

/** Takes a share code from the user, who sees what it holds before it is used. */
export class QVTacticsImportCodePopupViewController extends BasePopupViewController<QVTacticsImportCodePopupView> {
  readonly onConfirm = new KXObservable<[tactic: SharedTactic]>();
  /** What the user has been shown. */
  private tactic: SharedTactic | undefined;

  protected override _getViewInstanceFromData(): QVTacticsImportCodePopupView {
    return new QVTacticsImportCodePopupView();
  }

  override viewDidAppear(): void {
    const { Localization } = services;
    const view = this.getView();
    view.setTitle(Localization.localize('tactics.button.importTacticCode'));
    view.setConfirmButtonLabel(Localization.localize('tactics.button.confirmImportCode'));
    view.setDescription(Localization.localize('tactics.importCodePopup.description1'));
    // Nothing has been typed yet. From the first CHANGE on, onCodeChange decides.
    view.setConfirmButtonEnabled(false);
    view.addTarget(this, this.cancel, CANCEL);
    view.addTarget(this, this.onCodeChange, CHANGE);
    view.addTarget(this, this.onContinue, CONTINUE);
    super.viewDidAppear();
  }

  override handleKeyUpEvent(event: KeyboardEvent): void {
    if (isEscape(event)) this.cancel();
  }

  override dealloc(): void {
    this.onConfirm.dealloc();
    super.dealloc();
  }

  private onCodeChange(_view: object, _event: string, { code }: CodeEntry): void {
    // Only the length counts here. Text of a fitting length that is no code still enables the
    // button, and onContinue turns it down when decoding fails.
    this.getView().setConfirmButtonEnabled([LEGACY_SHARE_CODE_LENGTH, SHARE_CODE_LENGTH].includes(code.length));
  }

  private onContinue(_view: object, _event: string, { code }: CodeEntry): void {
    if (this.tactic) {
      this.onConfirm.notify(this.tactic);
      // The exit reports CANCEL after a success too, so onConfirm is the only sign that a tactic
      // was taken. It is notified first because dealloc shuts it down.
      this.cancel();
      return;
    }
    const isLegacy = code.length === LEGACY_SHARE_CODE_LENGTH;
    // The result stays undefined when decoding fails, so the field remains and the next tap
    // decodes again.
    this.tactic = isLegacy ? decodeLegacyCode(code) : decodeCode(code);
    if (this.tactic) {
      this.getView().renderTacticsInfo(this.tactic, isLegacy);
      holdTaps(this.getView().getRootElement()); // a second tap would use what nobody has read yet
    } else {
      tell(UINotificationType.NEGATIVE, 'notification.tactics.shareCodeInvalid');
    }
  }

  private cancel(): void {
    this.onExit.notify(UIDialogOptions.CANCEL);
  }
}
