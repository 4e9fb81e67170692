import { BrixErrorCode } from '../../../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../../../backend/requests/HttpStatusCode.ts';
import { JWHttpResponseDTO } from '../../../backend/requests/JWHttpResponseDTO.ts';
import { JWServerErrorVO } from '../../../backend/requests/JWServerErrorVO.ts';
import type { KXServerErrorVO } from '../../../backend/requests/KXServerErrorVO.ts';
import { QVHttpResponseDTO } from '../../../backend/requests/QVHttpResponseDTO.ts';
import { QVServerErrorVO } from '../../../backend/requests/QVServerErrorVO.ts';
import { QVServiceResponseDTO } from '../../../backend/requests/QVServiceResponseDTO.ts';
import { DwenErrorCode } from '../../../backend/wire/errors.ts';
import { KXObservable } from '../../../core/base/KXObservable.ts';

/** What an operation of the season answers, one of the game mode's objectives, and one that asks both back ends. */
export type SeasonResult<Response> = KXObservable<[answer: JWHttpResponseDTO<Response>]>;
export type GameResult<Response> = KXObservable<[answer: QVHttpResponseDTO<Response>]>;
export type ServiceResult<Data> = KXObservable<[answer: QVServiceResponseDTO<Data>]>;

/** What every answer tells of how the operation went. */
export interface Outcome {
  success: boolean;
  status: number;
  error: KXServerErrorVO | undefined;
}

/** Tells the app what has happened, once the caller knows it. */
export type Announcement = () => void;

export function createSeasonAnswer<Response>(response: Response): JWHttpResponseDTO<Response> {
  return Object.assign(new JWHttpResponseDTO<Response>(), { response });
}

export function createGameAnswer<Response>(response: Response): QVHttpResponseDTO<Response> {
  return Object.assign(new QVHttpResponseDTO<Response>(), { response });
}

export function createServiceAnswer<Data>(data: Data): QVServiceResponseDTO<Data> {
  return Object.assign(new QVServiceResponseDTO<Data>(), { data });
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

/** Takes over how a request went. */
export function takeOver(answer: Outcome, { success, status, error }: Outcome): void {
  Object.assign(answer, { success, status, error });
}

/** For what was at hand. */
export function answerFromCache(answer: Outcome): void {
  takeOver(answer, { success: true, status: HttpStatusCode.NOT_MODIFIED, error: undefined });
}

/** For a season that is switched off. */
export function refuseSeason(answer: Outcome): void {
  answer.status = HttpStatusCode.SERVICE_UNAVAILABLE_ERROR;
  answer.error = new JWServerErrorVO(DwenErrorCode.SERVICE_IS_DISABLED, '');
}

/** For objectives of the game mode that are switched off. */
export function refuseObjectives(answer: Outcome): void {
  answer.status = HttpStatusCode.SERVICE_UNAVAILABLE_ERROR;
  answer.error = new QVServerErrorVO(BrixErrorCode.SERVICE_IS_DISABLED, '');
}
