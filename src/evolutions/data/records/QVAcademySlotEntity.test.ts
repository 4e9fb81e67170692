/*
 * Checks how an evolution slot derives its state from its levels, objectives, times and
 * notifications. Each slot is built from a back-end record by the real factory, so the tests cover
 * the way from record to entity too. `create` turns short steps into such a record, and the clock
 * stands still at `NOW` unless a test moves it, which makes limits exact to the second.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { createPlayer } from '../../../../test/cards.ts';
import { createReferenceTables } from '../../../../test/createReferenceTables.ts';
import { AcademySlotLevelState } from '../../../backend/wire/evolutions.ts';
import { AcademyObjectiveState, AcademySlotState } from '../../../core/constants/academyEnums.ts';
import { GameCurrency } from '../../../core/constants/GameCurrency.ts';
import { AcademyStatEnum } from '../../../items/enums/AcademyStatEnum.ts';
import { factories } from '../../../registries.ts';
import { QVAcademyFactory, type AwardRecord, type SlotRecord } from '../QVAcademyFactory.ts';
import type { QVAcademySlotEntity } from './QVAcademySlotEntity.ts';

/**
 * In seconds, as the records count; the fake clock takes milliseconds, hence the factor of 1000
 * below.
 */
const NOW = 1_800_000_000;
const { ACTIVE, DISABLED_WITH_PROGRESS, INACTIVE, NOT_STARTED, ON_COOLDOWN, READY_FOR_REDEEM } = AcademySlotState;
const Level = AcademySlotLevelState;
const { COMPLETED, IN_PROGRESS } = AcademyObjectiveState;

/**
 * A level's state, followed by the state of each of its objectives; a step with one entry is a
 * level without objectives.
 */
type Step = readonly [state: AcademySlotLevelState, ...objectives: AcademyObjectiveState[]];

// Setting the clock anew keeps time that one test has let pass out of the next.
beforeEach(() => {
  createReferenceTables();
  vi.useFakeTimers({ now: NOW * 1000 });
});

/** Levels begin an hour before now, and take the seconds of the multiplier where only time counts. */
function create(
  changes: Partial<SlotRecord>,
  steps: readonly Step[] = [],
  multiplier = 1,
  awards: AwardRecord[][] = [],
) {
  // Numbering starts at 1 because level 0, the player's starting point, is put in front below.
  const levels = steps.map(([levelState, ...objectives], index) => ({
    level: index + 1,
    levelState,
    userSelectableAwards: { 1: awards[index] ?? [] },
    objectives: objectives.map((state, objectiveId) => ({
      objectiveId,
      name: '',
      description: '',
      state,
      currentProgress: NOW - 3600,
      multiplier,
    })),
  }));
  // The slot keeps level 0 apart as its base level, so it isn't among `levels` or in their count.
  const record = { id: 1, status: ACTIVE, elgReqs: [], levels: [{ level: 0, levelState: Level.COMPLETED }, ...levels] };
  // `changes` come last and win over the defaults. The cast allows a record to leave out fields
  // that a test doesn't need.
  return new QVAcademyFactory(factories.Item).createSlot({ ...record, ...changes } as unknown as SlotRecord);
}

// An end time equal to `NOW` still counts as open, while one second earlier hides the slot. A
// completed objective keeps an ended slot visible, and the end of enrollment hides only a slot
// that hasn't started.
test('ends after its last second, unless there is something left to claim', () => {
  const ended = { endTime: NOW - 1 };
  const isHidden = (slot: QVAcademySlotEntity) => slot.hidden;
  expect(
    [
      create({ endTime: NOW }, [[Level.IN_PROGRESS, IN_PROGRESS]]),
      create(ended, [[Level.IN_PROGRESS, IN_PROGRESS]]),
      create(ended, [[Level.IN_PROGRESS, COMPLETED]]),
      create({ endTimePurchaseVisibility: NOW - 1 }, [[Level.IN_PROGRESS, IN_PROGRESS]]),
      create({ endTimePurchaseVisibility: NOW - 1, status: NOT_STARTED }, [[Level.NOT_STARTED]]),
      create({ status: NOT_STARTED }, [[Level.NOT_STARTED]]),
    ].map(isHidden),
  ).toEqual([false, true, false, false, true, false]);
});

test('knows where the player is, and what can be claimed', () => {
  // Level 2 has one of its two objectives done, and a level can be claimed only when all are.
  const begun = create({}, [[Level.COMPLETED], [Level.IN_PROGRESS, COMPLETED, IN_PROGRESS], [Level.NOT_STARTED]]);
  expect([begun.getCurrentLevelNumber(), begun.getPreviousLevel()?.id, begun.isClaimable()]).toEqual([2, 1, false]);
  // A notification alone makes the slot claimable, although no level is, and another marks it for
  // removal after the claim.
  begun.subsequentStatusNotifications.push(READY_FOR_REDEEM, DISABLED_WITH_PROGRESS);
  expect([begun.isClaimable(), begun.hasClaimableLevel(), begun.shouldBeRemovedAfterClaim()]).toEqual([
    true,
    false,
    true,
  ]);

  // With nothing left to do, the current level falls back to the last one, hence 2.
  const done = create({}, [[Level.COMPLETED], [Level.COMPLETED]]);
  expect([done.getCurrentLevelNumber(), done.isSlotComplete(), done.isAvailable()]).toEqual([2, true, false]);
  // `every` is true of an empty list, so a level in progress without objectives can be claimed,
  // and that rules out cancelling despite the player in the slot.
  const withoutTask = create({ realPlayerId: 7 }, [[Level.IN_PROGRESS]]);
  expect([withoutTask.getClaimableLevel()?.id, withoutTask.isCancellable()]).toEqual([1, false]);
  // Without a current level the number is 0, and the previous level falls back to the base level.
  const empty = create({}, []);
  expect([empty.getCurrentLevel(), empty.getCurrentLevelNumber(), empty.getPreviousLevel()?.id]).toEqual([
    undefined,
    0,
    0,
  ]);
  expect(empty.getFinalCosmetics()).toEqual({ rarity: undefined, cosmetics: [] });
});

test('needs the back end once time has finished a level', () => {
  // The timer began 3600 seconds ago, so a length of 3601 leaves one second and 3600 leaves none.
  const timed = (seconds: number, state: AcademyObjectiveState = IN_PROGRESS, status: AcademySlotState = ACTIVE) =>
    create({ timed: true, status }, [[Level.IN_PROGRESS, state]], seconds);
  const slots = [timed(3601), timed(3600), timed(3600, COMPLETED), timed(3600, IN_PROGRESS, NOT_STARTED)];
  expect(slots.map((slot) => slot.checkIfTimedSlotNeedUpdate())).toEqual([false, true, false, false]);
  // Only the first can be cancelled: the second waits for the back end, the third has a level to
  // claim and the fourth isn't active.
  expect(slots.map((slot) => slot.isCancellable())).toEqual([true, false, false, false]);
  expect(slots[0]!.getCurrentLevelTimedObjective()?.calculateTimedEvoRemainingTime()).toBe(1);
});

test('counts how often it can be done', () => {
  // One repetition is behind it: of 3, an active slot has 2 left, while one that hasn't started
  // still has 3. A number of -1 comes back unchanged.
  const count = (status: AcademySlotState, numberOfRepetitions: number) =>
    create({ status, numberOfRepetitions, repetitionIndex: 1 }).getRemainingRepetitions();
  expect([count(ACTIVE, 3), count(NOT_STARTED, 3), count(ACTIVE, -1)]).toEqual([2, 3, -1]);
  // Without `end` the time stays undefined, so enrollment has no limit.
  const resting = (end?: number) =>
    create({ status: ON_COOLDOWN, unlockTime: NOW + 60, endTimePurchaseVisibility: end && NOW + end });
  // The pause ends at 60 seconds; enrollment that ends in that same second is still in time, one
  // second sooner is too late.
  const isTooLate = [resting(), resting(60), resting(59)].map((slot) => slot.willEnrollmentExpireBeforeCooldownEnds());
  expect(isTooLate).toEqual([false, false, true]);
  const slot = resting();
  vi.advanceTimersByTime(59_000);
  expect(slot.status).toBe(ON_COOLDOWN);
  // Nobody assigns a status here: the getter itself reports the pause as over once no time
  // remains.
  vi.advanceTimersByTime(1000);
  expect(slot.status).toBe(NOT_STARTED);
});

test('can be entered for free where the price is 0', () => {
  const sell = (funds: number) => create({ currencies: [{ name: GameCurrency.COINS, funds }] });
  expect([sell(0).isLockedByPurchase(), sell(1).isLockedByPurchase()]).toEqual([false, true]);
});

test('shows on its players whether it goes on', () => {
  const slot = create({ status: INACTIVE }, [[Level.IN_PROGRESS]]);
  // Makes a new item on each call, so the player and the level's preview have to be updated
  // separately.
  const createEvolved = () => createPlayer({ academyAttributes: [{ id: AcademyStatEnum.OVR, totalBonus: 81 }] });
  slot.player = createEvolved();
  slot.levels[0]!.boostedPlayer = createEvolved();
  const isActive = () => [slot.player, slot.levels[0]!.boostedPlayer!].map((item) => item.isActiveInAcademy());
  // Assigning the status is what marks the items. INACTIVE comes last, so its false values show
  // that marks set before are taken back.
  const seen = [ACTIVE, READY_FOR_REDEEM, INACTIVE].map((status) => {
    slot.status = status;
    return isActive();
  });
  expect(seen).toEqual([
    [true, true],
    [true, true],
    [false, false],
  ]);
});

test('ends with the last rarity and the last look that its levels give', () => {
  const look = { value: AcademyStatEnum.COSMETIC_UPGRADE, guidAssetId: '2:frames:1' };
  const rarity = (count: number) => ({ value: AcademyStatEnum.RARITY, count });
  const steps: Step[] = [[Level.NOT_STARTED], [Level.NOT_STARTED]];
  // The rarity comes from level 1 and the look from level 2: rarities are gathered over all
  // levels, but the look is read from the last level alone.
  const slot = create({}, steps, 1, [[rarity(3)], [look]]);
  expect(slot.getFinalCosmetics()).toMatchObject({
    rarity: slot.getVanityRarityDTO(),
    cosmetics: [{ guid: 'frames' }],
  });
  expect([slot.isVanitySlot(), slot.hasCosmeticRewards()]).toEqual([false, true]);
  // A vanity slot needs as many awards as levels, each of them a rarity; the look above broke
  // that.
  expect(create({}, steps, 1, [[rarity(3)], [rarity(20)]]).isVanitySlot()).toBe(true);
});
