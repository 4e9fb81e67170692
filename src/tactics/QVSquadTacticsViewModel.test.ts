/*
 * Runs the view model on a squad that is loaded afresh for each test, and judges it by what its
 * getters answer, which updates it tells and what reaches the game in `shown.game.sent`. The
 * observer added in the setup collects the updates in one shared list. Updates may arrive after
 * the call that caused them, so tests wait with `untilTold` or `vi.waitFor` before they read that
 * list.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { loadTactics, untilTold, type ShownTactics } from '../../test/showTactics.ts';
import { resultOf } from '../core/base/resultOf.ts';
import { TacticPlayerVariation } from '../items/enums/itemEnums.ts';
import { TacticPlayerRole } from '../items/roles/TacticPlayerRole.ts';
import { repositories, services } from '../registries.ts';
import { TacticsProfileSlot, TacticState } from '../squads/data/tactics/tacticEnums.ts';
import { gClickShield } from '../ui/layers/shields.ts';
import { QVSquadTacticsViewModel, type TacticsUpdate } from './QVSquadTacticsViewModel.ts';

const { TACTICS_SLOT_1, TACTICS_SLOT_2, TACTICS_SLOT_3 } = TacticsProfileSlot;
const STRIKER = 9;

let shown: ShownTactics;
let viewModel: QVSquadTacticsViewModel;
let updates: TacticsUpdate[];

beforeEach(async () => {
  shown = await loadTactics();
  ({ viewModel } = shown);
  // Waits out what loading itself causes, so that it doesn't end up among a test's updates.
  await untilTold();
  updates = [];
  // The array doubles as the observer that the callback is registered for.
  viewModel.onDataUpdated.observe(updates, (_, update) => updates.push(update));
});

test('has nothing to offer without a squad, and fails to save without a word', async () => {
  const empty = new QVSquadTacticsViewModel(services.Squad);
  expect([empty.getMentalities(), empty.getSelectedMentality(), empty.hasEmptySlots()]).toEqual([[], undefined, false]);
  const save = empty.saveModifiedMentalities();
  // Without a squad the view model answers at once and tracks no request, so nothing blocks the
  // screen.
  expect(gClickShield.isShowing()).toBe(false);
  expect(await resultOf(save)).toMatchObject({ success: false });
  expect(await resultOf(empty.deleteTacticSlot(TACTICS_SLOT_1))).toMatchObject({ success: false });
});

test('tells of another selection once, and falls back on the first tactic', async () => {
  // Slot 1 is selected from the start, so this call returns early: three calls give two updates.
  viewModel.setSelectedMentalityById(TACTICS_SLOT_1);
  viewModel.setSelectedMentalityById(TACTICS_SLOT_2);
  viewModel.setSelectedMentalityById(TacticsProfileSlot.DEFENSIVE);
  await untilTold();
  expect(updates.map(({ selectedMentality }) => selectedMentality?.id)).toEqual([TACTICS_SLOT_2, TACTICS_SLOT_1]);
});

test('a new role begins with its usual variation, and the tactic keeps its own until it is given the new one', async () => {
  const profile = viewModel.getSelectedMentality()!;
  viewModel.setSelectedSlotId(STRIKER);
  const before = viewModel.getSelectedSlotPlayerVO();
  // The plain value is kept for comparison, since choosing a role must leave the tactic's own role
  // object as it was.
  const stored = before.value();
  const role = viewModel.getRolesForSelectedSlotPosition().find((type) => type !== before.type)!;
  // `INVALID` leaves the new role with the variation it is created with, which has to be the first
  // one on offer.
  viewModel.setSelectedRoleVariation(role, TacticPlayerVariation.INVALID);
  const { type, variation } = viewModel.getSelectedSlotPlayerVO();
  expect([type, variation]).toEqual([role, viewModel.getVariationsForSelectedSlotPosition()[0]]);
  expect(profile.getRoleBySlotIndex(STRIKER, stored.position).value()).toEqual(stored);
  expect(profile.isModified()).toBe(true);
  await untilTold();
  // Marking the tactic as modified adds no third update.
  expect(updates.map((update) => Object.keys(update))).toEqual([['selectedSlot'], ['selectedSlotPlayerVO']]);
});

test('offers for a slot what the position in the selected tactic allows, whatever the squad plays', () => {
  const other = viewModel.getSlotById(TACTICS_SLOT_2)!;
  // Only slot 2 gets this formation, so index 5 has to be looked up in the selected tactic's slots
  // and not in the squad's.
  other.setFormation(repositories.Squad.getFormation('f541')!);
  viewModel.setSelectedMentalityById(TACTICS_SLOT_2);
  viewModel.setSelectedSlotId(5); // a left back there
  expect(viewModel.getRolesForSelectedSlotPosition()).toContain(TacticPlayerRole.FULLBACK);
});

test('takes another tactic over as a change to save, and leaves it inactive', async () => {
  viewModel.getSlotById(TACTICS_SLOT_2)!.setCustomName('Late push');
  viewModel.copyTacticsSlot(TACTICS_SLOT_2, TACTICS_SLOT_3);
  const copy = viewModel.getSlotById(TACTICS_SLOT_3)!;
  expect([copy.name, copy.getState(), copy.isModified()]).toEqual(['Late push', TacticState.INACTIVE, true]);
  await untilTold();
  // `toBe` asks for the very entity of slot 3: copying fills it in place and doesn't put the
  // source there.
  expect(updates.at(-1)?.tactics?.mentality).toBe(copy);
});

test('saves what has changed, once', async () => {
  viewModel.getSlotById(TACTICS_SLOT_2)!.setCustomName('Late push');
  const save = viewModel.saveModifiedMentalities();
  // Looked at before the save is awaited, as the shield is gone once the request has ended.
  expect(gClickShield.isShowing()).toBe(true);
  expect((await resultOf(save)).success).toBe(true);
  expect(gClickShield.isShowing()).toBe(false);
  expect(viewModel.getSlotById(TACTICS_SLOT_2)!.isCustomized()).toBe(true);
  // The second save finds nothing modified, so the count of what was sent stays at one.
  await resultOf(viewModel.saveModifiedMentalities());
  expect(shown.game.sent).toHaveLength(1);
});

test('saves what has changed when the screens go, and only that', async () => {
  // Each visit has a view model of its own, because `dealloc` ends its use. The squad is shared,
  // so a change made through the other view model is found here.
  const leave = async (): Promise<void> => {
    const model = new QVSquadTacticsViewModel(services.Squad);
    model.setSquad(shown.squad);
    model.dealloc();
    await untilTold();
  };
  await leave();
  expect(shown.game.sent).toEqual([]);
  viewModel.getSlotById(TACTICS_SLOT_2)!.setCustomName('Late push');
  await leave();
  // `dealloc` doesn't wait for the save it starts. Without this wait the third visit could find
  // the change still unsaved and send it again.
  await vi.waitFor(() => expect(shown.squad.hasUnsavedChanges()).toBe(false));
  await leave();
  expect(shown.game.sent).toHaveLength(1);
});

test('relays of the squad what concerns tactics', async () => {
  shown.squad.setName('Night owls', []);
  shown.squad.removeItemFromSlot(STRIKER);
  await vi.waitFor(() => expect(updates).toHaveLength(2));
  // The name isn't among the relayed keys, so the first update is empty. The keys of the second
  // stand in the order of the view model's own list.
  expect(updates.map((update) => Object.keys(update))).toEqual([[], ['chemistry', 'rating', 'slots', 'type']]);
});
