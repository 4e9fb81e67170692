/*
 * Checks the ranks, the user's position and the remaining times of a rivals event that the real
 * factory builds from a small record. The stages have the ids 3, 6, 9, 12 and 15, with rewards at
 * 6, 12 and 15, and the expected values follow from these.
 */
import { expect, test, vi } from 'vitest';
import { createReferenceTables } from '../../../../test/createReferenceTables.ts';
import { RivalsStageType } from '../../../backend/wire/modes.ts';
import { QVRewardFactory } from '../../../items/rewards/QVRewardFactory.ts';
import { factories } from '../../../registries.ts';
import type { RivalsEventRecord } from './QVRivalsEventEntity.ts';
import { QVRivalsEventEntityFactory } from './QVRivalsEventEntityFactory.ts';

const { REWARD, STEP } = RivalsStageType;

function createEvent(user?: RivalsEventRecord['user']) {
  createReferenceTables();
  const stages = [STEP, REWARD, STEP, REWARD, REWARD].map((stageType, index) => ({
    stageId: (index + 1) * 3,
    stageType,
    demotionThreshold: 0,
    prizes: { prizeTiers: [] },
  }));
  return new QVRivalsEventEntityFactory(new QVRewardFactory(factories.Item)).createRivalsEventEntity({
    currentTime: 0,
    numDivisions: 10,
    nextLBRefreshTimeStamp: 0,
    season: { endTime: 400, rewardTimeStamps: [100, 200, 300], winStreakNumStages: 2 },
    user,
    division: {
      divisionId: 1,
      divisionType: 1,
      localizedName: 'Ten',
      nextDivisionLocalizedName: 'Nine',
      championsPointsWin: 3,
      championsPointsDraw: 1,
      championsPointsLoss: 0,
      stages,
    },
  });
}

test('ranks the stages by the rewards that are still ahead', () => {
  const { division } = createEvent();
  // From the first stage on, three reward stages are ahead; a reward stage counts itself, so the
  // last one has rank 1.
  expect(division.stages.map(({ rank }) => rank)).toEqual([3, 3, 2, 2, 1]);
  // The step stages have prizes in the record as well, but the factory leaves them out. An empty
  // list at a reward stage still counts as defined.
  expect(division.stages.map(({ prizeTiers }) => prizeTiers !== undefined)).toEqual([false, true, false, true, true]);
});

test('tells how far the user is', () => {
  // 5 falls short of the first reward stage, 6 just reaches it, and 14 lies between 12 and 15.
  expect([5, 6, 14].map((stageId) => createEvent({ stageId }).getUserCurrentRank()?.id)).toEqual([undefined, 6, 12]);
  expect([createEvent({ winStreak: true }), createEvent({})].map((event) => event.getWinStreak())).toEqual([2, 0]);
  const newcomer = createEvent();
  expect([newcomer.isFeatureAccessible(), newcomer.hasOutStandingRewards()]).toEqual([false, false]);
});

// 300.6 rounds to 301, past the last weekly prize, which leaves 0 of the week and 400 - 301 = 99
// of the season.
test.each([
  [150.4, 50, 250],
  [300.6, 0, 99],
  [500, 0, 0],
])('at %s seconds, %s are left of the week and %s of the season', (now, week, season) => {
  vi.useFakeTimers({ now: now * 1000, toFake: ['Date'] });
  const event = createEvent();
  expect([event.getDivisionTimeRemaining(), event.getSeasonTimeRemaining()]).toEqual([week, season]);
});
