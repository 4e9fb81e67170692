/*
 * Opens the objectives tab in a simulated club and checks the list through the page, the messages
 * and the requests it causes. Each test prepares progress, settings or faults in the simulated
 * world, opens a tab, taps as a user would and waits for the result. The clock is moved for both
 * the app and the simulated server where a claim depends on the time. Localized texts are mostly
 * compared by their keys, which appear with an asterisk in front.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../../../test/Finger.ts';
import { getChanges, type OpenClub } from '../../../../../test/openClub.ts';
import { findGroup, openObjectivesClub, openObjectivesTab } from '../../../../../test/openObjectivesTab.ts';
import { hearToasts, untilIdle } from '../../../../../test/openScreen.ts';
import { scrollTo } from '../../../../../test/scrollTo.ts';
import { press } from '../../../../../test/showDetails.ts';
import { getDefaultDispatcher } from '../../../../core/appMain.ts';
import { AppNotification } from '../../../../core/base/AppNotification.ts';
import { MS_PER_SECOND, SECONDS_PER_DAY } from '../../../../core/constants/appConstants.ts';
import { services } from '../../../../registries.ts';
import { plugins } from '../../../../platform/plugins.ts';
import { KXViewController } from '../../../../ui/base/KXViewController.ts';
import { gPopupClickShield } from '../../../../ui/layers/shields.ts';
import type { QVNavigationController } from '../../../../ui/navigation/QVNavigationController.ts';

let game: OpenClub;
let toasts: string[];
/**
 * Each test has to assign it, since `afterEach` deallocates whatever it holds.
 */
let stack: QVNavigationController;

beforeEach(async () => {
  game = await openObjectivesClub();
  toasts = hearToasts();
});

afterEach(() => {
  // The shield is shared by the tests, so one raised by a reward popup must not block taps in the
  // next test.
  gPopupClickShield.reset();
  stack.dealloc();
});

const textOf = (tile: Element, part: string): string | null =>
  tile.querySelector(`.qv-objective-group-view--${part}`)!.textContent;
const getTitles = (): (string | null)[] =>
  Array.from(document.querySelectorAll('.qv-objective-group-view h2'), ({ textContent }) => textContent);
const getClaimButton = (tile: Element): Element => tile.querySelector('.qv-objective-group-view--overlay-button')!;

/** Lets days pass for the app, and the list notice it. */
function passDays(days: number): void {
  // The fakes must be in place before the pause and resume: a timer set earlier with the real
  // functions would not move when the faked time advances.
  vi.useFakeTimers();
  vi.setSystemTime(Date.now() + days * SECONDS_PER_DAY * MS_PER_SECOND);
  for (const name of [AppNotification.APP_PAUSE, AppNotification.APP_RESUME]) getDefaultDispatcher().notify(name, game);
  // Ten seconds is one tick of the list's clock, just enough for it to look at the groups again.
  vi.advanceTimersByTime(10_000);
  // From here on the date is the real one again, so a test that needs the later date beyond this
  // call has to set it itself.
  vi.useRealTimers();
}

test('shows how far each group is and what it pays, those first that have something to claim', async () => {
  stack = await openObjectivesTab('Floodlights');
  expect(getTitles()[0]).toBe('Market stall');
  const tile = findGroup('Under the lights');
  // `objectContaining` looks only at the length, so three task views are enough and their content
  // doesn't matter here.
  expect([textOf(tile, 'progress-label'), tile.querySelectorAll('.qv-objective-task-view')]).toEqual([
    '*common.fraction',
    expect.objectContaining({ length: 3 }),
  ]);
  // A third, 33.3 percent, is written without its decimals.
  expect(tile.querySelector<HTMLElement>('.qv-progress-bar--fill')!.style.width).toBe('33%');
  expect(tile.querySelector('.tile-reward-list-view')!.childElementCount).toBe(2);
  expect(findGroup('Derby week').matches('.coming-soon.disabled')).toBe(true);
  expect(findGroup('Cup weekend').matches('.scheduled.disabled')).toBe(true);
});

test('whoever comes back finds their place again; another category begins at its top', async () => {
  stack = await openObjectivesTab('Floodlights');
  const list = document.querySelector('.qv-objective-category--content')!;
  await scrollTo(list, 200);
  // Kept from before the screen is left, to recognise below that the list has been rebuilt.
  const tile = findGroup('Market stall');
  stack.pushViewController(new KXViewController());
  stack.popViewController();
  // The old tile leaving the page proves that the tiles were replaced. Without this wait, 200
  // could simply be the position of a list nobody has touched yet.
  await vi.waitFor(() => expect(tile.isConnected).toBe(false));
  await untilIdle();
  expect(list.scrollTop).toBe(200);
  tap(Array.from(document.querySelectorAll('.k-tab')).at(-1)!);
  // Checked right after the tap, without waiting: the position is reset in the same step as the
  // change of tab.
  expect(list.scrollTop).toBe(0);
});

test('a group is claimed once, however often the user taps', async () => {
  stack = await openObjectivesTab('Floodlights');
  // Drops what was sent while the tab opened, so that the claim is counted on its own.
  game.sent.length = 0;
  const button = getClaimButton(findGroup('Market stall'));
  // All four taps happen in one go, before any answer can arrive, so the later three meet a claim
  // that is still pending.
  for (let count = 0; count < 4; count += 1) tap(button);
  await vi.waitFor(() => expect(document.querySelector('.game-rewards-view')).not.toBeNull());
  expect(getChanges(game)).toHaveLength(1);
  expect(toasts).toEqual(['*notification.scmp.claimSuccess']);
  expect(findGroup('Market stall').matches('.redeemed')).toBe(true);
});

test('event tokens over the limit don’t show as received', async () => {
  const { EventToken } = services;
  EventToken.setPeriodEarnedBaseline('EVENT_TOKEN_1', EventToken.getBalance('EVENT_TOKEN_1') - 50, 1e11);
  plugins.dialogs.confirm = async () => 2;
  game.world.progressOf(game.club.personaId).count('match', 2);
  stack = await openObjectivesTab('Clubhouse');
  tap(getClaimButton(findGroup('Members only')));
  const popup = await vi.waitUntil(() => document.querySelector('.game-rewards-view'));
  // The other reward has to be there, or the absence of the tokens would prove nothing: an empty
  // popup would pass as well.
  expect(popup.textContent).toContain('FreeCredits');
  expect(popup.textContent).not.toContain('Leaves');
});

test('whoever claims a part of a group is not told that all of it is done', async () => {
  // The progress goes to the first persona of the `regular` account and is counted before the tab
  // opens, so that the first drawing already has it.
  game.world.progressOf(game.world.account('regular').personas[0]!.id).count('move', 2);
  stack = await openObjectivesTab('Daily');
  tap(findGroup('Warm-up').querySelector('.qv-objective-group-view--button')!);
  const popup = await vi.waitUntil(() => document.querySelector('.game-rewards-view'));
  expect(popup.textContent).toContain('Warm-up');
  // The title of the group may appear, but not the sentence that belongs to the rewards of a whole
  // group.
  expect(popup.textContent).not.toContain('*scmp.group.rewards.description');
});

test('a refused claim leaves the reward to be claimed, one by one when claiming together is switched off', async () => {
  stack = await openObjectivesTab('Floodlights');
  // The fault strikes once. Whatever the second tap does differently therefore comes from the
  // switch that the first refusal has turned off, not from another refusal.
  game.world.faults.add({ path: '/rewards/all', status: 480, times: 1 });
  tap(getClaimButton(findGroup('Market stall')));
  await vi.waitFor(() => expect(toasts).toContain('*notification.scmp.claimFail'));
  await untilIdle();
  // The refusal is told first and the switching off second, hence index 1.
  expect([toasts[1], services.Objectives.isObjectivesClaimAllEnabled()]).toEqual([
    '*notification.scmp.claim-all-disabled',
    false,
  ]);
  // The tile is looked up again, as the list may have been redrawn in the meantime. With claiming
  // together off, the same button leads to the details instead of sending a claim.
  tap(getClaimButton(findGroup('Market stall')));
  await vi.waitFor(() => expect(document.querySelector('.objective-details-view')).not.toBeNull());
});

test('a group that takes some of its objectives is claimed after those that are done', async () => {
  game.world.progressOf(game.club.personaId).count('sell', 3);
  // The setting of the simulated server and the switch in the app are separate, and both are
  // turned off so that they agree.
  game.world.settings.set('enableObjectiveGroupClaimAll', 0);
  services.Objectives.setObjectivesClaimAllDisabled();
  stack = await openObjectivesTab('Milestones');
  tap(getClaimButton(findGroup('Any two')));
  const details = await vi.waitUntil(() => document.querySelector('.objective-details-view'));
  const bars = Array.from(details.querySelectorAll('.qv-progress-bar'), (bar) => bar.checkVisibility());
  // The bars of the two finished objectives are hidden; the third, which the group doesn't need,
  // still shows its progress.
  expect(bars).toEqual([false, false, true]);
  tap(details.querySelector('.qv-objective-task-view--actions .primary')!);
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.scmp.claimSuccess']));
  // The popup of the first claim leaves its shield up, which would swallow the next tap on the
  // list.
  gPopupClickShield.reset();
  stack.popViewController();
  await untilIdle();
  // With the finished objectives dealt with, the same button now claims the group itself rather
  // than opening the details.
  tap(getClaimButton(findGroup('Any two')));
  await vi.waitFor(() => expect(findGroup('Any two').matches('.redeemed')).toBe(true));
});

test('what was done in a group that ended unfinished can still be claimed', async () => {
  game.world.progressOf(game.club.personaId).count('match', 3);
  stack = await openObjectivesTab('Floodlights');
  passDays(13);
  expect(findGroup('Opening night').matches('.disabled')).toBe(true);
  // This is the button on the tile itself, not the one on the overlay that the other claims use.
  // The popup it leads to carries the title for objectives, not that for a group.
  tap(findGroup('Under the lights').querySelector('.qv-objective-group-view--button')!);
  await vi.waitFor(() => expect(document.querySelector('.game-rewards-view')).not.toBeNull());
  expect(document.querySelector('.game-rewards-view')!.textContent).toContain('*scmp.objective.rewards.title');
});

test('the reward of a track can be claimed once its time is over', async () => {
  stack = await openObjectivesTab('Floodlights');
  const getButton = () => findGroup('Ladder of lamps').querySelector('.qv-objective-group-view--button')!;
  expect(getButton().checkVisibility()).toBe(false);
  passDays(3);
  // The button and the countdown change together at the tick inside `passDays`: the reward is
  // ready while the text speaks of the automatic claim.
  expect([getButton().checkVisibility(), getButton().textContent]).toEqual([true, '*objectives.linear.claim']);
  expect(textOf(findGroup('Ladder of lamps'), 'countdown')).toBe('*objectives.linear.tile.countdown.autoclaim');
  const getCount = () => document.querySelector('.k-tab.selected')!.textContent;
  expect(getCount()).toBe('Floodlights4');

  // `passDays` has gone back to the real date, so the three days are added once more. Only `Date`
  // is faked this time, which leaves the timers that `waitFor` and the requests rely on running.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 3 * SECONDS_PER_DAY * MS_PER_SECOND });
  // The server's clock counts in seconds, the app's in milliseconds: 259,200 here against
  // 259,200,000 above. Both must move, or the server would still take the track to be running.
  game.world.clock.advance(3 * SECONDS_PER_DAY);
  tap(getButton());
  await vi.waitFor(() => expect(findGroup('Ladder of lamps').matches('.redeemed')).toBe(true));
  expect(textOf(findGroup('Ladder of lamps'), 'countdown')).toBe('*objectives.tile.expired');
  vi.useRealTimers();
});

test('a group opens while the user looks on', async () => {
  stack = await openObjectivesTab('Floodlights');
  // The tab isn't opened again: the tick alone has to notice that both groups have reached their
  // start.
  passDays(6);
  expect(findGroup('Derby week').matches('.coming-soon')).toBe(false);
  expect(findGroup('Cup weekend').matches('.scheduled')).toBe(false);
});

test('the sheet sorts and filters, and a reset alone changes nothing', async () => {
  stack = await openObjectivesTab('Floodlights');
  const choose = (value: string): void => {
    const filter = document.querySelectorAll<HTMLSelectElement>('.qv-objectives-filters-view select')[1]!;
    filter.selectedIndex = Array.from(filter.options).findIndex(({ text }) => text === value);
    // Setting `selectedIndex` from a script fires no event, so the change is announced by hand,
    // and it bubbles to reach listeners further up.
    filter.dispatchEvent(new Event('change', { bubbles: true }));
  };
  const isGone = () => expect(document.querySelector('.qv-objectives-filters-view')).toBeNull();
  press('objectives.filters.title');
  choose('*scmp.filter.locked');
  press('search.filter.submit');
  await vi.waitFor(isGone);
  expect(getTitles()).not.toContain('Cup weekend');
  press('objectives.filters.title');
  press('search.filter.reset');
  // Leaving by the exit button hands over no options, so the reset made in the sheet is dropped
  // and the earlier filter still hides the group.
  tap(document.querySelector('.qv-sheet-view .exit-btn')!);
  await vi.waitFor(isGone);
  expect(getTitles()).not.toContain('Cup weekend');
});
