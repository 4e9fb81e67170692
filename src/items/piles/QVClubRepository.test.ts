/*
 * Checks the rules by which the club repository merges, replaces, removes and counts items. Each
 * test starts with an empty club and feeds it small hand-made items, then looks at both the lookup
 * result and the original object, since keeping the same object matters as much as its values. The
 * later tests cover when stored counts let a search do without the back end, and for how long
 * those counts are fresh.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { ClubItemTypeEnum } from '../../backend/wire/items.ts';
import { ItemPile, ItemState, ItemType } from '../enums/itemEnums.ts';
import { QVItemEntity, type QVItemEntityOptions } from '../records/QVItemEntity.ts';
import { QVItemCosmeticLayerVO } from '../reference/QVItemCosmeticLayerVO.ts';
import { QVSearchCriteriaDTO } from '../search/QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchType } from '../search/searchEnums.ts';
import { QVClubRepository } from './QVClubRepository.ts';
import { QVClubStatDTO } from './QVClubStatDTO.ts';

const { BADGE, MANAGER, PLAYER, TRAINING } = ItemType;

let club: QVClubRepository;

beforeEach(() => {
  club = new QVClubRepository();
});

/**
 * The options come last, so a test can override the stack count or the pile.
 */
function item(id: number, options: QVItemEntityOptions): QVItemEntity {
  return new QVItemEntity({ id, stackCount: 1, pile: ItemPile.CLUB, ...options });
}

test('keeps the records of players and managers, by which they are shown', () => {
  const player = item(1, { isFavorite: false });
  // The second object has the same id, so it only updates the first, which stays the held record.
  club.add([player, item(1, { isFavorite: true })]);
  expect(club.getItem(PLAYER, 0, 1)).toBe(player);
  expect(player.isFavorite).toBe(true);

  const cosmetics = [new QVItemCosmeticLayerVO({ type: 1, guid: 'frames', assetId: '2' })];
  expect(club.update(item(1, { cosmetics, discardValue: 600 }))).toBe(player);
  expect(club.getItem(PLAYER, 0, 1)).toBe(player);
  expect(player).toMatchObject({ cosmetics, discardValue: 600 });
  // An update for a player that the club doesn't hold adds nothing.
  club.update(item(2, {}));
  expect(club.getItem(PLAYER, 0, 2)).toBeUndefined();

  const manager = item(3, { type: MANAGER, leagueId: 13 });
  club.add([manager, item(3, { type: MANAGER, leagueId: 14 })]);
  expect(club.getItem(MANAGER, 0, 3)).toBe(manager);
  expect(manager.leagueId).toBe(14);
});

test('uses one badge at a time, and never loses it', () => {
  // Both claim the same active state, so adding the second sets the first to FREE.
  const [first, second] = [1, 2].map((id) => item(id, { type: BADGE, state: ItemState.ACTIVE_BADGE }));
  club.add([first!, second!]);
  expect(first!.state).toBe(ItemState.FREE);
  expect(club.getActiveItemByState(ItemState.ACTIVE_BADGE)).toBe(second);

  // The first is no longer active and goes; the second is in use and stays, although both are
  // named.
  club.remove([first!, second!]);
  expect(club.getItem(BADGE, 0, 1)).toBeUndefined();
  expect(club.getItem(BADGE, 0, 2)).toBe(second);
});

test('holds consumables in stacks', () => {
  const stack = item(1, { type: TRAINING, definitionId: 9, stackCount: 2 });
  // Adding a known consumable raises its stack by one, here from 2 to 3. The lookup takes the
  // definition id 9, not the item id 1.
  club.add([stack, item(2, { type: TRAINING, definitionId: 9 })]);
  expect(club.getItem(TRAINING, 0, 9)).toBe(stack);
  expect(stack.stackCount).toBe(3);

  // Unlike add, this takes over the listed size, so the stack becomes 5 and not 8.
  club.createConsumables(item(3, { type: TRAINING, definitionId: 9, stackCount: 5 }));
  expect(stack.stackCount).toBe(5);
  // Removing has no effect while the stack still counts 5; only at 0 does the entry go.
  club.remove(stack);
  expect(club.getItem(TRAINING, 0, 9)).toBe(stack);
  stack.decreaseStackCount(5);
  club.remove(stack);
  expect(club.getItem(TRAINING, 0, 9)).toBeUndefined();
});

test('knows whether it can answer a search itself', () => {
  const search = (...changes: Partial<QVSearchCriteriaDTO>[]) => {
    const criteria = new QVSearchCriteriaDTO();
    for (const change of changes) Object.assign(criteria, change);
    return club.hasAllItems(criteria);
  };
  const players = { type: SearchType.PLAYER };
  club.add([item(1, {}), item(2, {}), item(3, { type: BADGE })]);
  // Two players are held, but without a stored count nothing shows that they are all.
  expect(search(players)).toBe(false);

  const stat = new QVClubStatDTO({ type: ClubItemTypeEnum.PLAYERS, count: 3 });
  club.setStats([stat, new QVClubStatDTO({ type: ClubItemTypeEnum.BADGES, count: 1 })]);
  // Two held players are fewer than 3, and the badge doesn't count as one.
  expect(search(players)).toBe(false);
  // The repository keeps this very object, so the change reaches it without another setStats.
  stat.setCount(2);
  // Only the kind is compared with the count. A condition such as the nation can't make the held
  // items incomplete.
  expect(search(players, { nation: 14 })).toBe(true);
  expect(search(players, { zdcChallengeId: 4 })).toBe(false);
  expect(search({ category: SearchCategory.BADGE })).toBe(true);
  // No count was stored for kits, so the answer is no.
  expect(search({ category: SearchCategory.KIT })).toBe(false);

  expect(search({ type: SearchType.CONSUMABLES_TRAINING })).toBe(false);
  club.setConsumableCacheStatus(true);
  expect(search({ type: SearchType.CONSUMABLES_TRAINING })).toBe(true);
});

test('counts on its statistics for ten minutes', () => {
  vi.useFakeTimers();
  expect(club.hasStats()).toBe(false);
  club.setStats([new QVClubStatDTO({ type: ClubItemTypeEnum.PLAYERS, count: 3 })]);
  // The limit itself still counts as fresh, as the check asks for strictly later; one millisecond
  // more ends it.
  vi.advanceTimersByTime(600_000);
  expect(club.hasStats()).toBe(true);
  vi.advanceTimersByTime(1);
  expect(club.hasStats()).toBe(false);
  // Expired counts are still there to be read; only hasStats turns them down.
  expect(club.getStats()).toHaveLength(1);
});
