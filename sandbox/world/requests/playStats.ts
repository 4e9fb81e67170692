/*
 * Serves the club's weekly counters and takes changes to them, both only under the
 * `enablePlayTimeStats` setting. Reading gives every counter the same rollover time; writing sorts
 * each entry by its id into the tracking switch, time to be counted, or a new limit.
 */
import { PlayerHealthStatId } from '../../../src/backend/wire/playStats.ts';
import type { World } from '../World.ts';

const TIMES: readonly string[] = [
  PlayerHealthStatId.TIME_SPENT_WEB_APP,
  PlayerHealthStatId.TIME_SPENT_SARV_APP,
  PlayerHealthStatId.TIME_SPENT_CONSOLE,
];

/** The weekly counts of play and spending, with the player's own limits. */
export function playStats(world: World): void {
  world.game('GET', '/playStats', ({ club }) => {
    world.settings.demand('enablePlayTimeStats');
    const now = world.clock.now();
    const nextRolloverTime = club.playWeekEnd * 1000;
    return {
      playerHealthStats: Object.entries(club.playStats).map(([id, stat]) => ({ id, ...stat, nextRolloverTime })),
      userOptIn: club.isPlayTracked,
      crtServerTime: now,
    };
  });

  world.game('PUT', '/playStats', ({ club, body }) => {
    world.settings.demand('enablePlayTimeStats');
    for (const { id, value } of body as { id: string; value: number }[]) {
      // Undefined for `userOptIn` and for unknown ids; the latter match no branch and are passed
      // over silently.
      const stat = club.playStats[id];
      if (id === 'userOptIn') club.isPlayTracked = value === 1;
      else if (stat && TIMES.includes(id)) club.countPlay(id, value);
      else if (stat) stat.limit = value;
    }
    return undefined;
  });
}
