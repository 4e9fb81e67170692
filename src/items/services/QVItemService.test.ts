/*
 * Runs the item service against a club that is opened anew for each test, on cancelled evolutions,
 * the watched list and the coins from sales. The tests change the world behind the app, call or
 * notify the services, and then look at the app's own entities and at the requests sent. Some of
 * the work goes on after a call has returned, which is why several checks wait.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { listen, openClub, type OpenClub } from '../../../test/openClub.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { repositories, services } from '../../registries.ts';
import { ItemPile, ItemType } from '../enums/itemEnums.ts';
import { ItemSubType } from '../enums/ItemSubType.ts';
import { QVSearchCriteriaDTO } from '../search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../search/searchEnums.ts';

let open: OpenClub;

beforeEach(async () => {
  open = await openClub();
});

test('shows a player anew whose evolution was cancelled', async () => {
  await resultOf(services.Club.search(Object.assign(new QVSearchCriteriaDTO(), { type: SearchType.PLAYER })));
  const club = repositories.Item.getClub();
  const [player] = club.search(Object.assign(new QVSearchCriteriaDTO(), { type: SearchType.PLAYER }));
  // Looks the player up anew each time, so toBe can show that the same object is still in the
  // club.
  const getPlayer = () => club.getItem(ItemType.PLAYER, ItemSubType.PLAYER, player!.id);
  const heard = await listen();
  const cancel = () => {
    const payload = { itemId: Number(player!.id) };
    getDefaultDispatcher().notify(AppNotification.ACADEMY_TIMED_EVO_CANCELLED, services.Item, payload);
  };

  const clear = vi.spyOn(player!, 'clearEvolutionInProgress');
  // One failed answer leads the handler to the branch without a player, where it only clears the
  // mark on the entity it knows.
  open.world.faults.add({ path: '/item', status: 503, times: 1 });
  cancel();
  await vi.waitFor(() => expect(clear).toHaveBeenCalledOnce());
  expect(getPlayer()).toBe(player);

  // This changes the world alone, so the app can learn of it only from the item it asks for again.
  open.club.items.get(Number(player!.id))!.isFavorite = true;
  cancel();
  await vi.waitFor(() => expect(player).toMatchObject({ isFavorite: true, pile: ItemPile.CLUB }));
  expect(getPlayer()).toBe(player);
  await vi.waitFor(() =>
    expect(heard.at(-1)).toMatchObject({
      name: 'notification.AcademyEvoUpgradeRemoved',
      payload: { item: getPlayer(), lastEvoRemoved: false },
    }),
  );

  services.Item.dealloc();
  open.sent.length = 0;
  cancel();
  // Nothing tells that a request was not made, so one gets 5 ms to turn up.
  await new Promise((resolve) => setTimeout(resolve, 5));
  expect(open.sent).toEqual([]);
});

test('lists of the watched only what was won, where the app offers no market', async () => {
  const countWatched = async () => (await resultOf(services.Item.requestWatchedItems())).response!.items.length;
  // The service negates this flag: false asks for the whole list, true only for what was won.
  services.Configuration.setFeatureEnabled('enablePlatformSplitForTransferMarket', false);
  expect(await countWatched()).toBeGreaterThan(0);
  services.Configuration.setFeatureEnabled('enablePlatformSplitForTransferMarket', true);
  expect(await countWatched()).toBe(0);
});

test('what a sale brought counts once the list shows the sale', async () => {
  const getCoins = () => services.User.getUser()!.coins.amount;
  const load = async () => {
    repositories.Item.setDirty(ItemPile.TRANSFER);
    await resultOf(services.Item.requestTransferItems());
  };
  await load();
  await resultOf(services.User.requestCurrencies()); // one that is still on its way would answer for the next
  const before = getCoins();
  open.world.clock.advance(12 * 3600);
  await load();
  // The list doesn't wait for the currencies that it has asked for, so the coins may arrive after
  // it.
  await vi.waitFor(() => expect(getCoins()).toBe(open.club.coins));
  expect(getCoins()).toBeGreaterThan(before);

  open.sent.length = 0;
  await load();
  // The paid auctions were known before this load, so the list is the only request and no
  // currencies follow.
  expect(open.sent).toHaveLength(1);
});
