import { DwenErrorCode } from '../../../backend/wire/errors.ts';
import { HttpStatusCode } from '../../../backend/requests/HttpStatusCode.ts';
import { getAppMain, hasConnection } from '../../../core/appMain.ts';
import { UINotificationType } from '../../../core/constants/interfaceEnums.ts';
import { tell, type Outcome } from '../../../ui/popups/messages.ts';
import { services, utils } from '../../../registries.ts';
import { GameTabTag } from '../../../ui/layers/gameTabs.ts';

const { FORBIDDEN, SERVER_ERROR, SERVICE_UNAVAILABLE_ERROR, UNAUTHORIZED } = HttpStatusCode;
const closedStatuses: readonly number[] = [FORBIDDEN, SERVICE_UNAVAILABLE_ERROR, SERVER_ERROR];

/** Whether the season can't be used for now. */
export function isSeasonClosed(status: number): boolean {
  return hasConnection() && closedStatuses.includes(status);
}

/** Whether there is another season by now, or none. What is left of the former one waits at home. */
export function hasSeasonEnded({ error }: Partial<Outcome>): boolean {
  return error?.code === DwenErrorCode.EVENT_EXPIRED;
}

/** Says why a request of the season has failed. When the season is closed, the user finds the home screen again. */
export function handleDwenError(status: number, otherMessage = 'popup.body.genericError'): void {
  if (!hasConnection()) {
    utils.PopupManager.showAlert(utils.PopupManager.Alerts.NO_INTERNET_CONNECTION);
  } else if (isSeasonClosed(status)) {
    services.Objectives.flushCampaignCache();
    getAppMain().getRootViewController().setGameViewTab(GameTabTag.HOME);
  } else if (status === UNAUTHORIZED) {
    getAppMain().getNetworkErrorController().handleStatus(status);
  } else {
    tell(UINotificationType.NEGATIVE, otherMessage);
  }
}
