/*
 * Checks when the club service throws away its cached counts, and where it sends its searches.
 * Each test gets a new DAO and service on a new connection. The tests don't call the service about
 * changes but send notifications through the default dispatcher, as the app does, and then look at
 * the DAO or at the status of the next answer.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { connect, resultOf, type Connection } from '../../../test/backEnds.ts';
import { createReferenceTables } from '../../../test/createReferenceTables.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { repositories, services } from '../../registries.ts';
import { ItemPile, ItemType } from '../enums/itemEnums.ts';
import { QVClubDAO } from '../piles/QVClubDAO.ts';
import { QVItemEntity } from '../records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../search/searchEnums.ts';
import { QVNullItemEntity } from '../records/QVNullItemEntity.ts';
import { QVClubService } from './QVClubService.ts';

const { CLUB, PURCHASED, TRANSFER } = ItemPile;

let back: Connection;
let dao: QVClubDAO;
let service: QVClubService;

beforeEach(async () => {
  createReferenceTables();
  back = await connect();
  dao = new QVClubDAO(services.Authentication, repositories.Item.getClub());
  service = new QVClubService(dao);
  // Needed before any notification is sent, since a service that isn't listening would leave the
  // caches as they are.
  service.init();
});

// The last two columns are the expected calls of `resetStatsCache` and `resetManagerBonusCache`.
// Only a manager coming into the club touches both.
test.each<[string, ItemPile, ItemPile, ItemType, counts: number, bonuses: number]>([
  ['leaves the club alone', PURCHASED, TRANSFER, ItemType.PLAYER, 0, 0],
  ['brings a player', PURCHASED, CLUB, ItemType.PLAYER, 1, 0],
  ['takes a player away', CLUB, TRANSFER, ItemType.PLAYER, 1, 0],
  ['brings a manager', PURCHASED, CLUB, ItemType.MANAGER, 1, 1],
])('counts what is due when a move %s', async (_, sourcePile, destinationPile, type, counts, bonuses) => {
  const resetStats = vi.spyOn(dao, 'resetStatsCache');
  const resetBonus = vi.spyOn(dao, 'resetManagerBonusCache');
  // The movement carries ids only, so the type of item 7 can be learnt only from the repository,
  // which must hold it before the notification.
  if (destinationPile === CLUB) repositories.Item.add(new QVItemEntity({ id: 7, type, pile: CLUB, stackCount: 1 }));

  const movement = { itemIds: [7], sourcePile, destinationPile, clubDuplicates: [], untradeableSwap: false };
  getDefaultDispatcher().notify(AppNotification.ITEM_MOVE, dao, movement);
  // Lets promise callbacks that are already waiting run before the calls are counted.
  await new Promise((resolve) => setTimeout(resolve));
  expect([resetStats.mock.calls.length, resetBonus.mock.calls.length]).toEqual([counts, bonuses]);
});

test('counts the club again when an evolution has lost its upgrade, until it is gone itself', async () => {
  const lose = async () => {
    getDefaultDispatcher().notify(AppNotification.ACADEMY_EVO_UPGRADE_REMOVED, dao, {
      item: new QVNullItemEntity(),
      lastEvoRemoved: true,
    });
    await new Promise((resolve) => setTimeout(resolve));
  };
  await resultOf(service.getStats());
  // Status 304 shows that the counts are still held from the call before; without that, the 200
  // further down would prove nothing.
  expect(await resultOf(service.getStats())).toMatchObject({ status: 304 });
  await lose();
  expect(await resultOf(service.getStats())).toMatchObject({ status: 200 });
  service.dealloc();
  await lose();
  // The 200 above has filled the cache again, so a 304 here means that the notification no longer
  // reached the service after `dealloc`.
  expect(await resultOf(service.getStats())).toMatchObject({ status: 304 });
});

// Both consumable types share one path, so the path doesn't tell them apart.
test.each([
  [SearchType.CONSUMABLES_TRAINING, '/club/consumables/development'],
  [SearchType.CONSUMABLES_DEVELOPMENT, '/club/consumables/development'],
  [SearchType.STAFF, '/club'],
])('searches for %s at %s', async (type, path) => {
  const { response } = await resultOf(service.search(Object.assign(new QVSearchCriteriaDTO(), { type })));
  expect(response?.items.length).toBeGreaterThan(0);
  // Compares only the end of the last request, so the address of the back end doesn't matter. If
  // nothing was sent, the result is undefined and the test fails.
  expect(back.sent.at(-1)?.endsWith(path)).toBe(true);
});
