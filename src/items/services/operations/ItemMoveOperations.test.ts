/*
 * Checks that moving items between piles leaves the app and the sandbox in agreement, both when a
 * move goes through and when it is refused. The setup starts without new items and gathers players
 * of the club who are fit for a move. A test adds copies to the sandbox with addCopy, gets the
 * app's records of them with takeUp and passes those to services.Item.move. The order matters:
 * takeUp lets the app see the piles, so what changes in the sandbox afterwards is unknown to the
 * app until it asks again.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { HEALING_ID } from '../../../../sandbox/world/football/definitions.ts';
import type { Item } from '../../../../sandbox/world/state/Item.ts';
import { expectTruth, getChanges, listen, openClub, win, type OpenClub } from '../../../../test/openClub.ts';
import { getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { MAX_NEW_ITEMS } from '../../../core/constants/appConstants.ts';
import { UINotificationType } from '../../../core/constants/interfaceEnums.ts';
import { repositories, services } from '../../../registries.ts';
import { ItemPile, ItemType } from '../../enums/itemEnums.ts';
import type { QVItemEntity } from '../../records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../search/searchEnums.ts';

const { CLUB, PURCHASED, STORAGE, TRANSFER } = ItemPile;

let open: OpenClub;
/** Players of the club who can be traded and play. */
let players: Item[];

// An injured player would be refused in an exchange, so such players are filtered out here, and
// the row that needs one sets the injury itself.
beforeEach(async () => {
  open = await openClub();
  for (const item of open.club.inPile(PURCHASED)) open.club.remove(item);
  players = open.club.inPile(CLUB).filter(({ definition, isUntradeable, loan, injury }) => {
    return definition.type === ItemType.PLAYER && !isUntradeable && !loan && !injury;
  });
});

/** Puts a new copy of an item into a pile. */
function addCopy({ definition }: Item, pile: ItemPile, changes: Partial<Item> = {}): Item {
  // The same definition makes it a duplicate of the club's player. What comes back is the
  // sandbox's item, so a test can read its pile directly after a move.
  return open.club.add(open.world.mint.make(definition, changes), pile);
}

/** Looks everywhere, so that the app has every pile at hand, and takes the items. */
async function takeUp(...items: readonly Item[]): Promise<QVItemEntity[]> {
  await expectTruth(open);
  const { response } = await resultOf(services.Item.requestItemsById(items.map(({ id }) => id)));
  return [...response!.items];
}

describe('moves', () => {
  // A row gives the source, the destination and whether the club keeps its original. With an
  // original there, a move into the club is an exchange; on the way to another pile it stays where
  // it is.
  test.each([
    ['a new player into the club', PURCHASED, CLUB, false],
    ['a new player into the club, where a copy makes room', PURCHASED, CLUB, true],
    ['a player from storage into the club, where a copy makes room', STORAGE, CLUB, true],
    ['a new player to the transfer list', PURCHASED, TRANSFER, true],
    ['a player who was on the transfer list into the club', TRANSFER, CLUB, false],
    ['a player out of the club to the transfer list', CLUB, TRANSFER, false],
    ['a copy that nobody can buy into storage', PURCHASED, STORAGE, true],
  ])('%s', async (_, from, to, hasCopy) => {
    const [original] = players as [Item];
    // Storage refuses what can be traded, as a row further down shows, so a copy bound for it is
    // made untradeable.
    const copy = addCopy(original, from, { isUntradeable: to === STORAGE });
    if (!hasCopy) open.club.remove(original);
    const [item] = await takeUp(copy);
    const heard = await listen();

    const result = await resultOf(services.Item.move(item!, to));
    // True for the second row: the copy goes from PURCHASED to CLUB, the original the other way,
    // and its duplicateId becomes the copy's id. In the fourth row the destination is TRANSFER, so
    // no duplicate is reported.
    const isSwap = hasCopy && to === CLUB;
    expect(result).toMatchObject({ success: true, status: 200 });
    expect(result.data).toMatchObject({ itemIds: [copy.id], sourcePile: from, destinationPile: to });
    expect(result.data!.clubDuplicates.map(({ id, pile, duplicateId }) => [id, pile, duplicateId])).toEqual(
      isSwap ? [[original.id, from, copy.id]] : [],
    );
    await vi.waitFor(() => expect(heard).toEqual([{ name: 'notification.ItemMove', payload: result.data }]));
    // An original that was taken out of the club beforehand still has its old pile value, so CLUB
    // is expected for it too.
    expect([copy.pile, original.pile]).toEqual([to, isSwap ? from : CLUB]);
    await expectTruth(open);
  });

  test('a player who was won into the club, and the copy that makes room to the new items', async () => {
    const [original] = players as [Item];
    const won = win(open, original.definition);
    await expectTruth(open);
    const item = repositories.Item.getWatchedItems().find(({ id }) => id === won.id)!;
    const { data } = await resultOf(services.Item.move(item, CLUB));
    // Unlike in the exchanges above, the copy doesn't go to where the other player came from, but
    // to the new items.
    expect(data!.clubDuplicates).toMatchObject([{ id: original.id, pile: PURCHASED }]);
    expect([won.pile, original.pile]).toEqual([CLUB, PURCHASED]);
    await expectTruth(open);

    // Fills the new items to the limit, so that the next exchange has no place for its copy. The
    // sandbox is changed directly, so setDirty has to make the app load its piles again; knowing
    // that there is no room, it then refuses without sending a change.
    while (open.club.inPile(PURCHASED).length < MAX_NEW_ITEMS) addCopy(original, PURCHASED);
    repositories.Item.setDirty();
    const next = win(open, players[1]!.definition);
    await expectTruth(open);
    const other = repositories.Item.getWatchedItems().find(({ id }) => id === next.id)!;
    open.sent.length = 0;
    expect(await resultOf(services.Item.move(other, CLUB))).toMatchObject({ success: false, isExplained: true });
    expect(open.dialogs).toEqual(['*popup.newItemsFullTitle']);
    expect(getChanges(open)).toEqual([]);
    await expectTruth(open);
  });

  test('of two copies one into the club, of which the other is a copy then', async () => {
    const [original] = players as [Item];
    // With the original gone, the club has room for one of the two copies. The first in the list
    // gets it; the second stays in PURCHASED and takes the first one's id as its duplicateId.
    open.club.remove(original);
    const [first, second] = await takeUp(addCopy(original, PURCHASED), addCopy(original, PURCHASED));
    const { data } = await resultOf(services.Item.move([first!, second!], CLUB));
    expect(data!.itemIds).toEqual([first!.id]);
    expect(second).toMatchObject({ pile: PURCHASED, duplicateId: first!.id });
    await expectTruth(open);
  });

  test('consumables out of the club’s stack and into it', async () => {
    const { club, world } = open;
    const countStack = async () => {
      const criteria = new QVSearchCriteriaDTO();
      Object.assign(criteria, { type: SearchType.CONSUMABLES_DEVELOPMENT, count: 999 });
      const { response } = await resultOf(services.Club.search(criteria));
      return response!.items.find(({ definitionId }) => definitionId === HEALING_ID)!;
    };
    const [added] = await takeUp(club.add(world.mint.make(HEALING_ID, { isUntradeable: true }), PURCHASED));
    // The stack of 6 has 2 that can't be traded. The new one can't either, so moving it in gives 7
    // and 3. The transfer list then takes a tradable one: 7 - 1 = 6, while the 3 stay.
    expect(await countStack()).toMatchObject({ stackCount: 6, untradeableCount: 2 });

    await resultOf(services.Item.move(added!, CLUB));
    const stack = await countStack();
    expect(stack).toMatchObject({ stackCount: 7, untradeableCount: 3 });

    const { data } = await resultOf(services.Item.move(stack, TRANSFER));
    // A stack is not a single item in a known pile, so the source is ANY. The id belongs to the
    // item picked for the move, which the test can't know beforehand.
    expect(data).toMatchObject({ sourcePile: ItemPile.ANY, itemIds: [expect.any(Number)] });
    expect(club.items.get(data!.itemIds[0] as number)).toMatchObject({ pile: TRANSFER });
    expect(await countStack()).toMatchObject({ stackCount: 6, untradeableCount: 3 });
    await expectTruth(open);
  });

  test('players out of the squads, and into those that plan with them', async () => {
    const { club } = open;
    const active = club.squads.find(club.squads.activeId);
    const leaver = players.find(({ id }) => active.players.some((place) => place.id === id))!;
    const arrival = players.find(({ id }) => !active.players.some((place) => place.id === id))!;
    // Replacing the arrival by a copy among the new items lets a squad plan with him before he
    // belongs to the club.
    const copy = addCopy(arrival, PURCHASED);
    club.remove(arrival);
    const [coming, going] = await takeUp(copy, leaver);
    await resultOf(services.Squad.create('Plan', 'f433a', [coming], true));
    const findSquads = async (item: QVItemEntity) => {
      const { data } = await resultOf(services.Squad.requestSquadList());
      return data!.squads.filter((squad) => squad.getPlayers().some((slot) => slot.item.id === item.id));
    };
    // The planned squad doesn't show him while he is still a new item, hence 0; the other player
    // is in the active squad, hence 1.
    expect([(await findSquads(coming!)).length, (await findSquads(going!)).length]).toEqual([0, 1]);

    await resultOf(services.Item.move(coming!, CLUB));
    await resultOf(services.Item.move(going!, TRANSFER));
    // The squads may catch up after the moves have been answered, so the check is repeated until
    // it holds.
    await vi.waitFor(async () => {
      expect((await findSquads(coming!)).map((squad) => squad.getName())).toEqual(['Plan']);
      expect(await findSquads(going!)).toEqual([]);
    });
  });

  test('an item, and tells of objectives first, then the caller, then the app', async () => {
    const copy = addCopy(players[0]!, PURCHASED);
    const [item] = await takeUp(copy);
    const itemData = [{ id: copy.id, success: true }];
    const body = JSON.stringify({ itemData, dynamicObjectivesUpdates: { autoRedeemedXp: 50 } });
    // The prepared answer carries an objectives update beside the successful move, so that all
    // three listeners have something to hear.
    open.world.faults.add({ path: '/item', method: 'PUT', status: 200, body });
    const told: string[] = [];
    for (const name of [AppNotification.ITEM_MOVE, AppNotification.OBJECTIVE_UPDATE]) {
      getDefaultDispatcher().addObserver(name, told, () => told.push(name));
    }
    services.Item.move(item!, TRANSFER).observe(told, () => told.push('caller'));
    await vi.waitFor(() => expect(told).toHaveLength(3));
    expect(told).toEqual(['notification.ObjectiveUpdate', 'caller', 'notification.ItemMove']);
  });

  test('nothing, without a word, when there is nothing to move', async () => {
    const heard = await listen();
    open.sent.length = 0;
    // An empty list is a success here, unlike in untarget, which answers 400 when nothing is left
    // to do.
    expect(await resultOf(services.Item.move([], CLUB))).toMatchObject({ success: true, data: { itemIds: [] } });
    expect([open.sent, heard]).toEqual([[], []]);
  });
});

describe('refuses', () => {
  interface Refusal {
    readonly from: ItemPile;
    readonly to: ItemPile;
    readonly item?: Partial<Item>;
    /** The one that the club has already. */
    readonly copy?: Partial<Item>;
    readonly isTradableSwapOnly?: boolean;
    /**
     * Runs after the app has taken up the item, so what it changes in the sandbox is news to the
     * app.
     */
    readonly prepare?: (item: Item) => void;
    readonly result?: object;
    readonly toast?: string;
    readonly dialog?: string;
    /**
     * The exact requests in their order. An empty list means that the app refuses from what it
     * already knows.
     */
    readonly sent: readonly string[];
  }
  const untradeable = { isUntradeable: true };
  const injured = { injury: { type: 'leg', games: 3 } };
  const askForCopy = 'GET /qv/game/jw27/item';
  const move = 'PUT /qv/game/jw27/item';
  const lookForRoom = 'GET /qv/game/jw27/tradepile';
  // Fills the list in the sandbox alone, up to the size in its settings, without a word to the
  // app.
  const fillTransferList = () => {
    const { club, world } = open;
    const size = world.settings.get('transferListSize');
    while (club.inPile(TRANSFER).length < size) club.add(world.mint.make(HEALING_ID), TRANSFER);
  };

  test.each<[name: string, refusal: Refusal]>([
    ['what can’t be traded on the transfer list', { from: PURCHASED, to: TRANSFER, item: untradeable, sent: [] }],
    ['what can be traded in storage', { from: PURCHASED, to: STORAGE, sent: [] }],
    [
      'anything on a full transfer list',
      {
        from: PURCHASED,
        to: TRANSFER,
        // Marking the pile makes the app load it again before the move, so it refuses by itself.
        // The next row marks nothing: there the app sends the move, fails and then looks for room.
        prepare: () => {
          fillTransferList();
          repositories.Item.setDirty(TRANSFER);
        },
        dialog: 'popup.error.tradetoken.SellItemTradePileFullTitle',
        sent: [],
      },
    ],
    [
      'anything on a transfer list that has filled up on a console',
      {
        from: PURCHASED,
        to: TRANSFER,
        prepare: fillTransferList,
        dialog: 'popup.error.tradetoken.SellItemTradePileFullTitle',
        sent: [move, lookForRoom],
      },
    ],
    [
      'to exchange a player who is injured',
      {
        from: PURCHASED,
        to: CLUB,
        copy: { ...injured, ...untradeable },
        result: { data: { untradeableSwap: true } },
        toast: 'popup.error.item.InjuredOrSuspended',
        sent: [askForCopy],
      },
    ],
    [
      'to exchange a player who can’t be traded for one that is not new',
      {
        from: STORAGE,
        to: CLUB,
        item: untradeable,
        copy: untradeable,
        result: { data: { untradeableSwap: true } },
        toast: 'popup.error.tradepile.untradeableduplicate',
        sent: [askForCopy],
      },
    ],
    [
      'to exchange two players who can’t be traded when one has to be',
      {
        from: PURCHASED,
        to: CLUB,
        item: untradeable,
        copy: untradeable,
        isTradableSwapOnly: true,
        result: { data: { untradeableSwap: true } },
        toast: 'popup.error.tradepile.untradeableduplicate',
        sent: [askForCopy],
      },
    ],
    [
      'to exchange anything while the back end can’t say how the copy is',
      {
        from: PURCHASED,
        to: CLUB,
        // Fails once, so that later reads of items get through. As long as the state of the copy
        // is unknown, no PUT may follow.
        prepare: () => open.world.faults.add({ path: '/item', method: 'GET', status: 503, times: 1 }),
        result: { status: 503 },
        toast: 'popup.error.activesquad.SwapPlayerFailed',
        sent: [askForCopy],
      },
    ],
    [
      'players who are in a match',
      {
        from: PURCHASED,
        to: TRANSFER,
        // The 495 reaches the caller as the error code, with 409 as the status. Unlike after the
        // other failed moves, the transfer list isn't looked at.
        prepare: () => open.world.faults.add({ path: '/item', method: 'PUT', status: 495 }),
        result: { status: 409, error: { code: 495 } },
        sent: [move],
      },
    ],
    [
      'what was sold on a console meanwhile',
      { from: PURCHASED, to: TRANSFER, prepare: (item) => open.club.remove(item), sent: [move, lookForRoom] },
    ],
  ])('%s', async (_, { from, to, item, copy, isTradableSwapOnly, prepare, result, toast, dialog, sent }) => {
    const [original] = players as [Item];
    // Changes the club's own player, not the added one; rows without a copy entry leave him as he
    // is.
    Object.assign(original, copy);
    const added = addCopy(original, from, item);
    const [record] = await takeUp(added);
    prepare?.(added);
    if (sent.length === 0) await expectTruth(open); // what is full, the app has to have seen
    const heard = await listen();
    const toasts = vi.spyOn(services.Notification, 'queue');
    open.sent.length = 0;

    const answer = await resultOf(services.Item.move(record!, to, isTradableSwapOnly));
    const isExplained = toast !== undefined || dialog !== undefined;
    expect(answer).toMatchObject({ success: false, isExplained, data: { itemIds: [] } });
    expect(answer).toMatchObject(result ?? {});
    expect(open.sent).toEqual(sent);
    expect(open.dialogs).toEqual(dialog ? [`*${dialog}`] : []);
    // Nested three deep: the list of calls, the arguments of one call, and its single argument,
    // itself a pair of text and type.
    expect(toasts.mock.calls).toEqual(toast ? [[[`*${toast}`, UINotificationType.NEGATIVE]]] : []);
    expect(heard).toEqual([]);
    await expectTruth(open);
  });
});
