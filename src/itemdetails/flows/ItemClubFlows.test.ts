/*
 * Drives the item details page by its buttons against a simulated club, and checks the list on the
 * page, the toasts, the requests sent and the state of the simulated world. Before each test a
 * club is opened, its new items are cleared and some plain players are picked out. A test then
 * changes the world as it needs, calls show to load those items through the services, and presses
 * buttons. Results arrive asynchronously, so most steps poll until the expected state is there.
 * The club, the players and the shown page are shared variables, and the page is released after
 * each test.
 */
import { afterEach, beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest';
import { HEALING_ID } from '../../../sandbox/world/football/definitions.ts';
import type { Item } from '../../../sandbox/world/state/Item.ts';
import { tap, untilNextTap } from '../../../test/Finger.ts';
import { expectTruth, getChanges, openClub, type OpenClub } from '../../../test/openClub.ts';
import {
  answerDialogs,
  findButton,
  getChoices,
  press,
  showDetails,
  type ShownDetails,
} from '../../../test/showDetails.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { MessageType } from '../../core/messages/MessageType.ts';
import type { QVMyStadiumSlotEntity } from '../../hub/stadium/QVMyStadiumSlotEntity.ts';
import { AcademyStatEnum } from '../../items/enums/AcademyStatEnum.ts';
import { ItemPile, ItemType } from '../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../items/search/searchEnums.ts';
import { services, utils } from '../../registries.ts';
import { followTaps } from '../../ui/base/presentation/secondTaps.ts';
import { gClickShield } from '../../ui/layers/shields.ts';

const { CLUB, PURCHASED, STORAGE, TRANSFER } = ItemPile;
const { NEGATIVE, NEUTRAL, POSITIVE } = UINotificationType;

let open: OpenClub;
let players: Item[];
let shown: ShownDetails;

beforeEach(async () => {
  open = await openClub();
  // The pile of new items starts empty, so what a test finds there later was put there by that
  // test.
  for (const item of open.club.inPile(PURCHASED)) open.club.remove(item);
  // Only players who are tradeable, not on loan and not injured qualify, so that none of these
  // states changes which buttons a test meets.
  players = open.club.inPile(CLUB).filter(({ definition, isUntradeable, loan, injury }) => {
    return definition.type === ItemType.PLAYER && !isUntradeable && !loan && !injury;
  });
});

afterEach(() => shown.stack.dealloc());

/** Puts a copy of one of the club's items elsewhere; without the original it is the only one. */
function addCopy(original: Item, pile: ItemPile, hasOriginal: boolean, changes: Partial<Item> = {}): Item {
  // Leaving the original in the club makes the copy a duplicate, which leads to a swap in place of
  // a plain move to the club.
  if (!hasOriginal) open.club.remove(original);
  return open.club.add(open.world.mint.make(original.definition, changes), pile);
}

async function show(...items: readonly Item[]): Promise<void> {
  await expectTruth(open);
  // The page gets entities loaded through the service, not the world's own records. They are
  // looked up by id below, so the list has the order of the arguments whatever the order of the
  // answer.
  const { response } = await resultOf(services.Item.requestItemsById(items.map(({ id }) => id)));
  shown = await showDetails(
    open,
    items.map(({ id }) => response!.items.find((item) => item.id === id)!),
  );
  // Forgets the requests made while setting up, so that a test counts only what its own taps have
  // sent.
  open.sent.length = 0;
}

const getIds = () => shown.list.values().map(({ id }) => id);

describe('moves once, however often the button is tapped,', () => {
  test.each([
    ['to the club', 'infopanel.label.storeInClub', CLUB, false, 'notification.item.oneToClub'],
    ['to the transfer list', 'infopanel.label.sendTradePile', TRANSFER, false, 'notification.player.toTradePile'],
    ['to storage', 'infopanel.label.sendToStorage', STORAGE, true, 'notification.item.oneToStorage'],
  ])('%s, and goes on to the next item', async (_, button, destination, isUntradeable, toast) => {
    // One flag serves two purposes here: in the storage case the copy is untradeable and its
    // original stays in the club; in the other two it is tradeable and the only one.
    const item = addCopy(players[0]!, PURCHASED, isUntradeable, { isUntradeable });
    const other = addCopy(players[1]!, PURCHASED, isUntradeable, { isUntradeable });
    await show(item, other);
    onTestFinished(followTaps());
    // Time stands still from here on, so the later press falls at the same moment as the two taps,
    // however long the move takes.
    vi.spyOn(performance, 'now').mockReturnValue(performance.now());
    const element = findButton(button)!;
    tap(element);
    tap(element);
    await vi.waitFor(() => expect(getIds()).toEqual([other.id]));
    press(button); // the finger doesn't mean the item that has just come
    await vi.waitFor(() => expect(shown.toasts).toEqual([[toast, NEUTRAL]]));
    // Three taps have led to one request, and the second item is still in the list.
    expect([item.pile, getChanges(open)]).toEqual([destination, ['PUT /qv/game/jw27/item']]);
  });
});

test('goes back when the last item has left', async () => {
  // With a single item in the list, its move leaves nothing to show, and the page gives way to the
  // root controller.
  await show(addCopy(players[0]!, PURCHASED, false));
  press('infopanel.label.storeInClub');
  await vi.waitFor(() => expect(shown.stack.getCurrentController()).toBe(shown.stack.getRootController()));
});

test('swaps with the club’s copy, which takes the item’s place; asks first, until the user has had enough', async () => {
  // The originals stay in the club, so both copies are duplicates and offer the swap.
  const copies = players.slice(0, 2).map((player) => addCopy(player, PURCHASED, true));
  await show(...copies);
  press('infopanel.button.swap');
  // The first answer is no. The press is repeated until the dialog has come up, and the wait after
  // it makes sure that the dialog has gone before the next question.
  await vi.waitFor(() => press('popup.no'));
  await vi.waitFor(() => expect(findButton('popup.no')).toBeUndefined());
  // The toggle for not being asked again is not awaited after the first question, only after a
  // later one; the loop presses swap until it is there.
  const isLast = await vi.waitUntil(() => {
    press('infopanel.button.swap'); // counts once the answer before has been dealt with
    return document.querySelector('.qv-confirmation-toggle-container-view button');
  });
  tap(isLast);
  press('popup.yes');
  // The club's original now stands first, where its copy was, and the second copy is untouched.
  await vi.waitFor(() => expect(getIds()).toEqual([players[0]!.id, copies[1]!.id]));
  expect(shown.list.getIndex()).toBe(0);
  expect(getChanges(open)).toHaveLength(1);
  expect(services.UserSettings.getSwapDuplicatesWarningSkip()).toBe(true);
  // Without this pause the next press could be taken for a repeat of the last tap.
  await untilNextTap();
  press('infopanel.button.swap');
  // No question comes this time, and the swap runs the other way: the list holds the two copies
  // again, after two changes in all.
  await vi.waitFor(() => expect(getIds()).toEqual(copies.map(({ id }) => id)));
  expect(getChanges(open)).toHaveLength(2);
});

test.each([
  ['a move', false, 'PUT', 'infopanel.label.storeInClub', 'notification.item.moveFailed'],
  ['a look at the club’s copy', true, 'GET', 'infopanel.button.swap', 'popup.error.activesquad.SwapPlayerFailed'],
])('%s that fails is told once, and the item stays', async (_, hasCopy, method, button, text) => {
  // With the question turned off, the press on swap leads straight to the request that is to fail.
  services.UserSettings.setSwapDuplicatesWarningSkip(true);
  const item = addCopy(players[0]!, PURCHASED, hasCopy);
  await show(item);
  // The fault matches by path and method. A move fails at its PUT, while a swap already fails at
  // the GET that looks up the club's copy.
  open.world.faults.add({ path: '/item', method, status: 403 });
  press(button);
  await vi.waitFor(() => expect(shown.toasts).not.toEqual([]));
  await new Promise((resolve) => setTimeout(resolve, 20)); // a second text would follow at once
  expect(shown.toasts).toEqual([[text, NEGATIVE]]);
  expect(getIds()).toEqual([item.id]);
});

test('quick sells after a question', async () => {
  // Every dialog is answered with yes and its title recorded, so the titles show how often the
  // user was asked: once, for two taps.
  const titles = answerDialogs(true);
  await show(players[0]!, players[1]!);
  const button = findButton('infopanel.label.quickSell')!;
  tap(button);
  tap(button);
  await vi.waitFor(() => expect(getIds()).toEqual([players[1]!.id]));
  expect([titles, getChanges(open).length]).toEqual([['infopanel.label.discard'], 1]);
  await expectTruth(open);
});

test.each([
  ['says that the squad would lose the player', true],
  ['says nothing of a squad that has another copy', false],
])('before a quick sale, %s', async (_, isMember) => {
  const { squads } = open.club;
  // This is the very item that stands in the active squad. A copy of it has the same definition
  // but another id, so selling the copy takes nobody out of the squad.
  const member = open.club.items.get(squads.find(squads.activeId).players[0]!.id)!;
  await show(isMember ? member : addCopy(member, PURCHASED, true));
  // The answer is no, since only the text of the question matters here; nothing is sold.
  answerDialogs(false);
  press('infopanel.label.quickSell');
  const { subject } = vi.mocked(utils.PopupManager.askInApp).mock.lastCall![1]!;
  expect(subject!.warning!.includes('infopanel.label.inActiveSquad')).toBe(isMember);
});

test('goes on from who was sold on a console, once an action has found it out', async () => {
  await show(players[0]!, players[1]!);
  // The player vanishes from the world behind the page's back. The page still lists him until the
  // press below sends a request.
  open.club.remove(players[0]!);
  press('infopanel.label.sendTradePile');
  await vi.waitFor(() => expect(getIds()).toEqual([players[1]!.id]));
  expect(shown.toasts).toEqual([['notification.item.changedElsewhere', NEUTRAL]]);
});

test('quick sells some of a stack, then all', async () => {
  await expectTruth(open);
  // Stacks come from a search of the club, not from a request by id, so this test builds its page
  // without show.
  const criteria = Object.assign(new QVSearchCriteriaDTO(), { type: SearchType.CONSUMABLES_DEVELOPMENT, count: 999 });
  const { response } = await resultOf(services.Club.search(criteria));
  const stack = response!.items.find(({ definitionId }) => definitionId === HEALING_ID)!;
  shown = await showDetails(open, [stack]);
  const sell = async (steps: number): Promise<void> => {
    // Pressing and checking are repeated together, because a press that comes too early opens no
    // popup.
    await vi.waitFor(() => {
      press('infopanel.label.quickSell'); // counts once the sale before has been dealt with
      expect(document.querySelector('.qv-quick-sell')).not.toBeNull();
    });
    for (let step = 0; step < steps; step += 1) press('spinner.increase');
    press('club.quicksell.title');
  };
  expect(stack.stackCount).toBe(6);
  // The spinner starts at 1, so one step up sells 2 of the 6 and leaves 4.
  await sell(1);
  await vi.waitFor(() => expect(stack.stackCount).toBe(4));
  expect(shown.list.length).toBe(1);
  // Five steps up from 1 would be 6, but only 4 are left. The count has to stop at the size of the
  // stack, and the item then leaves the list.
  await sell(5);
  await vi.waitFor(() => expect(shown.list.length).toBe(0));
  expect(open.club.inPile(CLUB).filter(({ definition }) => definition.id === HEALING_ID)).toEqual([]);
});

test('marks a favourite', async () => {
  await show(players[1]!);
  press('infopanel.label.favoritePlayer');
  // The button changes its label once the request has succeeded, so the new label marks the moment
  // to look at the world.
  await vi.waitFor(() => expect(getChoices()).toContain('infopanel.label.unfavoritePlayer'));
  expect(players[1]!.isFavorite).toBe(true);
});

test('has an item back that was sold', async () => {
  await show(players[0]!);
  // The clean-up after the test releases only the page that was shown last, so this first one is
  // released by hand.
  shown.stack.dealloc();
  const { response } = await resultOf(services.Item.getDiscardedItems(Date.now()));
  const [item] = response!.items as [QVItemEntity];
  shown = await showDetails(open, [...response!.items]);
  press('undoDiscard.button.recover');
  await vi.waitFor(() => expect(shown.list.values()).not.toContain(item));
  expect(shown.toasts).toEqual([['notification.undoDiscard.success', POSITIVE]]);
  // A recovered item comes back among the new items, not into the club it was sold from.
  expect(open.club.inPile(PURCHASED).map(({ id }) => id)).toEqual([item.id]);
});

test('has the stadium saved, too, when an item is taken out of it', async () => {
  await show(players[0]!);
  const item = shown.list.current()!;
  const slot = { emptiable: true, item } as QVMyStadiumSlotEntity;
  shown.screen.setStadiumViewModel({
    getCurrentSlot: () => slot,
    getSlotItemId: () => slot.item.id,
    // Stores the new item and reports success: an assigned object is always truthy. A false here
    // would end in the failure toast.
    assignItemToSlot: (next) => Boolean((slot.item = next)),
  });
  // The panel was drawn before the slot was known, so it is drawn again to offer the button that
  // empties the slot.
  shown.screen.refreshPanel();
  const queue = vi.spyOn(services.MessageQueue, 'enqueue');
  press('panel.button.emptyStadiumSlot');
  await vi.waitFor(() => expect(shown.toasts).toEqual([['notification.club.unassignSuccess', POSITIVE]]));
  expect(queue).toHaveBeenCalledWith(expect.objectContaining({ id: MessageType.STADIUM }));
});

test('puts a manager into the squad, by way of the club', async () => {
  const manager = open.club.inPile(CLUB).findLast(({ definition }) => definition.type === ItemType.MANAGER)!;
  // The manager is taken out of the club and a copy of him is put among the new items, so this
  // copy is the only one.
  const item = addCopy(manager, PURCHASED, false);
  await show(item, players[0]!);
  press('infopanel.button.sendtosquad');
  await vi.waitFor(() => expect(shown.toasts).toEqual([['notification.item.toActiveSquad', NEUTRAL]]));
  const { squads } = open.club;
  // The item ends in the club pile although it began among the new items: joining the squad
  // includes the move to the club.
  expect([item.pile, squads.find(squads.activeId).manager]).toMatchObject([CLUB, { id: item.id }]);
});

describe('an evolved player', () => {
  let graduate: Item;

  beforeEach(() => {
    // Picks a player with no evolution flag set whose latest history entry has brought stats.
    const isDone = ({ evolved }: Item) => evolved?.flags.length === 0 && evolved.history.at(-1)!.stats.length > 0;
    graduate = open.club.inPile(CLUB).find(isDone)!;
    // The player was tradeable before the evolutions, so taking them back makes the transfer list
    // possible.
    Object.assign(graduate.evolved!, { wasUntradeable: false });
  });

  test('goes to the transfer list without the evolutions, if the user wants that', async () => {
    await show(graduate, players[0]!);
    press('infopanel.label.sendTradePile');
    // Cancelling comes first, and must leave the player as he is without any change being sent.
    await vi.waitFor(() => press('common.dialog.cancel'));
    await vi.waitFor(() => expect(findButton('common.dialog.cancel')).toBeUndefined());
    expect(getChanges(open)).toEqual([]);
    // The press on confirm fails while no dialog is open, which makes the whole block run again
    // until both presses have worked.
    await vi.waitFor(() => {
      press('infopanel.label.sendTradePile'); // counts once the answer before has been dealt with
      press('common.dialog.confirm');
    });
    await vi.waitFor(() => expect(getIds()).toEqual([players[0]!.id]));
    expect([graduate.pile, graduate.evolved]).toEqual([TRANSFER, undefined]);
    expect(shown.toasts).toEqual([
      ['notification.evolutions.removeAllUpgrades', POSITIVE],
      ['notification.player.toTradePile', NEUTRAL],
    ]);
    // The move waits under a click shield, which has to be gone at the end or the page would stay
    // blocked.
    await vi.waitFor(() => expect(gClickShield.isShowing()).toBe(false));
  });

  test('is among the new items once the evolutions are gone, also when the market does not take the player', async () => {
    await show(graduate, players[0]!);
    // Only the move to the transfer list is refused; the evolutions are taken back by another
    // request, which goes through. The player therefore stays where that step has put him, and
    // leaves the list all the same.
    open.world.faults.add({ path: '/item', method: 'PUT', status: 409 });
    press('infopanel.label.sendTradePile');
    await vi.waitFor(() => press('common.dialog.confirm'));
    await vi.waitFor(() => expect(getIds()).toEqual([players[0]!.id]));
    expect([graduate.pile, graduate.evolved]).toEqual([PURCHASED, undefined]);
  });

  test('leaves the club when the last evolution is taken back', async () => {
    // With a single entry left in the history, taking back one evolution takes back the last.
    graduate.evolved!.history.length = 1;
    await show(graduate, players[0]!);
    press('academy.button.removeupgrades');
    await vi.waitFor(() => tap(document.querySelector('.qv-action-confirmation-popup-view .negative')!));
    await vi.waitFor(() => expect(getIds()).toEqual([players[0]!.id]));
    expect(shown.toasts).toEqual([['notification.evolutions.removeUpgradeFinal', POSITIVE]]);
    expect(graduate.pile).toBe(PURCHASED);
  });

  test('shows what can be done now when a console has begun the next evolution', async () => {
    await show(graduate);
    vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 61_000);
    // The flag is set in the world after the item was loaded, so the page still offers what was
    // possible before and learns of the change through its action.
    graduate.evolved!.flags = [AcademyStatEnum.ENROLLED_IN_ACADEMY];
    press('academy.button.removeupgrades');
    await vi.waitFor(() => tap(document.querySelector('.qv-action-confirmation-popup-view .negative')!));
    await vi.waitFor(() => expect(getChoices()).toContain('academy.button.cancelevolution'));
    expect(getChoices()).not.toContain('infopanel.label.quickSell');
  });
});
