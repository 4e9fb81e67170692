/*
 * Puts quick sales, loans and restorations to the test where the app and the world disagree: after
 * lost answers, changes made on a console, and repeated calls. A test sets up the world's items,
 * lets the app catch up through expectTruth, changes the world or adds a fault, and calls the item
 * service. It then compares the result, the announcements and the requests, and mostly ends with
 * expectTruth again to show that both sides agree.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { HEALING_ID } from '../../../../sandbox/world/football/definitions.ts';
import type { Evolved } from '../../../../sandbox/world/state/evolvedItem.ts';
import type { Item } from '../../../../sandbox/world/state/Item.ts';
import { expectTruth, getChanges, listen, openClub, type OpenClub } from '../../../../test/openClub.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { MS_PER_SECOND } from '../../../core/constants/appConstants.ts';
import { repositories, services } from '../../../registries.ts';
import { AcademyStatEnum } from '../../enums/AcademyStatEnum.ts';
import { ItemPile, ItemType } from '../../enums/itemEnums.ts';
import { ItemSubType } from '../../enums/ItemSubType.ts';
import type { QVItemEntity } from '../../records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../search/searchEnums.ts';

const { CLUB, PURCHASED, STORAGE } = ItemPile;

let open: OpenClub;
/**
 * Records of the world, not the app's entities; changing one is what happens elsewhere, unknown to
 * the app.
 */
let players: Item[];

beforeEach(async () => {
  open = await openClub();
  // With the unassigned pile empty, a test finds in it only what it has put there itself.
  for (const item of open.club.inPile(PURCHASED)) open.club.remove(item);
  players = open.club.inPile(CLUB).filter(({ definition, loan }) => definition.type === ItemType.PLAYER && !loan);
});

/**
 * Gives the app's entity for an item of the world. It finds only what the app has loaded, so the
 * tests await expectTruth before they call it.
 */
function getFromClub({ id }: Item): QVItemEntity {
  return repositories.Item.getClub().getItem(ItemType.PLAYER, ItemSubType.PLAYER, id)!;
}

test('sells a player of the club once, and knows that a copy elsewhere is one no more', async () => {
  const { club, world } = open;
  const [player] = players as [Item];
  const copy = club.add(world.mint.make(player.definition), PURCHASED);
  await expectTruth(open);
  expect(repositories.Item.getUnassignedItems()).toMatchObject([{ id: copy.id, duplicateId: player.id }]);
  const heard = await listen();
  open.sent.length = 0;

  const item = getFromClub(player);
  // The second call starts before the first has settled, and still only one DELETE may go out.
  const sales = [services.Item.discard(item), services.Item.discard(item)];
  const [result] = await Promise.all(sales.map(resultOf));
  expect(result).toMatchObject({ success: true, data: { itemIds: [player.id] } });
  expect(getChanges(open)).toEqual([`DELETE /qv/game/jw27/item/${player.id}`]);
  await expectTruth(open);
  // The sale marks the piles that hold copies as out of date, so the copy loses its duplicateId
  // when its pile is loaded again.
  expect(repositories.Item.getUnassignedItems()).toMatchObject([{ id: copy.id, duplicateId: 0 }]);
  // The coins are booked while the sale is settled, and the discard is announced only after that,
  // hence this order.
  expect(heard.map(({ name }) => name)).toEqual(['notification.UserCurrencyUpdate', 'notification.ItemDiscard']);
});

test('sells a long list whole, and what of it can be sold', async () => {
  const { club, world } = open;
  // The size of the pile is also the index of the next player, so each copy added is of another
  // one: with 5 there, players 5 to 39 follow.
  while (club.inPile(STORAGE).length < 40) {
    club.add(world.mint.make(players[club.inPile(STORAGE).length]!.definition, { isUntradeable: true }), STORAGE);
  }
  await expectTruth(open);
  const items = repositories.Item.getStorageItems();
  const { success, data } = await resultOf(services.Item.discard(items));
  expect([success, data!.itemIds.length, club.inPile(STORAGE).length]).toEqual([true, 40, 0]);
  await expectTruth(open);

  open.sent.length = 0;
  const nothing = await resultOf(services.Item.discard([]));
  // With nothing on offer the status is set to 400 and the loop over the batches never runs.
  expect(nothing).toMatchObject({ success: false, status: 400, data: { itemIds: [] } });
  expect(open.sent).toEqual([]);
});

test.each([1, 3])('counts as sold what has gone meanwhile, as by an answer that got lost, of %i', async (count) => {
  const { club, world } = open;
  const [gone, ...others] = players.slice(0, count).map(({ definition }) => {
    return club.add(world.mint.make(definition), PURCHASED);
  });
  await expectTruth(open);
  // With a count of 1 the only item is gone, and the sale counts because the item can't be found
  // any more. With 3 the other two are sold, and the missing one is added to their ids afterwards.
  club.remove(gone!);
  const heard = await listen();
  const result = await resultOf(services.Item.discard(repositories.Item.getUnassignedItems()));
  const itemIds = expect.toSatisfy((ids: number[]) => ids.length === count && ids.includes(gone!.id));
  expect(result).toMatchObject({ success: true, data: { itemIds } });
  expect(others.some(({ id }) => club.items.has(id))).toBe(false);
  await expectTruth(open);
  expect(heard).toContainEqual({ name: 'notification.ItemDiscard', payload: result.data });
});

const joinTeam = ({ id }: Item): void => void (open.club.squads.find(0).players[20] = { id, dream: false });
const leaveClub = (player: Item): void => void (player.pile = STORAGE);
const sell = (item: QVItemEntity) => services.Item.discard(item);
const list = (item: QVItemEntity) => services.Item.list(item, 1000, 2000, 3600);

test.each([
  ['sells nobody who has come into the team', sell, joinTeam],
  ['lists nobody who has come into the team', list, joinTeam],
  ['sells nobody who lies elsewhere', sell, leaveClub],
])('%s since the app has looked', async (_, act, changeElsewhere) => {
  await expectTruth(open);
  const members = open.club.squads.find(0).players.map(({ id }) => id);
  // Someone outside the team, so that joining it is a real change.
  const player = players.find(({ id }) => !members.includes(id))!;
  // Loads the team before the change, so what the app knows of it is out of date by the time it
  // acts.
  await resultOf(services.Squad.requestSquadByType('active'));
  // For the app 61 seconds have passed since it last looked, without the test having to wait.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 61_000);
  changeElsewhere(player);
  open.sent.length = 0;
  expect(await resultOf(act(getFromClub(player)))).toMatchObject({ success: false, isExplained: true });
  // The refusal has to come before anything is changed: no such request was sent, and the player
  // is still in the club.
  expect([getChanges(open), open.club.items.has(player.id)]).toEqual([[], true]);
  await expectTruth(open);
});

/**
 * Takes away the second of two entries, and with it the bonus for the attribute under test.
 */
const undoLast = ({ history }: Evolved): void => void history.pop();
const beginNext = (evolved: Evolved): void => void (evolved.flags = [AcademyStatEnum.ENROLLED_IN_ACADEMY]);

test.each([
  ['has undone what an evolution did for the pace', 'PACE', undoLast],
  ['has undone what an evolution did for the free kicks', 'FK_ACC', undoLast],
  ['has begun the next evolution', 'PACE', beginNext],
] as const)('sees that a console %s of a player in the team', async (_, name, changeElsewhere) => {
  const member = players.find(({ id }) => open.club.squads.find(0).players.some((one) => one.id === id))!;
  // Both entries carry the same overall bonus of 90, and only the second adds 1 to the named
  // attribute. Undoing it leaves the overall bonus as it was, so that attribute alone gives the
  // change away.
  const before = [{ id: AcademyStatEnum.OVR, totalBonus: 90 }];
  const history = [
    { id: 1, stats: before },
    { id: 2, stats: [...before, { id: AcademyStatEnum[name], totalBonus: 1 }] },
  ];
  member.evolved = { history, flags: [], wasUntradeable: false };
  await expectTruth(open);
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 61_000);
  const item = getFromClub(member);
  // Time alone is no reason to refuse: nothing has changed yet, so the check succeeds.
  expect(await resultOf(services.Item.checkState(item))).toMatchObject({ success: true });
  // Date.now is mocked already, so this adds to the earlier step and comes to 122 seconds in all.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 61_000);
  changeElsewhere(member.evolved);
  expect(await resultOf(services.Item.checkState(item))).toMatchObject({ success: false, isExplained: true });
});

test('forgets players who have left the club on a console, once something is refused for them', async () => {
  const { club } = open;
  await expectTruth(open);
  const [sold, moved] = players.slice(0, 2).map(getFromClub) as [QVItemEntity, QVItemEntity];
  for (const item of players.slice(0, 2)) club.remove(item);
  // The coins rise as they would after a sale on the console.
  club.coins += 700;
  const heard = await listen();
  expect(await resultOf(services.Item.discard(sold))).toMatchObject({ success: true });
  // A sale of someone who is gone has reached its aim, but a move has not, so this one fails and
  // is explained.
  const refused = await resultOf(services.Item.move(moved, ItemPile.TRANSFER));
  expect(refused).toMatchObject({ success: false, isExplained: true }); // to try again would be no use
  await expectTruth(open);
  const gone = heard.filter(({ name }) => name === 'notification.ItemDiscard');
  // Each player is announced on his or her own, the one whose move was refused included.
  expect(gone.map(({ payload }) => payload)).toEqual([{ itemIds: [sold.id] }, { itemIds: [moved.id] }]);
});

test('knows that a player is on the market, as a console has put him or her there, once a move is refused', async () => {
  await expectTruth(open);
  const [player] = players as [Item];
  const item = getFromClub(player);
  // Pile and offer change in the world only; the app's entity still has the player in the club
  // when the move is asked for.
  player.pile = ItemPile.TRANSFER;
  open.world.market.offer(player, open.club, { startingBid: 200, buyNowPrice: 0, duration: 3600 });
  const refused = await resultOf(services.Item.move(item, ItemPile.TRANSFER));
  expect(refused).toMatchObject({ success: false, isExplained: true });
  expect(item.pile).toBe(ItemPile.TRANSFER);
  await expectTruth(open);
});

test('sells copies out of a stack until none is left', async () => {
  const criteria = Object.assign(new QVSearchCriteriaDTO(), { type: SearchType.CONSUMABLES_DEVELOPMENT, count: 999 });
  const findStack = async () => {
    const { response } = await resultOf(services.Club.search(criteria));
    return response!.items.find(({ definitionId }) => definitionId === HEALING_ID);
  };
  // These 40 join the copies that are there already. After two are sold 44 remain, so the stack
  // held 46.
  for (let copy = 0; copy < 40; copy += 1) open.club.add(open.world.mint.make(HEALING_ID), CLUB);
  const stack = (await findStack())!;
  open.world.faults.add({ path: '/item/resource', fields: { items: undefined }, times: 1 }); // it need not name the copies
  expect(await resultOf(services.Item.discard(stack, 2))).toMatchObject({ success: true });
  expect(stack.stackCount).toBe(44);
  // Takes all that is left in one call, after which the search must not list the stack at all.
  await resultOf(services.Item.discard(stack, 44));
  expect(await findStack()).toBeUndefined();
  await expectTruth(open);
});

test('makes a loan longer by another one', async () => {
  const { club, world } = open;
  const loan = club.inPile(CLUB).find((one) => one.loan)!;
  const other = club.add(world.mint.make(loan.definition, { loan: 3 }), PURCHASED);
  await expectTruth(open);
  const before = loan.loan!;
  const [item] = repositories.Item.getUnassignedItems() as [QVItemEntity];
  expect(await resultOf(services.Item.combineLoans(item))).toMatchObject({
    success: true,
    data: { itemIds: [other.id] },
  });
  await expectTruth(open);
  // The loan in the club grows by the 3 of the other one, which is itself used up.
  expect(getFromClub(loan).loans).toBe(before + 3);
  // The club's own loan duplicates no other, so it is turned down with 400.
  expect(await resultOf(services.Item.combineLoans(getFromClub(loan)))).toMatchObject({ success: false, status: 400 });
});

test('takes a quick sale back', async () => {
  const [player] = players as [Item];
  await expectTruth(open);
  const heard = await listen();
  await resultOf(services.Item.discard(getFromClub(player)));
  // The world's clock counts in seconds, while the list of discarded items wants milliseconds.
  const day = open.world.clock.seconds() * MS_PER_SECOND;
  const [discarded] = (await resultOf(services.Item.getDiscardedItems(day))).response!.items as [QVItemEntity];
  const { id, discardDate, continuationId } = discarded;
  const left = services.Item.getDiscardRestoresLeft();

  expect(await resultOf(services.Item.restoreDiscardedItem(id, discardDate, continuationId))).toMatchObject({
    success: true,
  });
  // A restored player comes back among the unassigned items, not into the club that he or she was
  // sold from.
  expect(player.pile).toBe(PURCHASED);
  expect(services.Item.getDiscardRestoresLeft()).toBe(left - 1);
  await expectTruth(open);
  // Restoring asks for the currencies without waiting for them, so news of them may follow; only
  // the first four are compared.
  expect(heard.slice(0, 4).map(({ name }) => name)).toEqual([
    'notification.UserCurrencyUpdate',
    'notification.ItemDiscard',
    'notification.UnassignedItemAdded',
    'notification.ItemUndoDiscard',
  ]);
});

test('knows of a quick sale, and that it is taken back, although the answers get lost', async () => {
  const [player] = players as [Item];
  await expectTruth(open);
  const day = open.world.clock.seconds() * MS_PER_SECOND;
  const getDiscarded = async () => (await resultOf(services.Item.getDiscardedItems(day))).response!.items;
  // Loads the list once before the sale, so that the number of restores left is known.
  await getDiscarded();
  const left = services.Item.getDiscardRestoresLeft();
  // The sale goes through but its answer never arrives, so the app has to find out for itself.
  open.world.faults.add({ path: '/item/', method: 'DELETE', isLost: true, times: 1 });
  await resultOf(services.Item.discard(getFromClub(player)));
  expect(services.Item.getDiscardRestoresLeft()).toBe(left); // a player who shows already can be restored
  const { id, discardDate, continuationId } = (await getDiscarded()).find((item) => item.id === player.id)!;

  open.world.faults.add({ path: '/undiscard', isLost: true, times: 1 });
  // The player turns up in the unassigned pile, which proves the restoration and lets it be
  // settled: off the list, and one restore fewer.
  const { success } = await resultOf(services.Item.restoreDiscardedItem(id, discardDate, continuationId));
  const isListed = (await getDiscarded()).some((item) => item.id === id);
  expect([success, isListed, services.Item.getDiscardRestoresLeft()]).toEqual([true, false, left - 1]);
});
