import { KXObject } from '../../core/base/KXObject.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';

// In seconds
const SHORTEST_LIFETIME = 30;
const LONGEST_LIFETIME = 600;

/** Knows until when the word of the back end on an event counts. */
export class QVGameModesEventRepository extends KXObject {
  private currentEventCacheExpiration = 0;

  isCacheExpired(): boolean {
    return this.currentEventCacheExpiration < Date.now();
  }

  /** Makes the word last from the given time on, for the given seconds within bounds. */
  setCacheTimestamp(now: number, seconds?: number): void {
    const wanted = ValueUtils.isNumber(seconds) ? seconds : LONGEST_LIFETIME;
    const lifetime = Math.max(SHORTEST_LIFETIME, Math.min(wanted, LONGEST_LIFETIME));
    this.currentEventCacheExpiration = now + lifetime * MS_PER_SECOND;
  }

  /** Has the event be asked for again. */
  setDirty(): void {
    this.currentEventCacheExpiration = 0;
  }

  reset(): void {
    this.setDirty();
  }
}
