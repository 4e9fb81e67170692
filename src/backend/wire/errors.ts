import { numericEnum, textEnum, type EnumValue } from '../../core/base/enums.ts';

// How the back ends name a refusal. The codes travel as the HTTP status, so each one has to be sendable as such.

/** Found in the text body of a failed answer of the game-mode back end. */
export const BrixErrorReason = textEnum({
  MULTIPLE_SESSION: 'ERR_MULTIPLE_SESSION',
  WRONG_CREDENTIALS: 'ERR_WRONG_CREDENTIALS',
  INVALID_CREDENTIALS: 'ERR_INVALID_CREDENTIALS',
  BANNED: 'ERR_ACCOUNT_BANNED',
  CLIENT_VERSION_EXPIRED: 'ERR_CLIENT_VERSION_EXPIRED',
  CLIENT_VERSION_UNKNOWN: 'ERR_CLIENT_VERSION_UNKNOWN',
  GEOIP_DENIED: 'ERR_GEOIP_DENIED',
});
export type BrixErrorReason = EnumValue<typeof BrixErrorReason>;

/** Found in the text body of a failed answer of the season's back end. */
export const DwenErrorReason = textEnum({
  MULTIPLE_SESSION: 'ERR_MULTIPLE_SESSION',
  BANNED: 'ERR_ACCOUNT_BANNED',
  GEOIP_DENIED: 'ERR_GEOIP_DENIED',
});
export type DwenErrorReason = EnumValue<typeof DwenErrorReason>;

/** The error codes of the season's back end. */
export const DwenErrorCode = numericEnum({
  REGION_MISMATCH: 440,
  ACCOUNT_MISMATCH: 442,
  EVENT_EXPIRED: 457,
  PERMISSION_DENIED: 461,
  STATE_INVALID: 462,
  NO_TITLE_ID: 464,
  NO_USER: 465,
  NAME_EXISTS: 466,
  PROFANITY: 467,
  LOGGED_IN_ON_CONSOLE: 474,
  SERVICE_IS_DISABLED: 480,
  CREATE_LIMIT_EXCEEDED: 489,
  LOGIN_LIMIT_EXCEEDED: 490,
  ACCOUNT_BANNED: 491,
});
export type DwenErrorCode = EnumValue<typeof DwenErrorCode>;
