import { numericEnum, type EnumValue } from '../../core/base/enums.ts';

/** The statuses that the app knows by name. A record's `status` may hold others, which are carried as they came. */
export const HttpStatusCode = numericEnum({
  /** No answer arrived. */
  UNKNOWN: 0,
  OK: 200,
  CREATED: 201,
  NO_CONTENT: 204,
  /** Also what services answer from their caches. */
  NOT_MODIFIED: 304,
  BAD_REQUEST: 400,
  UNAUTHORIZED: 401,
  FORBIDDEN: 403,
  NOT_FOUND: 404,
  CONFLICT: 409,
  GONE: 410,
  PRECONDITION_FAILED: 412,
  RATE_LIMIT: 429,
  LEGAL_UNAVAILABLE: 451,
  SERVER_ERROR: 500,
  /** Also the answer of a feature that the server settings switch off. */
  SERVICE_UNAVAILABLE_ERROR: 503,
});
export type HttpStatusCode = EnumValue<typeof HttpStatusCode>;

/** Whether whoever was asked has said neither yes nor no: the answer got lost, or they can't work now. */
export function isInTrouble(status: number): boolean {
  return status === HttpStatusCode.UNKNOWN || status >= HttpStatusCode.SERVER_ERROR;
}
