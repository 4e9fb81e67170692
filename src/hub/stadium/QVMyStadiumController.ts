import { KXConfigurationRepository } from '../../backend/configuration/KXConfigurationRepository.ts';
import { getAppMain, getDefaultDispatcher, hasConnection } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { UIDialogOptions, UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { services } from '../../registries.ts';
import { GameTabTag } from '../../ui/layers/gameTabs.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { KXDialogView } from '../../ui/popups/KXDialogView.ts';
import { KXDialogViewController } from '../../ui/popups/KXDialogViewController.ts';
import { tell } from '../../ui/popups/messages.ts';

const DEFAULT_INTERVAL = 15;

/** Saves the stadium a while after the user has changed it, and asks what to do when that fails. */
export class QVMyStadiumController extends KXObject {
  /** The timer of the next save; 0 while nothing waits to be saved. */
  private saveTimeout = 0;
  private isDisplayingSaveStadiumPopup = false;

  startObservingSaveEvents(): void {
    getDefaultDispatcher().addObserver(AppNotification.STADIUM_SAVE_FAILED, this, this.eSaveStadiumPopup);
    getDefaultDispatcher().addObserver(AppNotification.STADIUM_SAVE_INTERVAL, this, this.startSaveInterval);
  }

  stopObservingSaveEvents(): void {
    getDefaultDispatcher().removeObserver(AppNotification.STADIUM_SAVE_FAILED, this);
    getDefaultDispatcher().removeObserver(AppNotification.STADIUM_SAVE_INTERVAL, this);
    this.isDisplayingSaveStadiumPopup = false; // a sign-out closes the popup without an answer
  }

  /** Further changes go with the save that is to come. */
  startSaveInterval(): void {
    if (this.saveTimeout) return;
    const { KEY_STADIUM_SAVE_INTERVAL } = KXConfigurationRepository;
    const seconds = getAppMain().getConfigRepository().getConfigNumber(KEY_STADIUM_SAVE_INTERVAL);
    const interval = (seconds > 0 ? seconds : DEFAULT_INTERVAL) * MS_PER_SECOND;
    this.saveTimeout = window.setTimeout(() => this.triggerStadiumSave(), interval);
  }

  stopSaveInterval(): void {
    clearTimeout(this.saveTimeout);
    this.saveTimeout = 0;
  }

  /** A save that fails comes back as `STADIUM_SAVE_FAILED`. */
  triggerStadiumSave(): void {
    this.stopSaveInterval();
    if (hasConnection() && services.Authentication.getBrixSession().isAuthenticated()) services.MyStadium.saveStadium();
    else tell(UINotificationType.NEGATIVE, 'notification.stadium.saveFailed');
  }

  /** Saves before the user leaves the session, who hears of a failure but can't do anything about it. */
  async saveFinally(): Promise<void> {
    const { success } = await resultOf(services.MyStadium.saveStadium());
    if (!success) tell(UINotificationType.NEGATIVE, 'notification.stadium.saveFailed');
  }

  eSaveStadiumPopup(): void {
    if (this.isDisplayingSaveStadiumPopup || !hasConnection()) return;
    this.isDisplayingSaveStadiumPopup = true;
    tell(UINotificationType.NEGATIVE, 'notification.stadium.saveFailed');
    const dialog = new KXDialogViewController({
      continueOption: { labelEnum: UIDialogOptions.RETRY },
      cancelOption: { labelEnum: UIDialogOptions.CANCEL },
      title: services.Localization.localize('mystadium.savepopup.title'),
      message: services.Localization.localize('mystadium.savepopup.description'),
      type: KXDialogView.Type.SAVE_FAILED,
    });
    dialog.init();
    dialog.onExit.observe(this, (exit, option) => {
      exit.unobserve(this);
      this.isDisplayingSaveStadiumPopup = false;
      this.answerFailure(option);
    });
    gPopupClickShield.setActivePopup(dialog);
  }

  override dealloc(): void {
    super.dealloc();
    this.stopSaveInterval();
    this.stopObservingSaveEvents();
  }

  /** Retrying saves again; anything else drops the changes and leaves the screen that shows them. */
  private answerFailure(option?: UIDialogOptions): void {
    if (!hasConnection()) {
      tell(UINotificationType.NEGATIVE, 'notification.stadium.logoutMessage');
    } else if (option === UIDialogOptions.RETRY) {
      services.MyStadium.saveStadium();
    } else if (option === UIDialogOptions.CANCEL) {
      services.MyStadium.discardChanges();
      getAppMain().getRootViewController().setGameViewTab(GameTabTag.HOME);
    }
  }
}
