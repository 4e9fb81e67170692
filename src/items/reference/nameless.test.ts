import { expect, test, vi } from 'vitest';
import { openClub } from '../../../test/openClub.ts';
import { factories, repositories } from '../../registries.ts';

test('a card that is newer than the file with the players gets its name from the next one, asked for once an hour', async () => {
  const { club, sent } = await openClub();
  const { definition } = [...club.items.values()].find((item) => item.definition.type === 'player')!;
  const players = repositories.Item.getStaticData();
  const create = () => factories.Item.createItem({ id: 7, resourceId: definition.id, itemType: 'player' });
  repositories.Item.setStaticData([{ id: 1, f: 'Someone', l: 'Else', r: 50, n: 1 }]);
  sent.length = 0;
  const [card, other] = [create(), create()];
  expect(card.getStaticData().name).toBe('---');
  await vi.waitFor(() => expect(card.getStaticData().name).not.toBe('---'));
  expect([other.getStaticData().name, repositories.Item.getStaticData()]).toEqual([
    card.getStaticData().name,
    expect.toSatisfy((list: unknown[]) => list.length === players.length),
  ]);
  expect(sent.filter((request) => request.includes('players'))).toHaveLength(1);
});
