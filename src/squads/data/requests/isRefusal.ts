import { HttpStatusCode } from '../../../backend/requests/HttpStatusCode.ts';
import type { Outcome } from '../../../backend/requests/results.ts';
import { findCritical } from '../../../ui/popups/messages.ts';

const { BAD_REQUEST, RATE_LIMIT, SERVER_ERROR } = HttpStatusCode;

/** Whether the back end has understood what it was to save and won't have it, however often it's sent. */
export function isRefusal({ success, status = 0, error }: Outcome): boolean {
  if (success || status < BAD_REQUEST || status >= SERVER_ERROR || status === RATE_LIMIT) return false;
  return findCritical({ status, error }) === undefined;
}
