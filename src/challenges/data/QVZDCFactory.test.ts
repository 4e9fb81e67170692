/*
 * Feeds hand-made back-end records to one factory and checks the entities that come out: whether a
 * set is done or can be repeated, when it ends and refreshes, and how requirements and awards are
 * ordered. Each test overrides only the fields it is about, and time stands still where it
 * matters.
 */
import { expect, test, vi } from 'vitest';
import { ZDCEligibilityKey, ZDCRepeatabilityMode } from '../../backend/wire/challenges.ts';
import { QVItemEntityFactory } from '../../items/records/QVItemEntityFactory.ts';
import { QVRewardFactory } from '../../items/rewards/QVRewardFactory.ts';
import { QVZDCFactory, type ChallengeRecord, type SetRecord } from './QVZDCFactory.ts';

const NOW = 1_800_000_000;
const { LIMITED, NON_REPEATABLE, REFRESH } = ZDCRepeatabilityMode;
const factory = new QVZDCFactory(new QVRewardFactory(new QVItemEntityFactory()));

/**
 * As it stands, the set is done for good. The 9 runs count only where a case gives no
 * `timesCompletedInInterval`, which the factory prefers.
 */
const setRecord = {
  setId: 7,
  trophyId: 70,
  challengesCount: 2,
  challengesCompletedCount: 2,
  timesCompleted: 9,
  repeatabilityMode: NON_REPEATABLE,
} as SetRecord;

const at = (seconds: number) => vi.spyOn(Date, 'now').mockReturnValue(seconds * 1000);

test.each<[string, Partial<SetRecord>, boolean, number]>([
  ['done for good', {}, true, 0],
  ['with a challenge left', { challengesCompletedCount: 1 }, false, 0],
  ['repeated as often as it can be', { repeatabilityMode: LIMITED, repeats: 3, timesCompletedInInterval: 3 }, true, 0],
  ['with a run left', { repeatabilityMode: LIMITED, repeats: 3, timesCompletedInInterval: 2 }, false, 1],
  ['without a limit', { repeatabilityMode: 'UNLIMITED' as never }, false, 0],
])('a set %s', (_, record, isComplete, repeats) => {
  const set = factory.createSet({ ...setRecord, ...record });
  expect([set.isComplete(), set.getRepeatsRemaining()]).toEqual([isComplete, repeats]);
});

test('knows how long a set stays, and how far its period is', () => {
  at(NOW);
  // Released 100,000 seconds ago with periods of 86,400: the second period is 13,600 seconds old
  // and has 72,800 to go.
  const record = { ...setRecord, repeatabilityMode: REFRESH, repeatRefreshInterval: 86400, releaseTime: NOW - 100_000 };
  const set = factory.createSet({ ...record, endTime: 3600 });
  expect([set.endTime, set.getTimeSinceRefreshPeriodStart(), set.getRefreshTimeRemaining()]).toEqual([
    NOW + 3600,
    13_600,
    72_800,
  ]);
  expect(set.getRefreshPeriodEndTime()).toBe(NOW + 72_800);
  // The last second still belongs to the set; it expires one second later.
  at(NOW + 3600);
  expect(set.hasExpired()).toBe(false);
  at(NOW + 3601);
  expect([set.hasExpired(), set.isDisplayable()]).toEqual([true, false]);

  // A negative remainder is read as no end at all, not as an end in the past.
  const lasting = factory.createSet({ ...record, endTime: -5 });
  expect([lasting.notExpirable, lasting.hasExpired(), lasting.isExpiryVisible]).toEqual([true, false, false]);
  const visible = [365, 366].map((days) => factory.createSet({ ...record, endTime: days * 86400 }).isExpiryVisible);
  expect(visible).toEqual([true, false]);
});

test('puts requirements in the order of their slots, and awards in that of what they are', () => {
  const row = (eligibilitySlot: number, eligibilityValue: number) => ({
    eligibilitySlot,
    eligibilityKey: ZDCEligibilityKey.NATION_ID,
    eligibilityValue,
  });
  // Slot 10 has to come after slot 3, which sorting as text would get wrong. The blank image id
  // counts as empty, so `trophyId` becomes the asset.
  const challenge = factory.createChallenge({
    challengeImageId: ' ',
    trophyId: 5,
    elgReq: [row(3, 30), row(10, 99), row(1, 10), row(3, 31)],
    awards: ['xp', 'coin', 'item', 'pack'].map((type) => ({ type, halId: 0, count: 1, value: 0 })),
  } as unknown as ChallengeRecord);
  const { eligibilityRequirements, awards, assetId, formation, eligibilityOperation } = challenge;
  // The 10 passed to `getValue` is the key, not a value; a requirement without that key would give
  // [-1].
  expect(eligibilityRequirements.map((requirement) => requirement.getValue(10))).toEqual([[10], [30, 31], [99]]);
  expect(awards.map(({ type }) => type)).toEqual(['item', 'pack', 'coin', 'xp']);
  expect([assetId, formation, eligibilityOperation]).toEqual([5, '', 'AND']);
});
