/*
 * Decides whether the warning about squads is due, builds its popup and passes the answer on.
 * Callers ask shouldWarn first and then call present, which does not check again. A user who opts
 * out while confirming is remembered in UserSettings, and shouldWarn returns false from then on.
 */
import { UIDialogOptions } from '../../../core/constants/interfaceEnums.ts';
import { services } from '../../../registries.ts';
import { ModalStyle } from '../../../ui/base/KXViewController.ts';
import { gPopupClickShield } from '../../../ui/layers/shields.ts';
import { QVActionConfirmationPopupViewController } from '../../../ui/popups/QVActionConfirmationPopupViewController.ts';
import { QVOneClickZDCSquadConflictPopupView } from './QVOneClickZDCSquadConflictPopupView.ts';

/** Warns before the review when players would be missing in the user's squads. */
export class QVOneClickZDCSquadConflictPopupViewController extends QVActionConfirmationPopupViewController {
  /**
   * With no player in a squad there is nothing to warn about, whatever the setting says.
   */
  static shouldWarn(inSquadCount: number): boolean {
    return inSquadCount > 0 && !services.UserSettings.getOneClickZDCSquadWarningSkip();
  }

  static create(inSquadCount: number): QVOneClickZDCSquadConflictPopupViewController {
    const { Localization } = services;
    const popup = new QVOneClickZDCSquadConflictPopupViewController();
    popup.modalDisroroDezov = ModalStyle.FORM;
    popup.modalDisplayDimensions = { width: '392px' };
    popup.init();
    popup.setTitleText(Localization.localize('popup.oneclickZDC.squadConflict.title'));
    popup.setBodyText(Localization.localizeCount('popup.oneclickZDC.squadConflict.body', inSquadCount));
    popup.setConfirmButtonText(Localization.localize('popup.oneclickZDC.squadConflict.confirm'));
    popup.setCancelButtonText(Localization.localize('popup.cancel'));
    popup.toggleConfirmAlwaysDisplay(true);
    return popup;
  }

  /** `onExit` comes with any answer, and before `onConfirm`. */
  static present(
    owner: object,
    inSquadCount: number,
    onConfirm: () => void,
    onExit: () => void,
  ): QVOneClickZDCSquadConflictPopupViewController {
    const popup = this.create(inSquadCount);
    popup.onExit.observe(owner, (_, option) => {
      onExit();
      // Cancelling ends here, so an opt-out ticked before cancelling is not stored.
      if (option !== UIDialogOptions.OK) return;
      // The getter tells whether the popup should go on being shown; false means that the user has
      // opted out. The setting is written before onConfirm, so code run from there already sees
      // it.
      if (!popup.getShowConfirmationPopup()) services.UserSettings.setOneClickZDCSquadWarningSkip(true);
      onConfirm();
    });
    gPopupClickShield.setActivePopup(popup);
    return popup;
  }

  protected override _getViewInstanceFromData(): QVOneClickZDCSquadConflictPopupView {
    return new QVOneClickZDCSquadConflictPopupView();
  }
}
