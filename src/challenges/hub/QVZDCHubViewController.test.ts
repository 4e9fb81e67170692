/*
 * Drives the hub by taps on the DOM against a simulated back end, and checks what the user sees,
 * which toasts appear and which changes were sent. Before each test a club is opened and toasts
 * begin to be collected; the test then puts the hub on a navigation stack, mostly through `open`.
 * The teardown releases whatever `stack` holds, so a test that builds its own stack has to store
 * it there. Failures and the passing of time are arranged through `game.world`.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { getChanges, openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { scrollTo } from '../../../test/scrollTo.ts';
import { getAppMain, getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVZDCHubViewController } from './QVZDCHubViewController.ts';

let game: OpenClub;
let stack: QVNavigationController;
let toasts: string[];

/**
 * Queries the document anew on each call, so it can be repeated inside `vi.waitFor` while the
 * screen changes.
 */
const findAll = (selector: string): HTMLElement[] => Array.from(document.querySelectorAll<HTMLElement>(selector));
/**
 * The first element that contains the text wins. The `!` hides an undefined when there is none, so
 * wait for the text before looking for its element.
 */
const findByText = (selector: string, text: string): HTMLElement =>
  findAll(selector).find(({ textContent }) => textContent.includes(text))!;
const getTitles = (): string[] => findAll('.tileTitle').map(({ textContent }) => textContent);

async function open(layout: 'phone' | 'landscape'): Promise<void> {
  // Replaces whatever class an earlier test left, and does so before the hub and its view are
  // made.
  document.body.className = layout;
  const hub = new QVZDCHubViewController();
  hub.init();
  stack = openScreen(hub);
  await untilIdle();
}

beforeEach(async () => {
  game = await openClub();
  gPopupClickShield.init();
  toasts = hearToasts();
});

afterEach(() => {
  // Hooks run after a failed test as well, so neither the shield's state nor the stack carries
  // over into the next one.
  gPopupClickShield.reset();
  stack.dealloc();
});

// The steps are the same in both layouts; only the element that holds the requirements differs,
// hence one selector for each.
test.each([
  ['phone', '.qv-zdc-requirements-popup'],
  ['landscape', '.qv-zdc-requirements-view'],
] as const)('a challenge is found and started on a %s', async (layout, requirements) => {
  await open(layout);
  await vi.waitFor(() => expect(getTitles()).toContain('Foundations'));
  tap(findByText('.qv-zdc-set-tile-view', 'Foundations'));
  await vi.waitFor(() => expect(findAll('.qv-zdc-challenge-table-row-view')).toHaveLength(4));
  tap(findByText('.qv-zdc-challenge-table-row-view', 'Silver service'));
  // Looking at a challenge must not change anything on the back end. The single POST expected
  // below comes from the button in the footer.
  expect(getChanges(game)).toEqual([]);
  await vi.waitFor(() => expect(findAll(`${requirements} li`).length).toBeGreaterThan(1));
  tap(findAll(`${requirements} footer button`)[0]!);
  await vi.waitFor(() => expect(findAll('.qv-squad-overview')).toHaveLength(1));
  expect(getChanges(game)).toEqual(['POST /qv/game/jw27/sbs/challenge/22']);

  stack.popViewController();
  // Read straight after the pop, without waiting: the row has to show the new status at once.
  const status = findByText('.qv-zdc-challenge-table-row-view', 'Silver service').textContent;
  expect(status).toContain('*zdc.challenge.status.inProgress');
});

test('a set is among the favourites as soon as its star is tapped, once however often', async () => {
  await open('phone');
  await vi.waitFor(() => expect(getTitles()).toContain('House rules'));
  const star = findByText('.qv-zdc-set-tile-view', 'House rules').querySelector('.btn-favorite')!;
  tap(star);
  // The second tap comes well within the button's `PAUSE` of 500 ms and is dropped, so one change
  // is sent. Were it let through, it would take the set out again and the count would be 2.
  tap(star);
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.zdcSets.successfulTag2']));
  expect([getChanges(game).length, star.ariaPressed]).toEqual([1, 'true']);
  tap(findByText('.kx-filter-bar-item-view', 'zdc.categories.favourites'));
  // No wait is needed, as a change of category is drawn from the sets already loaded.
  expect(getTitles()).toContain('House rules');
  // Leaving and coming back makes `viewDidAppear` load the sets again. 'Late edition' isn't among
  // the favourites, so its absence shows that the category was kept.
  stack.viewWillDisappear();
  stack.viewDidAppear();
  await untilIdle();
  expect(getTitles()).not.toContain('Late edition'); // it comes back to the same category
});

test('whoever comes back finds their place among the sets again; another category begins at its top', async () => {
  await open('phone');
  await vi.waitFor(() => expect(getTitles()).toContain('Foundations'));
  const [list] = findAll('.qv-zdc-hub-view > .container');
  await scrollTo(list!, 300);
  const [tile] = findAll('.qv-zdc-set-tile-view');
  stack.pushViewController(new KXViewController());
  stack.popViewController();
  // Once the old tile is out of the document, the reload has replaced the tiles. Checked any
  // earlier, the position could be 300 merely because nothing had been redrawn.
  await vi.waitFor(() => expect(tile!.isConnected).toBe(false));
  expect(list!.scrollTop).toBe(300);
  tap(findAll('.k-tab').at(-1)!);
  expect(list!.scrollTop).toBe(0);
});

test('of two hubs, the one that is open tells that a claim has failed', async () => {
  await open('landscape');
  const former = stack.getCurrentController();
  const hub = new QVZDCHubViewController();
  hub.init();
  stack.pushViewController(hub);
  // Both hubs observe this, but `former` lies beneath and isn't displayed. Only the upper one
  // reacts: one toast instead of two, and one step back to `former`.
  getDefaultDispatcher().notify(AppNotification.ZDC_COMPENSATION_CLAIM_FAILED, hub);
  await vi.waitFor(() => expect(toasts).toEqual(['*popup.oneclickZDC.compensation.claim_failed']));
  expect(stack.getCurrentController()).toBe(former);
});

test('when a claim has failed, a hub with no way back shows its sets', async () => {
  document.body.className = 'landscape';
  const score = { submittedScore: 1, scoreRequirement: 9, rewardName: '', rewards: [] };
  // One reward is enough for the popup to come up in place of the tiles. As the mock goes on
  // returning it, a reload can't fill the grid; the titles expected at the end come from the
  // fallback after a failed claim.
  vi.spyOn(services.ZDC, 'getCompensationRewards').mockReturnValue([score]);
  const hub = new QVZDCHubViewController();
  hub.init();
  stack = new QVNavigationController();
  // The hub is the root of this stack, so there is no screen to go back to when the claim fails.
  stack.initWithRootController(hub);
  const root = getAppMain().getRootViewController();
  document.body.append(root.getView().getRootElement());
  root.presentViewController(stack);
  const claim = '.qv-one-click-zdc-compensation-popup-view--footer button';
  await vi.waitFor(() => expect(findAll(claim)).toHaveLength(1));
  // Added only when the popup is up, so the first load isn't affected.
  game.world.faults.add({ path: '/sbs/hub', status: 460 });
  tap(findAll(claim)[0]!);
  await vi.waitFor(() => expect(getTitles()).toContain('Foundations'));
});

describe('when the back end refuses', () => {
  test.each([
    [480, '*zdc.notification.disabled'],
    [460, '*notification.zdcSets.failedToLoad'],
  ])('with %i, the user hears of it and is back where they came from', async (status, text) => {
    // The fault is there before the hub opens, so the very first load fails, while there are no
    // categories to fall back on.
    game.world.faults.add({ path: '/sbs', status });
    await open('phone');
    await vi.waitFor(() => expect(toasts).toEqual([text]));
    expect(findAll('.qv-zdc-hub-view')).toEqual([]);
  });

  test('to start what has ended while it was open, the user hears that it has', async () => {
    await open('phone');
    await vi.waitFor(() => expect(getTitles()).toContain('Late edition'));
    // 5 × 86400 = 432000 seconds, five days. Time moves on only after the sets have been shown, so
    // the hub still offers one that has ended meanwhile.
    game.world.clock.advance(5 * 86400);
    tap(findByText('.qv-zdc-set-tile-view', 'Late edition'));
    await vi.waitFor(() => expect(findAll('.qv-zdc-challenge-table-row-view')).toHaveLength(3));
    tap(findByText('.qv-zdc-challenge-table-row-view', 'Headline'));
    // The tap itself is retried, since the button may not be there at the first attempt.
    await vi.waitFor(() => tap(findAll('.qv-zdc-requirements-popup footer button')[0]!));
    await vi.waitFor(() => expect(toasts).toEqual(['*notification.zdcChallenges.expired']));
  });

  test('to tell the challenges of a set, another can be tried', async () => {
    await open('phone');
    await vi.waitFor(() => expect(getTitles()).toContain('Foundations'));
    // `times: 1` limits the fault to one request, so the second tap on the same tile can succeed.
    // It also shows that the hub accepts taps again after a failure.
    game.world.faults.add({ path: '/challenges', status: 460, times: 1 });
    const tile = findByText('.qv-zdc-set-tile-view', 'Foundations');
    tap(tile);
    await vi.waitFor(() => expect(toasts).toEqual(['*notification.zdcChallenges.failedToLoad']));
    tap(tile);
    await vi.waitFor(() => expect(findAll('.qv-zdc-challenges-view')).toHaveLength(1));
  });
});
