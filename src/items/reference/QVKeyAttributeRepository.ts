import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import type { QVKeyAttributeVO } from './QVKeyAttributeVO.ts';

const DEFAULT_LIFETIME = 600;

/** The key attributes, under a player's artwork or the number of a position. */
export class QVKeyAttributeRepository extends KXHashTable<QVKeyAttributeVO> {
  private expiryTimestamp = 0;

  add(entries: readonly QVKeyAttributeVO[]): void {
    for (const entry of entries) this.setAttributes(entry.getKey(), entry);
  }

  setAttributes(key: string, entry: QVKeyAttributeVO): void {
    this.set(key, entry);
  }

  getKeyAttributes(key: string): QVKeyAttributeVO | undefined {
    return this.get(key);
  }

  isCacheExpired(): boolean {
    return this.expiryTimestamp < Date.now();
  }

  /** Makes the entries last from the given time on, for the given seconds. */
  setCacheTimestamp(now: number, maxAge = DEFAULT_LIFETIME): void {
    this.expiryTimestamp = now + maxAge * MS_PER_SECOND;
  }

  reset(): void {
    this.clear();
    this.expiryTimestamp = 0;
  }
}
