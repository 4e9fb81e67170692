/*
 * Answers with the definitions of the event currencies, provided that the setting for them is on.
 */
import { eventTokens as tokens } from '../football/eventTokens.ts';
import { endOfDay } from '../state/DailyCount.ts';
import type { World } from '../World.ts';

const DAY = 86400;

/** The currencies of limited events. */
export function eventTokens(world: World): void {
  world.game('GET', '/eventtoken/definitions', () => {
    world.settings.demand('enableEventTokens');
    const now = world.clock.seconds();
    // Times are relative to the world's clock, so each currency began 20 days ago and has 30 to
    // go. Without a daily limit, limit, period and period end are all 0.
    return tokens.map(({ id, currency, displayName, isPrimary, most, mostPerDay = 0 }) => ({
      assetId: id,
      currencyName: currency,
      displayName,
      maxLimit: most,
      refreshPeriodLimit: mostPerDay,
      refreshPeriod: mostPerDay ? 1 : 0,
      periodEndTime: mostPerDay ? endOfDay(world.clock) : 0,
      primaryToken: isPrimary,
      startTime: now - 20 * DAY,
      releaseTime: now - 20 * DAY,
      endTime: now + 30 * DAY,
      visible: true,
    }));
  });
}
