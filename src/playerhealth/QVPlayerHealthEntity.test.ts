/*
 * Feeds small records through the factory and checks the figures that the entities derive from
 * them: weeks closed on the client, averages, limits and summed play time. The server time is part
 * of the input, so the results don't depend on the clock of the machine.
 */
import { expect, test } from 'vitest';
import { PlayerHealthStatId } from '../backend/wire/playStats.ts';
import { QVPlayerHealthEntityFactory, type PlayStatRecord } from './QVPlayerHealthEntityFactory.ts';

const { TIME_SPENT_WEB_APP, TIME_SPENT_SARV_APP, PACKS_OPENED } = PlayerHealthStatId;
const HOUR = 3600_000;
const WEEK = 168 * HOUR;
const NOW = 1_800_000_000_000;

/**
 * A stat without an id of its own becomes PACKS_OPENED, so most cases need only their figures.
 */
const read = (stats: Partial<PlayStatRecord>[], crtServerTime = NOW) =>
  new QVPlayerHealthEntityFactory().createPlayTimeEntity({
    playerHealthStats: stats.map((stat) => ({ id: PACKS_OPENED, ...stat })),
    userOptIn: 1,
    crtServerTime,
  });

// Started weeks count in full: eight days are 192 / 168 = 1.14 weeks, rounded up to 2, so 3
// becomes 5, while exactly one week adds 1. Closing a week only moves its 10 to the previous 30,
// so both values together stay 40.
test.each([
  ['a running week', { nextRolloverTime: NOW + HOUR }, 10, 3],
  ['a week that ended an hour ago', { nextRolloverTime: NOW - HOUR }, 0, 4],
  ['a week that ended exactly a week ago', { nextRolloverTime: NOW - WEEK }, 0, 4],
  ['a week that ended eight days ago', { nextRolloverTime: NOW - WEEK - 24 * HOUR }, 0, 5],
  ['a week without an end', { nextRolloverTime: null }, 10, 3],
])('%s counts as far as it is over', (_, week, current, weeks) => {
  const stat = read([{ current: 10, previous: 30, total: 3, ...week }]).getStatById(PACKS_OPENED);
  expect(stat).toMatchObject({
    currentPeriodValue: current,
    previousPeriodsValue: 40 - current,
    totalRolloverPeriods: weeks,
  });
});

// The average covers finished weeks only and is rounded before the comparison: 7 / 2 = 3.5 becomes
// 4, and 5 is 25 per cent above 4. In the second case -62.5 becomes -62. Without a finished week
// both figures are 0.
test.each([
  [{ current: 5, previous: 7, total: 2 }, 4, 25],
  [{ current: 3, previous: 8, total: 1 }, 8, -62],
  [{ current: 9 }, 0, 0],
])('compares a week with the average: %o', (stat, weeklyAverage, percentChange) => {
  expect(read([stat]).getStatById(PACKS_OPENED)).toMatchObject({ weeklyAverage, percentChange });
});

// A limit of 0 is a real one and is reached at once; null means that there is none.
test.each([
  [0, 0, true],
  [5, 4, false],
  [5, 5, true],
  [null, 1e9, false],
])('a limit of %s with a count of %s', (limit, current, isReached) => {
  expect(read([{ limit, current }]).getStatById(PACKS_OPENED)?.isLimitReached()).toBe(isReached);
});

// The web app and the second place give 3600 + 1800 = 5400 against an average of 3000 + 600 =
// 3600, which is 50 per cent more. The 40 packs are no play time, and the place missing from the
// record adds nothing.
test('adds up the play time of all places that the record has', () => {
  const playerHealth = read([
    { id: TIME_SPENT_WEB_APP, current: 3600, previous: 3000, total: 1 },
    { id: TIME_SPENT_SARV_APP, current: 1800, previous: 600, total: 1 },
    { current: 40 },
  ]);
  expect(playerHealth.getCurrentTotalTimeSpent()).toBe(5400);
  expect(playerHealth.getTotalTimeSpentWeeklyAvg()).toBe(3600);
  expect(playerHealth.getTotalTimeSpentPercentChange()).toBe(50);
});
