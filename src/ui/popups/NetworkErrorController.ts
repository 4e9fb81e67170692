/*
 * Maps the codes of failed requests to alerts and signs the user out after those that are
 * critical. `handleStatus` opens an alert and marks the controller as busy; codes that come
 * meanwhile wait in a queue. Closing the alert runs either `showNext`, which takes the next code,
 * or `signOut`, which empties the queue and logs out. One of these callbacks has to follow each
 * alert, because until then further failures are only queued.
 */
import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { getAppMain } from '../../core/appMain.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import { QOREventType, QORLogoutReasonId } from '../../core/telemetry/telemetryEnums.ts';
import { services, utils } from '../../registries.ts';
import { gClickShield } from '../layers/shields.ts';
import { QVPopupDTO } from './QVPopupDTO.ts';

/** The keys of an alert's texts. */
interface ErrorMessage {
  readonly title: string;
  readonly message: string;
}

/** After these the app can't go on: the user has to sign in again. */
const criticalCodes: readonly number[] = [
  BrixErrorCode.LOGGED_IN_ON_CONSOLE,
  BrixErrorCode.LOGGED_IN_ON_CONSOLE_LEGACY,
  BrixErrorCode.ACCOUNT_BANNED,
  BrixErrorCode.CAPTCHA_REQUIRED,
  BrixErrorCode.UNRECOVERABLE,
  HttpStatusCode.UNAUTHORIZED,
  HttpStatusCode.SERVER_ERROR,
];

const loggedInOnConsole: ErrorMessage = {
  title: 'signedontoanotherdevice.title',
  message: 'rpcErrorResponses.general.DORVANE_ERR_ALREADY_LOGGEDIN_ON_CONSOLE',
};
const invalidRequest: ErrorMessage = {
  title: 'popup.error.invalidrequestTitle',
  message: 'popup.error.invalidrequest',
};
const serviceIsDisabled: ErrorMessage = {
  title: 'popup.error.ServiceIsDisabledTitle',
  message: 'popup.error.ServiceIsDisabled',
};
const genericError: ErrorMessage = { title: 'popup.title.genericError', message: 'popup.body.genericError' };

/**
 * Statuses and error codes share this table. A code without an entry gets `genericError`.
 */
const messages: Readonly<Partial<Record<number, ErrorMessage>>> = {
  [HttpStatusCode.UNKNOWN]: {
    title: 'popup.error.networkerrorTitle',
    message: 'popup.error.networkerrorNotCritical',
  },
  [HttpStatusCode.NO_CONTENT]: invalidRequest,
  [HttpStatusCode.BAD_REQUEST]: invalidRequest,
  [BrixErrorCode.QV_BAD_REQUEST]: invalidRequest,
  [HttpStatusCode.UNAUTHORIZED]: {
    title: 'popup.error.unauthorized.title',
    message: 'popup.error.unauthorized.body',
  },
  [HttpStatusCode.NOT_FOUND]: { title: 'popup.error.serviceNotFoundTitle', message: 'popup.error.serviceNotFound' },
  [HttpStatusCode.RATE_LIMIT]: { title: 'popup.error.RateLimitHeader', message: 'popup.error.RateLimitBody' },
  [HttpStatusCode.SERVER_ERROR]: { title: 'popup.error.serverdownTitle', message: 'popup.error.serverdownSignOut' },
  [HttpStatusCode.SERVICE_UNAVAILABLE_ERROR]: serviceIsDisabled,
  [BrixErrorCode.SERVICE_IS_DISABLED]: serviceIsDisabled,
  [BrixErrorCode.LOGGED_IN_ON_CONSOLE]: loggedInOnConsole,
  [BrixErrorCode.LOGGED_IN_ON_CONSOLE_LEGACY]: loggedInOnConsole,
  [BrixErrorCode.CAPTCHA_REQUIRED]: {
    title: 'popup.error.captcharequiredTitle',
    message: 'popup.error.captcharequired',
  },
  [BrixErrorCode.PROFANITY]: { title: 'popup.error.profanityTitle', message: 'popup.error.profanity' },
  [BrixErrorCode.NO_CARD_EXISTS]: { title: 'popup.error.NoSuchCardTitle', message: 'popup.error.NoSuchCard' },
  [BrixErrorCode.SOME_ITEMS_NOT_FREE]: {
    title: 'popup.error.activesquad.itemsNotFreeTitle',
    message: 'popup.error.activesquad.itemsNotFreeMsg',
  },
  [BrixErrorCode.ACCOUNT_BANNED]: { title: 'error.banneduser.header', message: 'error.banneduser.body' },
  [BrixErrorCode.UNRECOVERABLE]: {
    title: 'popup.error.cannotcontinueTitle',
    message: 'popup.error.cannotcontinue',
  },
};

/**
 * Tells the user about failed requests, one alert at a time. Codes are the statuses and the error codes of answers, which
 * don't overlap.
 */
export class NetworkErrorController extends KXObject {
  private handlingError = false;
  /** What failed while an alert was open. */
  private queue: number[] = [];

  checkCriticalStatus(code: number): boolean {
    // Independent of the table of texts: a code with its own message still signs nobody out unless
    // it is listed in `criticalCodes`.
    return criticalCodes.includes(code);
  }

  generateDefaultErrorMessage(code: number): ErrorMessage {
    return messages[code] ?? genericError;
  }

  /** Shows the alert for a failure; when the app can't go on, the user is signed out of the game after it. */
  handleStatus(code: number): void {
    // A critical code has no effect while it waits. With the alert for a 404 open, a 500 leaves
    // the session alone until that alert is closed.
    if (this.handlingError) {
      this.queue.push(code);
      return;
    }
    // Set before anything else happens, so that a failure reported during the steps below is
    // queued and doesn't open a second alert.
    this.handlingError = true;
    const isCritical = this.checkCriticalStatus(code);
    // The session's clean-up comes before the alert opens, while the logout waits until the user
    // has closed it.
    if (isCritical) this.endSession();
    const { title, message } = this.generateDefaultErrorMessage(code);
    const alert = new QVPopupDTO(title, message, [{ labelEnum: UIDialogOptions.OK }]);
    // The callbacks are passed without their object, which works because both are arrow functions
    // that keep `this`.
    utils.PopupManager.showAlert(alert, isCritical ? this.signOut : this.showNext);
  }

  override dealloc(): void {
    this.handlingError = false;
    this.queue = [];
    super.dealloc();
  }

  private endSession(): void {
    // A loading shield that was up when the request failed would otherwise remain.
    gClickShield.reset();
    // Sent before the logout, while the session whose id it reports is still at hand. The report
    // is the same for each critical code, so a 401 also goes out as `server_error`.
    services.QOR.sendData(QOREventType.ERROR, {
      custom: services.QOR.getRequestMetrics(),
      sid: services.Authentication.getBrixSession().id,
      type: 'disconnect',
      errid: 'server_error',
      server_type: 'brix',
    });
    services.PlayerHealth.storeUnsavedTimeSpent();
  }

  private readonly showNext = (): void => {
    // Has to come before `handleStatus`, which would otherwise put the code straight back into the
    // queue.
    this.handlingError = false;
    const next = this.queue.shift();
    // Compared with `undefined` because 0 is a code too: a test for truth would swallow it and
    // leave those behind it waiting until another alert is closed.
    if (next !== undefined) this.handleStatus(next);
  };

  /** What failed up to now concerns the session that ends, and must not disturb the next one. */
  private readonly signOut = (): void => {
    this.handlingError = false;
    this.queue = [];
    // Without a login controller the alert just closes and nobody is signed out.
    getAppMain().getLoginController()?.logout(QORLogoutReasonId.ERROR, true);
  };
}
