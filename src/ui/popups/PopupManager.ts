import { getAppMain, getDefaultDispatcher, hasConnection } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import { QORLogoutReasonId } from '../../core/telemetry/telemetryEnums.ts';
import { plugins } from '../../platform/plugins.ts';
import { services } from '../../registries.ts';
import { askInPopup } from './askInPopup.ts';
import { Alerts, CONFIRM_DENY, Confirmations, SIGN_OUT } from './popupCatalogue.ts';
import type { PopupOption, QVPopupDTO } from './QVPopupDTO.ts';
import type { Subject } from './Subject.ts';

/** What the question is about, and what stands for "%1", "%2" … in its message. */
interface MessageForm {
  readonly params?: readonly (string | number)[];
  readonly subject?: Subject;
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
  private isTellingOfLostConnection = false;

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

  /**
   * Asks for the popup's primary option. Its other option and a dialog closed without an answer count as no. The platform's
   * dialogs have neither pictures nor colours: what needs them is a popup of the app's own.
   */
  showConfirmation(popup: QVPopupDTO, form: MessageForm = {}, onConfirm?: () => void, onCancel?: () => void): void {
    const { Localization } = services;
    const { params, subject } = form;
    if (subject || popup.buttonOptions.some(({ isLoss }) => isLoss)) {
      void this.askInApp(popup, form).then((isConfirmed) => (isConfirmed ? onConfirm : onCancel)?.());
      return;
    }
    this.isDisplaying = true;
    void plugins.dialogs
      .confirm(
        Localization.localize(popup.message, params),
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

  /**
   * Signs out of the game when the user has read it and there is still no connection; the account stays signed in. Else the
   * screen loads what it shows. A connection that comes and goes meanwhile is no news.
   */
  showNoInternetConnectionPopup(): void {
    if (this.isTellingOfLostConnection) return;
    this.isTellingOfLostConnection = true;
    this.showAlert(Alerts.NO_INTERNET_CONNECTION, () => {
      this.isTellingOfLostConnection = false;
      if (hasConnection()) getDefaultDispatcher().notify(AppNotification.APP_RETURN, this);
      else getAppMain().getLoginController()?.logout(QORLogoutReasonId.ERROR, true);
    });
  }

  getLocalizedDialogOption(option: UIDialogOptions): string {
    return services.Localization.localize(optionLabels[option]);
  }

  async askInApp(popup: QVPopupDTO, { params, subject }: MessageForm = {}): Promise<boolean> {
    const { Localization } = services;
    const isMain = ({ primaryActionFlag }: PopupOption): boolean => primaryActionFlag === true;
    const main = popup.buttonOptions.findIndex(isMain);
    const labels = this.getLabels(popup);
    const { isConfirmed } = await askInPopup({
      title: Localization.localize(popup.title),
      body: popup.message && Localization.localize(popup.message, params),
      subject,
      isLoss: popup.buttonOptions[main]?.isLoss ?? false,
      confirm: labels[main]!,
      cancel: labels.find((_, index) => index !== main)!,
    });
    return isConfirmed;
  }

  private getLabels({ buttonOptions }: QVPopupDTO): string[] {
    return buttonOptions.map(({ label, labelEnum }) =>
      label ? services.Localization.localize(label) : this.getLocalizedDialogOption(labelEnum),
    );
  }
}
