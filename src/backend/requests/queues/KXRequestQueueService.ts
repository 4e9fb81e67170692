import { KXObject } from '../../../core/base/KXObject.ts';
import { services } from '../../../registries.ts';
import { QVServerSettingsRepository } from '../../configuration/QVServerSettingsRepository.ts';
import { HttpRequestMethod } from '../HttpRequestMethod.ts';
import type { KXSessionHttpRequest } from '../KXSessionHttpRequest.ts';
import { QVRequestMetricsVO } from './QVRequestMetricsVO.ts';

const DEFAULT_CONCURRENCY = 5;
const SAVE_CHECK_INTERVAL = 50;

type RequestMember =
  | 'requestType'
  | 'onlyReads'
  | 'getBaseUrl'
  | 'getUrl'
  | 'getRequestBody'
  | 'getResponseSize'
  | 'session'
  | 'turn'
  | 'compare'
  | 'isOver'
  | 'onAnswer'
  | 'send';

/** A request, whatever its answer holds. */
type QueuedRequest = Pick<KXSessionHttpRequest, RequestMember>;

interface Entry {
  readonly request: QueuedRequest;
  readonly metrics: QVRequestMetricsVO;
}

/** Grows with each answer to what may have changed something. Both back ends share it: each shows what the other changes. */
let changes = 0;

/**
 * Sends the requests to one back end: equal ones once, a few at a time, the others in the order in which they came. Those
 * that name the same turn go out one after the other. What was read before a change and arrives after it is read again.
 */
export class KXRequestQueueService extends KXObject {
  private running: Entry[] = [];
  private waiting: Entry[] = [];

  /**
   * Answers the request whose answer the caller has to observe: the given one, or an equal one that is still to be
   * answered.
   */
  send<Request extends QueuedRequest>(request: Request): Request {
    this.dropEnded();
    const equal = this.findEqual(request);
    if (equal) return equal.request as Request;

    this.waiting.push({ request, metrics: new QVRequestMetricsVO(request) });
    this.startWaiting();
    return request;
  }

  /** For what has changed in another way, as on a console: what is under way may know nothing of it. */
  noteChange(): void {
    changes += 1;
  }

  /** Resolves once nothing that changes something waits for its answer, nor what an answer has had sent at once. */
  async whenSaved(): Promise<void> {
    while ([...this.running, ...this.waiting].some(({ request }) => request.requestType !== HttpRequestMethod.GET)) {
      await new Promise((resolve) => setTimeout(resolve, SAVE_CHECK_INTERVAL));
      this.dropEnded();
    }
  }

  /** Requests of a session that is over hold nobody up. */
  private dropEnded(): void {
    this.running = this.running.filter(({ request }) => !request.isOver());
    this.waiting = this.waiting.filter(({ request }) => !request.isOver());
  }

  /** What has gone out in the same turn since may have changed the answer. */
  private findEqual(request: QueuedRequest): Entry | undefined {
    const open = [...this.running, ...this.waiting];
    const rivals =
      request.turn === undefined ? open : open.filter((entry) => entry.request.turn === request.turn).slice(-1);
    return rivals.find((entry) => entry.request.compare(request));
  }

  private getConcurrency(): number {
    const { MAX_CONCURRENT_REQUESTS } = QVServerSettingsRepository.KEY;
    const concurrency = services.Configuration.getFeatureSetting(MAX_CONCURRENT_REQUESTS);
    return concurrency > 0 ? concurrency : DEFAULT_CONCURRENCY;
  }

  private startWaiting(): void {
    while (this.running.length < this.getConcurrency()) {
      const next = this.waiting.find(({ request }) => !this.isHeldUp(request));
      if (!next) return;
      this.waiting.splice(this.waiting.indexOf(next), 1);
      this.start(next);
    }
  }

  private isHeldUp({ turn }: QueuedRequest): boolean {
    return turn !== undefined && this.running.some(({ request }) => request.turn === turn);
  }

  private start(entry: Entry): void {
    const known = changes;
    entry.metrics.timestamp = Date.now();
    this.running.push(entry);
    entry.request.onAnswer = (isGood) => this.finish(entry, isGood && known < changes);
    entry.request.send();
  }

  /** Answers whether the answer counts. */
  private finish(entry: Entry, isOld: boolean): boolean {
    const { request, metrics } = entry;
    this.running = this.running.filter((other) => other !== entry);
    if (isOld && request.onlyReads() && !request.isOver()) {
      this.start(entry);
      return false;
    }
    // What tells something only once is a GET, too. Whoever asks for it notes whether that has changed anything.
    if (!request.onlyReads() && request.requestType !== HttpRequestMethod.GET) this.noteChange();
    request.onAnswer = undefined;
    metrics.payloadSentSize = request.getRequestBody().length;
    metrics.payloadReceivedSize = request.getResponseSize();
    services.Metrics.addRequestMetrics(metrics);
    this.startWaiting();
    return true;
  }
}
