/*
 * Runs the hub against a simulated back end and checks what the user sees: the selected tab, the
 * screen below it, popups and toasts. Each test opens the hub with `open`, which also sets the
 * shared `stack` that the clean-up deallocates. Tests change the back end through `game.world` and
 * the passing of time through `letPass`. The two are separate, so a test can let the app's clock
 * run ahead of what the back end believes.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../../test/Finger.ts';
import { openClub, type OpenClub } from '../../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../../test/openScreen.ts';
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { MS_PER_SECOND, SECONDS_PER_DAY } from '../../../core/constants/appConstants.ts';
import { getNearestSecond } from '../../../core/utils/seconds.ts';
import { services } from '../../../registries.ts';
import type { KXViewController } from '../../../ui/base/KXViewController.ts';
import { gPopupClickShield } from '../../../ui/layers/shields.ts';
import type { QVNavigationController } from '../../../ui/navigation/QVNavigationController.ts';
import { QVObjectivesUpdateVO } from '../../data/QVObjectivesUpdateVO.ts';
import { createObjectivesHub } from './createObjectivesHub.ts';
import { QVObjectivesHubViewController } from './QVObjectivesHubViewController.ts';

const { OBJECTIVES_ENABLED } = QVServerSettingsRepository.KEY;

let game: OpenClub;
let toasts: string[];
let stack: QVNavigationController;

beforeEach(async () => {
  game = await openClub();
  // The switch is set twice: once in the back end's world and once in the app's own configuration.
  game.world.settings.set(OBJECTIVES_ENABLED, 1);
  services.Configuration.setFeatureEnabled(OBJECTIVES_ENABLED, true);
  document.body.className = 'phone';
  toasts = hearToasts();
});

afterEach(async () => {
  // Real timers come back first. Under fake ones the `setTimeout` below would not fire by itself,
  // and the clean-up would hang.
  vi.useRealTimers();
  gPopupClickShield.reset();
  stack.dealloc();
  await new Promise((resolve) => setTimeout(resolve, 100)); // what nobody waits for any more is answered too
});

const getTabs = (): HTMLElement[] => Array.from(document.querySelectorAll('.qv-objectives-hub .k-tab'));
const getSelected = (): string | null | undefined =>
  getTabs()
    .find((tab) => tab.classList.contains('selected'))
    ?.querySelector('span')!.textContent;
/**
 * The first class of the displayed child's root element serves as the name of the screen.
 */
const getScreen = (): string | undefined =>
  document.querySelector('.qv-objectives-hub--subview')?.firstElementChild?.classList[0];

const getPopup = (): Element | null => document.querySelector('.qv-scmp-info');

async function open(hub: KXViewController = new QVObjectivesHubViewController()): Promise<void> {
  hub.init();
  stack = openScreen(hub);
  // The child appears only after the hub's chain of requests, so its presence marks the end of
  // loading. `untilIdle` then waits for what is still under way.
  await vi.waitFor(() => expect(getScreen()).toBeDefined(), { interval: 5 });
  await untilIdle();
}

test('opens on the season, with a tab for each kind of objective and what waits there', async () => {
  await open();
  expect([getSelected(), getScreen()]).toEqual(['*scmp.categories.season', 'jw-objective-season-view']);
  const names = getTabs().map((tab) => tab.querySelector('span')!.textContent);
  expect(names.slice(0, 3)).toEqual(['*scmp.categories.season', '*scmp.categories.meta', 'Daily']);
  // The text of a tab is its name directly followed by its count, here three rewards to claim.
  expect(getTabs()[0]!.textContent).toBe('*scmp.categories.season3');
  tap(getTabs()[2]!);
  await untilIdle();
  expect([getSelected(), getScreen()]).toEqual(['Daily', 'qv-objective-category']);
});

test('tabs keep their counts while what they count is to be loaded anew', async () => {
  await open();
  const before = getTabs().map(({ textContent }) => textContent);
  services.Objectives.setDirty();
  services.Objectives.triggerObjectivesCountUpdate();
  // A short pause instead of `untilIdle`, because the counts are to be seen before everything has
  // settled.
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(getTabs().map(({ textContent }) => textContent)).toEqual(before);
  // Makes sure that more than two tabs had a count at all; otherwise the comparison above would
  // also hold for a bar without numbers.
  expect(before.filter((text) => /\d$/.test(text)).length).toBeGreaterThan(2);
  await untilIdle();
});

test('a link leads to the tab of its category', async () => {
  await open();
  // The second category is taken, since the first is where the hub ends up by itself when a wanted
  // tab is not available.
  const [category] = (await resultOf(services.Objectives.requestCategories())).response!.categories.slice(1);
  // `open` overwrites `stack`, so the first hub has to be deallocated here; `afterEach` reaches
  // only the last one.
  stack.dealloc();
  await open(createObjectivesHub(category!.id));
  expect([getSelected(), getScreen()]).toEqual([category!.name, 'qv-objective-category']);
});

test.each([
  ['was not found', 404, '*scmp.categories.meta'],
  ['is switched off for an error', 500, 'Daily'],
])('when the season %s there are still the other objectives', async (_, status, firstTab) => {
  // With 404 only the season's tab is missing and the groups tab moves to the front. With 500 the
  // season feature counts as off, so `getTabs` returns the categories alone and the first of them,
  // Daily, is selected.
  game.world.faults.add({ path: '/jw/', status });
  await open();
  expect([getSelected(), getScreen()]).toEqual([firstTab, 'qv-objective-category']);
  expect(getTabs()[0]!.textContent).toContain(firstTab);
  expect(toasts).toContain('*notification.meta.campaign.loadFailed');
});

test('without an answer, a return leaves the tabs with what they had', async () => {
  await open();
  const before = getTabs().map(({ textContent }) => textContent);
  services.Objectives.setDirty();
  // The season gets no answer and the categories get an error. The load therefore ends in `leave`,
  // which only shows a toast because a screen is already displayed, and the tabs are not built
  // again.
  game.world.faults.add({ path: '/season', isLost: true });
  game.world.faults.add({ path: '/objective/', status: 503 });
  getDefaultDispatcher().notify(AppNotification.APP_RETURN, game.app);
  await vi.waitFor(() => expect(toasts).toContain('*notification.scmp.categories.loadFailed'));
  expect([getSelected(), getScreen()]).toEqual(['*scmp.categories.season', 'jw-objective-season-view']);
  tap(getTabs().find(({ textContent }) => textContent.startsWith('Floodlights'))!);
  await vi.waitFor(() =>
    expect(document.querySelector('.qv-objective-category')!.textContent).toContain('Market stall'),
  );
  expect(getTabs().map(({ textContent }) => textContent)).toEqual(before);
});

test('what a season has left is collected once; then there is none until the next one', async () => {
  // After 13 days the season has ended but the next one has not begun, so the hub opens on the
  // screen for collecting instead of on a season.
  game.world.progressOf(game.club.personaId).season.age(13);
  await open();
  expect([getSelected(), getScreen()]).toEqual(['*scmp.categories.season', 'qv-claim-campaign-rewards-view']);
  tap(document.querySelector('.qv-claim-campaign-rewards-view .primary')!);
  await vi.waitFor(() => expect(getScreen()).toBe('qv-no-campaign-view'));
  expect(document.querySelectorAll('.jw-game-rewards-view .jw-meta-reward-view').length).toBeGreaterThan(0);
});

/** Lets days pass while the screen is open. */
function letPass(days: number): void {
  // Timers that already run stay real when fake ones are installed, so the pause and resume come
  // after this line. The hub checks every 10 seconds: after 9 there must be no popup yet, and
  // after 11 one check has run.
  vi.useFakeTimers();
  vi.setSystemTime(Date.now() + days * SECONDS_PER_DAY * MS_PER_SECOND);
  getDefaultDispatcher().notify(AppNotification.APP_PAUSE, game);
  getDefaultDispatcher().notify(AppNotification.APP_RESUME, game);
  vi.advanceTimersByTime(9000);
  expect(getPopup()).toBeNull();
  vi.advanceTimersByTime(2000);
}

test('whoever looks on while the season ends is told once, gets what it has left, and comes to the next one', async () => {
  await open();
  letPass(15);
  // Three more check intervals pass with the popup open. The hub stops its clock before it shows
  // the popup, so no second one follows.
  vi.advanceTimersByTime(30_000);
  vi.useRealTimers();
  // Only now does the back end move on too, so the reload after the confirmation finds the next
  // season.
  game.world.progressOf(game.club.personaId).season.age(15);
  expect(getPopup()!.textContent).toContain('*scmp.popup.claimCampaignExpired.title');
  tap(getPopup()!.querySelector('.primary')!);
  await vi.waitFor(() => expect(document.querySelector('.jw-game-rewards-view .jw-meta-reward-view')).not.toBeNull());
  await vi.waitFor(() => expect([getPopup(), getScreen()]).toEqual([null, 'jw-objective-season-view']));
});

test('the end of a season that the back end still takes for the current one is told once', async () => {
  await open();
  letPass(15);
  vi.useRealTimers();
  tap(getPopup()!.querySelector('.primary')!);
  await vi.waitFor(() => expect(getPopup()).toBeNull());
  await untilIdle();
  // Confirming has selected the season, so another tab is chosen here. If the second end were told
  // again, there would be a popup; if it were taken for confirmed, the selection would jump back.
  tap(getTabs()[2]!);
  letPass(15);
  expect([getPopup(), getSelected()]).toEqual([null, 'Daily']);
});

test('a season that ends makes room for what it has left', async () => {
  await open();
  // 13 days fall in the pause between two seasons, which is not announced: the hub just loads
  // again and exchanges the season's screen. With 15 days, as in the tests above, there is a
  // popup.
  letPass(13);
  await vi.waitFor(() => expect(getScreen()).toBe('qv-claim-campaign-rewards-view'));
  expect(getPopup()).toBeNull();
});

test.each([
  [60, 1],
  [-60, 0],
])('tells of a limit of season points while it holds: %i seconds', async (secondsLeft, popups) => {
  await resultOf(services.Objectives.requestCampaignDetails());
  // A reset time 60 seconds ahead leaves the limit in force and gives one popup. One 60 seconds
  // ago makes the hub lift the limit before it looks, so there is none.
  const qvSpCapResetTime = getNearestSecond() + secondsLeft;
  const update = Object.assign(new QVObjectivesUpdateVO(), { qvSpCapReached: true, qvSpCapResetTime });
  services.Objectives.update({}, {}, update);
  await open();
  expect(document.querySelectorAll('.qv-sp-cap-popup-view')).toHaveLength(popups);
});
