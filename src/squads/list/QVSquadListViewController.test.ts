/*
 * Runs the squad list, on its own and within the tablet's split screen, against a test club and
 * reads the outcome from the document. Each test gets a newly opened club with three squads. The
 * helper open loads them through the squad service before it puts the screen up, and faults or
 * settings of the club's world bring about refusals and limits. The cases cover the selection,
 * failed loading, and the naming, creation and limit of squads.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { services, utils } from '../../registries.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVSquadListSplitViewController } from './QVSquadListSplitViewController.ts';
import { QVSquadListViewController } from './QVSquadListViewController.ts';

let game: OpenClub;
/**
 * Set by open or by the test itself. afterEach deallocates it, so every test has to put up a
 * screen.
 */
let stack: QVNavigationController;

beforeEach(async () => {
  game = await openClub();
  // The tablet tests replace this class before they open their screen.
  document.body.className = 'phone';
  gPopupClickShield.init();
});

afterEach(() => stack.dealloc());

/**
 * The assertion only quiets the type checker: an element that is missing still comes back as null,
 * which some tests wait on.
 */
const find = <E extends HTMLElement>(selector: string): E => document.querySelector<E>(selector)!;
const getRows = (): HTMLElement[] => Array.from(document.querySelectorAll('.qv-squad-table-cell-view'));
/**
 * The selector narrows the rows: '.selected' gives the names in selected rows, and an empty one
 * gives the names in all rows.
 */
const readNames = (selector: string): (string | null)[] =>
  Array.from(
    document.querySelectorAll(`${selector} .qv-squad-table-cell-view--name`),
    ({ textContent }) => textContent,
  );

async function open(
  screen: QVSquadListViewController | QVSquadListSplitViewController = new QVSquadListViewController(),
): Promise<void> {
  const { data } = await resultOf(services.Squad.requestSquadList());
  screen.initWithSquads(data!.squads);
  stack = openScreen(screen);
  // The screen fetches the list again when it appears, so the rows come some time after it has
  // opened.
  await vi.waitFor(() => expect(getRows()).not.toEqual([]), { interval: 5 });
}

test('selects the active squad, and stays at its place until a squad has gone', async () => {
  await open();
  expect([readNames('.selected'), readNames('.show-tag')]).toEqual([['Night shift'], ['Night shift']]);
  // Squad 1, Cup mornings, becomes the active one, yet the reload after the rename keeps Night
  // shift selected. Squad 2 isn't the selected squad, so it is the deletion as such that moves the
  // selection to the active one.
  await resultOf(services.Squad.setActiveSquad(1));
  await resultOf(services.Squad.rename(2, 'An idea'));
  await vi.waitFor(() => expect(readNames('')).toContain('An idea'));
  expect(readNames('.selected')).toEqual(['Night shift']);
  await resultOf(services.Squad.remove(2));
  await vi.waitFor(() => expect(readNames('.selected')).toEqual(['Cup mornings']));
});

test('on a tablet, the selected squad is the one that the panel beside the list is about', async () => {
  document.body.className = 'landscape';
  await open(new QVSquadListSplitViewController());
  expect(readNames('.selected')).toEqual(['Night shift']);
  tap(getRows()[1]!);
  expect(readNames('.selected')).toEqual(['Cup mornings']);
  // Covering the list with a blank screen and going back makes it disappear and appear again,
  // which loads it once more.
  stack.pushViewController(new KXViewController());
  stack.popViewController();
  // Without this wait the check could pass on the old rows, before the reload has had its say.
  await untilIdle();
  expect(readNames('.selected')).toEqual(['Cup mornings']); // whoever comes back goes on with it
});

test('on a tablet, a list that a link has opened gets its panel with the squads, which may come late', async () => {
  document.body.className = 'landscape';
  // Only the first request for the list is refused, so the one made on coming back succeeds.
  game.world.faults.add({ path: '/squad/list', status: 409, times: 1 });
  const screen = new QVSquadListSplitViewController();
  screen.init();
  stack = openScreen(screen);
  await vi.waitFor(() => expect(document.body.textContent).toContain('*squads.unavailable'));
  // A failed load mustn't look like a user without squads.
  expect(document.body.textContent).not.toContain('*squads.setEmptyMessage');
  stack.pushViewController(new KXViewController());
  stack.popViewController();
  await vi.waitFor(() => expect(find('.qv-squad-actions-view')).not.toBeNull());
  expect([readNames(''), readNames('.selected')]).toMatchObject([{ length: 3 }, ['Night shift']]);
});

describe('a new squad', () => {
  const type = (name: string): void => {
    // Assigning a value fires no event in the DOM, so the input event has to be sent by hand for
    // the popup to notice.
    find<HTMLInputElement>('.qv-rename-popup-view input').value = name;
    find('.qv-rename-popup-view input').dispatchEvent(new Event('input', { bubbles: true }));
  };
  const isConfirmable = (): boolean => !find<HTMLButtonElement>('.qv-rename-popup-view .primary').disabled;
  const confirm = (): void => tap(find('.qv-rename-popup-view .primary'));

  // Runs after the outer beforeEach, so each test in this group starts with the list open and the
  // name popup on top.
  beforeEach(async () => {
    await open();
    tap(find('.section-header-btn'));
  });

  test('opens on its pitch', async () => {
    type('Sunday side');
    confirm();
    await vi.waitFor(() => expect(find('.qv-squad-pitch-view')).not.toBeNull());
    expect([...game.club.squads.squads.values()].map(({ name }) => name)).toContain('Sunday side');
    expect(stack.getCurrentController()!.getNavigationTitle()).toBe('Sunday side');
  });

  test('needs a name of its own', async () => {
    // Two characters are too few, while three and fifteen are accepted.
    const names = ['ab', 'abc', 'a'.repeat(15)];
    const answers = names.map((name) => {
      type(name);
      return isConfirmable();
    });
    expect(answers).toEqual([false, true, true]);
    // A name that is taken can still be confirmed, and the alert comes only then. Afterwards the
    // button is enabled for another try and the club still has three squads.
    const alert = vi.spyOn(utils.PopupManager, 'showAlert').mockReturnValue(undefined as never);
    type('Night shift');
    confirm();
    await vi.waitFor(() => expect(alert).toHaveBeenCalledWith(utils.PopupManager.Alerts.DUPLICATE_SQUAD_NAME));
    expect([isConfirmable(), game.club.squads.squads.size]).toEqual([true, 3]);
  });

  // Each status goes with the toast it has to lead to; 409 gets the general one.
  test.each([
    [466, '*popup.error.duplicateSquadName'],
    [461, '*popup.error.squadsFull'],
    [467, '*popup.error.profanity'],
    [409, '*popup.body.genericError'],
  ])('that is refused with %i leaves the user with the list and a reason', async (status, reason) => {
    const toasts = hearToasts();
    game.world.faults.add({ path: '/squad', method: 'POST', status });
    type('Sunday side');
    confirm();
    await vi.waitFor(() => expect(toasts).toEqual([reason]));
    // The refusal makes the list load again, so the rows are counted only after that is over.
    await untilIdle();
    expect(getRows()).toHaveLength(3);
  });
});

test('squads made elsewhere show up when they leave no room for a new one', async () => {
  // With four slots and three squads the screen opens with room for one more.
  game.world.settings.set('squadSlots', 4);
  await open();
  // Takes the last slot directly in the club, so the list on screen doesn't show it yet. The
  // attempt below is then refused, and the reload that follows brings the new row in.
  game.club.squads.create('Console side', 'f433a');
  tap(find('.section-header-btn'));
  find<HTMLInputElement>('.qv-rename-popup-view input').value = 'Sunday side';
  find('.qv-rename-popup-view input').dispatchEvent(new Event('input', { bubbles: true }));
  tap(find('.qv-rename-popup-view .primary'));
  await vi.waitFor(() =>
    expect(
      getRows()
        .map((row) => row.textContent)
        .join(),
    ).toContain('Console side'),
  );
});

test('offers no new squad where there is no room for one', async () => {
  // The limit equals the three squads the club has, so there is no room left.
  vi.spyOn(services.Squad, 'getMaxSquads').mockReturnValue(3);
  await open();
  await vi.waitFor(() => expect(find<HTMLButtonElement>('.section-header-btn').disabled).toBe(true));
});
