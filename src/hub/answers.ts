import type { Load } from '../backend/configuration/QVConfigurationDAO.ts';
import { BrixErrorCode } from '../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../backend/requests/HttpStatusCode.ts';
import type { KXHttpResponseDTO } from '../backend/requests/KXHttpResponseDTO.ts';
import { QVHttpResponseDTO } from '../backend/requests/QVHttpResponseDTO.ts';
import { QVServerErrorVO } from '../backend/requests/QVServerErrorVO.ts';
import { QVServiceResponseDTO } from '../backend/requests/QVServiceResponseDTO.ts';
import { KXObservable } from '../core/base/KXObservable.ts';

type Outcome = Partial<Pick<KXHttpResponseDTO, 'success' | 'status' | 'error'>>;

/** What a service answers to screens. */
export type ServiceResult<Data> = KXObservable<[result: QVServiceResponseDTO<Data>]>;

/** What is answered without a request. */
export function answerAtOnce<Response>(outcome: Outcome, response: Response): Load<Response> {
  const answer = Object.assign(new QVHttpResponseDTO<Response>(), outcome, { response });
  return new KXObservable<[answer: QVHttpResponseDTO<Response>]>().notify(answer);
}

/** What is answered from data at hand that count as much as the back end's own word. */
export function answerFromMemory<Response>(response: Response): Load<Response> {
  return answerAtOnce({ success: true, status: HttpStatusCode.OK }, response);
}

/** For a feature that the server settings switch off. */
export function refuseAsDisabled<Response>(response: Response): Load<Response> {
  const error = new QVServerErrorVO(BrixErrorCode.SERVICE_IS_DISABLED, 'Feature flag is turned off');
  return answerAtOnce({ status: HttpStatusCode.SERVICE_UNAVAILABLE_ERROR, error }, response);
}

function createResult<Data>(
  { success = false, status = HttpStatusCode.UNKNOWN, error }: Outcome,
  data: Data | undefined,
): QVServiceResponseDTO<Data> {
  return Object.assign(new QVServiceResponseDTO<Data>(), { success, status, error, data });
}

/** What a service answers without a request. */
export function resultAtOnce<Data>(outcome: Outcome, data?: Data): ServiceResult<Data> {
  return new KXObservable<[result: QVServiceResponseDTO<Data>]>().notify(createResult(outcome, data));
}

/** Hands on how a load went, with what the service makes of it. */
export function toServiceResult<Content, Data>(
  load: Load<Content>,
  toData: (answer: KXHttpResponseDTO<Content>) => Data | undefined,
): ServiceResult<Data> {
  const result: ServiceResult<Data> = new KXObservable();
  load.observe(result, (_, answer) => {
    load.unobserve(result);
    result.notify(createResult(answer, toData(answer)));
  });
  return result;
}
