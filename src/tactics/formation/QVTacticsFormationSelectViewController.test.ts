/*
 * Works the screens for formation and positions with DOM events and a simulated finger, then
 * checks the tactic, the squad and the page. The helpers query the document at each call, so they
 * see what is on screen at that moment. Tests load the tactics anew and put their navigation stack
 * into `stack`, which is deallocated afterwards. Much happens with a delay, so the tests wait for
 * a visible result before they go on.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Finger, tap } from '../../../test/Finger.ts';
import { loadTactics, showTactics, untilTold, type ShownTactics } from '../../../test/showTactics.ts';
import type { QVSquadTacticsEntity } from '../../squads/data/tactics/QVSquadTacticsEntity.ts';
import { TacticsProfileSlot } from '../../squads/data/tactics/tacticEnums.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVTacticsProfileMenuViewController } from '../menu/QVTacticsProfileMenuViewController.ts';
import { QVTacticsFormationSelectViewController } from './QVTacticsFormationSelectViewController.ts';
import type { QVTacticsPositionAdjustmentView } from './QVTacticsPositionAdjustmentView.ts';
import { QVTacticsPositionAdjustmentViewController } from './QVTacticsPositionAdjustmentViewController.ts';

/**
 * The places of the eleven starters when nobody has been swapped: index 3 holds 3, and so on.
 */
const IN_ORDER = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10];

let shown: ShownTactics;
let stack: QVNavigationController;
let profile: QVSquadTacticsEntity;

const getPicker = (): HTMLSelectElement => document.querySelector('.qv-tactics-formation-select-view select')!;
const getPicture = (): string | null =>
  document.querySelector('.qv-tactics-formation-select-view img')!.getAttribute('src');
const getQuestion = (): Element | null => document.querySelector('.qv-action-confirmation-popup-view');

function choose(index: number): void {
  // Setting the index from a script fires no event, so the change is dispatched by hand.
  getPicker().selectedIndex = index;
  getPicker().dispatchEvent(new Event('change'));
}

/**
 * `primary` agrees and `text` declines. With `isLast` the switch in the popup is tapped first, so
 * that an agreement is stored for good. Returning only once the popup has gone keeps the next
 * question from being mistaken for this one.
 */
async function answer(button: 'primary' | 'text', isLast = false): Promise<void> {
  await vi.waitFor(() => expect(getQuestion()).not.toBeNull());
  if (isLast) tap(getQuestion()!.querySelector('.qv-toggle-cell-view, [role="switch"], [role="checkbox"]')!);
  tap(getQuestion()!.querySelector(`.btn-standard.${button}`)!);
  await vi.waitFor(() => expect(getQuestion()).toBeNull());
}

const getCard = (index: number): Element =>
  document.querySelector(`.qv-tactics-position-adjustment-view [index="${index}"] > .item`)!;

async function drop(from: number, to: number): Promise<void> {
  // Both places are measured before the press, while the cards still lie where they belong.
  const [start, end] = [getCard(from).getBoundingClientRect(), getCard(to).getBoundingClientRect()];
  const finger = new Finger(getCard(from));
  finger.press();
  finger.moveBy(0, 10);
  // The two moves add up to the way between the cards. For a target 60 to the right and 40 down,
  // they are (0, 10) and (60, 30).
  finger.moveBy(end.left - start.left, end.top - start.top - 10);
  await new Promise((resolve) => requestAnimationFrame(resolve));
  finger.lift();
}

beforeEach(async () => {
  shown = await loadTactics();
  profile = shown.viewModel.getSelectedMentality()!;
});

// A test that doesn't set `stack` would have the former test's stack deallocated again.
afterEach(() => stack.dealloc());

test('another formation costs the order, so the user is asked first, and again on the next visit', async () => {
  shown.viewModel.setSelectedMentalityById(TacticsProfileSlot.TACTICS_SLOT_2); // the active one's players would move
  profile = shown.viewModel.getSelectedMentality()!;
  // The swap makes the order differ from `IN_ORDER`, so that its loss can be seen later.
  profile.swapPositionsByIndex(3, 4);
  const [before, order] = [profile.getFormation(), profile.getPositions()];
  stack = showTactics(new QVTacticsFormationSelectViewController(), shown);
  const [picture, index] = [getPicture(), getPicker().selectedIndex];
  choose(index + 1);
  expect(getPicture()).not.toBe(picture);
  await answer('text');
  expect([profile.getFormation(), profile.getPositions()]).toEqual([before, order]);
  // Both had already moved with the choice, so declining has to bring them back as well as leave
  // the tactic alone.
  expect([getPicture(), getPicker().selectedIndex]).toEqual([picture, index]);

  choose(index + 1);
  await answer('primary');
  expect(profile.getFormation()).not.toBe(before);
  expect(profile.getPositions()).toEqual(IN_ORDER);
  // No answer is given this time: one agreement holds for the rest of the visit.
  choose(index);
  await vi.waitFor(() => expect(profile.getFormation()).toBe(before));

  tap(document.querySelector('.qv-tactics-formation-select-view .more')!);
  await vi.waitFor(() => expect(document.querySelector('.qv-tactics-position-adjustment-view')).not.toBeNull());
  stack.popViewController();
  // Returning from the positions counts as a new visit, so the question comes again despite the
  // earlier agreement.
  choose(index + 1);
  await answer('text');
});

test('who wants no more questions gets none', async () => {
  stack = showTactics(new QVTacticsFormationSelectViewController(), shown);
  choose(0);
  await answer('primary', true);
  // A second screen shows that the answer outlasts the one on which it was given.
  stack.dealloc();
  stack = showTactics(new QVTacticsFormationSelectViewController(), shown);
  const before = profile.getFormation();
  choose(3);
  await vi.waitFor(() => expect(profile.getFormation()).not.toBe(before));
  // Asked only after the formation has changed, since before that a question might merely not have
  // opened yet.
  expect(getQuestion()).toBeNull();
});

test('players change places, but the goalkeeper stays', async () => {
  const screen = new QVTacticsPositionAdjustmentViewController();
  stack = showTactics(screen, shown);
  const view = screen.getView() as QVTacticsPositionAdjustmentView;
  await vi.waitFor(() => expect(view.isInteractionEnabled()).toBe(true));
  const carry = async (from: number, to: number): Promise<void> => {
    await drop(from, to);
    view.settle();
    await untilTold();
  };
  const getStarters = (): unknown[] => shown.squad.getFieldPlayers().map(({ item }) => item.id);
  const before = getStarters();
  // Index 0 is the goalkeeper's place. Neither a drop on it nor carrying its card away may change
  // the line-up or mark the tactic as modified.
  await carry(9, 0);
  await carry(0, 9);
  expect([getStarters(), profile.isModified()]).toEqual([before, false]);
  const getPosition = () => getCard(9).querySelector('.position')!.textContent;
  const position = getPosition();
  // If both places showed the same position, the later check that place 9 keeps its own would
  // prove nothing.
  expect(getCard(10).querySelector('.position')!.textContent).not.toBe(position);
  await carry(9, 10);
  // `with` copies the array, so `before` stays as it was. With A at 9 and B at 10, B is expected
  // at 9 and A at 10, and the other nine unchanged.
  await vi.waitFor(() => expect(getStarters()).toEqual(before.with(9, before[10]).with(10, before[9])));
  await vi.waitFor(() => expect(getPosition()).toBe(position));
  expect(profile.isModified()).toBe(true);
});

test('who leaves by the tab bar right after a swap has it saved', async () => {
  // The menu is the root of the stack, so popping to the root later removes the positions screen.
  stack = showTactics(new QVTacticsProfileMenuViewController(), shown);
  const screen = new QVTacticsPositionAdjustmentViewController();
  screen.initWithTacticsViewModel(shown.viewModel);
  stack.pushViewController(screen);
  await vi.waitFor(() => expect(screen.getView().isInteractionEnabled()).toBe(true));
  // Read from the game's own club and not from the loaded squad, so a new order shows up here only
  // when it has been saved. The slice takes the indices 9 and 10.
  const getForwards = () => shown.game.club.squads.find(shown.squad.getId()).players.slice(9, 11);
  const before = getForwards();
  await drop(9, 10);
  // Unlike the test before, this one leaves without settling the view or waiting, so the swap must
  // not get lost on the way out.
  stack.popToRootViewController();
  await vi.waitFor(() => expect(getForwards()).toEqual(before.toReversed()));
});
