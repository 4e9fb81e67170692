import type { World } from '../World.ts';

const DAY = 86400;

/** The currencies of limited events. */
export function eventTokens(world: World): void {
  world.game('GET', '/eventtoken/definitions', () => {
    const now = world.clock.seconds();
    const periodEndTime = (Math.floor(now / DAY) + 1) * DAY;
    const window = { startTime: now - 20 * DAY, releaseTime: now - 20 * DAY, endTime: now + 30 * DAY, visible: true };
    return [
      {
        assetId: 1,
        currencyName: 'EVENT_TOKEN_1',
        displayName: 'extended.eventToken.leaf',
        maxLimit: 9999,
        refreshPeriodLimit: 50,
        refreshPeriod: 1,
        periodEndTime,
        primaryToken: true,
        ...window,
      },
      {
        assetId: 2,
        currencyName: 'EVENT_TOKEN_2',
        displayName: 'extended.eventToken.whistle',
        maxLimit: 99,
        refreshPeriodLimit: 0,
        refreshPeriod: 0,
        periodEndTime: 0,
        primaryToken: false,
        ...window,
      },
    ];
  });
}
