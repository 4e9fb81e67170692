/*
 * Supplies what is particular to requests to the season's back end: the environment, the session
 * and its header name, the rules for refusals, and the classes of results and errors. The sending
 * itself is inherited. Two constant tables, shared by all these requests, describe the refusals:
 * one leads from an error code to a status and reason, the other from a reason text to a code or a
 * status.
 */
import { AuthEnvironment } from '../session/AuthEnvironment.ts';
import type { JWSessionEntity } from '../session/JWSessionEntity.ts';
import { DwenErrorCode, DwenErrorReason } from '../wire/errors.ts';
import { HttpStatusCode } from './HttpStatusCode.ts';
import { JWHttpResponseDTO } from './JWHttpResponseDTO.ts';
import { JWServerErrorVO } from './JWServerErrorVO.ts';
import { KXSessionHttpRequest, type RefusalRules } from './KXSessionHttpRequest.ts';

/**
 * Most codes share the status 403, so only the code tells a ban from a taken name. The 503 of a
 * disabled service counts as trouble for `isInTrouble`, which begins at 500; the 403 and 409
 * entries count as a clear no.
 */
const codes: Readonly<Record<DwenErrorCode, readonly [status: number, reason: string]>> = {
  [DwenErrorCode.PROFANITY]: [403, 'The request contains data flagged by the profanity filter'],
  [DwenErrorCode.PERMISSION_DENIED]: [403, 'Cannot perform actions on objects not owned by the user'],
  [DwenErrorCode.STATE_INVALID]: [403, 'The state of the item is not compatible with the request'],
  [DwenErrorCode.NO_USER]: [403, 'The requested user data does not exist'],
  [DwenErrorCode.NAME_EXISTS]: [403, 'The request contains data that already exists'],
  [DwenErrorCode.LOGGED_IN_ON_CONSOLE]: [403, 'The user is already logged in on console'],
  [DwenErrorCode.CREATE_LIMIT_EXCEEDED]: [403, ''],
  [DwenErrorCode.LOGIN_LIMIT_EXCEEDED]: [403, 'The user has exceeded the login request limit'],
  [DwenErrorCode.ACCOUNT_BANNED]: [403, 'The user has been banned'],
  [DwenErrorCode.REGION_MISMATCH]: [403, "The Sony account region doesn't match the console region"],
  [DwenErrorCode.ACCOUNT_MISMATCH]: [403, "The current KX and first-party accounts don't match each other"],
  [DwenErrorCode.NO_TITLE_ID]: [403, 'The user does not have a Sony Title ID set from console login'],
  [DwenErrorCode.SERVICE_IS_DISABLED]: [503, 'The server refused the request because the service is disabled'],
  [DwenErrorCode.EVENT_EXPIRED]: [409, 'A required resource for the request has expired'],
};

/**
 * The first two texts lead to codes whose entries in `codes` hold 403; a denied region has no code
 * here and names its status, 451, directly.
 */
const refusalRules: RefusalRules = {
  codes,
  texts: [
    [DwenErrorReason.MULTIPLE_SESSION, { code: DwenErrorCode.LOGGED_IN_ON_CONSOLE }],
    [DwenErrorReason.BANNED, { code: DwenErrorCode.ACCOUNT_BANNED }],
    [DwenErrorReason.GEOIP_DENIED, { status: HttpStatusCode.LEGAL_UNAVAILABLE }],
  ],
};

/** A request to the season's back end. */
export class JWHttpRequest<Content = unknown> extends KXSessionHttpRequest<Content> {
  protected readonly _environment = AuthEnvironment.DWEN;
  protected readonly _sessionHeader = 'X-JW-SID';
  protected readonly _refusalRules = refusalRules;

  /**
   * Undefined without a delegate as well as without a season session.
   */
  protected _getSession(): JWSessionEntity | undefined {
    return this.authDelegate?.getDWENSession();
  }

  protected _createResult(): JWHttpResponseDTO<Content> {
    return new JWHttpResponseDTO();
  }

  protected _createError(code: number, reason: string): JWServerErrorVO {
    return new JWServerErrorVO(code, reason);
  }
}
