/*
 * Holds the two steps of a change to play time sharing: the question, then the request with its
 * effects on tracking, telemetry and messages. They are separate so that a caller can stop after a
 * no. Both answer with a boolean, which tells the caller whether the switch may stay as it is.
 */
import { getAppMain } from '../../core/appMain.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UIDialogOptions, UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { QOREventType, QORSettingsEventType } from '../../core/telemetry/telemetryEnums.ts';
import { services } from '../../registries.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { KXDialogViewController } from '../../ui/popups/KXDialogViewController.ts';
import { tell } from '../../ui/popups/messages.ts';

/** Asks whether the user is sure that play time may be counted from now on, or may not. */
export function confirmPlayTimeSharing(on: boolean): Promise<boolean> {
  const { Localization } = services;
  const popup = new KXDialogViewController({
    title: Localization.localize('playerHealth.sharingPopup.title'),
    message: on
      ? Localization.localize('playerHealth.sharingPopup.optin.description')
      : Localization.localize('playerHealth.sharingPopup.optout.description'),
    continueOption: { labelEnum: UIDialogOptions.YES },
    cancelOption: { labelEnum: UIDialogOptions.NO },
  });
  popup.init();
  // Observed before the popup is shown, so no exit can be missed. Only YES gives true; any other
  // way out counts as no.
  const answer = new Promise<boolean>((resolve) =>
    popup.onExit.observe(popup, (_, option) => resolve(option === UIDialogOptions.YES)),
  );
  gPopupClickShield.setActivePopup(popup);
  return answer;
}

/** Tells the back end whether play time may be counted, and the user whether that worked. */
export async function changePlayTimeSharing(on: boolean, errid = 'server_error'): Promise<boolean> {
  const { PlayerHealth, QOR } = services;
  const tracking = getAppMain().getPlayerHealthController();
  // When sharing ends, counting stops and the time so far is persisted before the request, not
  // after it.
  if (!on) {
    tracking.stopTimeTracking();
    PlayerHealth.persistTimeSpent();
  }
  const { success, status } = await resultOf(PlayerHealth.updatePlayerHealthOptin(on));
  if (!success) {
    const sid = String(services.Authentication.getBrixSession().id);
    QOR.sendData(QOREventType.ERROR, { sid, errid, type: QOR.getErrorType(status) });
    tell(UINotificationType.NEGATIVE, 'notification.playerHealth.toggleFailed');
    // A failed opt-out leaves sharing on, so the stopped tracking resumes. A failed opt-in needs
    // no such step, as tracking starts only after success.
    if (!on) tracking.startTimeTracking();
    return false;
  }
  const type = QORSettingsEventType.ENABLE_PLAY_TIME;
  QOR.sendData(QOREventType.SETTINGS, { status: on ? 'accepted' : 'declined', type });
  if (on) tracking.startTimeTracking();
  if (on) tell(UINotificationType.NEUTRAL, 'notification.playerHealth.enabled');
  else tell(UINotificationType.NEUTRAL, 'notification.playerHealth.disabled');
  return true;
}
