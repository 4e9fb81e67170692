/*
 * Feeds records to the update factory and checks the flat update that comes out: one entry for
 * each objective, the defaults for fields left out, and when two updates count as equal. The small
 * helpers keep the records down to the values that matter in each case.
 */
import { expect, test } from 'vitest';
import { ObjectiveProgressState } from '../../backend/wire/objectives.ts';
import { ObjectiveGroupStateEnum, ObjectiveGroupType } from './objectiveEnums.ts';
import { QVObjectivesUpdateFactory, type ObjectivesUpdateRecord } from './QVObjectivesUpdateFactory.ts';

const { IN_PROGRESS, COMPLETED, XP_REDEEMED } = ObjectiveGroupStateEnum;
const { LEARNING, SEASONAL } = ObjectiveGroupType;

const read = (record: ObjectivesUpdateRecord) => new QVObjectivesUpdateFactory().createObjectivesUpdate(record);

/**
 * Left out, progressCount stays undefined, which the entries report as -1, while a count of 0
 * remains 0.
 */
const objective = (objectiveId: number, progressCount?: number) => ({
  objectiveId,
  state: ObjectiveProgressState.IN_PROGRESS,
  progressCount,
});

// Group 12 names no type and takes SEASONAL from group 11, but category 3 starts again with
// LEARNING. A null objective list and a category without groups add no entries.
test('lists the objectives of all groups, which take over the type of the group before them', () => {
  const { updates } = read({
    learningGroupProgressList: [
      {
        categoryId: 1,
        scmpGroupProgressList: [
          { groupId: 10, state: IN_PROGRESS, objectiveProgressList: [objective(100, 3), objective(101)] },
          { groupId: 11, state: XP_REDEEMED, groupType: SEASONAL, objectiveProgressList: [objective(110, 5)] },
          { groupId: 12, state: IN_PROGRESS, objectiveProgressList: [objective(120, 0)] },
          { groupId: 13, state: IN_PROGRESS, objectiveProgressList: null! },
        ],
      },
      { categoryId: 2 },
      { categoryId: 3, scmpGroupProgressList: [{ groupId: 30, state: 1, objectiveProgressList: [objective(300)] }] },
    ],
  });
  expect(updates.map((entry) => [entry.groupCompositeId, entry.objectiveId, entry.objectiveProgress])).toEqual([
    [`${LEARNING}-10`, 100, 3],
    [`${LEARNING}-10`, 101, -1],
    [`${SEASONAL}-11`, 110, 5],
    [`${SEASONAL}-12`, 120, 0],
    [`${LEARNING}-30`, 300, -1],
  ]);
  // Index 2 is objective 110, whose group was sent as XP_REDEEMED and is reported as COMPLETED.
  expect(updates[2]).toMatchObject({ categoryId: 1, groupState: COMPLETED, groupType: SEASONAL });
});

// Only the fields named in a row are compared. In the second, new daily objectives call for a
// refresh although needsGroupsRefresh is false.
test.each<[ObjectivesUpdateRecord, object]>([
  [{ autoRedeemedXp: 150 }, { experienceGained: 150, refreshGroups: false, qvSpCapReached: false, updates: [] }],
  [
    { needsGroupsRefresh: false, newDailyObjectives: [7] },
    { refreshGroups: true, experienceGained: 0 },
  ],
  [
    { xpCapReached: true, xpCapResetTime: 9 },
    { qvSpCapReached: true, qvSpCapResetTime: 9 },
  ],
])('reads %j', (record, expected) => {
  expect(read(record)).toMatchObject(expected);
});

test('knows the same progress in another order', () => {
  const progress = (...ids: number[]): ObjectivesUpdateRecord => ({
    learningGroupProgressList: [
      {
        categoryId: 1,
        scmpGroupProgressList: [{ groupId: 1, state: 1, objectiveProgressList: ids.map((id) => objective(id)) }],
      },
    ],
  });
  const update = read(progress(1, 2));
  // Neither the order of the objectives nor the reset time counts for equality.
  expect(update.equals(read({ ...progress(2, 1), xpCapResetTime: 9 }))).toBe(true);
  // One objective fewer, another id, or different experience each makes the updates unequal.
  for (const other of [progress(1), progress(1, 3), { ...progress(1, 2), autoRedeemedXp: 5 }]) {
    expect(update.equals(read(other))).toBe(false);
  }
});
