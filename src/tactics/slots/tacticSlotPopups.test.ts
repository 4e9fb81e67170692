/*
 * Drives the slot and preset popups as a user does: it taps rows and buttons in the page, types
 * names, and then checks the toasts, the tactics and the selection. Each test gets a freshly
 * loaded squad and view model, and stubs `fetch` where the back end should refuse or be
 * unavailable. Requests and popups take time, so a test waits for the visible outcome before it
 * looks at the state. Toasts are compared as text keys with a leading `*`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { hearToasts, untilIdle } from '../../../test/openScreen.ts';
import { loadTactics, showTactics, type ShownTactics } from '../../../test/showTactics.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { GrammaticalGender } from '../../core/texts/grammar.ts';
import { services } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import type { QVSquadTacticsEntity } from '../../squads/data/tactics/QVSquadTacticsEntity.ts';
import { QVTacticsProfileMenuViewController } from '../menu/QVTacticsProfileMenuViewController.ts';
import type { QVSquadTacticsViewModel } from '../QVSquadTacticsViewModel.ts';
import { openManagerPreset } from './manager/openManagerPreset.ts';
import { openPresets, openSlotChooser } from './openTacticPopups.ts';

let shown: ShownTactics;
let squad: QVSquadEntity;
let viewModel: QVSquadTacticsViewModel;
let toasts: string[];

beforeEach(async () => {
  shown = await loadTactics();
  ({ squad, viewModel } = shown);
  toasts = hearToasts();
});

// Waits first, so that what a test has set going ends while its view model is still there.
afterEach(async () => {
  await untilIdle();
  viewModel.dealloc();
});

/**
 * The `!` quiets the compiler alone: a selector without a match still gives null, which
 * `untilGone` and the checks with `toBeNull` rely on.
 */
const find = <E extends HTMLElement>(selector: string): E => document.querySelector<E>(selector)!;
const findAll = (selector: string): HTMLElement[] => Array.from(document.querySelectorAll<HTMLElement>(selector));
const getTactic = (index: number): QVSquadTacticsEntity => viewModel.getSlotByIndex(index)!;
/**
 * Stays in force until `fetch` is stubbed again, so a test that goes on to a success keeps the
 * real one beforehand.
 */
const refuseAll = (): void => void vi.stubGlobal('fetch', async () => new Response('{}', { status: 400 }));
const untilShown = (selector: string): Promise<void> => vi.waitFor(() => expect(find(selector)).not.toBeNull());
const untilGone = (selector: string): Promise<void> => vi.waitFor(() => expect(find(selector)).toBeNull());

async function enterName(name: string): Promise<void> {
  await untilShown('.qv-rename-popup-view input');
  find<HTMLInputElement>('.qv-rename-popup-view input').value = name;
  // Setting `value` from a script fires no event, so the popup has to be told by hand.
  find('.qv-rename-popup-view input').dispatchEvent(new Event('input', { bubbles: true }));
  tap(find('.qv-rename-popup-view .primary'));
}

test('chooses the tactics to work on, or leads to all of them', async () => {
  const onManage = vi.fn();
  openSlotChooser(viewModel, onManage);
  const rows = findAll('.qv-tactics-preset-info-row-view');
  // Five slots: the first two are in use, the last three empty. Rows and slots share their index,
  // so the tests below tap 1 for a slot in use and 3 or 4 for an empty one.
  expect(rows.map((row) => row.classList.contains('empty'))).toEqual([false, false, true, true, true]);
  tap(rows[1]!);
  await untilGone('.qv-tactics-select-slot-popup-view');
  expect(viewModel.getSelectedMentality()).toBe(getTactic(1));
  openSlotChooser(viewModel, onManage);
  tap(find('.qv-tactics-select-slot-popup-view > .btn-standard'));
  await untilGone('.qv-tactics-select-slot-popup-view');
  expect(onManage).toHaveBeenCalledOnce();
});

test('creates tactics in an empty slot and selects them; a failure leaves the slot as it was', async () => {
  const realFetch = globalThis.fetch;
  const formerName = getTactic(3).name;
  openSlotChooser(viewModel, vi.fn());
  tap(findAll('.qv-tactics-preset-info-row-view')[3]!);
  refuseAll();
  await enterName('Late push');
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.applyPreset.createFailed']));
  // After a 400 nothing is left to send later, so `changeTactic` puts back the copy it took before
  // the change. The modified mark goes as well, or the refused name would be sent with the next
  // save.
  expect([getTactic(3).name, getTactic(3).isModified()]).toEqual([formerName, false]);
  expect(viewModel.getSelectedMentality()).toBe(getTactic(0));
  vi.stubGlobal('fetch', realFetch);
  openSlotChooser(viewModel, vi.fn());
  tap(findAll('.qv-tactics-preset-info-row-view')[3]!);
  await enterName('Late push');
  // The toast of the failed attempt is still in the list, hence `toContain`.
  await vi.waitFor(() => expect(toasts).toContain('*notification.applyPreset.createAndApplied'));
  expect([getTactic(3).name, getTactic(3).isCustomized()]).toEqual(['Late push', true]);
  expect(viewModel.getSelectedMentality()).toBe(getTactic(3));
});

test('new tactics that are refused after all give way to those that the squad plays', async () => {
  const realFetch = globalThis.fetch;
  // With a 503 the change holds although it isn't saved yet, so the new tactics get selected all
  // the same.
  vi.stubGlobal('fetch', async () => new Response('{}', { status: 503 }));
  openSlotChooser(viewModel, vi.fn());
  tap(findAll('.qv-tactics-preset-info-row-view')[3]!);
  await enterName('Late push');
  await vi.waitFor(() => expect(viewModel.getSelectedMentality()).toBe(getTactic(3)));
  // Refuses a POST alone; other requests go through to the real `fetch`.
  vi.stubGlobal('fetch', async (input: RequestInfo, init?: RequestInit) =>
    init?.method === 'POST' ? new Response('{}', { status: 461 }) : realFetch(input, init),
  );
  // This save runs apart from the popup that made the tactics. Its refusal has to empty the slot
  // and move the selection back to slot 0.
  await resultOf(viewModel.saveModifiedMentalities());
  expect(getTactic(3).isCustomized()).toBe(false);
  expect(viewModel.getSelectedMentality()).toBe(getTactic(0));
});

test('applies a preset after asking once, the tactics of the manager first', async () => {
  const tactic = getTactic(1);
  viewModel.setSelectedMentalityById(tactic.id);
  const preset = services.Squad.getManagerPresetById(squad.getManager().item.id)!;
  openPresets(viewModel);
  // The manager's preset comes on top of the default profiles, as row 0.
  expect(findAll('.qv-tactics-apply-preset-row-view')).toHaveLength(viewModel.getDefaultProfiles().length + 1);
  tap(findAll('.qv-tactics-apply-preset-row-view')[0]!);
  await untilShown('.qv-action-confirmation-popup-view');
  tap(find('.qv-action-confirmation-popup-view .btn-standard.text'));
  await untilGone('.qv-action-confirmation-popup-view');
  // Declining leaves the tactic alone and doesn't count as having been asked: the popup comes
  // again below.
  expect(tactic.isModified()).toBe(false);
  openPresets(viewModel);
  tap(findAll('.qv-tactics-apply-preset-row-view')[0]!);
  await untilShown('.qv-action-confirmation-popup-view');
  tap(find('.qv-action-confirmation-popup-view .primary'));
  await vi.waitFor(() => expect(toasts).toEqual(['*tactics.applyPreset.popup.applied']));
  // The preset is applied but not saved, so the tactic counts as modified. Formations are compared
  // by id, because `applyPreset` takes its own from the repository.
  expect([tactic.getFormation()!.id, tactic.getDefensiveStyle(), tactic.isModified()]).toEqual([
    preset.formation!.id,
    preset.defensiveStyleId,
    true,
  ]);
  // The order of the roles may differ between tactic and preset, so both lists are sorted.
  // `toSorted` compares numbers as text, which is enough here as both sides go through it.
  expect(
    tactic
      .getInstructions()
      .map((role) => role.toBitwiseInteger())
      .toSorted(),
  ).toEqual(preset.formation!.roles.map((role) => role.toBitwiseInteger()).toSorted());
  openPresets(viewModel);
  tap(findAll('.qv-tactics-apply-preset-row-view')[1]!);
  await vi.waitFor(() => expect(toasts).toHaveLength(2));
  // Once confirmed, the next preset is applied at once, with no popup in between.
  expect(find('.form-modal > *')).toBeNull();
});

test('a preset that was only tried is undone when the user leaves', async () => {
  const tactic = viewModel.getActiveMentality()!;
  // Covers the tactic and the squad's formation together, so both have to come back.
  const describe = (): object => ({ ...tactic.toBrixObject(), formation: squad.getFormation()!.name });
  // Counts as already asked, so the tap applies the preset without a confirmation.
  services.UserSettings.setItem('TACTICS_APPLY_PRESET_MESSAGE_DISPLAYED', true);
  const before = describe();
  openPresets(viewModel);
  tap(findAll('.qv-tactics-apply-preset-row-view').at(-1)!);
  await vi.waitFor(() => expect(toasts).toEqual(['*tactics.applyPreset.popup.applied']));
  await vi.waitFor(() => expect(describe()).not.toEqual(before));
  // Leaving is what undoes the trial. `afterEach` releases the same view model again, so `dealloc`
  // has to bear a second call.
  viewModel.dealloc();
  await vi.waitFor(() => expect(describe()).toEqual(before));
  expect(tactic.isModified()).toBe(false);
});

test('a preset that is tried can still be kept once the phone has been put away', async () => {
  services.UserSettings.setItem('TACTICS_APPLY_PRESET_MESSAGE_DISPLAYED', true);
  const menu = new QVTacticsProfileMenuViewController();
  const stack = showTactics(menu, shown);
  const isOffered = (): boolean => !find<HTMLButtonElement>('.qv-tactics-profile-menu-view .mini').disabled;
  openPresets(viewModel);
  tap(findAll('.qv-tactics-apply-preset-row-view').at(-1)!);
  await vi.waitFor(() => expect(isOffered()).toBe(true));
  const formation = squad.getFormation();
  // Saving everything clears the modified mark, yet the trial isn't over: after a new render the
  // button must still offer to keep it.
  await services.Squad.saveAll();
  menu.render();
  expect([squad.hasModifiedTactics(), isOffered()]).toEqual([false, true]);
  menu.onSaveMentality();
  await vi.waitFor(() => expect(isOffered()).toBe(false));
  // Once kept, the formation outlasts the release, unlike in the test before.
  stack.dealloc();
  expect(squad.getFormation()).toBe(formation);
});

test("puts a manager's tactics into a slot in use", async () => {
  const manager = squad.getManager().item;
  manager.gender = GrammaticalGender.FEMININE;
  openManagerPreset(manager, squad);
  expect(find('.qv-tactics-preset-popup-view').textContent).toContain('*IWL_popup.applyPreset.description1');
  // One button serves both steps: the first press leads to the slots and leaves it disabled until
  // one is chosen, the second applies the preset.
  const apply = find<HTMLButtonElement>('.qv-tactics-preset-popup-view .primary');
  tap(apply);
  expect(apply.disabled).toBe(true);
  tap(findAll('.qv-tactics-apply-manager-preset-row-view')[1]!);
  tap(apply);
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.applyPreset.applied']));
  const { formation } = services.Squad.getManagerPresetById(manager.id)!;
  // Here the tactic is saved at once, so it doesn't stay modified as it does after `openPresets`.
  expect([getTactic(1).getFormation()!.id, getTactic(1).isModified()]).toEqual([formation!.id, false]);
  expect(find('.qv-tactics-preset-popup-view')).toBeNull();
});

test("tells when a manager's tactics could not be saved", async () => {
  openManagerPreset(squad.getManager().item, squad);
  tap(find('.qv-tactics-preset-popup-view .primary'));
  tap(findAll('.qv-tactics-apply-manager-preset-row-view')[1]!);
  refuseAll();
  tap(find('.qv-tactics-preset-popup-view .primary'));
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.applyPreset.notApplied']));
});

test("puts a manager's tactics into an empty slot under a new name", async () => {
  openManagerPreset(squad.getManager().item, squad);
  tap(find('.qv-tactics-preset-popup-view .primary'));
  // An empty slot asks for a name straight away, without a second press of the button.
  tap(findAll('.qv-tactics-apply-manager-preset-row-view')[4]!);
  await enterName('House style');
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.applyPreset.createAndApplied']));
  expect([getTactic(4).name, getTactic(4).isCustomized()]).toEqual(['House style', true]);
});

test('the offer after a new manager can be switched off and on again', () => {
  // The setting is stored as text. Ticking the box turns the offer off, and unticking it stores
  // `'false'` rather than removing the entry.
  const isOff = (): string | null => services.UserSettings.getUserItem('DONT_SHOW_APPLY_PRESET_POPUP');
  openManagerPreset(squad.getManager().item, squad, true);
  tap(find('.qv-tactics-preset-popup-view .checkmark'));
  expect(isOff()).toBe('true');
  tap(find('.qv-tactics-preset-popup-view .checkmark'));
  expect(isOff()).toBe('false');
});
