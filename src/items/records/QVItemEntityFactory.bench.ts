/*
 * Measures how long the item factory takes to turn one list of player records into items. The list
 * is fetched once from the sandbox world while the module loads, so neither sign-in nor request
 * counts towards the time.
 */
import { beforeEach } from 'vitest';
import { World } from '../../../sandbox/world/World.ts';
import { connect } from '../../../test/backEnds.ts';
import { createReferenceTables } from '../../../test/createReferenceTables.ts';
import { loadReferenceData } from '../../../test/loadReferenceData.ts';
import { measure } from '../../../test/measure.ts';
import { GAME_NAME } from '../../core/constants/appConstants.ts';
import { factories } from '../../registries.ts';
import type { ItemRecord } from './QVItemEntityFactory.ts';

const world = new World();
const { gameSession } = world.signIn('regular');
const path = `${location.origin}/qv/game/${GAME_NAME}/defid?type=player&count=1000`;
const answer = await world.handle(new Request(path, { headers: { 'X-QV-SID': gameSession } }));
const { itemData } = (await answer.json()) as { itemData: ItemRecord[] };

beforeEach(async () => {
  createReferenceTables();
  await connect('regular', world);
  await loadReferenceData();
});

// The title shows how many records really came, which may be fewer than were asked for.
measure(`makes ${itemData.length} players`, () => void factories.Item.generateItemsFromItemData(itemData));
