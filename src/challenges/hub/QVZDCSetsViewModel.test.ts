/*
 * Checks the view model of the hub against real set entities: the three sort orders, the
 * precedence of tutorial sets, and the reset of completion counts when a period ends. The clock is
 * faked and starts at the same second in each test, so expiry and refresh times can be worked out
 * by hand.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { ZDCRepeatabilityMode } from '../../backend/wire/challenges.ts';
import { QVZDCCategoryDTO, ZDCCategoryType } from '../data/QVZDCCategoryDTO.ts';
import { QVZDCSetEntity, type SetData } from '../data/QVZDCSetEntity.ts';
import { QVZDCSetsViewModel, ZDCSortOption } from './QVZDCSetsViewModel.ts';

const HOUR = 3600;
const now = 1_800_000_000;

/**
 * By default a set began an hour ago, doesn't expire and has 0 of 2 challenges done, so each test
 * states just what differs.
 */
function createSet(id: number, data: Partial<SetData> = {}): QVZDCSetEntity {
  return new QVZDCSetEntity({
    id,
    name: `set ${id}`,
    priority: 1,
    startTime: now - HOUR,
    endTime: 0,
    challengesCount: 2,
    challengesCompletedCount: 0,
    timesCompleted: 0,
    repeatabilityMode: ZDCRepeatabilityMode.NON_REPEATABLE,
    ...data,
  } as SetData);
}

function createCategory(id: number, setIds: readonly number[]): QVZDCCategoryDTO {
  return Object.assign(new QVZDCCategoryDTO(id, id, `category ${id}`, ZDCCategoryType.SERVER), { setIds });
}

const getIds = (model: QVZDCSetsViewModel): number[] => model.getSetsByCurrentCategory().map(({ id }) => id);

beforeEach(() => {
  vi.useFakeTimers();
  vi.setSystemTime(now * 1000);
});

// Set 5 is featured but complete, so it comes last under NONE; the others follow by priority 2, 3,
// 4, 5. EXPIRY puts the end in one hour before that in two, then the sets without an end. RECENT
// starts with set 1, the latest to begin, and settles the ties by priority. Id 99 has no set and
// drops out.
test.each([
  [ZDCSortOption.NONE, [4, 2, 3, 1, 5]],
  [ZDCSortOption.EXPIRY, [3, 2, 4, 1, 5]],
  [ZDCSortOption.RECENT, [1, 4, 2, 3, 5]],
])('sorts the sets of a category (%s)', (sortBy, order) => {
  const sets = [
    createSet(1, { priority: 5, startTime: now }),
    createSet(2, { priority: 3, endTime: now + 2 * HOUR }),
    createSet(3, { priority: 4, endTime: now + HOUR }),
    createSet(4, { priority: 2 }),
    createSet(5, { priority: 9, isFeatured: true, challengesCompletedCount: 2 }),
  ];
  const model = new QVZDCSetsViewModel(sets, [createCategory(7, [3, 99, 2, 1, 5, 4])]);
  model.sortBy = sortBy;
  expect(getIds(model)).toEqual(order);
});

describe('as long as there is a set to learn from', () => {
  test('there are no others and no categories', () => {
    const lesson = createSet(1, { tutorial: true });
    const done = createSet(2, { tutorial: true, challengesCompletedCount: 2 });
    const model = new QVZDCSetsViewModel([lesson, done, createSet(3)], [createCategory(7, [3]), createCategory(8, [])]);
    expect([getIds(model), model.getCategories(), model.getCurrentCategory()]).toEqual([[1, 2], [], undefined]);
    // Changing the entity is enough: the model asks the sets anew on each call, so the categories
    // open without a reset.
    lesson.challengesCompletedCount = 2;
    expect([getIds(model), model.getCategories().length, model.getCurrentCategory()?.id]).toEqual([[3], 2, 7]);
  });
});

test('counts from the beginning when a period is over, but only where there are periods', () => {
  const timesCompleted = 1;
  // The period is 3660 seconds and began 3600 seconds ago, which leaves 60.
  const daily = createSet(1, {
    repeatabilityMode: ZDCRepeatabilityMode.REFRESH,
    refreshInterval: HOUR + 60,
    timesCompleted,
  });
  const other = createSet(2, { repeatabilityMode: ZDCRepeatabilityMode.LIMITED, timesCompleted });
  const model = new QVZDCSetsViewModel([daily, other], []);
  // The steps add up to 0, 60 and 62 seconds. The first call just notes the end, at 60 the period
  // still counts as running, and at 62 it is over.
  const counts = [0, 60, 2].map((seconds) => {
    vi.setSystemTime(Date.now() + seconds * 1000);
    model.updateSetRepeatability();
    return [daily.timesCompleted, other.timesCompleted];
  });
  expect(counts).toEqual([
    [1, 1],
    [1, 1],
    [0, 1],
  ]);
});
