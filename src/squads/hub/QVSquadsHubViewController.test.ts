/*
 * Runs the hub screen in an opened club and checks what its three tiles show and where they lead.
 * Each test calls `open` itself, after it has set up the faults or spies that must be there before
 * the first requests go out. `game` and `stack` are shared: the first is made anew before each
 * test, the second is set by `open` and released afterwards.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import type { ServiceResult } from '../../backend/requests/results.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { repositories, services } from '../../registries.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import type { LoadedSquad } from '../data/requests/QVSquadDAO.ts';
import { QVSquadsHubViewController } from './QVSquadsHubViewController.ts';

let game: OpenClub;
let stack: QVNavigationController;

beforeEach(async () => {
  game = await openClub();
  document.body.className = 'phone';
  // The squads service keeps a cache, and a squad left there by an earlier test could answer in
  // place of a request.
  services.Squad.resetSquadsCache();
});

afterEach(async () => {
  // Work still under way ends first, while the screens it may touch exist.
  await untilIdle();
  stack.dealloc();
});

/**
 * In the order in which the hub lays them out: 0 is the active squad, 1 the squad list, 2 the team
 * of the week.
 */
const getTiles = (): HTMLElement[] => Array.from(document.querySelectorAll('.tile'));

async function open(): Promise<void> {
  const hub = new QVSquadsHubViewController();
  hub.init();
  stack = openScreen(hub);
  await untilIdle();
}

test('shows the active squad, and opens it', async () => {
  await open();
  await vi.waitFor(() => expect(getTiles()[0]!.textContent).toContain('Night shift'));
  tap(getTiles()[0]!);
  await vi.waitFor(() => expect(document.querySelector('.qv-squad-pitch-view')).not.toBeNull());
});

test('shows the eleven in their places, as a picture that says nothing of its own', async () => {
  vi.spyOn(services.Localization, 'localize').mockReturnValue('Word'); // the keys would take the pitch's room
  await open();
  const cards = await vi.waitFor(() => {
    const found = Array.from(document.querySelectorAll<HTMLElement>('.tile .squad-on-pitch > .item'));
    expect(found).toHaveLength(11);
    return found;
  });
  // Left and top together make one string per card, so eleven different strings mean that no two
  // cards share a place.
  const places = cards.map((card) => `${card.offsetLeft} ${card.offsetTop}`);
  expect(new Set(places).size).toBe(11);
  expect(cards.every((card) => card.closest('[aria-hidden="true"]'))).toBe(true);
});

test('a player whose sale ends while the screen shows leaves the pitch', async () => {
  await open();
  // The pitch also shows slots without a player, so counting all cards would give eleven before
  // and after the sale.
  const getPlayers = () => document.querySelectorAll('.tile .squad-on-pitch > .item:not(.empty)');
  await vi.waitFor(() => expect(getPlayers()).toHaveLength(11));
  const { data } = await resultOf(services.Squad.requestSquadByType('active'));
  await resultOf(services.Item.discard(data!.squad!.getSlot(9).item));
  await vi.waitFor(() => expect(getPlayers()).toHaveLength(10));
});

test('says so when the active squad cannot be opened, and stays', async () => {
  game.world.faults.add({ path: '/squad', status: 409 });
  const toasts = hearToasts();
  await open();
  // The load on appearing has met the same fault by now, but only a tap may bring a message.
  expect(toasts).toEqual([]);
  tap(getTiles()[0]!);
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.squad.failedToLoad']));
  await untilIdle();
  // Three tiles are still there, so no other screen has taken the hub's place.
  expect(getTiles()).toHaveLength(3);
});

test('opens the list even when there is nothing to show in it', async () => {
  game.world.faults.add({ path: '/squad/', status: 409 });
  repositories.Squad.removeSquads(game.club.personaId);
  await open();
  tap(getTiles()[1]!);
  await vi.waitFor(() =>
    expect(document.querySelectorAll('.qv-squad-list-view h3, .qv-squad-list-view h2')).not.toHaveLength(0),
  );
  expect(document.querySelector('.qv-squad-table-cell-view')).toBeNull();
});

test('the team of the week is closed until there has been one', async () => {
  game.world.faults.add({ path: '/fullhistory', status: 200, body: '{"featuredSquads":[]}' });
  await open();
  const tile = getTiles()[2]!;
  await vi.waitFor(() => expect(tile.classList).toContain('disabled'));
  expect(tile.textContent).toContain('*tile.disabled.totw');
});

test('a team of the week that comes late is not put over what the user has opened since', async () => {
  game.world.faults.add({ path: '/featuredsquad/9', delay: 100 });
  await open();
  const answer = vi.spyOn(services.Squad, 'requestTOTWSquad');
  tap(getTiles()[2]!);
  // The spy's first result exists only if the tap has already sent the request, so this line also
  // relies on the handler not waiting beforehand.
  const team = resultOf(answer.mock.results[0]!.value as ServiceResult<LoadedSquad>);
  // A second tap while the first request runs must not send another; the count at the end checks
  // this.
  tap(getTiles()[2]!);
  tap(getTiles()[1]!);
  await vi.waitFor(() => expect(document.querySelector('.qv-squad-list-view')).not.toBeNull());
  const list = stack.getCurrentController();
  await team;
  await untilIdle();
  // Compares the controller itself, since a late push would have put another one on top of the
  // list.
  expect(stack.getCurrentController()).toBe(list);
  expect(answer).toHaveBeenCalledOnce();
});
