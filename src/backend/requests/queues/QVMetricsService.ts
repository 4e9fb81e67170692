import { KXObject } from '../../../core/base/KXObject.ts';
import { MS_PER_SECOND } from '../../../core/constants/appConstants.ts';
import type { HttpRequestMethod } from '../HttpRequestMethod.ts';
import type { QVRequestMetricsVO } from './QVRequestMetricsVO.ts';

interface RequestData {
  readonly requestType: HttpRequestMethod;
  readonly timestamp: number;
  readonly url: string;
}

/** Counts the requests of a session, for telemetry. */
export class QVMetricsService extends KXObject {
  private requestMetrics: QVRequestMetricsVO[] = [];
  private startTimestamp = 0;

  startSession(): void {
    this.requestMetrics = [];
    this.startTimestamp = Date.now();
  }

  addRequestMetrics(metrics: QVRequestMetricsVO): void {
    this.requestMetrics.push(metrics);
  }

  getRequestCount(): number {
    return this.requestMetrics.length;
  }

  /** The requests in the order in which they finished. */
  getRequestData(): RequestData[] {
    return this.requestMetrics.map(({ destinationMethod, timestamp, destinationURL }) => ({
      requestType: destinationMethod,
      timestamp,
      url: destinationURL,
    }));
  }

  /** In seconds, the last one begun counting whole. */
  getSessionDuration(): number {
    return Math.ceil((Date.now() - this.startTimestamp) / MS_PER_SECOND);
  }

  getRequestsPerSecond(): number {
    return this.getRequestCount() / Math.max(1, this.getSessionDuration());
  }
}
