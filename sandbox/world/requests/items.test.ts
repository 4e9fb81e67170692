/*
 * Checks the search of the club through the request that the app uses. The expected results come
 * from other searches in the same world and not from fixed lists, so the tests don't depend on
 * which items a new club gets.
 */
import { beforeEach, expect, test } from 'vitest';
import { ItemColor } from '../../../src/backend/wire/search.ts';
import { playerOf } from '../../sender.ts';
import { DEFAULT_STYLE } from '../football/styles.ts';
import { World } from '../World.ts';

interface Found {
  readonly resourceId: number;
  readonly roroDezov: number;
}

/** Other cards of a player have the first one's number plus a multiple of this. */
const FIRST_VERSION = 0x1000000;

/**
 * Set again before each test, bound to a new world.
 */
let search: (words: object) => Promise<Found[]>;

beforeEach(() => {
  // The clock stands still, so each run sees the same moment.
  const play = playerOf(new World({ now: () => 1_800_000_000_000 }));
  // The count has to cover all items of a type, or the comparisons would see only part of them.
  // The words come last and can replace it.
  search = async (words) =>
    (await play('/club', { method: 'POST', body: { start: 0, count: 500, ...words } })).body.itemData;
});

test('a search of the club by chemistry style finds those who have never had another one', async () => {
  const players = await search({ type: 'player' });
  const found = await search({ type: 'player', roroDezov: DEFAULT_STYLE });
  expect(found).toEqual(players.filter(({ roroDezov }) => roroDezov === DEFAULT_STYLE));
  // Two empty lists would also be equal, so this makes sure that the search found something.
  expect(found).not.toEqual([]);
});

test('a player’s number finds all of the cards, unless the search is exact', async () => {
  // Looks for a card that is not the player's first one, as only there the card's number and the
  // player's differ.
  const player = (await search({ type: 'player' })).find(({ resourceId }) => resourceId > FIRST_VERSION)!;
  // The remainder is the player's number: a card numbered 0x1000000 + 50 gives 50.
  const words = { type: 'player', defId: player.resourceId % FIRST_VERSION };
  expect(await search(words)).toContainEqual(player);
  expect(await search({ ...words, filter: 'exact' })).not.toContainEqual(player);
});

test('club items are found by their colours, and by whether a club stands behind them', async () => {
  const all = await search({ type: 'clubinfo' });
  // One search for each colour, with the results in the order of the values.
  const byColour = await Promise.all(
    Object.values(ItemColor).map((primaryColor) => search({ type: 'clubinfo', primaryColor })),
  );
  // Without the first value, the lists of the other colours must add up to the whole.
  expect(byColour.slice(1).flat()).toHaveLength(all.length);
  // If the colour were ignored, all lists would have the same length.
  expect(new Set(byColour.map(({ length }) => length)).size).toBeGreaterThan(1);
  expect(await search({ type: 'clubinfo', authenticity: false })).toEqual([]);
});
