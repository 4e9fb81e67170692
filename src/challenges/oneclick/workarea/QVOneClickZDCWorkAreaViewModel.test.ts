/*
 * Tests the work area's view model against a search that answers from arrays in memory. Each test
 * fills `piles` and `limit`, creates a model and drives it through callbacks that `wait` turns
 * into promises. The first group checks how pages are cut, loaded and reloaded, the second how the
 * selection is limited, counted per tab and carried along when lists change. The mutable variables
 * at the top are shared by all tests and set back before each one.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { showApp } from '../../../../test/showApp.ts';
import type { QVHttpResponseDTO } from '../../../backend/requests/QVHttpResponseDTO.ts';
import { SearchSortOrder, SearchUntradeables } from '../../../backend/wire/search.ts';
import { KXObservable } from '../../../core/base/KXObservable.ts';
import { UserSettingsKey } from '../../../core/constants/UserSettingsKey.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { QVSearchCriteriaDTO } from '../../../items/search/QVSearchCriteriaDTO.ts';
import type { QVClubService } from '../../../items/services/QVClubService.ts';
import { services } from '../../../registries.ts';
import type { QVZDCChallengeEntity } from '../../data/QVZDCChallengeEntity.ts';
import type { QVZDCSetEntity } from '../../data/QVZDCSetEntity.ts';
import { OneClickZDCWorkAreaTab, QVOneClickZDCWorkAreaViewModel } from './QVOneClickZDCWorkAreaViewModel.ts';

/**
 * Takes the value type out of the observable that `search` returns, so the stub follows the
 * service's signature.
 */
type Answer = ReturnType<QVClubService['search']> extends KXObservable<[infer Result]> ? Result : never;

const { CLUB, STORAGE, FAVOURITE } = OneClickZDCWorkAreaTab;
const set = { name: 'A set' } as QVZDCSetEntity;

/**
 * Players by pile name, with favourites under a key of their own. Tests replace or shorten these
 * arrays to play a change on the server.
 */
let piles: Record<string, QVItemEntity[]>;
let searches: Pick<QVSearchCriteriaDTO, 'count' | 'offset'>[];
let fails: boolean;
/**
 * Read by the stub of `getFeatureSetting` at each call. It serves as page size and as the most
 * players that can be chosen; with 0 the first rows below expect pages of 30.
 */
let limit: number;

/**
 * Ids run on from `first`: `createItems(101, 8, 20)` gives 101 to 108, worth 20 points each.
 */
const createItems = (first: number, count: number, score = 10): QVItemEntity[] =>
  Array.from({ length: count }, (_, index) => ({ id: first + index, sbsScore: score }) as QVItemEntity);

function search({ pileSearchType, isFavorite, count, offset }: QVSearchCriteriaDTO): KXObservable<[Answer]> {
  searches.push({ count, offset });
  const items = (piles[isFavorite ? 'favourite' : pileSearchType] ?? []).slice(offset, offset + count);
  // The list counts as complete when fewer players come back than were asked for. A pile of 61
  // asked for 61 therefore still looks unfinished, and a further search finds nothing.
  const answer = { success: !fails, response: { items, retrievedAll: items.length < count } };
  return new KXObservable<[Answer]>().notify(answer as unknown as QVHttpResponseDTO as Answer);
}

/**
 * The default goal of 1000 points is far above what the tests select, so the score stops nothing
 * unless a test overrides it.
 */
function create(challenge: Partial<QVZDCChallengeEntity> = {}): QVOneClickZDCWorkAreaViewModel {
  const goal = { id: 5, scoreRequirement: 1000, submittedScore: 0, ...challenge } as QVZDCChallengeEntity;
  return new QVOneClickZDCWorkAreaViewModel(set, goal, { search });
}

/**
 * If the model doesn't call back, the promise stays open and the test runs into its timeout.
 */
const wait = (act: (done: () => void) => void): Promise<void> => new Promise((resolve) => act(() => resolve()));
const idsOf = (items: readonly { readonly id: number | string }[]): unknown[] => items.map(({ id }) => id);

beforeEach(() => {
  [piles, searches, fails, limit] = [{}, [], false, 0];
  Object.assign(services, {
    Configuration: { getFeatureSetting: () => limit },
    Item: { isFavoritePlayersEnabled: () => true },
    ZDC: { isItemInSquad: (id: number) => id === 2 },
    UserSettings: {
      // Goes to the real session storage, so a filter stored by one model is read by the next one
      // created.
      getSessionItem: (key: string) => sessionStorage.getItem(key),
      setSessionItem: (key: string, value: string) => sessionStorage.setItem(key, value),
    },
  });
});

afterEach(() => vi.restoreAllMocks());

describe('pages', () => {
  // Each row has the limit, the number of players, the expected searches as count and offset, and
  // the page sizes seen. The first search asks for two pages and one player, 2 × 10 + 1 = 21 for a
  // limit of 10; the next asks for one page and one player, 11 from offset 21.
  test.each([
    [0, 31, [[61, 0]], [30, 1, 1]],
    [
      0,
      61,
      [
        [61, 0],
        [31, 61],
      ],
      [30, 30, 1],
    ],
    [
      10,
      40,
      [
        [21, 0],
        [11, 21],
      ],
      [10, 10, 10],
    ],
  ])('a limit of %i and %i players', async (submitLimit, count, expected, sizes) => {
    limit = submitLimit;
    piles.club = createItems(1, count);
    const model = create();
    const found: number[] = [];
    await wait((done) => model.loadInitialPage(done));
    found.push(model.getCurrentPageItems().length);
    // Goes on twice in every row. With 31 players the second step finds no further page and stays
    // on the last, hence 30, 1, 1.
    for (const _ of [1, 2]) {
      await wait((done) => model.nextPage(done));
      found.push(model.getCurrentPageItems().length);
    }
    expect(found).toEqual(sizes);
    expect(searches.map((criteria) => [criteria.count, criteria.offset])).toEqual(expected);
  });

  test('no empty page follows a list that ends with a page', async () => {
    limit = 3;
    piles.club = createItems(1, 7);
    const model = create();
    await wait((done) => model.loadInitialPage(done));
    const [gone] = model.getCurrentPageItems();
    // The pile changes before the toggle, because the model then loads its list again. Ids 2 to 7
    // remain, exactly two pages of three.
    piles.club.shift();
    await wait((done) => model.applyFavouriteToggle(gone!, done));
    await wait((done) => model.nextPage(done));
    expect(idsOf(model.getCurrentPageItems())).toEqual([5, 6, 7]);
    // There is no third page: the callback still comes, and the page stays where it was.
    await wait((done) => model.nextPage(done));
    expect([idsOf(model.getCurrentPageItems()), model.hasNextPage()]).toEqual([[5, 6, 7], false]);
  });

  test('a list that cannot be loaded isn’t empty, and can be asked for again', async () => {
    showApp();
    fails = true;
    const model = create();
    await wait((done) => model.loadInitialPage(done));
    expect([model.getCurrentPageItems(), model.hasNextPage(), model.hasFailed()]).toEqual([[], false, true]);
    fails = false;
    await wait((done) => model.loadInitialPage(done));
    // The same empty list as above, but now it was loaded, so it doesn't count as failed.
    expect([model.getCurrentPageItems(), model.hasFailed()]).toEqual([[], false]);
    piles.club = createItems(1, 2);
    expect(model.setFilters(SearchSortOrder.DESCENDING, SearchUntradeables.ONLY)).toBe(true);
    // The same filters a second time are no change, which spares the controller a new search.
    expect(model.setFilters(SearchSortOrder.DESCENDING, SearchUntradeables.ONLY)).toBe(false);
    await wait((done) => model.loadInitialPage(done));
    expect(model.getCurrentPageItems()).toHaveLength(2);
    // New models take the filters from the session, not from the model that set them.
    expect([create().getSortDirection(), create().getTradeStatus()]).toEqual(['descending', 'only']);
    // A stored value that is no known direction falls back to ascending.
    sessionStorage.setItem(UserSettingsKey.ONE_CLICK_ZDC_SORT_DIRECTION, 'sideways');
    expect(create().getSortDirection()).toBe(SearchSortOrder.ASCENDING);
  });
});

describe('the selection', () => {
  test('counts across tabs, and comes back to the page of the last one', async () => {
    limit = 3;
    piles = { club: createItems(1, 3), storage: createItems(101, 8, 20) };
    const model = create();
    await wait((done) => model.loadInitialPage(done));
    // Index 1 is the player with id 2, the one the squad stub says yes to.
    model.selectItem(piles.club![1]!);
    await wait((done) => model.setActiveTab(STORAGE, done));
    await wait((done) => model.nextPage(done));
    // Index 4 is id 105, on the second storage page of 104 to 106.
    model.selectItem(piles.storage![4]!);
    await wait((done) => model.setActiveTab(CLUB, done));
    expect([CLUB, STORAGE, FAVOURITE].map((tab) => model.getSelectedCountForTab(tab))).toEqual([1, 1, 0]);
    // 10 points from the club and 20 from storage make 30; one of the two players is in the squad.
    expect([model.getSelectedScore(), model.getSelectedInSquadCount()]).toEqual([30, 1]);
    // The player chosen last comes first.
    expect(model.getSelectedEntries().map(({ item, isInSquad }) => [item.id, isInSquad])).toEqual([
      [105, false],
      [2, true],
    ]);
    const asked = searches.length;
    const onRestored = vi.fn();
    model.restoreToLastSelectedPage(onRestored);
    // Called at once, without waiting: the page had been loaded before, and the count of searches
    // below confirms that no new one was made.
    expect(onRestored).toHaveBeenCalledExactlyOnceWith(105);
    expect([model.getActiveTab(), idsOf(model.getCurrentPageItems()), searches.length]).toEqual([
      STORAGE,
      [104, 105, 106],
      asked,
    ]);
    // Restoring made storage the current tab, so 105 goes and the club's player stays.
    model.deselectCurrentTab();
    expect(model.getSelectedItemIds()).toEqual([2]);
  });

  test('takes no more than the limit, but always gives back', async () => {
    limit = 2;
    const [one, two, three] = createItems(1, 3);
    const model = create();
    // The third player finds both places taken and is refused.
    expect([one, two, three].map((item) => model.toggleSelection(item!))).toEqual([true, true, false]);
    // Selecting a chosen player again reports `true` even at the limit, and the toggle then gives
    // that player back.
    expect([model.selectItem(one!), model.toggleSelection(one!), model.getSelectedItemIds()]).toEqual([
      true,
      false,
      [2],
    ]);
  });

  // Player 2 is worth 0 and is passed over in every row. In the first row 25 − 5 = 20 points are
  // missing, which players 1 and 3 cover with 10 each.
  test.each([
    ['stops at the score', { scoreRequirement: 25, submittedScore: 5 }, [1, 3], false],
    ['stops at the limit', {}, [1, 3, 4], true],
    ['does nothing when the score is there', { scoreRequirement: 10, submittedScore: 10 }, [], false],
  ])('made by the app %s', async (_, challenge, expected, limitReached) => {
    limit = 3;
    piles.club = createItems(1, 4);
    limit = 4;
    Object.assign(piles.club[1]!, { sbsScore: 0 });
    const model = create(challenge);
    await wait((done) => model.loadInitialPage(done));
    // Takes one of the four places with a player from outside the page, so that 1, 3 and 4 fill
    // the rest. Without it one place would stay free and the limit would not be reached.
    if (limitReached) model.selectItem({ id: 99, sbsScore: 1 } as QVItemEntity);
    const result = model.autoSelectCurrentPage();
    expect([idsOf(result.newlySelected), result.limitReached]).toEqual([expected, limitReached]);
  });

  test('follows a new favourite to the other tab', async () => {
    limit = 2;
    piles.club = createItems(1, 3);
    const model = create();
    await wait((done) => model.loadInitialPage(done));
    await wait((done) => model.nextPage(done));
    const [last] = model.getCurrentPageItems();
    model.selectItem(last!);
    // Player 3 was alone on the second club page. Once he or she is a favourite that page is gone,
    // so the model falls back to 1 and 2, and the selection is counted under favourites.
    piles = { club: piles.club.slice(0, 2), favourite: [last!] };
    await wait((done) => model.applyFavouriteToggle(last!, done));
    expect([idsOf(model.getCurrentPageItems()), model.getSelectedCountForTab(FAVOURITE)]).toEqual([[1, 2], 1]);
    await wait((done) => model.setActiveTab(FAVOURITE, done));
    expect(model.getCurrentPageItems()).toEqual([last]);

    // Player 1 belongs to the club while the favourites are open. Both lists have to be renewed:
    // favourites become 1 and 3, and the club is left with 2.
    const [first] = piles.club!;
    piles = { club: createItems(2, 1), favourite: [first!, last!] };
    await wait((done) => model.applyFavouriteToggle(first!, done)); // the review has players of all tabs
    expect(idsOf(model.getCurrentPageItems())).toEqual([1, 3]);
    await wait((done) => model.setActiveTab(CLUB, done));
    expect(idsOf(model.getCurrentPageItems())).toEqual([2]);
  });
});
