/*
 * Plays whole visits to the undo discard screen against a simulated club, from the sale of players
 * to what the page, the toasts and the request log show afterwards. sell puts dated sales into the
 * club, open shows the phone or the tablet screen depending on the class of the body, and turn,
 * pick and recover act as the user would. The variables game, stack and toasts are shared and set
 * up again for each test, so sales have to be made before open if the first answer is to contain
 * them.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { definitions } from '../../../sandbox/world/football/definitions.ts';
import { toItemData } from '../../../sandbox/world/state/Item.ts';
import { countLeftovers, NOTHING_LEFT } from '../../../test/countLeftovers.ts';
import { tap, untilNextTap } from '../../../test/Finger.ts';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { scrollTo } from '../../../test/scrollTo.ts';
import { outdateData } from '../../app/outdateData.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { isPhone } from '../../core/appMain.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { ItemPile, ItemType } from '../../items/enums/itemEnums.ts';
import { factories, repositories, services } from '../../registries.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVUndoDiscardSplitViewController } from './QVUndoDiscardSplitViewController.ts';
import { QVUndoDiscardViewController } from './QVUndoDiscardViewController.ts';

const { DISCARD_RETRIEVAL_LIMIT, UNDO_DISCARD_ENABLED } = QVServerSettingsRepository.KEY;
/**
 * Months count from 0, so this is 10 January. Starting at noon keeps sales that are a minute apart
 * on one day: the eighth of them falls at 11:53.
 */
const NOON = new Date(2027, 0, 10, 12).getTime();
const DAY = 86400;
const SHOWN_PER_PAGE = 3;

let game: OpenClub;
let stack: QVNavigationController | undefined;
let toasts: string[];

beforeEach(async () => {
  // Only the date stands still. Timeouts run as usual, so waiting for answers and for the page
  // still works.
  vi.useFakeTimers({ now: NOON, toFake: ['Date'] });
  game = await openClub();
  game.club.discarded = [];
  for (const item of game.club.inPile(ItemPile.PURCHASED)) game.club.remove(item);
  // The limit of 4 goes both to the simulated world and to the app's own repository, so the two
  // agree. The tests then expect 3 players on a page.
  game.world.settings.set(DISCARD_RETRIEVAL_LIMIT, SHOWN_PER_PAGE + 1);
  repositories.ServerSettings.setSettingByKey(DISCARD_RETRIEVAL_LIMIT, SHOWN_PER_PAGE + 1);
  document.body.className = 'phone';
  toasts = hearToasts();
});

afterEach(close);

/** The details ask for the squad, and its answer must not come when there is no app any more. */
async function close(): Promise<void> {
  await resultOf(services.Squad.requestSquadByType('active'));
  // The test for leftovers closes the stack itself and afterEach does so again. Clearing the
  // variable makes the second call do nothing here.
  stack?.dealloc();
  stack = undefined;
}

/** Lets the user have sold players, one a minute. Answers their names, the one who was sold last first. */
function sell(count: number, daysAgo = 0): string[] {
  const players = [...definitions().values()].filter(({ type }) => type === ItemType.PLAYER);
  // Each day takes its own stretch of 20 definitions, so names of different days don't mix as long
  // as count is at most 20. sell(2, 1) uses definitions 20 and 21 and dates them yesterday at
  // 12:00 and 11:59.
  const items = players.slice(daysAgo * 20, daysAgo * 20 + count).map((definition) => game.world.mint.make(definition));
  const sales = items.map((item, index) => ({ item, date: NOON / 1000 - daysAgo * DAY - index * 60 }));
  // The club keeps its sales with the oldest first, while the answer has the newest first. New
  // sales go in front of those already there, so a test has to sell for the later day before the
  // earlier one.
  game.club.discarded = [...sales.toReversed(), ...game.club.discarded];
  // Names are built the same way as the app builds its items, which makes them comparable with the
  // text on the page.
  return items.map((item) => factories.Item.createItem(toItemData(item)).getStaticData().name);
}

async function open(): Promise<void> {
  const screen = isPhone() ? new QVUndoDiscardViewController() : new QVUndoDiscardSplitViewController();
  screen.init();
  stack = openScreen(screen);
  await vi.waitFor(() => expect(find('.qv-undodiscard-status-bar .value')?.textContent).not.toBe(''));
  await untilIdle();
}

const find = (selector: string): HTMLElement | null => document.querySelector<HTMLElement>(selector);
const readAll = (selector: string): string[] =>
  Array.from(document.querySelectorAll(`.qv-undo-discard-view ${selector}`), ({ textContent }) => textContent);
const getNames = (): string[] => readAll('h3.name');
const getRestores = (): string | undefined => readAll('.qv-undodiscard-status-bar--restore > .value')[0];

async function turn(to: 'next' | 'prev'): Promise<void> {
  tap(find(`.qv-undo-discard-view .${to}`)!);
  await untilIdle();
}

/** Chooses a day in the phone's own picker. */
function pick(daysAgo: number): void {
  const picker = document.querySelector<HTMLSelectElement>('.qv-undo-discard-view select')!;
  picker.selectedIndex = daysAgo;
  picker.dispatchEvent(new Event('change'));
}

async function recover(): Promise<void> {
  // Looked up afresh on each attempt, because the details may not have been drawn when the waiting
  // begins.
  const getButton = () => Array.from(document.querySelectorAll('.DetailPanel button'))[0]!;
  await vi.waitFor(() => expect(getButton()).toBeDefined());
  tap(getButton());
  await vi.waitFor(() => expect(toasts).toContain('*notification.undoDiscard.success'));
  // Emptied in place, since this is the array the toasts are collected in. With the old message
  // left in it, a second recovery in the same test would seem finished at once.
  toasts.length = 0;
}

test('lists a day from its end, page by page, and asks for more only while there is more', async () => {
  const names = sell(8);
  sell(2, 1);
  await open();
  // Eight sales make pages of 3, 3 and 2. The two from yesterday must not turn up on any of them.
  const pages = [getNames()];
  for (const to of ['next', 'next', 'prev', 'next'] as const) {
    await turn(to);
    pages.push(getNames());
  }
  const [first, second, third] = [names.slice(0, 3), names.slice(3, 6), names.slice(6)];
  expect(pages).toEqual([first, second, third, second, third]);
  expect(find('.qv-undo-discard-view .next')!.checkVisibility()).toBe(false);
  // Five pages were looked at with three requests: opening the screen and the first two steps
  // forward. Going back and forward again uses what is already loaded.
  expect(game.sent).toEqual(Array.from({ length: 3 }, () => 'GET /qv/game/jw27/discarded/players'));
});

test('whoever comes back from a player finds the page again, and later who was sold on a console meanwhile', async () => {
  const names = sell(6);
  // This takes away the newest sale, names[0]. The list then holds names 1 to 5, with 4 and 5 on
  // the second page, which is why slice(4) is expected there.
  const sale = game.club.discarded.pop()!; // the last one, who is yet to be sold
  await open();
  await turn('next');
  tap(document.querySelectorAll('.qv-undo-discard-view h3.name')[1]!);
  await untilIdle();
  stack!.popViewController();
  await untilIdle();
  expect([getNames(), find('.qv-undo-discard-view .next')!.checkVisibility()]).toEqual([names.slice(4), false]);
  await turn('prev');
  game.club.discarded.push(sale);
  outdateData(); // the app does so first
  stack!.getCurrentController()!.loadAnew();
  // The sale that was put back is the newest, so the first page moves from names 1 to 3 to names 0
  // to 2.
  await vi.waitFor(() => expect(getNames()).toEqual(names.slice(0, 3)));
});

test('whoever was away still looks at the same page, however far down', async () => {
  const names = sell(8);
  await open();
  await turn('next');
  await turn('next');
  const list = find('.paginated-item-list--rows')!;
  // The last page has only two rows. The small fixed height leaves something to scroll, so that a
  // lost position would be noticed.
  list.style.cssText = 'flex: none; height: 50px';
  await scrollTo(list, 20);
  outdateData(); // the app does so first
  game.sent.length = 0;
  stack!.getCurrentController()!.loadAnew();
  await untilIdle();
  expect([getNames(), find('.qv-undo-discard-view .next')!.checkVisibility()]).toEqual([names.slice(6), false]);
  expect(list.scrollTop).toBe(20);
  // The log was emptied before the reload, so these are its requests alone: three, to get as far
  // as the third page again.
  expect(game.sent).toHaveLength(3);
});

test('goes on with the day that is listed until another one is asked for', async () => {
  const today = sell(5);
  const before = sell(1, 2);
  await open();
  // Choosing in the picker asks for nothing yet. The next page therefore still belongs to today,
  // and only the tap on the search button changes the day.
  pick(2);
  await turn('next');
  expect(getNames()).toEqual(today.slice(3));
  const search = find('.qv-undodiscard-status-bar .primary')!;
  tap(search);
  await vi.waitFor(() => expect(getNames()).toEqual(before));
  // The button is off once the chosen day is the one that is listed; choosing another day turns it
  // on again.
  expect(search.hasAttribute('disabled')).toBe(true);
  pick(4);
  tap(search);
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.undoDiscard.zeroResultsForPeriod']));
  expect(readAll('.base-no-results-title')).toEqual(['*undoDiscard.emptyListMessage']);
});

test('gets a player back, as often as the user may', async () => {
  const names = sell(3);
  // This leaves the user a single recovery. The test uses it up, so the button is disabled
  // afterwards and the count reads 0.
  game.club.restored.add(4);
  await open();
  const { coins } = game.club;
  tap(document.querySelectorAll('.qv-undo-discard-view h3.name')[1]!);
  await recover();
  const [back] = game.club.inPile(ItemPile.PURCHASED).slice(-1);
  expect(factories.Item.createItem(toItemData(back!)).getStaticData().name).toBe(names[1]);
  expect(game.club.coins).toBeLessThan(coins);
  expect(document.querySelector('.DetailPanel button')!.hasAttribute('disabled')).toBe(true);
  stack!.popViewController();
  await vi.waitFor(() => expect([getNames(), getRestores()]).toEqual([[names[0], names[2]], '0']));
});

test('shows on a tablet who is next, until nobody is left', async () => {
  document.body.className = 'landscape';
  const names = sell(2);
  await open();
  const getSelected = () => readAll('.selected h3.name');
  // Nobody was tapped: on a tablet the current item is selected as soon as the page shows.
  expect(getSelected()).toEqual([names[0]]);
  await recover();
  await vi.waitFor(() => expect([getNames(), getSelected()]).toEqual([[names[1]], [names[1]]]));
  await untilNextTap();
  await recover();
  await vi.waitFor(() => expect(readAll('.base-no-results-title')).toEqual(['*undoDiscard.emptyListMessage']));
  await vi.waitFor(() => expect(find('.DetailPanel')).toBeNull());
});

// The screen looks at the time every 10 seconds. With 15 seconds left, the first tick still finds
// 5 and the second, at 20, finds the time over; with 0 left the first tick already asks.
test.each([
  [15, 20],
  [0, 10],
])('with %i seconds to the new period, asks after %i what it brings', async (timeLeft, delay) => {
  const body = JSON.stringify({ discardedPlayers: [], timeLeft, restoresLeft: 0 });
  game.world.faults.add({ path: '/discarded/players', status: 200, body, times: 1 });
  // Timeouts are faked too, before the screen creates its clock, so advancing the time moves the
  // date and the ticks together.
  vi.useFakeTimers({ now: NOON, toFake: ['Date', 'setTimeout', 'clearTimeout'] });
  await open();
  await vi.advanceTimersByTimeAsync(delay * 1000 - 500);
  // Half a second before the decisive tick there has been only the request from opening the
  // screen. The prepared answer serves once, so the 5 further down comes from the real second
  // answer.
  expect([getRestores(), game.sent.length]).toEqual(['0', 1]);
  await vi.advanceTimersByTimeAsync(5000);
  await vi.waitFor(() => expect([getRestores(), game.sent.length]).toEqual(['5', 2]));
  // afterEach still has to wait for an answer, and does so with real timeouts again.
  vi.useRealTimers();
});

test('goes back when the players can’t be loaded', async () => {
  game.world.settings.set(UNDO_DISCARD_ENABLED, 0);
  const screen = new QVUndoDiscardViewController();
  screen.init();
  stack = openScreen(screen);
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.undoDiscard.loadFailed']));
  expect(stack.getCurrentController()).toBe(stack.getRootController());
});

test('a search that fails has not found nobody', async () => {
  await open();
  // Added after the screen has opened, so the first load succeeds and only the search meets the
  // error. The single toast shows that the message for an empty day is not given as well.
  game.world.faults.add({ path: '/discarded/players', status: 409, times: 1 });
  pick(2);
  tap(find('.qv-undodiscard-status-bar .primary')!);
  await vi.waitFor(() => expect(stack!.getCurrentController()).toBe(stack!.getRootController()));
  expect(toasts).toEqual(['*notification.undoDiscard.loadFailed']);
});

test.each(['phone', 'landscape'])('leaves nothing behind on a %s', async (layout) => {
  document.body.className = layout;
  sell(5);
  const look = async (): Promise<void> => {
    await open();
    await turn('next');
    tap(find('.qv-undo-discard-view h3.name')!);
    await vi.waitFor(() => expect(find('.DetailPanel')).not.toBeNull());
    await close();
    document.body.replaceChildren();
    // Real time passes here, so timeouts that are due within it have ended before anything is
    // counted.
    await new Promise((resolve) => setTimeout(resolve, 350));
  };
  // The first visit creates what is made once and then kept. Only what a further visit adds is
  // counted.
  await look();
  expect(await countLeftovers(look)).toEqual(NOTHING_LEFT);
});
