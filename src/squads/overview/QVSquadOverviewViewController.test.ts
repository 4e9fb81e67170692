/*
 * Drives the squad screen with a simulated finger against a sandbox back end, and compares what
 * the page shows with what the back end holds. Each test gets a newly opened club and screen;
 * carry() leaves a card in the hand, while drop() also lets it go and settles it. The screen works
 * on the client's record, and the back end's copy follows once a save has arrived, which is why
 * many checks wait.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { squadChemistry, squadRating } from '../../../sandbox/world/state/chemistry.ts';
import type { Squad } from '../../../sandbox/world/state/SquadBook.ts';
import { Finger, tap } from '../../../test/Finger.ts';
import { getChanges, openClub, type OpenClub } from '../../../test/openClub.ts';
import { openScreen } from '../../../test/openScreen.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services, utils } from '../../registries.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import { QVSquadOverviewViewController } from './QVSquadOverviewViewController.ts';

const ACTIVE = 'active';
/**
 * These are slot indices, as in the index attribute and in the back end's list of players.
 * Positions in getNames() differ from the bench on, because the manager's name stands in between:
 * the first substitute has index 11 but position 12.
 */
const [GOALKEEPER, STRIKER, FIRST_SUB, SECOND_SUB] = [0, 9, 11, 12];

let game: OpenClub;
let stack: QVNavigationController;
let screen: QVSquadOverviewViewController;
/** What the back end knows. */
let kept: Squad;
let squad: QVSquadEntity;

const getSlot = (index: number): HTMLElement =>
  document.querySelector<HTMLElement>(`.qv-squad-slot-view[index="${index}"]`)!;
const getCard = (index: number): HTMLElement => getSlot(index).querySelector<HTMLElement>('.item')!;
/**
 * In the order of the page, which is pitch, manager, then docks. The list is empty once the screen
 * has gone.
 */
const getNames = (): (string | null)[] =>
  Array.from(document.querySelectorAll('.qv-squad-slot-view .name'), ({ textContent }) => textContent);
const nextFrame = (): Promise<number> => new Promise((resolve) => requestAnimationFrame(resolve));

/** Has a finger take the card of one slot to another, and hold it there. */
async function carry(from: number, to: number): Promise<Finger> {
  // Both places are read before the press, since the card leaves its slot as soon as it is
  // dragged.
  const [start, end] = [getCard(from).getBoundingClientRect(), getSlot(to).getBoundingClientRect()];
  const finger = new Finger(getCard(from));
  finger.press();
  // A step of 10 pixels towards the target comes first, then the whole distance, so the finger
  // ends 10 pixels further on. From a top of 600 to one of 100 it moves by -10 and then by -500.
  finger.moveBy(0, Math.sign(end.top - start.top) * 10);
  finger.moveBy(end.left - start.left, end.top - start.top);
  await nextFrame();
  return finger;
}

/** Carries the card and lets it go; the cards need no time to arrive. */
async function drop(from: number, to: number): Promise<void> {
  (await carry(from, to)).lift();
  screen.getView().settle();
}

beforeEach(async () => {
  game = await openClub();
  document.body.className = 'phone';
  const { data } = await resultOf(services.Squad.requestSquadByType(ACTIVE));
  screen = new QVSquadOverviewViewController();
  squad = data!.squad!;
  screen.initWithSquad(squad);
  stack = openScreen(screen);
  // Looked up by the id of the client's record, so that both variables stand for the same squad,
  // one on either side of the connection.
  kept = game.club.squads.find(squad.getId());
  // Opening the screen has sent requests of its own. Emptying the list in place keeps the array
  // that the sandbox goes on writing to.
  game.sent.length = 0;
});

afterEach(async () => {
  // A save that is still under way would otherwise reach into the next test, so the screen is
  // taken down after the record has nothing left to save.
  await vi.waitFor(() => expect(squad.isModified()).toBe(false));
  stack.dealloc();
});

describe('a player who is dropped on another', () => {
  test('changes places with them after a while, and the squad is saved once', async () => {
    const [names, ids] = [getNames(), kept.players.map(({ id }) => id)];
    const finger = await carry(FIRST_SUB, GOALKEEPER);
    finger.lift();
    // Lifting the finger alone sends nothing: the swap counts when the card has arrived, and this
    // test doesn't hurry it with settle().
    expect(game.sent).toEqual([]);
    await vi.waitFor(() => expect(getChanges(game)).toHaveLength(1));
    await vi.waitFor(() => expect(kept.players[GOALKEEPER]!.id).toBe(ids[FIRST_SUB]));
    expect(kept.players[FIRST_SUB]!.id).toBe(ids[GOALKEEPER]);
    expect(getNames()[GOALKEEPER]).toBe(names[FIRST_SUB + 1]); // the manager stands between pitch and bench
    expect(getSlot(GOALKEEPER).lastElementChild!.className).toContain('foot'); // no card covers its chemistry
  });

  test('changes rating and chemistry before the back end knows of it', async () => {
    // Read afresh at each call, so compute() gives the values for whatever the back end holds at
    // that moment.
    const members = (): Parameters<typeof squadRating>[0] =>
      kept.players.map((member) => game.club.squads.definitionOf(member));
    const read = (): number[] =>
      Array.from(document.querySelectorAll('.qv-squad-summary-info > :first-child'), ({ textContent }) =>
        Number(/\d+/.exec(textContent)),
      );
    const compute = (): number[] => {
      const chemistry = squadChemistry(kept.formation, members(), game.club.squads.definitionOf(kept.manager));
      return [squadRating(members()), chemistry];
    };
    const before = compute();
    expect(read()).toEqual(before);
    // The delay holds the save back for 100 milliseconds. Within that time the page must already
    // show new numbers, so the wait below looks once per millisecond, and compute() must still
    // give the old ones.
    game.world.faults.add({ path: '/squad', method: 'PUT', delay: 100 });
    await drop(SECOND_SUB, GOALKEEPER);
    await vi.waitFor(() => expect(read()).not.toEqual(before), { interval: 1 });
    const shown = read();
    expect(compute()).toEqual(before);
    await vi.waitFor(() => expect(shown).toEqual(compute()));
  });

  test('stays unsaved as long as there is no connection, and no longer', async () => {
    const { id } = kept.players[STRIKER]!;
    game.world.faults.offline = true;
    await drop(STRIKER, SECOND_SUB);
    await vi.waitFor(() => expect(getChanges(game)).toHaveLength(1));
    // The screen goes while the change is still unsaved, so the later save can't depend on it
    // being there.
    stack.popViewController();
    game.world.faults.offline = false;
    await vi.waitFor(() => {
      // Sent again at each attempt of the wait, until the change has reached the back end.
      window.dispatchEvent(new Event('online'));
      expect(kept.players[SECOND_SUB]!.id).toBe(id);
    });
  });

  test('goes back if one player would have to keep the goal', async () => {
    const names = getNames();
    // A plain function, not an arrow, because the mock needs the item as its this. Just the first
    // substitute is given the trait that bars a player from the goal.
    vi.spyOn(QVItemEntity.prototype, 'isOrvik').mockImplementation(function (this: QVItemEntity) {
      return this.id === kept.players[FIRST_SUB]!.id;
    });
    const ask = vi.spyOn(utils.PopupManager, 'showConfirmation').mockReturnValue(undefined as never);
    await drop(FIRST_SUB, GOALKEEPER);
    expect(ask).toHaveBeenCalledWith(utils.PopupManager.Confirmations.PLAYER_NOT_ELIGIBLE);
    expect([getNames(), game.sent]).toEqual([names, []]);
  });
});

describe('everything stays in its place', () => {
  test.each<[string, (finger: Finger) => unknown]>([
    [
      'a drag ends off the pitch',
      (finger) => {
        finger.moveBy(0, -2000);
        finger.lift();
      },
    ],
    [
      'a popup comes up during a drag',
      (finger) => {
        gPopupClickShield.init();
        document.querySelector<HTMLElement>('.chemistry button')!.click();
        finger.lift();
      },
    ],
    ['the system takes the finger away', (finger) => finger.cancel()],
    ['the app goes to the background', () => screen.onPause()],
    ['the user leaves the screen', () => stack.popViewController()],
  ])('when %s', async (_, end) => {
    const [names, places] = [getNames(), kept.players];
    const finger = await carry(STRIKER, GOALKEEPER);
    // A row may answer a promise, so its way of ending the drag is awaited before the cards are
    // settled and looked at.
    await end(finger);
    screen.getView().settle();
    // After the user has left the screen no names remain on the page, so that row expects an empty
    // list.
    expect(getNames()).toEqual(stack.getCurrentController() === screen ? names : []);
    expect([game.sent, kept.players]).toEqual([[], places]);
    const cards = Array.from(document.querySelectorAll('.qv-squad-slot-view > .item'));
    // A card is at home when its top is less than a pixel from that of its slot, which leaves room
    // for fractions in the layout.
    const isAtHome = (card: Element): boolean =>
      Math.abs(card.getBoundingClientRect().top - card.parentElement!.getBoundingClientRect().top) < 1;
    expect(cards.filter((card) => !isAtHome(card))).toEqual([]);
  });
});

test('what was changed elsewhere shows while a card is held, and the card can still be dropped', async () => {
  const [{ id }, names] = [kept.players[STRIKER]!, getNames()];
  // This changes the back end's copy alone. The client's record learns of it through the request
  // below, and since it is the record already on screen, the slots are updated one by one and the
  // drag lives on.
  [kept.players[1], kept.players[2]] = [kept.players[2]!, kept.players[1]!];
  squad.setCacheTimestamp(0);
  const finger = await carry(STRIKER, GOALKEEPER);
  await screen.setSquadById(squad.getId());
  expect(getNames().slice(1, 3)).toEqual([names[2], names[1]]);
  finger.lift();
  await vi.waitFor(() => expect(kept.players[GOALKEEPER]!.id).toBe(id));
});

test('only a tap opens the details of a player', async () => {
  const delegate = { selectSlotIndexForSquad: vi.fn<() => void>() };
  screen.setSquadOverviewDelegate(delegate);
  // Taps are ignored until the players have taken up the formation, so the tap below would
  // otherwise be lost.
  await vi.waitFor(() => expect(screen.getView().isInteractionEnabled()).toBe(true));
  await drop(STRIKER, GOALKEEPER);
  expect(delegate.selectSlotIndexForSquad).not.toHaveBeenCalled();
  tap(getCard(STRIKER));
  expect(delegate.selectSlotIndexForSquad).toHaveBeenCalledExactlyOnceWith(screen, expect.anything(), STRIKER);
});

test('a card that is held over a tab opens its dock, where there may be a free place', async () => {
  await vi.waitFor(() => expect(screen.getView().getLeftDock().isVisible).toBe(true));
  const { id } = kept.players[STRIKER]!;
  const reserves = screen.getView().getRightTab().getBoundingClientRect();
  const finger = await carry(STRIKER, GOALKEEPER);
  const { left, top, width, height } = getSlot(GOALKEEPER).getBoundingClientRect();
  const [x, y] = [left + width / 2, top + height / 2];
  finger.moveBy(reserves.left + 10 - x, reserves.top + 10 - y);
  // The left dock is open, so the right one opens after the card has been held over its tab for
  // the hold time of the shelf, not at first touch.
  await vi.waitFor(() => expect(screen.getView().getRightDock()?.isVisible).toBe(true));
  // Slot 18 is measured now and not earlier, because its place on the page depends on the dock
  // being open.
  const free = getSlot(18).getBoundingClientRect();
  finger.moveBy(free.left - reserves.left, free.top - reserves.top);
  finger.lift();
  await vi.waitFor(() => expect(kept.players[18]!.id).toBe(id));
  // The empty place moves the other way, so the striker's slot ends up with the id 0.
  expect(kept.players[STRIKER]!.id).toBe(0);
});

test('the open dock makes room while the window is low', async () => {
  const dock = screen.getView().getLeftDock();
  await vi.waitFor(() => expect(dock.isVisible).toBe(true));
  for (const [height, isOpen] of [
    [390, false],
    [844, true],
  ] as const) {
    // The window itself keeps its size; the shelf reads innerHeight when it hears of a resize. The
    // test needs LOW_HEIGHT to be at least 390 and below 844.
    vi.spyOn(window, 'innerHeight', 'get').mockReturnValue(height);
    window.dispatchEvent(new Event('resize'));
    await vi.waitFor(() => expect(dock.isVisible).toBe(isOpen));
  }
});

test('a card passes the tab of another dock on its way to the open one', async () => {
  await vi.waitFor(() => expect(screen.getView().getLeftDock().isVisible).toBe(true));
  const { id } = kept.players[STRIKER]!;
  const [goal, reserves, place] = [getSlot(GOALKEEPER), screen.getView().getRightTab(), getSlot(SECOND_SUB)].map(
    (part) => part.getBoundingClientRect(),
  );
  const finger = await carry(STRIKER, GOALKEEPER);
  finger.moveBy(reserves!.left + 10 - goal!.left - goal!.width / 2, reserves!.top + 10 - goal!.top - goal!.height / 2);
  // One frame over the tab is far shorter than the hold time, so the left dock stays open and the
  // place measured before the drag is still right.
  await nextFrame();
  finger.moveBy(place!.left - reserves!.left, place!.top - reserves!.top);
  await nextFrame();
  finger.lift();
  await vi.waitFor(() => expect(kept.players[SECOND_SUB]!.id).toBe(id));
});
