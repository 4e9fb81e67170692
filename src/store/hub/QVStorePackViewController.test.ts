/*
 * Plays through buying, opening and previewing packs on the rendered screen, while the test club
 * stands for the back end. The tests compare three views of the same event: the requests that
 * reached the club, the club's own state, and what dialogs, toasts and screens tell the user. Many
 * of them change the club behind the app's back or add a fault to one of its answers, to see that
 * the app recovers. Dialogs are answered with yes throughout, and the titles of the questions are
 * kept in order.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { articleById } from '../../../sandbox/world/football/storeArticles.ts';
import { tap } from '../../../test/Finger.ts';
import { getChanges, openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { answerDialogs } from '../../../test/showDetails.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { PlayerHealthStatId } from '../../backend/wire/playStats.ts';
import { QOREventType } from '../../core/telemetry/telemetryEnums.ts';
import { ItemPile, ItemType } from '../../items/enums/itemEnums.ts';
import { QVPlayerHealthLimitPopupViewController } from '../../playerhealth/screen/QVPlayerHealthLimitPopupViewController.ts';
import { controllers, repositories, services } from '../../registries.ts';
import { gClickShield, gPopupClickShield } from '../../ui/layers/shields.ts';
import { QVBackButtonEventController } from '../../ui/layers/QVBackButtonEventController.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVStorePackViewController } from './QVStorePackViewController.ts';

const TODAY = 1;
const EVERYDAY = 2;
const PICKS = 4;
const SILVER = 201;
const GOLD = 301;
const CUP_FINAL = 304;
const ONE_OF_FOUR = 403;
/**
 * Compared as a whole with each entry of getChanges, so method and path have to match to the
 * letter.
 */
const BUY = 'POST /qv/game/jw27/purchased/items';

let game: OpenClub;
let stack: QVNavigationController;
let toasts: string[];
let questions: string[];
let backKey: QVBackButtonEventController;

beforeEach(async () => {
  game = await openClub();
  for (const item of game.club.inPile(ItemPile.PURCHASED)) game.club.remove(item);
  repositories.Item.setDirty(ItemPile.PURCHASED);
  repositories.Item.setUnassignedItems([]);
  vi.spyOn(services.Localization, 'localize').mockImplementation((key, args = []) => [key, ...args].join(' '));
  document.body.className = 'phone';
  gPopupClickShield.init();
  toasts = hearToasts();
  questions = answerDialogs(true);
  backKey = new QVBackButtonEventController();
  backKey.init();
  // The app hands out this test's own controller, which afterEach can take down again without
  // touching another test.
  vi.spyOn(game.app, 'getBackButtonEventController').mockReturnValue(backKey);
});

afterEach(async () => {
  // Comes first, since one test leaves fake timers behind and the request below is awaited in real
  // time.
  vi.useRealTimers();
  await resultOf(services.User.requestCurrencies()); // until then the answers to earlier requests have come too
  stack.dealloc();
  backKey.dealloc();
});

const find = (selector: string) => document.querySelector<HTMLElement>(selector);
/**
 * vi.waitFor repeats its callback as long as it throws, so a tap that fails with an error is tried
 * again after 5 ms.
 */
const press = (selector: string) => vi.waitFor(() => tap(find(selector)!), { interval: 5 });
const countUnassigned = () => game.club.inPile(ItemPile.PURCHASED).length;
/**
 * Counts requests and not successes: a purchase that is refused counts as 1 too.
 */
const countPurchases = () => getChanges(game).filter((request) => request === BUY).length;
const untilShown = (selector: string) => vi.waitFor(() => expect(find(selector)).not.toBeNull(), { interval: 5 });

/** Comes back to the app, which ends the scene at once. */
async function leaveScene(): Promise<void> {
  // The scene has to be there first; a notification sent earlier would find nothing to end.
  await untilShown('.qv-pack-animation-view');
  getDefaultDispatcher().notify(AppNotification.APP_RESUME, game.app);
}

/** The article in the list with the pack's id. */
function getArticle(id: number): HTMLElement | undefined {
  const articles = [...document.querySelectorAll<HTMLElement>('.store-article')];
  // The underscores on both sides keep ids apart: `_201_` fits pack 201 only, and not 2011.
  return articles.find((article) => article.querySelector('h2')!.textContent!.includes(`_${id}_`));
}

const getButton = (id: number, kind: string) =>
  getArticle(id)!.querySelector<HTMLButtonElement>(`.btn-standard.${kind}`)!;

async function open(category?: number): Promise<void> {
  stack = openScreen(new QVStorePackViewController(category));
  await untilShown('.store-article');
  await untilIdle();
}

test.each(['coins', 'points'] as const)(
  'a pack is bought once for %s, however often the price is tapped',
  async (kind) => {
    await open(EVERYDAY);
    const { COINS, POINTS } = game.club.balances;
    const button = getButton(SILVER, kind);
    // The first tap sets isOpeningPack, and eOpenPack returns at once for the other two while the
    // purchase is under way.
    for (let taps = 0; taps < 3; taps += 1) tap(button);
    await untilShown('.qv-pack-animation-view');
    // isOpeningPack is false again by now. After a success the view's interaction is left switched
    // off, and these taps must not buy a second pack either.
    for (let taps = 0; taps < 3; taps += 1) tap(button);
    expect([countPurchases(), countUnassigned(), questions]).toEqual([1, 5, ['store.confirmation.questionTitlePack']]);
    // Only the chosen currency may go down, by 2500 coins or by 50 points; the other difference
    // has to be 0.
    const spent = { coins: [2500, 0], points: [0, 50] }[kind];
    expect([COINS! - game.club.balances.COINS!, POINTS! - game.club.balances.POINTS!]).toEqual(spent);
    await leaveScene();
    await vi.waitFor(() => expect(document.querySelectorAll('.listVOQItem')).toHaveLength(5));
    await vi.waitFor(() => expect(find('.qv-pack-animation-view')).toBeNull());
    // The app's amount follows from the currencies that are requested after the purchase, and has
    // to agree with the club's.
    expect(services.User.getUser()!.coins.amount).toBe(game.club.coins);
  },
);

test.each<readonly [end: string, act: () => void]>([
  ['by itself', () => vi.advanceTimersByTime(100)],
  [
    'when the user comes back to the app',
    () => {
      getDefaultDispatcher().notify(AppNotification.APP_PAUSE, game.app);
      // 9000 ms is twice what the scene gets in the other case (400 + 4000 + 100), yet a paused
      // app must not move on to the items.
      vi.advanceTimersByTime(9000);
      expect(find('.qv-unassigned-items-view')).toBeNull();
      getDefaultDispatcher().notify(AppNotification.APP_RESUME, game.app);
    },
  ],
])('the scene ends %s and no other way, and the items lie where new items do', async (_, end) => {
  await open(EVERYDAY);
  // The screen finishes opening in real time before the timers are faked, so that nothing begun on
  // real timers is left half done.
  await vi.waitFor(() => expect(gClickShield.isShowing()).toBe(false));
  vi.useFakeTimers();
  tap(getButton(SILVER, 'coins'));
  await untilShown('.qv-pack-animation-view');
  vi.advanceTimersByTime(400); // screens settle
  document.dispatchEvent(new Event('backbutton', { cancelable: true }));
  tap(find('.qv-pack-animation-view')!);
  // With the 400 ms above this makes 4400 ms, with the back key and a tap on the scene in between.
  // Scene and list must both still be there; the first case then adds the 100 ms that end it.
  vi.advanceTimersByTime(4000);
  expect([find('.qv-pack-animation-view'), find('.store-article')]).not.toContain(null);
  end();
  await untilShown('.qv-unassigned-items-view');
  await vi.waitFor(() => expect([find('.qv-pack-animation-view'), countUnassigned()]).toEqual([null, 5]));
});

test("at the user's own limit a pack is bought only when the user goes beyond it", async () => {
  controllers.QVPlayerHealthLimitPopupViewController = QVPlayerHealthLimitPopupViewController;
  await resultOf(services.PlayerHealth.updatePlayerHealthStatLimit(PlayerHealthStatId.PACKS_OPENED, 6));
  const sendData = vi.spyOn(services.QOR, 'sendData');
  await open(EVERYDAY);
  const choose = (option: number) => press(`.qv-player-health-limit-popup-view--options button:nth-child(${option})`);
  tap(getButton(SILVER, 'coins'));
  // The first option stays within the limit: checkPurchase returns false before the question is
  // asked, so there is neither a request nor a title in the list.
  await choose(1);
  await vi.waitFor(() => expect(find('.qv-player-health-limit-popup-view')).toBeNull());
  expect([countPurchases(), questions]).toEqual([0, []]);
  // This tap works only because carryOut clears isOpeningPack and switches the view on again when
  // nothing was bought.
  tap(getButton(SILVER, 'coins'));
  await choose(2);
  await leaveScene();
  await untilShown('.qv-unassigned-items-view .listVOQItem');
  // Other telemetry goes through the same method, so the calls are filtered. Both attempts
  // together leave three milestones, and their order matters.
  const milestones = sendData.mock.calls.filter(([type]) => type === QOREventType.MILESTONE);
  expect(milestones.map(([, data]) => data)).toMatchObject(
    ['complete', 'complete', 'ignore'].map((moment) => ({ moment, mstid: 'pack_purchase_limit' })),
  );
});

test('an owned pack is opened without a question, and its best player comes out', async () => {
  await open();
  // The primary button of an owned pack sends the open event, for which carryOut skips the limit,
  // the question and the check of the preview.
  tap(getButton(GOLD, 'primary'));
  await untilShown('.qv-pack-animation-view');
  // Players go before all other items when the scene's item is chosen, so the rating is compared
  // among players alone.
  const players = game.club.inPile(ItemPile.PURCHASED).filter(({ definition }) => definition.type === ItemType.PLAYER);
  const best = Math.max(...players.map(({ definition }) => definition.rating));
  expect(find('.animated-item-shell .rating')!.textContent).toBe(String(best));
  expect([questions, game.club.store.packs.length]).toEqual([[], 1]);
  await leaveScene();
  await untilShown('.qv-unassigned-items-view');
  // The app's count has to go down along with the club's, which has one pack left.
  expect(services.User.getUser()!.unopenedPacks).toBe(1);
});

test.each([true, false])(
  'while items wait for a place the way leads to them; the app knows of them: %s',
  async (isKnown) => {
    game.club.add(game.world.mint.make(game.club.inPile(ItemPile.CLUB)[0]!.definition), ItemPile.PURCHASED);
    // A known item is found before anything is sent, so 0 purchases go out. An unknown one shows
    // only when the club refuses the purchase, which makes 1 request; both ways end at the same
    // question.
    if (isKnown) await resultOf(services.Item.requestUnassignedItems());
    await open(EVERYDAY);
    tap(getButton(SILVER, 'coins'));
    await untilShown('.qv-unassigned-items-view .listVOQItem');
    expect([countPurchases(), countUnassigned()]).toEqual([isKnown ? 0 : 1, 1]);
    // Only the last title is compared, because in the unknown case the question about the purchase
    // comes before it.
    expect(questions.at(-1)).toBe('popup.error.unassignedItemsEntitlementTitle');
  },
);

test('items that were placed elsewhere hold up no pack', async () => {
  const [known] = game.club.inPile(ItemPile.CLUB);
  // The item lies in the purchased pile just long enough for the app to load it there, and then
  // goes back. The app's list is now out of date, and a pack may be held up only by what still
  // holds.
  known!.pile = ItemPile.PURCHASED;
  await resultOf(services.Item.requestUnassignedItems());
  known!.pile = ItemPile.CLUB;
  await open();
  tap(getButton(GOLD, 'primary'));
  await untilShown('.qv-pack-animation-view');
  // Opening an owned pack sends the same request as a purchase, which is why one is counted here
  // without any question.
  expect([questions, countPurchases()]).toEqual([[], 1]);
});

test('a pack that was opened elsewhere is told as such', async () => {
  await open();
  // Taken from the club after the list was loaded, so that the screen still offers a pack that no
  // longer exists.
  game.club.store.packs.length = 0;
  tap(getButton(GOLD, 'primary'));
  await vi.waitFor(() => expect(find('.kx-dialog-view')?.textContent).toContain('store.pack.opened'));
});

test('players who were picked elsewhere hold up no pack', async () => {
  // Only the app believes that picks are waiting; the club has none.
  services.User.getUser()!.hasPlayerPicksPending = true;
  await open(PICKS);
  tap(getButton(ONE_OF_FOUR, 'coins'));
  await vi.waitFor(() => expect(toasts).toEqual(['notification.playerpicks.made']));
  expect(countPurchases()).toBe(0);
  await untilIdle();
  // Had the first tap left the flag set or the view switched off, this one would not get as far as
  // the picks.
  tap(getButton(ONE_OF_FOUR, 'coins'));
  await untilShown('.qv-player-picks-view');
});

// A refusal either explains itself over the list, which is then reloaded, or takes the user off
// the screen. Each row therefore names the message and whether the list stays.
test.each<readonly [status: number, dialog: string, toast: string, stays: boolean]>([
  [404, 'store.x.e.t.p.e', '', true],
  [403, 'voq.p.c.not_expired.title', '', true],
  [462, 'voq.p.c.changed.title', '', true],
  [470, 'store.error.balance.title', '', true],
  [429, 'store.popup.error.RateLimitHeader', '', true],
  [480, '', '', false],
  [461, '', 'popup.error.invalidrequestTitle', false],
  [503, '', 'notification.store.failedRequest', false],
])('a purchase that is refused with %i says why', async (status, dialog, toast, stays) => {
  await open(EVERYDAY);
  // With `times: 1` the fault meets the purchase alone, and a later one would get through.
  game.world.faults.add({ path: '/purchased/items', method: 'POST', status, times: 1 });
  tap(getButton(SILVER, 'coins'));
  // Waits for the request to go out first. Without this, rows that expect no dialog would pass
  // before anything had happened.
  await vi.waitFor(() => expect(countPurchases()).toBe(1));
  await untilIdle();
  await vi.waitFor(() => expect(find('.kx-dialog-view h1')?.textContent ?? '').toBe(dialog));
  await vi.waitFor(() => expect([toasts.join(), find('.store-article') !== null]).toEqual([toast, stays]));
});

test.each<readonly [pack: number, button: string, category: number | undefined]>([
  [SILVER, 'coins', EVERYDAY],
  [GOLD, 'primary', undefined],
])('items whose answer got lost are shown all the same: pack %i', async (pack, button, category) => {
  await open(category);
  // The club carries the purchase out, but its answer never arrives. lookInto then asks for the
  // unassigned items and, finding some, goes on as after a good answer.
  game.world.faults.add({ path: '/purchased/items', method: 'POST', isLost: true, times: 1 });
  tap(getButton(pack, button));
  await vi.waitFor(() => expect(find('.qv-pack-animation-view')).not.toBeNull());
  expect(toasts).toEqual([]);
  const { coins, unopenedPacks } = services.User.getUser()!;
  // After a lost answer the app doesn't lower its count of packs itself, so both numbers have to
  // come from the currencies requested afterwards.
  expect([coins.amount, unopenedPacks]).toEqual([game.club.coins, game.club.recoveredPacks]);
  expect(countUnassigned()).toBe(5);
});

test('a pack shows its items before it is bought, and then brings these', async () => {
  await open(TODAY);
  tap(getButton(CUP_FINAL, 'primary'));
  // A second tap right after the first must not start another preview or scene.
  tap(getButton(CUP_FINAL, 'primary'));
  await leaveScene();
  await untilShown('.store-modal .listVOQItem');
  const previewed = Array.from(
    document.querySelectorAll('.store-modal .listVOQItem .name'),
    (name) => name.textContent,
  );
  tap(find('.store-modal .secondary')!);
  await vi.waitFor(() => expect(find('.store-modal .secondary')!.classList).toContain('disabled'));
  await untilIdle();
  tap(find('.store-modal .exit-btn')!);
  await vi.waitFor(() => expect(find('.store-modal')).toBeNull());
  expect([...document.querySelectorAll('.k-tab')].at(-1)!.textContent).toBe('store.group.previewed');

  tap(getButton(CUP_FINAL, 'primary')); // the second look has no scene
  await untilShown('.store-modal .listVOQItem');
  // Bought from the popup that shows the items, the deal counts as seen: there is no scene, and
  // the way leads straight to the new items.
  tap(find('.store-modal .coins')!);
  await untilShown('.qv-unassigned-items-view .listVOQItem');
  expect([find('.qv-pack-animation-view'), countPurchases()]).toEqual([null, 1]);
  const names = Array.from(document.querySelectorAll('.listVOQItem .name'), (name) => name.textContent);
  // Sorted on both sides, because the two lists may show the same items in a different order.
  expect(names.toSorted()).toEqual(previewed.toSorted());
});

test('a pack that was previewed elsewhere shows these items', async () => {
  await open(TODAY);
  const items = game.club.inPile(ItemPile.CLUB).slice(0, 2);
  // Kept in the club only after the screen has loaded, so the app's own article knows nothing of
  // this preview when the button is tapped.
  game.club.store.keepPreview(articleById(CUP_FINAL)!, items, game.world.clock.seconds());
  tap(getButton(CUP_FINAL, 'primary'));
  await leaveScene();
  await untilShown('.store-modal .listVOQItem');
  expect(find('.kx-dialog-view')).toBeNull();
});

test.each<readonly [situation: string, act: () => void, notice: string]>([
  [
    'the time of its preview is up',
    () => {
      const pack = repositories.Store.values().find(({ id }) => id === CUP_FINAL);
      // The time 1 lies far in the past, so the preview has run out for the app while the club
      // still keeps it.
      Object.assign(pack!, { previewExpireTime: 1 });
    },
    'store.popup.error.packsExpiredWarningTitle',
  ],
  [
    'it was bought and the new catalogue is on its way',
    () => {
      game.club.store.dropPreview(articleById(CUP_FINAL)!);
      // The delayed catalogue leaves a stretch in which the app still holds the old one, though
      // the club has dropped the preview.
      game.world.faults.add({ path: '/store/category', delay: 2500, times: 1 });
      getDefaultDispatcher().notify(AppNotification.APP_RETURN, game.app);
    },
    '',
  ],
])('a previewed pack is gone when %s', async (_situation, act, notice) => {
  await open(TODAY);
  tap(getButton(CUP_FINAL, 'primary'));
  await leaveScene();
  await press('.store-modal .exit-btn');
  await vi.waitFor(() => expect(find('.store-modal')).toBeNull());
  // The previewed tab is the last one. It has to be selected, as the test is about being moved off
  // a tab that loses its content.
  tap([...document.querySelectorAll('.k-tab')].at(-1)!);
  await untilIdle();
  act();
  await vi.waitFor(() => expect(find('.k-tab.selected')!.textContent).not.toBe('store.group.previewed'));
  expect(find('.kx-dialog-view h1')?.textContent ?? '').toBe(notice);
});

test.each<readonly [status: number, dialog: string, toast: string]>([
  [404, 'store.x.e.t.p.e', ''],
  [403, 'store.x.e.t.p.l', ''],
  [480, '', 'voq.pu.fail.p.x.disabled'],
  [418, '', 'popup.error.invalidrequestTitle'],
])('a preview that is refused with %i says why', async (status, dialog, toast) => {
  await open(TODAY);
  game.world.faults.add({ path: '/preview/pack', status, times: 1 });
  tap(getButton(CUP_FINAL, 'primary'));
  // Dialog and toast are compared together, so that a refusal can't pass with the right dialog and
  // an unwanted toast.
  await vi.waitFor(() =>
    expect([find('.kx-dialog-view h1')?.textContent ?? '', toasts.join()]).toEqual([dialog, toast]),
  );
});

test.each(['/store/category', '/store/purchaseGroup'])(
  'a store without an answer to %s is not an empty one, and its screen keeps what it shows',
  async (path) => {
    await open(TODAY);
    const tabs = [...document.querySelectorAll('.k-tab')];
    tap(tabs.find(({ textContent }) => textContent === `extended.store.category${EVERYDAY}`)!);
    // The first round reloads with good answers, the second with the fault in place. The silver
    // pack has to be listed after both, which also shows that the tab was kept.
    for (const isAnswering of [true, false]) {
      // No `times` here: the fault lasts, and the new screen further down meets it as well.
      if (!isAnswering) game.world.faults.add({ path, status: 503 });
      getDefaultDispatcher().notify(AppNotification.APP_RETURN, game.app);
      await untilIdle();
      await vi.waitFor(() => expect(getArticle(SILVER)).toBeDefined());
    }
    stack.popViewController();
    // Marks the catalogue as out of date, so that the new screen can't make do with what the old
    // one had loaded.
    repositories.Store.setDirty();
    toasts.length = 0;
    stack.pushViewController(new QVStorePackViewController());
    await vi.waitFor(() => expect(toasts).toEqual(['notification.store.failedRequest']));
    expect(stack.getCurrentController()).toBe(stack.getRootController());
  },
);

test('begins where there is something, and says when there is nothing', async () => {
  // Without owned packs the default tab has nothing to show, and the screen begins with the first
  // category for sale, 1.
  game.club.store.packs.length = 0;
  await open();
  expect(find('.k-tab.selected')!.textContent).toBe('extended.store.category1');
  stack.popViewController();
  game.world.faults.add({ path: '/store/category', fields: { storeCategoryDtos: [] } });
  stack.pushViewController(new QVStorePackViewController());
  await vi.waitFor(() => expect(toasts).toEqual(['notification.store.failedToLoadCategories']));
  expect(stack.getCurrentController()).toBe(stack.getRootController());
  // A store that is switched off sends the user back to the root as well.
  services.Store.setStoreEnabled(false);
  stack.pushViewController(new QVStorePackViewController());
  await vi.waitFor(() => expect(stack.getCurrentController()).toBe(stack.getRootController()));
});
