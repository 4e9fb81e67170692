import { KXObservable } from '../../core/base/KXObservable.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { DwenErrorCode } from '../wire/errors.ts';
import { BrixErrorCode } from './BrixErrorCode.ts';
import { HttpStatusCode } from './HttpStatusCode.ts';
import { JWServerErrorVO } from './JWServerErrorVO.ts';
import { KXHttpResponseDTO } from './KXHttpResponseDTO.ts';
import type { KXServerErrorVO } from './KXServerErrorVO.ts';
import { QVServerErrorVO } from './QVServerErrorVO.ts';
import { QVServiceResponseDTO } from './QVServiceResponseDTO.ts';

/** What an access object answers. */
export type Load<Content = unknown> = KXObservable<[answer: KXHttpResponseDTO<Content>]>;

/** What a service answers to screens. */
export type ServiceResult<Data = undefined> = KXObservable<[result: QVServiceResponseDTO<Data>]>;

/** What every answer tells of how it went. */
export interface Outcome {
  success: boolean;
  status: number;
  error: KXServerErrorVO | undefined;
}

/** Tells the app what has happened, once the caller knows it. */
export type Announcement = () => void;

/** For what was at hand. */
export const fromCache: Outcome = { success: true, status: HttpStatusCode.NOT_MODIFIED, error: undefined };

/** For what counts as much as the back end's own word. */
export const done: Outcome = { success: true, status: HttpStatusCode.OK, error: undefined };

/** For what would have replaced something that was changed on a console or another phone. */
export const changedElsewhere: Outcome = {
  success: false,
  status: HttpStatusCode.PRECONDITION_FAILED,
  error: undefined,
};

/** For what the back end's settings switch off. */
export const switchedOff: Outcome = {
  success: false,
  status: HttpStatusCode.SERVICE_UNAVAILABLE_ERROR,
  error: new QVServerErrorVO(BrixErrorCode.SERVICE_IS_DISABLED, ''),
};

/** For a season that is switched off. */
export const seasonOff: Outcome = {
  success: false,
  status: HttpStatusCode.SERVICE_UNAVAILABLE_ERROR,
  error: new JWServerErrorVO(DwenErrorCode.SERVICE_IS_DISABLED, ''),
};

export function createAnswer<Response>(
  response?: Response,
  { success = false, status = HttpStatusCode.UNKNOWN, error }: Partial<Outcome> = {},
): KXHttpResponseDTO<Response> {
  return Object.assign(new KXHttpResponseDTO<Response>(), { success, status, error, response });
}

export function createResult<Data>(
  data?: Data,
  { success = false, status = HttpStatusCode.UNKNOWN, error }: Partial<Outcome> = {},
): QVServiceResponseDTO<Data> {
  return Object.assign(new QVServiceResponseDTO<Data>(), { success, status, error, data });
}

/** Takes over how something else went. */
export function takeOver(answer: Outcome, { success, status, error }: Outcome): void {
  Object.assign(answer, { success, status, error });
}

/** Hands out what is answered without a request. */
export function answerAtOnce<Answer>(answer: Answer): KXObservable<[answer: Answer]> {
  return new KXObservable<[answer: Answer]>().notify(answer);
}

/** What a load answers while the data at hand is fresh. */
export function answerFromCache<Response>(response: Response): Load<Response> {
  return answerAtOnce(createAnswer(response, fromCache));
}

/** Hands out the answer once the work has filled it in. Whatever goes wrong, the caller must not wait for ever. */
export function carryOut<Answer extends Outcome>(
  answer: Answer,
  work: (answer: Answer) => Promise<Announcement | void>,
): KXObservable<[answer: Answer]> {
  const outcome = new KXObservable<[answer: Answer]>();
  const end = work(answer).catch((error: unknown) => {
    reportError(error);
    answer.success = false;
  });
  void end.then((announce) => {
    outcome.notify(answer);
    announce?.();
  });
  return outcome;
}

/** The same for work that makes the result itself. What the app is told in `afterwards`, it hears after the caller. */
export function deliver<Data>(
  work: Promise<QVServiceResponseDTO<Data>>,
  afterwards?: (result: QVServiceResponseDTO<Data>) => void,
): ServiceResult<Data> {
  return carryOut(createResult<Data>(), async (result) => {
    Object.assign(result, await work);
    return () => afterwards?.(result);
  });
}

/** Hands on how a load went, with what the service makes of it. */
export function serve<Content, Data>(
  load: Load<Content>,
  toData: (answer: KXHttpResponseDTO<Content>) => Data | undefined,
): ServiceResult<Data> {
  return carryOut(createResult<Data>(), async (result) => {
    const answer = await resultOf(load);
    takeOver(result, answer);
    result.data = toData(answer);
  });
}
