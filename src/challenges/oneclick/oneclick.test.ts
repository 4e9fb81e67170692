/*
 * Drives the one-click challenge screens from end to end in a simulated club, by tapping real
 * elements and reading the page, the toasts and the requests sent. Before each test a new club is
 * opened and its first one-click set and a challenge of that set are loaded into shared variables,
 * which the helpers and tests then use. Most tests enter the work area, select players and go on
 * to the review, while faults added to the simulated backend stand for refusals and outside
 * changes. Afterwards the popup layer is reset before the navigation stack is released.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../../test/countLeftovers.ts';
import { Finger, tap } from '../../../test/Finger.ts';
import { getChanges, openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { SearchSortOrder } from '../../backend/wire/search.ts';
import { getAppMain, getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UserSettingsKey } from '../../core/constants/UserSettingsKey.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import { QVPlayerBioViewController } from '../../itemdetails/bio/QVPlayerBioViewController.ts';
import { controllers, services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { gClickShield, gPopupClickShield } from '../../ui/layers/shields.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import type { QVZDCChallengeEntity } from '../data/QVZDCChallengeEntity.ts';
import type { QVZDCSetEntity } from '../data/QVZDCSetEntity.ts';
import { enterOneClickChallenge } from '../set/enterOneClickChallenge.ts';
import { QVOneClickZDCController } from './QVOneClickZDCController.ts';
import type { QVOneClickZDCWorkAreaViewController } from './workarea/QVOneClickZDCWorkAreaViewController.ts';

let game: OpenClub;
/**
 * Each test must put its navigation controller here, through enter or directly, because afterEach
 * releases whatever this holds.
 */
let stack: QVNavigationController;
let toasts: string[];
let set: QVZDCSetEntity;
let challenge: QVZDCChallengeEntity;

const TILE = '.qv-one-click-zdc-work-area-item-view';
const findAll = (selector: string): HTMLElement[] => Array.from(document.querySelectorAll<HTMLElement>(selector));
/**
 * The element is looked up anew on each try, every 5 ms, so a button may be pressed before the
 * screen or popup that holds it has opened.
 */
const press = (selector: string): Promise<void> =>
  vi.waitFor(() => tap(document.querySelector(selector)!), { interval: 5 });
/**
 * Waits for exactly one match, so a screen that was opened twice fails just as one that never
 * came.
 */
const expectOne = (selector: string): Promise<void> =>
  vi.waitFor(() => expect(findAll(selector)).toHaveLength(1), { interval: 5 });

async function enter(layout: 'phone' | 'landscape'): Promise<void> {
  // The layout class is on the body before any screen is built, so that the views come up in the
  // layout under test from the start.
  document.body.className = layout;
  const list = new KXViewController();
  stack = openScreen(list);
  enterOneClickChallenge(list, set, challenge);
  // Entering needs answers from the backend, so the helper returns only when at least four tiles
  // are there. The tests can then tap the first ones without waiting.
  await vi.waitFor(() => expect(findAll(TILE).length).toBeGreaterThan(3));
}

beforeEach(async () => {
  game = await openClub();
  gPopupClickShield.init();
  toasts = hearToasts();
  const { data } = await resultOf(services.ZDC.requestSets());
  set = data!.sets.find((candidate) => candidate.isOneClickZDC())!;
  await resultOf(services.ZDC.requestChallengesForSet(set));
  // A challenge that has not been started is preferred, so that entering also covers the start.
  // The first challenge is used when all of them are under way.
  challenge = set.getChallenges().find((candidate) => candidate.hasNotStarted()) ?? set.getChallenges()[0]!;
  services.UserSettings.setOneClickZDCSquadWarningSkip(true);
  services.UserSettings.setSessionItem(UserSettingsKey.ONE_CLICK_ZDC_SORT_DIRECTION, SearchSortOrder.DESCENDING);
});

afterEach(() => {
  gPopupClickShield.reset();
  stack.dealloc();
});

test.each([
  ['phone', '.qv-one-click-zdc-work-area-view--review-btn'],
  ['landscape', '.qv-zdc-requirements-view footer button'],
] as const)('players are chosen, reviewed and handed in on a %s', async (layout, review) => {
  await enter(layout);
  // Both taps are checked without waiting, which holds the work area to marking a selection in the
  // same turn as the tap.
  tap(findAll(`${TILE}--player`)[0]!);
  tap(findAll(`${TILE}--player`)[1]!);
  expect(findAll(`${TILE}--selected`)).toHaveLength(2);
  await press(review);
  await expectOne('.qv-one-click-zdc-review-view');
  expect(findAll(`.qv-one-click-zdc-review-view ${TILE}`)).toHaveLength(2);

  tap(findAll(`.qv-one-click-zdc-review-view ${TILE}--footer`)[0]!);
  // The third button of the menu is the one that deselects, after the bio and the favourite. A
  // hidden button still counts for nth-child, so the position holds even when the favourite is not
  // shown.
  await press('.qv-one-click-zdc-player-action-view .qv-group-button-control:nth-child(3)');
  await vi.waitFor(() => expect(findAll(`.qv-one-click-zdc-review-view ${TILE}`)).toHaveLength(1));
  await vi.waitFor(() => expect(findAll('.qv-one-click-zdc-player-action-view')).toHaveLength(0));

  // Read before the submission, since the same challenge object is updated in place and would
  // otherwise be compared with itself.
  const before = challenge.submittedScore;
  // Takes the last match in the document, so the test does not depend on there being a single
  // confirm button.
  tap(findAll('.qv-one-click-zdc-review-action-bar-view--confirm-btn').at(-1)!);
  await press('.qv-one-click-zdc-submit-confirm-popup-view .primary');
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.zdcChallenges.oneClickSubmitSuccess']));
  expect(challenge.submittedScore).toBeGreaterThan(before);
  await untilIdle();
  await expectOne('.qv-one-click-zdc-work-area-view');
  expect(findAll(`${TILE}--selected`)).toHaveLength(0);
  // Exactly one submission must have gone out. Two would mean that the same players were sent
  // twice.
  expect(getChanges(game).filter((request) => request.endsWith('/item/submit'))).toHaveLength(1);
});

test('a finger that rests on a player chooses as a quick one does', async () => {
  await enter('phone');
  await vi.waitFor(() => expect(gClickShield.isShowing()).toBe(false)); // the screen has come to rest
  // The first round selects the player and the second takes the same one back. One tile is
  // selected during both holds: in the first round the hold has already selected it and lifting
  // keeps it, so 1 stays 1. In the second round the hold changes nothing and only lifting
  // deselects, so 1 becomes 0.
  for (const expected of [1, 0]) {
    // Fake timers cover only the hold, so that a full second passes at once. Real ones return
    // before the last check, as the waiting helpers need them.
    vi.useFakeTimers();
    const finger = new Finger(findAll(`${TILE}--player`)[0]!);
    finger.press();
    vi.advanceTimersByTime(1000);
    expect(findAll(`${TILE}--selected`)).toHaveLength(1);
    finger.lift();
    vi.useRealTimers();
    expect(findAll(`${TILE}--selected`)).toHaveLength(expected);
  }
});

test('a selection that completes the challenge leads back past the work area, with its rewards', async () => {
  await enter('phone');
  // The controller below the work area is remembered now, because the stack will have changed by
  // the time it is compared.
  const list = stack.getPreviousController();
  // Players are added one at a time until the page shows one of the three classes for a score that
  // is reached or exceeded. The loop never waits, so it relies on each tap updating both the tile
  // and the progress at once; otherwise the same tile would be tapped again and deselected.
  while (!document.querySelector('.is-complete, .is-over-warning, .is-over-danger')) {
    tap(document.querySelector(`${TILE}:not(${TILE}--selected) > ${TILE}--player`)!);
  }
  await press('.qv-one-click-zdc-work-area-view--review-btn');
  await press('.qv-one-click-zdc-review-action-bar-view--confirm-btn');
  await press('.qv-one-click-zdc-submit-confirm-popup-view .primary');
  await expectOne('.game-rewards-view');
  // The stack must be back at the list, with the work area skipped, and the rewards view takes the
  // place of the success toast.
  expect([stack.getCurrentController(), toasts]).toEqual([list, []]);
});

test('a refused submission leaves everything as it is', async () => {
  await enter('phone');
  tap(findAll(`${TILE}--player`)[0]!);
  await press('.qv-one-click-zdc-work-area-view--review-btn');
  // The fault is added once the review is open, so everything up to the submission runs against a
  // backend that works.
  game.world.faults.add({ path: '/item/submit', status: 460 });
  await press('.qv-one-click-zdc-review-action-bar-view--confirm-btn');
  await press('.qv-one-click-zdc-submit-confirm-popup-view .primary');
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.zdcChallenges.failedToSubmit']));
  // The review is still open with its one player, so the user can try again without choosing anew.
  expect(findAll(`.qv-one-click-zdc-review-view ${TILE}`)).toHaveLength(1);
});

test('whoever plays a match stays selected, and whoever has left the club does not', async () => {
  await enter('phone');
  const tellAlert = vi.spyOn(getAppMain().getNetworkErrorController(), 'handleStatus').mockImplementation(() => {});
  tap(findAll(`${TILE}--player`)[0]!);
  tap(findAll(`${TILE}--player`)[1]!);
  await press('.qv-one-click-zdc-work-area-view--review-btn');
  const submit = async (): Promise<void> => {
    // The check below wants exactly one call, so the call from an earlier submission has to be
    // wiped first.
    tellAlert.mockClear();
    await press('.qv-one-click-zdc-review-action-bar-view--confirm-btn');
    await press('.qv-one-click-zdc-submit-confirm-popup-view .primary');
    await vi.waitFor(() => expect(tellAlert).toHaveBeenCalledExactlyOnceWith(BrixErrorCode.SOME_ITEMS_NOT_FREE));
    await untilIdle();
  };
  // The fault answers a single submission. The players are still in the club, so although the
  // status says that some are not free, both must stay selected.
  game.world.faults.add({ path: '/item/submit', status: BrixErrorCode.SOME_ITEMS_NOT_FREE, times: 1 });
  await submit();
  expect(findAll(`.qv-one-click-zdc-review-view ${TILE}`)).toHaveLength(2);
  // Now the whole club is moved to another pile, and the second submission is refused by the
  // simulated backend itself. This time the players really are gone, so the review must end up
  // empty.
  for (const item of game.club.inPile(ItemPile.CLUB)) item.pile = ItemPile.TRANSFER;
  await submit();
  await vi.waitFor(() => expect(findAll(`.qv-one-click-zdc-review-view ${TILE}`)).toHaveLength(0));
  expect(toasts).toEqual([]);
});

test('whoever was sold or handed in on a console leaves the selection when the user comes back', async () => {
  await enter('phone');
  for (const tile of findAll(`${TILE}--player`).slice(0, 2)) tap(tile);
  // The names follow the order of the selection: its first player is removed from the club behind
  // the app's back, and the second has to survive the reload.
  const [sold, kept] = (stack.getCurrentController() as QVOneClickZDCWorkAreaViewController)
    .getViewModel()!
    .getSelectedEntries()
    .map(({ item }) => item);
  game.club.items.delete(Number(sold!.id));
  // The reply for the set is altered to carry a score of 77, which stands for players handed in
  // elsewhere. Finding 77 on the challenge later proves that it was read again.
  game.world.faults.add({ path: `/${set.id}/challenges`, fields: { challenges: { 0: { submittedScore: 77 } } } });
  services.ZDC.setDirty();
  // Tells the app that the user has come back, which is what makes the work area compare its
  // selection with the club.
  getDefaultDispatcher().notify(AppNotification.APP_RETURN, game.app);
  await vi.waitFor(() => expect(findAll(`${TILE}--selected`)).toHaveLength(1));
  expect(findAll(`${TILE}--selected`)[0]!.textContent).toContain(kept!.getStaticData().name);
  expect(document.querySelector('.qv-one-click-zdc-work-area-view')!.textContent).not.toContain(
    sold!.getStaticData().name,
  );
  expect(challenge.submittedScore).toBe(77);

  // The tiles' texts are kept in order, so that the comparison at the end notices a player who is
  // missing, added or moved.
  const names = findAll(TILE).map(({ textContent }) => textContent);
  const countLoads = (): number =>
    game.sent.filter((request) => request.startsWith('POST') && request.endsWith('/club')).length;
  const loads = countLoads();
  // The next load of the club fails once. A failed reload must leave the old list standing instead
  // of emptying it.
  game.world.faults.add({ path: '/club', status: 404, times: 1 });
  getDefaultDispatcher().notify(AppNotification.APP_RETURN, game.app);
  // The reload has to have been sent before the list is compared. Otherwise the test would pass
  // simply because nothing had happened yet.
  await vi.waitFor(() => expect(countLoads()).toBe(loads + 1));
  await untilIdle();
  expect(findAll(TILE).map(({ textContent }) => textContent)).toEqual(names);
});

test('the back button asks before a selection is lost, until the user is tired of it', async () => {
  await enter('phone');
  tap(findAll(`${TILE}--player`)[0]!);
  stack.goBack();
  // This is the answer that keeps the user here: the popup goes and the one selected player stays
  // selected.
  await press('.qv-action-confirmation-popup-view .text');
  await vi.waitFor(() => expect(findAll('.qv-action-confirmation-popup-view')).toEqual([]));
  expect(findAll(`${TILE}--selected`)).toHaveLength(1);
  // With this setting on, the next step back asks nothing. The tiles are therefore expected to be
  // gone at once, without waiting.
  services.UserSettings.setUserItem(UserSettingsKey.DONT_SHOW_LEAVE_WORK_AREA_POPUP, true);
  stack.goBack();
  expect(findAll(TILE)).toEqual([]);
});

test.each([
  [480, '*zdc.notification.disabled'],
  [492, '*notification.zdcChallenges.expired'],
  [460, '*notification.zdcChallenges.failedToStart'],
])('a challenge that cannot be started stays closed: %i', async (status, text) => {
  // Only a challenge that has not been started will do here, so there is no fallback: starting it
  // is the request that fails.
  const fresh = set.getChallenges().find((candidate) => candidate.hasNotStarted())!;
  const owner = new KXViewController();
  stack = openScreen(owner);
  game.world.faults.add({ path: '/sbs', status });
  const [onReady, onFail] = [vi.fn(), vi.fn()];
  QVOneClickZDCController.enterChallenge(owner, fresh, onReady, onFail);
  await vi.waitFor(() => expect(onFail).toHaveBeenCalledOnce());
  // The three results are compared together: the toast that belongs to the status, no call to
  // onReady, and a challenge that still counts as not started.
  expect([toasts, onReady.mock.calls.length, fresh.hasNotStarted()]).toEqual([[text], 0, true]);
  await untilIdle();
});

test.each(['phone', 'landscape'] as const)('whoever has chosen players leaves nothing behind: %s', async (layout) => {
  // The registry gets the real bio controller, so that the bio screen can open from the player's
  // menu and be part of what is cleaned up.
  controllers.QVPlayerBioViewController = QVPlayerBioViewController;
  // One full visit: select a player, open and confirm the filters, open the bio from the menu,
  // then tear everything down. It does its own cleanup because it runs several times within one
  // test.
  const look = async (): Promise<void> => {
    await enter(layout);
    tap(findAll(`${TILE}--player`)[0]!);
    await press('.qv-one-click-zdc-work-area-view .filter-btn');
    await press('.qv-one-click-zdc-filters-view .primary');
    await vi.waitFor(() => expect(findAll('.qv-sheet-view')).toEqual([]));
    await press(`${TILE}--footer`);
    await press('.qv-one-click-zdc-player-action-view .qv-group-button-control');
    await vi.waitFor(() => expect(stack.getView().getRootElement().textContent).toContain('playerBio'));
    stack.dealloc();
    gPopupClickShield.reset();
    document.body.replaceChildren();
    await new Promise((resolve) => setTimeout(resolve, 500)); // what was moving comes to its end
    await untilIdle();
  };
  // The first visit is not measured, so that whatever is created once and then kept does not count
  // as left behind by the later ones.
  await look();
  expect(await countLeftovers(look)).toEqual(NOTHING_LEFT);
});
