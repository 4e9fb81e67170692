import { ExpiringTable } from './ExpiringTable.ts';
import type { QVKeyAttributeVO } from './QVKeyAttributeVO.ts';

const LIFETIME = 600;

/** The key attributes, under a player's artwork or the number of a position. */
export class QVKeyAttributeRepository extends ExpiringTable<QVKeyAttributeVO> {
  constructor() {
    super(LIFETIME);
  }

  add(entries: readonly QVKeyAttributeVO[]): void {
    for (const entry of entries) this.setAttributes(entry.getKey(), entry);
  }

  setAttributes(key: string, entry: QVKeyAttributeVO): void {
    this.set(key, entry);
  }

  getKeyAttributes(key: string): QVKeyAttributeVO | undefined {
    return this.get(key);
  }
}
