/*
 * Checks, through the same requests that the app sends, that exchanging copies and selling items
 * leave the club consistent. Each test starts from a new world and relies on what a new club
 * holds.
 */
import { expect, test } from 'vitest';
import { playerOf } from '../../sender.ts';
import { World } from '../World.ts';

interface Duplicate {
  readonly itemId: number;
  readonly duplicateItemId: number;
}

test('a copy enters the club only in exchange for the one that is there', async () => {
  const play = playerOf(new World());
  const duplicates = async (): Promise<Duplicate[]> => (await play('/purchased/items')).body.duplicateItemIdList;
  // Needs a new world whose purchased items include at least one copy of something in the club.
  const [{ itemId, duplicateItemId }] = (await duplicates()) as [Duplicate];
  const move = async (change: object) =>
    (await play('/item', { method: 'PUT', body: { itemData: [{ id: itemId, pile: 'club', ...change }] } })).body
      .itemData[0].success;

  // The moves run from left to right: the first names no copy to exchange and is refused, which
  // leaves the item in place for the second.
  expect([await move({}), await move({ swap: duplicateItemId })]).toEqual([false, true]);
  // The roles are now reversed: the former club item is the one that waits.
  expect(await duplicates()).toContainEqual({ itemId: duplicateItemId, duplicateItemId: itemId });
});

test('a quick sale pays, empties the slot in the squad, and can be taken back', async () => {
  const play = playerOf(new World());
  const coins = async () => (await play('/user/credits')).body.currencies[0].funds;
  const firstInSquad = async () => (await play('/squad/active')).body.players[0].itemData;
  // The value must be read now, as the sale empties this slot.
  const { id, discardValue } = await firstInSquad();
  const before = await coins();

  const { body } = await play(`/item/${id}`, { method: 'DELETE' });
  expect(body).toEqual({ totalCredits: before + discardValue, items: [{ id }] });
  // An empty slot shows an item with the id 0.
  expect((await firstInSquad()).id).toBe(0);

  // Wide enough to include the moment of the sale.
  const day = 'startDate=2000-01-01T00:00:00Z&endDate=2100-01-01T00:00:00Z';
  const [{ key }] = (await play(`/discarded/players?${day}`)).body.discardedPlayers;
  await play(`/undiscard/item/${id}?key=${key}`, { method: 'POST' });
  expect(await coins()).toBe(before);
  expect((await play(`/item?idList=${id}`)).body.itemData).toHaveLength(1);
});
