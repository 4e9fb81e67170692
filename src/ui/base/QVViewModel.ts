import type { KXObservable } from '../../core/base/KXObservable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { gClickShield } from '../layers/shields.ts';

interface Request {
  clearObservers(): unknown;
}

/** The base of what holds a screen's data: it follows the screen's requests and lets them go with the screen. */
export class QVViewModel extends KXObject {
  /** With what each of them ends: some hold the loading shield up. */
  private readonly requests = new Map<Request, () => void>();

  /**
   * Follows a request until its answer comes, good or bad. Called before the screen observes the request, it has the
   * shield down and the data stored by the time the screen hears of the answer.
   */
  protected _trackRequest<Results extends unknown[]>(
    request: KXObservable<Results>,
    blocking = false,
    completion?: (this: this, ...results: Results) => void,
  ): void {
    const end = blocking ? gClickShield.showLoading() : () => {};
    this.requests.set(request, end);
    request.observe(this, (_, ...results) => {
      request.unobserve(this);
      end();
      this.requests.delete(request);
      completion?.apply(this, results);
    });
  }

  /** Nobody hears of the answers to come, the screen neither. */
  stopTrackingRequests(): void {
    for (const [request, end] of this.requests) {
      request.clearObservers();
      end();
    }
    this.requests.clear();
  }

  override dealloc(): void {
    super.dealloc();
    this.stopTrackingRequests();
  }
}
