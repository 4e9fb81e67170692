import { KXObject } from '../core/base/KXObject.ts';
import { MS_PER_SECOND } from '../core/constants/appConstants.ts';
import type { QVPlayerHealthEntity } from './QVPlayerHealthEntity.ts';

const DEFAULT_LIFETIME = 600;

/** What is known of one persona's play and spending, and the play time that the back end doesn't know of yet. */
export class QVPlayerHealthRepository extends KXObject {
  playerHealth: QVPlayerHealthEntity | undefined = undefined;
  /** In seconds. */
  unsavedTimeSpent = 0;
  private expiryTimestamp = 0;

  isCacheExpired(): boolean {
    return this.expiryTimestamp < Date.now();
  }

  /** Makes the record last from the given time on, for the given seconds. */
  setCacheTimestamp(now: number, lifetime = DEFAULT_LIFETIME): void {
    this.expiryTimestamp = now + lifetime * MS_PER_SECOND;
  }

  /** Has the next one who asks for the record get a new one. */
  setDirty(): void {
    this.expiryTimestamp = 0;
  }
}
