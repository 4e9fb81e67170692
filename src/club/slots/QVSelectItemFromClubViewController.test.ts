/*
 * Runs the list of candidates for a place of the active squad against a simulated club, and checks
 * what is shown, what is requested and what ends up in the squad. The set-up opens the club,
 * fetches the squad and then empties the log of requests, so that a test counts its own. A helper
 * opens the list for a slot on top of an empty screen and waits for the first rows. Faults and
 * sales are put into the club from outside to see how the list copes with them.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { openClub, sellOnConsole, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { scrollTo } from '../../../test/scrollTo.ts';
import { ItemSearchFeature } from '../../cards/search/options/optionEnums.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { ItemPile, ItemType } from '../../items/enums/itemEnums.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../items/search/searchEnums.ts';
import { controllers, repositories, services } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVSelectItemFromClubViewController } from './QVSelectItemFromClubViewController.ts';

/**
 * Places in the squad. Slot 9 belongs to the starting eleven (0 to 10), slot 11 is on the bench,
 * and 23 is the manager's, after the 23 players.
 */
const [STRIKER, SUBSTITUTE, MANAGER] = [9, 11, 23];

let open: OpenClub;
let squad: QVSquadEntity;
let stack: QVNavigationController;
let toasts: string[];

beforeEach(async () => {
  open = await openClub();
  document.body.className = 'phone';
  toasts = hearToasts();
  squad = (await resultOf(services.Squad.requestSquadByType('active'))).data!.squad!;
  // Opening the club and fetching the squad have already sent requests, which must not count.
  open.sent.length = 0;
});

afterEach(() => stack.dealloc());

const getRows = (): HTMLElement[] => Array.from(document.querySelectorAll('.paginated-item-list .listVOQItem'));
const getNames = (): string[] => getRows().map((row) => row.querySelector('h3')!.textContent ?? '');
const countSearches = (): number => open.sent.filter((request) => request.endsWith('/club')).length;

async function show(
  slotIndex: number,
  changes: Partial<QVSearchCriteriaDTO> = {},
  feature: ItemSearchFeature = ItemSearchFeature.CLUB,
): Promise<void> {
  const criteria = new QVSearchCriteriaDTO();
  // The changes come last, so a test can override even the type.
  Object.assign(criteria, { type: slotIndex === MANAGER ? SearchType.STAFF : SearchType.PLAYER, ...changes });
  const screen = new QVSelectItemFromClubViewController();
  screen.setClubSearchType(feature);
  screen.initWithCriteriaAndSquad(criteria, squad, slotIndex);
  // The empty screen takes the part of the filters. The list needs something below it to go back
  // to once a place is filled.
  stack = openScreen(new KXViewController());
  stack.pushViewController(screen);
  await vi.waitFor(() => expect(getRows().length).toBeGreaterThan(0));
  await untilIdle();
}

test('fills each page with players who are not in the squad yet, and turns back without asking again', async () => {
  await show(SUBSTITUTE);
  const first = getNames();
  // A request asks for 21 items, yet 20 are shown, as the last one just tells that there is
  // another page. A place on the bench has no say in the chemistry, hence no tags.
  expect([first.length, document.querySelectorAll('.qv-list-chemistry-tag-view').length]).toEqual([20, 0]);
  tap(document.querySelector('.next')!);
  await vi.waitFor(() => expect(getNames()).not.toEqual(first));
  // Counted after the second page has loaded, so that turning back can be shown to add nothing.
  const requests = open.sent.length;
  expect(getRows()).toHaveLength(20);
  tap(document.querySelector('.prev')!);
  document.querySelector('.paginated-item-list--rows')!.scrollTop = 0;
  await vi.waitFor(() => expect(getNames()[0]).toBe(first[0]));
  expect(open.sent).toHaveLength(requests);
});

test('a search that fails leads back to the filters', async () => {
  // The first request fails while the list is still empty, and only then does the screen go back.
  // With items in hand it would keep showing them.
  open.world.faults.add({ path: '/club', status: 409, times: 1 });
  const screen = new QVSelectItemFromClubViewController();
  screen.initWithCriteriaAndSquad(
    Object.assign(new QVSearchCriteriaDTO(), { type: SearchType.PLAYER }),
    squad,
    STRIKER,
  );
  stack = openScreen(screen);
  await vi.waitFor(() => expect(stack.getCurrentController()).toBe(stack.getRootController()));
  expect(open.dialogs).toHaveLength(1);
});

test('whoever comes back from a comparison finds the list where it was', async () => {
  await show(STRIKER);
  const list = document.querySelector('.paginated-item-list--rows')!;
  const searches = countSearches();
  await scrollTo(list, 400);
  tap(getRows()[5]!.querySelector('.rowContent')!);
  expect(document.querySelector('.CompareDetails')).not.toBeNull();
  stack.goBack();
  await new Promise((resolve) => setTimeout(resolve, 20)); // the marks of the squad are renewed
  // On return the list is shown from what has been loaded already: the scroll position is kept and
  // no further club search is sent.
  expect([list.scrollTop, countSearches()]).toEqual([400, searches]);
});

test('who was sold on a console is no longer offered to whoever comes back, and the page stays', async () => {
  await show(STRIKER);
  const first = getNames();
  tap(document.querySelector('.next')!);
  await vi.waitFor(() => expect(getNames()).not.toEqual(first));
  const names = getNames().slice(0, 9); // those in sight
  sellOnConsole(open, names[3]);
  await stack.getCurrentController()!.loadAnew();
  // Of the nine names in sight the one at index 3 has gone, which leaves eight, and those after it
  // have moved up by one.
  expect(getNames().slice(0, 8)).toEqual(names.toSpliced(3, 1));

  // Now the club counts as outdated and its search fails for good. The list has to stay as it was,
  // and the user isn't bothered with a dialog.
  repositories.Item.getClub().outdate();
  open.world.faults.add({ path: '/club', status: 500 });
  await stack.getCurrentController()!.loadAnew();
  expect([getNames().slice(0, 8), open.dialogs]).toEqual([names.toSpliced(3, 1), []]);
});

test('a player to plan with whom the club has is the own one', async () => {
  // The remainder keeps the lowest 24 bits of the id, which is what databaseId is compared with: 2
  // ** 24 + 5 would give 5.
  const isInSquad = (id: number): boolean => squad.getPlayers().some(({ item }) => item.databaseId === id % 2 ** 24);
  // Someone whom the club owns outright and who is not in the squad yet, so that the search for
  // the own copy must find him.
  const spare = open.club
    .inPile(ItemPile.CLUB)
    .find(({ definition: { type, id }, loan }) => type === ItemType.PLAYER && !loan && !isInSquad(id))!;
  await show(STRIKER, { defId: [spare.definition.id] }, ItemSearchFeature.CONCEPT);
  tap(getRows().at(-1)!.querySelector('.btnAction')!);
  await vi.waitFor(() => expect(toasts).toEqual(['*infopanel.label.swapped']));
  // The squad on the back end has to hold the id of the club's own item, which the item to plan
  // with doesn't have.
  expect(open.club.squads.find(squad.getId()).players[STRIKER]!.id).toBe(spare.id);
});

test('a new manager brings tactics along, unless the user has asked not to hear of them', async () => {
  // Replaced by a mock, so the calls can be counted and no further screen opens.
  controllers.openManagerPreset = vi.fn();
  await show(MANAGER);
  tap(getRows()[0]!.querySelector('.btnAction')!);
  // Needs no waiting: for an item that the club has, the tap fills the place synchronously, so the
  // squad's manager is already the new one.
  expect(controllers.openManagerPreset).toHaveBeenCalledWith(squad.getManager().item, squad, true);
  stack.dealloc();
  services.UserSettings.setUserItem('DONT_SHOW_APPLY_PRESET_POPUP', 'true');
  await show(MANAGER);
  tap(getRows()[0]!.querySelector('.btnAction')!);
  // Still the one call from before, as the second swap has added none.
  expect(controllers.openManagerPreset).toHaveBeenCalledOnce();
  // Both managers were saved nevertheless, and each has given its message.
  await vi.waitFor(() => expect(toasts).toHaveLength(2));
});
