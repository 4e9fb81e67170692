/*
 * Checks that search criteria stay consistent while single fields change, and that copying,
 * comparing and resetting treat the fields alike. Criteria are built by assigning changes in
 * sequence to a new record, so the setters and their side effects run as they would in use.
 */
import { expect, test } from 'vitest';
import { ItemColor, SearchLevel, SearchSortType, SearchUntradeables } from '../../backend/wire/search.ts';
import { QVSearchCriteriaDTO } from './QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchType } from './searchEnums.ts';

/**
 * Cacheable has a getter but no setter, so assigning it would throw.
 */
type Change = Partial<Omit<QVSearchCriteriaDTO, 'className' | 'cacheable'>>;

/** Assigns the changes one after another, as a filter screen does. */
function criteria(...changes: Change[]): QVSearchCriteriaDTO {
  return changes.reduce<QVSearchCriteriaDTO>(
    (record, change) => Object.assign(record, change),
    new QVSearchCriteriaDTO(),
  );
}

const { RED, BLUE, INVALID } = ItemColor;

// Each case names the changes in order and the fields to look at afterwards. For balls, the club
// and the authenticity survive the change of type because both types can be licensed, while the
// second colour is cleared.
test.each<[string, Change[], Change]>([
  [
    'players',
    [{ type: SearchType.PLAYER }],
    { category: SearchCategory.ANY, subtypes: [], sortBy: SearchSortType.RATING },
  ],
  [
    'staff after players',
    [{ type: SearchType.PLAYER, nation: 14, league: 13, position: 'ST' }, { type: SearchType.STAFF }],
    { category: SearchCategory.MANAGER, subtypes: [4], sortBy: 'value', nation: -1, league: -1, position: 'any' },
  ],
  [
    'balls',
    [
      { type: SearchType.CLUB_INFO, authenticity: 'authentic', club: 7, primaryColor: RED, secondaryColor: BLUE },
      { type: 'ball' },
    ],
    { subtypes: [30], primaryColor: RED, secondaryColor: INVALID, authenticity: 'authentic', club: 7 },
  ],
  [
    'a category of another type',
    [{ type: SearchType.PLAYER }, { category: SearchCategory.BADGE }],
    { type: SearchType.CLUB_INFO, category: SearchCategory.BADGE, subtypes: [11] },
  ],
  [
    'a category without a second colour',
    [
      { type: SearchType.VANITY, primaryColor: RED, secondaryColor: BLUE, authenticity: 'authentic' },
      { category: SearchCategory.VANITY_STADIUM_BASE_SEAT_COLOR },
    ],
    { subtypes: [510], primaryColor: RED, secondaryColor: INVALID, authenticity: 'any' },
  ],
  [
    'one sub-type',
    [{ subtypes: [517] }],
    { type: SearchType.VANITY, category: SearchCategory.VANITY_AUDIO_GOAL_SCORE },
  ],
  ['several sub-types', [{ subtypes: [500, 503] }], { type: SearchType.ANY, category: SearchCategory.ANY }],
  ['goalkeepers', [{ category: SearchCategory.PLAYER_GK }], { type: SearchType.PLAYER, category: 'playerGK' }],
  ['a position after a zone', [{ zone: 130 }, { position: 'ST' }], { zone: -1, position: 'ST' }],
  ['a zone after a position', [{ position: 'ST' }, { zone: 130 }], { zone: 130, position: 'any' }],
  ['no licence', [{ authenticity: 'authentic', league: 13 }, { authenticity: 'inauthentic' }], { league: -1 }],
])('keeps the fields consistent when the search is for %s', (_, changes, expected) => {
  // Compares just the fields that the case names; the others may have any value.
  expect(criteria(...changes)).toMatchObject(expected);
});

test('takes the wish for untradeable items as a flag too', () => {
  const record = new QVSearchCriteriaDTO();
  record.untradeables = true;
  expect(record.untradeables).toBe(SearchUntradeables.ONLY);
  record.untradeables = false;
  expect(record.untradeables).toBe(SearchUntradeables.EXCLUDE);
});

test('copies, compares and resets everything but the evolution slot', () => {
  // The slots differ on purpose: 8 has to survive both the update from a source with 3 and the
  // reset.
  const source = criteria({ type: SearchType.PLAYER }, { level: SearchLevel.GOLD, defId: [5], academySlotId: 3 });
  const copy = criteria({ type: SearchType.VANITY }, { academySlotId: 8 });

  copy.update(source);
  expect(copy).toMatchObject({ type: 'player', level: SearchLevel.GOLD, academySlotId: 8 });
  expect(copy.compare(source)).toBe(true);
  // Until here both records held the same array. A new array with the same content counts as
  // different, since lists are compared by identity.
  copy.defId = [5];
  expect(copy.compare(source)).toBe(false);

  copy.reset();
  expect(copy).toEqual(criteria({ academySlotId: 8 }));
});

test('tells a narrowed search from an open one', () => {
  // Paging and the kind of item are not filters, and staff keep the usual sort order.
  expect(criteria({ count: 90, offset: 20 }, { type: SearchType.STAFF }).isModified()).toBe(false);
  expect(criteria({ type: SearchType.PLAYER }).isModified()).toBe(true); // sorted by rating
  expect(criteria({ type: SearchType.PLAYER }).isModified(true)).toBe(false);
  // Choosing this type also selects a category with a sub-type, and for vanity items that counts
  // as a filter.
  expect(criteria({ type: SearchType.VANITY }).isModified(true)).toBe(true);
  // False differs from the initial null, so asking for items that are not favourites is a filter
  // too.
  expect(criteria({ isFavorite: false }).isModified()).toBe(true);
  expect(criteria({ zdcChallengeId: 4 }).cacheable).toBe(false);
});
