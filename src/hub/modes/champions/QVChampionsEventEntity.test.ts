/*
 * Checks what a champions event tells of points, tiers and prizes, on an event that the real
 * factory builds from a record. By default the second of two stages is current and the user has
 * 150 points in it; a test overrides only the fields it is about.
 */
import { expect, test } from 'vitest';
import { createReferenceTables } from '../../../../test/createReferenceTables.ts';
import { QVRewardFactory } from '../../../items/rewards/QVRewardFactory.ts';
import { factories } from '../../../registries.ts';
import { QVChampionsEventEntityFactory } from './QVChampionsEventEntityFactory.ts';
import type { ChampionsEventRecord } from './QVChampionsEventEntity.ts';

function createEvent(changes: Partial<ChampionsEventRecord> = {}) {
  createReferenceTables();
  // Award set ids count up from the stage's id: stage 20 gets 20, 21 and 22, stage 10 only 10. So
  // an id tells which stage a tier came from.
  const createStage = (stageEventId: number, stageLevel: number, ...tiers: [from: number, to: number][]) => ({
    stageEventId,
    stageLevel,
    startTime: 0,
    endTime: 1000,
    maxGames: 10,
    pointsPerWin: 4,
    pointsPerLoss: 1,
    championQualificationPointRequirement: 0,
    prizeTiers: tiers.map(([tierStart, tierEnd], index) => ({
      awardSetId: stageEventId + index,
      competitionId: 1,
      tierStart,
      tierEnd,
      tierLevel: index + 1,
      tierType: 1,
    })),
  });
  return new QVChampionsEventEntityFactory(new QVRewardFactory(factories.Item)).createChampionsEvent({
    currentStageId: 20,
    nextStageId: 0,
    currentTime: 0,
    qualifiedToNextStage: false,
    rewardReady: false,
    stages: [createStage(10, 1, [5, 9]), createStage(20, 2, [100, 200], [200, 300], [400, 400])],
    userProgress: [{ stageEventId: 20, pointsProgress: 150, gamesPlayed: 7 }],
    ...changes,
  });
}

test('tells how far the user is', () => {
  const event = createEvent();
  expect(event).toMatchObject({ currentPoints: 150, gamesPlayed: 7, hasProgress: true, previousStageId: -1 });
  const stage = event.getCurrentStage()!;
  // The upper bound belongs to the next tier: 199 is in the first, 200 already in the second. 300
  // is in none, as the last tier starts at 400.
  expect([199, 200, 300].map((points) => stage.getCurrentTier(points)?.tierLevel)).toEqual([1, 2, undefined]);
  // A percentage of the way through the tier, held between 0 and 100: 150 points in the range from
  // 100 to 200 give 50.
  expect([60, 150, 200, 250].map((points) => stage.progressTowardTier(0, points))).toEqual([0, 50, 100, 100]);
  // This tier starts and ends at 400, so there is no way through it, just a jump from 0 to 100.
  expect([399, 400].map((points) => stage.progressTowardTier(2, points))).toEqual([0, 100]);
  // No tier has index 3; the points themselves then serve as the percentage, up to 100.
  expect([25, 150].map((points) => stage.progressTowardTier(3, points))).toEqual([25, 100]);
});

test('between the stages, the prizes are those of the first one', () => {
  const event = createEvent({ currentStageId: 0 });
  expect([event.hasProgress, event.hasProgression(), event.currentPoints]).toEqual([false, false, 0]);
  // Set 10 belongs to the first stage and is found; set 20 belongs to the second and isn't.
  expect(event.getPrizeTierByRewardSetId(10)?.tierEnd).toBe(9);
  expect(event.getPrizeTierByRewardSetId(20)).toBeUndefined();
  expect(createEvent({ stages: undefined }).getPrizeTierByRewardSetId(10)).toBeUndefined();
});
