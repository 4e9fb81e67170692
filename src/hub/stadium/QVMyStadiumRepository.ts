import { KXObject } from '../../core/base/KXObject.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import type { QVMyStadiumEntity } from './QVMyStadiumEntity.ts';

const DEFAULT_LIFETIME = 300;

/** The stadium of one persona's club. */
export class QVMyStadiumRepository extends KXObject {
  stadiumObject: QVMyStadiumEntity | undefined = undefined;
  private expiryTimestamp = 0;

  isCacheExpired(): boolean {
    return this.expiryTimestamp < Date.now();
  }

  /** Makes the stadium last from the given time on, for the given seconds. */
  setCacheTimestamp(now: number, lifetime = DEFAULT_LIFETIME): void {
    this.expiryTimestamp = now + lifetime * MS_PER_SECOND;
  }
}
