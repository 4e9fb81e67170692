/*
 * Drives the team of the week screens through taps and reads the result from the DOM, against a
 * club with a simulated server. `open` loads the latest team, puts the given screen on a
 * navigation stack and waits for its eleven starters. From there the tests choose an earlier team,
 * leave before it has loaded, use the tablet layout and copy the team. Failures are provoked by
 * adding faults to the simulated world.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { services } from '../../registries.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVTOTWSquadOverviewViewController } from './QVTOTWSquadOverviewViewController.ts';
import { QVTOTWSquadSplitViewController } from './QVTOTWSquadSplitViewController.ts';

let game: OpenClub;
let stack: QVNavigationController;
/**
 * Filled as messages appear, so a test can wait on the same array.
 */
let toasts: string[];

beforeEach(async () => {
  game = await openClub();
  toasts = hearToasts();
});

afterEach(async () => {
  // Pending work has to end first, or it would go on with controllers that are already torn down.
  await untilIdle();
  stack.dealloc();
});

/**
 * The `!` only quiets the type checker: a missing element still gives null, which the first test
 * uses to see that the list is gone.
 */
const find = <E extends HTMLElement>(selector: string): E => document.querySelector<E>(selector)!;
const getRows = (): HTMLElement[] => Array.from(document.querySelectorAll('.qv-squad-table-cell-view'));
const readPitch = (): (string | null)[] =>
  Array.from(document.querySelectorAll('.qv-squad-pitch-view .name'), ({ textContent }) => textContent);
/**
 * At least two rows, because the tests tap the second one.
 */
const waitForRows = (): Promise<void> => vi.waitFor(() => expect(getRows().length).toBeGreaterThan(1));

/** Opens the latest team and answers its starters. */
async function open(
  screen: QVTOTWSquadOverviewViewController | QVTOTWSquadSplitViewController,
): Promise<(string | null)[]> {
  const { data } = await resultOf(services.Squad.requestTOTWHistory());
  const squad = await resultOf(services.Squad.requestTOTWSquad(data!.squads[0]!.getId()));
  screen.initWithSquad(squad.data!.squad!);
  stack = openScreen(screen);
  // Eleven names mean that the starters have been drawn; before that there is nothing to compare
  // with.
  await vi.waitFor(() => expect(readPitch()).toHaveLength(11));
  return readPitch();
}

test('an earlier team is chosen from the list, and shown with its players', async () => {
  document.body.className = 'phone';
  const latest = await open(new QVTOTWSquadOverviewViewController());
  tap(find('.totw-history-icon'));
  await waitForRows();
  // Going back without a choice must leave the latest team on the pitch.
  stack.goBack();
  await vi.waitFor(() => expect(readPitch()).toEqual(latest));

  tap(find('.totw-history-icon'));
  await waitForRows();
  // Fails once only, so that the same tap succeeds the second time.
  game.world.faults.add({ path: '/featuredsquad/', status: 409, times: 1 });
  tap(getRows()[1]!);
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.TOTW.loadfail']));
  // After the failure the first selected row is row 0 again, the team that is still current.
  expect(
    getRows()
      .map((row) => row.classList.contains('selected'))
      .indexOf(true),
  ).toBe(0);

  tap(getRows()[1]!);
  await vi.waitFor(() => expect(find('.qv-totw-squad-list-view')).toBeNull());
  expect(readPitch()).toHaveLength(11);
  expect(readPitch()).not.toEqual(latest);
  // The title follows the chosen team, as the overview takes it from the squad's name.
  expect(stack.getCurrentController()!.getNavigationTitle()).toBe('Week 3');
});

test('a team for which the user has not waited is not taken', async () => {
  document.body.className = 'phone';
  await open(new QVTOTWSquadOverviewViewController());
  // Spied on only after `open`, which makes its own request, so `results[0]` belongs to the tap on
  // the row.
  const load = vi.spyOn(services.Squad, 'requestTOTWSquad');
  tap(find('.totw-history-icon'));
  await waitForRows();
  tap(getRows()[1]!);
  stack.goBack();
  // The late answer must have arrived before the check, otherwise the test would pass without
  // proving anything.
  await resultOf(load.mock.results[0]!.value as ReturnType<typeof services.Squad.requestTOTWSquad>);
  const pitch = stack.getCurrentController() as QVTOTWSquadOverviewViewController;
  await vi.waitFor(() => expect(pitch.isViewDisplayed()).toBe(true));
  // Index 0 is still the latest team: the answer was dropped because the list was no longer
  // displayed.
  expect(pitch.getTOTWHistoryViewModel().getIndex()).toBe(0);
});

test('on a tablet the list stays beside the pitch', async () => {
  document.body.className = 'landscape';
  const latest = await open(new QVTOTWSquadSplitViewController());
  await waitForRows();
  tap(getRows()[1]!);
  await vi.waitFor(() => expect(readPitch()).not.toEqual(latest));
  expect(getRows()[1]!.classList).toContain('selected');
});

test('is copied once, and without room for it the user hears why not', async () => {
  document.body.className = 'phone';
  // The club has 4 squads after the first copy, which fills the 4 slots, and the next attempt is
  // refused.
  game.world.settings.set('squadSlots', 4);
  await open(new QVTOTWSquadOverviewViewController());
  const button = find<HTMLButtonElement>('.copy-squad-icon');
  // Three taps in a row, without waiting: the last two fall into the running copy and are ignored,
  // hence a single message.
  for (let times = 0; times < 3; times += 1) tap(button);
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.squad.created']));
  expect(game.club.squads.squads.size).toBe(4);
  tap(button);
  await vi.waitFor(() => expect(toasts).toContain('*popup.error.squadsFull'));
});

test('says so when it cannot be copied', async () => {
  document.body.className = 'phone';
  await open(new QVTOTWSquadOverviewViewController());
  // Limited to POST, so only the creation of the copy is refused.
  game.world.faults.add({ path: '/squad', method: 'POST', status: 409 });
  tap(find('.copy-squad-icon'));
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.squad.copyFailed']));
});
