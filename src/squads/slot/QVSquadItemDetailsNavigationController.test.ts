/*
 * Drives the slot details of a squad through the page as a user would and checks the outcome on
 * the screen, in the squad's records and in the club behind the services. Each test starts with a
 * newly opened club and its active squad; show() then builds the details for one place and puts
 * them on a stack. Taps go to real elements, and vi.waitFor repeats a check until the requests
 * behind it have been answered. As the stack is released after every test, each test has to call
 * show().
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../../test/countLeftovers.ts';
import { tap } from '../../../test/Finger.ts';
import { getChanges, openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { answerDialogs, findButton, getChoices, press } from '../../../test/showDetails.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { ItemType } from '../../items/enums/itemEnums.ts';
import { QVItemEntity, type QVItemEntityOptions } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import { QVSquadItemDetailsNavigationController } from './QVSquadItemDetailsNavigationController.ts';

/**
 * Indices of places in the squad. The manager's doubles as a divisor in the last test, where
 * counting up to it reaches the players' places alone.
 */
const [STRIKER, SUBSTITUTE, MANAGER] = [9, 11, 23];

let open: OpenClub;
let squad: QVSquadEntity;
let stack: QVNavigationController;
let details: QVSquadItemDetailsNavigationController;
let toasts: string[];

beforeEach(async () => {
  open = await openClub();
  toasts = hearToasts();
  squad = (await resultOf(services.Squad.requestSquadByType('active'))).data!.squad!;
  // Opening the club and loading the squad send requests too. Dropping them leaves those that the
  // test itself causes.
  open.sent.length = 0;
});

afterEach(() => stack.dealloc());

/**
 * The layout class is on the body before the controller exists, so the screen comes up in that
 * layout from the start. The squad and the place have to be set before the stack opens the
 * controller.
 */
function show(slotIndex: number, layout = 'phone'): void {
  document.body.className = layout;
  details = new QVSquadItemDetailsNavigationController();
  details.initWithSquad(squad, slotIndex);
  stack = openScreen(details);
}

/** Whom the back end has in the slot. */
const getStored = (slotIndex: number): number | string | undefined =>
  open.club.squads.find(squad.getId()).players[slotIndex]?.id || undefined;
const getRows = (): HTMLElement[] => Array.from(document.querySelectorAll('.paginated-item-list .listVOQItem'));
/**
 * Counts the changes sent to a squad's address, whichever squad it is. Sales and other changes
 * don't count.
 */
const countSaves = (): number => getChanges(open).filter((request) => request.includes('/squad/')).length;

/**
 * Starts the search from the filters and waits for its results. The first tap is repeated until
 * the button exists, since the filters may still be on their way. More than two rows are required,
 * so that a test can pick one and still find a different one.
 */
async function findCandidates(): Promise<void> {
  await vi.waitFor(() => tap(document.querySelector('.qv-club-search-filters-view .primary')!));
  await vi.waitFor(() => expect(getRows().length).toBeGreaterThan(2));
  await untilIdle();
}

// Every button is tapped twice in a row, before the first save can have been answered. The three
// steps must still lead to three saves in all.
test('a place is cleared, filled and swapped, once each, however often it is tapped', async () => {
  show(STRIKER);
  const remove = findButton('infopanel.label.storeInClub')!;
  tap(remove);
  tap(remove);
  await vi.waitFor(() => expect(getStored(STRIKER)).toBeUndefined());
  await vi.waitFor(() => expect(getChoices()).toEqual(['infopanel.label.addplayer', 'infopanel.button.searchslot']));
  // Taken while the place is empty: it is the base for the gain that the search results promise.
  const chemistry = squad.getChemistry();

  press('infopanel.label.addplayer');
  await findCandidates();
  const outlook = getRows()[0]!.querySelector('.qv-list-chemistry-tag-view')!.textContent!;
  const add = getRows()[0]!.querySelector('.btnAction')!;
  tap(add);
  tap(add);
  await vi.waitFor(() => expect(toasts).toContain('*infopanel.label.swapped'));
  // The tag in the row foretold the gain before the player was added. Had the chemistry gone from
  // 20 to 23, the tag would have to contain " +3".
  expect(outlook).toContain(` +${squad.getChemistry() - chemistry}`);
  expect(getStored(STRIKER)).toBe(squad.getSlot(STRIKER).item.id);

  await findCandidates();
  // Looks for someone with another name than the player just added, so that the swap really
  // changes who holds the place. With no such row the index is -1 and the tap below fails.
  const next = getRows().findIndex(
    (row) => !row.textContent!.includes(squad.getSlot(STRIKER).item.getStaticData().name),
  );
  const before = squad.getSlot(STRIKER).item.id;
  tap(getRows()[next]!.querySelector('.rowContent')!);
  const swap = document.querySelector('.CompareDetails .btn-standard')!;
  tap(swap);
  tap(swap);
  // One message for filling and one for swapping; clearing the place gave none.
  await vi.waitFor(() => expect(toasts).toHaveLength(2));
  expect(getStored(STRIKER)).not.toBe(before);
  expect(countSaves()).toBe(3);

  stack.goBack(); // from the filters to the place
  expect(details.getCurrentController()).toBe(details.getRootController());
  // The inner stack is at its root now, so this step back leaves it and pops the stack around it.
  stack.goBack();
  expect(stack.getCurrentController()).toBe(stack.getRootController());
});

test('a sale that the user has confirmed empties the place, even when he or she has gone on meanwhile', async () => {
  show(STRIKER);
  // Kept from the start, because the slot holds another item once the sale is through.
  const { id } = squad.getSlot(STRIKER).item;
  answerDialogs(false);
  press('infopanel.label.quickSell');
  // Refusing the dialog must release the button again, or the second attempt below couldn't begin.
  await vi.waitFor(() => expect(findButton('infopanel.label.quickSell')!.disabled).toBe(false));
  expect(squad.getSlot(STRIKER).isValid()).toBe(true);
  answerDialogs(true);
  press('infopanel.label.quickSell');
  // Moves on while the sale is still under way. The sale has to empty the place it was started
  // from and leave the substitute, now in view, alone.
  details.setSlot(SUBSTITUTE);
  await vi.waitFor(() => expect(squad.getSlot(STRIKER).isValid()).toBe(false));
  await vi.waitFor(() => expect(countSaves()).toBe(1));
  expect([open.club.items.has(id as number), squad.getSlot(SUBSTITUTE).isValid()]).toEqual([false, true]);
  await resultOf(services.Squad.requestSquadList()); // the app looks for the player in all squads
});

test('a price that was typed stays while the user compares it, and when the squad is loaded anew', async () => {
  show(STRIKER);
  press('infopanel.label.quickList');
  const isOpen = () => document.querySelector('.qv-quick-list-panel-view')?.classList.contains('open');
  await vi.waitFor(() => expect(isOpen()).toBe(true));
  // Looked up anew each time, since the panel's elements may be replaced between two checks.
  const getPrice = () => document.querySelectorAll<HTMLInputElement>('.qv-quick-list-panel-view input')[1]!;
  getPrice().value = '45000';
  press('infopanel.label.findallitems');
  await vi.waitFor(() => expect(details.getCurrentController()).not.toBe(details.getRootController()));
  stack.goBack();
  await vi.waitFor(() => expect([isOpen(), getPrice().value]).toEqual([true, '45000']));
  // Loading replaces the squad's records. The panel must keep its state, because the place still
  // holds the same player.
  await resultOf(services.Squad.requestSquadById(squad.getId()));
  expect([isOpen(), getPrice().value]).toEqual([true, '45000']);
  // Another place means another player, so the panel closes here.
  details.setSlot(SUBSTITUTE);
  expect(isOpen()).toBe(false);
});

test('a squad that cannot be saved tells so', async () => {
  show(STRIKER);
  // Makes the club refuse the save. The list of messages is compared as a whole, so a message of
  // success beside the failure would fail the test.
  open.world.faults.add({ path: '/squad/', method: 'PUT', status: 409 });
  press('infopanel.label.storeInClub');
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.squad.failedToSave']));
});

// Place 10 comes right after the manager in the order of places, so one step to the left leads
// from 10 to 23.
test('stepping through the places while searching moves the details along, and turns the search to managers', async () => {
  show(10, 'landscape');
  const seen: (number | undefined)[] = [];
  const searches: string[] = [];
  details.onSlotChange.observe(seen, (_, { slot }) => seen.push(slot?.index));
  details.onSearchStarted.observe(searches, () => searches.push('started'));
  details.onSearchEnded.observe(searches, () => searches.push('ended'));
  press('infopanel.label.swapplayer');
  await vi.waitFor(() => tap(document.querySelector('.qv-club-search-filters-view .btn-left')!));
  await vi.waitFor(() => expect(seen).toEqual([MANAGER]));
  await findCandidates();
  expect(getRows().every((row) => row.querySelector('.manager, [class*="manager"]'))).toBe(true);
  details.setSlot(SUBSTITUTE);
  // The first 'ended' comes from the details being shown at the beginning, which notifies as well.
  // Stepping to the manager adds nothing, as the search stays open; setSlot returns to the details
  // and ends it.
  await vi.waitFor(() => expect(searches).toEqual(['ended', 'started', 'ended']));
  expect(document.querySelector('.position-container')!.textContent).toBe('*dock.label.substitutes');
});

test('a team of the week can only be looked at', () => {
  squad.setTOTW(true);
  // Leaves one place empty, to show that a team of the week has no card for it.
  squad.removeItemFromSlot(STRIKER);
  show(0);
  expect(document.querySelectorAll('.detail-card')).toHaveLength(
    squad.getPlayers().filter((slot) => slot.isValid()).length,
  );
  expect(getChoices()).toEqual(['extendedPlayerInfo.general.playerBio', 'infopanel.label.findallitems']);
});

/**
 * Last parts of the text keys that each of the three cases below has in common.
 */
const always = ['playerBio', 'searchslot', 'findallitems', 'swapplayer'];

// A planned player isn't owned, so selling, listing and applying items drop out, and he is removed
// from the squad instead of stored in the club. 'quickSell0' is the label with the discard value,
// 0 here, after it.
test.each<[string, QVItemEntityOptions, string[]]>([
  ['can be traded', { tradable: true }, ['button', 'quickList', 'quickSell0', 'sendTradePile', 'storeInClub']],
  ["can't be traded", { tradable: false }, ['button', 'quickSell0', 'storeInClub']],
  ['is only planned', { concept: true, tradable: true }, ['removefromsquad']],
])('what there is to do with a player who %s', (_, options, choices) => {
  const { definitionId, rating } = squad.getSlot(STRIKER).item;
  const item = new QVItemEntity({ id: 5, definitionId, rating, type: ItemType.PLAYER, stackCount: 1, ...options });
  squad.addItemToSlot(STRIKER, item);
  show(STRIKER);
  // 'panel.applyitem.button' becomes 'button', for instance. Both lists are sorted before they are
  // compared, so the order isn't checked here.
  const names = getChoices().map((key) => key.split('.').at(-1));
  expect(names.toSorted()).toEqual([...always, ...choices].toSorted());
});

test.each(['phone', 'landscape'])(
  'whoever has filled places a hundred times leaves nothing behind: %s',
  async (layout) => {
    // One full visit: open a place, search, look at a candidate, then release the stack while all
    // that is still open.
    const look = async (): Promise<void> => {
      show(STRIKER, layout);
      press('infopanel.label.swapplayer');
      await findCandidates();
      tap(getRows()[0]!.querySelector('.rowContent')!);
      stack.dealloc();
      document.body.replaceChildren();
      await untilIdle();
    };
    // A first visit outside the count, so that whatever is set up once and kept isn't taken for a
    // leftover.
    await look();
    const leftovers = await countLeftovers(async () => {
      await look();
      for (let opening = 0; opening < 100; opening += 1) {
        // The remainder runs from 0 to 22 and starts over: opening 25 shows place 2.
        show(opening % MANAGER, layout);
        stack.dealloc();
        document.body.replaceChildren();
      }
      // Leaves delayed work 350 ms to finish before the leftovers are counted.
      await new Promise((resolve) => setTimeout(resolve, 350));
    });
    expect(leftovers).toEqual(NOTHING_LEFT);
  },
);
