/*
 * Drives the details screen as a user would, by tapping real elements, against a simulated game
 * whose progress the tests change directly. Each test goes through open, which builds the
 * navigation stack that is released afterwards, and then looks at the page, the toasts or the
 * requests sent. Answers arrive asynchronously, so results of a tap are mostly awaited with
 * waitFor and not read at once.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../../../test/Finger.ts';
import { getChanges, type OpenClub } from '../../../../../test/openClub.ts';
import { findGroup, openObjectivesClub, openObjectivesTab } from '../../../../../test/openObjectivesTab.ts';
import { hearToasts, untilIdle } from '../../../../../test/openScreen.ts';
import { QVTransferListViewController } from '../../../../market/transferlist/QVTransferListViewController.ts';
import { getDefaultDispatcher } from '../../../../core/appMain.ts';
import { AppNotification } from '../../../../core/base/AppNotification.ts';
import { GameCurrency } from '../../../../core/constants/GameCurrency.ts';
import { services } from '../../../../registries.ts';
import { findButton, press } from '../../../../../test/showDetails.ts';
import { gPopupClickShield } from '../../../../ui/layers/shields.ts';
import type { QVNavigationController } from '../../../../ui/navigation/QVNavigationController.ts';

/**
 * Made afresh before each test, so progress counted in one can't show up in the next.
 */
let game: OpenClub;
let toasts: string[];
/**
 * Assigned only by open, yet released after each test, so a test that skips open would fail in the
 * cleanup.
 */
let stack: QVNavigationController;

beforeEach(async () => {
  game = await openObjectivesClub();
  toasts = hearToasts();
});

afterEach(() => {
  // A popup left open by a claim would otherwise lie over the next test's screen.
  gPopupClickShield.reset();
  stack.dealloc();
});

/**
 * Opens the tab, taps the group and waits until its details are on the page and pending work has
 * settled.
 */
async function open(category: string, group: string): Promise<void> {
  stack = await openObjectivesTab(category);
  tap(findGroup(group));
  await vi.waitFor(() => expect(document.querySelector('.objective-details-view')).not.toBeNull());
  await untilIdle();
}

/**
 * Finds a task by the exact text of its heading, in the list as well as in the grid. A wrong title
 * gives undefined despite the return type, and the test then fails at its next access.
 */
function findTask(title: string): HTMLElement {
  const tasks = document.querySelectorAll<HTMLElement>('.objective-details-view .qv-objective-task-view');
  return Array.from(tasks).find((task) => task.querySelector('h3')!.textContent === title)!;
}

test('an objective is claimed once, however often the user taps, and opens the next one', async () => {
  // Counted before the screen opens, so the objective is already claimable when it is first
  // rendered.
  game.world.progressOf(game.club.personaId).count('save squad', 1);
  await open('Daily', 'Warm-up');
  expect(findTask('New ideas').querySelector('.done')!.textContent).toBe('*objectives.task.progress.completed');
  const button = findTask('New ideas').querySelector('.primary')!;
  // Forgets the requests made while opening, so that the count below covers the claim alone.
  game.sent.length = 0;
  // The taps follow each other without a pause, so the later ones arrive while the first claim is
  // still under way. Four taps must lead to a single change.
  for (let count = 0; count < 4; count += 1) tap(button);
  await vi.waitFor(() => expect(toasts).toContain('*notification.scmp.claimSuccess'));
  await untilIdle();
  expect(getChanges(game)).toHaveLength(1);
  expect(findTask('New ideas').querySelector('.primary')).toBeNull();
  expect(gPopupClickShield.getView().getRootElement().textContent).toContain('*scmp.objective.rewards.title');
});

test('an objective of the season may bring coins of the game mode, which come later', async () => {
  const progress = game.world.progressOf(game.club.personaId);
  progress.season.age(14); // the next season, of which nothing is claimed yet
  progress.season.catchUp();
  progress.count('match', 15);
  await open('*scmp.categories.meta', 'Two dugouts');
  // The balance before the claim, copied out as a number so that later changes to the club don't
  // affect it.
  const { coins } = game.club;
  // Holds back one grant by 100, so the popup is there before the coins have been credited.
  game.world.faults.add({ path: '/grant/metaRewards', delay: 100, times: 1 });
  tap(findTask('On the pitch').querySelector('.primary')!);
  const popup = await vi.waitUntil(() => document.querySelector('.jw-game-rewards-view'));
  expect(popup.querySelectorAll('.coin-reward').length).toBeGreaterThan(0);
  // Confirms the popup. The balance is then awaited, as it must grow by exactly 1000 but not
  // necessarily at once.
  tap(popup.querySelector('.primary')!);
  await vi.waitFor(() => expect(services.User.getUser()!.getCurrency(GameCurrency.COINS).amount).toBe(coins + 1000));
});

test('leads to where an objective is done', async () => {
  await open('Daily', 'Warm-up');
  tap(findTask('Open the stall').querySelector('button')!);
  await vi.waitFor(() => expect(stack.getCurrentController()).toBeInstanceOf(QVTransferListViewController));
});

// One ordinary tab and the season's tab, because the controller reloads and claims these two kinds
// of group in different ways.
test.each([
  ['Daily', 'Warm-up', 'New ideas', 'save squad'],
  ['*scmp.categories.meta', 'Weekly round', 'Window shopping', 'bid'],
] as const)('in %s, a group that stands open follows what was done on a console', async (tab, group, task, deed) => {
  await open(tab, group);
  // Shows that the task isn't claimable yet, without which the later check would prove nothing.
  expect(findTask(task).querySelector('.primary')).toBeNull();
  game.world.progressOf(game.club.personaId).count(deed, 20);
  // Progress made in the simulated game doesn't reach the open screen by itself: the objectives
  // are marked as outdated, and the return to the app sets off the reload.
  services.Objectives.setDirty();
  getDefaultDispatcher().notify(AppNotification.APP_RETURN, game.app);
  await vi.waitFor(() => expect(findTask(task).querySelector('.primary')).not.toBeNull());
  tap(findTask(task).querySelector('.primary')!);
  await vi.waitFor(() => expect(toasts).toContain('*notification.scmp.claimSuccess'));
  // After the claim the tasks are rendered again, this time without the button.
  await vi.waitFor(() => expect(findTask(task).querySelector('.primary')).toBeNull());
});

test('of the tiers of a track, only the highest that was reached pays', async () => {
  game.world.progressOf(game.club.personaId).count('move', 5);
  await open('Floodlights', 'Ladder of lamps');
  const countRewards = (title: string): number =>
    findTask(title).querySelectorAll('.reward-icon-list-item-view').length;
  // Five moves complete the first two tiers. The first is surpassed and shows nothing, the second
  // pays, and the third still shows what it would pay.
  expect(['First lamp', 'Second lamp', 'Third lamp'].map(countRewards)).toEqual([0, 1, 1]);
  // A linear group shows one reward of the tier in question, not those of the whole track.
  expect(document.querySelectorAll('.group-rewards-row-view')).toHaveLength(1);
  expect(findButton('objectives.linear.claim')).toBeUndefined();
});

test('shows the objectives as a grid, too', async () => {
  await open('Milestones', 'Any two');
  press('objectives.details.grid');
  expect(document.querySelectorAll('.qv-objective-task-view--grid-item')).toHaveLength(3);
  // Checks that the grid is really displayed, not merely filled while its container is hidden.
  expect(findTask('Trader').checkVisibility()).toBe(true);
  press('objectives.details.list');
  // Going back to the list must also remove the grid's items, not just hide them.
  expect(document.querySelectorAll('.qv-objective-task-view--grid-item')).toHaveLength(0);
});
