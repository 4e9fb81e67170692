/*
 * Runs item operations against a simulated back end to check how they queue. Operations that share
 * an item id wait for each other, so the first test starts three at once and checks both their
 * results and the order of their requests. The second ends the session while one request is under
 * way and another operation waits behind it, then checks that neither touches the user who comes
 * next.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Item } from '../../../../sandbox/world/state/Item.ts';
import { expectTruth, getChanges, listen, openClub, type OpenClub } from '../../../../test/openClub.ts';
import { QVUserEntity } from '../../../backend/user/QVUserEntity.ts';
import { GameCurrency } from '../../../core/constants/GameCurrency.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { repositories, services } from '../../../registries.ts';
import { resetModels } from '../../../signin/login/resetModels.ts';
import { ItemPile, ItemType } from '../../enums/itemEnums.ts';
import { ItemSubType } from '../../enums/ItemSubType.ts';
import type { QVItemEntity } from '../../records/QVItemEntity.ts';

const { CLUB, TRANSFER } = ItemPile;

let open: OpenClub;
let player: Item;
let item: QVItemEntity;

beforeEach(async () => {
  open = await openClub();
  player = open.club
    .inPile(CLUB)
    .find(({ definition, isUntradeable, loan }) => definition.type === ItemType.PLAYER && !isUntradeable && !loan)!;
  await expectTruth(open);
  item = repositories.Item.getClub().getItem(ItemType.PLAYER, ItemSubType.PLAYER, player.id)!;
  // Both tests look at what was sent, so the requests of the setup mustn't count.
  open.sent.length = 0;
});

test('lets operations on one item take turns, however slow the first is', async () => {
  // With this delay a discard that didn't wait its turn would go out while the move is still
  // unanswered.
  open.world.faults.add({ path: '/item', method: 'PUT', delay: 30 });
  const { Item } = services;
  const operations = [Item.move(item, TRANSFER), Item.discard(item), Item.move(item, CLUB)];
  const results = await Promise.all<{ success: boolean }>(operations.map((one) => resultOf<never>(one as never)));
  // The last move still sends its PUT, but by then the discard has taken the item, so nothing is
  // moved.
  expect(results.map(({ success }) => success)).toEqual([true, true, false]);
  expect(getChanges(open)).toEqual([
    'PUT /qv/game/jw27/item',
    `DELETE /qv/game/jw27/item/${player.id}`,
    'PUT /qv/game/jw27/item',
  ]);
  await expectTruth(open);
});

test('an operation that a sign-out overtakes reaches the next user in no way', async () => {
  open.world.faults.add({ path: `/item/${player.id}`, delay: 300 });
  const heard = await listen();
  open.sent.length = 0;
  const sale = services.Item.discard(item);
  const next = services.Item.move(item, TRANSFER);
  // One request for two operations: the move shares the item's id and waits for the sale to end.
  await vi.waitFor(() => expect(open.sent).toHaveLength(1), { interval: 1 });

  const answered = vi.fn();
  for (const operation of [sale, next]) void resultOf<never>(operation as never).then(answered);
  services.Authentication.reset();
  resetModels();
  const user = new QVUserEntity({ pidId: 7, email: '', country: '', ipCountry: '', ageGroup: '' });
  services.User.setCurrent(user);
  expect(open.club.items.has(player.id)).toBe(true); // the back end hasn't come to it yet

  await vi.waitFor(() => expect(open.club.items.has(player.id)).toBe(false), { interval: 1 });
  // The checks below are for things that don't happen, so a late answer or a released move first
  // gets time to show itself.
  await new Promise((resolve) => setTimeout(resolve, 10));
  expect(user.getCurrency(GameCurrency.COINS).amount).toBe(0);
  expect(heard).toEqual([]);
  expect(answered).not.toHaveBeenCalled();
  expect(open.sent).toHaveLength(1);
});
