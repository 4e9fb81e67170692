/*
 * Checks the values that are worked out from the back end's record instead of being copied: the
 * point limits of the tiers and the level of the user. Both tests start from the same event with
 * one rank tier and four point tiers, in which single fields can be replaced.
 */
import { expect, test } from 'vitest';
import { createReferenceTables } from '../../../../test/createReferenceTables.ts';
import { VorthalTierType } from '../../../backend/wire/modes.ts';
import { QVRewardFactory } from '../../../items/rewards/QVRewardFactory.ts';
import { factories } from '../../../registries.ts';
import { QVVorthalEntityFactory } from './QVVorthalEntityFactory.ts';
import type { VorthalEventRecord } from './QVVorthalEventEntity.ts';

const { POINT_TIERS, RANK_TIERS } = VorthalTierType;

function createEvent(changes: Partial<VorthalEventRecord> = {}) {
  createReferenceTables();
  const createTier = (tierType: VorthalTierType, tierLevel: number, tierStartValue?: number) => ({
    awardSetId: 1,
    competitionId: 1,
    tierType,
    tierLevel,
    tierStart: 1,
    tierEnd: 10,
    tierStartValue,
  });
  return new QVVorthalEntityFactory(new QVRewardFactory(factories.Item)).createVorthalEventEntity({
    vrtmEventId: 1,
    currentTime: 0,
    startTime: 0,
    endTime: 0,
    gamesPlayed: 0,
    maxRegularGames: 0,
    score: 0,
    rank: 0,
    isPrizeAvailable: false,
    userTierLevel: -1,
    prizeTiers: [
      createTier(RANK_TIERS, 2),
      createTier(POINT_TIERS, 1, 3000),
      createTier(POINT_TIERS, 2, 1500),
      createTier(POINT_TIERS, 3, 500),
      createTier(POINT_TIERS, 4, 0),
    ],
    ...changes,
  });
}

test('a tier goes as far as the next one for points', () => {
  const { prizeTiers } = createEvent();
  // A tier ends one point below the start of the next higher one, so level 2 goes from 1500 to
  // 3000 - 1 = 2999. Level 1 has no tier above it and therefore no end, given as -1. The rank tier
  // has no start value, which also gives -1, but it takes its other limits from the point tiers 1
  // and 3.
  expect(
    prizeTiers.map(({ previousTierStartPoints, startPoints, endPoints }) => [
      previousTierStartPoints,
      startPoints,
      endPoints,
    ]),
  ).toEqual([
    [500, -1, 2999],
    [1500, 3000, -1],
    [500, 1500, 2999],
    [0, 500, 1499],
    [0, 0, 499],
  ]);
});

// With 2500 points and neither tier nor rank, the smallest level among the point tiers is taken,
// which is 1. Without tiers there is none to take, and a score of 0 isn't enough. A rank of 40
// leaves the level at -1 but counts as progression, and level 0 is a tier like the others.
test.each([
  [{ userTierLevel: 0 }, 0, true],
  [{ score: 2500 }, 1, true],
  [{ score: 2500, prizeTiers: [] }, -1, false],
  [{ score: 0 }, -1, false],
  [{ score: 2500, rank: 40 }, -1, true],
])('of a user with %o the tier is %s', (changes, tier, hasProgression) => {
  const event = createEvent(changes);
  expect([event.userCurrentTierLevel, event.hasProgression()]).toEqual([tier, hasProgression]);
});
