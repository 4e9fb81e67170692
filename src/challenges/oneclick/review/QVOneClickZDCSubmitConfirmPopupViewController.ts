/*
 * Builds the popup that asks for the final confirmation, with the number of players and their
 * score in its text. The caller observes onExit and puts the popup on the shield itself; create
 * only prepares it. Whether the excess is shown is left to the view.
 */
import { services } from '../../../registries.ts';
import { ModalStyle } from '../../../ui/base/KXViewController.ts';
import { QVActionConfirmationPopupViewController } from '../../../ui/popups/QVActionConfirmationPopupViewController.ts';
import { QVOneClickZDCSubmitConfirmPopupView } from './QVOneClickZDCSubmitConfirmPopupView.ts';

/** The last question before players leave the club for a challenge. */
export class QVOneClickZDCSubmitConfirmPopupViewController extends QVActionConfirmationPopupViewController {
  /** `totalAfter` is the challenge's score with the selected players. */
  static create(
    count: number,
    selectedScore: number,
    totalAfter: number,
    scoreRequirement: number,
  ): QVOneClickZDCSubmitConfirmPopupViewController {
    const { Localization } = services;
    // The order matters, as the body text takes its values by position: first the count, then the
    // score.
    const numbers = [count, selectedScore].map((value) => Localization.localizeNumber(value));
    const popup = new QVOneClickZDCSubmitConfirmPopupViewController();
    popup.modalDisroroDezov = ModalStyle.FORM;
    popup.modalDisplayDimensions = { width: '392px' };
    popup.init();
    popup.setTitleText(Localization.localize('popup.oneclickZDC.submitConfirm.title'));
    popup.setBodyText(Localization.localize('popup.oneclickZDC.submitConfirm.body', numbers));
    popup.setConfirmButtonText(Localization.localize('common.dialog.confirm'));
    popup.setCancelButtonText(Localization.localize('popup.cancel'));
    // The view's init() hides the warning card, so this has to come after it.
    popup.setOverLimit(totalAfter, scoreRequirement);
    return popup;
  }

  override getView(): QVOneClickZDCSubmitConfirmPopupView {
    // The cast holds because _getViewInstanceFromData below creates this very class; change both
    // together.
    return super.getView() as QVOneClickZDCSubmitConfirmPopupView;
  }

  protected override _getViewInstanceFromData(): QVOneClickZDCSubmitConfirmPopupView {
    return new QVOneClickZDCSubmitConfirmPopupView();
  }

  setOverLimit(totalAfter: number, scoreRequirement: number): void {
    this.getView().setOverLimit(totalAfter, scoreRequirement);
  }
}
