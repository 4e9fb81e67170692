/*
 * Runs the home screen in a document against a simulated game world and checks what its tiles
 * show, where taps lead and which requests go out. The hook before a test opens a club into
 * `game`, `open` puts a new screen on a navigation stack kept in `stack`, and the hook after a
 * test deallocates that stack, so a test has to call `open`. Tests change the back end through
 * `game.world` and `game.club`, provoke failures with `faults` and read the requests from
 * `game.sent`. Tiles fill asynchronously, so expectations mostly run inside `settle`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../../test/countLeftovers.ts';
import { tap } from '../../../test/Finger.ts';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen } from '../../../test/openScreen.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { AuctionTradeStateEnum } from '../../backend/wire/market.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { outdateData } from '../../app/outdateData.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { SECONDS_PER_DAY } from '../../core/constants/appConstants.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import type { QVRewardSetEntity } from '../../items/rewards/QVRewardSetEntity.ts';
import { controllers, repositories, services } from '../../registries.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { holdsTaps } from '../../ui/base/presentation/holdTaps.ts';
import { gClickShield, gPopupClickShield } from '../../ui/layers/shields.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { BasePopupViewController } from '../../ui/popups/BasePopupViewController.ts';
import { QVHomeHubViewController } from './QVHomeHubViewController.ts';

const { ACADEMY_ENABLED, LIVE_MESSAGING_ENABLED, META_DWEN_ENABLED, OBJECTIVES_ENABLED } =
  QVServerSettingsRepository.KEY;

/**
 * Takes the place of the view in which the user picks a reward set. A test calls `confirm` with
 * the id of a set, and the listener receives it in the payload. The event name is a plain string,
 * so it has to stay the same as the one listened for.
 */
class ChoiceView extends KXTargetActionView {
  confirm(selectedId: number): void {
    this._triggerActions('QVRewardSelectionChoiceView.Event.CONFIRM', { selectedId });
  }
}

let game: OpenClub;
let stack: QVNavigationController;

beforeEach(async () => {
  game = await openClub();
  // The class is set before a test opens its screen, and replaces whatever class an earlier test
  // left on the body.
  document.body.className = 'phone';
  // Greeting popups would get in the way of tests that are not about them. The two tests that need
  // messages switch this on again before they open the screen.
  services.Configuration.setFeatureEnabled(LIVE_MESSAGING_ENABLED, false);
  // Texts become their keys, followed by the arguments, so that expectations don't depend on a
  // language: the key 'a' with the argument 3 reads 'a 3'.
  vi.spyOn(services.Localization, 'localize').mockImplementation((key, args = []) => [key, ...args].join(' '));
});

afterEach(() => {
  // The shield is shared by the whole module, so a popup still open at the end of one test would
  // reach into the next.
  gPopupClickShield.reset();
  stack.dealloc();
});

/**
 * The `!` only quiets the type checker. The result is null when nothing matches, which is why
 * `read` still uses `?.` on it.
 */
const find = (selector: string): HTMLElement => document.querySelector<HTMLElement>(`.qv-home-hub-view ${selector}`)!;
/**
 * Compares the start of the text, since the text of a tile goes on after its title.
 */
const findTile = (title: string): Element =>
  Array.from(document.querySelectorAll('.tile')).find(({ textContent }) => textContent.startsWith(title))!;
/**
 * Gives undefined for an element that isn't there, and the countdown test relies on this to see
 * that the tile has left the document.
 */
const read = (selector: string): string | undefined => find(selector)?.textContent;
/**
 * Titles come in document order, so the tests that compare whole lists also check the order of the
 * banners.
 */
const getBanners = (): (string | null)[] =>
  Array.from(document.querySelectorAll('.qv-rewards-banner-tile-view h2'), ({ textContent }) => textContent);
/**
 * Repeats the check every 5 ms until it stops throwing. A check can therefore run many times and
 * must not change anything.
 */
const settle = (check: () => void): Promise<void> => vi.waitFor(check, { interval: 5 });

/**
 * Overwrites `stack`, and the hook after a test deallocates just the last one. Whoever opens a
 * second screen in one test has to deallocate the first, as the last test does.
 */
const open = (): void => void (stack = openScreen(new QVHomeHubViewController()));

test('fills each tile, and what has changed elsewhere shows when one comes back', async () => {
  open();
  const { world, club } = game;
  // Needs no waiting: the number comes from the repository while the screen is about to appear,
  // before a request is answered.
  expect(read('.itemsNumber')).toBe(String(club.inPile(ItemPile.PURCHASED).length));
  await settle(() => {
    expect(read('.qv-tile-content-squad--about')).toContain('Night shift');
    expect(read('.active-transfers .value')).toBe('3');
    expect(read('.finished-transfers .value')).toBe('2');
    expect(read('.hub-message-view h2')).toBe('Saturday six');
    expect(read('.qv-tile-hub-objective .qv-tile-view--subtitle')).toBe('Floodlights');
    expect(getBanners()).toHaveLength(3);
  });

  // With another screen on top, home doesn't listen for changes. What happens until the pop can
  // show only because the tiles are filled again on appearing.
  stack.pushViewController(new KXViewController());
  const offers = world.market.all().filter(({ seller }) => seller === club.personaId);
  const offer = offers.find(({ state }) => state === AuctionTradeStateEnum.ACTIVE)!;
  const buyer = world.clubOf(210004);
  for (const item of buyer.inPile(ItemPile.PURCHASED)) buyer.remove(item);
  // A bid at the buy-now price ends the sale at once, so the finished transfers go from 2 to 3
  // below.
  world.market.bid(offer, buyer, offer.buyNowPrice);
  await resultOf(services.Squad.rename(club.squads.activeId, 'Early shift'));
  // Claims past the banner, straight through the service. The banner for champions is then missing
  // when home comes back, and two of the three remain.
  await resultOf(services.Champions.claimRewards());
  stack.popViewController();
  await settle(() => {
    expect(read('.qv-tile-content-squad--about')).toContain('Early shift');
    expect(read('.finished-transfers .value')).toBe('3');
    expect(getBanners()).toEqual(['home.banner.vorthal.title', 'home.banner.rivals.title']);
  });
});

test('after a while in the background the tiles are filled anew', async () => {
  open();
  await settle(() => expect(read('.finished-transfers .value')).toBe('2'));
  await settle(() => expect(read('.qv-tile-hub-objective .qv-tile-view--subtitle')).toBe('Floodlights'));
  // Forgets the requests of the opening, so that the trade pile request found below must have been
  // made after the return.
  game.sent.length = 0;
  game.club.add(game.world.mint.make(game.club.inPile(ItemPile.CLUB)[0]!.definition), ItemPile.PURCHASED);
  // Overrides one field of an otherwise normal answer. The rivals banner has to go while the other
  // two stay.
  game.world.faults.add({ path: '/sarvel', fields: { hasUnclaimedRivalsRewards: false } }); // claimed on a console
  outdateData(); // the app does so first
  getDefaultDispatcher().notify(AppNotification.APP_RETURN, game.app);
  await settle(() => expect(read('.itemsNumber')).toBe(String(game.club.inPile(ItemPile.PURCHASED).length)));
  expect(game.sent).toContain('GET /qv/game/jw27/tradepile');
  await settle(() => expect(getBanners()).toEqual(['home.banner.vorthal.title', 'home.banner.champs.title']));
});

test('a player whose sale ends while the screen shows leaves the squad there', async () => {
  open();
  await settle(() => expect(read('.qv-tile-content-squad')).toContain('Calverthwaite'));
  const { data } = await resultOf(services.Squad.requestSquadByType('active'));
  // Slot 9 holds the player whose name was awaited above. The screen stays on top throughout, so
  // the notice of the discarded item is what makes the squad tile fill again.
  await resultOf(services.Item.discard(data!.squad!.getSlot(9).item));
  await settle(() => expect(read('.qv-tile-content-squad')).not.toContain('Calverthwaite'));
});

test('a service that fails leaves its tile honest and the others alone', async () => {
  const toasts = hearToasts();
  for (const path of ['/tradepile', '/sarvel', '/message/list']) {
    // All three requests are refused, yet the list of toasts below has a single entry, for the
    // trade pile. The messages tile falls back to a title of its own, and the game modes simply
    // bring no banners.
    game.world.faults.add({ path, status: 409 });
  }
  services.Configuration.setFeatureEnabled(ACADEMY_ENABLED, false);
  open();
  await settle(() => {
    expect(read('.qv-tile-content-squad--about')).toContain('Night shift');
    expect(toasts).toEqual(['tradepile.unavailable']);
    expect(read('.qv-hub-messages-tile-view h2')).toBe('tile.fet.title');
  });
  expect(getBanners()).toEqual([]);
  // The academy is in this list because its setting is off, the other two because their requests
  // failed.
  const disabled = Array.from(document.querySelectorAll('.tile.disabled h2'), ({ textContent }) => textContent);
  expect(disabled).toEqual(['tile.fet.title', 'academy.tile.title', 'navbar.label.tradepile']);
});

test('a tap asks anew who can be picked, and the tile goes when the choice was made elsewhere', async () => {
  const path = '/playerpicks/pending';
  // The tile shows by this flag alone, so it is there at once, although the request for the picks
  // fails.
  services.User.getUser()!.hasPlayerPicksPending = true;
  game.world.faults.add({ path, status: 409 });
  const toasts = hearToasts();
  open();
  const tile = find('.qv-player-picks-tile-view');
  tap(tile);
  // The opening has asked for the picks too and got the same refusal. The list holds one toast, so
  // that earlier failure stayed quiet and the tap was the one to speak up.
  await settle(() => expect(toasts).toEqual(['notification.playerpicks.loadFailed']));
  game.world.faults.clear();
  game.club.picks = { available: 1, options: [game.world.mint.make(game.club.inPile(ItemPile.CLUB)[0]!.definition)] };
  tap(tile);
  const screen = stack.getCurrentController()!;
  await settle(() =>
    expect(screen.getPresentedViewController()).toBeInstanceOf(controllers.QVPlayerPicksViewController),
  );
  // Leaving without a choice keeps the picks pending, so the tile has to stay.
  screen.dismissViewController();
  expect(tile.checkVisibility()).toBe(true);

  game.club.picks = undefined;
  // A tap while the shield is up would not reach the tile, so the test waits until it is gone.
  await settle(() => expect(gClickShield.isShowing()).toBe(false));
  tap(tile);
  await settle(() => expect(toasts.at(-1)).toBe('notification.playerpicks.made'));
  expect(tile.checkVisibility()).toBe(false);
});

test('an item that came with a message is among the new ones as soon as the message is read', async () => {
  services.Configuration.setFeatureEnabled(LIVE_MESSAGING_ENABLED, true);
  const { world, club } = game;
  world.faults.add({ path: '/livemessage/template', fields: { promoUpdate: ['item'] } });
  // The spy also serves to get hold of the popup: its first argument is the controller that the
  // test closes below.
  const show = vi.spyOn(gPopupClickShield, 'setActivePopup');
  open();
  await settle(() => expect(show).toHaveBeenCalled());
  const gift = club.inPile(ItemPile.CLUB)[0]!.definition;
  // The item arrives while the message is open, and the number has to include it after the popup
  // closes.
  club.add(world.mint.make(gift), ItemPile.PURCHASED);
  (show.mock.calls[0]![0] as BasePopupViewController).closePopup();
  await settle(() => expect(read('.itemsNumber')).toBe(String(club.inPile(ItemPile.PURCHASED).length)));
});

test('messages greet the user once, and only at home', async () => {
  services.Configuration.setFeatureEnabled(LIVE_MESSAGING_ENABLED, true);
  // The answer takes 100 ms, long enough for another screen to cover home before it comes. The
  // wait of 200 ms below outlasts it, so the message is known by then and still must not show.
  game.world.faults.add({ path: '/livemessage/template', delay: 100, times: 1 });
  const show = vi.spyOn(gPopupClickShield, 'setActivePopup');
  open();
  stack.pushViewController(new KXViewController());
  stack.popViewController();
  stack.pushViewController(new KXViewController());
  await new Promise((resolve) => window.setTimeout(resolve, 200));
  expect(show).not.toHaveBeenCalled();
  stack.popViewController();
  await settle(() => expect(show).toHaveBeenCalledOnce());
  // Home has appeared three times, once by `open` and twice by a pop, and yet asked for the
  // messages once.
  expect(game.sent.filter((request) => request.includes('/livemessage/template'))).toHaveLength(1);
});

test('a banner pays once, and goes with its rewards', async () => {
  open();
  await settle(() => expect(getBanners()).toHaveLength(3));
  const before = game.club.coins;
  const banner = find('.qv-rewards-banner-tile-view:last-child');
  tap(banner);
  // The second tap comes before the claim is answered. It must not cause a second claim, which the
  // count of one request below confirms.
  tap(banner);
  await settle(() => expect(document.querySelector('.form-modal h1')?.textContent).toBe('champions.rewards.title'));
  expect(game.sent.filter((request) => request.endsWith('/champs2/user/prize'))).toHaveLength(1);
  expect(getBanners()).toHaveLength(2);
  tap(document.querySelector('.form-modal .primary')!);
  await settle(() => expect(services.User.getUser()!.coins.amount).toBe(game.club.coins));
  expect(game.club.coins).toBeGreaterThan(before);

  const toasts = hearToasts();
  // A refused claim must leave its banner, so the count stays at the 2 that remained after the
  // first claim.
  game.world.faults.add({ path: '/vrtm/user/prize', status: 409 });
  tap(find('.qv-rewards-banner-tile-view'));
  await settle(() => expect(toasts).toEqual(['notification.vrtm.claimAllFailed']));
  expect(getBanners()).toHaveLength(2);
});

test('rewards that were claimed elsewhere take their banner away', async () => {
  open();
  await settle(() => expect(getBanners()).toHaveLength(3));
  const home = document.querySelector('.qv-home-hub-view')!;
  // Taps are held for a moment after the banners have come in, and one made too early would be
  // lost.
  await settle(() => expect(holdsTaps(home)).toBe(false));
  const toasts = hearToasts();
  // A successful answer without any prizes is how the screen learns that the rewards are gone.
  // `times: 1` limits the fault to the first request.
  game.world.faults.add({ path: '/prizeDetails', status: 200, body: '{"prizes":{"prizeTiers":[]}}', times: 1 });
  tap(find('.qv-rewards-banner-tile-view:nth-child(2)'));
  await settle(() => expect(toasts).toEqual(['notification.modes.alreadyClaimed']));
  expect(getBanners()).toHaveLength(2);
  expect(holdsTaps(home)).toBe(true); // a second tap would reach the next banner
  getDefaultDispatcher().notify(AppNotification.APP_RETURN, game.app);
  await settle(() => expect(gClickShield.isShowing()).toBe(false));
  expect(getBanners()).toHaveLength(2);
});

test('claims what the user has chosen for the week in rivals', async () => {
  const choices: Choice[] = [];
  // Replaces the popup for the choice and records each instance, because the code under test
  // creates it and the test needs it to confirm a set.
  class Choice extends BasePopupViewController<ChoiceView> {
    constructor(readonly sets: readonly QVRewardSetEntity[]) {
      super();
      choices.push(this);
    }
    setTitleText(): void {}
    protected override _getViewInstanceFromData(): ChoiceView {
      return new ChoiceView();
    }
  }
  controllers.QVRewardSelectionChoiceViewController = Choice;
  open();
  await settle(() => expect(getBanners()).toHaveLength(3));
  tap(find('.qv-rewards-banner-tile-view:nth-child(2)'));
  await settle(() => expect(choices).toHaveLength(1));
  // Takes the second set on purpose: if the claim ignored the choice and used the first, the
  // request expected at the end would carry another id.
  const { id } = choices[0]!.sets[1]!;
  // The choice has to be confirmed before the popup closes, since closing without one counts as no
  // choice and claims nothing.
  choices[0]!.getView().confirm(id);
  choices[0]!.closePopup();
  await settle(() => expect(getBanners()).toHaveLength(2));
  expect(game.sent).toContain(`PUT /qv/game/jw27/rivals/v2/weekly/reward/${id}`);
});

test('hands out what the last season has left, and then leads to the objectives', async () => {
  // Some progress, and then twelve days on the clock, leave the club with an ended season and
  // rewards nobody has collected.
  game.world.progressOf(game.club.personaId).count('match', 9);
  game.world.clock.advance(12 * SECONDS_PER_DAY);
  game.world.settings.set('enableSeasonalCampaigns', 1);
  services.Configuration.setFeatureEnabled(OBJECTIVES_ENABLED, true);
  open();
  const tile = find('.qv-tile-hub-objective');
  // Walks through one claim: waits until the tile carries the expected label and takes taps, taps
  // it twice, and closes the popup with the rewards. The second tap must be without effect, as the
  // list of requests at the end shows.
  const claim = async (tag: string, title: string): Promise<void> => {
    await settle(() =>
      expect([tile.className, read('.qv-label-view')]).toEqual([expect.stringContaining('has-un'), tag]),
    );
    await settle(() => expect(tile.classList).not.toContain('disabled'));
    tap(tile);
    tap(tile);
    await settle(() => expect(document.querySelector('.form-modal h1')?.textContent).toBe(title));
    tap(document.querySelector('.form-modal .primary')!);
  };
  await settle(() => expect(read('.qv-label-view')).toBe('scmp.campaign.entertoClaim'));
  await settle(() => expect(tile.classList).not.toContain('disabled'));
  // The first attempt is refused once. The tile must offer the same rewards again, which the first
  // call of `claim` relies on.
  game.world.faults.add({ path: '/grant/metaRewards', status: 461, times: 1 });
  const toasts = hearToasts();
  tap(tile);
  await settle(() => expect(toasts).toEqual(['notification.scmp.claimrewards.error']));
  // Drops the refused attempt, so that the list at the end holds just the claims that went
  // through.
  game.sent.length = 0;
  await claim('scmp.campaign.entertoClaim', 'scmp.generic.rewards.title');
  await claim('scmp.milestones.entertoClaim', 'scmp.milestones.rewards.title');
  await settle(() => expect(tile.className).not.toMatch(/has-unclaimed-rewards|disabled/));
  // Keeps the requests that change something and leaves out telemetry. Two claims on the tile make
  // three requests, and their order counts.
  const claims = game.sent.filter((request) => /^(POST|PUT)/.test(request) && !request.includes('telemetry'));
  expect(claims).toEqual([
    'POST /qv/game/jw27/grant/metaRewards',
    'PUT /jw/season/auto/grant',
    'PUT /qv/game/jw27/scmp/learning/campaign/rewards/all',
  ]);
  // With nothing left to claim, the same tile now opens the objectives.
  tap(tile);
  await settle(() => expect(stack.getNavigationTitle()).toBe('navbar.label.objectives'));
});

test('counts the season down while the screen shows', async () => {
  let seconds = 60;
  // Each call gives a new text, from '59 s' downwards, so a changed text proves that the tile was
  // written again.
  vi.spyOn(services.Localization, 'localizeTimeRemaining').mockImplementation(() => `${(seconds -= 1)} s`);
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] });
  open();
  const readTime = () => read('.qv-tile-hub-objective .qv-tile-view--expiry');
  await settle(() => expect(readTime()).toBeTruthy());
  const first = readTime();
  vi.advanceTimersByTime(1000);
  expect(readTime()).not.toBe(first);
  stack.pushViewController(new KXViewController());
  await settle(() => expect(read('.qv-tile-hub-objective')).toBeUndefined());
  // Shows that the countdown stops with the screen: if anything still asked for the time during
  // these five seconds, the number would fall below 30.
  seconds = 30;
  vi.advanceTimersByTime(5000);
  expect(seconds).toBe(30);
});

test('leads to the objectives of the game mode while the season is switched off', async () => {
  // The setting is switched on both in the simulated back end and in the configuration the screen
  // reads.
  game.world.settings.set(OBJECTIVES_ENABLED, 1);
  services.Configuration.setFeatureEnabled(OBJECTIVES_ENABLED, true);
  services.Configuration.setFeatureEnabled(META_DWEN_ENABLED, false);
  open();
  expect(read('.qv-tile-hub-objective .description')).toBe('dynamicObjective.tile.description');
  tap(find('.qv-tile-hub-objective'));
  await settle(() => expect(stack.getNavigationTitle()).toBe('navbar.label.objectives'));
});

test('a club without any squad can have one in the list', async () => {
  // The squad has to go from the repository as well as from the club, or the screen could still
  // find one.
  repositories.Squad.removeSquad(game.club.personaId, game.club.squads.activeId);
  game.club.squads.squads.clear();
  open();
  tap(findTile('navbar.label.activesquad'));
  await settle(() => expect(stack.getNavigationTitle()).toBe('navbar.label.squadlist'));
});

// Pairs the start of a tile's title with the title of the screen it opens. With texts reduced to
// keys, the squad's own name is the one real text here.
test.each([
  ['navbar.label.newitems', 'navbar.label.assigncards'],
  ['navbar.label.activesquad', 'Night shift'],
  ['navbar.label.tradepile', 'nav.label.transferList'],
  ['gamemodes.tile.title', 'navbar.label.gamemodes'],
])('"%s" leads to "%s"', async (title, screen) => {
  open();
  const tile = findTile(title);
  // Some tiles take taps only once their data has come, so the test waits before it taps.
  await settle(() => expect(tile.classList).not.toContain('disabled'));
  tap(tile);
  await settle(() => expect(stack.getNavigationTitle()).toBe(screen));
});

test('a hundred openings leave nothing behind', async () => {
  // One round of opening and closing. It waits for the messages and the banners before it closes,
  // so that their views and listeners have really been made and could be left behind.
  const look = async (): Promise<void> => {
    open();
    await settle(() => expect(read('.hub-message-view h2')).toBe('Saturday six'));
    await settle(() => expect(find('.qv-hub-messages-tile-view').className).not.toContain('loading'));
    await settle(() => expect(getBanners()).toHaveLength(3));
    // The hook after the test deallocates the last stack once more, so a second call has to do no
    // harm.
    stack.dealloc();
    document.body.replaceChildren();
    await vi.waitFor(() => expect(gClickShield.isShowing()).toBe(false));
  };
  // The first round isn't counted, so that what is created once and then kept doesn't pass for a
  // leftover.
  await look();
  expect(await countLeftovers(look)).toEqual(NOTHING_LEFT);
});
