import { AuthEnvironment } from '../../backend/session/AuthEnvironment.ts';
import { getAppMain } from '../../core/appMain.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UserSettingsKey } from '../../core/constants/UserSettingsKey.ts';
import { QOREventType, type QORLogoutReasonId } from '../../core/telemetry/telemetryEnums.ts';
import { services } from '../../registries.ts';
import type { QVLoginView } from '../screens/account/QVLoginView.ts';
import { resetModels } from './resetModels.ts';

/** Ends what runs while someone plays. */
export function stopWatchingSession(): void {
  getAppMain().getSettingsUpdateController().stopPolling();
  getAppMain().getPlayerHealthController().stopTimeTracking();
  getAppMain().getStadiumController().stopSaveInterval();
  getAppMain().getStadiumController().stopObservingSaveEvents();
}

/** So long a user who leaves waits for what is still to be saved: a dead server must not hold anybody. */
const SAVE_PATIENCE = 20_000;

/** Whether the console would play old squads if the user left now. */
export function hasUnsavedSquads(): boolean {
  return services.Squad.hasUnsaved() || services.ZDC.hasUnsaved();
}

/** Sends what the back end doesn't know yet. Settles with the answers. */
export function sendUnsaved(): Promise<unknown> {
  return Promise.all([
    resultOf(services.PlayerHealth.persistTimeSpent()),
    getAppMain().getStadiumController().saveFinally(),
    services.Squad.saveAll(),
    services.ZDC.saveAll(),
  ]);
}

/** Hands over what the back end doesn't know yet, as far as it takes it. */
export async function saveSession(): Promise<void> {
  if (!services.Authentication.getBrixSession().isAuthenticated()) return;
  const end = new Promise((resolve) => setTimeout(resolve, SAVE_PATIENCE));
  await Promise.race([sendUnsaved().then(() => services.QVBrixRequestQueue.whenSaved()), end]);
}

async function endGameSession(reason: QORLogoutReasonId): Promise<void> {
  if (!services.Authentication.getBrixSession().isAuthenticated()) return;
  await saveSession();
  const custom = services.QOR.getRequestMetrics();
  services.QOR.sendData(QOREventType.LOGOUT, { custom, end_reason: reason, type: 'brix' });
  await resultOf(services.Authentication.unauthenticate(AuthEnvironment.BRIX));
}

/** Signs out of the game and, unless the tokens are kept, of the account; that one whatever becomes of the other. */
export async function endSessions(reason: QORLogoutReasonId, keepTokens: boolean): Promise<void> {
  if (!keepTokens) services.Identity.announceLogout();
  try {
    await endGameSession(reason);
  } finally {
    if (!keepTokens) await new Promise<void>((resolve) => services.Identity.logout(resolve));
  }
}

/** Forgets the user and shows the sign-in screen. */
export function resetApp(): void {
  resetModels();
  services.Authentication.reset();
  services.User.reset();
  services.UserSettings.clearUserKey();
  services.UserSettings.removeSessionItem(UserSettingsKey.ONE_CLICK_ZDC_SORT_DIRECTION);
  services.UserSettings.removeSessionItem(UserSettingsKey.ONE_CLICK_ZDC_TRADE_STATUS);
  const root = getAppMain().getRootViewController();
  if (root.showLoginView()) return;
  const view = root.getPresentedViewController()?.getView() as Partial<QVLoginView> | undefined;
  view?.enableLoginButton?.(true); // a screen that is still on its way enables it itself
}
