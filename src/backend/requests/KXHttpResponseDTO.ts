import { KXObject } from '../../core/base/KXObject.ts';
import { HttpStatusCode } from './HttpStatusCode.ts';
import type { KXServerErrorVO } from './KXServerErrorVO.ts';

/** What became of a request: every request ends in one such record, whatever goes wrong. */
export class KXHttpResponseDTO<Response = unknown> extends KXObject {
  success = false;
  status: number = HttpStatusCode.UNKNOWN;
  /** Set when a back end refused the request, though not for every refusal. */
  error: KXServerErrorVO | undefined = undefined;
  response: Response | undefined = undefined;
  /** Whether the user has been told already why it came to nothing. */
  isExplained?: boolean;
  /** Seconds for which the answer may be kept. */
  maxAge = 0;
  /** Seconds after which a refused request may be tried again. */
  retryAfter = 0;

  /** The same answer with something else in place of the response. */
  withResponse<Other>(response: Other): KXHttpResponseDTO<Other> {
    const copy = Object.create(Object.getPrototypeOf(this) as object) as KXHttpResponseDTO<Other>;
    return Object.assign(copy, this, { response });
  }
}
