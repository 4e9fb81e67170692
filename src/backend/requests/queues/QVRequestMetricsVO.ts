import { KXObject } from '../../../core/base/KXObject.ts';
import type { HttpRequestMethod } from '../HttpRequestMethod.ts';
import type { KXHttpRequest } from '../KXHttpRequest.ts';

/** What is known of one request besides its answer; sizes are in characters. */
export class QVRequestMetricsVO extends KXObject {
  /** The address without the query. */
  readonly destination: string;
  readonly destinationURL: string;
  readonly destinationMethod: HttpRequestMethod;
  /** When the request was started, in milliseconds since the epoch. */
  timestamp = 0;
  payloadSentSize = 0;
  payloadReceivedSize = 0;

  constructor(request: Pick<KXHttpRequest, 'getBaseUrl' | 'getUrl' | 'requestType'>) {
    super();
    this.destination = request.getBaseUrl();
    this.destinationURL = request.getUrl();
    this.destinationMethod = request.requestType;
  }
}
