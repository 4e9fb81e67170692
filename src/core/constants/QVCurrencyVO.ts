import { KXObject } from '../base/KXObject.ts';
import type { GameCurrency } from './GameCurrency.ts';

/** A balance or a price in whole units of one currency. */
export class QVCurrencyVO extends KXObject {
  constructor(
    public type: GameCurrency,
    public amount: number,
  ) {
    super();
  }

  value(): number {
    return this.amount;
  }

  equals(other: unknown): boolean {
    return other instanceof QVCurrencyVO && other.type === this.type && other.amount === this.amount;
  }
}
