/*
 * Turns outcomes into the responses that services hand out, and promised responses into
 * observables. An outcome may leave out its fields; createResult then takes it for a failure of
 * unknown status, so the ready-made refusals state a status alone.
 */
import { HttpStatusCode } from '../../../backend/requests/HttpStatusCode.ts';
import type { KXHttpResponseDTO } from '../../../backend/requests/KXHttpResponseDTO.ts';
import { QVServiceResponseDTO } from '../../../backend/requests/QVServiceResponseDTO.ts';
import { KXObservable } from '../../../core/base/KXObservable.ts';

export type Result<Data> = KXObservable<[result: QVServiceResponseDTO<Data>]>;
export type Outcome = Partial<Pick<KXHttpResponseDTO, 'success' | 'status' | 'error'>>;

// What is answered without a request.
export const fromCache: Outcome = { success: true, status: HttpStatusCode.NOT_MODIFIED };
export const noPersona: Outcome = { status: HttpStatusCode.UNAUTHORIZED };
export const notSupported: Outcome = { status: HttpStatusCode.BAD_REQUEST };

export function createResult<Data>(
  { success = false, status = HttpStatusCode.UNKNOWN, error }: Outcome,
  data?: Data,
): QVServiceResponseDTO<Data> {
  return Object.assign(new QVServiceResponseDTO<Data>(), { success, status, error, data });
}

/** Hands the result over once it is there. What the app is told in `afterwards`, it hears after the caller. */
export function deliver<Data>(
  work: Promise<QVServiceResponseDTO<Data>>,
  afterwards?: (result: QVServiceResponseDTO<Data>) => void,
): Result<Data> {
  const outcome: Result<Data> = new KXObservable();
  // The callback can't run before this function has returned, even if the work is already done, so
  // a caller who observes right away misses nothing.
  void work.then((result) => {
    outcome.notify(result);
    afterwards?.(result);
  });
  return outcome;
}
