import { KXObject } from '../../../core/base/KXObject.ts';
import { services } from '../../../registries.ts';
import { QVServerSettingsRepository } from '../../configuration/QVServerSettingsRepository.ts';
import type { KXSessionHttpRequest } from '../KXSessionHttpRequest.ts';
import { QVRequestMetricsVO } from './QVRequestMetricsVO.ts';

const DEFAULT_CONCURRENCY = 5;

type RequestMember =
  | 'requestType'
  | 'getBaseUrl'
  | 'getUrl'
  | 'getRequestBody'
  | 'getResponseSize'
  | 'club'
  | 'compare'
  | 'onAnswer'
  | 'send';

/** A request, whatever its answer holds. */
type QueuedRequest = Pick<KXSessionHttpRequest, RequestMember>;

interface Entry {
  readonly request: QueuedRequest;
  readonly metrics: QVRequestMetricsVO;
}

/** Sends the requests to one back end: equal ones once, a few at a time, the others in the order in which they came. */
export class KXRequestQueueService extends KXObject {
  private readonly running: Entry[] = [];
  private readonly waiting: Entry[] = [];

  /**
   * Answers the request whose answer the caller has to observe: the given one, or an equal one that is still to be
   * answered.
   */
  send<Request extends QueuedRequest>(request: Request): Request {
    const equal = [...this.running, ...this.waiting].find((entry) => entry.request.compare(request));
    if (equal) return equal.request as Request;

    this.waiting.push({ request, metrics: new QVRequestMetricsVO(request) });
    if (this.running.length < this.getConcurrency()) this.startNext();
    return request;
  }

  private getConcurrency(): number {
    const { MAX_CONCURRENT_REQUESTS } = QVServerSettingsRepository.KEY;
    const concurrency = services.Configuration.getFeatureSetting(MAX_CONCURRENT_REQUESTS);
    return concurrency > 0 ? concurrency : DEFAULT_CONCURRENCY;
  }

  private startNext(): void {
    const entry = this.waiting.shift();
    if (!entry) return;
    entry.metrics.timestamp = Date.now();
    this.running.push(entry);
    entry.request.onAnswer = () => this.finish(entry);
    entry.request.send();
  }

  private finish(entry: Entry): void {
    const { request, metrics } = entry;
    request.onAnswer = undefined;
    metrics.payloadSentSize = request.getRequestBody().length;
    metrics.payloadReceivedSize = request.getResponseSize();
    services.Metrics.addRequestMetrics(metrics);
    this.running.splice(this.running.indexOf(entry), 1);
    this.startNext();
  }
}
