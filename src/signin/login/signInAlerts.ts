import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import { Alerts } from '../../ui/popups/popupCatalogue.ts';
import { QVPopupDTO } from '../../ui/popups/QVPopupDTO.ts';

const OK = [{ labelEnum: UIDialogOptions.OK }];

export const genericError = new QVPopupDTO('popup.title.genericError', 'popup.body.genericError', OK);

const alerts: Readonly<Partial<Record<number, QVPopupDTO>>> = {
  [HttpStatusCode.UNAUTHORIZED]: new QVPopupDTO('popup.error.unauthorized.title', 'popup.error.unauthorized.body', OK),
  [BrixErrorCode.ACCOUNT_BANNED]: Alerts.ACCOUNT_BANNED,
  [BrixErrorCode.DID_CREATE_EXCEEDED]: Alerts.DID_CREATE_EXCEEDED,
  [BrixErrorCode.DID_LOGIN_EXCEEDED]: Alerts.DID_LOGIN_EXCEEDED,
  [BrixErrorCode.DEVICE_SUSPENDED]: Alerts.DEVICE_SUSPENDED,
  [BrixErrorCode.GEOIP_DENIED]: Alerts.GEOIP_DENIED,
};

const AGAIN = [{ labelEnum: UIDialogOptions.RETRY, primaryActionFlag: true }, { labelEnum: UIDialogOptions.SIGN_OUT }];
const askToRepeat = (message: string) => new QVPopupDTO('popup.ostrelUnavailableTitle', message, AGAIN);
const unreachable = askToRepeat('popup.ostrelUnavailable');
const busy = askToRepeat('popup.error.RateLimitBody');
const down = askToRepeat('popup.error.serverdown');

/**
 * Asks whether to repeat what has failed, where that can help: the back end hasn't refused it, but was out of reach or in
 * trouble, or something else has answered, as a hotspot does.
 */
export function findRepeatQuestion(code: number): QVPopupDTO | undefined {
  if (code < HttpStatusCode.BAD_REQUEST) return unreachable;
  if (code === HttpStatusCode.RATE_LIMIT) return busy;
  return code >= HttpStatusCode.SERVER_ERROR && code < BrixErrorCode.ACCOUNT_BANNED ? down : undefined;
}

/** Tells why the game-mode back end has not signed the user in. */
export function findSignInAlert(code: number): QVPopupDTO {
  return alerts[code] ?? Alerts.SERVER_DOWN;
}
