/*
 * Works the panel as a user does, with taps and entries in the real DOM, and compares what the app
 * shows with what the simulated club holds. Before each test the club, the list of squads and the
 * record of toasts are made anew; `open` then builds the panel and sets `stack`, which the cleanup
 * needs. Faults are added after `open`, so that they hit the action and not the preparation. Texts
 * are expected as their localization keys behind a star.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { getChanges, openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { plugins } from '../../platform/plugins.ts';
import { repositories, services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import { QVSquadActionsViewController } from './QVSquadActionsViewController.ts';

/**
 * The back end's side: its squads, the requests that it was sent and the dialogs that were shown.
 */
let game: OpenClub;
let stack: QVNavigationController;
/**
 * The app's own entities, fetched once before the panel opens. Tests hold them against the records
 * in `game.club.squads`.
 */
let squads: readonly QVSquadEntity[];
let toasts: string[];

beforeEach(async () => {
  game = await openClub();
  // The controller takes its panel off the stack only on a phone, and the tests about deleted
  // squads wait for that.
  document.body.className = 'phone';
  gPopupClickShield.init();
  toasts = hearToasts();
  squads = (await resultOf(services.Squad.requestSquadList())).data!.squads;
  // The list fetched above must not count among a test's requests. The array is emptied in place,
  // so whoever else holds it sees the same one.
  game.sent.length = 0;
});

afterEach(async () => {
  // A save may still be running after the last expectation. It has to end before the screen goes,
  // or it would reach into the next test.
  await untilIdle();
  stack.dealloc();
});

/**
 * The assertion hides that nothing may be found: the result is null then, and some tests expect
 * just that.
 */
const find = <E extends HTMLElement>(selector: string): E => document.querySelector<E>(selector)!;
/**
 * Searches the entities by their present names, so a renamed squad is no longer found by its old
 * one.
 */
const findSquad = (name: string): QVSquadEntity => squads.find((squad) => squad.getName() === name)!;
/**
 * Compares the whole text, subtext included. Once the copy button shows the total,
 * `infopanel.button.copy` alone no longer finds it.
 */
const getButton = (action: string): HTMLButtonElement =>
  Array.from(document.querySelectorAll<HTMLButtonElement>('.qv-squad-actions-view button')).find(
    ({ textContent }) => textContent === `*${action}`,
  )!;
/**
 * An element that isn't displayed has no `offsetParent`. The greedy pattern cuts up to the last
 * dot: `*infopanel.button.setActive` becomes `setActive`, and `*store.mypack.open` becomes `open`.
 */
const getShown = (): (string | null)[] =>
  Array.from(document.querySelectorAll<HTMLElement>('.qv-squad-actions-view--panel button'))
    .filter(({ offsetParent }) => offsetParent !== null)
    .map(({ textContent }) => textContent!.replace(/.*\./, ''));

async function open(name: string, isInSquad = false): Promise<QVSquadEntity> {
  const squad = findSquad(name);
  // Loads the players into the entity from the list, so that a test can empty a slot. Otherwise
  // the panel starts with a squad whose players are still to be fetched.
  if (isInSquad) await resultOf(services.Squad.requestSquadById(squad.getId()));
  const panel = new QVSquadActionsViewController();
  // The panel reads the context when it appears, so it has to be known before the screen opens.
  panel.setSquadContext(isInSquad);
  panel.initWithSquad(squad);
  stack = openScreen(panel);
  await new Promise((resolve) => setTimeout(resolve, 20)); // it asks whether there is room for a copy
  // From here on only the requests that the test itself causes are counted.
  game.sent.length = 0;
  return squad;
}

async function enterName(name: string): Promise<void> {
  // The popup may come late, as copying asks for the list of squads before it.
  await vi.waitFor(() => expect(find('.qv-rename-popup-view input')).not.toBeNull());
  find<HTMLInputElement>('.qv-rename-popup-view input').value = name;
  // Setting `value` from a script fires no event, so the popup would not hear of the new text
  // without this one.
  find('.qv-rename-popup-view input').dispatchEvent(new Event('input', { bubbles: true }));
  tap(find('.qv-rename-popup-view .primary'));
}

/**
 * The taps come in one go, without a pause, so the second and third meet an action that is still
 * waiting for its answer.
 */
const tapOften = (action: string): void => {
  for (let times = 0; times < 3; times += 1) tap(getButton(action));
};

// `Night shift` is the active squad, which is why it can't be deleted. On its own screen a squad
// gains the builder and clearing, and loses opening.
test.each([
  ['Night shift', false, ['setActive', 'open', 'tactics', 'rename', 'copy']],
  ['Cup mornings', false, ['setActive', 'open', 'tactics', 'rename', 'copy', 'delete']],
  ['Night shift', true, ['setActive', 'tactics', 'squadbuilder', 'rename', 'copy', 'clear']],
])('offers what the squad can have done to it: %s, on its own screen: %s', async (name, isInSquad, actions) => {
  await open(name, isInSquad);
  expect(getShown()).toEqual(actions);
  // The active squad still shows the button, so the list of shown actions alone would not tell the
  // difference.
  expect(getButton('infopanel.button.setActive').disabled).toBe(name === 'Night shift');
});

test('a full list tells why there can be no copy', async () => {
  // The club has three squads, so a limit of three leaves no room. It has to be set before the
  // panel opens and asks.
  services.Squad.setMaxSquads(3);
  await open('Cup mornings');
  const copy = getButton('infopanel.button.copy*lineupList.squadSelector.total');
  expect(copy.disabled).toBe(true);
});

test('has the name that a console has given the squad meanwhile', async () => {
  const squad = await open('Cup mornings');
  // Changed in the club only, past the app. Without the reset below, the app could answer from the
  // list that it already has.
  game.club.squads.find(squad.getId()).name = 'Sunday side';
  services.Squad.resetSquadsCache();
  const setTitle = vi.spyOn(stack, 'setNavigationTitle');
  getDefaultDispatcher().notify(AppNotification.APP_RETURN, game.app);
  await vi.waitFor(() => expect(setTitle).toHaveBeenCalledWith('Sunday side'));
});

describe('happens once, however often it is tapped:', () => {
  test('another active squad', async () => {
    const squad = await open('Cup mornings');
    tapOften('infopanel.button.setActive');
    await vi.waitFor(() => expect(toasts).toEqual(['*notification.squad.setActive']));
    // Counts all requests, not just changes: an unchanged squad must not be saved on the way to
    // becoming active.
    expect(game.sent).toHaveLength(1);
    expect([game.club.squads.activeId, squad.isActive()]).toEqual([squad.getId(), true]);
    expect(getButton('infopanel.button.setActive').disabled).toBe(true);
  });

  test('a new name', async () => {
    const squad = await open('Cup mornings');
    tapOften('infopanel.button.rename');
    await enterName('Sunday side');
    await vi.waitFor(() => expect(toasts).toEqual(['*notification.squad.renamed']));
    // The popup also asks for the list of squads, so only the changes are counted here.
    expect(getChanges(game)).toHaveLength(1);
    expect([game.club.squads.find(squad.getId()).name, squad.getName()]).toEqual(['Sunday side', 'Sunday side']);
    expect(find('.qv-rename-popup-view')).toBeNull();
  });

  test('a copy, with the latest changes', async () => {
    const squad = await open('Night shift', true);
    // The slot is emptied in the app alone. The club copies its own record, so the copy has id 0
    // there only if the squad was saved first.
    squad.removeItemFromSlot(3);
    tapOften('infopanel.button.copy');
    await enterName('Second half');
    await vi.waitFor(() => expect(toasts).toEqual(['*notification.squad.copied']));
    const copies = [...game.club.squads.squads.values()].filter(({ name }) => name === 'Second half');
    // Comparing with a list of one also proves that three taps made a single copy.
    expect(copies.map(({ players }) => players[3]!.id)).toEqual([0]);
  });

  test('an empty squad', async () => {
    const squad = await open('Night shift', true);
    tapOften('infopanel.button.clear');
    await vi.waitFor(() => expect(toasts).toEqual(['*notification.squad.cleared']));
    // One question, although the button was tapped three times.
    expect(game.dialogs).toEqual(['*clearSquad.title']);
    expect(getChanges(game)).toHaveLength(1);
    expect(game.club.squads.find(squad.getId()).players.every(({ id }) => id === 0)).toBe(true);
    expect(getButton('infopanel.button.clear').disabled).toBe(true);
  });

  test('a squad less', async () => {
    const squad = await open('Cup mornings');
    tapOften('infopanel.button.delete');
    await vi.waitFor(() => expect(toasts).toEqual(['*notification.squad.deleted']));
    expect(getChanges(game)).toHaveLength(1);
    expect(game.club.squads.squads.has(squad.getId())).toBe(false);
    // Deleting ends with the panel leaving the stack, which can come after the toast.
    await vi.waitFor(() => expect(find('.qv-squad-actions-view')).toBeNull());
  });
});

test('a new name costs none of the latest changes', async () => {
  const squad = await open('Night shift', true);
  squad.removeItemFromSlot(3);
  // Makes the app's copy count as old. If the renamed squad is loaded anew, the player must not
  // come back with it, so the empty slot is checked on both sides.
  squad.setCacheTimestamp(0);
  tap(getButton('infopanel.button.rename'));
  await enterName('Sunday side');
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.squad.renamed']));
  expect([squad.getSlot(3).isValid(), game.club.squads.find(squad.getId()).players[3]!.id]).toEqual([false, 0]);
});

test('nothing happens to a squad whose owner thinks better of it', async () => {
  await open('Cup mornings');
  // Answers the question with 2, which here is the choice against deleting.
  plugins.dialogs.confirm = async () => 2;
  tap(getButton('infopanel.button.delete'));
  // There is no condition to wait for when nothing should happen, so the test gives a request time
  // to show up.
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(getChanges(game)).toEqual([]);
});

// The same status can mean different things: 461 is a general error for a new name, but a full
// list for a copy.
test.each([
  ['rename', 466, 'popup.error.duplicateSquadName'],
  ['rename', 467, 'popup.error.profanity'],
  ['rename', 461, 'popup.body.genericError'],
  ['copy', 466, 'popup.error.duplicateSquadName'],
  ['copy', 461, 'popup.error.squadsFull'],
  ['copy', 467, 'popup.error.profanity'],
  ['copy', 409, 'popup.body.genericError'],
])('%s, refused with %i, leaves everything as it was and says why', async (action, status, reason) => {
  const squad = await open('Cup mornings');
  // A copy is made with POST, a new name with PUT. The squad has no changes, so the PUT that fails
  // is the one with the name.
  game.world.faults.add({ path: '/squad', method: action === 'copy' ? 'POST' : 'PUT', status });
  tap(getButton(`infopanel.button.${action}`));
  await enterName('Sunday side');
  await vi.waitFor(() => expect(toasts).toEqual([`*${reason}`]));
  expect([squad.getName(), game.club.squads.squads.size]).toEqual(['Cup mornings', 3]);
});

test('a squad that cannot be saved does not become the active one', async () => {
  await open('Cup mornings', true);
  // Without a change there would be nothing to save, and the fault would not be met.
  findSquad('Cup mornings').removeItemFromSlot(3);
  game.world.faults.add({ path: '/squad', method: 'PUT', status: 409 });
  tap(getButton('infopanel.button.setActive'));
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.squad.failedToSave']));
  expect(game.club.squads.activeId).toBe(findSquad('Night shift').getId());
});

// Unlike the refusal above, a 503 leaves the changes waiting to be sent. The message therefore
// names the action that failed, not the save.
test.each([
  ['setActive', undefined, 'setActiveFailed'],
  ['rename', 'Sunday side', 'renameFailed'],
  ['copy', 'Second half', 'copyFailed'],
])('%s tells that it has not happened while the squad cannot be saved', async (action, name, reason) => {
  const squad = await open('Cup mornings', true);
  squad.removeItemFromSlot(3);
  const fault = { path: '/squad', method: 'PUT', status: 503 };
  game.world.faults.add(fault);
  tap(getButton(`infopanel.button.${action}`));
  // Only renaming and copying ask for a name.
  if (name) await enterName(name);
  await vi.waitFor(() => expect(toasts).toEqual([`*notification.squad.${reason}`]));
  expect(squad.hasUnsavedChanges()).toBe(true);
});

test('a name that stays is no other squad’s', async () => {
  await open('Cup mornings');
  tap(getButton('infopanel.button.rename'));
  await enterName('Cup mornings');
  await vi.waitFor(() => expect(find('.qv-rename-popup-view')).toBeNull());
  // The name is in the list already, as the squad's own. No dialog proves that it wasn't taken for
  // a duplicate, and no change that nothing was sent.
  expect([getChanges(game), game.dialogs, toasts]).toEqual([[], [], []]);
});

describe('another formation', () => {
  const choose = (index: number): void => {
    const picker = find<HTMLSelectElement>('.qv-squad-actions-view select');
    picker.selectedIndex = index;
    // A script that sets `selectedIndex` fires no event either.
    picker.dispatchEvent(new Event('change'));
  };

  test('is saved when the user goes, with all the players of a squad that was not loaded', async () => {
    const squad = await open('Cup mornings');
    const { formation, players } = game.club.squads.find(squad.getId());
    // The ids are copied now, so a later change to the club's record can't alter what the test
    // compares with.
    const before = players.map(({ id }) => id);
    choose(0);
    // The formation is set only once the players are there. Going back earlier would test the
    // other path, which the next test covers.
    await vi.waitFor(() => expect(squad.isModified()).toBe(true));
    stack.goBack();
    await vi.waitFor(() => expect(game.club.squads.find(squad.getId()).formation).not.toBe(formation));
    expect(game.club.squads.find(squad.getId()).players.map(({ id }) => id)).toEqual(before);
    expect(toasts).toEqual([]);
  });

  // Both choices fall into the loading that the first one starts, so index 0 has to win over index
  // 3.
  test.each([
    ['the latest counts', [3, 0], false],
    ['also when the user goes at once', [3, 0], true],
  ])('chosen while the squad is loaded: %s', async (_, choices, goes) => {
    const squad = await open('Cup mornings');
    for (const index of choices) choose(index);
    if (goes) stack.goBack();
    await vi.waitFor(() => expect(squad.isSquadLoaded()).toBe(true));
    if (!goes) stack.goBack();
    // The first formation stands at index 0 of the dropdown, the last choice made. The club knows
    // formations by name.
    const [wanted] = repositories.Squad.getFormations();
    await vi.waitFor(() => expect(game.club.squads.find(squad.getId()).formation).toBe(wanted!.name));
  });

  test('that is refused after the user has gone is taken back, and the user is told', async () => {
    const squad = await open('Cup mornings', true);
    const formation = squad.getFormation();
    // A POST to `/` is refused as well as the PUT of the squad, so a save fails by either request.
    game.world.faults.add({ path: '/', method: 'POST', status: 461 });
    game.world.faults.add({ path: '/squad', method: 'PUT', status: 461 });
    choose(0);
    await vi.waitFor(() => expect(squad.isModified()).toBe(true));
    stack.goBack();
    await vi.waitFor(() => expect(toasts).toEqual(['*notification.squad.failedToSave']));
    expect(squad.getFormation()).toBe(formation);
  });

  test('is taken back when the squad cannot be loaded', async () => {
    const squad = await open('Cup mornings');
    const picker = find<HTMLSelectElement>('.qv-squad-actions-view select');
    const before = picker.selectedIndex;
    // The fault names no method, as it is meant for the loading and not for a save.
    game.world.faults.add({ path: '/squad', status: 409 });
    choose(0);
    await vi.waitFor(() => expect(toasts).toEqual(['*notification.squad.failedToLoad']));
    // The dropdown shows the new choice at once and has to return to the former one after the
    // failure.
    await vi.waitFor(() => expect(picker.selectedIndex).toBe(before));
    expect(squad.isModified()).toBe(false);
  });
});

test('a squad opens with its players or not at all', async () => {
  await open('Cup mornings');
  // Hits one request only, so the second tap finds the back end working again and must open the
  // squad.
  const fault = { path: '/squad', status: 409, times: 1 };
  game.world.faults.add(fault);
  tap(getButton('store.mypack.open'));
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.squad.failedToLoad']));
  tap(getButton('store.mypack.open'));
  await vi.waitFor(() => expect(find('.qv-squad-pitch-view .name')).not.toBeNull());
});

test('who comes back to the panel of a squad that was deleted elsewhere finds the list', async () => {
  const squad = await open('Cup mornings');
  // Another screen on top makes the panel disappear. Popping it later lets the panel appear again,
  // and with that look at the list.
  stack.pushViewController(new KXViewController());
  game.club.squads.delete(squad.getId());
  services.Squad.resetSquadsCache();
  stack.popViewController();
  await vi.waitFor(() => expect(stack.getCurrentController()).toBe(stack.getRootController()));
  // A squad that is gone must not be sent again when its panel leaves.
  expect(getChanges(game)).toEqual([]);
});
