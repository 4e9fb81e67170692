import { getAppMain } from '../../core/appMain.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import { QORLogoutReasonId } from '../../core/telemetry/telemetryEnums.ts';
import type { Morphology } from '../../core/texts/KXLocalizationService.ts';
import { plugins } from '../../platform/plugins.ts';
import { services } from '../../registries.ts';
import { Alerts, CONFIRM_DENY, Confirmations, SIGN_OUT } from './popupCatalogue.ts';
import type { QVPopupDTO } from './QVPopupDTO.ts';

/** What stands for "%1", "%2" … in the message, and the grammatical form that the message takes. */
interface MessageForm {
  readonly params?: readonly (string | number)[];
  readonly morphology?: Morphology;
}

const optionLabels: Readonly<Record<UIDialogOptions, string>> = {
  [UIDialogOptions.YES]: 'popup.yes',
  [UIDialogOptions.NO]: 'popup.no',
  [UIDialogOptions.OK]: 'common.dialog.ok',
  [UIDialogOptions.CANCEL]: 'common.dialog.cancel',
  [UIDialogOptions.RETRY]: 'kvarodown.retry',
  [UIDialogOptions.SIGN_OUT]: 'more.signout.button',
  [UIDialogOptions.TAKE_ME]: 'popup.takeMeThere',
  [UIDialogOptions.ENABLE]: 'common.dialog.enable',
  [UIDialogOptions.DISABLE]: 'common.dialog.disable',
};

/** Shows the platform's own dialogs, which cover the whole app and don't wait for the popup queue. */
export class PopupManager extends KXObject {
  readonly Alerts = Alerts;
  readonly Confirmations = Confirmations;
  readonly CONFIRM_DENY = CONFIRM_DENY;
  readonly SIGN_OUT = SIGN_OUT;

  private isDisplaying = false;

  /** Whether a native dialog is open; of two at once, until the first has closed. */
  displayingNativePopup(): boolean {
    return this.isDisplaying;
  }

  showAlert(popup: QVPopupDTO, onClose?: () => void, params?: MessageForm['params']): void {
    const { Localization } = services;
    const [label = ''] = this.getLabels(popup);
    this.isDisplaying = true;
    void plugins.dialogs
      .alert(Localization.localize(popup.message, params), Localization.localize(popup.title), label)
      .then(() => {
        this.isDisplaying = false;
        onClose?.();
      });
  }

  /** Asks for the popup's primary option. Its other option and a dialog closed without an answer count as no. */
  showConfirmation(
    popup: QVPopupDTO,
    { params, morphology }: MessageForm = {},
    onConfirm?: () => void,
    onCancel?: () => void,
  ): void {
    const { Localization } = services;
    this.isDisplaying = true;
    void plugins.dialogs
      .confirm(
        Localization.localize(popup.message, params, morphology),
        Localization.localize(popup.title),
        this.getLabels(popup),
        popup.buttonOptions.findIndex(({ primaryActionFlag }) => primaryActionFlag) + 1,
      )
      .then((pressed) => {
        this.isDisplaying = false;
        if (popup.buttonOptions[pressed - 1]?.primaryActionFlag) onConfirm?.();
        else onCancel?.();
      });
  }

  /** Signs out of the game when the user has read it; the account stays signed in. */
  showNoInternetConnectionPopup(): void {
    const loginController = getAppMain().getLoginController();
    this.showAlert(Alerts.NO_INTERNET_CONNECTION, () => loginController?.logout(QORLogoutReasonId.ERROR, true));
  }

  getLocalizedDialogOption(option: UIDialogOptions): string {
    return services.Localization.localize(optionLabels[option]);
  }

  private getLabels({ buttonOptions }: QVPopupDTO): string[] {
    return buttonOptions.map(({ labelEnum }) => this.getLocalizedDialogOption(labelEnum));
  }
}
