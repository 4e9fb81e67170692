/*
 * Runs the club DAO against a simulated back end and checks what it asks, what it answers from
 * records at hand and what it leaves in the club. The DAO works on the club of the item
 * repository, so the tests can inspect or outdate that same object. Status 200 marks an answer
 * from the back end and 304 one from memory. Faults added to the world replace the answer for a
 * path, which lets a test dictate exactly what comes back.
 */
import { beforeEach, expect, test } from 'vitest';
import { challengeSets } from '../../../sandbox/world/football/challenges.ts';
import { connect, resultOf, type Connection } from '../../../test/backEnds.ts';
import { createReferenceTables } from '../../../test/createReferenceTables.ts';
import { ClubItemTypeEnum } from '../../backend/wire/items.ts';
import {
  EvolutionStatus,
  ItemColor,
  SearchLevel,
  SearchSortType,
  SearchUntradeables,
} from '../../backend/wire/search.ts';
import { ZONE_MIDFIELDER_VALUE } from '../../core/constants/appConstants.ts';
import { repositories, services } from '../../registries.ts';
import { ItemPile } from '../enums/itemEnums.ts';
import { QVSearchCriteriaDTO } from '../search/QVSearchCriteriaDTO.ts';
import { PileSearchType, SearchCategory, SearchType } from '../search/searchEnums.ts';
import { QVClubDAO } from './QVClubDAO.ts';

let back: Connection;
let dao: QVClubDAO;

beforeEach(async () => {
  createReferenceTables();
  back = await connect();
  dao = new QVClubDAO(services.Authentication, repositories.Item.getClub());
});

/** Assigns the changes one after another, as a filter screen does. */
function criteria(...changes: Partial<QVSearchCriteriaDTO>[]): QVSearchCriteriaDTO {
  const record = new QVSearchCriteriaDTO();
  // The order counts: each change is written onto a record that already has the earlier ones, and
  // a later value for the same field wins.
  for (const change of changes) Object.assign(record, change);
  return record;
}

const players = { type: SearchType.PLAYER };

test('counts the club, and counts it again when something has moved', async () => {
  const { response } = await resultOf(dao.getStats());
  const { items } = back.world.clubOf(back.world.account('regular').personas[0]!.id);
  // The expected number comes from the world itself, so it follows the sandbox's data. Items in
  // other piles are left out, as the statistics cover the club only.
  const inClub = [...items.values()].filter(({ pile }) => pile === ItemPile.CLUB);
  const countOf = (type: string) => inClub.filter(({ definition }) => definition.type === type).length;
  expect(response?.stats.find(({ type }) => type === ClubItemTypeEnum.PLAYERS)?.count).toBe(countOf('player'));

  expect(await resultOf(dao.getStats())).toMatchObject({ success: true, status: 304, response });
  // Nothing in the club has changed here; the reset alone makes the next call ask again.
  dao.resetStatsCache();
  expect(await resultOf(dao.getStats())).toMatchObject({ status: 200 });

  back.world.faults.add({ path: '/club/stats', status: 200, body: '{"stat":[{"type":8,"typeValue":3}]}' });
  dao.resetStatsCache();
  expect((await resultOf(dao.getStats())).response).toEqual({ stats: [] }); // trophies are no items
});

test('reads the club page by page until it has all of it', async () => {
  await resultOf(dao.getStats());
  const first = await resultOf(dao.getClubItems(criteria(players, { count: 21 })));
  expect(first.response).toMatchObject({ retrievedAll: false });
  expect(first.response?.items).toHaveLength(21);

  // Continues behind the first page, which held the items at offsets 0 to 20. It asks for up to
  // 999, so that the rest fits into one answer.
  const rest = await resultOf(dao.getClubItems(criteria(players, { count: 999, offset: 21 })));
  expect(rest).toMatchObject({ status: 200, response: { retrievedAll: true } });
  const sent = back.sent.length;
  // Neither earlier request had a rating limit, yet this one is answered without asking: once all
  // players are at hand, the club filters them itself.
  const again = await resultOf(dao.getClubItems(criteria(players, { ovrMin: 82 })));
  expect(again).toMatchObject({ success: true, status: 304, response: { retrievedAll: true } });
  expect(again.response?.items.every(({ rating }) => rating >= 82)).toBe(true);
  expect(back.sent).toHaveLength(sent);
});

test('finds nobody who was sold on a console while the user was away, and keeps the records of all others', async () => {
  const ask = () => resultOf(dao.getClubItems(criteria(players, { count: 999 })));
  await resultOf(dao.getStats());
  const [sold, ...others] = (await ask()).response!.items;
  // Removed in the world directly, so the app learns nothing of it until it asks again.
  back.world.clubOf(back.world.account('regular').personas[0]!.id).items.delete(sold!.id as number);
  // Makes the next search go to the back end although all players were read. The records
  // themselves stay, so that the answer can be matched with them.
  repositories.Item.getClub().outdate();
  const { status, response } = await ask();
  expect([status, response!.items.length]).toEqual([200, others.length]);
  // `includes` compares by identity: the items must be the very objects from the first answer, not
  // new ones with the same ids. Whoever holds such an object thus still has the current record.
  expect(others.every((item) => response!.items.includes(item))).toBe(true);
});

test('takes the back end at its word where the app cannot tell which items fit', async () => {
  const wanted = criteria({ type: SearchType.CLUB_INFO }, { primaryColor: ItemColor.RED });
  // Puts badges into the club first, so that the expected list of id 1 alone also shows that none
  // of them slips into the answer.
  await resultOf(dao.getClubItems(criteria({ category: SearchCategory.BADGE })));
  // The kit comes without a colour, so a check by the app against red would have nothing to go by.
  // Pile 7 is the club.
  back.world.faults.add({ path: '/club', status: 200, body: '{"itemData":[{"id":1,"itemType":"kit","pile":7}]}' });
  const { response } = await resultOf(dao.getClubItems(wanted));
  expect(response?.items.map(({ id }) => id)).toEqual([1]);
});

test('asks for special cards each time, shows what comes, and the club’s own records', async () => {
  const { response } = await resultOf(dao.getClubItems(criteria(players, { count: 999 })));
  const rare = response!.items.find(({ rareflag }) => rareflag === 1)!;
  // A bare record with the id of a player who is already known, as the only answer to the search
  // for special cards.
  const itemData = [{ id: rare.id, itemType: 'player', pile: 7, rareflag: rare.rareflag }];
  back.world.faults.add({ path: '/club', status: 200, body: JSON.stringify({ itemData }) });
  const special = await resultOf(dao.getClubItems(criteria(players, { level: SearchLevel.SPECIAL })));
  expect(special.response?.items).toHaveLength(1);
  // The answer has to lead to the record that the club already holds, not to a second one made
  // from these few fields.
  expect(special.response?.items[0]).toBe(rare);
});

test('knows the number of badges from a whole list of them', async () => {
  const badges = criteria({ category: SearchCategory.BADGE }, { count: 99 });
  const { response } = await resultOf(dao.getClubItems(badges));
  // No statistics were requested, so the count can only come from the length of the list. An array
  // has to match in length too, so there must be no entry for any other kind.
  expect(repositories.Item.getClub().getStats()).toMatchObject([
    { type: ClubItemTypeEnum.BADGES, count: response?.items.length },
  ]);
});

test('reads all consumables at once', async () => {
  const styles = criteria({ type: SearchType.CONSUMABLES_TRAINING, count: 500 });
  const { response } = await resultOf(dao.getConsumableItems(styles));
  expect(response?.retrievedAll).toBe(true);
  expect(response?.items.length).toBeGreaterThan(0);
  // Another kind of consumable than before, and still no request: the first answer has to have
  // brought all kinds, which the DAO then filters by type.
  const medicine = await resultOf(dao.getConsumableItems(criteria({ type: SearchType.CONSUMABLES_DEVELOPMENT })));
  expect(medicine).toMatchObject({ status: 304 });
  expect(medicine.response?.items.every((item) => item.isInjuryHealing())).toBe(true);
});

test('keeps what it knows when a search fails', async () => {
  await resultOf(dao.getClubItems(criteria(players)));
  // Fails a single time. The first search read one page of 20, which is the default count, so the
  // second one still has to ask.
  back.world.faults.add({ path: '/club', status: 470, times: 1 });
  const { success, response } = await resultOf(dao.getClubItems(criteria(players)));
  // A failure also carries a response, with an empty list. Callers need `success` to tell it from
  // a club where nothing fits.
  expect({ success, response }).toEqual({ success: false, response: { items: [], retrievedAll: false } });
  // The 20 players of the first page are still there, so the failed search has removed none.
  expect(repositories.Item.getClub().search(criteria(players))).toHaveLength(20);
});

test('keeps out items that lie in storage', async () => {
  const club = repositories.Item.getClub();
  const { id } = challengeSets().flatMap(({ challenges }) => challenges.filter(({ score }) => score))[0]!;
  const stored = criteria({ zdcChallengeId: id, pileSearchType: PileSearchType.STORAGE });
  // The stored items do reach the caller. Without this check, the empty club below would prove
  // nothing.
  expect((await resultOf(dao.getClubItems(stored))).response?.items.length).toBeGreaterThan(0);
  // Criteria without any filter would find whatever the club holds, so the items found in storage
  // were not added to it.
  expect(club.search(criteria())).toEqual([]);
});

// Each row has a name, the changes in order and the exact parameters. A zone or category becomes
// part of the type, as in 'playermidfielder', and a lower rating limit of 70 is sent with an upper
// one of 99. Sorting by recency replaces `sort` and `sortBy` with `acquiredDate`. Rarities are
// joined to '3,5', while vanity subtypes stay an array. A challenge search sends neither type,
// start nor nation.
test.each<[string, Partial<QVSearchCriteriaDTO>[], object]>([
  [
    'anything',
    [],
    { type: 'player', start: 0, count: 20, sort: 'descending', sortBy: 'value', searchAltPositions: true },
  ],
  [
    'a line of players',
    [players, { zone: ZONE_MIDFIELDER_VALUE, ovrMin: 70 }],
    {
      type: 'playermidfielder',
      start: 0,
      count: 20,
      sort: 'descending',
      sortBy: 'rating',
      searchAltPositions: true,
      ovrMin: 70,
      ovrMax: 99,
    },
  ],
  [
    'the latest items of many kinds',
    [
      { category: SearchCategory.PLAYER_GK, sortBy: SearchSortType.RECENCY, level: SearchLevel.SPECIAL },
      { rarities: [3, 5], defId: [7, 8], excludeDefIds: [9], evolutionStatus: EvolutionStatus.COMPLETE },
      { position: 'GK', preferredPositionOnly: true, untradeables: SearchUntradeables.ONLY, isFavorite: false },
    ],
    {
      type: 'playergk',
      start: 0,
      count: 20,
      acquiredDate: 'descending',
      rare: 'special',
      rarityIds: '3,5',
      defId: '7,8',
      excldef: '9',
      isAcademyPlayer: true,
      statusInEvolutions: 'complete',
      position: 'GK',
      searchAltPositions: false,
      isUntradeable: 'only',
      isFavorite: false,
      ovrMin: 45,
      ovrMax: 99,
    },
  ],
  [
    'stadium items',
    [
      { type: SearchType.VANITY },
      { category: SearchCategory.VANITY },
      { subtypes: [500, 503] },
      { authenticity: 'inauthentic' },
    ],
    {
      type: 'vanity',
      start: 0,
      count: 20,
      sort: 'descending',
      sortBy: 'value',
      vanitySubTypeIds: [500, 503],
      authenticity: false,
      searchAltPositions: true,
    },
  ],
  [
    'a challenge',
    [{ zdcChallengeId: 4, nation: 14, offset: 0 }],
    { count: 20, sort: 'descending', zdcChallengeId: 4, pileSearchType: '' },
  ],
])('asks for %s in the words of the back end', (_, changes, expected) => {
  // `toEqual` also fails on an additional parameter that has a value, so each row shows what must
  // be left out as well.
  expect(dao.getUrlParams(criteria(...changes))).toEqual(expected);
});
