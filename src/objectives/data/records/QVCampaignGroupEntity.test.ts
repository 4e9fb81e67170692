/*
 * Checks how groups and objectives of the game mode behave over time, building them through
 * `QVObjectivesFactory` as the app does. The tables cover progress, new rounds, claims and display
 * states; the longer tests cover linear tiers, updates, refresh periods and the locks within a
 * category. The clock stands at `NOW` unless a test moves it, so limits can be hit to the second.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { createReferenceTables } from '../../../../test/createReferenceTables.ts';
import {
  ObjectiveGroupCompletionMode,
  ObjectiveProgressState,
  ObjectiveRepeatabilityMode,
} from '../../../backend/wire/objectives.ts';
import { QVRewardFactory } from '../../../items/rewards/QVRewardFactory.ts';
import { factories } from '../../../registries.ts';
import { ObjectiveGroupDisplayState, ObjectiveGroupStateEnum, ObjectiveGroupType } from '../objectiveEnums.ts';
import type { GroupChange } from './BaseObjectiveGroupEntity.ts';
import { QVObjectivesFactory, type GroupRecord, type ObjectiveRecord } from './QVObjectivesFactory.ts';

/**
 * In seconds, like the times in the records; the clock and `getNextRefreshTime` use milliseconds,
 * hence the factor 1000.
 */
const NOW = 1_000_000;
const { SEASONAL, MILESTONE, LEARNING } = ObjectiveGroupType;
const { UNDEFINED, IN_PROGRESS, COMPLETED, REWARDED, REDEEM_FAILURE, XP_REDEEMED } = ObjectiveGroupStateEnum;
const { NON_REPEATABLE, UNLIMITED, LIMITED, REFRESH } = ObjectiveRepeatabilityMode;
const { SCHEDULED, COMING_SOON, ACTIVE, CLAIM_WINDOW, EXPIRED } = ObjectiveGroupDisplayState;
const { LINEAR } = ObjectiveGroupCompletionMode;

const awards = [{ halId: 0, count: 1, awardType: 'coin', value: 500 }];

let factory: QVObjectivesFactory;

beforeEach(() => {
  // Only `Date` is faked. The update test waits with a real `setTimeout`, which would never fire
  // if timers were faked as well.
  vi.useFakeTimers({ now: NOW * 1000, toFake: ['Date'] });
  createReferenceTables();
  factory = new QVObjectivesFactory(new QVRewardFactory(factories.Item));
});

/**
 * The negative priority ranks the lowest id highest, so tests that need tiers in ascending order
 * set a priority themselves.
 */
const task = (objectiveId: number, fields: Partial<ObjectiveRecord> = {}): ObjectiveRecord => ({
  objectiveId,
  name: `Objective ${objectiveId}`,
  description: '',
  priority: -objectiveId,
  awards,
  ...fields,
});

function createGroup(fields: Partial<GroupRecord> = {}) {
  return factory.createGroup({
    groupId: 1,
    groupType: SEASONAL,
    title: 'Group',
    subTitle: '',
    priority: 1,
    groupState: IN_PROGRESS,
    repeatabilityMode: NON_REPEATABLE,
    objectives: [task(1), task(2)],
    ...fields,
  });
}

// A running objective shows the rest after full rounds: 12 of 5 gives 2 and 10 of 5 gives 0. A
// completed one shows the full goal, even if only 3 was sent. An unknown state becomes INVALID.
test.each([
  // state, progress and goal as they are sent, and what the user sees
  ['IN_PROGRESS', 12, 5, 'IN_PROGRESS', 2],
  ['IN_PROGRESS', 10, 5, 'IN_PROGRESS', 0],
  ['IN_PROGRESS', 4, undefined, 'IN_PROGRESS', 1],
  ['COMPLETED', 3, 5, 'COMPLETED', 5],
  ['SOMETHING', undefined, 5, 'INVALID', 0],
] as const)('an objective sent as %s with %s of %s', (state, currentProgress, multiplier, name, progress) => {
  const [objective] = createGroup({ objectives: [task(1, { state, currentProgress, multiplier })] }).getObjectives();
  expect(objective).toMatchObject({ state: ObjectiveProgressState[name], progress });
});

// A rewarded REFRESH group with a count of exactly 0 has entered a new period, so its state and
// the progress of 5 are reset. A count of 1 or no count leaves it rewarded, and LIMITED groups
// don't restart this way. XP_REDEEMED is read as COMPLETED.
test.each([
  [REFRESH, REWARDED, 0, UNDEFINED, 0],
  [REFRESH, REWARDED, 1, REWARDED, 5],
  [REFRESH, REWARDED, undefined, REWARDED, 5],
  [LIMITED, REWARDED, 0, REWARDED, 5],
  [REFRESH, XP_REDEEMED, 0, COMPLETED, 5],
])('%s group in state %i after %s times starts over or not', (mode, groupState, timesCompleted, state, progress) => {
  const objectives = [task(1, { state: 'REDEEMED', multiplier: 5, currentProgress: 5 })];
  const group = createGroup({ repeatabilityMode: mode, groupState, timesCompleted, objectives });
  expect([group.state, group.getObjectives()[0]!.progress]).toEqual([state, progress]);
});

// With 3 repeats, a LIMITED group completed twice opens again, but after the third time it stays
// REWARDED. An UNLIMITED group opens again even after 9.
test.each([
  [NON_REPEATABLE, 1, REWARDED],
  [UNLIMITED, 9, UNDEFINED],
  [LIMITED, 2, UNDEFINED],
  [LIMITED, 3, REWARDED],
  [REFRESH, 3, REWARDED],
])('after a claim a %s group that was completed %i times of 3', (repeatabilityMode, timesCompleted, state) => {
  const group = createGroup({ repeatabilityMode, repeats: 3, timesCompleted, groupState: COMPLETED });
  // The failed claim comes first to show that the group remains claimable and that a second
  // attempt can still succeed.
  group.handleStateAfterClaim(false);
  expect([group.state, group.isClaimable()]).toEqual([REDEEM_FAILURE, true]);
  group.handleStateAfterClaim(true);
  expect(group.state).toBe(state);
});

const oneTierDone = [task(1, { state: 'COMPLETED' }), task(2)];

// An end of 0 means no end, and a group whose end is exactly `NOW` has already expired, milestones
// excepted. The claim window opens only for a linear group with a completed tier. It lasts 60
// seconds, so an end at `NOW - 60` is just outside it.
test.each<[Partial<GroupRecord>, ObjectiveGroupDisplayState]>([
  [{ startTime: NOW + 1 }, SCHEDULED],
  [{ startTime: NOW + 1, visibilityTime: NOW - 1 }, COMING_SOON],
  [{ endTime: 0 }, ACTIVE],
  [{ endTime: NOW }, EXPIRED],
  [{ endTime: NOW, groupType: MILESTONE }, ACTIVE],
  [{ endTime: NOW, completionMode: LINEAR, claimWindowDurationSecs: 60 }, EXPIRED],
  [{ endTime: NOW, completionMode: LINEAR, claimWindowDurationSecs: 60, objectives: oneTierDone }, CLAIM_WINDOW],
  [{ endTime: NOW - 60, completionMode: LINEAR, claimWindowDurationSecs: 60, objectives: oneTierDone }, EXPIRED],
])('a group with %o', (fields, state) => {
  expect(createGroup(fields).getDisplayState()).toBe(state);
});

test('a linear group pays for its highest tier, once', () => {
  // Tiers 1 and 2 are completed and 3 is in progress, so 2 is the highest one to pay for.
  const tiers = [1, 2, 3].map((id) => task(id, { priority: id, state: id < 3 ? 'COMPLETED' : 'IN_PROGRESS' }));
  const fields = { completionMode: LINEAR, claimWindowDurationSecs: 60, objectives: tiers };
  const group = createGroup({ ...fields, endTime: NOW });
  expect(group.getHighestCompletedTier()!.id).toBe(2);
  expect(group.getClaimRewards()).toBe(group.getObjectiveById(2)!.rewards.rewards);
  expect(group.countNumberOfUnclaimedObjectives()).toBe(1);
  // Claiming brings the count to 0, but the window remains on display until its time is over.
  group.state = REWARDED;
  expect([group.countNumberOfUnclaimedObjectives(), group.getDisplayState()]).toEqual([0, CLAIM_WINDOW]);
  expect(createGroup({ completionMode: LINEAR }).getLinearDisplayTier()!.id).toBe(1); // the last by priority
});

test('takes a fresher word over, and tells of what has changed', async () => {
  const group = createGroup({ objectives: [task(1, { state: 'COMPLETED' }), task(2, { objectiveIdsToUnlock: [1] })] });
  expect(group.lockedTasks).toEqual([]);
  const changes: GroupChange[] = [];
  group.onDataUpdated.clearObservers().observe(changes, (_, _group, change) => void changes.push(change));
  // Changes are reported later than they are made, so the test waits before it reads or clears
  // them.
  await new Promise((resolve) => setTimeout(resolve, 1));
  // Drops what was reported while the group was set up, so that only the updates below are
  // checked.
  changes.length = 0;

  const fresher = createGroup({
    groupState: COMPLETED,
    objectives: [
      task(2, { state: 'IN_PROGRESS', multiplier: 5, currentProgress: 1, objectiveIdsToUnlock: [1] }),
      task(3),
    ],
  });
  group.update(fresher);
  // A group of another type must not be taken over: its REWARDED state doesn't show in the
  // expectations below.
  group.update(createGroup({ groupType: LEARNING, groupState: REWARDED }));
  await new Promise((resolve) => setTimeout(resolve, 1));
  // Objective 1 is kept although the fresher group lacks it, 2 is updated and 3 is added, which
  // makes 3. Objective 2 isn't locked, as 1 is completed.
  expect([group.state, group.objectivesNumber, group.lockedTasks.length]).toEqual([COMPLETED, 3, 0]);
  const [second] = group.getObjectives().slice(1);
  const progress = { id: 2, progress: second!.progress, state: ObjectiveProgressState.IN_PROGRESS };
  expect(changes).toContainEqual({ state: COMPLETED, objectives: [progress, { id: 3 }] });
});

test('starts over with each period', () => {
  // 130 seconds since the start are one full period of 100 and 30 more, so 70 remain.
  const group = createGroup({ repeatabilityMode: REFRESH, refreshInterval: 100, startTime: NOW - 130, repeats: 1 });
  expect([group.getRefreshTimeRemaining(), group.getNextRefreshTime()]).toEqual([70, (NOW + 70) * 1000]);
  // Now 200 seconds have passed, exactly two periods, and the full 100 remain instead of 0.
  vi.setSystemTime((NOW + 70) * 1000);
  expect(group.getRefreshTimeRemaining()).toBe(100);
  group.timesCompleted = 1;
  expect(group.hasNoRemainingRepeats()).toBe(true);
  // The one repeat is used up by now; a refresh gives it back and puts the group in progress
  // again.
  group.refresh();
  expect([group.hasNoRemainingRepeats(), group.state]).toEqual([false, IN_PROGRESS]);
});

test('a category tells which groups lock a group, and counts what can be claimed', () => {
  // May refer to `createRecord` before its declaration because it is first called after both
  // exist.
  const group = (groupId: number, fields: Partial<GroupRecord> = {}) => ({ ...createRecord(groupId), ...fields });
  const createRecord = (groupId: number): GroupRecord => ({
    groupId,
    groupType: SEASONAL,
    title: '',
    subTitle: '',
    priority: 1,
    groupState: COMPLETED,
    repeatabilityMode: NON_REPEATABLE,
    objectives: [task(groupId * 10, { state: 'COMPLETED' }), task(groupId * 10 + 1, { state: 'REDEEMED' })],
  });
  const category = factory.createCategory({
    categoryId: 1,
    name: 'Tab',
    priority: 1,
    groupsList: [
      group(1),
      group(2, { groupState: IN_PROGRESS }),
      group(3, { groupState: IN_PROGRESS, groupIdsToUnlock: [1, 2, 9] }),
      group(4, { groupState: IN_PROGRESS, groupIdsToUnlock: [1], subGroupType: 1 }),
    ],
  })!;
  const locking = (id: string) => category.getLockingGroups(id).map((one) => one.id);
  // Group 3 waits for 1, 2 and 9: 1 is completed, 9 isn't in the category, so only 2 locks it.
  // Group 4 belongs to the stadium, where 1 still locks because it is completed but not redeemed.
  // The unknown group 9 has no locks.
  expect(['3-1', '3-3', '3-4', '3-9'].map(locking)).toEqual([[], [2], [1], []]);
  // Group 1 adds 2, for itself and its completed objective. The other three are in progress and
  // add 1 each; redeemed objectives add nothing.
  expect(category.countNumberOfUnclaimedRewards()).toBe(5);
});
