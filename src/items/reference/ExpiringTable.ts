import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';

/** A table whose content has to be loaded again after a while: at the start, at once. */
export class ExpiringTable<V> extends KXHashTable<V> {
  private expiryTimestamp = 0;
  private loadTimestamp = 0;

  constructor(
    /** The seconds that the content lasts when its source doesn't say. */
    private readonly lifetime: number,
  ) {
    super();
  }

  isEmpty(): boolean {
    return this.length === 0;
  }

  isCacheExpired(): boolean {
    return this.expiryTimestamp < Date.now();
  }

  /** Makes the content last from the given time on, for the given seconds. */
  setCacheTimestamp(now: number, maxAge = this.lifetime): void {
    this.loadTimestamp = now;
    this.expiryTimestamp = now + maxAge * MS_PER_SECOND;
  }

  /** When the content came, in milliseconds; 0 when it has to be loaded again. */
  getCacheTimestamp(): number {
    return this.isCacheExpired() ? 0 : this.loadTimestamp;
  }

  reset(): void {
    this.clear();
    this.expiryTimestamp = 0;
  }
}
