import { TradeAccessLevel } from '../backend/wire/personas.ts';

const refusals: Readonly<Partial<Record<TradeAccessLevel, string>>> = {
  [TradeAccessLevel.MAINTENANCE]: 'tile.disabled.transfersMaintenance',
  [TradeAccessLevel.BANNED]: 'tile.disabled.transfersBlacklisted',
  [TradeAccessLevel.UNAVAILABLE]: 'tile.disabled.transfersUnavailable',
  [TradeAccessLevel.CONSOLE_ONLY]: 'tile.disabled.transfersGreylisted',
};

/** Whether the user has the market opened by playing on the console. */
export function canUnlockMarket(level: TradeAccessLevel): boolean {
  return level !== TradeAccessLevel.ALLOWED && !(level in refusals);
}

/** Why the market is closed to the user; "%1" is the console. */
export function getMarketRefusal(level: TradeAccessLevel): string {
  return refusals[level] ?? 'tile.disabled.transfersUnlockAccess';
}
