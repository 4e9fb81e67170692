/*
 * Runs the hub screen against a simulated back end and checks what a user would notice: the names
 * on the tiles, the toasts and the requests sent. A new club is opened before each test; `open`
 * puts the hub on a navigation stack and waits until nothing is pending, and the helpers then find
 * tabs and tiles by their text. `game`, `toasts` and `stack` are shared, and the clean-up frees
 * `stack`, so a test has to set it, through `open` or by hand. Faults added to `game.world` make
 * chosen requests fail. Where time matters, timers are faked after opening and restored before the
 * test waits again.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { getChanges, openClub, type OpenClub } from '../../../test/openClub.ts';
import { enterPlayer, openEvolution } from '../../../test/openEvolution.ts';
import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { scrollTo } from '../../../test/scrollTo.ts';
import { findButton, press } from '../../../test/showDetails.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVAcademyHubViewController } from './QVAcademyHubViewController.ts';

const HOUR = 3600;

let game: OpenClub;
let toasts: string[];
let stack: QVNavigationController;

beforeEach(async () => {
  game = await openClub();
  document.body.className = 'phone';
  toasts = hearToasts();
});

afterEach(async () => {
  // Requests still under way may finish first, so that no answer reaches a screen that has been
  // freed.
  await untilIdle();
  stack.dealloc();
});

const getTiles = (): HTMLElement[] => Array.from(document.querySelectorAll('.qv-academy-slot-tile-view'));
const getNames = (): (string | null)[] => getTiles().map((tile) => tile.querySelector('h2')!.textContent);
/**
 * An unknown name gives index -1 and so `undefined`, which the `!` hides until the caller uses the
 * tile.
 */
const findTile = (name: string): HTMLElement => getTiles()[getNames().indexOf(name)]!;

async function open(): Promise<void> {
  const hub = new QVAcademyHubViewController();
  hub.init();
  stack = openScreen(hub);
  await untilIdle();
}

async function showTab(name: string): Promise<void> {
  tap(Array.from(document.querySelectorAll('.k-tab')).find(({ textContent }) => textContent === name)!);
  await untilIdle();
}

/** Takes everybody out of the evolutions. */
function leaveAll(): void {
  const book = game.club.evolutions.at(game.world.clock.seconds());
  for (const { player } of book.all()) if (player) book.takeBack(player, 1);
}

test('shows what the user has begun and, by category, what there is to begin', async () => {
  await open();
  expect(getNames()).toEqual(['Second wind', 'Last minute', 'School of the north', 'Lantern light', 'Sprint week']);
  await showTab('New positions');
  expect(getNames()).toEqual(['Back to front', 'Between the lines', 'One more lap', 'Sitting in front']);
});

test('tells once what has ended since', async () => {
  await open();
  await showTab('This week');
  // The toast stems from opening, where the hub is read. Changing to a category asks for that
  // category's list and not for the hub, so the text is not told a second time.
  expect(toasts).toEqual(['*academy.notification.expired']);
});

test('a category that has ended leads back to the others', async () => {
  await open();
  // Opening has already told of an expired evolution, which must not count below. The failing
  // category then makes the screen mark its data as dirty and read the hub again, which is why the
  // user's own evolutions are expected although a category was tapped.
  toasts.length = 0;
  game.world.faults.add({ path: '/academy/category', status: BrixErrorCode.STATE_INVALID, times: 1 });
  await showTab('New looks');
  await vi.waitFor(() => expect(getNames()).toContain('Second wind'));
  expect(toasts).toEqual(['*notification.academy.category.failedToLoad']);
});

test('whoever has begun nothing sees all there is, a page at a time', async () => {
  leaveAll();
  await open();
  const first = getNames();
  expect(first).toHaveLength(6);
  press('label.next');
  await untilIdle();
  const second = getNames();
  expect(second).toHaveLength(6);
  // Twelve different names out of two pages of six: the pages do not overlap.
  expect(new Set([...first, ...second]).size).toBe(12);
  // There is no wait after this, because going back draws a page that is already at hand.
  press('label.prev');
  expect(getNames()).toEqual(first);
  await showTab('*academy.tab.slotted');
  expect(getTiles()).toHaveLength(0);
  expect(document.querySelector('.qv-academy-hub-view')!.textContent).toContain('*academy.hub.title.no-my-slots');
});

test('whoever comes back finds their place again', async () => {
  await open();
  const list = document.querySelector('.qv-academy-hub-view--list')!;
  await scrollTo(list, 100);
  const [tile] = getTiles();
  stack.pushViewController(new KXViewController());
  stack.popViewController();
  // The old tile leaving the document proves that the list was drawn anew. Without this check, a
  // position of 100 and five tiles could just mean that nothing had happened yet.
  await vi.waitFor(() => expect(tile!.isConnected).toBe(false));
  expect([list.scrollTop, getTiles().length]).toEqual([100, 5]);
});

test('the tab that was tapped comes into sight, and stays there when the user is back from a console', async () => {
  await open();
  const isInSight = (): boolean => {
    // A tab is in sight when it lies wholly between the left and right edges of the strip; one
    // that is cut off at either side fails.
    const [strip, tab] = ['.kx-filter-bar-view', '.k-tab.selected'].map((part) =>
      document.querySelector(part)!.getBoundingClientRect(),
    );
    return tab!.left >= strip!.left && tab!.right <= strip!.right;
  };
  await showTab('New looks');
  await vi.waitFor(() => expect(isInSight()).toBe(true));
  const tab = document.querySelector('.k-tab.selected')!;
  // With dirty data, `loadAnew` reads the hub, after which the tabs are set up again. The new tab
  // element has to come into sight by itself, as nobody taps it.
  services.Academy.setDirty();
  stack.getCurrentController()!.loadAnew();
  await vi.waitFor(() => expect(tab.isConnected).toBe(false));
  await untilIdle();
  expect(isInSight()).toBe(true);

  stack.pushViewController(new KXViewController());
  services.Academy.setDirty(); // whoever has begun an evolution is back among the own ones
  stack.popViewController();
  await vi.waitFor(() => expect([getNames().includes('Second wind'), isInSight()]).toEqual([true, true]));
});

test('what another tab has shown is gone until the answer is there', async () => {
  await open();
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'], now: Date.now() });
  getDefaultDispatcher().notify(AppNotification.APP_RESUME, game.app);
  vi.advanceTimersByTime(0);
  const answered = showTab('This week');
  // Three seconds would be three ticks of the screen's clock, were it still running. A tick would
  // find the emptied list shorter than the slots of the former tab and show those again.
  vi.advanceTimersByTime(3000);
  expect(getTiles()).toHaveLength(0);
  vi.useRealTimers();
  await answered;
});

test('shows them in the order that the user wants', async () => {
  await open();
  const names = getNames();
  press('academy.filters.title');
  await vi.waitFor(() => press('search.filter.submit'));
  // The first sheet has to be gone before the second is opened, or the query for its `select`
  // could find the old one.
  await vi.waitFor(() => expect(document.querySelector('.order-sheet-view')).toBeNull());
  expect(getNames()).toEqual(names);
  press('academy.filters.title');
  const order = document.querySelector<HTMLSelectElement>('.order-sheet-view select')!;
  // Setting `selectedIndex` from a script fires no event, so the change has to be dispatched by
  // hand.
  order.selectedIndex = 1;
  order.dispatchEvent(new Event('change', { bubbles: true }));
  press('search.filter.submit');
  await vi.waitFor(() => expect(getNames()).toEqual(names.toReversed()));
});

test('claims a level once, shows what has become of the player, and goes on with the next level', async () => {
  await open();
  const claim = findTile('Lantern light').querySelector('button')!;
  game.sent.length = 0;
  // Both taps come before any answer can arrive. The single change expected below shows that the
  // second one claimed nothing more.
  tap(claim);
  tap(claim);
  await vi.waitFor(() => press('academy.slot.skipButton'));
  await vi.waitFor(() => expect(document.querySelector('.qv-evolve-animation-view')).toBeNull());
  await untilIdle();
  expect(getChanges(game)).toHaveLength(1);
  // The claim button sits inside the tile, yet tapping it must not open the details as well.
  expect(document.querySelector('.qv-academy-slot-item-details-view')).toBeNull();
  expect(findTile('Lantern light').textContent).toContain('*academy.itemdetails.header.currentlevel');
});

test.each([false, true])(
  'has the user choose the upgrade where there is a choice (answer lost: %o)',
  async (isLost) => {
    await enterPlayer(await openEvolution('Any way you like'));
    game.club.evolutions.count('match', 1);
    await open();
    tap(findTile('Any way you like').querySelector('button')!);
    await vi.waitFor(() => press('common.dialog.select'));
    // When the answer is lost, the level is claimed all the same, so the button is gone in both
    // runs. There are no players to reveal then, which is why that run alone ends with a toast.
    if (isLost) game.world.faults.add({ path: '/slots/reward', isLost, times: 1 });
    await vi.waitFor(() => press('common.dialog.ok'));
    if (!isLost) await vi.waitFor(() => press('academy.slot.skipButton'));
    await vi.waitFor(() => expect(document.querySelector('.qv-academy-slot-rewards-view')).toBeNull());
    await vi.waitFor(() => expect(document.querySelector('.qv-evolve-animation-view')).toBeNull());
    await untilIdle();
    expect(findTile('Any way you like').querySelector('button')!.checkVisibility()).toBe(false);
    expect(toasts.includes('*notification.scmp.claimSuccess')).toBe(isLost); // the reveal speaks for itself
  },
);

test.each([
  [{ status: 475 }, '*academy.claim.unexpectederror'],
  [{ status: 503 }, '*academy.feature.disabled'],
])('says why a level cannot be claimed: %o', async (fault, text) => {
  await open();
  toasts.length = 0;
  game.world.faults.add({ path: '/slots/reward', ...fault });
  tap(findTile('Lantern light').querySelector('button')!);
  await untilIdle();
  expect(toasts).toEqual([text]);
  // `openScreen` leaves something beneath the hub on the stack, so a refused claim pops the hub
  // and its tiles go with it.
  expect(getTiles()).toHaveLength(0);
});

test('where it cannot go, as on tablets, it reads anew after a refused claim', async () => {
  const hub = new QVAcademyHubViewController();
  hub.init();
  // Here the hub is the root of its stack, so it has nothing to go back to and must stay usable.
  stack = new QVNavigationController();
  stack.initWithRootController(hub);
  document.body.append(game.app.getRootViewController().getView().getRootElement());
  game.app.getRootViewController().presentViewController(stack);
  await untilIdle();
  game.world.faults.add({ path: '/slots/reward', status: 475, times: 1 });
  game.sent.length = 0;
  tap(findTile('Lantern light').querySelector('button')!);
  // The two requests are the refused claim and the hub, read anew because the refusal made the
  // data dirty. The fault applies once, so the next claim gets through to the reveal.
  await vi.waitFor(() => expect(game.sent).toHaveLength(2));
  await untilIdle();
  tap(findTile('Lantern light').querySelector('button')!);
  await vi.waitFor(() => press('academy.slot.skipButton'));
});

test.each([
  [{ status: 200, body: '{"code":"460"}' }, '*popup.academy.noslots.body'],
  [{ status: 503 }, '*academy.feature.disabled'],
  [{ status: 409 }, '*academy.hub.unexpectederror'],
])('goes home when there are no evolutions: %o', async (fault, text) => {
  // The stub keeps the app where it is and records the call; the 0 expected below is
  // `GameTabTag.HOME`. In the first case the refusal comes inside an HTTP 200: the code in the
  // body has to end up as the status of the answer, or the text about missing evolutions would not
  // be chosen.
  const goHome = vi.spyOn(game.app.getRootViewController(), 'setGameViewTab').mockReturnValue(undefined);
  game.world.faults.add({ path: '/academy/hub', ...fault });
  await open();
  expect([toasts, goHome.mock.calls]).toEqual([[text], [[0]]]);
});

test('whoever comes back to the app without a connection keeps what is shown', async () => {
  const goHome = vi.spyOn(game.app.getRootViewController(), 'setGameViewTab').mockReturnValue(undefined);
  await open();
  const names = getNames();
  services.Academy.setDirty();
  game.world.faults.offline = true;
  // `loadAnew` drops an answer that never came, whereas `requestData` would pass it on and lead
  // home.
  await stack.getCurrentController()!.loadAnew();
  expect([getNames(), goHome.mock.calls]).toEqual([names, []]);
});

test('asks anew once a training has ended, and only once should the clock be fast', async () => {
  await open();
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout'], now: Date.now() });
  getDefaultDispatcher().notify(AppNotification.APP_RESUME, game.app);
  vi.advanceTimersByTime(0);
  game.sent.length = 0;
  vi.advanceTimersByTime(2000);
  expect(game.sent).toEqual([]);
  // Eight hours ahead, a training with five hours left is over by the app's clock. Five more
  // seconds give several ticks that all see it as ended, but it is remembered at the first, so one
  // request goes out.
  vi.setSystemTime(Date.now() + 8 * HOUR * 1000);
  vi.advanceTimersByTime(5000);
  vi.useRealTimers();
  await untilIdle();
  expect(game.sent).toHaveLength(1);
});

test('a choice of upgrades is explained before it is offered, as long as the user wants that', async () => {
  await open();
  await showTab('This week');
  tap(findTile('Any way you like'));
  await vi.waitFor(() => press('common.dialog.cancel'));
  await vi.waitFor(() => expect(findButton('common.dialog.cancel')).toBeUndefined());
  expect(document.querySelector('.qv-academy-slot-item-details-view')).toBeNull();
  // Cancelling does not count as having read the explanation, so this tap asks again. After the
  // confirmation, the third tap leads straight to the details.
  tap(findTile('Any way you like'));
  await vi.waitFor(() => press('common.dialog.ok'));
  await vi.waitFor(() => expect(document.querySelector('.qv-academy-slot-item-details-view')).not.toBeNull());
  stack.popViewController();
  await untilIdle();
  tap(findTile('Any way you like'));
  await vi.waitFor(() => expect(document.querySelector('.qv-academy-slot-item-details-view')).not.toBeNull());
  expect(findButton('common.dialog.ok')).toBeUndefined();
  // Looking at the details of an evolution leaves the hub data current, so coming back needs no
  // new hub call.
  expect(services.Academy.requiresHubCall()).toBe(false);
});
