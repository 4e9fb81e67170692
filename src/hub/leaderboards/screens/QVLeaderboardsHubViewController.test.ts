/*
 * Opens the leaderboard screen on a phone layout and taps through it as a user would. The sandbox
 * answers the requests, and the tests look at the elements on the page and at the last request
 * sent.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../../test/Finger.ts';
import { openClub, type OpenClub } from '../../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../../test/openScreen.ts';
import { getAppMain } from '../../../core/appMain.ts';
import { services } from '../../../registries.ts';
import type { QVNavigationController } from '../../../ui/navigation/QVNavigationController.ts';
import { QVLeaderboardsHubViewController } from './QVLeaderboardsHubViewController.ts';

let game: OpenClub;
let stack: QVNavigationController;

beforeEach(async () => {
  game = await openClub();
  document.body.className = 'phone';
  // Texts are replaced by their keys, so elements can be found by key whatever the language.
  vi.spyOn(services.Localization, 'localize').mockImplementation((key, args = []) => [key, ...args].join(' '));
});

// Takes the screen down again, so the next test's document queries don't find its elements.
afterEach(() => stack.dealloc());

const find = (selector: string): HTMLElement => document.querySelector<HTMLElement>(selector)!;
const settle = (check: () => void): Promise<void> => vi.waitFor(check, { interval: 5 });
/**
 * The newest request about leaderboards, whatever else the game has sent since.
 */
const getLast = (): string => game.sent.findLast((request) => request.includes('/leaderboards/'))!;

test('shows the leaderboard that the tabs and the filters choose', async () => {
  const screen = new QVLeaderboardsHubViewController();
  screen.init();
  stack = openScreen(screen);
  await settle(() => expect(find('.qv-leaderboards-entry')).toBeTruthy());
  expect(find('.qv-leaderboards-entry--rank').className).toContain('first');
  expect(find('.qv-leaderboards-entry--score').className).toContain('currency-coins');
  await untilIdle();

  // Parents with the same text come before their children in document order, so the last match is
  // the innermost element.
  const builder = Array.from(document.querySelectorAll('.qv-leaderboards-hub *')).findLast(
    ({ textContent }) => textContent === 'leaderboard.category.builder',
  )!;
  tap(builder);
  // Builder scores have no coin mark, so its absence shows that the new rows have replaced the old
  // ones.
  await settle(() => expect(find('.qv-leaderboards-entry--score').className).not.toContain('currency-coins'));
  expect(getLast()).toContain('/category/builder/view/top100');
  await untilIdle();

  tap(find('.qv-leaderboards-hub--floating-filter-btn'));
  await settle(() => expect(find('.qv-leaderboards-filter-view')).toBeTruthy());
  // Submits without changing a filter. The sheet must close and the list must still have rows.
  tap(find('.qv-leaderboards-button-group .primary'));
  await settle(() => expect(find('.qv-leaderboards-filter-view')).toBeNull());
  expect(find('.qv-leaderboards-entry')).toBeTruthy();
});

test('leaves for the home tab when there are none', async () => {
  const toasts = hearToasts();
  // Stubbed so that only the call is recorded and no tab is really opened.
  const setTab = vi.spyOn(getAppMain().getRootViewController(), 'setGameViewTab').mockImplementation(() => {});
  // Set before the screen opens, since it asks for the options as soon as it appears.
  game.world.settings.set('enableLeaderboards', 0);
  const screen = new QVLeaderboardsHubViewController();
  screen.init();
  stack = openScreen(screen);
  await settle(() => expect(setTab).toHaveBeenCalledOnce());
  expect(toasts).toEqual(['popup.error.LeaderboardsDown']);
});
