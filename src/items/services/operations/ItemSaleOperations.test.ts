/*
 * Runs the selling, relisting, clearing and price limit calls of services.Item against a club held
 * in the sandbox. Each test starts from a freshly opened club and one tradable player, known
 * twice: as the sandbox's `player` and as the app's `item`. The tests change the sandbox directly
 * to play a console or a failing back end, then compare the answer, the notifications heard and
 * the state on both sides.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { HEALING_ID } from '../../../../sandbox/world/football/definitions.ts';
import type { Item } from '../../../../sandbox/world/state/Item.ts';
import { expectTruth, getChanges, listen, openClub, type OpenClub } from '../../../../test/openClub.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { repositories, services } from '../../../registries.ts';
import { ItemPile, ItemType } from '../../enums/itemEnums.ts';
import { ItemSubType } from '../../enums/ItemSubType.ts';
import type { QVItemEntity } from '../../records/QVItemEntity.ts';
import { QVValueBandVO } from '../../records/values/QVValueBandVO.ts';
import { QVSearchCriteriaDTO } from '../../search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../search/searchEnums.ts';

const HOUR = 3600;

let open: OpenClub;
/** A player in the club, and the app's record of him or her. */
let player: Item;
let item: QVItemEntity;

beforeEach(async () => {
  open = await openClub();
  // Untradeable and loaned players are passed over, because the first test has to get this one
  // onto the market. A club without such a player makes the setup fail at `player.id` below.
  player = open.club
    .inPile(ItemPile.CLUB)
    .find(({ definition, isUntradeable, loan }) => definition.type === ItemType.PLAYER && !isUntradeable && !loan)!;
  await expectTruth(open);
  item = repositories.Item.getClub().getItem(ItemType.PLAYER, ItemSubType.PLAYER, player.id)!;
  // The array belongs to `open`, so it is emptied in place. Requests of the setup must not count
  // among those of the test.
  open.sent.length = 0;
});

async function getTransferList(): Promise<readonly QVItemEntity[]> {
  return (await resultOf(services.Item.requestTransferItems())).response!.items;
}

test('lists a player of the club, by way of the transfer list', async () => {
  const heard = await listen();
  const { price } = player.definition;
  // Both calls start before either is awaited, like a double tap. They agree in item, prices and
  // duration, and the expected requests below show one move and one listing for the two of them.
  const listings = [services.Item.list(item, price, price * 2, HOUR), services.Item.list(item, price, price * 2, HOUR)];
  const [result] = await Promise.all(listings.map(resultOf));
  expect(result).toMatchObject({ success: true, data: { itemIds: [player.id] } });
  expect(getChanges(open)).toEqual(['PUT /qv/game/jw27/item', 'POST /qv/game/jw27/auctionhouse']);
  const onSale = (await getTransferList()).find(({ id }) => id === player.id)!;
  expect(onSale.getAuctionData()).toMatchObject({ startingBid: price, buyNowPrice: price * 2, tradeOwner: true });
  await expectTruth(open);
  expect(heard.map(({ name }) => name)).toEqual(['notification.ItemMove', 'notification.ItemList']);
});

test('lists the copies of a stack, until none is left', async () => {
  const copies = open.club.inPile(ItemPile.CLUB).filter(({ definition }) => definition.id === HEALING_ID);
  const tradable = copies.filter(({ isUntradeable }) => !isUntradeable);
  // Leaves at most two copies, both tradable, so that the stack counts down from 2 to 1 to 0 in
  // the loop below.
  for (const copy of copies) if (!tradable.slice(0, 2).includes(copy)) open.club.remove(copy);
  // The copies were removed in the sandbox without the app's knowledge, so the app must not answer
  // the next search from what it has cached.
  repositories.Item.getClub().setConsumableCacheStatus(false);
  const consumables = Object.assign(new QVSearchCriteriaDTO(), { type: SearchType.CONSUMABLES_DEVELOPMENT });
  const getStack = async () => {
    const { response } = await resultOf(services.Club.search(consumables));
    return response!.items.find(({ definitionId }) => definitionId === HEALING_ID);
  };
  const stack = (await getStack())!;
  for (const left of [1, 0]) {
    const { data } = await resultOf(services.Item.list(stack, 200, 300, HOUR));
    expect(stack.stackCount).toBe(left);
    // The listed copy is looked up by the id in the answer, not by that of the stack, since a copy
    // taken out of a stack can have another id.
    const onSale = (await getTransferList()).find(({ id }) => id === data!.itemIds[0])!;
    expect(onSale.getAuctionData()).toMatchObject({ startingBid: 200, buyNowPrice: 300 });
  }
  expect(await getStack()).toBeUndefined();
});

test('leaves what can’t be listed on the transfer list', async () => {
  const heard = await listen();
  // The move to the transfer list comes before the listing. The refused price therefore leaves the
  // player there, with ItemMove announced but no ItemList.
  const result = await resultOf(services.Item.list(item, 1, 0, HOUR));
  expect(result).toMatchObject({ success: false, status: 403, data: { itemIds: [] } });
  expect(heard.map(({ name }) => name)).toEqual(['notification.ItemMove']);
  expect(player.pile).toBe(ItemPile.TRANSFER);
  await expectTruth(open);
});

test('shows where an item lies that a console has moved before it could be listed', async () => {
  const onList = (await getTransferList()).find((one) => !one.getAuctionData().isValid())!;
  // Only the sandbox's item changes its pile. The app's record still says TRANSFER, so `list`
  // skips the move and runs into the back end's refusal.
  open.club.items.get(Number(onList.id))!.pile = ItemPile.CLUB;
  const heard = await listen();
  const result = await resultOf(services.Item.list(onList, 200, 300, HOUR));
  expect(result).toMatchObject({ success: false, isExplained: true, data: { itemIds: [] } });
  await vi.waitFor(() => expect(heard.map(({ name }) => name)).toEqual(['notification.ItemMove']));
  await expectTruth(open);
});

test('relists what has expired', async () => {
  const countExpired = async () => (await getTransferList()).filter((one) => one.getAuctionData().isExpired()).length;
  // Without an expired auction at the start, the zero at the end would prove nothing.
  expect(await countExpired()).toBeGreaterThan(0);
  expect(await resultOf(services.Item.relistExpiredAuctions())).toMatchObject({ success: true, data: undefined });
  expect(await countExpired()).toBe(0);
  await expectTruth(open);
});

test('clears one sold item, then all others', async () => {
  const sold = (await getTransferList()).filter((one) => one.getAuctionData().isSold());
  expect(sold.length).toBeGreaterThan(1);
  const heard = await listen();
  const [first, ...others] = sold.map(({ id }) => id);

  expect((await resultOf(services.Item.clearSoldItems(sold[0]))).data).toEqual({ itemIds: [first] });
  const repeated = await resultOf(services.Item.clearSoldItems(sold[0])); // as by a browser whose connection broke
  expect(repeated).toMatchObject({ success: true, data: { itemIds: [first] } });
  await expectTruth(open);
  // The fault strikes once: the first attempt to clear all fails with no ids, and the next one
  // succeeds. Only three notifications are expected below, since the failed attempt announces
  // nothing, while the repeated clearing of the first item announces it again.
  open.world.faults.add({ path: '/trade/sold', status: 503, times: 1 });
  expect(await resultOf(services.Item.clearSoldItems())).toMatchObject({ success: false, data: { itemIds: [] } });
  expect((await resultOf(services.Item.clearSoldItems())).data).toEqual({ itemIds: others });
  await expectTruth(open);
  expect(heard.map(({ payload }) => payload)).toEqual([
    { itemIds: [first] },
    { itemIds: [first] },
    { itemIds: others },
  ]);
});

test('asks for the price limits of what can be sold', async () => {
  const list = await getTransferList();
  const onSale = list.find((one) => one.getAuctionData().isSelling())!;
  const expired = list.find((one) => one.getAuctionData().isExpired())!;
  const waiting = list.find((one) => !one.getAuctionData().isValid())!;
  const items = [onSale, expired, waiting];
  const getLimits = () => items.map((one) => one.getPriceLimits());
  // Limits known from before are wiped, so whatever is there afterwards came with the request.
  for (const one of items) one.setItemPriceLimits(undefined);

  await resultOf(services.Item.requestMarketData(items));
  // In a list, the running auction is filtered out and keeps `undefined`. Passed alone, as in the
  // next call, the same item is asked for without that filter.
  expect(getLimits()).toEqual([undefined, expect.any(QVValueBandVO), expect.any(QVValueBandVO)]);
  await resultOf(services.Item.requestMarketData(onSale));
  expect(getLimits()).toEqual(Array(3).fill(expect.any(QVValueBandVO)));
});
