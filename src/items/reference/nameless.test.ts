/*
 * Checks how cards without a name get one once the players' file is loaded again. Each test swaps
 * the player list for one that lacks the card's player, creates cards, and waits for the reload in
 * the background to name them.
 */
import { expect, test, vi } from 'vitest';
import { openClub } from '../../../test/openClub.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { factories, repositories, services } from '../../registries.ts';

test('a card that is newer than the file with the players gets its name from the next one, asked for once an hour', async () => {
  const { club, sent } = await openClub();
  const { definition } = [...club.items.values()].find((item) => item.definition.type === 'player')!;
  const players = repositories.Item.getStaticData();
  const create = () => factories.Item.createItem({ id: 7, resourceId: definition.id, itemType: 'player' });
  // The list must not be empty: findName takes an empty one to mean that the file is still
  // loading, and returns.
  repositories.Item.setStaticData([{ id: 1, f: 'Someone', l: 'Else', r: 50, n: 1 }]);
  // Drops the requests made while the club was opened, so that the count at the end covers only
  // the reload.
  sent.length = 0;
  const [card, other] = [create(), create()];
  expect(card.getStaticData().name).toBe('---');
  await vi.waitFor(() => expect(card.getStaticData().name).not.toBe('---'));
  expect([other.getStaticData().name, repositories.Item.getStaticData()]).toEqual([
    card.getStaticData().name,
    expect.toSatisfy((list: unknown[]) => list.length === players.length),
  ]);
  // loadNames notes the time before it waits for the answer, so the second card only joins the
  // queue.
  expect(sent.filter((request) => request.includes('players'))).toHaveLength(1);
});

test('a card that the next file doesn’t know either gets its name from a later one, whoever asks for it', async () => {
  const { club, world, sent } = await openClub();
  const { definition } = [...club.items.values()].find((item) => item.definition.type === 'player')!;
  const create = () => factories.Item.createItem({ id: 7, resourceId: definition.id, itemType: 'player' });
  repositories.Item.setStaticData([{ id: 1, f: 'Someone', l: 'Else', r: 50, n: 1 }]);
  // Answers the first reload with no players, once; later requests get the full file.
  world.faults.add({ path: 'players.json', fields: { Players: [] }, times: 1 });
  sent.length = 0;
  const [card, held] = [create(), create()];
  // Player 1 disappears when the empty file has replaced the short list.
  await vi.waitFor(() => expect(repositories.Item.getStaticDataByDefId(1)).toBeUndefined());
  expect(card.getStaticData().name).toBe('---');
  await resultOf(services.Configuration.requestStaticPlayerData());
  // This load didn't go through loadNames, so the waiting cards weren't named by it; held gets its
  // name from a newly created item instead.
  held.update(create());
  expect(held.getStaticData().name).not.toBe('---');
  // 3,700,000 ms is just over the hour that must pass between reloads. Only Date is faked, so the
  // timers of waitFor still run.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 3_700_000 });
  repositories.Item.setStaticData([{ id: 1, f: 'Someone', l: 'Else', r: 50, n: 1 }]);
  // This new card has no name either and so sets off the reload, which also serves the card that
  // has waited since the start.
  create();
  await vi.waitFor(() => expect(card.getStaticData().name).not.toBe('---'));
});
