/*
 * Measures how long the club repository takes to answer one page of a search among 5000 held
 * players. Player data comes once from the sandbox world; the setup then multiplies it into a full
 * club with a matching count. Each measured run goes through the check, search, sort and slice
 * that a screen would need, without a request.
 */
import { beforeEach } from 'vitest';
import { World } from '../../../sandbox/world/World.ts';
import { connect, resultOf } from '../../../test/backEnds.ts';
import { createReferenceTables } from '../../../test/createReferenceTables.ts';
import { measure } from '../../../test/measure.ts';
import { ClubItemTypeEnum } from '../../backend/wire/items.ts';
import { SearchLevel } from '../../backend/wire/search.ts';
import { GAME_NAME } from '../../core/constants/appConstants.ts';
import { factories, services } from '../../registries.ts';
import { ItemPile } from '../enums/itemEnums.ts';
import type { ItemRecord } from '../records/QVItemEntityFactory.ts';
import { QVSearchCriteriaDTO } from '../search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../search/searchEnums.ts';
import { QVClubRepository } from './QVClubRepository.ts';
import { QVClubStatDTO } from './QVClubStatDTO.ts';

const CLUB_SIZE = 5000;
const PAGE_SIZE = 20;

const world = new World();
const { gameSession } = world.signIn('regular');
const path = `${location.origin}/qv/game/${GAME_NAME}/defid?type=player&count=1000`;
const answer = await world.handle(new Request(path, { headers: { 'X-QV-SID': gameSession } }));
const { itemData } = (await answer.json()) as { itemData: ItemRecord[] };

let club: QVClubRepository;

beforeEach(async () => {
  createReferenceTables();
  await connect('regular', world);
  await resultOf(services.Configuration.requestSquadData());
  await resultOf(services.Configuration.loadRarityData());
  // The answer is repeated until the club is full. Each copy needs an id of its own, since the
  // repository would merge players with equal ids into one record.
  const records = Array.from({ length: CLUB_SIZE }, (_, index) => ({
    ...itemData[index % itemData.length],
    id: 4e11 + index,
    pile: ItemPile.CLUB,
  }));
  club = new QVClubRepository();
  club.add(factories.Item.generateItemsFromItemData(records));
  // Equals the number of players added, so hasAllItems holds with 5000 >= 5000; a higher count
  // would make show throw.
  club.setStats([new QVClubStatDTO({ type: ClubItemTypeEnum.PLAYERS, count: CLUB_SIZE })]);
});

/**
 * Pages count from 0: page 7 takes the sorted items 140 to 159, so at least 141 must fit. Later
 * changes override earlier ones.
 */
function show(page: number, ...changes: Partial<QVSearchCriteriaDTO>[]): void {
  const criteria = new QVSearchCriteriaDTO();
  for (const change of changes) Object.assign(criteria, change);
  // The two errors keep the benchmark from timing a search that is incomplete or finds too little.
  if (!club.hasAllItems(criteria)) throw new Error('The club would ask the back end');
  // Equal ratings are ordered by id, which makes the order definite.
  const sorted = club.search(criteria).toSorted((a, b) => b.rating - a.rating || Number(a.id) - Number(b.id));
  if (sorted.slice(page * PAGE_SIZE, (page + 1) * PAGE_SIZE).length === 0) throw new Error('There is no such page');
}

const players = { type: SearchType.PLAYER };
measure(`a page of ${CLUB_SIZE} players`, () => show(7, players));
measure('a page of them by position and quality', () => show(1, players, { position: 'ST', level: SearchLevel.GOLD }));
