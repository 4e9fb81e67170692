/*
 * Tries the repository by itself: slots are made by hand, nothing is sent, and a new repository
 * stands ready before each test. Slots go in through addSlots together with the search that they
 * answer, and the tests then look at what lookups, notices and the expiry time make of them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { SearchSortOrder } from '../../backend/wire/search.ts';
import { AcademySlotState } from '../../core/constants/academyEnums.ts';
import { QVAcademyRepository } from './QVAcademyRepository.ts';
import { QVAcademySlotSearchCriteriaDTO } from './QVAcademySlotSearchCriteriaDTO.ts';
import { QVAcademyAwardSelectionDTO } from './records/QVAcademyAwardSelectionDTO.ts';
import { QVAcademySlotEntity, type AcademySlotOptions } from './records/QVAcademySlotEntity.ts';

const { ACTIVE, DISABLED, EXPIRED, LOCKED, NOT_STARTED, ON_COOLDOWN, STARTED } = AcademySlotState;

let repository: QVAcademyRepository;

beforeEach(() => {
  repository = new QVAcademyRepository();
});

function createSlot(id: number, status: AcademySlotState = NOT_STARTED, categoryId = 1): QVAcademySlotEntity {
  return new QVAcademySlotEntity({ id, status, categoryId, levels: [] } as unknown as AcademySlotOptions);
}

function search(details: Partial<QVAcademySlotSearchCriteriaDTO> = {}): QVAcademySlotSearchCriteriaDTO {
  return Object.assign(new QVAcademySlotSearchCriteriaDTO(), details);
}

test('keeps what it has heard for half a minute at least, and for ten at most', () => {
  vi.useFakeTimers({ now: 0 });
  // With nothing loaded, zero slots equal a total of zero, so isFull is true as well;
  // requiresHubCall is what tells an empty start from a complete list.
  expect([repository.isFull, repository.requiresHubCall]).toEqual([true, true]);
  // 10 seconds are raised to 30, 1000 are cut to 600, and no lifetime at all counts as the
  // longest. The last value, 60, leaves the expiry at 60,000 for the checks below.
  const lifetimes = [10, 1000, undefined, 60].map((maxAge) => {
    repository.setCacheTimestamp(0, maxAge);
    return repository.cacheExpiration;
  });
  expect(lifetimes).toEqual([30_000, 600_000, 600_000, 60_000]);
  vi.setSystemTime(60_000);
  expect(repository.isCacheExpired()).toBe(false);
  vi.setSystemTime(60_001);
  expect(repository.isCacheExpired()).toBe(true);
});

test('finds evolutions by what the user has begun, by category and in order', () => {
  const slots = [
    createSlot(5),
    createSlot(2, ACTIVE),
    createSlot(9, ON_COOLDOWN, 2),
    createSlot(7, LOCKED),
    createSlot(8, DISABLED),
  ];
  repository.addSlots(slots, search());
  const find = (details: Partial<QVAcademySlotSearchCriteriaDTO>) =>
    repository.getSlots(search(details)).map(({ id }) => id);
  // Slot 8 is disabled, so it is neither open nor the user's and turns up in no list. Without a
  // sort the order of adding stays: 5, 9, 7.
  expect([find({}), find({ slotStatus: STARTED }), find({ categoryId: 2 })]).toEqual([[5, 9, 7], [2], [9]]);
  expect(find({ sort: SearchSortOrder.DESCENDING })).toEqual([9, 7, 5]);

  expect(repository.isCachedSearch(search())).toBe(true);
  expect([{ forceFetch: true }, { offset: 20 }].map((one) => repository.isCachedSearch(search(one)))).toEqual([
    false,
    false,
  ]);
  repository.reset();
  expect(repository).toEqual(new QVAcademyRepository());
});

test('tells an evolution once what has become of it', () => {
  // Each list gives up one entry per slot added, so the second 3 stays behind in [4, 3]. The
  // states follow the order of the notices table, which puts disabled before expired.
  Object.assign(repository, { expiredSlotIds: [3, 4, 3], disabledSlotIds: [3] });
  const slot = createSlot(3);
  repository.addSlots([slot], search());
  expect(slot.subsequentStatusNotifications).toEqual([DISABLED, EXPIRED]);
  expect([repository.expiredSlotIds, repository.disabledSlotIds]).toEqual([[4, 3], []]);
});

test('knows a preview again, in whatever order the choices come', () => {
  const [first, second, third] = [0, 1, 2].map((level) => new QVAcademyAwardSelectionDTO(level, level === 1 ? 2 : 1));
  repository.cacheRewardPreview(1077, 2, 5001, [third!, first!, second!], 'answer');
  expect([...repository.rewardPreviewCache.keys()]).toEqual(['1077-2-5001-0:1|1:2|2:1']);
  expect(repository.getCachedRewardPreview(1077, 2, 5001, [first!, second!, third!])).toBe('answer');
});
