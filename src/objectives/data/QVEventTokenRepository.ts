import { KXObject } from '../../core/base/KXObject.ts';
import type { QVEventTokenEntity } from './QVEventTokenEntity.ts';

/** What is known of one persona's event tokens. Tables are keyed by the currency's name. */
export class QVEventTokenRepository extends KXObject {
  definitions: readonly QVEventTokenEntity[] = [];
  definitionsLoaded = false;
  /** When the definitions expire, in milliseconds since the epoch. */
  cacheTimestamp = 0;
  /** What the currency bar shows while no token is marked for it. */
  fallbackPrimaryCurrencyName: string | undefined = undefined;
  readonly balances = new Map<string, number>();
  /** The balances that count as nothing earned in the current period. */
  readonly periodEarnedBaselines = new Map<string, number>();
  /** In seconds since the epoch. */
  readonly periodEndTimes = new Map<string, number>();
  /** Until when what the back end has told of the earnings holds, in seconds since the epoch. Definitions tell nothing of them. */
  readonly earningsKnownUntil = new Map<string, number>();
  /** Currencies of redeemed tokens whose balance has not changed yet. */
  readonly pendingEventTokenClaims = new Set<string>();
}
