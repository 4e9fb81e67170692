/*
 * Drives the role screens by tapping: openSlot shows the pitch and taps a slot, getCells finds the
 * cells of the menu that follows, and getChoices those of the picker that such a cell opens. Each
 * test starts from freshly loaded tactics in shown. Afterwards the stack is dealloced, which
 * openSlot has to have set, so a test that opens no slot would break the cleanup.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { loadTactics, showTactics, untilTold, type ShownTactics } from '../../../test/showTactics.ts';
import { TacticPlayerVariation } from '../../items/enums/itemEnums.ts';
import type { QVPlayerRoleVO } from '../../items/roles/QVPlayerRoleVO.ts';
import { TacticPlayerRole } from '../../items/roles/TacticPlayerRole.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVTacticsRoleSlotSelectViewController } from './QVTacticsRoleSlotSelectViewController.ts';

/**
 * Indexes of slots in the squad, not ids of roles.
 */
const [CENTER_BACK, STRIKER] = [2, 9];

let shown: ShownTactics;
let stack: QVNavigationController;

/**
 * The assertion hides a possible null, which the tests for absent elements count on.
 */
const find = (selector: string): HTMLElement => document.querySelector<HTMLElement>(selector)!;
/**
 * The first cell stands for the role and the second for its variation, and the tests pick them by
 * that order.
 */
const getCells = (): HTMLButtonElement[] =>
  Array.from(document.querySelectorAll('.qv-tactics-role-menu-view .role-cell'));
const getChoices = (): HTMLElement[] => Array.from(document.querySelectorAll('.tactics-select-view .role-cell'));
const getName = (cell: Element): string => cell.querySelector('.role-cell--name')!.textContent;
/**
 * Closing takes time, so this polls until the picker has left the document.
 */
const isClosed = (): Promise<void> => vi.waitFor(() => expect(find('.tactics-select-view')).toBeNull());

/**
 * Asks the view model anew on each call, so a value kept from before can be compared with the one
 * after a change.
 */
function getRole(index: number): QVPlayerRoleVO {
  const { viewModel, squad } = shown;
  return viewModel.getSelectedMentality()!.getRoleBySlotIndex(index, squad.getSlot(index).generalPosition);
}

async function openSlot(index: number): Promise<void> {
  stack = showTactics(new QVTacticsRoleSlotSelectViewController(), shown);
  // The pitch ignores taps while it is readonly, so the tap has to wait until that class is gone.
  await vi.waitFor(() => expect(find('.readonly')).toBeNull());
  tap(find(`.qv-tactics-squad-pitch-view [index="${index}"]`));
}

beforeEach(async () => {
  shown = await loadTactics();
});

afterEach(() => stack.dealloc());

test('a role that is chosen stands in the tactic and on the pitch, with its usual variation', async () => {
  await openSlot(STRIKER);
  const before = getRole(STRIKER).type;
  tap(getCells()[0]!);
  // The names shown here carry the id: "*tactics.roles.role12" gives 12.
  const ids = getChoices().map((cell) => Number(/\d+/.exec(getName(cell))));
  expect(ids).toEqual(ids.toSorted((a, b) => a - b));
  // The first role other than the current one: with the ids 3, 5 and 8 and a current role of 3,
  // wanted is 1. Choosing the current role would prove nothing.
  const wanted = ids.findIndex((id) => id !== before);
  tap(getChoices()[wanted]!);
  await isClosed();
  await vi.waitFor(() => expect(getRole(STRIKER).type).toBe(ids[wanted]));
  expect(getName(getCells()[0]!)).toBe(`*tactics.roles.role${ids[wanted]}`);
  expect(getName(getCells()[1]!)).toBe(`*tactics.roles.variation${getRole(STRIKER).variation}`);
  // The label on the pitch has to follow as well, so the test goes back to it.
  stack.popViewController();
  await vi.waitFor(() =>
    expect(find(`[index="${STRIKER}"] .role-label`).textContent).toBe(`*tactics.roles.role${ids[wanted]}`),
  );
});

test('a second choice in the same slot reaches the tactic too', async () => {
  await openSlot(CENTER_BACK);
  // Each later step differs from the one before, and the last returns to the first choice, so a
  // picker that works only once would fail.
  for (const place of [1, 0, 1]) {
    tap(getCells()[1]!);
    const name = getName(getChoices()[place]!);
    tap(getChoices()[place]!);
    await isClosed();
    await vi.waitFor(() => expect(`*tactics.roles.variation${getRole(CENTER_BACK).variation}`).toBe(name));
  }
});

test('who closes the list without a choice changes nothing', async () => {
  await openSlot(STRIKER);
  // Taken before the list opens, to be compared once it has closed.
  const before = getRole(STRIKER).value();
  tap(getCells()[0]!);
  tap(find('.tactics-select-view .exit-btn'));
  await isClosed();
  await untilTold();
  expect([getRole(STRIKER).value(), shown.squad.hasModifiedTactics()]).toEqual([before, false]);
});

test('a role with one variation offers no other', async () => {
  await openSlot(7);
  // Set straight on the view model, so this also checks that the open menu follows a change made
  // elsewhere.
  shown.viewModel.setSelectedRoleVariation(TacticPlayerRole.CENTRE_HALF, TacticPlayerVariation.INVALID);
  await vi.waitFor(() => expect(getCells()[1]!.disabled).toBe(true));
  tap(getCells()[1]!);
  expect(find('.tactics-select-view')).toBeNull();
});

test.each(['empty', 'out of position', 'in position'])('shows a slot: %s', async (state) => {
  const { squad } = shown;
  // The squad is changed before the screen opens, so the slot is drawn in this state from the
  // start.
  if (state === 'empty') squad.removeItemFromSlot(STRIKER);
  if (state === 'out of position') squad.swapPlayersByIndex(STRIKER, CENTER_BACK);
  await openSlot(STRIKER);
  const isOut = state === 'out of position';
  const { item, generalPosition } = squad.getSlot(STRIKER);
  // offsetParent is null inside a subtree with display none, so this also notices a hidden
  // ancestor, which a look at the element's own class would miss.
  const isShown = (selector: string): boolean => find(selector).offsetParent !== null;
  expect(isShown('.qv-warning-card-view')).toBe(isOut);
  expect(isShown('.qv-tactics-role-menu-view .icon-oop')).toBe(isOut);
  expect(isShown('.flag')).toBe(state !== 'empty');
  // A player out of position is listed with his preferred position first, one in position with
  // that of the slot.
  const first = isOut ? item.preferredPosition : generalPosition;
  const positions = find('.qv-tactics-role-menu-view--positions');
  const expected = state === 'empty' ? '---' : `*extendedPlayerInfo.positions.position${first}`;
  // Falls back to the container's own text when it has no child elements.
  expect((positions.firstElementChild ?? positions).textContent).toBe(expected);
  expect(find('.current-position') !== null).toBe(state === 'in position');
});
