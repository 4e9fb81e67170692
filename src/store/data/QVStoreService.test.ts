/*
 * Drives the store's service, repositories and entities against a sandbox world whose club, clock
 * and settings the tests change directly. Each test starts with a newly opened club and an empty
 * pile of unassigned items, loads the catalogue through `load` or `find`, acts on an article and
 * compares the answer with what the club, the caches or the notifications then hold. The app's
 * caches don't notice a change made directly in the sandbox, so a test either marks them dirty or
 * relies on a purchase to do so.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { HEALING_ID } from '../../../sandbox/world/football/definitions.ts';
import { articleById } from '../../../sandbox/world/football/storeArticles.ts';
import type { Club } from '../../../sandbox/world/state/Club.ts';
import type { World } from '../../../sandbox/world/World.ts';
import { getChanges, listen, openClub, type OpenClub } from '../../../test/openClub.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { PurchaseDisplayGroup, PurchasePackType } from '../../backend/wire/store.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { GamePlatform } from '../../core/constants/GameSku.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import { repositories, services } from '../../registries.ts';
import { resetModels } from '../../signin/login/resetModels.ts';
import type { QVStoreBundleEntity } from './QVStoreBundleEntity.ts';
import type { QVStorePurchasableArticleEntity } from './QVStorePurchasableArticleEntity.ts';
import { QVStoreXrayItemPackEntity } from './QVStoreXrayItemPackEntity.ts';

const { COINS, POINTS } = GameCurrency;
/**
 * Ids of articles in the sandbox's store. `GOLD` is looked up below as a pack that the user owns,
 * the others as articles on sale.
 */
const CUP_FINAL = 304;
const FLOODLIGHT = 402;
const GOLD = 301;
const PICK = 403;
const SEATS = 913;

let app: OpenClub;

beforeEach(async () => {
  app = await openClub();
  // An item left in this pile can make the back end refuse a purchase, as case 471 below shows.
  // The club is changed behind the app's back here, so the cached pile has to be marked dirty too.
  for (const item of app.club.inPile(ItemPile.PURCHASED)) app.club.remove(item);
  repositories.Item.setDirty(ItemPile.PURCHASED);
});

const load = () => resultOf(services.Store.getPacks(PurchasePackType.ALL, true, true));

/** An article on sale, or one of the user's own packs. */
async function find<Article = QVStorePurchasableArticleEntity>(id: number, isOwn = false): Promise<Article> {
  const { packs } = (await load()).response!;
  // One id can stand both for an own pack and for an article on sale, so the id alone wouldn't
  // tell which one is found.
  const isWanted = ({ displayGroup }: (typeof packs)[0]) => (displayGroup === PurchaseDisplayGroup.MYPACKS) === isOwn;
  return packs.find((pack) => pack.id === id && isWanted(pack)) as Article;
}

/** What screens would read now, with caches and without. */
async function read(isFresh: boolean): Promise<object> {
  // The reading with caches has to come before the fresh one. The other way round, the fresh one
  // would fill the caches and the two would agree whatever a purchase had left in them.
  if (isFresh) {
    repositories.Store.setDirty();
    repositories.Item.setDirty(ItemPile.PURCHASED);
  }
  const { packs } = (await load()).response!;
  const { items } = (await resultOf(services.Item.requestUnassignedItems())).response!;
  return {
    packs: packs.map(({ id, quantity, displayGroup }) => [id, quantity, displayGroup]),
    items: items.map(({ id }) => id),
  };
}

test('the catalogue is kept until something changes it, and then agrees with a fresh one', async () => {
  // The first load brings the catalogue with 200; the second is answered from the cache, which
  // shows as 304.
  expect([(await load()).status, (await load()).status]).toEqual([200, 304]);
  const pack = await find(CUP_FINAL);
  expect((await resultOf(pack.purchase(COINS))).response!.items).toHaveLength(14);
  expect(await read(false)).toEqual(await read(true));
  // The article can be had twice, so one is left after this purchase. The entity in `pack` is from
  // the older catalogue, hence the new `find`.
  expect((await find(CUP_FINAL)).quantity).toBe(1);

  for (const item of app.club.inPile(ItemPile.PURCHASED)) app.club.remove(item);
  await resultOf((await find(GOLD, true)).open());
  expect(await read(false)).toEqual(await read(true));
  expect(await find(GOLD, true)).toBeUndefined();
});

test('a double tap buys once and counts once', async () => {
  const pack = await find(CUP_FINAL);
  const heard = await listen();
  const { coins } = app.club;
  // All three calls are made before the first answer comes, so they share one deal. The third asks
  // for points but gets the deal in coins that is already under way: 45000 coins go once, and one
  // request is sent.
  const answers = await Promise.all([COINS, COINS, POINTS].map((currency) => resultOf(pack.purchase(currency))));
  expect(answers.map(({ response }) => response!.items.length)).toEqual([14, 14, 14]);
  expect([app.club.coins, getChanges(app)]).toEqual([coins - 45000, ['POST /qv/game/jw27/purchased/items']]);
  const { PLAYER_HEALTH_UPDATE } = AppNotification;
  // The notification comes after the answer, so the test waits until it has been heard.
  await vi.waitFor(() =>
    expect(heard.filter(({ name }) => name === PLAYER_HEALTH_UPDATE)).toEqual([
      { name: PLAYER_HEALTH_UPDATE, payload: { id: 'packsOpened', value: 1 } },
    ]),
  );
});

/** What has happened since the catalogue was loaded, by the code with which the back end then refuses. */
const obstacles: Readonly<Record<number, (world: World, club: Club) => void>> = {
  403: ({ clock }, { store }) => {
    // Two copies use up what a user may buy of this article.
    for (let copy = 0; copy < 2; copy += 1) store.count(articleById(CUP_FINAL)!, clock.seconds());
  },
  404: (_, { store }) => void store.packs.splice(0),
  410: () => {
    const article = articleById(FLOODLIGHT)!;
    const { stock } = article;
    // The sandbox's article outlives the test, so its stock is put back when the test ends, or
    // later tests would find it sold out.
    Object.assign(article, { stock: 0 });
    onTestFinished(() => void Object.assign(article, { stock }));
  },
  // Only one request fails, and with a status that the back end gives before it looks at the
  // purchase.
  429: ({ faults }) => faults.add({ path: '/purchased/items', status: 429, times: 1 }),
  462: (_, club) => void (club.picks = { available: 1, options: [] }),
  // Far below the 45000 coins that the pack costs.
  470: (_, club) => void (club.coins = 10),
  471: ({ mint }, club) => void club.add(mint.make(HEALING_ID), ItemPile.PURCHASED),
  480: ({ settings }) => settings.set('storeEnabled', 0),
};

test.each([
  [403, CUP_FINAL, COINS],
  [404, GOLD, undefined],
  [410, FLOODLIGHT, POINTS],
  [429, CUP_FINAL, COINS],
  [462, PICK, COINS],
  [470, CUP_FINAL, COINS],
  [471, CUP_FINAL, COINS],
  [480, CUP_FINAL, COINS],
])('a refusal with %i takes nothing and tells why', async (code, id, currency) => {
  // A row without a currency is about an own pack, which is opened and not bought.
  const pack = await find(id, !currency);
  // The obstacle comes only after the catalogue has been loaded: with a newer catalogue the
  // article might not be found at all, and the refusal would go untested.
  obstacles[code]!(app.world, app.club);
  // A copy, since the balances are compared after the attempt.
  const before = { ...app.club.balances };
  const heard = await listen();
  const { success, error, response } = await resultOf(currency ? pack.purchase(currency) : pack.open());
  expect([success, error?.code, response]).toEqual([false, code, { items: [] }]);
  // Of these codes only 480 also switches the store off in the app.
  expect([app.club.balances, services.Store.isStoreEnabled()]).toEqual([before, code !== 480]);
  // That nothing is heard can't be waited for, so the test gives a late notification time to
  // arrive before it looks.
  await new Promise((resolve) => window.setTimeout(resolve, 5)); // notifications come late
  expect(heard).toEqual([]);
});

test('a bundle is paid for in the currency of the button', async () => {
  const seats = await find<QVStoreBundleEntity>(SEATS);
  expect([seats.isSingle, seats.getPreviewItem()?.getStaticData().name]).toEqual([true, 'Cup gold']);
  const { items } = (await resultOf(seats.purchase(POINTS))).response!;
  expect([items[0]?.definitionId, app.club.balances.POINTS]).toEqual([seats.getPreviewItem()?.definitionId, 3900]);
});

test('a previewed pack brings what it has shown, and its preview ends on time', async () => {
  // Only the date is faked. Timers stay real, so that requests and their answers still come
  // through.
  vi.useFakeTimers({ toFake: ['Date'] });
  const pack = await find<QVStoreXrayItemPackEntity>(CUP_FINAL);
  expect([pack.isPreviewed(), pack.isCollectionCached()]).toEqual([false, false]);
  const { items } = (await resultOf(pack.getPreviewCollection())).response!;
  const { duplicateIds } = (await resultOf(pack.getPreviewDuplicates())).response!;
  expect([items.length, pack.isPreviewed(), pack.isDuplicateChecked]).toEqual([14, true, true]);

  // The catalogue tells of the preview; its items are loaded, not made anew.
  repositories.Store.setDirty();
  const later = await find<QVStoreXrayItemPackEntity>(CUP_FINAL);
  expect([later.previewItem.id, later.itemCollection]).toEqual([pack.previewItem.id, []]);
  // A new entity starts without items, but the same ids show that it gets the preview made before.
  expect((await resultOf(later.getPreviewCollection())).response!.items.map(({ id }) => id)).toEqual(
    items.map(({ id }) => id),
  );
  // The items are held by the entity now, so asking again loads nothing.
  expect((await resultOf(later.getPreviewCollection())).status).toBe(304);
  expect((await resultOf(later.getPreviewDuplicates())).response).toEqual({ duplicateIds });

  vi.setSystemTime(Date.now() + 25 * 3600_000);
  expect([pack.isPreviewed(), pack.itemCollection, pack.duplicateIds]).toEqual([false, [], []]);
  // The preview is over by the app's clock, yet buying still brings the very items that it showed.
  const own = (await resultOf(later.purchase(COINS))).response!;
  expect(own.items.map(({ id }) => id)).toEqual(items.map(({ id }) => id));
});

test('previews that are switched off take theirs along, and the next catalogue has plain packs', async () => {
  const pack = await find<QVStoreXrayItemPackEntity>(CUP_FINAL);
  app.world.settings.set('enablePackPreviews', 0);
  // The refusal itself switches previews off in the app and lets the catalogue expire, so the next
  // `find` loads one without previews.
  expect((await resultOf(pack.getPreviewCollection())).error?.code).toBe(480);
  expect([services.Store.isStorePreviewsEnabled(), repositories.Store.isCacheExpired()]).toEqual([false, true]);
  expect(await find(CUP_FINAL)).not.toBeInstanceOf(QVStoreXrayItemPackEntity);
  // Duplicate checks have a setting of their own, which the refusal leaves on.
  expect(services.Store.isStoreDuplicateChecksEnabled()).toBe(true);
});

test('the catalogue of one persona is none for the next', async () => {
  await load();
  resetModels();
  expect(repositories.Store.values()).toEqual([]);
});

test('who may spend and buy points', async () => {
  const { Store, MTX, User, Configuration } = services;
  const user = User.getUser()!;
  // A function, so that both answers are worked out anew after each change below.
  const allows = () => [Store.hasPointsSpendingAccess(), Store.isMobileMTXEnabled()];
  expect(allows()).toEqual([true, false]); // on a console
  vi.spyOn(user.getSelectedPersona()!, 'platform', 'get').mockReturnValue(GamePlatform.PC);
  expect(allows()).toEqual([true, true]);
  // Two separate causes at once: the uncredited points deny spending, and the switched-off store
  // denies buying.
  user.hasUnrecoveredMIRVPointsTransaction = true;
  MTX.disableQuarnMTX();
  expect(allows()).toEqual([false, false]);
  // The flag is cleared first, so that spending can now be denied only by the setting switched off
  // in the next line.
  user.hasUnrecoveredMIRVPointsTransaction = false;
  Configuration.setFeatureEnabled(QVServerSettingsRepository.KEY.MTX_ENABLED, false);
  expect(allows()).toEqual([false, false]);
});
