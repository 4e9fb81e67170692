/*
 * Runs the user service against a simulated back end, whose data, settings and faults the tests
 * change through `back.world`. Before each test a new connection is made, and the service and its
 * signed-in user are taken from it. A test then typically prepares the world, sends a request and
 * compares the result, the user and the repositories with what the world holds. Announcements are
 * gathered by listen(), which has to be called before the request that causes them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { connect, resultOf, type Connection } from '../../../test/backEnds.ts';
import { createReferenceTables } from '../../../test/createReferenceTables.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import { QVEventTokenService } from '../../objectives/data/QVEventTokenService.ts';
import { accessobjects, repositories, services } from '../../registries.ts';
import { QVServerSettingsRepository } from '../configuration/QVServerSettingsRepository.ts';
import { TradeAccessLevel } from '../wire/personas.ts';
import type { QVUserEntity } from './QVUserEntity.ts';
import type { QVUserService } from './QVUserService.ts';

const { KEY } = QVServerSettingsRepository;

let back: Connection;
let service: QVUserService;
let user: QVUserEntity;

beforeEach(async () => {
  createReferenceTables();
  back = await connect();
  services.EventToken = new QVEventTokenService(accessobjects.EventToken);
  // catchUpWithCurrencies() asks this service as well. Answering false keeps it from calling
  // creditOpenPurchases(), which the stub does not have.
  services.MTX = { hasUnverifiedTransactions: () => false } as typeof services.MTX;
  service = services.User;
  user = service.getUser()!;
});

/** Counts what the app hears, by the name of the event. */
function listen(...names: AppNotification[]): unknown[] {
  // Returned while still empty and filled as events arrive, so tests can look at it again later.
  // It also serves as the observer's identity, which gives each call of listen() its own.
  const heard: unknown[] = [];
  for (const name of names) {
    getDefaultDispatcher().addObserver(name, heard, (_, _sender, payload) => void heard.push([name, payload]));
  }
  return heard;
}

test('reads the balances, and announces points that came in', async () => {
  const heard = listen(AppNotification.PLAYER_HEALTH_UPDATE, AppNotification.EVENT_TOKEN_BALANCE_UPDATE);
  const club = back.world.clubOf(user.getSelectedPersona()!.id);
  // Puts the user 200 points behind the back end, so that the load sees a rise of exactly 200.
  user.setCurrency(GameCurrency.POINTS, club.balances.POINTS! - 200);

  const { success, data } = await resultOf(service.requestCurrencies());
  expect(success).toBe(true);
  expect(data).toMatchObject({ coins: user.coins, packs: user.unopenedPacks, points: user.points });
  expect(user.coins.amount).toBe(club.balances.COINS);
  expect(services.EventToken.getBalance('EVENT_TOKEN_1')).toBe(club.balances.EVENT_TOKEN_1);
  // One announcement is for the points and the other two are for event token balances.
  await vi.waitFor(() => expect(heard).toHaveLength(3));
  expect(heard).toContainEqual([AppNotification.PLAYER_HEALTH_UPDATE, { id: 'pointsPurchased', value: 200 }]);

  // Now the load lowers the points by 100. Only a rise counts as a purchase, so the number of such
  // announcements stays at one.
  club.balances.POINTS! -= 100;
  await resultOf(service.requestCurrencies());
  expect(heard.filter((entry) => (entry as unknown[])[0] === AppNotification.PLAYER_HEALTH_UPDATE)).toHaveLength(1);
});

test('balances that could not be loaded are loaded again, once', async () => {
  const { balances } = back.world.clubOf(user.getSelectedPersona()!.id);
  balances.COINS! += 18000;
  // Fails a single request, so the load that catchUpWithCurrencies() starts gets through.
  back.world.faults.add({ path: '/user/credits', status: 503, times: 1 });
  expect((await resultOf(service.requestCurrencies())).success).toBe(false);
  service.catchUpWithCurrencies();
  // catchUpWithCurrencies() returns nothing to await, so the test polls until the new balance has
  // arrived.
  await vi.waitFor(() => expect(user.coins.amount).toBe(balances.COINS));
  // Empties the log of requests in place. The successful load has cleared the mark for old
  // balances, so the next call must send nothing.
  back.sent.length = 0;
  service.catchUpWithCurrencies();
  expect(back.sent).toEqual([]);
});

test('reads the personas of the account that a code stands for', async () => {
  const shard = services.Authentication.getBrixShard();
  const code = back.world.codes.issue(back.world.account('platforms'));
  const { success, response } = await resultOf(accessobjects.User.getPersonas(shard, code));
  expect(success).toBe(true);
  expect(response?.personas.map(({ platform }) => platform)).toEqual(['PSN', 'XBL', 'PC']);

  // Without a code the request is refused, yet the response still has a list of personas, an empty
  // one.
  const refused = await resultOf(accessobjects.User.getPersonas(shard));
  expect(refused).toMatchObject({ success: false, status: 401, response: { personas: [] } });
});

test('answers zeros when nobody is signed in any more', async () => {
  // Leaves no current user, so the zeros come from the fallbacks in requestCurrencies() and not
  // from an account.
  service.reset();
  const { data } = await resultOf(service.requestCurrencies());
  expect(data).toMatchObject({ coins: { amount: 0 }, packs: 0, points: { amount: 0 }, tokens: { amount: 0 } });
});

test('hands out everything that a signed-in app starts with', async () => {
  const heard = listen(
    AppNotification.EVENT_TOKEN_BALANCE_UPDATE,
    AppNotification.ACADEMY_UPDATE,
    AppNotification.USER_MASS_INFO,
  );
  back.world.settings.set(KEY.STORAGE_PILE_ENABLED, 0);
  back.world.settings.set(KEY.TRANSFER_LIST_SIZE, 80);
  back.world.faults.add({ path: '/usermassinfo', fields: { settings: { configs: { 0: null } } } }); // keeps nobody out

  const { success, data } = await resultOf(service.requestMassInfo());
  expect(success).toBe(true);
  expect(data?.onboardingState).toEqual({ hasOnboarding: true, isComplete: true, leagueId: 0 });
  expect(user).toMatchObject({ tradeAccess: TradeAccessLevel.ALLOWED, isLootboxRestricted: false });
  expect(user.coins.amount).toBeGreaterThan(0);
  // The service stores the balance less what the period brought as a baseline: a balance of 50
  // with 20 earned would give 30. The 20 has to come back out of that.
  expect(services.EventToken.getPeriodEarnedCurrent('EVENT_TOKEN_1')).toBe(20);
  // An exact match, so it also proves that no event token balance was announced: mass info sets
  // those quietly. The order is fixed too, academy before squad.
  expect(heard).toEqual([
    [AppNotification.ACADEMY_UPDATE, { unread: 1 }],
    [AppNotification.USER_MASS_INFO, { squad: expect.objectContaining({ formation: 'f433a' }) }],
  ]);

  const club = back.world.clubOf(user.getSelectedPersona()!.id);
  const unassigned = club.inPile(ItemPile.PURCHASED).map(({ id }) => id);
  expect(repositories.Item.getUnassignedItems().map(({ id }) => id)).toEqual(unassigned);
  expect(repositories.ServerSettings.getSettings()).toContainEqual({ key: KEY.STORAGE_PILE_ENABLED, value: 0 });
  expect(repositories.ServerSettings.isCacheExpired()).toBe(false);
  // The size that was set as TRANSFER_LIST_SIZE above has reached the pile.
  expect(repositories.Item.getPileSize(ItemPile.TRANSFER)).toBe(80);
});

test.each([
  ['missing', undefined],
  ['null', null],
  ['of another shape', 7],
])('sections that are %s count as none', async (_, nothing) => {
  // Stays an object in all three cases, so that the sections inside it are put to the test too.
  const userInfo = {
    actives: nothing,
    currencies: nothing,
    eventTokenEarning: nothing,
    feature: nothing,
    unopenedPacks: nothing,
  };
  const sections = {
    userInfo,
    purchasedItems: nothing,
    settings: nothing,
    onboardingClientData: nothing,
    squad: nothing,
  };
  // Replaces the whole body. JSON.stringify leaves out keys whose value is undefined, which is how
  // the first case gets sections that are really missing, while null and 7 are sent as they are.
  back.world.faults.add({ path: '/usermassinfo', status: 200, body: JSON.stringify(sections) });
  expect((await resultOf(service.requestMassInfo())).success).toBe(true);
  expect([user.unopenedPacks, repositories.Item.getUnassignedItems()]).toEqual([0, []]);
});

test('keeps what it knows when the back end refuses', async () => {
  // A successful load first, so that there is something to keep.
  await resultOf(service.requestMassInfo());
  const coins = user.coins.amount;
  back.world.faults.add({ path: '/usermassinfo', status: 500 });
  back.world.faults.add({ path: '/user/credits', status: 480 });

  expect(await resultOf(service.requestMassInfo())).toMatchObject({
    success: false,
    data: { onboardingState: { hasOnboarding: false } },
  });
  // The back end's 480 reaches the caller as 503.
  expect(await resultOf(service.requestCurrencies())).toMatchObject({ success: false, status: 503 });
  // Neither failure has touched the user, since answers are applied only on success.
  expect(user).toMatchObject({ tradeAccess: TradeAccessLevel.ALLOWED, coins: { amount: coins } });
});
