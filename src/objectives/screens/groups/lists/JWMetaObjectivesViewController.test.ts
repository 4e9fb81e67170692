/*
 * Drives the tab with the season's groups against a test club, from what the tiles show to claims
 * that succeed, fail or come after a group's end. Most steps are taps on real elements, checked
 * through classes, messages and the requests sent. Where a test changes the progress on the
 * server's side, it closes the tab, marks the service as dirty and opens the tab again, so that
 * the client loads the change.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../../../test/Finger.ts';
import { getChanges, type OpenClub } from '../../../../../test/openClub.ts';
import { findGroup, openObjectivesClub, openObjectivesTab } from '../../../../../test/openObjectivesTab.ts';
import { hearToasts, openScreen, untilIdle } from '../../../../../test/openScreen.ts';
import { ObjectiveProgressState } from '../../../../backend/wire/objectives.ts';
import { resultOf } from '../../../../core/base/resultOf.ts';
import { MS_PER_SECOND, SECONDS_PER_DAY } from '../../../../core/constants/appConstants.ts';
import { services } from '../../../../registries.ts';
import { gPopupClickShield } from '../../../../ui/layers/shields.ts';
import type { QVNavigationController } from '../../../../ui/navigation/QVNavigationController.ts';
import { QVObjectivesViewModel } from '../../hub/QVObjectivesViewModel.ts';
import { JWMetaObjectivesViewController } from './JWMetaObjectivesViewController.ts';

let game: OpenClub;
let toasts: string[];
let stack: QVNavigationController;

beforeEach(async () => {
  game = await openObjectivesClub();
  // Listening starts before the tab opens, so an unexpected message while it loads would be
  // noticed, too.
  toasts = hearToasts();
  stack = await openObjectivesTab('*scmp.categories.meta');
});

afterEach(() => {
  // The popup shield outlives the screen, so a popup of one test has to go before the next.
  gPopupClickShield.reset();
  stack.dealloc();
});

const getClaimButton = (tile: Element): Element => tile.querySelector('.qv-objective-group-view--overlay-button')!;

test('shows where each group is done, and what it waits for', () => {
  const text = findGroup('Sunday league').textContent;
  expect(text).toContain('*meta.gameMode.CLUB');
  expect(findGroup('Sunday league').matches('.complete.disabled')).toBe(true);
  expect(findGroup('Last light').matches('.coming-soon')).toBe(true);
});

test('a locked group leads to the one that comes first', async () => {
  // The rest of the list must be empty below: one group alone does the locking, and a second
  // button would fail the test.
  const [button, ...others] = findGroup('The long game').querySelectorAll('.qv-objective-group-view--locked-by button');
  expect([button!.textContent, others]).toEqual(['Two dugouts', []]);
  tap(button!);
  expect(findGroup('Two dugouts').matches('.focus')).toBe(true);
  // The highlight goes away by itself after a while, so this waits for it without another tap.
  await vi.waitFor(() => expect(findGroup('Two dugouts').matches('.focus')).toBe(false));
});

test('a group is claimed once, however often the user taps', async () => {
  // Forgets what was sent while the tab loaded, so that only the claim is counted.
  game.sent.length = 0;
  const button = getClaimButton(findGroup('Sunday league'));
  // Nothing is awaited between the four taps, so the later ones come before the first claim is
  // answered.
  for (let count = 0; count < 4; count += 1) tap(button);
  await vi.waitFor(() => expect(toasts).toContain('*notification.scmp.claimSuccess'));
  await untilIdle();
  // The part 'laim' finds both 'claim' and 'Claim' in a request.
  expect(getChanges(game).filter((request) => request.includes('laim'))).toHaveLength(1);
  expect(findGroup('Sunday league').matches('.redeemed')).toBe(true);
  expect(gPopupClickShield.getView().getRootElement().textContent).toContain('*scmp.group.rewards.title');
});

test('what the objectives bring that are claimed with their group counts, too', async () => {
  const progress = game.world.progressOf(game.club.personaId);
  stack.dealloc();
  // The progress changes in the test world directly, behind the client's back, which is why
  // setDirty() has to follow before the tab opens.
  progress.count('move', 5);
  services.Objectives.setDirty();
  stack = await openObjectivesTab('*scmp.categories.meta');
  // Asks the service for the campaign's points, which are what the client knows and not what the
  // test world holds.
  const getPoints = async () => (await resultOf(services.Objectives.requestCampaignDetails())).response?.campaign?.xp;
  const before = await getPoints();
  tap(getClaimButton(findGroup('Scarf swap')));
  // The popup with the rewards has to be confirmed, too, before the points are compared.
  tap(await vi.waitUntil(() => document.querySelector('.jw-game-rewards-view .primary')));
  await vi.waitFor(async () => expect(await getPoints()).toBe(progress.season.points));
  // Equal points alone would also fit a claim that brought nothing, so they must have grown as
  // well.
  expect(progress.season.points).toBeGreaterThan(before!);
});

test('what is done in a group that is not leads to its details', async () => {
  const { groups } = game.world.progressOf(game.club.personaId).season;
  const group = groups.find(901);
  // Only one objective is completed and the group isn't, so a tap can't claim the group and has to
  // open its details.
  groups.countOf(group, group.objectives[1]!).state = ObjectiveProgressState.COMPLETED;
  stack.dealloc();
  services.Objectives.setDirty();
  stack = await openObjectivesTab('*scmp.categories.meta');
  tap(findGroup('Two dugouts').querySelector('.qv-objective-group-view--button')!);
  await vi.waitFor(() => expect(document.querySelector('.objective-details-view .primary')).not.toBeNull());
});

test('a refused claim says so, and the reward still waits', async () => {
  game.world.faults.add({ path: '/jw/', status: 409, times: 1 });
  tap(getClaimButton(findGroup('Sunday league')));
  // The comparison is exact: these two messages in this order, and no other.
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.scmp.claimFail', '*popup.body.genericError']));
  expect(findGroup('Sunday league').matches('.complete')).toBe(true);
});

test('what was left in groups that are over is collected, and the user asked once', async () => {
  stack.dealloc();
  const viewModel = new QVObjectivesViewModel(services.Objectives);
  await resultOf(viewModel.requestCategories());
  // The tab is built by hand, so that the test keeps the view model and can question it at the
  // end.
  const tab = new JWMetaObjectivesViewController(viewModel);
  tab.init();
  // The fake clock starts before the screen opens, so that the screen's timers are made with it
  // and can be moved on below.
  vi.useFakeTimers();
  stack = openScreen(tab);
  // 15 days of 86,400 seconds are 1,296,000,000 ms, enough for the groups used here to be over.
  const later = Date.now() + 15 * SECONDS_PER_DAY * MS_PER_SECOND;
  vi.setSystemTime(later);
  // Moves the clock on by ten seconds, so that the screen's event timer runs and finds the groups
  // that have ended.
  vi.advanceTimersByTime(10_000);
  vi.useRealTimers();
  // Timers are real again, since the requests and waitFor() depend on them. Only Date stays faked,
  // so that the groups remain over.
  vi.useFakeTimers({ now: later, toFake: ['Date'] });
  const confirm = document.querySelector('.qv-scmp-info .primary')!;
  expect(confirm.textContent).toBe('*scmp.popup.claimGroupExpired.button');
  tap(confirm);
  await vi.waitFor(() => expect(document.querySelector('.jw-game-rewards-view')).not.toBeNull());
  // The order matters: first the back end hands out what it holds, then the groups that are still
  // open are claimed.
  expect(getChanges(game).filter((request) => /rewards/i.test(request))).toEqual([
    'POST /qv/game/jw27/grant/metaRewards',
    expect.stringContaining('/scmp/campaign/group/'),
  ]);
  // The categories are loaded anew, so that the last check rests on the server's state and not on
  // what the model remembered.
  await resultOf(viewModel.requestCategories());
  expect(viewModel.hasUnclaimedExpiredGroups()).toBe(false);
});
