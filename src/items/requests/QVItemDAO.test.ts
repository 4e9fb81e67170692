/*
 * Sends the item requests to a sandbox back end and checks each change from two sides: what the
 * answer says, and where the items are afterwards. Before each test, a new connection, its world,
 * the regular account's club and a new DAO are set up, and the tests share them as `back`, `club`
 * and `dao`. A test usually picks an item from the world's club, turns it into the app's record
 * with `read` or `readOne`, passes that to the DAO, and then asks `findPiles` or the club for the
 * outcome. Settings and faults of the world provoke the refusals.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { HEALING_ID } from '../../../sandbox/world/football/definitions.ts';
import type { Club } from '../../../sandbox/world/state/Club.ts';
import type { Item } from '../../../sandbox/world/state/Item.ts';
import { World } from '../../../sandbox/world/World.ts';
import { connect, resultOf, type Connection } from '../../../test/backEnds.ts';
import { createReferenceTables } from '../../../test/createReferenceTables.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { SECONDS_PER_DAY } from '../../core/constants/appConstants.ts';
import { repositories, services } from '../../registries.ts';
import { ItemPile, ItemState, ItemType } from '../enums/itemEnums.ts';
import { ItemSubType } from '../enums/ItemSubType.ts';
import type { QVItemEntity } from '../records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../search/QVSearchCriteriaDTO.ts';
import { QVItemDAO } from './QVItemDAO.ts';

const { CLUB, PURCHASED, STORAGE, TRANSFER } = ItemPile;

let back: Connection;
let club: Club;
let dao: QVItemDAO;

beforeEach(async () => {
  // Only `Date` is faked, so real timers go on running and awaited requests can finish. The world
  // asks `Date.now()` at each call and so shares one clock with the app.
  vi.useFakeTimers({ now: Date.UTC(2027, 0, 10, 12), toFake: ['Date'] });
  createReferenceTables();
  back = await connect('regular', new World({ now: () => Date.now() }));
  club = back.world.clubOf(back.world.account('regular').personas[0]!.id);
  dao = new QVItemDAO(services.Authentication, repositories.Item);
});

/** The app's records of some of the club's items, fresh from the back end. */
async function read(...items: readonly (Item | undefined)[]): Promise<QVItemEntity[]> {
  // World items and app records are different objects; only the id links them. An item read before
  // a change doesn't show that change, so the tests read again after it.
  const { response } = await resultOf(dao.getItemDataById(items.map((item) => item!.id)));
  return [...response!.items];
}

async function readOne(item: Item | undefined): Promise<QVItemEntity> {
  return (await read(item))[0]!;
}

/** The app's piles in which a fresh load of all of them finds the item. */
async function findPiles(id: QVItemEntity['id']): Promise<ItemPile[]> {
  // Comes before the loads, or piles that the app already holds could answer with their state from
  // before the change.
  repositories.Item.setDirty();
  const lists = await Promise.all([
    resultOf(dao.getUnassignedPile()),
    resultOf(dao.getTransferPile()),
    resultOf(dao.getWatchPile()),
    resultOf(dao.searchStorageItems(new QVSearchCriteriaDTO())),
    resultOf(dao.getItemDataById([Number(id)])),
  ]);
  // The pile is taken from the record itself, not from the list in which it turned up. The last
  // load asks by id, which is how items of the club are found without loading the whole club.
  const piles = lists
    .flatMap(({ response }) => response!.items.filter((item) => item.id === id))
    .map(({ pile }) => pile);
  // An item usually turns up twice, in its pile and by its id, and the set makes that one entry.
  // Two entries would mean that the loads disagree, and an empty list means that the item is gone.
  return [...new Set(piles)];
}

const isPlayer = ({ definition }: Item) => definition.type === ItemType.PLAYER;

/** A new player of whom the club has no copy, and one of whom it has. */
function newPlayers(): { fresh: Item; duplicate: Item } {
  // Looks at the pile as it is at the moment of the call. Once a player has been moved out,
  // another call can give a different one, so a test that needs the same player twice keeps the
  // first result.
  const players = club.inPile(PURCHASED).filter(isPlayer);
  return {
    fresh: players.find((item) => !club.copyOf(item))!,
    duplicate: players.find((item) => club.copyOf(item))!,
  };
}

test.each([
  ['the club', CLUB],
  ['the transfer list', TRANSFER],
])('moves a new item to %s', async (_, destination) => {
  const item = await readOne(newPlayers().fresh);
  const { response } = await resultOf(dao.move([item], destination));
  expect(response).toMatchObject({ itemData: [{ id: item.id, success: true }] });
  expect(await findPiles(item.id)).toEqual([destination]);
});

test('has a duplicate change places with the copy in the club, but not on its way elsewhere', async () => {
  const item = await readOne(newPlayers().duplicate);
  const copy = item.duplicateId;
  // A function, because the line-up has to be read anew after the move.
  const lineUp = () => club.squads.find(club.squads.activeId).players.map(({ id }) => id);
  // Puts the copy into the fourth place of the active squad, so that the swap can be seen there
  // too.
  club.squads.find(club.squads.activeId).players[3] = { id: copy, dream: false };

  await resultOf(dao.move([item], CLUB));
  // For the club, `toMove` sends the copy's id as `swap`. The two items trade piles, and the new
  // one also takes over the copy's place in the squad.
  expect([await findPiles(item.id), await findPiles(copy)]).toEqual([[CLUB], [PURCHASED]]);
  expect(lineUp()[3]).toBe(item.id);

  // The copy is now the duplicate among the new items. Its destination isn't the club, so no
  // `swap` is sent and the item in the club stays where it is.
  await resultOf(dao.move(await read(club.items.get(copy)), TRANSFER));
  expect([await findPiles(item.id), await findPiles(copy)]).toEqual([[CLUB], [TRANSFER]]);
});

test('moves a won item, and copies out of a stack', async () => {
  const { market, clock } = back.world;
  // Without a price to buy it at once, the auction stays open after the bid and has to be won by
  // waiting.
  const auction = market.all().find(({ seller, buyNowPrice }) => seller !== club.personaId && buyNowPrice === 0)!;
  market.bid(auction, club, 1_000_000); // nobody pays more
  clock.advance(SECONDS_PER_DAY);
  const won = (await resultOf(dao.getWatchPile(false))).response!.items;
  expect(won.map(({ id }) => id)).toEqual([auction.item.id]);
  // The app knows of more watched items than the single won one, so the list above really was
  // narrowed down.
  expect(repositories.Item.getWatchedItems().length).toBeGreaterThan(1);
  // The record says that its auction is won with the highest bid, so `toMove` sends the `tradeId`
  // along with the item.
  await resultOf(dao.move(won, TRANSFER));
  expect(await findPiles(won[0]!.id)).toEqual([TRANSFER]);

  const stack = club.inPile(CLUB).filter(({ definition }) => definition.id === HEALING_ID);
  // By resource, only the definition goes out, not the id of the item that was read. The back end
  // picks the copy, so the next line finds it by its changed pile.
  const { response } = await resultOf(dao.move([await readOne(stack[0])], TRANSFER, true));
  const moved = stack.find(({ pile }) => pile === TRANSFER)!;
  expect(response?.itemData).toEqual([expect.objectContaining({ id: moved.id, success: true })]);
  expect(club.inPile(CLUB).filter(({ definition }) => definition.id === HEALING_ID)).toHaveLength(stack.length - 1);
});

test('says which items did not move', async () => {
  const [badge] = club.inPile(CLUB).filter(({ state }) => state === ItemState.ACTIVE_BADGE);
  const { fresh } = newPlayers();
  // Leaves one free place: the badge is refused for being in use, the fresh player takes the
  // place, and the duplicate finds the list full.
  back.world.settings.set('transferListSize', club.inPile(TRANSFER).length + 1);
  const { success, response } = await resultOf(dao.move(await read(badge, fresh, newPlayers().duplicate), TRANSFER));
  // The request succeeds although two of three items stayed behind. A caller must look at each
  // entry of `itemData`, not just at `success`.
  expect([success, response?.itemData.map((entry) => entry.success)]).toEqual([true, [false, true, false]]);

  // Makes the next move fail as a whole. There are no entries then, and `itemData` becomes an
  // empty list instead of `undefined`.
  back.world.faults.add({ path: '/item', method: 'PUT', status: BrixErrorCode.SOME_ITEMS_NOT_FREE, times: 1 });
  expect(await resultOf(dao.move(await read(fresh), CLUB))).toMatchObject({
    success: false,
    status: 409,
    error: { code: BrixErrorCode.SOME_ITEMS_NOT_FREE },
    response: { itemData: [], objectiveUpdates: undefined },
  });
  expect(await findPiles(fresh.id)).toEqual([TRANSFER]);
});

test('sells items for what they are worth, one or up to 35 at once', async () => {
  // 41 players: one for the single sale and 40 for the list, five more than a sale takes.
  const rest = club.inPile(CLUB).filter((item) => isPlayer(item) && !item.loan);
  const [one, ...others] = await read(...rest.slice(0, 41));
  const price = (items: readonly QVItemEntity[]) => items.reduce((sum, { discardValue }) => sum + discardValue, 0);
  const before = club.coins;

  // A single item is sold by a DELETE on its own path, a longer list by a POST with the ids. Both
  // have to give the same kind of answer.
  const single = await resultOf(dao.discardByItemId(one!));
  expect(single.response).toEqual({ totalCredits: before + price([one!]), itemIds: [one!.id] });
  const { response } = await resultOf(dao.discardByItemId(others));
  expect(response?.itemIds).toEqual(others.slice(0, 35).map(({ id }) => id));
  expect(response?.totalCredits).toBe(before + price([one!, ...others.slice(0, 35)]));
  // Index 34 is the last item within the limit and is gone; index 35 is the first one beyond it
  // and still in the club.
  expect([await findPiles(others[34]!.id), await findPiles(others[35]!.id)]).toEqual([[], [CLUB]]);
});

test('sells nothing when the back end refuses', async () => {
  const [forSale] = (await resultOf(dao.getTransferPile())).response!.items.filter((item) =>
    item.getAuctionData().isSelling(),
  );
  const before = club.coins;
  // One item that is up for auction makes the whole sale fail, so the new player next to it isn't
  // sold either.
  expect(await resultOf(dao.discardByItemId([await readOne(newPlayers().fresh), forSale!]))).toMatchObject({
    success: false,
    error: { code: BrixErrorCode.STATE_INVALID },
    response: { totalCredits: undefined, itemIds: [] },
  });
  expect([club.coins, await findPiles(forSale!.id)]).toEqual([before, [TRANSFER]]);
});

test('sells copies out of a stack', async () => {
  const count = () => club.inPile(CLUB).filter(({ definition }) => definition.id === HEALING_ID).length;
  const before = count();
  const stack = await readOne(club.inPile(CLUB).find(({ definition }) => definition.id === HEALING_ID));
  const { response } = await resultOf(dao.discardByResourceId(stack, 3));
  expect(response?.itemIds).toHaveLength(3);
  // Without a count one copy is sold, which makes four together with the three above.
  await resultOf(dao.discardByResourceId(stack));
  expect(count()).toBe(before - 4);
});

test('joins a second loan of a player with the first', async () => {
  const first = club.inPile(CLUB).find((item) => isPlayer(item) && item.loan)!;
  const second = club.add(back.world.mint.make(first.definition, { loan: 3 }), PURCHASED);
  // Kept before the sale, because joining raises the number on the first loan. With 5 matches
  // there, 8 are expected afterwards.
  const matches = first.loan!;
  // A list of one item takes the same way as a bare item, and only that way sends `combineWith`.
  const { response } = await resultOf(dao.discardByItemId([await readOne(second)]));
  expect(response?.itemIds).toEqual([second.id]);
  expect((await readOne(first)).loans).toBe(matches + 3);
});

test('marks favourites, until the back end switches them off', async () => {
  const item = club.inPile(CLUB).find((one) => !one.isFavorite)!;
  await resultOf(dao.toggleFavorite([item.id], []));
  expect((await readOne(item)).isFavorite).toBe(true);
  await resultOf(dao.toggleFavorite([], [item.id]));
  expect((await readOne(item)).isFavorite).toBe(false);

  const { FAVORITE_PLAYERS_ENABLED } = QVServerSettingsRepository.KEY;
  // The app believes the feature is on while the back end has it off. So the request does go out,
  // and the `false` at the end can only come from the refusal.
  services.Configuration.setFeatureEnabled(FAVORITE_PLAYERS_ENABLED, true);
  back.world.settings.set(FAVORITE_PLAYERS_ENABLED, 0);
  expect(await resultOf(dao.toggleFavorite([item.id], []))).toMatchObject({
    success: false,
    status: 503,
    error: { code: BrixErrorCode.SERVICE_IS_DISABLED },
  });
  expect(services.Configuration.checkFeatureEnabled(FAVORITE_PLAYERS_ENABLED)).toBe(false);
});

test('heals a player, and takes the medicine away', async () => {
  const medicine = club.inPile(CLUB).filter(({ definition }) => definition.id === HEALING_ID);
  const injured = await readOne(club.inPile(CLUB).find(({ injury }) => injury));
  const { response } = await resultOf(dao.applyConsumableTo(await readOne(medicine[0]), [injured]));
  expect(response?.items).toMatchObject([{ id: injured.id, injuryGames: 0 }]);
  expect(club.items.has(medicine[0]!.id)).toBe(false);
  // A player is no consumable, and there are no targets: the request fails and gives an empty
  // list.
  expect(await resultOf(dao.applyConsumableTo(injured, []))).toMatchObject({ success: false, response: { items: [] } });
});

test('redeems coins, and tells what that did to the objectives', async () => {
  const make = (subtype: number) => back.world.mint.make(5600000 + subtype);
  const coins = club.add(make(ItemSubType.FREE_COINS), PURCHASED);
  const before = club.coins;
  // `itemIds` comes from the item passed in, not from the answer.
  expect((await resultOf(dao.redeemUnlockable(await readOne(coins)))).response).toEqual({
    itemIds: [coins.id],
    objectiveUpdates: undefined,
    playerPicks: [],
  });
  expect([club.coins, await findPiles(coins.id)]).toEqual([before + 5000, []]);

  const body = '{"dynamicObjectivesUpdates":{"autoRedeemedXp":150}}';
  back.world.faults.add({ path: '/item/', method: 'POST', status: 200, body, times: 1 });
  const pack = await readOne(club.add(make(ItemSubType.FREE_PACK), PURCHASED));
  expect((await resultOf(dao.redeemUnlockable(pack))).response?.objectiveUpdates).toMatchObject({
    experienceGained: 150,
  });

  back.world.faults.add({ path: '/item/', method: 'POST', status: 462, times: 1 });
  // The id is there even after this failure, so it proves nothing about the redemption; `success`
  // does.
  expect((await resultOf(dao.redeemUnlockable(pack))).response).toMatchObject({ itemIds: [pack.id], playerPicks: [] });
});

test.each([
  ['some of the players on offer', (chosen: QVItemEntity) => dao.confirmPlayerPickItemSelection([chosen])],
  ['the one player on offer', (chosen: QVItemEntity) => dao.confirmPlayerPickItemSelectionV1(chosen)],
])('keeps %s', async (_, confirm) => {
  // Opening an offer logs its content, which would clutter the test output.
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const offer = club.inPile(PURCHASED).find(({ definition }) => definition.subtype === ItemSubType.PLAYER_PICK_ITEM)!;
  const opened = await resultOf(dao.redeemPlayerPicksItem(await readOne(offer)));
  expect(opened.response).toMatchObject({ itemIds: [offer.id], availablePicks: 1 });
  const pending = await resultOf(dao.getItemsPendingSelection());
  expect(pending.response?.items.map(({ id }) => id)).toEqual(opened.response?.playerPicks.map(({ id }) => id));

  const [chosen] = pending.response!.items;
  // An invented id that the back end can't know. Finding it in the reward shows that it was copied
  // over from the offered player.
  chosen!.duplicateId = 77;
  const { response } = await resultOf(confirm(chosen!));
  expect(response?.rewards).toMatchObject([{ isItem: true, item: { id: chosen!.id, duplicateId: 77 } }]);
  expect(await findPiles(chosen!.id)).toEqual([PURCHASED]);

  // The choice can be made once. After that nothing is pending, and without records `rewards`
  // stays `undefined`.
  expect(await resultOf(confirm(chosen!))).toMatchObject({ success: false, response: { rewards: undefined } });
  expect((await resultOf(dao.getItemsPendingSelection())).response).toEqual({ availablePicks: 0, items: [] });
});

test('takes a quick sale back while there is room and money', async () => {
  const end = new Date().setHours(23, 59, 59);
  const item = await readOne(club.inPile(CLUB).find(isPlayer));
  await resultOf(dao.discardByItemId(item));
  const before = club.coins;
  const [sold] = (await resultOf(dao.getDiscardedItems(20, end))).response!.items;
  // Loads the new items so that their pile is clean; otherwise the dirty flag below would say
  // nothing about the restoration.
  await resultOf(dao.getUnassignedPile());
  const restore = () => resultOf(dao.restoreDiscardedItem(sold!.id, sold!.continuationId, sold!.discardDate));

  club.coins = 0;
  expect(await restore()).toMatchObject({ success: false, error: { code: BrixErrorCode.NOT_ENOUGH_CREDIT } });
  // A refused restoration uses up none of the five and leaves the pile as it is.
  expect([dao.getRemainingRestores(), repositories.Item.isDirty(PURCHASED)]).toEqual([5, false]);

  club.coins = before;
  expect(await restore()).toMatchObject({ success: true });
  expect([dao.getRemainingRestores(), repositories.Item.isDirty(PURCHASED)]).toEqual([4, true]);
  // Taking the sale back costs what it brought in, and the item returns to the new items, not to
  // the club it was sold from.
  expect([club.coins, await findPiles(item.id)]).toEqual([before - item.discardValue, [PURCHASED]]);
  const left = await resultOf(dao.getDiscardedItems(20, end));
  // Status 304 means that the app answered from what it holds, from which the restoration has
  // removed the item.
  expect([left.status, left.response?.items.some(({ id }) => id === item.id)]).toEqual([304, false]);
});

test('puts an item on the market, within the prices that it allows', async () => {
  const [waiting] = (await resultOf(dao.getTransferPile())).response!.items.filter(
    (item) => !item.getAuctionData().isValid(),
  );
  const { minimum, maximum } = waiting!.getPriceLimits()!;
  // Twice the highest allowed price is refused, and the listing has no auction ids.
  expect(await resultOf(dao.listItem(waiting!.id, minimum, maximum * 2, 3600))).toMatchObject({
    success: false,
    status: 403,
    response: { auctionIds: [], objectiveUpdates: undefined },
  });
  // A price of 0 is left out of the request, and the auction then has none to buy it at once.
  const { response } = await resultOf(dao.listItem(waiting!.id, minimum, 0, 3600));
  const auction = back.world.market.all().find(({ item }) => item.id === waiting!.id);
  expect(auction).toMatchObject({ startingBid: minimum, buyNowPrice: 0, duration: 3600 });
  expect(response?.auctionIds).toEqual([String(auction?.id)]);

  const elsewhere = await readOne(club.inPile(STORAGE)[0]);
  // The item lies in the storage, and only the transfer list leads to the market.
  const refused = await resultOf(dao.listItem(elsewhere.id, minimum, 0, 3600));
  expect(refused.error?.code).toBe(BrixErrorCode.STATE_INVALID);
});
