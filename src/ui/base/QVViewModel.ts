import type { KXObservable } from '../../core/base/KXObservable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { ClickShieldType } from '../layers/KXClickShieldView.ts';
import { gClickShield } from '../layers/shields.ts';

interface Request {
  clearObservers(): unknown;
}

/** The base of what holds a screen's data: it follows the screen's requests and lets them go with the screen. */
export class QVViewModel extends KXObject {
  protected requests: Request[] = [];
  /** Each of these holds the loading shield up. */
  protected blockingRequests: Request[] = [];

  /**
   * Follows a request until its answer comes, good or bad. Called before the screen observes the request, it has the
   * shield down and the data stored by the time the screen hears of the answer.
   */
  protected _trackRequest<Results extends unknown[]>(
    request: KXObservable<Results>,
    blocking = false,
    completion?: (this: this, ...results: Results) => void,
  ): void {
    if (blocking) gClickShield.showShield(ClickShieldType.LOADING);
    (blocking ? this.blockingRequests : this.requests).push(request);
    request.observe(this, (_, ...results) => {
      request.unobserve(this);
      if (blocking) gClickShield.hideShield(ClickShieldType.LOADING);
      this.requests = this.requests.filter((other) => other !== request);
      this.blockingRequests = this.blockingRequests.filter((other) => other !== request);
      completion?.apply(this, results);
    });
  }

  /** Nobody hears of the answers to come, the screen neither. */
  stopTrackingRequests(): void {
    for (const request of this.requests.splice(0)) request.clearObservers();
    for (const request of this.blockingRequests.splice(0)) {
      request.clearObservers();
      gClickShield.hideShield(ClickShieldType.LOADING);
    }
  }

  override dealloc(): void {
    super.dealloc();
    this.stopTrackingRequests();
  }
}
