/*
 * Drives the season tab through its page elements against a simulated club and server, and checks
 * what was sent, granted and told. The setup builds a fresh club with objectives switched on. A
 * test first changes the season or adds faults, then calls open(), which puts the hub on screen,
 * waits for its tiles and empties the request log. After that it taps, waits, and compares the
 * number of claims, the toasts and the season's own book. The stack that open() leaves behind is
 * what the teardown deallocs, so a test that never opens the hub would fail there.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ANY_SEASON, coins, passToken } from '../../../../sandbox/world/football/awards.ts';
import type { SeasonBook } from '../../../../sandbox/world/state/SeasonBook.ts';
import { countLeftovers, NOTHING_LEFT } from '../../../../test/countLeftovers.ts';
import { tap } from '../../../../test/Finger.ts';
import { openClub, type OpenClub } from '../../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../../test/openScreen.ts';
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { ItemPile } from '../../../items/enums/itemEnums.ts';
import { gClickShield, gPopupClickShield } from '../../../ui/layers/shields.ts';
import type { QVNavigationController } from '../../../ui/navigation/QVNavigationController.ts';
import { services } from '../../../registries.ts';
import { QVObjectivesHubViewController } from '../hub/QVObjectivesHubViewController.ts';

const CLAIM = '/season/reward/claim';

let game: OpenClub;
let season: SeasonBook;
let toasts: string[];
let stack: QVNavigationController;

// Objectives have to be on in two places: in the world, which answers for the server, and in the
// app's own Configuration. The settings are requested only after that, so that JWConfiguration
// reads the changed world. The season is taken from the progress of the selected persona, so a
// test can change the very levels that the server will pay out.
beforeEach(async () => {
  game = await openClub();
  game.world.settings.set(QVServerSettingsRepository.KEY.OBJECTIVES_ENABLED, 1);
  services.Configuration.setFeatureEnabled(QVServerSettingsRepository.KEY.OBJECTIVES_ENABLED, true);
  await resultOf(services.JWConfiguration.requestSettingsData());
  season = game.world.progressOf(services.User.getUser()!.selectedPersona).season;
  document.body.className = 'phone';
  toasts = hearToasts();
});

afterEach(() => {
  // A test may end with a popup still open, so the popup shield is reset before the screens below
  // it go.
  gPopupClickShield.reset();
  stack.dealloc();
});

/**
 * Despite its type, this gives null when nothing matches; some tests rely on that to show that a
 * popup is gone.
 */
const find = (selector: string): HTMLElement => document.querySelector<HTMLElement>(selector)!;
/**
 * Looks again every 5 ms until the element is there, and fails the test when it never comes.
 */
const see = (selector: string): Promise<HTMLElement> =>
  vi.waitUntil(() => document.querySelector<HTMLElement>(selector), { interval: 5 });
/**
 * Counts requests, not successes: a claim that was refused is in the number too.
 */
const getClaims = (): number => game.sent.filter((request) => request.includes(CLAIM)).length;
/**
 * Free and premium tiles count alike, so one level can add two.
 */
const getOpenTiles = (): number => document.querySelectorAll('.jw-campaign-tier-view.redeem').length;

async function open(): Promise<void> {
  const hub = new QVObjectivesHubViewController();
  hub.init();
  stack = openScreen(hub);
  await see('.jw-campaign-tier-view');
  await untilIdle();
  // Loading the screen sends requests of its own; without them the log holds just what the test's
  // taps cause.
  game.sent.length = 0;
}

// Four taps on the tile and three on the popup must end in a single request. One of three open
// tiles is then gone, which leaves two.
test('pays a level once, however often its button is tapped', async () => {
  await open();
  expect(getOpenTiles()).toBe(3);
  const button = find('.jw-campaign-tier-view.redeem:not(.premium) .btn-standard');
  for (let taps = 0; taps < 4; taps += 1) tap(button);
  const popup = await see('.jw-game-rewards-view .btn-standard');
  for (let taps = 0; taps < 3; taps += 1) tap(popup);
  await vi.waitFor(() => expect(getOpenTiles()).toBe(2));
  expect(getClaims()).toBe(1);
  expect(season.isClaimed(season.levels[16]!, 'free')).toBe(true);
  // Sorted, because the order in which the two toasts arrive is not what is tested.
  expect(toasts.toSorted()).toEqual(['*notification.meta.claimSuccess', '*notification.pack.added']);
});

test('grants what the user chooses, and only that', async () => {
  // 20.5 × 3000 makes 61,500 points; this has to be set before open() loads the season.
  season.points = 20.5 * 3000;
  await open();
  tap(find('.jw-campaign-tier-view[style*="21"]:not(.premium) .btn-standard'));
  const options = await see('.jw-reward-option-view').then(() => document.querySelectorAll('.jw-reward-option-view'));
  const confirm = find('.jw-reward-selection-choice-view > footer > button');
  // Nothing is chosen at first, so the confirm button has to be disabled.
  expect([options.length, confirm.hasAttribute('disabled')]).toEqual([3, true]);
  tap(options[0]!);
  tap(options[2]!);
  // A second tap moves the choice instead of adding to it: after options 0 and 2, only the last
  // one is marked.
  expect(Array.from(options, (option) => option.classList.contains('selected'))).toEqual([false, false, true]);
  for (let taps = 0; taps < 3; taps += 1) tap(confirm);
  const level = season.levels[19]!;
  await vi.waitFor(() => expect(season.isClaimed(level, 'free')).toBe(true));
  await vi.waitFor(() => expect(toasts).toContain('*notification.meta.claimSuccess'));
  const ids = game.club.inPile(ItemPile.PURCHASED).map(({ definition }) => definition.id);
  const offered = level.free.awards.map(({ value }) => value);
  // Of the ids on offer, only those found among the purchased items are kept. Exactly the third
  // one left means that it arrived and that the two others did not.
  expect(offered.filter((id) => ids.includes(id))).toEqual([offered[2]]);
  expect(getClaims()).toBe(1);
});

test('claims everything, level by level, and goes on after one that fails', async () => {
  await open();
  const user = services.User.getUser()!;
  const packs = user.unopenedPacks;
  tap(find('.jw-objective-season-view--footer button'));
  const steps: (string | null)[] = [];
  // The fault holds for one request, so the first of three claims fails and the next two go
  // through.
  game.world.faults.add({ path: CLAIM, status: 404, times: 1 });
  for (let step = 0; step < 3; step += 1) {
    const button = await see('.jw-campaign-claim-all-view--button:not([disabled])');
    steps.push(find('.jw-campaign-claim-all-view--reward-meta > .premium').textContent);
    tap(button);
    // The first tap has switched the button off, so this one must not send a second claim.
    tap(button);
    await untilIdle();
  }
  await vi.waitFor(() => expect(find('.jw-campaign-claim-all-view')).toBeNull());
  // The second step is a free level: its empty label shows that the premium mark of the step
  // before has been cleared.
  expect(steps).toEqual(['*meta.premium', '', '*meta.premium']);
  expect(toasts).toEqual([
    '*notification.meta.claimFail',
    '*notification.meta.claimSuccess',
    '*notification.meta.claimSuccess',
  ]);
  // Three requests with one refused pay two levels, so of three open tiles the failed one stays
  // open.
  expect(getClaims()).toBe(3);
  await vi.waitFor(() => expect(getOpenTiles()).toBe(1));
  expect(user.unopenedPacks).toBe(packs + 1);
});

test('of a choice, only what was chosen counts as claimed', async () => {
  const level = season.levels[16]!;
  // Turns one free level into a choice between coins and a pass token before the hub loads it.
  Object.assign(level, { free: { awards: [coins(100), passToken(ANY_SEASON)], isChoice: true } });
  await open();
  tap(find('.jw-objective-season-view--footer button'));
  const isUndecided: boolean[] = [];
  for (let step = 0; step < 3; step += 1) {
    const button = await see('.jw-campaign-claim-all-view--button');
    isUndecided.push(button.matches(':disabled'));
    // The button of an undecided choice does nothing until an option has been picked, here by the
    // first thumb.
    if (isUndecided.at(-1)) tap(find('.reward-stage--thumb'));
    tap(button);
    await vi.waitFor(() => expect(getClaims()).toBe(step + 1));
    await untilIdle();
  }
  await vi.waitFor(() => expect(find('.jw-campaign-claim-all-view')).toBeNull());
  expect(isUndecided.filter(Boolean)).toHaveLength(1); // nobody takes an option by claiming on
  expect(season.isClaimed(level, 'free')).toBe(true);
  // The option not taken is a token; a toast about one would mean that the whole offer had been
  // counted as claimed.
  expect(toasts.filter((toast) => toast.includes('token'))).toEqual([]);
});

test('a claim that fails shows no rewards as granted', async () => {
  await open();
  game.world.faults.add({ path: CLAIM, status: 404, times: 1 });
  tap(find('.jw-campaign-tier-view.redeem .btn-standard'));
  // Two toasts: the claim says that it failed, and handleDwenError() adds its general message, as
  // 404 is neither a closed season nor a missing login.
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.meta.claimFail', '*popup.body.genericError']));
  expect([find('.jw-game-rewards-view'), getOpenTiles()]).toEqual([null, 3]);
});

// Refused once, the pack still arrives, with a toast of its own. Refused twice, the claim still
// counts as a success, but the user keeps a mark that rewards wait to be granted.
test.each([
  [1, ['*notification.meta.claimSuccess', '*notification.pack.added'], false],
  [2, ['*notification.meta.claimSuccess'], true],
])('a pack that is refused %i times after its claim', async (times, expected, isLeftToHome) => {
  await open();
  game.world.faults.add({ path: '/grant/metaRewards', status: 461, times });
  tap(find('.jw-campaign-tier-view.redeem:not(.premium) .btn-standard'));
  tap(await see('.jw-game-rewards-view .btn-standard'));
  await vi.waitFor(() => expect(toasts.toSorted()).toEqual(expected));
  await vi.waitFor(() => expect(services.User.getUser()!.hasMetaRewardsToBeGranted).toBe(isLeftToHome));
});

test('without the pass the premium rewards lead to it', async () => {
  season.hasPass = false;
  await open();
  // With the pass three tiles are open; without it the two premium ones are locked and one
  // remains.
  expect(getOpenTiles()).toBe(1);
  tap(find('.jw-campaign-tier-view.premium.locked .btn-standard'));
  expect((await see('.jw-premium-pass-purchase-view')).textContent).toContain('*meta.upgrade.title');
});

test('who has paid for the pass and not got it is not asked again, and gets it with the next load', async () => {
  season.hasPass = false;
  await open();
  // No number of times is given, so the grant goes on failing until the faults are cleared below.
  game.world.faults.add({ path: '/season/grant', status: 409 });
  tap(find('.jw-campaign-tier-view.premium.locked .btn-standard'));
  tap(await see('.jw-premium-pass-purchase-view .coins'));
  tap(await see('.kx-dialog-view .primary'));
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.meta.upgradeFollows']));
  // The price has been paid although the pass has not come, and the app must show the same coins
  // as the club.
  expect(services.User.getUser()!.coins.amount).toBe(game.club.coins);
  // A hidden button may still be in the page, so its visibility is asked for and not just its
  // presence.
  const isOffered = () =>
    Array.from(document.querySelectorAll('.jw-campaign-tier-view.premium.locked .btn-standard')).some((offer) =>
      offer.checkVisibility({ visibilityProperty: true }),
    );
  await vi.waitFor(() => expect(isOffered()).toBe(false));

  game.world.faults.clear();
  services.Objectives.reset(); // as a restart does
  // No tap is needed: asking for the campaign is enough to get the pass that was paid for.
  const { campaign } = (await resultOf(services.Objectives.requestCampaignDetails())).response!;
  expect([campaign!.hasPremium, season.hasPass]).toEqual([true, true]);
  expect(toasts.at(-1)).toBe('*notification.premiumPass.autoUnlocked');
});

test('whoever has looked at the season and at the other tabs leaves nothing behind', async () => {
  const look = async (): Promise<void> => {
    await open();
    tap(find('.jw-campaign-tier-view .info-btn:not([disabled])'));
    tap(await see('.jw-reward-selection-choice-view .exit-btn'));
    for (const tab of document.querySelectorAll('.k-tab')) {
      tap(tab);
      await untilIdle();
    }
    gPopupClickShield.reset();
    stack.dealloc();
    document.body.replaceChildren();
    await vi.waitFor(() => expect(gClickShield.isShowing()).toBe(false));
  };
  // One look goes uncounted, so that things made once and kept are not taken for leftovers of the
  // second.
  await look();
  expect(await countLeftovers(look)).toEqual(NOTHING_LEFT);
});
