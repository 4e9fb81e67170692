/*
 * Drives the list of tactic slots through the page as a user would, with taps and typed text, and
 * checks the rows, the messages, the view model and what the test club has stored. Each test
 * starts with five slots, of which the first two are filled and the first is active. The helpers
 * open a popup from a row and fill it in; they don't wait for the outcome, so the tests wait for a
 * message or for the rows to change. Failures are brought about by replacing fetch or by adding a
 * fault to the test world.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../../test/Finger.ts';
import type { OpenClub } from '../../../../test/openClub.ts';
import { hearToasts, untilIdle } from '../../../../test/openScreen.ts';
import { loadTactics, showTactics } from '../../../../test/showTactics.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { PlayerPosition, TacticPlayerVariation } from '../../../items/enums/itemEnums.ts';
import { QVPlayerRoleVO } from '../../../items/roles/QVPlayerRoleVO.ts';
import { TacticPlayerRole } from '../../../items/roles/TacticPlayerRole.ts';
import { services } from '../../../registries.ts';
import type { QVSquadTacticsEntity } from '../../../squads/data/tactics/QVSquadTacticsEntity.ts';
import { TacticState } from '../../../squads/data/tactics/tacticEnums.ts';
import type { QVNavigationController } from '../../../ui/navigation/QVNavigationController.ts';
import type { QVSquadTacticsViewModel } from '../../QVSquadTacticsViewModel.ts';
import { QVTacticsManageSettingsViewController } from './QVTacticsManageSettingsViewController.ts';

let game: OpenClub;
let stack: QVNavigationController;
let viewModel: QVSquadTacticsViewModel;
let toasts: string[];

beforeEach(async () => {
  const shown = await loadTactics();
  ({ game, viewModel } = shown);
  toasts = hearToasts();
  // All five slots get a name, 'Plan 1' to 'Plan 5', but only indexes 0 and 1 are customized. The
  // others therefore show '---' in the list in spite of their names.
  for (const [index, tactic] of viewModel.getMentalities().entries()) {
    tactic.setCustomName(`Plan ${index + 1}`);
    tactic.setState(index === 0 ? TacticState.ACTIVE : TacticState.INACTIVE);
    tactic.setCustomized(index < 2);
    tactic.setModified(index < 2);
  }
  // Saved before the screen opens, so the tests start from tactics that the back end has too.
  await resultOf(viewModel.saveModifiedMentalities());
  stack = showTactics(new QVTacticsManageSettingsViewController(), shown);
});

afterEach(async () => {
  // Requests may still be under way when a test ends, so things are taken down only after they
  // have settled.
  await untilIdle();
  stack.dealloc();
  viewModel.dealloc();
});

/**
 * The result can be null in spite of its type. Some tests rely on that to check that a popup is
 * gone.
 */
const find = <E extends HTMLElement>(selector: string): E => document.querySelector<E>(selector)!;
/**
 * Queried anew on each call, because a render replaces all the rows and an element kept from
 * before would be out of the page.
 */
const getRows = (): HTMLElement[] =>
  Array.from(document.querySelectorAll<HTMLElement>('.qv-tactics-manage-settings-row-view'));
const readNames = (): (string | null)[] => getRows().map((row) => row.querySelector('h3')!.textContent);
const getTactic = (index: number): QVSquadTacticsEntity => viewModel.getSlotByIndex(index)!;
/**
 * Every request gets a 400 from here on. The tests call this only after the popup is open, so that
 * just the change itself is refused.
 */
const refuseAll = (): void => void vi.stubGlobal('fetch', async () => new Response('{}', { status: 400 }));

async function choose(row: number, option: string): Promise<void> {
  tap(getRows()[row]!.querySelector('.ellipsis-btn')!);
  tap(find(`.qv-tactics-edit-slot-popup-view .${option}`));
  // Gives the popup that follows a frame to appear.
  await new Promise(requestAnimationFrame);
}

async function enterName(name: string): Promise<void> {
  // The popup for the name may come later than the frame that choose waits for, so this waits
  // until its field exists.
  await vi.waitFor(() => expect(find('.qv-rename-popup-view input')).not.toBeNull());
  find<HTMLInputElement>('.qv-rename-popup-view input').value = name;
  // Setting the value from a script fires no event, so the input event is sent by hand. Without it
  // the view wouldn't hear of the text.
  find('.qv-rename-popup-view input').dispatchEvent(new Event('input', { bubbles: true }));
  tap(find('.qv-rename-popup-view .primary'));
}

async function enterCode(code: string): Promise<void> {
  const input = find<HTMLInputElement>('.code-popup-view input');
  input.value = code;
  input.dispatchEvent(new Event('input', { bubbles: true }));
  tap(find('.code-popup-view .primary'));
}

test('creates tactics in an empty slot, and the list shows them', async () => {
  // The starting point: two named rows and three blank ones.
  await vi.waitFor(() => expect(readNames()).toEqual(['Plan 1', 'Plan 2', '---', '---', '---']));
  expect(getRows().map((row) => row.classList.contains('active'))).toEqual([true, false, false, false, false]);
  tap(getRows()[3]!.querySelector('.qv-tactics-manage-settings-row-view--overlay')!);
  await enterName('Late push');
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.tactics.createSlot']));
  // The new tactic lands in the row that was tapped, index 3, and not in the first empty one,
  // which is index 2.
  await vi.waitFor(() => expect(readNames()).toEqual(['Plan 1', 'Plan 2', '---', 'Late push', '---']));
  expect(getTactic(3).getState()).toBe(TacticState.INACTIVE);
  expect(
    game.club.squads.find(services.Squad.getActiveSquadId()).tactics.map(({ tacticName }) => tacticName),
  ).toContain('Late push');
});

test('copies into the first empty slot, and leaves nothing there when that fails', async () => {
  // After a failed copy the target must be neither customized nor marked as modified, or a later
  // save could send a half-made copy.
  const isCalm = (): boolean => !getTactic(2).isCustomized() && !getTactic(2).isModified();
  const realFetch = globalThis.fetch;
  await choose(1, 'duplicate');
  refuseAll();
  await enterName('Copy');
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.tactics.copyFailed']));
  expect(isCalm()).toBe(true);
  await vi.waitFor(() => expect(readNames()[2]).toBe('---'));
  // The same copy is tried again with a working fetch, which shows that the failure left the slot
  // fit for use.
  vi.stubGlobal('fetch', realFetch);
  await choose(1, 'duplicate');
  await enterName('Copy');
  await vi.waitFor(() => expect(toasts).toContain('*notification.tactics.copySlot'));
  await vi.waitFor(() => expect(readNames()).toEqual(['Plan 1', 'Plan 2', 'Copy', '---', '---']));
});

test('renames, and goes back to the former name when that fails', async () => {
  await choose(0, 'rename');
  await enterName('Quick start');
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.tactics.renameSlot']));
  await choose(0, 'rename');
  refuseAll();
  await enterName('Slow start');
  await vi.waitFor(() => expect(toasts).toContain('*notification.tactics.renameSlotFailed'));
  // The former name is the one from the first, successful renaming, not 'Plan 1' from the setup.
  await vi.waitFor(() => expect(readNames()[0]).toBe('Quick start'));
});

test('keeps what the app goes on sending, and says so', async () => {
  // A 503 is treated unlike the 400 of refuseAll: the change stays in the list and is sent again
  // later, where a refused one is taken back.
  const fault = { path: '/tactics', method: 'POST', status: 503 };
  game.world.faults.add(fault);
  await choose(0, 'rename');
  await enterName('Slow start');
  await vi.waitFor(() => expect(toasts).toEqual(['*popup.error.activesquad.SaveFailed']));
  await choose(1, 'duplicate');
  await enterName('Copy');
  await vi.waitFor(() => expect(readNames()).toEqual(['Slow start', 'Plan 2', 'Copy', '---', '---']));
  // With the fault gone, saveAll must deliver both the new name and the copy that were made in the
  // meantime.
  game.world.faults.clear();
  await services.Squad.saveAll();
  const saved = game.club.squads.find(services.Squad.getActiveSquadId()).tactics;
  // Sorted, because the test is about which tactics were stored and not about their order.
  expect(saved.map(({ tacticName }) => tacticName).toSorted()).toEqual(['Copy', 'Plan 2', 'Slow start']);
});

test('deletes tactics, also the active ones, but never the last ones', async () => {
  // A third tactic is needed, since two are to be deleted and one has to remain.
  await choose(1, 'duplicate');
  await enterName('Copy');
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.tactics.copySlot']));
  await choose(2, 'delete');
  tap(find('.qv-action-confirmation-popup-view .negative'));
  await vi.waitFor(() => expect(readNames()[2]).toBe('---'));
  // Emptied so that the next check sees only the message for deleting the active tactic.
  toasts.length = 0;
  await choose(0, 'delete');
  tap(find('.qv-action-confirmation-popup-view .negative'));
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.tactics.deleteSlot']));
  await vi.waitFor(() => expect(readNames()).toEqual(['---', 'Plan 2', '---', '---', '---']));
  // With slot 0 gone, the only tactic left, at index 1, has become the active one.
  expect(viewModel.getActiveMentality()).toBe(getTactic(1));
  await choose(1, 'delete');
  expect(toasts).toContain('*notification.tactics.error.deleteLastSlot');
  // The last tactic is refused before any question is asked, so no popup may be open.
  expect(find('.qv-action-confirmation-popup-view')).toBeNull();
});

test('tactics that could not be deleted are still there', async () => {
  await choose(1, 'delete');
  // Called with the question already open, so the answer leads to a refused request.
  refuseAll();
  tap(find('.qv-action-confirmation-popup-view .negative'));
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.tactics.deleteSlotFailed']));
  await vi.waitFor(() => expect(readNames()[1]).toBe('Plan 2'));
});

test('takes over tactics by their code, once the user has seen what it holds', async () => {
  // A height of 83 serves as the mark by which the tactic of slot 0 can be recognized later, in
  // the popup and in slot 1.
  getTactic(0).setDefensiveLineHeight(83);
  await choose(0, 'export-code');
  const code = find<HTMLInputElement>('.code-popup-view input').value;
  tap(find('.code-popup-view .text'));
  await vi.waitFor(() => expect(find('.code-popup-view')).toBeNull());
  await choose(1, 'import-code');
  // The same button is used for both steps, so it is looked up once and tapped again at the end.
  const button = find<HTMLButtonElement>('.code-popup-view .primary');
  expect([code.length, button.disabled]).toEqual([12, true]);
  // This text has 12 characters like a real code, so it enables the button and fails only when
  // decoded.
  await enterCode('not a code !');
  expect([toasts, find<HTMLInputElement>('.code-popup-view input').value]).toEqual([
    ['*notification.tactics.shareCodeInvalid'],
    'not a code !', // to be corrected
  ]);
  await enterCode(` Freigabecode: ${code}`); // a word as long as a code
  // The line height is the last row that the view adds, so its value is in the last dd.
  expect(Array.from(document.querySelectorAll('.code-popup-view dd')).at(-1)!.textContent).toBe('83');
  // At this point the user has only seen the tactic. Slot 1 may not change before the second tap.
  expect(getTactic(1).getDefensiveLineHeight()).not.toBe(83);
  tap(button);
  await vi.waitFor(() => expect(toasts).toContain('*notification.tactics.importSuccess'));
  expect(getTactic(1).getCode()).toBe(code);
});

test('offers no share code for roles that none can hold', async () => {
  const { HALF_WINGER } = TacticPlayerRole;
  // The role must suit a position that the formation has, so the index is that of its first CM.
  const index = getTactic(0).getFormation()!.generalPositions.indexOf(PlayerPosition.CM);
  const role = new QVPlayerRoleVO(PlayerPosition.CM, HALF_WINGER);
  role.setRoleVariation(HALF_WINGER, TacticPlayerVariation.BUILD_UP);
  getTactic(0).setInstructionsBySlotIndex(index, role);
  tap(getRows()[0]!.querySelector('.ellipsis-btn')!);
  // The row stays in the page and is only hidden, so the test asks whether it is visible and not
  // whether it exists.
  expect(find('.export-code').checkVisibility()).toBe(false);
});
