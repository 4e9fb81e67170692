/*
 * Supplies what the shared session request needs to talk to the game-mode back end: its
 * environment, its session header, its session, its result and error classes, and its rules for
 * refusals. The base class does the sending, the new sign-in and the delivery, and calls the
 * methods here along the way. When an answer is refused, it first searches the body for the known
 * texts, then looks up the resulting code, or else the HTTP status, in the table of codes. A code
 * without an entry serves as the status itself.
 */
import { AuthEnvironment } from '../session/AuthEnvironment.ts';
import type { JWSessionEntity } from '../session/JWSessionEntity.ts';
import { BrixErrorReason } from '../wire/errors.ts';
import { BrixErrorCode } from './BrixErrorCode.ts';
import { HttpStatusCode } from './HttpStatusCode.ts';
import { KXSessionHttpRequest, type RefusalRules } from './KXSessionHttpRequest.ts';
import { QVHttpResponseDTO } from './QVHttpResponseDTO.ts';
import { QVServerErrorVO } from './QVServerErrorVO.ts';

/**
 * The Record type demands an entry for every BrixErrorCode, so a new code does not compile until
 * it has a status here. Callers see the status in the result and the code in its error: 470 gives
 * status 403 with error code 470. The reason given here is used only when the body is not a
 * string; even an empty string takes its place.
 */
const codes: Readonly<Record<BrixErrorCode, readonly [status: number, reason: string]>> = {
  [BrixErrorCode.REGION_MISMATCH]: [403, "The Sony account region doesn't match the console region"],
  [BrixErrorCode.ACCOUNT_MISMATCH]: [403, "The current KX and first-party accounts don't match each other"],
  [BrixErrorCode.CHEMISTRY_VERSION_MISMATCH]: [403, ''],
  [BrixErrorCode.EVENT_EXPIRED]: [409, 'A required resource for the request has expired'],
  [BrixErrorCode.CAPTCHA_REQUIRED]: [401, 'CAPTCHA check must be performed'],
  [BrixErrorCode.QV_BAD_REQUEST]: [400, 'The server did not process the request due to a client error'],
  [BrixErrorCode.PERMISSION_DENIED]: [403, 'Cannot perform actions on objects not owned by the user'],
  [BrixErrorCode.STATE_INVALID]: [403, 'The state of the item is not compatible with the request'],
  [BrixErrorCode.NO_BID_TOKENS]: [403, "The user doesn't have enough bid tokens for the request"],
  [BrixErrorCode.NO_TITLE_ID]: [403, 'The user does not have a Sony Title ID set from console login'],
  [BrixErrorCode.NO_USER]: [403, 'The requested user data does not exist'],
  [BrixErrorCode.NAME_EXISTS]: [403, 'The request contains data that already exists'],
  [BrixErrorCode.PROFANITY]: [400, 'The request contains data flagged by the profanity filter'],
  [BrixErrorCode.LOGGED_IN_ON_CONSOLE_LEGACY]: [403, 'The user is already logged in on console'],
  [BrixErrorCode.DELETING_LAST_SQUAD]: [403, 'Cannot delete your last squad'],
  [BrixErrorCode.NOT_ENOUGH_CREDIT]: [403, "The user doesn't have enough credit for the request"],
  [BrixErrorCode.ITEM_EXISTS]: [409, 'Cannot perform this request while items remain unassigned'],
  [BrixErrorCode.DUPLICATE_ITEM_TYPE]: [409, 'Cannot send duplicate unique items to the club pile'],
  [BrixErrorCode.DESTINATION_FULL]: [409, 'The requested destination item pile is full'],
  [BrixErrorCode.LOGGED_IN_ON_CONSOLE]: [403, 'The user is already logged in on console'],
  [BrixErrorCode.NO_CARD_EXISTS]: [404, 'Cannot perform actions on a non-existent item'],
  [BrixErrorCode.CARD_IN_TRADE]: [409, 'Cannot modify items currently listed for auction'],
  [BrixErrorCode.INVALID_DECK]: [409, 'Cannot perform this request on the item in its current pile'],
  [BrixErrorCode.NO_TRADE_EXISTS]: [404, 'Cannot perform actions on a non-existent auction'],
  [BrixErrorCode.INVALID_OWNER]: [403, 'Cannot modify items you do not own'],
  [BrixErrorCode.SERVICE_IS_DISABLED]: [503, 'The server refused the request because the service is disabled'],
  [BrixErrorCode.PLAYER_HAS_RED_CARD]: [409, 'The player item has a red card and cannot be moved'],
  [BrixErrorCode.REMOVE_WATCH_FAILURE]: [500, "The server was unable to remove the item's watch status"],
  [BrixErrorCode.SWAP_ITEM_WITH_ITSELF]: [400, 'Cannot swap an item with itself'],
  [BrixErrorCode.DID_CREATE_EXCEEDED]: [403, 'The user has exceeded the club creation limit'],
  [BrixErrorCode.DID_LOGIN_EXCEEDED]: [403, 'The user has exceeded the login request limit'],
  [BrixErrorCode.DEVICE_SUSPENDED]: [403, 'The user has been banned'],
  [BrixErrorCode.ZDC_EXPIRED]: [403, 'Cannot perform actions on an expired squad building challenge'],
  [BrixErrorCode.LOCKED_TRANSFER_MARKET]: [403, 'The user does not have access to the Transfer Market'],
  [BrixErrorCode.SOME_ITEMS_NOT_FREE]: [409, 'Cannot perform actions on items currently being used in a match'],
  [BrixErrorCode.UNABLE_TO_APPLY]: [403, ''],
  [BrixErrorCode.ACCOUNT_BANNED]: [403, 'The account has been banned'],
  [BrixErrorCode.UPDATE_REQUIRED]: [403, 'A client update is required to authenticate'],
  [BrixErrorCode.GEOIP_DENIED]: [451, 'Cannot access due to legal requirements in your region'],
  [BrixErrorCode.UNRECOVERABLE]: [500, ''],
};

/**
 * The first text found anywhere in the body wins, so the order matters if one body holds several.
 * A code found this way still goes through the table: an HTTP 500 whose body holds the
 * GEOIP_DENIED text ends as status 451. An entry with a status alone leaves the error undefined. A
 * 401 usually leads to a new sign-in first, and its body is read only if that is not possible or
 * does not help.
 */
const refusalRules: RefusalRules = {
  codes,
  texts: [
    [BrixErrorReason.MULTIPLE_SESSION, { code: BrixErrorCode.LOGGED_IN_ON_CONSOLE }],
    [BrixErrorReason.WRONG_CREDENTIALS, { status: HttpStatusCode.UNAUTHORIZED }],
    [BrixErrorReason.INVALID_CREDENTIALS, { status: HttpStatusCode.UNAUTHORIZED }],
    [BrixErrorReason.BANNED, { code: BrixErrorCode.ACCOUNT_BANNED }],
    [BrixErrorReason.CLIENT_VERSION_EXPIRED, { code: BrixErrorCode.UPDATE_REQUIRED }],
    [BrixErrorReason.CLIENT_VERSION_UNKNOWN, { code: BrixErrorCode.UPDATE_REQUIRED }],
    [BrixErrorReason.GEOIP_DENIED, { code: BrixErrorCode.GEOIP_DENIED }],
  ],
};

/** A request to the game-mode back end. */
export class QVHttpRequest<Content = unknown> extends KXSessionHttpRequest<Content> {
  /**
   * Chooses which back end to sign in to again; sign-in answers for another environment are
   * ignored while waiting.
   */
  protected readonly _environment = AuthEnvironment.BRIX;
  /**
   * Carries the session's id, and is left out when there is no session.
   */
  protected readonly _sessionHeader = 'X-QV-SID';
  protected readonly _refusalRules = refusalRules;

  /**
   * Runs first while the base class is being constructed, before the fields above have their
   * values, so it must not use them. Later calls are compared by identity with that first session:
   * as soon as another object or undefined comes back, the request counts as over.
   */
  protected _getSession(): JWSessionEntity | undefined {
    return this.authDelegate?.getBrixSession();
  }

  /**
   * A new result starts as a failure, and refusals rely on that, since they never set success
   * themselves.
   */
  protected _createResult(): QVHttpResponseDTO<Content> {
    return new QVHttpResponseDTO();
  }

  /**
   * The class is part of an error's identity: equals tells this back end's 470 from the other's by
   * the constructor.
   */
  protected _createError(code: number, reason: string): QVServerErrorVO {
    return new QVServerErrorVO(code, reason);
  }
}
