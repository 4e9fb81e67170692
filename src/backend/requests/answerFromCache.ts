import { KXObservable } from '../../core/base/KXObservable.ts';
import { HttpStatusCode } from './HttpStatusCode.ts';
import { KXHttpResponseDTO } from './KXHttpResponseDTO.ts';

/** What a load answers while the data at hand is fresh. */
export function answerFromCache<Content>(response: Content): KXObservable<[answer: KXHttpResponseDTO<Content>]> {
  const answer = new KXHttpResponseDTO<Content>();
  answer.success = true;
  answer.status = HttpStatusCode.NOT_MODIFIED;
  answer.response = response;
  return new KXObservable<[answer: KXHttpResponseDTO<Content>]>().notify(answer);
}
